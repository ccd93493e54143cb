// Games that tell a whole round themselves, step by step and at a pace of their own. A round that ends without `isPass`
// is played again; a battle or a challenge has one try.
//
//   Routine PlayLayer(int round) override {
//     while (...) { co_await Pick(); if (chosen != right) co_await Wrong(); }
//     co_await Won(1, 3.5);
//   }
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/LessonGame.h"
#include "engine/particles.h"

namespace app {

class StepGame : public LessonGame {
 protected:
  StepGame() {
    isGameStart = false;
    choices.coneFrom = 60;
  }

  virtual Routine Prologue() { co_return; }  // once, after the title
  bool timesPrologue = true;                 // false: play time counts once the game has set `isGameStart`

  void AskTask();  // anew, in the words that the scene began with
  bool RoundFollows() const { return currentRound < lastRound(); }

  // A finger's choice is judged a moment later, the OK key's at once.
  Routine Pick(double tapTime = 0.2);

  // ---- answers ----
  void RightStep();                 // not yet the last one
  Routine Wrong(double lasts = 1);  // counted, heard and marked; a battle ends with it
  // The round's last right answer; both times count from now. After them the game goes on for so long.
  Routine Won(double praiseAt, double lasts, double then = 0);
  void WonAtOnce(double then = 0) { Won(0, 0, then); }  // the same at once
  void Lost();                                          // the round is lost
  static constexpr double untilBattleIsWon = 3;         // seconds from the mark
  void SettleBattle(bool isWin, double delay);          // and nothing else

  // The round's end as a banner, with one of the two voices.
  void ShowVerdict(const std::string& passed = "T20L5PassLevel", const std::string& failed = "T20L5FailLevel");

  // ---- sights ----
  void HideAll(const std::string& name, int of = 3) const {  // of the nodes "ti1", "ti2" ...
    for (int i = 1; i <= of; ++i) Numbered(name, i).setActive(false);
  }
  static void Burst(Node& effect, const Node& on) {
    effect.setWorldPosition(on.worldPosition());
    effect.setActive(true);
    effect.get<Particles>().burst();
  }
  // A copy of one of the scene's explosions, among its "effects".
  void Explode(const Node& kind, const Node& on, double lasts = 2);
  void DestroyAfter(Ref<Node> thing, double time);
  static Node& CopyOfAny(const Node& kinds, Ref<Node> parent) {
    Nodes all = childrenOf(kinds);
    return Random::pick(all)->clone(parent);
  }

  // Each of the first places trades with any other, drawn by lot.
  template <class T> static void SwapFirst(int places, std::vector<T>& list) {
    for (int i = 0; i < places; ++i) std::swap(list[size_t(i)], Random::pick(list));
  }

 private:
  Routine Play() override;
  std::string task;
};

}  // namespace app
