// Tiles slide into the gap beside them until a road leads from the entrance to the exit; then a cart drives along it.
#include "app/core/SoundMgr.h"
#include "app/games/common/Steering.h"
#include "app/games/units19-24/RoadBoard.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

// The board exists twice, as letters in roadMap for the rules and as nodes in roadCards for the
// picture; ChangePos alters both together. OnStart lays a solved board, shuffles it by real
// slides, and then waits in Act while presses and steering reach OnClick. RoadCardMove ends that
// wait with Decide once JudgePath finds a road.
class GamePrimaryT22L4 : public RoundGame {
 public:
  std::vector<std::string> boards;
  Ref<Node> levelPanle, kinds, tiles, notiSpine, car, npc;
  Ref<Steering> steering;
  FIELDS(RoundGame, boards, levelPanle, kinds, tiles, notiSpine, car, npc, steering)

  GamePrimaryT22L4() : RoundGame(5) {}

 private:
  enum CarView { FromTheSide, FromTheFront };
  static constexpr double moveTime = 0.5, notiTime = 60;
  static constexpr float restsAt = -46, raisedTo = 800, speed = 144, beyondBoard = 182;
  const Grid& grid = RoadBoard::grid;
  // One letter for each cell, indexed by grid.IndexOf. Exactly one of them is Null, the gap.
  std::string roadMap;
  Nodes roadCards;  // by cell
  // The step drawn last by GetNearCard, from the gap to a tile.
  Cell lastMove;
  // The tile on its way, and for a moment after it has arrived; Press ignores it.
  Ref<Node> sliding;
  // Holds a press made while control is closed, until GameUpdate can use it.
  Early<Ref<Node>> early{*this};

  Routine OnStart(int round) override {
    Routine hint = after(notiTime, [=, this] { notiSpine->showOnly(round - 1); });
    InitMap(boards[size_t(round - 1)]);
    Say("T22L4PanelEnter");
    co_await tween(levelPanle, 3).yTo(restsAt).ease(Ease::Linear);
    Ask("点空格旁边的路块，把路接起来！", introduction());
    // A shuffle can happen to end on a finished road, so it is repeated until the road is broken.
    // Round 1 makes 10 slides at a time, round 2 makes 15.
    do co_await ChangeCard(5 * round + 5);
    while (!RoadBoard::JudgePath(roadMap).empty());
    NextQuestion();
    co_await Act();
    // Stopped as soon as the road is done; otherwise the route could still appear while the cart
    // drives.
    hint.stop();
    notiSpine->hideChildren();
    EndQuestion();
    co_await DriveCar();
    npc->anim().play("right");
    Say("T22L4HuanHu");
    co_await Listen();
    Count(true);
    FinalVerdict(true, 2);
    co_await seconds(round == roundCount ? 3 : 2);
    if (round == lastRound()) co_return;
    Say("T22L4PanelExit");
    tween(levelPanle, 2).yTo(raisedTo).ease(Ease::Linear);
    tween(car, 2).moveBy({600, 0});
    co_await seconds(3.1);
  }

  // From the board's own coordinates to those of the cart and the hand, which do not move with the
  // panel. It holds only while the panel is at restsAt.
  Vec PlaceOf(Cell cell) const { return grid.PlaceOf(cell) + Vec{0, restsAt}; }

  void InitMap(const std::string& solved) {
    tiles->destroyChildren();
    roadMap = solved;
    size_t gap = 0;
    while (roadMap[gap] != RoadBoard::BackGround) gap = size_t(Random::between(0, int(roadMap.size()) - 1));
    roadMap[gap] = RoadBoard::Null;
    // The old tiles have just been destroyed, so their references are dropped too. The gap keeps
    // an empty one.
    roadCards.assign(roadMap.size(), {});
    for (const Cell cell : grid.Cells()) {
      if (grid.IndexOf(cell) == gap) continue;
      const Ref<Node> card = kinds->child(roadMap.substr(grid.IndexOf(cell), 1)).clone(tiles);
      card->position = grid.PlaceOf(cell);
      card->get<Touch>().click.add([this, card] {
        if (!Input::isSlip(false)) Press(card);
      });
      roadCards[grid.IndexOf(cell)] = card;
    }
    car->position = PlaceOf({}) - Vec{beyondBoard, 0};
  }

  Tween ChangePos(Cell from, double time) {
    // Read before the swap, because afterwards the gap is where the tile came from. Map and cards
    // change at once, and only the picture takes time.
    const Cell gap = RoadBoard::gap(roadMap);
    std::swap(roadMap[grid.IndexOf(from)], roadMap[grid.IndexOf(gap)]);
    std::swap(roadCards[grid.IndexOf(from)], roadCards[grid.IndexOf(gap)]);
    return tween(roadCards[grid.IndexOf(gap)], time).moveTo(grid.PlaceOf(gap)).ease(Ease::Linear);
  }

  // Only moves that can be undone, so every board can be solved.
  Routine ChangeCard(int times) {
    for (; times > 0; --times) {
      Say("T22L4DaLuanGezi");
      ChangePos(GetNearCard(), 0.1);
      // Slightly longer than the slide of 0.1 seconds, so one tile has arrived before the next
      // starts.
      co_await seconds(0.11);
    }
  }
  Cell GetNearCard() {
    const auto GetRandomDir = [] { return Cell::ways[Random::between(0, 3)]; };
    do {
      const Cell step = GetRandomDir();
      // A step that would undo the one before it is drawn once more. This makes going back rare
      // but not impossible, so shuffles seldom cancel themselves out.
      lastMove = step + lastMove == Cell() ? GetRandomDir() : step;
    } while (!RoadBoard::CanMove(roadMap, RoadBoard::gap(roadMap) + lastMove));
    return RoadBoard::gap(roadMap) + lastMove;
  }

  // The hand begins the shortest way to a road. It leaves the last tile of all to the child.
  void AimHand() override {
    const std::vector<Cell> slides = RoadBoard::fewestSlides(roadMap);
    stroke.clear();
    if (slides.size() > 1) stroke = {PlaceOf(slides.front())};
  }

  void Press(Ref<Node> card) {
    if (card == sliding) return;  // who presses it once more does not call it back
    if (IsControl()) OnClick(grid.CellAt(card->position));
    else early.Keep(card);
  }
  void GameUpdate() override {
    if (!IsControl()) return;
    if (const std::optional<Ref<Node>> card = early.Take()) return Press(*card);
    // Steering names the way the tile goes, so the tile lies on the other side of the gap: a step
    // to the right moves the left neighbour. At the edge there may be no such cell, hence the
    // check with Holds.
    const Cell from = RoadBoard::gap(roadMap) - steering->Step();
    if (steering->Step() != Cell() && grid.Holds(from)) OnClick(from);
  }
  void OnClick(Cell cell) {
    const bool isBesideGap = isAmong(Cell::ways, RoadBoard::gap(roadMap) - cell);
    if (isBesideGap && RoadBoard::CanMove(roadMap, cell)) RoadCardMove(cell);
    else SoundMgr::Instance()->PlayEffectError();
  }
  Routine RoadCardMove(Cell from) {
    constexpr double pressLasts = 0.2;  // one that began while the tile slid ends soon after
    SoundMgr::Instance()->PlayEffectConfirm();
    // Closed before the slide, so that no second tile can start while this one is between cells.
    CloseCtrl();
    const Ref<Node> card = sliding = roadCards[grid.IndexOf(from)];
    co_await ChangePos(from, moveTime);
    if (RoadBoard::JudgePath(roadMap).empty()) OpenCtrl();
    else Decide(true);
    co_await seconds(pressLasts);
    // Another tile may have begun to slide during the wait, and then sliding belongs to that one.
    if (sliding == card) sliding = {};
  }

  Routine DriveCar() {
    // JudgePath lists the road's cells in driving order. A last point beyond the exit takes the
    // cart off the board, just as it began beside the entrance.
    std::vector<Vec> places;
    for (const Cell cell : RoadBoard::JudgePath(roadMap)) places.push_back(PlaceOf(cell));
    places.push_back(places.back() + Vec{beyondBoard, 0});
    StartLoop("T22L4KaiCe");
    for (const Vec place : places) {
      const Vec way = place - car->position;
      // The view from the front serves for upward stretches too, as only the larger part of the
      // way decides.
      const bool goesDown = std::abs(way.y) > std::abs(way.x);
      car->showOnly(goesDown ? FromTheFront : FromTheSide);
      car->scale.x = way.x < 0 ? -1 : 1;
      // Time follows length, so the speed is even: the 182 units past the exit take about 1.26
      // seconds.
      co_await tween(car, lengthOf(way) / speed).moveTo(place).ease(Ease::Linear);
    }
    Hush("T22L4KaiCe");
  }
};
COMPONENT(GamePrimaryT22L4)

}  // namespace app
