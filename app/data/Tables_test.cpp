// The tables as they ship, and what their managers make of them. tools/content.sh writes them.
#include <gtest/gtest.h>

#include "app/core/StringHelper.h"
#include "app/data/BuiltinTables.h"
#include "app/data/Curriculum.h"
#include "app/data/GameTables.h"
#include "app/data/GradeTool.h"
#include "app/data/Info.h"
#include "engine/bundle.h"

namespace app {

// Puts three managers on one node and leaves the others to be reached through Instance(). The
// destructor forgets the singletons while the world still stands, so that the next test does not
// meet managers of this one.
struct TablesTest : testing::Test {
  World world;
  Node& node = world.canvas().add("App");
  GameScoreTypeJsonMgr& games = node.add<GameScoreTypeJsonMgr>();
  ScoreTimeWeightJsonMgr& times = node.add<ScoreTimeWeightJsonMgr>();
  PrimaryGameDetailJsonMgr& details = node.add<PrimaryGameDetailJsonMgr>();
  ~TablesTest() override { forgetSingletons(); }
};

TEST_F(TablesTest, EveryLevelIsDescribed) {
  const PrizeJsonMgr& prizes = *PrizeJsonMgr::Instance();
  EXPECT_EQ(games.GetUnitLength(), Info::MAX_UNIT);
  for (int unit = 1; unit <= Info::MAX_UNIT; ++unit) {
    const ReviewUnitJsonMgr& names = *ReviewUnitJsonMgr::Instance();
    const std::vector<int> levels = Curriculum::Levels(unit);
    EXPECT_NE(names.GetUnitName(unit), "") << unit;
    EXPECT_NE(names.GetUnitIntroduce(unit), "") << unit;
    // One part more than the unit has levels, so a unit without levels still has one.
    EXPECT_EQ(StringHelper::Split(AbilityJsonMgr::Instance()->GetAbilityStr(unit), ';').size(), levels.size() + 1)
        << unit;
    for (int ability = 0; ability < countOf<ScoreTypeEnum>(); ++ability)
      EXPECT_NE(games.GetContentByUnitType(unit, ScoreTypeEnum(ability)), "") << unit;
    // Runs over the full number of levels for each unit, not over those the curriculum lists, so
    // the texts must exist even for levels that a unit does not teach.
    for (int level = 1; level <= GradeTool::levels; ++level) {
      EXPECT_NE(names.GetLevelName(unit, level), "") << unit << "-" << level;
      EXPECT_NE(details.GetTrainGoal(unit, level), "") << unit << "-" << level;
      // A strategy may equal the number of rows but not exceed it.
      EXPECT_LE(games.GetScoreStrategy(unit, level), int(times.JsonList().size()));
    }
    const std::vector<std::string> won = UnitTaskJsonMgr::Instance()->GetUnitPrize(unit);
    // Prizes and levels must be both there or both missing. Since this stops the test on a
    // mismatch, the check for an empty list below also protects levels.back().
    ASSERT_EQ(won.empty(), levels.empty()) << unit;
    if (won.empty()) continue;
    EXPECT_EQ(prizes.GetTypeById(won.back()), "gift");
    const int medal = LevelPrizeJsonMgr::Instance()->GetPrizeId(GradeTool::ToGameGrade(unit, levels.back()));
    EXPECT_EQ(prizes.GetTypeById(std::to_string(medal)), "medal");
    // From id to path and back again. Two medals with the same path would fail here, as the path
    // can lead to only one of the ids.
    EXPECT_EQ(prizes.GetId("medal", prizes.GetPathById(medal)), medal);
  }
  for (int gift = 63; gift <= 76; ++gift) EXPECT_EQ(prizes.GetTypeById(std::to_string(gift)), "gift") << gift;
}

TEST_F(TablesTest, NamesOfPanelsAndChannelsExist) {
  // A panel name in the table that matches no panel type reads as Null, so a misspelt row shows up
  // here.
  for (const rows::ColumnUIPanelJson& row : ColumnUIPanelJsonMgr::Instance()->JsonList())
    EXPECT_NE(ColumnUIPanelJsonMgr::Instance()->GetUIPanel(row.key), UIPanelType::Null) << row.panel;
  for (const char* task :
       {"DailyTask001", "DailyTask002", "DailyTask003", "DailyTask009", "MainTask001", "MainTask002"}) {
    bool isDestroy = false;
    EXPECT_NE(TaskJsonMgr::Instance()->GetJumpUI(task, isDestroy), UIPanelType::Null) << task;
  }
  // Starts as true so that the check below proves that the call clears it even for an unknown
  // task.
  bool isDestroy = true;
  EXPECT_EQ(TaskJsonMgr::Instance()->GetJumpUI("?", isDestroy), UIPanelType::Null);
  EXPECT_FALSE(isDestroy);
  EXPECT_TRUE(ChannelConfigJsonMgr::Instance()->IsEnterKey(ChannelEnum::mobile_qembo));
  EXPECT_FALSE(ChannelConfigJsonMgr::Instance()->IsEnterKey(ChannelEnum::vivo_mobile)) << "it has no row";
  EXPECT_NE(UpdateInfoJsonMgr::Instance()->GetInfo(ChannelEnum::mobile_qembo),
            UpdateInfoJsonMgr::Instance()->GetInfo(ChannelEnum::vivo_mobile));
  EXPECT_EQ(CoinRules::Instance()->CoinsOf(CoinRules::Instance()->For(550)), 550);
  EXPECT_NE(NickNameLibMgr::Instance()->GetNickName(), "");
  for (int type = 0; type < countOf<ScoreTypeEnum>(); ++type) {
    const ScoreTypeEnum ability = ScoreTypeEnum(type);
    // Row number and enum value must agree: a row moved within the report table breaks this.
    EXPECT_EQ(ReportJsonMgr::Instance()->JsonList().at(size_t(type)).abilityType, nameOf(ability));
    EXPECT_EQ(StringHelper::Split(ReportAdvicesJsonMgr::Instance()->GetRandAdvices(ability, 3), '@').size(), 3u);
    // The scores 79 and 80 lie on either side of a limit, and the other arguments are the same, so
    // only the score can make the texts differ.
    EXPECT_NE(ScoreLevelJsonMgr::Instance()->GetGoodAdviceByScore(ability, 80, 0),
              ScoreLevelJsonMgr::Instance()->GetGoodAdviceByScore(ability, 79, 0));
  }

  const CityJsonMgr& cities = *CityJsonMgr::Instance();
  // Codes that are not known, such as 999900 or the short 33, come back as they were given.
  for (const auto& [code, city] :
       {std::pair{"330106", "杭州"}, {"110000", "北京"}, {"659001", "石河子"}, {"999900", "999900"}, {"33", "33"}})
    EXPECT_EQ(cities.GetCityName(code), city);
}

TEST_F(TablesTest, NumbersOutsideTheCourseReadTheNearestRow) {
  const ReviewUnitJsonMgr& names = *ReviewUnitJsonMgr::Instance();
  // The managers do not share one fallback. For unit 99 the names come from unit 1, but the prizes
  // come from unit 42.
  EXPECT_EQ(names.GetUnitName(99), names.GetUnitName(1));
  EXPECT_EQ(names.GetLevelName(2, 6), names.GetLevelName(2, 1));
  EXPECT_EQ(UnitTaskJsonMgr::Instance()->GetUnitPrize(99), UnitTaskJsonMgr::Instance()->GetUnitPrize(42));
  EXPECT_EQ(AbilityJsonMgr::Instance()->GetAbilityStr(0), "暂无数据;");
  EXPECT_EQ(LevelPrizeJsonMgr::Instance()->GetPrizeId(2), -1);
  EXPECT_EQ(PrizeJsonMgr::Instance()->GetNameById(-5), "奖品名称");

  EXPECT_EQ(games.GetScoreType(0, 9), games.GetScoreType(1, 1));
  EXPECT_EQ(games.GetScoreType(43, 1), ScoreTypeEnum::Judge);
  // Too large a unit and level are each brought down to the last one, 42 and 5, while the score
  // type above falls back to Judge for unit 43.
  EXPECT_EQ(games.GetScoreStrategy(50, 7), games.GetScoreStrategy(42, 5));
  EXPECT_EQ(times.GetRanges(0), (std::array{30, 60, 120, 300}));
  EXPECT_EQ(times.GetWeights(99), (std::array{1.f, 0.75f, 0.5f, 0.25f}));
}

TEST_F(TablesTest, TheServerOffersTheTablesOfGames) {
  for (const std::string name : {"GameScoreTypeJson", "ScoreTimeWeightJson", "PrimaryGameDetail"}) {
    std::string error, shipped;
    // The path is relative, so the test needs the built content and has to run from the folder
    // that holds build.
    const auto bundle = Bundle::open("build/content/ab/" + name + ".ab", error);
    ASSERT_TRUE(bundle) << error;
    ASSERT_TRUE(PathConfig::ReadBuiltin("Config/" + name + ".json", shipped));
    ASSERT_TRUE(bundle->text(name + ".json"));
    EXPECT_EQ(*bundle->text(name + ".json"), shipped);
  }
}

TEST_F(TablesTest, ANewerTableFromTheServerReplacesTheShippedOne) {
  // Stands in for the download and answers within the call. One table gets a strategy that is no
  // number, one a weight that is no number, and the others an empty text.
  const auto before = std::exchange(RemoteTables::load, [](const std::string& bundle, Handler<const std::string&> to) {
    to(bundle == "GameScoreTypeJson" ? R"([{"ScoreType":"Memory","scoreStrategy":"x"}])"
       : bundle == "ScoreTimeWeightJson"
           ? R"([{"range1":"1","range2":"2","range3":"3","range4":"4","weight1":"1","weight2":"?"}])"
           : "");
  });
  int completed = 0;
  // Init on this one manager renews the tables of the others too, yet reports completion once.
  games.Init([&] { ++completed; });
  world.frame(0.01);
  EXPECT_EQ(completed, 1);
  EXPECT_EQ(games.GetScoreType(1, 1), ScoreTypeEnum::Memory);
  EXPECT_EQ(games.GetScoreStrategy(1, 1), 1) << "a strategy that is no number reads as the usual one";
  EXPECT_EQ(times.GetRanges(1), (std::array{1, 2, 3, 4}));
  // The usual weights 1, 0.75, 0.5 and 0.25 take over, while the ranges of the same row are still
  // used: the two halves are judged apart.
  EXPECT_EQ(times.GetWeights(1)[1], 0.75f) << "one bad value spoils its row";
  EXPECT_NE(details.GetTrainGoal(1, 1), "") << "what could not be had stays as it was";
  RemoteTables::load = {};
  // Without a loader, completion comes within the call; no frame is run before the count is read.
  games.Init([&] { ++completed; });
  EXPECT_EQ(completed, 2);
  // The loader is shared by the whole process, so later tests need the former one back.
  RemoteTables::load = before;
}

}  // namespace app
