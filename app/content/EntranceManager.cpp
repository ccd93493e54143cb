/*
 * Lets the host start the app at a given place, such as a game, a unit or a lesson, in place of
 * the map. The host's text is parsed once, on first need, into an EntranceInfo that the other
 * methods share. EnterEntrancePanel opens the page for it, and WatchScreen then looks at the
 * screen frame by frame until the child has left that page. After that the app either quits or
 * goes on from the map as usual. Plays are counted in the settings under a key made from the
 * entrance, so that the host can limit them.
 */
#include "app/content/EntranceManager.h"

#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/account/PlatformCallBack.h"
#include "app/account/WebPanel.h"
#include "app/content/MapManager.h"
#include "app/core/Announce.h"
#include "app/core/EditorGameData.h"
#include "app/core/GameRoot.h"
#include "app/core/StringHelper.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {

APP_PART(EntranceManager)

ANNOUNCE(hooks) {
  // May be asked before the manager exists; "portal" is the answer then.
  WebMgr::GetEntryCode = [] { return QB::Entrance ? QB::Entrance->GetEntryCode() : "portal"; };
  LoginModule::openEntrance = [](bool& isOpened) {
    // Entering comes first, so that isOpened tells the state after the attempt.
    if (QB::Entrance->IsEntrance()) QB::Entrance->EnterEntrancePanel(true);
    isOpened = QB::Entrance->IsOnItsWay();
  };
}

// ---- the host's text ----

EntranceInfo EntranceInfo::Parse(const std::string& entryInfo) {
  // The word and the number of parts must both fit. "Challenge" stands here twice because its unit
  // and level may be left out together.
  static const struct {
    const char* word;
    size_t parts;
    EntranceType type;
  } kinds[] = {{"Game", 5, EntranceType::Game},
               {"Unit", 5, EntranceType::Unit},
               {"PK", 4, EntranceType::PK},
               {"H5activity", 4, EntranceType::H5Activity},
               {"Episode", 6, EntranceType::Episode},
               {"Video", 7, EntranceType::Video},
               {"Challenge", 3, EntranceType::Challenge},
               {"Challenge", 5, EntranceType::Challenge},
               {"TrainingCamp", 4, EntranceType::TrainingCamp},
               {"indie", 5, EntranceType::Indie}};
  EntranceInfo info;
  if (entryInfo.empty()) return info;
  // Empty parts are kept, since the values are found by their position.
  const std::vector<std::string> parts = StringHelper::SplitKeepingEmpty(entryInfo, '@');
  for (const auto& kind : kinds)
    if (parts[0] == kind.word && parts.size() == kind.parts) info.type = kind.type;
  // No kind fitted, as with "Game@7@2@abc", which has four parts instead of five. The other fields
  // keep their defaults.
  if (info.type == EntranceType::Normal) {
    Log::Warn("无效的外部推荐参数");
    return info;
  }

  // The last two parts mean the same for every kind. "Game@7@2@abc@exit2epg" gives the entry
  // "abc", quits the app at the end, and allows grade 7 to be played twice.
  info.entry = parts[parts.size() - 2];
  if (parts.back() == "exit2epg") info.backType = BackActionType::QuitApplication;
  const auto lesson = [&](Episode& to) {
    to.columnCode = "QB_Extra_" + parts[1];
    to.videoType = parts[1] == "Live" ? VideoType::Live : VideoType::Other;
    to.episodeCode = parts[2];
    // Counted from the end, because a video has its index in between: the times are part 3 of the
    // 6 of an episode and part 4 of the 7 of a video.
    info.times = numberOr(parts[parts.size() - 3], 1);
  };
  switch (info.type) {
    case EntranceType::Game: {
      // A missing or negative grade becomes 1 before unit and level are derived from it.
      const int grade = std::max(numberOr(parts[1], 1), 1);
      info.unit = std::min(GradeTool::ToUnitByGrade(grade), 42);
      info.level = GradeTool::ToLevelByGrade(grade);
      info.times = numberOr(parts[2], 1);
      break;
    }
    case EntranceType::Unit: {
      info.unit = std::clamp(numberOr(parts[1], 1), 1, 42);
      // "3,1,0" allows 3 plays by default and puts {1, 0} into timesList, which CheckTimesUsedUp
      // reads by the kind of play. An unreadable first number counts as 1, a later one as 0.
      const std::vector<std::string> times = StringHelper::SplitKeepingEmpty(parts[2], ',');
      info.times = numberOr(times[0], 1);
      for (size_t i = 1; i < times.size(); ++i) info.timesList.push_back(numberOr(times[i], 0));
      break;
    }
    case EntranceType::PK: info.times = numberOr(parts[1], 1); break;
    case EntranceType::H5Activity: info.url = parts[1]; break;
    case EntranceType::Episode: lesson(info.episode); break;
    case EntranceType::Video:
      lesson(info.video);
      // The host counts videos from 1, the app from 0.
      info.video.videoIndex = numberOr(parts[3], 1) - 1;
      break;
    case EntranceType::Challenge:
      // The short form names no unit or level, so the defaults of the challenge stay.
      if (parts.size() == 5) info.challenge = {numberOr(parts[1], 1), numberOr(parts[2], 1)};
      break;
    case EntranceType::TrainingCamp: info.selectIndex = numberOr(parts[1], 0); break;
    case EntranceType::Indie: info.indie = {numberOr(parts[1], 601), numberOr(parts[2], 1)}; break;
    default: break;
  }
  return info;
}

void EntranceManager::Init() {
  // A test user set in the editor goes before the text of the host.
  const EditorUserInfo* test = EditorGameData::Of(EditorFieldType::Entrance);
  const std::string& text = test ? test->entrance : PlatformCallBack::GetEntry();
  Log::Info("entryInfo  " + text);
  info = std::make_shared<EntranceInfo>(EntranceInfo::Parse(text));
  // Without a valid entrance the entry code keeps its former value.
  if (info->type != EntranceType::Normal) entryCode = info->entry;
}
const std::shared_ptr<EntranceInfo>& EntranceManager::SharedInfo() {
  // Parsing waits until somebody asks, so the host's text has to be there by then.
  if (!info) Init();
  return info;
}

// ---- going in and out ----

void EntranceManager::EnterEntrancePanel(bool isDestroyPre) {
  const EntranceInfo& to = GetEntranceInfo();
  UIManager& ui = *UIManager::Instance();
  switch (to.type) {
    case EntranceType::Game: EnterGame(); break;
    case EntranceType::Unit: PanelMgr::EnterReviewPanel(to.unit); break;
    case EntranceType::PK: ui.PushPanel(UIPanelType::PKHome); break;
    case EntranceType::H5Activity:
      PanelMgr::Open(UIPanelType::Web, {WebPanel::Param::Create(to.url, to.entry, QEMBOH5Type::ActivityEntry)});
      break;
    case EntranceType::Episode:
    case EntranceType::Video: EnterExtraLesson(); break;
    case EntranceType::Challenge: PanelMgr::OpenChallengeFromHome(); break;
    case EntranceType::TrainingCamp: ui.PushPanel(UIPanelType::HomePage, false, {to.selectIndex}); break;
    case EntranceType::Indie: PanelMgr::OpenIndieFromEntrance(to.indie.unit, to.indie.level); break;
    // Without an entrance nothing is opened, and a watch that is already running goes on.
    default: return;
  }
  // Two watches would both send the child away, so the old one ends before another begins. Without
  // isDestroyPre there is none, as the former page is still below.
  watching.stop();
  if (isDestroyPre) watching = WatchScreen();
}

// Nothing lies below an entrance's page. Whether it never opens or closes in whatever way, the child gets somewhere.
Routine EntranceManager::WatchScreen() {
  constexpr double longestGap = 0.5;  // seconds between two pages
  UIManager& ui = *UIManager::Instance();
  // Waits for a page other than Loading. Time without a network is not counted, so a child who is
  // offline is not sent away for it.
  for (double waited = 0; !NetCheck::reachable || !ui.Current() || ui.Current() == ui.GetPanel(UIPanelType::Loading);) {
    if (NetCheck::reachable) waited += Time::realDelta;
    // The page did not come in time; leaving here keeps the child from being stuck on the loading
    // screen.
    if (waited > StartSteps::longest) {
      ExitEntrancePanel();
      co_return;
    }
    co_await nextFrame();
  }
  if (ui.GetPanel(UIPanelType::Loading)) ui.RemovePanel(UIPanelType::Loading);  // nobody goes back to it

  for (double empty = 0; IsEntrance() && !GameApplication::ended;) {
    // One page may close a moment before the next opens, so the empty time has to pass longestGap
    // without a break. A page in between sets it back to 0.
    empty = ui.Current() ? 0 : empty + Time::realDelta;
    if (empty > longestGap) ExitEntrancePanel();
    else if (ui.Current() && ui.Current() == ui.GetPanel(UIPanelType::MapPrimary)) ResetToNormalEntrance();
    co_await nextFrame();
  }
}

// Without a play left the child lands on the map, where there is always something to do, and the parents may buy.
void EntranceManager::EnterGame() {
  // Members play on even when the times are used up.
  if (CheckTimesUsedUp() && !userIsMember()) {
    LoginModule::Instance()->JumpToMap();
    ResetToNormalEntrance();
    // Unit and level are read after the reset, so ResetToNormalEntrance must leave them in info.
    return PanelMgr::OpenOrderPanelFromGame(info->unit, info->level);
  }
  // The play is counted when the game opens, not when it is finished.
  AddPlayTimes();
  PanelMgr::OpenMapGame(info->unit, info->level);
}

void EntranceManager::EnterExtraLesson() {
  // Whether extra lessons are offered is known from the map's configuration, so nothing opens
  // before it arrives. If their button is not shown there, the entrance leads to the map instead.
  QB::Map->GetMapConfig(ID::usrId, [this](const QEMBOMapConfig& map) {
    if (!map.Shows(QEMBOMapBtnType::ExtraLesson)) {
      LoginModule::Instance()->JumpToMap();
      // openLesson is used if it has been set; otherwise the list of lessons opens.
      ResetToNormalEntrance();
    } else if (openLesson) openLesson(*info);
    else UIManager::Instance()->PushPanel(UIPanelType::ExtraLesson, true);
  });
}

void EntranceManager::ExitEntrancePanel() {
  // GetEntranceInfo comes first and sees to it that info is there for the next line.
  Log::Info("退出外部推荐模式  " + nameOf(GetEntranceInfo().backType));
  if (info->backType == BackActionType::QuitApplication) return GameApplication::Quit();
  LoginModule::Instance()->JumpToMap();
  ResetToNormalEntrance();
}

// ---- plays ----

std::string EntranceManager::KeyOf(EntranceTimesType timesType) {
  // The counters are told apart by these keys, so a change to their form would start the counts of
  // every device anew. Unit 2, level 3 of a game ends in "_2_3".
  const EntranceInfo& of = GetEntranceInfo();
  const auto two = [](int one, int other) { return "_" + std::to_string(one) + "_" + std::to_string(other); };
  const std::string key = "extra" + nameOf(of.type);
  switch (of.type) {
    case EntranceType::Game: return key + two(of.unit, of.level);
    case EntranceType::Unit:
      // A unit has one counter for each kind of play; the default kind has no suffix.
      return key + "_" + std::to_string(of.unit) +
             (timesType == EntranceTimesType::Default ? "" : "_" + nameOf(timesType));
    case EntranceType::H5Album:
    case EntranceType::H5Activity: return key + "_" + of.url;
    case EntranceType::Episode: return key + "_" + of.episode.episodeCode;
    case EntranceType::Video: return key + "_" + of.video.episodeCode + "_" + std::to_string(of.video.videoIndex);
    case EntranceType::Challenge: return key + two(of.challenge.unit, of.challenge.level);
    // These two share one counter.
    case EntranceType::TrainingCamp:
    case EntranceType::Indie: return "extraNormal";
    default: return key;
  }
}
bool EntranceManager::CheckTimesUsedUp(EntranceTimesType timesType) {
  // KeyOf also loads info, which the lines below use directly.
  const int played = QB::Setting->GetInt(KeyOf(timesType));
  const size_t level = size_t(timesType);
  // Level 0 is the default kind and takes times; level 1 takes the first entry of timesList. A
  // kind that the host did not list gets 0 and so counts as used up from the start.
  const int allowed = !level ? info->times : level <= info->timesList.size() ? info->timesList[level - 1] : 0;
  // -1 stands for no limit. With 1 allowed, the first play is free to start and the second is not.
  const bool isUsedUp = allowed != -1 && played >= allowed;
  Log::Info("次数是否使用完  " + std::string(isUsedUp ? "True" : "False") + "  " + std::to_string(played) + "   " +
            std::to_string(allowed));
  return isUsedUp;
}
// Must be given the same kind as CheckTimesUsedUp, or the play lands in a counter that the check
// does not read.
void EntranceManager::AddPlayTimes(EntranceTimesType timesType) {
  const std::string key = KeyOf(timesType);
  QB::Setting->SetInt(key, QB::Setting->GetInt(key) + 1);
}

}  // namespace app
