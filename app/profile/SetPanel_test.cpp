/*
 * Plays a family at the parents' settings through a scripted robot, with a service started for
 * each test. A test opens the settings from the map or directly, gets past the lock where it needs
 * to, taps its way through the tabs, then checks the screen, the stored settings or the user's id.
 * Steps that later ones rest on are asserted, so a test stops at the first that fails. Some tests
 * reach behind the screen to set the membership, the channel, the time already used or the store's
 * answer.
 */
#include <SDL.h>

#include "app/account/AuthManager.h"
#include "app/account/EyeShieldManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/content/PageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/profile/family_test.h"

namespace app {

using Settings = FamilyTest;

TEST_F(Settings, AreShutUntilTheLockIsAnswered) {
  ASSERT_TRUE(StartToMap());
  ASSERT_TRUE(OpenSettings());
  // Going back and entering again must bring up a new lock, for nothing has been answered yet.
  ASSERT_TRUE(Tap("btnBack settingBtn"));
  EXPECT_TRUE(Sound::playing("请爸爸妈妈来帮忙！"));
  EXPECT_FALSE(player().tap("btnStudySetting"));
  // The remote's keys wander about and press OK; the question must still stand and nothing of the
  // study tab may show.
  ASSERT_TRUE(Play("key left 6; key down 3; key left 3; key ok; wait 0.3; see tiMuLabel; gone 20Mins"));
  ASSERT_TRUE(Play("key back; wait 0.3"));
  EXPECT_TRUE(IsOnTop(UIPanelType::MapPrimary));
}

TEST_F(Settings, StayShutToWhoPressesAtRandomForFiveMinutes) {
  ASSERT_TRUE(Play("panel Set"));
  for (const bool byRemote : {true, false}) {
    int answers = 0;
    // Remote and touch get 300 seconds each by Time::realNow. The count goes up by what each round
    // of random presses reports.
    for (const double end = Time::realNow + 300; Time::realNow < end; answers += pressAtRandom(player(), byRemote)) {
      // Random presses may also leave the page, so it is opened again before the question is
      // looked for.
      if (!IsOnTop(UIPanelType::Set)) { ASSERT_TRUE(Play("panel Set")); }
      ASSERT_TRUE(player().see("tiMuLabel"));
    }
    // Without this the test could pass because the presses never reached the lock.
    EXPECT_GT(answers, 5) << "it has tried the question, too";
  }
  EXPECT_TRUE(passLock(player())) << "a parent still gets through";
}

TEST_F(Settings, HoldAtOnceAndAfterAKill) {
  ASSERT_TRUE(StartToMap());
  ASSERT_TRUE(Play("wait 2; tap closeOrOpenMenuBtn; wait 0.4; see storeBtn 3"));
  ASSERT_TRUE(OpenSettings());
  ASSERT_TRUE(Tap("btnStudySetting"));
  // The -1 is the default asked for, so getting it back means that nothing is stored: showing the
  // tab must not set off its own saving.
  EXPECT_EQ(QB::Setting->GetInt(SettingKey::RestTime, -1), -1);  // looking saves nothing
  // 5000 seconds are far beyond the 20 minutes (1200) chosen next. Unless the choice set the used
  // time back to 0, the rest screen would come up at once.
  QB::EyeShield->SetUseTime(5000);
  ASSERT_TRUE(Tap("UseTimeGroup/20Mins RestTimeGroup/30Mins Unit3 AnswerTips"));
  ASSERT_TRUE(Play("gone TimeCountText; drag tips UseTimeGroup; wait 1"));  // a new limit counts from now
  ASSERT_TRUE(Tap("Grid/Shop btnMusicSetting btnSwitch btnBack"));
  // Grid/Shop was switched off above, so the map must have lost its shop button without a restart.
  ASSERT_TRUE(Play("gone storeBtn 1"));

  // What was chosen must be on disk by now, since the app gets no chance to save on its way out.
  Kill();
  ASSERT_TRUE(StartToMap());
  ASSERT_TRUE(Play("wait 2"));
  const bool folds = bool(player().see("closeOrOpenMenuBtn"));  // a menu of few buttons never does
  EXPECT_TRUE(Play(folds ? "tap closeOrOpenMenuBtn; wait 1; gone storeBtn" : "gone storeBtn"));
  EXPECT_TRUE(SoundMgr::Instance()->IsMute());
  EXPECT_TRUE(QB::Setting->GetBool(SettingKey::key_GameRemind));
  EXPECT_EQ(QB::Setting->GetInt(SettingKey::key_UnLockUnitPerDay), 3);
  ASSERT_TRUE(OpenSettings());
  // 1197 of 1200 seconds are used, so three are left. If changing tabs set the time back, the 30
  // minutes' rest would not begin within the 3 seconds allowed below.
  QB::EyeShield->SetUseTime(20 * 60 - 3);
  ASSERT_TRUE(Tap("btnStudySetting btnAboutUs btnStudySetting"));  // changing tabs wins no time
  EXPECT_TRUE(Play("see UseTimeGroup/20Mins/on; see Unit3/on; see 00:30:00 3"));
}

TEST_F(Settings, UnlimitedUnitsAreForAYearsMember) {
  // A year's member has the unlimited choice, a trial has its units disabled, a month is enough on
  // a voice platform, and elsewhere a month leads to the offer.
  const struct {
    ChannelEnum channel;
    QEMBOVipType held;
    const char* seen;
  } cases[] = {{ChannelEnum::mobile_qembo, QEMBOVipType::Year, "see Unit4; gone foreverBtn"},
               {ChannelEnum::mobile_qembo, QEMBOVipType::Experience, "see DisableTips; gone Unit4"},
               {ChannelEnum::aligenie_mobile, QEMBOVipType::Month, "see Unit4; gone btnPrivacyBtn"},
               {ChannelEnum::mobile_qembo, QEMBOVipType::Month, "tap foreverBtn; see 此功能仅对包年用户开放 1"}};
  for (const auto& one : cases) {
    ASSERT_TRUE(robot.signIn());
    // Channel and membership are set before the tab shows, because that is when it reads them.
    GlobalConfig::Instance()->RuntimeConfig.channel = one.channel;
    membership().vipTypes = {one.held};
    ASSERT_TRUE(Play("panel Set"));
    ASSERT_TRUE(passLock(player()));
    ASSERT_TRUE(Tap("btnStudySetting"));
    EXPECT_TRUE(Play(one.seen));
  }
}

TEST_F(Settings, SayWhenAMembershipEnded) {
  ASSERT_TRUE(robot.signIn());
  membership().vipTypes.clear();
  membership().expiredDate = DateTime::Of(2026, 1, 2);
  ASSERT_TRUE(Play("panel Set"));
  ASSERT_TRUE(passLock(player()));
  // Month and day are written without leading zeros.
  EXPECT_EQ(TextOf("membership"), "已在2026年1月2日到期");
}

TEST_F(Settings, LeaveTheDeviceToTheNextChild) {
  ASSERT_TRUE(StartToMap());
  // The id at the start is kept to compare with. The same sign-in script serves twice, first to
  // bind the account and then to log in again.
  const std::string brother = ID::usrId, signIn = "wait 1; tap wechatBtn; wait 1; tap 允许; see settingBtn 30; wait 1";
  ASSERT_TRUE(OpenSettings());
  ASSERT_TRUE(Play("tap bindBtn; see 绑定微信 2; gone 先逛一逛; " + signIn));
  ASSERT_TRUE(Play("see 绑定好啦 3; tap btn_confirm; wait 1"));
  ASSERT_TRUE(OpenSettings());
  ASSERT_TRUE(Play("tap logoutBtn; see 微信登录 5; gone settingBtn; key back; wait 1"));
  // After logging out the device has another user; signing in with the bound account must bring
  // the first one back.
  EXPECT_NE(ID::usrId, brother);
  ASSERT_TRUE(Play(signIn));
  EXPECT_EQ(ID::usrId, brother);
}

TEST_F(Settings, ARestoreThatFailsClaimsNothing) {
  ASSERT_TRUE(Play("panel Set"));
  ASSERT_TRUE(passLock(player()));
  // The page hides this button when the config says so, so the test switches it on by hand.
  UIManager::Instance()->Current()->node("btnRestore").setActive(true);  // as Apple's examiners see it
  ASSERT_TRUE(Tap("btnRestore"));
  // The test speaks for the store by calling the hook itself. That works because the tap on
  // btnRestore has just set it.
  PlatformCallBack::HasRestore("false");
  // The expect names the error that the failed exchange will log in the next step.
  ASSERT_TRUE(Play("see 抱歉，未查询到任何订购信息 1; wait 0.5; tap btn_confirm; expect vip7day兑换失败"));
  PlatformCallBack::HasRestore("true");  // but this service has no such gift
  // The popUp must come and go again, and the success message must not follow.
  EXPECT_TRUE(Play("see popUp; gone popUp 5; wait 1; gone 已恢复购买成功"));
}

class CustomerService : public FamilyTest {
 protected:
  // The columns are laid out to mislead: an earlier entry with another phone, questions out of
  // order, one without an answer, and keys numbered 0 or X. The second entry is the one whose
  // values the test expects.
  CustomerService()
      : FamilyTest({{"QB_KeFu_Column", R"([{"extra": {"phone": "旧的"}}, {"extra": {
            "gzh_name": "测试号", "phone": "电话（周一：休息）： 000-1234（免费） ", "reportPhone": "000-9",
            "answer2": "答二", "question2": "问二", "question1": "问一,真的", "answer1": "答一",
            "question3": "没有回答", "question0": "零", "answer0": "零", "questionX": "叉", "answerX": "叉"}}])"},
                    {"QB_FeeBack_Column", R"([{"extra": {"b": "好玩", "a": "有用"}}, {"name": "空的"}])"}}) {}
};

TEST_F(CustomerService, ShowsWhatItsColumnHolds) {
  SDL_InitSubSystem(SDL_INIT_VIDEO);  // the clipboard comes with it
  ASSERT_TRUE(Play("panel Set"));
  ASSERT_TRUE(passLock(player()));
  ASSERT_TRUE(Play("tap btnAboutUs; see \"投诉举报电话: 000-9\" 2; see phoneText 2"));
  // The label, the remarks in brackets and the spaces are gone, and just the number is left.
  EXPECT_EQ(TextOf("phoneText"), "000-1234");
  ASSERT_TRUE(
      Play("wait 0.3; tap helpBtn; see 微信公众号：测试号 2; gone qq; tap copy; see 复制成功 1; gone 复制成功 4"));
  // SDL allocates this text, so it must go back through SDL_free.
  char* const copied = SDL_GetClipboardText();
  EXPECT_STREQ(copied, "测试号");
  SDL_free(copied);
  // Pairs 1 and 2 come in the order of their numbers, with an empty line between; 0, 3 and X are
  // left out.
  EXPECT_EQ(player().see("answers")->get<Text>().plain(), "问一,真的\n答一\n\n问二\n答二");

  std::vector<std::string> said;
  QB::Page->GetFeeBackList(ID::usrId, [&](const std::vector<std::string>& texts) { said = texts; });
  // The answer comes later and is written into a local, so the test waits up to two seconds for it
  // before comparing.
  player().until(2, [&] { return !said.empty(); });
  // The texts keep the column's order, b before a, and the entry without an extra adds nothing.
  EXPECT_EQ(said, (std::vector<std::string>{"好玩", "有用"}));
}

}  // namespace app
