// Small eagles sit on a board of four by four. The child turns five pieces and lays them so that the board is full and
// each of their stars lies on an eagle. There is one way only, and a clock.
#include "app/core/SoundMgr.h"
#include "app/games/common/Countdown.h"
#include "app/games/units37-42/Effects.h"
#include "app/games/units37-42/LayerPuzzle.h"
#include "app/games/units37-42/PieceCarrier.h"

namespace app {

// The carrier reports taps, moves and drops through the callbacks set in GameStart, while
// SetLevelData waits in Act. Laying a piece marks its cells as taken; a full board, a board where
// nothing more fits or the end of the clock passes the outcome to Decide. The fight and the answer
// then follow from isPass.
struct GamePrimaryT40L5 : LayerPuzzle {
  Ref<PieceCarrier> dragPanel;
  Ref<Countdown> gameTime;
  Ref<Node> map, panel, dragEndPanel, rack, btns, players, eagle, txs, ying_attack;
  FIELDS(LayerPuzzle, dragPanel, gameTime, map, panel, dragEndPanel, rack, btns, players, eagle, txs, ying_attack)

  struct Lie {  // of a piece: the middle of the box around it, and its turn against the clock
    float x, y;
    int rot;
  };
  // The value of twoCells is an index into shapes: the tray's only piece of two cells, on which
  // the guide teaches turning.
  static constexpr size_t pieces = 5, twoCells = 3;  // the sixth lies on the board from the start
  static constexpr struct {
    int levelMaxTime;
    Lie lies[pieces + 1];
  } layers[] = {
      {90, {{-140, 140, 0}, {0, 0, 0}, {140, -140, 0}, {0, 210, 0}, {-140, -140, 0}, {210, 140, 90}}},
      {90, {{140, 140, 90}, {0, 140, 180}, {-140, -140, 270}, {-210, 140, 270}, {140, -140, 90}, {0, -70, 0}}},
      {90, {{-140, -140, 0}, {140, 140, 0}, {-140, 140, 270}, {0, 210, 0}, {0, -140, 180}, {210, -140, 90}}},
      {120, {{0, 140, 180}, {140, -140, 0}, {-140, 140, 270}, {0, -70, 0}, {-140, -140, 0}, {210, 140, 90}}},
      {120, {{0, 140, 90}, {-140, 140, 180}, {-140, -140, 270}, {210, 140, 270}, {0, -140, 180}, {210, -140, 90}}},
      {120, {{140, 0, 90}, {-140, 140, 180}, {-140, 0, 0}, {-140, -210, 0}, {140, 140, 270}, {140, -210, 0}}},
      {180, {{140, -140, 90}, {0, 140, 90}, {-140, 140, 270}, {210, 140, 270}, {-140, -140, 0}, {0, -70, 0}}},
      {180, {{0, -140, 270}, {140, 140, 90}, {140, -140, 0}, {-210, -140, 90}, {-140, 140, 270}, {0, 70, 0}}},
      {180, {{140, 0, 0}, {140, 140, 90}, {-140, 0, 270}, {140, -210, 180}, {-140, 140, 180}, {-140, -210, 0}}},
      {180, {{0, -140, 270}, {140, 140, 0}, {140, -140, 0}, {-210, -140, 90}, {-140, 140, 0}, {0, 210, 0}}}};
  // A slash parts the rows and a # is a cell. The index is the piece, as in lies. Together they
  // have 3 + 3 + 3 + 2 + 3 + 2 = 16 cells, just enough for the board.
  static constexpr const char* shapes[] = {"#./##", ".#/##", ".#/##", "##", "#./##", "##"};
  static constexpr Grid grid = {4, 4, 140};
  // Half a cell: how far a dropped piece may be from its snapped place.
  static constexpr float snapReach = 70;

  Nodes tray, panelItem;   // the buttons; the pieces as they should lie, of which only the eagles are seen
  // Kept from 0 to 270 in steps of 90, so that they can be compared with Lie::rot.
  int turns[pieces] = {};  // degrees, of the pieces in the tray
  size_t curShowBtnCount = 0, guideIndex = 0;
  bool allLieRight = true, isClickBtn = false;
  std::vector<std::pair<Ref<Node>, Vec>> homes;  // of all that moves in a fight

  GamePrimaryT40L5() {
    isCanBreakGuide = false;
    slowestTempo = 0.5;
    pace.lose = 2;
    ConstReplayQuestionTime = 30;
  }

  // The node of a cell is also the record of its state: active means taken. The cell must lie on
  // the grid, which Free checks first.
  Node& CellOf(Cell cell) const { return *map->nth(cell.row).children()[size_t(cell.column)]; }
  Footprint::Test Free() const {
    return [this](Cell cell) { return grid.Holds(cell) && !CellOf(cell).active(); };
  }
  void Occupy(const Footprint& place) {
    for (const Cell cell : place.cells) CellOf(cell).setActive(true);
  }
  // The buttons are named from "1" on, so "4" is piece 3.
  static size_t IndexOf(Ref<Node> button) { return std::stoul(button->name()) - 1; }
  const Lie& LieOf(size_t piece) const { return layers[gameIndex].lies[piece]; }
  static Footprint ShapeOf(size_t piece, int degrees) { return Footprint::Of(shapes[piece]).Turned(degrees); }

  Routine GameStart() override {
    tray = childrenOf(*btns);
    panelItem = childrenOf(*panel);
    for (const Ref<Node>& button : tray) dragPanel->Offer(button);
    // The places are noted before any fight has moved something; ResetGame puts everything back
    // there, even after a fight that was cut short.
    for (const Ref<Node>& group : {players, txs})
      for (Node* part : group->children()) homes.emplace_back(part, part->position);
    dragPanel->grid = grid;
    dragPanel->tapped = {this, &GamePrimaryT40L5::OnClickBtn};
    dragPanel->take = [this](Ref<Node> button) { return BeginDraging(IndexOf(button)); };
    dragPanel->taken = {this, &GamePrimaryT40L5::OnTaken};
    dragPanel->moved = {this, &GamePrimaryT40L5::IsValidMapPosition};
    dragPanel->bumped = [] { SoundMgr::Instance()->PlayEffectSelect(); };
    dragPanel->put = {this, &GamePrimaryT40L5::OnPut};
    dragPanel->returned = {this, &GamePrimaryT40L5::GuideToPiece};
    stroke = {{-430, 170}, {-330, 115}};
    return LayerPuzzle::GameStart();
  }

  Routine SetLevelData() override {
    ResetGame();
    CreateLevel();
    // The last of the six items appears after 0.4 * 6 = 2.4 seconds. The remote's turn comes after
    // that, while a finger may start when only the first ones are seen.
    co_await seconds(ByRemote() ? 2.9 : 1);
    if (IsGuided()) co_await GuiAction();
    co_await Act();
    PassGuide();
    chosen = map;  // the mark stands beside it
    if (isPass) co_await FriendsAttack();
    else co_await EagleAttacks();
    Answer(isPass);
  }

  // ---- a layer ----

  void ResetGame() {
    HideCarrying();
    dragEndPanel->destroyChildren();
    dragEndPanel->alpha = 1;
    curShowBtnCount = guideIndex = 0;
    allLieRight = true;
    isClickBtn = false;
    for (const auto& [part, place] : homes) part->position = place;
    txs->hideChildren();
    for (Node* player : players->children()) {
      player->child("ying_attack_TX").setActive(false);
      player->anim().play("idle", Loop);
    }
    for (const Ref<Node>& button : tray) button->setActive(true);
    rack->setActive(true);
    TurnAllBack();
  }
  void TurnAllBack() {
    for (size_t piece = 0; piece < pieces; ++piece) SetTurn(piece, 0);
  }
  // Sets the number used for judging together with the picture the child sees; the two must not
  // drift apart.
  void SetTurn(size_t piece, int degrees) {
    turns[piece] = degrees;
    tray[piece]->child("content").rotation.z = float(degrees);
    tray[piece]->child("content").scale = {1, 1, 1};
  }

  void CreateLevel() {
    gameTime->node().setActive(!IsGuided());  // a hidden clock stands still
    // When the time is up the layer is lost, whatever lies on the board.
    gameTime->Start(layers[gameIndex].levelMaxTime, [this] { Decide(false); });
    Scream();
    // All cells are freed before the sixth piece takes its own further down.
    for (const Cell cell : grid.Cells()) CellOf(cell).setActive(false);
    for (size_t piece = 0; piece <= pieces; ++piece) {
      const Ref<Node> item = panelItem[piece];
      item->setActive(false);
      item->position = {LieOf(piece).x, LieOf(piece).y};
      item->rotation.z = float(LieOf(piece).rot);
      for (Node* figure : item->child("eagles").children()) figure->rotation.z = -item->rotation.z;  // upright
      after(0.4 * double(piece + 1), [item] { item->setActive(true); });
    }
    // A lie names the middle of the box, so the offset to that middle is taken off to find the
    // cell the footprint starts from. In the first layer the pair at 210, 140 with a turn of 90
    // takes the two cells at x = 210, y = 210 and y = 70.
    const Footprint given = ShapeOf(pieces, LieOf(pieces).rot);
    Occupy(given.At(grid.CellAt(panelItem[pieces]->position - given.Middle(grid.size))));
  }
  void Scream() {
    Say("T40L5Cry");
    eagle->anim().playThenLoop("attack", "idle");
  }

  // ---- turning and carrying ----

  void OnClickBtn(Ref<Node> button) {
    // A tap is dropped while the last one is still being shown, and during the guide unless it is
    // asking for a turn.
    if (isClickBtn || (IsGuided() && !GuideWaitsForATurn())) return;
    const size_t piece = IndexOf(button);
    Node& content = button->child("content");
    Acted();
    Say("T40L5Rotate");
    isClickBtn = true;
    // The new turn counts at once, though the picture needs 0.2 seconds to follow. After 270 comes
    // 0 and not 360, or LiesRight would not match it.
    turns[piece] = (turns[piece] + 90) % 360;
    Staging::pulse(*this, content).then([this] { isClickBtn = false; });
    tween(content, 0.2).turnBy({0, 0, 90}).ease(Ease::Linear);
    // The guide goes on only after the last turn it asked for, and once the picture has come to
    // rest.
    if (IsGuided() && !GuideWaitsForATurn()) after(0.27, {this, &GamePrimaryT40L5::GuideToPiece});
  }

  // During the guide an empty load is given for any piece but the next one, and for that one too
  // while it still has to be turned.
  PieceCarrier::Load BeginDraging(size_t piece) {
    if (IsGuided() && (piece != guideIndex || GuideWaitsForATurn())) return {};
    // A copy is carried and the button stays in the tray, so nothing has to be restored if the
    // piece goes back.
    Node& copy = tray[piece]->child("piece").clone(dragPanel->node());
    copy.scale = {1, 1, 1};
    copy.rotation.z = float(turns[piece]);
    copy.alpha = 0.8f;  // the eagles below it are still seen
    for (Node* star : copy.child("stars").children()) star->anim().play("moren");
    const Footprint shape = ShapeOf(piece, turns[piece]);
    return {copy, shape, shape.Middle(grid.size)};
  }

  // The places can be compared exactly because they are whole multiples of 70; another cell size
  // would need new lies. The turn counts as well: a pair turned by 180 covers the same cells as at
  // 0 but does not lie right.
  bool LiesRight() const {
    const size_t piece = IndexOf(dragPanel->source());
    return dragPanel->SnappedPlace() == Vec{LieOf(piece).x, LieOf(piece).y} && turns[piece] == LieOf(piece).rot;
  }

  void OnTaken() {
    HideCarrying();
    const Ref<Node> goal = panelItem[IndexOf(dragPanel->source())];
    if (!dragPanel->ByKeys()) return GuideShow(goal, "T40L5Guide6", Aside("拖拽到指定位置"));
    GuideShow(goal, "T40L5Guide4", Aside("点击 上、下，左、右 键移动到指定位置"));
    IsValidMapPosition();
  }

  // The piece warns while the remote holds it over another. The guide stops it where it belongs.
  void IsValidMapPosition() {
    // The mark is shown as soon as one cell under the piece is taken or off the board.
    dragPanel->copy().child("select").setActive(!dragPanel->Cells().LiesOn(Free()));
    dragPanel->isFixed = IsGuided() && LiesRight();
    if (dragPanel->isFixed) GuideShow(panelItem[guideIndex], "T40L5Guide5", Aside("点击 确定键 释放按钮"));
  }

  void OnPut() {
    const bool byKeys = dragPanel->ByKeys(), strays = IsGuided() && !LiesRight();
    // Comparing squares saves the root: a miss of 40 and 50 gives 4100, below 70 * 70 = 4900, and
    // snaps, while 50 and 50 gives 5000 and does not.
    const bool fits = squaredLength(dragPanel->Miss()) < snapReach * snapReach && dragPanel->Cells().LiesOn(Free());
    // In the guide a press of the key at the wrong place does nothing, and the piece stays in
    // hand.
    if (byKeys && strays) return;
    if (byKeys) SoundMgr::Instance()->PlayEffectSelect();
    // A dragged piece gets 0.4 seconds to slide into place before a full board is judged.
    if (fits && !strays) Place(byKeys ? 0 : 0.4);
    else if (byKeys) dragPanel->Discard();
    else dragPanel->SendBack(0.3f);
  }

  void Place(double untilJudged) {
    // The place, the verdict and the cells are all asked of the carrier, so this has to be done
    // before Release takes the copy from it.
    const Vec place = dragPanel->SnappedPlace();
    allLieRight = allLieRight && LiesRight();
    Occupy(dragPanel->Cells());
    // Hiding the button also marks the piece as used, which DragEndCanPlace relies on.
    dragPanel->source()->setActive(false);
    const Ref<Node> copy = dragPanel->Release();
    copy->moveTo(dragEndPanel);
    copy->alpha = 1;
    tween(copy, 0.2).moveTo(place).then([copy] {
      for (Node* star : copy->child("stars").children()) star->anim().play("baodian", Loop);
    });
    // The guide allows the pieces only in tray order, so the number laid is also the index of the
    // next.
    guideIndex = ++curShowBtnCount;
    rack->setActive(curShowBtnCount < pieces);
    if (curShowBtnCount == pieces) {
      // Stopped first, so that the clock cannot run out during the delay before the verdict.
      gameTime->Stop();
      after(untilJudged, [this] { Decide(allLieRight); });
    } else if (curShowBtnCount >= 3 && !DragEndCanPlace()) {
      // Lost at once, as the board can no longer be filled. A piece laid wrongly while another
      // still fits is not given away here; allLieRight keeps it for the end.
      Decide(false);
    } else {
      GuideToPiece();
    }
  }

  bool DragEndCanPlace() const {  // any piece that is left, in any turn
    // Asks only whether one more piece fits somewhere, not whether all that are left fit together.
    for (size_t piece = 0; piece < pieces; ++piece)
      for (const int degrees : {0, 90, 180, 270})
        if (tray[piece]->active() && !ShapeOf(piece, degrees).Places(grid, Free()).empty()) return true;
    return false;
  }

  // ---- the fight ----

  Routine FriendsAttack() {
    for (Node* player : players->children()) player->anim().play("attack");
    Say("T40L5Attack");
    eagle->anim().play("hit");
    co_await at(0.2);
    // The shots are not awaited, so both fly at the same time.
    for (const std::string name : {"xiaoxing_attack", "tangtang_attack"})
      Shoot(txs->child(name), txs->child(name + "_TX"));
    co_await at(0.5);
    const Ref<Node> second = players->children()[1];
    // The second friend jumps to the eagle for its blow and then returns to the place kept here.
    const Vec home = std::exchange(second->position, eagle->position);
    co_await second->anim().play("attack2");
    second->position = home;
    co_await at(1.4);
  }
  Routine Shoot(Ref<Node> shot, Ref<Node> hit) {
    shot->setActive(true);
    co_await tween(shot, 1).moveTo(eagle->position);
    shot->setActive(false);
    hit->setActive(true);
  }

  void ShowMissedEagles() {
    // An eagle is covered when the star of a laid piece lies within its figure, no matter which
    // piece that is.
    const auto isCovered = [this](const Node& figure) {
      for (Node* piece : dragEndPanel->children())
        for (Node* star : piece->child("stars").children())
          if (figure.contains(star->worldPosition())) return true;
      return false;
    };
    // The laid pieces turn pale so that the eagles under them can be seen.
    tween(dragEndPanel, 0.3).fadeTo(0.55f);
    for (const Ref<Node>& item : panelItem)
      for (Node* figure : item->child("eagles").children())
        if (!isCovered(*figure)) Staging::pulse(*this, figure, 0.25, 1.4f).yoyo(6);
  }
  Routine EagleAttacks() {
    Scream();
    ShowMissedEagles();
    ying_attack->setActive(true);
    tween(ying_attack, 0.2).yTo(players->nth(0).position.y).then([this] { ying_attack->setActive(false); });
    co_await seconds(0.22);
    const Nodes friends = childrenOf(*players);
    // Each friend is hit 0.1 seconds after the one before.
    for (const Ref<Node>& player : friends) {
      player->child("ying_attack_TX").setActive(true);
      player->anim().play("hit");
      co_await seconds(0.1);
    }
    co_await at(1);
    TurnAllBack();
  }

  // ---- the guide ----

  bool GuideWaitsForATurn() const { return guideIndex == twoCells && turns[twoCells] != 0; }

  Routine GuiAction() {
    // From 180 the pair needs two taps, by way of 270, to reach 0, where GuideWaitsForATurn lets
    // go. This suits a layer whose lie for the pair has no turn, as the first has.
    SetTurn(twoCells, 180);
    GuideShow(map, "T40L5Guide1", Aside("仔细观察图形的规律，然后找出合适的图片填充"));
    co_await Explain(4.5);
    GuideToPiece();
  }
  void GuideToPiece() {
    // Nothing is pointed out while a piece is in hand; the hints for carrying are shown then.
    if (!IsGuided() || dragPanel->source()) return;
    const Ref<Node> button = tray[guideIndex];
    // The way to the goal is shown only when the piece can be carried, not while it must still be
    // turned.
    if (!GuideWaitsForATurn()) ShowCarrying(button, panelItem[guideIndex]);
    if (GuideWaitsForATurn()) GuideBtn(button, "T40L5Guide8", WithHand(Aside("点击旋转图片")));
    else if (!ByRemote()) GuideBtn(button, "T40L5Guide7", Aside("拖拽选中图片"));
    else GuideBtn(button, "T40L5Guide2", Aside(guideIndex == twoCells ? "点击 右键 移动图形" : "点击 右键 移动"));
  }
};
COMPONENT(GamePrimaryT40L5)

}  // namespace app
