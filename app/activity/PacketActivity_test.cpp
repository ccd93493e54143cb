/*
 * These tests fix the date at 10 May 2026 and then move it to the 11th, to show what a new day
 * resets. SetUp sets the cached date after the base class has set itself up, and NextDay changes
 * it halfway through a test. Replies arrive while player->run passes time, so each request is
 * followed by a run before anything is checked.
 */
#include "app/activity/PacketActivity.h"

#include "app/activity/FirstLoginReawrdData.h"
#include "app/activity/KorvelPrizeMgr.h"
#include "app/content/course_test.h"

namespace app {

class OnceADay : public CourseTest {
 protected:
  void SetUp() override {
    CourseTest::SetUp();
    DateTimeTool::Instance()->dateTimeCache = DateTime::Of(2026, 5, 10);
  }
  static void NextDay() { DateTimeTool::Instance()->dateTimeCache = DateTime::Of(2026, 5, 11); }
};

TEST_F(OnceADay, TheFirstLoginIsRewarded) {
  const FirstLoginReawrdData& reward = *FirstLoginReawrdData::Instance();
  std::string given;
  const auto ask = [&] {
    reward.Get([&](bool isGiven) { given += isGiven ? "yes " : "no "; });
    player->run(0.5);
  };
  // The date is part of the key, so the mark set on the 10th isn't found on the 11th.
  EXPECT_EQ(reward.GetKey(), ID::usrId + "FLR20260510");
  ask();
  reward.Set({});
  player->run(0.5);
  ask();
  NextDay();
  ask();
  EXPECT_EQ(given, "no yes no ");
}

TEST_F(OnceADay, ARedPacketIsOffered) {
  server.answer("isg/cache/set",
                R"({"userId":")" + ID::usrId + R"(","key":")" + ID::usrId + R"(:red:2026-05-10","value":"1"})");
  PacketActivity packet("red");
  int finished = 0;
  packet.RequestActivity([&] { ++finished; });
  player->run(0.5);
  EXPECT_FALSE(finished || packet.Enable());
  NextDay();
  packet.RequestActivity([&] { ++finished; });
  player->run(0.5);
  EXPECT_EQ(finished, 1);
  EXPECT_TRUE(packet.Enable());
}

TEST_F(OnceADay, TheRegionalEditionHasNoPrizesHere) {
  const KorvelPrizeMgr& prizes = *KorvelPrizeMgr::Instance();
  // These are the nearest indexes outside the list, one at each end.
  EXPECT_FALSE(prizes.GetInfo(-1));
  EXPECT_FALSE(prizes.GetInfo(prizes.Count()));
}

}  // namespace app
