// Characters and places that a newer script of a talk names, and that the app did not come with.
#pragma once
#include "engine/routine.h"

namespace app {
using namespace eng;

struct TalkScenery {
  // Each name that `parent` has no child of is asked of the asset server, and becomes a hidden child of that name. It
  // ends when all have come or failed; one that fails stays unseen.
  static Routine FetchCharacters(Component& owner, Ref<Node> parent, std::vector<std::string> names);
  static Routine FetchPlaces(Component& owner, Ref<Node> parent, std::vector<std::string> names);  // in small letters
};

}  // namespace app
