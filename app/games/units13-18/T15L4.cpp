// A pearl is thrown into one of the jars, the jars change places, and the child smashes the one that holds it.
#include "app/games/common/Containers.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/gameshell/OtherEx.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT15L4 : GuidedGame {
  static constexpr struct Layer {
    int jars;
    float apart;
    int randomCount;
    double randomSpeed;
  } layers[] = {{3, 420, 8, 0.5}, {4, 311.76f, 8, 0.45}, {4, 311.76f, 10, 0.35}};
  static constexpr float startPositionX = 1300, wayOut = -1450;
  static constexpr Vec inHand = {0, 150}, overJar = {0, 150};

  Ref<Containers> guanzis;
  Ref<Node> qiu, cursor1;
  FIELDS(GuidedGame, guanzis, qiu, cursor1)

  Ref<Node> targetAnswer;

  const Layer& layer() const { return layers[gameLayer - 1]; }

  GamePrimaryT15L4() {
    pace = {.next = 4, .again = 3.5};
    slowestTempo = 0.5;
    startsAgain = true;
  }

  Routine StartGame(int) override {
    AskLine(introduction());
    Nodes jars;
    for (int place = 0; place < layer().jars; ++place) jars.push_back(BringJar(place));
    SetChoices(jars);  // shut: no ring follows a jar
    Say("T15L4GuanziChuxian");
    co_await at(1.2);
    guanzis->Set(jars);
    qiu->position = inHand;
    qiu->setActive(true);
    co_await at(2.2);
    targetAnswer = Random::pick(jars);
    Throw();
    co_await at(4);
    qiu->setActive(false);
    co_await Follow(Shuffle());
    SetChoicesFrom(guanzis->order(), guanzis->order()[1]);
    right = targetAnswer;
    AskLine("T15L4Ask");
    co_await HearOut(0.5);
  }

  Node& BringJar(int place) {
    Node& jar = Numbered("guanzi", place + 1);
    const float x = (float(place) - float(layer().jars - 1) / 2) * layer().apart;
    jar.showOnly("qian");
    jar.position.x = x + startPositionX;
    jar.setActive(true);
    tween(jar, 1).xTo(x);
    return jar;
  }

  Routine Throw() {
    constexpr float rise = 0.3f;
    Say("T15L4QiuFei");
    co_await flyInArc(*this, qiu, targetAnswer->frame().out(overJar), 1, rise);
    co_await tween(qiu, 0.5).moveTo(targetAnswer->position).ease(Ease::InQuad);
  }

  Routine Shuffle() {
    for (int move = 0; move < layer().randomCount; ++move) co_await DoRandom();
  }
  // Two jars swap, or three move on in a ring.
  Tween DoRandom() {
    constexpr double near = 1.2, far = 1.7;
    Say("T15L4GuanziHuanwei");
    const Containers::Cycle cycle = Containers::Draw(layer().jars, Random::between(2, 3));
    return guanzis->Move(cycle, (Containers::Span(cycle) < 2 ? near : far) * layer().randomSpeed);
  }

  // For the remote the hammer waits at the jar in focus.
  void GameUpdate() override {
    if (!canChoice) return;
    const bool aims = ByRemote() && isAmong(guanzis->order(), Input::focus);
    cursor1->setActive(aims);
    if (aims) cursor1->position = Input::focus->position;
  }

  Routine OnChoiceGame(Ref<Node> jar) override {
    cursor1->position = jar->position;
    cursor1->setActive(true);
    cursor1->anim().play("chuida").speed(0.6).then([this] { cursor1->setActive(false); });
    co_await seconds(0.5);
    Say("T15L4DasuiWuping");
    jar->child("qian").setActive(false);
    jar->child("posui_spine").setActive(true);
    jar->child("posui_spine").anim().play("posui");
    const Ref<Node> pearl = targetAnswer->child("qiu_spine");
    pearl->setActive(true);
    if (jar == targetAnswer) {
      jar->child("guang_spine").setActive(true);
      after(0.5, [this] { Say("T15L4QiuFaguang"); });
    } else {
      tween(pearl, 0.7).yTo(200).ease(Ease::OutCubic).yoyo();
      if (!IsPk()) after(2, [this] { DoGameFadeOut(); });
    }
    Decide(jar == targetAnswer);
  }

  void DoGameFadeOut() override {
    for (const Ref<Node>& jar : guanzis->order()) tween(jar, 1).moveBy({wayOut, 0});
  }
};
COMPONENT(GamePrimaryT15L4)

}  // namespace app
