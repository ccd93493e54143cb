// Needs: order
#include "app/share/page_test.h"

namespace app {

class AddIntegral : public PageTest {};

TEST_F(AddIntegral, CountsVouchersAndTakesNoneThatAreNotThere) {
  Open(UIPanelType::AddIntegral);
  player->press(Key::Escape);
  ASSERT_TRUE(Comes(UIPanelType::Review));
  Open(UIPanelType::AddIntegral);
  // The count starts at 1, so a step down must leave it there.
  Tap("btn_less");
  EXPECT_TRUE(player->see("合计：1点券") && player->see("点券数量：0")) << player->screen();
  Tap("btn_more");
  EXPECT_TRUE(player->see("合计：2点券") && player->see("聪明果2个"));
  // Two wanted and none owned: Buy stops before sending a request, so the points stay at 0.
  Tap("btn_buy");
  EXPECT_TRUE(Comes(UIPanelType::PopVMoneyNoEnough));
  EXPECT_EQ(Points(), 0);
}

}  // namespace app
