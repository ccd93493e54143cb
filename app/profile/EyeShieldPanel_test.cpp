// Needs: T1L2
#include "app/account/EyeShieldManager.h"
#include "app/content/StageManager.h"
#include "app/core/SoundMgr.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/ID.h"
#include "app/profile/family_test.h"
#include "app/ui/PanelMgr.h"
#include "engine/screen.h"

namespace app {

// Each test starts on the map at noon with a limit of 1200 seconds of use, then moves the used
// time close to that limit instead of waiting for it.
class Rest : public FamilyTest {
 protected:
  static constexpr int limit = 20 * 60;
  void SetUp() override {
    DateTime::SetNow(DateTime::Of(2026, 5, 10, 12));
    ASSERT_TRUE(StartToMap());
    QB::Setting->SetInt(SettingKey::UseTime, limit);
  }
  // With 20 seconds to be left, the used time becomes 1180.
  static void LeaveSeconds(int left) { QB::EyeShield->SetUseTime(float(limit - left)); }
  // Reads the clock on the page: 00:09:58 gives 598. Text that does not parse gives -1, which
  // cannot pass for a rest that has run out.
  int SecondsLeft() {
    int hours = 0, minutes = 0, seconds = -1;
    std::sscanf(TextOf("TimeCountText").c_str(), "%d:%d:%d", &hours, &minutes, &seconds);
    return (hours * 60 + minutes) * 60 + seconds;
  }
};

TEST_F(Rest, LeavesAGameAndItsMusicAsTheyWere) {
  ASSERT_TRUE(Play("game T1L2; see buttons/button1 20"));
  const Ref<GameBasePanel> game = static_cast<LoadingGamePanel&>(*UIManager::Instance()->Current()).GetGameBasePanel();
  std::string told;
  QB::EyeShield->AddEnterEyeShieldPanelAction([&] { told += "enter "; });
  QB::EyeShield->AddExitEyeShieldPanelAction([&] { told += "exit "; });
  // The second round begins with the rest's own music already playing, which must then go on
  // afterwards and not be stopped.
  for (const std::string music : {"BGMGame2", "BGMGame1"}) {
    SoundMgr::Instance()->StopAllBgClip();
    SoundMgr::Instance()->PlayClip(music, true);
    LeaveSeconds(1);
    // All but three seconds of the rest count as served, so the page opens at 00:00:03.
    QB::EyeShield->SetPreRestTime(EyeShieldManager::usualRest - 3);
    ASSERT_TRUE(Play("see 00:00:03 2"));
    const float played = game->timerCount;
    ASSERT_TRUE(Play("key back; see 00:00:01 3"));
    // The game's timer must stand still during the rest, and the back key must not end it.
    EXPECT_EQ(game->timerCount, played);
    EXPECT_TRUE(Sound::playing("BGMGame1") && !Sound::playing("BGMGame2"));
    ASSERT_TRUE(Play("gone TimeCountText 2; wait 1.5"));
    EXPECT_GT(game->timerCount, played);
    EXPECT_TRUE(Sound::playing(music));
    // Exactly one of the two may play: neither silence nor both at once.
    EXPECT_NE(Sound::playing("BGMGame1"), Sound::playing("BGMGame2"));
  }
  EXPECT_EQ(told, "enter exit enter exit ");
}

TEST_F(Rest, OutlastsAKillAndCountsTimeAway) {
  LeaveSeconds(20);
  ASSERT_TRUE(Play("wait 11"));
  Kill();
  ASSERT_TRUE(Play("start; clock 2026-05-10 12:01; see personCenterBtn 30; wait 5; gone TimeCountText"));
  ASSERT_TRUE(Play("see 00:10:00 12; wait 21"));  // under the limit, the minute away was no rest

  Kill();
  ASSERT_TRUE(Play("start; clock 2026-05-10 12:04:40; see TimeCountText 30"));
  // Of 600 seconds about 20 were watched and about 185 passed while the app was dead, which leaves
  // 395, give or take the time of starting.
  EXPECT_NEAR(SecondsLeft(), 600 - 20 - 185, 12);
  ASSERT_TRUE(Play("start; clock 2026-05-09 12:00; see TimeCountText 30"));  // a clock put back changes nothing
  EXPECT_NEAR(SecondsLeft(), 600 - 20 - 185, 12);
  // The remaining seconds ran out long before 12:20, so no rest is due.
  ASSERT_TRUE(Play("start; clock 2026-05-10 12:20; see personCenterBtn 30; wait 2; gone TimeCountText"));
}

TEST_F(Rest, IsServedBehindAnotherWindow) {
  LeaveSeconds(20);
  Screen::left();
  ASSERT_TRUE(Play("clock 2026-05-10 13:00"));
  Screen::focused();
  // An hour away is longer than a rest and starts the count of use anew; otherwise the page would
  // come after 20 seconds.
  ASSERT_TRUE(Play("wait 30; gone TimeCountText"));

  LeaveSeconds(20);
  Screen::left();
  // Were time behind another window counted as use, the 20 seconds would be gone and the rest due.
  ASSERT_TRUE(Play("wait 60; gone TimeCountText"));
  Screen::focused();
  ASSERT_TRUE(Play("wait 10; gone TimeCountText; see 00:10:00 12"));  // a minute was too short to begin anew
}

TEST_F(Rest, IsServedWhileTheDeviceSleeps) {
  LeaveSeconds(10);
  ASSERT_TRUE(Play("clock 2026-05-10 21:00; wait 20; gone TimeCountText"));

  LeaveSeconds(0);
  ASSERT_TRUE(Play("see 00:10:00 2; wait 1; clock 2026-05-10 21:05; wait 0.5"));
  // Five minutes asleep during the rest are taken off its ten.
  EXPECT_NEAR(SecondsLeft(), 300, 30);
  ASSERT_TRUE(Play("clock 2026-05-11 07:00; wait 1; gone TimeCountText; wait 20; gone TimeCountText"));
}

TEST_F(Rest, EndsEarlyOnlyForAParent) {
  LeaveSeconds(0);
  ASSERT_TRUE(Play("see TimeCountText 1"));
  PanelMgr::OpenPopUp("迟到的消息");
  ASSERT_TRUE(Play("wait 2"));
  EXPECT_TRUE(IsOnTop(UIPanelType::EyeShield));
  // The message made the rest give way and come back on top, with the countdown going on from
  // where it was.
  EXPECT_NEAR(SecondsLeft(), 598, 1);

  ASSERT_TRUE(Play("tap UnlockBtn; wait 2.5; tap num1; wait 0.4; tap num1"));  // no product has two equal digits
  ASSERT_TRUE(Play("see errObj; tap lock/lockSheet/closeBtn; wait 0.5; gone tiMuLabel; key ok"));
  // A wrong answer and a closed lock leave everything beneath frozen; only the solved lock sets
  // the scale back to 1.
  EXPECT_EQ(Time::scale, 0);
  ASSERT_TRUE(passLock(player()));
  EXPECT_EQ(Time::scale, 1);
  ASSERT_TRUE(Tap("btn_confirm"));
  EXPECT_TRUE(IsOnTop(UIPanelType::MapPrimary));
  Kill();
  ASSERT_TRUE(Play("start; see personCenterBtn 30; wait 2; gone TimeCountText"));
}

TEST_F(Rest, IsNotTakenForThePageThatAnotherWasToReplace) {
  ASSERT_TRUE(Play("panel PersonalCenter"));
  UIManager& ui = *UIManager::Instance();
  LeaveSeconds(0);
  // Stops in the short span in which the rest exists but is not yet on top, so that the next push
  // falls into it.
  ASSERT_TRUE(player().until(1, [&] { return bool(ui.GetPanel(UIPanelType::EyeShield)); }));  // loaded, not entered
  ui.PushPanel(UIPanelType::EditBirth, true);
  ASSERT_TRUE(Play("wait 1; see TimeCountText"));
  // The replaced page must be gone; had the rest been taken for it, it would still be there.
  EXPECT_FALSE(ui.GetPanel(UIPanelType::PersonalCenter));
}

TEST_F(Rest, WaitsUntilTheNetworkIsBack) {
  ASSERT_TRUE(Play("service stop"));
  QB::Stage->GetAllStageScore(ID::usrId, {});
  ASSERT_TRUE(Play("see btn_retry 10"));
  LeaveSeconds(0);
  ASSERT_TRUE(Play("wait 0.5"));
  // Passes if the condition is not met for a whole second, that is, if the page about the network
  // stays on top.
  EXPECT_FALSE(player().until(1, [] { return !IsOnTop(UIPanelType::NoNet); }));
  EXPECT_TRUE(Play("service start; tap btn_retry; see TimeCountText 5"));
}

TEST_F(Rest, WaitsWhileThePrivacyCentreIsOpen) {
  ASSERT_TRUE(Play("panel LawPrivacy"));
  LeaveSeconds(0);
  EXPECT_TRUE(Play("wait 2; gone TimeCountText; key back; see TimeCountText 1"));
}

}  // namespace app
