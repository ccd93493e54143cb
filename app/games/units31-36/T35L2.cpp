// Bees in the dark: a light passes over three kinds of them, and the child tells of which there are most. Darts then
// hit that kind; the others fly off or, after a wrong answer, at the screen.
#include "app/core/SoundMgr.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

enum class T35L2MiFengState { Idle, RunAway, OpenEyes, BlinkEyes, BeAttacked, Attack1, Attack2 };

// One bee, driven through State, which ends the timer of the previous behaviour and starts the
// next. OpenEyes and BlinkEyes hand over to each other by timer until another state is set from
// outside; BeAttacked, Attack1 and Attack2 end with the bee destroyed.
class T35L2MiFeng : public Component {
 public:
  using enum T35L2MiFengState;

  T35L2MiFengState State() const { return state; }
  void State(T35L2MiFengState next) {
    state = next;
    // A blink still pending would otherwise fire later and pull the bee out of its new state.
    cor.stop();
    // In the two dark states the body is hidden, so what kind of bee it is does not show.
    node("body").setActive(state != OpenEyes && state != BlinkEyes);
    switch (state) {
      case Idle: node().anim().play("daiji", Loop); break;
      case RunAway: Flee(); break;
      case OpenEyes: Watch(); break;
      case BlinkEyes: Blink(); break;
      case BeAttacked: Fall(); break;
      case Attack1: Scatter(); break;
      case Attack2: Charge(); break;
    }
  }

  // Drawn per bee, so that the swarm does not blink in step.
  void wake() override { intervalTime = Random::real(2.5, 4.5); }

 private:
  Vec fromMiddle() const { return node().parent()->position; }  // of the swarm, where its slot is

  void Watch() {
    node().anim().play("zhengyan", Loop);
    cor = after(intervalTime, [this] { State(BlinkEyes); });
  }
  void Blink() {
    node().anim().play("zhayan");
    cor = after(0.73, [this] { State(OpenEyes); });
  }
  void Flee() {
    node().anim().play("F_daiji", Loop);
    // The target is relative to the slot. A bee whose slot is at (200, 100) moves by (-100, -50),
    // which is halfway to the middle, while it shrinks to nothing.
    tween(node(), 2).scaleTo(0).moveTo(fromMiddle() * -0.5f).ease(Ease::InOutQuad);
  }
  void Fall() {
    node().anim().play("beigongji").then([this] { node().destroy(); });
    SoundMgr::Instance()->PlayClip("T35L2MiFengBeAttack");
  }
  // Turns the bee away from the middle of the swarm and sends it 1200 units that way. It is
  // destroyed after one of the two seconds, still in flight.
  void Scatter() {
    node().rotation.z = angleFromUp(fromMiddle());
    tween(node(), 2).moveBy(turnedBy({0, 1200}, node().rotation.z));
    after(1, [this] { node().destroy(); });
  }
  void Charge() {
    tween(node(), 0.7).scaleTo(2).ease(Ease::InCirc).then([this] { node().destroy(); });
  }

  T35L2MiFengState state = Idle;
  Routine cor;
  double intervalTime = 0;  // seconds between two blinks
};
COMPONENT(T35L2MiFeng)

struct GamePrimaryT35L2 : ZupGameBasePanel {
  using enum T35L2MiFengState;
  std::vector<Ref<Node>> mifengPrefabs, posList, btnList;
  Ref<Node> feiBiaoPrefab, zhezhao, zhezhaoHei, PoSuiImg, tiban, FeiBiaoParent, xiaoxing_spine, watcher;
  FIELDS(ZupGameBasePanel, mifengPrefabs, posList, btnList, feiBiaoPrefab, zhezhao, zhezhaoHei, PoSuiImg, tiban,
         FeiBiaoParent, xiaoxing_spine, watcher)

  static constexpr float width = 630, height = 210;  // of the light's way
  static constexpr float lightRadius = 120;

  std::vector<Ref<T35L2MiFeng>> mifengCreateList;
  // While this is true, update decides from the light which state a bee is in.
  bool isMove = false;

  GamePrimaryT35L2() { tipMaxTime = HUGE_VAL; }

  // Leaving in mid-sweep skips the StopClip at the end of Sweep, so the humming has to be stopped
  // here.
  void destroyed() override {
    Sound::stop("T35L2MiFengFei");
    ZupGameBasePanel::destroyed();
  }

  Routine RefreshGame() override {
    co_await seconds(0.5);
    CreateSwarm();
    zhezhaoHei->setActive(true);
    Ask("看好啦，数一数每种蜜蜂！", introduction(1));
    co_await seconds(5);
    co_await Sweep();
    co_await seconds(0.5);
    Ask("哪种蜜蜂最多？", introduction(2));
    SetChoices(btnList);
    co_await tween(tiban, 1).yTo(-238);
    co_await Choose();
    co_await ResultCor(chosen == right);
  }

  // The counts are consecutive, so one kind leads alone: gameIndex 1 gives 3, 4 and 5 in a random
  // order, twelve bees in all. Slots are mixed and used one per bee, so posList needs at least 3 *
  // gameIndex + 9 of them.
  void CreateSwarm() {
    for (const Ref<Node>& slot : posList) slot->destroyChildren();
    mifengCreateList.clear();
    std::vector<Ref<Node>> buttons = btnList;
    std::vector<int> countList = {gameIndex + 2, gameIndex + 3, gameIndex + 4};
    Random::mix(buttons);
    Random::mix(posList);
    Random::shuffle(countList);
    for (size_t kind = 0; kind < mifengPrefabs.size(); ++kind) {
      for (int i = 0; i < countList[kind]; ++i) {
        T35L2MiFeng& bee = Staging::spawn(*mifengPrefabs[kind], *posList[mifengCreateList.size()]).get<T35L2MiFeng>();
        bee.State(OpenEyes);
        mifengCreateList.push_back(bee);
      }
      // The sample on the button is more than a picture: ResultCor learns the chosen kind from its
      // name.
      Staging::spawn(*mifengPrefabs[kind], buttons[kind]->child("seat")).get<T35L2MiFeng>().State(Idle);
      if (countList[kind] == std::ranges::max(countList)) right = buttons[kind];
    }
  }

  // ---- the light ----

  Routine Sweep() {
    // The round path starts at the middle of the left edge, the other two at the upper left
    // corner.
    zhezhao->position = {-width / 2, gameIndex == 2 ? 0 : height / 2};
    zhezhao->setActive(true);
    isMove = true;
    SoundMgr::Instance()->PlayClip("T35L2MiFengFei", true);
    co_await seconds(0.5);
    if (gameIndex == 0) co_await ZheZhaoMove0();
    else if (gameIndex == 1) co_await ZheZhaoMove1();
    else co_await ZheZhaoMove2();
    zhezhao->setActive(false);
    SoundMgr::Instance()->StopClip("T35L2MiFengFei");
    isMove = false;
    // Once isMove is false update no longer looks at the bees, so one that was lit last would keep
    // its body on show.
    for (const Ref<T35L2MiFeng>& bee : mifengCreateList)
      if (bee->State() != OpenEyes) bee->State(OpenEyes);
  }
  Routine ZheZhaoMove0() {  // there and back
    co_await tween(zhezhao, 5).xTo(width / 2);
    co_await tween(zhezhao, 2).yTo(-height / 2);
    co_await tween(zhezhao, 5).xTo(-width / 2);
  }
  // Four columns at x = -315, -105, 105 and 315. Negating the current y sends the light to the
  // opposite edge, so it goes down, up, down and up.
  Routine ZheZhaoMove1() {  // down and up
    co_await tween(zhezhao, 2).yTo(-height / 2);
    for (const float x : {-width / 6, width / 6, width / 2}) {
      co_await tween(zhezhao, 2.5).xTo(x);
      co_await tween(zhezhao, 2).yTo(-zhezhao->position.y);
    }
  }
  Routine ZheZhaoMove2() {  // round about
    static constexpr Vec corners[] = {{0, height / 2}, {width / 2, 0}, {0, -height / 2}, {-width / 2, 0}};
    for (const Vec corner : corners) {
      // Easing y differently from x bends the straight way between two corners into an arc: y
      // hurries at first towards the top and bottom, and lags at first on the way to the sides.
      tween(zhezhao, 2.5).yTo(corner.y).ease(corner.x == 0 ? Ease::OutQuart : Ease::InQuart);
      co_await tween(zhezhao, 2.5).xTo(corner.x);
    }
  }

  void update() override {
    ZupGameBasePanel::update();
    if (!isMove) return;
    for (const Ref<T35L2MiFeng>& bee : mifengCreateList) {
      const bool isLit = lengthOf(zhezhao->frame().in(bee->node().worldPosition())) < lightRadius;
      // The state is set on a change alone. A blinking bee counts as unlit, and setting OpenEyes
      // again in each frame would restart its timer, so that it would not blink.
      if (isLit != (bee->State() == Idle)) bee->State(isLit ? Idle : OpenEyes);
    }
  }

  // ---- the answer ----

  Routine ResultCor(bool isRight) {
    // Read before the seats are emptied below, which destroys the sample that carries the name.
    const std::string kind = chosen->child("seat").nth(0).name();
    for (const Ref<T35L2MiFeng>& bee : mifengCreateList) bee->State(Idle);
    zhezhaoHei->setActive(false);
    EndQuestion();
    co_await seconds(1);
    co_await tween(tiban, 1).yTo(-620);
    for (const Ref<Node>& button : btnList) button->child("seat").destroyChildren();
    // The loop walks over a copy because the bees that are hit leave the list. What remains there
    // is the swarm that flees or attacks afterwards.
    for (const Ref<T35L2MiFeng> bee : std::vector(mifengCreateList)) {
      if (bee->node().name() != kind) continue;
      std::erase(mifengCreateList, bee);
      ThrowDart(bee);
      co_await seconds(0.5);
    }
    co_await seconds(1);
    Say("T35L2MiFengFei");
    chosen = {};  // the board has gone; the mark stands in the middle
    if (isRight) co_await SwarmFlees();
    else co_await SwarmAttacks();
  }

  // The dart hangs under FeiBiaoParent, so the bee's place is converted to that frame before
  // aiming. The bee keeps its state until the dart arrives half a second later.
  void ThrowDart(Ref<T35L2MiFeng> bee) {
    const Ref<Node> dart = Staging::spawn(*feiBiaoPrefab, *FeiBiaoParent, {0, -550});
    const Vec target = FeiBiaoParent->frame().in(bee->node().worldPosition());
    dart->rotation.z = angleFromUp(target - dart->position);
    Say("T35L2FeiBiao");
    tween(dart, 0.4).scaleTo(0.6f);
    tween(dart, 0.5).moveTo(target).then([bee, dart] {
      bee->State(BeAttacked);
      dart->destroy();
    });
  }

  Routine SwarmFlees() {
    for (const Ref<T35L2MiFeng>& bee : mifengCreateList) bee->State(RunAway);
    co_await seconds(3);
    Correct();
  }

  Routine SwarmAttacks() {
    // The third and the sixth bee fly at the screen. Both exist after a wrong answer even in the
    // first round: of 2, 3 and 4 bees at most 3 are gone, which leaves 6.
    for (size_t i = 0; i < mifengCreateList.size(); ++i)
      mifengCreateList[i]->State(i == 2 || i == 5 ? Attack2 : Attack1);
    // As long as the charge lasts, so the crack appears when the bees arrive.
    co_await seconds(0.7);
    tween(PoSuiImg, 0.2).scaleTo(1);
    Say("T35L2TuanDaoBeiZhui");
    co_await seconds(2);
    watcher->setActive(false);  // the same pear
    xiaoxing_spine->setActive(true);
    xiaoxing_spine->anim().play("pao");
    co_await seconds(3.5);
    // Back to nothing, from where the next crack grows.
    PoSuiImg->scale = {};
    SoundMgr::Instance()->StopClip("T35L2TuanDaoBeiZhui");
    xiaoxing_spine->setActive(false);
    watcher->setActive(true);
    Error();
  }
};
COMPONENT(GamePrimaryT35L2)

}  // namespace app
