// The guard dances some moves, and the child numbers them in their order. Then both dance side by side, the bear as the
// child has said. After a miss the guard shows it again. The challenge adds speed and a clock.
#pragma once
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/lists.h"

namespace app {

class DanceGame : public ZupGameBasePanel {
 public:
  Ref<Node> kuang1, kuang2, shouwei_spine, xiaoxing_spine, tiban;
  FIELDS(ZupGameBasePanel, kuang1, kuang2, shouwei_spine, xiaoxing_spine, tiban)

 protected:
  DanceGame() { tipMaxTime = HUGE_VAL; }

  virtual double animationSpeed() const { return 1; }  // of the guard's showing
  virtual void OnCorrect() {}
  // Until all moves have their numbers: `isPass`. A time that is up leaves some without.
  virtual Routine AwaitOrder() { return UntilDecided(TakeTaps()); }

 private:
  using Dance = std::vector<std::string>;

  Dance allMoves = {"A", "B", "C", "D", "E", "F", "G", "H"};  // as the last question has left them
  Dance actionNames;                                          // the first of them
  Dance clickAnswers;                                         // by their numbers; empty where none is given
  bool isFirstRefresh = true;

  Routine GameStart() override {
    AskToWatch();
    Say("T33L5TextureEnter");
    co_await tween(kuang1, 1).xTo(0).ease(Ease::InOutQuint);
  }
  void AskToWatch() {
    Show("看仔细，记住跳舞的顺序！");
    Say("PrimaryIntroduceT33L5_1");
  }

  Routine RefreshGame() override {
    const bool follows = !std::exchange(isFirstRefresh, false);
    if (follows) ChangeScene();
    if (follows && !isChallenge()) Random::mix(allMoves);  // once leaves many in their places
    Random::mix(allMoves);
    actionNames.assign(allMoves.begin(), allMoves.begin() + std::min(3 + gameIndex, 5));
    tween(tiban, 1).yTo(-620);
    co_await seconds(1.5);
    FillButtons();
    co_await seconds(2);
    while (true) {
      co_await Demonstrate();
      co_await AwaitOrder();
      EndQuestion();
      if (IsComplete()) co_await Compare();
      chosen = kuang2;  // the mark stands there
      if (isPass) break;
      Error();
      if (firstAnswerDecides()) co_return;
      co_await TryAgain();
    }
    Say("T33L5XiaoXingCorrect");
    OnCorrect();
    Correct();
  }

  Routine ChangeScene() {
    Say("T33L5TextureOut");
    for (const Ref<Node>& dancer : {shouwei_spine, xiaoxing_spine}) Battle::idle(*dancer);
    for (const Ref<Node>& frame : {kuang1, kuang2}) tween(frame, 1).yTo(670);
    co_await seconds(1.5);
    kuang1->position = {-1060, 0};
    kuang2->position = {1060, 0};
    AskToWatch();
    Say("T33L5TextureEnter");
    tween(kuang1, 2).xTo(0);
  }

  // ---- the buttons ----

  static Anim& DancerOn(Node& button) { return button.child("dancer").anim(); }

  void FillButtons() {
    constexpr float pitch = 200;
    Dance moves = actionNames;
    Random::shuffle(moves);
    std::vector<Ref<Node>> buttons;
    for (Node* button : tiban->children()) {
      const size_t i = buttons.size();
      button->setActive(i < moves.size());
      if (i == moves.size()) continue;
      button->position.x = pitch * (float(i) - float(moves.size() - 1) / 2);
      DancerOn(*button).play(moves[i], Loop);
      buttons.push_back(button);
    }
    SetChoices(buttons);
    ClearNumbers();
  }
  void ClearNumbers() {
    clickAnswers.assign(actionNames.size(), "");
    for (Node* button : tiban->children()) button->child("order").setActive(false);
  }
  bool IsComplete() const { return !isAmong(clickAnswers, ""); }

  Routine TakeTaps() {
    while (!IsComplete()) {
      right = NextButton();
      co_await Choose();
      AnswerBtnClick(*chosen);
    }
    Decide(clickAnswers == actionNames);
  }

  Ref<Node> NextButton() const {  // the move to be numbered now, or whose number is wrong
    const auto [given, wanted] = std::ranges::mismatch(clickAnswers, actionNames);
    const std::string& move = given->empty() ? *wanted : *given;
    const auto shows = [&](Node* button) { return button->active() && DancerOn(*button).current() == move; };
    return *std::ranges::find_if(tiban->children(), shows);
  }

  // A second tap takes the number back, and the next move that is tapped gets it.
  void AnswerBtnClick(Node& button) {
    Say("EffectSelect");
    const std::string move = DancerOn(button).current();
    const bool wasTapped = isAmong(clickAnswers, move);
    const auto entry = std::ranges::find(clickAnswers, wasTapped ? move : "");
    *entry = wasTapped ? "" : move;
    button.child("order").setActive(!wasTapped);
    setText(button.child("order/Text"), entry - clickAnswers.begin() + 1);
  }

  // ---- dances ----

  Routine PlayDance(Ref<Node> dancer, Dance moves, double speed) {
    if (!Sound::playing("T33L5DanceBGM")) StartLoop("T33L5DanceBGM");
    dancer->anim().speed = speed;
    for (const std::string& move : moves) co_await dancer->anim().play(move);
    Battle::idle(*dancer);
    Hush("T33L5DanceBGM");
  }

  Routine Demonstrate() {
    co_await PlayDance(shouwei_spine, actionNames, animationSpeed());
    Ask("守卫刚才怎么跳？照样子点！", "PrimaryIntroduceT33L5_2");
    co_await tween(tiban, 1).yTo(-265).ease(Ease::InOutQuint);
  }

  Routine Compare() {
    tween(kuang1, 1).xTo(-280);
    co_await tween(kuang2, 1).xTo(280);
    PlayDance(xiaoxing_spine, clickAnswers, 1);
    co_await PlayDance(shouwei_spine, actionNames, 1);
    xiaoxing_spine->anim().playThenLoop(isPass ? "huidazhengque" : "huidacuowu", "daiji");
  }

  Routine TryAgain() {
    ClearNumbers();
    co_await seconds(1.5);
    Show("看仔细，记住跳舞的顺序！");
    tween(kuang2, 1).xTo(1060);
    co_await tween(kuang1, 1).xTo(0);
  }
};

}  // namespace app
