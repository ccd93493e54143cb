// Animals stand crowded on a pasture. One that is tapped runs straight ahead, off the field or into another; all must
// be gone before the time is over.
#include <cmath>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/units604-605/HerdRules.h"
#include "app/games/units604-605/PassingEffects.h"
#include "app/games/units604-605/TimedRun.h"
#include "app/indie/FirstWords.h"
#include "engine/anim.h"
#include "engine/input.h"
#include "engine/ui.h"
#include "engine/world.h"

namespace app {

struct MapItemT604L3 : Component {
  Cell coord;
  void SetSprite(const std::string& sprite) { imageOf(node()) = sprite; }
};

// The visible piece of one animal. It decides nothing about the rules: the view asks the HerdField
// first and then tells the piece to turn, walk or stay, and the piece swaps its picture between
// idle and walking.
class AnimalT604L3 : public RecycleGo {
 public:
  using Direct = HerdField::Direct;
  std::string moveSprite;
  float speed = 20;
  FIELDS(RecycleGo, moveSprite, speed)

  void SetDirect(Direct facing) {
    // A turn begun by TurnTo would go on writing the rotation, so it is stopped first. This stops
    // a walk as well, which is why MoveForward calls SetDirect before it starts its own tween.
    Tween::stopAll(node());
    node().rotation.z = AngleOf(facing);
  }
  void TurnTo(Direct facing) { tween(node(), 0.5).turnTo({0, 0, AngleOf(facing)}); }

  Routine MoveForward(Direct facing, Handler<> moveComplete) {
    ShowWalking();
    SetDirect(facing);
    const float angle = AngleOf(facing) * degree;
    // The unturned picture looks down, so angle 0 gives (0, -1) and angle 90 gives (1, 0), to the
    // right.
    const Vec ahead{std::sin(angle), -std::cos(angle)};
    co_await tween(node(), 1).moveBy(ahead * (speed * 1.2f * World::unit)).ease(Ease::Linear);
    // This stays the last step, since the view's handler recycles the piece, and OnRecycle stops
    // its routines and tweens.
    moveComplete();
  }
  void MoveToTarget(Vec place, Handler<> moveComplete) {
    ShowWalking();
    walk.stop();
    const float distance = distanceBetween(place, node().position);
    // The time grows with the distance, so the pace is even: at speed 20 a piece covers 800 units
    // a second, and a walk of 400 takes half a second.
    walk = tween(node(), distance / speed / 40).moveTo(place).ease(Ease::Linear);
    walk.then({this, &AnimalT604L3::Reset}).then(std::move(moveComplete));
  }
  void MoveToStay() {
    ShowWalking();
    delayIdleCor = after(0.5, {this, &AnimalT604L3::Reset});
  }
  void Reset() { imageOf(node()) = idleSprite; }

  void OnCreate() override { idleSprite = imageOf(node()); }
  // The node is used again for another animal, so everything play has changed is undone here,
  // including the width that Breathe keeps altering.
  void OnRecycle() override {
    stopAll();
    Tween::stopAll(node());
    Reset();
    node().scale = {1, 1, 1};
  }

 private:
  static float AngleOf(Direct facing) {  // the picture faces down
    // The table is indexed by the value of the enumerator, so its order must follow that of
    // HerdField::Direct.
    constexpr float angles[] = {270, 180, 0, 90};
    return angles[int(facing)];
  }
  void ShowWalking() {
    // A timer left from MoveToStay would otherwise bring back the idle picture in the middle of a
    // new walk.
    delayIdleCor.stop();
    imageOf(node()) = moveSprite;
  }
  std::string idleSprite;
  Routine delayIdleCor;
  Tween walk;
};

// Runs one level on the screen. The field holds the state of the rules and is changed first; the
// pieces in animals follow with their movements, so a piece may still be seen running when the
// field no longer counts it.
class GameViewT604L3 : public TimedRunView {
 public:
  Ref<Text> levelText, timeValueText, scoreText;
  Ref<Node> mapGrid, animalsGroup, rotateBtn, explodeBtn, explodeIcon;
  std::vector<std::string> mapItemBgList;
  std::string rotateEnableSprite, explodeEnableSprite;
  FIELDS(TimedRunView, levelText, timeValueText, scoreText, mapGrid, animalsGroup, rotateBtn, explodeBtn, explodeIcon,
         mapItemBgList, rotateEnableSprite, explodeEnableSprite)

  void Init() override {
    effects = addEffects(node(), game->pool);
    // The pictures the buttons carry at the start are kept as those for waiting, so they must be
    // read before ShowCountDowns first replaces them.
    rotateDisableSprite = imageOf(*rotateBtn);
    explodeDisableSprite = imageOf(*explodeBtn);
    rotateBtn->get<Touch>().click.add({this, &GameViewT604L3::AnimalsRotate});
    Touch& explosion = explodeBtn->get<Touch>();
    explosion.dragBegin.add({this, &GameViewT604L3::TakeExplosion});
    explosion.drag.add({this, &GameViewT604L3::CarryExplosion});
    explosion.dragEnd.add({this, &GameViewT604L3::DropExplosion});
    for (Node* child : mapGrid->children()) {
      const Ref<MapItemT604L3> item = child->get<MapItemT604L3>();
      // The handler is added once but the cells are laid out anew for each level, so it reads
      // coord at the time of the click instead of capturing its value.
      child->get<Button>().click.add([=, this] { OnMapItemClick(item->coord); });
      child->get<Button>().selected.add([=, this] { curSelectItem = item; });
    }
  }

  // The order counts: ClearView resets isGameOver, without which Breathe would end at once, the
  // field must exist before cells and animals are placed, and LayOutCells chooses the
  // curSelectItem that ResumeView gives the focus to.
  void ShowView(int number) override {
    ClearView();
    firstWords.SayOnce(*game, game->isChallangeModule);
    BeginLevel(number);
    AddScore(0);
    levelText->text = std::to_string(level);
    levelConfig = config.GetLevelConfigInfo(level);
    rotateCountDown = float(levelConfig.rotateCD);
    explodeCountDown = float(levelConfig.explodeCD);
    field = HerdField(levelConfig);
    LayOutCells();
    PlaceAnimals();
    ShowCountDowns();
    ResumeView();
    Breathe();
  }
  void PauseView() override { isInThisView = false; }
  void ResumeView() override {
    isInThisView = true;
    game->Music().PlayCustomBGM("T604L3Bgm");
    Input::focus = curSelectItem->node();
  }

  void ClearView() {
    // Ends the Breathe loop of the last level and a Report that may still be waiting, so neither
    // reaches into the new one.
    stopAll();
    effects->HideAllEffect();
    while (!animalsGroup->children().empty()) game->pool->Recycle(animalsGroup->children().back());
    animals.clear();
    field = {};
    addTime = 0;
    isGameOver = false;
  }

  void update() override {
    if (isGameOver || !isInThisView || firstWords.Last()) return;
    const float time = float(Time::delta);
    addTime += time;
    if (game->isChallangeModule) challangeTime += time;
    rotateCountDown -= time;
    // This countdown can stay at zero for long until the child uses the explosion, so it is held
    // there. The one for turning needs no such limit, because AnimalsRotate refills it in the same
    // update.
    explodeCountDown = std::max(0.f, explodeCountDown - time);
    if (addTime > levelConfig.time) ShowResult(false);
    else AnimalsRotate();
    ShowCountDowns();
  }
  void hidden() override { firstWords.Reset(); }

 private:
  // ---- building ----

  void LayOutCells() {
    const std::vector<Cell> cells = field.grid.Cells();
    const std::vector<Node*>& children = mapGrid->children();
    for (size_t i = 0; i < children.size(); ++i) {
      children[i]->setActive(i < cells.size());
      if (i >= cells.size()) continue;
      MapItemT604L3& item = children[i]->get<MapItemT604L3>();
      item.coord = cells[i];
      // Neighbouring cells get different pictures, as on a chessboard: column 2 and row 3 add up
      // to 5, which picks picture 1.
      item.SetSprite(mapItemBgList.at(size_t(cells[i].column + cells[i].row) % 2));
      children[i]->position = field.grid.PlaceOf(cells[i]);
    }
    curSelectItem = children[field.grid.IndexOf({field.grid.columns / 2, field.grid.rows / 2})]->get<MapItemT604L3>();
    const Vec room = {1118, 602 + moreHeight()};
    const float largest = 1.35f + moreHeight() / 720;
    const Vec size = Vec{float(field.grid.columns), float(field.grid.rows)} * field.grid.size;
    node("Fence").size = size + Vec{16, 20};
    // The tightest limit wins. Without extra height, a board of 1000 by 700 gets min(1.35, 1.118,
    // 0.86), so 0.86, which the level's own scale then multiplies.
    const float scale = levelConfig.scale * std::min({largest, room.x / size.x, room.y / size.y});
    mapGrid->parent()->scale = {scale, scale, 1};
  }

  void PlaceAnimals() {
    // Each piece is added in the order of field.animals, so one number names the same animal in
    // both lists. Taps, turns and explosions rely on this.
    for (const HerdField::Animal& animal : field.animals) {
      Node& made = *game->pool->GetGo(nameOf(animal.type) + (animal.isBoss ? "Boss" : ""), animalsGroup);
      made.position = PlaceOf(animal);
      animals.emplace_back(made.get<AnimalT604L3>())->SetDirect(animal.direct);
    }
  }
  Vec PlaceOf(const HerdField::Animal& animal) const {
    // The coord of a boss is the upper left of its two by two cells, so its middle lies half a
    // cell further right and down.
    return field.grid.PlaceOf(animal.coord) + Vec{1, -1} * (animal.isBoss ? field.grid.size / 2 : 0);
  }

  Routine Breathe() {
    float width = 1, sign = -1;
    while (!isGameOver) {
      width += float(Time::delta) / 6 * sign;
      // The direction is set by the side that was overstepped rather than flipped, so a long frame
      // beyond a limit cannot trap the width there. From 1 to 0.9 takes 0.6 seconds.
      if (width > 1 || width < 0.9f) sign = width > 1 ? -1 : 1;
      // Only animals still in the field's list are touched; the pieces of the others may already
      // be back in the pool.
      for (const int animal : field.animalList) animals[size_t(animal)]->node().scale.x = width;
      co_await nextFrame();
    }
  }

  // ---- labels ----

  static std::string SecondsText(float seconds) { return std::to_string(int(std::ceil(std::max(0.f, seconds)))); }
  static void ShowCountDown(Node& button, float left, const std::string& waiting, const std::string& ready) {
    imageOf(button) = left > 0 ? waiting : ready;
    button.child("Time").setActive(left > 0);
    setText(button.child("Time/Text"), SecondsText(left));
  }
  void ShowCountDowns() {
    // Seconds are rounded up, so 4.2 left reads 5, and 0 appears only when the time has run out.
    timeValueText->text = SecondsText(levelConfig.time - addTime);
    ShowCountDown(*rotateBtn, rotateCountDown, rotateDisableSprite, rotateEnableSprite);
    ShowCountDown(*explodeBtn, explodeCountDown, explodeDisableSprite, explodeEnableSprite);
  }
  void AddScore(int points) {
    score += points;
    scoreText->text = std::to_string(score);
  }

  // ---- taps and turns ----

  void OnMapItemClick(Cell coord) {
    if (const int animal = field.AnimalOn(coord); animal != HerdField::nobody) OnAnimalClick(animal);
  }

  void OnAnimalClick(int number) {
    // Send changes the field at once, so the copy taken on the next line already has the place the
    // piece is to walk to.
    const HerdField::Move move = field.Send(number);
    const HerdField::Animal animal = field.animals[size_t(number)];
    const Ref<AnimalT604L3> piece = animals[size_t(number)];
    if (move == HerdField::Move::Stays) {
      ShowDizzEffect(piece->node(), animal.isBoss);
      piece->MoveToStay();
      return SoundMgr::Instance()->PlayClip("T604L3Warning");
    }
    SoundMgr::Instance()->PlayClip("T604L3" + nameOf(animal.type));
    if (move == HerdField::Move::Walks)
      return piece->MoveToTarget(PlaceOf(animal), [=, this] { ShowDizzEffect(piece->node(), animal.isBoss); });
    piece->MoveForward(animal.direct, [=, this] { OnRecycleAniamal(*piece); });
    // The points, one for each cell the animal covered, come when it sets off. If it was the last,
    // the result waits a second in ShowResult, as long as the run of MoveForward takes.
    AddScore(int(field.CellsOf(number).size()));
    if (field.animalList.empty()) ShowResult(true);
  }
  void OnRecycleAniamal(AnimalT604L3& animal) { game->pool->Recycle(animal.node()); }

  void AnimalsRotate() {
    // This guard lets update call the method in each frame; the herd turns when the countdown has
    // run out.
    if (rotateCountDown > 0) return;
    rotateCountDown = float(levelConfig.rotateCD);
    for (const int animal : field.TurnSome()) animals[size_t(animal)]->TurnTo(field.animals[size_t(animal)].direct);
  }

  void ShowDizzEffect(const Node& animal, bool isBoss) {
    constexpr double turn = 0.3;
    // The offset is given in the animal's own frame and points the way its picture faces, so the
    // effect stays at its head whichever way it is turned.
    Node& dizz = *effects->Play("Dizz", animalsGroup, animal.frame().out({0, isBoss ? -50.f : -20.f}), turn);
    dizz.scale = Vec{1, 1, 1} * (isBoss ? 1 : 0.5f);
    dizz.rotation = {};
    tween(dizz, turn).turnBy({0, 0, 360});
    SoundMgr::Instance()->PlayClip("T604L3Warning");
  }

  // ---- the explosion ----

  void TakeExplosion() {
    // While the countdown runs curExplode stays empty, and so the drag and the drop that follow do
    // nothing.
    if (explodeCountDown > 0) return SoundMgr::Instance()->PlayClip("T604L3Warning");
    if (curExplode) return;
    curExplode = explodeIcon->clone(explodeIcon->parent());
    curExplode->position = explodeBtn->position;
    curExplode->setActive(true);
  }
  void CarryExplosion(Vec finger) {
    if (curExplode) curExplode->setWorldPosition(finger * (1 / World::unit));
  }
  void DropExplosion() {
    constexpr float reach = 40;
    // Emptying curExplode first lets a new drag begin while the old icon is still flying back.
    const Ref<Node> carried = std::exchange(curExplode, {});
    if (!carried) return;
    const Vec place = mapGrid->frame().in(carried->worldPosition());
    const Cell cell = field.grid.CellAt(place);
    // The drop must land less than 40 units from the middle of a cell: 20 aside and 20 up gives
    // 800, below 1600, and explodes; 30 and 30 gives 1800 and flies back. Such a miss leaves the
    // countdown as it was.
    if (!isInThisView || !field.grid.Holds(cell) || squaredLength(field.grid.PlaceOf(cell) - place) >= reach * reach) {
      tween(carried, 0.3).moveTo(explodeBtn->position).then([=] { carried->destroy(); });
      return;
    }
    carried->destroy();
    ExplodeMap(cell);
    OnExplodeBtnClick();
  }

  void ExplodeMap(Cell dropped) {
    const std::vector<Cell> area = field.GetExplodeItems(dropped);
    // The points are counted in a pass of their own while the field is still whole. Were animals
    // removed on the way, the other cells of a boss would already be empty and bring no points.
    for (const Cell cell : area) {
      const bool isTaken = field.AnimalOn(cell) != HerdField::nobody;
      if (isTaken || cell == dropped) ShowExplodeEffect(cell);
      AddScore(isTaken);
    }
    for (const Cell cell : area) {
      // Each cell is asked again, so a boss removed at the first of its cells is not found at the
      // others and is recycled once.
      const int animal = field.AnimalOn(cell);
      if (animal == HerdField::nobody) continue;
      field.Remove(animal);
      OnRecycleAniamal(*animals[size_t(animal)]);
    }
    SoundMgr::Instance()->PlayClip("T604L3Boom");
    if (field.animalList.empty()) ShowResult(true);
  }
  void ShowExplodeEffect(Cell cell) {
    const Vec place = mapGrid->frame().out(field.grid.PlaceOf(cell));
    effects->Play("ExplodeEffect", animalsGroup, place, 0.5)->anim().play("animation");
  }
  void OnExplodeBtnClick() {
    explodeCountDown = float(levelConfig.explodeCD);
    ShowCountDowns();
  }

  void ShowResult(bool isCorrect) {
    // The first result stands: until ClearView resets the flag, a later call changes nothing.
    if (!std::exchange(isGameOver, true)) after(1, [=, this] { Report(isCorrect); });
  }

  LevelConfigT604L3 config;
  LevelConfigT604L3::LevelConfigInfo levelConfig;
  HerdField field;
  std::vector<Ref<AnimalT604L3>> animals;  // beside those of the field
  Ref<PassingEffects> effects;
  Ref<MapItemT604L3> curSelectItem;
  Ref<Node> curExplode;
  float addTime = 0, rotateCountDown = 0, explodeCountDown = 0;
  std::string rotateDisableSprite, explodeDisableSprite;
  bool isGameOver = false, isInThisView = false;
  FirstWords firstWords{"T604L3NpcGuide"};
};

class GamePrimaryT604L3 : public TimedRunGame {
  void FillRecord(IndieScoreInfo& record) override {
    constexpr int goodScore = 30;
    FillRun(record, goodScore);
    // A failed run at gameIndex 29 records 29, a passed one 30.
    record.level = gameIndex + lastEnd.isPass;  // the levels that were passed
  }
};

COMPONENT(GamePrimaryT604L3)
COMPONENT(MapItemT604L3)
COMPONENT(AnimalT604L3)
COMPONENT(GameViewT604L3)

}  // namespace app
