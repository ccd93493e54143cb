// The signed-in user: who it is on this device, what the server keeps of it, and what changes that. Every callback
// comes exactly once and may be left out.
#pragma once
#include "app/core/GameEntry.h"
#include "app/data/Info.h"
#include "app/net/records/Users.h"

namespace app {

NAMED_ENUM(QEMBOSex, UnKnown, Boy, Girl)
NAMED_ENUM(QEMBOTaskStatus, None, Start, Finish, Completed, Going, UnGet, Gained)

struct CoinUpdateGameEventArgs : GameEventArgs {
  int currentCoins = 0;
  explicit CoinUpdateGameEventArgs(int coins) : currentCoins(coins) {}
};
struct IntegralUpdateGameEventArgs : GameEventArgs {
  int currentIntegrals = 0;
  explicit IntegralUpdateGameEventArgs(int points) : currentIntegrals(points) {}
};

struct QEMBOUserInfo : UF_InfoGetResponseData {  // the server's record, and what follows from it
  int integeNum = 0;                             // points
  QEMBOTaskStatus dayTaskStatus = QEMBOTaskStatus::None;
  QEMBOAgeGroup storedAgeGroup = QEMBOAgeGroup::UnKnow;
  int storedFreeGrade = -1;  // -1: the record tells

  QEMBOSex sex() const;
  QEMBOAgeGroup ageGroup() const;
  int currentUnit() const { return std::max(1, (grade + 4) / 5); }
  int freeGrade() const;             // levels of the free trial that were played
  std::string headImageUrl() const;  // empty when there is none, as below
  std::string photoFrameUrl() const;
};

struct QEMBOBindInfo {                                // outside accounts that lead to this user
  Dictionary<std::string> thirdIds;                   // by the servers' name for the platform: "wx", "phone"
  std::string GetThirdIdByType(BindType type) const;  // empty: not bound
  bool IsBind(BindType type) const { return !GetThirdIdByType(type).empty(); }
  bool IsBindThird() const { return !thirdIds.empty(); }
  bool IsBindWX() const { return IsBind(BindType::WX); }
  bool IsBindPhone() const { return IsBind(BindType::Phone); }
};

struct QEMBOProfile {  // what UpdateUserInfo sends; empty fields stay as they are
  std::string skin, headImage, photoFrame, birthday, nickname;
  bool isUseWechatHead = false;  // instead of the head image
  QEMBOSex sex = QEMBOSex::UnKnown;
};

class AccountManager : public VexoManager {
 public:
  using Done = Handler<Outcome>;

  // ---- who it is ----
  void GetDeviceId(Handler<const std::string&> complete);                             // the same at every start
  void GetUserId(const std::string& deviceId, Handler<const std::string&> complete);  // empty when it could not be had
  void GetBindList(const std::string& userId, Handler<const QEMBOBindInfo&> complete);
  const QEMBOBindInfo& GetBindInfo() const { return bindInfo; }
  void Login(const std::string& userId, Done complete);  // the server counts a visit and gives the record

  // The outside account leads to this user from now on; one that is known brings its own user back. Gives the user's
  // id, empty when it failed.
  void BindThird(BindType type, const std::string& thirdId, Handler<const std::string&, Outcome> complete);
  void UnbindThird(BindType type, Done complete);                // it leads here no more
  void LoginOut(Handler<const std::string&, Outcome> complete);  // gives the guest's id
  void CancleAccount(const std::string& userId, Handler<bool, const std::string& /*guest*/> complete);
  void GetVerifyCode(const std::string& phone, Handler<int /*reply code; 501: asked too often*/> complete);
  void ConfirmVerifyCode(const std::string& phone, const std::string& code, Done complete);

  // ---- the record ----
  const QEMBOUserInfo& GetUserInfo() const { return userInfo; }
  void GetUserInfo(const std::string& userId, Handler<const QEMBOUserInfo&> complete);  // anew; an empty one on error
  void UpdateUserInfo(const std::string& userId, const QEMBOProfile& info, Done done);
  void UpdateUserSkin(const std::string& userId, const std::string& skin, Done complete);
  void UpdateUserHead(const std::string& userId, const std::string& head, Done complete);
  void UpdateUserPhotoFrame(const std::string& userId, const std::string& frame, Done complete);
  void UpdateUserAgeGroup(const std::string& userId, QEMBOAgeGroup ageGroup, Done complete);  // only once
  void UpdateUserGrade(const std::string& userId, int grade, Done complete);                  // it only rises
  void UpdateUserFreeGrade(const std::string& userId, int grade, Done complete);              // only here, as below
  void UpdateDayTaskStatus(const std::string& userId, QEMBOTaskStatus status);
  void UpdatePKCount(const std::string& userId, bool isWin, Done callBack);
  void UpdateUserBrain(const std::string& userId, int brainOffset, Done complete);
  void SetUserBrain(int brainScore);  // only here

  // ---- coins and points ----
  // What is added goes through the Outbox: the callback learns true also when it has to wait there.
  void UpdateUserCoins(int coins) { userInfo.coinsNum = coins; }
  int TakeCoins(int known);  // by the service; returns them with what it has not heard of yet
  void AddUserCoinOrIntegral(const std::string& userId, const std::string& strategyCode, const std::string& description,
                             Done callback);
  void AddUserCoins(const std::string& userId, int coins, const std::string& description,
                    Done callback);  // only the usual amounts
  void UseUserCoins(const std::string& userId, int amount, Done callback);
  void OweUserCoins(const std::string& userId, int amount);  // the price of what the child has: through the Outbox
  void UseUserIntegal(const std::string& userId, int amount, const std::string& description, Done callback);
  void RefreshBalances(Handler<> complete = {});  // reads them anew, and tells the pages

  void start() override;

 private:
  void Take(const UF_InfoGetResponseData& record);
  void TellBalances();
  QEMBOUserInfo userInfo;
  QEMBOBindInfo bindInfo;
};

}  // namespace app
