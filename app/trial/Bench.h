// Measures what a family would feel, in real time and, where there is a display, in a real window.
#pragma once
#include <string>
#include <vector>

namespace app {

// The start, every page and every game; prints the worst of each figure beside its goal. False: its road broke off.
// With names, only these: "start", "map", "pages", "games", or the start of a page's or a game's name ("Shop", "T4L").
bool bench(const std::vector<std::string>& names);

// Starts the app and says "map", with the seconds that its scripts took, as soon as the map is drawn.
bool startUntilMap();

}  // namespace app
