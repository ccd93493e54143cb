// A train carries one box too many: the child has the crane lift the one without which the others make the sum.
#include "app/core/StringHelper.h"
#include "app/games/common/Swaps.h"
#include "app/games/units13-18/GuidedGame.h"
#include "engine/lists.h"

namespace app {

// So many numbers that make the sum, and one more.
static std::vector<int> dealNumbers(int sum, int parts) {
  std::vector<int> numbers = {Random::between(1, parts == 2 ? sum - 2 : sum / 2 - 1)};
  int rest = sum - numbers.front();
  for (int toCome = parts - 2; toCome > 0; --toCome) {
    numbers.push_back(Random::between(1, rest - toCome));
    rest -= numbers.back();
  }
  numbers.push_back(rest);
  numbers.push_back(Random::between(1, 9));
  return numbers;
}

struct GamePrimaryT14L4 : GuidedGame {
  static constexpr float xipan_moveSpeed = 220;
  static constexpr float raised = -70, lowered = -272;
  static constexpr float entrance = 1250, wayOut = -1300;

  Ref<Node> xipanRoot, xipan_spine, cable, deng, display;
  FIELDS(GuidedGame, xipanRoot, xipan_spine, cable, deng, display)

  Ref<Node> train, aimedAt;
  Nodes places;  // of the boxes
  std::vector<int> numberList;
  int numberSum = 0;
  Tween craneMove;

  GamePrimaryT14L4() { pace = {.mark = 2, .next = 4.5, .lost = 0}; }

  Routine StartGame(int stage) override {
    AskLine(introduction());
    train = node(stage == 1 ? "xiaohuoche" : "dahuoche");
    numberSum = stage == 1 ? 10 : Random::between(12, 15);
    numberList = dealNumbers(numberSum, stage + 1);
    mixLoosely(numberList);
    Load(train->child("xiangzit"));
    ShowNumber(0, true);
    Say("T14L4HuocheChuchang");
    Tween::stopAll(*train);
    train->position.x = entrance;
    train->setActive(true);
    co_await tween(train, 3).xTo(0);
    for (const Ref<Node>& place : places) place->child("number").setActive(true);
    for (int number = 0; number <= numberSum; ++number) {
      ShowNumber(number, number < numberSum);
      co_await seconds(0.1);
    }
    Say("T14L4Jingbao");
    right = *std::ranges::find_if(places, [this](const Ref<Node>& place) { return SumWithout(place) == numberSum; });
    SetChoices(places);
    AskLine("T14L4Sum" + std::to_string(numberSum));
    co_await MoveXipan(places.front());
  }

  void Load(Node& row) {
    constexpr float centredForFour = 50;
    row.position.x = gameLayer == 2 ? centredForFour : 0;
    places = childrenOf(row);
    for (size_t i = 0; i < places.size(); ++i) places[i]->setActive(i < numberList.size());
    places.resize(numberList.size());
    for (size_t i = 0; i < places.size(); ++i) {
      Node& number = places[i]->child("number");
      setText(number, numberList[i]);
      number.child("dots").showOnly(numberList[i] - 1);  // for who counts rather than adds
      number.setActive(false);
    }
  }

  void ShowNumber(int number, bool isGreen) {
    setText(*display, StringHelper::TwoDigits(number));
    display->get<Text>().color = isGreen ? "#7CF08C" : "#FF8C9A";
    deng->showOnly(isGreen ? "lvdeng" : "hongdeng");
  }

  void DoGameProgress() override { display->anim().play("pulse", Loop); }

  Tween MoveXipan(Ref<Node> place) {
    if (place == aimedAt) return craneMove;
    aimedAt = place;
    const float stop = place->parent()->position.x + place->position.x;
    craneMove.stop();
    Hum("T14L4JiqiYidong", true);
    craneMove = tween(xipanRoot, std::abs(stop - xipanRoot->position.x) / xipan_moveSpeed).xTo(stop);
    return craneMove.then([this] { Hum("T14L4JiqiYidong", false); });
  }

  void GameUpdate() override {
    if (canChoice && ByRemote() && isAmong(places, Input::focus)) MoveXipan(Input::focus);
  }

  Tween Hoist(float to) {
    Say("T14L4JiqiXiajiangShangsheng");
    return tween(xipan_spine, 1).vary(xipan_spine->position.y, to, [this](float y) {
      xipan_spine->position.y = y;
      cable->position.y = y / 2;
      cable->size.y = -y;
    });
  }

  int SumWithout(Ref<Node> place) const {
    int rest = 0;
    for (size_t i = 0; i < places.size(); ++i) rest += places[i] == place ? 0 : numberList[i];
    return rest;
  }

  Routine OnChoiceGame(Ref<Node> place) override {
    const Ref<Node> box = place->child("box");
    co_await MoveXipan(place);
    if (!ByRemote()) co_await seconds(0.2);
    co_await Hoist(lowered);
    Say("T14L4JiqiXizhuXiangzi");
    co_await xipanRoot->anim().play("xi");
    box->moveTo(xipan_spine);
    Hoist(raised);
    if (SumWithout(place) == numberSum) CarryOff(box, place);
    else DropBack(box, place);
  }

  Routine CarryOff(Ref<Node> box, Ref<Node> place) {
    display->anim().reset();
    ShowNumber(numberSum, true);
    Decide(true);
    co_await at(2.5);
    Say("T14L4Laba");
    tween(train, 2).xTo(wayOut).ease(Ease::InCubic);
    co_await at(3);
    co_await tween(box, 0.4).scaleTo(0);
    co_await at(4.4);  // out of sight it is put back, for the next load
    box->moveTo(place, false);
    box->position = {};
    box->scale = {1, 1, 1};
    train->setActive(false);
    aimedAt = {};
  }

  // While it hangs in the air, the signal shows what the others make.
  Routine DropBack(Ref<Node> box, Ref<Node> place) {
    ShowNumber(SumWithout(place), false);
    co_await at(1);
    box->moveTo(place);
    co_await tween(box, 0.5).moveTo({}).ease(Ease::InQuad);
    ShowNumber(numberSum, false);
    Say("T14L4XiangziDiaoluo");
    co_await at(2);
    Decide(false);
  }
};
COMPONENT(GamePrimaryT14L4)

}  // namespace app
