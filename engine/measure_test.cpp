#include "engine/measure.h"

#include <gtest/gtest.h>

namespace eng {

TEST(Measure, SeesWhatTheAppUses) {
  const double memory = Measure::memory(), processor = Measure::processor();
  const std::vector<char> used(80 << 20, 'x');  // give or take what others that run this program share just then
  EXPECT_GT(Measure::memory() - memory, 60);
  EXPECT_LT(Measure::memory() - memory, 100);
  const Stopwatch watch;
  while (Measure::processor() < processor + 0.02) {}
  EXPECT_GT(watch.seconds(), 0);
  EXPECT_EQ(used.back(), 'x');
}

TEST(Measure, PrintsATable) {
  EXPECT_EQ(table({{"start", 0.8, 1, "s"}, {"memory on the map", 151, 150, "MB"}, {"moving", 60, 60, "fps", true}}),
            "what              |   ours |   goal\n"
            "start             |  0.8 s |    1 s\n"
            "memory on the map | 151 MB | 150 MB  missed\n"
            "moving            | 60 fps | 60 fps\n");
}

}  // namespace eng
