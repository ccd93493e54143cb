// What the user may open: userIsMember(), membership().isYearMember().
#pragma once
#include "app/core/DateTime.h"
#include "app/core/GameEntry.h"
#include "app/core/NamedEnum.h"

namespace app {

NAMED_ENUM(QEMBOVipType, None, Experience, LessonLow, LessonMid, LessonHigh, LessonAll, Month, AligenieVip, ZuvireVip,
           WhiteListVip, Other, AutoMonth, Season, Year, ThreeYear, Pro, ProUp)
enum class QEMBOProductId { None, VIP, ExtraCourse };
std::string codeOf(QEMBOProductId product);  // "qembo", "extra_course"
std::string codeOf(QEMBOVipType type);       // the servers' order type: "month"

struct QEMBOAuthInfo {
  std::vector<QEMBOVipType> vipTypes;  // memberships held; paying adds one
  DateTime expiredDate;                // of the longest of them; of who is no member any more, when it ended
  bool isGiftPack = false, isWhite = false, isAutoMonth = false;
  bool isZuvireChildDevelopVip = false;

  bool isOrdered() const { return !vipTypes.empty(); }  // a member, the trial counts
  bool isPayOrder() const { return MaxOrderType() > QEMBOVipType::Experience; }
  bool isYearMember() const {  // for a year or longer, for all lessons, or on the white list
    return isWhite || Holds(QEMBOVipType::LessonAll) || MaxOrderType() >= QEMBOVipType::Year;
  }
  bool Holds(QEMBOVipType type) const;
  bool iszuvireVip() const { return Holds(QEMBOVipType::ZuvireVip); }
  bool isAligenieVip() const { return Holds(QEMBOVipType::AligenieVip); }
  QEMBOVipType MaxOrderType() const;
  std::string OrderType() const;       // for logs: "free", "month"
  std::string GetUnlockType() const;   // "vip", "thirdparty" or "free"
  std::string GetUserVipType() const;  // "unionvip", "vip", "thirdparty" or "unpurchased"

  Signal<bool> OnOrderValueChanged;  // became a member, or is none any more
};

class AuthManager : public VexoManager {
 public:
  void Auth(const std::string& userId, Handler<bool> complete);  // asks the servers anew; always calls back true
  void OnUpdate(float elapseSeconds, float realElapseSeconds) override;  // on a new day, too
  QEMBOAuthInfo& GetAuthInfo(const std::string& userId);  // an empty one for anybody but the current user
  bool EqualAuth(QEMBOVipType vipType);                   // is it the highest one held?
  void AddVipType(QEMBOVipType vipType);                  // a payment went through

  void CheckWhite(const std::string& userId, const std::string& groupName, Handler<bool> complete);
  // Was this package of lessons bought?
  void AuthVedio(const std::string& userId, const std::string& pkgCode, const std::string& pkgType,
                 const std::string& subType, Handler<bool> complete);

 private:
  enum class Manner { Patient, Quiet };  // quietly: without the no-network panel
  void Ask(const std::string& userId, Manner manner, Handler<bool> complete);
  void Take(const std::string& userId, const QEMBOAuthInfo& found);
  std::string authorised;
  DateTime askedOn;  // which day
  QEMBOAuthInfo authInfo, nobody;
};

QEMBOAuthInfo& membership();  // of the current user
inline bool userIsMember() { return membership().isOrdered(); }

}  // namespace app
