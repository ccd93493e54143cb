// The board of seven days: the child signs once a day and gets that day's reward.
#include "app/account/IntegralData.h"
#include "app/account/RewardOnce.h"
#include "app/account/SignIn.h"
#include "app/activity/FirstLoginReawrdData.h"
#include "app/activity/PageParts.h"
#include "app/activity/WonPrize.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/data/WhileAlive.h"
#include "app/net/UserCache.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Logs.h"
#include "app/net/records/SignIns.h"
#include "app/ui/PopWindowPanel.h"

namespace app {
using namespace parts;

static constexpr int daysOnBoard = 7;

// "coin@coin@20", "prop@QB_prop_tsys@提示药水"
static WonPrize rewardOf(const std::vector<std::string>& dayText) {
  // The codes are looked for as parts of the second field, so "QB_prop_tsys" matches "prop_tsys"
  // and gives one item of type tips.
  static const std::pair<const char*, AwardTypeEnum> tools[] = {{"prop_mkqbjp", AwardTypeEnum::protect},
                                                                {"prop_tsys", AwardTypeEnum::tips},
                                                                {"prop_qbjbmfb", AwardTypeEnum::strenghthen}};
  WonPrize reward{.type = AwardTypeEnum::coin, .describe = "签到奖励"};
  // "coin@coin@20" splits into three fields, and the third gives a count of 20. The fields are
  // read without a check, so the caller must pass at least three.
  if (dayText[0].find("coin") != std::string::npos) {
    readNumber(dayText[2], reward.count);
    return reward;
  }
  for (const auto& [code, type] : tools)
    if (dayText[1].find(code) != std::string::npos) return {type, {}, 1, reward.describe};
  return reward;
}

// The board needs two answers before a day can be signed: the rewards by day and the child's
// record. They may come in either order, and OnSignBtnClick checks for both. Signing then updates
// the player's record, marks the day on the board and opens the reward; when that closes, OnResume
// closes the board too.
class SignPanel : public BasePanel {
 public:
  void wake() override {
    BasePanel::wake();
    onClick(node("getBtn"), {this, &SignPanel::OnSignBtnClick});
    onClick(node("closeBtn"), {this, &SignPanel::OnCloseButtonClick});
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    UIEventManager::SetAsDefault(node("getBtn"));
    // Drawn first from what the player's record already holds, so the board isn't blank while the
    // requests run; OnRecord draws it again.
    ShowLoginDaysUI(DataMgr::Instance()->SignDays());
    LoadDays();
    WebMgr::AddAccessLog(AppConfig::signPageDetailsCode, {}, {}, {}, {this, &SignPanel::OnVisitLogged});
  }

  void OnResume() override {
    BasePanel::OnResume();
    // Only a return from the reward closes the board. Leave looks again after the pause, since
    // another page may have come on top by then.
    if (isSignReward) after(seconds(0.1), {this, &SignPanel::Leave});
  }

 private:
  void Leave() {
    if (inThisPanel && node().interactable) OnCloseButtonClick();
  }
  Node& Day(int index) const { return node("awardpnl" + std::to_string(index + 1)); }

  // ---- the board ----

  void LoadDays() {
    WebMgr::GetPageDetails({.code = AppConfig::signPageDetailsCode}, {this, &SignPanel::OnRewards});
    UF_SignGetRequest record;  // midnight may have passed since the login
    record.code = GlobalConfig::Instance()->signCode;
    WebMgr::SignRecoreGet(record, {this, &SignPanel::OnRecord});
  }

  void OnRewards(const PageDetailsResponse& reply) {
    // A failed or empty reply keeps the rewards that were loaded before.
    if (reply.code || reply.data.groups.empty()) return;
    rewards.clear();
    for (const PageDetailResponseMaterial& material : reply.data.groups.front().materials) {
      const std::vector<std::string> dayText = StringHelper::Split(material.text, '@');
      // A place in the list stands for a day, so a malformed entry ends the reading; skipping it
      // would move later rewards to the wrong day. An eighth entry is refused because the board
      // has no node for it.
      if (dayText.size() < 3 || rewards.size() == daysOnBoard) break;
      Node& day = Day(int(rewards.size()));
      setText(day.child("des"), dayText[2]);
      if (const std::string path = material.Image0Url(); !path.empty())
        ImageMgr::Instance()->Show(WebMgr::imageUrlPrefix + path, day.child("pic").get<Picture>());
      rewards.push_back(rewardOf(dayText));
    }
  }

  void OnRecord(const UF_SignGetResponse& reply) {
    if (reply.outcome() == Outcome::Unanswered) return;  // who refuses has no record yet
    Info& player = DataMgr::Instance()->Player;
    player.isSign = reply.data.isSign > 0;
    player.signDates.clear();
    // The record "1,2,3" becomes three dates. The entry is added before its number is read, so
    // even an unreadable part counts as one.
    for (const std::string& day : StringHelper::Split(reply.data.signRecord, ','))
      readNumber(day, player.signDates.emplace_back());
    isKnown = true;
    ShowLoginDaysUI(DataMgr::Instance()->SignDays());
  }

  void ShowLoginDaysUI(int day) {
    // Anything outside 0 to 7 starts an empty board. 7 itself is valid and means that no day is
    // left.
    signDays = day < 0 || day > daysOnBoard ? 0 : day;
    const bool isSigned = DataMgr::Instance()->Player.isSign;
    for (int index = 0; index < daysOnBoard; ++index) {
      // With signDays at 3, the first three days are marked as got, the fourth is next unless
      // today is signed, and the last three are masked.
      Day(index).child("got").setActive(index < signDays);
      Day(index).child("next").setActive(index == signDays && !isSigned);
      Day(index).child("mask").setActive(index > signDays);
    }
    node("looks").showOnly(isSigned ? "signed" : "open");
  }

  // ---- signing ----

  static UF_SignInRequest SignFor(const WonPrize& reward) {
    UF_SignInRequest request;
    request.code = GlobalConfig::Instance()->signCode;
    // A tool is claimed by its code and number, coins by the strategy that CoinRules has for the
    // amount. A reward with neither is signed without a claim.
    if (const std::string tool = reward.PropCode(); !tool.empty()) {
      request.propCode = tool;
      request.propNumber = reward.count;
    } else if (reward.count > 0) {
      request.integralStrategyCode = CoinRules::Instance()->For(reward.count);
    }
    return request;
  }

  void OnSignBtnClick() {
    if (isGet || DataMgr::Instance()->Player.isSign || signDays >= daysOnBoard) return;
    // Until both answers are in, a press only loads them again, and the child has to press once
    // more. The second test also keeps the index below within the rewards.
    if (!isKnown || signDays >= int(rewards.size())) return LoadDays();
    // Set before the request goes out, so a second press meanwhile does nothing. Only a failure
    // clears it.
    isGet = true;
    // Copied, because OnRewards may replace the list while the request is running.
    const WonPrize reward = rewards[size_t(signDays)];
    SignIn::Today(SignIn::days, SignFor(reward), [self = Ref(this), reward](Outcome outcome) {
      // Signed is static and comes before the check on the page, so the player's record is right
      // even if the board was closed in the meantime.
      if (outcome) Signed();
      if (!self) return;
      if (outcome) self->Celebrate(reward);
      else self->Failed(outcome);
    });
  }

  static void Signed() {
    Info& player = DataMgr::Instance()->Player;
    player.isSign = true;
    // Dates are numbered in sequence: after three entries the new one is 4.
    player.signDates.push_back(int(player.signDates.size()) + 1);
    QB::Account->RefreshBalances([] { DataMgr::Instance()->Player.learnDay = QB::Account->GetUserInfo().learnDay; });
  }

  // Without an answer the day may be signed. The next press learns that and shows its reward, so the board waits.
  void Failed(Outcome outcome) {
    isGet = false;
    if (outcome == Outcome::Refused) LoadDays();
    PopWindowPanel::Regret(outcome.Words("签到没有成功，请再试一次"));
  }

  Routine Celebrate(WonPrize reward) {
    // Signed has already set isSign, so the board advances by one day without lighting tomorrow's
    // as next.
    ShowLoginDaysUI(signDays + 1);
    SetPanelInteractable(false);
    // The new mark stays visible for a moment. The reward then waits until the board is on top
    // again, so that it opens over the board and not over another page.
    co_await seconds(1.2);
    while (!inThisPanel) co_await nextFrame();
    // Set only now, so that the closing of an earlier pop-up doesn't make OnResume leave before
    // the reward has been shown.
    isSignReward = true;
    reward.Show();
  }

  // ---- the point for the day's first visit ----

  void OnVisitLogged(const UF_AddAccessLogResponse& reply) {
    if (reply.code) return;
    // The key contains the date, so the point can be given once for each day, however often the
    // board is opened.
    const RewardOnce point{.strategy = IntegralData::INTEGRAL_LOGIN,
                           .description = "今日首次登录奖励",
                           .key = FirstLoginReawrdData::Instance()->GetKey(),
                           .lasts = UserCache::oneDay};
    point.Give(whileAlive(this, [this](bool isGiven) {
      // The message is dropped when another page is on top or signing has begun, since it would
      // get in the way of the reward.
      if (isGiven && inThisPanel && !isGet) AnnouncePoint();
    }));
  }

  static void AnnouncePoint() {
    PopWindowPanel::ToDoData message;
    message.text = "今天首次登录奖励+1积分";
    message.logContent = "QB_loginReward_column";
    message.delay = 3;  // it only tells; the day's present waits below
    PanelMgr::Open(UIPanelType::PopWindow, {message});
  }

  std::vector<WonPrize> rewards;  // by day
  int signDays = 0;
  bool isKnown = false;  // the service has told which day is next
  bool isGet = false, isSignReward = false;
};

COMPONENT(SignPanel)

}  // namespace app
