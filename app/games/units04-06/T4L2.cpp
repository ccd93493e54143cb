// Paying at the till. The child lays notes of 10, 5 and 1 yuan until they make the price, then presses the tick.
#include "app/games/common/Till.h"
#include "app/games/units04-06/CurtainGame.h"

namespace app {

struct GamePrimaryT4L2 : CurtainGame {
  Ref<Till> till;
  Ref<Node> Button_4, Button_5;  // pays; takes all back
  FIELDS(CurtainGame, till, Button_4, Button_5)

  static constexpr const char* tooMuch = "付多啦，按清零！";
  int answer = 0;  // yuan

  GamePrimaryT4L2() : CurtainGame(5.2) { choices.keepsOrder = choices.takesRepeats = true; }  // one yuan, and one more

  Routine OnStart(int round) override {
    const Ref<Node> goods = ShowOfRound(node("goods"), round);
    SetChoices(node("keys"));
    Say("T4L2ComeOutGoods");
    Say("T4L2ShowPeople");
    Say(introduction());
    SetPrices(*goods, round);
    if (IsFirstPlayed()) co_await HearOut(4);
    co_await Pay(goods);
    co_await Sell(goods);
    if (round < roundCount) {
      till->Clear();
      goods->setActive(false);
    }
    co_await seconds(1);
  }

  void SetPrices(Node& goods, int round) {
    const auto price = [&](const std::string& board, int lowest, int highest) {
      const int yuan = Random::between(lowest, highest);
      setText(goods.child(board + "/Text"), yuan);
      for (Node* one : goods.children())
        if (const Ref<Node> dots = one->find(board + "Dots")) dots->child("dots").showOnly(yuan - 1);
      return yuan;
    };
    if (round < 3) {
      answer = price("jiagepai", 3, round == 1 ? 9 : 14);
      Ask("请付" + std::to_string(answer) + "块钱，再按对勾！");
    } else {
      answer = price("jiagepai1", 1, 8);
      answer += price("jiagepai2", 1, 8);
      Ask("两样一共几块钱？付好了，按绿色的对勾！");
    }
  }

  // It lays one yuan, which always fits, and once the sum is right it pays.
  void AimHand() override { presses = {right == Button_4 || right == Button_5 ? right->name() : "Button_3"}; }
  void ShowNextStep() {
    constexpr double hesitates = 1.5;  // seconds
    if (right == Button_5 && !IsPk()) TellDeadEnd(right, tooMuch, tooMuch);
    if (right != Button_4) return;
    after(hesitates, [this] {
      if (canChoice && right == Button_4) BeginShowing();
    });
  }

  // Until the tick is pressed with the right sum on the tray. After a wrong one the child begins from nothing.
  Routine Pay(Ref<Node> goods) {
    while (true) {
      right = till->Next(answer * Till::yuan, childrenOf(node("keys")), Button_4);
      if (!right) right = Button_5;
      ShowNextStep();
      co_await Choose();
      if (chosen->has<Money>()) {
        Say("T4L2FlyMoney");
        till->Lay(*chosen);
        continue;
      }
      Say("T4L2ButtonClick");
      if (chosen == Button_4 && till->fen() == answer * Till::yuan) co_return;
      if (chosen == Button_5) {
        till->Clear();
        if (right == Button_5) Ask(std::string(asked));  // its line told that this was too much
        continue;
      }
      chosen = till->node();  // the mark stands at the tray
      Refuse(chosen);
      co_await Compare(goods);
      till->Clear();
    }
  }

  // The wrong sum stands a moment longer, and the price calls for a look.
  Routine Compare(Ref<Node> goods) {
    constexpr double once = 0.3;  // seconds
    for (Node* one : goods->children())
      for (const char* tag : {"jiagepai", "jiagepai1", "jiagepai2"})
        if (const Ref<Node> price = one->find(tag)) tween(price, once).scaleTo(1.25f).yoyo(4);
    co_await tween(till->display, once).scaleTo(1.25f).yoyo(4);
  }

  Routine Sell(Ref<Node> goods) {
    ++currectCount;
    chosen = till->node();
    EndQuestion();
    Cheer();
    ShowMark(true);
    co_await seconds(1.5);
    till->Collect(node("shouyintai"));
    Say("EffectShopBuy");
    for (Node* one : goods->children()) one->child("daoju").anim().play("hop");
    co_await at(4);
  }
};
COMPONENT(GamePrimaryT4L2)

}  // namespace app
