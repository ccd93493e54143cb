/*
 * Walks a parent through the offer after a free unit: preview, back, order, pay, and on to the
 * report.
 */
#include "app/order/GuideOrderPanel.h"

#include "app/order/parent_test.h"

namespace app {

struct UnitEndOffer : ParentTest {};

TEST_F(UnitEndOffer, GivesWayToTheReportOnceItIsPaid) {
  PanelMgr::Open(UIPanelType::GuideOrder, {GuideOrderPanel::Param::Create(1, true)});
  ASSERT_TRUE(Taps({"previewBtn"}));
  ASSERT_TRUE(IsOn(UIPanelType::FreeReport));
  parent().run(1);
  parent().press(Key::Escape);
  ASSERT_TRUE(IsOn(UIPanelType::GuideOrder));
  ASSERT_TRUE(Taps({"orderBtn", "place1", "payBtn", "btn_confirm"}));
  // Must match the source that Order passes to OpenOrderPanel, which shows that the order is
  // credited to this invitation.
  EXPECT_EQ(Sent("isg/log/order").at(0)["sourceCode"].text(), "QB_orderReport_column");
  parent().press(Key::Escape);
  EXPECT_TRUE(IsOn(UIPanelType::Report));
  // Guards the isFree flag that OnResume hands on to the report.
  EXPECT_TRUE(Sees("免费单元")) << "the scores of the trial, not those of a unit that was never played";
  EXPECT_FALSE(UIManager::Instance()->GetPanel(UIPanelType::GuideOrder));
}

}  // namespace app
