/*
 * Tests check-ins, sharing and friends' help through the app's own panels against a test service.
 * The first test works out weeks directly; the others open panels, tap, and compare the text on
 * the screen, the points and the files written. LiveOn moves the app and the service to the same
 * day, and some tests then part the two clocks to provoke a refusal.
 */
#include "app/share/ShareCheckInPanel.h"
#include "app/share/ShareItem.h"
#include "app/share/ShareTool.h"
#include "app/share/page_test.h"
#include "app/ui/scan_test.h"

namespace app {

// Number 1 is 4 May 2026, and numbers above 7 run on into the next week, so 8 is its Monday.
static DateTime weekday(int number) { return DateTime::Of(2026, 5, 3 + number, 12); }  // Monday is 1

TEST(SignWeek, ARunOfFourDaysDoublesThePoints) {
  struct Case {
    int today;
    const char* record;
    int before, onCard, inPopUp;  // days in a row before the week; today's points
    const char* states;
  };
  // An empty Wednesday already brings 10 where Monday brings 5. Four days in a row double that:
  // Friday after 1,2,3,4 brings 10, and Sunday after 3,4,5,6 brings 20. In 1,3,x,9 the last two
  // entries count for nothing. With four days before the week, a Monday brings 10 in the pop-up
  // but 5 on the card.
  const Case cases[] = {{1, "", 0, 5, 5, "......."},          {3, "", 0, 10, 10, "xx....."},
                        {5, "1,2,3,4", 0, 10, 10, "oooo..."}, {7, "3,4,5,6", 0, 20, 20, "xxoooo."},
                        {6, "1,2,3,5", 0, 10, 10, "oooxo.."}, {4, "1,3,x,9", 0, 5, 5, "oxo...."},
                        {1, "1", 4, 5, 10, "o......"},        {4, "1,2,3,4", 0, 5, 5, "oooo..."}};
  for (const Case& one : cases) {
    const SignRecord record = SignRecord::Read(one.record, one.before);
    const std::vector<QEMBOSignInfo> week = weekOf(record, weekday(one.today));
    std::string states;
    // The state serves as an index: 0 gives a dot, 1 an x and 2 an o.
    for (const QEMBOSignInfo& day : week) states += ".xo"[int(day.state)];
    EXPECT_EQ(states, one.states);
    EXPECT_EQ(week[size_t(one.today - 1)].gainCoin, one.onCard) << one.record;
    EXPECT_EQ(DoCountSign(record, one.today - 1)[size_t(one.today - 1)].jifen, one.inPopUp) << one.record;
  }
}

class Share : public PageTest {
 protected:
  void LiveOn(int day) {  // for the app and the service
    DateTime::SetNow(weekday(day));
    // The service takes a shift and not a date, so the real time is subtracted.
    server.shiftClock(weekday(day).seconds - std::time(nullptr));
  }
  static void InstallWechat() { Preferences::set("hostHasWechat", true); }
};

TEST_F(Share, AWeekOfCheckInsByWayOfTheAlbum) {
  LiveOn(1);
  Open(UIPanelType::SignShare);
  Tap("singnBlankWhitePic");
  EXPECT_TRUE(Sees("goDayTask"));
  player->press(Key::Escape);

  // The days add 5, 5, 10, 5 and 10; the last is doubled by the four days before it.
  const int sums[] = {5, 10, 20, 25, 35};
  for (int day = 1; day <= 5; ++day) {
    LiveOn(day);
    QB::Stage->UpdateUnLockTodayFree(ID::usrId, day);
    Open(UIPanelType::SignShare);
    Tap("singnShareBtn");
    // Odd days go to a friend and even ones to the group, so both buttons are used.
    Tap(day % 2 ? "shareWeChatFriend" : "shareWeChatGroup");
    Tap("downLoadImage");  // which checks in a second time
    EXPECT_TRUE(Sees("保存成功"));
    EXPECT_TRUE(Sees("已连续打卡" + std::to_string(day) + "天")) << player->screen();
    player->run(0.5);
    // The second check-in of a day must add nothing, or these sums would be too high.
    EXPECT_EQ(Points(), sums[day - 1]);
    player->press(Key::Escape);
  }
  EXPECT_EQ(Files::list(PlatformCallBack::AlbumFolder()).size(), 5u);
  EXPECT_EQ(SizeOf(NewestIn(PlatformCallBack::AlbumFolder())), "720x1558");
}

TEST_F(Share, TheServiceCarriesARunIntoTheNextWeek) {
  const std::string code = R"("code":"QB_XXDK_activity")";
  const auto carried = [&] {
    return Ask("qembo/user/get-mobile-sign-record", code)["data"]["continueSignCount"].integer();
  };
  // Within the week the carried count stays 0; on the following Monday these three days appear as
  // 3.
  for (const int day : {5, 6, 7}) {
    LiveOn(day);
    Ask("qembo/user/add-mobile-sign", code);
    EXPECT_EQ(carried(), 0);
  }
  LiveOn(8);
  EXPECT_EQ(carried(), 3);
  LiveOn(9);  // Monday was missed
  EXPECT_EQ(carried(), 0);
}

TEST_F(Share, SuccessIsToldOnlyWhenItIsSo) {
  LiveOn(3);
  // The value -1 is Android's answer for a permission denied, so saving to the album fails.
  PlatformCallBack::DoPermissionChange("android.permission.WRITE_EXTERNAL_STORAGE", -1);
  Open(UIPanelType::ShareCommon);
  Tap("shareFriend");
  Tap("downLoadImage");
  Screen::focused();
  EXPECT_FALSE(Sees("保存成功", 1) || Sees("恭喜分享打卡成功", 1));
  Tap("btn_confirm");
  EXPECT_TRUE(IsOnTop(UIPanelType::NoWeChatShare));
  player->press(Key::Escape);
  Tap("ShareCommonPanel/sheet/closeBtn");
  // The day was signed when the share button was tapped, so Wednesday's 10 points are there
  // although no picture was saved.
  EXPECT_EQ(Points(), 10);

  InstallWechat();
  LiveOn(4);
  Open(UIPanelType::ShareSpecific, {ShareSpecificPanel::Param::Create(1)});
  Tap("shareGroup");
  // The message covers the panel before sharing ends, so Finish has to remove the panel from
  // beneath it and leave the message on top.
  PanelMgr::OpenPopUp("别的消息");
  EXPECT_TRUE(Sees("恭喜分享打卡成功"));
  EXPECT_TRUE(IsOnTop(UIPanelType::PopWindow));
  Tap("btn_confirm");
  EXPECT_TRUE(IsOnTop(UIPanelType::Review));
  // Thursday adds 5 to the 10 from before.
  EXPECT_EQ(Points(), 15);
  EXPECT_EQ(SizeOf(NewestIn(PlatformCallBack::SharedFolder())), "720x1558");

  LiveOn(5);
  Open(UIPanelType::ShareCommon);
  // The app is on Friday while the service is back on Thursday, which has been signed already, so
  // the points stay at 15.
  server.shiftClock(weekday(4).seconds - std::time(nullptr));  // the service refuses: its day is signed
  Tap("shareFriend");
  EXPECT_TRUE(Sees("已分享，但是打卡没有成功"));
  EXPECT_EQ(Points(), 15);
}

TEST_F(Share, FriendsScanTheCodeAndEachHelpsOnce) {
  Open(UIPanelType::PopIntegralShopShare);
  EXPECT_EQ(scanScreen(*world), "") << "no phone could open it";
  player->press(Key::Escape);
  // This object has to live on, for the panel shows the code only while phones can reach the
  // service.
  const PhonesReachService phones;
  Open(UIPanelType::PopIntegralShopShare);
  const std::string link = scanScreen(*world);
  ASSERT_TRUE(link.starts_with(server.url() + "img/h5/invite.html?i=" + ID::usrId + "&invitationCode=")) << link;
  // Skips the 8 characters of the key and takes the 9 of the id.
  const std::string shareId = link.substr(link.find("shareId=") + 8, 9);
  const auto help = [&](const std::string& share, const std::string& name) {
    const std::string request = R"({"shareId":")" + share + R"(","helperId":")" + name + R"(","name":")" + name + "\"}";
    return jsonOf(server.answer("qembo/share/help", request))["code"].integer() == 0;
  };
  EXPECT_TRUE(help(shareId, "奶奶") && help(shareId, "乐乐"));
  // A second help from the same friend is refused, and so is one for an unknown share.
  EXPECT_FALSE(help(shareId, "奶奶") || help("1", "爷爷"));
  player->press(Key::Escape);

  ShareItem::ShowNewHelpers();
  ASSERT_TRUE(Sees("共计获得积分：2")) << player->screen();
  EXPECT_TRUE(Sees("好友“奶奶”为您助力成功") && Sees("好友“乐乐”为您助力成功"));
  player->press(Key::Escape);
  // Helpers who have been shown are not reported again, so no window opens this time.
  ShareItem::ShowNewHelpers();
  EXPECT_FALSE(Comes(UIPanelType::ShareHelpList, 1));

  InstallWechat();
  Open(UIPanelType::PopIntegralShopShare);
  // Coming back to the app without having shared must not open the thanks.
  Screen::focused();
  EXPECT_FALSE(Comes(UIPanelType::PopShareSuccess, 1));
  Tap("btn_share_live");
  EXPECT_TRUE(Comes(UIPanelType::PopShareSuccess));
  std::string sent;
  Files::read(NewestIn(PlatformCallBack::SharedFolder()), sent);
  EXPECT_NE(sent.find(link), std::string::npos);
}

TEST_F(Share, APosterCarriesItsCodeAlsoWithoutABackground) {
  std::string path;
  // The empty background address makes the loader go straight on to the capture.
  ShareTool::Instance()->ComposeShareImage("", "123456", "https://example.org/邀请",
                                           [&](const std::string& made) { path = made; });
  ASSERT_TRUE(player->until(5, [&] { return !path.empty(); }));
  EXPECT_EQ(SizeOf(path), "720x1280");
  EXPECT_TRUE(scanFile(path).starts_with("https://example.org/"));
}

}  // namespace app
