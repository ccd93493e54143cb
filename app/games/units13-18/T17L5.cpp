// Which of three boards shows the figure after a quarter turn clockwise, a quarter turn back, or half a turn? A right
// answer lets the hero fire at the wild ox; after a wrong one the ox throws its hammer.
#include "app/core/SoundMgr.h"
#include "app/games/common/LaserLine.h"
#include "app/gameshell/StageGame.h"

namespace app {

struct GamePrimaryT17L5 : StageGame {
  static constexpr struct Layer {
    float angle;  // anticlockwise
    double turnTime;
    const char *rightBoard, *words, *voice;
  } layers[] = {{-90, 0.5, "ban3", "像时针那样转一下，会变成哪个？", "PrimaryIntroduceT17L5_4"},
                {90, 0.5, "ban1", "反着转一下，会变成哪个？", "PrimaryIntroduceT17L5_5"},
                {-180, 1, "ban2", "转半圈，会变成哪个？", "PrimaryIntroduceT17L5_6"}};
  static constexpr float outOfView = 720, standing = 480;

  std::vector<std::string> figures;  // three for each layer
  Ref<Node> tiban, ti, showObj, answers, yanshi, sanjiao, signs, xiaoxing, yeniu, chuizi, huojian;
  Ref<LaserLine> laser;
  FIELDS(StageGame, figures, tiban, ti, showObj, answers, yanshi, sanjiao, signs, xiaoxing, yeniu, chuizi, huojian,
         laser)

  GamePrimaryT17L5() {
    pace.tap = 0.2;
    introducesAgain = false;
    ConstReplayQuestionTime = 10;
    choices.coneFrom = choices.coneTo = 60;
  }
  const Layer& layer() const { return layers[gameLayer - 1]; }

  Routine StartGame(int) override {
    if (gameLayer == firstRound()) co_await PrologueStart();
    else Hush(introduction());
    if (gameLayer == 1 && !IsPk()) co_await prologue();
    const std::string& figure = figures[size_t(3 * gameLayer - Random::between(1, 3))];
    showObj->rotation = {};
    imageOf(*showObj) = figure;
    for (Node* board : answers->children()) imageOf(board->child("picture")) = figure;
    SetChoices(InitRandomList(childrenOf(*answers)));
    right = answers->child(layer().rightBoard);
    ShowSign(layer().angle);
    Ask(layer().words, layer().voice);
    co_await MovePanel(0);
    Say("T17L5XiaotuTanchu");
    ti->setActive(true);
  }

  Tween MovePanel(float y) {
    Say("T17L5TibanChuxian");
    return tween(tiban, 1).yTo(y);
  }
  void DoGameFadeOut() override {
    MovePanel(outOfView);
    after(0.9, [this] { ti->setActive(false); });
  }

  void ShowSign(float angle) {
    for (Node* sign : signs->children()) sign->setActive(std::stof(sign->name()) == angle);
  }

  // ---- before the first question ----

  Routine PrologueStart() {
    isGameStart = false;
    Say("T17L5RenwuZoulu");
    tween(xiaoxing, 2).xTo(-standing);
    co_await tween(yeniu, 2).xTo(standing);
    xiaoxing->anim().play("right");
    co_await yeniu->anim().play("right");
    Say("T17L5XiaoxingJiguangqiang");
    Say("T17L5YeniuChuchang");
    isGameStart = true;
  }

  Routine prologue() {
    constexpr struct {
      double second;
      float angle;
      double time;
      const char *words, *voice;
    } steps[] = {{0, 0, 0, "像时针那样转，或者反着转", "PrimaryIntroduceT17L5_1"},
                 {8, -360, 3, "像时针那样转"},
                 {11, 360, 3, "反着转"},
                 {15, 0, 0, "像时针那样转一下", "PrimaryIntroduceT17L5_2"},
                 {18, -90, 1},
                 {23, 0, 0, "转半圈", "PrimaryIntroduceT17L5_3"},
                 {25, -180, 1},
                 {29, -360, 3, "转一整圈"}};
    isGameStart = false;
    yanshi->setActive(true);
    MovePanel(0);
    for (const auto& step : steps) {
      co_await at(step.second);
      if (step.words) Show(step.words);
      if (step.voice) Say(step.voice);
      ShowSign(step.angle);
      tween(sanjiao, step.time).turnBy({0, 0, step.angle});
    }
    co_await at(33);
    co_await MovePanel(outOfView);
    yanshi->setActive(false);
    isGameStart = true;
    co_await at(34.5);
  }

  // ---- the answer ----

  Routine OnChoiceGame(Ref<Node> board) override {
    Hush(asked);
    if (board == right) {
      co_await tween(showObj, layer().turnTime).turnBy({0, 0, layer().angle});
      Fire();
      OnAnswerCorrect();
    } else {
      board->anim().play("huidacuowu");
      co_await seconds(0.5);
      ThrowHammer();
      OnAnswerError();
    }
  }

  Routine Fly(Ref<Node> thing, Ref<Node> from, Ref<Node> to) {
    thing->position = from->position;
    thing->setActive(true);
    co_await tween(thing, 0.7).moveTo(to->position).ease(Ease::InQuad);
    thing->setActive(false);
  }

  Routine Fire() {
    const bool isLast = gameLayer == roundCount;
    Say(isLast ? "T17L5XiaoxingHuojianpao" : "T17L5XiaoxingJiguangqiang");
    if (isLast) co_await Fly(huojian, xiaoxing, yeniu);
    else co_await laser->Play(xiaoxing->child("gun"), yeniu);
    Say("T17L5YeniuShoushang");
    yeniu->anim().play(isLast ? "beigongji2" : "wrong");
  }

  Routine ThrowHammer() {
    Say("T17L5ChuiziFei");
    tween(chuizi, 0.7).turnBy({0, 0, 720});
    co_await Fly(chuizi, yeniu, xiaoxing);
    Say("T17L5XiaoxingBeida");
    xiaoxing->anim().play("wrong");
  }
};
COMPONENT(GamePrimaryT17L5)

}  // namespace app
