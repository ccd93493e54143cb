// Two photographs of the outing differ in one place, then in two, then in three.
#include "app/games/common/Differences.h"
#include "app/games/common/Wipes.h"
#include "app/games/units07-12/StageChoiceGame.h"

namespace app {

// StartGame plants as many differences as the stage number and brings the pictures in. Each find
// then moves right on to the next difference, until none is left.
struct GamePrimaryT8L5 : StageChoiceGame {
  static constexpr float away = 1000;  // above and below the screen

  Ref<Differences> differences;
  Ref<Backgrounds> bgs;
  FIELDS(StageChoiceGame, differences, bgs)

  Node& Root() const { return node("ti" + std::to_string(gameLayer) + "Root"); }

  Routine StartGame(int stage) override {
    bgs->Next();
    Node& spots = Root().child("B/spots");
    const int places = int(spots.children().size());
    // The stage number is also the count of distinct spots, so a picture needs at least that many.
    differences->Set(spots, Root().child("A/spots"), Random::distinct(stage, 0, places - 1));
    right = differences->next();
    Root().setActive(true);
    Say("T7L4BigPicEnter");
    for (Node* picture : Root().children()) {
      // Lifted by 1000 and then moved by -1000, a picture ends exactly where it was laid out,
      // whatever that place is.
      picture->position.y += away;
      tween(picture, 1).delay(0.1).moveBy({0, -away}).ease(Ease::OutBack);
    }
    co_await seconds(1.2);
    co_await HearOut(1.8);
  }

  Routine OnChoiceGame(Ref<Node> spot) override {
    if (!differences->Find(spot)) co_return OnAnswerError();
    // left() is read after Find has counted this spot, and next() is asked for only while
    // something remains.
    if (differences->left() == 0) co_return OnAnswerCorrect();
    right = differences->next();
    const Routine praise = PraiseStep(pace.mark, pace.fadeOut);
    co_await praise;
    AwaitAnswer();
  }

  void DoGameFadeOut() override {
    Say("T7L4BigPicQuit");
    const Ref<Node> root = Root();
    // Here the root moves as a whole, and it is switched off only once it is out of sight.
    tween(root, 1).moveBy({0, -away}).ease(Ease::InOutQuint).then([root] { root->setActive(false); });
  }
};
COMPONENT(GamePrimaryT8L5)

}  // namespace app
