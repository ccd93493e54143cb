/*
 * Checks, against a service with the whole course, which units InitUnitInfo fetches when it begins
 * two below the last open one.
 */
#include "app/content/UnitPlatformContent.h"

#include <gtest/gtest.h>

#include "app/content/StageManager.h"
#include "app/core/Driver.h"
#include "app/core/GameEntry.h"
#include "service/course_test.h"

namespace app {
namespace {

TEST(UnitPlatformUnits, AreFetchedUpToTheLastButOne) {
  service::Server server(service::wholeCourse());
  const std::unique_ptr<Driver> robot = Driver::Make(server);
  ASSERT_TRUE(robot->signIn());
  const int last = QB::Stage->MaxOpenUnit();
  ASSERT_GT(last, 3);
  UnitPlatformUnitContent::InitUnitInfo(last - 2);
  // Time for the requests, which follow one another, to be answered.
  robot->player().run(3);
  std::string online;
  for (int unit = last - 3; unit <= last; ++unit)
    online += UnitPlatformUnitContent::GetUnitContentOnline(unit) ? '1' : '0';
  // From last - 3 to last: the unit before the start was not asked for, the next two were, and the
  // last open one is left out.
  EXPECT_EQ(online, "0110");
}

}  // namespace
}  // namespace app
