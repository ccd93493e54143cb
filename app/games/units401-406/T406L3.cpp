// Sliding pictures against the clock. A swipe anywhere or an arrow key slides one piece; a tap does nothing.
#include "app/games/common/Countdown.h"
#include "app/games/units13-18/SlidingPicture.h"
#include "app/games/units13-18/TimeOver.h"
#include "app/gameshell/OtherEx.h"

namespace app {

// Each layer picks a panel and the next picture, starts the clock and jumbles the pieces; a solved
// picture or the end of the time leads to ShowOutcome.
struct GamePrimaryT406L3 : SlidingPicture {
  Ref<Countdown> clock;
  Ref<Node> swipeArea, GameTimeOver;
  FIELDS(SlidingPicture, clock, swipeArea, GameTimeOver)

  std::vector<int> sortList;  // the order in which the pictures come
  // Stepped before use: the first layer shows sortList[1], and sortList[0] comes last in the
  // round.
  size_t showIndex = 0;

  void start() override {
    swipes = true;
    SlidingPicture::start();
    sortList = Random::distinct(int(textureList.size()), 0, int(textureList.size()) - 1);
    OtherEx::Add<SlideContent>(swipeArea)->endSlide = [this](Vec way) { MobileKeyCtl(way); };
    board->swiped = [this](Cell, Cell) { MobileKeyCtl(Input::pointer().place - Input::pointer().began); };
  }

  Routine StartGame(int layer) override {
    GameTimeOver->setActive(false);
    // 600 seconds on layer 1, 30 fewer on each later one.
    clock->Start(630 - 30 * layer, [this] { Decide(false); });
    showIndex = (showIndex + 1) % sortList.size();
    LayOut(panels[std::min(layer, 3) - 1], size_t(sortList[showIndex]));
    SimulateUserOperate(200);
    ShowShuffled(0);
    co_await seconds(2);
  }

  void SimulateUserOperate(int loopCount) {
    puzzle.Slide(Cell::down);
    puzzle.Slide(Cell::right);
    // Runs past loopCount while the picture is solved, so no layer opens finished.
    for (int made = 2; made < loopCount || puzzle.IsSolved(); ++made) puzzle.Slide(Cell::ways[Random::between(0, 3)]);
  }

  void MobileKeyCtl(Vec way) {
    constexpr float shortest = 30;
    // A way of 30 or less counts as a tap. (40, -10) slides right; equal parts go up or down.
    if (std::max(std::abs(way.x), std::abs(way.y)) <= shortest) return;
    if (std::abs(way.x) > std::abs(way.y)) MoveCard(way.x > 0 ? Cell::right : Cell::left);
    else MoveCard(way.y > 0 ? Cell::up : Cell::down);
  }

  void Began() override { CloseCtrl(); }
  void Arrived() override {
    // A slide may end after the layer was decided; control then stays closed.
    if (IsPlaying()) OpenCtrl();
  }

  Routine ShowOutcome(bool isPassed) override {
    clock->Stop();
    if (isPassed) LastCardItemReturn();
    else co_await showTimeOver(*this);
    co_await seconds(1);
    co_await Conclude(isPassed);
  }
};
COMPONENT(GamePrimaryT406L3)

}  // namespace app
