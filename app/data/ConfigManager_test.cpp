/*
 * Runs ConfigManager against made-up server replies and checks what its getters then say. Tests
 * fill `columns` and `replies`, and the fixture's `answer` turns them into HTTP answers when a
 * request comes, so a table must be filled before the Load() that is to read it. Load() drives
 * frames and network until the start has completed. Some tests replace `answer` to break or delay
 * replies, and the last one talks to a local service instead.
 */
#include "app/data/ConfigManager.h"

#include <future>

#include "app/net/ID.h"
#include "app/net/net_test.h"
#include "service/Server.h"

namespace app {

struct ConfigTest : NetTest {
  ConfigManager& config = world.canvas().add("Config").add<ConfigManager>();
  std::map<std::string, std::string> columns;  // materials by code; a column that is not here is refused
  std::map<std::string, std::string> replies;  // whole replies by the end of the path

  ConfigTest() {
    GlobalConfig::Instance()->RuntimeConfig.isLog = false;
    answer = [this](const Sent& request) {
      // Whole replies go first, matched by the end of the path; what is left over is looked up as
      // a column by the `code` in its body.
      for (const auto& [path, reply] : replies)
        if (request.path.ends_with(path)) return Answer{200, reply};
      const auto column = columns.find(request.body["code"].text());
      if (column == columns.end()) return Answer{200, R"({"code":1,"text":"none"})"};
      return Answer{200, R"({"code":0,"data":{"groups":[{"description":"mobile_qembo","extra":"{\"0_0_0\":\"-1\"}",)"
                         R"("materials":[)" +
                             column->second + "]}]}}"};
    };
  }
  ~ConfigTest() override {
    // isMember is static and would outlive the fixture, so a test's choice is taken back here.
    ConfigManager::isMember = [](const std::string&) { return false; };
  }
  int Load() {  // how often `complete` came
    int completed = 0;
    config.Initialize("u1", [&](bool isDone) { completed += isDone; });
    // Gives up after 2000 frames of 0.01, 20 seconds of the world's time, so a start that never
    // completes yields 0. finish() runs before the count is returned, so a second completion
    // arriving there is counted too and fails the callers' check for 1.
    for (int frame = 0; frame < 2000 && !completed; ++frame) {
      if (Http::running()) Http::wait(1);
      world.frame(0.01);
    }
    finish();
    return completed;
  }
};

TEST_F(ConfigTest, SwitchesFollowTheirColumn) {
  ASSERT_EQ(Load(), 1);
  EXPECT_TRUE(config.IsFreeLessonShow() && config.IsShowMapDayTaskGuide() && config.IsShowOrderPopPreviewBtn());
  EXPECT_FALSE(config.IsBtnDouYinShow() || config.IsShowAppGray() || config.IsVedioAutoPlay());

  // The rows vary how a switch is written: its name in `description` or `text`, blanks around it,
  // 1 as number or text, an extra that is no JSON. The first row names two switches, of which
  // btn_douyin must stay off.
  columns["QB_Switch_Column"] = R"(
    {"description":"btn_douyin","text":"btn_order","extra":"{\"show\":1}"},
    {"description":"show_free_lesson","extra":"{\"show\":\"true\"}"},
    {"text":" set_invita_btn ","extra":"{\"show\":\"0\"}"},
    {"description":"order_pop_preview","extra":"{\"show\":\"0\"}"},
    {"description":"show_map_day_task_guide","extra":"{\"bool\":\"0\"}"},
    {"text":"vedio_auto_play","extra":"{\"auto_play\":\"1\"}"},
    {"text":"font_page","extra":"{\"show\":\"1\",\"order\":\"1\"}"},
    {"text":"show_appgray","extra":"not JSON"})";
  columns["QB_iosAuditControl_column"] = R"({"text":"iOS_audit","extra":"{\"show\":\"1\"}"})";
  ASSERT_EQ(Load(), 1);
  EXPECT_TRUE(config.IsBtnFontPageOrderShow()) << "the table's first fitting name counts";
  EXPECT_FALSE(config.IsBtnDouYinShow());
  EXPECT_FALSE(config.IsFreeLessonShow()) << "only 1 is on";
  EXPECT_FALSE(config.IsSetInvitaBtnShow());
  EXPECT_TRUE(config.IsShowOrderPopPreviewBtn() && config.IsShowMapDayTaskGuide()) << "these go by their text alone";
  EXPECT_TRUE(config.IsVedioAutoPlay() && config.GetFontPageConfig().show && config.GetFontPageConfig().beforeMap);

  EXPECT_FALSE(config.IsAudit()) << "only Apple's store examines the app";
  EXPECT_TRUE(config.IsH5PayShow());
  // Only the channel changes between the two loads, so IsAudit turning true is due to it and not
  // to the column.
  GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::apple_mobile;
  ASSERT_EQ(Load(), 1);
  EXPECT_TRUE(config.IsAudit() && config.IsH5PayShow());
}

TEST_F(ConfigTest, MembersSeeWhatIsMeantForThem) {
  struct Case {
    const char* permission;
    bool member, others;
  };
  // The backslashes belong to the value, since it is pasted into a JSON string. Without a
  // permission both kinds see the button; 0 shows it to others only, 1 to members only.
  for (const Case& one : {Case{"{\\\"show\\\":\\\"1\\\"}", true, true},
                          {"{\\\"show\\\":\\\"1\\\",\\\"permission\\\":\\\"0\\\"}", false, true},
                          {"{\\\"show\\\":\\\"1\\\",\\\"permission\\\":\\\"1\\\"}", true, false}}) {
    columns["QB_Switch_Column"] = R"({"text":"btn_activity","extra":")" + std::string(one.permission) + "\"}";
    columns["QB_pendant_column"] = R"({"name":"挂件控制","extra":")" + std::string(one.permission) + R"("},
      {"type":"viewpage","name":"n","path":"p","imageUrl":"{\"img0\":\"a.png\"}","extra":"{\"log_keyword\":\"k\"}"},
      {"type":"game"})";
    ASSERT_EQ(Load(), 1);
    for (const bool member : {false, true}) {
      // Membership changes without another Load(), so the getters must ask isMember when called
      // and not keep an answer from loading.
      ConfigManager::isMember =
          member ? [](const std::string&) { return true; } : [](const std::string&) { return false; };
      const bool expected = member ? one.member : one.others;
      EXPECT_EQ(config.IsBtnActivityShow(), expected) << one.permission << member;
      int asked = 0;
      config.GetGuaJianConfig("u1", [&](const QEMBOGuaJian& pendant) {
        ++asked;
        EXPECT_EQ(pendant.Show, expected) << one.permission << member;
        // ASSERT_EQ leaves just this callback, which guards the indexing below. The bare `game`
        // row must not have become an item.
        ASSERT_EQ(pendant.GuaJianItems.size(), 1u);
        EXPECT_EQ(pendant.GuaJianItems[0].Image, url + "/img/a.png");
        EXPECT_EQ(pendant.GuaJianItems[0].LogKeyword, "k");
      });
      finish();
      EXPECT_EQ(asked, 1);
    }
  }
}

TEST_F(ConfigTest, PagesPicturesAndUnits) {
  // Of two rows for one page the first counts. A relative url gets the server's /img/ prefix while
  // a full one stays as it is, and materialVersion is expected for PrivacyProtocolVersion, even as
  // the number 7, but not for DouYin.
  columns["QB_H5_Column"] =
      R"({"text":"douyin","name":"first","extra":"{\"url\":\"a/b.html\",\"materialVersion\":\"9\"}"},
    {"text":"douyin","name":"second"}, {"text":"Service","extra":"{\"url\":\"https://x.cn/s\"}"},
    {"description":"PrivacyProtocolVersion","extra":"{\"materialVersion\":7}"}, {"text":"DouYin"})";
  columns["QB_order_h5_column"] = R"({"text":"Service","extra":"{\"url\":\"https://other\"}"}, {"text":"H5Order"})";
  // Flags stand as name=value inside the text. TRUE with blanks around it must read as on, 1 as
  // off, and the bare name IsSeasonOnline as on.
  columns["QB_MonthSeason_column"] = R"({"text":"IsShowAwardsList=1"}, {"text":"IsCountryOnline= TRUE "},
    {"text":"RelationType=PhoneNum"}, {"text":"RuleImage","imageUrl":"{\"img0\":\"rule.png\"}"}, {"text":"IsSeasonOnline"})";
  replies["list-image-url-with-contain-code"] = R"({"code":0,"data":{"QB_prop_2":"b.png","QB_prop_1":"a.png"}})";
  replies["get-is-processing"] = R"({"code":0,"data":true})";
  replies["list-by-pcode"] =
      R"({"code":0,"data":[{"code":"middle","value":" 3, x,1 ,12"},{"code":"other","value":"1"}]})";
  ASSERT_EQ(Load(), 1);

  using enum QEMBOH5Type;
  EXPECT_EQ(config.GetH5Config(DouYin)->name, "first");
  EXPECT_EQ(config.GetH5Config(DouYin)->url, url + "/img/a/b.html");
  EXPECT_EQ(config.GetH5Config(DouYin)->version, "");
  EXPECT_EQ(config.GetH5Config(Service)->url, "https://x.cn/s");
  EXPECT_EQ(config.GetH5Config(PrivacyProtocolVersion)->version, "7");
  EXPECT_TRUE(config.GetH5Config(UnKnown) && config.GetH5Config(H5Order));
  EXPECT_FALSE(config.GetH5Config(Privacy));

  EXPECT_EQ(config.GetPhotoFrameList(), (std::vector<std::string>{"QB_prop_2", "QB_prop_1"}));
  EXPECT_EQ(config.GetHeadImageUrl("QB_prop_1"), url + "/img/a.png");
  EXPECT_EQ(config.GetHeadImageUrl("?"), "");

  const QEMBORankConfig& rank = config.GetRankConfig();
  EXPECT_TRUE(rank.IsSeasonOnline && !rank.IsShowAwardsList && rank.IsCountryOnline && config.IsSeasonOnLine());
  EXPECT_EQ(rank.RelationTypeValue, RelationType::PhoneNum);
  EXPECT_EQ(rank.ruleBtnImgUrl, url + "/img/rule.png");

  // From " 3, x,1 ,12" the blanks are trimmed and the unreadable x is dropped. No row gives Low,
  // so its getter yields nothing.
  EXPECT_EQ(*config.GetFreeUnitConfig(QEMBOAgeGroup::Mid), (std::vector<int>{3, 1, 12}));
  EXPECT_FALSE(config.GetFreeUnitConfig(QEMBOAgeGroup::Low));

  answer = [](const Sent&) { return Answer{502, "the gateway is down"}; };
  ASSERT_EQ(Load(), 1);
  EXPECT_TRUE(config.GetH5Config(Service) && config.GetFreeUnitConfig(QEMBOAgeGroup::Mid)) << "what was known stays";
}

TEST_F(ConfigTest, HowMuchOfAVideoIsFree) {
  const auto free = [&](const char* values) {
    replies["list-by-pcode"] = std::string(R"({"code":0,"data":[)") + values + "]}";
    config.LoadVideoFreeCategory("u1");
    finish();
    const QEMBOExtraLessonDetail& is = config.GetVideoFreeCategory();
    // Count and duration are added, so a stray value in either one shows. The type is the enum's
    // number, not the server's: free_type 1 comes out as 3, and is_free 1 outranks free_type 2.
    return std::to_string(int(is.freeType)) + " " + std::to_string(is.freeCount + is.freeDuration);
  };
  EXPECT_EQ(free(R"({"code":"free_type","value":"1"},{"code":"free_duration","value":"90"})"), "3 90");
  EXPECT_EQ(free(R"({"code":"free_type","value":"2"},{"code":"free_count","value":"x"})"), "2 0");
  EXPECT_EQ(free(R"({"code":"is_free","value":"1"},{"code":"free_type","value":"2"})"), "1 0");
}

TEST_F(ConfigTest, NoBrokenStepStopsTheStart) {
  columns["QB_Switch_Column"] = R"({"text":"btn_douyin","extra":"{\"show\":\"1\"}"})";
  const auto sound = answer;
  constexpr size_t requests = 9;
  for (const Answer& broken : {Answer{500, ""}, {200, ""}, {200, "[]"}, {200, R"({"code":0,"data":3})"}})
    for (size_t step = 0; step < requests; ++step) {
      sent.clear();
      // `sent` already holds the request being answered, so step 0 breaks the first and step 8 the
      // ninth. Four kinds of broken answer make 36 starts, each of which must complete and still
      // send all nine requests.
      answer = [&](const Sent& request) { return sent.size() == step + 1 ? broken : sound(request); };
      ASSERT_EQ(Load(), 1) << "request " << step << " answered with " << broken.status << " " << broken.body;
      EXPECT_EQ(sent.size(), requests);
    }
}

TEST_F(ConfigTest, ASilentServerIsNotWaitedForAndMayAnswerLate) {
  columns["QB_Switch_Column"] = R"({"text":"btn_douyin","extra":"{\"show\":\"1\"}"})";
  std::promise<void> speak;
  const auto sound = answer;
  answer = [&, spoken = speak.get_future().share()](const Sent& request) {
    spoken.wait();
    return sound(request);
  };
  int completed = 0;
  config.Initialize("u1", [&](bool) { ++completed; });
  // 50 frames of 0.2 are 10 seconds of the world's time, within which the start must complete
  // without a single answer.
  for (int frame = 0; frame < 50; ++frame) world.frame(0.2);
  EXPECT_EQ(completed, 1);
  EXPECT_FALSE(config.IsBtnDouYinShow());
  speak.set_value();
  // The late answers still set the switches, but must not call the completion again.
  finish();
  EXPECT_EQ(completed, 1);
  EXPECT_TRUE(config.IsBtnDouYinShow());
}

TEST_F(ConfigTest, WorksWithTheLocalService) {
  service::Server server;
  server.start();
  // Requests now go to the service, whose own data gives the values below.
  PathUtility::urlGamePrefix = server.url();
  ASSERT_EQ(Load(), 1);
  EXPECT_TRUE(config.IsBtnFontPageOrderShow() && config.IsVedioAutoPlay());
  EXPECT_FALSE(config.IsSetInvitaBtnShow());
  EXPECT_EQ(*config.GetFreeUnitConfig(QEMBOAgeGroup::Low), (std::vector<int>{1, 2, 3}));
  EXPECT_NE(config.GetHeadImageUrl("QB_prop_head1"), "");
  std::string agreement;
  config.GetPrivateAgreement("u1", "隐私协议", [&](const std::string& text) { agreement = text; });
  finish();
  EXPECT_NE(agreement, "");
}

}  // namespace app
