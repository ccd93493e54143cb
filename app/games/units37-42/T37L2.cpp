// The child sends a waiting swallow to an empty cell. From there it flies on, and so do all that have room; swallows
// of one colour that meet leave together. The board must be empty before the waiting ones run out.
#include <map>

#include "app/core/Log.h"
#include "app/games/common/GridCursor.h"
#include "app/games/units37-42/Effects.h"
#include "app/games/units37-42/GuideHoles.h"
#include "app/games/units37-42/SwallowBoard.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

// Performs the motions of one swallow on the screen. Where it goes and whom it hits has been
// settled by SwallowBoard; nothing here changes the board.
struct SwallowT37L2 : Component {
  int color = 0;
  float speed = 2000;  // units a second
  FIELDS(Component, color, speed)

  void Face(Cell direct) {
    // The picture looks up at an angle of zero and turns anticlockwise, so 90 is left and 270
    // right.
    node().rotation.z = direct == Cell::left ? 90 : direct == Cell::down ? 180 : direct == Cell::right ? 270 : 0;
    node().anim().play("daiji", Loop);
  }
  double TimeTo(Vec place) const { return distanceBetween(place, node().position) / speed; }

  Tween MoveToMap(Vec place) {  // on one of three curves
    constexpr Ease eases[][2] = {
        {Ease::OutBack, Ease::OutBack}, {Ease::OutBack, Ease::InOutCirc}, {Ease::InOutCirc, Ease::OutBack}};
    // Different easings for x and y bend the way. Both take the same time, so waiting for the last
    // tween waits for the whole move. At 2000 units a second, two cells or 256 units take 0.128
    // seconds, times 2.5 makes 0.32.
    const auto [across, down] = eases[Random::between(0, 2)];
    const double time = TimeTo(place) * 2.5;
    tween(node(), time).scaleTo(1);
    tween(node(), time).xTo(place.x).ease(across);
    return tween(node(), time).yTo(place.y).ease(down);
  }
  Routine SetMoveTarget(Vec place, Handler<> takesOff, Handler<> arrived) {
    co_await node().anim().play("xuli");
    node().anim().playThenLoop("fei", "daiji");
    takesOff();
    co_await tween(node(), TimeTo(place)).moveTo(place).ease(Ease::Linear);
    arrived();
  }
  void BeHit() {
    if (node().anim().current() == "xuli") return;  // it is about to fly itself
    node().anim().playThenLoop("pengzhuang", "daiji");
  }
};
COMPONENT(SwallowT37L2)

struct GamePrimaryT37L2 : ZupGameBasePanel {
  Ref<GridCursor> Map;
  Ref<GameGuide> guide;
  Ref<Node> Prefabs, SwallowGroup, InitPos, Stay, Fly, Remove, Lonely, levelLabel;
  Ref<Text> remainSwallowText;
  FIELDS(ZupGameBasePanel, Map, guide, Prefabs, SwallowGroup, InitPos, Stay, Fly, Remove, Lonely, levelLabel,
         remainSwallowText)

  static constexpr Grid grid = SwallowBoard::grid;
  // Read at gameIndex + 1, from -1 for the guide up to 9. The guide's board is fixed, so of its
  // row just remainSwallowCount matters.
  static constexpr struct {
    int swallowTypeCount, startSwallowCount, remainSwallowCount;
  } levels[] = {{2, 2, 4},  {2, 2, 4},  {2, 3, 6},  {2, 3, 6},   {3, 4, 8},  {3, 5, 9},
                {4, 6, 10}, {4, 7, 12}, {5, 8, 14}, {6, 10, 16}, {7, 12, 18}};  // the guide's first

  SwallowBoard board;
  // Swallows that are gone keep their entry until Deal clears the map. Ids are not used twice on
  // one board, so none is mistaken for another.
  std::map<int, Ref<SwallowT37L2>> swallows;  // by their ids on the board
  Ref<SwallowT37L2> nextSwallow;
  Cell preCreateDir = Cell::left;  // of the waiting swallow
  int remainSwallowCount = 0;

  GamePrimaryT37L2() {
    gameType = GamePrimaryType::PassLevel;
    maxGameIndex = 9;
    pace.next = pace.again = 2.5;
    tipMaxTime = HUGE_VAL;
    ConstReplayQuestionTime = 30;
    stroke = {{-450, 40}, {-350, 20}};
  }

  Routine GameStart() override {
    rounds->setActive(false);
    Map->Set(grid.columns, grid.rows);
    Map->takesWay = [this](Cell) { return IsGuiding; };
    Map->pressed = [this](Cell cell) { OnBtnClick(cell); };
    const auto skip = [this] {  // the board that is being played becomes the first level
      gameIndex = 0;
      ShowLevel();
    };
    if (guide->InitGuide(*this, true, skip)) gameIndex = -1;
    else Say(introduction());
    co_return;
  }

  // Deal must come before CreateNextSwallow, which takes its colour from the board and counts the
  // remaining number down. Act then lasts until JudgeGameOver decides, and isPass tells how.
  Routine RefreshGame() override {
    Deal();
    CreateNextSwallow();
    ShowLevel();
    if (!IsGuiding) Map->takesWay = {};
    // In the guide the swallow goes to {2, 0}, flies down to {2, 1} and leaves together with its
    // colour at {2, 2}. The one at {1, 2} then has a free way to the right, and the board is
    // empty.
    Map->MoveTo({2, IsGuiding ? 0 : 2});
    if (IsGuiding) {
      guide->PlayGuideSound("T37L2Guide0");
      const GameGuideConfig step = {.guideTips = "点击屏幕移动燕子到指定位置,让同颜色燕子消除", .isShowFinger = true};
      guide->SetGuideButton(Map->node("cursor"), withHoles(step, Map->node("cursor"), node("guidedPair"), InitPos));
    }
    co_await seconds(0.5);
    co_await Act();
    chosen = Map->node();  // the mark stands beside it
    if (!isPass) {
      ShowWhoIsLeft();
      co_return Error();
    }
    co_await seconds(1);
    Correct();
  }

  void ShowLevel() { setText(levelLabel->child("Text"), std::to_string(gameIndex + 1) + "/10"); }

  Ref<SwallowT37L2> CreateSwallow(Ref<Node> parent, Cell direct, int color) {
    Node& made = Prefabs->nth(color).clone(parent);
    made.setActive(true);
    made.get<SwallowT37L2>().Face(direct);
    return made.get<SwallowT37L2>();
  }

  void Deal() {
    const auto& level = levels[gameIndex + 1];
    SwallowGroup->destroyChildren();
    InitPos->destroyChildren();
    swallows.clear();
    remainSwallowCount = level.remainSwallowCount + 1;  // the first waiting one takes that back
    board = gameIndex < 0 ? SwallowBoard::GenerateGuideMap()
                          : SwallowBoard::GenerateInitMap(level.startSwallowCount, level.swallowTypeCount);
    for (const SwallowBoard::Swallow& one : board.allShowSwallowList) {
      swallows[one.id] = CreateSwallow(SwallowGroup, one.direct, one.color);
      swallows[one.id]->node().position = grid.PlaceOf(one.pos);
    }
  }

  // It has the colour of one on the board other than the latest, and faces otherwise than the one before it.
  void CreateNextSwallow() {
    const auto& all = board.allShowSwallowList;
    // With two on the board, between(0, 0) still has one to choose; with fewer there would be none
    // besides the latest.
    if (all.size() < 2) return;
    std::vector<Cell> ways = {Cell::left, Cell::up, Cell::down, Cell::right};
    Random::mix(ways);
    // The comparison serves as index 0 or 1: after left, a mix that begins with left and up gives
    // up. The four ways differ, so the second cannot be the old one.
    preCreateDir = gameIndex < 0 ? Cell::down : ways[ways[0] == preCreateDir];
    const int model = gameIndex < 0 ? 0 : Random::between(0, int(all.size()) - 2);
    nextSwallow = CreateSwallow(InitPos, preCreateDir, all[size_t(model)].color);
    nextSwallow->node("heading").setActive(true);
    // A level with 4 shows 4 at the start and 0 once the fourth has been placed; the swallow made
    // at 0 is not played any more.
    remainSwallowText->text = std::to_string(--remainSwallowCount);
  }

  // ---- a turn ----

  Routine OnBtnClick(Cell cell) {
    if (IsGuiding) guide->PassGuide();
    // Control stays open and no swallow is spent.
    if (board.At(cell)) co_return Log::Debug("当前位置已经存在燕子了");
    // Closed before the first wait, so that no second press places a swallow while this turn runs.
    // JudgeGameOver opens it again if the game goes on.
    CloseCtrl();
    // Kept here, and preCreateDir read below, before CreateNextSwallow overwrites both.
    const Ref<SwallowT37L2> placed = nextSwallow;
    const int landed = board.Add(cell, preCreateDir, placed->color);
    swallows[landed] = placed;
    placed->node().moveTo(SwallowGroup);
    co_await placed->MoveToMap(grid.PlaceOf(cell));
    playEffect(*Stay, placed->node().worldPosition());
    // Made before the flights, as these may clear the board and leave no colour to copy.
    CreateNextSwallow();
    co_await seconds(0.2);
    placed->node("heading").setActive(false);
    // `landed` is passed in the first step alone, so a swallow that cannot move is still judged
    // once; after that, a step without movement ends the loop.
    for (SwallowBoard::Step step = board.MoveSwallow(landed); !step.flights.empty(); step = board.MoveSwallow()) {
      Perform(step);
      if (board.allShowSwallowList.empty()) break;
      // Cleared swallows have shrunk away 0.8 seconds after the step began, so such a step gets
      // more time.
      co_await seconds(step.cleared.empty() ? 0.9 : 1.4);
    }
    JudgeGameOver();
  }

  void Perform(const SwallowBoard::Step& step) {
    for (const SwallowBoard::Flight& flight : step.flights) StartFlight(flight);
    for (const int id : step.cleared) {
      const Ref<Node> gone = swallows[id]->node();
      tween(gone, 0.1).delay(0.7).scaleTo(0.1f).then([=, this] {
        playEffect(*Remove, gone->worldPosition());
        gone->destroy();
      });
    }
    if (!step.cleared.empty()) after(0.1, [this] { Say("T37L2Clear"); });
  }

  void StartFlight(const SwallowBoard::Flight& flight) {
    const bool leaves = flight.hits == SwallowBoard::nobody;
    const Ref<SwallowT37L2> swallow = swallows[flight.id], hit = leaves ? Ref<SwallowT37L2>() : swallows[flight.hits];
    // One that does not move has a neighbour right ahead, as leaving the board counts as moving,
    // so `hit` is set here.
    if (!flight.moves) return hit->BeHit();
    const auto takesOff = [=, this] {
      playEffect(*Fly, swallow->node().worldPosition()).rotation = swallow->node().rotation;
      Say("T37L2Fly");
    };
    swallow->SetMoveTarget(grid.PlaceOf(flight.to), takesOff, [=] {
      if (hit) hit->BeHit();
      if (leaves) swallow->node().destroy();
    });
  }

  void ShowWhoIsLeft() {  // they look round for a friend
    for (const Ref<Node>& swallow : childrenOf(*SwallowGroup)) {
      const Ref<Node> thought = Lonely->clone(SwallowGroup);
      // Lonely's own position serves as the offset from the swallow.
      thought->position = swallow->position + Lonely->position;
      thought->setActive(true);
      tween(swallow, 0.2).turnBy({0, 0, 25}).yoyo(6);
    }
  }

  void JudgeGameOver() {
    // Asked first, so that the last swallow still wins when it empties the board and none remain.
    if (board.allShowSwallowList.empty()) return Decide(true);
    if (remainSwallowCount == 0 || board.IsFillMap()) return Decide(false);
    OpenCtrl();
  }
};
COMPONENT(GamePrimaryT37L2)

}  // namespace app
