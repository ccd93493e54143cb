#include "app/gameshell/Child.h"

#include "app/data/GradeTool.h"
#include "app/gameshell/LessonGame.h"
#include "app/ui/fingers_test.h"
#include "app/ui/remote_test.h"

namespace app {

static constexpr double longestWait = 300;  // seconds

std::map<std::string, AnnouncedPlayer>& AnnouncedPlayer::all() {
  static std::map<std::string, AnnouncedPlayer> players;
  return players;
}
bool AnnouncedPlayer::Add(const std::string& game, AnnouncedPlayer player) {
  return all().emplace(game, player).second;
}

static const AnnouncedPlayer* playerOf(const GameBasePanel& game) {
  const auto announced = AnnouncedPlayer::all().find(GradeTool::ToGameName(game.gameUnit, game.gameLevel));
  return announced == AnnouncedPlayer::all().end() ? nullptr : &announced->second;
}

Child::Child(Player& player, World& world, Ref<GameBasePanel> game) : player(player), world(world), game(game) {
  if (!game) return;  // on a page
  if (const AnnouncedPlayer* announced = playerOf(*game)) ways = announced->ways;
}

void Child::fail(const std::string& what) const {
  throw std::runtime_error(what + (byRemote ? " (by remote)" : " (by touch)") + "; on the screen:\n" + player.screen());
}

// ---- turns ----

bool Child::turn() {
  const std::string name = GradeTool::ToGameName(game->gameUnit, game->gameLevel);
  const AnnouncedPlayer* announced = playerOf(*game);
  if (!announced) fail(name + " has no player: write PLAYER(" + name + ") in its test");
  const long began = Time::frame;
  bool isWhole = true;
  inTurn = true;
  try {
    announced->turn(*this);
    if (Time::frame == began) frame();
  } catch (const TurnEnds&) { isWhole = false; }
  inTurn = false;
  return isWhole;
}
void Child::answer(bool isRight) {
  errs = [isRight] { return !isRight; };
  turn();
}
void Child::checkTurn() const {
  if (!inTurn) return;
  if (!game || game->isOverGame || game->GetPause() || Time::realNow >= deadline || (stops && stops()))
    throw TurnEnds();
}

// ---- looking ----

Child::Nodes Child::shown(const Node& group) {
  Nodes found;
  for (Node* child : group.children())
    if (Input::shows(*child)) found.push_back(child);
  return found;
}
std::string Child::text(const Node& of) {
  if (const Ref<Text> own = of.has<Text>()) return own->plain();
  for (const Node* child : of.children())
    if (const std::string found = child->active() ? text(*child) : ""; !found.empty()) return found;
  return "";
}
std::string Child::picture(const Node& of) {
  const Ref<Node> inner = of.find("picture");
  const Ref<Picture> found = (inner ? *inner : of).has<Picture>();
  return found ? found->image : "";
}
std::vector<std::string> Child::pictures(const char* list) const {
  Value field;
  if (!getField(*game, list, field)) fail(std::string("the scene has no list ") + list);
  std::vector<std::string> all;
  for (const Value::Member& entry : field.members()) all.push_back(entry.value.text());
  return all;
}
int Child::kindOf(const Node& of, const char* list) const {
  const std::vector<std::string> all = pictures(list);
  const auto found = std::ranges::find(all, picture(of));
  return found == all.end() ? -1 : int(found - all.begin());
}
bool Child::reads(std::string_view words) const {
  const Node& line = node("question");
  return line.running() && text(line).find(words) != std::string::npos;
}

// ---- waiting ----

static constexpr double aGlance = 0.55;  // seconds; nobody sees sooner what has come

// While it only waits, frames are as long as on a slow device, which halves the work.
void Child::frame() {
  checkTurn();
  world.frame(2 * Player::frameLength);
  if (player.eachFrame) player.eachFrame();
  checkTurn();
}
void Child::wait(double seconds) {
  for (const double end = Time::realNow + seconds; Time::realNow + 1e-9 < end;) frame();
}
bool Child::hasControl() const { return game->node().has<LessonGame>()->TakesPresses(); }
void Child::waitForControl() {
  const bool isNew = !hasControl();
  waitUntil([&] { return hasControl(); });
  if (isNew) wait(aGlance);
}
// Of what follows an answer. Within one, as of the digits of a number, it goes on at once.
void Child::look() {
  constexpr double aLook = 0.8;  // seconds since it pressed
  const int answers = game ? game->currectCount + game->errorCount : 0;
  if (std::exchange(answersSeen, answers) != answers) wait(lastPress + aLook + looks - Time::realNow);
}
void Child::waitUntil(const std::function<bool()>& done) {
  for (const double end = Time::realNow + longestWait; !done(); frame())
    if (Time::realNow > end) fail("the player waits in vain");
}

static bool isHeeded(const Touch& touch) {  // a button of the scene is not, before the game has made it a choice
  const Button* button = dynamic_cast<const Button*>(&touch);
  return !button || !button->click.empty() || !button->down.empty() || !button->operation.empty() || touch.takesDrag();
}
static void findOpen(Node& node, Child::Nodes& found) {
  const std::string& name = node.name();
  if (!node.running() || name == "question" || name == "backBtn" || name == "guide") return;
  const Ref<Touch> touch = Input::touchOf(node);
  if (touch && touch->selectable() && touch->usable() && isHeeded(*touch) && Input::shows(node)) found.push_back(node);
  for (Node* child : node.children()) findOpen(*child, found);
}
Child::Nodes Child::open() const {
  Nodes found;
  for (Node* part : game->node().children()) findOpen(*part, found);
  return found;
}

// In every round, for many games deal more things as they go on. A battle shows the game smaller, beside its ladder.
static void expectRoomForFingers(const GameBasePanel& game, const Child::Nodes& choices) {
  // Boards of many cells; what is one picture, one shelf, one road, one wall or one digit; and crocodiles that run.
  static const std::set<std::string> isFine = {"T17L1", "T20L2", "T26L5", "T29L1",  "T32L4",  "T35L5",
                                               "T36L4", "T37L5", "T41L5", "T404L4", "T405L3", "T9L1",
                                               "T13L3", "T22L4", "T34L1", "T36L5",  "T24L2",  "T403L3"};
  static std::set<std::string> told;
  const std::string name = GradeTool::ToGameName(game.gameUnit, game.gameLevel);
  if (isFine.contains(name) || game.node().scale.x != 1) return;
  for (const std::string& fault : crampedAmong(choices))
    if (told.insert(name + fault).second) ADD_FAILURE() << name << ": " << fault;
}

Child::Nodes Child::choices() {
  Nodes found;
  while (found.empty()) {
    waitUntil([&] { return !open().empty(); });
    wait(aGlance);
    found = open();
  }
  if (!byRemote && !isEager) expectRoomForFingers(*game, found);
  return found;
}
// ---- choosing ----

void Child::pick(const Fits& fits) { pickFrom(choices(), fits, true); }
void Child::pickAny(const Fits& fits) { pickFrom(choices(), fits, false); }
void Child::pickFrom(const Nodes& all, const Fits& fits, bool onlyOne) {
  Nodes fitting, others;
  for (const Ref<Node>& choice : all) (fits(*choice) ? fitting : others).push_back(choice);
  if (fitting.empty() || (onlyOne && fitting.size() > 1)) fail(std::to_string(fitting.size()) + " of the choices fit");
  const size_t answers = size_t(game->currectCount + game->errorCount);
  press(rightly() || others.empty() ? *fitting.front() : *others[answers % others.size()]);
}

static bool isReached(const Node& control) {
  const Node* hit = Input::hit(Player::placeOf(control));
  while (hit && hit != &control) hit = hit->parent();
  return hit;
}
Key Child::ok() {  // a keyboard's space bar is as good as Enter
  return lastOk = lastOk == Key::Enter ? Key::Space : Key::Enter;
}
void Child::press(Node& control) {
  constexpr double apart = 0.6;  // seconds
  checkTurn();
  if (const Ref<Touch> touch = Input::touchOf(control); !touch || !touch->steers) {
    if (!ways.hurries) wait(lastPress + apart - Time::realNow);
    look();
  }
  if (!Input::shows(control)) return;  // it has gone meanwhile
  if (byRemote) moveFocusTo(control);
  else if (isEager) waitUntil([&] { return isReached(control); });  // it may still be coming in
  lastPress = Time::realNow;
  beforeInput();
  if (byRemote) return player.press(ok());
  if (!isReached(control)) fail("no finger reaches the middle of " + control.name());
  tap(control);
}

void Child::carry(Node& piece, Node& slot) {
  constexpr double lifting = 0.5;
  checkTurn();
  const Ref<Node> goal = slot;
  look();
  if (byRemote) {
    press(piece);
    wait(lifting);
    press(*goal);
  } else {
    beforeInput();
    useNextFinger();
    player.drag(piece, slot);
    lastPress = Time::realNow;
  }
}

// ---- a small child's hands ----

void Child::tap(Node& control) {
  std::vector hands = {Player::Slipping};
  if (!ways.hurries) hands.push_back(Player::Slow);
  if (!ways.oneHand) hands.push_back(Player::TwoFingers);
  if (!ways.eachTap) hands.push_back(Player::Twice);
  if (!ways.hurries && !ways.eachTap) hands.push_back(Player::OnAndOn);
  useNextFinger();
  if (isSmall && !ways.oneHand) restOtherHand(control);
  if (isSmall) player.hand = hands[size_t(touches) % hands.size()];
  player.tap(control);
  player.hand = Player::Sure;
  lastPress = Time::realNow;  // of the last of these taps
}

static constexpr int otherHand = 9;  // its finger

static bool answersWhenLifted(const Node& control) {  // not at once, as the keys of a number pad do
  const Node* hit = Input::hit(Player::placeOf(control));
  while (hit && !Input::touchOf(*hit)) hit = hit->parent();
  const Ref<Touch> touch = hit ? Input::touchOf(*hit) : Ref<Touch>();
  return touch && !touch->atOnce && touch->down.empty();
}

void Child::restOtherHand(const Node& beside) {
  constexpr double atRest = 3.5;  // seconds
  if (const Pointer* resting = Input::finger(otherHand)) {
    if (Time::realNow - resting->since > atRest) liftOtherHand();
    return;
  }
  const Nodes all = open();
  const auto other = std::ranges::find_if(
      all, [&](const Ref<Node>& control) { return control.get() != &beside && answersWhenLifted(*control); });
  if (other == all.end()) return;
  Input::finger(otherHand, true, placeOf(**other));
  player.frame();
}
void Child::liftOtherHand() {
  if (const Pointer* resting = Input::finger(otherHand)) Input::finger(otherHand, false, resting->place);
}

// ---- the remote ----

static Key keyToward(const Node& from, const Node& to) {
  const Vec way = Player::placeOf(to) - Player::placeOf(from);
  return std::ranges::max(arrows, {}, [&](const auto& arrow) { return dot(arrow.way, way); }).key;
}

// Where the game moves the focus by itself, the child goes by sight.
void Child::moveFocusTo(Node& control) {
  constexpr int mostPresses = 80;
  const Ref<Node> goal = control;
  std::deque<KeyStep> way;
  for (int presses = 0; Input::focus != goal; ++presses) {
    checkTurn();
    if (presses == mostPresses) fail("the arrow keys do not lead to " + goal->name());
    if (way.empty()) way = wayBetween(Input::focus, goal);
    if (way.empty()) way = {{Input::focus ? keyToward(*Input::focus, *goal) : Key::Right, {}}};
    player.press(way.front().key);
    if (Input::focus == way.front().to) way.pop_front();
    else way.clear();
  }
}

// ---- steering ----

Ref<Node> Child::twinOf(Key key) const {
  const char* name = key <= Key::Right ? arrows[int(key)].name : "Attack";
  const Ref<Node> twin = game->node().find(name);
  return twin && Input::touchOf(*twin) && Input::shows(*twin) ? twin : Ref<Node>();
}
void Child::steer(Key key) {
  constexpr float swipe = 160;
  checkTurn();
  beforeInput();
  useNextFinger();
  const Player::Hand usual = std::exchange(player.hand, player.hand == Player::Sure ? Player::Brisk : player.hand);
  if (byRemote) player.press(key == Key::Enter ? ok() : key);
  else if (const Ref<Node> twin = twinOf(key)) player.tap(*twin);
  else if (key <= Key::Right) player.drag(Vec(), arrows[int(key)].way * swipe, 0.1);
  else player.tapAt({});
  player.hand = usual;
}
void Child::hold(Key key, double seconds) {
  checkTurn();
  beforeInput();
  if (!byRemote && !twinOf(key)) fail("the screen has no such key to hold");
  const Vec place = byRemote ? Vec() : placeOf(*twinOf(key));
  useNextFinger();
  for (const bool down : {true, false}) {
    if (byRemote) Input::key(key, down);
    else Input::finger(player.finger, down, place);
    player.run(down ? seconds : Player::frameLength);
  }
}

}  // namespace app
