#include "app/gameshell/UnitTitlePanel.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/content/StageManager.h"
#include "app/core/SoundMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/data/CacheManager.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/NpcTalkPanel.h"
#include "app/net/ID.h"
#include "app/res/SoundComponent.h"
#include "app/ui/UIManager.h"
#include "app/data/Curriculum.h"
#include "engine/ui.h"

namespace app {

static constexpr double titleLasts = 2.4;

void UnitTitlePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  Time::scale = 1;
  SoundMgr::Instance()->PlayBGM("BGMNull");
  WebMgr::AddAccessLog("20180920_npcUnit" + std::to_string(param.unit) + "_column");
  GameEntry::Cache->SetInt("IsPlayGameFormUnit", 1);  // the guides in its games show each time
  ShowTitle();
}

void UnitTitlePanel::ShowTitle() {
  const std::string number = std::to_string(param.unit);
  title->child("name").get<Text>().text = ReviewUnitJsonMgr::Instance()->GetUnitName(param.unit);
  title->child("figure").get<Picture>().image = figures.at(size_t(param.unit - 1));
  title->child("place/Text").get<Text>().text = "第" + number + "单元";
  const std::string here = npcTalk(NpcTypeEnum::UnitStartNpc, param.unit, 1).BG;
  for (Node* place : bgs->children()) place->setActive(place->name() == here);
  SoundComponent::Instance()->DownLoadSoundAssets({"PrimaryUnit" + number}, *this, {this, &UnitTitlePanel::Speak});
}
void UnitTitlePanel::Speak() {
  const std::string clip = "PrimaryUnit" + std::to_string(param.unit);
  if (Sound::has(clip)) SoundMgr::Instance()->PlayClip(clip);
  after(titleLasts, {this, &UnitTitlePanel::NpcTalk});
}

// The child goes on where it stopped; a unit that is done begins anew.
int UnitTitlePanel::LevelToResume() const {
  const int first = Curriculum::LevelAfter(param.unit, 0);
  if (GameEntry::Stage->IsDayTaskComplete(ID::usrId)) return first;
  if (param.isFree) {
    for (const int level : Curriculum::Levels(param.unit))
      if (const auto* played = GameEntry::Stage->GetFreeStageScore(param.unit, level); !played || !played->score)
        return level;
    return first;
  }
  const int reached = GameEntry::Account->GetUserInfo().grade - (param.unit - 1) * GradeTool::levels;
  return Curriculum::IsLast(param.unit, reached) ? first : Curriculum::LevelAfter(param.unit, reached);
}
void UnitTitlePanel::NpcTalk() {
  const int level = LevelToResume();
  const bool isFirst = level == Curriculum::LevelAfter(param.unit, 0);
  const NpcTypeEnum type = isFirst ? NpcTypeEnum::UnitStartNpc : NpcTypeEnum::GameStartNpc;
  NpcTalkPanel::Param talk = NpcTalkPanel::Param::Create(param.unit, level, type, param.isFree);
  talk.onlyScore = param.onlyScore;
  UIManager::Instance()->PushPanelAsync(UIPanelType::NpcTalk, true, {talk});
}

COMPONENT(UnitTitlePanel)

}  // namespace app
