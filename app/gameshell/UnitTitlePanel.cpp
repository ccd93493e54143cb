#include "app/gameshell/UnitTitlePanel.h"

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/UsageLog.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/data/Curriculum.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameGuide.h"
#include "app/gameshell/NpcTalkPanel.h"
#include "app/gameshell/TalkScenery.h"
#include "app/net/ID.h"
#include "app/res/SoundComponent.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app {

static constexpr double nameIsShownFor = 2.4;

// A unit whose place did not come with the app brings its own title, too. Where that fails, ours stays.
static Routine showPlace(UnitTitlePanel& panel, std::string here, int unit, Handler<> then) {
  const std::string ownTitle = "unittitle" + std::to_string(unit);
  if (!here.empty() && !panel.bgs->find(here)) {
    const std::vector<std::string> place = {here}, title = {ownTitle};
    co_await TalkScenery::FetchPlaces(panel, panel.bgs, place);
    co_await TalkScenery::FetchCharacters(panel, panel.node(), title);
  }
  if (panel.bgs->find(here)) panel.bgs->showOnly(here);
  for (Node* title : panel.node().children())
    if (title->name().starts_with("unittitle")) title->setActive(title->name() == ownTitle);
  panel.title->setActive(!panel.node().find(ownTitle));
  then();
}

void UnitTitlePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  Time::scale = 1;
  SoundMgr::Instance()->PlayBGM("BGMNull");
  logUsage("npcUnit" + std::to_string(param.unit), "unit");
  WebMgr::AddAccessLog("20180920_npcUnit" + std::to_string(param.unit) + "_column");
  GameGuide::SetInCourse(true);
  ShowTitle();
}

void UnitTitlePanel::ShowTitle() {
  const std::string number = std::to_string(param.unit);
  setText(title->child("name"), ReviewUnitJsonMgr::Instance()->GetUnitName(param.unit));
  imageOf(title->child("figure")) = figures.at(size_t(param.unit - 1));
  setText(title->child("place/Text"), "第" + number + "单元");
  showPlace(*this, npcTalk(NpcTypeEnum::UnitStartNpc, param.unit, 1).BG, param.unit, [this, number] {
    SoundComponent::Instance()->DownLoadSoundAssets({"PrimaryUnit" + number}, *this, {this, &UnitTitlePanel::Speak});
  });
}
void UnitTitlePanel::Speak() {
  const std::string clip = "PrimaryUnit" + std::to_string(param.unit);
  if (Sound::has(clip)) SoundMgr::Instance()->PlayClip(clip);
  after(nameIsShownFor, {this, &UnitTitlePanel::NpcTalk});
}

// The child goes on where it stopped; a unit that is done begins anew.
int UnitTitlePanel::LevelToResume() const {
  const int first = Curriculum::LevelAfter(param.unit, 0);
  if (QB::Stage->IsDayTaskComplete(ID::usrId)) return first;
  if (param.isFree) {
    for (const int level : Curriculum::Levels(param.unit))
      if (const auto* played = QB::Stage->GetFreeStageScore(param.unit, level); !played || !played->score) return level;
    return first;
  }
  const int reached = QB::Account->GetUserInfo().grade - (param.unit - 1) * GradeTool::levels;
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
