/*
 * Tests the grant queue, the prize pictures, the award pop-up and the achievement certificate. The
 * tests prepare the player, open panels or call PrizeDataMgr, and let time run so that the queued
 * requests are answered. Then they compare the player's lists, the screen and what the service
 * holds.
 */
#include "app/data/BuiltinTables.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameRooms.h"
#include "app/report/AwardPanel.h"
#include "app/report/PrizeArt.h"
#include "app/report/PrizeDataMgr.h"
#include "app/share/page_test.h"
#include "app/ui/scan_test.h"

namespace app {

using Ids = std::vector<int>;
using enum AwardTypeEnum;

class Prizes : public PageTest {
 protected:
  static Info& Child() { return DataMgr::Instance()->Player; }
  void Award(const AwardPanel::Param& param, const std::string& shown) {
    Open(UIPanelType::Award, {param});
    EXPECT_TRUE(player->see(shown)) << player->screen();
    EXPECT_TRUE(Comes(UIPanelType::Review, 6));
  }
};

TEST_F(Prizes, ThresholdsAndUnitsGiveTheirGiftsOnceAndForGood) {
  Child().pkWinCount = 60;
  Child().like = 150;
  PrizeDataMgr::Instance()->GetGiftConnect();
  PrizeDataMgr::Instance()->GetGiftConnect();  // while the first is under way
  player->run(1);
  // Each answer puts the next gift of its table at the end of the queue, so the two tables
  // alternate. What the second call adds is dropped in SendFirst as owned. 60 wins stop before
  // 100, 150 likes before 200.
  EXPECT_EQ(Child().giftList, (Ids{63, 70, 64, 71, 65}));
  SetGrade(12);
  Restart();
  Open(UIPanelType::MapPrimary);
  player->run(1);
  std::sort(Child().giftList.begin(), Child().giftList.end());
  // 101 and 102 are in neither of the count tables, so they come from the units. The five earlier
  // gifts are not given again.
  EXPECT_EQ(Child().giftList, (Ids{63, 64, 65, 70, 71, 101, 102}));
}

TEST_F(Prizes, NothingIsOwnedThatTheServiceDoesNotHave) {
  std::vector<bool> answers;
  const auto note = [&](bool isGranted) { answers.push_back(isGranted); };
  server.set(service::Fault::Error);
  PrizeDataMgr::Instance()->AddMedal(201, note);
  player->run(1);
  EXPECT_TRUE(Child().medalList.empty());
  server.set(service::Fault::None);
  for (int twice = 0; twice < 2; ++twice) PrizeDataMgr::Instance()->AddMedal(201, note);
  player->run(1);
  // The first false is the refusal. Of the two later calls the second is answered first: Finish
  // sends on before it calls back, finds 201 owned by then, and reports false ahead of the true.
  EXPECT_EQ(answers, (std::vector{false, false, true}));
  EXPECT_EQ(Child().medalList, Ids{201});
}

TEST_F(Prizes, EachHasItsPicture) {
  Node& holder = Top().add("holder");
  for (const rows::Prize& prize : PrizeJsonMgr::Instance()->JsonList())
    EXPECT_TRUE(showPrize(holder, std::stoi(prize.id))) << prize.id;
  // Gift 69 is the one that giftPKWinItems gives for 1000 wins.
  Open(UIPanelType::GiftPop, {"王冠", "对战赢1000次", "送给冠军", "prize69"});
  EXPECT_TRUE(player->see("获得条件：对战赢1000次") && player->see("prizeObj/PrizeArt"));
}

TEST_F(Prizes, ThePopUpGivesWhatItShows) {
  Award(AwardPanel::Param::CreateCoin(coin, 50, "签到"), "+50");
  Award(AwardPanel::Param::Create("", coin, 20, 0, "task_20", true, "任务"), "+20");
  Award(AwardPanel::Param::Create("", coin, 100, 0, "", false, ""), "+100");
  // 50 + 20: the 100, made with an empty code and false, is shown but not credited.
  EXPECT_EQ(Coins(), 70);

  const auto owned = [&](const std::string& code) {
    const Value props = Ask("ssg/prop/list-owned-with-code", R"("code":")" + code + '"');
    return props["data"][size_t(0)]["propCount"].integer();
  };
  const int64_t before = owned("QB_prop_tsys");
  Award(AwardPanel::Param::Create("提示药水", tips, 2, 0, "", true, ""), "提示药水+2");
  EXPECT_EQ(owned("QB_prop_tsys"), before + 2);

  // A fixed head replaces the random choice, so that its count can be asked by name. The usual one
  // is put back below, as the hook is static and would reach later tests.
  const auto usual =
      std::exchange(AwardPanel::getRandomHead, [](Handler<const std::string&> then) { then("QB_prop_head21"); });
  Award(AwardPanel::Param::CreateProp(head, "head", 1), "获得头像！");
  EXPECT_EQ(owned("QB_prop_head21"), 1);
  AwardPanel::getRandomHead = usual;

  Open(UIPanelType::Award, {AwardPanel::Param::CreateProp(head, "no_such_head", 1)});
  EXPECT_TRUE(Comes(UIPanelType::Review, 6));
  // A gift bag does not close by itself as the awards above do; it waits for the button.
  Open(UIPanelType::Award, {AwardPanel::Param::CreateProp(gift_bag, "bag", 1)});
  EXPECT_FALSE(Comes(UIPanelType::Review, 8));
  Tap("CancleBtn");
  EXPECT_TRUE(IsOnTop(UIPanelType::Review));
}

TEST_F(Prizes, AMembersAchievementIsACertificateForTheAlbum) {
  const PhonesReachService phones;
  BecomeMember();
  GameRooms::showPrize(39);
  ASSERT_TRUE(Sees("恭喜获得   “全神贯注”   称号"));
  EXPECT_TRUE(player->see("\"注意力\"") && player->see(QB::Account->GetUserInfo().nickname));
  player->run(1);
  EXPECT_EQ(Child().achievementList, Ids{39});

  const std::string storage = "android.permission.WRITE_EXTERNAL_STORAGE";
  // -1 is Android's value for a denied permission, 0 for a granted one.
  PlatformCallBack::DoPermissionChange(storage, -1);
  Tap("mSaveBtn");
  player->run(3);
  EXPECT_TRUE(IsOnTop(UIPanelType::PopWindow));  // the certificate does not close the message
  EXPECT_EQ(NewestIn(PlatformCallBack::AlbumFolder()), "");
  Tap("btn_confirm");
  ASSERT_TRUE(Comes(UIPanelType::Review));

  PlatformCallBack::DoPermissionChange(storage, 0);
  Open(UIPanelType::AwardCertificate, {"Achievement", 39});
  Tap("mSaveBtn");
  EXPECT_TRUE(Sees("已保存到 " + PlatformCallBack::AlbumFolder(), 0.5));
  EXPECT_TRUE(Comes(UIPanelType::Review, 7));
  const std::string saved = NewestIn(PlatformCallBack::AlbumFolder());
  EXPECT_EQ(SizeOf(saved), "861x598");
  EXPECT_TRUE(scanFile(saved).starts_with(server.url()));
  // Opening the certificate a second time adds no second 39.
  EXPECT_EQ(Child().achievementList, Ids{39});
}

}  // namespace app
