// A short text that pops up at a place of a page and goes by itself. Its node covers the page while it shows, so that a
// tap anywhere puts it away.
#pragma once
#include "engine/input.h"
#include "engine/routine.h"

namespace app {
using namespace eng;

class ToastPanel : public Component {
 public:
  void Show(Vec position, const std::string& desc);  // in world units
  void wake() override;

 private:
  Routine Pop();
  Routine popping;
};

}  // namespace app
