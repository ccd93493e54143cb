// One store lets a child play only once a parent has told a real name and an identity number.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class RealNamePanel : public BasePanel {
 public:
  // `passed` comes at once on other channels; else when the server knows the name, or the parent has given it here.
  static void Check(Handler<> passed);
  static bool IsIdentityNumber(const std::string& number);  // 18 characters, of which the last checks the others

  Ref<Node> nameInput, numberInput, message;
  FIELDS(BasePanel, nameInput, numberInput, message)
  void wake() override;
  void OnEnter(const Args& args) override;

 private:
  void Submit();
  void Tell(const std::string& text);
  Handler<> passed;
};

}  // namespace app
