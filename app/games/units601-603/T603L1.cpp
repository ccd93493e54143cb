// Dinosaur eggs and bombs lie under the grass. The numbers beside each row and column tell the runs of eggs.
#include <algorithm>
#include <set>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/SettingManager.h"
#include "app/games/common/HealthCells.h"
#include "app/games/units601-603/Nonogram.h"
#include "app/gameshell/MyUtil.h"
#include "app/indie/IndieLevelGame.h"
#include "app/net/ID.h"

namespace app {
namespace {

// One cell of the field: a mask of grass with an egg or a bomb beneath. Cells and what lies in
// them come from a pool and are used again, so OnGet and SetItemBottom must undo whatever the last
// board left behind. SetItemBottom has to come before either way of uncovering, as both use
// displayGo.
class MapItemT603L1 : public RecycleGo {
 public:
  bool isLong = false, isDisplay = false;
  Ref<Node> displayGo;  // the egg or the bomb

  void OnGet() override {
    isLong = isDisplay = false;
    node("Mask").setActive(true);
    node("Error").setActive(false);
  }
  void SetItemBottom(bool isEgg, Ref<Node> thing) {
    isLong = isEgg;
    displayGo = thing;
    thing->position = {};
    thing->setActive(false);
    // An explosion hides the bomb's picture, and the same bomb may come back from the pool.
    if (!isEgg) thing->child("picture").setActive(true);
  }

  // Uncovers without sound or harm: in the guide a bomb is shown whole.
  void ShowGuideDisplayGo() {
    Uncover();
    if (isLong) displayGo->anim().play("idle", Loop);
  }
  Routine ShowDisplayGo() {
    // Comes before the first wait, since OnMapItemClick goes by isDisplay right after the call.
    Uncover();
    SoundMgr::Instance()->PlayClipOnShot(isLong ? "T603L1EggOpen" : "T603L1Explode");
    if (isLong) {
      displayGo->anim().play("chusheng").speed(1.5);
      displayGo->anim().queue("idle", Loop);
      co_return;
    }
    co_await seconds(0.3);
    displayGo->child("picture").setActive(false);
    displayGo->child("blast").setActive(true);
    displayGo->child("blast").anim().play("animation");
    node("Error").setActive(true);
  }

 private:
  void Uncover() {
    isDisplay = true;
    node("Mask").setActive(false);
    displayGo->setActive(true);
    if (!isLong) displayGo->child("blast").setActive(false);
  }
};

// The view in which a board is played. ShowView clears the old board and GenerateMap builds the
// new one over several frames; clicks then uncover cells until the last egg or the last life
// decides, and the result goes to the game. The game's isGameOver is the lock for all this: while
// it is set, clicks do nothing, the time stands still and the view cannot be left.
class GameViewT603L1 : public IndieGameView {
 public:
  std::vector<std::string> longPrefabList;
  Ref<Node> GroundMap, HorValueList, VerticalValueList;
  Ref<HealthCells> hpList;
  Ref<Text> levelText, timeText;
  FIELDS(IndieGameView, longPrefabList, GroundMap, HorValueList, VerticalValueList, hpList, levelText, timeText)

  float addTime = 0;  // on this board, or in the whole challenge

  void ShowView(int number) override {
    // Stops a board or a guide that is still under way, which would otherwise go on working on the
    // cells cleared below.
    stopAll();
    level = number;
    game->isGameOver = true;  // until the board stands
    // A challenge adds up its time over the levels and starts again from zero at level 1.
    if (!game->isChallangeModule || level == 1) addTime = 0;
    // Judged once, at the first showing, and before the title and the board, which both depend on
    // IsGuiding.
    if (!std::exchange(isJudgeGuide, true)) InitGuide();
    levelText->text = game->IsGuiding ? "指导关" : "第" + std::to_string(level) + "关";
    ClearMap();
    ShowHp();
    GenerateMap();
  }
  bool IsCanExit() const override { return !game->isGameOver; }
  void hidden() override {
    SoundMgr::Instance()->StopClip(introduce);
    // The introduction is heard again after the view was left, but not from one board to the next.
    isPlayIntroduce = false;
  }

  void update() override {
    // Written even while the time stands still, so that a reset shows at once.
    timeText->text = MyUtil::GetTimeDes(addTime);
    if (game->isGameOver || game->GetPause()) return;
    addTime += float(Time::delta);
    cryAddTime += float(Time::delta);
    if (cryAddTime <= cryIntervalTime) return;
    cryAddTime = 0;
    // The next cry comes 0.5 to 2.5 seconds after this one.
    cryIntervalTime = float(Random::between(500, 2500)) / 1000;
    SoundMgr::Instance()->PlayClipOnShot("T603L1Cry" + std::to_string(Random::between(1, 5)));
  }

 private:
  static constexpr const char* introduce = "T603L1Introduce";
  static constexpr float cellSize = 92;

  // ---- a board ----

  void ClearMap() {
    findLongCount = 0;
    for (const Ref<MapItemT603L1>& item : std::exchange(mapItemList, {})) {
      // The egg or bomb hangs below the cell, so it goes back first, and the cell gives up its
      // reference to it.
      game->pool->Recycle(std::exchange(item->displayGo, {}));
      game->pool->Recycle(item->node());
    }
    HorValueList->setActive(false);
    VerticalValueList->setActive(false);
  }

  void ShowHp() {
    constexpr int mostLives = 3, addHpInterval = 5, lastOftenIndex = 50;
    const int index = level - 1;
    // Outside a challenge each board starts with three lives. In a challenge they carry over, and
    // one is gained at levels 6, 11 and so on up to 51, then at 61, 71 and every tenth.
    if (!game->isChallangeModule || index == 0) hpList->Fill(mostLives);
    else if (index % (index <= lastOftenIndex ? addHpInterval : 2 * addHpInterval) == 0) hpList->Gain();
  }

  Routine GenerateMap() {
    // The guide's board is fixed, because its words describe it: eggs in the cells 0, 2 and 3 of 3
    // by 2 give the top row 1 1 and the first column 2.
    Nonogram board =
        game->IsGuiding ? Nonogram::Of({3, 2}, {0, 2, 3, 1, 4, 5}, 3) : Nonogram::Draw(level, preRandomList);
    // Set before the grid is copied and before PlaceOf is asked, as both the cells and the clues
    // are placed by it.
    board.grid.size = cellSize;
    longCount = int(std::ranges::count(board.eggs, true));
    grid = board.grid;
    PlaceBoard(grid);
    co_await frames(2);
    for (const Cell cell : board.grid.Cells()) AddCell(board.grid.PlaceOf(cell), board.eggs[board.grid.IndexOf(cell)]);
    game->Say("T603L1GameViewEnter");
    co_await nextFrame();
    ShowLongNumber(board);
    // Only now do all cells and clues stand, so clicks and the clock may begin.
    game->isGameOver = false;
    Input::focus = mapItemList.front()->node();
    if (game->IsGuiding) Guide();
    else if (!std::exchange(isPlayIntroduce, true)) game->Say(introduce);
  }

  void PlaceBoard(const Grid& grid) {
    constexpr int mostInTheMiddle = 9;  // cells
    constexpr float rim = 28;
    const bool isSmall = grid.columns * grid.rows <= mostInTheMiddle;
    const bool isLow = grid.rows < 3 && !game->IsGuiding;
    // A board of 3 by 2 is enlarged to 1.9 in play but to 1.35 in the guide; one of 5 by 4 gets
    // 1.1, and five rows leave no room to grow.
    const float scale = isSmall ? (isLow ? 1.9f : 1.35f) : grid.rows < 5 ? 1.1f : 1;
    Node& field = node("Field");
    field.position = isSmall ? Vec{0, -40} : Vec{95, -74};
    field.scale = {scale, scale, 1};
    // For 5 by 4 cells the soil measures 488 by 396.
    node("Soil").size = Vec{float(grid.columns), float(grid.rows)} * cellSize + Vec{rim, rim};
  }

  void AddCell(Vec place, bool isEgg) {
    Node& cell = *game->pool->GetGo("MapItem", GroundMap);
    // Cells are appended in reading order, so that IndexOf finds a cell's item in this list later
    // on.
    const Ref<MapItemT603L1> item = mapItemList.emplace_back(cell.get<MapItemT603L1>());
    item->SetItemBottom(isEgg,
                        game->pool->GetGo(isEgg ? Random::pick(longPrefabList) : "ZhaDan", cell.child("Bottom")));
    cell.position = place;
    cell.scale = {0.5f, 0.5f, 1};
    tween(cell, 0.3).scaleTo(1).ease(Ease::OutBack);
    // A pooled cell still carries the click of its former board; without this it would answer
    // twice.
    cell.get<Button>().click.clear();
    cell.get<Button>().click.add([this, item] { OnMapItemClick(*item); });
  }

  // The strips start 64 from the middle of the outermost cell, which is 18 beyond its edge, to the
  // left for rows and upwards for columns.
  void ShowLongNumber(const Nonogram& board) {
    constexpr float apart = 64;  // from the middle of the first cell
    ShowClues(*HorValueList, board.RowClues(),
              [&](int row) {
                return grid.PlaceOf({0, row}) + Vec{-apart, 0};
              },
              {-1, 0});
    ShowClues(*VerticalValueList, board.ColumnClues(),
              [&](int column) {
                return grid.PlaceOf({column, 0}) + Vec{0, apart};
              },
              {0, 1});
  }

  // Each clue is a strip that grows outwards from the board, its last number nearest to it.
  static void ShowClues(Node& list, const std::vector<Nonogram::Clue>& clues, std::function<Vec(int)> placeOf,
                        Vec outwards) {
    constexpr float pitch = 36, thickness = 60, margin = 14;
    list.setActive(true);
    // The list has a fixed set of strips: those without a line are hidden, and the others lose the
    // growth and the green of the last board.
    for (size_t line = 0; line < list.children().size(); ++line) {
      Node& strip = *list.children()[line];
      strip.setActive(line < clues.size());
      strip.scale = {1, 1, 1};
      strip.get<Picture>().tint = {};
      if (line >= clues.size()) continue;
      const Nonogram::Clue& clue = clues[line];
      // Two numbers make a strip of 2 * 36 + 14 = 86. A line without eggs keeps the room of one
      // number, 50, and shows none.
      const float length = pitch * float(std::max<size_t>(clue.size(), 1)) + margin;
      strip.size = outwards.x ? Vec{length, thickness} : Vec{thickness, length};
      // Moved out by half its length, so that its inner end stays in place however long it is.
      strip.position = placeOf(int(line)) + outwards * (length / 2);
      for (size_t k = 0; k < strip.children().size(); ++k) {
        Node& label = *strip.children()[k];
        label.setActive(k < clue.size());
        if (k < clue.size()) setText(label, clue[k]);
        // Of two numbers the first lies 18 outwards from the middle and the last 18 inwards.
        label.position = outwards * (pitch * (float(clue.size() - 1) / 2 - float(k)));
      }
    }
  }

  void ShowWhatIsDone() {  // the signs of rows and columns without a hidden egg turn green
    std::set<int> openRows, openColumns;
    for (const Cell cell : grid.Cells()) {
      const MapItemT603L1& item = *mapItemList[grid.IndexOf(cell)];
      // Bombs and eggs already found do not keep a line open, so a line that never had an egg
      // turns green with the first egg found.
      if (!item.isLong || item.isDisplay) continue;
      openRows.insert(cell.row);
      openColumns.insert(cell.column);
    }
    const auto mark = [](Node& list, int lines, const std::set<int>& open) {
      for (int line = 0; line < lines; ++line)
        if (!open.contains(line)) list.nth(line).get<Picture>().tint = "#B9F0A4";
    };
    mark(*HorValueList, grid.rows, openRows);
    mark(*VerticalValueList, grid.columns, openColumns);
  }

  // After a bomb: the two numbers that could have told.
  void PointAtTheSigns(const MapItemT603L1& bomb) {
    for (const Cell cell : grid.Cells()) {
      // An item does not know its cell, so the bomb is looked up by its address.
      if (mapItemList[grid.IndexOf(cell)].get() != &bomb) continue;
      for (const Ref<Node> sign : {&HorValueList->nth(cell.row), &VerticalValueList->nth(cell.column)}) {
        // An earlier bomb may have left the sign half grown.
        sign->scale = {1, 1, 1};
        tween(sign, 0.25).scaleTo(1.25f).yoyo(4);
      }
    }
  }

  void OnMapItemClick(MapItemT603L1& item) {
    // During the guide the cells are only there to be looked at.
    if (game->isGameOver || game->IsGuiding || item.isDisplay) return;
    item.ShowDisplayGo();
    if (item.isLong) ShowWhatIsDone();
    else PointAtTheSigns(item);
    // The last egg wins and the last life loses, so the kind of the item that ended the level also
    // tells whether it was passed.
    const bool isOver = item.isLong ? ++findLongCount == longCount : hpList->Lose() == 0;
    if (isOver) game->ShowLevelResult({.level = level, .time = addTime, .isPass = item.isLong});
  }

  // ---- the guide: once a day, for a child at its first levels ----

  static std::string skippedKey() { return ID::usrId + SettingKey::T603L1BreakGuide; }

  bool JudgeGameGuide() const {
    constexpr int lastBeginnerLevel = 3;
    SettingManager& settings = *QB::Setting;
    // Skipping is remembered for each user. The day's showing is marked only after the other
    // conditions hold, so a child who does not qualify does not use it up.
    if (settings.GetBool(skippedKey()) || game->curUnlockLevel > lastBeginnerLevel) return false;
    if (!settings.GetDayFreePlay(SettingKey::T603L1ShowGuide, 1)) return false;
    settings.SetDayFreePlay(SettingKey::T603L1ShowGuide);
    return true;
  }

  void InitGuide() {
    const Handler<> skip = [this] {
      QB::Setting->SetBool(skippedKey(), true);
      // StartGame takes an index from 0, so this begins the same level again, as a board to play.
      game->StartGame(level - 1);
    };
    if (JudgeGameGuide()) game->gameGuide->InitGuide(*game, true, skip, [] { return true; });
  }

  Routine Guide() {
    static constexpr struct {
      const char* tips;
      int areas;
      double seconds;
    } steps[] = {{"在草丛中隐藏着恐龙蛋和炸弹。", 1, 3},
                 {"每一行左侧的数字，表示右边草丛中隐藏的恐龙蛋数量，两个1是指不相邻的两个恐龙蛋。", 3, 8},
                 {"每一列顶端的数字，表示下面草丛中隐藏的恐龙蛋数量，2表示相邻的两个恐龙蛋。", 2, 8},
                 {"小心不要挖到炸弹，如果爆炸会扣除一点生命值哦。", 2, 5.5}};
    for (size_t step = 0; step < std::size(steps); ++step) {
      // From the second step on the cells lie open, since the words then speak of eggs that the
      // child must see.
      if (step == 1)
        for (const Ref<MapItemT603L1>& item : mapItemList) item->ShowGuideDisplayGo();
      const std::string name = "Guide" + std::to_string(step + 1), voice = "T603L1" + name;
      const GameGuideConfig config = {.guideTips = steps[step].tips,
                                      .rectGuideAreaCount = steps[step].areas,
                                      .guideTipsFollowButton = false,
                                      .guideTipsPos = {424, -170, 380, 196}};
      game->gameGuide->SetGuideArea(game->node("GuideArea/" + name), config);
      game->gameGuide->PlayGuideSound(voice);
      // The table gives the least time; a longer voice is heard to its end.
      co_await seconds(std::max(steps[step].seconds, Sound::length(voice)));
    }
    game->gameGuide->PassGuide();
    game->StartGame(level - 1);
  }

  Grid grid;
  std::vector<Ref<MapItemT603L1>> mapItemList;
  std::vector<int> preRandomList;
  int level = 1, longCount = 0, findLongCount = 0;
  float cryAddTime = 0, cryIntervalTime = 3;
  bool isPlayIntroduce = false, isJudgeGuide = false;
};

// Every record is sent, also when the child comes back to the choice of levels.
class GamePrimaryT603L1 : public IndieLevelGame {
  void InitGame() override {
    gameGuide->node().setActive(false);
    IndieLevelGame::InitGame();
  }

  void TakeHistory(const IndieScoreInfo& history) override {
    IndieLevelGame::TakeHistory(history);
    // Without a standing record the user counts as being at level 1 with no time.
    const IndieScoreInfo::Shared standing = history.CurrentRecord();
    recordChallageLevel = standing ? standing->challageLevel : 1;
    recordTime = standing ? standing->timeSum : 0;
  }
  void MissHistory() override { Log::Info("没有该用户的排行数据 " + std::to_string(curUnlockLevel)); }

  // Ends the level at once and shows it later. A pass is sent and kept here; a failed challenge is
  // sent as the end of the run; any other failure sends nothing until LeaveLevel.
  void ShowLevelResult(const LevelEnd& end) override {
    isGameOver = true;
    lastEnd = end;
    LevelEndSendScore(end.isPass);
    currectCount += end.isPass;
    if (end.isPass) {  // at once: the app may be closed in the middle of a run of levels
      SendScore(false, true);
      KeepProgress(end);
    } else if (isChallangeModule) {
      untilReport = 3;  // the host's result page ends the run
      SendScore(true, true);
    }
    ShowOutcome(end);
  }

  // Takes the end by value, because it goes on after the caller's object is gone.
  Routine ShowOutcome(LevelEnd end) {
    co_await at(1);
    ShowResultAni(end.isPass);
    if (end.isPass) SoundMgr::Instance()->PlayCorrect();
    else SoundMgr::Instance()->PlayError();
    co_await at(3);
    // A failed challenge opens no view of its own here.
    if (end.isPass) ShowResultView(end);
    else if (!isChallangeModule) ShowFaildView();
  }

  void WriteResult(const LevelEnd& end, LevelResultView::Result& result) override {
    result.time = "时间: " + MyUtil::GetTimeDes(end.time);
  }

  void ExitGameView() override {
    if (curViewType() != ViewType::LevelResultView) return IndieLevelGame::ExitGameView();
    levelResultView->node().setActive(true);  // its way out does what the back key does
    CheckViewEsc();
  }

  void LeaveLevel() override {
    // Passing level 4 puts the focus on 5, failing it leaves the focus on 4, and the last level is
    // the limit. The value holds only during the base call and is then set back to 0, with which
    // GetProgress falls back to the highest open level.
    focusLevel = std::min(lastEnd.level + lastEnd.isPass, levelCount);
    curUnlockLevel = std::max(curUnlockLevel, focusLevel);
    isGameOver = true;
    IndieLevelGame::LeaveLevel();
    focusLevel = 0;
    SendScore(false, true);
  }
  LevelSelectView::Progress GetProgress() const override {
    return {curUnlockLevel, focusLevel ? focusLevel : curUnlockLevel};
  }

  void FillRecord(IndieScoreInfo& record) override {
    constexpr int goodFromIndex = 10;
    // Outside a challenge the record repeats the level and time from the history or from the last
    // run, so that sending it does not replace them with those of a single board.
    if (isChallangeModule) {
      recordChallageLevel = gameIndex + 1;
      recordTime = int(gameView->node().get<GameViewT603L1>().addTime);
    }
    record.resultLevel = gameIndex >= goodFromIndex;
    record.challageLevel = recordChallageLevel;
    record.timeSum = recordTime;
  }

  int recordChallageLevel = 0, recordTime = 0, focusLevel = 0;
};

}  // namespace

COMPONENT(MapItemT603L1)
COMPONENT(GameViewT603L1)
COMPONENT(GamePrimaryT603L1)

}  // namespace app
