// Fills a screen from one content column. Each text, picture and part that may be hidden bears the name of its item:
//
//   run = { WebPageColumnMap = { columnCode = "QB_rule_column", texts = ref "texts", images = ref "images" } }
#pragma once
#include "app/core/GameEntry.h"
#include "engine/ui.h"

namespace app {

class WebPageColumnMap : public Component {
 public:
  bool autoLoad = true;
  std::string columnCode, filterKey, filterValue;
  Ref<Node> texts, images, switches;  // their children; a switch shows while its item is "1"
  FIELDS(Component, autoLoad, columnCode, filterKey, filterValue, texts, images, switches)

  void start() override;
  void LoadTextAndImage();
  void AddLoadImageCompleteListener(Handler<> action);  // at once when all pictures are there
  void RemoveLoadImageCompleteListener(const Handler<>& action) { LoadImageComplete.remove(action); }
  bool CheckImageLoadComplete() const { return !imagesToCome; }
  bool IsLoadImageComplete() const { return CheckImageLoadComplete(); }

 private:
  void Fill(Ref<Node> parts, Handler<Ref<Node>, const std::string& /*value*/> show);
  void ImageDone();
  int imagesToCome = -1;  // -1: nothing was loaded yet
  Signal<> LoadImageComplete{this};
};

}  // namespace app
