// Three in a line against the dragon: the child swaps neighbours, lines vanish and the torches on top sink. Each torch
// that passes the fire line lights a rocket; all must have flown before the steps are used up.
#include <map>

#include "app/games/common/Battle.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/Staging.h"
#include "app/games/units31-36/HollowOutMask.h"
#include "app/games/units31-36/TorchBoard.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

COMPONENT(HollowOutMask)

class T35L5Btn : public Component {
 public:
  static constexpr float width = 75, height = 60;
  // HeightOf counts from the bottom, as y does: column 1 at height 2 lies at {75, 120} within the
  // parent.
  static Vec PlaceOf(Cell cell) { return {float(cell.column) * width, float(TorchBoard::HeightOf(cell)) * height}; }

  void StartMove(Cell to, double time) { tween(node(), time).moveTo(PlaceOf(to)); }
  // The pulse runs without end, so it is stopped before another tween takes over the scale.
  // Starting from exactly 1 keeps it swinging between 1 and 1.2 even when the button was still
  // shrinking.
  void NormalBtnSelctEffect(bool isSelect) {
    tweener.stop();
    if (isSelect) node().scale = {1, 1, 1};
    tweener = isSelect ? tween(node(), 0.5).scaleTo(1.2f).yoyo(-1) : tween(node(), 0.3).scaleTo(1);
  }
  void BtnSelect() { node("SelectImg").setActive(LessonGame::ByRemote()); }
  void BtnDeselect() { node("SelectImg").setActive(false); }

 private:
  Tween tweener;
};

// Deals a board in RefreshGame and then waits in Act while the cursor's callbacks bring in swaps.
// Both BtnEndDrag and TVInput lead to ExchangeBtn, whose PlayTurn closes the control, clears
// lines, fires torches and either ends the board or opens the control again. The board says what
// lies in a cell and btnMap holds the button shown there, so a step that changes one must change
// the other too.
struct GamePrimaryT35L5 : ZupGameBasePanel {
  std::vector<Ref<Node>> templates, huoJianList;
  Ref<Node> huoba, parent, tiban, huojian, long_spine, fengexian_spine, stepText;
  Ref<HollowOutMask> mask;
  Ref<GridCursor> cursorBoard;
  FIELDS(ZupGameBasePanel, templates, huoJianList, huoba, parent, tiban, huojian, long_spine, fengexian_spine, stepText,
         mask, cursorBoard)

  struct Level {
    int rows, huoBaCount, stepCount;
  };
  static constexpr Level levels[] = {{4, 1, 5}, {5, 2, 7}, {6, 3, 7}, {7, 3, 7}};  // the guide, then the three
  const Cell oddCell = TorchBoard::CellOf(0, 2);                                   // of the guide

  TorchBoard board;
  std::map<Cell, Ref<T35L5Btn>> btnMap;
  Ref<T35L5Btn> curSelectGo, pulsing;  // picked with OK; under the remote's ring
  int stepsLeft = 0, torchesLeft = 0;
  int guideStep = -1;  // of the remote's guide: 0 pick, 1 push, 2 done
  bool isFirst = true;

  GamePrimaryT35L5() {
    pace.next = pace.again = 3.3;
    tipMaxTime = HUGE_VAL;
    showsHow = false;  // the guide does
  }

  bool IsGuide() const { return gameIndex < 0; }
  // Shifted by one, for the guide has index -1 and takes the first entry; index 2 takes the last.
  const Level& level() const { return levels[gameIndex + 1]; }

  Routine GameStart() override {
    if (!IsPk()) gameIndex = -1;
    cursorBoard->node().scale.y = T35L5Btn::height / T35L5Btn::width;
    // With the remote the guide opens a single cell. By finger its other colours stay open too,
    // and BtnEndDrag refuses the swaps that are not taught.
    cursorBoard->isOpen = [this](Cell cell) {
      return IsGuide() && ByRemote() ? cell == oddCell : board.IsColour(cell);
    };
    cursorBoard->pressed = {this, &GamePrimaryT35L5::BtnClick};
    cursorBoard->swiped = {this, &GamePrimaryT35L5::BtnEndDrag};
    cursorBoard->takesWay = [this](Cell way) { return TVInput(way); };
    co_return;
  }

  // ---- a board ----

  Routine RefreshGame() override {
    if (!std::exchange(isFirst, false)) Wipe();
    ClearStage();
    co_await seconds(1);
    Say("T35L5PanelEnter");
    tween(tiban, 0.8).xTo(-300);
    co_await seconds(1);
    Say("T35L5LongDead");
    tween(huojian, 0.6).yTo(-220);
    co_await tween(long_spine, 0.6).yTo(-275);
    CreateCells();
    co_await tween(parent, 1).yTo(-271);
    cursorBoard->Set(TorchBoard::columns, TorchBoard::rows);
    cursorBoard->MoveTo(IsGuide() ? oddCell : TorchBoard::CellOf(0, 0));
    if (IsGuide()) ShowGuide();
    else AskForTorches();
    co_await Act();
  }

  void AskForTorches() {
    Ask("三个连一线，让火把落到红线下！", introduction(1));
    after(2, [this] { fengexian_spine->anim().play("flare"); });  // as it is named
  }

  void ClearStage() {
    parent->destroyChildren();
    btnMap.clear();
    mask->node().setActive(false);
    torchesLeft = level().huoBaCount;
    SetStepsLeft(level().stepCount);
    for (size_t i = 0; i < huoJianList.size(); ++i) {
      // One torch shows just the rocket at index 1, two show the others and three show them all.
      // JudgeFire needs an active rocket for each torch that it fires.
      huoJianList[i]->setActive(i == 1 ? torchesLeft != 2 : torchesLeft > 1);
      huoJianList[i]->anim().reset();
      huoJianList[i]->anim().play("still");
    }
    // The entrance in RefreshGame moves these in from here, so they must be put back before it
    // starts.
    parent->position = {-185, 420};
    huojian->position = {294, -500};
    tiban->position = {-1260, 0};
    long_spine->position = {256, 400};
    long_spine->anim().reset();
    Battle::idle(*long_spine);
  }

  void CreateCells() {
    board = IsGuide() ? TorchBoard::Guide()
                      : TorchBoard::CreateBtnTypeMap(level().rows, int(templates.size()), level().huoBaCount);
    for (const Cell cell : board.grid.Cells()) {
      if (board.At(cell) == TorchBoard::empty) continue;
      // A colour's number is its index in templates; what is neither empty nor a colour is a
      // torch.
      const Node& kind = board.IsColour(cell) ? *templates[size_t(board.At(cell))] : *huoba;
      btnMap[cell] = Staging::spawn(kind, *parent, T35L5Btn::PlaceOf(cell)).add<T35L5Btn>();
    }
  }

  void SetStepsLeft(int steps) {
    stepsLeft = steps;
    setText(*stepText, steps);
  }

  // ---- the guide ----

  void ShowGuide() {
    mask->node().setActive(true);
    mask->SetTarget(btnMap.at(TorchBoard::CellOf(0, 0))->node());
    mask->node("hand").setActive(!ByRemote());
    Ask("把蓝色的往上换，三个连一线！", introduction(4));
    guideStep = -1;
    // A child who presses OK within these five seconds is already at step 1, and the late first
    // prompt must not take it back.
    after(5, [this] {
      if (ByRemote() && guideStep < 0) GuideStep(0);
    });
  }
  void GuideStep(int step) {
    guideStep = step;
    if (step == 0) Ask("按确定键，选中蓝色的！", introduction(2));
    if (step == 1) Ask("再按向上键，把它换上去！", introduction(5));
  }

  // ---- input ----

  void BtnClick(Cell cell) {
    // Asked before Unpick clears it: a second press on the picked cell just puts it down.
    const bool wasPicked = curSelectGo == btnMap.at(cell);
    if (IsGuide() && ByRemote() && guideStep < 1) GuideStep(1);
    Unpick();
    if (wasPicked) return;
    curSelectGo = btnMap.at(cell);
    curSelectGo->BtnSelect();
  }
  void Unpick() {
    if (curSelectGo) curSelectGo->BtnDeselect();
    curSelectGo = {};
  }

  bool TVInput(Cell way) {  // true: the key was the picked cell's
    if (!curSelectGo) return false;
    if (IsGuide() && way != Cell::up) return true;
    const Cell from = cursorBoard->cell();
    if (ExchangeBtn(from, from + way)) cursorBoard->MoveTo(from + way);
    return true;
  }

  void BtnEndDrag(Cell from, Cell way) {
    constexpr float shortest = 30;
    const Vec drag = Input::pointer().place - Input::pointer().began;
    // The longer side of the drag must exceed 30, and an exact diagonal has no direction: {40, 10}
    // counts, {20, 25} and {40, 40} do not.
    if (std::max(std::abs(drag.x), std::abs(drag.y)) <= shortest || std::abs(drag.x) == std::abs(drag.y)) return;
    const bool isTaught = (from == oddCell && way == Cell::up) || (from + way == oddCell && way == Cell::down);
    if (!IsGuide() || isTaught) ExchangeBtn(from, from + way);
  }

  void GameUpdate() override {
    const auto under = btnMap.find(cursorBoard->cell());
    const bool shows = ByRemote() && IsControl() && under != btnMap.end();
    const Ref<T35L5Btn> focused = shows ? under->second : Ref<T35L5Btn>();
    // The pulse is touched just when the focus changes; otherwise it would start anew with every
    // update. While the control is closed nothing is focused, so the pulse rests during a turn.
    if (focused == pulsing) return;
    if (pulsing) pulsing->NormalBtnSelctEffect(false);
    if (focused) focused->NormalBtnSelctEffect(true);
    pulsing = focused;
  }

  // ---- a turn ----

  // A swap costs a step and stays, whether or not it makes a line.
  bool ExchangeBtn(Cell one, Cell other) {
    Unpick();
    if (!board.IsColour(other)) return false;
    Say("T35L5Exchange");
    std::swap(board[one], board[other]);
    std::swap(btnMap[one], btnMap[other]);
    btnMap[one]->StartMove(one, 0.3);
    btnMap[other]->StartMove(other, 0.3);
    SetStepsLeft(stepsLeft - 1);
    // Not awaited: the turn plays on by itself while the caller learns at once that the swap was
    // made.
    PlayTurn();
    return true;
  }

  // Falling and closing up can form new lines, so the lines are looked for afresh until there are
  // none. A swap without a line skips the loop and merely costs its step. The torches are judged
  // before the steps: the last step still wins if it lights the last rocket.
  Routine PlayTurn() {
    CloseCtrl();
    while (!board.Lines().empty()) {
      co_await XiaoChu(board.Lines());
      co_await JudgeFire();
      if (torchesLeft == 0) break;
      if (Follow(board.CloseColumns())) co_await seconds(0.4);
    }
    if (torchesLeft == 0) DragonFalls();
    else if (stepsLeft == 0) DragonAttacks();
    else NextTurn();
  }
  void NextTurn() {
    if (!board.IsColour(cursorBoard->cell())) cursorBoard->Set(TorchBoard::columns, TorchBoard::rows);
    OpenCtrl();
  }

  Routine XiaoChu(std::vector<Cell> cells) {
    // Lets the swap's 0.3 seconds run out before the buttons shatter.
    co_await seconds(0.5);
    for (const Cell cell : cells) {
      // Taking the button out of btnMap frees the cell for what falls into it, while the node
      // lives on for its 0.6 seconds of shattering. The cells must be distinct, since a second
      // extract of one would find nothing.
      const Ref<Node> shattered = btnMap.extract(cell).mapped()->node();
      shattered->anim().play("sui");
      after(0.6, [shattered] { shattered->destroy(); });
    }
    Say("T35L5Remove");
    board.Remove(cells);
    if (IsGuide()) EndQuestion();
    guideStep = 2;
    mask->node().setActive(false);
    co_await seconds(0.5);
    Follow(board.Fall());
    // Outlasts the 0.4 seconds of the fall, so the torches have landed before JudgeFire.
    co_await seconds(0.45);
  }

  bool Follow(const std::vector<ColorBoard::Move>& moves) {  // false: nothing has moved
    for (const auto& [from, to] : moves) {
      const Ref<T35L5Btn> cell = btnMap.extract(from).mapped();
      cell->StartMove(to, 0.4);
      // Overwrites what the map has there, so the moves must come in an order that empties a
      // target before it is filled.
      btnMap[to] = cell;
    }
    return !moves.empty();
  }

  Routine JudgeFire() {
    for (const Cell cell : board.Firing()) {
      board.Remove({cell});
      --torchesLeft;
      // Launch is awaited and hides its rocket at the end, so the next torch takes the next rocket
      // that is still active.
      co_await Launch(btnMap.extract(cell).mapped()->node(),
                      *std::ranges::find_if(huoJianList, [](Ref<Node> rocket) { return rocket->active(); }));
    }
  }
  Routine Launch(Ref<Node> torch, Ref<Node> rocket) {
    Say("T35L5HuoBaFei");
    co_await tween(torch, 0.5).worldTo(rocket->child("fuse").worldPosition());
    torch->destroy();
    Say("T35L5RocketFire");
    rocket->anim().play("dianhuo");
    co_await seconds(1);
    Say("T35L5RocketLaunch");
    rocket->anim().play("fashe");
    co_await seconds(0.6);
    Say("T35L5LongBeAttack");
    long_spine->anim().playThenLoop("beigongji", "daiji");
    rocket->setActive(false);
    Staging::restart(long_spine->child("beigongji_texiao"));
  }

  Routine DragonFalls() {
    long_spine->anim().play("siwang");
    Say("T35L5LongDead");
    co_await seconds(0.5);
    chosen = huojian;  // where the mark stands
    Correct();
  }
  Routine DragonAttacks() {
    long_spine->anim().playThenLoop("gongji", "daiji");
    Staging::restart(long_spine->child("gongji_texiao"));
    Say("T35L5LongAttack");
    co_await seconds(1);
    chosen = huojian;
    Error();
  }
};
COMPONENT(GamePrimaryT35L5)

}  // namespace app
