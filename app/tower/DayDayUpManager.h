// The tower "天天向上": each floor is a lesson's game. The service owns the floor, the costs and the next game; this
// asks it. What was won is in the Outbox until the service has it, and it hears of that before it is asked for more.
// Every callback comes once and may be left out.
#pragma once
#include <optional>

#include "app/core/Vexo.h"
#include "app/net/records/DayDayUp.h"

namespace app {

struct DayDayUpConfig {
  bool targetPass = false;                                   // the top floor is passed
  int targetProgress = 0, progress = 0, difficultyRank = 0;  // the top floor, the floor to play next
  int unit = 0, level = 0;                                   // of that floor's game
  std::string gameCode, gameTarget, name, gameABImg;
  int userGoldCount = 0, reStartCostGold = 0, startCostGold = 0;
  int freeDayCount = 0, freeMaxCount = 0, timeLimit = 0;
  std::string paidPlay;  // the play of that floor that is paid and not over
};

struct DayDayUpUserInfo {
  int userCoins = 0, integralCoin = 0;  // what is left, what it costs
  bool canChallenge = false;
  bool isFailed = false;  // it was not refused: the service is out of order
};

struct DayDayUpScoreInfo {  // of a floor that is passed
  std::string contentCode;
  int progress = 0, score = 0;
  static int GetStars(int score) { return score > 90 ? 3 : score > 60 ? 2 : 1; }
  int Stars() const { return GetStars(score); }
  int Unit() const;
  int Level() const;
};

struct GiftStatus {
  static constexpr int None = 0, NoAddress = 1, WaitingSend = 2, Sended = 3, Received = 4;
};
struct DayDayUpGift {
  static constexpr const char* category = "DayDayUpPrize";
  std::string name, imageUrl, userName, phone, address;
  int status = GiftStatus::None;
  bool keepsake = false;  // it stands in the app; otherwise it is sent to the family's address
};

enum class CoinNotEnoughPopType { OrderPop, TaskPop };
struct DayUpNoticeConfig {
  std::vector<std::string> noticeList;
  bool isShowNotice = true;
};
struct DayDayUpPanelConfig {
  std::string awardPanelImg, rulePanelImg;
  CoinNotEnoughPopType orderUserPopType = CoinNotEnoughPopType::OrderPop,
                       freeUserPopType = CoinNotEnoughPopType::OrderPop;
  DayUpNoticeConfig noticeConfig;
  std::vector<std::string> showBtnList;
};

class DayDayUpManager : public VexoManager {
 public:
  // The first two tell what was last known when the service refuses.
  void GetDayDayUpGameConfig(Handler<const DayDayUpConfig&> complete);
  void GetDayDayUpEnd(const std::string& gameCode, bool isPass, int score, Handler<const DayDayUpConfig&> complete);
  static bool HasReported();  // the service knows of every floor that was won
  int CostToStart() const { return GoesOn() ? 0 : config.startCostGold; }
  void GetDayDayUpStart(const std::string& gameCode, Handler<const DayDayUpUserInfo&> complete);
  static void PlayWasHad(int floor);  // to its end, or the child has left it: the next one is paid
  void GetDayDayUpRestart(const std::string& gameCode, Handler<const DayDayUpUserInfo&> complete);
  void GetDayDayUpPanelConfig(Handler<const DayDayUpPanelConfig&> complete);
  void GetDayDayUpPassGameScore(Handler<const std::vector<DayDayUpScoreInfo>&> complete);
  void DayDayUpFloorRestart(const std::string& gameCode, int floor,
                            Handler<const DayDayUpConfig*> complete);  // null: refused
  void DayDayUpEndFloorRestart(const std::string& gameCode, bool isPass, int score, int floor, Handler<> accepted);
  void GetLatestGift(const std::string& code, Handler<const DayDayUpGift&> complete);

 private:
  template <class Request> Request Challenge();
  bool GoesOn() const;  // closing has broken off a play that is paid
  static void AfterReport(Handler<bool /*the service knows all*/> then);
  DayDayUpUserInfo Charged(const UF_BaseResponse& reply, const DayDayUpStartData& charge, int cost);

  std::string userId, orderTypeStr;
  DayDayUpConfig config;
  std::optional<DayDayUpPanelConfig> panelConfig;
};

}  // namespace app
