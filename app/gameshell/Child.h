// A game's player: what a child does at its turn, decided from what is on the screen. The game's test announces it,
//
//   PLAYER(T4L1) {
//     child.pick([&](Node& card) { return child.reads(card.name()); });
//   }
//
// and app/trial/GameRoad_test.cpp lets it play lessons, battles and layers, by touch and by remote, right and wrong. It
// is called again and again until the game is over. It may wait and watch within a turn: when the game ends meanwhile,
// so does the turn. `pick` waits for the choices: what is looked at before it may be the last round's, so look and
// count within the braces, or after child.choices().
#pragma once
#include <gtest/gtest.h>

#include <algorithm>
#include <any>
#include <cmath>
#include <map>
#include <set>

#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

class Child;

struct Ways {                  // in which a game differs from most: PLAYER(T4L1, .misses = false)
  bool misses = true;          // false: it counts no wrong answers
  bool loses = true;           // false: a battle or a layer cannot be lost
  bool stumbles = false;       // true: a child who means well may miss, and one slip may count twice
  bool hurries = false;        // true: who lies long on the glass, or taps on and on, comes too late
  bool eachTap = false;        // true: it asks for two quick taps, and means both
  bool oneHand = false;        // true: it waits while a second finger lies on the screen
  int battleRound = 2;         // 0: it is never played in a battle
  double longest = 600;        // seconds that a lesson, a battle or a layer takes this player at most
  const char* handTakes = "";  // a part of every right answer, with which the hand may show a drag
};

struct AnnouncedPlayer {
  void (*turn)(Child&);
  Ways ways;
  static std::map<std::string, AnnouncedPlayer>& all();  // by game
  static bool Add(const std::string& game, AnnouncedPlayer player);
};
#define PLAYER(game, ...)                                                                             \
  static void turnIn##game(Child& child);                                                             \
  static const bool hasPlayer##game = AnnouncedPlayer::Add(#game, {turnIn##game, Ways{__VA_ARGS__}}); \
  static void turnIn##game(Child& child)

class Child {
 public:
  using Nodes = std::vector<Ref<Node>>;
  using Fits = std::function<bool(Node&)>;

  Child(Player& player, World& world, Ref<GameBasePanel> game);
  explicit Child(GamePlayer& play) : Child(play, play.world, play.game) {}  // for a game's own tests

  ~Child() { liftOtherHand(); }

  bool byRemote = false;
  // By touch: its finger lies long on the glass, slips, taps twice, or on and on, and now and then its other hand rests
  // on what it has not chosen. Its fingers are numbered as those on a touch screen, from 1 to 9.
  bool isSmall = false;
  bool isEager = false;  // does not wait until they have come to rest
  // False: the child is to make a mistake now, or let the time run out. Ask when the input is open, not before: it
  // stays false until the game has counted the mistake.
  bool rightly() const { return !errs || !errs() || game->IsGuiding; }

  // ---- looking ----
  Node& node(std::string_view path) const { return game->node(path); }
  Ref<Node> see(std::string_view what) const { return player.see(what); }  // a name, a path or words, if visible
  static Nodes shown(const Node& group);                                   // its children that are visible
  static std::string text(const Node& of);                                 // the first on or below it that is active
  static std::string picture(const Node& of);  // of its child "picture", else its own: equal for equal pictures
  std::vector<std::string> pictures(const char* list) const;  // all that a field of the scene holds, to know them by
  int kindOf(const Node& of, const char* list) const;         // the place of its picture there; or -1
  bool reads(std::string_view words) const;                   // the question's line holds them
  static Vec placeOf(const Node& node) { return Player::placeOf(node); }
  template <class T> T& memory() {  // from turn to turn, until the game or layer begins anew
    return remembered.has_value() ? std::any_cast<T&>(remembered) : remembered.emplace<T>();
  }

  // ---- waiting ----
  void wait(double seconds);
  void waitUntil(const std::function<bool()>& done);
  bool hasControl() const;  // it may steer, drag or press a board, also while it listens
  void waitForControl();
  void look();         // at what is asked next: nobody chooses sooner
  Nodes open() const;  // what can be pressed now, but for the question, the way back and a guide's own button
  Nodes choices();     // waits until there are some, and looks at them for a moment

  // ---- acting, by finger or by arrow keys and OK ----
  void pick(const Fits& fits);          // waits for the choices, of which exactly one must fit; takes it, or another
  void pickAny(const Fits& fits);       // where several may fit
  void press(Node& control);            // at once, unless that would be a double tap
  void carry(Node& piece, Node& slot);  // drags it there; or OK on the one, then on the other
  void steer(Key key);                  // the key; or its twin on the screen; or a swipe, or for OK a tap
  void hold(Key key, double seconds);   // the key, or its twin on the screen
  void moveFocusTo(Node& control);
  Player& player;  // for fingers and keys as they are
  World& world;

  // ---- for whoever lets it play ----
  bool turn();                // one turn of the game's announced player. False: it was cut short
  void answer(bool isRight);  // one such turn, for a game's own tests
  void forget() { remembered.reset(); }
  std::function<bool()> errs;
  Handler<> beforeInput;
  double looks = 0;             // seconds more than the quickest at each question
  std::function<bool()> stops;  // ends a turn,
  double deadline = HUGE_VAL;   // as does this Time::realNow

 private:
  struct TurnEnds {};
  void frame();
  void checkTurn() const;
  void pickFrom(const Nodes& all, const Fits& fits, bool onlyOne);
  Ref<Node> twinOf(Key key) const;
  Key ok();
  void useNextFinger() {
    if (isSmall) player.finger = 1 + ++touches % 8;
  }
  void tap(Node& control);
  void restOtherHand(const Node& beside);
  void liftOtherHand();
  [[noreturn]] void fail(const std::string& what) const;

  Ref<GameBasePanel> game;
  std::any remembered;
  double lastPress = 0;
  int touches = 0, answersSeen = 0;
  Key lastOk = Key::Space;
  Ways ways;
  bool inTurn = false;
};

}  // namespace app
