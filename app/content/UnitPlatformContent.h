// Plays of units and games that anybody has for free each day. What the server was not asked about has none.
#pragma once
#include "app/core/Singletons.h"

namespace app {

struct LimitedExemption {  // what is left of them today, on this device
  static std::string ToKey(const std::string& code);
  static int GetRemainCount(const std::string& code, int defaultCount);  // a new day begins with defaultCount
  static int MinusRemainCount(const std::string& code);
};

struct UnitPlatformUnitContent {
  static constexpr int FREE_MAX = 100000;  // the answer for a unit that is free without limit
  // One unit asked for by itself, once in a run; its answer counts from then on. `complete` hears of the plays left.
  static void GetUnitContent(int unit, Handler<int> complete);
  static void InitUnitInfo(int unit);  // from this one up to the last but one that is open, one after the other
  static bool GetUnitContentOnline(int unit);
  static int GetUnitRemainFreeLimtedCount(int unit);
  static int UseUnitRemainFreeLimtedCount(int unit);  // one; answers what is left
};
struct UnitPlatformGameContent {
  static constexpr int FREE_MAX = 10000;
  // Ask anew, for the first 150 games or for one. A request that fails changes nothing.
  static void RequestAllGameContent(Handler<> complete = {});
  static void Request(int grade, Handler<> complete = {});
  static int GetGameRemainFreeLimtedCount(int grade);
  static int UseGameRemainFreeLimtedCount(int grade);
};

// Whether units tell a story, from which unit on, and how many of its units open in a day.
class UnitStoryMgrConfig : public Singleton<UnitStoryMgrConfig> {
 public:
  void Init(Handler<> complete);  // what the server does not say stays as it is

  // ---- for others: nothing in the app calls these ----
  bool StoryMode() const { return _isStory; }
  int StoryModeStartUnitIndex() const { return _startUnit; }
  int UnlockStoryCountDaily() const { return _unlockUnitCount; }

 private:
  bool _isStory = true;
  int _startUnit = 10, _unlockUnitCount = 1;
};

}  // namespace app
