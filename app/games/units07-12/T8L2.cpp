// The cook has chalked two outlines on the blackboard. For each, the child picks the food that fits it.
#include "app/games/common/FlyingCopy.h"
#include "app/games/units07-12/StageChoiceGame.h"

namespace app {

struct GamePrimaryT8L2 : StageChoiceGame {
  struct Slot {
    int item;             // the right one
    const char* picture;  // shows it on the board, and stands where and as the copy has to land
  };
  static constexpr Slot slots[3][2] = {
      {{2, "yu"}, {1, "yumi"}}, {{2, "yuan"}, {1, "fang"}}, {{3, "regou"}, {2, "jichi"}}};

  Ref<Node> blackboard;
  Ref<FlyingCopy> copies;
  FIELDS(StageChoiceGame, blackboard, copies)

  int progress = 0;  // the slot that waits

  GamePrimaryT8L2() {
    pace = {.tap = 0.3, .mark = 0, .fadeOut = 1, .next = 2};  // from the copy's landing
    tipMaxTime = 15;
  }

  const Slot& waiting() const { return slots[gameLayer - 1][progress]; }
  Node& Named(const std::string& name) const { return OfStage(name + "_Stage"); }
  Node& FrameOf(int slot) const { return Named("cursor" + std::to_string(slot + 1)); }

  Routine StartGame(int) override {
    progress = 0;
    DealUnseen(childrenOf(OfStage("items")));
    tween(blackboard, 1).moveTo({346, 0}).ease(Ease::OutQuint);
    Say("T7L4BigPicEnter");
    OfStage("stage").setActive(true);
    co_await OfStage("stage").anim().play("ruchang");
    for (int slot = 0; slot < 2; ++slot) {
      Say("T8L2Du");
      Staging::enter(FrameOf(slot));
      co_await seconds(entryGap);
    }
    co_await EnterChoices();
    co_await OpenSlot();
  }

  Routine OpenSlot() {
    right = Named("choice" + std::to_string(waiting().item));
    FrameOf(progress).child("light").setActive(true);
    FrameOf(progress).anim().play("guangbiao", Loop);
    Say("T8L2Xuxian");
    co_await seconds(0.7);
    Input::focus = toShowList.front();
  }

  Routine OnChoiceGame(Ref<Node> item) override {
    const Ref<Node> onBoard = Named(waiting().picture);
    item->anim().play("ruchang");
    co_await seconds(0.3);
    co_await copies->Fly(*item->children().back(), *onBoard, 1).turnTo(onBoard->rotation).ease(Ease::OutQuint);
    if (item != right) {
      co_await copies->copy->anim().play("huidacuowu");
      OnAnswerError();
      co_await seconds(0.7);
      copies->Vanish();
      co_return;
    }
    copies->Clear();
    onBoard->setActive(true);
    FrameOf(progress).setActive(false);
    if (progress == 1) co_return OnAnswerCorrect();
    co_await PraiseStep(0, 2);
    progress = 1;
    NextQuestion();
    co_await OpenSlot();
    AwaitAnswer();
  }

  void DoGameFadeOut() override {
    Say("T7L4BigPicQuit");
    for (const Ref<Node>& item : toShowList) Staging::vanish(item);
    for (const Slot& slot : slots[gameLayer - 1]) Staging::vanish(Named(slot.picture));
    const Ref<Node> picture = OfStage("stage");
    tween(picture, 1).delay(0.5).yTo(-1000).ease(Ease::OutCirc).then([picture] { picture->setActive(false); });
  }
};
COMPONENT(GamePrimaryT8L2)

}  // namespace app
