// Stars against the witch. A first tap lights a group of one colour, a second blasts it and fires the cannon; the rest
// falls and closes up. The target beats her; a board without a pair lets her strike. The twins bring their tables.
#pragma once
#include <map>

#include "app/games/common/Battle.h"
#include "app/games/common/GridCursor.h"
#include "app/games/units31-36/StarBoard.h"
#include "app/gameshell/GameFamilies.h"
#include "app/gameshell/MyUtil.h"
#include "engine/lists.h"

namespace app {

class StarCannonGame : public ZupGameBasePanel {
 public:
  Ref<GridCursor> board;
  std::vector<Ref<Node>> starPrefabList;
  Ref<Node> StarParent, nvWang, paoDan, nvWangAttack, paoDanAttack, paoDanBeAttack, scoreText, targetScoreText,
      addScoreText, AddScoreParent;
  Ref<Picture> xue1, loaded;
  FIELDS(ZupGameBasePanel, board, starPrefabList, StarParent, nvWang, paoDan, nvWangAttack, paoDanAttack,
         paoDanBeAttack, scoreText, targetScoreText, addScoreText, AddScoreParent, xue1, loaded)

 protected:
  StarCannonGame() {
    errorLeavesOpen = false;
    tipMaxTime = HUGE_VAL;
  }

  void AimHand() override { stroke = {InScene(board->node(), board->grid.PlaceOf(NextToTap()))}; }
  void DoTipContent() override {
    right = stars.at(NextToTap());
    LevelGame::DoTipContent();
  }

  virtual void BoardBegins() {}
  // Won or lost: while that is acted out nothing is asked, hinted at or pressed.
  virtual void BoardEnds() {
    isGameEnd = true;
    CloseCtrl();
    EndQuestion();
  }

  Routine GameFail() {
    BoardEnds();
    blinkCor = MulSelectBlink(30, 0.2);
    co_await seconds(0.6);
    Say("T32L4NvWuAttack");
    co_await seconds(0.3);
    WitchPlays("gongji");
    co_await seconds(0.6);
    nvWangAttack->position = nvWang->position;
    nvWangAttack->setActive(true);
    co_await tween(nvWangAttack, 0.5).moveTo(paoDan->position + Vec{0, 110});
    nvWangAttack->setActive(false);
    paoDanBeAttack->setActive(true);
    paoDan->anim().play("huai");
    co_await seconds(1.5);
    chosen = paoDan->child("barrel");  // the mark stands there
    Error();
  }

 private:
  static constexpr int column = 8;
  static constexpr double boardEnters = 1.5;  // seconds
  static constexpr struct Level {
    int row, starTypeCount, targetScore;
  } levels[] = {{6, 4, 1000}, {7, 4, 1100}, {7, 5, 1200}};

  ColorBoard starMap;
  std::map<Cell, Ref<Node>> stars;
  std::vector<Cell> selectStarList;
  std::vector<Cell> wayToWin;  // as it was shown, while the child keeps to it
  int curScore = 0, targetScore = 0;
  bool isGameEnd = false, hasShown = false;
  Routine blinkCor;
  Tween numCor;

  // ---- a board is dealt ----

  Routine RefreshGame() override {
    if (targetScore > 0) Wipe();
    blinkCor.stop();
    isGameEnd = false;
    // Who has lost a board sees which groups win the next one, also where hints are off.
    tipsAlways = !isPass && errorCount > 0 && !isChallenge();
    tipMaxTime = tipsAlways ? 2 : HUGE_VAL;
    const Level& level = levels[std::min(gameIndex, 2)];
    ResetScore(level.targetScore);
    EnterFighters();
    CreateStar(level);
    BoardBegins();
    AskSoon();
    co_await Act();
  }

  // The child may begin while the stars slide in; the question and the hand come when they lie still.
  Routine AskSoon() {
    IsGuiding = true;  // holds both back
    co_await seconds(boardEnters);
    IsGuiding = false;
    Say(asked);
    if (!std::exchange(hasShown, true)) BeginShowing();
  }

  void ResetScore(int target) {
    curScore = 0;
    targetScore = target;
    numCor.stop();
    AddScoreParent->destroyChildren();
    setText(*scoreText, "0");
    setText(*targetScoreText, target);
    xue1->filled = 1;
    loaded->filled = 0;
  }

  void EnterFighters() {
    for (const Ref<Node>& effect : {nvWangAttack, paoDanAttack, paoDanBeAttack}) effect->setActive(false);
    Battle::idle(*nvWang);
    Battle::idle(*paoDan);
    nvWang->position.y = 400;
    paoDan->position.y = -560;
    tween(nvWang, 1).yTo(70);
    tween(paoDan, 1).yTo(-360);
    tween(StarParent, boardEnters).yTo(-280).ease(Ease::InOutElastic);
  }

  void CreateStar(const Level& level) {
    board->node("stars").destroyChildren();
    stars.clear();
    selectStarList.clear();
    wayToWin.clear();
    starMap = StarBoard::GenerateStarMap({column, level.row}, level.starTypeCount, targetScore);
    board->isOpen = [this](Cell cell) { return stars.contains(cell); };
    board->pressed = [this](Cell cell) { StarClick(cell); };
    board->eachTap = choices.takesRepeats = true;
    board->Set(column, level.row);
    const Cell first = {0, level.row - 1};
    board->node().position = Vec() - board->grid.PlaceOf(first);  // however many rows it has
    board->MoveTo(first);
    for (const Cell cell : board->grid.Cells()) {
      stars[cell] = starPrefabList[size_t(starMap[cell])]->clone(board->node("stars"));
      stars[cell]->position = board->grid.PlaceOf(cell);
    }
  }

  // ---- taps ----

  // In a group, for a lone star cannot go: after a lost board in one that leads to the target, if any does.
  Cell NextToTap() {
    if (tipsAlways && wayToWin.empty())
      wayToWin = StarBoard::winningTaps(starMap, targetScore - curScore).value_or(wayToWin);
    return wayToWin.empty() ? std::ranges::max(starMap.Groups(), {}, &std::vector<Cell>::size).front()
                            : wayToWin.front();
  }

  void StarClick(Cell cell) {
    if (!isAmong(selectStarList, cell)) Select(starMap.GroupAt(cell));
    else if (selectStarList.size() == 1) Say("EffectError2");
    else Blast(cell);
  }

  void Select(std::vector<Cell> group) {
    selectStarList = std::move(group);
    for (const auto& [cell, star] : stars) star->child("liang").setActive(isAmong(selectStarList, cell));
  }

  void Blast(Cell tapped) {
    const std::vector<Cell> group = std::exchange(selectStarList, {});
    if (!wayToWin.empty() && isAmong(group, wayToWin.front())) wayToWin.erase(wayToWin.begin());
    else wayToWin.clear();
    AddScore(StarBoard::pointsOf(group.size()), stars[tapped]->worldPosition());
    for (const Cell cell : group) PoSui(*stars.extract(cell).mapped());
    starMap.Remove(group);
    PlayMoveAni(tapped);
    Say("T32L4PoSui");
    FireCannon();
    if (curScore >= targetScore) Win();
    else if (!starMap.HasPair()) GameFail();
  }

  static void PoSui(Node& star) {
    star.child("liang").setActive(false);
    star.anim().play("sui").then([&star] { star.destroy(); });
  }

  Routine AddScore(int points, Vec from) {
    constexpr Vec besideTheScore = {-150, 0};  // which stays readable
    curScore += points;
    const float before = loaded->filled, now = std::min(1.f, float(curScore) / float(targetScore));
    tween(loaded->node(), 0.5).vary(before, now, [filling = loaded](float part) { filling->filled = part; });
    const Ref<Node> text = addScoreText->clone(AddScoreParent);
    setText(*text, "+" + std::to_string(points));
    text->setWorldPosition(from);
    tween(text, 0.3).delay(0.7).fadeTo(0);  // several in a row would pile up on the score
    co_await tween(text, 1).worldTo(scoreText->worldPosition() + besideTheScore);
    numCor.stop();
    numCor = MyUtil::ValueLerp(*this, scoreText, curScore, 0.5);
    co_await seconds(0.2);
    if (text) text->destroy();
  }

  // ---- falling and closing up ----

  void Follow(const std::vector<ColorBoard::Move>& moves) {
    for (const auto& [from, to] : moves) stars[to] = stars.extract(from).mapped();
  }
  void StartMoveAni() {
    for (const auto& [cell, star] : stars)
      if (const Vec place = board->grid.PlaceOf(cell); star->position != place) tween(star, 0.3).moveTo(place);
  }

  Routine PlayMoveAni(Cell tapped) {
    Follow(starMap.Fall());
    StartMoveAni();
    const std::vector<ColorBoard::Move> closing = starMap.CloseColumns();
    Follow(closing);
    if (!closing.empty()) {
      CloseCtrl();
      co_await seconds(0.35);
      StartMoveAni();
      if (!isGameEnd) OpenCtrl();
    }
    DefaultSelect(tapped.column);
  }

  // The remote's ring goes to the foot of a column beside the one that was tapped.
  void DefaultSelect(int clickColumn) {
    const int bottom = board->grid.rows - 1;
    const Cell beside = {std::max(clickColumn - 1, 0), bottom};
    board->MoveTo(stars.contains(beside) ? beside : Cell{0, bottom});
  }

  // ---- the cannon and the witch ----

  void WitchPlays(const std::string& clip) {
    const std::string state = 2 * curScore < targetScore ? "" : "_po";  // from half her health on she looks battered
    nvWang->anim().playThenLoop(clip + state, "daiji" + state);
  }

  Routine FireCannon() {
    Say("T32L4KaiPao");
    paoDan->anim().playThenLoop("kaipao", "daiji");
    co_await seconds(0.25);
    paoDanAttack->position = paoDan->position + Vec{0, 200};
    paoDanAttack->setActive(true);
    co_await tween(paoDanAttack, 0.25).moveTo(nvWang->position).ease(Ease::Linear);
    paoDanAttack->setActive(false);
    xue1->filled = std::max(0.f, 1 - float(curScore) / float(targetScore));
    Say("T32L4NvWuBeAttack");
    if (curScore < targetScore) {
      WitchPlays("beigongji");
    } else if (nvWang->anim().current() != "siwang_po") {
      nvWang->anim().play("siwang_po");
      Say("T32L4NvWuDead");
    }
  }

  Routine Win() {
    BoardEnds();
    co_await seconds(2);
    chosen = nvWang;
    Correct();
  }

  Routine MulSelectBlink(int count, double time) {
    co_await seconds(1);
    for (int half = 0; half < 2 * count; ++half) {
      for (const auto& [cell, star] : stars) star->child("liang").setActive(half % 2 == 0);
      co_await seconds(time);
    }
  }
};

}  // namespace app
