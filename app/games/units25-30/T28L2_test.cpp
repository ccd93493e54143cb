/*
 * Plays the customer: finds the wished product by its picture, pays its price in notes and presses
 * its button. The tests check the limit of 300, notes that overlap in flight, and a product bought
 * by mistake.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

int wantedProduct(Child& child) {
  int product = 1;
  // Ends because the wish is always one of the goods on show.
  while (Child::picture(child.node("shangping" + std::to_string(product))) !=
         Child::picture(child.node("wuping_spine")))
    ++product;
  return product;
}

void putIn(Child& child, int yuan) {
  child.choices();
  Node& note = child.node("notes/" + std::to_string(yuan));
  // A remote can only press a note; a hand drags it to the slot.
  if (child.byRemote) return child.press(note);
  child.carry(note, child.node("ruchaoKou"));
}

void buy(Child& child, int product) {
  int owed = std::stoi(Child::text(child.node("costLabel" + std::to_string(product))));
  // The leading 0 lets an empty display count as nothing, and 015 still reads as 15. Money already
  // in the machine is not paid twice.
  owed -= std::stoi("0" + Child::text(child.node("insertValueLabel")));
  // Largest notes first: 67 goes in as 50, 10, 5, 1 and 1.
  for (const int yuan : {100, 50, 10, 5, 1})
    for (; owed >= yuan; owed -= yuan) putIn(child, yuan);
  child.choices();
  child.press(child.node("ok" + std::to_string(product)));
}

}  // namespace

PLAYER(T28L2, .handTakes = "1") {
  child.choices();
  if (child.rightly()) buy(child, wantedProduct(child));
  else child.press(child.node("ok1"));
}

TEST(T28L2, TakesThreeHundredAtMostAndNoNoteBesideItsSlot) {
  GamePlayer play("T28L2");
  Child child(play);
  child.choices();
  // Dropped on a button, the note must not count, or the sum below would pass 300.
  child.carry(child.node("notes/50"), child.node("ok3"));
  for (int note = 0; note < 3; ++note) putIn(child, 100);
  child.choices();
  EXPECT_EQ(Child::text(child.node("insertValueLabel")), "300");
  EXPECT_EQ(play.game->errorCount, 0);
  putIn(child, 1);
  child.choices();
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(Child::text(child.node("insertValueLabel")), "");
}

TEST(T28L2, ANoteThatIsTappedFliesInAsOneThatIsDragged) {
  GamePlayer play("T28L2");
  Child child(play);
  child.choices();
  child.press(child.node("notes/5"));
  // Shorter than the first note's flight, so the second is dragged in while that one is still on
  // its way.
  child.wait(0.1);
  putIn(child, 10);
  child.choices();
  EXPECT_EQ(Child::text(child.node("insertValueLabel")), "15");
}

TEST(T28L2, AQuickChildPaysWithThreeEqualNotes) {
  GamePlayer play("T28L2");
  Child child(play);
  child.choices();
  for (int note = 0; note < 3; ++note) {
    play.tap(child.node("notes/1"));
    play.run(0.2);
  }
  // At full length three flights of 0.5 + 0.5 seconds would take 3, but only 0.6 + 1.8 = 2.4 pass
  // here. The notes must speed up while others wait.
  play.run(1.8);
  EXPECT_EQ(Child::text(child.node("insertValueLabel")), "3");
}

TEST(T28L2, HandsOutAnotherProductThatWasPaidForButCountsAMiss) {
  GamePlayer play("T28L2");
  Child child(play);
  child.choices();
  const int wanted = wantedProduct(child);
  // The next product along, with 6 leading back to 1. Its price differs from that of the wish.
  buy(child, wanted % 6 + 1);
  play.run(1.2);
  EXPECT_EQ(child.node("outputCommodity").position.y, -254);
  EXPECT_EQ(play.game->errorCount, 1);
  child.choices();
  // The miss leaves the round's wish as it was.
  EXPECT_EQ(wantedProduct(child), wanted);
}

}  // namespace app
