// The one way in which a room tells those below it what to call. The block runs once, before the program starts:
//
//   ANNOUNCE(reviewRoute) {
//     PanelMgr::EnterReviewPanel = [](int unit) { ... };
//   }
//
// It only sets routes and hooks: no manager and no scene exists yet.
#pragma once

namespace app {

struct Announcement {
  explicit Announcement(void (*announce)()) { announce(); }
};

// Two rooms' sources may use one name, also where they are compiled as one.
#define ANNOUNCE(name) ANNOUNCE_ONCE(name, __COUNTER__)
#define ANNOUNCE_ONCE(name, number) ANNOUNCE_AS(name, number)
#define ANNOUNCE_AS(name, number)                                                   \
  static void announce_##name##number();                                            \
  static const app::Announcement announced_##name##number(announce_##name##number); \
  static void announce_##name##number()

}  // namespace app
