// Which small fish has its mother's pattern? The two swim off together.
#include "app/gameshell/RoundGame.h"

namespace app {

// ShowDaYu picks a pattern and brings in the mother, ShowXiaoYu brings in the three young, and
// OnStart lets the child choose until the choice is right. The picked index ties all together, so
// the mother's pictures and the young must be in the same order.
class GamePrimaryT23L1 : public RoundGame {
 public:
  Ref<Node> yu, dong, xiaoxing_spine;
  FIELDS(RoundGame, yu, dong, xiaoxing_spine)

  GamePrimaryT23L1() : RoundGame(4) {}

 private:
  static constexpr float sceneWidth = 1280, swimsAt = 30;
  static constexpr Vec besideMother = {-250, 210}, turned = {0, 180, 0};
  Ref<Node> mother, young;

  float screenWidth() const { return node().size.x; }

  void Introduce() override { StartLoop(introduction(1)); }

  Routine OnStart(int round) override {
    ShowDaYu(IsPk() ? 1 : round);
    co_await seconds(3);
    ShowXiaoYu();
    // Offered in an order other than that of the children; right is a node, so the order has no
    // effect on which fish is correct.
    SetChoices({young->nth(1), young->nth(0), young->nth(2)});
    while (true) {
      co_await Choose();
      Count(chosen == right);
      if (chosen == right) break;
      co_await OptionError();
    }
    co_await OptionCorrect();
  }

  void ShowDaYu(int level) {
    if (level > 1) {
      Wipe();
      Say(introduction(2));
      xiaoxing_spine->anim().reset();
      xiaoxing_spine->alpha = 0;
      after(1, [this] { xiaoxing_spine->alpha = 1; });
    }
    // The cave scenery moves one scene width to the left for each level: level 3 stands at -2560.
    dong->position.x = -sceneWidth * float(level - 1);
    yu->showOnly(level - 1);
    mother = yu->nth(level - 1).child("mother");
    young = yu->nth(level - 1).child("young");
    const int result = Random::between(0, 2);
    mother->showOnly(result);
    right = young->nth(result);
    // Begins 200 units beyond the right edge, whatever the width of the screen, and swims in to
    // the middle.
    mother->position = {screenWidth() / 2 + 200, swimsAt};
    tween(mother, 4).xTo(0);
  }

  void ShowXiaoYu() {
    Say(introduction(3));
    Ask("哪条小鱼和妈妈的花纹一样？", introduction());
    for (Node* fish : young->children()) {
      fish->setActive(true);
      fish->anim().play("ruchang");
    }
  }

  Tween SwimUp() {
    Say(introduction(4));
    return tween(chosen, 1).moveTo(besideMother).turnTo(turned);
  }

  // The friend goes on through the cave that the young fish has left.
  void SwimIntoCave() {
    Say(introduction(6));
    xiaoxing_spine->anim().play("you" + std::to_string(right->index() + 1));
  }

  Routine OptionError() {
    // Taken before the fish moves, since SwimUp changes the position it has to return to.
    const Vec origionPos = chosen->position;
    co_await SwimUp();
    co_await tween(chosen, 1).moveTo(origionPos).turnTo({});
    FinalVerdict(false);
    co_await seconds(1);
  }

  Routine OptionCorrect() {
    EndQuestion();
    co_await SwimUp();
    co_await tween(mother, 1).turnTo(turned);
    Say(introduction(5));
    // The friend follows once the mother is gone. As a callback this does not hold up the young,
    // which leave at the same time as she does.
    tween(mother, 5).moveBy({screenWidth(), 0}).ease(Ease::InQuad).then([this] { SwimIntoCave(); });
    // The right one goes the mother's way over the same distance and time, so the pair keeps
    // together; the other two swim off to the opposite side.
    for (Node* fish : young->children())
      tween(fish, 5).moveBy({fish == right.get() ? screenWidth() : -screenWidth(), 0}).ease(Ease::InQuad);
    co_await at(6);
    chosen = xiaoxing_spine;  // the fish are leaving, so the mark stands by their friend
    FinalVerdict(true);
    co_await seconds(5);
  }
};
COMPONENT(GamePrimaryT23L1)

}  // namespace app
