// The doctor packs the medical box. Of three things on the trolley, two belong in it.
#include "app/core/Log.h"
#include "app/games/units07-12/SurgeryGame.h"
#include "engine/lists.h"
#include "engine/world.h"

namespace app {

// A level lasts until none of its right items is active: Pack hides what it has packed, and
// FirstToPack finds what is left. The items may be packed in either order, since Belongs decides
// and not a comparison with right.
struct GamePrimaryT7L1 : SurgeryGame {
  static constexpr int answer[3][2] = {{0, 2}, {0, 1}, {0, 1}};  // the right items of each level
  // The row is chosen by the item's place in the level, not by the level.
  static constexpr Vec waypoints[3][2] = {                       // of each item into the box, in world units
                                          {{1.075763f, 4.654822f}, {-3.349354f, 3.558869f}},
                                          {{0.8882737f, 4.610874f}, {-3.326505f, 3.581717f}},
                                          {{0.6991149f, 4.589619f}, {-3.358931f, 3.54185f}}};

  Ref<Node> chair, medicalBox, board;
  FIELDS(SurgeryGame, chair, medicalBox, board)

  Nodes curItem;

  GamePrimaryT7L1() { choices.keepsOrder = true; }  // a quick child names the next thing while one is packed

  Routine OnStart(int level) override {
    // The board stays active afterwards, so the box is brought in only once.
    if (!board->active()) co_await BringBox();
    const Ref<Node> items = Numbered("level", level);
    co_await StartGame(items);
    // Renewed before each choice, so that a tip points at something still to be packed. On level
    // 1, right is item 0 and, once that is packed, item 2.
    while ((right = FirstToPack())) {
      co_await Choose();
      if (Belongs(chosen)) co_await Pack(chosen);
      else co_await Reject(chosen);
    }
    co_await GameWin();
    if (level == lastRound()) co_return;
    // Packed items are inactive already, so only what was left on the trolley plays its exit.
    for (const Ref<Node>& item : curItem)
      if (item->active()) co_await item->anim().play("xiaoshi");
    items->setActive(false);
  }

  Routine BringBox() {
    chair->setActive(true);
    Say("T7L1MedicalBox");
    co_await chair->anim().play("ruchang");
    medicalBox->setActive(true);
    co_await medicalBox->anim().play("ruchang");
    medicalBox->anim().play("daiji", Loop);
    board->setActive(true);
    co_await seconds(1.5);
  }

  Routine StartGame(Ref<Node> items) {
    Log::Debug("开始游戏, 当前关卡 : " + std::to_string(currentRound - 1));
    Say(introduction());
    Say("T7L1ShowItem");
    curItem = childrenOf(*items);
    SetChoices(curItem);
    items->setActive(true);
    co_await HearOut(3);
  }

  int IndexOf(Ref<Node> item) const { return indexIn(curItem, item); }
  bool Belongs(Ref<Node> item) const { return isAmong(answer[currentRound - 1], IndexOf(item)); }
  // Gives an empty reference when both are packed, which ends the loop in OnStart.
  Ref<Node> FirstToPack() const {
    for (const int index : answer[currentRound - 1])
      if (curItem[size_t(index)]->active()) return curItem[size_t(index)];
    return {};
  }

  Routine Pack(Ref<Node> item) {
    ++currectCount;
    Say("T7L1SelectCorrect");
    co_await medicalBox->anim().play("dakai");
    Say("T7L1MoveItem");
    std::vector<Vec> way;
    // The table is in world units, while the tween needs the scene's own, hence the factor.
    for (const Vec point : waypoints[IndexOf(item)]) way.push_back(point * World::unit);
    co_await tween(item, 0.8).through(way).scaleTo(0.5f);
    // This also marks the item as packed for FirstToPack; if it stayed active, the level would not
    // end.
    item->setActive(false);
    co_await medicalBox->anim().play("guanbi");
    co_await medicalBox->anim().play("huidazhengque");
    medicalBox->anim().play("daiji");
    if (FirstToPack()) Log::Debug("显示手指图片");
  }

  // The item stays active and can be chosen again.
  Routine Reject(Ref<Node> item) {
    item->anim().play("huidacuowu");
    medicalBox->anim().play("huidacuowu");
    co_await GameFail();
    medicalBox->anim().play("daiji", Loop);
  }
};
COMPONENT(GamePrimaryT7L1)

}  // namespace app
