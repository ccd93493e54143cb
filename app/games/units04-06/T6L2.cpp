// A road for the fire engine. It drives across three by three cells and stops at each one that is dug up, until the
// child has picked the piece that joins the road's two ends.
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/Grid.h"
#include "app/games/units04-06/CurtainGame.h"
#include "app/gameshell/Mascot.h"

namespace app {
namespace {

enum Piece { LeftUp, LeftDown, RightUp, RightDown, Vertical, Hor };

struct Stretch {  // one cell of a route
  int cell;
  Piece offered[3];             // left, centre, right
  std::vector<float> headings;  // at its waypoints, in degrees: 270 is to the right, 360 downwards
};
using Route = std::vector<Stretch>;

const Route routes[3] = {
    {{0, {LeftUp, Hor, LeftDown}, {270, 270, 270}},
     {1, {LeftUp, Hor, LeftDown}, {287.42f, 311.59f, 332.49f}},
     {4, {RightUp, Vertical, LeftUp}, {355.8f, 392.6f, 418.5f}},
     {3, {RightDown, Hor, RightUp}, {434.7f, 419.5f, 388.4f}},
     {6, {RightUp, Vertical, LeftUp}, {374, 333.7f, 299.2f}},
     {7, {LeftUp, Hor, LeftDown}, {279.6f, 274.6f, 282.3f}},
     {8, {LeftUp, Hor, LeftDown}, {274.6f, 303.1f, 341.8f}}},
    {{0, {LeftUp, Hor, LeftDown}, {270, 308.4f, 328.4f}},
     {3, {RightUp, Vertical, LeftUp}, {354.2f, 361.5f}},
     {6, {RightUp, Vertical, LeftUp}, {354.9f, 322.2f, 294.8f}},
     {7, {LeftUp, Hor, LeftDown}, {271.2f, 235.2f, 202.5f}},
     {4, {LeftDown, Vertical, RightDown}, {192.3f, 213.9f, 237.4f}},
     {5, {LeftUp, Hor, LeftDown}, {271.4f, 308.9f, 340.7f}},
     {8, {RightUp, Vertical, LeftUp}, {356.9f, 356.9f}}},
    {{0, {LeftUp, Hor, LeftDown}, {270, 308.4f, 328.4f}},
     {3, {RightUp, Vertical, LeftUp}, {332, 361.5f}},
     {6, {RightUp, Vertical, LeftUp}, {354.9f, 322.2f, 285}},
     {7, {LeftUp, Hor, LeftDown}, {271.2f, 235.2f, 202.5f}},
     {4, {RightDown, Vertical, LeftDown}, {186.1f, 180}},
     {1, {LeftDown, Vertical, RightDown}, {186.4f, 209.6f, 242.1f}},
     {2, {LeftUp, Hor, LeftDown}, {263.8f, 304.1f, 332}},
     {5, {RightUp, Vertical, LeftUp}, {356.6f, 360.8f}},
     {8, {RightUp, Vertical, LeftUp}, {360.8f, 360.8f}}},
};

constexpr Grid grid = {.columns = 3, .rows = 3, .size = 150};
Cell cellOf(int number) { return {number % grid.columns, number / grid.columns}; }

// The sides by which the road enters and leaves a cell. It comes from the left of the map and goes out at its bottom.
struct Sides {
  Cell in, out;
  bool Has(Cell side) const { return in == side || out == side; }
};
Sides sidesAt(const Route& route, size_t step) {
  const Cell here = cellOf(route[step].cell);
  return {step > 0 ? cellOf(route[step - 1].cell) - here : Cell::left,
          step + 1 < route.size() ? cellOf(route[step + 1].cell) - here : Cell::down};
}
Piece pieceFor(Sides sides) {
  if (sides.Has(Cell::left)) return sides.Has(Cell::up) ? LeftUp : sides.Has(Cell::down) ? LeftDown : Hor;
  if (sides.Has(Cell::right)) return sides.Has(Cell::up) ? RightUp : RightDown;
  return Vertical;
}

// The last waypoint lies so far before the cell's end that the car's nose stays out of the next one.
Vec waypoint(const Route& route, size_t step, size_t number) {
  constexpr float first = 0.12f, last = 0.68f;
  const float gone = first + (last - first) * float(number) / float(route[step].headings.size() - 1);
  const auto edge = [](Cell side) { return Vec{float(side.column), float(-side.row)} * (grid.size / 2); };
  const Sides sides = sidesAt(route, step);
  return grid.PlaceOf(cellOf(route[step].cell)) + edge(sides.in) * ((1 - gone) * (1 - gone)) +
         edge(sides.out) * (gone * gone);
}

}  // namespace

struct GamePrimaryT6L2 : CurtainGame {
  static constexpr Vec startPosition = {-272, 150}, endGo = {150, -300};
  static constexpr double mapLeaves = 0.5;  // seconds
  static constexpr float startRoatation = 270, endRoatation = 360, offScreen = 720;

  std::vector<std::string> pieces;  // the picture of each Piece
  std::string park;                 // of a cell off the route
  Ref<Node> map, car, ring, anniu;
  FIELDS(CurtainGame, pieces, park, map, car, ring, anniu)

  static constexpr float hintPeriod = 11;  // seconds

  Route route;
  float waitsSince = 0;  // on the clock of play time, for a hint

  GamePrimaryT6L2() : CurtainGame(8) {
    pace.title = 6.5;
    isGameStart = false;
    tipsAgain = true;
  }

  Node& TileAt(size_t step) const { return map->nth(route[step].cell); }

  Routine OnStart(int round) override {
    isGameStart = true;
    waitsSince = timerCount;
    route = routes[round - 1];
    std::vector<int> covers = Random::distinct(round, 0, int(route.size()) - 1);
    std::ranges::sort(covers);
    if (IsFirstPlayed()) StartLoop("T6L2FireSound");
    StartLoop("T6L2FairCar");
    if (IsFirstPlayed()) Say(introduction());
    ChangeMap(covers);
    if (!IsFirstPlayed()) co_await seconds(mapLeaves);
    size_t driven = 0;
    for (const int cover : covers) {
      const Routine drive = AnimTrans(driven, size_t(cover));
      if (driven > 0) co_await seconds(0.6);  // until the one before is no longer looked at
      Offer(size_t(cover));
      co_await drive;
      driven = size_t(cover);
      co_await Mend(driven);
    }
    co_await AnimTrans(driven, route.size());
    co_await DriveTo(endGo, endRoatation);
    co_await Arrive();
  }

  Routine ChangeMap(std::vector<int> covers) {
    car->position = startPosition;
    car->rotation = {};
    node("housrse/fire").scale = {1, 1, 1};
    if (!IsFirstPlayed()) co_await tween(map, mapLeaves).yTo(offScreen).ease(Ease::InQuad);
    for (Node* tile : map->children()) imageOf(*tile) = park;
    for (size_t step = 0; step < route.size(); ++step) imageOf(TileAt(step)) = pieces[pieceFor(sidesAt(route, step))];
    for (const int cover : covers) DigUp(size_t(cover));
    tween(map, IsFirstPlayed() ? 2 : 1.5).yTo(0).ease(Ease::OutQuart);
  }

  void DigUp(size_t step) {
    const Sides sides = sidesAt(route, step);
    Node& mask = TileAt(step).child("mask");
    mask.setActive(true);
    mask.child("left").setActive(sides.Has(Cell::left));
    mask.child("right").setActive(sides.Has(Cell::right));
    mask.child("up").setActive(sides.Has(Cell::up));
    mask.child("down").setActive(sides.Has(Cell::down));
  }

  // ---- driving ----
  Routine AnimTrans(size_t from, size_t before) {
    co_await seconds(2);
    for (size_t step = from; step < before; ++step)
      for (size_t i = 0; i < route[step].headings.size(); ++i)
        co_await DriveTo(waypoint(route, step, i), route[step].headings[i]);
  }
  Tween DriveTo(Vec place, float heading) {
    return tween(car, 0.5).moveTo(place).turnTo({0, 0, startRoatation - heading}).ease(Ease::Linear);
  }

  Routine Arrive() {
    Hush("T6L2FairCar");
    SoundMgr::Instance()->PlayEffectCurrect();
    Say("T6L2TimetoCatch");
    tween(node("housrse/fire"), 1).scaleTo(0);
    chosen = car;  // the mark stands beside it
    co_await ShowMark(true);
    if (!IsPk()) co_await at(3);
    if (currentRound == lastRound()) HushLoops();
  }

  // ---- at a gap ----

  // While the car drives there the child may choose already.
  void Offer(size_t step) {
    for (size_t slot = 0; slot < 3; ++slot) {
      const Piece piece = route[step].offered[slot];
      const Ref<Node> card = anniu->nth(slot);
      imageOf(card->child("picture")) = pieces[piece];
      card->child("picture").anim().play("pop");
      if (piece == pieceFor(sidesAt(route, step))) right = card;
    }
    SetChoices(*anniu);
    ring->setActive(true);
    ring->position = TileAt(step).position;
    Ask("亮圈里该铺哪一块路？", "T6L2PointRightway");
  }

  Routine Mend(size_t step) {
    const Ref<Node> mask = TileAt(step).child("mask");
    co_await ChoosePiece();
    while (chosen != right) {
      co_await TryInVain(mask->child("tried"));
      co_await ChoosePiece();
    }
    ++currectCount;
    EndQuestion();
    SoundMgr::Instance()->PlaySoundCorrect();
    ShowMark(true);
    ring->setActive(false);
    mask->setActive(false);
  }

  // The time until a hint runs on while the car drives.
  Routine ChoosePiece() {
    tipMaxTime = hintPeriod - (timerCount - waitsSince);
    return Choose();
  }

  Routine TryInVain(Ref<Node> tried) {
    CountMiss();
    if (IsPk()) Settle(false, 2.4);
    imageOf(*tried) = imageOf(chosen->child("picture"));
    tried->setActive(true);
    SoundMgr::Instance()->PlayEffectError();
    Say("T6L2CanntPass");
    car->anim().play("huidacuowu");
    node("firefighter").get<Mascot>().React(false);
    co_await ShowMark(false);
    tried->setActive(false);
  }

  void DoTipContent() override {
    waitsSince = timerCount;
    tipMaxTime = hintPeriod;
    LessonGame::DoTipContent();
    right->anim().play("daantixing");
    Say("T6L2TipAnswer");
  }
};
COMPONENT(GamePrimaryT6L2)

}  // namespace app
