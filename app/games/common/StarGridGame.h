// Somebody crosses a grid of stars from the first to the last. Each step goes to a neighbour that shows the next
// picture of the legend; a star of the route leads back there. A game brings its skies, its traveller and its ending.
#pragma once
#include "app/games/common/Grid.h"
#include "app/gameshell/Maze.h"
#include "app/gameshell/StepGame.h"
#include "engine/lists.h"

namespace app {

class StarGridGame : public StepGame {
 protected:
  struct Sky {
    int width, height, pictures;
  };
  static constexpr Sky skies[] = {{5, 4, 3}, {6, 4, 3}, {7, 5, 4}};

  StarGridGame() { choices.keepsOrder = true; }  // a child taps ahead of the traveller

  virtual Routine Build(int round) = 0;  // sets `themeStars` and deals; ends when the traveller stands on the first
  virtual void HightLightRound(bool lit) = 0;
  virtual Routine Advance(int from, int to) = 0;
  virtual Routine GoBack(int from, int to, bool isFirstStep) = 0;
  virtual Routine Stumble() = 0;
  virtual Routine Arrive() = 0;

  Sky sky = {};
  Nodes themeStars;
  std::vector<int> moveRotes;  // the stars of the route

  int starCount() const { return int(themeStars.size()); }
  Node& Star(int number) const { return *themeStars.at(size_t(number)); }
  Cell CellOf(int star) const { return {star % sky.width, star / sky.width}; }
  bool AreNeighbours(int a, int b) const { return isAmong(Cell::ways, CellOf(a) - CellOf(b)); }
  bool IsOnRoute(int star) const { return isAmong(moveRotes, star); }

  // All by lot; then a way through a maze is dealt in the legend's order, so that there always is one. Each star shows
  // its picture on the child of that name.
  void Deal(const std::vector<std::string>& pictures, const char* child, Node& legend) {
    starIDMap.resize(themeStars.size());
    for (int& id : starIDMap) id = Random::between(0, sky.pictures - 1);
    dealtWay.clear();
    for (const Maze::Cell& cell : Maze(sky.width, sky.height).Search(0, 0, sky.width - 1, sky.height - 1)) {
      dealtWay.push_back(cell.x + cell.y * sky.width);
      starIDMap[size_t(dealtWay.back())] = int(dealtWay.size() - 1) % sky.pictures;
    }
    for (size_t i = 0; i < themeStars.size(); ++i)
      imageOf(themeStars[i]->child(child)) = pictures[size_t(starIDMap[i])];
    signs.clear();
    for (int i = 0; i < sky.pictures; ++i) {
      signs.emplace_back(legend.child("sort" + std::to_string(i + 1)));
      imageOf(*signs.back()) = pictures[size_t(i)];
    }
    SetChoices(themeStars);
  }

 private:
  std::vector<int> starIDMap;  // each star's picture
  std::vector<int> dealtWay;
  Nodes signs;  // the legend's pictures

  int NextOnTheWay() const {  // or the star at which the route has left it
    const auto [strays, next] = std::ranges::mismatch(moveRotes, dealtWay);
    return strays == moveRotes.end() ? *next : strays[-1];
  }
  int NextChoiceID() const { return int(moveRotes.size()) % sky.pictures; }
  bool LeadsOn(int star) const {
    return !IsOnRoute(star) && AreNeighbours(moveRotes.back(), star) && starIDMap[size_t(star)] == NextChoiceID();
  }
  // Right steps alone may lead into a corner.
  bool IsDeadEnd() const {
    for (int star = 0; star < starCount(); ++star)
      if (LeadsOn(star)) return false;
    return true;
  }

  // The next picture stands out in the legend: after the last comes the first again.
  void PointAtNext() {
    for (int i = 0; i < sky.pictures; ++i) {
      const bool isNext = i == NextChoiceID();
      tween(signs[size_t(i)], 0.2).scaleTo(isNext ? 1.25f : 0.8f);
      tween(signs[size_t(i)], 0.2).fadeTo(isNext ? 1 : 0.45f);
    }
  }

  Routine PlayLayer(int round) override {
    sky = skies[round - 1];
    moveRotes = {0};
    AskTask();
    co_await Build(round);
    while (moveRotes.back() != starCount() - 1) {
      PointAtNext();
      HightLightRound(true);
      right = Star(NextOnTheWay());
      if (IsDeadEnd()) TellDeadEnd(right);
      co_await Pick();
      HightLightRound(false);
      co_await OnChoiceGame1(indexIn(themeStars, chosen));
    }
    co_await Arrive();
  }

  Routine OnChoiceGame1(int star) {
    const int from = moveRotes.back();
    if (IsOnRoute(star)) {
      co_await MoveBack(star);
    } else if (LeadsOn(star)) {
      co_await Advance(from, star);
      moveRotes.push_back(star);
    } else {
      CountMiss();  // in a battle too, which it does not lose
      co_await Stumble();
    }
  }

  Routine MoveBack(int star) {
    for (bool isFirstStep = true; moveRotes.back() != star; isFirstStep = false) {
      const int from = moveRotes.back();
      moveRotes.pop_back();
      co_await GoBack(from, moveRotes.back(), isFirstStep);
    }
  }
};

}  // namespace app
