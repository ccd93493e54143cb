// A service that somebody else wrote knows the plain requests alone: it refuses what goes beyond them, remembers no
// keys, and means something else by the names of our own fields. The app must do with that, and lose nothing when it
// closes between two requests, or when the child has another device.
// Needs: activity pk shop tower
#include "app/account/PropManager.h"
#include "app/account/SignIn.h"
#include "app/account/start_test.h"
#include "app/content/StageManager.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/gameshell/HotIndieManager.h"
#include "app/net/Outbox.h"
#include "app/net/UserCache.h"
#include "app/pk/PkRules.h"
#include "app/tower/DayDayUpManager.h"
#include "service/own_test.h"

namespace app {

class PlainService : public StartTest {
 protected:
  std::string Serve(const std::string& path, const std::string& body, const std::string&) override {
    static const std::map<std::string, std::vector<const char*>> unknown{
        {"acc/device/bind-list", {"players", "closed"}},
        {"dwex/log/record/get", {"dataInformation"}},
        {"qembo/user/add-sign", {}},
        {"qembo/user/update-winning-probability", {"brainScore"}},
        {"ssg/prop/consume-prop", {"brainScore"}},
        {"ssg/task/start-challenge", {"play"}}};
    sent.push_back(path);
    Value asked, reply;
    parseJson(body, asked);
    const auto fields = unknown.find(path);
    for (const char* field : fields == unknown.end() ? std::vector<const char*>() : fields->second)
      for (const Value::Member& member : asked.members())
        if (member.key == field) return R"({"code":500,"text":"unknown field"})";
    if (path == "ssg/prop/buy-prop") return R"({"code":404})";
    parseJson(service.answer(path, body, ""), reply);
    Value told = Value::map();
    for (const Value::Member& member : reply.members())
      if (!(member.key == "code" && !member.value.integer())) told.add(member.key, member.value);
    if (told["closed"]) told.set("closed", false);
    if (Value data = told["data"]; data["play"]) {
      data.set("play", 0);
      told.set("data", data);
    }
    return toJson(told);
  }
  void Settle() {
    ASSERT_TRUE(player->until(10, [] { return Outbox::Instance()->IsEmpty(); }));
    player->run(0.5);
  }
  std::string SentBy(const Handler<>& deed) {  // without what only reads
    sent.clear();
    deed();
    Settle();
    std::string changes;
    for (const std::string& path : sent)
      if (path.find("get") == path.npos && path != "isg/token") changes += path.substr(path.rfind('/') + 1) + " ";
    return changes;
  }
  int Kept(const std::string& path, const char* field) {
    return int(service::askAs(service, ID::usrId, path)["data"][field].integer());
  }
  int Coins() { return Kept("qembo/user/get-user", "coinsNum"); }
  static void Sign() {
    UF_SignInRequest request;
    request.code = GlobalConfig::Instance()->signCode;
    request.integralStrategyCode = "coins_20";
    SignIn::Today(SignIn::days, request, {});
  }
  static void BuyPotion() { QB::Prop->BuyProp(ID::usrId, {AppConfig::propCode_yaoshui, 30}, {}); }
  int Potions() {
    return int(service::askAs(service, ID::usrId, "ssg/prop/list-owned-with-code",
                              R"("code":"tsys")")["data"][size_t(0)]["propCount"]
                   .integer());
  }

  std::vector<std::string> sent;
};

TEST_F(PlainService, GetsTheRequestsThatItKnows) {
  ASSERT_TRUE(Start(5));
  ASSERT_FALSE(ID::usrId.empty());
  const struct {
    Handler<> deed;
    std::string changes;
    int coins;
  } cases[] = {
      {[] { QB::Account->AddUserCoins(ID::usrId, 100, "", {}); }, "add-user-integral ", 100},
      {Sign, "add-sign add-user-integral ", 120},
      {BuyPotion, "consume-user-integral provide-prop ", 90},
      {[] {
         QB::Prop->BuyProp(ID::usrId, {"QB_prop_head2", 50, true}, {});
       },
       "provide-prop consume-user-integral ", 40},
      {[] { QB::Stage->SetDayTaskFinish(ID::usrId); }, "update-day-task ", 40},
      {[] { QB::Stage->SetDayTaskStart(ID::usrId); }, "update-day-task ", 40},
      {[] { QB::DayUp->GetDayDayUpGameConfig([](const DayDayUpConfig& tower) { EXPECT_GT(tower.unit, 0); }); },
       "challenge-config ", 40},
      {[] { QB::DayUp->GetDayDayUpStart("QB1009900001", {}); }, "start-challenge ", 30},
      {[] { PkRules::UseTool(AppConfig::propCode_yaoshui, 30, {}); }, "consume-prop update-brain-score ", 30},
  };
  for (const auto& one : cases) {
    EXPECT_EQ(SentBy(one.deed), one.changes);
    EXPECT_EQ(Coins(), one.coins) << one.changes;
  }
  EXPECT_EQ(Potions(), 0);
  EXPECT_EQ(Kept("qembo/user/get-user", "brainScore"), 30);
  EXPECT_EQ(Kept("qembo/user/get-user", "isFinishDayTask"), 1) << "who plays it again has finished it all the same";
}

TEST_F(PlainService, LosesNothingThatAnotherDeviceHasWon) {
  ASSERT_TRUE(Start(5));
  const std::string week = R"("key":"week")", game = R"("code":"QB1009903022","dataInformation":)";
  for (const auto& [path, won] : {std::pair{"qembo/user/update-brain-score", std::string(R"("brainScore":75)")},
                                  {"qembo/user/update-grade", R"("grade":10)"},
                                  {"qembo/user/update-owned", R"("medalId":"203,205")"},
                                  {"isg/cache/set", week + R"(,"value":"[{\"unlocked\":1}]")"},
                                  {"dwex/log/record/add-or-update", game + R"("{\"unlockLevel\":9}")"}})
    service::askAs(service, ID::usrId, path, won);
  EXPECT_EQ(SentBy([] {
              QB::Account->UpdateUserBrain(ID::usrId, 20, {});
              QB::Account->UpdateUserGrade(ID::usrId, 6, {});
              UF_UpdateAchievementRequest prize;
              prize.userId = ID::usrId;
              prize.medalId = "201";
              Outbox::Send(WebMgr::UpdateAchievement, prize);
              UserCache::Write("week", R"([{"unlocked":2}])", 0);
              HotIndieManager::UpdateGameRecordInfo(605, 2, {.unlockLevel = 3});
            }),
            "update-brain-score update-owned set add-or-update ");
  EXPECT_EQ(Kept("qembo/user/get-user", "brainScore"), 95);
  EXPECT_EQ(jsonOf(asked["qembo/user/update-owned"])["medalId"].text(), "201,203,205");
  EXPECT_EQ(service::askAs(service, ID::usrId, "isg/cache/get", week)["data"].text(),
            R"([{"unlocked":2},{"unlocked":1}])");
  int open = 0;
  HotIndieManager::GetGameRecordInfo(605, 2, [&](const IndieGameRecordInfo& record) { open = record.unlockLevel; });
  Settle();
  EXPECT_EQ(open, 9);

  const std::string ask = "qembo/user/get-user";
  answers[ask] = R"({"code":500})";
  QB::Account->UpdateUserBrain(ID::usrId, 20, {});
  player->run(1);
  EXPECT_EQ(Kept(ask, "brainScore"), 95) << "who does not tell the old value gets no new one";
  answers.clear();
  Break("qembo/user/update-brain-score", Lost);
  player->run(15);
  Break("", None);
  Settle();
  EXPECT_EQ(Kept(ask, "brainScore"), 115) << "added once, although the reply was lost";
}

TEST_F(PlainService, GivesWhatIsPaidAndSignedAsTheAppCloses) {
  ASSERT_TRUE(Start(5));
  SentBy([] { QB::Account->AddUserCoins(ID::usrId, 100, "", {}); });
  const struct {
    Handler<> deed;
    const char* first;
    int coins;
  } cases[] = {{BuyPotion, "ssg/integral/consume-user-integral", 70}, {Sign, "qembo/user/add-sign", 90}};
  for (const auto& one : cases) {
    Break(one.first, Late);
    one.deed();
    player->run(1);
    Break("", None);
    ASSERT_TRUE(Start(5));
    Settle();
    EXPECT_EQ(Coins(), one.coins) << one.first;
    EXPECT_EQ(Potions(), 1);
  }
}

}  // namespace app
