// A claw machine. The monkey thinks of a fruit; the child moves the claw over it and lets it grab.
#include "app/gameshell/Early.h"
#include "app/gameshell/QuestionGame.h"
#include "app/ui/InputMgr.h"

namespace app {

struct GamePrimaryT1L4 : QuestionGame {
  static constexpr int kinds = 12;
  std::vector<std::string> fruits, wishes;  // of each kind its picture, and how the monkey asks for it
  Ref<Node> claw, hand, wish, success, monkey;
  FIELDS(QuestionGame, fruits, wishes, claw, hand, wish, success, monkey)

  std::vector<int> targets = Random::distinct(3, 0, kinds - 1);
  Nodes slots;
  Tween travel;  // of the claw to the slot that the remote has selected
  Early<Ref<Node>> early{*this};

  void start() override {
    for (const Ref<Node> slot : node("fruits_locations").children()) {
      slots.push_back(slot);
      slot->child("fruit").scale = {};
    }
    wish->setActive(false);
    SetChoices(slots);
    for (const Ref<Node>& slot : slots) slot->get<Button>().selected.add([this, slot] { MoveClaw(slot); });
    QuestionGame::start();
  }

  // While the claw travels it cannot grab: OK would fetch what lies on the way. It grabs when it has arrived.
  void update() override {
    QuestionGame::update();
    const bool isOpen = canChoice && !GetPause(), travels = isOpen && travel.running();
    Input::enterClicks = !travels;
    if (travels && InputMgr::GetKeyDown(KeyCodeInput::Enter)) early.Keep(Input::focus);
    if (!isOpen || travels) return;
    if (const auto slot = early.Take(); slot && *slot == Input::focus) (*slot)->get<Button>().click();
  }
  void hidden() override { Input::enterClicks = true; }

  static float Above(const Node& slot, const Node& claw) { return slot.position.x - claw.parent()->position.x; }
  void MoveClaw(Ref<Node> slot) {
    const float place = Above(*slot, *claw);
    if (chosen || (claw->position.x == place && !travel.running())) return;  // it grabs, or is there
    if (canChoice) Say("T1L4Move");
    travel = tween(claw, 0.6).xTo(place);
  }

  Routine ShowSubject(int question) override {
    const int target = targets[size_t(question - 1)];
    std::vector<int> offered = {target};
    for (const int further : Random::distinct(3, 1, kinds - 1)) offered.push_back((target + further) % kinds);
    Random::shuffle(offered);

    Say("T1L4In");
    chosen = {};
    SetChoices(slots);
    Input::focus = slots.front();  // where the claw waits
    MoveClaw(slots.front());
    for (size_t i = 0; i < slots.size(); ++i) {
      const Ref<Node> slot = slots[i], fruit = slot->child("fruit");
      const double comes = 0.3 * double(i + 1);
      slot->interactable = false;  // nobody means what has not come yet
      after(comes + PressTime::thingSeen, [slot] { slot->interactable = true; });
      imageOf(fruit->child("picture")) = fruits[size_t(offered[i])];
      fruit->moveTo(slot, false);
      fruit->scale = {};
      tween(fruit, 1).delay(comes).scaleTo(1).ease(Ease::OutBack);
      fruit->anim().play("sway", Loop).speed(0.1 * Random::between(6, 15));
      if (offered[i] == target) right = slot;
    }
    imageOf(wish->child("picture")) = fruits[size_t(target)];
    imageOf(success->child("picture")) = fruits[size_t(target)];
    wish->setActive(true);
    wish->anim().play("pop");
    Ask(wishes[size_t(target)], "T1L4Fruit" + std::to_string(target + 1));
    co_await seconds(2.2);
  }

  // ---- the grab ----
  void Grip(bool closes) {
    tween(hand->child("arm_left"), 0.3).turnTo({0, 0, closes ? -3.f : -16.f});
    tween(hand->child("arm_right"), 0.3).turnTo({0, 0, closes ? 3.f : 16.f});
  }

  Routine BeforeJudged(Ref<Node> slot) override {
    const Ref<Node> fruit = slot->child("fruit"), hold = hand->child("hold");
    const float rest = hand->position.y;
    Say("T1L4Claw");
    travel.stop();
    tween(claw, 0.15).xTo(Above(*slot, *claw));
    const float fruitInWindow = slot->position.y - claw->parent()->position.y;
    co_await tween(hand, 1.5).yTo(fruitInWindow - hold->position.y);
    Grip(true);
    co_await at(2);
    fruit->moveTo(hold);
    tween(fruit, 0.3).moveTo({});
    co_await at(3);
    tween(hand, 1.5).yTo(rest);
    co_await at(5);
  }

  Routine ShowAnswer(Ref<Node> slot, bool isCurrect) override {
    const Ref<Node> fruit = hand->child("hold/fruit");
    if (isCurrect) {
      SoundMgr::Instance()->PlayCorrect();
      fruit->scale = {};
      Grip(false);
      monkey->anim().play("hop", Loop);
      const Vec middle = success->position;
      success->setActive(true);
      success->scale = {};
      tween(success, 0.5).scaleTo(1).ease(Ease::OutBack);
      co_await seconds(1);
      for (const Ref<Node> other : slots)
        if (const Ref<Node> left = other->find("fruit")) tween(left, 0.5).scaleTo(0);
      co_await at(1.4);
      co_await tween(success, 0.6).worldTo(monkey->worldPosition()).scaleTo(0.1f).ease(Ease::InQuad);  // yummy
      success->setActive(false);
      success->position = middle;
      wish->setActive(false);
      monkey->anim().play("breathe", Loop);
      fruit->moveTo(slot, false);
      fruit->scale = {};  // it is eaten
    } else {
      SoundMgr::Instance()->PlayError();
      fruit->child("sorry").setActive(true);
      fruit->anim().play("shake");
      co_await seconds(1.5);
      fruit->child("sorry").setActive(false);
      Grip(false);
      fruit->moveTo(slot);
      tween(fruit, 0.8).moveTo({}).ease(Ease::OutBounce);
      co_await seconds(1.2);
      fruit->anim().play("sway", Loop);
      chosen = {};
      if (ByRemote() && Input::focus) MoveClaw(Input::focus);  // the ring may have been led on
    }
  }
};
COMPONENT(GamePrimaryT1L4)

}  // namespace app
