// Needs: order
#include "app/course/UnitTiles.h"

#include "app/content/GradeDataMgr.h"
#include "app/course/FreeTrialMgr.h"
#include "app/course/visit_test.h"
#include "app/data/DataMgr.h"
#include "app/data/FreePlay.h"

namespace app {
namespace {

using enum UIPanelType;
// The fixture builds a tile by hand on a live panel. The node is named "tile" because the tests
// press it by that name through Opens.
struct FixedTiles : VisitTest {
  template <class Tile> Tile& Lay(const std::string& description) {
    EXPECT_TRUE(Play("panel OrderDsc; wait 1"));
    Node& node = UIManager::Instance()->Current()->node().add("tile");
    node.size = {200, 200};
    node.add("cornerMarker").add("cornerMarkerTex").add<Text>();
    Tile& tile = node.add<Tile>();
    tile.description = description;
    tile.reviewUnit = 2;
    tile.ResetCornerMarkerState();
    return tile;
  }
};

TEST_F(FixedTiles, AFixedOneIsFreeSoManyTimesADay) {
  Lay<FixUnitManager>("是@2@限免");
  ASSERT_TRUE(Play("see 限免"));
  // The 2 in the description allows two free plays: the first two presses reach the game, the
  // third reaches the order page.
  for (const UIPanelType opens : {LoadingGame, LoadingGame, Order}) EXPECT_TRUE(Opens("tile", opens));
  EXPECT_TRUE(DataMgr::Instance()->isLimitCountUseOver);
}

TEST_F(FixedTiles, AnAutomaticOneIsFreeOnceADay) {
  AutoUnitManager& tile = Lay<AutoUnitManager>("限免");
  tile.type = "contentlist";
  tile.reViewUnit = 3;
  EXPECT_TRUE(Opens("tile", DayTask));
  EXPECT_EQ(GradeDataMgr::Instance()->clgGrade, 10);
  EXPECT_TRUE(Opens("tile", DayTask));  // to look at its page costs nothing
  // Only a game that has begun spends the free use. Both presses above still led to DayTask; after
  // this call the same press leads to Order.
  FreePlay::Begun("T3L1");
  EXPECT_TRUE(Opens("tile", Order));
}

TEST_F(FixedTiles, TheTrialGoesOnWithItsFirstUnfinishedUnit) {
  ASSERT_TRUE(Play("wait 0"));
  const std::string user = R"({"userId":")" + ID::usrId + "\",";
  server->answer("qembo/user/update-age-group", user + R"("ageGroup":"primary"})");
  // Each of the five levels of unit 1 is answered with a score of 90, so unit 1 counts as finished
  // and the test expects freeTrialUnit to be 2.
  for (const char* level : {"1", "2", "3", "4", "5"})
    server->answer("qembo/user/update-free-trial-unit", user + R"("unit":1,"gradeScore":90,"grade":)" + level + "}");
  FreeTrialUnitManager& trial = FreeTrialMgr::Instance()->freeTrialInfo;
  bool waits = false;
  trial.GetFreeTrialInfo([&](bool answer) { waits = answer; });
  trial.GetReviewFreeUnit({});
  // The answer handler writes to waits by reference, so its value means something only after this
  // wait.
  ASSERT_TRUE(Play("wait 1"));
  EXPECT_TRUE(waits);
  EXPECT_EQ(DataMgr::Instance()->Player.freeTrialUnit, 2);
  EXPECT_EQ(GradeDataMgr::Instance()->getReviewFreeUnit, 1);
  // Signing in again must clear the review unit, from 1 back to 0.
  ASSERT_TRUE(robot->signIn());
  EXPECT_EQ(GradeDataMgr::Instance()->getReviewFreeUnit, 0);
  EXPECT_TRUE(GradeDataMgr::Instance()->hasTrialed);
}

}  // namespace
}  // namespace app
