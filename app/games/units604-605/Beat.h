#pragma once

namespace app {

constexpr double beat = 1.0 / 30;  // what happens bit by bit keeps this pace, however fast pictures are drawn

}  // namespace app
