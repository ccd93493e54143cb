// A game is explained once each time its view comes up, and not again from level to level, but to a child that does
// nothing for a while. Nobody loses a single level by listening: its clock, which asks Last() each frame, stands still
// until the words are said and the child has had a look, or until it acts. In a challenge, which is ranked, the clock
// runs on.
#pragma once
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/indie/IndieGame.h"

namespace app {

class FirstWords {
 public:
  explicit FirstWords(std::string clip) : clip(std::move(clip)) {}

  void SayOnce(IndieGame& itsGame, bool isRanked = true) {
    game = itsGame;
    if (!std::exchange(isEnableFirst, false)) return;
    game->Say(clip);
    isListening = !isRanked;
    looking = 4;
    idle = 0;
  }
  bool Last() {
    constexpr double isStuck = 20;  // seconds
    idle = ChildActs() ? 0 : idle + Time::delta;
    if (idle > isStuck) {
      game->Say(clip);
      idle = 0;
    }
    if (isListening && !Sound::playing(game->Worded(clip))) looking -= Time::delta;
    isListening = isListening && looking > 0 && !ChildActs();
    return isListening;
  }
  void Reset() {  // the view has gone
    isEnableFirst = true;
    IndieGame::Hush(clip);
  }

 private:
  static bool ChildActs() {
    for (int key = 0; key < int(Key::Count); ++key)
      if (Input::pressed(Key(key))) return true;
    return Input::fingersDown() > 0;
  }

  std::string clip;
  Ref<IndieGame> game;
  bool isEnableFirst = true, isListening = false;
  double looking = 0;  // seconds, once the words are said
  double idle = 0;
};

}  // namespace app
