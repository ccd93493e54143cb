// Light runs from tile to tile along the arrows. The child finds the one tile from which it reaches them all, and so
// lights the cottage. Puzzle 0 teaches. The lesson and the challenge bring their boards and tell what follows what.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/games/common/ArcadeWidgets.h"
#include "app/games/common/GridCursor.h"
#include "app/games/units19-24/LightPath.h"
#include "app/gameshell/Mascot.h"
#include "engine/lists.h"

namespace app {

class LightGame : public LessonGame {
 public:
  Ref<Tiban> tiban;
  Ref<GridCursor> Content;
  Ref<Mascot> Guozai;
  Ref<Node> Pool, tiles, windows, teaching;
  FIELDS(LessonGame, tiban, Content, Guozai, Pool, tiles, windows, teaching)

 protected:
  virtual LightPath GetLevelData(int side) = 0;
  virtual void OnTouched() {}

  // The board comes in, until it may be touched.
  Routine SetUp(int puzzle) {
    const int side = std::clamp(puzzle + 3, 4, 6);
    tiles->destroyChildren();
    windows->setActive(false);
    teaching->setActive(puzzle == 0 && !isChallenge());
    Content->pressed = [this](Cell cell) { OnTaluopai(cell); };
    tween(Guozai->node(), 1).xTo(-290).ease(Ease::OutBack);
    tiban->Enter();
    Say("PrimaryIntroduceT20L2_5");
    if (puzzle == 0) {
      SetMap(teachingPath(), side);
      Ask("跟着箭头走，从哪块出发才能走完？", "PrimaryIntroduceT20L2_1");
      co_await seconds(2.5);
      co_await LeadOn();
      co_await at(7);
      asked = "PrimaryIntroduceT20L2_2";  // the same question: a tile that was pressed meanwhile counts
      Show("没有箭头指着的那块，就是起点！");
      Say(asked);
    } else {
      co_await seconds(2);
      SetMap(GetLevelData(side), side);
      NextQuestion();  // an empty board told nothing
      Ask("跟着箭头走，从哪块出发才能走完？", "PrimaryIntroduceT20L2_1");
    }
  }

  void OnSettle(int puzzle) {
    SoundMgr& sound = *SoundMgr::Instance();
    EndQuestion();
    windows->setActive(isPass);
    Guozai->React(isPass);
    chosen = Guozai->node();  // for the mark to stand beside
    ShowMark(isPass);
    for (const Ref<Node>& tile : along)
      if (!tile->child("liang").active()) tile->anim().play("shanshuo", Loop);
    if (!isPass) return sound.PlayError();
    if (puzzle > 0) return sound.PlayCorrect();
    sound.PlayEffectCurrect();
    Say("PrimaryIntroduceT20L2_3");
  }

  Routine NextLevel() {
    co_await seconds(3);
    Say("PrimaryIntroduceT20L2_6");
    co_await tiban->Exit();
  }

  void DoTipContent() override { along.back()->anim().play("tixing", Loop); }

 private:
  LightPath path;
  Nodes along;  // its tiles

  void SetMap(LightPath made, int side) {
    constexpr float cellSizes[] = {130, 102, 85}, scales[] = {1, 0.8f, 0.65f};
    path = std::move(made);
    along.clear();
    Content->Set(side, side, cellSizes[side - 4]);
    for (size_t i = 0; i < path.size(); ++i) {
      const Cell way = i == 0 ? Cell() : path[i - 1] - path[i];
      Node& tile = Pool->nth(indexIn(Cell::ways, way)).clone(tiles);  // the switch follows the four arrows
      tile.position = Content->grid.PlaceOf(path[i]);
      tile.scale = Vec{1, 1, 1} * scales[side - 4];
      tile.anim().play("ruchang");
      along.push_back(tile);
    }
  }

  // How the arrows lead on, from somewhere on the way to the lamp
  Routine LeadOn() {
    const size_t from = along.size() / 2;
    for (size_t i = from; i-- > 0;) {
      along[i]->child("liang").setActive(true);
      SoundMgr::Instance()->PlayClipOnShot("PrimaryIntroduceT20L2_4");
      co_await seconds(0.3);
    }
    co_await seconds(0.8);
    for (const Ref<Node>& tile : along) tile->child("liang").setActive(false);
  }

  Routine OnTaluopai(Cell cell) {
    const int first = indexIn(path, cell);
    CloseCtrl();
    OnTouched();
    for (auto i = first; i >= 0; --i) {
      Node& tile = *along[size_t(i)];
      SoundMgr::Instance()->PlayClipOnShot("PrimaryIntroduceT20L2_4");
      tile.anim().reset();
      tile.child("liang").setActive(true);
      co_await seconds(i > 0 ? 0.1 : 1);
    }
    Decide(cell == path.back());
  }
};

}  // namespace app
