// Roads run over and under each other, and one of them reaches the viruses. The ambulance drives the chosen one.
#include "app/games/units07-12/StageChoiceGame.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT7L3 : StageChoiceGame {
  static constexpr Vec outOfView = {-1281, 0};

  Ref<Node> doctor;
  FIELDS(StageChoiceGame, doctor)

  Ref<Node> rootCurrent, currentViruals, safer;
  int currentSubStage = 1;  // the map, and the number of its right route

  GamePrimaryT7L3() { pace = {.title = 3, .tap = 0.3, .mark = 0, .fadeOut = 2, .next = 2, .again = 2.1, .lost = 2}; }

  Routine StartGame(int stage) override {
    doctor->anim().play("chutidongzuo");
    if (rootCurrent) co_await SlideOut();
    else co_await BeforeFirstMap();
    ShowStage(Random::between(1, stage + 1));
    Say("T7L3CE");
    Staging::enter(*currentViruals);
    currentViruals->anim().queue("daiji", Loop, 1);
    co_await seconds(1);
    for (const Ref<Node>& label : toShowList) {
      Say("T7L3CS");
      Staging::enter(*label);
      co_await seconds(entryGap);
    }
  }

  Routine BeforeFirstMap() {
    isGameStart = false;  // play time begins with it
    co_await seconds(1);
    isGameStart = true;
  }
  Routine SlideOut() {
    Say("T7L4BigPicQuit");
    co_await tween(rootCurrent, 1).moveTo(outOfView).fadeTo(0).ease(Ease::OutCubic);
    rootCurrent->setActive(false);
  }

  void ShowStage(int number) {
    const std::string stage = "stage" + std::to_string(gameLayer);
    Node& map = node(stage + "_" + std::to_string(number));
    currentSubStage = number;
    rootCurrent = node(stage + "Root");
    safer = OfStage("saferStage");
    currentViruals = OfStage("virualsStage");
    currentViruals->position = map.child("end" + std::to_string(number)).position;
    toShowList = childrenOf(rootCurrent->child("labels"));
    SetChoices(toShowList);
    LinkRound();
    right = toShowList[size_t(currentSubStage - 1)];
    map.setActive(true);
    rootCurrent->setActive(true);
    Say("T7L4BigPicEnter");
  }

  // Among two or three routes each arrow key leads on, and from the last to the first again.
  void LinkRound() {
    const size_t count = toShowList.size();
    for (size_t i = 0; gameLayer < 3 && i < count; ++i) {
      Button& label = toShowList[i]->get<Button>();
      label.down_ = label.right_ = toShowList[(i + 1) % count];
      label.up_ = label.left_ = toShowList[(i + count - 1) % count];
    }
  }

  void DoGameProgress() override {
    if (safer->active()) Say("T7L3Huidacuowu");
    safer->setActive(false);
  }

  Routine OnChoiceGame(Ref<Node> label) override {
    const int route = indexIn(toShowList, label) + 1;
    const std::string map = std::to_string(currentSubStage);
    Say("T7L3Q" + std::to_string(gameLayer) + "M" + map + "R" + std::to_string(route));
    safer->setActive(true);
    co_await safer->anim().play("ditu" + map + "_luxian" + std::to_string(route));
    const bool isRight = route == currentSubStage;
    doctor->anim().play(isRight ? "guzhang" : "tanxi");
    if (isRight) WipeOutViruses();
    Decide(isRight);
  }

  void WipeOutViruses() {
    currentViruals->anim().play("xiaomie");
    Say("T7L3Xinzeng");
    Say("T7L3CD");
  }
};
COMPONENT(GamePrimaryT7L3)

}  // namespace app
