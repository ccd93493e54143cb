// What a child comes back for, from the map on and beside the real service.
// Needs: order share profile tower course
#include "app/activity/HomePopPanelConfig.h"
#include "app/activity/LotteryManager.h"
#include "app/activity/OnlineTimeData.h"
#include "app/activity/PopUpManager.h"
#include "app/activity/TaskManager.h"
#include "app/activity/UnifiedDataDecodeHelper.h"
#include "app/activity/activity_test.h"
#include "app/content/GuideManager.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/data/SettingManager.h"
#include "app/home/GiftCountdown.h"
#include "engine/files.h"
#include "engine/sound.h"

namespace app {
using Page = UIPanelType;

// Helpers on top of ActivityTest. PlayGame and Owned talk to the service directly and leave the
// screen alone, while Sign goes through the pages with keys and taps as a child would.
class Days : public ActivityTest {
 protected:
  // The name of the first active look in the task's row, or empty if none is active. In these
  // tests status1 is a task still to be done, status2 one whose reward waits, and status3 one
  // whose reward was taken.
  std::string StateOf(const std::string& task) {
    for (Node* look : Row(task).child("looks").children())
      if (look->active()) return look->name();
    return {};
  }
  // Reports a finished level of unit 1 with a score of 80, so no game has to be played for it.
  void PlayGame(int level) {
    Ask("qembo/user/update-free-trial-unit", R"("unit":1,"gradeScore":80,"grade":)" + std::to_string(level));
  }
  // A prop that is not in the list counts as 0, so callers can compare before and after without a
  // special case.
  int Owned(const std::string& code) {
    const Value props = Ask("ssg/prop/list-prop-user", R"("propType":"store")");
    for (const auto& [none, prop] : props.members())
      if (prop["propCode"].text() == code) return int(prop["propCount"].integer());
    return 0;
  }
  // Expects the task page on top and ends there again. The caller checks the coins, as the amount
  // depends on the day.
  void Sign() {
    Open("signBtn", Page::Sign);
    Do({"see 今天首次登录奖励+1积分 3", "wait 0.5", "key ok"});
    Reach(Page::Sign);
    EXPECT_TRUE(Sound::playing("点一下绿色的按钮，领今天的礼物吧！"));
    Shot("sign");
    const Ref<Node> button = player().see("getBtn");
    // Two taps in a row must lead through the same pages as one, and the coins counted by the
    // caller show that the gift came once.
    player().tap(*button);
    player().tap(*button);
    Reach(Page::Award);
    Reach(Page::Task);
  }
};

TEST_F(Days, EightOfThemWithMidnightsARestartAndAnotherChild) {
  // The clock is set before the start, so that the first login already falls on day 1.
  Do({"clock 2026-05-01 09:00"});
  Start();
  // Coins for signing, by day. The two zeros, days 3 and 5, are the days that give a prop instead:
  // one potion and one wand, checked after the loop. Day 8 pays 10 like day 1, as the row of seven
  // begins again.
  const int signCoins[] = {10, 20, 0, 30, 0, 40, 100, 10}, potions = Owned(AppConfig::propCode_yaoshui);
  const int wands = Owned(AppConfig::propCode_jiabei);
  int coins = Coins(), points = Points();
  for (int day = 1; day <= 8; ++day) {
    SCOPED_TRACE(day);
    // A restart in the middle must not break the row: day 4 still has to pay its 30.
    if (day == 4) Do({"start", "see taskBtn 20", "wait 2"});
    Open("taskBtn", Page::Task);
    EXPECT_EQ(StateOf("玩三个小游戏"), "status1") << "each day begins anew";
    for (int level = 1; level <= 3; ++level) PlayGame(level);
    Sign();
    // Pressed twice for the same reason as in Sign: the reward of 10 coins may come once.
    Press("玩三个小游戏");
    Press("玩三个小游戏");
    Reach(Page::TaskReward);
    Reach(Page::Task);
    EXPECT_EQ(StateOf("玩三个小游戏"), "status3");
    Open("signBtn", Page::Sign);
    // A second visit on the same day offers nothing: the tap on the button must change neither
    // coins nor points, which are compared below.
    Do({"see 明天再来哦", "tap getBtn", "wait 2", "gone 今天首次登录奖励+1积分"});
    Open("closeBtn", Page::Task);
    // The sum moves on inside the check. Day 1 adds 10 + 10 = 20, day 3 adds 0 + 10 = 10, where
    // the second 10 is for the three games.
    EXPECT_EQ(Coins(), coins += signCoins[day - 1] + 10);
    EXPECT_EQ(Points(), ++points);
    Back(Page::MapPrimary);
    // Stops five seconds before midnight and then jumps to five seconds after it, so the running
    // app itself has to notice the new day. The date is built with one digit, which holds up to
    // day + 1 = 9.
    Do({"clock 2026-05-0" + std::to_string(day) + " 23:59:55", "wait 0.1"});
    Do({"clock 2026-05-0" + std::to_string(day + 1) + " 00:00:05", "wait 12"});
  }
  EXPECT_EQ(Owned(AppConfig::propCode_yaoshui), potions + 1);
  EXPECT_EQ(Owned(AppConfig::propCode_jiabei), wands + 1);

  const std::string first = ID::usrId;
  Files::remove(Files::dataPath() + "/device-code");  // so the next start brings another guest
  Preferences::remove("DeviceCode");
  // Saved before Start, so that the new start does not read the old code again.
  Preferences::save();
  Start();
  ASSERT_NE(ID::usrId, first);
  coins = Coins();
  Open("taskBtn", Page::Task);
  Sign();
  // The other child begins at the first day with 10 coins, though the first child has signed eight
  // times on this device.
  EXPECT_EQ(Coins(), coins + signCoins[0]);
}

TEST_F(Days, WhoReachesForTheCrossAsTheBoardClosesOpensNothing) {
  Start();
  Open("taskBtn", Page::Task);
  Open("signBtn", Page::Sign);
  Do({"see 今天首次登录奖励+1积分 3", "wait 4"});
  // The place is noted while the sign page is open, because the test later taps there when the
  // cross itself is gone.
  const Vec cross = Player::placeOf(*player().see("closeBtn"));
  Open("getBtn", Page::Award);
  ASSERT_TRUE(player().until(10, [] { return UIManager::Instance()->IsOnTop(Page::Task); }));
  // The task page has been on top for just a moment. A tap now was still meant for the cross, so
  // it must not open the sign page through what lies at the same place.
  Do({"wait 0.2"});
  player().tapAt(cross);
  Do({"wait 1"});
  EXPECT_TRUE(UIManager::Instance()->IsOnTop(Page::Task));
  player().tapAt(cross);  // by now it can see what lies there
  Reach(Page::Sign);
}

TEST_F(Days, ASignWhoseAnswerIsLostKeepsItsReward) {
  Start();
  const int coins = Coins();
  Open("taskBtn", Page::Task);
  Open("signBtn", Page::Sign);
  Do({"see 今天首次登录奖励+1积分 3", "wait 0.5", "key ok", "wait 0.5"});
  // The service fails during the tap and works again before the message is closed, so the child is
  // back on the sign page with the gift still to be had.
  Do({"service error", "tap getBtn", "see 服务没有回应，请再试一次 3", "service start", "wait 0.5", "key ok"});
  Reach(Page::Sign);
  Open("getBtn", Page::Award);
  // Exactly 10 more: the failed try neither lost the reward nor gave it twice.
  EXPECT_EQ(Coins(), coins + 10);
}

TEST_F(Days, TasksLeadToTheirPagesAndCountWhatWasDone) {
  Start();
  Open("taskBtn", Page::Task);
  // Tasks whose button opens a page from which Back returns to the task page. The one for three
  // games leads to the map and is tried separately below.
  const std::pair<const char*, Page> ways[] = {{"完成今天的课程", Page::DayTask},
                                               {"参加一次对战", Page::PKHome},
                                               {"高塔再上一层", Page::QBDayDayUp},
                                               {"换一个新头像", Page::PersonalCenter},
                                               {"学习打卡三天", Page::SignShare}};
  for (const auto& [task, page] : ways) {
    EXPECT_EQ(StateOf(task), "status1") << task;
    Press(task);
    Reach(page);
    Back(Page::Task);
  }
  Press("玩三个小游戏");
  Reach(Page::MapPrimary);

  // Five levels finish the unit and the day's course at once. With one won match and a new head,
  // the four tasks in the next list are done.
  for (int level = 1; level <= 5; ++level) PlayGame(level);
  Ask("qembo/user/update-winning-probability", R"("winning":true)");
  QB::Account->UpdateUserHead(ID::usrId, "QB_prop_head2", {});
  Do({"wait 0.5"});
  Open("taskBtn", Page::Task);
  for (const char* task : {"完成今天的课程", "参加一次对战", "学完一个单元", "换一个新头像"})
    EXPECT_EQ(StateOf(task), "status2") << task;
  // The single win also counts towards the longer task, which therefore stands at 1 of 5 and is
  // not done.
  EXPECT_EQ(Row("对战赢五次").child("progressText").get<Text>().text, "1/5");
  Shot("tasks");
  const int potions = Owned(AppConfig::propCode_yaoshui);
  Press("学完一个单元");
  // The rewards come one after the other: first the potion, then after its confirmation the 50.
  Do({"see 提示药水 2", "key ok", "wait 1.6", "see \"+ 50\""});
  Shot("task-reward");
  Do({"key ok", "gone 提示药水 0.3"});
  EXPECT_EQ(Owned(AppConfig::propCode_yaoshui), potions + 1);
  // The first entry of the log must name the task that the points came from, exactly in this form.
  EXPECT_EQ(Ask("ssg/integral/get-integral-log", R"("integralType":"integral")")[size_t(0)]["extra"].text(),
            R"({"taskCode":"MainTask001", "taskType":"main"})");

  Back(Page::MapPrimary);
  // The page is opened while the service fails, so it has to offer a retry button, and that button
  // must bring the list once the service is back.
  Do({"service error", "tap taskBtn", "see 服务没有回应 5", "service start", "wait 0.5", "tap retryBtn",
      "see 每日任务 5"});
}

TEST_F(Days, TheWheelStopsOnWhatWasWon) {
  Start();
  // One coin less than the price of 20, so the wheel must refuse and say why.
  SetCoins(19);
  OpenFromMenu("zhanpanBtn", Page::Lottery);
  Do({"tap startBtn", "see 金币不足，请通过完成学习任务获取金币 2", "wait 0.5", "key ok"});
  SetCoins(500);
  Do({"service error", "tap startBtn", "see 服务没有回应，请再试一次 3", "service start", "wait 0.5", "key ok",
      "wait 0.5"});
  // A draw that got no answer costs nothing.
  EXPECT_EQ(Coins(), 500);
  Shot("wheel");

  for (int draw = 0; draw < 4; ++draw) {
    const int before = Coins();
    // The second tap comes while the wheel is turning and must not pay for another draw. The sum
    // at the end of the loop would be 20 lower if it did.
    Do({"tap startBtn", "wait 1", "tap startBtn"});
    ASSERT_TRUE(player().until(10, [&] { return bool(player().see("iconImgs")); }));
    const auto height = [](const Node* slot) { return slot->find("caption")->worldPosition().y; };
    // The wheel stops with the won slot at the top, so the slot is found by the highest caption,
    // independent of what the page says was won.
    const Node* top =
        std::ranges::max(UIManager::Instance()->GetPanel(Page::Lottery)->node("turnTableBg").children(), {}, height);
    Do({"wait 0.3"});
    Shot("wheel-prize");
    // What is active in the slot must also be shown in the prize window.
    for (const Node* prize : top->find("prizes")->children())
      if (prize->active()) Do({"see iconImgs/" + prize->name()});
    Reach(Page::Lottery, 8);
    // The caption is a number of coins just for a coin prize. With 480 before and a caption of 50,
    // the child ends with 480 - 20 + 50 = 510; another prize leaves 460.
    const int won = top->find("prizes/coin")->active() ? std::stoi(top->find("caption")->get<Text>().text) : 0;
    EXPECT_EQ(Coins(), before - 20 + won);
  }
}

TEST_F(Days, AChildWithEveryHeadWinsAPotionInstead) {
  Start();
  // Gives all 21 heads beforehand, so that a drawn head can't be a new one.
  for (int head = 1; head <= 21; ++head)
    Ask("ssg/prop/provide-prop", R"("propCode":"QB_prop_head)" + std::to_string(head) + '"');
  TurntableConfigInfo wheel;
  QB::Lottery->GetTurntableConfigInfo(ID::usrId, [&](const TurntableConfigInfo* told) { wheel = *told; });
  Do({"wait 0.5"});
  // Asks the service whether a head was drawn, since the result itself shows the potion.
  const auto drewHead = [&] {
    return Ask("gsg/activity/get-single-user-material",
               R"("activityCode":"QB_lucky_draw","materialCode":"head")")["materialCount"]
               .integer() > 0;
  };
  TurntableResultInfo result;
  // Draws are random, so they are repeated up to 300 times. The question comes before each draw,
  // so the loop ends right after the one that hit a head, and result still holds that draw.
  for (int draw = 0; draw < 300 && !drewHead(); ++draw) {
    // Clears isDrawn, or the wait below would end at once on the answer of the draw before.
    result = {};
    QB::Lottery->GetTurntableResult(ID::usrId, wheel.actionCode,
                                    [&](const TurntableResultInfo& told) { result = told; });
    ASSERT_TRUE(player().until(2, [&] { return result.isDrawn; }));
  }
  EXPECT_EQ(result.awardType, AwardTypeEnum::tips) << "and is shown as one";
  // The wheel still stops on the slot of the head, although the award is the potion.
  EXPECT_EQ(wheel.TurntableItemList[size_t(result.selectIndex)].type, AwardTypeEnum::head);
}

TEST_F(Days, TheLetterHasFourPages) {
  Start();
  OpenFromMenu("orderBtn", Page::Order);
  Open("btn_letter", Page::Letter);
  // Going left on the first page stays there, and the last page has no button to go on.
  Do({"key left", "see \"1 / 4\"", "tap nextBtn", "see \"2 / 4\" 1"});
  Shot("letter");
  Do({"key right 3", "see \"4 / 4\"", "gone sheet/nextBtn"});
  Back(Page::Order);
}

TEST_F(Days, PopUpsComeInTheirOrderAndTheCampaignOnlyAfterTheDaysTask) {
  // Static, because the lambda that counts has no captures and could not reach a local variable.
  static int scriptPopUps;
  scriptPopUps = 0;
  // The former hooks are kept and put back below, so that later tests don't meet these.
  const auto isShow = std::exchange(QEMBOCS2LuaBridge::IsShowLuaPopUp, [] { return true; });
  const auto open = std::exchange(QEMBOCS2LuaBridge::openPanel,
                                  [](const std::string&, const std::string&) { return ++scriptPopUps > 0; });
  // Leaving the task page brings the map up again, which is the moment when the next pop-up may
  // come.
  const auto visitMap = [&] {
    Open("taskBtn", Page::Task);
    Do({"key back", "wait 1.5"});
  };
  Do({"clock 2026-05-30 09:00"});
  Start();
  // Two children with scores in May give the season a ranking, and the start in June then has a
  // finished month to tell of.
  Ask("qembo/user/update-brain-score", R"("brainScore":50)");
  Ask("qembo/user/login", {}, "other");
  Ask("qembo/user/update-brain-score", R"("brainScore":90)", "other");
  Do({"start", "see taskBtn 20", "clock 2026-06-01 09:00"});
  // Set back after the first starts, which may have shown script pop-ups of their own.
  scriptPopUps = 0;
  Do({"start"});
  Reach(Page::SeasonHomePop, 20);
  // The season comes first; the script's pop-up has to wait for the next visit to the map.
  EXPECT_EQ(scriptPopUps, 0);
  Do({"tap bg/backBtn", "wait 1.5"});
  visitMap();
  EXPECT_EQ(scriptPopUps, 1);
  QEMBOCS2LuaBridge::IsShowLuaPopUp = isShow;
  QEMBOCS2LuaBridge::openPanel = open;
  Reach(Page::MapPrimary);

  QB::Setting->SetInt("key_UnLockUnitPerDay", 0);  // so the day's task is done
  visitMap();
  Reach(Page::Activity);
  Shot("campaign");
  // Nothing is pressed here: the campaign has to close by its own timer.
  Reach(Page::MapPrimary, 62);
  EXPECT_FALSE(HomePopPanelConfig::Instance()->GetPopupEnable(false)) << "once a day";
  // On another day the stored count no longer holds, so the campaign may come again.
  Do({"clock 2026-06-02 09:00"});
  EXPECT_TRUE(HomePopPanelConfig::Instance()->GetPopupEnable(false));
  EXPECT_FALSE(HomePopPanelConfig::Instance()->GetPopupEnable(true)) << "not for members";
  PanelMgr::Open(Page::Activity);
  Reach(Page::Activity);
  Open("请家长看看", Page::Order);
  // Back leads straight to the map, because the pop-up closed itself before the order page opened.
  Back(Page::MapPrimary);
}

TEST_F(Days, AFamilyThatHasPaidIsAskedToBindOnceAfterTheWelcome) {
  Start();
  Do({"member month", "wait 1"});
  GuideManager::isWanted = true;
  Open("taskBtn", Page::Task);
  Back(Page::NewUserGuide);
  Shot("welcome");
  Back(Page::BindTips);
  Shot("bind");
  Open("noBtn", Page::MapPrimary);
  // After the refusal the question must not come up again on the map.
  Do({"wait 2", "gone noBtn"});

  // A reference into the shared settings, so the change holds for the whole app until the last
  // line puts the usual channel back.
  ChannelEnum& channel = GlobalConfig::Instance()->RuntimeConfig.channel;
  const ChannelEnum usual = std::exchange(channel, ChannelEnum::xiaomi_mobile);
  membership().isAutoMonth = true;
  QB::PopUp->ShowPopUp();
  Reach(Page::BindPhoneTips);
  Do({"key back", "gone noBtn 0.4"});
  Reach(Page::BindPhoneTips);  // until there is a number
  channel = usual;
}

TEST_F(Days, TheOnlineRewardAndThePlainListAreKeptForOthers) {
  Do({"clock 2026-05-01 09:00"});
  Start();
  std::string told;
  const auto tell = [&](bool yes) { told += yes ? "yes " : "no "; };
  const auto askForMark = [&] {
    QB::Task->IsOnLineRewardGained(ID::usrId, tell);
    Do({"wait 0.5"});
  };
  // Of the four answers, two come before the mark is set, one after it, and one on the next day,
  // when the mark no longer counts. Hence "no no yes no".
  QB::Task->CheckOnLineReward(ID::usrId, tell);
  askForMark();
  QB::Task->SetOnLineRewardGained(ID::usrId);
  Do({"wait 0.5"});
  askForMark();
  Do({"clock 2026-05-02 00:01"});
  askForMark();
  EXPECT_EQ(told, "no no yes no ");

  const TaskDataMgr& list = *TaskDataMgr::Instance();
  list.TaskListWebGet([&](const std::vector<UF_UserTask>* tasks) { list.uF_UserTasks() = *tasks; });
  Do({"wait 0.5"});
  // The index is a place in the list fetched above, so that list must have arrived first. The
  // callback adds the task's code to the stats, and IsTaskReceived is asked about the same index
  // below.
  list.TaskReceived(1, [&] { list.uF_TaskStats().push_back(list.uF_UserTasks()[1].taskCode); });
  Open("taskBtn", Page::Task);
  EXPECT_EQ(StateOf(list.uF_UserTasks().at(1).taskName), "status2");
  EXPECT_TRUE(list.IsTaskReceived(1));
  EXPECT_FALSE(list.IsTaskReceived(0));
}

TEST_F(Days, TimeOnlineIsCounted) {
  Start();
  Do({"clock 2026-05-01 09:00", "wait 15"});
  int seconds = 0;
  OnlineTimeData::Instance()->GetOnlineTime([&](int count) { seconds = count; });
  // Allows 7 to 19 seconds for a wait of 15, as the count need not be exact. The answer must come
  // at once, since nothing waits between the question and this line.
  EXPECT_NEAR(seconds, 13, 6);
}

TEST_F(Days, AGiftsClockCountsDownUntilItExpires) {
  // The smallest clock possible: it counts down whatever gift the test puts into it.
  struct Clock : AGiftCuntdown {
    QEMBOExchangeGift gift;
    void ShowControl() override { Count(gift); }
  };
  Start();
  Node& button = robot.world().canvas().add("button");
  // The nodes exist before the clock is added, under the names that it looks for.
  const Text& digits = button.add("Cuntdown").add("CuntdownText").add<Text>();
  Clock& clock = button.add<Clock>();
  clock.gift.isShowCuntDown = true;
  clock.gift.ExpireTime = "2026-05-03 11:03:04";
  Do({"clock 2026-05-01 09:00"});
  // Sent after the clock was set, so that the countdown starts from 09:00.
  IGiftCuntdown::TellAll(button, &IGiftCuntdown::OnResume);
  Do({"wait 2.5"});
  // From 09:00:00 on the 1st to 11:03:04 on the 3rd are 2 days, 2 hours, 3 minutes and 4 seconds.
  // Days are counted as hours, so that is 50:03:04, less the two whole seconds that have passed.
  EXPECT_EQ(digits.text, "50:03:02");
  Do({"clock 2026-05-03 11:04", "wait 0.1"});
  EXPECT_FALSE(digits.running());
}

TEST(ColumnTexts, AreReadWithDefaults) {
  using Decode = UnifiedDataDecodeHelper;
  // Empty pieces are skipped, so "b" is piece 1 and not piece 2.
  EXPECT_EQ(Decode::GetTextSplitChar("a@@b", '@').Get(1), "b");
  // A text without the separator has no pieces, so even piece 0 gives the default and not "alone".
  EXPECT_EQ(Decode::GetTextSplitChar("alone", '@').Get(0, "确定"), "确定");
  // A number in the JSON comes back as text, and the default is left aside.
  EXPECT_EQ(Decode::GetExtraMap(R"({"count":2})").Get("count", "3"), "2");
  EXPECT_EQ(Decode::ToUnit("QB_npcUnit12_column"), 12);
  EXPECT_EQ(Decode::ToGameIndex("QB1009900123"), 123);
  EXPECT_EQ(Decode::ToOperation("否@3@限免").freeCount, 3);
  // The key is missing, so the default is read, with 255 becoming 1.
  EXPECT_EQ(Decode::GetExtraColor("{}", "255,0,0,255"), Color(1, 0, 0));
}

}  // namespace app
