// Plays a stand-alone game in a test, by the player that the game's test announces (app/gameshell/Child.h). That
// player minds only the play in front of it: it wins while child.rightly(), and otherwise plays to lose.
//
//   IndiePlay play("T603L5");                  // past its title
//   play.openLevel(25);                        // or play.openChallenge()
//   EXPECT_TRUE(play.playLevel(true));         // won
//   EXPECT_EQ(play.records.back().level, 25);
#pragma once
#include "app/data/GradeTool.h"
#include "app/gameshell/Child.h"
#include "app/indie/IndieLevelGame.h"
#include "engine/screen.h"

namespace app {

// A child in front of a stand-alone game, wherever that runs.
class IndieSitting {
 public:
  using ViewType = IndieLevelGame::ViewType;

  IndieSitting(Player& player, World& world, Ref<GameBasePanel> game)
      : child(player, world, game), hand(player, world, game), player(player), played(game) {}

  IndieLevelGame* levels() const { return dynamic_cast<IndieLevelGame*>(played.get()); }  // null: an endless game
  Ways ways() const {
    return AnnouncedPlayer::all().at(GradeTool::ToGameName(played->gameUnit, played->gameLevel)).ways;
  }
  bool isPlaying() const {
    if (!played || played->isOverGame) return false;
    return !levels() || levels()->curViewType() == ViewType::GameView || levels()->curViewType() == ViewType::SignView;
  }

  void waitFor(const std::string& what, double atMost = 10) {
    if (!player.until(atMost, [&] { return bool(player.see(what)); }))
      throw std::runtime_error("no " + what + " on the screen:\n" + player.screen());
  }
  void press(const std::string& what) {  // a control, by its name or its words
    constexpr double opening = 0.6;      // seconds
    waitFor(what);
    player.run(opening);
    Node* control = player.see(what).get();
    while (!control->has<Touch>()) control = control->parent();
    press(*control);
  }
  void press(Node& control) {
    hand.byRemote = child.byRemote;
    hand.press(control);
    player.run(0.15);
  }
  void back() {  // the remote's key, or the button in the corner
    player.run(0.2);
    if (child.byRemote) player.press(Key::Escape);
    else press(player.see("CloseBtn") ? "CloseBtn" : "backBtn");
    player.run(0.2);
  }

  void openPause() {
    constexpr int mostTries = 150;  // a level may be busy for a while, or show its guide
    for (int tries = 0; tries < mostTries && isPlaying(); ++tries) {
      if (played->EnableQuitGame()) playFor(1, true);
      else back();
    }
    if (!player.see("LevelExitView")) back();  // the level was won meanwhile
    waitFor("LevelExitView");
  }
  void leaveByPause() {
    openPause();
    press("Btns/ExitBtn");
  }

  // False: the level, or the endless game, has come to its end.
  bool playFor(double seconds, bool rightly, std::function<bool()> done = {}) {
    child.errs = [rightly] { return !rightly; };
    child.deadline = Time::realNow + seconds;
    child.stops = [this] { return !isPlaying(); };
    while (isPlaying() && !played->GetPause() && Time::realNow < child.deadline && !(done && done())) child.turn();
    return isPlaying();
  }
  bool playLevel(bool rightly) {  // to its end; true: it was won
    if (playFor(ways().longest, rightly)) throw std::runtime_error("the play does not end:\n" + player.screen());
    child.forget();
    return levels() && levels()->curViewType() == ViewType::LevelResultView;
  }

  Child child;

 private:
  Child hand;
  Player& player;
  Ref<GameBasePanel> played;
};

class IndiePlay : public GamePlayer, public IndieSitting {
 public:
  explicit IndiePlay(const std::string& name, uint64_t seed = 1)
      : GamePlayer(name, {.seed = seed}), IndieSitting(*this, world, game) {
    longest = HUGE_VAL;
    game->OnGameOverHandler = [this](const QEMBOStageScoreInfo&) { records.push_back(*game->indieScoreInfo); };
    run(0.1);
    until(10, [this] { return !game->node("title").active(); });
    run(0.1);
  }
  using GamePlayer::press;
  using IndieSitting::press;

  void openLevel(int level) { open(level, false); }  // whether it is locked or not
  void openChallenge(int level = 1) { open(level, true); }

  void shoot(const std::string& name) {  // into the folder SHOTS, when that is set
    if (const char* folder = getenv("SHOTS")) Screen::save(world, std::string(folder) + "/" + name + ".png");
  }

  std::vector<IndieScoreInfo> records;  // all that the game has handed to its host

 private:
  void open(int level, bool isChallenge) {
    IndieLevelGame& frame = *levels();
    frame.moduleView->Hide();
    frame.levelSelectView->Hide();
    frame.faildView->Hide();
    frame.isChallangeModule = isChallenge;
    frame.StartGame(level - 1);
    child.forget();
    run(0.1);
  }
};

}  // namespace app
