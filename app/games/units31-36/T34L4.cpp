// Cube views: a group of cubes is seen at an angle, and three cards show groups from above. Which is this one?
#include "app/games/common/CubeStack.h"
#include "app/games/units31-36/CubeViews.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

struct GamePrimaryT34L4 : ZupGameBasePanel {
  Ref<Node> RawImage, tiban;
  Ref<CubeStack> mainView;
  FIELDS(ZupGameBasePanel, RawImage, tiban, mainView)

  struct Row {
    int least, most, holes;
  };
  static constexpr Row rows[] = {{8, 10, 1}, {10, 12, 2}, {12, 15, 0}};
  static constexpr float slantYaw = -35, slantPitch = 38, fromAbove = 89.9f;  // degrees

  GamePrimaryT34L4() {
    pace.next = 4;
    refuseTime = 0.8;
    tipsPoint = true;
  }

  Routine RefreshGame() override {
    const Row& row = rows[gameIndex];
    const std::vector<CubeGroup> groups =
        CubeGroup::CalculationCubePos(Random::between(row.least, row.most), row.holes);
    const size_t answerIndex = size_t(Random::between(0, 2));
    for (size_t i = 0; i < groups.size(); ++i)
      CreateCube(tiban->children()[i]->child("view").get<CubeStack>(), groups[i], 0, fromAbove);
    CreateCube(*mainView, groups[answerIndex], slantYaw, slantPitch);
    RawImage->position = {-1100, 300};
    tween(RawImage, 0.5).xTo(-11);
    Say("T34L4BigTextureEnter");
    SetChoices(*tiban);  // each may be pressed as it appears
    right = tiban->children()[answerIndex];
    co_await AnswereEnter(0.2);
    Ask("从上面往下看，是哪一个？", introduction());
    co_await ChooseRight();
    co_await CorrectCor();
  }

  // The stack's plan begins with the row at the back, and it counts its cubes layer by layer.
  static void CreateCube(CubeStack& stack, const CubeGroup& group, float yaw, float pitch) {
    std::vector<CubeGroup::Column> columns;
    std::string plan;
    for (int z = CubeGroup::side - 1; z >= 0; --z) {
      for (int x = 0; x < CubeGroup::side; ++x) plan += std::to_string(columns.emplace_back(group.At(x, z)).size());
      if (z > 0) plan += '/';
    }
    stack.Build(plan);
    int number = 0;
    for (size_t level = 0; level < CubeGroup::levels; ++level)
      for (const CubeGroup::Column& column : columns)
        if (level < column.size()) stack.Paint(number++, column[level]);
    stack.yaw = yaw;
    stack.pitch = pitch;
  }

  Routine AnswereEnter(double time) {
    co_await seconds(0.6);
    Say("T34L4AnswerEnter");
    for (Node* button : tiban->children()) {
      button->setActive(true);
      button->anim().play("ruchang");
      co_await seconds(time);
    }
  }
  Routine AnswereOut(double time) {
    for (const Ref<Node> button : tiban->children()) {
      button->anim().play("xiaoshi").then([button] { button->setActive(false); });
      Say("T34L4AnswerOut");
      co_await seconds(time);
    }
  }

  Routine Refuse(Ref<Node> button) override {
    button->anim().play("huidacuowu");
    ShowFromTheSide(button->child("view").get<CubeStack>());
    co_return;
  }
  // The cubes on its card turn until they are seen as the heap is: one sees that these are others.
  Routine ShowFromTheSide(Ref<CubeStack> stack) {
    constexpr double turning = 0.5, seen = 1.4;  // seconds
    co_await Tilt(stack, turning, 1, 0);
    co_await seconds(seen);
    Tilt(stack, turning, 0, 1);
  }
  Tween Tilt(Ref<CubeStack> stack, double time, float from, float to) {  // 0: as the heap stands, 1: from above
    return tween(stack->node(), time).vary(from, to, [stack, this](float above) {
      if (stack != mainView) stack->node().scale = Vec{1, 1, 1} * std::lerp(0.8f, 1.f, above);  // it fills its card
      stack->yaw = slantYaw * (1 - above);
      stack->pitch = std::lerp(slantPitch, fromAbove, above);
    });
  }

  Routine CorrectCor() {
    chosen->anim().play("huidazhengque");
    Tilt(mainView, 0.5, 0, 1);
    co_await seconds(2);
    Correct();
    if (gameIndex == maxGameIndex) co_return;
    after(2, [this] {
      AnswereOut(0.2);
      tween(RawImage, 0.5).xTo(1300);
      Say("T34L4QuestionOut");
    });
  }
};
COMPONENT(GamePrimaryT34L4)

}  // namespace app
