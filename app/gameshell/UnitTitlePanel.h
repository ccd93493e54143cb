// Opens a unit: its name over the place where it happens, then the friends take over.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class UnitTitlePanel : public BasePanel {
 public:
  struct Param {
    int unit = 1;
    bool isFree = false, onlyScore = false;
    static Param Create(int unit, bool isFree) { return {unit, isFree}; }
  };
  Ref<Node> bgs, title;
  std::vector<std::string> figures;  // of the units, as on the map
  FIELDS(BasePanel, bgs, title, figures)
  void OnEnter(const Args& args) override;

 private:
  void ShowTitle();
  void Speak();
  void NpcTalk();
  int LevelToResume() const;
  Param param;
};

}  // namespace app
