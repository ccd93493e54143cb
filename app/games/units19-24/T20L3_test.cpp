/*
 * Plays the pairs lesson with a memory that grows as cards are turned. With a card face up the
 * child looks for its known twin; otherwise it starts a known pair, and failing both it turns an
 * unseen card. The tests cover repeated presses, the total of pairs and a press during the speech.
 */
#include "app/gameshell/Child.h"

namespace app {

// It remembers each diamond that it has seen, and turns a card that it does not know when it knows no pair.
PLAYER(T20L3, .misses = false, .loses = false) {
  auto& seen = child.memory<std::map<Ref<Node>, std::string>>();
  const Child::Nodes cards = child.choices();
  const auto twinOf = [&](const Ref<Node>& card) {
    return std::ranges::find_if(cards, [&](const Ref<Node>& other) {
      // Both cards must have been seen before their pictures are looked up, so the lookup cannot
      // add empty entries.
      return other != card && seen.contains(card) && seen.contains(other) && seen[other] == seen[card];
    });
  };
  const auto turned = std::ranges::find_if(cards, [](const Ref<Node>& card) { return card->child("face").active(); });
  auto next = turned != cards.end()
                  ? twinOf(*turned)
                  : std::ranges::find_if(cards, [&](const Ref<Node>& card) { return twinOf(card) != cards.end(); });
  if (next == cards.end())
    next = std::ranges::find_if(cards, [&](const Ref<Node>& card) { return !seen.contains(card); });
  ASSERT_NE(next, cards.end());
  const Ref<Node> card = *next;
  child.press(*card);
  child.wait(0.5);
  // A turn takes 0.4 s, so the face should be up after the wait; a card that did not turn is not
  // remembered.
  if (card->child("face").active()) seen[card] = Child::picture(*card);
}

TEST(T20L3, ACardIsNoPairWithItselfAndFifteenPairsEndTheLesson) {
  GamePlayer play("T20L3");
  Child child(play);
  child.answer(true);
  // With nothing remembered the child has turned the front card, so this presses the same one
  // again.
  child.press(*child.choices().front());
  child.wait(2);
  EXPECT_EQ(play.game->currectCount, 0);
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 15);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T20L3, ACardTurnsWhileTheVoiceStillSpeaks) {
  GamePlayer play("T20L3");
  ASSERT_TRUE(play.until(15, [&] { return bool(play.see("kapai8")); }));
  Node& card = *play.see("kapai1");
  play.tapAt(Player::placeOf(card));
  play.run(1);
  EXPECT_TRUE(card.child("face").active());
}

}  // namespace app
