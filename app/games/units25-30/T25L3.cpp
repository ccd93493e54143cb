// Three robots lack parts. Each gap shows the silhouette of its part, and the child finds that among three.
#include "app/games/units25-30/FittingGame.h"

namespace app {

// Fills the gaps of one robot per round, in the order that `steps` gives. For each gap
// DoGameProgress() lights the slot and offers its candidates, setting `right`; Fill() then
// compares what the child brings with it and repeats until they match. The frames slide in before
// the first gap and out again if another round follows.
struct GamePrimaryT25L3 : FittingGame {
  static inline const std::vector<std::string> steps[] = {
      {"shou", "jiao"}, {"shou", "jiaoA", "jiaoB"}, {"er", "shen", "shou", "jiao"}};
  static constexpr float leftAway = -1100, leftShown = -268, rightAway = 960, rightShown = 312;

  Ref<Node> kuangL, kuangR, huidazhengqueLizi;
  FIELDS(FittingGame, kuangL, kuangR, huidazhengqueLizi)

  GamePrimaryT25L3() { ConstReplayQuestionTime = 10; }

  Routine PlayLayer(int round) override {
    const std::string ti = ShowNumbered("ti", round).name();
    ShowNumbered("rightTimu", round);
    Say("T25L3TimukuangRuchang");
    kuangL->position.x = leftAway;
    kuangR->position.x = rightAway;
    SlideFrames(leftShown, rightShown);
    AskTask();
    for (const std::string& step : steps[round - 1]) {
      // Nodes are found by name, built from the shown picture's name and the step, so a new step
      // needs both a slot and a group of candidates so named.
      const Ref<Node> slot = node(ti + "_" + step), candidates = node(ti + "_timu_" + step + "s");
      DoGameProgress(*slot, *candidates);
      // Only the first gap waits, as the frames take a second to slide in.
      if (step == steps[round - 1].front()) co_await seconds(1.2);
      co_await Fill(slot);
      // The last gap skips RightStep(), which Won() makes up for: 2, 3 and 4 gaps give nine right
      // answers in all.
      if (step == steps[round - 1].back()) break;
      RightStep();
      tween(candidates, 0.3).fadeTo(0).then([candidates] { candidates->setActive(false); });
    }
    Burst(*huidazhengqueLizi, node(ti));
    after(0.5, [this] { Say("T25L3ZhengqueLizi"); });
    node(ti).anim().play("huidazhengque");
    co_await Won(1, 2.5, 1);
    if (RoundFollows()) {
      Say("T25L3TimukuangTuichang");
      SlideFrames(leftAway, rightAway);
    }
    co_await seconds(1);
  }

  void SlideFrames(float left, float rightX) {
    tween(kuangL, 1).xTo(left);
    tween(kuangR, 1).xTo(rightX);
  }

  void DoGameProgress(Node& slot, Node& candidates) {
    // The fitting part is the first child of its group in the scene, so the order there matters.
    right = candidates.children().front();
    candidates.setActive(true);
    candidates.alpha = 0;
    tween(candidates, 0.3).fadeTo(1);
    Offer(InitRandomList(childrenOf(candidates)));
    slot.child("kuang").setActive(true);
    slot.child("jianying").alpha = 1;
    tween(slot.child("kuang"), 0.5).fadeTo(0.3f).yoyo(-1);
  }

  Routine Fill(Ref<Node> slot) {
    while (true) {
      co_await Bring(slot);
      Say("T25L3WupingFei");
      // The part takes on the slot's angle before it is judged, so a wrong one must be turned back
      // on its way home.
      co_await tween(chosen, flightTime).turnTo(slot->rotation);
      if (chosen == right) break;
      Say("T25L3CuowuDoudong");
      co_await Rattle(chosen);
      SendHome(chosen).turnTo({});
      co_await Wrong();
    }
    // The part itself vanishes, and the slot's "done" picture takes its place; hiding "kuang" also
    // ends the sight of its endless blinking.
    co_await tween(chosen, 0.3).fadeTo(0.5f).yoyo(4);
    chosen->setActive(false);
    slot->child("jianying").setActive(false);
    slot->child("kuang").setActive(false);
    slot->child("done").setActive(true);
  }
};
COMPONENT(GamePrimaryT25L3)

}  // namespace app
