// Games whose rounds are a row of steps with a pace of their own. The game tells the whole round:
//
//   Routine PlayLayer(int round) override {
//     while (...) { co_await Choose(); if (chosen != right) co_await Wrong(); }
//     co_await Won(1, 3.5);
//   }
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/LessonGame.h"
#include "engine/particles.h"

namespace app {

class StepGame : public LessonGame {
 protected:
  static constexpr double titleTime = 4;  // seconds

  StepGame() {
    isGameStart = false;
    coneFrom = 60;
  }

  Routine Play() override {
    co_await ShowTitle(titleTime);
    isGameStart = true;
    PlayRounds();
  }

  // A finger's choice is judged a moment later, the OK key's at once.
  Routine Pick(double tapTime = 0.2) {
    co_await Choose();
    if (!ByRemote()) co_await seconds(tapTime);
  }

  // Counted, heard and marked; a battle ends with it.
  Routine Wrong(double lasts = 1) {
    Miss();
    co_await seconds(lasts);
  }

  void RightStep() {
    CountRight();
    SoundMgr::Instance()->PlayEffectCurrect();
  }

  // The round's last right answer. Both times count from now.
  Routine Won(double praiseAt, double lasts) {
    CountRight();
    EndQuestion();
    isPass = true;
    co_await at(praiseAt);
    SoundMgr::Instance()->PlayCorrect();
    ShowMark(true);
    ShowRounds(currentRound);
    co_await at(lasts);
  }

  void AskTask() {  // anew, in the words that the scene began with
    if (task.empty()) task = question->child("Text").get<Text>().text;
    Ask(task, introduction());
  }
  bool RoundFollows() const { return currentRound < lastRound(); }

  void HideAll(const std::string& name, int of = 3) const {
    for (int i = 1; i <= of; ++i) Numbered(name, i).setActive(false);
  }
  static void Burst(Node& effect, const Node& on) {
    effect.setWorldPosition(on.worldPosition());
    effect.setActive(true);
    effect.get<Particles>().burst();
  }

  // Each of the first places trades with any other, drawn by lot.
  template <class T> static void SwapFirst(int places, std::vector<T>& list) {
    for (int i = 0; i < places; ++i) std::swap(list[size_t(i)], Random::pick(list));
  }

 private:
  std::string task;
};

}  // namespace app
