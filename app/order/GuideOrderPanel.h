// At the end of a unit a family that has not paid is invited to; once it has, the unit's report follows.
#pragma once
#include "app/order/ClosablePanel.h"
#include "app/report/ReportPanel.h"

namespace app {

class GuideOrderPanel : public ClosablePanel {
 public:
  using Param = ReportPanel::Param;
  Ref<Node> content, effect, orderBtn, previewBtn, winSpine;
  FIELDS(ClosablePanel, content, effect, orderBtn, previewBtn, winSpine)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnPause() override;
  void OnResume() override;

 private:
  Routine Appear();
  void Order();
  void Preview();
  Param param;
};

}  // namespace app
