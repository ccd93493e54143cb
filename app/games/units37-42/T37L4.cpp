// A board of numbers. Two that make 10 vanish; later three that make 15, four 20, five 25. A layer is passed when no
// such group is left. One wrong group fails it.
#include <algorithm>
#include <map>
#include <numeric>

#include "app/core/SoundMgr.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/LaserLine.h"
#include "app/games/units37-42/LayerPuzzle.h"
#include "app/games/units37-42/T37L4PermutationAndCombination.h"
#include "engine/lists.h"

namespace app {

// Each layer deals its tiles, shows the formula and waits for a decision. Picks collect until the
// group is full, then Judge either removes it or fails the layer. After a removal play goes on
// while the rest still holds a group, and otherwise the layer is passed.
struct GamePrimaryT37L4 : LayerPuzzle {
  std::vector<std::string> chessImg;  // of the numbers 1 to 9
  Ref<GridCursor> board;
  Ref<Node> chess, line, gongshi, tips;
  FIELDS(LayerPuzzle, chessImg, board, chess, line, gongshi, tips)

  enum GongshiEnum : size_t { Two = 2, Three, Four, Five };  // so many tiles make a group
  static constexpr struct Layer {
    GongshiEnum selectNum;
    int chessTotalNumber;
    size_t JudgeShowChess;  // so many tiles are searched for a group first
    // The sum is five for each tile, so three tiles make 15.
    int chessSum() const { return 5 * int(selectNum); }
  } layers[] = {{Two, 15, 11},   {Two, 27, 11},  {Two, 35, 11},  {Three, 15, 11}, {Three, 27, 11},
                {Three, 35, 14}, {Four, 15, 11}, {Four, 27, 11}, {Four, 35, 11},  {Five, 35, 11}};
  static constexpr const char* questions[] = {"找出两个数，加起来等于10！", "找出三个数，加起来等于15！",
                                              "找出四个数，加起来等于20！", "找出五个数，加起来等于25！"};
  static constexpr Grid grid = {7, 5, 100};
  static constexpr Cell centre = {3, 2};

  std::map<size_t, int> chessDic;                 // the numbers on the board, by their places in reading order
  // Taking a pick back leaves a gap in the middle, which the next pick fills.
  std::vector<std::optional<Cell>> selectObjArr;  // a place for each tile of a group
  bool isIntroduce = false;

  GamePrimaryT37L4() {
    ConstReplayQuestionTime = 30;
    showsHow = false;
  }

  const Layer& layer() const { return layers[gameIndex]; }
  Node& TileAt(Cell cell) const { return *chess->children()[grid.IndexOf(cell)]; }
  // Tiles carry 1 to 9, so 0 can stand for an empty cell.
  int NumberAt(Cell cell) const { return chessDic.contains(grid.IndexOf(cell)) ? chessDic.at(grid.IndexOf(cell)) : 0; }

  Routine GameStart() override {
    board->takesWay = [this](Cell) { return IsGuided(); };
    board->pressed = {this, &GamePrimaryT37L4::OnClick};
    board->Set(grid.columns, grid.rows);
    guide->InitGuide(*this);
    Say(introduction());
    co_return;
  }

  Routine SetLevelData() override {
    TimeLayer(true);
    if (!IsGuided()) board->takesWay = {};
    ResetGame();
    // This is not awaited and runs beside the five seconds below. Its own waits come to 2.8
    // seconds at most, so the question is asked before the tip is hidden.
    ShowFormula();
    co_await seconds(5);
    tips->setActive(false);
    board->MoveTo(centre);
    if (IsGuided()) GuideGame(StartOfAPair(centre));
    co_await Act();
    co_await seconds(isPass ? 0.3 : 1);
    chosen = chess;  // the mark stands beside it
    Answer(isPass);
    TimeLayer(false);
  }

  // ---- a layer ----

  Routine ShowFormula() {
    // The number of tiles less two is the index: four tiles give 2, the third question.
    const size_t formula = layer().selectNum - Two;
    Show(questions[formula]);
    for (const Ref<Node>& group : {gongshi, Ref(tips->child("group"))}) group->showOnly(formula);
    tips->setActive(false);
    co_await seconds(1.2);
    Staging::growIn(*this, tips, 0.25).ease(Ease::OutQuad);
    // The extra wait comes only with the first formula shown.
    if (!std::exchange(isIntroduce, true)) co_await seconds(1.6);
    Ask(questions[formula], "T37L4Guide" + std::to_string(formula + 1));
  }

  // One order of 1 to 9 serves for all whole nines; the rest are different numbers.
  static std::vector<int> Deal(int tiles) {
    constexpr int nine = 9;
    // Taking one off first leaves 1 to 9 tiles for the rest, never none. 15 tiles are one nine and
    // 6 others, 27 are two and 9, and 35 are three and 8.
    const int wholes = (tiles - 1) / nine;
    std::vector<int> numbers = Random::distinct(tiles - wholes * nine, 1, nine);
    const std::vector<int> order = Random::distinct(nine, 1, nine);
    // The second nine goes to the front and the others to the end. With 35 tiles the order is a
    // nine, the rest, then two nines.
    for (int whole = 0; whole < wholes; ++whole)
      numbers.insert(whole == 1 ? numbers.begin() : numbers.end(), order.begin(), order.end());
    return numbers;
  }
  // The tiles must come to exactly the number dealt. Three columns of five make 15; three full
  // rows add the 12 cells outside those columns, which makes 27; and 35 is the whole grid.
  static bool IsDealt(Cell cell, int tiles) {
    const bool inMiddleColumns = std::abs(cell.column - centre.column) <= 1;
    const bool inMiddleRows = std::abs(cell.row - centre.row) <= 1;
    return tiles == 35 || inMiddleColumns || (tiles == 27 && inMiddleRows);
  }

  void ResetGame() {
    const std::vector<int> numbers = Deal(layer().chessTotalNumber);
    chessDic.clear();
    selectObjArr.assign(layer().selectNum, {});
    for (const Cell cell : grid.Cells()) {
      Node& tile = TileAt(cell);
      tile.setActive(IsDealt(cell, layer().chessTotalNumber));
      if (!tile.active()) continue;
      // Each dealt tile adds one entry, so the size so far is the index of the next number.
      const int number = numbers[chessDic.size()];
      chessDic[grid.IndexOf(cell)] = number;
      imageOf(tile) = chessImg[size_t(number - 1)];
      // Vanish has shrunk the removed tiles to nothing, so their size must be restored.
      tile.scale = {1, 1, 1};
      for (const char* mark : {"picked", "cross"}) tile.child(mark).setActive(false);
    }
    ShowPicks();
  }

  // ---- picking ----

  // The ring steps on empty cells, too: leaping over them, it would never reach some lone tiles.
  void OnClick(Cell cell) {
    if (NumberAt(cell) == 0) return;
    const auto same = std::ranges::find(selectObjArr, std::optional(cell));
    const bool isNew = same == selectObjArr.end();
    // There is always a free place here, because a full group goes to Judge at once.
    if (isNew) *std::ranges::find(selectObjArr, std::optional<Cell>()) = cell;
    else same->reset();
    SoundMgr::Instance()->PlayEffectConfirm();
    TileAt(cell).child("picked").setActive(isNew);
    if (isNew) TileAt(cell).child("picked").anim().play("animation");
    ShowPicks();
    if (!isAmong(selectObjArr, std::optional<Cell>())) Judge();
    else if (IsGuided()) GuideGame(isNew ? PartnerOf(cell).value_or(cell) : StartOfAPair(cell));
  }

  void ShowPicks() {  // in the formula's boxes
    Node& boxes = gongshi->children()[layer().selectNum - Two]->child("boxes");
    for (size_t i = 0; i < selectObjArr.size(); ++i)
      TextOf(*boxes.children()[i]) = selectObjArr[i] ? std::to_string(NumberAt(*selectObjArr[i])) : "";
  }

  // The first other tile that makes ten with this one. A lone 5 has none.
  std::optional<Cell> PartnerOf(Cell cell) const {
    for (const Cell other : grid.Cells())
      if (other != cell && NumberAt(cell) + NumberAt(other) == layer().chessSum()) return other;
    return {};
  }
  // The preferred cell is taken if it has a partner, otherwise the first in reading order that has
  // one. The board must hold a pair.
  Cell StartOfAPair(Cell preferred) const {
    if (PartnerOf(preferred)) return preferred;
    const std::vector<Cell> cells = grid.Cells();
    return *std::ranges::find_if(cells, [this](Cell cell) { return PartnerOf(cell).has_value(); });
  }
  void GuideGame(Cell cell) {
    board->MoveTo(cell);
    GuideBtn(board->node("cursor"), ByRemote() ? "T37L4Confirm" : "T37L4Tap", {.guideTips = "点击 数字"});
  }

  // ---- judging ----

  void Judge() {
    // The first full group ends the guide, whether it is right or wrong.
    PassGuide();
    std::vector<Cell> group;
    int sum = 0;
    for (const std::optional<Cell>& cell : selectObjArr) {
      group.push_back(*cell);
      sum += NumberAt(*cell);
    }
    if (sum == layer().chessSum()) Vanish(group);
    else Refute(group);
  }

  void Refute(const std::vector<Cell>& group) {
    SoundMgr::Instance()->PlayEffectError();
    for (const Cell cell : group) {
      TileAt(cell).child("picked").setActive(false);
      TileAt(cell).child("cross").setActive(true);
      TileAt(cell).anim().play("shake");
    }
    Decide(false);
  }

  // The group is taken by value, because the caller's vector is gone once this routine first
  // waits. Control stays closed until the tiles are off the board, and opens again only if play
  // goes on.
  Routine Vanish(std::vector<Cell> group) {
    CloseCtrl();
    Say("T37L4CorrectEffect");
    std::vector<Tween> beams;
    for (size_t i = 0; i + 1 < group.size(); ++i) {
      // Every beam starts at the first tile and each other tile gets one. For five tiles the ends
      // are 1, 4, 3 and 2.
      const Cell to = group[i == 0 ? 1 : group.size() - i];
      beams.push_back(line->children()[i]->get<LaserLine>().Play(TileAt(group[0]), TileAt(to)));
    }
    for (const Cell cell : group) tween(TileAt(cell), 0.5).scaleTo(0).ease(Ease::InCubic);
    // All beams already run, so awaiting them in turn lasts only as long as the longest.
    for (const Tween& beam : beams) co_await beam;
    co_await seconds(0.5);
    for (const Cell cell : group) {
      TileAt(cell).setActive(false);
      chessDic.erase(grid.IndexOf(cell));
    }
    selectObjArr.assign(layer().selectNum, {});
    ShowPicks();
    if (!HasGroup()) co_return Decide(true);
    // The map is sorted by place, so the ring goes to the first tile left in reading order. There
    // is one, since a group was just found.
    board->MoveTo(grid.Cells()[chessDic.begin()->first]);
    OpenCtrl();
  }

  // A few tiles nearly always hold one, which spares the long search through all of them.
  bool HasGroup() const { return HasGroupAmong(layer().JudgeShowChess) || HasGroupAmong(chessDic.size()); }

  // The tiles are taken in reading order, and if there are fewer than asked for, all are used. No
  // combinations at all counts as no group.
  bool HasGroupAmong(size_t tiles) const {
    std::vector<int> numbers;
    for (const auto& [place, number] : chessDic)
      if (numbers.size() < tiles) numbers.push_back(number);
    const auto groups = T37L4PermutationAndCombination<int>::GetCombination(numbers, layer().selectNum);
    return groups && std::ranges::any_of(*groups, [this](const std::vector<int>& group) {
             return std::accumulate(group.begin(), group.end(), 0) == layer().chessSum();
           });
  }
};
COMPONENT(GamePrimaryT37L4)

}  // namespace app
