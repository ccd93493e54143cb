// The front page's cards, of which three show and the middle one is the largest.
#pragma once
#include "app/content/PageManager.h"
#include "engine/controls.h"
#include "engine/ui.h"

namespace app {

class FontPageMenuItem : public Component {
 public:
  Ref<Node> content;  // the part that grows
  Ref<Picture> picture;
  Ref<Text> name;
  FIELDS(Component, content, picture, name)
  Handler<const QEMBOPageItem&> OnItemClick;

  void AttachData(const QEMBOPageItem& item);
  const QEMBOPageItem& Data() const { return data; }
  void SetScale(float scale) { content->scale = {scale, scale, scale}; }
  float Scale() const { return content->scale.x; }
  void wake() override;

 private:
  void OnBgClick() { OnItemClick(data); }
  QEMBOPageItem data;
};

class ScrollRectFontPage : public ScrollView {
 public:
  static constexpr float pitch = 380;
  Handler<> OnStartDrag, OnEndDragHandler;
  bool isTrueDrag = false;

  int MiddleIndex() const;  // of the card that is nearest to the middle
  void Center(int index);
  void wake() override;
  void late() override;

 private:
  Ref<Node> focused;
};

}  // namespace app
