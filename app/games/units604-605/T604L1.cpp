// Creatures hide under the turf. An open cell tells the sum of their levels around it; the child beats the weak ones
// first, grows by that, and must meet them all.
#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/units604-605/Beat.h"
#include "app/games/units604-605/DigPieces.h"
#include "app/games/units604-605/DigScrolling.h"
#include "app/games/units604-605/PassingEffects.h"
#include "app/gameshell/MyUtil.h"
#include "app/indie/FirstWords.h"
#include "app/indie/IndieLevelGame.h"
#include "engine/particles.h"
#include "engine/random.h"

namespace app {

// The pad on which the child notes its guess for a covered cell.
class SignViewT604L1 : public Component {
 public:
  // Levels of enemies count from 1, so zero and the negative values are free for the other
  // answers.
  enum Type { Nothing = -99, ClearFlag = -1, Open = 0 };  // or the level of an enemy
  Ref<Node> inputPad;
  std::vector<Ref<Button>> btnList;
  FIELDS(Component, inputPad, btnList)

  void Init(Handler<int> complete) {
    signComplete = std::move(complete);
    node("Bg").get<Touch>().click.add([this] { Complete(Nothing); });
    for (const Ref<Button> button : btnList) button->click.add([=, this] { OnViewBtnClick(button->node()); });
  }

  void ShowView(Vec showWorldPos) {
    const Vec cell = node().frame().in(showWorldPos), half = inputPad->size * 0.5f;
    // corner is the upper left corner of the pad. It lies to the right of the cell and a little
    // below it, but 474 to the left for cells beyond x 160 and 232 above for cells under y -146. A
    // cell at {200, -200} gives {-274, 32}, one at {0, 0} gives {0, -32}.
    const Vec corner{cell.x > 160 ? cell.x - 474 : cell.x, cell.y < -146 ? cell.y + 232 : cell.y - 32};
    const Vec room = node().size * 0.5f - half;
    // The clamp keeps the whole pad within this node. The pad may not be larger than the node, for
    // std::clamp needs a lower limit no greater than the upper one.
    inputPad->position = {std::clamp(corner.x + half.x, -room.x, room.x),
                          std::clamp(corner.y - half.y, -room.y, room.y)};
    node("Marked").position = cell;
    node().setActive(true);
    Input::focus = btnList.at(1)->node();
  }

 private:
  void OnViewBtnClick(const Node& clickBtn) {
    const std::string& name = clickBtn.name();
    // The names of the buttons are part of the logic: "Sign3" is cut to "3" and reported as 3.
    // Buttons other than these two must be called "Sign" and a number, or std::stoi throws.
    if (name == "ClearFlagBtn") Complete(ClearFlag);
    else if (name == "FloorOpenBtn") Complete(Open);
    else Complete(std::stoi(name.substr(std::string_view("Sign").size())));
  }
  void Complete(int type) {
    node().setActive(false);
    signComplete(type);
  }
  Handler<int> signComplete;
};

// Runs one map from building to result. A click enters at OnItemClick, goes through the pad and
// OnSignComplete if marking is on, and then through RealItemClick to OnMapItemClick, which shows
// the number, opens the neighbours or calls Fight; Fight ends the level through EndLevel. Levels
// get new cells in levelItemMap, while the challenge keeps those of challangeItemMap and only
// resets them.
class GameViewT604L1 : public IndieGameView {
 public:
  Ref<Node> levelMap, challangeMap, beHitImg, levelUpPs, signFlag, FirstDig;
  Ref<ScrollViewLerpT604L1> viewLerp;
  Ref<Text> levelText, userLevelText, userExpText, hpValueText, timeValueText;
  std::vector<Ref<EnemyCountItemT604L1>> enemyCountItemList;
  Ease xCurve = Ease::InQuad, yCurve = Ease::OutCubic;
  FIELDS(IndieGameView, levelMap, challangeMap, beHitImg, levelUpPs, signFlag, FirstDig, viewLerp, levelText,
         userLevelText, userExpText, hpValueText, timeValueText, enemyCountItemList, xCurve, yCurve)
  float addTime = 0;

  void Init() override {
    viewLerp->node().size.y += moreHeight();
    effects = addEffects(node(), game->pool);
    viewItemShow = node().add<ScrollViewItemShow>();
    viewLerp->LerpEnd = {this, &GameViewT604L1::OnLerpEnd};
    signView = game->node("SignView").get<SignViewT604L1>();
    signView->Init({this, &GameViewT604L1::OnSignComplete});
    building = BackGroundCreateChallangeItem(*game, *this);
  }

  void ShowView(int number) override {
    firstWords.SayOnce(*game);
    levelText->node().parent()->setActive(!game->isChallangeModule);
    level = number;
    // ClearView must come before ResumeView, which would otherwise select a cell of the last map,
    // and level must be set before InitLevelConfig, which reads it.
    ClearView();
    ResumeView();
    InitLevelConfig();
    CreateItemMap();
  }
  void PauseView() override {
    levelUpPs->setActive(false);
    isInThisView = false;
    effects->HideAllEffect();
  }
  void ResumeView() override {
    isInThisView = true;
    if (selectItem) selectItem->Select();
    signFlag->setActive(game->isSign());
    game->Music().PlayCustomBGM("T604L1Bgm");
  }

  bool IsCanExit() const override { return !isCreateView; }

  void OnSignComplete(int type) {
    // The game goes on whatever the answer is, so this stands before the return for Nothing.
    game->ResumeGameView();
    if (!clickSignItem || type == SignViewT604L1::Nothing) return;
    if (type == SignViewT604L1::Open) {
      RealItemClick(*clickSignItem, false);
    } else if (type == SignViewT604L1::ClearFlag) {
      clickSignItem->ClearSignEnemy();
    } else {
      SoundMgr::Instance()->PlayClip("T604L1Sign" + std::to_string(type));
      clickSignItem->ShowSignEnemy(type);
    }
  }

  void update() override {
    if (!isInThisView) return;
    firstWords.Last();
    addTime += float(Time::delta);
    timeValueText->text = MyUtil::GetTimeDes(addTime);
  }
  void hidden() override { firstWords.Reset(); }

 private:
  // items must be filled in the order of grid.IndexOf, row by row, for operator[] finds a cell by
  // that index; at() throws for a cell not yet added.
  struct ItemMap {
    Grid grid;
    std::vector<Ref<MapItemT604L1>> items;
    MapItemT604L1& operator[](Cell cell) const { return *items.at(grid.IndexOf(cell)); }
  };
  const ItemMap& curItemMap() const { return game->isChallangeModule ? challangeItemMap : levelItemMap; }

  // ---- building ----

  void AddItem(ItemMap& map, Node& parent, Cell coord) {
    MapItemT604L1& item = game->pool->GetGo("MapItem", parent)->get<MapItemT604L1>();
    item.Init(game->pool, {this, &GameViewT604L1::OnItemClick}, {this, &GameViewT604L1::OnMapItemSelect}, coord);
    map.items.emplace_back(item);
  }

  // It runs on the game, for the view is hidden meanwhile.
  static Routine BackGroundCreateChallangeItem(Component&, Ref<GameViewT604L1> view) {
    // The count of finished cells decides where to pause: the routine waits a frame at 0, 10, 20
    // and so on, so that no single frame has to make the whole map.
    constexpr size_t cellsInAFrame = 10;
    const DigLevel size = view->config.GetLevelConfigInfo(LevelConfigT604L1::challengeSizeRow);
    ItemMap& map = view->challangeItemMap;
    map.grid = {size.column, size.row};
    for (const Cell coord : map.grid.Cells()) {
      if (map.items.size() % cellsInAFrame == 0) co_await nextFrame();
      view->AddItem(map, *view->challangeMap, coord);
    }
    view->InitScrolling();
  }

  void InitScrolling() {
    ScrollItemShowParam param{.scrollRect = viewLerp->node().get<ScrollView>(),
                              .columnCount = challangeItemMap.grid.columns,
                              .itemEvent = {this, &GameViewT604L1::OnItemEvent},
                              .preLoadCount = 3};
    for (const Ref<MapItemT604L1>& item : challangeItemMap.items) param.itemList.emplace_back(item->node());
    viewLerp->Init(param.itemList[0], int(param.itemList.size()), param.columnCount);
    viewItemShow->InitScrollView(param);
    viewItemShow->OnScroll(0, true);
  }

  void ClearView() {
    stopAll();
    effects->HideAllEffect();
    // A chain stopped by stopAll does not reach its own countdown, so the counter and the flag are
    // set back by hand; left over, they would block the clicks of the next level.
    clickCount = 0;
    isClickChain = isLevelOver = false;
    selectItem = clickSignItem = {};
    FirstDig->setActive(false);
    // The list is emptied before its cells go back to the pool, so the map holds no cell that has
    // been given away. Cells of the challenge stay and are reset in CreateItemMap.
    for (const Ref<MapItemT604L1>& item : std::exchange(levelItemMap.items, {})) {
      item->Reset();
      game->pool->Recycle(item->node());
    }
    for (const Ref<EnemyCountItemT604L1>& counter : enemyCountItemList) counter->RecycleEnemy(*game->pool);
  }

  void InitLevelConfig() {
    curLevelConfig = config.GetLevelConfigInfo(level);
    hero = {.userHp = curLevelConfig.hp};
    score = 0;
    addTime = 0;
    levelText->text = std::to_string(level);
    hpValueText->text = std::to_string(hero.userHp);
    timeValueText->text = MyUtil::GetTimeDes(0);
    ShowExperience();
    // Position i stands for enemies of level i + 1: the first counter shows Enemy1, and Fight
    // relies on the same order. A kind with count 0 gets no enemy from the pool and its counter is
    // hidden, yet it counts as beaten in Fight's test for the win.
    for (size_t i = 0; i < enemyCountItemList.size(); ++i) {
      EnemyCountItemT604L1& counter = *enemyCountItemList[i];
      counter.SetCount(curLevelConfig.enemyCountList.at(i));
      counter.node().setActive(counter.Count > 0);
      if (counter.Count == 0) continue;
      counter.SetEnemy(game->pool->GetGo("Enemy" + std::to_string(i + 1), counter.node()));
      counter.ShowCountText();
    }
  }

  Routine CreateItemMap() {
    // As long as this is set, clicks are ignored and IsCanExit refuses, so nobody digs in a
    // half-filled map.
    isCreateView = true;
    viewLerp->node().setActive(game->isChallangeModule);
    FitMap();
    co_await nextFrame();
    if (game->isChallangeModule) co_await building;
    else co_await CreateLevelItems();
    const std::vector<int> enemies = hideEnemies(curLevelConfig);
    // Entry i belongs to item i, and 0 means that nothing hides there. at() throws if there are
    // more entries than cells, so the map must be complete by now. Reset comes before HideEnemy
    // because cells of the challenge still carry the last game.
    for (size_t i = 0; i < enemies.size(); ++i) {
      curItemMap().items.at(i)->Reset();
      if (enemies[i] > 0) curItemMap().items[i]->HideEnemy(enemies[i]);
    }
    // A level with 9 columns starts at column 4, as the division drops the half. The row is 2, so
    // a map needs at least three rows.
    curItemMap()[game->isChallangeModule ? Cell{4, 2} : Cell{curLevelConfig.column / 2, 2}].Select();
    co_await nextFrame();
    if (level == 1) ShowFirstDig();
    isCreateView = false;
  }
  Routine CreateLevelItems() {
    levelItemMap.grid = {curLevelConfig.column, curLevelConfig.row};
    for (int y = 0; y < curLevelConfig.row; ++y) {
      for (int x = 0; x < curLevelConfig.column; ++x) AddItem(levelItemMap, *levelMap, {x, y});
      co_await nextFrame();
    }
  }

  // A small map is shown larger, for small fingers.
  void FitMap() {
    const Vec window = viewLerp->node().size;
    levelMap->size = Vec{float(curLevelConfig.column), float(curLevelConfig.row)} * MapItemT604L1::side;
    // The smaller ratio wins, so that the map fits both ways: one half as wide and a third as high
    // as the window gives 2 and 3, and is doubled.
    const float scale = std::min(window.x / levelMap->size.x, window.y / levelMap->size.y);
    levelMap->scale = {scale, scale, 1};
    node("MapFrame").size = (game->isChallangeModule ? window : levelMap->size * scale) + Vec{24, 24};
  }

  // ---- scrolling ----

  void OnMapItemSelect(MapItemT604L1& item) {
    // Kept for ResumeView, which selects this cell again, and for OnLerpEnd, which leaves it
    // active even out of sight.
    selectItem = item;
    if (game->isChallangeModule && Input::focusShows) viewLerp->SetSelectGo(item.coord);  // never under a finger
  }
  void OnItemEvent(const ScrollLoopEventInfo& info) {
    MapItemT604L1& item = challangeItemMap[info.coord];
    if (info.evenType == ScrollLoopEvenType::OnHide) return item.OnHide();
    item.node().setActive(true);
    item.OnShow();
  }
  void OnLerpEnd() {
    if (isLevelOver) return;
    for (const Ref<MapItemT604L1>& item : challangeItemMap.items)
      item->node().setActive(JudgeItemInView(*item) || item == selectItem);
    viewItemShow->JudgeAtNextMove();
  }
  bool JudgeItemInView(const MapItemT604L1& item) const {
    // The ranges are widened by one on both sides: columns 3 to 8 accept 2 to 9.
    const auto isNear = [](auto range, int value) { return value >= range.first - 1 && value <= range.last + 1; };
    return isNear(viewLerp->columnRange(), item.coord.column) && isNear(viewLerp->rowRange(), item.coord.row);
  }

  // ---- digging ----

  void OnItemClick(MapItemT604L1& item) {
    if (isLevelOver || isClickChain || isCreateView) return;
    if (!item.isCover || !game->isSign()) return RealItemClick(item, false);
    SoundMgr::Instance()->PlayClip("T604L1UiConfirm");
    game->PauseGameView(IndieLevelGame::ViewType::SignView);
    selectItem = clickSignItem = item;
    signView->ShowView(item.node().worldPosition());
  }

  int SumAround(Cell coord) const {
    int sum = 0;
    // Each neighbour with an enemy counts, covered or open, by its level: levels 1, 1 and 3 give
    // 5.
    for (const Ref<MapItemT604L1>& item : GetRoundItemList(coord)) sum += item->enemy ? item->enemy->level : 0;
    return sum;
  }

  // In the first level a hand begins where much of the lawn opens at once.
  void ShowFirstDig() {
    const auto& items = levelItemMap.items;
    const auto free =
        std::ranges::find_if(items, [this](const auto& item) { return !item->enemy && SumAround(item->coord) == 0; });
    if (free == items.end()) return;
    FirstDig->setActive(true);
    FirstDig->setWorldPosition((*free)->node().worldPosition());
  }

  // What a number means: the grass around it lights up.
  Routine Explain(Ref<MapItemT604L1> number, bool says) {
    constexpr double lasts = 2.5;
    explaining.stop();  // of another number
    // A stopped routine does not reach its own last loop, so the light is taken off the whole map
    // before the new neighbours get it.
    for (const Ref<MapItemT604L1>& item : curItemMap().items) item->ShowNear(false);
    const std::vector<Ref<MapItemT604L1>> round = GetRoundItemList(number->coord);
    for (const Ref<MapItemT604L1>& item : round) item->ShowNear(true);
    number->node().scale = {1, 1, 1};
    tween(number->node(), 0.25).scaleTo(1.2f).yoyo(4);
    if (says) SoundMgr::Instance()->PlayClip("T604L1Sum");
    co_await seconds(says ? Sound::length("T604L1Sum") : lasts);
    for (const Ref<MapItemT604L1>& item : round) item->ShowNear(false);
  }

  // Decides by the state of the cell: an open number explains itself, any other open cell turns
  // over, and a covered one is opened.
  void RealItemClick(MapItemT604L1& item, bool isChain) {
    if (!item.isCover && !item.enemy && SumAround(item.coord) > 0) {
      explaining = Explain(item, false);
      return;
    }
    if (!item.isCover) return item.TurnOver();
    FirstDig->setActive(false);
    // It must be uncovered before its neighbours are visited: they reach back to this cell, and
    // isCover is what keeps the chain from running in circles.
    item.Uncover();
    OnMapItemClick(item, isChain);
  }

  std::vector<Ref<MapItemT604L1>> GetRoundItemList(Cell coord) const {
    std::vector<Ref<MapItemT604L1>> round;
    for (const Cell cell : GetRoundVector2Int(curItemMap().grid, coord)) round.emplace_back(curItemMap()[cell]);
    return round;
  }

  Routine OnMapItemClick(Ref<MapItemT604L1> clickItem, bool isChain) {
    if (isLevelOver) co_return;
    const std::vector<Ref<MapItemT604L1>> round = GetRoundItemList(clickItem->coord);
    const int sum = SumAround(clickItem->coord);
    clickItem->SetValue(sum);
    if (clickItem->enemy) {
      Fight(*clickItem);
      co_return;
    }
    SoundMgr::Instance()->PlayClip("T604L1Dig");
    if (sum > 0) {
      // isExplained is not cleared between levels, so the spoken explanation comes once for this
      // view, at the first number dug in level 1.
      if (level == 1 && !std::exchange(isExplained, true)) explaining = Explain(clickItem, true);
      co_return;
    }
    // Several cells of a chain run at the same time. If the first opens a neighbour with sum 0,
    // clickCount goes from 1 to 2, and only the cell that brings it back to 0 releases the input.
    ++clickCount;
    if (!isChain) isClickChain = true;
    for (const Ref<MapItemT604L1>& item : round) {
      // isCover is asked twice, as another cell of the chain may have opened this one during the
      // wait.
      if (item->isCover) co_await seconds(2 * beat);
      if (item->isCover) RealItemClick(*item, true);
    }
    if (--clickCount == 0) isClickChain = false;
  }

  void Fight(MapItemT604L1& item) {
    enemyCountItemList.at(size_t(item.enemy->level - 1))->SubCount(1);
    const DigHero::Fight fight = hero.Meet(item.enemy->level, curLevelConfig);
    score = hero.score;
    hpValueText->text = std::to_string(hero.userHp);
    if (fight.isHurt) {
      Tween::stopAll(*beHitImg);
      beHitImg->alpha = 0;
      tween(beHitImg, 0.2).fadeTo(0.5f).yoyo(4);
    }
    // Defeat is tested first and returns, so a last enemy that takes the last hit points still
    // loses the level.
    if (hero.userHp == 0) {
      item.ShowWinner();
      return EndLevel(false);
    }
    if (fight.isHurt) SoundMgr::Instance()->PlayClip("T604L1Hurt");
    AddUserExp(item.node().worldPosition(), fight);
    if (std::ranges::all_of(enemyCountItemList, [](const auto& counter) { return counter->Count == 0; }))
      EndLevel(true);
  }

  void EndLevel(bool isWin) {
    // Set at once, so that clicks are ignored in the 0.8 seconds before the result. stopAll in
    // ClearView drops the pending call if a level is shown before that.
    isLevelOver = true;
    const bool isTooEarly = game->isChallangeModule && game->curUnlockLevel == 1;
    after(0.8, [=, this] {
      game->ShowLevelResult({.level = level,
                             .score = score,
                             .time = addTime,
                             .isPass = isWin,
                             .why = isTooEarly ? "T604L1TooEarly" : ""});
    });
  }

  // The hero has it at once; the labels tell it when its spark has arrived.
  Routine AddUserExp(Vec itemePos, DigHero::Fight fight) {
    // flight serves as the life of the spark, the time of its way and the wait, so the second
    // burst starts just when the spark arrives and goes. fight is a copy, for this routine
    // outlives the caller's.
    constexpr double flight = 0.8, burst = 0.5;
    const Vec label = userLevelText->node().worldPosition();
    effects->Play("TX_tuowei_baodian", node(), itemePos, burst);
    CurveMoveToTarget(*effects->Play("TX_tuowei", node(), itemePos, flight), label, flight);
    co_await seconds(flight);
    effects->Play("TX_tuowei_baodian", node(), label, burst);
    // This reads the hero as it is now: with two sparks on their way, the first to arrive shows
    // the experience of both.
    ShowExperience();
    if (fight.isLevelUp) {
      SoundMgr::Instance()->PlayClip("T604L1LevelUp");
      levelUpPs->setActive(true);
      levelUpPs->get<Particles>().burst();
    } else if (!fight.isHurt) {
      SoundMgr::Instance()->PlayClip("T604L1AddExp");
    }
  }
  void CurveMoveToTarget(Node& moveGo, Vec targetPos, double time) {
    const Vec target = node().frame().in(targetPos);
    const bool isSwapped = Random::between(0, 1) == 1;
    // Two tweens with different curves bend the path. With the default curves, one axis has done a
    // quarter of its way at half time and the other seven eighths; the draw decides which, so
    // sparks fly along two different arcs.
    tween(moveGo, time).xTo(target.x).ease(isSwapped ? yCurve : xCurve);
    tween(moveGo, time).yTo(target.y).ease(isSwapped ? xCurve : yCurve);
  }
  void ShowExperience() {
    const int needed = hero.Threshold(curLevelConfig);
    userLevelText->text = std::to_string(hero.userLevel);
    userExpText->text = std::to_string(hero.userExp) +
                        (needed == LevelConfigT604L1::noFurtherLevel ? " /MAX" : " / " + std::to_string(needed));
  }

  LevelConfigT604L1 config;
  DigLevel curLevelConfig;
  DigHero hero;
  ItemMap levelItemMap, challangeItemMap;
  Ref<MapItemT604L1> selectItem, clickSignItem;
  Ref<ScrollViewItemShow> viewItemShow;
  Ref<PassingEffects> effects;
  Ref<SignViewT604L1> signView;
  Routine building, explaining;
  int level = 0;
  int clickCount = 0;  // cells that are still opening their neighbours
  bool isCreateView = false, isClickChain = false, isLevelOver = false, isInThisView = false, isExplained = false;
  FirstWords firstWords{"PrimaryIntroduceT604L1"};
};

class GamePrimaryT604L1 : public IndieLevelGame {
  void InitGame() override {
    challengeLevel = LevelConfigT604L1::challengeSizeRow + 1;
    untilResult = untilUnlock;
    question->alpha = 0;  // it would come with the introduction, and cover level and hit points
    IndieLevelGame::InitGame();
  }
  void FillRecord(IndieScoreInfo& record) override {
    constexpr int goodScore = 20;
    record.time = int(gameView->node().get<GameViewT604L1>().addTime);
    // A score of 20 counts as good; isPass is set no matter how the game ended.
    record.resultLevel = record.score >= goodScore;
    record.isPass = true;
  }
  void WriteResult(const LevelEnd& end, LevelResultView::Result& result) override {
    result.time = "时间: " + MyUtil::GetTimeDes(end.time);
    result.score = "总经验值: " + std::to_string(end.score);
  }
};

COMPONENT(GamePrimaryT604L1)
COMPONENT(SignViewT604L1)
COMPONENT(GameViewT604L1)

}  // namespace app
