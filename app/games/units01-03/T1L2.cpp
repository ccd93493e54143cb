// A shooting gallery. 2 to 9 things stand in the stall, four targets show numbers, and the child hits the one that
// fits.
#include "app/core/SoundMgr.h"
#include "app/gameshell/StageGame.h"

namespace app {

// StartGame sets up the things of a stage once, DoGameProgress deals the numbers for each try, and
// OnChoiceGame plays the shot and reports hit or miss. `count` links them: it picks the layout and
// is the number to hit.
struct GamePrimaryT1L2 : StageGame {
  struct Layout {
    float scale;
    std::vector<Vec> places;
  };
  // The entry at count - 2 must hold exactly `count` places, for one thing is cloned for each: a
  // count of 5 takes layouts[3], five places in one row at scale 0.7.
  static const Layout layouts[];  // for 2 to 9 things

  Ref<Node> shuPreset, guPreset, toyPreset;  // what is counted in stages 1, 2 and 3
  Ref<Node> panel, buttons, Select, correctImage;
  FIELDS(StageGame, shuPreset, guPreset, toyPreset, panel, buttons, Select, correctImage)

  int count = 0;

  // gameLayer runs from 1 to 3, as it also picks the question.
  Routine StartGame(int gameLayer) override {
    static const char* const questions[] = {"有几只鸭子？打中那个数字！", "有几面小鼓？打中那个数字！",
                                            "有几只小熊？打中那个数字！"};
    const Ref<Node> preset = gameLayer == 1 ? shuPreset : gameLayer == 2 ? guPreset : toyPreset;
    count = Random::between(2, 9);
    // Whatever was left in the panel would be counted by the child too.
    ClearStage();
    const Layout& layout = layouts[count - 2];
    for (const Vec& place : layout.places) {
      Node& object = preset->clone(panel);
      object.position = place;
      object.scale = Vec{1, 1, 1} * layout.scale;
      object.setActive(true);
    }
    // The fade-out of the stage before has left the panel at -1000.
    panel->position.x = 0;
    Ask(questions[gameLayer - 1]);
    // Nothing is awaited here, but without this the function would not be a coroutine.
    co_return;
  }

  // New numbers for the same things: the right one may stand elsewhere after a miss.
  void DoGameProgress() override {
    Say("T1L2Shrink");
    // The right number goes in first, so it cannot be missing. The draw holds all eight numbers
    // from 2 to 9, and without `count` seven remain for the three free targets. With a count of 5,
    // a draw that begins 7, 5, 2, 9 gives 5, 7, 2, 9.
    std::vector<int> numbers = {count};
    for (const int number : Random::distinct(8, 2, 9))
      if (numbers.size() < 4 && number != count) numbers.push_back(number);
    // Otherwise the first target would always be the right one.
    Random::shuffle(numbers);
    for (size_t i = 0; i < numbers.size(); ++i) {
      Node& button = buttons->nth(i);
      setText(button.child("ba/num"), numbers[i]);
      if (numbers[i] == count) right = button;
    }
    SetChoices(*buttons);
  }

  Routine OnChoiceGame(Ref<Node> target) override {
    const std::string number = target->child("ba/num").get<Text>().text;
    Say("T1L2N" + number);
    Say("T1L2In");
    tween(target->child("ba"), 0.1).scaleTo(1.2f).yoyo();
    Select->setWorldPosition(target->worldPosition());
    Select->setActive(true);
    co_await at(0.3);
    Say("T1L2Gun");
    tween(Select->child("Gun"), 0.08).moveBy({14, -10}).yoyo();
    co_await at(0.45);
    // Kept for the steps below, since `right` may name another target once a miss has been
    // reported.
    const bool isRight = target == right;
    Node& burst = target->child(isRight ? "target_bomb" : "target_splash");
    burst.setActive(true);
    co_await at(0.6);
    if (isRight) {
      setText(correctImage->child("num"), number);
      correctImage->setActive(true);
      co_await at(1.6);
    } else {
      // A miss is reported while its splash still shows; a hit waits until the picture with the
      // number and the burst are gone.
      OnAnswerError();
    }
    correctImage->setActive(false);
    Select->setActive(false);
    burst.setActive(false);
    if (isRight) OnAnswerCorrect();
  }

  // The things are destroyed only when they have slid away, so that none vanishes before the
  // child's eyes.
  void DoGameFadeOut() override { tween(panel, 0.7).xTo(-1000).then({this, &GamePrimaryT1L2::ClearStage}); }
  void ClearStage() { panel->destroyChildren(); }
};
COMPONENT(GamePrimaryT1L2)

const GamePrimaryT1L2::Layout GamePrimaryT1L2::layouts[] = {
    {1, {{-244, 0}, {205, 0}}},
    {1, {{-360, 0}, {-8, 0}, {349, 0}}},
    {1, {{-586, 0}, {-183, 0}, {221, 0}, {626, 0}}},
    {0.7f, {{-594, 0}, {-297, 0}, {0, 0}, {297, 0}, {594, 0}}},
    {0.7f, {{-360, 110}, {-8, 110}, {349, 110}, {-360, -111}, {-8, -111}, {349, -111}}},
    {0.7f, {{-360, 110}, {-8, 110}, {349, 110}, {-162, -111}, {-486, -111}, {162, -111}, {486, -111}}},
    {0.7f, {{-162, 110}, {-486, 110}, {162, 110}, {486, 110}, {-162, -111}, {-486, -111}, {162, -111}, {486, -111}}},
    {0.7f,
     {{-162, 110},
      {-486, 110},
      {162, 110},
      {486, 110},
      {-594, -111},
      {-297, -111},
      {0, -111},
      {297, -111},
      {594, -111}}},
};

}  // namespace app
