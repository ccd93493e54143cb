// What hides behind the gear? Its windows show a little of it as they turn.
#include "app/gameshell/StepGame.h"

namespace app {

// Each round Deal hides a picture in the gear and puts four pictures on the cards, one of them the
// same. RaiseGear brings the gear up and opens the cards, and PlayLayer takes picks until one is
// right. After a hit the gear rises away from the picture; after a miss the robot comes in with
// advice and the same question stays open, except in a Pk, where the miss ends the round.
class GamePrimaryT28L1 : public StepGame {
 public:
  Ref<Node> chilun, chilunSPine, chilunImage, daanImage, timu, jiqiren;
  FIELDS(StepGame, chilun, chilunSPine, chilunImage, daanImage, timu, jiqiren)

  void start() override {
    SetChoices(*timu);
    for (const Ref<Node>& frame : childrenOf(*timu))
      frame->get<Button>().selected.add([frame] { frame->child("picture").anim().play("hint"); });
    StepGame::start();
  }

 private:
  static constexpr float gearBelow = -591, gearShown = 121, gearAbove = 586;
  static constexpr float robotAway = 877, robotHere = 398;
  // Picks are judged by picture, not by card, so it must be set anew with each deal.
  std::string rCorrectTexture;

  Routine PlayLayer(int round) override {
    Deal(round);
    AskTask();
    co_await RaiseGear();
    for (isPass = false; !isPass;) {
      co_await Pick();
      if (imageOf(chosen->child("picture")) == rCorrectTexture) {
        co_await OnAnswerCorrect();
      } else {
        co_await OnAnswerError();
        if (IsPk()) co_return;
      }
    }
  }

  // Of a question's five pictures the first is right, and one of the others is left out.
  void Deal(int round) {
    const std::string game = "game" + std::to_string(round);
    const int variant = Random::between(1, 3);
    // The last hit left the picture outside the gear. It goes back in, at the gear's centre, to
    // turn up hidden again.
    daanImage->moveTo(chilun, false);
    daanImage->setIndex(0);
    daanImage->position = {};
    imageOf(*daanImage) = imageOf(Numbered(game + "TimuTexture", variant));
    imageOf(*chilunImage) = imageOf(node("ti" + std::to_string(round) + "ChilunTexture"));
    std::vector<std::string> answers;
    for (Node* texture : Numbered(game + "Textures", variant).children()) answers.push_back(imageOf(*texture));
    // The draw starts at 1, so the right picture at 0 is never lost: of five, one of 1 to 4 goes
    // and four remain. There must be at least two to draw from.
    answers.erase(answers.begin() + Random::between(1, int(answers.size()) - 1));
    // Has to be read before the answers are mixed, while the right one is still in front.
    rCorrectTexture = answers.front();
    SwapFirst(int(answers.size()), answers);
    for (size_t i = 0; i < answers.size(); ++i) {
      imageOf(timu->children()[i]->child("picture")) = answers[i];
      if (answers[i] == rCorrectTexture) right = timu->children()[i];
    }
  }

  Routine RaiseGear() {
    // The cards stay away until the gear stands in place, so nothing can be picked before there is
    // something to see.
    timu->setActive(false);
    chilunSPine->setActive(true);
    chilunSPine->anim().play("zhuan" + std::to_string(Random::between(1, 2)), Loop);
    chilun->position.y = gearBelow;
    StartLoop("T28L1ChilunXuanzhuan");
    co_await tween(chilun, 1).yTo(gearShown);
    timu->setActive(true);
    AnimateAnswers("ruchang");
    SetChoices(*timu);
    co_await seconds(0.3);
  }

  void AnimateAnswers(const char* clip) {
    Say("T28L1XiaokuangChuxianXiaoshi");
    for (Node* frame : timu->children()) {
      frame->anim().play(clip);
      frame->anim().advance(0);
    }
  }

  // The gear leaves, and the picture stays to be seen whole.
  Routine OnAnswerCorrect() {
    // Taken out before the gear moves, or the picture would rise with it. Index 0 keeps it behind
    // the gear until that has gone.
    daanImage->moveTo(chilun->parent());
    daanImage->setIndex(0);
    tween(chilun, 1).yTo(gearAbove).then([this] {
      Hush("T28L1ChilunXuanzhuan");
      chilunSPine->setActive(false);  // a high screen would still show it
    });
    // After the last round the cards stay, as no new ones will take their place.
    if (currentRound < roundCount) after(3, [this] { AnimateAnswers("xiaoshi"); });
    // The tweens above are already running and go on while the caller waits for this routine.
    return Won(1, 4.5);
  }

  Routine OnAnswerError() {
    CountWrong();
    tween(node("game"), 1).shake({10, 10}, 10);
    Verdict(false);
    co_await seconds(2);
    // Kept in a variable so that it can be stopped below, wherever in its course it is.
    Routine advice = Advise();
    co_await HearOut(advice);
    advice.stop();
    // A tween still bringing the robot in would pull against the one that sends it out.
    Tween::stopAll(*jiqiren);
    // Not waited for: the next pick may begin while the robot is still leaving.
    MoveRobot(robotAway);
  }
  Routine Advise() {
    co_await MoveRobot(robotHere);
    Say("PrimaryIntroduceT28L1_2");
    co_await jiqiren->anim().play("shuohua");
  }

  Tween MoveRobot(float x) {
    Say("T28L1JiqirenYidong");
    jiqiren->anim().play("daiji", Loop);
    return tween(jiqiren, 1).xTo(x);
  }
};
COMPONENT(GamePrimaryT28L1)

}  // namespace app
