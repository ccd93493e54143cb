// Two paintings differ in three places. A finger marks one at once; the remote moves a magnifying glass there.
#include "app/games/common/Differences.h"
#include "app/games/common/PlaceTaps.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/ui/InputMgr.h"
#include "engine/world.h"

namespace app {

// How much two circles overlap whose middles lie so far apart.
static float area(float distance, float radiusA, float radiusB) {
  const float small = std::min(radiusA, radiusB), large = std::max(radiusA, radiusB);
  if (distance >= small + large) return 0;
  if (distance <= large - small) return pi * small * small;
  const auto halfAngle = [=](float own, float other) {
    return std::acos(std::clamp((own * own + distance * distance - other * other) / (2 * own * distance), -1.f, 1.f));
  };
  const float alpha = halfAngle(small, large), beta = halfAngle(large, small);
  return small * small * alpha + large * large * beta - small * distance * std::sin(alpha);
}

struct GamePrimaryT15L2 : GuidedGame {
  static constexpr int prepared = 5, shown = 3;
  static constexpr float lensRadius = 45, spotRadius = 50, leastOverlap = 0.3f;
  static constexpr float moveSpeed = 720, nudge = moveSpeed * 0.042f;
  static constexpr double maxHodingTime = 0.5;
  static constexpr struct {
    Key key;
    Vec way;
  } arrows[] = {{Key::Up, {0, 1}}, {Key::Down, {0, -1}}, {Key::Right, {1, 0}}, {Key::Left, {-1, 0}}};

  Ref<Differences> differences;
  Ref<Node> guangbiao, clickButton;
  FIELDS(GuidedGame, differences, guangbiao, clickButton)

  Ref<Node> root, reference, copy;
  Nodes toshowQuesitions;  // still to be found
  PlaceTaps taps{*this};   // on a painting
  Vec pressed;
  std::set<Key> heldBefore;
  Vec lastDir;
  double currentHodingTime = 0;

  GamePrimaryT15L2() {
    showsHow = false;  // a hand over the paintings would point at something
    taps.keepsOrder = true;
  }

  void start() override {
    Touch& touch = clickButton->get<Touch>();
    touch.down.add([this] { pressed = PlaceOnPainting(Input::pointer().place * (1 / World::unit)); });
    touch.click.add([this] { taps.Tap(pressed, IsControl()); });
    GuidedGame::start();
  }

  Routine StartGame(int) override {
    root = ShowStage("ti");
    reference = root->child(root->name() + "_cankao");
    copy = root->child(root->name() + "_button");
    const std::vector<int> differing = Random::distinct(shown, 0, prepared - 1);
    differences->Set(copy->child("spots"), reference->child("spots"), differing);
    SetChoices(Nodes());  // no ring tells where they are: the remote has its lens
    toshowQuesitions.clear();
    for (const int index : differing) toshowQuesitions.push_back(copy->child("spots").nth(index));
    right = toshowQuesitions.front();
    Say("T15L2TimuChuxian");
    root->anim().play(root->name());
    co_await seconds(2.5);
    guangbiao->position = {315, 0};
    guangbiao->setActive(true);
  }

  Routine AwaitAnswer() override {
    heldBefore.clear();
    return Act();
  }

  void GameUpdate() override {
    if (!IsControl()) return;
    const bool moves = MoveLens();
    Hum("T15L2GuangbiaoYidong", moves);
    if (moves) Acted();
    if (const std::optional<Vec> tap = taps.Take()) return Mark(*tap);
    if (!InputMgr::GetKeyDown(KeyCodeInput::Enter) || Input::isSlip(false)) return;
    SoundMgr::Instance()->PlayEffectConfirm();
    OnChoiceGame1();
  }

  // A key that is let go nudges it; one that is held for a while lets it glide.
  bool MoveLens() {
    Vec held, released;
    for (const auto& [key, way] : arrows) {
      const bool wasHeld = heldBefore.erase(key) > 0 || Input::pressed(key);
      if (Input::held(key)) heldBefore.insert(key);
      if (Input::held(key) && held == Vec()) held = way;
      if (wasHeld && !Input::held(key) && released == Vec()) released = way;
    }
    const bool isHolding = std::exchange(lastDir, held) == held && held != Vec() && released == Vec();
    currentHodingTime = isHolding ? currentHodingTime + Time::delta : 0;
    if (released == Vec() && currentHodingTime <= maxHodingTime) return false;
    const Vec to =
        guangbiao->position - copy->position + (isHolding ? held * (moveSpeed * float(Time::delta)) : released * nudge);
    const Vec half = copy->size * 0.5f;
    guangbiao->position = copy->position + Vec{std::clamp(to.x, -half.x, half.x), std::clamp(to.y, -half.y, half.y)};
    return true;
  }

  Vec PlaceOnPainting(Vec worldPlace) const {  // which may still be on its way
    if (!root) return {};
    return (reference->contains(worldPlace) ? reference : copy)->frame().in(worldPlace);
  }
  void Mark(Vec place) {
    guangbiao->position = copy->position + place;
    OnChoiceGame1();
  }

  bool IsUnderLens(Ref<Node> spot) const {
    const float distance = lengthOf(copy->position + spot->position - guangbiao->position);
    return area(distance, lensRadius, spotRadius) >= leastOverlap * spotRadius * spotRadius;
  }

  void OnChoiceGame1() {
    Acted();
    Hum("T15L2GuangbiaoYidong", false);
    guangbiao->anim().play("hightLight");
    chosen = guangbiao;
    const Ref<Node> spot = Nearest(toshowQuesitions, guangbiao->worldPosition());
    if (!IsUnderLens(spot)) return Decide(false);
    std::erase(toshowQuesitions, spot);
    differences->Find(spot);
    Sparkle(*spot);
    if (toshowQuesitions.empty()) return Decide(true);
    right = toshowQuesitions.front();
    CountRight();
    SoundMgr::Instance()->PlayEffectCurrect();
  }

  void DoGameFadeOut() override {
    Say("T15L2TimuTuichang");
    guangbiao->setActive(false);
    root->anim().play(root->name() + "out");
  }
};
COMPONENT(GamePrimaryT15L2)

}  // namespace app
