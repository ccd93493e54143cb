// A boar crosses a pond on stepping stones, and the child repeats its way jump by jump. Any other stone sinks.
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/ActionGame.h"
#include "engine/lists.h"

namespace app {

// The boar jumps a route drawn for the layer, then the child's jumps consume that same route from
// the front. OnMoveGame judges each landing, and Decide leads to Finish or Fall. StartGame raises
// new stones each round, since both endings may sink the old ones.
struct GamePrimaryT17L4 : ActionGame {
  static constexpr Grid ponds[] = {{3, 3, 170}, {4, 3, 160}, {4, 4, 130}};
  // Right, down and left, from the near bank at the upper left to the last stone; three for each layer.
  static constexpr std::string_view routes[3][3] = {
      {"RRDDR", "RDRRD", "RRDRD"}, {"RRRDLDRR", "RRDLDRRR", "RDRRDR"}, {"RRRDLDRRD", "RRDLDRRDR", "RDRRDLDRR"}};
  // One column left of the first stone, so the R that opens each route lands on cell {0, 0}.
  static constexpr Cell nearBank = {-1, 0};
  static constexpr float bank = 480, offStage = 900;
  static constexpr double jumpTime = 0.75;

  Ref<GridCursor> board;
  Ref<Node> stones, shijie, yezhu, guozai, caidai, splash;
  FIELDS(ActionGame, board, stones, shijie, yezhu, guozai, caidai, splash)

  Nodes laid;                 // in reading order
  // A view into the constant routes: dropping its first letter shortens the view and leaves the
  // route whole.
  std::string_view inputIDs;  // the jumps that are still to be repeated
  Cell standing, left;        // and where the latest jump began

  GamePrimaryT17L4() {
    isGameStart = true;
    introduces = false;
    slowestTempo = 1;
    // Covers Finish, which takes 0.75 + 1 + 1.5 + 1 = 4.25 seconds; the two should change
    // together.
    lastOutcome = 4.3;
    showsHow = false;  // the boar does
  }

  // Any letter but R and D counts as left, so a route must not hold others.
  static Cell WayOf(char jump) { return jump == 'R' ? Cell::right : jump == 'D' ? Cell::down : Cell::left; }
  Cell LastStone() const { return {board->grid.columns - 1, board->grid.rows - 1}; }
  Vec PlaceOf(Cell cell) const { return board->grid.PlaceOf(cell); }
  Vec FarBank() const { return {bank, PlaceOf(LastStone()).y}; }

  Routine Prologue() override {
    StartLoop("T17L4ShuichiPaopaoSheng");
    board->pressed = [this](Cell cell) {
      if (!ByRemote()) OnMoveGame(cell);  // the remote jumps with its arrows, not with OK
    };
    board->node("focus").alpha = 0;  // the arrow keys move no ring here
    board->takesWay = [this](Cell way) {
      OnMoveGame(standing + way);
      return true;
    };
    co_return;
  }

  // ---- before the child's turn ----

  Routine StartGame(int layer) override {
    RaiseStones(ponds[layer - 1]);
    guozai->setActive(false);
    Show("看好野猪踩了哪些石头！");
    co_await at(1);
    WalkIn(yezhu);
    co_await at(4);
    Say(introduction());
    inputIDs = routes[layer - 1][Random::between(0, 2)];
    co_await Demonstrate();
    // Must be set before DoGameProgress, which looks for the glowing stones and the right one from
    // here.
    standing = nearBank;
    Ask("照着野猪的路线，一块一块跳过去！");
    AskFromMemory();
    co_await tween(yezhu, 0.6).xTo(offStage).ease(Ease::InQuad);
    yezhu->setActive(false);
    co_await WalkIn(guozai);
    DoGameProgress(true);
  }

  void RaiseStones(const Grid& grid) {
    board->Set(grid.columns, grid.rows, grid.size);
    for (const Ref<Node>& stone : laid) stone->destroy();
    laid.clear();
    Say("T17L4ShikuaiFuchuShui");
    for (const Cell cell : grid.Cells()) {
      Node& stone = shijie->clone(stones);
      stone.setActive(true);
      stone.position = PlaceOf(cell);
      stone.scale = {};
      // The stone is cloned from a model of its own size, so it is scaled to the cell: smaller
      // cells in a larger pond give smaller stones.
      tween(stone, 1).scaleTo(grid.size / shijie->size.x).ease(Ease::OutBack);
      laid.push_back(stone);
    }
  }

  Tween WalkIn(Ref<Node> who) {
    who->position = {-offStage, PlaceOf(nearBank).y};
    // Undoes the mirroring of a jump to the left and the shrinking in Fall, so that the walker
    // comes in whole and facing right.
    who->scale = {1, 1, 1};
    who->setActive(true);
    Say("T17L4HuliZoulu");
    return tween(who, 1).xTo(-bank);
  }

  Tween Jump(Ref<Node> who, Vec to) {
    Say(who == yezhu ? "T17L4YezhuguaiTiao" : "T17L4HuliTiao");
    who->anim().play("tiao");
    // A jump straight down leaves the x unchanged and keeps the way the jumper faces.
    if (to.x != who->position.x) who->scale.x = to.x < who->position.x ? -1 : 1;
    return tween(who, jumpTime).moveTo(to).ease(Ease::InOutSine);
  }

  Routine Demonstrate() {
    constexpr double rest = 0.35;
    Cell cell = nearBank;
    for (const char jump : inputIDs) {
      cell = cell + WayOf(jump);
      co_await Jump(yezhu, PlaceOf(cell));
      laid[board->grid.IndexOf(cell)]->anim().play("hint");
      co_await seconds(rest);
    }
    // The routes end on the last stone, and the jump to the bank is added here, as Finish adds it
    // for the child.
    co_await Jump(yezhu, FarBank());
  }

  // ---- its jumps ----

  bool IsNear(Cell cell) const { return board->grid.Holds(cell) && isAmong(Cell::ways, cell - standing); }

  void DoGameProgress(bool glows) {
    for (const Cell cell : board->grid.Cells())
      laid[board->grid.IndexOf(cell)]->child("faguang").setActive(glows && IsNear(cell));
    // The stone for the hint. It needs a jump left in the route, which holds because the last
    // stone ends the round before this is called again.
    if (glows) right = laid[board->grid.IndexOf(standing + WayOf(inputIDs.front()))];
  }

  void PlaySoundCannotMove() const {
    Log::Debug("播放语音:不能行走");
    Say("T17L4AO");
  }

  Routine OnMoveGame(Cell stone) {
    // Off the pond or more than one step away: this costs nothing, and the controls stay open for
    // another try.
    if (!IsNear(stone)) co_return PlaySoundCannotMove();
    // Closed until the landing is judged, so that a second press cannot start a jump from a stone
    // already left.
    CloseCtrl();
    DoGameProgress(false);
    co_await Jump(guozai, PlaceOf(stone));
    const Cell way = stone - standing;
    left = std::exchange(standing, stone);
    // Asked before the way is compared. In all nine routes only the last jump starts beside this
    // stone, so it cannot be reached early; a new route must keep to that.
    if (stone == LastStone()) co_return Decide(true);
    if (way != WayOf(inputIDs.front())) co_return Decide(false);
    inputIDs.remove_prefix(1);
    SoundMgr::Instance()->PlayEffectCurrect();
    DoGameProgress(true);
    OpenCtrl();
  }

  // The stone from which the child jumped lights up, and those that were still to come.
  Routine ShowWhatWasRight() override {
    Cell cell = left;
    LightUp(cell);
    // The wrong jump was not taken off, so the rest still starts at the stone that was left. If
    // RRDDR goes wrong on the third jump, DDR remains from {1, 0}, and {1, 1}, {1, 2} and {2, 2}
    // light up too.
    for (const char jump : inputIDs) LightUp(cell = cell + WayOf(jump));
    co_return;
  }

  void LightUp(Cell cell) {
    if (board->grid.Holds(cell)) laid[board->grid.IndexOf(cell)]->child("faguang").setActive(true);
  }

  Routine ShowOutcome(bool isPassed) override { return isPassed ? Finish() : Fall(); }

  Routine Finish() {
    co_await Jump(guozai, FarBank());
    Staging::restart(*caidai);
    Say("T17L4GuozaiHuanhu");
    co_await seconds(1);
    chosen = guozai;
    Verdict(true);
    tween(guozai, 1).delay(0.75).xTo(offStage);
    co_await seconds(1.5);
    if (currentRound < lastRound()) DoGameFadeOut();
    co_await seconds(1);
  }

  Routine Fall() {
    // By now this is the wrong stone, since OnMoveGame moved it on before deciding.
    chosen = laid[board->grid.IndexOf(standing)];
    EndQuestion();
    Say("T17L4HuliDiaoxiaShui");
    Verdict(false);
    splash->position = guozai->position;
    splash->setActive(true);
    tween(chosen, 0.6).scaleTo(0);
    tween(guozai, 0.6).scaleTo(0).ease(Ease::InBack);
    co_await seconds(1);
    DoGameFadeOut();
    co_await seconds(2);
    // Hidden again so that the next fall can show it anew.
    splash->setActive(false);
  }

  void DoGameFadeOut() {
    Say("T17L4ShikuaiLuoshui");
    for (const Ref<Node>& stone : laid) tween(stone, 0.8).scaleTo(0).ease(Ease::InQuad);
  }
};
COMPONENT(GamePrimaryT17L4)

}  // namespace app
