/*
 * Checks the helpers for text, addresses, Base64, dates, version keys and JSON tables, mostly by
 * comparing fixed inputs with fixed results. The plain helpers need no scene. The clock, version
 * and table tests first create a World, because they go through singletons or components. Tests
 * that change shared state, such as the clock, the built-in folder or the remote loader, put it
 * back at their end.
 */
#include <gtest/gtest.h>

#include "app/core/BaseJson.h"
#include "app/core/DataTool.h"
#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "engine/files.h"

namespace app {

TEST(StringHelper, Counts) {
  // 10000 itself still shows its digits; the short form starts above it and drops the remainder,
  // so 10001 becomes 1万.
  EXPECT_EQ(StringHelper::LikeToString(10000), "10000");
  EXPECT_EQ(StringHelper::LikeToString(10001), "1万");
  // The count is capped: 100000000 / 10000 would be 10000万, but 9999万 is the highest shown.
  EXPECT_EQ(StringHelper::LikeToString(100000000), "9999万");
  EXPECT_EQ(StringHelper::CoinNumString(100000), "100000");
  EXPECT_EQ(StringHelper::CoinNumString(150000), "15.0万");
  // Decimals are cut, not rounded: 234567 gives 23.4万, not 23.5万. A zero decimal is left out
  // (12万), and at 2345678 no decimal is shown.
  for (const auto& [value, text] : std::initializer_list<std::pair<int, const char*>>{
           {100000, "100000"}, {234567, "23.4万"}, {120000, "12万"}, {1000000, "100万"}, {2345678, "234万"}})
    EXPECT_EQ(StringHelper::BrainToString(value), text);
  EXPECT_EQ(StringHelper::CutNickName("小星星", 3), "小星星");
  // The limit counts characters, not bytes, and the ellipsis comes on top of the two that are
  // kept.
  EXPECT_EQ(StringHelper::CutNickName("小星星", 2), "小星…");
}
TEST(StringHelper, Addresses) {
  for (const char* url : {"http://a", "http://a/"})
    for (const char* path : {"b", "/b"}) EXPECT_EQ(StringExtention::CombineUrl(url, path), "http://a/b");
  EXPECT_EQ(StringExtention::UrlEncode("a b\n星"), "a%20b%0A%E6%98%9F");
  // The final "%2" lacks its second digit and so stays as it is, while "+" turns into a space.
  EXPECT_EQ(StringExtention::UrlDecode("a+b%0A%E6%98%9F%2"), "a b\n星%2");
  EXPECT_EQ(StringExtention::AppendUrlParam("http://a", "k", "1&2"), "http://a?k=1%262");
  // Both old values of k go, the escaped x is left as written, and the new pair lands before the
  // fragment.
  EXPECT_EQ(StringExtention::AppendUrlParam("http://a?k=1&x=%26&k=2#part", "k", "3"), "http://a?x=%26&k=3#part");
}
TEST(Base64Code, BothWays) {
  for (const char* text : {"", "a", "ab", "abc", "星"}) {
    std::string back = "old";
    EXPECT_TRUE(Base64Code::Decode(Base64Code::Encode(text), back));
    EXPECT_EQ(back, text);
  }
  std::string kept = "old";
  // A failed decode must leave the output as it was, so a caller's earlier value survives.
  EXPECT_FALSE(Base64Code::Decode("a*==", kept));
  EXPECT_EQ(kept, "old");
}
TEST(Base64Code, ByACodePage) {
  for (const auto& [page, code] : {std::pair{"utf-8", "5pif"}, {"gbk", "0Mc="}, {"nobody's", "星"}})
    EXPECT_EQ(Base64Code::EncodeBase64(page, "星"), code);
  EXPECT_EQ(Base64Code::DecodeBase64("gbk", "0Mc="), "星");
  // An unknown code page hands the text back unchanged in both directions; only bad Base64 under a
  // known page throws.
  EXPECT_EQ(Base64Code::DecodeBase64("nobody's", "0Mc="), "0Mc=");
  EXPECT_THROW(Base64Code::DecodeBase64("gbk", "星"), std::invalid_argument);
}

TEST(DateTime, Dates) {
  auto date = [](const char* text) {
    DateTime parsed;
    EXPECT_TRUE(DateTime::Parse(text, parsed)) << text;
    return parsed;
  };
  EXPECT_EQ(date("1970-01-01 00:00:01").TimeStamp(), 1);
  EXPECT_EQ(date("2024/5/1").Text(), "2024-05-01 00:00:00");
  EXPECT_EQ(date("2024-01-01 07:59:59").RevertTimeStamp(), 1);
  // Only 20 minutes lie between the two, but midnight does too: calendar days are counted, not
  // spans of 24 hours.
  EXPECT_EQ(date("2024-03-01 00:10:00").DayOffSet(date("2024-02-29 23:50:00")), 1);
  // The calendars of 2023 (begins on a Sunday) and 2024 (on a Monday).
  EXPECT_EQ(date("2023-01-01").WeekOfYear(), 1);
  // Weeks begin on Monday, so Sunday, January 1 is a week of its own and the next day opens week
  // 2.
  EXPECT_EQ(date("2023-01-02").WeekOfYear(), 2);
  EXPECT_EQ(date("2024-01-07").WeekOfYear(), 1);
  EXPECT_EQ(date("2024-12-31").WeekOfYear(), 53);
  DateTime none;
  for (const char* text : {"", "soon", "2024-02-30", "2024-01-01 25:00:00"}) EXPECT_FALSE(DateTime::Parse(text, none));
}
TEST(DateTime, OffersAndNewDays) {
  World world;
  forgetSingletons();
  auto offered = [](const char* now) {
    DateTime time;
    DateTime::Parse(now, time);
    DateTime::SetNow(time);
    return DateTimeTool::BetweenDateTime("2024-05-10", "2024-05-12");
  };
  // An offer opens 9 hours before its first day begins (May 9, 15:00) and lasts until 12 hours
  // after its last day has ended (May 13, 12:00:00 included).
  EXPECT_FALSE(offered("2024-05-09 14:59:59"));
  EXPECT_TRUE(offered("2024-05-09 15:00:00"));
  EXPECT_TRUE(offered("2024-05-13 12:00:00"));
  EXPECT_FALSE(offered("2024-05-13 12:00:01"));

  EXPECT_TRUE(NewDateCtrl::Instance()->CheckNewDate());
  // The first question uses up the new day, so asking again on the same day answers false.
  EXPECT_FALSE(NewDateCtrl::Instance()->CheckNewDate());
  // The counter counts frames: 129600 frames of a third of a second make 12 hours, which carries
  // the clock from 12:00:01 past midnight.
  for (int hour = 0; hour < 12 * 3600 * 3; ++hour) world.frame(1. / 3);
  EXPECT_TRUE(NewDateCtrl::Instance()->CheckNewDate());
  DateTime::SetNow({-1});  // the device rules again
}

TEST(DataTool, VersionKeys) {
  const std::vector<std::string> keys = {"2_2_0", "2_3_5", "2_1_9"};
  // The nearest key is the highest one not above the version asked for; the keys need not be
  // sorted.
  EXPECT_EQ(DataTool::getNearVersion(keys, "2_3_0"), "2_2_0");
  EXPECT_EQ(DataTool::getNearVersion(keys, "2_3_5"), "2_3_5");
  EXPECT_EQ(DataTool::getNearVersion(keys, "2_0_0"), "");
  EXPECT_EQ(DataTool::compareVersion("2_10", "2_9"), 1);
  EXPECT_EQ(DataTool::compareVersion("3_0", "2_9_9"), -1);
  World world;
  world.canvas().add<GlobalConfig>();
  // The version comes from GlobalConfig, 2.3.0 by default, so the entry for 2_4_0 is passed over
  // and the number 1 comes back as text.
  EXPECT_EQ(DataTool::GetExtraValueOfCurrentVersion(R"({"2_0_0": 1, "2_4_0": "no"})"), "1");
  EXPECT_EQ(DataTool::GetExtraValueOfCurrentVersion(""), "");
}

struct Row {
  std::string id, name = "unnamed";
  FIELDS(Record, id, name)
};
struct RowMgr : BaseJson<RowMgr, Row> {
  RowMgr() : BaseJson("rows") {}
};
struct FarRowMgr : BaseJsonRemote<FarRowMgr, Row> {};
TEST(BaseJson, Tables) {
  World world;
  const std::string builtin = std::exchange(PathConfig::builtin, testing::TempDir() + "tables");
  // The first row has an unknown field and no name: the one is ignored, the other keeps its
  // default.
  Files::write(PathConfig::builtin + "/Config/rows.json", R"([{"id": "1", "more": 5}, {"id": "2", "name": "two"}])");
  ASSERT_EQ(RowMgr::Instance()->JsonList().size(), 2u);
  EXPECT_EQ(RowMgr::Instance()->JsonList()[0].name, "unnamed");
  Files::remove(PathConfig::builtin);
  PathConfig::builtin = builtin;

  // This loader answers within the call: a good table, something that is no JSON, and nothing.
  const auto load = std::exchange(RemoteTables::load, [](const std::string& bundle, Handler<const std::string&> to) {
    to(bundle == "good" ? R"([{"id": "3"}])" : bundle == "bad" ? "<html>" : "");
  });
  FarRowMgr& far = world.canvas().add<FarRowMgr>();
  int answers = 0;
  // Every download calls back, failed or not, but a failure leaves the rows of the good one in
  // place.
  for (const char* bundle : {"good", "bad", "absent"}) far.DownLoadBaseJsonRemote(bundle, [&] { ++answers; });
  EXPECT_EQ(answers, 3);
  ASSERT_EQ(far.JsonList().size(), 1u);
  RemoteTables::load = load;
}

}  // namespace app
