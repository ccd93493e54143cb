#include "app/games/common/Board_test.h"

namespace app {
namespace {

std::vector<Ref<Node>> awaitCards(Child& child) {
  child.waitForControl();
  child.wait(0.6);
  return Child::shown(child.node("cards"));
}
void pickCard(Child& child, const Node& card) {
  GridCursor& board = child.node("board").get<GridCursor>();
  pressCell(child, board, board.grid.CellAt(card.position));
}
Node& twinOf(const Node& card) {
  for (Node* other : card.parent()->children())
    if (other != &card && Child::picture(*other) == Child::picture(card)) return *other;
  throw std::runtime_error("a card has no twin");
}

}  // namespace

PLAYER(T18L2, .misses = false, .loses = false) {
  const Ref<Node> card = awaitCards(child).front();
  pickCard(child, *card);
  pickCard(child, twinOf(*card));
  child.wait(0.2);
}

TEST(T18L2, TheTwinBlinksAfterTenSecondsAndAWrongPairCostsNothing) {
  GamePlayer play("T18L2");
  Child child(play);
  const std::vector<Ref<Node>> cards = awaitCards(child);
  Node& twin = twinOf(*cards[0]);
  pickCard(child, *cards[0]);
  play.run(10.2);
  EXPECT_LT(twin.pose.alpha, 1);
  pickCard(child, *cards[cards[1] == twin ? 2 : 1]);
  EXPECT_EQ(awaitCards(child).size(), 18u);
  EXPECT_EQ(twin.pose.alpha, 1);
  EXPECT_FALSE(play.see("CardActive"));
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T18L2, WhoTapsOnAtACardKeepsItPicked) {
  GamePlayer play("T18L2");
  Child child(play);
  const Ref<Node> card = awaitCards(child).front();
  for (const auto& [pause, isPicked] : {std::pair(0.1, true), {0.1, true}, {1., true}, {0., false}}) {
    play.tap(*card);
    EXPECT_EQ(bool(play.see("CardActive")), isPicked);
    play.run(pause);
  }
}

TEST(T18L2, KeysWhileTheBeamRunsDoNotLeaveTheGame) {
  GamePlayer play("T18L2");
  Child child(play);
  child.byRemote = true;
  child.answer(true);
  for (const Key key : {Key::Up, Key::Left, Key::Enter}) play.press(key);
  play.run(1.5);
  EXPECT_FALSE(play.game->GetPause());
  EXPECT_EQ(Child::shown(child.node("cards")).size(), 16u);
}

}  // namespace app
