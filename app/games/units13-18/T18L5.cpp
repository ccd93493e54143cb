// The ruler of the tower shows his face, masks it and makes copies of himself; they all change places. The child brings
// the hammer down on the real one.
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/Containers.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT18L5 : RoundGame {
  static constexpr struct Level {
    int figures, swaps;
    double swapTime;
  } levels[] = {{3, 5, 0.8}, {4, 6, 1.1}, {4, 7, 0.8}};
  static constexpr size_t RightIndex = 1;
  static constexpr float spacing = 270;
  static constexpr Vec aboveTheHead = {70, 130};
  static constexpr float outermost = 300;  // beyond it the hammer's friend has room only towards the middle

  Ref<Containers> npcPanel;
  Ref<Node> hammer, ParticleObj;
  FIELDS(RoundGame, npcPanel, hammer, ParticleObj)

  Nodes players;

  GamePrimaryT18L5() : RoundGame(5) {}
  void Introduce() override {
    for (Node* figure : npcPanel->node().children()) players.push_back(figure);
  }

  void AimHand() override {  // between two figures, at the height of their hands
    const Vec figure = GetPos(1, levels[currentRound - 1]);
    stroke = {InScene(npcPanel->node(), figure + Vec{spacing / 2 - 12, -20})};
  }

  Routine OnStart(int round) override {
    const Level level = levels[round - 1];
    do {
      co_await IntGame(level);
      co_await Follow(ShowOtherNpc(level));
      co_await StartSelect();
      if (isPass) co_await AnswerRight();
      else co_await AnswerError();
      ++tries;
    } while (!isPass && !IsPk());
    if (!isPass) End(false);
    else if (!IsPk() && round == lastRound()) co_await seconds(1);
  }

  // ---- the show ----

  static Vec GetPos(size_t index, const Level& level) {
    return {spacing * (float(index) - float(level.figures - 1) / 2), 0};
  }
  Tween SetMask(Ref<Node> figure, bool isClosed, double seconds) {
    return tween(figure->child("mask"), seconds).fadeTo(isClosed).yTo(isClosed ? 0 : 70);
  }

  Routine IntGame(Level level) {
    hammer->setActive(false);
    for (const Ref<Node>& figure : players) {
      figure->position = GetPos(RightIndex, level);
      figure->setActive(figure == players[RightIndex]);
      figure->anim().play("enter");
      SetMask(figure, figure != players[RightIndex], 0);
    }
    ParticleObj->setWorldPosition(players[RightIndex]->worldPosition());
    ParticleObj->setActive(true);
    Show("盯住真的捣蛋大王！");
    co_await at(1);
    Say("T18L5Appear");
    co_await at(3);
    ParticleObj->setActive(false);
  }

  Routine ShowOtherNpc(Level level) {
    constexpr double firstSwap = 1.3, period = 1.4, spreading = 0.5;
    const Nodes figures(players.begin(), players.begin() + level.figures);
    Say("T18L5SelfCopy");
    players[RightIndex]->toFront();
    for (size_t i = 0; i < figures.size(); ++i) {
      figures[i]->setActive(true);
      figures[i]->anim().reset();
      tween(figures[i], spreading).moveTo(GetPos(i, level)).ease(Ease::Linear);
    }
    SetMask(players[RightIndex], true, 0.4).delay(spreading);
    co_await at(1);
    Say(introduction());
    npcPanel->Set(figures);
    for (int swap = 0; swap < level.swaps; ++swap) {
      co_await at(firstSwap + period * swap);
      ExchangePos(level);
    }
    co_await at(period * level.swaps + 1);
  }

  // Of three figures two swap; of four, all in two pairs.
  void ExchangePos(const Level& level) {
    const std::vector<int> order = Containers::Draw(level.figures, level.figures);
    Say("T18L5ChangePos");
    for (size_t first = 0; first + 1 < order.size(); first += 2) {
      if (Random::between(0, 1)) npcPanel->arc = -npcPanel->arc;
      npcPanel->Move({order[first], order[first + 1]}, level.swapTime);
    }
  }

  // ---- the blow ----

  Routine StartSelect() {
    Input::focus = {};
    SetChoices(npcPanel->order());
    Input::focus = npcPanel->order()[1];
    ShowHammer(Input::focus);
    Ask("哪个是真的？敲一敲！");
    right = players[RightIndex];
    co_await seconds(0.5);  // asked as the last ones come to rest: who has followed them knows it by now
    co_await Choose();
    ShowHammer(chosen);
    Say("T18L5Crash");
    hammer->anim().play("za");
    isPass = chosen == players[RightIndex];
    Log::Debug(isPass ? "回答正确" : "回答错误");
    EndQuestion();
  }

  void ShowHammer(Ref<Node> figure) {
    const float side = figure->position.x > outermost ? -1 : 1;
    hammer->scale.x = side;
    hammer->position = figure->position + Vec{side * aboveTheHead.x, aboveTheHead.y};
    hammer->setActive(true);
  }
  void GameUpdate() override {
    if (isAmong(players, Input::focus)) ShowHammer(Input::focus);
  }

  Routine AnswerRight() {
    CountRight();
    co_await at(0.2);
    Say("T18L5Damage");
    Say("T18L5HitHead");
    chosen->anim().play("huidacuowu");
    SetMask(chosen, false, 0.2);
    co_await at(0.7);
    ShowMark(true);  // and it is gone before the figures set out again
    co_await at(1.5);
    SayVerdict(true);
    co_await at(2);
  }

  // The copy bursts, and the real one lifts his mask and laughs.
  Routine AnswerError() {
    CountWrong();
    co_await at(0.2);
    chosen->anim().play("xiaoshi");
    co_await at(1.2);
    Say("T18L5Laugh");
    SetMask(players[RightIndex], false, 0.3);
    players[RightIndex]->anim().play("right");
    co_await at(1.7);
    Verdict(false);
    co_await at(3.7);
  }
};
COMPONENT(GamePrimaryT18L5)

}  // namespace app
