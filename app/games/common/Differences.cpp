/*
 * Pairs spots and twins by their place among the children, and keeps the differing ones in unfound
 * until Find takes them out. Set first gives every spot its plain look, then the odd look to those
 * listed, and hands the spots to the game as choices. Show treats a spot and its twin alike, so
 * both pictures stay in step.
 */
#include "app/games/common/Differences.h"

#include "engine/lists.h"

namespace app {

void Differences::Set(Node& own, Ref<Node> other, const std::vector<int>& differing) {
  spots = childrenOf(own);
  twins.clear();
  if (other) twins = childrenOf(*other);
  for (const Ref<Node>& spot : spots) {
    Show(spot, false, false);
    if (const Ref<Node> twin = TwinOf(spot); twin && !twin->has<Touch>()) game().AlsoChooses(twin, spot);
  }
  unfound.clear();
  for (const int index : differing) {
    unfound.push_back(spots.at(size_t(index)));
    Show(unfound.back(), true, false);
  }
  total = unfound.size();
  ShowTally();
  game().SetChoices(spots);
  game().choices.keepsOrder = true;  // a quick child presses the next one while this one is marked
}

bool Differences::Find(Ref<Node> spot) {
  // False for a plain spot, and for one that was found before.
  if (!std::erase(unfound, spot)) return false;
  Show(spot, !mends, true);
  ShowTally();
  return true;
}

void Differences::Show(Ref<Node> spot, bool isOdd, bool isFound) {
  for (const Ref<Node>& side : {spot, TwinOf(spot)}) {
    if (!side) continue;
    const Ref<Node> odd = side->find("odd"), plain = side->find("plain"), found = side->find("found");
    if (odd) odd->setActive(isOdd);
    // A side without an odd look keeps its plain one, or it would show nothing.
    if (odd && plain) plain->setActive(!isOdd);
    if (found) found->setActive(isFound);
    side->interactable = !isFound;
  }
}

void Differences::ShowTally() {
  if (tally) setText(*tally, std::to_string(total - left()) + "/" + std::to_string(total));
}

Ref<Node> Differences::TwinOf(Ref<Node> spot) const {
  // Without twins, or with fewer of them than spots, the Ref is empty.
  const size_t index = size_t(indexIn(spots, spot));
  return index < twins.size() ? twins[index] : Ref<Node>();
}

COMPONENT(Differences)

}  // namespace app
