// Treasures on the beach: each wave deals them anew, with one more among them. Pick one that you have not picked yet.
#include <algorithm>
#include <cmath>
#include <numeric>

#include "app/core/SoundMgr.h"
#include "app/games/common/HealthCells.h"
#include "app/gameshell/Mascot.h"
#include "app/indie/FirstWords.h"
#include "app/indie/IndieLevelGame.h"

namespace app {
namespace {

struct LevelConfigT603L5 {
  struct LevelConfigInfo {
    int column, row, startGoodsCount;
    float roundTime;
    int round;  // picks that win
  };
  // A deal needs a cell for each thing, so startGoodsCount + round - 1 must not exceed column *
  // row. Level 3 just fits: 4 + 6 - 1 = 9 in 3 by 3. Levels outside the table, below 1 as well as
  // above its end, get `beyond`.
  static LevelConfigInfo GetLevelConfigInfo(int level) {
    static constexpr LevelConfigInfo levels[] = {
        {3, 3, 4, 6, 4},  {3, 3, 4, 6, 5},  {3, 3, 4, 6, 6},  {4, 3, 4, 6, 7},  {4, 3, 4, 6, 5},
        {4, 3, 3, 6, 6},  {4, 3, 3, 6, 7},  {4, 3, 3, 6, 8},  {5, 3, 3, 6, 6},  {5, 3, 3, 6, 7},
        {5, 3, 3, 6, 8},  {5, 3, 3, 6, 9},  {6, 3, 3, 6, 7},  {6, 3, 3, 6, 8},  {6, 3, 3, 6, 9},
        {6, 3, 3, 6, 10}, {6, 3, 3, 6, 11}, {6, 3, 3, 6, 12}, {6, 3, 3, 5, 10}, {6, 3, 3, 5, 11},
        {6, 3, 2, 5, 12}, {6, 3, 2, 5, 12}, {6, 4, 2, 5, 14}, {6, 4, 2, 5, 15}, {6, 4, 2, 5, 15}};
    constexpr LevelConfigInfo beyond = {6, 4, 2, 4, 20};
    return level >= 1 && level <= int(std::size(levels)) ? levels[level - 1] : beyond;
  }
};

// `isShowProp` tells whether the cell can be picked, not whether its picture is visible: it drops
// as soon as hiding begins, while the picture is still shrinking.
class PropItemT603L5 : public Component {
 public:
  int propIndex = 0;
  bool isShowProp = false;

  void SetProp(int index, const std::string& sprite) {
    propIndex = index;
    isShowProp = true;
    // A shrinking still under way would end in HideProp and take the new picture away with it.
    motion.stop();
    imageOf(propImg()) = sprite;
    propImg().scale = {small, small, 1};
    propImg().setActive(true);
    motion = tween(propImg(), changing).scaleTo(1).ease(Ease::OutBack);
  }
  void HideProp() {
    isShowProp = false;
    propImg().setActive(false);
  }
  void HidePropAni() {
    isShowProp = false;
    motion.stop();
    motion = tween(propImg(), changing).scaleTo(small).then({this, &PropItemT603L5::HideProp});
  }
  void ChangeStyle(bool isDark) {
    tween(node("Image"), changing).colorTo(isDark ? Color("#6A55B855") : Color("#FFB04A44"));
  }

 private:
  static constexpr float small = 0.3f;
  static constexpr double changing = 0.5;  // seconds
  Node& propImg() const { return node("PropImg"); }
  Tween motion;
};

class GameViewT603L5 : public IndieGameView {
 public:
  std::vector<std::string> spriteList;
  std::vector<Ref<PropItemT603L5>> propItems;
  Ref<HealthCells> hpImgList;
  Ref<Text> LevelText, StepText, ScoreText, TimeValue;
  Ref<Picture> stepImg, countDownImg;
  Ref<Node> NewChallangeImg, CorrectImg, ErrorImg;
  FIELDS(IndieGameView, spriteList, propItems, hpImgList, LevelText, StepText, ScoreText, TimeValue, stepImg,
         countDownImg, NewChallangeImg, CorrectImg, ErrorImg)

  void Init() override {
    for (const Ref<PropItemT603L5>& item : propItems)
      item->node().get<Button>().click.add([this, item] { Pick(*item); });
  }

  void ShowView(int number) override {
    firstWords.SayOnce(*game, game->isChallangeModule);
    node("ScoreInfo").setActive(game->isChallangeModule);
    game->Music().PlayCustomBGM("T603L5Bgm");
    level = number;
    // The configuration must be in place before the calls below: ResetLevel shows the goal from it
    // and LayGrid takes its columns and rows.
    curLevelConfig = LevelConfigT603L5::GetLevelConfigInfo(level);
    ResetLevel();
    LayGrid();
    ShowStyle();
    Deal(true, 0);
    // Cleared only now, because ResetLevel reads `isEnableFirst` to tell the first level of a
    // visit from the ones after it.
    isEnableFirst = isPause = false;
  }
  // Within this class only the countdown looks at this flag.
  void PauseView() override { isPause = true; }
  void ResumeView() override {
    isPause = false;
    game->Music().PlayCustomBGM("T603L5Bgm");
  }
  void hidden() override {
    // The next showing then refills lives and score, even in a challenge.
    isEnableFirst = true;
    firstWords.Reset();
  }

  void update() override {
    if (!isCountDown || isPause) return;
    addTime += float(Time::delta);
    ShowTime();
    // The time is up only when it has been exceeded. GameError then stops the clock, so one round
    // cannot run out twice.
    if (addTime <= curLevelConfig.roundTime) return;
    game->Say("T603L5Late");
    GameError();
    game->ShowResultAni(false);
  }

 private:
  static constexpr int mostLives = 3, picksForALife = 5;

  // ---- a level ----

  void ResetLevel() {
    stopAll();
    isCountDown = false;
    roundIndex = 0;
    // In a challenge, lives and score carry over from one level to the next. `correctCount` is not
    // touched here, so a run of right picks carries over as well.
    if (!game->isChallangeModule || isEnableFirst) {
      hpImgList->Fill(mostLives);
      score = 0;
    }
    findIndexList.clear();
    notFindIndexList.resize(spriteList.size());
    // Goods are known by their index in spriteList, and at the start of a level all of them are
    // still unpicked.
    std::iota(notFindIndexList.begin(), notFindIndexList.end(), 0);
    NewChallangeImg->setActive(false);
    LevelText->text = "第" + std::to_string(level) + "关";
    ShowScore();
  }

  int gridCount() const { return curLevelConfig.column * curLevelConfig.row; }

  void LayGrid() {
    constexpr float pitch = 124, tallest = 4 * pitch, widest = 7 * pitch, rim = 26;
    const Vec cells = {float(curLevelConfig.column), float(curLevelConfig.row)};
    // Height allows 4 / rows and width 7 / columns, and the smaller one wins: 3 by 3 gives 1.33, 6
    // by 4 gives 1.
    const float scale = std::min(tallest / (cells.y * pitch), widest / (cells.x * pitch));
    node("GroundMap").scale = {scale, scale, 1};
    node("Blanket").size = cells * pitch * scale + Vec{rim, rim};
    for (int i = 0; i < int(propItems.size()); ++i) {
      Node& cell = propItems[size_t(i)]->node();
      propItems[size_t(i)]->HideProp();
      cell.setActive(i < gridCount());
      // Centred on the origin, the first cell at the top left: in a 3 by 3 grid cell 0 lies at
      // (-124, 124) and cell 4 at (0, 0).
      cell.position = Vec{float(i % curLevelConfig.column) - (cells.x - 1) / 2,
                          (cells.y - 1) / 2 - float(i / curLevelConfig.column)} *
                      pitch;
    }
    Input::focus = propItems.front()->node();
  }

  // ---- a round ----

  Routine Deal(bool isInit, double delay) {
    // A little longer than the half second that an item takes to shrink, so the old things are
    // gone before new ones are set.
    constexpr double dropping = 0.55;  // seconds
    // Pick ignores presses while this is set, from the start of a deal until its things have been
    // seen.
    isShowAni = true;
    if (delay > 0) co_await seconds(delay);
    HideMarks();
    if (!isInit) {
      DropGoods();
      co_await seconds(dropping);
    }
    addTime = 0;
    ShowTime();
    // The cells are distinct, so no thing lands on another; the rest of the grid stays empty.
    const std::vector<int> goods = DrawGoods(), cells = Random::distinct(int(goods.size()), 0, gridCount() - 1);
    for (size_t i = 0; i < goods.size(); ++i)
      propItems[size_t(cells[i])]->SetProp(goods[i], spriteList[size_t(goods[i])]);
    // The first deal leaves the clock to the banner; later deals start it at once.
    if (isInit) banner = ShowBanner();
    else isCountDown = true;
    co_await seconds(PressTime::thingSeen);  // what is pressed sooner was not chosen
    isShowAni = false;
  }

  // All that were picked so far, or all but one, and new ones.
  std::vector<int> DrawGoods() {
    // Each right pick adds one thing to the next deal. With 4 to start and 3 picked, 7 are dealt:
    // 3 known and 4 new, or 2 known and 5 new. At least one new thing is therefore always there to
    // be found.
    const int count = curLevelConfig.startGoodsCount + roundIndex;
    const int known = std::max(int(findIndexList.size()) - Random::between(0, 1), 0);
    Random::shuffle(findIndexList);
    Random::shuffle(notFindIndexList);
    std::vector<int> goods(findIndexList.begin(), findIndexList.begin() + known);
    goods.insert(goods.end(), notFindIndexList.begin(), notFindIndexList.begin() + count - known);
    Random::shuffle(goods);
    return goods;
  }

  Routine ShowBanner() {
    // The waits add up to 2.5 seconds before the clock can start, and more if the first words are
    // still being said.
    co_await seconds(0.3);
    NewChallangeImg->scale = {0.4f, 0.4f, 1};
    NewChallangeImg->setActive(true);
    tween(NewChallangeImg, 0.4).scaleTo(1).ease(Ease::InOutBack);
    co_await seconds(2);
    NewChallangeImg->setActive(false);
    co_await seconds(0.2);
    while (firstWords.Last()) co_await nextFrame();
    isCountDown = true;
  }

  void Pick(const PropItemT603L5& item) {
    if (!item.isShowProp || isShowAni || game->isGameOver) return;
    // An index leaves this list with its first pick, so a thing picked before erases nothing and
    // counts as wrong.
    const bool isNew = std::erase(notFindIndexList, item.propIndex) > 0;
    banner.stop();  // a child who is quicker than it must not have the clock started in the next deal
    NewChallangeImg->setActive(false);
    isCountDown = false;
    ShowCorrectErrorImg(isNew, item.node());
    if (isNew) return TakeGood(item.propIndex);
    game->Say("T603L5Wrong");
    game->Say("T603L5Known");
    GameError();
  }

  void TakeGood(int good) {
    constexpr int styleFlipsPercent = 15;
    findIndexList.push_back(good);
    ++roundIndex;
    ++score;
    ShowScore();
    // EarnsLife changes the count and the lives, so it may be called only once for each pick.
    game->Say(EarnsLife() ? "T603L5Reward" : "T603L5Right");
    Mascot::AllReact(node(), true);
    // The goal is checked before the next deal, since a deal beyond the last round might not fit
    // the grid.
    if (roundIndex == curLevelConfig.round) {
      End(true);
      return;
    }
    if (Random::between(1, 100) <= styleFlipsPercent) {
      isDarkSpine = !isDarkSpine;
      ShowStyle();
    }
    Deal(false, 0.75);
  }

  bool EarnsLife() {
    // The count goes up before it is compared, so the fifth right pick in a row passes in a
    // challenge. It then starts again at 0 even if the lives are already full, and the next chance
    // comes after five more.
    if (++correctCount < picksForALife || !game->isChallangeModule) return false;
    correctCount = 0;
    if (hpImgList->left() == mostLives) return false;
    hpImgList->Gain();
    return true;
  }

  // Shared by a wrong pick and a round that ran out. `roundIndex` stays as it is, so the next deal
  // has as many things as the one that failed.
  void GameError() {
    isCountDown = false;
    correctCount = 0;
    // A mistake costs a point only in a challenge, and the score does not fall below 0.
    if (game->isChallangeModule && score > 0) --score;
    ShowScore();
    Mascot::AllReact(node(), false);
    if (hpImgList->Lose() > 0) Deal(false, 1.5);
    else End(false);
  }

  Routine End(bool isPass) {
    // Blocks further picks while the end is playing.
    isShowAni = true;
    if (!isPass) game->isGameOver = true;
    co_await seconds(0.5);
    if (isPass) DropGoods();
    HideMarks();
    co_await at(isPass ? 1 : 1.5);
    game->ShowLevelResult({.level = level, .score = score, .isPass = isPass});
  }

  // ---- what shows ----

  void DropGoods() {
    for (const Ref<PropItemT603L5>& item : propItems) item->HidePropAni();
  }
  void ShowStyle() {
    node("idle2").setActive(isDarkSpine);
    for (const Ref<PropItemT603L5>& item : propItems) item->ChangeStyle(isDarkSpine);
  }
  void ShowScore() {
    ScoreText->text = "总得分: " + std::to_string(score);
    StepText->text = "目标:  " + std::to_string(roundIndex) + "/" + std::to_string(curLevelConfig.round);
    stepImg->filled = float(roundIndex) / float(curLevelConfig.round);
  }
  void ShowTime() {
    // Held at 0, since the last frame may overshoot the round time. The number is rounded up: 5.2
    // seconds left show as 6, and 0 appears only when nothing is left.
    const float left = std::max(curLevelConfig.roundTime - addTime, 0.f);
    countDownImg->filled = left / curLevelConfig.roundTime;
    TimeValue->text = std::to_string(int(std::ceil(left)));
  }
  void ShowCorrectErrorImg(bool isCorrect, const Node& cell) {
    Node& sign = isCorrect ? *CorrectImg : *ErrorImg;
    // The offset is given in the cell's own frame, so the sign keeps its place on the cell
    // whatever the scale of the grid.
    sign.setWorldPosition(cell.frame().out({28, -28}));
    sign.alpha = 0;
    sign.setActive(true);
    tween(sign, 0.3).fadeTo(1);
  }
  void HideMarks() {
    CorrectImg->setActive(false);
    ErrorImg->setActive(false);
  }

  LevelConfigT603L5::LevelConfigInfo curLevelConfig = {};
  // Each index is in exactly one of the two lists, and the first is as long as `roundIndex`.
  std::vector<int> findIndexList, notFindIndexList;  // picked in this level, and not yet
  // Kept so that Pick can stop it before it starts the clock.
  Routine banner;
  int level = 0, roundIndex = 0;
  int correctCount = 0;  // in a row
  float addTime = 0;
  bool isCountDown = false, isPause = false, isShowAni = false, isDarkSpine = false, isEnableFirst = true;
  FirstWords firstWords{"T603L5Introduce"};
};

class GamePrimaryT603L5 : public IndieLevelGame {
  void StartGame(int levelIndex) override {
    // The index counts from 0, the recorded level from 1. Until a challenge level has started, the
    // record carries 0.
    if (isChallangeModule) curChallangeLevel = levelIndex + 1;
    IndieLevelGame::StartGame(levelIndex);
  }
  void FillRecord(IndieScoreInfo& record) override {
    constexpr int goodFromIndex = 10;
    record.resultLevel = gameIndex >= goodFromIndex;
    record.challangeLevel = curChallangeLevel;
  }
  void WriteResult(const LevelEnd& end, LevelResultView::Result& result) override {
    result.time = "分数: " + std::to_string(end.score);
  }

  int curChallangeLevel = 0;
};

}  // namespace

COMPONENT(PropItemT603L5)
COMPONENT(GameViewT603L5)
COMPONENT(GamePrimaryT603L5)

}  // namespace app
