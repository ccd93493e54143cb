// A bear pushes boxes onto their spots, in three rooms with ever more boxes. A step can be taken back, and a room begun
// anew; nothing is ever wrong.
#include <algorithm>
#include <deque>
#include <set>

#include "app/core/SoundMgr.h"
#include "app/games/common/ArcadeWidgets.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/ActionGame.h"
#include "app/ui/InputMgr.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT22L2 : ActionGame {
  enum Code : char { MapTargetPoint = '1', MapDoor = '2', MapWall = '3', MapBox = '4', MapXiaoXing = '5' };
  static constexpr float MapSize = 92;
  static constexpr size_t stepsRemembered = 30;
  static constexpr double stepTime = 1. / 3;
  static constexpr float screenHeight = 720;

  std::vector<std::vector<std::string>> Maps;  // three for each round: rows of codes, from the top
  Ref<Steering> steering;
  Ref<MobileControl> pad;
  Ref<Node> rooms, parts, UIPop, ButtonPreStep, ButtonReplay;
  FIELDS(ActionGame, Maps, steering, pad, rooms, parts, UIPop, ButtonPreStep, ButtonReplay)

  struct Piece {
    Ref<Node> node;
    Cell cell, from;  // while it slides: where to, and where from
    Tween slide;
    Cell settled() const { return slide.running() ? from : cell; }
  };
  size_t currentIndex = 0;
  Grid grid;
  Ref<Node> room;
  Piece bear;
  std::vector<Piece> boxes;
  Nodes doors, spots;                   // the way in, then the way out
  std::set<Cell> hopeful;               // from where a box can still come to a star
  std::deque<std::vector<Cell>> paths;  // before each step: the cells of the boxes, and last the bear's
  Cell lastDir;
  bool pushes = false, isToldToGoBack = false;
  Routine celebration;  // all boxes lie on their stars; until it ends the child may still begin this room anew

  GamePrimaryT22L2() {
    isGameStart = true;
    introduces = false;
  }

  void start() override {
    ActionGame::start();
    ButtonPreStep->get<Button>().click.add([this] { ChooseFromMenu({this, &GamePrimaryT22L2::OnReturnPreviousStep}); });
    ButtonReplay->get<Button>().click.add([this] { ChooseFromMenu({this, &GamePrimaryT22L2::OnResetGame}); });
    UIPop->child("closeBtn").get<Button>().click.add([this] { ChooseFromMenu({}); });
  }

  // ---- rooms ----

  Routine Prologue() override {
    constexpr double explanation = 8;  // seconds
    pad->ButtonReturn->click.add({this, &GamePrimaryT22L2::OnReturnPreviousStep});
    pad->ButtonReplay->click.add({this, &GamePrimaryT22L2::OnResetGame});
    pad->SetActive(false);
    PickRoom(firstRound());
    Say(introduction(1));
    co_await seconds(1.5);
    co_await ShowAPush();
    co_await at(explanation);
  }

  // So that nobody tries to pull: a bear pushes one box a step, and all is as before.
  Routine ShowAPush() {
    for (const Piece& box : boxes) {
      for (const Cell way : Cell::ways) {
        const Cell before = box.cell - way, behind = box.cell + way;
        if (IsSolid(before) || IsSolid(behind) || BoxAt(before) || BoxAt(behind)) continue;
        co_await Demonstrate(box.node, grid.PlaceOf(before), way);
        co_return;
      }
    }
  }
  Routine Demonstrate(Ref<Node> box, Vec from, Cell way) {
    const Ref<Node> shown = room->add("shown");
    const Ref<Node> pushed = parts->child("Box").clone(shown), pusher = parts->child("XiaoXing").clone(shown);
    const Vec start = box->position, step = start - from;
    pushed->position = start;
    pusher->position = from;
    Face(pusher->child("body"), way, true);
    box->alpha = 0;
    co_await seconds(0.8);
    Say("T22L2Tui");
    tween(pusher, stepTime).moveTo(start).ease(Ease::Linear);
    co_await tween(pushed, stepTime).moveTo(start + step).ease(Ease::Linear);
    co_await seconds(1.2);
    shown->destroy();
    box->alpha = 1;
  }

  Routine StartGame(int round) override {
    if (round != firstRound()) {
      const Ref<Node> before = room;
      PickRoom(round);
      room->position.y = -screenHeight / rooms->scale.y;
      tween(room, 1).yTo(0);
      co_await tween(before, 1).yTo(-room->position.y);
      before->destroy();
    }
    co_await OnStartGame();
  }

  void PickRoom(int tier) {
    currentIndex = size_t(Random::between(3 * tier - 3, 3 * tier - 1));
    BuildRoom();
  }

  char CodeAt(Cell cell) const {
    return grid.Holds(cell) ? Maps[currentIndex][size_t(cell.row)][size_t(cell.column)] : char(MapWall);
  }
  bool IsSolid(Cell cell) const { return CodeAt(cell) == MapWall || CodeAt(cell) == MapDoor; }

  Node& Clone(const char* part, Cell cell) {
    Node& made = parts->child(part).clone(room);
    made.position = grid.PlaceOf(cell);
    return made;
  }

  void BuildRoom() {
    const std::vector<std::string>& rows = Maps[currentIndex];
    grid = {int(rows.front().size()), int(rows.size()), MapSize};
    room = rooms->add("room");
    boxes.clear();
    doors.clear();
    spots.clear();
    paths.clear();
    Cell entry;
    for (const Cell cell : grid.Cells())
      if (CodeAt(cell) == MapXiaoXing) entry = cell;
    std::set<Cell> inside;
    LayFloor(entry, inside);
    for (const Cell cell : grid.Cells()) {
      if (CodeAt(cell) == MapTargetPoint) spots.push_back(Clone("TargetBox", cell));
      if (CodeAt(cell) == MapWall) Clone("Wall", cell);
      if (CodeAt(cell) == MapDoor) doors.push_back(Clone("Door", cell));
    }
    for (const Cell cell : grid.Cells())
      if (CodeAt(cell) == MapBox) boxes.push_back({Clone("Box", cell), cell});
    FindHopefulCells();
    bear = {Clone("XiaoXing", entry), entry};
    bear.node->setActive(false);
    Pose(Cell::down, false);
  }

  // Wherever the bear can come: the same code stands for floor and for outside.
  void LayFloor(Cell cell, std::set<Cell>& laid) {
    if (IsSolid(cell) || !laid.insert(cell).second) return;
    Clone("Floor", cell);
    for (const Cell way : Cell::ways) LayFloor(cell + way, laid);
  }

  // Backwards from the stars: whoever pushes needs a place behind the box.
  void FindHopefulCells() {
    std::vector<Cell> reached;
    for (const Cell cell : grid.Cells())
      if (CodeAt(cell) == MapTargetPoint) reached.push_back(cell);
    for (size_t i = 0; i < reached.size(); ++i)
      for (const Cell way : Cell::ways)
        if (const Cell from = reached[i] - way; !IsSolid(from) && !IsSolid(from - way) && !isAmong(reached, from))
          reached.push_back(from);
    hopeful = {reached.begin(), reached.end()};
  }

  void AskTask() {
    isToldToGoBack = false;
    Ask("按箭头，把箱子推到星星上！", introduction(2));
  }

  Routine OnStartGame() {
    pad->SetActive(true);
    AskTask();
    co_await Kai(doors.front());
    bear.node->setActive(true);
    co_await seconds(1.3);
    for (const Ref<Node>& spot : spots) tween(spot, 0.25).scaleTo(1.3f).yoyo(4);
  }

  // Until it is open; it closes by itself.
  Tween Kai(Ref<Node> door) {
    constexpr double swing = 0.5, staysOpen = 2;  // seconds
    const Ref<Node> leaf = door->child("leaf");
    tween(leaf, swing).delay(staysOpen).scaleTo(1);
    return tween(leaf, swing).scaleTo({0.1f, 1, 1}).then([this] { Say("T22L2KaiMen"); });
  }

  Routine Celebrate() {
    CloseCtrl();
    Kai(doors.back());
    bear.node->anim().play("right");
    Verdict(true);
    dui->scale = Vec{1, 1, 1} * 0.5f;
    dui->position = {-470, 90};  // beside the room, whose boxes are what was judged
    co_await seconds(1.8);
    Decide(true);
  }
  Routine ShowOutcome(bool) override {
    if (!IsPk() && currentRound == lastRound()) co_await seconds(2);
  }

  // ---- steps ----

  void GameUpdate() override {
    if (celebration.running()) return;
    if (UIPop->active() && InputMgr::GetKeyDown(KeyCodeInput::Esc)) ChooseFromMenu({});
    if (steering->Fired()) DelayPopup();
    const Cell way = steering->Pressed() == Cell() ? steering->Held() : steering->Pressed();
    if (bear.slide.running()) return;
    if (isAmong(Cell::ways, way)) Move(way);
    else bear.node->child("body").anim().reset();
  }

  Piece* BoxAt(Cell cell) {
    const auto found = std::ranges::find(boxes, cell, &Piece::cell);
    return found == boxes.end() ? nullptr : &*found;
  }

  // A push moves the box alone; the bear follows with the next step.
  void Move(Cell way) {
    const Cell next = bear.cell + way;
    Piece* box = BoxAt(next);
    if (way != lastDir || !pushes) {
      if (box) Say("T22L2Tui");
      Pose(way, box != nullptr);
    }
    Anim& body = bear.node->child("body").anim();
    if (body.current() != "zou") body.play("zou", Loop);
    if (box && !IsSolid(next + way) && !BoxAt(next + way)) Push(*box, next + way);
    if (box || IsSolid(next)) return;
    MarkStep();
    Slide(bear, next);
  }

  void Pose(Cell way, bool isPushing) {
    lastDir = way;
    pushes = isPushing;
    Face(bear.node->child("body"), way, isPushing);
  }
  static void Face(Node& body, Cell way, bool isPushing) {
    const std::string side = way == Cell::up ? "bei_" : way == Cell::down ? "zheng_" : "ce_";
    body.showOnly(side + (isPushing ? "tui" : "zou"));
    if (way.column != 0) body.scale.x = float(way.column);
  }

  Tween Slide(Piece& piece, Cell to) {
    piece.from = std::exchange(piece.cell, to);
    piece.slide = tween(piece.node, stepTime).moveTo(grid.PlaceOf(to)).ease(Ease::Linear);
    return piece.slide;
  }

  bool IsOnSpot(const Piece& box) const { return CodeAt(box.cell) == MapTargetPoint; }
  void Shine(const Piece& box) { box.node->child("zhengque").setActive(IsOnSpot(box)); }

  void Push(Piece& box, Cell to) {
    if (CodeAt(to) != MapTargetPoint) box.node->child("zhengque").setActive(false);
    Slide(box, to).then([this, index = size_t(&box - boxes.data())] {
      Shine(boxes[index]);
      if (std::ranges::all_of(boxes, [this](const Piece& one) { return IsOnSpot(one); })) celebration = Celebrate();
      else if (IsLost()) TellOfTheWayBack();
    });
  }

  // No push will ever bring this box to a star: it lies in a corner, along a wall, or in a square of others.
  bool IsStuck(const Piece& box) {
    const auto isFull = [this](Cell cell) { return IsSolid(cell) || BoxAt(cell); };
    if (IsOnSpot(box)) return false;
    for (const int column : {-1, 1})
      for (const int row : {-1, 1})
        if (isFull(box.cell + Cell{column, 0}) && isFull(box.cell + Cell{0, row}) &&
            isFull(box.cell + Cell{column, row}))
          return true;
    return !hopeful.contains(box.cell);
  }
  bool IsLost() {
    return std::ranges::any_of(boxes, [this](const Piece& box) { return IsStuck(box); });
  }
  void TellOfTheWayBack() {
    const std::string byRemote = "走不通啦，按确定键退一步！";
    const std::string words = ByRemote() ? byRemote : "走不通啦，退一步！",
                      clip = ByRemote() ? byRemote : "SoundDeadEnd";
    isToldToGoBack = true;
    Ask(words, clip);  // so that this is what is said again
    TellDeadEnd(node("Return"), words, clip);
  }

  // The hand presses keys that lead somewhere, and push nothing; or, where all is stuck, the one that leads back.
  void AimHand() override {
    presses.clear();
    if (isToldToGoBack) return presses.push_back("Return");
    for (const auto& [key, way] :
         {std::pair("Up", Cell::up), {"Down", Cell::down}, {"Left", Cell::left}, {"Right", Cell::right}})
      if (!IsSolid(bear.cell + way) && !BoxAt(bear.cell + way) && presses.size() < 2) presses.emplace_back(key);
  }

  // ---- back and anew ----

  void MarkStep() {
    std::vector<Cell>& cells = paths.emplace_back();
    for (const Piece& box : boxes) cells.push_back(box.settled());
    cells.push_back(bear.cell);
    if (paths.size() > stepsRemembered) paths.pop_front();
  }

  void SetPosition(Piece& piece, Cell cell) {
    piece.slide.stop();
    piece.cell = cell;
    piece.node->position = grid.PlaceOf(cell);
  }

  void OnReturnPreviousStep() {
    if (!IsControl() || paths.empty()) return;
    Acted();
    for (size_t i = 0; i < boxes.size(); ++i) {
      SetPosition(boxes[i], paths.back()[i]);
      Shine(boxes[i]);
    }
    SetPosition(bear, paths.back().back());
    Pose(Cell::down, false);
    paths.pop_back();
    if (IsLost()) TellOfTheWayBack();
    else if (isToldToGoBack) AskTask();
  }

  void OnResetGame() {
    if (IsControl() || celebration.running()) Rebuild();
  }
  Routine Rebuild() {
    CloseCtrl();
    celebration.stop();
    dui->setActive(false);
    Tween::stopAll(*room);
    room->destroy();
    BuildRoom();
    co_await seconds(0.3);
    co_await OnStartGame();
    OpenCtrl();
  }

  // ---- the same two for the remote, behind its OK key ----

  Routine DelayPopup() {
    CloseCtrl();
    co_await seconds(0.1);
    while (std::ranges::any_of(boxes, [](const Piece& box) { return box.slide.running(); })) co_await nextFrame();
    if (!IsPlaying() || celebration.running()) co_return;  // the last box has just arrived
    EnableQuitGame(false);                                 // the back key closes the menu
    UIPop->interactable = true;
    UIPop->setActive(true);
    Input::focus = ButtonPreStep;
  }

  Routine ChooseFromMenu(Handler<> action) {
    if (!std::exchange(UIPop->interactable, false)) co_return;
    co_await seconds(0.1);
    UIPop->setActive(false);
    EnableQuitGame(true);
    if (!IsPlaying()) co_return;
    OpenCtrl();
    action();
  }
};
COMPONENT(GamePrimaryT22L2)

}  // namespace app
