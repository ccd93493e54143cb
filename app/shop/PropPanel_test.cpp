// Needs: profile
#include "app/account/PropManager.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/pk/PkMatch.h"
#include "app/shop/SkinCell.h"
#include "app/shop/shop_test.h"
#include "app/ui/PanelMgr.h"

namespace app {

// Plays buying with coins through the running app: the tab of props, the coin shop, the map, a
// battle and the personal centre. A test opens the app with a given purse, presses what is on the
// screen by its text, and compares what the child sees with what the service has kept. The helpers
// read both sides, so a change made on one side alone shows up.
class CoinsTest : public ShopTest {
 protected:
  void OpenProps(int coins) {
    Open(coins, 5);
    Tap("道具专区");
    // Waits for a card to be there, since the list comes from the service and a press before that
    // would find nothing.
    Do({"see 提示药水 3"});
  }
  // Asks the service and not the app, so a label that was only counted up on the screen cannot
  // satisfy a test.
  int Owned(const std::string& code) {
    return int(Ask("ssg/prop/list-owned-with-code", R"("code":")" + code + '"')[size_t(0)]["propCount"].integer());
  }
  void Buy(const std::string& name) {  // the remote's ring brings it into view
    for (Node* card : UIManager::Instance()->Current()->node("PropScroll/content").children())
      if (card->child("Text").get<Text>().text == name) Input::focus = card;
    Do({"wait 1", "key ok", "wait 1"});
  }
  bool Wears(const std::string& avatar, const std::string& head, const std::string& frame) {
    // Looks again until the time is up, because pictures change some time after the purchase. Both
    // nodes are searched for anew in each try, and a part of the picture's name is enough.
    return player().until(3, [&] {
      const Ref<Node> face = player().see(avatar + "/disc/face"), rim = player().see(avatar + "/kuang");
      return face && rim && face->get<Picture>().image.find(head) != std::string::npos &&
             rim->get<Picture>().image.find(frame) != std::string::npos;
    });
  }
  static const QEMBOUserInfo& Child() { return QB::Account->GetUserInfo(); }
};

// A potion costs 20, so 50 coins go to 30 and then to 10, and the third is refused. The two quick
// presses at the start must count as one purchase.
TEST_F(CoinsTest, ToolsAreBoughtAsLongAsTheCoinsLastAndADoublePressBuysOne) {
  OpenProps(50);
  Do({"tap 提示药水", "wait 0.1", "tap 提示药水", "wait 1", "see 已有：1"});
  Tap("提示药水");
  Do({"see 已有：2 2"});
  Tap("提示药水");
  Do({"see 金币不足 2"});
  EXPECT_EQ(Kept("coinsNum"), 10);
  EXPECT_EQ(TextOf("jinbi/text"), "10");
  EXPECT_EQ(Owned("tsys"), 2);
}

// The head costs 36 and leaves 4 of 40 coins. The second press must speak of owning it and not of
// missing coins, which shows that ownership is checked before the purse.
TEST_F(CoinsTest, AHeadIsPaidOnceAndPutOn) {
  OpenProps(40);
  Tap("小熊猫");
  Do({"see 已购买 2"});
  Tap("小熊猫");
  Do({"see 您已经购买，不能重复购买哦！ 2"});
  EXPECT_EQ(Kept("coinsNum"), 4);
  EXPECT_EQ(Child().headImage, "QB_prop_head3");
}

TEST_F(CoinsTest, CoinsThatTheServiceDoesNotKnowBuyNothing) {
  OpenProps(10);
  // Only the app's own purse is raised to 100; the service still holds 10. The refusal shows that
  // BuyProp goes by the purse it has just asked for.
  QB::Account->UpdateUserCoins(100);
  Tap("小熊猫");
  Do({"see 金币不足 2"});
  EXPECT_EQ(Owned("head3"), 0);
}

// Neither the kept purse nor the shown one may move when the purchase fails, so both are compared
// with 40.
TEST_F(CoinsTest, AServiceThatCannotKeepTheGoodTakesNothing) {
  OpenProps(40);
  Do({"expect \"\"", "service full"});
  Tap("提示药水");
  Do({"see 请再试一次 3"});
  EXPECT_EQ(Kept("coinsNum"), 40);
  EXPECT_EQ(TextOf("jinbi/text"), "40");
}

TEST_F(CoinsTest, AGoodIsOwnedAndPaidForInTheSameMomentOrNotAtAll) {
  OpenProps(40);
  Do({"expect \"\"", "service slow", "tap 小熊猫"});
  // Waits for the service to own the head and not for the app to say so; the price must be gone by
  // then, even if the app has not heard yet.
  ASSERT_TRUE(player().until(10, [&] { return Owned("head3") == 1; }));
  EXPECT_EQ(Kept("coinsNum"), 4) << "the app may be closed now";
  // Buying the same head again, past the app's own check, has to be refused by the service and
  // leave 1 head and 4 coins.
  EXPECT_FALSE(Ask("ssg/prop/buy-prop", R"("propCode":"QB_prop_head3")"));
  EXPECT_EQ(std::pair(Owned("head3"), Kept("coinsNum")), std::pair(1, 4));
}

TEST_F(CoinsTest, WhatIsBoughtIsWornOnTheMapAndInABattleWhereThePotionWorks) {
  OpenProps(250);
  for (const char* name : {"提示药水", "小熊猫", "小草莓", "彩虹相框"}) Buy(name);
  // The four goods cost 216 together, which leaves 34.
  EXPECT_EQ(Kept("coinsNum"), 250 - 20 - 36 - 100 - 60);
  Back();
  Tap("closeOrOpenMenuBtn");  // the open menu takes the place of the child's picture
  EXPECT_TRUE(Wears("head", "head3", "photoframe1"));
  // The restart shows that what is worn comes from what was kept and not from the memory of the
  // running app.
  Do({"see skin/B", "start", "see skin/B 20", "wait 3"});
  EXPECT_TRUE(Wears("head", "head3", "photoframe1")) << "after a restart";

  PanelMgr::OpenPKFromHome();
  Reach(UIPanelType::PKHome);
  Do({"key ok", "see InfoPanel 10", "wait 1"});
  Reach(UIPanelType::PropTips, 10);
  EXPECT_EQ(TextOf("tiShi/CountValue"), "1");
  Do({"key ok"});
  const Ref<GameBasePanel>& game = PkQuestionMgr::Instance()->game;
  EXPECT_TRUE(player().until(15, [&] { return game && game->isTips(); }));
  EXPECT_TRUE(Wears("selfInfo/HeadImg", "head3", "photoframe1"));
  EXPECT_TRUE(player().see("rivalInfo/HeadImg/kuang")) << "who wears a frame meets rivals with one";
  // The one potion bought has been used up in the battle, on the service's side too.
  EXPECT_EQ(Owned("tsys"), 0);
}

// The cells are built on bare nodes without a panel around them. The mark is shown by its scale, 1
// for the skin in use and 0 for the others, so a press has to change two cells.
TEST_F(CoinsTest, ACellOfSkinsMovesTheMarkAndAnEmptyOneLeadsToTheCoinShop) {
  Start();
  Ask("ssg/prop/provide-prop", R"("propCode":"QB_prop_skin2")");
  Node& list = UIManager::Instance()->Current()->node().add("skins");
  SkinCell::Cells cells;
  std::vector<std::unique_ptr<SkinCell>> owned;
  for (const char* skin : {"QB_prop_skin1", "QB_prop_skin2", ""}) {
    Node& item = list.add(skin);
    item.add("inUse");
    cells.push_back(owned.emplace_back(std::make_unique<SkinCell>(item, list, cells, skin)).get());
  }
  cells[0]->SetUsingStateUI(1);
  cells[1]->OnBtnClick();
  Do({"see skin/C 2"});
  EXPECT_EQ(list.child("QB_prop_skin1/inUse").scale.x, 0);
  EXPECT_EQ(list.child("QB_prop_skin2/inUse").scale.x, 1);
  cells[2]->OnBtnClick();
  Reach(UIPanelType::Shop);
}

TEST_F(CoinsTest, TheCoinShopSellsByRemoteOnEveryPage) {
  Open(100, 5);
  Tap("jinbi");
  Reach(UIPanelType::Shop);
  EXPECT_EQ(TextOf("good1/name"), "加倍魔法棒");
  Tap("good1");
  Do({"wait 1.5"});
  EXPECT_EQ(TextOf("toolStrengthen"), "1");
  // The steps to the right move the focus as far as the control that turns the page; the page text
  // then proves that it was pressed.
  Do({"key right 5", "wait 0.6", "key ok", "wait 0.6"});
  EXPECT_EQ(TextOf("pageText"), "2 / 3");
  Tap("good3");
  Do({"see 已购买 2", "wait 1"});
  EXPECT_EQ(Child().headImage, "QB_prop_head10");
  // Two goods from different pages have taken 80 of the 100 coins.
  EXPECT_EQ(TextOf("coinText"), "20");
}

TEST_F(CoinsTest, WhatIsOwnedIsChosenInThePersonalCentre) {
  Start();
  // The goods are given by the service and not bought, so this test does not depend on prices or
  // the purse.
  for (const std::string code : {"skin2", "skin3", "photoframe2"})
    Ask("ssg/prop/provide-prop", R"("propCode":"QB_prop_)" + code + '"');
  PanelMgr::Open(UIPanelType::PersonalCenter);
  Tap("换相框");
  Tap("彩虹相框");
  Do({"see 金币可以买到 2", "wait 3"});
  Tap("戴上");
  Do({"see 使用中 2"});
  Back();
  for (const char* control : {"btnProfilePhoto", "小兔子", "btnSkin", "小雪梨"}) Tap(control);
  // Three choices made one after another are compared as one text, so a later choice that undid an
  // earlier one would be noticed.
  EXPECT_EQ(Child().photoFrame + Child().headImage + Child().skin, "QB_prop_photoframe2QB_prop_head2QB_prop_skin3");
  Tap("小橙子");
  EXPECT_EQ(Child().skin, "default");
  Tap("去商店看看");
  Do({"see 提示药水 3"});
}

}  // namespace app
