// From where a game was opened. It decides where the child goes when the game is over or left; whoever opens a game
// sets it first, in DataMgr::GamePlayMode.
#pragma once
#include "app/core/NamedEnum.h"

namespace app {

NAMED_ENUM(GamePlayModeEnum, Null, Home, Map, Review, DayTask, DayTaskRestart, DayTaskClg, Pk, Pkhome)

// Who computes the score: the shell from right answers and time, or the game itself.
NAMED_ENUM(GamePrimaryType, TimeRate, PassLevel)

}  // namespace app
