#include "app/account/PropManager.h"
#include "app/pk/pk_test.h"
#include "app/res/ResourcesMgr.h"

namespace app {

class PropTabTest : public PkTest {
 protected:
  void Open(int coins) {
    Start();
    QB::Account->AddUserCoins(ID::usrId, coins, "", {});
    tab = UIManager::Instance()->PopLayer().add(ResourcesMgr::Load("UIPanel/PropPanel")->make());
    Do({"see 提示药水 3", "wait 1"});
  }
  Node& Card(size_t place) { return *tab->child("content").children().at(place); }
  void Buy(size_t place) {
    player().tap(Card(place).child("price"));
    Do({"wait 0.2"});
  }
  Ref<Node> tab;
};

TEST_F(PropTabTest, ToolsAreBoughtAsLongAsTheCoinsLast) {
  Open(40);
  Buy(0);
  Buy(0);
  Do({"see 已有：2", "wait 1"});
  Buy(0);
  Do({"see 金币不足 2"});
  EXPECT_EQ(Kept("coinsNum"), 0);
  EXPECT_EQ(Ask("ssg/prop/list-owned-with-code", R"("code":"tsys")")[size_t(0)]["propCount"].integer(), 2);
}

TEST_F(PropTabTest, AHeadIsPaidOnceAndPutOn) {
  constexpr size_t panda = 3;
  Open(40);
  Buy(panda);
  Do({"see 已购买 2", "wait 1"});
  Buy(panda);
  Do({"see 您已经购买，不能重复购买哦！ 2"});
  EXPECT_EQ(Kept("coinsNum"), 4);
  EXPECT_EQ(QB::Account->GetUserInfo().headImage, "QB_prop_head3");
}

TEST_F(PropTabTest, CoinsThatTheServiceDoesNotKnowBuyNothing) {
  Open(10);
  QB::Account->UpdateUserCoins(100);
  Buy(0);
  Do({"wait 1", "gone 已有"});
  EXPECT_EQ(Ask("ssg/prop/list-owned-with-code", R"("code":"tsys")").size(), 0u);
}

}  // namespace app
