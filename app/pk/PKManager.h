// What is kept around battles: the streak, the operators' lists of questions, the count of today's matches, the brain
// value, and the page to which a battle leads back.
#pragma once
#include "app/core/GameEntry.h"
#include "app/core/Singletons.h"
#include "app/ui/UIPanelType.h"

namespace app {

struct QEMBOPKGameInfo {  // a question: one round of a lesson's game
  int unit = 1, level = 1, index = 1;
  FIELDS(Record, unit, level, index)
  auto operator<=>(const QEMBOPKGameInfo&) const = default;
  int CompareTo(const QEMBOPKGameInfo& other) const { return (*this > other) - (*this < other); }
  std::string ToString() const { return toJson(*this); }
  std::string Code() const;                                       // "3-2-1"
  static bool Parse(std::string_view code, QEMBOPKGameInfo& to);  // false: it does not begin with three numbers
};

class PKManager : public VexoManager {
 public:
  using Games = Handler<const std::vector<QEMBOPKGameInfo>&>;

  // Above 0: wins in a row; below: losses in a row; 0 also when it could not be read.
  void GetWinRepeated(const std::string& userId, Handler<int> complete);
  void UpdateWinRepeated(const std::string& userId, bool result, Handler<> complete);

  // Empty when the operators have set none, or it could not be had.
  void LoadPkRemoveGames(const std::string& userId, Games complete);
  void LoadDefPKList(const std::string& userId, Games complete);

  UIPanelType GetBackPanel() const { return backPanel == UIPanelType::Null ? UIPanelType::PKHome : backPanel; }
  void SetBackPanel(UIPanelType panel) { backPanel = panel; }

 private:
  UIPanelType backPanel = UIPanelType::Null;
};

// Today's matches and their reward, in the server's cache. What cannot be read or written answers 0.
struct PKDataCache : Singleton<PKDataCache> {
  static constexpr int DURATION = 86400;
  std::string GetPK5Key() const;
  std::string GetPK5RewardKey() const;
  void GetPKCountToday(Handler<int> callBack);
  void AddPKCountToday(Handler<int> callBack);
  void GetPKRewardToday(Handler<int> callBack);
  void SetPKRewardToday(int reward, Handler<int> callBack);
};

// The battle figures of the player's record. A change that the server refuses calls nobody back.
struct PkDataMgr : Singleton<PkDataMgr> {
  int GetBrainScore() const;
  void SetBrainScore(int value);
  void UpdateBrain(int changeScore, Handler<> callBack);

  void GetWinningStreakWeb(Handler<> callBack);
  int GetWinningStreakCache() const;
  int AddWinningStreakCache(int addValue);

  // ---- for others: nothing in the app calls these ----
  void ResetWinningStreak();
  int GetPKWinCount() const;
  void UpdatePKResult(bool isWin, Handler<> callBack);
};

}  // namespace app
