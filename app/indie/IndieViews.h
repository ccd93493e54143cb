// The five views around the play of a stand-alone game with levels. They are shown by IndieLevelGame, and each hides
// itself before it tells what the child has chosen. Their look is the one template app/games/indiegame.lua.
#pragma once
#include <functional>

#include "engine/controls.h"
#include "engine/tween.h"

namespace app {
using namespace eng;

class IndieView : public Component {
 public:
  bool IsShown() const { return node().active(); }
  void Hide() { node().setActive(false); }

 protected:
  void OnPress(std::string_view button, Handler<> then);  // hides the view first
  Tween Open(double seconds, Ease ease);                  // its "sheet" grows from half its size
};

// The challenge or the levels; in some games the guide, too.
class ModuleSelectView : public IndieView {
 public:
  void Init(Handler<> onChallangeBtnClick, Handler<> onLevelSelectBtnClick, Handler<> onGuideBtnClick);
  void ShowView(bool isChallangeModule);
};

class LevelItem : public Component {
 public:
  void InitItem(bool isLock, int level);
  void SetLockState(bool isLock, int star = -1);  // -1: no stars are shown
  int GetLevel() const { return level; }
  bool IsLock() const { return isLock; }

 private:
  int level = 0;
  bool isLock = true;
};

class LevelSelectView : public IndieView {
 public:
  struct Progress {
    int unlockCount = 1;
    int focusLevel = 0;                    // 0: the one just opened, or else the one played last
    std::function<int(int)> starsOf = {};  // a level
  };
  Ref<Node> itemPrafab, parent;
  int columns = 6;
  Vec cell;
  FIELDS(IndieView, itemPrafab, parent, columns, cell)

  void Init(int levelCount, Handler<int /*index*/> onLevelItemClick);
  void ShowView(Progress progress);

 protected:
  virtual Vec PlaceOf(int index) const;  // in `parent`
  virtual void BringIntoView(Node& item);
  std::vector<Ref<LevelItem>> levelItemList;

 private:
  Routine CreateLevelView();
  void InnerShowView();
  void OnItemClick(LevelItem& item);

  Progress progress;
  Handler<int> onLevelItemClick;
  Ref<LevelItem> curSelectItem;
  int levelCount = 0, unLockLevel = 0;
};

// The pause: while it shows, the game's clock stands still.
class LevelExitView : public IndieView {
 public:
  std::string signKey;  // the setting that its "SignBtn" flips; empty: it has none
  FIELDS(IndieView, signKey)

  void Init(Handler<> onRestart, Handler<> onContinue, Handler<> onExit);
  void ShowView(bool isChallange);
  bool IsSign() const;
  void shown() override { Time::scale = 0; }
  void hidden() override { Time::scale = 1; }

 private:
  void OnSignBtnClick();
  void ShowSign();
};

class LevelResultView : public IndieView {
 public:
  struct Result {
    std::string level, time, score;  // its lines; an empty one is left out
    int stars = 3;                   // where the scene has some
    bool hasNext = true;
  };
  std::vector<std::string> sounds;
  bool alwaysExit = false;  // the way out shows beside the next level, too
  bool bounces = false;     // opens like the failure
  FIELDS(IndieView, sounds, alwaysExit, bounces)

  void Init(Handler<> onNextLevel, Handler<> onExitView);
  void ShowView(const Result& result);
  void PauseView() { node().interactable = false; }
  void ReshowResult();

 private:
  Routine ShowStars();
  void ShowFirstStars(int count);
  void SelectButton();
  std::vector<Ref<Node>> starList;
  int stars = 0;
};

class GameFaildView : public IndieView {
 public:
  std::vector<std::string> sounds;
  bool invitesRestart = false;  // opens at once, and the focus is on another try
  bool stopsMusic = false;
  FIELDS(IndieView, sounds, invitesRestart, stopsMusic)

  void Init(Handler<> restartAction, Handler<> exitAction);
  void ShowView();
};

}  // namespace app
