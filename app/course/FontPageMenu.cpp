/*
 * Fills single cards and passes their clicks on, and moves the row so that one card stands in the
 * middle. The pitch ties offset and index together: MiddleIndex turns an offset into an index, and
 * Center does the reverse.
 */
#include "app/course/FontPageMenu.h"

#include <cmath>
#include <utility>

#include "app/core/ImageMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

void FontPageMenuItem::wake() { UIEventManager::AddOnClickHandler(content, {this, &FontPageMenuItem::OnBgClick}); }

void FontPageMenuItem::AttachData(const QEMBOPageItem& item) {
  data = item;
  content->setActive(item.type != QEMBOPageItemType::Unknow);
  if (!content->active()) return;
  name->text = item.name;
  if (!item.image.empty()) ImageMgr::Instance()->Show(item.image, picture);
}
COMPONENT(FontPageMenuItem)

void ScrollRectFontPage::wake() {
  ScrollView::wake();
  snap = pitch;
  dragBegin.add([this] {
    isTrueDrag = true;
    OnStartDrag();
  });
  dragEnd.add([this] {
    isTrueDrag = false;
    OnEndDragHandler();
  });
}

int ScrollRectFontPage::MiddleIndex() const { return int(std::lround(offset().x / pitch)) + 1; }
void ScrollRectFontPage::Center(int index) { scrollTo({float(index - 1) * pitch, 0}, 0.25); }

// The card that the remote has chosen comes to the middle.
void ScrollRectFontPage::late() {
  ScrollView::late();
  // exchange hands back the former focus, so the row moves only in the frame in which the focus
  // changes. Otherwise it would pull against a drag in every frame.
  if (std::exchange(focused, Input::focus) == Input::focus || !focused || !Input::focusShows) return;
  const std::vector<Node*>& cards = content().children();
  for (size_t index = 0; index < cards.size(); ++index)
    if (cards[index] == focused->parent()) Center(int(index));
}
COMPONENT(ScrollRectFontPage)

}  // namespace app
