// Whatever closes, and whenever: what a child has earned is there at the next start. Each road is walked up to the
// answer or the press that earns something. From then on it is cut off at some moment, in one of five ways, and the
// next start must find what an undisturbed road leaves.
//
// A few cuts are part of every run; CUTS=100 tries so many on each road and tells what it has found.
// Needs: order activity pk share
#include <algorithm>
#include <filesystem>
#include <iostream>

#include "app/account/AccountManager.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/pk/PkMatch.h"
#include "app/share/SignManager.h"
#include "app/trial/Walk_test.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/sound.h"
#include "engine/worker.h"
#include "service/own_test.h"

namespace app {
namespace {

namespace fs = std::filesystem;

enum class How { Killed, Closed, Silent, Slow, Gone };  // the app; or the service, and a little later the app
constexpr const char* hows[] = {"killed", "closed", "without an answer", "with late answers", "without the service"};

class Cuts;
struct Deed {
  const char* name;
  double lasts;                         // seconds from the deed until the child is back on the map
  int cuts;                             // in every run,
  How first;                            // beginning with this way
  std::function<void(Cuts&)> prepare;   // once: up to where each try begins
  std::function<void(Cuts&)> act;       // until it is earned
  std::function<void(Cuts&)> makeGood;  // what a child would do at the next start when nothing came of it
  const char* leaves;                   // what is found in the end
};

class Cuts : public testing::TestWithParam<const Deed*>, public Walk {
 public:
  using Walk::ComeTo, Walk::Do, Walk::Play, Walk::See, Walk::Tap, Walk::robot;

  void SetUp() override {
    Files::setDataPath(folder / "device");
    setenv("APP_DATA", Files::dataPath().c_str(), true);  // the robot leaves the folder as it is
    Sound::loadFolder("build/content/builtin/sound");
  }
  void TearDown() override {
    EndApp();
    service.reset();
    unsetenv("APP_DATA");
    Files::setDataPath(usual);
    Files::remove(folder);
  }

  // ---- the family's computer ----

  void Begin() {
    service = std::make_unique<service::Server>(service::Settings{.data = folder / "service"});
    StartApp();
  }
  void StartApp() {
    robot = std::make_unique<Robot>(*service);
    Do("start");
    Do("expect \"\"");
  }
  void EndApp() {
    robot.reset();
    Http::shutdown();
    Worker::wait();
    Preferences::reload();
  }
  void KillApp() {  // nothing that it would still have written is there
    const fs::path now = folder / "killed";
    Copy(folder / "device", now);
    EndApp();
    Copy(now, folder / "device");
    Preferences::reload();
  }
  static void Copy(const fs::path& from, const fs::path& to) {
    fs::remove_all(to);
    fs::create_directories(to);
    std::error_code isBeingWritten;  // beside its place, where nobody reads it
    for (const auto& entry : fs::recursive_directory_iterator(from)) {
      const fs::path place = to / fs::relative(entry.path(), from);
      if (entry.is_directory()) fs::create_directories(place);
      else fs::copy_file(entry.path(), place, fs::copy_options::overwrite_existing, isBeingWritten);
    }
  }
  void KeepAsBeginning() {
    EndApp();
    service.reset();
    for (const char* part : {"device", "service"}) Copy(folder / part, folder / "beginning" / part);
  }
  void BeginAgain() {
    EndApp();
    service.reset();
    for (const char* part : {"device", "service"}) Copy(folder / "beginning" / part, folder / part);
    Begin();
    Do("see DayTaskBtn 20");
  }

  // ---- the way on, as a child goes it that presses whatever comes ----

  void WalkOn(double time) {
    constexpr double aLook = 1.5;  // seconds at each page
    for (; time > 0; time -= aLook) {
      robot->player().run(std::min(time, aLook));
      if (!UIManager::Instance()->IsOnTop(UIPanelType::MapPrimary)) robot->player().press(Key::Escape);
    }
  }
  void CutOff(How how, double after) {
    constexpr double untilGivenUp = 4;  // seconds without the service
    WalkOn(after);
    if (how == How::Silent) service->set(service::Fault::Silent);
    if (how == How::Slow) service->set(service::Fault::Slow);
    if (how == How::Gone) service->stop();
    if (how >= How::Silent) WalkOn(untilGivenUp);
    if (how == How::Closed) EndApp();
    else KillApp();
    service->stop();
    service->set(service::Fault::None);
    service->start();
  }

  // ---- what there is ----

  Value Ask(const std::string& path, const std::string& more = {}) {
    return service::askAs(*service, ID::usrId, path, more)["data"];
  }
  std::string Found() {  // by the app and by the service
    Do("see DayTaskBtn 20");
    robot->player().until(10, [] { return Outbox::Instance()->IsEmpty(); });
    Do("wait 2");  // the map gives what is due
    if (GetParam()->makeGood) GetParam()->makeGood(*this);
    const auto number = [](const Value& value) { return std::to_string(value.integer()); };
    const StageManager& stage = *QB::Stage;
    const Value record = Ask("qembo/user/get-user"), owned = Ask("qembo/user/get-owned");
    const Value board = Ask("qembo/user/get-sign-record", R"("code":")" + GlobalConfig::Instance()->signCode + '"');
    return std::to_string(QB::Account->GetUserInfo().coinsNum) + " coins, " +
           number(Ask("ssg/integral/get-integral", R"("type":"gold_coin")")["count"]) + " points, " +
           std::to_string(stage.GetAllStars()) + " stars, report " + std::to_string(stage.GetUnitScore(1).totalScore) +
           ", task " + (stage.IsDayTaskComplete(ID::usrId) ? "done" : "open") + ", won " +
           number(record["pkWinCount"]) + " of " + number(record["pkCount"]) + " with " + number(record["brainScore"]) +
           ", signed " + number(board["signCount"]) + ", owned " + owned["medalId"].text() + " " +
           owned["achieveId"].text() + " " + owned["giftId"].text();
  }

  std::unique_ptr<service::Server> service;

 private:
  const fs::path folder = Files::temporaryPath("cuts");
  const std::string usual = Files::dataPath();
};

// ---- the deeds ----

void awaitTheMap(Cuts& child) { child.Do("see DayTaskBtn 20"); }
void playFourGames(Cuts& child) {
  child.Tap("DayTaskBtn");
  child.Do("wait 1");
  if (child.See("你几岁啦？")) child.Tap("primary");
  child.Tap("startBtn");
  for (int level = 1; level <= 4; ++level) {
    child.Play(child.ComeTo(level));
    child.Tap("btn_confirm");
  }
}
void playTheLast(Cuts& child) {
  for (const char* control : {"DayTaskBtn", "startBtn"}) child.Tap(control);
  child.Play(child.ComeTo(5), 0, [] { return !Outbox::Instance()->IsEmpty(); });
}
void winABattle(Cuts& child) {
  GlobalConfig::Instance()->gameAccessEnum = GameAccessTypeEnum::DeveloperPk;
  GlobalConfig::Instance()->developerPk = {1000, 1000, 0, {{1, 2, 1}}};  // the question; the rival takes its time
  PanelMgr::OpenPKFromHome();
  child.Do("see btn_play 5");
  child.Do("wait 1");
  child.Do("key ok");
  PkMatch& match = *PkMatch::Instance();
  const PkQuestionMgr& questions = *PkQuestionMgr::Instance();
  ASSERT_TRUE(child.robot->player().until(40, [&] { return bool(questions.game); }));
  match.currectCount = PkMatch::topStep - 1;  // as after the other answers
  child.Play(questions.game, 0, [&] { return match.isPKOver; });
}
void signOnce(Cuts& child) {
  child.Do("panel Sign");
  child.Do("wait 2");
  if (child.See("今天首次登录奖励+1积分")) child.Tap("btn_confirm");
  child.Do("wait 1");
  if (child.See("getBtn")) child.Do("tap getBtn");
}
void checkInOnce(Cuts& child) {
  child.Do("panel SignShare");
  child.Do("wait 1");
  child.Do("tap singnShareBtn");
  child.Do("wait 0.5");
  child.Do("tap shareWeChatFriend");
}
void settle(Cuts& child) { child.Do("wait 3"); }

const Deed deeds[] = {
    {"AMembersUnit",
     40,
     2,
     How::Closed,
     [](Cuts& child) {
       child.Do("see DayTaskBtn 20");
       child.Do("member year");
       playFourGames(child);
     },
     playTheLast,
     {},
     "1050 coins, 0 points, 3 stars, report 500, task done, won 0 of 0 with 0, signed 0, owned 201 33 101"},
    {"AGuestsUnit",
     40,
     1,
     How::Killed,
     playFourGames,
     playTheLast,
     {},
     "700 coins, 0 points, 2 stars, report 400, task done, won 0 of 0 with 0, signed 0, owned 201 33 101"},
    {"ABattle",
     10,
     1,
     How::Killed,
     awaitTheMap,
     winABattle,
     {},
     "0 coins, 0 points, 0 stars, report 0, task open, won 1 of 1 with 25, signed 0, owned   63"},
    {"ASignIn", 4, 2, How::Killed, awaitTheMap, signOnce,
     [](Cuts& child) {
       signOnce(child);
       settle(child);
     },
     "10 coins, 1 points, 0 stars, report 0, task open, won 0 of 0 with 0, signed 1, owned   "},
    {"ACheckIn", 4, 1, How::Killed,
     [](Cuts& child) {
       awaitTheMap(child);
       QB::Stage->UpdateUnLockTodayFree(ID::usrId, 1);
       child.Do("wait 1");
     },
     checkInOnce,
     [](Cuts& child) {
       checkInOnce(child);
       settle(child);
     },
     "0 coins, today's points, 0 stars, report 0, task done, won 0 of 0 with 0, signed 0, owned   "},
};

std::string whatIsLeft(const Deed& deed) {  // a check-in pays by the day of the week
  constexpr std::string_view today = "today's";
  const DateTime now = DateTime::Now();
  std::string left = deed.leaves;
  if (const size_t at = left.find(today); at != left.npos)
    left.replace(at, today.size(), std::to_string(weekOf({}, now)[size_t(daysSinceMonday(now))].gainCoin));
  return left;
}

TEST_P(Cuts, CostNothing) {
  const Deed& deed = *GetParam();
  const int cuts = getenv("CUTS") ? std::stoi(getenv("CUTS")) : deed.cuts;
  Begin();
  deed.prepare(*this);
  KeepAsBeginning();

  int lost = 0;
  for (int cut = 0; cut < cuts; ++cut) {
    const How how = How((size_t(deed.first) + size_t(cut)) % std::size(hows));
    const double after = deed.lasts * (cut + 0.5) / cuts;
    BeginAgain();
    deed.act(*this);
    CutOff(how, after);
    StartApp();
    const std::string found = Found(), left = whatIsLeft(deed);
    lost += found != left;
    EXPECT_EQ(found, left) << hows[size_t(how)] << " after " << after << " s";
  }
  if (getenv("CUTS")) std::cout << deed.name << ": " << cuts << " cuts, " << lost << " with a loss\n";
}
INSTANTIATE_TEST_SUITE_P(Of, Cuts, testing::ValuesIn([] {
                           std::vector<const Deed*> all;
                           for (const Deed& deed : deeds) all.push_back(&deed);
                           return all;
                         }()),
                         [](auto& deed) { return std::string(deed.param->name); });

}  // namespace
}  // namespace app
