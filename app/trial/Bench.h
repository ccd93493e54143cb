// Walks the road of a lesson in real time, as a child with a quick finger, and prints what it took beside our goals.
#pragma once

namespace app {
bool bench();  // false: the road broke off, and was told on stderr
}
