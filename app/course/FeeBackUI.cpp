/*
 * Runs the notices through a line with two texts that take turns. start fetches the list, Play
 * begins anew by way of Stop, and the coroutine ScrollText then loops without end until Stop halts
 * it and its tweens.
 */
#include "app/course/FeeBackUI.h"

#include "app/content/PageManager.h"
#include "app/net/ID.h"
#include "engine/random.h"
#include "engine/tween.h"

namespace app {

void FeeBackUI::start() {
  QB::Page->GetFeeBackList(ID::usrId, [self = Ref(this)](const std::vector<std::string>& notices) {
    // The answer may come after the component is gone.
    if (!self) return;
    self->strList = notices;
    self->Play();
  });
}

void FeeBackUI::Stop() {
  scrollTextCor.stop();
  Tween::stopAll(*mask);
  text->text = text1->text = "";
}

void FeeBackUI::Play() {
  Stop();
  node().alpha = strList.empty() ? 0 : 1;
  if (strList.empty()) return;
  index = size_t(Random::between(0, int(strList.size()) - 1));
  scrollTextCor = ScrollText();
}

Routine FeeBackUI::ScrollText() {
  for (Ref<Text> line = text;; line = line == text ? text1 : text) {
    line->text = strList[index++ % strList.size()];
    const float width = line->extent().x, start = HalfWidth() + width / 2;
    const double passing = 2 * start / speed;
    Tween::stopAll(line->node());
    line->node().position.x = start;
    tween(line->node(), passing).xTo(-start).ease(Ease::Linear);
    // The next notice enters when this one's tail is half of HalfWidth() right of the middle. With
    // HalfWidth() 300 and a text of 200, start is 400: passing takes 800/65 = 12.3 s and the wait
    // is 5.4 s. It stays positive even for an empty text, as 2 * start is at least 2 *
    // HalfWidth().
    co_await seconds(passing - 1.5 * HalfWidth() / speed);
  }
}
COMPONENT(FeeBackUI)

}  // namespace app
