// Asks how old the child is. What follows is up to the caller, who also closes the panel.
#pragma once
#include "app/data/Info.h"
#include "app/ui/BasePanel.h"

namespace app {

class CourseSelectPanel : public BasePanel {
 public:
  struct Param {
    Handler<QEMBOAgeGroup> OnAgeSelectAction;
    static Param Create(Handler<QEMBOAgeGroup> action) { return {std::move(action)}; }
  };
  Ref<Node> primary, middle, senior;
  FIELDS(BasePanel, primary, middle, senior)

  void wake() override;
  void OnEnter(const Args& args) override;
  std::string TrailName() const override { return "QB_AgeChoice_column"; }

 private:
  void Choose(QEMBOAgeGroup group);
  Param param;
};

}  // namespace app
