// Shows a child how a game is played: step by step the screen darkens except where it may press, a hand taps there, and
// a friend says why. The game's scene carries an empty node that runs it; the game leads it:
//
//   if (guide->InitGuide(*this, true, {this, &Game::Begin})) guide->SetGuideButton(card, {.guideTips = "点这里！"});
//   ...
//   guide->PassGuide();
//
// It shows each time while the child follows the course, otherwise until it was once passed or skipped, never in a
// battle.
#pragma once
#include "app/gameshell/GameBasePanel.h"
#include "app/gameshell/Placing.h"

namespace app {

struct GameGuideConfig {  // one step
  std::string guideTips;  // empty: nothing is said
  bool isShowMask = true, isShowFinger = false;
  bool isCircleMask = false;
  bool isAutoSize = true;  // the holes are as large as the target and its first children; otherwise:
  float radius = 0;
  Area area, rectArea2, rectArea3;
  int rectGuideAreaCount = 1;         // 1 to 3; only the first can be pressed
  bool guideTipsFollowButton = true;  // otherwise the words stand at:
  Area guideTipsPos;                  // x, y, width, least height
};

class GameGuide : public Component {
 public:
  bool isReplayable = false;  // hidden at its end, and ready to show again
  FIELDS(Component, isReplayable)

  // Answers whether it runs. `judge` decides alone when it is given.
  bool InitGuide(GameBasePanel& panel, bool isCanBreakGuide = true, Handler<> breakAction = {},
                 bool (*judge)() = nullptr);
  void SetGuideButton(Ref<Node> control, const GameGuideConfig& config);  // the remote stays on that control
  void SetGuideArea(Ref<Node> target, const GameGuideConfig& config);
  void PlayGuideSound(const std::string& name, bool isReplay = true);  // empty: silence; again 7 s after each end
  void PassGuide();                                                    // the child has learned it
  void BreakGuide();                                                   // the child skips it

  static void SetInCourse(bool inCourse);  // what opens next is played as a lesson of the course

  void wake() override;
  void update() override;
  void destroyed() override;

 private:
  static std::vector<Area> AreasOf(Ref<Node> target, const GameGuideConfig& config);
  void Cut(const std::vector<Area>& areas, bool isRound);
  void ShowGuideTips(const std::vector<Area>& targets, const GameGuideConfig& config);
  Routine Speak(std::string name, bool isReplay);
  void End();

  Ref<GameBasePanel> panel;
  Ref<Node> look;
  Handler<> breakGuideAction;
  bool isCanBreakGuide = true, isStartGuide = false, holdsFocus = false;
  Routine speaking;
  std::string curSoundName;
};

// A hand that shows a tap or a way, beside the guide or alone.
class GuideCheckFinger : public Component {
 public:
  void ShowDragFinger(Vec start, Vec end, double time, int loopTimes = -1) { Drag({start, end}, time, loopTimes); }
  void ShowDragFinger(const std::vector<Vec>& positions, double time) { Drag(positions, time, -1); }
  void HideFinger() { node().setActive(false); }

  // ---- for others: nothing in the app calls these ----
  void ShowClickFinger(Ref<Node> target);

 private:
  void Drag(std::vector<Vec> positions, double time, int times);  // world units
  Routine Move(std::vector<Vec> positions, double time, int times);
  Routine moving;
};

}  // namespace app
