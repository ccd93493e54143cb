// Needs: profile
#include "app/account/PropManager.h"
#include "app/shop/shop_test.h"
#include "app/ui/PanelMgr.h"

namespace app {

class CoinsTest : public ShopTest {
 protected:
  void OpenProps(int coins) {
    Open(coins, 5);
    Tap("道具专区");
    Do({"see 提示药水 3"});
  }
  int Owned(const std::string& code) {
    return int(Ask("ssg/prop/list-owned-with-code", R"("code":")" + code + '"')[size_t(0)]["propCount"].integer());
  }
  static const QEMBOUserInfo& Child() { return QB::Account->GetUserInfo(); }
};

TEST_F(CoinsTest, ToolsAreBoughtAsLongAsTheCoinsLastAndADoublePressBuysOne) {
  OpenProps(50);
  Do({"tap 提示药水", "wait 0.2", "tap 提示药水", "wait 1", "see 已有：1"});
  Tap("提示药水");
  Do({"see 已有：2 2"});
  Tap("提示药水");
  Do({"see 金币不足 2"});
  EXPECT_EQ(Kept("coinsNum"), 10);
  EXPECT_EQ(TextOf("jinbi/text"), "10");
  EXPECT_EQ(Owned("tsys"), 2);
}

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
  QB::Account->UpdateUserCoins(100);
  Tap("小熊猫");
  Do({"see 金币不足 2"});
  EXPECT_EQ(Owned("head3"), 0);
}

TEST_F(CoinsTest, AServiceThatCannotKeepTheGoodTakesNothing) {
  OpenProps(40);
  Do({"expect \"\"", "service full"});
  Tap("提示药水");
  Do({"see 请再试一次 3"});
  EXPECT_EQ(Kept("coinsNum"), 40);
  EXPECT_EQ(TextOf("jinbi/text"), "40");
}

TEST_F(CoinsTest, TheCoinShopSellsByRemoteOnEveryPage) {
  Open(100, 5);
  Tap("jinbi");
  Reach(UIPanelType::Shop);
  EXPECT_EQ(TextOf("good1/name"), "加倍魔法棒");
  Tap("good1");
  Do({"wait 1.5"});
  EXPECT_EQ(TextOf("toolStrengthen"), "1");
  Do({"key right 5", "wait 0.6", "key ok", "wait 0.6"});
  EXPECT_EQ(TextOf("pageText"), "2 / 3");
  Tap("good3");
  Do({"see 已购买 2", "wait 1"});
  EXPECT_EQ(Child().headImage, "QB_prop_head10");
  EXPECT_EQ(TextOf("coinText"), "20");
}

TEST_F(CoinsTest, WhatIsOwnedIsChosenInThePersonalCentre) {
  Start();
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
  EXPECT_EQ(Child().photoFrame + Child().headImage + Child().skin, "QB_prop_photoframe2QB_prop_head2QB_prop_skin3");
  Tap("小橙子");
  EXPECT_EQ(Child().skin, "default");
  Tap("去商店看看");
  Do({"see 提示药水 3"});
}

}  // namespace app
