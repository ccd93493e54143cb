// A ship crosses a grid of stars from the first to the flag. Each step goes to a neighbour that shows the next picture
// of the legend; a star of the route leads back there. Its scene: include "stargrid".
#pragma once
#include <map>
#include <utility>

#include "app/games/common/Grid.h"
#include "app/games/common/StepGame.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/Maze.h"

namespace app {

class StarGridGame : public StepGame {
 public:
  std::vector<std::string> starPictures;
  Ref<Node> feichuan, hongqi, tiban, presetLine, tempLines;
  Ref<ScreenWipe> front;
  FIELDS(StepGame, starPictures, feichuan, hongqi, tiban, presetLine, tempLines, front)

 protected:
  struct Sky {
    int width, height, pictures;
  };
  virtual Sky SkyOf(int round) const = 0;

  Routine PlayLayer(int round) override {
    Build(round);
    tween(tiban, 1).delay(2).yTo(boardShown);
    if (round < 3) after(2, [this] { Say(code() + "TimukuangYidong"); });
    co_await seconds(3);
    Launch();
    while (moveRotes.back() != int(themeStars.size()) - 1) {
      HightLightRound(true);
      co_await Pick();
      HightLightRound(false);
      co_await OnChoiceGame1(int(std::ranges::find(themeStars, chosen) - themeStars.begin()));
    }
    co_await Won(1, 2.5);
    if (RoundFollows()) DoGameFadeOut();
    co_await seconds(1);
  }

 private:
  static constexpr float boardAway = -455, boardShown = -270;

  Sky sky = {};
  Nodes themeStars;
  std::vector<int> starIDMap, moveRotes;  // each star's picture; the stars of the ship's route
  std::map<std::pair<int, int>, Ref<Node>> starsLineMap;
  Cell lastDir;

  Cell CellOf(int star) const { return {star % sky.width, star / sky.width}; }
  bool AreNeighbours(int a, int b) const { return std::ranges::count(Cell::ways, CellOf(a) - CellOf(b)) > 0; }
  Node& Star(int number) const { return *themeStars.at(size_t(number)); }
  int NextChoiceID() const { return int(moveRotes.size()) % sky.pictures; }
  void LightLine(int a, int b, bool lit) { starsLineMap.at(std::minmax(a, b))->child("liang").setActive(lit); }

  void Build(int round) {
    sky = SkyOf(round);
    themeStars = ChildrenOf(ShowOnly("theme", round));
    tiban->position.y = boardAway;
    Say("T26L1FadeIn");
    Deal(ShowOnly("ti", round));
    starsLineMap.clear();
    for (int star = 0; star < int(themeStars.size()); ++star) {
      Star(star).child("xingqiu").setActive(false);
      after(0.1 * star, [this, star] { Star(star).child("xingqiu").setActive(true); });
      if (CellOf(star).column + 1 < sky.width) AddLine(star, star + 1);
      if (CellOf(star).row + 1 < sky.height) AddLine(star, star + sky.width);
    }
    AskTask();
  }

  // All by lot; then a way through a maze is dealt in the legend's order, so that there always is one.
  void Deal(Node& legend) {
    std::vector<std::string> pictures = starPictures;
    SwapFirst(3, pictures);
    starIDMap.resize(themeStars.size());
    for (int& id : starIDMap) id = Random::between(0, sky.pictures - 1);
    int step = 0;
    for (const Maze::Cell& cell : Maze(sky.width, sky.height).Search(0, 0, sky.width - 1, sky.height - 1))
      starIDMap[size_t(cell.x + cell.y * sky.width)] = step++ % sky.pictures;
    for (size_t i = 0; i < themeStars.size(); ++i)
      themeStars[i]->child("xingqiu").get<Picture>().image = pictures[size_t(starIDMap[i])];
    for (int i = 0; i < sky.pictures; ++i)
      legend.child("sort" + std::to_string(i + 1)).get<Picture>().image = pictures[size_t(i)];
  }

  void AddLine(int a, int b) {
    Node& line = presetLine->clone(tempLines);
    line.position = (Star(a).position + Star(b).position) * 0.5f;
    line.rotation.z = b == a + 1 ? 0 : 90;
    line.scale.x = Length(Star(a).position - Star(b).position) / line.size.x;
    line.setActive(true);
    starsLineMap[{a, b}] = line;
  }

  void Launch() {
    moveRotes = {0};
    lastDir = {};
    feichuan->position = Star(0).position;
    feichuan->rotation = {};
    hongqi->position = themeStars.back()->position + Vec{50, 0};
    feichuan->setActive(true);
    hongqi->setActive(true);
    feichuan->anim().play("pulse", Loop);
    SetChoices(themeStars);
  }

  void HightLightRound(bool lit) {
    for (int star = 0; star < int(themeStars.size()); ++star)
      Star(star).child("xingqiu_liang").setActive(lit && AreNeighbours(star, moveRotes.back()));
  }

  Routine OnChoiceGame1(int star) {
    const int from = moveRotes.back();
    if (std::ranges::count(moveRotes, star)) {
      co_await MoveBack(star);
    } else if (AreNeighbours(from, star) && starIDMap[size_t(star)] == NextChoiceID()) {
      co_await Fly(from, star, Ease::OutQuad);
      moveRotes.push_back(star);
      LightLine(from, star, true);
    } else {
      feichuan->anim().play("huidacuowu");
      SoundMgr::Instance()->PlayEffectError();
      ++errorCount;  // in a battle too, which it does not lose
      co_await seconds(1);
      feichuan->anim().play("pulse", Loop);
    }
  }

  Routine MoveBack(int star) {
    while (moveRotes.back() != star) {
      const int from = moveRotes.back();
      moveRotes.pop_back();
      co_await Fly(from, moveRotes.back(), Ease::Linear);
      LightLine(from, moveRotes.back(), false);
    }
  }

  Routine Fly(int from, int to, Ease ease) {
    const Cell way = CellOf(to) - CellOf(from);
    const float heading = way.row > 0 ? -180 : -90 * float(way.column);
    if (std::exchange(lastDir, way) != way) co_await tween(feichuan, 0.3).turnTo({0, 0, heading});
    Say(code() + "FeichuanZuoyouYidong");
    co_await tween(feichuan, 0.5).moveTo(Star(to).position).ease(ease);
    SoundMgr::Instance()->StopClip(code() + "FeichuanZuoyouYidong");
  }

  void DoGameFadeOut() {
    Say(code() + "Zhuanchang");
    front->PlayEffect();
    tiban->position.y = boardAway;
    feichuan->setActive(false);
    hongqi->setActive(false);
    HideAll("theme");
    Empty(*tempLines);
  }
};

}  // namespace app
