// Counting the cubes of a turning stack pushes a friend's beam against a dragon's.
#include "app/games/common/Battle.h"
#include "app/games/common/CubeStack.h"
#include "app/gameshell/RoundGame.h"

namespace app {

class GamePrimaryT24L5 : public RoundGame {
 public:
  Ref<Node> npc_spine, boss_spine, beams, npc_jiguang, boss_jiguang, jiguang_particle, board, cardArr, bomb_particle;
  Ref<CubeStack> cubeP;
  FIELDS(RoundGame, npc_spine, boss_spine, beams, npc_jiguang, boss_jiguang, jiguang_particle, board, cardArr,
         bomb_particle, cubeP)

  GamePrimaryT24L5() : RoundGame(5) {}

 private:
  static constexpr struct {
    const char* plan;
    int cards[4];
  } cardNumArr[3][5] = {{{"21/21", {7, 9, 8, 6}},
                         {"22/21", {8, 7, 10, 9}},
                         {"32/21", {8, 10, 9, 6}},
                         {"221/211", {7, 9, 10, 6}},
                         {"321/211", {8, 9, 10, 7}}},
                        {{"121/121", {6, 8, 9, 7}},
                         {"321/210", {9, 10, 8, 11}},
                         {"232/111", {6, 12, 10, 9}},
                         {"322/211", {10, 8, 9, 11}},
                         {"332/211", {10, 12, 11, 9}}},
                        {{"321/210/100", {10, 12, 14, 13}},
                         {"111/131/111", {10, 11, 15, 16}},
                         {"321/211/110", {11, 17, 12, 13}},
                         {"321/221/211", {12, 15, 14, 18}},
                         {"332/322/211", {18, 16, 19, 20}}}};
  static constexpr float sparkAt[] = {-261.8f, -198.4f, -105.3f, 9, 132.5f, 253.5f, 338.6f};  // by duel index
  static constexpr int lastIndex = 3, mostErrors = 3, layer = 4;  // the last: cubes in a layer of the demonstration
  static constexpr float beamsFrom = 390, boardUp = 700, boardDown = 82, degreesASecond = 30;
  int jnIndex = 0;
  bool isLearning = false;

  void update() override {
    RoundGame::update();
    if (!isLearning) cubeP->yaw += degreesASecond * float(Time::delta);
    const float spark = jiguang_particle->position.x;
    npc_jiguang->size.x = beamsFrom + spark;
    npc_jiguang->position.x = (spark - beamsFrom) / 2;
    boss_jiguang->size.x = beamsFrom - spark;
    boss_jiguang->position.x = (spark + beamsFrom) / 2;
  }

  Routine OnStart(int round) override {
    if (round == firstRound()) {
      co_await BossWalksIn();
      if (!IsPk()) co_await Demonstrate();
      co_await PlayGame();
    }
    while (true) {
      co_await ShowGame(round);
      for (int errorNum = 0; errorNum < mostErrors && jnIndex > -lastIndex; ++errorNum) {
        co_await Choose();
        Count(chosen == right);
        Verdict(chosen == right);
        if (chosen == right) break;
        PlayJiNeng(jnIndex - 1, *npc_spine);
        const bool isLost = errorNum + 1 == mostErrors || jnIndex == -lastIndex;
        co_await seconds(isLost ? 0.5 : 1);
      }
      if (chosen == right) break;
      co_await LoseDuel();
    }
    co_await Attack(round == lastRound());
  }

  Tween BossWalksIn() {
    Say("T24L5Walk");
    Battle::idle(*npc_spine);
    return Battle::enter(*this, boss_spine, {490, boss_spine->position.y}, 470, 1.5);
  }
  Tween ShowBoard(bool comesIn) {
    Say(comesIn ? "T24L5BigIn" : "T24L5BigOut");
    return tween(board, 0.6).yTo(comesIn ? boardDown : boardUp);
  }

  Routine Demonstrate() {
    isGameStart = false;
    isLearning = true;
    co_await ShowBoard(true);
    cubeP->Build("22/22");
    for (int i = 0; i < cubeP->count(); ++i) cubeP->cube(i).scale = {};
    Show("压在下面的方块也要数！");
    Say(introduction(1));
    co_await LayFour(0);
    co_await seconds(5.3 - 0.6);
    Say("T24L5LearnTop");
    co_await LayFour(layer);
    for (int i = 0; i < layer; ++i) {
      tween(cubeP->cube(layer + i), 1).fadeTo(0.5f);
      for (Node* face : cubeP->cube(i).children()) tween(face, 0.3).colorTo({0.5f, 0.5f, 0.5f}).yoyo(6);
    }
    co_await seconds(1);
    Say("T24L5LearnBelow");
    co_await seconds(4.5);
    cubeP->node().scale = {};
    ShowBoard(false);
    isLearning = false;
    isGameStart = true;
  }
  Routine LayFour(int first) {
    constexpr float fromAbove = 90;
    for (int i = first; i < first + layer; ++i) {
      Node& cube = cubeP->cube(i);
      cube.scale = {1, 1, 1};
      cube.position.y += fromAbove;
      tween(cube, 0.5).moveBy({0, -fromAbove});
      co_await seconds(0.6);
    }
  }

  Routine PlayGame() {
    Say("T24L5BossAttack");
    for (const Ref<Node>& one : {npc_spine, boss_spine}) one->anim().playThenLoop("gongji", "daiji");
    co_await seconds(0.6);
    jnIndex = 0;
    jiguang_particle->position.x = sparkAt[lastIndex];
    beams->setActive(true);
    StartLoop("T24L5continue", 0.5f);
  }

  Routine ShowCubes() {
    cubeP->node().position = cubeP->node().scale = {};
    co_await tween(cubeP->node(), 0.3).delay(0.6).scaleTo(1);
    NextQuestion();  // nobody could count them before
  }
  Routine ShowGame(int round) {
    const auto& drawn = cardNumArr[round - 1][Random::between(0, 4)];
    Ask("一共有几个方块？点数字！", introduction(2));
    cubeP->Build(drawn.plan);
    ShowBoard(true);
    ShowCubes();
    SetChoices(*cardArr);
    for (int i = 0; i < 4; ++i) {
      Node& card = cardArr->nth(i);
      setText(card.child("Text"), drawn.cards[i]);
      if (drawn.cards[i] == cubeP->count()) right = card;
      card.setActive(true);
      card.anim().play("ruchang");
      Say("T24L5SmallIn");
      co_await seconds(0.3);
    }
  }

  void PlayJiNeng(int index, Node& pressed) {
    jnIndex = index;
    tween(jiguang_particle, 0.5).xTo(sparkAt[index + lastIndex]);
    pressed.anim().playThenLoop("beigongji", "daiji");
    tween(pressed, 0.3).shake({20, 20}, 10);
  }
  void StopBeams() {
    beams->setActive(false);
    Hush("T24L5continue");
  }
  Routine ChangeSubject() {
    ShowBoard(false);
    Say("T24L5SmallOut");
    for (int i = 3; i >= 0; --i) {
      cardArr->nth(i).anim().play("xiaoshi");
      co_await seconds(0.2);
    }
    co_await seconds(1);
  }

  Routine Attack(bool isLast) {
    EndQuestion();
    Say("T24L5NPCAttack");
    PlayJiNeng(isLast ? lastIndex : jnIndex + 1, *boss_spine);
    co_await seconds(0.5);
    tween(cubeP->node(), 0.6).worldTo(boss_spine->worldPosition()).scaleTo(0);
    if (!isLast) {
      co_await ChangeSubject();
      co_return;
    }
    co_await seconds(0.5);
    boss_spine->anim().play("shibai");
    Say("T24L5NPCW");
    Say("T24L5BossF");
    co_await seconds(1.2);
    StopBeams();
  }

  Routine LoseDuel() {
    EndQuestion();
    StopBeams();
    Say("T24L5NPCF");
    npc_spine->anim().play("shibai");
    bomb_particle->setActive(true);
    bomb_particle->anim().play("animation");
    cubeP->node().scale = {};
    FinalVerdict(false);
    co_await ChangeSubject();
    co_await BossWalksIn();
    co_await PlayGame();
  }
};
COMPONENT(GamePrimaryT24L5)

}  // namespace app
