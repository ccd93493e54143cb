// A short stroll. GUIDE.md tells how to start a long one.
// Needs: app
#include <gtest/gtest.h>

#include "app/trial/Robot.h"

namespace app {

struct Wandering : testing::TestWithParam<int> {};

TEST_P(Wandering, MeetsNoHarm) {
  const bool isMember = GetParam() % 2 == 0;
  std::istringstream lines("set seed " + std::to_string(GetParam()) + (isMember ? "\nmember" : "") +
                           "\nstart\nwander 300");
  service::Server server;
  EXPECT_TRUE(Robot(server).play(lines, "stroll"));
}
INSTANTIATE_TEST_SUITE_P(Seeds, Wandering, testing::Values(1, 2));

}  // namespace app
