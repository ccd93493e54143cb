/*
 * Gives each child of texts, switches and images the item that bears its name, through
 * GetPageItemConfig. Pictures take a second step by way of ImageMgr, and imagesToCome counts them
 * down; at zero the listeners are told and forgotten.
 */
#include "app/content/WebPageColumnMap.h"

#include "app/content/WebPageColumnManager.h"
#include "app/core/ImageMgr.h"
#include "app/net/PathUtility.h"

namespace app {

void WebPageColumnMap::start() {
  if (autoLoad) LoadTextAndImage();
}

// The reply may come after the screen or the part has gone, so both are checked before show runs.
// That check also lets the callbacks given to Fill use `this`.
void WebPageColumnMap::Fill(Ref<Node> parts, Handler<Ref<Node>, const std::string&> show) {
  if (!parts) return;
  for (const Ref<Node> part : parts->children())
    QB::WebColumn->GetPageItemConfig(columnCode, part->name(), {filterKey, filterValue},
                                     [part, show, self = Ref<WebPageColumnMap>(this)](const std::string& value) {
                                       if (self && part) show(part, value);
                                     });
}

void WebPageColumnMap::LoadTextAndImage() {
  imagesToCome = 1 + (images ? int(images->children().size()) : 0);  // the last step counts as one
  Fill(texts, [](Ref<Node> part, const std::string& value) { setText(*part, value); });
  Fill(switches, [](Ref<Node> part, const std::string& value) { part->setActive(value == "1"); });
  Fill(images, [this](Ref<Node> part, const std::string& value) {
    part->setActive(!value.empty());
    // A picture without an item is hidden but still counted, or the end would never come.
    if (value.empty()) return ImageDone();
    ImageMgr::Instance()->GetImage(PathUtility::unitImgPrefix + value, *this, [=, this](const std::string& picture) {
      // When no picture could be had, the part keeps the one it has; ImageDone follows either way.
      if (part && !picture.empty()) imageOf(*part) = picture;
      ImageDone();
    });
  });
  // Takes off the extra one. Two pictures start the count at 3; with none it starts at 1, and this
  // call alone ends the loading.
  ImageDone();
}
void WebPageColumnMap::ImageDone() {
  if (--imagesToCome) return;
  LoadImageComplete();
  LoadImageComplete.clear();
}
void WebPageColumnMap::AddLoadImageCompleteListener(Handler<> action) {
  // Before the first load the count is -1, which is not zero, so the listener waits.
  if (!imagesToCome) action();
  else LoadImageComplete.add(action);
}

COMPONENT(WebPageColumnMap)

}  // namespace app
