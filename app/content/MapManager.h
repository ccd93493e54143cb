// What the lesson map shows beside the units: its buttons, the pendant that the server chose for this user, and gifts
// that will expire.
#pragma once
#include "app/core/GameEntry.h"
#include "app/core/NamedEnum.h"

namespace app {

NAMED_ENUM(QEMBOMapBtnType, Unknown, Set, Home, Shop, Lottery, Order, Task, Rank, Train, Activity, Challenge,
           ExtraLesson, Indie, Course, DayDayUp)
enum class QEMBOGiftType { Null, Cash, ProVip };

struct QEMBOMapConfig {
  std::vector<QEMBOMapBtnType> showBtns;
  bool Shows(QEMBOMapBtnType button) const;
};
struct QEMBOMapGuaJian {  // the pendant: a picture that leads to a page
  std::string PendantId, H5Url;
  bool Show = false;
};
struct QEMBOExchangeGiftInfo {
  std::string name, ExpireTime;
  double totalHours = 0;  // until it expires, when it was asked for
};
struct QEMBOExchangeGift {  // gifts of one kind
  std::vector<QEMBOExchangeGiftInfo> giftInfo;
  std::string ExpireTime;       // of the one that expires first
  bool isShowCuntDown = false;  // it is time to remind the child
};

class MapManager : public VexoManager {
 public:
  void Initialize(const std::string& userId, Handler<> complete);
  void GetMapConfig(const std::string& userId, Handler<const QEMBOMapConfig&> complete);  // asked once, then kept
  const QEMBOMapGuaJian& GetGuaJianData() const { return mapGuaJian; }
  void GetExchangeGiftList(const std::string& userId, Handler<> complete);  // asks anew
  QEMBOExchangeGift GetCurQEMBOExchangeGift(QEMBOGiftType type) const;
  static int RemainingDays();  // whole ones, until the membership ends; negative once it has

 private:
  void GetGuaJian(const std::string& userId);
  void OnOrderInfoChanged(bool isOrdered);
  void OnPageClosed();
  QEMBOMapConfig mapConfig;
  QEMBOMapGuaJian mapGuaJian;
  std::vector<QEMBOExchangeGiftInfo> cashGift, proVipGift;
};

}  // namespace app
