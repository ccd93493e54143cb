// A short scene with the fruit friends: before a unit, before each of its games, and after its last.
#pragma once
#include "app/core/NamedEnum.h"
#include "app/ui/BasePanel.h"

namespace app {

NAMED_ENUM(NpcTypeEnum, Null, UnitStartNpc, GameStartNpc, UnitEndNpc)

class NpcTalkPanel : public BasePanel {
 public:
  struct Param {
    int unit = 1, level = 1;
    bool isFree = false;
    NpcTypeEnum npcType = NpcTypeEnum::Null;
    bool onlyScore = false;
    static Param Create(int unit, int level, NpcTypeEnum npcType, bool isFree) {
      return {unit, level, isFree, npcType};
    }
  };
};

}  // namespace app
