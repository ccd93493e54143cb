#include "app/net/WebMgr.h"

#include <map>
#include <set>

#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/net/net_test.h"
#include "app/net/records/Accounts.h"
#include "app/net/records/Activities.h"
#include "app/net/records/AppSettings.h"
#include "app/net/records/Caches.h"
#include "app/net/records/Coins.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Contacts.h"
#include "app/net/records/Contents.h"
#include "app/net/records/DayDayUp.h"
#include "app/net/records/Gifts.h"
#include "app/net/records/IndieRanks.h"
#include "app/net/records/Logs.h"
#include "app/net/records/Orders.h"
#include "app/net/records/Props.h"
#include "app/net/records/Reports.h"
#include "app/net/records/Seasons.h"
#include "app/net/records/Shares.h"
#include "app/net/records/SignIns.h"
#include "app/net/records/Stages.h"
#include "app/net/records/Tasks.h"
#include "app/net/records/Users.h"
#include "app/net/records/Videos.h"
#include "service/Server.h"

namespace app {

using WebMgrTest = NetTest;

// ---- every endpoint, against the local service ----

struct Filler final : FieldList {  // plausible values for the fields of a request
  std::string code;                // of whatever it asks for
  std::string user = "g1";
  void field(std::string_view name, Field field) override {
    static const std::map<std::string_view, const char*> known = {
        {"thirdType", "wx"},
        {"stageType", "Math"},
        {"ageGroup", "primary"},
        {"gender", "M"},
        {"format", "yyyy-MM-dd"},
        {"pcode", "free_trial"},
        {"actionCode", "x7Xy1AjF"},
        {"type", "gold_coin"},
        {"propType", "store"},
        {"phoneNumber", "13800000000"},
        {"score", "1"},
    };
    const bool isCode = name.ends_with("ode") && name != "strategyCode";
    const auto found = known.find(name);
    Value texts = Value::list();
    for (const char* grade : {"1", "2", "3", "4", "5"}) texts.add(grade);
    const std::string text = name == "userId" ? user : found != known.end() ? found->second : isCode ? code : "1";
    for (const Value& value : {Value(text), Value(1), Value(true), texts})
      if (field.type->read(*field.type, field.at, value)) return;
  }
};

struct Replies {
  int asked = 0;
  std::string code;
  std::set<std::string> answered, unreadable, unknown;

  template <class Reply> Handler<const Reply&> taker(const std::string& name) {
    ++asked;
    return [=, this](Reply reply) {
      --asked;
      Value code, text;
      getField(reply, "code", code);
      getField(reply, "text", text);
      (code.integer() == WebConnector::Failed ? unreadable : answered).insert(name);
      if (text.text() == "local") unknown.insert(name);
    };
  }
  template <class Request, class Reply> void post(const char* name, const Endpoint<Request, Reply>& operation) {
    Request request;
    Filler filler;
    filler.code = code;
    if (std::string(name) == "CancleAccount") filler.user = "another";  // nobody answers a child who is gone
    request.fields(filler);
    operation(request, taker<Reply>(name));
  }
  template <class Reply> void get(const char* name, const FileEndpoint<Reply>& operation) {
    operation(taker<Reply>(name));
  }
};
#define MANAGER(Name)       \
  struct All##Name : Name { \
    static void call(Replies& replies) {
#define POST(operation, server, path, Request, Reply) replies.post(#operation, operation);
#define GET(operation, path, Reply) replies.get(#operation, operation);
#define END \
  }         \
  }
#include "app/net/Endpoints.inc"

TEST_F(WebMgrTest, ServiceAnswersEveryEndpointWithAReadableReply) {
  service::Server local;
  local.start();
  const std::string base = local.url();
  PathUtility::urlGamePrefix = base;
  PathUtility::unitImgPrefix = base + "img/";
  PathUtility::accoutUrlPrefix = base + "acc";
  PathUtility::bossUrlPrefix = base + "boss";
  Replies replies;
  for (const char* code : {"1", "QB_Switch_Column", "QB_mobileUnit1_column", "QB1009900001", "qembo", "qembo_month",
                           "vip_3day", "QB_prop_tsys", "task_20"}) {
    replies.code = code;
#define MANAGER(Name) All##Name::call(replies);
#define POST(...)
#define GET(...)
#define END
#include "app/net/Endpoints.inc"
    finish();
  }
  EXPECT_GT(replies.answered.size(), 170u);
  EXPECT_EQ(replies.asked, 0) << "requests without a reply";
  EXPECT_EQ(replies.unreadable, std::set<std::string>());
  // Outside platforms, offers of the operators, and content that is not made yet.
  const std::set<std::string> notHere{"ExchangeProp",     "GetAppLuanch",   "GetExamList",      "GetExpReport",
                                      "GetWXAccessToken", "TaskReceived",   "GetExperienceVip", "GetExperienceVipDays",
                                      "GetVipByCode",     "ReportAuthInfo", "LenovoAuth",       "GetXiaomiDeepLink",
                                      "GetVivoUserInfo"};
  EXPECT_EQ(replies.unknown, notHere);
}

// ---- operations that build their request ----

TEST_F(WebMgrTest, AccessLogNamesWhereTheChildCameFrom) {
  WebMgr::preCode.clear();
  WebMgr::preCodeType = "init";
  const struct {
    const char *target, *type, *source, *accessType, *sourceCode, *sourceType, *pageAfter;
  } cases[] = {
      {"QB_a_column", "", "", "column", "QB_tanchuang_column", "column", "QB_a_column"},
      {"QB_b_column", "", "", "column", "QB_a_column", "column", "QB_b_column"},
      {"QB_c_button", "", "", "button", "QB_b_column", "column", "QB_b_column"},
      {"QB_parentLock_column", "", "", "column", "QB_b_column", "column", "QB_b_column"},
      {"home", "", "x", "home", "x", "x", "home"},
      {"QB_d_game", "album", "", "album", "home", "home", "QB_d_game"},
  };
  for (const auto& one : cases) {
    WebMgr::AddAccessLog(one.target, one.type, one.source);
    finish();
    const Value& log = sent.back().body;
    EXPECT_EQ(log["accessCode"].text(), one.target);
    EXPECT_EQ(log["accessType"].text(), one.accessType) << one.target;
    EXPECT_EQ(log["sourceCode"].text(), one.sourceCode) << one.target;
    EXPECT_EQ(log["sourceType"].text(), one.sourceType) << one.target;
    EXPECT_EQ(WebMgr::preCode, one.pageAfter) << one.target;
  }
}

TEST_F(WebMgrTest, NewPrizesAreAddedToThoseOwned) {
  answer = [](const Sent&) { return Answer{200, R"({"code":0,"data":{"medalId":"3,x,3,5","giftId":"1"}})"}; };
  UF_UpdateAchievementRequest request;
  request.medalId = "7";
  WebMgr::UpdateAchievementInfo(request, {});
  finish();
  EXPECT_EQ(sent.back().path, "/qembo/user/update-owned");
  EXPECT_EQ(sent.back().body["medalId"].text(), "7,3,5");
  EXPECT_FALSE(sent.back().body["giftId"]);

  answer = [](const Sent&) { return Answer{200, R"({"code":1})"}; };  // what is owned cannot be read
  int code = 0;
  WebMgr::UpdateAchievementInfo(request, [&](const UF_UpdateAchievementResponse& reply) { code = reply.code; });
  finish();
  EXPECT_EQ(sent.back().path, "/qembo/user/get-owned");
  EXPECT_EQ(code, 1);
}

TEST_F(WebMgrTest, OpenRequestsCarryWhatTheirCallerKnows) {
  answer = [](const Sent&) { return Answer{200, R"({"code":0,"data":{"days":3}})"}; };
  OpenRequest request;
  request.userId = "g1";
  request.members.add("code", "QB7");
  int64_t days = 0;
  WebMgr::urlPrefix = url + "/api/";
  OpenWebMgr::GetVivoUserInfo(request, [&](const OpenResponse& reply) { days = reply.data["days"].integer(); });
  finish();
  EXPECT_EQ(sent[0].path, "/api/ssg/channel/vivo/get-user-info");
  EXPECT_EQ(toJson(sent[0].body), R"({"appCode":"a1","userId":"g1","versionCode":"2.3.0","code":"QB7"})");
  EXPECT_EQ(days, 3);
}

TEST_F(WebMgrTest, PublicAddressIsFoundWhereThePageLeads) {
  answer = [this](const Sent& request) {
    return Answer{200, request.path == "/" ? "<script>location.href=\"" + url + "/ip\"</script>" : "here [1.2.3.4]!"};
  };
  std::string found;
  WebTool::lookUpPage = url;
  WebTool::GetIP([&](const std::string& address) { found = address; });
  finish();
  WebTool::lookUpPage.clear();
  EXPECT_EQ(found, "1.2.3.4");
}

TEST_F(WebMgrTest, VideoLeftOpenIsClosedByTheNextRun) {
  TrailManager trail;
  ID::usrId = "g1";
  trail.EnterVideo("g1", "c7", true, false);
  finish();
  EXPECT_EQ(paths(), "/isg/log/vod/update-last /isg/log/vod ");
  EXPECT_EQ(sent[1].body["vodType"].text(), "passive");

  const TrailManager::Rooms usual = TrailManager::rooms;
  TrailManager::rooms.lastVideo = [](const std::string&, Handler<const std::string&, int> tell) { tell("c7", 40); };
  for (int run = 0; run < 2; ++run) {
    trail.Initialize("g1");
    finish();
  }
  ASSERT_EQ(sent.size(), 3u) << "once";
  EXPECT_EQ(sent[2].body["vodDuration"].integer(), 40);
  TrailManager::rooms = usual;
  ID::usrId.clear();
}

}  // namespace app
