// Numbers lie on a tray. The child draws a line through some that make exactly ten, and they vanish.
#include <algorithm>
#include <cmath>
#include <deque>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/units604-605/LinkPieces.h"
#include "app/games/units604-605/TableText.h"
#include "app/gameshell/GameGuide.h"
#include "app/gameshell/MyUtil.h"
#include "app/indie/IndieStarGame.h"
#include "engine/anim.h"
#include "engine/lists.h"
#include "engine/random.h"
#include "engine/screen.h"
#include "engine/world.h"

namespace app {

// ShowView stops what still runs, picks the level and starts SetUp, which clears the old tiles,
// fits the board, starts the clock and fills the cells. From then on the cells' handlers gather a
// chain in checkItemList, CalculateResult judges it, and Merge adds the points and calls GameOver
// once the target is met; running out of time leads there too. isLine, isDragEnd, isRefresh,
// isPaused and isLevelOver decide together which input counts. The stars and the refresh button
// read the time from addTime, so a pause holds them as well.
class GameViewT605L2 : public IndieGameView {
 public:
  std::string levelConfigAssets;
  Ref<Node> itemParent, floorParent, numberParent, bg, timeProgress;
  Ref<Shape> lineRenderer;
  Ref<CDBtn> refreshBtn;
  Ref<Text> levelText, scoreText, targetScoreText, totalTimeText;
  Ref<StarProgressT605L2> starProgress;
  Ref<Picture> challangeProgressImg;
  FIELDS(IndieGameView, levelConfigAssets, itemParent, floorParent, numberParent, bg, timeProgress, lineRenderer,
         refreshBtn, levelText, scoreText, targetScoreText, totalTimeText, starProgress, challangeProgressImg)

  void Init() override {
    bg->get<Touch>().enter.add([this] {
      if (!Input::focusShows) CancleLineOperate();  // a mouse that lies there does not disturb the remote
    });
    refreshBtn->node().get<Button>().click.add([this] { OnRefreshBtn(); });
    refreshBtn->enableAction = [this](bool isUsable) { node("RefreshInfo").get<Picture>().setEnabled(!isUsable); };
    starProgress->Init([this] { return GetTime(); }, [this] { GameOver(false); });
    allLevelConfig = parseLevels<LevelConfigT605L2>(levelConfigAssets);
    // Kept before TellSum can first write over the sign; it is the text that gets put back.
    rule = node("Rule/Text").get<Text>().text;
    finger = game->node("GuideCheckFinger").get<GuideCheckFinger>();
    guideRemoteHint = game->node("GuideRemoteHint");
  }

  void ShowView(int number) override {
    curSelectItem = {};
    if (std::exchange(isEnableFirst, false) && number > 0) game->Say("T605L2NpcGuide");
    level = number;
    // Level 0 is the guide. A number past the table takes its last row: with 20 rows, level 30
    // gives min(30, 20) - 1 = 19.
    curLevelConfig = level == 0 ? GuideLevel() : allLevelConfig.at(std::min(size_t(level), allLevelConfig.size()) - 1);
    // A stopped routine does not finish its work: TellSum may not have put the rule back and Merge
    // may have left its effect on show. The next lines make up for both.
    stopAll();
    setText(node("Rule/Text"), rule);
    game->pool->RecycleGos("ResultEffect");
    CancleLineOperate();
    isGameStart = isRefresh = isPaused = false;
    // Presses have no effect until SetUp has filled the board and takes this back.
    isLevelOver = true;
    SetUp();
  }
  void PauseView() override {
    CancleLineOperate();
    IndieGame::Hush("T605L2NpcGuide");
    isPaused = true;
  }
  void ResumeView() override {
    isPaused = false;
    Reselect();
  }
  float GetTime() const { return addTime; }

  void update() override {
    if (!isGameStart || isPaused) return;
    // The time of a refresh is not charged to the child.
    if (!isRefresh) addTime += float(Time::delta);
    if (game->isChallangeModule) ShowChallengeTime();
    // The score counts the linked numbers, not their sum: 2 and 8 bring it to 2, then 2, 3 and 5
    // bring it to 5.
    if (game->IsGuiding && ((guideStep == 1 && score >= 2) || (guideStep == 2 && score >= 5))) GuideNext();
    node("RemoteHint").setActive(Input::focusShows && !game->IsGuiding);
    guideRemoteHint->setActive(Input::focusShows);
  }
  void hidden() override {
    isEnableFirst = true;
    // The challenge carries score, target and time from level to level, so hiding the view must
    // not clear them there.
    if (game && !game->isChallangeModule) ResetRun();
  }

 private:
  using Floor = Ref<MapFloorItemT605L2>;
  using Number = Ref<MapNumberItemT605L2>;
  static constexpr int wantedSum = 10;
  // Indices into floorItemList, which runs column by column. On a board four rows high, 4 and 5
  // are {1, 0} and {1, 1}, one under the other, and 12, 16 and 17 are {3, 0}, {4, 0} and {4, 1}.
  static constexpr size_t guidePosIndexList[] = {4, 5, 12, 16, 17};

  // ---- setting up ----

  LevelConfigT605L2 GuideLevel() const {
    // Works on a copy, so that level 1 keeps its own values. The target of 5 is exactly what the
    // two guided lines bring, 2 + 3 numbers.
    LevelConfigT605L2 config = allLevelConfig.at(0);
    config.star3Time = 10000;
    config.star1Time = 20000;
    config.star2Time = 30000;
    config.star0Time = 40000;
    config.targetScore = 5;
    config.refreshCd = 9999;
    return config;
  }
  void ResetRun() {
    targetScore = score = 0;
    addTime = 1;
  }

  Routine SetUp() {
    co_await ClearBoard();
    FitBoard();
    game->Music().PlayCustomBGM("T605L2Bgm");
    co_await nextFrame();
    StartClock();
    BuildBoard();
    isLevelOver = false;
    co_await seconds(0.3);
    if (!isPaused) Reselect();
    if (!game->isChallangeModule) starProgress->ShowProgress(curLevelConfig);
    guideStep = 0;
    co_await nextFrame();
    if (game->IsGuiding) GuideNext();
  }

  // Tiles still on show get 0.3 seconds to hide before the pool takes them; with none there is no
  // wait. The lists are emptied first, so that they hold no cell or number that is already back in
  // the pool.
  Routine ClearBoard() {
    const std::vector<Ref<Node>> numbers = game->pool->GetShowGos("MapNumberItem");
    for (const Ref<Node>& number : numbers) number->get<MapNumberItemT605L2>().Hide();
    if (!numbers.empty()) co_await seconds(0.3);
    remainItemsList.clear();
    floorItemList.clear();
    game->pool->RecycleGos("MapNumberItem");
    game->pool->RecycleGos("MapFloorItem");
  }

  // A small board is shown larger, for small fingers.
  void FitBoard() {
    // The scale is the largest that fits both ways, up to 2.4. If the room is 960 by 740 and the
    // board 500 by 400, it is min(2.4, 1.92, 1.85) = 1.85, and y becomes 246 - 400 * 1.85 / 2 =
    // -124, which leaves the upper edge at 246 whatever the size.
    constexpr float top = 246, margin = 46, largest = 2.4f, rims = 2 * MapFloorItemT605L2::rim;
    const Vec room{960, top + Screen::size().y / 2 - margin};
    const Vec cells{float(curLevelConfig.mapWidth), float(curLevelConfig.mapHeight)};
    itemParent->size = cells * MapFloorItemT605L2::side + Vec{rims, rims};
    const float scale = std::min({largest, room.x / itemParent->size.x, room.y / itemParent->size.y});
    itemParent->scale = {scale, scale, 1};
    itemParent->position.y = top - itemParent->size.y * scale / 2;
  }

  void StartClock() {
    const bool isChallenge = game->isChallangeModule;
    // The reset must come before the target is added. A single level then has just its own target,
    // while in the challenge targets of 5 and 7 add up to 12 and the score goes on from the level
    // before.
    if (!isChallenge) ResetRun();
    targetScore += curLevelConfig.targetScore;
    starProgress->Reset();
    starProgress->node().setActive(!isChallenge);
    timeProgress->setActive(isChallenge);
    totalTimeText->node().parent()->setActive(isChallenge);
    isGameStart = true;
    // addTime runs on through the challenge; the time of this level is what has passed since here.
    startChallangeTime = addTime;
    challangeProgressImg->filled = 1;
    refreshBtn->Init([this] { return GetTime(); }, float(curLevelConfig.refreshCd), false);
    node("RefreshInfo").setActive(level > 0);
    levelText->text = level == 0 ? "指导关" : std::to_string(level);
    scoreText->text = std::to_string(score);
    targetScoreText->text = std::to_string(targetScore);
  }

  void BuildBoard() {
    // The order of the loops fixes the index of a cell as x * mapHeight + y, on which
    // guidePosIndexList depends.
    for (int x = 0; x < curLevelConfig.mapWidth; ++x)
      for (int y = 0; y < curLevelConfig.mapHeight; ++y) AddFloor({x, y});
    if (level == 0) {
      constexpr int values[] = {2, 8, 2, 3, 5};
      for (size_t i = 0; i < std::size(values); ++i) AddNumber(guidePosIndexList[i], values[i]);
      return;
    }
    std::vector<int> places = Random::mixed(int(floorItemList.size()));
    // Numbers and barriers together must not outnumber the cells: resize would then add zeros and
    // put several things on cell 0.
    places.resize(size_t(curLevelConfig.itemCount + curLevelConfig.barrierCount));
    for (const int index : places) {
      // Barriers join remainItemsList too, so its size tells how many are placed. With 3 numbers
      // and 2 barriers, sizes 0 to 2 give numbers, 3 and 4 barriers.
      const bool isNumber = int(remainItemsList.size()) < curLevelConfig.itemCount;
      AddNumber(size_t(index), isNumber ? MapNumberItemT605L2::random : MapNumberItemT605L2::barrier);
    }
  }
  void AddFloor(Cell coord) {
    MapFloorItemT605L2& cell = game->pool->GetGo("MapFloorItem", floorParent)->get<MapFloorItemT605L2>();
    cell.SetData(coord);
    cell.clickAction = {this, &GameViewT605L2::OnItemClick};
    cell.selectAction = {this, &GameViewT605L2::OnItemSelect};
    cell.dragEndAction = {this, &GameViewT605L2::OnDrageEnd};
    cell.okAction = {this, &GameViewT605L2::OnItemOk};
    // While a line is being drawn, a step over the edge of the board keeps the focus where it is.
    // Without a line the focus may leave.
    cell.keepsFocus = [this](Cell next) {
      return isLine && !Grid{curLevelConfig.mapWidth, curLevelConfig.mapHeight}.Holds(next);
    };
    floorItemList.emplace_back(cell);
  }
  void AddNumber(size_t index, int value) {
    MapNumberItemT605L2& item = game->pool->GetGo("MapNumberItem", numberParent)->get<MapNumberItemT605L2>();
    item.SetData(value);
    floorItemList.at(index)->SetNumberItem(item);
    remainItemsList.emplace_back(item);
  }

  void Reselect() {
    if (curSelectItem) Input::focus = curSelectItem->node();
    else if (!floorItemList.empty()) Input::focus = floorItemList[0]->node();
  }

  // ---- drawing a line ----

  void OnItemClick(MapFloorItemT605L2& cell) {
    if (Input::fingersDown() > 1 || isLevelOver) return;
    isDragEnd = false;
    curSelectItem = cell;
    if (isRefresh) return;
    // A press while a line is open closes it. A chain of one cell is dropped at once; a longer one
    // stays until the next start drops it.
    if (isLine) {
      SetIsLineState(false);
      if (checkItemList.size() <= 1) DropChain();
    } else if (cell.numberItem && !cell.HasBarrier()) {
      DropChain();
      SetIsLineState(true);
      cell.numberItem->SetSelectState();
      // LineAni goes on from the last point, so the line needs this first one before a cell is
      // queued.
      lineRenderer->points = {cell.node().position};
      checkItemList = {cell};
    }
  }

  // Adds the cell that the finger or the focus has reached. Empty cells join the chain as well, as
  // they are part of the way; a barrier or a cell already linked is passed over without being
  // added. Running {0, 0}, {1, 0}, {0, 0}, {1, 0}, {1, 1} thus gives a chain of three.
  void OnItemSelect(MapFloorItemT605L2& cell) {
    if (Input::fingersDown() > 2 || isRefresh || isDragEnd || !isLine) return;
    SoundMgr::Instance()->PlayClip("T605L2Pick");
    if (cell.numberItem) cell.numberItem->node().toFront();
    if (IsInChain(cell) || cell.HasBarrier()) return;
    if (cell.numberItem) cell.numberItem->SetSelectState(true);
    checkItemList.emplace_back(cell);
    lineAniItems.emplace_back(cell);
    // A routine that still runs finds the new cell in the queue by itself; a second one would pull
    // at the same last point.
    if (!lineCor.running()) lineCor = LineAni();
  }

  void OnDrageEnd(MapFloorItemT605L2& cell) {
    isDragEnd = true;
    if (!isLevelOver && (IsInChain(cell) || cell.HasBarrier())) {
      SetIsLineState(false);  // a refused line is over, too: the next press begins a new one
      // Two cells that touch only at a corner are refused whatever their sum, and so is a line
      // released while another finger is still down.
      if (IsDiagonalPair() || Input::fingersDown() > 0) ResetCheck();
      else CalculateResult();
    }
    // Matched tiles have already been taken off their cells by CalculateResult, so this does not
    // reach the ones that Merge is moving.
    for (const Floor& floor : floorItemList)
      if (floor->numberItem) floor->numberItem->SetSelectState(false);
    lineAniItems.clear();
    curSelectItem = {};
  }

  // The remote has no finger to lift: its first OK is the press, its second the release.
  void OnItemOk(MapFloorItemT605L2& cell) {
    if (isLine && !checkItemList.empty()) OnDrageEnd(*checkItemList[0]);
    else OnItemClick(cell);
  }

  bool IsInChain(MapFloorItemT605L2& cell) const { return isAmong(checkItemList, Floor(cell)); }
  bool IsDiagonalPair() const {
    if (checkItemList.size() != 2) return false;
    // {0, 0} and {1, 1} differ by one both ways and count as diagonal; {0, 0} and {1, 0} do not.
    // Longer chains are not looked at.
    const Cell apart = checkItemList[0]->coord - checkItemList[1]->coord;
    return std::abs(apart.column) == 1 && std::abs(apart.row) == 1;
  }
  // Keeps the order of drawing and leaves out empty cells. Merge relies on that order, as the last
  // number is the meeting place.
  std::vector<Number> ChainNumbers() const {
    std::vector<Number> numbers;
    for (const Floor& cell : checkItemList)
      if (cell->numberItem) numbers.push_back(cell->numberItem);
    return numbers;
  }

  // Draws one stretch after another, 0.1 seconds for each queued cell, so that a quick finger does
  // not make the line jump. It ends when the queue is empty, and OnItemSelect starts it again.
  Routine LineAni() {
    constexpr double stretch = 0.1;
    while (!lineAniItems.empty()) {
      const Vec from = lineRenderer->points.back(), to = lineAniItems.front()->node().position;
      lineAniItems.pop_front();
      // The last point is doubled and the copy then moves to the cell. The share of the way is
      // capped at 1, so a frame that ends at 0.12 seconds still lands exactly on it.
      lineRenderer->points.push_back(from);
      for (double time = 0; time < stretch;) {
        time += Time::delta;
        lineRenderer->points.back() = from + (to - from) * float(std::min(1.0, time / stretch));
        co_await nextFrame();
      }
    }
  }

  void SetIsLineState(bool draws) {
    // The sound for moving left and right is off while a line is drawn, as OnItemSelect plays its
    // own.
    isLine = draws;
    game->isPlayLeftRightSound = !draws;
  }
  void DropChain() {
    // The routine has to stop before the points go: its next step would take the last of none. The
    // chain is cleared at the end because ChainNumbers still reads it.
    lineCor.stop();
    lineAniItems.clear();
    lineRenderer->points.clear();
    for (const Number& number : ChainNumbers()) number->SetSelectState(false);
    checkItemList.clear();
  }
  void CancleLineOperate() {
    SetIsLineState(false);
    DropChain();
  }
  void ResetCheck() {
    for (const Number& number : ChainNumbers()) number->ShowError();
    DropChain();
    SoundMgr::Instance()->PlayClip("T605L2ItemFail");
  }

  // ---- judging ----

  void CalculateResult() {
    const std::vector<Number> numbers = ChainNumbers();
    int sum = 0;
    for (const Number& number : numbers) sum += number->number;
    Log::Debug(" sum = " + std::to_string(sum) + " ; lineAniItems = " + std::to_string(lineAniItems.size()));
    if (sum != wantedSum) {
      telling = TellSum(numbers, sum);
      return ResetCheck();
    }
    // The cells are free at once, so a new line can cross them while the old tiles are still
    // merging. Out of remainItemsList, the tiles are also left alone by a refresh.
    for (const Floor& cell : checkItemList) std::erase(remainItemsList, std::exchange(cell->numberItem, {}));
    DropChain();
    Merge(numbers);
  }

  // What was linked makes another sum: it stands for a moment in place of the rule.
  Routine TellSum(std::vector<Number> numbers, int sum) {
    constexpr size_t mostThatFit = 6;
    // One number makes no sum to show, and more than six leave the sign as it is.
    if (numbers.size() < 2 || numbers.size() > mostThatFit) co_return;
    const Ref<Node> sign = node("Rule");
    std::string words;
    for (const Number& number : numbers) words += (words.empty() ? "" : "+") + std::to_string(number->number);
    setText(sign->child("Text"), words + "=" + std::to_string(sum));
    sign->scale = {1, 1, 1};
    tween(sign, 0.25).scaleTo(1.2f).yoyo();
    co_await seconds(2.5);
    setText(sign->child("Text"), rule);
  }

  Routine Merge(std::vector<Number> numbers) {
    co_await seconds(0.25);
    // The last number linked is where the others go.
    const Vec meeting = numbers.back()->home;
    for (const Number& number : numbers) tween(number->node(), 0.25).moveTo(meeting).scaleTo(0.5f);
    // Points count after the first quarter second, the label follows with the next. A line still
    // merging when the level has ended adds nothing, for the result has been handed over.
    if (!isLevelOver) score += int(numbers.size());
    SoundMgr::Instance()->PlayClip("T605L2Match");
    co_await seconds(0.25);
    scoreText->text = std::to_string(score);
    for (const Number& number : numbers) game->pool->Recycle(number->node());
    const Ref<Node> effect = game->pool->GetGo("ResultEffect", itemParent);
    // The meeting place is in numberParent's coordinates, while the effect hangs under itemParent,
    // so it goes by way of the world.
    effect->setWorldPosition(numberParent->frame().out(meeting));
    effect->alpha = 1;
    effect->anim().play("animation1");
    co_await seconds(0.5);
    tween(effect, 0.2).fadeTo(0);
    co_await seconds(0.3);
    game->pool->Recycle(effect);
    if (score >= targetScore) GameOver(true);
  }

  // Gives new values to the numbers still on the tray; barriers stay. isRefresh keeps out a second
  // press and new lines and stops the clock for the 0.4 seconds this takes.
  Routine OnRefreshBtn() {
    if (isRefresh) co_return;
    CancleLineOperate();
    isRefresh = true;
    for (const Number& number : remainItemsList)
      if (!number->isBarrier()) number->RefreshNumber(refreshBtn->node().worldPosition());
    co_await seconds(0.4);
    isRefresh = false;
    if (!isPaused) Reselect();
  }

  void ShowChallengeTime() {
    totalTimeText->text = MyUtil::GetTimeDes(addTime);
    // The bar empties over star3Time seconds. With a start at 31, addTime 61 and star3Time 60 it
    // is 1 - 30 / 60 = 0.5; at about zero the level is lost.
    challangeProgressImg->filled = 1 - (addTime - startChallangeTime) / curLevelConfig.star3Time;
    if (challangeProgressImg->filled <= 0.001f) GameOver(false);
  }

  // Two lines may still be merging, or one while the time runs out: the first end counts.
  void GameOver(bool isPass) {
    if (std::exchange(isLevelOver, true)) return;
    isGameStart = false;
    CancleLineOperate();
    game->ShowLevelResult({level, score, addTime, isPass, game->isChallangeModule ? 3 : starProgress->GetStar()});
    // Only after the result has been passed on, so that it still has the score and time of the
    // guide.
    if (isPass && level == 0) ResetRun();
  }

  // ---- the guide ----

  void GuideNext() {
    ++guideStep;
    game->EnableQuitGame(guideStep < 3);
    const auto& [two, eight, otherTwo, three, five] = guidePosIndexList;
    if (guideStep == 1) {
      ShowGuideStep({two, eight}, "请用手指长按选中数字2,并向下滑动连接数字8后松开手指");
    } else if (guideStep == 2) {
      ShowGuideStep({otherTwo, three, five}, "请用手指长按选中数字2,并滑动手指连接数字3和数字5后松开手指 ");
    } else {
      finger->HideFinger();
      game->gameGuide->PassGuide();
    }
  }
  void ShowGuideStep(const std::vector<size_t>& cells, const std::string& tip) {
    const std::string step = "Guide" + std::to_string(guideStep);
    std::vector<Vec> way;
    for (const size_t index : cells) way.push_back(floorItemList.at(index)->node().worldPosition());
    // The area spans the first and last cell of the way plus one scaled cell side: if they lie 100
    // apart in height and a side is 80, it is 80 by 180. A cell between them must lie inside that
    // rectangle, as the corner of the second line does.
    const Vec span = (way.back() - way.front()) * World::unit;
    const float side = MapFloorItemT605L2::side * itemParent->scale.x;
    Node& area = game->node("GuideArea/" + step);
    area.size = {std::abs(span.x) + side, std::abs(span.y) + side};
    area.setWorldPosition((way.front() + way.back()) * 0.5f);
    game->gameGuide->SetGuideArea(
        area, {.guideTips = tip, .guideTipsFollowButton = false, .guideTipsPos = {440, -150, 330, 190}});
    game->gameGuide->PlayGuideSound("T605L2" + step);
    finger->node().toFront();
    guideRemoteHint->toFront();
    finger->ShowDragFinger(way, 1);
    // A child with the remote can begin the line with OK at once.
    Input::focus = floorItemList[cells[0]]->node();
  }

  std::vector<LevelConfigT605L2> allLevelConfig;
  LevelConfigT605L2 curLevelConfig;
  std::vector<Floor> floorItemList, checkItemList;  // all, column by column; the chain
  std::deque<Floor> lineAniItems;
  std::vector<Number> remainItemsList;
  // The cell last pressed, to which Reselect gives the focus back; when empty, the first cell gets
  // it.
  Floor curSelectItem;
  Routine lineCor, telling;
  std::string rule;  // as its sign has it
  Ref<GuideCheckFinger> finger;
  Ref<Node> guideRemoteHint;
  float addTime = 1, startChallangeTime = 0;
  int level = 0, targetScore = 0, guideStep = 0;
  bool isLine = false, isDragEnd = true, isRefresh = false;
  bool isGameStart = false, isPaused = false, isLevelOver = true, isEnableFirst = true;
};

class GamePrimaryT605L2 : public IndieStarGame {
  void FillRecord(IndieScoreInfo& record) override {
    // The whole seconds of the view's clock go in after the base has filled the record; 61.9 is
    // kept as 61.
    IndieStarGame::FillRecord(record);
    record.time = int(gameView->node().get<GameViewT605L2>().GetTime());
  }
};

COMPONENT(GamePrimaryT605L2)
COMPONENT(GameViewT605L2)

}  // namespace app
