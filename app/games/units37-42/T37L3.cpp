// Jewels lie under up to three layers of ice. A shovel of four cells digs one layer away, but only where there is ice
// under all of it. A tap turns it. The level is lost when no shovel is left, or none fits.
#include "app/core/StringHelper.h"
#include "app/games/units37-42/Effects.h"
#include "app/games/units37-42/IceRules.h"
#include "app/games/units37-42/LayerPuzzle.h"
#include "app/games/units37-42/PieceCarrier.h"

namespace app {
using namespace T37L3;

// A kind of shovel in the tray. It keeps its turn from level to level.
struct ChanZiItem : Component {
  Ref<Node> items;  // its picture
  Ref<Text> shuzi;
  FIELDS(Component, items, shuzi)
  int m_angles = 0;

  // The position is left alone, because only a turn changes it. A kind with none left can't be
  // touched and shows neither picture nor number.
  void Refresh(const ChanZiInfo& info) {
    node().interactable = info.CurNum > 0;
    items->setActive(info.CurNum > 0);
    items->rotation.z = float(m_angles);
    shuzi->text = info.CurNum > 0 ? std::to_string(info.CurNum) : "";
  }
  void Turn(const ChanZiInfo& info) {
    m_angles = (m_angles + 90) % 360;
    // The picture turns about its pivot, which need not be the middle of its cells. Shifting it by
    // the difference, at the tray's scale, keeps the shape centred in its place.
    const Vec offMiddle = info.Pivot(m_angles) - info.Shape(m_angles).Middle(grid.size);
    tween(items, 0.25).turnTo({0, 0, float(m_angles)}).moveTo(offMiddle * items->scale.x);
  }
};
COMPONENT(ChanZiItem)

struct GamePrimaryT37L3 : LayerPuzzle {
  Ref<PieceCarrier> carrier;
  Ref<Node> chanzi, ban, jade, glint, jadeB, jadeS, show, grass_TX, ice_TX, win_TX;
  Ref<Text> found;
  FIELDS(LayerPuzzle, carrier, chanzi, ban, jade, glint, jadeB, jadeS, show, grass_TX, ice_TX, win_TX, found)

  static constexpr float m_maxDelta = 50;  // from a cell's middle, across and down, within which a drop snaps
  static constexpr int m_maxLevel = 10;
  static constexpr struct {
    char type;
    Cell anchor;
    const char* frame;
  } guidedDrops[] = {{'A', {1, 0}, "guide1"}, {'B', {2, 2}, "guide2"}, {'D', {2, 1}, "guide3"}};

  LevelInfo level;
  Ice ice;
  // They are read once at the start, before ShowTray moves the items about. A level must not have
  // more kinds than there are places.
  std::vector<Vec> m_posArr;  // the tray's three places
  int m_count = 0;            // jewels freed in the whole game
  // It is true from the start of the guide's level to the first tap on a shovel. Until then no
  // shovel can be picked up, and afterwards none can be turned while the guide lasts.
  bool isWaitingGuideClick = false;
  Routine flashing;

  GamePrimaryT37L3() {
    pace = {.title = 4, .next = 4, .again = 1.5, .win = 3, .lose = 1.5, .end = 5};
    popPassPanelGameIndex = 2;
    ConstReplayQuestionTime = 30;
  }

  ChanZiItem& ItemOf(const ChanZiInfo& kind) const {
    return chanzi->child(std::string(1, kind.Type)).get<ChanZiItem>();
  }
  // The result refers into the level itself, so Dig can count a shovel down through it. The item's
  // kind must be in the current level, as the search result is used unchecked.
  ChanZiInfo& KindOf(Ref<Node> item) { return *std::ranges::find(level.ChanZiArr, item->name()[0], &ChanZiInfo::Type); }
  Node& CellOf(Cell cell) const { return *ban->children()[grid.IndexOf(cell)]; }

  Routine GameStart() override {
    TimeLayer(true);  // without a break, to the end
    for (Node* item : chanzi->children()) {
      carrier->Offer(item);
      m_posArr.push_back(item->position);
    }
    carrier->grid = grid;
    carrier->toleratesRest = true;
    carrier->tapped = {this, &GamePrimaryT37L3::OnItemClick};
    carrier->take = [this](Ref<Node> item) { return Select(item); };
    carrier->taken = {this, &GamePrimaryT37L3::GuideToBoard};
    carrier->put = {this, &GamePrimaryT37L3::OnEnterHandler};
    carrier->returned = {this, &GamePrimaryT37L3::GuideToShovel};
    stroke = {{-430, 130}, {-330, 90}};
    // Index -1 stands for the guide's level, which makes its progress read 00/10.
    if (guide->InitGuide(*this, true, [this] { OnGameLayerChange(1); })) gameIndex = -1;
    else Say(introduction());
    // This comes after the guide is set up, so that it overrides the -1.
    if (IsPk()) gameIndex = 0;  // a battle is always about the first level
    co_return;
  }

  // Act holds the routine until Dig has decided the level, and only then is the result answered.
  Routine SetLevelData() override {
    ShowTiMu();
    co_await Act();
    PassGuide();
    chosen = ban;  // the mark stands beside it
    Answer(isPass);
    if (isPass) ShowProgress(currectCount + IsPk());
  }

  // ---- a level ----

  void ShowTiMu() {
    const bool isGuideLevel = gameIndex < 0;
    if (!isGuideLevel) PassGuide();  // when a script has led on from it
    level = isGuideLevel ? DataManager::Guide() : DataManager::Get(gameIndex + 1);
    // The jewels need their places before the ice is made from the level.
    if (!isGuideLevel) level.PutJades();
    ice = isGuideLevel ? Ice::ShowGuideMap() : Ice::ShowMap(level);
    isWaitingGuideClick = isGuideLevel;
    HideCarrying();
    ShowProgress(gameIndex + 1);
    ShowTray();
    ShowJades();
    ShowIce();
    GuideToShovel();
  }

  void ShowProgress(int number) {
    TextOf(*levelLabel, "Text") = StringHelper::TwoDigits(number) + "/" + std::to_string(m_maxLevel);
  }

  void ShowTray() {
    // Hiding everything first keeps kinds that this level lacks out of the tray.
    chanzi->hideChildren();
    for (size_t i = 0; i < level.ChanZiArr.size(); ++i) {
      ChanZiItem& item = ItemOf(level.ChanZiArr[i]);
      item.node().position = m_posArr[i];
      item.node().setActive(true);
      item.Refresh(level.ChanZiArr[i]);
    }
  }

  // A jewel's position is its first cell's place plus the way from there to the middle of its
  // shape, since pictures are placed by their middles.
  static Vec PlaceOf(const JadeInfo& jewel) { return grid.PlaceOf(jewel.Pos) + jewel.Cells().Middle(grid.size); }

  void ShowJades() {
    jade->destroyChildren();
    glint->destroyChildren();
    for (const JadeInfo& jewel : level.JadeArr) {
      Node& item = (jewel.Type == 'B' ? jadeB : jadeS)->clone(jade);
      item.position = PlaceOf(jewel);
      item.setActive(true);
      // The copy is made after placing and showing the jewel, so it takes over both.
      item.clone(glint);
    }
    for (size_t i = 0; i < show->children().size(); ++i) {
      Node& slot = *show->children()[i];
      // There are as many slots in view as jewels, and each starts empty.
      slot.setActive(i < level.JadeArr.size());
      slot.hideChildren();
    }
  }

  // Each layer above the first adds a picture. A cell with two layers shows itself and its crystal
  // but no diamond, and a bare cell is hidden.
  void ShowIce() {
    for (const Cell cell : grid.Cells()) {
      CellOf(cell).setActive(ice.At(cell) > 0);
      CellOf(cell).child("crystal").setActive(ice.At(cell) > 1);
      CellOf(cell).child("diamond").setActive(ice.At(cell) > 2);
    }
  }

  // ---- turning and carrying ----

  void OnItemClick(Ref<Node> source) {
    if (IsGuided() && !isWaitingGuideClick) return;
    Acted();
    Say("T37L3Rotate");
    source->get<ChanZiItem>().Turn(KindOf(source));
    isWaitingGuideClick = false;
    GuideToShovel();
  }

  // An empty load refuses the pick-up. The copy drops the tray's scale but keeps the turn, and the
  // carrier gets the shape and pivot for that same angle.
  PieceCarrier::Load Select(Ref<Node> source) {
    if (isWaitingGuideClick) return {};
    const ChanZiItem& item = source->get<ChanZiItem>();
    Node& copy = item.items->clone(carrier->node());
    copy.scale = {1, 1, 1};
    copy.rotation.z = float(item.m_angles);
    copy.alpha = 0.85f;  // the ice below it is still seen
    return {copy, KindOf(source).Shape(item.m_angles), KindOf(source).Pivot(item.m_angles)};
  }

  // Both distances must be under 50, so a drop 49 off snaps and one 51 off does not. The whole
  // shovel must also lie on the grid.
  bool CalAvalidPos() const {
    const Vec miss = carrier->Miss();
    return std::abs(miss.x) < m_maxDelta && std::abs(miss.y) < m_maxDelta &&
           carrier->Cells().LiesOn([](Cell cell) { return grid.Holds(cell); });
  }
  // Only kinds A, B and D have an entry, so this may be asked only for the guide's shovels.
  static const auto& GuidedDrop(Ref<Node> shovel) {
    return *std::ranges::find(guidedDrops, shovel->name()[0], [](const auto& drop) { return drop.type; });
  }

  void OnEnterHandler() {
    // A second drop while the copy still flashes red is ignored, so only one flash runs at a time.
    if (flashing.running()) return;
    if (!CalAvalidPos()) {
      Say("EffectError2");
      return carrier->Discard();
    }
    // The guide accepts one place for each shovel, even where the ice would allow another.
    const bool allowed = !IsGuided() || carrier->Corner() == GuidedDrop(carrier->source()).anchor;
    if (allowed && ice.IsSolutionExplode(carrier->Cells())) Dig();
    else flashing = Red(carrier->copy());
  }

  // The copy can vanish during either wait, so it is checked after each one. Fixing it keeps it in
  // place while it is red.
  Routine Red(Ref<Node> copy) {
    carrier->isFixed = true;
    copy->get<Picture>().tint = "#FF3030";
    co_await seconds(0.2);
    if (copy) copy->get<Picture>().tint = {};
    co_await seconds(0.2);
    if (copy && !copy->ended()) carrier->Discard();  // unless the child has given it up meanwhile
  }

  // ---- digging ----

  void Dig() {
    // The cells and the kind are read before Release, since the carrier lets go of its load there.
    const Footprint cells = carrier->Cells();
    ChanZiInfo& kind = KindOf(carrier->source());
    --kind.CurNum;
    ItemOf(kind).Refresh(kind);
    carrier->Release()->destroy();
    Say("T37L3Dig");
    ice.Explode(cells);
    // The ice has already been dug here, so a cell with layers left shows the ice effect and a
    // bare one the grass effect.
    for (const Cell cell : cells.cells)
      playEffect(ice.At(cell) > 0 ? *ice_TX : *grass_TX, CellOf(cell).worldPosition());
    ShowIce();
    CheckExpose();
    // Winning is tested first. A last shovel that frees the last jewel thus wins, although no dig
    // is possible any more.
    if (IsAllFind()) Decide(true);
    else if (!ice.EnableExplode(level.ChanZiArr)) Decide(false);
    else GuideToShovel();
  }

  bool IsAllFind() const { return std::ranges::all_of(level.JadeArr, &JadeInfo::IsFind); }
  void CheckExpose() {
    for (JadeInfo& jewel : level.JadeArr) {
      if (jewel.IsFind || !ice.IsNull(jewel.Cells())) continue;
      // The jewels found so far give the slot, so slots fill in the order of finding. The count
      // must be taken before this jewel is marked as found.
      Node& slot = show->nth(std::ranges::count(level.JadeArr, true, &JadeInfo::IsFind));
      slot.child(jewel.Type == 'B' ? "jade_1" : "jade_2").setActive(true);
      jewel.IsFind = true;
      found->text = std::to_string(++m_count);
      playEffect(*win_TX, jade->frame().out(PlaceOf(jewel)));
    }
  }

  // ---- the guide ----

  void GuideToShovel() {
    if (!IsGuided()) return;
    // The next shovel is the first kind with exactly one left, so a used one, at 0, is passed
    // over. There must be such a kind; Dig comes here only when neither won nor lost.
    const Ref<Node> next = ItemOf(*std::ranges::find(level.ChanZiArr, 1, &ChanZiInfo::CurNum)).node();
    GameGuideConfig config = Aside("拖动铲子到指定位置");
    config.isCircleMask = true;
    config.isAutoSize = false;
    config.radius = 100;
    config.isShowFinger = isWaitingGuideClick;
    if (!isWaitingGuideClick) ShowCarrying(next, node(GuidedDrop(next).frame));
    if (isWaitingGuideClick) config.guideTips = "轻触旋转铲子";
    else if (ByRemote()) config.guideTips = "按向右键，拿起铲子";
    if (ByRemote()) GuideBtn(next, isWaitingGuideClick ? "T37L3RemoteTurn" : "T37L3RemoteTake", config);
    else GuideBtn(next, isWaitingGuideClick ? "PrimaryIntroduceT37L3_5" : "PrimaryIntroduceT37L3_6", config);
  }
  // The carrying hint goes away on any pick-up, guided or not. With the keys the child is told to
  // move and confirm; otherwise the target area is shown for dragging.
  void GuideToBoard() {
    HideCarrying();
    if (!IsGuided()) return;
    const Ref<Node> frame = node(GuidedDrop(carrier->source()).frame);
    if (carrier->ByKeys()) GuideShow(frame, "T37L3RemotePut", Aside("移到亮的地方，按确定键"));
    else guide->SetGuideArea(frame, Aside("拖动铲子到指定位置"));
  }
};
COMPONENT(GamePrimaryT37L3)

}  // namespace app
