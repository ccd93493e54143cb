// A short scene with the fruit friends: before a unit, before each of its games, and after its last.
#pragma once
#include "app/data/DataMgr.h"
#include "app/ui/BasePanel.h"

namespace app {

// The script of one scene: steps joined by "|".
struct NpcTalkRow : Record {
  std::string NpcAnim;  // character_animation_stand_kind_place_idle; without the last two they stay as they are
  std::string NpcTalk;  // speaker-words, and perhaps -clip
  std::string BG;       // the place of a unit
  FIELDS(Record, NpcAnim, NpcTalk, BG)
};
NpcTalkRow npcTalk(NpcTypeEnum scene, int unit, int level);  // empty when there is none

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
  Ref<Node> bgs, npcs, nextBtn, paper_panel, speaker, words, loadingSubPanel, progress_img, progress_txt;
  Ref<Node> npcLocation_left, npcLocation_center, npcLocation_right;
  FIELDS(BasePanel, bgs, npcs, nextBtn, paper_panel, speaker, words, loadingSubPanel, progress_img, progress_txt,
         npcLocation_left, npcLocation_center, npcLocation_right)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnExit() override;

 private:
  struct Step {
    std::string npc, anim, stand, background, idle, speaker, words, clip;
    bool isFilm = false;  // moves without words
  };
  std::vector<Step> Script() const;
  void BeginDayTask();
  void ShowProgress(int percent);
  Routine Play();
  void Show(const Step& step);
  void Finish();
  void Skip();

  Param param;
  std::vector<Step> steps;
  Routine playing;
  std::string currentClip;
  int loaded = 0;  // percent
};

}  // namespace app
