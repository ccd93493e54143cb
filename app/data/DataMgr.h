// The state of this run that many screens share, and the signed-in child's record.
#pragma once
#include <map>
#include <optional>

#include "app/core/Singletons.h"
#include "app/data/GamePlayMode.h"
#include "app/data/Info.h"
#include "app/net/WebMgr.h"
#include "app/net/records/AppSettings.h"

namespace app {

struct PageDetailsResponse;
NAMED_ENUM(NpcTypeEnum, Null, UnitStartNpc, GameStartNpc, UnitEndNpc)
NAMED_ENUM(UIPnlTypeEnum, Null, MapUI, pk)

class DataMgr : public SingletonMono<DataMgr> {
 public:
  // ---- the child ----
  Info Player;
  std::optional<PlayerContactInfo> playerContactInfo;
  bool isGuestModule = true;  // no account is bound
  bool isBindPhone = false, isBindWeChat = false, isBindXiaomi = false, isBindVivo = false, isBindApple = false,
       isBindZuvire = false, isBindAligenie = false, isBindHuaWei = false, isBindLenovo = false;

  const std::string& ThirdId() const { return Player.thirdId; }
  const std::string& PhoneId() const { return Player.phoneId; }
  const std::string& AppleId() const { return Player.appleId; }
  const std::string& XiaomiId() const { return Player.xiaomiId; }
  const std::string& HuaWeiId() const { return Player.huaWeiId; }
  const std::string& WechatId() const { return Player.wechatId; }
  const std::string& WechatOpenId() const { return Player.wechatOpenId; }
  const std::string& OpendId() const { return Player.openId; }
  BindType GetBindType() const { return Player.bindType; }
  void SetBindType(BindType type) { Player.bindType = type; }
  void SetThirdId(const std::string& thirdid) { Player.thirdId = thirdid; }
  void SetOpenId(const std::string& wxid) { Player.openId = wxid; }
  void GetBirthday(int& year, int& month, int& day) const;  // 2018-1-1 when it is not known
  int GetLike() const { return Player.like; }
  void AddLearnDays() { ++Player.learnDay; }
  StageTypeEnum StageType();  // as the device remembers it
  int SignDays() const { return int(Player.signDates.size()); }
  bool IsSign() const { return Player.isSign; }
  bool IsAccessDayTask() const { return Player.isFinishFirstLogin; }
  void SetFinishDayTaskForce(bool isFinishDayTask) { Player.isFinishDayTask = isFinishDayTask; }
  std::vector<std::string>& GetHeadImageStore() { return Player.headStore; }
  std::vector<std::string>& GetSkinStore() { return Player.skinStore; }
  void DoActionHeadAdd(const std::string& code) { Player.headStore.push_back(code); }
  static std::string GetSpineIdBySkinId(const std::string& skinId);  // the mascot's look: A to D
  void SaveData();                                                   // into PlayerData.json

  // What is owned already is not bought again: the child is told, and the answer is false.
  void AddHeadImgItem(const std::string& code, Handler<bool> callBack = {});
  void AddSkinItem(const std::string& index, Handler<const std::string& /*index*/, bool> callBack = {});

  // ---- where the child is and how the next game runs ----
  GamePlayModeEnum GamePlayMode = GamePlayModeEnum::Null;
  UIPnlTypeEnum UiPnlType = UIPnlTypeEnum::Null;
  StageTypeEnum stageTypeCurrent = StageTypeEnum::Primary;  // of the map's page
  int reviewUnit = 1, reviewLevel = 1;
  void SetReview(int unit) {
    reviewUnit = unit;
    reviewLevel = 1;
  }
  static inline std::string &preCode = WebMgr::preCode, &preCodeType = WebMgr::preCodeType, orderSourcePnlName;
  static inline bool isPkHome = false;  // the battles were opened from the home page

  // ---- the same for scripts, which read it here; the app itself only writes it ----
  NpcTypeEnum NpcType = NpcTypeEnum::Null;
  bool IsIntegralShop = false;      // the points shop is open
  bool IsIntegralShopGame = false;  // the game was opened from a column of lessons on the home page
  bool isLimitCountUseOver = false, isFreePlay = false;
  std::string objectCode, AlbumCode;
  static inline bool isOrderPnl = false, isCancelPnl = false, isWebPnl = false, isUnitReview = false, isMapHome = false,
                     isHomePagePnl = false, escEnable = true;

  Signal<bool> SetGameModeEvent{this};
  void RegisterSetGameModeEvent(const Handler<bool>& action);  // the same one counts once
  void UnRegisterSetGameModeEvent(const Handler<bool>& action) { SetGameModeEvent.remove(action); }
  void ShowMapLoding(bool show) { SetGameModeEvent(show); }

  std::map<ScoreTypeEnum, ScoresStatis> UnitScoreDic;  // of the unit being reported
  void AddUnitScoreDic(ScoreTypeEnum scoreType, const ScoresStatis& score) { UnitScoreDic[scoreType] = score; }
  ScoresStatis GetUnitScore(ScoreTypeEnum scoreType) const;  // all zero when there is none

  // ---- switches ----
  const ChannelConfigData& ChannelConfig() const { return configData; }
  void SetChannelConfigData(const PageDetailsResponse& res);
  static bool GetDownLoadState();  // games may be downloaded; on iOS the parent is asked first
  static void SetDownLoadState();

  // ---- asked of the server ----
  std::vector<UnitUnlockStars> UnitUnlockStarsList;
  void GetUnitUnlockStarsConfig();
  void SignDate(Handler<> callBack);          // only when it was accepted
  void SetAccessDayTask(Handler<> callBack);  // likewise
  void GetUserInfoExtra(const std::string& extraKey, Handler<bool, const std::string&> callBack);
  void GetPointBalance(Handler<const std::string&> callBack);
  void SetPlayOneFree();  // today's free battle was played
  void GetPlayOneFree(Handler<bool> complete);
  void GetLearnUnitCountToday(Handler<int> callback);
  void AddLearnUnitCountToday(Handler<bool, int> callback);

  void start() override;

 private:
  void Buy(const std::string& code, std::vector<std::string> Info::*store, Handler<bool> callBack);
  ChannelConfigData configData;
};

// For others: nothing in the app calls these. Units learned, which the server keeps for thirty days.
struct SettingData {
  static void GetLearnUnitCountDay(Handler<const std::string&> callback);  // empty when there is none
  static void SetLearnUnitCountDay(int unit, Handler<bool> callback);
};

}  // namespace app
