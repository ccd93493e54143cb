// Games whose rounds are a row of steps with a pace of their own. The game tells the whole round:
//
//   Routine PlayLayer(int round) override {
//     while (...) { co_await Choose(); if (chosen != right) co_await Wrong(); }
//     co_await Won(1, 3.5);
//   }
#pragma once
#include <set>

#include "app/core/SoundMgr.h"
#include "app/gameshell/LessonGame.h"
#include "engine/particles.h"

namespace app {

class StepGame : public LessonGame {
 public:
  void destroyed() override {
    for (const std::string& clip : loops)
      if (SoundMgr::Instance()) SoundMgr::Instance()->StopClip(clip);
    LessonGame::destroyed();
  }

 protected:
  using Nodes = std::vector<Ref<Node>>;
  static constexpr double titleTime = 4;  // seconds
  static constexpr float degree = 3.14159265f / 180;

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
    if (!Input::focusShows) co_await seconds(tapTime);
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

  void StartLoop(const std::string& clip) {
    loops.insert(clip);
    StopLoop(clip);
    SoundMgr::Instance()->PlayClip(clip, true, 1);
  }
  static void StopLoop(const std::string& clip) { SoundMgr::Instance()->StopClip(clip); }

  Node& Numbered(const std::string& name, int number) const { return node(name + std::to_string(number)); }
  void HideAll(const std::string& name, int of = 3) const {
    for (int i = 1; i <= of; ++i) Numbered(name, i).setActive(false);
  }
  Node& ShowOnly(const std::string& name, int number, int of = 3) const {
    for (int i = 1; i <= of; ++i) Numbered(name, i).setActive(i == number);
    return Numbered(name, number);
  }
  static Nodes ChildrenOf(const Node& group) { return {group.children().begin(), group.children().end()}; }
  static void Empty(Node& group) {
    for (Node* child : group.children()) child->destroy();
  }
  static void Burst(Node& effect, const Node& on) {
    effect.setWorldPosition(on.worldPosition());
    effect.setActive(true);
    effect.get<Particles>().burst();
  }
  static float Length(Vec way) { return std::sqrt(squaredLength(way)); }
  static float Uniform(float least, float most) {
    constexpr int steps = 10000;
    return least + (most - least) * float(Random::between(0, steps)) / steps;
  }

  // Each of the first places trades with any other, drawn by lot.
  template <class T> static void SwapFirst(int places, std::vector<T>& list) {
    for (int i = 0; i < places; ++i) std::swap(list[size_t(i)], Random::pick(list));
  }

 private:
  std::string task;
  std::set<std::string> loops;
};

}  // namespace app
