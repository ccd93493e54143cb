// The ice-cream parlour: a customer wishes for a ball, a fruit, a sweet and a decoration, and the child builds that.
#include <array>

#include "app/core/Log.h"
#include "app/games/common/DraggedCopy.h"
#include "app/games/common/FlyingCopy.h"
#include "app/games/units13-18/Customers.h"
#include "app/games/units13-18/GuidedGame.h"
#include "engine/lists.h"

namespace app {

// StartGame lets a customer in and draws wanted; AwaitAnswer then changes built press by press
// until the confirm button is pressed on a full cone, and the two are compared. An item is known
// by its kind, which currentArea gives, and its number on the table from 1 to 5; 0 means that
// nothing of that kind is there yet.
struct GamePrimaryT13L2 : GuidedGame {
  enum Kind { Ball, Fruit, Sweet, Decoration, Kinds };
  static constexpr struct {
    const char *word, *group, *voice;
  } kinds[Kinds] = {{"xuegao", "xuegaoqiu", "_Xuegao"},
                    {"shuiguo", "shuiguo", "_Shuiguo"},
                    {"tangguo", "tangguo", "_Tangguo"},
                    {"zhuangshi", "zhuangshi", "_Peiliao"}};
  static constexpr const char* customers[] = {"daxiang", "zhu", "xiong"};
  static constexpr int items = 5, none = 0;
  static constexpr Vec dropZone = {360, 100};
  static constexpr float dropRadius = 250;
  using IceCream = std::array<int, Kinds>;  // the number of each kind's item, from 1

  Ref<FlyingCopy> copies;
  Ref<DraggedCopy> drags;
  Ref<Node> men_spine, paopao, paopao_xuegaotong, xuegaotong, quedingButton;
  FIELDS(GuidedGame, copies, drags, men_spine, paopao, paopao_xuegaotong, xuegaotong, quedingButton)

  Nodes tabs, places, controls;
  IceCream wanted{}, built{};
  Kind currentArea = Ball;

  Node& customer() const { return node(customers[gameLayer - 1]); }

  GamePrimaryT13L2() { presses = {"gap"}; }  // between two dishes, where the hand hides neither wish nor tabs

  void start() override {
    for (const auto& kind : kinds) tabs.push_back(node(std::string(kind.word) + "Button"));
    for (int number = 1; number <= items; ++number) places.push_back(node("area" + std::to_string(number) + "button"));
    // The tabs stand in the order of Kind, so a tab's index is its kind in AwaitAnswer and Due;
    // places likewise follow the item numbers.
    controls = tabs;
    controls.push_back(quedingButton);
    controls.insert(controls.end(), places.begin(), places.end());
    SetChoices(controls);
    for (const Ref<Node>& place : places) drags->Offer(place);
    drags->choiceAt = [](Ref<Node> place, Vec drop) {
      return DraggedCopy::IsNear(drop, dropZone, dropRadius) ? place : Ref<Node>();
    };
    GuidedGame::start();
  }

  Routine StartGame(int) override {
    AskLine(introduction());
    built = wanted = {};
    ShowIceCream(*xuegaotong, built);
    ShowTable(Ball);
    if (TakePrologue()) {
      Present(node("xiaoxing_spine"), 4, "");
      co_await seconds(5);
    }
    co_await LetCustomerIn();
    co_await Order();
    xuegaotong->setActive(true);
    SetChoices(controls);
    AskLine(introduction(2));
  }

  Routine LetCustomerIn() {
    Say("T13L2KaiGuanMen");
    co_await men_spine->anim().play("kai");
    Say("T13L2RenwuZoulu");
    Say("T13L2KaiGuanMen");
    men_spine->anim().play("guan");
    co_await behave(customer(), "ruchang");
    behave(customer(), "daiji");
  }

  Routine Order() {
    Say("T13L2XuegaoQipao");
    // wanted is still all zero here: the bubble opens empty, and the wishes are drawn and shown
    // once it has appeared.
    ShowIceCream(*paopao_xuegaotong, wanted);
    paopao->setActive(true);
    co_await paopao->anim().play("chuxian");
    for (const Kind kind : {Ball, Decoration, Fruit, Sweet}) wanted[kind] = Random::between(1, items);
    ShowIceCream(*paopao_xuegaotong, wanted);
  }

  void ShowIceCream(Node& cone, const IceCream& iceCream) const {
    // Groups in the customer's bubble carry the prefix paopao_, those on the child's cone do not.
    const std::string prefix = &cone == xuegaotong.get() ? "" : "paopao_";
    for (size_t kind = 0; kind < Kinds; ++kind)
      cone.child(prefix + kinds[kind].group).showOnly(std::to_string(iceCream[kind]));
  }

  void ShowTable(Kind shown) {
    currentArea = shown;
    for (const Ref<Node>& place : places) place->child("picture").showOnly(kinds[shown].word);
    for (int kind = 0; kind < Kinds; ++kind) {
      const std::string word = kinds[kind].word;
      node(word + "_tubiao").setActive(kind != shown);
      node(word + "2_tubiao").setActive(kind == shown);
    }
  }

  Routine AwaitAnswer() override {
    while (true) {
      right = Due();
      co_await Choose();
      // indexIn gives the list's length for what is not in it, so any other control comes out as
      // `items` and goes on to the branches below.
      if (const int place = indexIn(places, chosen); place < items) {
        co_await Take(place + 1);
      } else if (built[Ball] == none) {
        // Neither the tabs nor the confirm button work before there is a ball. As StartGame opens
        // the table at Ball, the first item taken is a ball.
        Say("T13L2Xuegaoxianxuan");
        Log::Debug("应该先选雪糕");
      } else if (chosen != quedingButton) {
        ShowTable(Kind(indexIn(tabs, chosen)));
        Say(introduction() + kinds[currentArea].voice);
      } else if (isAmong(built, none)) {
        Say(introduction() + "_HaimeiWancheng");
        Log::Debug("还需要更多的选择");
      } else {
        break;
      }
    }
    if (built == wanted) Serve();
    else Wobble();
    chosen = built == wanted ? customer().child("hand") : xuegaotong->child("tangguo");  // where the mark stands
    Decide(built == wanted);
  }

  // Takes the first kind that differs: with fruit 4 wanted, none built and the table on balls, it
  // gives the fruit tab and, once that is open, the fourth place. A wrong item differs too and is
  // led back the same way. Ball comes first because the tabs wait for it.
  Ref<Node> Due() const {  // the next press on the way to what is wished for
    for (const Kind kind : {Ball, Fruit, Sweet, Decoration})
      if (built[kind] != wanted[kind]) return kind == currentArea ? places[size_t(wanted[kind] - 1)] : tabs[kind];
    return quedingButton;
  }

  Routine Take(int number) {
    built[currentArea] = number;
    // A dropped item was carried there by the child and needs no flight. After a press the cone
    // changes only when the copy has arrived, though built holds the number from the start.
    if (!drags->TakeDrop()) {
      Say("T13L2ShiwuFei");
      co_await copies->Fly(chosen->child("picture"), xuegaotong->child(kinds[currentArea].group), 0.5);
      copies->Clear();
    }
    ShowIceCream(*xuegaotong, built);
  }

  Routine Serve() {
    constexpr float held = 0.6f, outside = -900;
    paopao->setActive(false);
    Say("T13L2XuegaoFei");
    // The flight is set off before the cone is hidden, because the cone is what it copies.
    const Tween flight = copies->Fly(*xuegaotong, customer().child("hand"), 0.8, held);
    xuegaotong->setActive(false);
    co_await flight;
    copies->Keep();
    behave(customer(), "huidazhengque");
    co_await at(1.5);
    Say("T13L2RenwuZoulu");
    men_spine->anim().play("kai");
    walkOut(*this, customer(), outside, 2).ease(Ease::InQuad);
    co_await at(2.6);
    men_spine->anim().play("guan");
  }

  void Wobble() {  // only what is not as it was wished for
    constexpr float strength = 16, swings = 5;
    for (size_t kind = 0; kind < Kinds; ++kind) {
      if (built[kind] == wanted[kind]) continue;
      const Ref<Node> part = xuegaotong->child(kinds[kind].group);
      // A swing that dies down: at t = 0.05 the sine is 1 and the part leans 16 * 0.95 = 15.2; at
      // t = 1 the factor is 0 and it ends upright.
      tween(part, 1).ease(Ease::Linear).vary(0, 1, [part](float t) {
        part->rotation.z = strength * (1 - t) * std::sin(t * swings * 2 * pi);
      });
    }
    behave(customer(), "huidacuowu");
    after(pace.again, [this] { behave(customer(), "daiji"); });
  }
};
COMPONENT(GamePrimaryT13L2)

}  // namespace app
