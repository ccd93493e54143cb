/*
 * Runs DataMgr against a made-up server and checks what it sends, keeps and reports. The lambda in
 * answer plays the server, finish() comes after a call and before its results are read, and sent
 * holds the requests in order. The callbacks add their results to one string, so a single
 * comparison shows both the values and their order.
 */
#include "app/data/DataMgr.h"

#include "app/core/DateTime.h"
#include "app/net/ID.h"
#include "app/net/net_test.h"
#include "app/net/records/Columns.h"
#include "app/ui/UIManager.h"

namespace app {

struct DataTest : NetTest {
  Node& node = world.canvas().add("Data");
  UIManager& panels = node.add<UIManager>();
  DataMgr& data = node.add<DataMgr>();
  DataTest() { GlobalConfig::Instance()->RuntimeConfig.isLog = false; }
};

TEST_F(DataTest, AHeadIsBoughtOnce) {
  std::string heard;
  const auto tell = [&](bool isAdded) { heard += isAdded ? "yes " : "no "; };
  // A reply code other than 0 is a failed purchase: the store must stay empty, and the same head
  // can be bought afterwards.
  answer = [](const Sent&) { return Answer{200, R"({"code":7})"}; };
  data.AddHeadImgItem("QB_prop_head4", tell);
  finish();
  EXPECT_TRUE(data.GetHeadImageStore().empty());
  answer = [](const Sent&) { return Answer{200, R"({"code":0})"}; };
  data.AddHeadImgItem("QB_prop_head4", tell);
  finish();
  // The head is already in the store, so this call is refused without a request: three calls, two
  // entries in sent.
  data.AddHeadImgItem("QB_prop_head4", tell);
  finish();
  EXPECT_EQ(heard, "no yes no ");
  EXPECT_EQ(sent.size(), 2u);
  EXPECT_EQ(sent[1].body["propCode"].text(), "QB_prop_head4");
  EXPECT_EQ(data.GetHeadImageStore(), (std::vector<std::string>{"QB_prop_head4"}));
}

TEST_F(DataTest, TodaysCountersLiveOnTheServer) {
  std::map<std::string, std::string> kept;
  // Plays a key-value store: a path ending in "set" writes the value, and the stored value goes
  // back either way. A key never written reads as an empty string, which must count as free.
  answer = [&](const Sent& request) {
    std::string& value = kept[request.body["key"].text()];
    if (request.path.ends_with("set")) value = request.body["value"].text();
    return Answer{200, R"({"code":0,"data":")" + value + "\"}"};
  };
  ID::usrId = "u1";
  DateTime::SetNow(DateTime::Of(2026, 5, 9));
  std::string heard;
  data.GetPlayOneFree([&](bool isPlayed) { heard += isPlayed ? "played " : "free "; });
  finish();
  data.SetPlayOneFree();
  finish();
  data.GetPlayOneFree([&](bool isPlayed) { heard += isPlayed ? "played " : "free "; });
  finish();
  // Two calls on one day count 1 and then 2. The 2 is kept under the user id, the key's name and
  // the date joined together.
  for (int i = 0; i < 2; ++i) {
    data.AddLearnUnitCountToday([&](bool isKept, int count) { heard += isKept ? std::to_string(count) + " " : "?"; });
    finish();
  }
  EXPECT_EQ(heard, "free played 1 2 ");
  EXPECT_EQ(kept["u1LearnUnitCountTodayKey20260509"], "2");
  // The id is static and would otherwise reach the tests that run later in the same process.
  ID::usrId.clear();
}

TEST_F(DataTest, ChannelSwitchesGoByVersion) {
  PageDetailsResponse reply;
  reply.code = 1;
  data.SetChannelConfigData(reply);
  EXPECT_TRUE(data.ChannelConfig().IsPopupDisplay() && !data.ChannelConfig().IsOrderButton());
  // Each extra is JSON text inside JSON, with versions as its members. An entry for 1_0_0 turns
  // the order button on, while one for 99_0_0 alone leaves the popup off.
  ASSERT_TRUE(fromJson(reply, R"({"code":0,"data":{"groups":[{"description":"orderButton","extra":"{\"1_0_0\":\"1\"}"},
    {"description":"popupDisplay","extra":"{\"99_0_0\":\"1\"}"}]}})"));
  data.SetChannelConfigData(reply);
  EXPECT_TRUE(!data.ChannelConfig().IsPopupDisplay() && data.ChannelConfig().IsOrderButton());
}

TEST_F(DataTest, ThePlayersRecord) {
  // The date is packed into one number: 2016, 5 and 9 give 20160509. Slashes or a missing day fall
  // back to 1 January 2018. The last text stays in Player.birthday, and the saved copy is compared
  // with it below.
  for (const auto& [text, expected] :
       {std::pair{"2016-05-09", 20160509}, {"2017/1/1", 20180101}, {"2016-05", 20180101}}) {
    data.Player.birthday = text;
    int year, month, day;
    data.GetBirthday(year, month, day);
    EXPECT_EQ(year * 10000 + month * 100 + day, expected) << text;
  }
  for (const auto& [skin, look] :
       {std::pair{"", "A"}, {"QB_prop_head1", "A"}, {"QB_prop_skin2", "C"}, {"QB_prop_skin9", ""}})
    EXPECT_EQ(DataMgr::GetSpineIdBySkinId(skin), look) << skin;
  EXPECT_EQ(data.Player.scoresStatisList.size(), 210u);

  std::string balance = "?";
  answer = [](const Sent&) { return Answer{200, R"({"code":0,"data":{"extra":"{\"point_balance\":\"12\"}"}})"}; };
  data.GetPointBalance([&](const std::string& points) { balance = points; });
  finish();
  EXPECT_EQ(balance, "12");

  data.SaveData();
  std::string file;
  Info read;
  ASSERT_TRUE(Files::read(folder + "/PlayerData.json", file) && fromJson(read, file));
  EXPECT_EQ(read.birthday, "2016-05");
}

}  // namespace app
