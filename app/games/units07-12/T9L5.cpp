// Shapes float towards the plane in three lanes. It collects those that the strip shows, in that order.
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/Lanes.h"
#include "app/gameshell/ActionGame.h"
#include "app/gameshell/Mascot.h"

namespace app {

struct GamePrimaryT9L5 : ActionGame {
  struct Range {
    // The upper bound is left out: {0, 200} gives 0 to 199.
    int from, below;
  };
  struct SceneObjectAttribute {  // the shape of one lane
    Ref<Node> node;
    Range firstBirth, rebirth;  // how far behind the lane's start
    // Three separate states: canMove is false while the shape is held back at its birthplace,
    // isCollidedObject is true while it flies to the strip, and touchesPlane remembers the last
    // update, so that one passage gives one hit.
    bool canMove = true, isCollidedObject = false, touchesPlane = false;

    float& x() const { return node->position.x; }
    std::string& sprite() const { return imageOf(*node); }
  };
  static constexpr int lvCounts[] = {6, 9, 12};
  static constexpr const char* levelNames[] = {"第一关", "第二关", "第三关"};
  static constexpr float speedsConfig[] = {1, 1.5, 2};
  // Speed is in units per second and is multiplied by the level's factor: 300, 450 and 600.
  static constexpr float worldUnit = 100, speed = 3 * worldUnit, rebirthLine = 10.5f * worldUnit;
  static constexpr float birthX = -144, holdDistance = 572, planeAway = 1203;
  static constexpr Vec reach = {110, 90};  // from the plane's middle to that of a shape it touches
  static constexpr size_t upper = 0, middle = 1, lower = 2;

  std::vector<std::string> moveObjs, bgTextures;  // pictures
  Ref<Lanes> airCraft;
  Ref<Node> bgRawImage, xingZhuangSmall, objClip, dialogBox, win2, lose2, pilot;
  FIELDS(ActionGame, moveObjs, bgTextures, airCraft, bgRawImage, xingZhuangSmall, objClip, dialogBox, win2, lose2,
         pilot)

  SceneObjectAttribute shapes[3] = {
      {{}, {0, 200}, {0, 200}}, {{}, {600, 750}, {750, 900}}, {{}, {150, 350}, {150, 350}}};
  // The shape that may be held back. Only this one is ever stopped or released, so at most one
  // waits at a time.
  SceneObjectAttribute* watched = &shapes[middle];
  std::vector<std::string> wanted;
  size_t objMoveIndex = 0;  // how many of them are collected
  int initObjCount = 0, sameCount = 0;

  GamePrimaryT9L5() {
    titleTime = 3;
    isGameStart = true;  // the title counts as play
    introduces = false;
    lastOutcome = 0;
    showsHow = false;  // wherever the hand went, that would be an answer
  }

  void start() override {
    ActionGame::start();
    for (size_t lane = 0; lane < std::size(shapes); ++lane) shapes[lane].node = Numbered("shape", lane);
    airCraft->moved = [this] { Say("T9L5aircraftMoving"); };
  }

  Node& plane() const { return airCraft->node(); }
  // Needs objMoveIndex below the number of wanted pictures, which is why Collect ends the level
  // before it would ask for another birth.
  const std::string& curImage() const { return wanted[objMoveIndex]; }

  // ---- the opening of a level ----

  Routine StartGame(int level) override {
    Log::Debug(std::string(levelNames[level - 1]) + "初始化准备");
    if (level > 1) Wipe();
    imageOf(*bgRawImage) = bgTextures[size_t(level - 1)];
    InitPicuture(lvCounts[level - 1]);
    IntObjBornPos();
    airCraft->Put(middle);
    // Put sets the lane; the plane is then moved aside so that it can fly in to x = 0.
    plane().position.x = planeAway;
    Say("T9L5aireCraftIn");
    co_await tween(plane(), 1).xTo(0);
    Say("T9L5CllectPicture");
    xingZhuangSmall->setActive(true);
    imageOf(dialogBox->child("picture")) = curImage();
    dialogBox->setActive(true);
    co_await seconds(1);
    dialogBox->setActive(false);
    StartLoop("T9L5airCraftIdel");
    plane().anim().play("float", Loop);
    co_await seconds(3);
    plane().anim().reset();
  }

  void InitPicuture(int count) {
    wanted.clear();
    for (Node* slot : objClip->children()) {
      // Level 1 uses the first six slots and hides the rest. Each picture is drawn on its own, so
      // the same one may come twice or more.
      const bool isUsed = int(wanted.size()) < count;
      slot->setActive(isUsed);
      if (!isUsed) continue;
      wanted.push_back(Random::pick(moveObjs));
      imageOf(*slot) = wanted.back();
    }
    objMoveIndex = 0;
    objClip->position.x = 0;
    xingZhuangSmall->setActive(false);
  }

  // ---- births ----

  static void Place(SceneObjectAttribute& shape, Range behind) {
    // With a range of {0, 200} the shape starts between -144 and -343. Its height is 0 because the
    // lane, its parent, carries the height.
    shape.node->position = {birthX - float(Random::between(behind.from, behind.below - 1)), 0};
    // Undoes the shrinking from a flight to the strip or from the end of a level.
    shape.node->scale = {1, 1, 1};
    shape.isCollidedObject = false;
  }
  void IntObjBornPos() {
    initObjCount = 0;
    for (SceneObjectAttribute& shape : shapes) {
      Place(shape, shape.firstBirth);
      shape.sprite() = Random::pick(moveObjs);
    }
  }

  // Of each four births, one of the first three brings what is wanted.
  void IntObjBornPos_Alone(SceneObjectAttribute& shape) {
    constexpr int cycle = 4;
    // A shape that is still held stays the watched one; if another took its place, nothing would
    // release it.
    if (watched->canMove) watched = &shape;
    if (initObjCount == 0) sameCount = Random::between(0, 2);
    Place(shape, shape.rebirth);
    // Compares the middle lane with one outer lane, chosen by chance. If they are less than 572
    // apart along the way, the watched shape waits at its birthplace until GameUpdate lets it go.
    if (CheckDistancePos(Random::between(0, 1) == 0 ? upper : lower) < holdDistance) watched->canMove = false;
    // With sameCount 1 the four births are random, wanted, random, random. A random one may happen
    // to fit too.
    shape.sprite() = initObjCount == sameCount ? curImage() : Random::pick(moveObjs);
    initObjCount = (initObjCount + 1) % cycle;
  }
  float CheckDistancePos(size_t lane) const { return std::abs(shapes[lane].x() - shapes[middle].x()); }

  // ---- flying ----

  void GameUpdate() override {
    // Release looks at the upper lane alone, whichever outer lane caused the hold.
    if (CheckDistancePos(upper) > holdDistance) watched->canMove = true;
    for (SceneObjectAttribute& shape : shapes) {
      if (shape.isCollidedObject || !shape.canMove) continue;
      // Rebirth comes before the step, so a shape that has passed the line starts afresh and moves
      // on in the same update.
      if (FromPlane(shape).x > rebirthLine) IntObjBornPos_Alone(shape);
      shape.x() += speed * speedsConfig[currentRound - 1] * float(Time::delta);
      const Vec way = FromPlane(shape);
      const bool touches = std::abs(way.x) < reach.x && std::abs(way.y) < reach.y;
      // The exchange stands first so that the state is stored on every pass, also when the shape
      // has just left. Only the change from apart to touching is a hit; a shape that slides across
      // the plane for many updates counts once.
      if (!std::exchange(shape.touchesPlane, touches) && touches) Hit(size_t(&shape - shapes));
    }
  }
  Vec FromPlane(const SceneObjectAttribute& shape) const {
    // The lane's place plus the shape's place in it, less the plane's: a negative x means that the
    // shape has yet to reach the plane.
    return shape.node->parent()->position + shape.node->position - plane().position;
  }

  // While one shape flies to the strip, a second of its kind passes: it must not count for the next picture.
  void Hit(size_t lane) {
    lose2->setActive(false);
    if (shapes[lane].sprite() != curImage()) AirCraftShock(shapes[lane].node);
    else if (std::ranges::none_of(shapes, &SceneObjectAttribute::isCollidedObject)) Collect(lane);
  }

  Routine Collect(size_t lane) {
    SceneObjectAttribute& shape = shapes[lane];
    Log::Debug("碰到正确的形状");
    // Set before the first wait, so GameUpdate stops moving the shape and Hit refuses a second
    // right one during the flight.
    shape.isCollidedObject = true;
    SoundMgr::Instance()->PlayEffectCurrect();
    co_await tween(shape.node, 0.4).worldTo(objClip->nth(objMoveIndex).worldPosition()).scaleTo(0.4f);
    // In a battle a wrong shape can end play during these 0.4 seconds; the picture must then no
    // longer count.
    if (IsSettled()) co_return;
    // Starts a new cycle of births, so the next picture is brought by one of the next three.
    // MoveObjClip must run before the birth below, which reads the new curImage.
    initObjCount = 0;
    MoveObjClip();
    if (objMoveIndex == wanted.size()) co_return Decide(true);  // which counts the last one
    CountRight();
    IntObjBornPos_Alone(shape);
  }

  void MoveObjClip() {
    objClip->nth(objMoveIndex).setActive(false);
    ++objMoveIndex;
    // Slides the strip back by the next slot's offset: a slot at x = 300 puts the strip at -300.
    tween(objClip, 0.15).xTo(-objClip->nth(objMoveIndex).position.x);
  }

  Routine AirCraftShock(Ref<Node> shape) {
    constexpr double shock = 1.5;  // seconds
    Log::Debug("碰到错误的形状");
    CountWrong();
    SoundMgr::Instance()->PlayEffectError();
    Say("T9L5Shock");
    shape->anim().play("blink");
    plane().anim().play("huidacuowu", Loop);
    pilot->get<Mascot>().React(false);
    lose2->setActive(true);
    // Settled before the wait, so that play ends at the hit and not when the shock is over.
    if (IsPk()) Settle(false, shock);
    co_await seconds(shock);
    plane().anim().reset();
    lose2->setActive(false);
  }

  Routine ShowOutcome(bool) override {
    Log::Debug(std::string(levelNames[currentRound - 1]) + "结束");
    Hush("T9L5airCraftIdel");
    Say("EffectPKWin");
    pilot->get<Mascot>().React(true);
    win2->setActive(true);
    for (SceneObjectAttribute& shape : shapes) tween(shape.node, 0.3).scaleTo(0);
    if (IsPk()) co_await seconds(1.5);
    // After the last level the plane and the win picture stay; otherwise the plane leaves to the
    // left, and StartGame brings it in again from the right.
    if (currentRound == lastRound()) co_return;
    co_await at(3);
    win2->setActive(false);
    Say("T9L5aireCraftIn");
    tween(plane(), 1).xTo(-planeAway);
    co_await at(5);
  }
};
COMPONENT(GamePrimaryT9L5)

}  // namespace app
