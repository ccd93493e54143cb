// A friend in a game's scene, the kit's mascot{}: glad at a right answer, sorry at a wrong one.
#pragma once
#include "engine/routine.h"

namespace app {
using namespace eng;

class Mascot : public Component {
 public:
  bool byItself = true;  // reacts to each praise and comfort
  FIELDS(Component, byItself)

  void React(bool isRight);
  static void AllReact(Node& below, bool isRight);  // those that do so by themselves

 private:
  void ShowFace(std::string_view name);
  Routine calming;
};

}  // namespace app
