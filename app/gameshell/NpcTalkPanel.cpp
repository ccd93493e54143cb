#include "app/gameshell/NpcTalkPanel.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/StageManager.h"
#include "app/core/BaseJson.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameRooms.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/gameshell/TalkScenery.h"
#include "app/net/ID.h"
#include "app/res/SoundComponent.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/ui.h"

namespace app {

static constexpr double untilNext = 0.7;    // seconds between two lines
static constexpr double reading = 2.5;      // that a line without a voice stays
static constexpr double longestVoice = 20;  // a clip that never ends holds no child

// ---- the scripts ----

// Two tables for each kind of scene. Those that came with the app serve until newer ones arrive.
class NpcTalkTables : public SingletonMono<NpcTalkTables> {
 public:
  void start() override {
    for (const char* name : {"UnitNpcTalkText", "UnitNpcTalkAnim", "UnitEndNpcTalkText", "UnitEndNpcTalkAnim",
                             "GameNpcTalkText", "GameNpcTalkAnim"}) {
      std::string text;
      if (PathConfig::ReadBuiltin("Config/" + std::string(name) + ".json", text)) Take(name, text);
      const Ref<NpcTalkTables> self = this;
      RemoteTables::load(name, [=](const std::string& newer) {
        if (self) self->Take(name, newer);
      });
    }
  }
  NpcTalkRow Row(const std::string& table, int row) const {
    const auto found = tables.find(table);
    return found == tables.end() || size_t(row) >= found->second.size() ? NpcTalkRow() : found->second[size_t(row)];
  }

 private:
  void Take(const std::string& name, const std::string& text) {
    if (!text.empty()) readTable(name, text, tables[name]);
  }
  std::map<std::string, std::vector<NpcTalkRow>> tables;
};
APP_PART(NpcTalkTables)

NpcTalkRow npcTalk(NpcTypeEnum scene, int unit, int level) {
  const int last = std::max(QB::Stage->MaxOpenUnit(), 1);
  if (unit > last) level = GradeTool::levels;
  unit = std::clamp(unit, 1, last);
  const bool isGame = scene == NpcTypeEnum::GameStartNpc, isEnd = scene == NpcTypeEnum::UnitEndNpc;
  const std::string kind = isGame ? "Game" : isEnd ? "UnitEnd" : "Unit";
  const int row = (isGame ? GradeTool::ToGradeFromUnitAndLevel(unit, level) : unit) - 1;
  NpcTalkRow found = NpcTalkTables::Instance()->Row(kind + "NpcTalkAnim", row);
  found.NpcTalk = NpcTalkTables::Instance()->Row(kind + "NpcTalkText", row).NpcTalk;
  return found;
}

std::vector<NpcTalkPanel::Step> NpcTalkPanel::Script() const {
  const NpcTalkRow row = npcTalk(param.npcType, param.unit, param.level);
  const std::string unit = std::to_string(param.unit);
  const std::string code = param.npcType == NpcTypeEnum::GameStartNpc
                               ? "primaryt" + unit + "l" + std::to_string(param.level)
                           : param.npcType == NpcTypeEnum::UnitEndNpc ? "primaryendunit" + unit
                                                                      : "primaryunit" + unit;
  std::string idle = "daiji";
  std::vector<Step> script;
  const std::vector<std::string> lines = StringHelper::Split(row.NpcTalk, '|');
  for (const std::string& text : StringHelper::Split(row.NpcAnim, '|')) {
    std::vector<std::string> part = StringHelper::Split(text, '_'), line;
    part.resize(std::max<size_t>(part.size(), 6));
    if (script.size() < lines.size()) line = StringHelper::Split(lines[script.size()], '-');
    line.resize(std::max<size_t>(line.size(), 3));
    if (!part[5].empty()) idle = part[5];
    Step step{part[0], part[1], part[2], part[4], idle, line[0], line[1], line[2], part[3] != "nofilm"};
    if (step.clip.empty()) step.clip = "npcgame" + code + "talk" + std::to_string(script.size() + 1);
    script.push_back(step);
  }
  return script;
}

// ---- the scene ----

void NpcTalkPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(nextBtn, {this, &NpcTalkPanel::Skip});
}
void NpcTalkPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  SoundMgr::Instance()->PlayBGM("BGMNull");
  BeginDayTask();
  playing.stop();
  playing = Play();
}
// The day's task has begun when this is its unit.
void NpcTalkPanel::BeginDayTask() {
  const auto begin = [unit = param.unit](int task, bool) {
    if (task == unit) GameRooms::dayTaskBegins();
  };
  StageManager& stage = *QB::Stage;
  if (userIsMember()) begin(stage.GetCurrentTaskUnit(), false);
  else stage.GetCurrentTaskUnitFree(ID::usrId, QB::Account->GetUserInfo().ageGroup(), begin);
}
void NpcTalkPanel::ShowProgress(int percent) {
  loaded = percent;
  progress_img->get<Picture>().filled = float(percent) / 100;
  setText(*progress_txt, std::to_string(percent) + "%");
}

static Routine listen(Component&, std::string clip) {
  const double began = Time::now;
  const double least = Sound::has(clip) ? 0 : reading;
  if (Sound::has(clip)) SoundMgr::Instance()->PlayClip(clip);
  while (Time::now < began + least || (SoundMgr::Instance()->isPlaying(clip) && Time::now < began + longestVoice))
    co_await nextFrame();
}

Routine NpcTalkPanel::Play() {
  steps = Script();
  std::vector<std::string> clips, places, characters;
  for (const Step& step : steps) {
    clips.push_back(step.clip);
    places.push_back(step.background);
    characters.push_back(step.npc);
  }
  paper_panel->setActive(false);
  nextBtn->setActive(false);
  loadingSubPanel->setActive(true);
  npcs->hideChildren();
  loaded = 0;
  ShowProgress(0);
  SoundComponent::Instance()->UnloadSoundAsset();
  SoundComponent::Instance()->DownloadSounds(clips, *this, {this, &NpcTalkPanel::ShowProgress});
  while (loaded < 100) co_await nextFrame();
  co_await TalkScenery::FetchPlaces(*this, bgs, places);
  co_await TalkScenery::FetchCharacters(*this, npcs, characters);
  loadingSubPanel->setActive(false);

  nextBtn->setActive(true);
  UIEventManager::SetAsDefault(nextBtn);
  for (size_t i = 0; i < steps.size(); ++i) {
    Show(steps[i]);
    currentClip = steps[i].clip;
    co_await listen(*this, currentClip);
    if (const Ref<Node> npc = npcs->find(steps[i].npc); npc && !steps[i].isFilm) npc->anim().play(steps[i].idle, Loop);
    co_await seconds(untilNext);
    while (!inThisPanel) co_await nextFrame();  // nobody talks on behind another panel
  }
  Finish();
}

void NpcTalkPanel::Show(const Step& step) {
  npcs->showOnly(step.npc);
  if (!step.background.empty() && bgs->find(step.background)) bgs->showOnly(step.background);
  const bool isRight = step.stand == "right", isCenter = step.stand == "center";
  if (const Ref<Node> npc = npcs->find(step.npc)) {  // one that is not here speaks unseen
    const Ref<Node> stand = isRight ? npcLocation_right : isCenter ? npcLocation_center : npcLocation_left;
    npc->position.x = stand->position.x;
    npc->anim().play(step.anim, step.isFilm ? Once : Loop);
  }
  paper_panel->setActive(!step.isFilm);
  paper_panel->child("BgRight").setActive(isRight || isCenter);
  paper_panel->child("BgLeft").setActive(!isRight && !isCenter);
  Vec& tag = speaker->parent()->position;
  tag.x = std::copysign(tag.x, isRight ? 1.f : -1.f);  // the name stands below its owner
  setText(*speaker, step.speaker);
  setText(*words, step.words);
}

void NpcTalkPanel::Skip() {
  playing.stop();
  SoundMgr::Instance()->StopClip(currentClip);
  Finish();
}
void NpcTalkPanel::Finish() {
  nextBtn->setActive(false);  // a press while the next page is on its way must not count the unit twice
  UIManager& ui = *UIManager::Instance();
  switch (param.npcType) {
    case NpcTypeEnum::UnitStartNpc:  // on to its first game
      Log::Debug("结束单元npc剧情");
      param.npcType = NpcTypeEnum::GameStartNpc;
      playing = Play();
      return;
    case NpcTypeEnum::UnitEndNpc: {
      Log::Debug("结束单元后npc剧情");
      QB::Stage->UpdateUnitPlayCount(ID::usrId, param.unit, 1);
      QB::Stage->UpdateUnitMaxScore(ID::usrId, param.unit, {});
      auto [panel, args] = GameRooms::afterUnit(param.unit, param.isFree, param.onlyScore);
      ui.PushPnl(panel, UIPanelType::LoadingGame, true, std::move(args),
                 [] { UIManager::Instance()->PopPanel(UIPanelType::NpcTalk, true); });
      return;
    }
    default: {
      Log::Debug("结束游戏npc剧情");
      LoadingGamePanel::Param game = LoadingGamePanel::Param::Create(param.unit, param.level, param.isFree);
      game.onlyScore = param.onlyScore;
      ui.PushPanelAsync(UIPanelType::LoadingGame, true, {game});
    }
  }
}
void NpcTalkPanel::OnExit() {
  BasePanel::OnExit();
  playing.stop();
  Hide();
}

COMPONENT(NpcTalkPanel)

}  // namespace app
