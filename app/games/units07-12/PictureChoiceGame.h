// The picture choices of the zoo and the detectives: in each of three scenes things slide in, one question is asked
// until it is answered right, and the answer is acted out. The games differ in their scenes and in their `rules`.
#pragma once
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

class PictureChoiceGame : public PelmGameCommonBase {
 protected:
  struct Rules {                 // seconds
    double opensAfter = 3.5;     // the scene was set
    double afterSelection = 15;  // a child who moves the focus is at work: the question waits so long
    double markStays = 1.5;      // until the scene ends
    bool hints = false;
  } rules;

  PictureChoiceGame() {
    ConstReplayQuestionTime = 0;
    tipsRunOn = true;
    pace.win = rules.markStays + untilReported;
  }
  static constexpr double untilReported = 1.2;  // seconds from a battle's last picture to its result

  // What the game fills in, beside Refuse.
  virtual Routine RepeatGame() = 0;           // sets the scene, its choices and `right`
  virtual Routine ShowRight() { co_return; }  // until the mark
  virtual void AfterMark() {}                 // a voice that begins here waits for the praise
  virtual void LeaveScene() {}                // when another one follows
  virtual void OnBtnSelected(Node& /*go*/) {}

  Node& SceneOf(const Node& panel) const { return panel.nth(gameIndex); }
  Node& ShowScene(Node& panel) const {
    panel.showOnly(gameIndex);
    return SceneOf(panel);
  }
  static void PlayAll(const Node& group, const char* clip) {
    for (Node* one : group.children()) one->anim().play(clip);
  }
  void SoundEntry() const {
    Say("ShowBigPic");
    Say("ShowSmallPic");
  }
  void SoundExit() const {
    Say("HidenBigPic");
    Say("HidenSmallPic");
  }

  void DoTipContent() override {
    tipMaxTime = hintPeriod;
    right->anim().play("daantixing");
  }

 private:
  static constexpr double promptPeriod = 15, hintPeriod = 10;  // seconds, both from the setting of the scene
  double soundTipTime = promptPeriod;
  Ref<Node> selected;

  Routine RefreshGame() override {
    selected = {};
    co_await RepeatGame();
    co_await HearOut(rules.opensAfter);
    soundTipTime = promptPeriod - rules.opensAfter;
    if (rules.hints) tipMaxTime = hintPeriod - rules.opensAfter;
    co_await ChooseRight();
    EndQuestion();
    co_await ShowRight();
    Correct();
    AfterMark();
    co_await seconds(rules.markStays);
    if (gameIndex < maxGameIndex && !IsPk()) LeaveScene();
  }

  void GameUpdate() override {
    if (Input::focus && Input::focus != selected) {
      if (std::exchange(selected, Input::focus)) soundTipTime = rules.afterSelection;
      if (ByRemote()) OnBtnSelected(*selected);
    }
    soundTipTime -= Time::delta;
    if (soundTipTime > 0) return;
    soundTipTime = promptPeriod;
    Say(asked);
    BeginShowing();
  }
};

}  // namespace app
