// Opens games and units for the screens around them. Each sets first from where the child comes, which decides where
// the game's end leads.
#pragma once
#include "app/ui/Args.h"

namespace app {

struct GameMgr {
  static void PushMapPanel();
  static void PushPkHome(const Args& home, bool isDestroy);  // `home`: the record of that panel
  static void OpenGame(int unit, int level, bool isFree);    // once more: only the score counts
  static void OpenGame(int gameIndex, bool isFree);          // by its grade, 0 to 210
  static void OpentUnitDayTaskColumn(int unit);              // a unit's challenge, from the review
};

struct GameContentCotroller {  // for the home page and its columns
  static void OpenGame(int unit, int level, bool onlyScore);
  static void OpenUnit(int unit, bool onlyScore = false);
  static void OpenPK(const Args& home);  // its back key then leads to the home page
};

}  // namespace app
