// What the shop offers, read anew from the server's columns at each call. Every callback comes once; a list that could
// not be had is empty.
#pragma once
#include "app/core/GameEntry.h"
#include "app/core/NamedEnum.h"
#include "app/net/records/Coins.h"
#include "app/net/records/Props.h"
#include "app/shop/IntegralShopBusinessData.h"

namespace app {

NAMED_ENUM(ShopMenuType, UnKnow, Lesson, Prop, Vip, Toy)
enum class QEMBOShopPriceType { Integratal, RMB };  // points; fen
enum class ShopBannerType { PK };
std::string Description(ShopMenuType zone);  // the code of its column

struct QEMBOShopMenuInfo {
  std::string name;
  ShopMenuType menuType = ShopMenuType::UnKnow;
  FIELDS(Record, name, menuType)
  std::string ToString() const { return toJson(*this); }
};
struct QEMBOShopBannerInfo {
  std::string name, image;  // a whole address, as in all of these
  int price = 0;
  QEMBOShopPriceType priceType = QEMBOShopPriceType::Integratal;
  ShopBannerType type = ShopBannerType::PK;
  FIELDS(Record, name, image, price, priceType, type)
  std::string ToString() const { return toJson(*this); }
};
struct QEMBOShopLessonData {
  int dayCount = 0, unlimitDayCount = 0;    // unlocked today, and the most a day
  int unlockCount = 0, unlockMaxCount = 0;  // the same for the week
  FIELDS(Record, dayCount, unlimitDayCount, unlockCount, unlockMaxCount)
  void Clear() { *this = {}; }
  std::string ToString() const { return toJson(*this); }
};
struct QEMBOShopLessonInfo {
  std::string id, name, image;  // the code of a game or of a unit
  int price = 0;
  QEMBOShopPriceType priceType = QEMBOShopPriceType::Integratal;
  bool isBuy = false;  // unlocked this week
  FIELDS(Record, id, name, image, price, priceType, isBuy)
  std::string ToString() const { return toJson(*this); }
};
struct QEMBOShopPropInfo {
  std::string id, name, image;  // the prop's code
  int price = 0;                // coins
  int num = 0;                  // how many are owned
  bool owned = false;
  bool repeated = false;  // it can be bought again
  FIELDS(Record, id, name, image, price, num, owned, repeated)
  std::string ToString() const { return toJson(*this); }

  static QEMBOShopPropInfo Create(const UF_PropUserResponseData& row);
  bool Is(const char* kind) const { return id.find(kind) != id.npos; }  // "head", "skin", "frame"
  bool IsSoldOut() const { return owned && !repeated; }
};
struct QEMBOShopToyInfo {
  std::string id, name, image;  // the code of a gift or of a product
  int price = 0;
  QEMBOShopPriceType priceType = QEMBOShopPriceType::Integratal;
  FIELDS(Record, id, name, image, price, priceType)
  std::string ToString() const { return toJson(*this); }
};
using QEMBOShopVipInfo = QEMBOShopToyInfo;

namespace rows {  // of tables that were promised to others by these names; the app's own shops ask the server
struct ShopGood : Record {
  std::string id, goodName, textContext, type, gold, foreign;
  FIELDS(Record, id, goodName, textContext, type, gold, foreign)
};
struct HeadImage : Record {
  std::string id, phoName, Context;
  std::string pay;  // "y": it must be bought
  FIELDS(Record, id, phoName, Context, pay)
};
}  // namespace rows

class ShopManager : public VexoManager {
 public:
  template <class T> using List = Handler<const std::vector<T>&>;
  using Lessons = Handler<const QEMBOShopLessonData&, const std::vector<QEMBOShopLessonInfo>&>;

  void Initialize(const std::string& userId, Handler<bool> complete);  // after a login

  void GetShopMenuList(const std::string& userId, List<QEMBOShopMenuInfo> complete);
  void GetPropList(const std::string& userId, List<QEMBOShopPropInfo> complete);  // tools, then heads, skins and frames
  void GetVipList(const std::string& userId, List<QEMBOShopVipInfo> complete);
  void GetToyList(const std::string& userId, List<QEMBOShopToyInfo> complete);
  void GetBannerList(const std::string& userId, List<QEMBOShopBannerInfo> complete);
  // Twenty, each week others; and what is unlocked from the week before.
  void GetLessonList(const std::string& userId, Lessons complete);

  // Records the unlock; the points were taken before.
  void BuyLesson(const std::string& userId, const std::string& lessonId, Handler<bool> complete);
  // Not for the manager to do, so these throw: the shops sell through Purchases.h.
  void BuyProp(const std::string& userId, const std::string& propId, Handler<bool> complete);
  void BuyVip(const std::string& userId, const std::string& vipId, Handler<bool> complete);
  void BuyToy(const std::string& userId, const QEMBOShopToyInfo& toyInfo, Handler<bool, const std::string&> complete);

  // The app may be closed between the payment of a course and its reply. A payment that is still noted at the next
  // login is looked for in the log of points, and its course is unlocked then.
  void NotePayment(const std::string& lessonId, const std::string& description, int price) const;
  static void ForgetPayment(const std::string& lessonId);

  const IntegralShopBusinessData& Unlocks() const { return *unlocks; }  // as of the last listing and purchase

  // The log of points, newest first: as it is, and as it was at the login or when it was last shown.
  static void GetIntegralLog(const std::string& userId, Handler<const GetIntegralLogByPageResponse&> complete);
  const std::vector<IntegralLog>& GetHistoryIntegralLog(const std::string&) const { return m_integralLogs; }
  void SetIntegralLogRead(const std::string& userId) { LoadIntegralLog(userId, {}); }

 private:
  void LoadIntegralLog(const std::string& userId, Handler<bool> complete);
  int RowsOf(const std::string& description) const;
  void SettlePayments();
  std::shared_ptr<IntegralShopBusinessData> unlocks = std::make_shared<IntegralShopBusinessData>();
  std::vector<IntegralLog> m_integralLogs;
};

std::string shopPictureOf(const std::string& imageUrl);  // the whole address of "img0" in a column's text of JSON
int shopSettingOf(const std::string& extra, const char* name, int otherwise);  // a number in a group's settings

}  // namespace app
