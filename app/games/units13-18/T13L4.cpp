// The fast-food counter: an order of three foods fades away, and the child serves it from memory before the customer's
// time is up.
#include <array>

#include "app/core/Log.h"
#include "app/games/common/DraggedCopy.h"
#include "app/games/units13-18/Customers.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/gameshell/Placing.h"
#include "engine/lists.h"

namespace app {

namespace {
// machine and noise stay null for food that lies ready: that goes straight onto the plate and can
// be dragged. The other foods are made in a machine first and come by pressing alone.
struct Food {
  const char *key, *button, *machine = nullptr, *noise = nullptr;
};
}  // namespace

// StartGame brings a customer, shows the order and starts two clocks: the order fades, and the
// time bar runs out after 30 seconds. Meanwhile Serve fills the plate until the customer's button
// is pressed with three foods on it, and Judge compares. Whichever comes first, Judge or TimeIsUp,
// stops the other through HandOver or serving.stop(), so a round gets one verdict.
struct GamePrimaryT13L4 : GuidedGame {
  static constexpr Food foods[] = {{"hanbao", "hanbaoButton"},
                                   {"regou", "regouButton"},
                                   {"bingqilin", "bingqilinButton"},
                                   {"jiroujuan", "jiroujuanButton"},
                                   {"pisha", "pisaButton"},
                                   {"danta", "dantaButton"},
                                   {"kele", "keleButton", "keleji_spine", "T13L4Keleji"},
                                   {"shutiao", "shutiaoButton", "shutiaoji_spine", "T13L4YouzhaShutiao"}};
  static constexpr int helpings = 3;
  static constexpr double fadeBases[] = {10, 8, 6}, patience = 30;  // seconds
  static constexpr Vec onCounter = {-188.5f, -138.4f}, handedOver = {-182, 37};
  static constexpr Vec refused = {-182, -74};  // put down again, for who is gone holds no plate
  // Out of sight, also on a phone's wide screen.
  static constexpr Vec panziOutPosition = {-1010, 26};
  static constexpr float entrance = 1060, wayOut = -780;
  using Meal = std::array<std::string, helpings>;  // the foods' keys; empty: none

  // A customer is waiting while customer and timeOut are both set; Dismiss clears both but does
  // not move the figure itself.
  struct Place {  // at the counter
    std::string bubble, button;
    float x;
    Ref<Node> customer = {};
    Meal order = {};
    Tween timeBar = {}, fading = {};
    Handler<> timeOut = {};
  };

  Ref<DraggedCopy> drags;
  Ref<Node> panzi, gukeButton, totualFinger;
  FIELDS(GuidedGame, drags, panzi, gukeButton, totualFinger)
  OPERATIONS(GuidedGame, EnterNextKeren, EnterSecondKeren)

  Place first = {"duihuakuang1", "gukeButton", 0}, second = {"duihuakuang2", "gukeButton2", 500};
  Nodes kerens, controls;
  // Set when the time of a customer from EnterNextKerenInGame2 runs out, so that Enter does not
  // bring the same figure straight back.
  Ref<Node> lastOutKeren;
  size_t kerenID = 0;
  Meal plate;
  Routine serving;

  Node& OrderSlot(const Place& place, int index) const { return Numbered(place.bubble + "shiwu", index + 1); }
  Node& PlateSlot(int index) const { return Numbered("panzishiwu", index + 1); }
  static void ShowFood(Node& slot, const std::string& key) {
    slot.child("food").showOnly(key.empty() ? Ref<Node>() : slot.find(key));
  }
  int FreeSlot() const { return indexIn(plate, ""); }  // `helpings`: it is full

  GamePrimaryT13L4() {
    pace = {.again = 4};
    startsAgain = true;
    slowestTempo = 0.5;
    showsHow = false;
  }

  void start() override {
    kerens = childrenOf(node("kerens"));
    kerenID = size_t(Random::between(0, int(kerens.size()) - 1));
    for (const Food& food : foods) controls.push_back(node(food.button));
    controls.insert(controls.end(), {gukeButton, node(second.button)});
    for (int slot = 0; slot < helpings; ++slot) controls.push_back(PlateSlot(slot));
    SetChoices(controls);
    choices.above = gukeButton;
    // A child names the whole meal while the first machine still pours, and it may be three colas.
    choices.keepsOrder = choices.takesRepeats = true;
    for (const Food& food : foods)
      if (!food.machine) drags->Offer(node(food.button));
    drags->choiceAt = [this](Ref<Node> dish, Vec place) {
      constexpr float reach = 230, rim = -75;  // a dish that is let go at once is still below the plate
      // A drop 100 straight below the plate's middle is within the reach of 230 and still refused;
      // 50 below is accepted.
      const bool isAbove = place.y > panzi->position.y + rim;
      return isAbove && DraggedCopy::IsNear(place, panzi->position, reach) ? dish : Ref<Node>();
    };
    GuidedGame::start();
  }

  // ---- customers and their orders ----

  Routine StartGame(int stage) override {
    if (TakePrologue()) co_await prologue();
    AskLine(introduction());
    // Comes after the prologue, which leaves its three foods on the plate and moves it away.
    FreshPlate();
    Dismiss(first);
    co_await Enter(first);
    Order(first, DrawMeal());
    Say("T13L4ShiwuChuxian");
    Fade(first, 2, 2 * fadeBases[stage - 1]);
    RunTimeBar(first, [this] { TimeIsUp(first); });
    SetChoices(controls);
  }

  Tween Enter(Place& place) {
    // Goes round the list from the last figure and passes over up to three: those at the two
    // places and lastOutKeren. The loop ends only if the list holds another one.
    do {
      kerenID = (kerenID + 1) % kerens.size();
    } while (isAmong(Nodes{first.customer, second.customer, lastOutKeren}, kerens[kerenID]));
    place.customer = kerens[kerenID];
    // The figure may still be walking out from an earlier round; that tween would work against the
    // entrance.
    Tween::stopAll(*place.customer);
    place.customer->position.x = entrance;
    behave(*place.customer, "daiji");
    Say("T13L4RenwuJinchang");
    return tween(place.customer, 1).xTo(place.x);
  }

  void Dismiss(Place& place) {
    place.timeBar.stop();
    place.fading.stop();
    place.timeOut = {};
    place.customer = {};
    node(place.bubble).setActive(false);
  }

  static Meal DrawMeal() {
    Meal meal;
    for (std::string& key : meal) key = foods[Random::between(0, int(std::size(foods)) - 1)].key;
    return meal;
  }

  void Order(Place& place, const Meal& meal) {
    place.order = meal;
    for (int index = 0; index < helpings; ++index) {
      Node& slot = OrderSlot(place, index);
      ShowFood(slot, meal[size_t(index)]);
      // The marks of the last order may still be on the slots, and the last Fade may have left the
      // foods pale, which ShowOrder sets right below.
      slot.child("tick").setActive(false);
      slot.child("cross").setActive(false);
    }
    ShowOrder(place, 1);
    node(place.bubble).setActive(true);
  }

  void ShowOrder(const Place& place, float alpha) {
    for (int index = 0; index < helpings; ++index) OrderSlot(place, index).child("food").alpha = alpha;
  }

  // From 2 the order stays whole at first; below 1 it pales in fifths.
  void Fade(Place& place, float from, double time) {
    constexpr float steps = 5;
    place.fading = tween(node(place.bubble), time).vary(from, 0, [this, &place](float value) {
      // Rounded down to fifths and capped at 1: a value of 1.5 gives 1.4 and so 1, 0.7 gives 0.6,
      // and less than 0.2 gives 0.
      ShowOrder(place, std::min(1.f, std::floor(value * steps) / steps));
    });
  }

  Picture& UsedTime(const Place& place) const { return node(place.bubble + "shijiantiao2").get<Picture>(); }

  void RunTimeBar(Place& place, Handler<> timeOut) {
    UsedTime(place).fill = Picture::FromLeft;
    UsedTime(place).filled = 0;
    place.timeOut = std::move(timeOut);
    ResumeTimeBar(place);
  }

  void ResumeTimeBar(Place& place) {
    const Ref<Picture> used = UsedTime(place);
    place.timeBar.stop();
    // The time left follows from the bar: at 0 it is the full 30 seconds, at 0.4 it is 18, and the
    // bar fills at the same speed either way.
    place.timeBar = tween(used->node(), patience * (1 - used->filled))
                        .ease(Ease::Linear)
                        .vary(used->filled, 1, [used](float part) { used->filled = part; })
                        .then(place.timeOut);
  }

  // A food that is still being made is not finished: nothing may follow the end of the time.
  void TimeIsUp(Place& place) {
    place.fading.stop();
    ShowOrder(place, 1);  // so that the child sees what it was
    serving.stop();
    panzi->setActive(false);
    node("gukeButton/ready").setActive(false);
    // The customer is passed as a Ref of its own, since Dismiss may clear place.customer while the
    // figure still storms off.
    StormOff(place.customer);
    first.timeBar.stop();
    first.timeOut = {};
    Dismiss(second);
    Decide(false);
    after(frames(2), [this] { Say(introduction() + "ShijianDao"); });  // behind the comfort, which would cut it short
  }

  Routine StormOff(Ref<Node> customer) {
    co_await behave(*customer, "shengqi");
    walkOut(*this, customer, wayOut, 1);
  }

  // One more customer beside the one who is served, for a scene or a script that asks for a rush.
  void EnterNextKeren() { EnterNextKerenInGame2(false); }
  void EnterSecondKeren() { EnterNextKerenInGame2(true); }
  Routine EnterNextKerenInGame2(bool pos2) {
    constexpr float astray = 50;
    for (Place* waiting : {&first, &second})
      if (waiting->customer && waiting->timeOut) ResumeTimeBar(*waiting);
    Place& place = pos2 || first.customer ? second : first;
    // A plate that lies at the counter keeps what the child has put on it. One that is more than
    // 50 away, compared as squares, is set out afresh and empty.
    if (squaredLength(panzi->position - onCounter) > astray * astray) FreshPlate();
    co_await Enter(place);
    node(place.button).setActive(true);
    Order(place, DrawMeal());
    Fade(place, 1, 10);
    RunTimeBar(place, [this, &place] {
      lastOutKeren = place.customer;
      TimeIsUp(place);
      Dismiss(place);
      node(second.button).setActive(false);
    });
  }

  // ---- the plate ----

  void FreshPlate() {
    // A plate that is still gliding out or being put down would leave the counter again, so its
    // tween is stopped first.
    Tween::stopAll(*panzi);
    panzi->position = onCounter;
    panzi->setActive(true);
    for (int slot = 0; slot < helpings; ++slot) Put(slot, "");
  }

  // All changes to the plate go through here, which keeps the list, the picture, the slot's button
  // and the ready sign in step. An empty key clears the slot.
  void Put(int slot, const std::string& key) {
    plate[size_t(slot)] = key;
    ShowFood(PlateSlot(slot), key);
    PlateSlot(slot).interactable = !key.empty();
    node("gukeButton/ready").setActive(FreeSlot() == helpings);
  }

  Routine AwaitAnswer() override { return serving = Serve(); }

  Routine Serve() {
    constexpr double machineSpeed = 1.7;
    for (co_await Choose(); chosen != gukeButton || FreeSlot() < helpings; co_await Choose()) {
      // Foods are told by the name of the pressed node; plate slots and the customers' buttons
      // give end.
      const Food* food = std::ranges::find(foods, chosen->name(), &Food::button);
      if (chosen == gukeButton) {
        Say(introduction() + "ShiwuBugou");
        Log::Debug("播放语音：食物不够，无法提交答案!");
      } else if (food == std::end(foods)) {
        TakeOff(chosen);
      } else if (FreeSlot() == helpings) {
        Say(introduction() + "Zhuangman");
        Log::Debug("啊哦，盘子已经装满了");
      } else if (food->machine) {
        Say(food->noise);
        co_await node(food->machine).anim().play(food->key).speed(machineSpeed);
        // The free slot is looked up when the machine is done. No other press is handled
        // meanwhile, since Choose is not called again until the food is on the plate.
        Put(FreeSlot(), food->key);
      } else {
        Put(FreeSlot(), food->key);
        co_await seconds(0.5);
      }
    }
    Judge();
  }

  void TakeOff(Ref<Node> pressed) {
    for (int slot = 0; slot < helpings; ++slot)
      if (pressed == PlateSlot(slot)) Put(slot, "");
  }

  Tween HandOver() {
    // Both clocks stop before the first wait in Judge, or the time could run out in the middle of
    // the judging.
    first.timeBar.stop();
    second.timeBar.stop();
    first.fading.stop();
    ShowOrder(first, 1);
    node("gukeButton/ready").setActive(false);
    Say("T13L4PanziFei");
    return tween(panzi, 0.7).moveTo(handedOver);
  }

  void Mark(int index, bool isServed) {
    Say(isServed ? "T13L4Dui" : "T13L4Cuo");
    OrderSlot(first, index).child(isServed ? "tick" : "cross").setActive(true);
  }

  // Each food on the plate meets one wish, wherever it lies.
  Routine Judge() {
    HandOver();
    Meal unmatched = plate;
    int correctCount = 0;
    for (int index = 0; index < helpings; ++index) {
      co_await seconds(0.5);
      const auto match = std::ranges::find(unmatched, first.order[size_t(index)]);
      Mark(index, match != unmatched.end());
      if (match == unmatched.end()) continue;
      // A food that has met a wish is emptied so that it cannot meet another. For the order kele,
      // kele, shutiao and the plate shutiao, kele, hanbao the marks are tick, cross, tick: two of
      // three, so wrong.
      match->clear();
      ++correctCount;
    }
    co_await seconds(0.5);
    const bool isRight = correctCount == helpings;
    Log::Debug("正确次数:" + std::to_string(correctCount));
    Log::Debug(isRight ? "答对了" : "答错了");
    if (isRight) Thank(first.customer, 1.5);
    else Complain(first.customer);
    // Thank and Complain hold the customer themselves, so the place can be cleared while they
    // still run.
    Dismiss(first);
    Decide(isRight);
  }

  static std::string VoiceOf(const Node& customer) { return customer.name() == "lu_spine" ? "T13L4Nv" : "T13L4Nan"; }

  Routine Thank(Ref<Node> customer, double stays) {
    Say(VoiceOf(*customer) + "Xiao");
    behave(*customer, "huidazhengque");
    co_await seconds(stays);
    walkOut(*this, customer, wayOut, 1);
    tween(panzi, 1).moveTo(panziOutPosition).then([this] { panzi->setActive(false); });
  }

  Routine Complain(Ref<Node> customer) {
    Say(VoiceOf(*customer) + "Nu");
    tween(panzi, 0.7).moveTo(refused);
    StormOff(customer);
    // Shorter than pace.again, so that the plate is hidden before FreshPlate sets it out anew, not
    // after.
    co_await seconds(3);
    panzi->setActive(false);
  }

  // ---- a customer is served for the child to watch ----

  Routine prologue() {
    static const Meal shown = {"bingqilin", "danta", "hanbao"};
    Present(node("yunyun_spine"), 4, "T13L4Yunyun");
    Log::Debug("播放菠朵对游戏规则的语音介绍");
    co_await at(5);
    co_await Enter(first);
    // An empty order opens the bubble without foods, which then appear one by one. first.order
    // stays empty, so the ticks are set by Mark directly and Judge is not used.
    Order(first, {});
    // The bar runs for show here: its handler does nothing, so the end of the time could not bring
    // a verdict.
    RunTimeBar(first, [] {});
    for (int index = 0; index < helpings; ++index) {
      Say("T13L4ShiwuChuxian");
      ShowFood(OrderSlot(first, index), shown[size_t(index)]);
      co_await seconds(0.3);
    }
    co_await at(7.1);
    Tell(introduction() + "Prologue");
    Log::Debug("播放教程语音，首先按照顾客要求....");
    totualFinger->position = node("hanbaoButton").position + fromFingertip;
    totualFinger->setActive(true);
    for (int index = 0; index < helpings; ++index) {
      const std::string& key = shown[size_t(index)];
      co_await ShowTap(node(std::ranges::find(foods, key, &Food::key)->button), 1);
      // None of the three foods shown comes from a machine, so each can be put down right after
      // the tap.
      Put(index, key);
      Mark(index, true);
      if (index == 1) co_await seconds(0.5);
    }
    co_await ShowTap(gukeButton, 0.5);
    totualFinger->setActive(false);
    co_await HandOver();
    Thank(first.customer, 0.8);
    Dismiss(first);
    co_await at(22);
  }

  Routine ShowTap(Ref<Node> target, double lasts) {
    co_await tween(totualFinger, 1).moveTo(target->position + fromFingertip);
    co_await tween(totualFinger, lasts / 2).scaleTo(0.75f).yoyo();
  }
};
COMPONENT(GamePrimaryT13L4)

}  // namespace app
