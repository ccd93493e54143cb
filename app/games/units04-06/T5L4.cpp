// Five dishes are washed in the order of their numbers: upwards in the first round, then downwards. One that is taken
// out of turn finds no hold in the rack, breaks, and comes back whole.
#include "app/games/units04-06/CurtainGame.h"
#include "app/gameshell/Mascot.h"

namespace app {

struct GamePrimaryT5L4 : CurtainGame {
  static constexpr size_t count = 5;
  static constexpr Vec dishPos[count] = {{-200, 136}, {200, 136}, {-200, -136}, {200, -136}, {0, 0}};
  static constexpr double battleEndsAfter = 1.2;  // seconds from the answer that decides it

  Ref<Node> panzi, jiazi;  // the dishes; the places of the rack
  FIELDS(CurtainGame, panzi, jiazi)

  Nodes dishes;  // in the order in which they are due

  GamePrimaryT5L4() : CurtainGame(4.6) {
    ConstReplayQuestionTime = 10;
    choices.coneFrom = 45;  // the middle dish lies aslant of all others
    choices.keepsOrder = true;
  }

  // Five in a row; later one of each pair from 9 and 8 down to 1 and 0.
  static std::vector<int> DrawNumbers(int round) {
    const int lowest = round == 1 ? Random::between(1, 6) : 0;
    std::vector<int> daan;
    for (int i = 0; i < int(count); ++i) daan.push_back(round == 1 ? lowest + i : 9 - 2 * i - Random::between(0, 1));
    return daan;
  }

  Routine OnStart(int round) override {
    LayTable(DrawNumbers(round));
    node("rising").setActive(round == 1);
    node("falling").setActive(round > 1);
    if (round == 1) Ask("先洗数字最小的盘子！", introduction(1));
    else Ask("先洗数字最大的盘子！", introduction());
    co_await seconds(0.5);
    for (size_t turn = 0; turn < count; ++turn) co_await WashNext(turn);
    co_await seconds(1.5);
    Verdict(true);
    co_await seconds(round < roundCount ? 2.1 : 2.8);
  }

  void LayTable(const std::vector<int>& daan) {
    const std::vector<int> randomPos = Random::distinct(int(count), 0, int(count) - 1);
    dishes = childrenOf(*panzi);
    Nodes byPlace(count);  // so that the focus does not begin on the answer
    for (size_t i = 0; i < count; ++i) {
      Node& dish = *dishes[i];
      setText(dish.child("Text"), daan[i]);
      Serve(dish, dishPos[randomPos[i]]);
      byPlace[size_t(randomPos[i])] = dish;
    }
    SetChoices(byPlace);
  }

  static void Serve(Node& dish, Vec place) {
    dish.setActive(true);
    dish.interactable = true;
    dish.position = place;
    dish.scale = {1, 1, 1};
    dish.child("dirt").alpha = 1;
    dish.child("pan").anim().play("ruchang");
  }

  Routine WashNext(size_t turn) {
    const Ref<Node> due = dishes[turn], place = jiazi->nth(turn);
    right = due;
    co_await Choose();
    while (chosen != due) {
      CountMiss();
      if (IsPk()) Settle(false, battleEndsAfter);
      const Vec oldPosDish = chosen->position;
      co_await Wash(chosen, place);
      co_await Break(chosen);
      Serve(*chosen, oldPosDish);
      co_await seconds(0.5);
      co_await Choose();
    }
    ++currectCount;
    if (turn + 1 == count) EndQuestion();
    if (turn + 1 == count && IsPk()) Settle(true, battleEndsAfter);
    co_await Wash(due, place);
    Say("EffectClink");
    node("mascot").get<Mascot>().React(true);
    co_await due->child("pan").anim().play("huidacuowu");  // it wobbles
  }

  // Right or wrong, it is washed and flies to the next free place.
  Routine Wash(Ref<Node> dish, Ref<Node> place) {
    constexpr float inRack = 0.64f;
    Hush(asked);
    dish->interactable = false;
    if (!ByRemote()) co_await tween(dish, 0.15).scaleTo(1.2f).yoyo();
    Say("T5L4WashDish");
    dish->child("shui").setActive(true);
    co_await tween(dish->child("dirt"), 1.2).fadeTo(0).ease(Ease::InQuad);
    dish->child("shui").setActive(false);
    co_await tween(dish, 1.2).worldTo(place->worldPosition()).scaleTo(inRack);
  }

  Routine Break(Ref<Node> dish) {
    const Ref<Node> whole = dish->child("pan"), shards = dish->child("polie");
    Say("T5L4BreakDish");
    Verdict(false);
    whole->setActive(false);
    shards->setActive(true);
    co_await shards->anim().play("polie");
    shards->setActive(false);
    whole->setActive(true);
  }
};
COMPONENT(GamePrimaryT5L4)

}  // namespace app
