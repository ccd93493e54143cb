// What a family has for free a few times is spent when the child has begun to play: not for a look at a page, nor for a
// game that could not be had.
//
//   FreePlay::Await("T13L2", [] { ... });   // a tile was pressed; "T13L" waits for any game of that unit
//   FreePlay::Begun("T13L2");               // whoever has opened a game, a film or a battle tells it
//   FreePlay::UsedUp(1);                    // the order page that opens instead says when the next one is free
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {

struct FreePlay {
  static constexpr const char* battle = "battle";

  static void Await(const std::string& what, eng::Handler<> spend);
  static void Begun(const std::string& what);
  static void UsedUp(int days);   // until the next one
  static void AllLearnt();        // the units of the trial: there is no next one
  static std::string TakeWord();  // empty: the order page was opened for another reason
};

}  // namespace app
