// The turntable. Its wheel is drawn from the slots among which the service draws, so it stops on what was won.
#include <cmath>

#include "app/account/WebPanel.h"
#include "app/activity/LotteryManager.h"
#include "app/activity/PageParts.h"
#include "app/activity/WonPrize.h"
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/data/CacheManager.h"
#include "app/net/WebMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "engine/clock.h"
#include "engine/random.h"

namespace app {
using namespace parts;

static constexpr float wheelRadius = 262, fullTurn = 360;

// Builds a fan from the centre: for a slot of 45 degrees the rim runs from -22.5 to 22.5, and its
// middle is at (0, 262). Sine for x and cosine for y make angle 0 point up.
static Shape& drawWedge(Node& slot, float degrees) {  // about the way up
  constexpr int steps = 24;
  Shape& wedge = slot.child("wedge").get<Shape>();
  wedge.points = {{0, 0}};
  // Both ends are included, 25 points on the rim, so that neighbouring wedges meet.
  for (int step = 0; step <= steps; ++step) {
    const float angle = (float(step) / steps - 0.5f) * degrees * degree;
    wedge.points.push_back({wheelRadius * std::sin(angle), wheelRadius * std::cos(angle)});
  }
  return wedge;
}

static std::string captionOf(const TurntableItem& item) {
  switch (item.type) {
    case AwardTypeEnum::coin: return std::to_string(item.num);
    case AwardTypeEnum::head: return "头像";
    case AwardTypeEnum::gift_bag: return "礼包";
    case AwardTypeEnum::none: return "加油";
    default: return "×" + std::to_string(item.num);
  }
}

// A draw runs through rotateStep: Idle accepts the start button, Waiting lasts until the service
// has answered, Easing while the wheel turns, then Idle again. Price and prize are booked at the
// start of Easing; the turning only shows what is already settled.
class LotteryPanel : public ClosablePage {
 public:
  Ref<Node> turnTableBg, startBtn;
  FIELDS(BasePanel, turnTableBg, startBtn)

  void wake() override {
    ClosablePage::wake();
    onClick(*startBtn, {this, &LotteryPanel::OnStartBtnClick});
    onClick(node("retryBtn"), {this, &LotteryPanel::Load});
    Load();
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    UIEventManager::SetAsDefault(startBtn);
    writeCoins(node("coinText"));
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayClip("SoundLotto");
    WebMgr::AddAccessLog("20180920_draw_column");
  }

  void OnResume() override {
    BasePanel::OnResume();
    UIEventManager::SetAsDefault(startBtn);
    // During a spin the text shows the coins less the price. Writing it anew then would give away
    // a prize of coins before the wheel stops.
    if (rotateStep == Idle) writeCoins(node("coinText"));
  }

  void OnBackHandler() override {
    // While the answer is awaited the page stays, since OnDrawn has yet to book price and prize.
    // Once the wheel turns, both are booked and the child may leave.
    if (rotateStep != Waiting) OnCloseButtonClick();
  }

  void OnExit() override {
    BasePanel::OnExit();
    // The page can be left in mid-spin, before Spin reaches its own stop of the sound.
    SoundMgr::Instance()->StopClip("EffectLottoTable");
    ImageMgr::Instance()->ClearImageCache(int(UIPanelType::Lottery));
  }

 private:
  // ---- the wheel ----

  void Load() {
    node("state").showOnly("loadingObj");
    QB::Lottery->GetTurntableConfigInfo(ID::usrId, {this, &LotteryPanel::OnConfig});
  }

  void OnConfig(const TurntableConfigInfo* config) {
    if (!config || config->TurntableItemList.empty()) return node("state").showOnly("failed");
    // A copy, because the manager may load its wheels anew while the slot indexes of this one are
    // in use.
    wheel = *config;
    for (size_t index = 0; index < wheel.TurntableItemList.size(); ++index) DrawSlot(index);
    // Only after all slots are in place, as this also sets their prizes and captions upright.
    Turn(0);
    if (!wheel.bgUrl.empty())
      ImageMgr::Instance()->Show(WebMgr::imageUrlPrefix + wheel.bgUrl, turnTableBg->get<Picture>(),
                                 int(UIPanelType::Lottery));
    setText(node("cost"), wheel.cost);
    node("state").showOnly("rootObj");
    // The answer may come while another page is in front; OnResume then sets the default later.
    if (inThisPanel) UIEventManager::SetAsDefault(startBtn);
  }

  float SlotDegrees() const { return fullTurn / float(wheel.TurntableItemList.size()); }

  void DrawSlot(size_t index) {
    static const Color colors[] = {"#FFF6D8", "#FFD3E4", "#FFF6D8", "#CDEBFF",
                                   "#FFF6D8", "#D5F5CF", "#FFF6D8", "#E4D8FF"};
    const TurntableItem& item = wheel.TurntableItemList[index];
    Node& slot = node("slotPattern").clone(turnTableBg);
    slot.setActive(true);
    slot.rotation.z = SlotDegrees() * float(index);
    drawWedge(slot, SlotDegrees()).color = colors[index % std::size(colors)];
    // The children of "prizes" must bear the names of the award types.
    slot.child("prizes").showOnly(nameOf(item.type));
    setText(slot.child("caption"), captionOf(item));
  }

  void Turn(float angle) {  // as on a Ferris wheel, the prizes and their names stay upright
    turnTableBg->rotation.z = angle;
    // Each child of the wheel is treated as a slot. With the wheel at 30 and the slot at 45, the
    // part gets -75, and the three add up to 0.
    for (Node* slot : turnTableBg->children())
      for (const char* part : {"prizes", "caption"}) slot->child(part).rotation.z = -angle - slot->rotation.z;
  }

  // ---- a draw ----

  void OnStartBtnClick() {
    // This stops a second press during a draw, and a press before the wheel is loaded.
    if (rotateStep != Idle || wheel.TurntableItemList.empty()) return;
    if (QB::Account->GetUserInfo().coinsNum < wheel.cost)
      return PanelMgr::OpenPopUp("金币不足，请通过完成学习任务获取金币");
    // Set before the call, because the manager answers at once if it has no wheel: Fail would set
    // Idle first, and Waiting would then stay for good.
    rotateStep = Waiting;
    QB::Lottery->GetTurntableResult(ID::usrId, wheel.actionCode, {this, &LotteryPanel::OnDrawn});
  }

  void OnDrawn(const TurntableResultInfo& result) {
    if (!result.isDrawn) return Fail();
    resultInfo = result;
    // Price and prize leave together, so that closing the app can neither lose the coins nor give the prize away.
    QB::Account->OweUserCoins(ID::usrId, wheel.cost);
    // Between the price and the prize, so that the text shows only the price taken.
    writeCoins(node("coinText"));
    const WonPrize prize{resultInfo.awardType, resultInfo.awardCode, resultInfo.awardNum, "大转盘奖励"};
    prize.Give();
    Spin(prize);
  }

  void Fail() {
    rotateStep = Idle;
    QB::Account->GetUserInfo(ID::usrId, {});
    PopWindowPanel::Regret(Outcome::latest.Words("转盘没有转起来，请再试一次"));
  }

  // The prize is taken by value: the routine runs on over many frames, long after OnDrawn's own
  // copy is gone.
  Routine Spin(WonPrize prize) {
    constexpr float nearEnough = 2;
    // With 8 slots of 45 degrees this is 12, well inside the 22.5 to either edge, even with the 2
    // degrees that the turning may stop short.
    const int spread = int(SlotDegrees() * 10 / 36);  // never onto a slot's edge
    const float offset = float(Random::between(-spread, std::max(spread - 1, 0)));
    // Negative, to bring the slot back up to the top: slot 3 of 8 with offset 5 gives -(135 + 5 +
    // 720) = -860, two whole turns and then the slot.
    const float targetAngle = -(SlotDegrees() * float(resultInfo.selectIndex) + offset + 2 * fullTurn);
    rotateStep = Easing;
    SoundMgr::Instance()->PlayClip("EffectLottoTable", true);
    // Each frame covers a share of the way that is left, so the wheel slows down and would never
    // quite arrive; hence the end at nearEnough. The angle itself runs on past a full turn, and
    // only what is shown is wrapped.
    for (float angle = turnTableBg->rotation.z; std::abs(angle - targetAngle) >= nearEnough;
         angle = std::lerp(angle, targetAngle, float(Time::delta))) {
      Turn(std::fmod(angle, fullTurn));
      co_await nextFrame();
    }
    SoundMgr::Instance()->StopClip("EffectLottoTable");
    while (!inThisPanel) co_await nextFrame();
    // Idle before the award opens, so that OnResume writes the coins with the prize on the way
    // back.
    rotateStep = Idle;
    EnterAwardPanel(prize);
  }

  static void EnterAwardPanel(const WonPrize& prize) {
    if (prize.type != AwardTypeEnum::gift_bag) return prize.Show();
    QB::Cache->SetBool("LotteryOpenWeb", true);  // after a purchase there, the page leads back
    UIManager::Instance()->PushPanel(UIPanelType::Web, true,
                                     {WebPanel::Param::Create(prize.code, "优惠礼包", QEMBOH5Type::UnKnown)});
  }

  enum { Idle, Waiting, Easing } rotateStep = Idle;
  TurntableConfigInfo wheel;
  TurntableResultInfo resultInfo;
};

COMPONENT(LotteryPanel)

}  // namespace app
