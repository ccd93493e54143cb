// A bird sits in the middle one of three cages. They are covered and change places, and the child finds the bird.
#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/gameshell/QuestionGame.h"

namespace app {

struct GamePrimaryT1L3 : QuestionGame {
  struct Level {
    int roundCount;                 // how often two cages change places
    double moveTime, intervalTime;  // seconds
  };
  static constexpr Level levels[] = {{4, 0.9, 0.6}, {6, 0.7, 0.4}, {8, 0.5, 0.2}};
  static constexpr float arc = 110;

  Nodes locations, cages;  // cage 2 is the bird's

  GamePrimaryT1L3() { showsAgain = true; }

  void start() override {
    for (int i = 1; i <= 3; ++i) {
      locations.push_back(Numbered("Location_", i));
      cages.push_back(locations.back()->child("Cage"));
    }
    right = cages[1];
    SetChoices({cages[1], cages[0], cages[2]});
    QuestionGame::start();
  }

  Routine ShowSubject(int question) override {
    node("Subject").interactable = false;  // the remote's ring would follow a cage
    for (size_t i = 0; i < 3; ++i) {
      cages[i]->moveTo(locations[i], false);
      cages[i]->position = {};
      Cover(cages[i], false);
    }
    Say("T1L3In");
    Ask("看好小鸟！");
    cages[1]->child("bird").anim().play("sway", Loop);
    co_await seconds(1.2);
    Say("T1L3Down");
    for (const Ref<Node> cage : cages) Cover(cage, true);
    co_await seconds(0.8);
    cages[1]->child("bird").anim().reset();  // nothing that moves shows where it is
    co_await Follow(Shuffle(levels[question - 1]));
    Ask("小鸟在哪个笼子里？");
    const Ref<Node> middle = locations[1]->child("Cage");
    node("Subject").interactable = true;
    SetChoicesFrom(cages, middle);
    Input::focus = middle;  // the remote begins there, whatever hangs there, and not where it missed before
  }

  Routine Shuffle(Level level) {
    for (int round = 0; round < level.roundCount; ++round) {
      if (round > 0) co_await seconds(level.intervalTime);
      const std::vector<int> pair = Random::distinct(2, 0, 2);
      co_await Exchange(locations[size_t(pair[0])], locations[size_t(pair[1])], level.moveTime);
    }
  }

  void Cover(Ref<Node> cage, bool closes) {
    const Ref<Node> cover = cage->child("cover");
    tween(cover, 0.4).moveTo({0, closes ? 6.f : 240.f}).fadeTo(closes ? 1.f : 0.f);
  }

  // One along an upper arc, the other along a lower one.
  Routine Exchange(Ref<Node> from, Ref<Node> to, double time) {
    Say("T1L3Fast");
    const Ref<Node> one = from->child("Cage"), other = to->child("Cage");
    one->moveTo(to);
    other->moveTo(from);
    tween(one, time).xTo(0).ease(Ease::Linear);
    tween(other, time).xTo(0).ease(Ease::Linear);
    co_await tween(one, time).ease(Ease::Linear).vary(0, pi, [one, other](float angle) {
      one->position.y = arc * std::sin(angle);
      other->position.y = -arc * std::sin(angle);
    });
    one->position = other->position = {};
  }

  Routine ShowAnswer(Ref<Node> choice, bool isCurrect) override {
    Cover(choice, false);
    co_await seconds(0.5);
    if (isCurrect) {
      SoundMgr::Instance()->PlayCorrect();
      Say("T1L3Bird");
      choice->child("bird").anim().play("hop", Loop);
      if (mSubjectCount == 3) co_return;
    } else {
      SoundMgr::Instance()->PlayError();
      Say("T1L3BirdIdle");
      for (const Ref<Node> cage : cages) Cover(cage, false);
    }
    co_await seconds(1.8);
  }
};
COMPONENT(GamePrimaryT1L3)

}  // namespace app
