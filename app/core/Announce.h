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

#define ANNOUNCE(name)                                              \
  static void announce_##name();                                    \
  static const app::Announcement announced_##name(announce_##name); \
  static void announce_##name()

}  // namespace app
