/*
 * Keeps a list of copies, each with its source and its worth, and beside it the sum of what was
 * laid. Lay and Show add to the list, TakeBack and Collect take from it, and Arrange then works
 * out the places of those that remain. A copy with worth 0 is a hint: it never changes the sum,
 * and Lay puts the real one in its place.
 */
#include "app/games/common/Till.h"

#include <algorithm>

namespace app {

static constexpr double flightTime = 0.4;  // seconds
static constexpr float laidScale = 0.48f;
static constexpr Vec cell = {98, 54};  // what one takes up on the tray

// A single digit gets a zero before it: 1205 gives "12.05", not "12.5".
std::string Till::Written(int fen) {
  const std::string part = std::to_string(fen % yuan);
  return std::to_string(fen / yuan) + (part.size() == 1 ? ".0" : ".") + part;
}

// One hint at most gives way at each call, so a coin that is hinted twice must be laid twice.
void Till::Lay(Node& money) {
  const Laid added = {CopyOf(money), money, money.get<Money>().fen};
  const auto shown =
      std::ranges::find_if(laid, [&](const Laid& one) { return one.fen == 0 && one.source == added.source; });
  if (shown == laid.end()) {
    laid.push_back(added);
  } else {  // it takes the place of the one that showed
    shown->copy->destroy();
    *shown = added;
  }
  Arrange();
  SetSum(sum + added.fen);
}
Ref<Node> Till::CopyOf(Node& money) {
  Node& copy = money.child("picture").clone(node());
  copy.setWorldPosition(money.worldPosition());
  return copy;
}

// Hints leave the sum alone, so it is `due` that shrinks here. For 70 with a 50 and a 10 it lays
// 50, 10 and 10, the last two from the same source. It ends when nothing is due or nothing fits.
void Till::Show(int due, const std::vector<Ref<Node>>& money) {
  constexpr float faint = 0.35f;
  while (const Ref<Node> next = Next(due, money, {})) {
    due -= next->get<Money>().fen;
    laid.push_back({CopyOf(*next), next, 0});
    laid.back().copy->alpha = faint;
  }
  Arrange();
}

// Things without Money are worth 0 and are passed over, and of two equal ones the first is taken.
Ref<Node> Till::Next(int due, const std::vector<Ref<Node>>& money, Ref<Node> pays) const {
  if (sum == due) return pays;
  Ref<Node> next;
  int largest = 0;
  for (const Ref<Node>& one : money) {
    const int worth = one->has<Money>() ? one->get<Money>().fen : 0;
    if (worth <= largest || sum + worth > due) continue;
    next = one;
    largest = worth;
  }
  return next;
}

// In rows, so that the child can count them, and as large as they fit. On a full tray the next layer lies a little
// aside.
void Till::Arrange() {
  constexpr Vec aside = {5, 5};
  size_t columns = 1, rows = 1;
  float larger = 1;
  // From large to small until one layer holds all. A tray of 420 by 150 holds 2, then 6, then 8;
  // the last factor stays even if that is too few.
  for (const float factor : {1.65f, 1.25f, 1.f}) {
    larger = factor;
    columns = std::max(size_t(node().size.x / (cell.x * factor)), size_t(1));
    rows = std::max(size_t(node().size.y / (cell.y * factor)), size_t(1));
    if (columns * rows >= laid.size()) break;
  }
  for (size_t i = 0; i < laid.size(); ++i) {
    // Centred on the tray, the first row on top: four columns stand at -1.5, -0.5, 0.5 and 1.5
    // cells.
    const Vec place = {float(i % columns) - float(columns - 1) / 2, float(rows - 1) / 2 - float(i / columns % rows)};
    const Vec lies = place * cell * larger + aside * float(i / (columns * rows) % 2);
    // A copy may still be flying to its former place, and two flights would pull at it.
    Tween::stopAll(*laid[i].copy);
    tween(laid[i].copy, flightTime).moveTo(lies).scaleTo(laidScale * larger);
  }
}

void Till::TakeBack() {
  if (laid.empty()) return;
  SendAway(laid.back().copy, *laid.back().source);
  SetSum(sum - laid.back().fen);
  laid.pop_back();
  Arrange();
}

void Till::Clear() {
  while (!laid.empty()) TakeBack();
  // After Collect the list is empty but the sum still stands, so the loop alone would not reset
  // it.
  SetSum(0);
}

void Till::Collect(Node& into) {
  // Hints were not paid, so they go home.
  for (const Laid& one : laid) SendAway(one.copy, one.fen > 0 ? into : *one.source);
  laid.clear();
}

// The copy outlives its entry in the list and is destroyed when it arrives.
void Till::SendAway(Ref<Node> copy, const Node& to) {
  Tween::stopAll(*copy);
  tween(copy, flightTime).worldTo(to.worldPosition()).fadeTo(0).ease(Ease::InQuad).then([copy] { copy->destroy(); });
}

void Till::SetSum(int fen) {
  sum = fen;
  if (display) setText(*display, Written(sum));
}

COMPONENT(Money)
COMPONENT(Till)

}  // namespace app
