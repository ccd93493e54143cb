// The pieces of the number-link game: its levels, cells and numbers, the star bar, the button that cools down.
#pragma once
#include <functional>

#include "app/games/common/Grid.h"
#include "app/gameshell/RecycleGoPool.h"
#include "engine/input.h"
#include "engine/ui.h"

namespace app {

struct LevelConfigT605L2 {
  int level = 0, mapWidth = 0, mapHeight = 0, barrierCount = 0, itemCount = 0, targetScore = 0, refreshCd = 0;
  float star3Time = 0, star2Time = 0, star1Time = 0, star0Time = 0;  // the last is the limit

  LevelConfigT605L2() = default;
  explicit LevelConfigT605L2(const std::string& line) { Parse(line); }
  void Parse(const std::string& value);
};

class MapNumberItemT605L2 : public RecycleGo {
 public:
  static constexpr int random = -1, barrier = 11;
  std::vector<std::string> sprites;
  Ref<Picture> showImg;
  Ref<Node> checkImg;
  FIELDS(RecycleGo, sprites, showImg, checkImg)
  int number = 0;
  Vec home;  // its cell's place
  bool isBarrier() const { return number == barrier; }

  void SetData(int value);
  static int GetRandomValue();
  void Show();
  void Hide();
  void RefreshNumber(Vec via);  // flies there, in the world, and comes back as another
  bool SetSelectState();        // the other way round
  void SetSelectState(bool selected);
  void ShowError();
  void OnRecycle() override;

 private:
  void ShowValue(int value);
  bool isCheck = false;
};

class MapFloorItemT605L2 : public RecycleGo {
 public:
  static constexpr float side = 64, rim = 15;
  std::vector<std::string> spriteList;
  FIELDS(RecycleGo, spriteList)
  Ref<MapNumberItemT605L2> numberItem;
  Cell coord;

  Handler<MapFloorItemT605L2&> clickAction, selectAction, dragEndAction;  // a finger presses, enters, lets go
  Handler<MapFloorItemT605L2&> okAction;                                  // the remote's key
  std::function<bool(Cell)> keepsFocus;  // true: an arrow key towards that cell does nothing

  void SetData(Cell at);
  void SetNumberItem(Ref<MapNumberItemT605L2> item);
  bool HasBarrier() const { return numberItem && numberItem->isBarrier(); }
  void OnCreate() override;
  void OnRecycle() override { numberItem = {}; }
};

class StarProgressT605L2 : public Component {
 public:
  void Init(std::function<float()> getTime, Handler<> timeEnd);
  void ShowProgress(const LevelConfigT605L2& levelConfig);
  void Reset();         // full, and at rest
  int GetStar() const;  // -1: the time is over
  void update() override;

 private:
  void Draw();
  std::function<float()> getTimeFunc;
  Handler<> onTimeEnd;
  std::vector<float> limits;  // for three, two, one and no stars
  float startTime = 0, addTime = 0;
  bool isStart = false;
};

class CDBtn : public Component {
 public:
  std::string enableSprite, disableSprite;
  Ref<Text> timeText;
  FIELDS(Component, enableSprite, disableSprite, timeText)
  Handler<bool> enableAction;  // when that changes

  void Init(std::function<float()> clock, float cd, bool isStartEnable);
  void OnBtnClick();
  bool isEnable() const { return usable; }
  void update() override;

 private:
  void SetEnable(bool enable);
  std::function<float()> getTime;
  float cdTime = 0, startTime = 0;
  bool usable = true;
};

}  // namespace app
