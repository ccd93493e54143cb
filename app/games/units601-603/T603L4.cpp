// The egg train: it loads each egg that it reaches, and three of a kind hatch and make room again.
#include <algorithm>
#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/games/common/Steering.h"
#include "app/games/units601-603/EggTrain.h"
#include "app/indie/IndieLevelGame.h"
#include "app/ui/ScrollList.h"
#include "app/ui/UIEventManager.h"

namespace app {
namespace {

// The carriages' tweens and the wait in CarMove share this time, so a move is judged only when the
// train has reached its new cells.
constexpr double moving = 0.4;  // seconds for one cell

// The node comes from the pool and goes back to it, so `dragon` has to be emptied before
// recycling; otherwise the next user of the carriage would start with an old egg.
class CarrageT603L4 : public RecycleGo {
 public:
  Ref<Node> dragon;  // the egg in it

  // Its picture points back to where it came from.
  void SetDirect(Vec back) {
    // `back` is a vector, not a place: it runs from this carriage's cell towards the cell behind
    // it.
    node("picture").rotation.z = angleOf(back);
    node("picture").get<Picture>().tint = {};
  }
  void Blink() { tween(node("picture"), 0.25).colorTo("#FF6F86").yoyo(6); }
  void MoveToGrid(Vec place) {
    // The turn needs the old position, which is still the node's own at this point. Position minus
    // target points backwards, the same sense that SetDirect expects.
    tween(node("picture"), moving).turnTo({0, 0, angleOf(node().position - place)});
    tween(node(), moving).moveTo(place);
    MoveDragon(place);
  }
  // The egg hangs under CarDragons and not under the carriage, so it does not follow by itself and
  // gets a tween of its own. An empty carriage has nothing to move.
  void MoveDragon(Vec place) {
    if (dragon) tween(dragon, moving).moveTo(place);
  }
};

// The rules live in `map`, and the nodes only follow it. `isMoveCar` is the lock between the two:
// while it is set, update() starts no step, so `map` and the pictures cannot drift apart during a
// move or while a board is being built.
class GameViewT603L4 : public IndieGameView {
 public:
  Ref<Node> Board, MapGrid, Others, CarGos, CarDragons;
  Ref<Steering> InputView;
  Ref<Text> levelText, scoreText;
  FIELDS(IndieGameView, Board, MapGrid, Others, CarGos, CarDragons, InputView, levelText, scoreText)

  void ShowView(int level) override {
    PlayMusic();
    Input::focus = {};
    gameLevel = level;
    // A challenge carries its score from level to level and starts again only at level 1; outside
    // a challenge every level starts at 0.
    if (!game->isChallangeModule || level == 1) score = 0;
    levelText->text = std::to_string(level);
    scoreText->text = std::to_string(score);
    ClearDragon();
    GenerateMap();
  }
  void hidden() override {
    isPlayGuide = false;
    SoundMgr::Instance()->StopClip(guideVoice);
  }

  void update() override {
    // There is one slot, not a queue. With Up and then Left pressed during a move, only Left is
    // carried out afterwards.
    if (const Cell step = InputView->Step(); step != Cell()) nextStep = step;  // the latest waits for the one before
    if (nextStep == Cell() || isMoveCar) return;
    // The slot is emptied before the step is tried, so a refused step is used up too and is not
    // tried again in the next frame.
    const Cell direct = std::exchange(nextStep, Cell());
    if (map.CanCarMove(map.carMapGridList.front() + direct)) CarMove(direct);
    else Refuse();
  }

  // The ways are tried in the order given, and the first one the map allows wins. The result is
  // empty when the train is shut in on all four sides.
  std::string FreeKey() const {  // an arrow that moves the train
    for (const auto& [key, way] :
         {std::pair("Right", Cell::right), {"Up", Cell::up}, {"Left", Cell::left}, {"Down", Cell::down}})
      if (map.CanCarMove(map.carMapGridList.front() + way)) return key;
    return {};
  }

 private:
  static constexpr const char* guideVoice = "T603L4NpcGuide";
  static constexpr float cellSize = 100;

  void PlayMusic() {
    constexpr double afterGuide = 7;  // seconds
    // The flag is set by the first board after hidden(), so the guide speaks once per visit and
    // later levels go straight to the music.
    if (std::exchange(isPlayGuide, true)) return game->Music().PlayCustomBGM("T603L4BGM");
    game->Say(guideVoice);
    game->Music().StopDefaultBGM();
    game->Music().PlayCustomBGMDelay("T603L4BGM", afterGuide);
  }

  // ---- the board ----

  void ClearDragon() {
    // Everything that could still act on the old board ends here, before its nodes go back to the
    // pool. The lock set below stays on until GenerateMap has put up the new train.
    stopAll();
    refusing.finish();
    Tween::stopAll(*Board);
    isMoveCar = true;
    nextStep = {};
    for (const Ref<CarrageT603L4>& car : std::exchange(carrageList, {})) car->dragon = {};
    // The loop relies on Recycle taking the node out of its group; taking from the back leaves the
    // other children in place.
    for (const Ref<Node>& group : {MapGrid, Others, CarGos, CarDragons})
      while (!group->children().empty()) game->pool->Recycle(group->children().back());
    eggAt.clear();
  }

  Node& Put(const std::string& name, Ref<Node> group, Cell cell) {
    Node& thing = *game->pool->GetGo(name, group);
    thing.position = map.grid.PlaceOf(cell);
    // A pooled egg may come back at the size Hatch left it, 0.2, so the scale is set anew each
    // time.
    thing.scale = {1, 1, 1};
    return thing;
  }

  // The board is laid out and its cells are put up at once; eggs and train follow a frame later,
  // and only then is the lock released.
  Routine GenerateMap() {
    constexpr float widest = 930, rim = 36;
    const float tallest = 540 + moreHeight(), largest = 1.2f + moreHeight() / 720;
    map = MapT603L4::GenerateMap(gameLevel);
    map.grid.size = cellSize;
    const Vec size = Vec{float(map.grid.columns), float(map.grid.rows)} * cellSize;
    // The tightest of the three limits decides. With moreHeight() at 0, a grid of 10 by 6 cells
    // gives 0.93 for the width, 0.9 for the height and 1.2 as the cap, so the scale is 0.9.
    const float scale = std::min({widest / size.x, tallest / size.y, largest});
    Board->scale = {scale, scale, 1};
    // The fence is sized in scaled units: the same 10 by 6 board gives 900 by 540, plus the rim,
    // 936 by 576.
    node("Fence").size = size * scale + Vec{rim, rim};
    for (const Cell cell : map.grid.Cells())
      Put((cell.column + cell.row) % 2 ? "DarkCell" : "LightCell", MapGrid, cell);
    co_await nextFrame();
    CreateMapUnit();
    isMoveCar = false;
  }

  // Eggs are entered in `eggAt` by cell, which is how CarMove finds the node for an egg that the
  // map reports as caught.
  void CreateMapUnit() {
    for (const Cell cell : map.grid.Cells()) {
      const EggKind kind = map.eggs[map.grid.IndexOf(cell)];
      if (kind == EggKind::None) continue;
      eggAt[cell] = Put(nameOf(kind), Others, cell);
      eggAt[cell]->anim().play("dan");
    }
    const std::vector<Cell>& cells = map.carMapGridList;
    for (size_t i = 0; i < cells.size(); ++i) {
      carrageList.push_back(Put(i == 0 ? "CarHead" : "Carriage", CarGos, cells[i]).get<CarrageT603L4>());
      // Nothing is behind the last carriage, so it takes the direction of the pair before it: with
      // four cells, i = 3 uses cells 2 and 3. This needs a train of at least two cells.
      const size_t ahead = std::min(i, cells.size() - 2);
      carrageList.back()->SetDirect(map.grid.PlaceOf(cells[ahead + 1]) - map.grid.PlaceOf(cells[ahead]));
    }
    carrageList.front()->dragon = Put("Dragon", CarDragons, cells.front());  // the driver
  }

  // ---- a move ----

  Routine CarMove(Cell direct) {
    // The map moves first and the pictures catch up. The lock stays on through loading, hatching
    // and closing up, until JudgeGameOver decides whether to release it.
    isMoveCar = true;
    const EggKind caught = map.UpdateMapCarMove(direct);
    // The map has already moved, so its front cell is the one where the egg lay. The egg must be
    // in its carriage before the loop below, because MoveToGrid takes the carriage's egg along.
    if (caught != EggKind::None) UpdateCarDragon(eggAt.at(map.carMapGridList.front()));
    for (size_t i = 0; i < carrageList.size(); ++i) carrageList[i]->MoveToGrid(map.grid.PlaceOf(map.carMapGridList[i]));
    co_await seconds(moving);
    if (caught != EggKind::None) scoreText->text = std::to_string(++score);
    if (map.Hatch()) {
      // The kind just loaded is taken as the kind that hatches.
      co_await Hatch(nameOf(caught));
      if (RefreshDragonPos()) co_await seconds(moving);
    }
    JudgeGameOver();
  }

  void Refuse() {
    game->Say("T603L4Blocked");
    // A shake still running is brought to its end first, so that quick refusals do not shake the
    // picture from a displaced position.
    refusing.finish();
    refusing = tween(carrageList.front()->node("picture"), 0.3).shake({8, 8}, 8);
  }

  // Place 0 is the last carriage and the highest place is the head. In a train of four,
  // FromRear(0) is carrageList[3].
  CarrageT603L4& FromRear(size_t place) const { return *carrageList[carrageList.size() - 1 - place]; }

  void UpdateCarDragon(Ref<Node> egg) {
    constexpr float inCarriage = 0.8f;
    game->Say("T603L4Load");
    egg->moveTo(CarDragons);
    // The driver is raised again after each egg joins the group, so that no egg is drawn over it.
    carrageList.front()->dragon->toFront();
    tween(egg, moving).scaleTo(inCarriage);
    // The map has already counted this egg. The third egg in a train of four makes the size 3, so
    // it goes to FromRear(2), right behind the head.
    FromRear(map.cargo.size() - 1).dragon = egg;
  }

  // The kind and the list of cars are held by value, so both last across the waits.
  Routine Hatch(std::string kind) {
    game->Say("T603L4Hatch");
    std::vector<Ref<CarrageT603L4>> cars = carrageList;
    std::erase_if(
        cars, [&](const auto& car) { return !car->dragon || car->dragon->template get<RecycleGo>().goName != kind; });
    for (const auto& car : cars) {
      car->dragon->anim().play("chusheng");
      tween(car->dragon, 0.8).scaleTo(1.2f);
    }
    co_await seconds(1.3);
    game->Say("T603L4Remove");
    for (const auto& car : cars) tween(car->dragon, 0.3).scaleTo(0.2f);
    co_await seconds(0.3);
    for (const auto& car : cars) {
      // Tweens are stopped before the node is handed back, or they would go on scaling it for its
      // next user. Emptying `dragon` is what marks the carriage as free for RefreshDragonPos.
      Tween::stopAll(*car->dragon);
      game->pool->Recycle(std::exchange(car->dragon, {}));
    }
  }

  // The eggs that are left close up towards the rear. False: none had to move.
  bool RefreshDragonPos() {
    bool isMoved = false;
    // `free` counts the eggs kept so far and never passes `place`, so no egg is overwritten. From
    // the rear, A B A C A loses its three A; B then moves from place 1 to 0 and C from 3 to 1. The
    // loop stops short of the head, so the driver stays.
    for (size_t place = 0, free = 0; place + 1 < carrageList.size(); ++place) {
      if (!FromRear(place).dragon) continue;
      CarrageT603L4& car = FromRear(free);
      if (free++ == place) continue;
      car.dragon = std::exchange(FromRear(place).dragon, {});
      car.MoveDragon(car.node().position);
      isMoved = true;
    }
    return isMoved;
  }

  void JudgeGameOver() {
    // A finished level keeps the lock, so no step is taken behind the result.
    isMoveCar = map.IsAllDragonCatch() || map.IsLost();
    if (map.IsLost() && game->isChallangeModule) game->ShowResultAni(false);
    // The head holds the driver, so a size of cargo plus 2 means one carriage is left. With four
    // cars and two eggs, FromRear(2) blinks.
    if (!isMoveCar && map.cargo.size() + 2 == map.carMapGridList.size()) FromRear(map.cargo.size()).Blink();
    if (!isMoveCar) return;
    game->ShowLevelResult({.level = gameLevel,
                           .score = score,
                           .isPass = map.IsAllDragonCatch(),
                           .why = map.IsCarFull() ? "T603L4Full" : "T603L4Stuck"});
  }

  MapT603L4 map;
  std::map<Cell, Ref<Node>> eggAt;
  // Same order and length as map.carMapGridList; CarMove pairs the two by index.
  std::vector<Ref<CarrageT603L4>> carrageList;  // the head first
  Cell nextStep;
  Tween refusing;
  int gameLevel = 1;
  bool isMoveCar = true, isPlayGuide = false;
};

// Seven pages of ten levels, a dinosaur on each. The one with the focus comes to life.
class LevelSelectViewT603L4 : public LevelSelectView {
 public:
  Ref<RecycleGoPool> pool;
  Ref<ScrollPageTool> pages;
  FIELDS(LevelSelectView, pool, pages)

  void wake() override {
    pages->InitManager(pageCount);
    UIEventManager::AddOnClickHandler(node("PreImg"), [this] { pages->JumpToPage(pages->page() - 1); });
    UIEventManager::AddOnClickHandler(node("NextImg"), [this] { pages->JumpToPage(pages->page() + 1); });
    for (const char* arrow : {"PreImg", "NextImg"}) node(arrow).get<Button>().setSelectable(false);
  }

  void update() override {
    // The arrows vanish at either end, so a click cannot ask for a page before the first or after
    // the last.
    node("PreImg").setActive(pages->page() > 0);
    node("NextImg").setActive(pages->page() < pageCount - 1);
    const Ref<LevelItem> item = Input::focus ? Input::focus->has<LevelItem>() : Ref<LevelItem>();
    if (item == selected) return;
    Animate(std::exchange(selected, item), "stand", Once);
    Animate(selected, "idle", Loop);
    // While a finger is down the pages stay put, so a drag is not pulled back to the focused
    // level. The page number is taken now because the selection may have changed by the next
    // frame.
    if (selected && !Input::fingersDown())
      after(nextFrame(), [this, page = PageOf(*selected)] { pages->JumpToPage(page); });
  }

 private:
  static constexpr int pageCount = 7, pageSize = 10;
  // Levels count from 1: level 10 is on page 0, level 11 on page 1 and level 70 on page 6.
  static int PageOf(const LevelItem& item) { return (item.GetLevel() - 1) / pageSize; }

  Vec PlaceOf(int index) const override {
    const float pageWidth = parent->size.x / pageCount;
    // The index counts from 0, and page 3 of the seven sits in the middle. Index 37 is place 7 on
    // page 3.
    const int page = index / pageSize, place = index % pageSize;
    return {float(page - pageCount / 2) * pageWidth + float(place % columns - columns / 2) * cell.x,
            place < columns ? cell.y / 2 : -cell.y / 2};
  }

  void BringIntoView(Node& item) override {
    for (size_t first = 0; first < levelItemList.size(); first += pageSize) ShowPage(first);
    // Each level is linked to the next in number, so left and right run on across row ends and
    // page ends.
    for (size_t i = 1; i < levelItemList.size(); ++i) {
      AddNaviRight(levelItemList[i - 1]->node(), levelItemList[i]->node());
      AddNaviLeft(levelItemList[i]->node(), levelItemList[i - 1]->node());
    }
    // Forgetting the selection makes the next update() animate the focused level even if it is the
    // same one, since its figure has just been replaced.
    selected = {};
    pages->JumpToPage(PageOf(item.get<LevelItem>()), false);
  }

  void ShowPage(size_t first) {
    const std::vector<EggKind> figures = GetRandomLongList();
    // The list of figures has to be as long as a page, and the number of level items a multiple of
    // it.
    for (size_t place = 0; place < pageSize; ++place) {
      Node& stand = levelItemList[first + place]->node("LongPos");
      if (!stand.children().empty()) pool->Recycle(stand.children().front());
      Node& figure = *pool->GetGo(nameOf(figures[place]), stand);
      figure.position = {};
      figure.scale = {1, 1, 1};
      figure.anim().play("stand");
    }
  }

  static std::vector<EggKind> GetRandomLongList() {  // all nine, and one of them again
    std::vector<EggKind> kinds;
    for (int kind = 1; kind < countOf<EggKind>(); ++kind) kinds.push_back(EggKind(kind));
    Random::mix(kinds);
    // Added after the mixing, so the repeated figure is always the one on the page's tenth level.
    kinds.push_back(EggKind(Random::pick(kinds)));
    return kinds;
  }

  static void Animate(Ref<LevelItem> item, const char* clip, Playing how) {
    if (item && !item->node("LongPos").children().empty())
      item->node("LongPos").children().front()->anim().play(clip, how);
  }

  Ref<LevelItem> selected;
};

class GamePrimaryT603L4 : public IndieLevelGame {
  void InitGame() override {
    QuitGameSendScore = true;
    IndieLevelGame::InitGame();
  }

  void TakeHistory(const IndieScoreInfo& history) override {
    IndieLevelGame::TakeHistory(history);
    const IndieScoreInfo::Shared standing = history.CurrentRecord();
    // Without a current record the challenge starts at 1 and the score comes from the total.
    // FillRecord sends both values back when no challenge level has ended.
    recordChallangeLevel = standing ? standing->challangeLevel : 1;
    maxGameScore = (standing ? standing : history.totalScoreInfo)->gameScore;
  }

  void StartGame(int levelIndex) override {
    constexpr double untilBoard = 1;  // seconds
    IndieLevelGame::StartGame(levelIndex);
    if (!std::exchange(showsHow, true)) after(untilBoard, [this] { BeginShowing(); });
  }
  // Asked for at the time of the showing, so the hand presses a way that is open from where the
  // train stands then.
  void AimHand() override { presses = {gameView->node().get<GameViewT603L4>().FreeKey()}; }

  void KeepProgress(const LevelEnd& end) override {
    // The last level has no successor, so its end is not passed on and nothing beyond it is
    // unlocked.
    if (end.level < levelCount) IndieLevelGame::KeepProgress(end);
  }

  // From a level the pages open at that level or, when it was won, at the next.
  LevelSelectView::Progress GetProgress() const override {
    return {curUnlockLevel, curSelectLevel ? curSelectLevel : curUnlockLevel};
  }
  void LeaveLevel() override {
    // A win adds 1: level 12 won opens at 13, lost at 12. The value holds only during the base
    // call; back at 0, GetProgress falls back to the unlocked level.
    curSelectLevel = lastEnd.level + lastEnd.isPass;
    IndieLevelGame::LeaveLevel();
    curSelectLevel = 0;
  }

  void WriteResult(const LevelEnd& end, LevelResultView::Result& result) override {
    result.level = "关卡:  " + std::to_string(end.level);
    result.score = "积分:  " + std::to_string(end.score);
  }

  void FillRecord(IndieScoreInfo& record) override {
    const bool isChallange = isChallangeModule && lastEnd.level > 0;
    record.score = 0;
    record.level = isChallange ? GetLevel() : curUnlockLevel;
    // Leaving level 2 at its result gives 2 - 1 + 1 = 2 passed; leaving it midway gives 1.
    record.passLevel = record.level - 1 + (isChallange && isResultViewExit);
    record.challangeLevel = isChallange ? GetLevel() : recordChallangeLevel;
    record.gameScore = isChallange ? gameView->score : maxGameScore;
  }

  int recordChallangeLevel = 1, maxGameScore = 0, curSelectLevel = 0;
};

}  // namespace

COMPONENT(CarrageT603L4)
COMPONENT(GameViewT603L4)
COMPONENT(LevelSelectViewT603L4)
COMPONENT(GamePrimaryT603L4)

}  // namespace app
