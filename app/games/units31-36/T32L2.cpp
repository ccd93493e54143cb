// Wires between a console and the witch's cages. Each press turns a tile by a quarter; when all of them join up, the
// current flows and the cages open. Nothing is ever wrong.
#include <algorithm>
#include <map>

#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/QuarterTurn.h"
#include "app/gameshell/ActionGame.h"

namespace app {

struct GamePrimaryT32L2 : ActionGame {
  using Plan = std::vector<std::vector<std::string>>;  // rows of signs, from the top
  static constexpr double rotateSpeed = 0.5;           // seconds

  std::vector<Plan> level1Prefab, level2Prefab, level3Prefab;
  Ref<GridCursor> board;
  Ref<Node> parts, partical, kuanggong_spine;
  FIELDS(ActionGame, level1Prefab, level2Prefab, level3Prefab, board, parts, partical, kuanggong_spine)

  Ref<Node> curLevel, kongZhiTai;
  // Has an entry for each cell laid by LayTile, blank ones included, and none for the console and
  // the cages, so isOpen answers false for those.
  std::map<Cell, QuarterTurn> tiles;
  std::vector<Ref<Node>> pens;  // the console and the cages
  Routine flashing;
  Tween growing;

  GamePrimaryT32L2() {
    resultType = ChuangGuan;
    countsFeedback = introduces = false;
    choices.takesRepeats = true;  // half a turn
  }

  Routine Prologue() override {
    board->isOpen = [this](Cell cell) { return tiles.contains(cell); };
    board->pressed = [this](Cell cell) { OnClickAnswerBtn(cell); };
    co_return;
  }

  // ---- a board ----

  Routine StartGame(int round) override {
    // Comes first, since FlashLight goes on tinting a console that belongs to the old level.
    flashing.stop();
    if (curLevel) curLevel->destroy();
    co_await seconds(0.1);
    kuanggong_spine->setActive(false);
    CreateLevel(Random::pick(round == 1 ? level1Prefab : round == 2 ? level2Prefab : level3Prefab));
    countsFeedback = true;  // play time runs while the parts come in
    co_await LaoEneterAni();
    countsFeedback = false;
    right = FirstWrong();
  }

  void CreateLevel(const Plan& plan) {
    constexpr Vec room = {960, 520};  // a small board is shown larger
    const Grid grid = {int(plan.front().size()), int(plan.size()), board->node("cursor").size.x};
    curLevel = board->node().add("level");
    tiles.clear();
    pens.clear();
    for (const Cell cell : grid.Cells()) {
      Node& holder = curLevel->add("dikuang_spine" + std::to_string(grid.IndexOf(cell) + 1));
      holder.position = grid.PlaceOf(cell);
      // Hidden until Enter brings it in; OnClickAnswerBtn relies on this to refuse early presses.
      holder.setActive(false);
      const std::string& sign = plan[size_t(cell.row)][size_t(cell.column)];
      if (sign == "C" || sign == "P") LayPen(holder, sign == "C");
      else LayTile(holder, cell, sign);
    }
    board->Set(grid.columns, grid.rows);
    const Vec size = board->node().size;
    // The smaller ratio makes the board fit both ways: 600 by 400 gives the lesser of 1.6 and 1.3.
    board->node().scale = Vec{1, 1, 1} * std::min(room.x / size.x, room.y / size.y);
  }

  void LayPen(Node& holder, bool isConsole) {
    // The number of cages laid so far chooses the next one: the first takes child 0, the second
    // child 1. So a plan must not hold more cages than parts offers, and pens must be emptied
    // before a new board is laid.
    const Node& part = isConsole ? parts->child("console") : *parts->child("cages").children()[Cages().size()];
    part.clone(holder);
    pens.push_back(holder);
    if (isConsole) kongZhiTai = holder.child("kongzhitai");
  }

  void LayTile(Node& holder, Cell cell, const std::string& sign) {
    using enum QuarterTurn::Likeness;
    // The place of a sign in its list is the number of clockwise quarter turns from the drawn
    // picture: ┐ is third among the corners, so its picture is turned by -180 degrees.
    static const struct {
      const char* part;
      QuarterTurn::Likeness looksAlike;
      std::vector<std::string> signs;  // as it is drawn, and after each quarter turn
    } kinds[] = {{"empty", Always, {"·"}},
                 {"straight", AfterHalfATurn, {"─", "│"}},
                 {"corner", AfterAWholeTurn, {"└", "┌", "┐", "┘"}},
                 {"fork", AfterAWholeTurn, {"┴", "├", "┬", "┤"}}};
    for (const auto& [part, looksAlike, signs] : kinds) {
      const auto found = std::ranges::find(signs, sign);
      if (found == signs.end()) continue;
      Node& turned = holder.add("turned");
      parts->child(part).clone(turned).rotation.z = -90.f * float(found - signs.begin());
      // This turn goes on the outer node, so a tile lies as planned when that node stands at 0,
      // whatever its sign. With one to three quarters it never starts there, though a straight
      // wire turned by two looks right already.
      const int quarters = Random::between(1, 3);
      turned.rotation.z = -90.f * float(quarters);
      tiles[cell] = {turned, looksAlike, quarters};
    }
  }

  Routine LaoEneterAni() {
    for (const Ref<Node> pen : std::vector(pens)) {
      Say("T32L2SmallPictureEnter");
      Enter(*pen);
      co_await seconds(0.3);
    }
    Say("T32L2OpenLaolong");
    for (const Ref<Node>& cage : Cages()) cage->anim().play("guan");
    co_await seconds(0.5);
    Say("T32L2SmallPictureEnter");
    for (const Cell cell : board->grid.Cells()) {
      // The console and the cages have come in already.
      if (!tiles.contains(cell)) continue;
      Enter(*tiles[cell].picture->parent());
      co_await seconds(0.05);
    }
    co_await seconds(0.4);  // the last ones grow
  }
  static void Enter(Node& holder) {
    holder.setActive(true);
    holder.add<Anim>().play("ruchang");
  }
  std::vector<Ref<Node>> Cages() const {
    std::vector<Ref<Node>> cages;
    for (const Ref<Node>& pen : pens)
      if (const Ref<Node> cage = pen->find("laolong_spine")) cages.push_back(cage);
    return cages;
  }

  // ---- turning ----

  void AimHand() override {
    if (const Ref<Node> wrong = FirstWrong()) stroke = {InScene(*wrong)};
  }

  // Empty when no tile lies wrong, which is also how OnClickAnswerBtn knows that the board is
  // solved.
  Ref<Node> FirstWrong() const {
    const auto wrong = std::ranges::find_if(tiles, [](const auto& one) { return !one.second.IsRight(); });
    return wrong == tiles.end() ? Ref<Node>() : wrong->second.picture;
  }

  Routine OnClickAnswerBtn(Cell cell) {
    const Ref<Node> tile = tiles[cell].picture;
    if (!tile->running()) co_return;  // it has not come in yet
    Say("T32L2Rotate");
    tile->parent()->toFront();
    // Brings an earlier growth to its end first, so that quick presses do not start the next one
    // from an enlarged tile.
    growing.finish();
    growing = tween(tile, 0.25).scaleTo(1.25f).yoyo();
    const Tween turning = tiles[cell].Turn(*this, rotateSpeed);
    // Turn has counted the quarter already, though the picture is still moving, so the state read
    // here is the new one.
    right = FirstWrong();
    if (right) co_return;  // the next turn may follow at once
    // Closed before the last turn is awaited, or a press in that half second could undo the
    // solution.
    CloseCtrl();
    co_await turning;
    Decide(true);
  }

  // ---- the current flows ----

  Routine ShowOutcome(bool) override {
    ConnectedLine();
    co_await seconds(1);
    co_await OpenLaoAni();
    SoundMgr::Instance()->PlayEffectCurrect();
    ShowMark(true);
    co_await seconds(1.2);
    co_await WinGame();
  }

  void ConnectedLine() {
    Say("T32L2Electric");
    for (const Node* holder : curLevel->children())
      if (const Ref<Node> lit = holder->find("lit")) lit->setActive(true);
    // Runs on past the end of the round, until StartGame stops it.
    flashing = FlashLight();
  }
  Routine FlashLight() {
    for (bool isGreen = true;; isGreen = !isGreen) {
      kongZhiTai->get<Picture>().tint = isGreen ? "#3CF060" : "#FFFFFF";
      co_await seconds(0.5);
    }
  }

  Routine OpenLaoAni() {
    for (const Ref<Node> cage : Cages()) {
      Say("T32L2OpenLaolong");
      co_await seconds(0.1);
      cage->anim().play("kai");
      cage->parent()->child("captive").anim().play("shengli", Loop);
    }
  }

  void PlayCharacterAni() {
    Say("T32L2kgAnswerIsCorrect");
    kuanggong_spine->setActive(true);
    kuanggong_spine->anim().playThenLoop("huidazhengque", "daiji");
  }

  Routine WinGame() {
    Say("T32L2CaiDai");
    Say("T32L2PassLevel");
    PlayCharacterAni();
    partical->setActive(true);
    co_await seconds(2);
    partical->setActive(false);
    // The wipe leads over to another board, so the last one ends without it and a second sooner.
    const bool isLast = currentRound == lastRound();
    co_await seconds(isLast ? 1 : 2);
    if (!isLast) Wipe();
  }
};
COMPONENT(GamePrimaryT32L2)

}  // namespace app
