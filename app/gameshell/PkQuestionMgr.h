// What a mini-game knows of a battle: which round it plays, and where the result goes. The battle opens a question for
// each game it shows and hears its end once.
#pragma once
#include "app/core/NamedEnum.h"
#include "app/core/Singletons.h"
#include "engine/handler.h"

namespace app {

class GameBasePanel;

NAMED_ENUM(PkResultTypeEnum, Null, Win, Lose)

class PkQuestionMgr : public Singleton<PkQuestionMgr> {
 public:
  bool isNeedTips = true;   // games may give hints while the child thinks
  bool hasHelped = false;   // one has, in this match
  Ref<GameBasePanel> game;  // the one that runs

  void Ask(int gameIndex) {  // called by the battle before it makes the game
    index = gameIndex;
    open = true;
  }
  static inline Handler<PkResultTypeEnum> answered;  // set by the battle: the game is over

  int GetPkGameIndex() const;  // counts from 1; 1 outside a battle
  // A game reports its round. What comes later, or outside a battle, is ignored.
  void NextGame(PkResultTypeEnum result);

 private:
  int index = 1;
  bool open = false;
};

}  // namespace app
