// One plane is shown, then hides among a swarm of its kind, each turned another way. The crosshair must find it.
#include "app/games/common/GamePiece.h"
#include "app/games/common/PlaceTaps.h"
#include "app/games/common/TestClick.h"
#include "app/games/units25-30/PoissonDisk.h"
#include "app/gameshell/StepGame.h"
#include "app/ui/InputMgr.h"

namespace app {

// Scatters planes round the middle of the screen, with their noses towards it.
struct PoissonDiskResultHelper {
  Ref<Node> prefab, target, prefabParent;
  float centerPos = 0;  // the target looks at the place with this x and y

  std::vector<Ref<Node>> Generate() {  // the target first
    PoissonDiskGenerator generator;
    generator.minDist = 70;
    generator.sampleRange = 1280;
    std::vector<Ref<Node>> objs;
    for (const Vec point : generator.Generate()) {
      const Vec onScreen = point + prefabParent->position;
      const float fromMiddle = lengthOf(onScreen);
      if (point.y <= 10 || point.y >= 710 || fromMiddle <= 160 || fromMiddle >= 680) continue;
      const float looksAt = float(Random::between(0, 99));
      if (objs.empty()) centerPos = looksAt;
      Node& craft = (objs.empty() ? target : prefab)->clone(prefabParent);
      craft.position = point;
      craft.rotation.z = Angle_360(onScreen, {looksAt, looksAt}) - 90;
      objs.push_back(craft);
    }
    return objs;
  }
};

class GamePrimaryT30L4 : public StepGame {
 public:
  Ref<Node> enemy, target1, target2, enemyParent, cursor, hintPanel, lightRoad, attackEffect;
  Ref<TestClick> touchPanel;
  FIELDS(StepGame, enemy, target1, target2, enemyParent, cursor, hintPanel, lightRoad, attackEffect, touchPanel)

  GamePrimaryT30L4() {
    countsFeedback = false;
    stroke = {{115, -165}};  // the lower corner of the panel: all of the plane is seen
  }

  void start() override {
    touchPanel->SetAction([this](Vec place) { taps.Tap(place, IsControl()); });
    StepGame::start();
  }

 private:
  static constexpr float cursorSpeed = 400, flySpeed = 1500, w = 640, h = 360;
  static constexpr double flyTime = 1, hintTime = 30;

  PoissonDiskResultHelper poissonhelper;
  std::vector<int> enemyIndex;  // the kind of plane of each search
  Nodes enemyList;
  Tween hintTween;
  PlaceTaps taps{*this};
  double curTime = 0;

  Node& Target() const { return *enemyList.front(); }
  float enterCursorDis() const { return cursor->size.y / 2; }

  Routine PlayLayer(int round) override {
    if (enemyIndex.empty()) enemyIndex = Random::distinct(roundCount, 0, int(enemy->children().size()) - 1);
    const size_t kind = size_t(enemyIndex[size_t(round - 1)]);
    poissonhelper = {enemy->children()[kind], (Random::between(0, 1) ? target2 : target1)->children()[kind],
                     enemyParent};
    enemyList = poissonhelper.Generate();
    curTime = 0;
    co_await seconds(1);
    co_await ShowAnswer();
    cursor->position = {};
    cursor->setActive(true);
    while (true) {
      co_await Act();
      if (isPass) break;
      Miss();
      co_await seconds(1.5);
      if (IsPk()) co_return;
    }
    co_await ChaseTarget();
    co_await EnemyBlast();
    PlayWinAni();
    co_await seconds(2);
  }

  Routine ShowAnswer() {
    AskTask();
    const Ref<Node> copy = poissonhelper.target->clone(hintPanel->child("place"));
    hintPanel->setActive(true);
    Say("T30L4ShowAnswer");
    co_await seconds(2);
    BeginShowing();  // the hand taps the plane that is sought; among all planes it would point at something
    showsHow = false;
    co_await ZoomSceneObject(copy, 3);
    PutAway(copy);
  }
  // Until it has faded, which ends slowly, it takes the presses of who still means the plane that it showed.
  Routine PutAway(Ref<Node> shown) {
    co_await tween(hintPanel, 1).fadeTo(0).ease(Ease::OutCubic);
    shown->destroy();
    hintPanel->setActive(false);
    hintPanel->alpha = 1;
  }

  Tween ZoomSceneObject(Ref<Node> thing, int zoomCount) { return tween(thing, 0.5).scaleTo(1.2f).yoyo(2 * zoomCount); }

  // ---- the search ----

  void GameUpdate() override {
    question->setActive(false);  // planes stand there, too: during the search it is only heard
    MoveByKeys();
    const std::optional<Vec> tap = taps.Take();
    if (tap) PutCursor(*tap);
    if (tap || (InputMgr::GetKeyDown(KeyCodeInput::Enter) && !hintPanel->active()))
      return Decide(distanceBetween(cursor->position, Target().position + enemyParent->position) <= enterCursorDis());
    if (hintTween.running() || !isTips()) return;
    curTime += Time::delta;
    if (curTime < hintTime) return;
    SoundMgr::Instance()->PlaySoundTips();
    hintTween = TwinkleSceneObject(-1);
  }

  void MoveByKeys() {
    for (const auto& [key, way] :
         {std::pair(Key::Left, Vec{-1, 0}), {Key::Right, {1, 0}}, {Key::Up, {0, 1}}, {Key::Down, {0, -1}}})
      if (Input::held(key) || Input::pressed(key))
        return PutCursor(cursor->position + way * (cursorSpeed * float(Time::delta)));
  }

  void PutCursor(Vec place) {
    const float r = enterCursorDis();
    cursor->position = {std::clamp(place.x, r - w, w - r), std::clamp(place.y, r - h, h - r)};
  }

  Tween TwinkleSceneObject(int times) {
    Target().alpha = 1;
    return tween(Target(), 0.5).fadeTo(0.2f).yoyo(times < 0 ? -1 : 2 * times);
  }

  // ---- it is found ----

  Routine ChaseTarget() {
    EndQuestion();
    hintTween.stop();
    Target().toFront();
    Say("T30L4Correct");
    co_await TwinkleSceneObject(2);
    cursor->setActive(false);
    lightRoad->position = {poissonhelper.centerPos, poissonhelper.centerPos};
    lightRoad->rotation = Target().rotation;
    lightRoad->setActive(true);
    Say("T30L4Laser");
    co_await tween(Target(), flyTime)
        .moveBy(directionAt(Target().rotation.z + 90) * float(flySpeed * flyTime))
        .ease(Ease::Linear);
    Target().setActive(false);
    lightRoad->setActive(false);
    attackEffect->setActive(true);
    attackEffect->anim().play("chongjibo");
    co_await seconds(0.4);
  }

  Wait EnemyBlast() {
    for (const Ref<Node>& decoy : enemyList) {
      after(Random::real(0, 1), [decoy] {
        decoy->child("spark").setActive(true);
        decoy->anim().play("baozha");
      });
    }
    Say("T30L4EnemyBlast");
    return seconds(2);
  }

  void PlayWinAni() {
    ++currectCount;
    attackEffect->setActive(false);
    enemyParent->destroyChildren();
    SoundVerdict(isPass);
    ShowVerdict("T30L4PassLevel");
  }
};
COMPONENT(GamePrimaryT30L4)

}  // namespace app
