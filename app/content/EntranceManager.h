// The host can open the app for one thing: a game, a unit, a video. While such an entrance is active, leaving that
// thing leads back to the map or out of the app.
#pragma once
#include <memory>

#include "app/core/GameEntry.h"
#include "app/core/NamedEnum.h"
#include "engine/routine.h"

namespace app {

NAMED_ENUM(EntranceType, Game, Unit, PK, H5Album, HomePageColumn, H5Activity, Normal, Map, Episode, Video, Challenge,
           TrainingCamp, Indie)
NAMED_ENUM(BackActionType, ToFirstPanel, QuitApplication)
enum class VideoType { Live, Other };
NAMED_ENUM(EntranceTimesType, Default, UnitGame1, UnitGame2, UnitGame3, UnitGame4, UnitGame5)

struct EntranceInfo {
  EntranceType type = EntranceType::Normal;
  int unit = 1, level = 1;
  int times = 1;               // allowed plays; -1: as many as the child likes
  std::vector<int> timesList;  // of a unit's levels
  std::string entry;           // who sent the child
  BackActionType backType = BackActionType::ToFirstPanel;
  std::string url;
  int selectIndex = 0;  // tab of the home page
  int mapIndex = 0;     // only scripts set it
  struct Episode {
    std::string episodeCode, columnCode;
    VideoType videoType = VideoType::Other;
    int videoIndex = 0;
  } video, episode;
  struct Level {
    int unit = 0, level = 0;
  } challenge, indie;

  static EntranceInfo Parse(const std::string& entryInfo);  // "Game@12@3@source@exit2epg"
};

class EntranceManager : public VexoManager {
 public:
  void Init();  // reads anew what the host asks for
  bool IsEntrance() { return GetEntranceInfo().type != EntranceType::Normal; }
  EntranceInfo& GetEntranceInfo() { return *SharedInfo(); }  // asks the host the first time
  const std::shared_ptr<EntranceInfo>& SharedInfo();
  void EnterEntrancePanel(bool isDestroyPre);  // the start-up's panel
  bool IsOnItsWay() const { return watching.running(); }
  void ExitEntrancePanel();
  void ResetToNormalEntrance() { GetEntranceInfo().type = EntranceType::Normal; }
  bool CheckTimesUsedUp(EntranceTimesType timesType = EntranceTimesType::Default);
  void AddPlayTimes(EntranceTimesType timesType = EntranceTimesType::Default);
  const std::string& GetEntryCode() const { return entryCode; }  // for logs

  static inline Handler<const EntranceInfo&> openLesson;  // an episode or a video; the room of the videos sets it

 private:
  Routine WatchScreen();
  Routine watching;
  std::string KeyOf(EntranceTimesType timesType);
  void EnterGame();
  void EnterExtraLesson();
  std::string entryCode = "portal";
  std::shared_ptr<EntranceInfo> info;
};

}  // namespace app
