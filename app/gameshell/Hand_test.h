// Does the hand that shows the gesture help? A child does what it does, so on a board that is dealt by chance a game's
// test says what helps there, and twenty boards are asked:
//
//   TEST(T17L2, TheHandTurnsATileOfTheRoad) {
//     expectHandHelps("T17L2", [](Child& child, const HandMove& move) {
//       GridCursor& board = child.node("board").get<GridCursor>();
//       return turnsToTheRoad(child).at(board.grid.CellAt(move.on(board.node()))) > 0;
//     });
//   }
//
// The game aims the hand in AimHand() (app/gameshell/LessonGame.h).
#pragma once
#include "app/gameshell/Child.h"
#include "app/gameshell/HelpingHand.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/Placing.h"
#include "engine/screen.h"

namespace app {

// Watches the hand, and does with a finger what it shows.
class Copycat {
 public:
  explicit Copycat(GamePlayer& play) : play(play), hand(play.game->node().find("Finger")) {
    play.run(0.1);  // the scene sets out with a hand that shows nothing
  }

  bool waitForHand(double atMost) {
    return hand && play.until(atMost, [&] { return play.over() || isShown(); }) && isShown();
  }
  void watch(const std::function<void(bool isDown)>& eachFrame) {
    constexpr int mostFrames = 1200;
    for (int frame = 0; isShown() && frame < mostFrames; ++frame) {
      eachFrame(hand->get<HelpingHand>().isPressing());
      play.frame();
    }
  }
  void watchAndDoTheSame() {
    bool wasDown = false;
    watch([&](bool isDown) {
      if (isDown || wasDown) Input::finger(0, isDown, tip());
      wasDown = isDown;
    });
    if (wasDown) Input::finger(0, false, tip());
    play.frame();
  }
  void doAsItPoints() {  // and again, if it still does
    constexpr int mostTaps = 3;
    for (int taps = 0; taps == 0 || (taps < mostTaps && isShown()); ++taps) {
      play.tapAt(tip());
      play.run(0.5);
    }
  }
  Vec tip() const { return inCanvas(turnedBy(fromFingertip, hand->rotation.z) * -1); }
  Vec finger() const {  // what a child sees pointing
    return inCanvas(turnedBy(fromFingertip, hand->rotation.z) * -0.5f);
  }
  Vec middle() const { return inCanvas({}); }
  float angle() const { return hand->rotation.z; }
  bool isWhole() const {
    constexpr float half = 48;
    const Vec off = inCanvas({}), edge = Screen::size() * 0.5f;
    return std::abs(off.x) + half <= edge.x && std::abs(off.y) + half <= edge.y;
  }

 private:
  bool isShown() const { return hand->active() && hand->alpha > 0; }
  Vec inCanvas(Vec fromMiddle) const {
    const Frame& scene = play.game->node().frame();
    return scene.out(scene.in(hand->worldPosition()) + fromMiddle) * World::unit;
  }
  GamePlayer& play;
  Ref<Node> hand;
};

struct HandMove {       // a press, or a drag from its first place to its last
  Vec from, to;         // in canvas units from the middle of the screen
  std::string pressed;  // the name of what can be touched at `from`, such as a key

  static Vec seenFrom(const Node& node, Vec place) { return node.frame().in(place * (1 / World::unit)); }
  Vec on(const Node& node) const { return seenFrom(node, from); }  // in that node's units, from its middle
  Vec endOn(const Node& node) const { return seenFrom(node, to); }
};

// Asks for each move of the hand before the first answer, as it lets go, on twenty boards.
inline void expectHandHelps(const std::string& game, const std::function<bool(Child&, const HandMove&)>& helps,
                            GameHow how = {}) {
  constexpr int deals = 20;
  constexpr double longestOpening = 60;  // seconds
  how.listens = true;
  how.remind = false;
  for (int deal = 0; deal < deals; ++deal, ++how.seed) {
    SCOPED_TRACE(game + " dealt with the seed " + std::to_string(how.seed));
    GamePlayer play(game, how);
    Child child(play);
    Copycat copycat(play);
    ASSERT_TRUE(copycat.waitForHand(longestOpening)) << "the hand does not come";
    int moves = 0;
    std::optional<HandMove> move;
    const auto judge = [&] {
      ++moves;
      EXPECT_TRUE(helps(child, *move)) << "no help: the hand's move " << moves << " from " << move->from.x << " "
                                       << move->from.y << " on '" << move->pressed << "'";
    };
    copycat.watch([&](bool isDown) {
      if (isDown && !move) {
        const Node* touched = Input::hit(copycat.tip());
        while (touched && !touched->has<Touch>()) touched = touched->parent();
        move = {copycat.tip(), copycat.tip(), touched ? touched->name() : ""};
      } else if (isDown) {
        move->to = copycat.tip();
      } else if (move) {
        judge();
        move.reset();
      }
    });
    EXPECT_GT(moves, 0) << "the hand presses nothing";
    if (testing::Test::HasFailure()) return;
  }
}

}  // namespace app
