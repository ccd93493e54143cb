// A game of the training page. Its material says whether it is free, free a few times a day, or for members.
#pragma once
#include "app/course/DayPlays.h"
#include "app/net/records/Columns.h"
#include "engine/ui.h"

namespace app {

class HomePageGameItem : public Component {
 public:
  Ref<Text> name, cornerText;
  Ref<Picture> img;
  Ref<Node> corner;
  FIELDS(Component, name, cornerText, img, corner)

  void AttachData(const UnitColumnMaterials& material);
  void ShowCornerMarker();
  void wake() override;

 private:
  void OnItemClickHandler();
  bool TakeFreePlay();  // false: there is none left today
  bool IsUsedUp() const { return rule.isLimitFree && Plays().Count() > rule.limitCount; }
  DayPlays Plays() const { return {data.code, 1}; }

  UnitColumnMaterials data;
  CornerRule rule;
  int reviewUnit = 0, reviewLevel = 0;  // 0: its code names no game
};

}  // namespace app
