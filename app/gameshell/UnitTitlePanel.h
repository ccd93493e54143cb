// Opens a unit: its name over the place where it happens, then the friends take over.
#pragma once
#include "app/gameshell/GameLoader.h"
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
  std::vector<std::string> places;  // of the units
  FIELDS(BasePanel, bgs, title, places)
  void OnEnter(const Args& args) override;

 private:
  Routine ShowTitle();
  void NpcTalk();
  int LevelToResume() const;
  Param param;
  GameLoader::Sounds sounds;
};

}  // namespace app
