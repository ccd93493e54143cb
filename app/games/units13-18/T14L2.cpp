// Packing a box: the claw fetches one thing after the other from the tray, and the child finds the hollow that fits it.
#include "app/games/common/DraggedCopy.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/gameshell/Mascot.h"

namespace app {

struct GamePrimaryT14L2 : GuidedGame {
  static constexpr double csdSpeed = 1.848, csd2Speed = 2.475;  // seconds that box and tray are on their way
  static constexpr float boxIn = -271, boxOut = -1150, trayIn = 341, trayOut = 1100;
  static constexpr float dropReach = 144, beltSpeed = 3;
  static constexpr Vec clawRest = {-40, 214};

  Ref<DraggedCopy> drags;
  Ref<Mascot> guozai_spine;
  Ref<Node> chuansongdai1_spine, chuansongdai2_spine, csd1_xiangzi, gaizi, jiqishou_spine, jiqishouFollow, daoju;
  FIELDS(GuidedGame, drags, guozai_spine, chuansongdai1_spine, chuansongdai2_spine, csd1_xiangzi, gaizi, jiqishou_spine,
         jiqishouFollow, daoju)

  struct Item {
    Ref<Node> node, row;
    Vec place, scale;  // on the tray
    float angle = 0;
  } held;
  Nodes slots, empty;

  Node& tray() const { return Numbered("tray", gameLayer); }

  GamePrimaryT14L2() { pace.next = pace.fadeOut; }

  void start() override {
    drags->choiceAt = [this](Ref<Node>, Vec place) {
      const Ref<Node> slot = Nearest(slots, drags->node().frame().out(place));
      return DraggedCopy::IsNear(place, drags->PlaceOf(*slot), dropReach) ? slot : Ref<Node>();
    };
    GuidedGame::start();
  }

  Routine StartGame(int stage) override {
    if (stage != firstRound()) co_await Depart();
    gaizi->setActive(false);
    empty = slots = childrenOf(ShowStage("set"));
    SetChoices(slots);
    for (const Node* row : ShowStage("tray").children())
      for (Node* item : row->children()) drags->Offer(item);
    RunBelt(*chuansongdai1_spine, beltSpeed);
    RunBelt(*chuansongdai2_spine, beltSpeed);
    Hum("T14L2Csd", true);
    tween(tray(), csd2Speed).xTo(trayIn).ease(Ease::Linear).then([this] {
      RunBelt(*chuansongdai2_spine, 0);
      Hum("T14L2Csd", false);
    });
    tray().touchable = false;
    co_await tween(csd1_xiangzi, csdSpeed).xTo(boxIn).ease(Ease::Linear);
    RunBelt(*chuansongdai1_spine, 0);
  }

  Tween Depart() {
    RunBelt(*chuansongdai1_spine, -beltSpeed);
    Hum("T14L2Csd", true);
    tween(Numbered("tray", gameLayer - 1), 1).xTo(trayOut).ease(Ease::Linear);
    return tween(csd1_xiangzi, csdSpeed).xTo(boxOut).ease(Ease::Linear);
  }

  // A finger may still try a hollow that is filled; the arrow keys pass it by.
  void SetCanChoice(bool can) override {
    GuidedGame::SetCanChoice(can);
    for (const Ref<Node>& slot : slots) slot->get<Button>().setEnabled(canChoice);
  }

  Routine AwaitAnswer() override {
    while (true) {
      co_await Fetch();
      right = node(held.node->name() + "Button");
      co_await Choose();
      co_await Release(chosen);
      if (chosen->name() != held.node->name() + "Button") {
        PutBack(held);
        Say("T14L2GuozaiKu");
        co_return Decide(false);
      }
      co_await Pack(chosen);
      if (empty.empty()) break;
      CountRight();
      co_await seconds(1.5);
      SoundMgr::Instance()->PlayEffectCurrect();
    }
    gaizi->setActive(true);
    gaizi->anim().play("gaizi").then([this] { Say("T14L2HeziGaishang"); });
    Decide(true);
  }

  Tween MoveClaw(Vec place) {
    SoundMgr::Instance()->PlayClip("T14L2JXSBYD", false, 0.6f);
    return tween(jiqishou_spine, 1.5).moveTo(place);
  }

  Routine Fetch() {
    const Ref<Node> row = tray().child(tray().child("layer1").children().empty() ? "layer2" : "layer1");
    Nodes waiting = childrenOf(*row);
    const Ref<Node> item = Random::pick(waiting);
    if (item != held.node) held = {item, row, item->position, item->scale, item->child("picture").rotation.z};
    const Vec place = Vec{trayIn, tray().position.y} + row->position + held.place;
    co_await MoveClaw(place - jiqishouFollow->position);
    NextQuestion();  // now it can be seen which one it is
    SoundMgr::Instance()->PlayClip("T14L2JixieShou", false, 0.6f);
    const Anim::Handle grab = jiqishou_spine->anim().play("zhua");
    co_await seconds(0.8);
    item->moveTo(jiqishouFollow);
    tween(item, 0.3).moveTo({}).scaleTo(1).ease(Ease::Linear);
    co_await grab;
    co_await MoveClaw(clawRest);
  }

  Routine Release(Ref<Node> slot) {
    Say("T14L2JixieShou");
    jiqishou_spine->anim().play("fang");
    held.node->moveTo(daoju);
    if (const auto drop = drags->TakeDrop()) held.node->setWorldPosition(drop->worldPlace);
    co_await seconds(1);
    tween(held.node->child("picture"), 0.7).turnTo({});
    co_await tween(held.node, 0.7).worldTo(slot->worldPosition());
  }

  Routine Pack(Ref<Node> slot) {
    held.node->setActive(false);
    slot->child("placed").setActive(true);
    Say("T14L2ZhengqueLizi");
    Sparkle(*slot);
    std::erase(empty, slot);
    slot->get<Button>().setSelectable(false);
    if (!empty.empty()) SetChoicesFrom(empty, Nearest(empty, slot->worldPosition()));
    co_await seconds(1);
    Say("T14L2GuozaiXiao");
    guozai_spine->React(true);
  }

  Routine PutBack(Item item) {
    constexpr Vec trembling = {9, 4};
    co_await tween(item.node, 0.7).shake(trembling);
    item.node->moveTo(item.row);
    tween(item.node->child("picture"), 0.7).turnTo({0, 0, item.angle});
    tween(item.node, 1).moveTo(item.place).scaleTo(item.scale);
  }
};
COMPONENT(GamePrimaryT14L2)

}  // namespace app
