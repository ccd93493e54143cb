// The operators' notices, which pass through a line one after the other.
#pragma once
#include "engine/routine.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

class FeeBackUI : public Component {
 public:
  Ref<Node> mask;
  Ref<Text> text, text1;  // they take turns: one enters while the other is still leaving
  float speed = 65;       // units a second
  FIELDS(Component, mask, text, text1, speed)

  void Play();  // anew, with any notice
  void Stop();
  void start() override;

 private:
  Routine ScrollText();
  float HalfWidth() const { return mask->size.x / 2 + 50; }

  std::vector<std::string> strList;
  size_t index = 0;
  Routine scrollTextCor;
};

}  // namespace app
