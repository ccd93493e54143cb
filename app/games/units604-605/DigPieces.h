// What the dig map is made of: its cells, the enemies in them, and the counters of those.
#pragma once
#include "app/games/units604-605/DigRules.h"
#include "app/gameshell/RecycleGoPool.h"
#include "engine/input.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

struct EnemyT604L1 : RecycleGo {
  int level = 1;
  FIELDS(RecycleGo, level)
  int Attack() const { return attackOf(level); }
};

class MapItemT604L1 : public RecycleGo {
 public:
  static constexpr float side = 64;
  Ref<Node> coverImg;
  Ref<Text> valueText;
  FIELDS(RecycleGo, coverImg, valueText)
  Cell coord;
  bool isCover = true;
  Ref<EnemyT604L1> enemy;

  void Init(Ref<RecycleGoPool> from, Handler<MapItemT604L1&> click, Handler<MapItemT604L1&> select, Cell at);
  void Reset();
  void HideEnemy(int level);
  void Uncover();
  void SetValue(int value);
  void TurnOver();  // of a beaten enemy: its picture, or the number beneath it
  void ShowWinner();
  void Select() { Input::focus = node(); }
  void ShowNear(bool isNear) { coverImg->child("Near").setActive(isNear); }  // to the number that is explained
  void ShowSignEnemy(int level);
  void ClearSignEnemy();
  void OnShow() { SetInSight(true); }
  void OnHide() { SetInSight(false); }

 private:
  void SetInSight(bool inSight);
  void Redraw();
  Ref<RecycleGoPool> pool;
  Ref<Node> signFlag;
  bool isInSight = true, showsEnemy = false;
};

class EnemyCountItemT604L1 : public Component {  // how many of one level are still hidden
 public:
  Ref<Text> countText;
  FIELDS(Component, countText)
  Ref<Node> Enemy;
  int Count = 0;

  void SetEnemy(Ref<Node> enemy);
  void RecycleEnemy(RecycleGoPool& pool);
  void ShowCountText() { countText->node().setActive(true); }
  void SetCount(int count);
  void SubCount(int subValue) { SetCount(Count - subValue); }
  void hidden() override { countText->node().setActive(false); }
};

}  // namespace app
