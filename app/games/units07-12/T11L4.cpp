// Which way did the thief run? A photo shows what he passed. Every choice is played out: he runs there, and the camera
// at that exit takes a photo to compare.
#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT11L4 : PictureChoiceGame {
  Ref<Node> ditu, thief, cepao, cepao2, cameraLight, jiantou;
  FIELDS(PictureChoiceGame, ditu, thief, cepao, cepao2, cameraLight, jiantou)

  GamePrimaryT11L4() {
    rules = {.opensAfter = 1, .afterSelection = 25, .markStays = 2};
    pace.next = 1;
  }

  Node& At(const char* group, const std::string& exit) const { return SceneOf(*ditu).child(group).child(exit); }

  Routine RepeatGame() override {
    Say(asked);
    Node& buttons = ShowScene(*ditu).child("Buttons");
    SetChoices(buttons);
    Run(thief, "xiaotoupaobu");
    co_await seconds(0.8);
    Flash();
    co_await seconds(0.5);
    Say("T11L4PhotoSound");
    co_await seconds(1.8);
    right = buttons.nth(Random::between(0, 2));
    At("clues", right->name()).setActive(true);
    At("clues", right->name()).anim().play("xiaotu");
    NextQuestion();
    co_await seconds(1.2);
    jiantou->setActive(true);
  }

  // The arrows on the road serve every map.
  Routine GameStart() override {
    for (const std::string exit : {"Left", "Center", "Right"}) {
      Node& arrow = jiantou->child("to" + exit);
      arrow.solid = true;
      arrow.add<Touch>().click.add([=, this] { PressChoice(At("Buttons", exit)); });
    }
    co_return;
  }

  void Run(Ref<Node> runner, const char* clip) {
    Say("T11L4RunSound");
    runner->setActive(true);
    runner->anim().play(clip).then([runner] { runner->setActive(false); });
  }
  void Flash() {
    cameraLight->setActive(true);
    cameraLight->anim().play("shanguang").then([this] { cameraLight->setActive(false); });
  }

  Routine TryExit(std::string exit, double runTime) {
    jiantou->setActive(false);
    if (exit == "Left") Run(cepao, "xiaotoucepao");
    else if (exit == "Right") Run(cepao2, "xiaotoucepao2");
    else Run(thief, "yizhipao");
    co_await seconds(runTime);
    const Ref<Node> camera = At("cameras", exit);
    Flash();
    Say("T11L4PhotoSound");
    camera->setActive(true);
    camera->anim().play("paizhao");
    co_await seconds(1.3);
    camera->setActive(false);
  }

  Routine Refuse(Ref<Node> exit) override {
    co_await TryExit(exit->name(), 2);
    co_await seconds(0.5);
    after(refuseTime, [this] { jiantou->setActive(true); });
  }

  Routine ShowRight() override {
    co_await TryExit(right->name(), 1.8);
    At("clues", right->name()).setActive(false);
  }
};
COMPONENT(GamePrimaryT11L4)

}  // namespace app
