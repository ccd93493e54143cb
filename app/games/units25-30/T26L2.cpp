// A wire winds from the battery through all switches. Turned on in that order, they start the engines one by one.
#include "app/gameshell/Curves.h"
#include "app/gameshell/StepGame.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT26L2 : StepGame {
  static constexpr double untilBattleIsLost = 3;  // seconds
  // By round, then by wiring. The place of a letter is the place of the engine its switch starts:
  // with "BCA" switch B starts the first, C the second and A the third.
  static constexpr const char* orders[3][3] = {{"AB", "BA", "BA"}, {"ABC", "BCA", "CAB"}, {"BACD", "CDAB", "ABCD"}};

  Ref<Node> board;
  Nodes machines, answerList;
  int roteID = 1;

  GamePrimaryT26L2() { choices.keepsOrder = true; }

  Routine PlayLayer(int round) override {
    isPass = false;
    // A miss begins the round anew, with a wiring drawn again. In a battle the round ends after
    // the solution instead, without reaching `Won`.
    while (true) {
      co_await SetUp(round);
      co_await SwitchOn();
      if (isPass) break;
      CountWrong();
      Verdict(false);
      SettleBattle(false, untilBattleIsLost);
      co_await ShowWhatWasRight();
      if (IsPk()) co_return;
      DoGameFadeOut();
      co_await seconds(1.5);
    }
    co_await Won(0, 1.5, 1);
    if (RoundFollows()) DoGameFadeOut();
    co_await seconds(1);
  }

  // `place` counts from 0 but the names count from 1: in round 2, wiring 3 and place 0 give
  // "Line2_3_1".
  DrawMesh& Line(int wiring, size_t place) const {
    return node("Line" + std::to_string(currentRound) + "_" + std::to_string(wiring) + "_" + std::to_string(place + 1))
        .get<DrawMesh>();
  }

  Routine SetUp(int round) {
    board = ShowNumbered("ti", round);
    // `DoGameFadeOut` has pushed the board out to -1400, and a repeated round uses the same one.
    board->position = {};
    machines = childrenOf(board->child("machines"));
    const Nodes switches = childrenOf(board->child("switches"));
    HideAll(board->name() + "xian");
    for (size_t i = 0; i < machines.size(); ++i) {
      // The lines of all three wirings are emptied, as the try before may have charged those of
      // another.
      for (int wiring = 1; wiring <= 3; ++wiring) Line(wiring, i).SetProgress(0);
      switches[i]->setActive(false);
      for (const char* look : {"faguang", "flame", "baozha"}) machines[i]->child(look).setActive(false);
      machines[i]->anim().play("ruchang");
    }
    Say("T26L2YinqingChuxian");
    co_await seconds(0.5);
    DrawWiring(round);
    Input::focus = {};  // a remote begins anew after each try
    SetChoices(switches);
    AskTask();
    co_await seconds(1);
  }

  void DrawWiring(int round) {
    roteID = Random::between(1, 3);
    Node& wiring = ShowNumbered(board->name() + "xian", roteID);
    // Blinking left over from an earlier try would go on changing the alpha set below.
    Tween::stopAll(wiring);
    wiring.alpha = 1;
    tween(wiring, 0.5).fadeTo(0.3f).yoyo(4);
    Say("T26L2AnniuChuxian");
    answerList.clear();
    for (const char letter : std::string_view(orders[round - 1][roteID - 1])) {
      // The list follows the wire, not the letters, so its indices fit `machines` and `Line`.
      answerList.push_back(node(board->name() + "Anniu" + letter));
      answerList.back()->setActive(true);
      answerList.back()->anim().play("ruchang");
      Turn(*answerList.back(), false);
    }
  }

  // A switch that is on can't be pressed, so `SwitchOn` never gets the same one twice in a try.
  static void Turn(Node& button, bool on) {
    button.child("ON").setActive(on);
    button.child("OFF").setActive(!on);
    button.interactable = !on;
  }

  // Until all are on, `isPass`, or one was out of turn.
  Routine SwitchOn() {
    for (size_t gamePorgress = 0; gamePorgress < answerList.size(); ++gamePorgress) {
      // The sound belongs to the switch before. For the last one the loop ends and `PlayLayer`
      // goes on to `Won`.
      if (gamePorgress > 0) SoundMgr::Instance()->PlayEffectCurrect();
      machines[gamePorgress]->child("faguang").setActive(true);
      right = answerList[gamePorgress];
      co_await Pick();
      const size_t place = size_t(indexIn(answerList, chosen));
      // The line of the chosen switch charges for 3 s before the verdict, right or wrong, so the
      // child sees which engine it leads to.
      co_await Charge(place, 3);
      if (place != gamePorgress) {
        machines[place]->anim().play("huidacuowu");
        machines[place]->child("baozha").setActive(true);
        Say("T26L2Baozha");
        co_return;
      }
      Turn(*chosen, true);
      machines[place]->anim().play("huidazhengque");
      machines[place]->child("faguang").setActive(false);
      machines[place]->child("flame").setActive(true);
    }
    isPass = true;
  }

  // Hands back the tween, so that a caller can wait for it or change its easing. The time is free:
  // 3 s for a choice, 0.4 s for each line of the solution.
  Tween Charge(size_t place, double time) {
    const Ref<DrawMesh> line = Line(roteID, place);
    return tween(line->node(), time).vary(0, 1, [line](float part) { line->SetProgress(part); });
  }

  // The current takes the wire's way, from the battery on.
  Routine ShowWhatWasRight() override {
    // Everything is emptied first, since the failed try has left lines charged and switches on.
    // The second loop then charges them in the right order, four of them in 1.6 s.
    for (size_t place = 0; place < answerList.size(); ++place) {
      Line(roteID, place).SetProgress(0);
      Turn(*answerList[place], false);
    }
    for (size_t place = 0; place < answerList.size(); ++place) {
      co_await Charge(place, 0.4).ease(Ease::Linear);
      Turn(*answerList[place], true);
    }
    co_await seconds(1);
  }

  void DoGameFadeOut() {
    if (currentRound < 3) Say("T26L2TimukuangTuichang");
    tween(board, 1).xTo(-1400);
  }
};
COMPONENT(GamePrimaryT26L2)

}  // namespace app
