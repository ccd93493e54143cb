#include "app/gameshell/Choices.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/OtherEx.h"

namespace app {

static bool isOpen(const Node& choice) { return choice.running() && choice.interactable; }  // not used up

Choices::Choices(LessonGame& game) : Early(game), game(game) {}

void Choices::Set(std::vector<Ref<Node>> things) {
  std::erase(listenedTo, Ref<Node>());
  for (const Ref<Node>& thing : things) {
    if (std::ranges::count(listenedTo, thing) > 0) continue;
    listenedTo.push_back(thing);
    const Ref<Button> known = thing->has<Button>();
    Button& button = known ? *known : thing->add<Button>();
    thing->solid = true;
    button.click.add([this, thing] { Press(thing, true); });
    button.early.add([this, thing] { Press(thing, false); });
    button.leads = [this, thing](Vec way) { return GetNextInputObject(thing, way); };
  }
  choices = std::move(things);
  if (!Has(Input::focus) && !choices.empty()) Input::focus = choices.front();
  SetOpen(game.canChoice);
}

void Choices::Press(Ref<Node> thing, bool isOpen) {
  if (!thing->interactable) return;
  const bool isSame = IsSameAnswer(thing, isOpen);
  pressedAt = Input::pointer().place;
  if (isSame || Input::isSlip(takesRepeats)) return;
  if (isOpen && !Holds()) Take(thing);
  else if (isOpen || !thing->get<Button>().atOnce) Keep({thing});
  else Input::tellUnheard(thing.get(), "this was not its moment");
}
bool Choices::IsSameAnswer(Ref<Node> thing, bool isOpen) const {
  using enum StandingQuestion::Spot;
  const Pointer& press = Input::pointer();
  const StandingQuestion& question = game.Standing();
  const bool isOnlyOne = choices.size() == 1;  // who taps on there is heard at last
  if (takesRepeats || (isOnlyOne && question.isOpenLong())) return false;
  const bool isOneSpot = taken && distanceBetween(press.place, pressedAt) < 2 * Input::slip;
  const bool isRow = isOneSpot || (Holds() && !keepsOrder);  // the first of its taps was meant
  const bool wasShut = !isOpen || (game.WasRight() && question.hasOpenedSince(press));
  const bool wasJustRight = game.WasRight() && question.isJustTaken() && press.calm < PressTime::refusal;
  if (thing == taken || (thing == takenBefore && wasJustRight))
    return question.IsSameAnswer(*thing, Taken, wasJustRight || (wasShut && !question.isRefused()));
  return question.IsSameAnswer(*thing, isRow ? Tapped : Elsewhere);
}
// Some finger is, and may mean something else than it has pressed before.
static bool isPressing() {
  for (int number = 0; number < Input::mostFingers; ++number)
    if (const Pointer* finger = Input::finger(number); finger && Time::realNow - finger->since < PressTime::waitsFor)
      return true;
  return false;
}
void Choices::TakeEarly() {
  if (isPressing()) return;
  const auto [thing, droppedAt] = Early::Take().value_or(EarlyChoice());
  if (!thing || !isOpen(*thing) || !Has(thing)) return;
  if (droppedAt) thing->get<DragContent>().DropAt(*droppedAt);
  else Take(thing);
}
void Choices::Forget() {
  if (taken) takenBefore = std::exchange(taken, {});
}
void Choices::Take(Ref<Node> thing) {
  takenBefore = {};
  taken = thing;
  takenAt = thing->worldPosition();
  game.Choice(thing);
}

void Choices::Watch() {
  for (const Ref<Node>& choice : choices)
    if (choice && !Input::shows(*choice)) hiddenAt[choice.id()] = Time::realNow;
}
double Choices::ShownAt(Ref<Node> on) const {
  const auto choice =
      std::ranges::find_if(choices, [&](const Ref<Node>& choice) { return choice && on && on->isIn(*choice); });
  const bool isShown = choice != choices.end() && on->running();  // else the remote's focus has stayed on what has gone
  const auto hidden = isShown ? hiddenAt.find(choice->id()) : hiddenAt.end();
  return hidden == hiddenAt.end() ? -HUGE_VAL : hidden->second;
}

void Choices::BeginRound() {
  if (Has(Input::focus)) Input::focus = {};
}

void Choices::SetOpen(bool open) {
  for (const Ref<Node>& choice : choices) {
    if (!choice) continue;
    choice->get<Button>().setEnabled(open);
    if (const Ref<DragContent> drag = choice->has<DragContent>()) {
      drag->SetCanDrag(open && choice->interactable);
      drag->earlyDrag = [this, choice] { Keep({choice, Input::pointer().place * (1 / World::unit)}); };
    }
  }
  if (!open || (Has(Input::focus) && isOpen(*Input::focus))) return;
  if (const Ref<Node> next = GetNearestCheckTarget(Input::focus)) Input::focus = focusBefore = next;
}

// ---- the remote ----

// What was taken may have gone elsewhere, and until it can be chosen again the child looks to where it was.
Vec Choices::RingPlace(const Node& thing) const {
  return taken.get() == &thing && !(game.canChoice && isOpen(thing)) ? takenAt : thing.worldPosition();
}

Ref<Node> Choices::GetNextInputObject(Ref<Node> from, Vec direction) const {
  for (float cone = coneFrom; cone <= coneTo; cone += 15) {
    Ref<Node> best;
    float nearest = HUGE_VALF;
    for (const Ref<Node>& choice : choices) {
      if (!choice || choice == from || !isOpen(*choice)) continue;
      const Vec way = choice->worldPosition() - RingPlace(*from);
      const float distance = squaredLength(way);
      if (dot(way, direction) > std::sqrt(distance) * std::cos(cone * degree) + 1e-3f && distance < nearest) {
        best = choice;
        nearest = distance;
      }
    }
    if (best) return best;
  }
  return direction.y > 0 && above && isOpen(*above) ? above : from;
}

// From a choice that is used up the focus moves on to the next one.
Ref<Node> Choices::GetNearestCheckTarget(Ref<Node> from) const {
  const auto distance = [&](const Ref<Node>& choice) {
    if (!choice || !isOpen(*choice)) return HUGE_VALF;
    const Vec way = from ? choice->worldPosition() - RingPlace(*from) : Vec();
    return std::max(std::abs(way.x), std::abs(way.y));
  };
  const auto nearest = std::ranges::min_element(choices, {}, distance);
  return nearest != choices.end() && distance(*nearest) < HUGE_VALF ? *nearest : Ref<Node>();
}

// Two arrow keys at once lead between their directions, or nowhere. The first one counts from what was taken, while
// nobody can have seen yet that the ring has gone on by itself.
bool Choices::MoveFocus() {
  static constexpr std::pair<Key, Vec> arrows[] = {
      {Key::Up, {0, 1}}, {Key::Down, {0, -1}}, {Key::Left, {-1, 0}}, {Key::Right, {1, 0}}};
  Vec way;
  int keys = 0;
  for (const auto& [key, direction] : arrows) {
    if (!Input::pressed(key)) continue;
    way += direction;
    ++keys;
  }
  if (keys > 1 && focusBefore)
    Input::focus = way == Vec() ? focusBefore : GetNextInputObject(focusBefore, directionOf(way));
  if (keys == 1 && Input::pointer().isRingNew && taken && taken != focusBefore) {
    const Ref<Node> next = GetNextInputObject(taken, way);
    Input::focus = next == taken ? focusBefore : next;
  }
  const Ref<Node> from = Has(Input::focus) ? Input::focus : Ref<Node>();
  if (way != Vec() && !game.canChoice && !(from && isOpen(*from)))  // or it was taken, and is gone
    if (const Ref<Node> next = from ? GetNextInputObject(from, way) : GetNearestCheckTarget({})) Input::focus = next;
  if (way != Vec()) {
    Input::ringStays = takesRepeats || Input::focus != taken;
    SoundMgr::Instance()->PlayEffectSelect();
  }
  const bool isOnTop = keys == 1 && way.y > 0 && Input::focus == focusBefore;
  focusBefore = Input::focus;
  return isOnTop;
}

}  // namespace app
