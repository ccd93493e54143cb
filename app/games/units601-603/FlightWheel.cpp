/*
 * Runs the two pop-ups before the flight. The wheel takes a payment, draws the prize, turns to its
 * sector and hands the level to the handler given to Init; its other button hands over level 1
 * without a spin. The second view shows the bird of that level, borrowed from the pool, until its
 * button is clicked. Both need Init before they are shown, and the paid spin also needs SetPrice.
 */
#include "app/games/units601-603/FlightWheel.h"

#include <charconv>

#include "app/activity/PageParts.h"
#include "app/core/SoundMgr.h"
#include "app/data/IndieScoreInfo.h"
#include "app/games/units601-603/BirdFlock.h"
#include "app/ui/PopWindowPanel.h"

namespace app {
using namespace parts;

void FlightPopUp::PopIn(const std::string& mainButton) {
  Input::focus = {};
  node().setActive(true);
  node().interactable = true;
  node("Scale").scale = {0.5f, 0.5f, 1};
  // The focus is set only when the view has grown, and not if it was hidden or locked by a spin in
  // the meantime.
  tween(node("Scale"), 0.4).scaleTo(1).ease(Ease::OutBack).then([=, this] {
    if (node().active() && node().interactable) Input::focus = node(mainButton);
  });
}

// ---- the wheel ----

void LotteryViewT603L3::Init(Handler<int> complete, Handler<> showPop) {
  lotteryComplete = std::move(complete);
  showPopView = std::move(showPop);
  onClick(node("LotteryBtn"), {this, &LotteryViewT603L3::JudgeRotate});
  onClick(node("StartBtn"), [this] { Complete(1); });
  node("LotteryBtn").interactable = false;
  node("LotteryBtn").alpha = 0.5f;
  QB::Event->Subscribe<CoinUpdateGameEventArgs>({this, &LotteryViewT603L3::OnCoinUpdate});
}
void LotteryViewT603L3::destroyed() {
  // Init sets the handler together with the subscription, so an empty one means that there is
  // nothing to unsubscribe.
  const GameEventHandler listener = {this, &LotteryViewT603L3::OnCoinUpdate};
  if (QB::Event && lotteryComplete) QB::Event->Unsubscribe<CoinUpdateGameEventArgs>(listener);
}

void LotteryViewT603L3::SetPrice(const std::string& notes) {
  const char* const end = notes.data() + notes.size();
  // The whole text must be a number: "12a" stops at the letter and "-5" is below zero, so both
  // give a cost of 0, with which JudgeRotate spins without a payment.
  if (std::from_chars(notes.data(), end, costCoin).ptr != end || costCoin < 0) costCoin = 0;
  setText(node("CostCoinValue"), notes);
  node("LotteryBtn").interactable = true;
  node("LotteryBtn").alpha = 1;
}

void LotteryViewT603L3::ShowView() {
  // StartRotate turns by a relative angle, so the wheel has to start from zero for the prize's
  // sector to come out right.
  node("RotateImg").rotation = {};
  PopIn(node("LotteryBtn").interactable ? "LotteryBtn" : "StartBtn");
  RefreshCoin();
}
void LotteryViewT603L3::ResumeView() {
  node().interactable = true;
  Input::focus = node("LotteryBtn");
}

void LotteryViewT603L3::RefreshCoin() { setText(node("UserCoinValue"), QB::Account->GetUserInfo().coinsNum); }
void LotteryViewT603L3::OnCoinUpdate(const GameEventArgs& args) {
  setText(node("UserCoinValue"),
          StringHelper::CoinNumString(static_cast<const CoinUpdateGameEventArgs&>(args).currentCoins));
}

void LotteryViewT603L3::JudgeRotate() {
  // Locked before the payment is asked for, because its answer comes later through OnPaid.
  node().interactable = false;  // one spin at a time
  isSpinning = true;
  if (QB::Account->GetUserInfo().coinsNum < costCoin) ShowCoinPop();
  else if (costCoin == 0) StartRotate();
  else QB::Account->UseUserCoins(ID::usrId, costCoin, {this, &LotteryViewT603L3::OnPaid});
}
void LotteryViewT603L3::OnPaid(Outcome outcome) {
  if (outcome) {
    StartRotate();
    return;
  }
  RefreshCoin();
  // A refusal leads to the view about coins; any other failure gives the wheel back and shows the
  // reason.
  if (outcome == Outcome::Refused) return ShowCoinPop();
  isSpinning = false;
  ResumeView();
  PopWindowPanel::Regret(outcome.Words());
}
void LotteryViewT603L3::ShowCoinPop() {
  // The wheel stays locked here, though it counts as waiting again; ResumeView unlocks it.
  isSpinning = false;
  showPopView();
}

Routine LotteryViewT603L3::StartRotate() {
  constexpr float threeTurns = 1080;
  const flight::Prize prize = flight::GetRandomLevel(flight::chance());
  SoundMgr::Instance()->PlayClip("EffectLottoTable");
  // The prize is settled before the wheel turns. A draw of 0.5 gives level 2, whose sector begins
  // at 0, so the turn is 1090 to 1110 degrees. The extra 10 to 30 stay inside a sector of 45.
  co_await tween(node("RotateImg"), 3).turnBy({0, 0, prize.angle + threeTurns + Random::real(10, 30)});
  Complete(prize.level);
}

void LotteryViewT603L3::Complete(int level) {
  Hide();
  lotteryComplete(level);
}

// ---- the bird that was won ----

void CongratulationViewT603L3::Init(Handler<int> complete) {
  onClick(node("StartBtn"), [this, complete] {
    Hide();
    // The reference is emptied as the bird goes back, so the view keeps no hold on a pooled node.
    pool->Recycle(std::exchange(bird, {}));
    complete(level);
  });
}

void CongratulationViewT603L3::ShowView(int won) {
  level = won;
  PopIn("StartBtn");
  bird = BirdT603L3::GetBirds(*pool, level, node("BirdInfo/Stand")).node();
  const std::string name = IndieScoreInfo::GetBirdName(level);
  setText(node("Level/Text"), "LV " + std::to_string(level));
  // The name is cut before its first L; one without an L is shown whole.
  setText(node("NameText"), name.substr(0, name.find('L')));
}

COMPONENT(FlightPopUp)
COMPONENT(LotteryViewT603L3)
COMPONENT(CongratulationViewT603L3)

}  // namespace app
