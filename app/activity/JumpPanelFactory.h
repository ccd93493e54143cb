// From a task to the page where the child can do it; assets/tables/Task.json names the page.
#pragma once
#include <memory>
#include <string>

namespace app {

struct JumpPanelBase {
  bool isDestroy = false;  // the page that the child comes from
  virtual ~JumpPanelBase() = default;
  virtual void JumpUIPanel() const = 0;
};

struct JumpPanelFactory {
  static std::unique_ptr<JumpPanelBase> GetJumpPanelBase(const std::string& taskCode);  // null: it has no page
};

}  // namespace app
