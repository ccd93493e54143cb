#include "app/gameshell/Choices.h"

#include <algorithm>
#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/OtherEx.h"

namespace app {

static bool isOpen(const Node& choice) { return choice.running() && choice.interactable; }  // not used up
static bool isThere(const Ref<Node>& choice) { return choice && isOpen(*choice); }

static constexpr struct {
  Key key;
  Vec way;
  Ref<Node> Button::*next;
} arrows[] = {{Key::Up, {0, 1}, &Button::up_},
              {Key::Down, {0, -1}, &Button::down_},
              {Key::Left, {-1, 0}, &Button::left_},
              {Key::Right, {1, 0}, &Button::right_}};

Choices::Choices(LessonGame& game) : Early(game), game(game) {}

void Choices::Set(std::vector<Ref<Node>> things) {
  if (std::ranges::count(things, led) == 0) Lead({});
  std::erase(listenedTo, Ref<Node>());
  for (const Ref<Node>& thing : things) {
    if (std::ranges::count(listenedTo, thing) > 0) continue;
    listenedTo.push_back(thing);
    const Ref<Button> known = thing->has<Button>();
    Button& button = known ? *known : thing->add<Button>();
    thing->solid = true;
    button.click.add([this, thing] { Press(thing, true); });
    button.early.add([this, thing] { Press(thing, false); });
  }
  choices = std::move(things);
  for (const Ref<Node>& choice : choices)  // each stands elsewhere now
    for (const auto& [key, way, next] : arrows)
      if (choice) choice->get<Button>().*next = {};
  focused = choices.empty() ? Ref<Node>() : choices.front();
}

void Choices::Press(Ref<Node> thing, bool isOpen) {
  if (!thing->interactable) return;
  const bool isSame = IsSameAnswer(thing, isOpen);
  pressedAt = Input::pointer().place;
  if (isSame || Input::isSlip(takesRepeats)) return;
  if (isOpen && !Holds()) Take(thing);
  else if (isOpen || !thing->get<Button>().atOnce) Keep({thing});
}
// Who presses again what is still being judged, or was refused just now, has not answered anew. Nor has who taps on at
// one place, where meanwhile something else has come under the finger.
bool Choices::IsSameAnswer(Ref<Node> thing, bool isOpen) const {
  constexpr double pause = 0.9;  // seconds
  const Pointer& press = Input::pointer();
  if (takesRepeats) return false;
  if (Holds() && !keepsOrder && press.tapsOn()) return true;  // the first of these taps was meant
  const bool isOneSpot = distanceBetween(press.place, pressedAt) < 2 * Input::slip;
  if (thing != taken) return taken && isOneSpot && press.tapsOn();
  if (game.WasRefused()) return press.calm < pause;
  return press.tapsOn() || !isOpen;
}
// Some finger is, and may mean something else than it has pressed before.
static bool isPressing() {
  constexpr double aPress = 1;  // seconds; later it rests
  for (int number = 0; number < Input::mostFingers; ++number)
    if (const Pointer* finger = Input::finger(number); finger && Time::realNow - finger->since < aPress) return true;
  return false;
}
void Choices::TakeEarly() {
  if (isPressing()) return;
  const auto [thing, droppedAt] = Early::Take().value_or(EarlyChoice());
  if (!thing || !isOpen(*thing) || std::ranges::count(choices, thing) == 0) return;
  if (droppedAt) thing->get<DragContent>().DropAt(*droppedAt);
  else Take(thing);
}
void Choices::Take(Ref<Node> thing) {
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
  beginsAnew = true;
  if (std::ranges::count(choices, Input::focus) > 0) Input::focus = {};
}

void Choices::SetOpen(bool open) {
  if (led) focused = led;
  else if (beginsAnew && !Input::focus) focused = choices.empty() ? Ref<Node>() : choices.front();
  else if (std::ranges::count(choices, Input::focus) > 0) focused = Input::focus;
  for (const Ref<Node>& choice : choices) {
    if (!choice) continue;
    choice->get<Button>().setEnabled(open);
    if (const Ref<DragContent> drag = choice->has<DragContent>()) {
      drag->SetCanDrag(open && choice->interactable);
      drag->earlyDrag = [this, choice] { Keep({choice, Input::pointer().place * (1 / World::unit)}); };
    }
  }
  if (!open) return;
  Lead({});
  beginsAnew = false;
  Link();
  if (!focused || !isOpen(*focused)) focused = GetNearestCheckTarget(focused);
  if (focused) Input::focus = focusBefore = focused;
}

// ---- the remote ----

// Nobody means what an OK alone would press, for no ring shows yet. Nor does one follow what is being shuffled.
void Choices::LeadRing() {
  constexpr float idle = 0.4f;  // world units, by which a thing may sway
  if (led && distanceBetween(led->worldPosition(), ledTo) > idle) Lead({});
  for (const auto& [key, way, next] : arrows)
    if (const Ref<Node> from = led ? led : focused;
        Input::pressed(key) && from && std::ranges::any_of(choices, isThere)) {
      const Ref<Node> linked = from->get<Button>().*next;
      Lead(isThere(linked) ? linked : GetNextInputObject(*from, way, RingPlace(*from)));
      SoundMgr::Instance()->PlayEffectSelect();
    }
  const bool isOk = Input::pressed(Key::Enter) || Input::pressed(Key::Space);
  if (isOk && led && (takesRepeats || !Input::pointer().tapsOn())) Press(led, false);
  if (takesRepeats && !led) Lead(taken);  // for another OK, while the coin still flies
}
// What was taken may have gone elsewhere, and the child still looks to where it was.
Vec Choices::RingPlace(const Node& thing) const { return taken.get() == &thing ? takenAt : thing.worldPosition(); }
void Choices::Lead(Ref<Node> to) {
  if (led) led->get<Button>().ringsEarly = false;
  else unled = Input::focus;
  const bool wasLed = bool(std::exchange(led, to && isOpen(*to) ? to : Ref<Node>()));
  if (!led) {
    if (wasLed) Input::focus = unled;
    return;
  }
  led->get<Button>().ringsEarly = true;
  ledTo = led->worldPosition();
  Input::focus = led;
}

void Choices::Link() {
  for (const Ref<Node>& choice : choices) {
    if (!choice) continue;
    for (const auto& [key, way, next] : arrows) choice->get<Button>().*next = GetNextInputObject(*choice, way);
  }
}

Ref<Node> Choices::GetNextInputObject(const Node& from, Vec direction) const {
  return GetNextInputObject(from, direction, from.worldPosition());
}
Ref<Node> Choices::GetNextInputObject(const Node& from, Vec direction, Vec place) const {
  for (float cone = coneFrom; cone <= coneTo; cone += 15) {
    Ref<Node> best;
    float nearest = HUGE_VALF;
    for (const Ref<Node>& choice : choices) {
      if (!choice || choice.get() == &from || !isOpen(*choice)) continue;
      const Vec way = choice->worldPosition() - place;
      const float distance = squaredLength(way);
      if (dot(way, direction) > std::sqrt(distance) * std::cos(cone * degree) + 1e-3f && distance < nearest) {
        best = choice;
        nearest = distance;
      }
    }
    if (best) return best;
  }
  return const_cast<Node*>(&from);
}

// From a choice that is used up the focus moves on to the next one.
Ref<Node> Choices::GetNearestCheckTarget(Ref<Node> from) const {
  Ref<Node> best;
  float nearest = HUGE_VALF;
  for (const Ref<Node>& choice : choices) {
    if (!choice || !isOpen(*choice)) continue;
    const Vec way = from ? choice->worldPosition() - RingPlace(*from) : Vec();
    const float distance = std::max(std::abs(way.x), std::abs(way.y));
    if (distance < nearest) {
      best = choice;
      nearest = distance;
    }
  }
  return best;
}

// Two arrow keys at once lead between their directions, or nowhere. The first one counts from what was taken, while
// nobody can have seen yet that the ring has gone on by itself.
bool Choices::MoveFocus() {
  Vec way;
  int keys = 0;
  for (const auto& [key, direction, next] : arrows) {
    if (!Input::pressed(key)) continue;
    way += direction;
    ++keys;
  }
  const float length = lengthOf(way);
  if (keys > 1 && focusBefore)
    Input::focus = length > 0 ? GetNextInputObject(*focusBefore, way * (1 / length)) : focusBefore;
  if (keys == 1 && Input::pointer().isRingNew && taken && taken != focusBefore) {
    const Ref<Node> next = GetNextInputObject(*taken, way, takenAt);
    Input::focus = next == taken ? focusBefore : next;
  }
  if (length > 0) SoundMgr::Instance()->PlayEffectSelect();
  const bool isOnTop = keys == 1 && way.y > 0 && Input::focus == focusBefore;
  focusBefore = Input::focus;
  return isOnTop;
}

}  // namespace app
