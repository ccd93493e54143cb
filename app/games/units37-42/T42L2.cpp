// A wall of four by four has a hole, and three blocks fill it exactly. They are never turned. When a block has no room
// left, the fox blows up the wall.
#include "app/core/SoundMgr.h"
#include "app/games/units37-42/Effects.h"
#include "app/games/units37-42/LayerPuzzle.h"
#include "app/games/units37-42/PieceCarrier.h"

namespace app {

// The map's nodes are the board itself: an active cell is filled, a hidden one is part of the
// hole. The PieceCarrier moves a copy of a block and calls back here, where Fill writes it into
// the map and JudgeBoard decides the layer. Dropping by finger and putting down by keys follow
// different rules.
struct GamePrimaryT42L2 : LayerPuzzle {
  std::string defaultTex;
  std::vector<std::string> btnMaxTex, norSelctTex, unSelectTex;  // two colours of cells; four outlines each
  Ref<PieceCarrier> panel;
  Ref<Node> map, btns, tray, moveItem, huliSpine, huli_skill_baodian, bursts;
  FIELDS(LayerPuzzle, defaultTex, btnMaxTex, norSelctTex, unSelectTex, panel, map, btns, tray, moveItem, huliSpine,
         huli_skill_baodian, bursts)

  enum Outline { Square, Two, Corner, Three };
  // Rows of the shape are parted by a slash, and # is a cell: "##/#." has two cells above one. y
  // is its height in the tray, and outlineTurn is in degrees.
  struct Block {
    const char* shape;
    float y;
    Outline outline;
    float outlineTurn;
  };
  // The # cells of hasFillMap are filled from the start. The three blocks must have as many cells
  // as are left free, or the wall cannot become full: the first layer has 7 filled and 3 + 3 + 3
  // for the other 9.
  static constexpr struct {
    const char* hasFillMap;
    Block blocks[3];
  } layers[] = {
      {"..##/..##/#.../##..", {{"##/#.", 151, Corner, 270}, {".#/##", -38, Corner, 90}, {"#./##", -227, Corner, 0}}},
      {"#.../##../##../##..", {{"##", 151, Two, 0}, {"###", -38, Three, 0}, {"##/##", -227, Square, 0}}},
      {".###/.#../...#/####", {{"##", 151, Two, 0}, {"#/#", -17, Two, 90}, {"###", -227, Three, 0}}},
      {"...#/...#/#.##/####", {{"#/#", 151, Two, 90}, {"##/.#", -38, Corner, 180}, {"#/#", -227, Two, 90}}},
      {"####/..##/..../#...", {{"##/#.", 151, Corner, 270}, {"#./##", -38, Corner, 0}, {"##/.#", -227, Corner, 180}}},
      {"##../#.../#..#/#...", {{"###", 151, Three, 0}, {"##/##", -14, Square, 0}, {"#./##", -227, Corner, 0}}},
      {"#..#/#..#/#..#/#.##", {{"##/.#", 151, Corner, 180}, {"##", -76, Two, 0}, {"#/#", -227, Two, 90}}},
      {"#.../#..#/#..#/####", {{"#/#/#", 146, Three, 90}, {"#/#", -114, Two, 90}, {"##", -294, Two, 0}}},
      {"####/...#/..../####", {{"##", 104, Two, 0}, {"#./##", -38, Corner, 0}, {"##", -227, Two, 0}}},
      {"#.##/..../##.#/#..#", {{".#/##", 125, Corner, 90}, {".#/##", -64, Corner, 90}, {"##", -253, Two, 0}}}};
  static constexpr Grid grid = {4, 4, 140}, trayGrid = {3, 3, 72};
  // Half a cell of the wall.
  static constexpr float snapReach = 70;

  Nodes blocks;
  size_t guideStep = 0;  // blocks placed

  GamePrimaryT42L2() { ConstReplayQuestionTime = 30; }

  static Node& CellOf(const Node& rows, Cell cell) { return *rows.nth(cell.row).children()[size_t(cell.column)]; }
  // Cells beyond the edge do not count as empty, so a block that sticks out does not fit. The edge
  // is tested first, because CellOf has no node for such a cell.
  bool IsEmpty(Cell cell) const { return grid.Holds(cell) && !CellOf(*map, cell).active(); }
  // The test looks at the map when it is called, so it also sees cells filled after it was made.
  Footprint::Test Empty() const {
    return [this](Cell cell) { return IsEmpty(cell); };
  }
  // The buttons are named by number from 1, so button "2" gets the second block of the layer.
  const Block& BlockOf(Ref<Node> button) const { return layers[gameIndex].blocks[std::stoi(button->name()) - 1]; }
  Footprint ShapeOf(Ref<Node> button) const { return Footprint::Of(BlockOf(button).shape); }
  const std::string& ColorOf(Ref<Node> button) const { return btnMaxTex[button == blocks[1] ? 0 : 1]; }

  Routine GameStart() override {
    blocks = childrenOf(*btns);
    for (const Ref<Node>& block : blocks) panel->Offer(block);
    panel->grid = grid;
    panel->take = [this](Ref<Node> block) { return BeginDraging(block); };
    panel->taken = {this, &GamePrimaryT42L2::OnTaken};
    panel->moved = {this, &GamePrimaryT42L2::IsValidMapPosition};
    panel->bumped = [this] { Say("EffectError2"); };
    // Keys and fingers share the carrier but not the rules for a block that does not fit.
    panel->put = [this] { panel->ByKeys() ? OnClickMapBtn() : OnEndDragBtn(); };
    panel->returned = {this, &GamePrimaryT42L2::GuideToBlock};
    stroke = {{-420, 80}, {-320, 50}};
    // Comes last, so that the carrier is wired before the base class starts the game.
    return LayerPuzzle::GameStart();
  }

  Routine SetLevelData() override {
    TimeLayer(true);
    CreateLevel();
    co_await seconds(2.1);
    if (IsGuided()) co_await Guide();
    co_await Act();
    TimeLayer(false);
    PassGuide();
    for (const Ref<Node>& block : blocks) block->child("select").setActive(false);
    chosen = map;  // the mark stands beside it
    if (isPass) huliSpine->anim().playThenLoop("hit", "idle");
    // After a loss the blocks left over and the fox are shown first, and the answer is given only
    // when the attack is over.
    if (!isPass) {
      ShowWhatHasNoRoom();
      co_await FoxAttacks();
    }
    Answer(isPass);
  }

  // ---- a layer ----

  void CreateLevel() {
    guideStep = 0;
    HideCarrying();
    tray->setActive(true);
    // Blocks put down by keys leave their copies standing in the panel, so they are cleared for
    // the new wall.
    panel->node().destroyChildren();
    bursts->destroyChildren();
    huliSpine->anim().play("idle", Loop);
    for (const Cell cell : grid.Cells()) {
      CellOf(*map, cell).setActive(false);
      // Fill has changed the pictures of the cells it covered.
      imageOf(CellOf(*map, cell)) = defaultTex;
    }
    double delay = 0;
    // The cells appear 0.2 seconds apart. The fullest wall has nine, the last of them at 1.6
    // seconds, before the first block comes at 2.
    for (const Cell cell : Footprint::Of(layers[gameIndex].hasFillMap).cells) {
      after(delay, [=, this] { CellOf(*map, cell).setActive(true); });
      delay += 0.2;
    }
    delay = 2;
    for (const Ref<Node>& block : blocks) {
      ShapeBlock(*block);
      after(delay, [=] { block->setActive(true); });
      delay += 0.15;
    }
  }

  // The table's place is the point between the first two rows and columns of its cells.
  void ShapeBlock(Node& button) {
    constexpr float trayX = -472, fingerWide = 96;
    const Footprint shape = ShapeOf(button);
    for (const Cell cell : trayGrid.Cells()) CellOf(button.child("banner"), cell).setActive(shape.Covers(cell));
    // The way from the table's place to the middle of the block: first to the centre of the first
    // cell, (-36, 36), then on to the middle of the shape. For "##" that is half a cell to the
    // right, which gives (0, 36).
    const Vec middle = Vec{-trayGrid.size / 2, trayGrid.size / 2} + shape.Middle(trayGrid.size);
    button.setActive(false);
    button.rotation = {};
    button.position = Vec{trayX, BlockOf(button).y} + middle;
    // The span counts steps between cells, so one is added: "###" spans 2 columns and is 3 * 72 =
    // 216 wide.
    button.size = Vec{float(shape.Span().column + 1), float(shape.Span().row + 1)} * trayGrid.size;
    button.reach = fingerWide;
    // Takes the shift of the button back, so the cells stay where the table was meant to be, while
    // the button turns about the block's middle.
    button.child("banner").position = middle * -1;
    ShapeOutline(button.child("select"), norSelctTex, BlockOf(button));
  }
  static void ShapeOutline(Node& select, const std::vector<std::string>& pictures, const Block& block) {
    imageOf(select) = pictures[block.outline];
    select.get<Picture>().nativeSize();
    select.rotation.z = block.outlineTurn;
    select.setActive(false);
  }

  // Only the remote needs an outline in the tray, on the block in focus or on the one being
  // carried.
  void GameUpdate() override {
    for (const Ref<Node>& block : blocks)
      block->child("select").setActive(ByRemote() && (Input::focus == block || panel->source() == block));
  }

  // ---- carrying ----

  PieceCarrier::Load BeginDraging(Ref<Node> block) {
    const Footprint shape = ShapeOf(block);
    Node& copy = moveItem->clone(panel->node());
    copy.setActive(true);
    for (const Cell cell : shape.cells) {
      // The map cell serves only as a pattern. It may be hidden or have another picture, so both
      // are set on the clone.
      Node& part = CellOf(*map, cell).clone(copy.child("banner"));
      // The parts lie around the middle of the shape: the two cells of "##" stand at -70 and 70.
      part.position = grid.PlaceOf(cell) - grid.PlaceOf({}) - shape.Middle(grid.size);
      part.setActive(true);
      imageOf(part) = ColorOf(block);
    }
    ShapeOutline(copy.child("select"), unSelectTex, BlockOf(block));
    return {copy, shape, shape.Middle(grid.size)};
  }

  void OnTaken() {
    HideCarrying();
    // The goals are named after the buttons: block "1" belongs on guideStep1.
    const Ref<Node> goal = node("guideStep" + panel->source()->name());
    if (!panel->ByKeys()) return GuideShow(goal, "T42L2Guide5", Aside("拖拽到指定位置"));
    GuideShow(goal, "T42L2Guide3", Aside("按方向键移动到指定位置"));
    // The block may already start over filled cells or over a free place, before any key has moved
    // it.
    IsValidMapPosition();
  }

  // An outline warns while the remote holds the block over a filled cell. The guide stops it at the first free place.
  void IsValidMapPosition() {
    const bool isFree = panel->Cells().LiesOn(Empty());
    panel->copy().child("select").setActive(!isFree);
    panel->isFixed = isFree && IsGuided();
    if (isFree)
      GuideShow(node("guideStep" + panel->source()->name()), "T42L2Guide4", Aside("点击确定键，填充空白区域"));
  }

  // Reads the cells and the source from the carrier, so it has to run before Release.
  void Fill(const std::string& image) {
    for (const Cell cell : panel->Cells().cells) {
      imageOf(CellOf(*map, cell)) = image;
      CellOf(*map, cell).setActive(true);
    }
    // Hiding the button is what marks the block as placed. BlocksLeft counts the buttons still
    // active, so the tray is judged after this.
    panel->source()->setActive(false);
    tray->setActive(BlocksLeft() > 0);
    ++guideStep;
  }

  bool IsValidMapPosDrag() const {
    // Both are needed: close enough to the grid, and free in all its cells. Off by (40, 50) is
    // accepted, as 4100 is below 4900, but (50, 50) gives 5000 and is not.
    return squaredLength(panel->Miss()) < snapReach * snapReach && panel->Cells().LiesOn(Empty());
  }
  void OnEndDragBtn() {
    // A drop that does not fit costs nothing, and the block goes back to the tray.
    if (!IsValidMapPosDrag()) return panel->SendBack(0.5f);
    Fill(ColorOf(panel->source()));
    panel->Release()->destroy();
    // By finger, a single block left without room already loses the layer.
    JudgeBoard(DeadBlocks() > 0);
  }

  // Here a block that fits nowhere is wrong only when it is put down as the last, or when the child could not go on.
  void OnClickMapBtn() {
    // Taken before Discard, because the last check below still needs the cells.
    const Footprint cells = panel->Cells();
    if (IsGuided() && !cells.LiesOn(Empty())) return;
    SoundMgr::Instance()->PlayEffectSelect();
    if (!cells.LiesOn(Empty())) {
      panel->Discard();
      // The discarded block is still in the tray and is counted. As the last one, it loses when it
      // lay partly over the hole; lying only over filled cells, it may be tried again.
      if (BlocksLeft() == 1 && JudegeLastError(cells)) Decide(false);
      return;
    }
    Fill("");  // the copy stays, and shows the block
    panel->Release();
    // By keys, the layer is lost early only when two or more blocks are left and none of them
    // fits. With one of two still fitting, play goes on.
    JudgeBoard(BlocksLeft() > 1 && DeadBlocks() == BlocksLeft());
  }

  // ---- judging ----

  long BlocksLeft() const {
    return std::ranges::count_if(blocks, [](Ref<Node> block) { return block->active(); });
  }
  // True when at least one cell of the block lay over the hole.
  bool JudegeLastError(const Footprint& cells) const { return std::ranges::any_of(cells.cells, Empty()); }
  bool JudgeResult() const { return std::ranges::none_of(grid.Cells(), Empty()); }
  // Tries the shape at each place of the wall, as it stands, since blocks are not turned.
  bool JudgePreError(Ref<Node> block) const { return ShapeOf(block).Places(grid, Empty()).empty(); }
  long DeadBlocks() const {
    return std::ranges::count_if(blocks, [this](Ref<Node> block) { return block->active() && JudgePreError(block); });
  }
  // A dead end is a loss and a full wall a win. In between the layer goes on, and a guided child
  // is shown the next block.
  void JudgeBoard(bool isDeadEnd) {
    if (isDeadEnd || JudgeResult()) Decide(!isDeadEnd);
    else GuideToBlock();
  }

  // Rocks all blocks still in the tray, including any that would still have room.
  void ShowWhatHasNoRoom() {
    for (const Ref<Node>& block : blocks)
      if (block->active()) tween(block, 0.12).turnBy({0, 0, 10}).yoyo(8);
  }
  Routine FoxAttacks() {
    Say("T42L2Attactk");
    co_await huliSpine->anim().play("attack");
    CreateAttackSkill();
    huliSpine->anim().play("idle", Loop);
    co_await seconds(0.5);
  }
  void CreateAttackSkill() {
    // Free cells burst as well, since their being hidden is not asked about.
    for (const Cell cell : grid.Cells()) {
      if (imageOf(CellOf(*map, cell)).empty()) continue;  // the remote has put a block here
      Node& skill = huli_skill_baodian->clone(bursts);
      skill.position = grid.PlaceOf(cell);
      skill.setActive(true);
    }
  }

  // ---- the guide ----

  Routine Guide() {
    GuideShow(map, "T42L2Guide1", Aside("观察空白区域形状,将左侧所有方阵放置到空白区域中"));
    co_await Explain(5);
    GuideToBlock();
  }
  // The number of blocks placed is the index of the next one, so the guide goes through the tray
  // in order. A full wall is decided in JudgeBoard, before the index could pass the last block.
  void GuideToBlock() {
    if (!IsGuided()) return;
    ShowCarrying(blocks[guideStep], node("guideStep" + blocks[guideStep]->name()));
    if (ByRemote()) GuideBtn(blocks[guideStep], "T42L2Guide2", Aside("点击 右键 移动"));
    else GuideBtn(blocks[guideStep], "T42L2Guide6", Aside("拖拽选中图片"));
  }
};
COMPONENT(GamePrimaryT42L2)

}  // namespace app
