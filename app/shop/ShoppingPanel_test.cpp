// Needs: T4L1 T4L3
#include <fstream>
#include <sstream>

#include "app/account/IntegralData.h"
#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SysManager.h"
#include "app/data/ConfigManager.h"
#include "app/share/ShareItem.h"
#include "app/shop/Checkout.h"
#include "app/shop/Purchases.h"
#include "app/shop/ShopTabs.h"
#include "app/shop/shop_test.h"
#include "engine/controls.h"
#include "engine/files.h"
#include "engine/sound.h"
#include "service/own_test.h"

namespace app {

// Steps shared by the tests below. Each helper ends by reaching or seeing a known page, so that
// they can be chained.
class PointsTest : public ShopTest {
 protected:
  using ShopTest::ShopTest;
  using Record = IntegralShopBusinessData;
  // Goes back out of a game through the question about quitting, and checks that this leads to the
  // shop it was started from.
  void PlayAndLeave(UIPanelType shop) {
    Reach(UIPanelType::LoadingGame);
    Do({"wait 8", "key back"});
    Reach(UIPanelType::QuitGame);
    Tap("btn_confirm");
    Reach(shop);
    Do({"wait 1"});
  }
  void EnterPointsShop() {
    Tap("jifen");
    Reach(UIPanelType::IntegralShop);
    Do({"see 对战专区 3", "wait 1"});
  }
  // The text expected under the tabs. The limits of 12 a week and 3 a day are written out, so
  // Counted(1, 1) holds "1/12" and "1/3"; only the date is taken from the code under test.
  static std::string Counted(int week, int today) {
    return "已经解锁：" + std::to_string(week) + "/12   今日免费：" + std::to_string(today) + "/3\n解锁的课可以" +
           Record::LastsUntil();
  }
  // Adds the rows of the log, which must equal the balance if each change was written down exactly
  // once.
  int SumOfLog() {
    int sum = 0;
    const Value log = Ask("ssg/integral/get-integral-log", R"("integralType":"gold_coin")");
    for (const auto& [none, row] : log.members()) sum += std::stoi(row["count"].text());
    return sum;
  }
};

TEST_F(PointsTest, AGameIsPaidOnceAndIsOpenInBothShopsAndAfterARestart) {
  Open(0, 10);
  const int before = Points();
  // The second course is pressed 0.02 seconds after the first, while that purchase is still going
  // on. One game must start and one be counted.
  Do({"tap 请拿这一个", "wait 0.02"});
  player().tap("我来付钱");
  PlayAndLeave(UIPanelType::Shopping);
  EXPECT_EQ(TextOf("unLockMsg"), Counted(1, 1));

  EnterPointsShop();
  Do({"see " + Record::LastsUntil()});
  // The same game again, from the other shop: it opens, and the balance is still only one price of
  // 3 lower.
  Tap("请拿这一个");
  PlayAndLeave(UIPanelType::IntegralShop);
  EXPECT_EQ(Points(), before - 3);
  Tap("气球和彩旗");
  PlayAndLeave(UIPanelType::IntegralShop);

  // After a restart the two games must still be counted, and 3 + 3 points be gone.
  Do({"start", "see closeOrOpenMenuBtn 20"});
  EnterShop();
  EXPECT_EQ(TextOf("unLockMsg"), Counted(2, 2)) << "the free slots count for nothing";
  EXPECT_EQ(Points(), before - 6);
  EXPECT_EQ(SumOfLog(), Points());
}

TEST_F(PointsTest, AUnitOpensForAGuestWhoCanLeaveItAgain) {
  Open(0, 10);
  EnterPointsShop();
  Tap("热闹商店街");
  Reach(UIPanelType::DayTask);
  Tap("startBtn");
  // Waits up to 90 seconds for the game, and prints the screen if it does not come.
  ASSERT_TRUE(player().until(90, [] { return UIManager::Instance()->IsOnTop(UIPanelType::LoadingGame); }))
      << player().screen();
  PlayAndLeave(UIPanelType::IntegralShop);
}

// Sets up one obstacle at a time, from too few points to a service that refuses, and compares the
// balance only at the end, so a charge at any step would show.
TEST_F(PointsTest, LimitsTooFewPointsAndARefusalSaySoAndCostNothing) {
  Open(0, 5);
  const int before = Points();
  Tap("热闹商店街");
  Reach(UIPanelType::PopIntegralShopShare);

  // Stored directly instead of unlocking three courses: 3 is the limit for a day, so the next
  // press must be turned down.
  Keep(Record::GetUnlockedCountKey(), "3");
  Back();
  Tap("请拿这一个");
  Reach(UIPanelType::PopIntegralShopUseupDayCount);

  // Twelve records fill the week, and its message must now come in place of the one for the day.
  std::vector<IntegralShopExchangeLog> week(12, {{}, "another", true});
  Keep(Record::GetGameKey(), toJson(week));
  Back();
  Tap("请拿这一个");
  Do({"see 本周免费数已经达到上限，下周一再来吧 2"});

  // Both limits are lifted again, or the last press would stop at them and never reach the refusal
  // by the service.
  Keep(Record::GetGameKey(), "");
  Keep(Record::GetUnlockedCountKey(), "");
  Tap("btn_confirm");
  Do({"wait 1", "expect \"\"", "service full"});
  Tap("请拿这一个");
  Do({"see 消耗积分失败,请重试 3"});
  EXPECT_EQ(Points(), before);
  // The bar must agree with the service, not merely look unchanged.
  EXPECT_EQ(TextOf("jifen/text"), std::to_string(before));
}

TEST_F(PointsTest, MembershipIsBoughtOnceAfterAQuestionEvenWhenTheNetworkBreaks) {
  Open(0, 70);
  const int before = Points();
  Tap("会员专区");
  Tap("三天会员");
  // Declining the question must leave the points alone; the same item is then pressed again to go
  // on.
  Tap("再想想");
  EXPECT_EQ(Points(), before);
  Tap("三天会员");
  Do({"see 是否确定积分购买三天会员？ 2", "wait 1", "service broken", "tap yesBtn", "wait 0.15"});
  // A second press on the same button while the network is down. Together with the retry from the
  // page without a net, it must still cost 30 once, not 60 or 90.
  player().tap("yesBtn");
  Reach(UIPanelType::NoNet, 30);
  Do({"service start", "key ok", "see 恭喜您购买三天会员成功！ 10", "see 积分：-30"});
  Reach(UIPanelType::Shopping);
  EXPECT_EQ(Points(), before - 30);
  EXPECT_EQ(TextOf("unLockMsg"), "欢迎光临");
  // The three days must count from now.
  EXPECT_EQ(membership().expiredDate.DayOffSet(DateTime::Now()), 3);
}

TEST_F(PointsTest, AGiftIsOnlyTriedAndTheBannerLeadsToABattle) {
  Open(0, 50);
  const int before = Points();
  // The battle page is only looked at and left again, so its price of 2 points is not taken.
  Tap("登山PK");
  Do({"see \"每局2积分\" 3"});
  Back();
  Tap("玩具专区");
  Do({"see 19.9 2"});
  Tap("彩色蜡笔");
  Do({"see 最高支持使用50个积分 3", "see 东西不会寄来，积分也不会少"});
  // The warning must be heard as well as read.
  EXPECT_TRUE(player().until(3, [] { return Sound::playing("这里只是试一试，东西不会寄来，积分也不会少！"); }));
  Tap("buyBtn");
  Do({"see 实际金额:0.00元 3", "see 不用写地址", "gone addAdressBtn"});
  Tap("orderBtn");
  Do({"see “彩色蜡笔”试买成功 3"});
  // Checked after the order has gone through, since a trial must leave the balance as it was; the
  // list of orders then shows the points as returned.
  EXPECT_EQ(Points(), before);
  Tap("seeOrderBtn");
  Do({"see 积分)已还 3"});
}

TEST_F(PointsTest, ARefusedExchangeSaysWhyAndCanBeLeft) {
  Open(0, 15);
  const int before = Points();
  Tap("会员专区");
  Tap("一天会员");
  Do({"expect \"\"", "service full"});
  Tap("yesBtn");
  Do({"see VIP兑换失败，请联系客服 3"});
  // Closing the message leaves the question open underneath, and that must be declined too before
  // the shop is on top.
  Tap("btn_confirm");
  Tap("再想想");
  Reach(UIPanelType::Shopping);
  EXPECT_EQ(Points(), before);
}

TEST_F(PointsTest, TheWelcomeComesOnceAndTheLogShowsIt) {
  Start();
  // Spends exactly what there is, because the shop makes its offer only at a balance of 0.
  const auto spendAll = [&] {
    Ask("ssg/integral/consume-user-integral", R"("type":"gold_coin","count":)" + std::to_string(Points()));
  };
  spendAll();
  EnterShop();
  // The gift adds a row to the log that has not been looked at, hence the dot; opening the log
  // must put it out.
  Do({"see 新版福利送10积分", "see btnMail/dot 3"});
  EXPECT_EQ(TextOf("jifen/text"), "10");
  Tap("btnMail");
  Do({"see +10 2", "see 当前积分：10"});
  Back();
  // The toast stays for 3 seconds; waiting them out makes sure that a later one would be a new
  // one.
  Do({"gone btnMail/dot 2", "wait 3"});

  spendAll();
  Keep(ID::usrId + "hw_WelfarePoint", "");  // even when the mark is lost
  Do({"expect \"\""});
  // Leaving for another page and coming back resumes the shop, which reads the balance of 0 and
  // makes its offer again. No second gift may follow.
  Tap("btnShuoMing");
  Do({"see 怎样得到积分 2"});
  Back();
  Do({"gone welcome"});
  EXPECT_EQ(Points(), 0);
}

TEST_F(PointsTest, OtherCoursesAreShownAfterAWeek) {
  Start();
  // The list comes to a callback that writes into a local variable, so the wait has to stay inside
  // the helper.
  const auto firstCourse = [&] {
    std::string first;
    QB::Shop->GetLessonList(ID::usrId, [&](const QEMBOShopLessonData&, const std::vector<QEMBOShopLessonInfo>& all) {
      EXPECT_EQ(all.size(), 20u);
      first = all.at(0).id;
    });
    Do({"wait 1"});
    return first;
  };
  EXPECT_EQ(firstCourse(), "QB_mobileUnit4_column");
  DateTime::SetNow(DateTime::Now().AddDays(8));
  // The first call in the new week still gives the old order, and the one after it the new.
  EXPECT_EQ(firstCourse(), "QB_mobileUnit4_column");
  EXPECT_EQ(firstCourse(), "QB1009900032");
}

TEST_F(PointsTest, WhatIsUnlockedKeepsItsPlaceOrStandsBehindTheTwenty) {
  Start();
  // Gathers every place where the course stands, so comparing with a list of one also catches a
  // course shown twice.
  const auto places = [&](const char* code) {
    std::vector<int> found;
    QB::Shop->GetLessonList(ID::usrId, [&](const QEMBOShopLessonData&, const std::vector<QEMBOShopLessonInfo>& all) {
      for (size_t i = 0; i < all.size(); ++i)
        if (all[i].id == code) found.push_back(int(i));
    });
    Do({"wait 1"});
    return found;
  };
  const std::vector<int> before = places("QB1009900026");
  ASSERT_EQ(before.size(), 1u);
  QB::Shop->BuyLesson(ID::usrId, "QB1009900026", {});
  EXPECT_EQ(places("QB1009900026"), before);
  Preferences::set("key_LastGetLessonCount", R"({"2099-12-29 09:00:00":20})");  // this week's twenty are others
  // Counted from 0, place 20 is the one right behind the twenty.
  EXPECT_EQ(places("QB1009900026"), std::vector<int>{20});
}

TEST_F(PointsTest, PricesBeyondThePurseArePale) {
  Open(0, 5);
  const auto brightness = [&](const char* good) {
    // Starts from the name on the tile and reads the opacity of the price beside it: 1 is full,
    // anything less is pale.
    return player().see(good)->parent()->child("price").get<Picture>().tint.a;
  };
  EXPECT_EQ(brightness("我来付钱"), 1);    // 3
  EXPECT_LT(brightness("热闹商店街"), 1);  // 10
}

TEST_F(PointsTest, WhatWasUnlockedStaysInBothShopsForItsWholeWeek) {
  Do({"clock 2026-12-30 09:00"});
  Start();
  Keep(Record::GetGameKey(), R"([{"objectCode":"QB1009900026","ordered":true}])");
  Preferences::set("key_LastGetLessonCount", R"({"2026-12-29 09:00:00":20})");  // this week's twenty are others
  // Both dates belong to the week from Monday 28 December to Sunday 3 January, so the turn of the
  // year must not end what was unlocked.
  Do({"clock 2027-01-01 09:00", "start", "see closeOrOpenMenuBtn 20"});
  EnterShop();
  // One for the week and none for the day.
  EXPECT_EQ(TextOf("unLockMsg"), Counted(1, 0));
  const auto isIn = [&](const char* list) {
    ScrollView& shelves = player().see(list)->get<ScrollView>();
    // Looks at nine places, from 0 to 1 in eighths, as a tile may be found only once it is
    // scrolled into view. An eighth is exact in binary, so the last step really is the end of the
    // list.
    for (float part = 0; part <= 1 && !player().see("消防员的工具"); part += 0.125f) {
      shelves.scrollTo(shelves.range() * part);
      Do({"wait 0.1"});
    }
    return player().see("消防员的工具") && player().see(Record::LastsUntil());
  };
  EXPECT_TRUE(isIn("CourseScroll"));
  EnterPointsShop();
  EXPECT_TRUE(isIn("list"));
}

// Stops the app between payment and reply: the service has taken the points, but the app has not
// yet noted the course.
TEST_F(PointsTest, ACourseThatWasPaidAsTheAppClosedIsOpenAtTheNextStart) {
  Open(0, 10);
  const int before = Points();
  Do({"expect \"\"", "service slow", "tap 请拿这一个"});
  ASSERT_TRUE(player().until(10, [&] { return Points() < before; }));
  // Without this the reply might already have been stored, and the restart would prove nothing.
  ASSERT_FALSE(Ask("isg/cache/get", R"("key":")" + Record::GetGameKey() + '"').text().size()) << "the reply has come";
  service.set(service::Fault::None);
  Do({"start", "see closeOrOpenMenuBtn 20"});
  EnterShop();
  EXPECT_EQ(TextOf("unLockMsg"), Counted(1, 1));
  Tap("请拿这一个");
  Reach(UIPanelType::LoadingGame);
  // Pressing it after the restart must start the game without a second 3 points.
  EXPECT_EQ(Points(), before - 3);
}

class DoubtfulCourse : public PointsTest, public testing::WithParamInterface<const char*> {};
// The first value repeats the doubtful course, the second costs 3 more, and the third costs 10 and
// cannot be paid.
INSTANTIATE_TEST_SUITE_P(PressedNext, DoubtfulCourse, testing::Values("请拿这一个", "我来付钱", "热闹商店街"));

TEST_P(DoubtfulCourse, IsHadWhateverIsPressedNext) {  // the same again, another one, or one beyond the purse
  const bool isAnother = GetParam() == std::string("我来付钱");
  Open(0, 10);
  const int before = Points();
  Do({"expect \"\"", "service slow", "tap 请拿这一个"});
  ASSERT_TRUE(player().until(10, [&] { return Points() < before; }));
  // The fault is changed only after the balance has fallen, so that the payment counts and just
  // its reply fails.
  service.set(service::Fault::Error);  // it was paid, but the reply is lost
  Do({"see 消耗积分失败,请重试 3"});
  service.set(service::Fault::None);
  Tap("btn_confirm");
  Tap(GetParam());
  Do({"wait 1", "start", "see closeOrOpenMenuBtn 20"});
  EnterShop();
  // The doubtful course is counted in each case. With another one bought it makes two courses and
  // 6 points, otherwise one and 3.
  EXPECT_EQ(TextOf("unLockMsg"), isAnother ? Counted(2, 2) : Counted(1, 1));
  EXPECT_EQ(Points(), before - (isAnother ? 6 : 3));
}

TEST_F(PointsTest, APressWhileAnotherPurchaseIsUnderWayDoesNotShutTheShop) {
  Open(0, 10);
  PointsPurchase::Instance()->Buy({.price = 1, .isSpent = false}, {});
  ASSERT_TRUE(Checkout::Enter());
  // The handler that frees the checkout goes in with the unlocking, which meets a purchase already
  // begun. It must be called all the same, or the next press could not start a game.
  Course{"QB100990006", "", 3}.Unlock({0, 1, 0, 1}, {}, Checkout::Leave({}));
  Tap("请拿这一个");
  Reach(UIPanelType::LoadingGame);
}

TEST_F(PointsTest, OnIOSAParentOpensTheLockBeforeAnOrder) {
  Open(0, 50);
  QB::Sys->platForm = SysManager::iOS;
  for (const char* control : {"玩具专区", "彩色蜡笔", "buyBtn"}) Tap(control);
  Reach(UIPanelType::Lock);
  Do({"unlock"});
  Reach(UIPanelType::ConfirmOrder);
  // Going back from the order must lead to the gift and not to the lock again.
  Back();
  Reach(UIPanelType::GiftDetails);
}

TEST_F(PointsTest, AVendorsPointsShopWelcomesAnEmptyPurseAndTellsHowToFillIt) {
  Open(0, 5);
  Ask("ssg/integral/consume-user-integral", R"("type":"gold_coin","count":)" + std::to_string(Points()));
  // Set before the points shop is opened, so that the page is built for this channel.
  GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::huawei_mobile;
  EnterPointsShop();
  Do({"see img_board_bg_huawei", "see 新版福利送10积分"});
  EXPECT_EQ(TextOf("txt_integral_num"), "10");
  Tap("btn_integral_add");
  Reach(UIPanelType::IntegralDes);
}

TEST_F(PointsTest, FriendsWhoHaveHelpedAreShownOnEntering) {
  Start();
  // The help is given before the shop is entered, because entering is when new helpers are looked
  // for.
  ShareItem::Get([&](const QemboUserShare& share) {
    Ask("qembo/share/help", R"("helperId":"granny","name":"奶奶","shareId":")" + share.id + '"');
  });
  Do({"wait 2", "tap closeOrOpenMenuBtn", "wait 1.5", "tap storeBtn", "see 好友“奶奶”为您助力成功 3"});
  Back();
  Reach(UIPanelType::Shopping);
  EXPECT_EQ(TextOf("jifen/text"), std::to_string(Points()));
}

// ---- a shop that has run out of things ----

namespace {

// Changes the columns in its own folder, so that goods are sold out, withdrawn or absent before
// any shop reads them.
struct BareShelves : service::OwnColumns {
  BareShelves() {
    Change("gifts", R"("giftAmount": 9999)", R"("giftAmount": 0)");
    Change("skus", R"(1990, "linePrice": 200, "remainQuantity": 50)", R"(1990, "linePrice": 200, "remainQuantity": 0)");
    Change("skus", R"("linePrice": 50, "remainQuantity": 200)", R"("linePrice": 50, "remainQuantity": 0)");
    Change("QB_MemberZone_column", "vip_7day", "withdrawn");
    set("QB_CourseZone_column", "[]");
    set("QB_iosAuditControl_column", R"([{"text": "iOS_audit", "extra": {"show": "1"}}])");
  }
  void Change(const std::string& column, const std::string& from, const std::string& to) const {
    const std::string file = folder + "/" + column + ".json";
    std::ostringstream content;
    content << std::ifstream(file).rdbuf();
    std::string text = content.str();
    // Replaces the first match only. If the text is not there, find gives npos and replace throws
    // std::out_of_range, so altered data cannot pass unnoticed.
    Files::write(file, text.replace(text.find(from), from.size(), to));
  }
};

// BareShelves stands first among the bases because they are built in that order: the folder must
// be ready when PointsTest is given its path.
class BareShop : private BareShelves, public PointsTest {
 protected:
  BareShop() : PointsTest({.columns = folder}) {}
};

}  // namespace

TEST_F(BareShop, SaysWhatIsSoldOutAndTakesNothing) {
  Open(0, 70);
  const int before = Points();
  Tap("再试一次");
  Do({"see 货架还没有摆好 2", "expect \"\""});
  // The cases run in one open shop and build on each other: the second and fourth need the tab
  // that the case before them opened. isOverAPage tells whether a page is left under the message
  // and needs one more step back.
  const struct {
    std::vector<std::string> presses;
    std::string message;
    bool isOverAPage;
  } cases[] = {{{"会员专区", "一天会员", "yesBtn"}, "VIP库存不足", true},
               {{"七天会员"}, "礼品七天会员已经售罄，敬请期待", false},
               {{"玩具专区", "益智拼图"}, "商品益智拼图已经售罄，敬请期待", false},
               {{"彩色蜡笔", "buyBtn"}, "商品彩色蜡笔已经售罄，敬请期待", true}};
  for (const auto& each : cases) {
    for (const std::string& control : each.presses) Tap(control);
    Do({"see " + each.message + " 3"});
    Tap("btn_confirm");
    if (each.isOverAPage) Back();
    Reach(UIPanelType::Shopping);
  }
  // When the service fails, the stock is unknown, and the shop must say so and not call the thing
  // sold out.
  Do({"service error"});
  Tap("益智拼图");
  Do({"see 现在查不到，请再试一次 3", "service start"});
  EXPECT_EQ(Points(), before);
}

TEST_F(BareShop, HidesTheOrdersWhileAStoreExaminesTheApp) {
  Start();
  GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::apple_mobile;
  // Read again after the channel is set and before the shop is entered, as the panel decides on
  // the orders button when it wakes.
  QB::Config->Initialize(ID::usrId, {});
  EnterShop();
  Do({"see btnMail", "gone btnDingDan"});
}

TEST(CourseRows, TheFirstCoursesFillTheRoomUnderAnOddBanner) {
  const struct {
    size_t banners, course;
    float x, y;
  } cases[] = {{3, 0, 484, -279},   {3, 1, 726, -279}, {3, 2, 968, 0},
               {3, 19, 2904, -279}, {2, 0, 484, 0},    {0, 3, 242, -279}};
  // A column is 242 wide, a banner covers two, and the second row lies at -279. With 3 banners the
  // third leaves room below it for courses 0 and 1, at 484 and 726; course 2 starts the next
  // column at 968. Course 19 is then the 18th from there, eight columns on in the lower row: 968 +
  // 8 * 242 = 2904.
  for (const auto& each : cases) {
    EXPECT_EQ(CoursePanel::PlaceOfCourse(each.course, each.banners).x, each.x);
    EXPECT_EQ(CoursePanel::PlaceOfCourse(each.course, each.banners).y, each.y);
  }
}

}  // namespace app
