// A shadow theatre: cards turn over to the silhouettes of animals, one of which calls again and again.
#include "app/core/SoundMgr.h"
#include "app/games/common/CardPairs.h"
#include "app/gameshell/RoundGame.h"

namespace app {

// The master, who comes in, waves as he sets the task, and leaves. The scene calls him.
struct Dashi : Component {
  float shownAt = 0;
  FIELDS(Component, shownAt)
  OPERATIONS(Component, Show, UnShow, OnHuidong)
  float hiddenAt = 0;

  // The place where the scene has put him is kept as the one he comes from and goes back to.
  void wake() override { hiddenAt = node().position.x; }
  void Show() {
    SoundMgr::Instance()->PlayClip("T16L2Enter");
    node().position.x = hiddenAt;
    tween(node(), 1).xTo(shownAt);
  }
  void UnShow() {
    SoundMgr::Instance()->PlayClip("T16L2Exit");
    tween(node(), 1).xTo(hiddenAt);
  }
  void OnHuidong() {
    SoundMgr::Instance()->PlayClip("PrimaryIntroduceT16L2");
    node().anim().play("huidong");
  }
};
COMPONENT(Dashi)

struct GamePrimaryT16L2 : RoundGame {
  static constexpr float aboveTheScreen = 720;
  static constexpr double boardTime = 1;

  Ref<Node> Ban, PaiMgr;
  Ref<Dashi> dashi;
  FIELDS(RoundGame, Ban, PaiMgr, dashi)

  GamePrimaryT16L2() {
    isNeedTips = false;  // the animal stirs by itself
    pace = {.title = 4, .introduce = 4, .start = 5, .roundEnd = 0};
    ConstReplayQuestionTime = 0;  // the animal keeps its own time
  }
  void Introduce() override { dashi->Show(); }

  Routine OnStart(int round) override {
    const Ref<Node> row = PaiMgr->nth(round - 1);
    PaiMgr->showOnly(row);
    Nodes alivePool = childrenOf(*row);
    SetChoices(alivePool);
    co_await InitGame(alivePool);
    const Ref<Node> caller = Random::pick(alivePool);
    // The calls run beside the waiting for an answer; the routine is kept so that it can be
    // stopped before the animal is revealed and calls once more.
    Routine calls = Call(caller);
    co_await HearOut(3);
    co_await ChooseRight(caller);
    calls.stop();
    PlaySureAnimation(caller);
    if (!IsPk()) co_await AskNext();
  }

  Routine InitGame(Nodes cards) {
    constexpr double stagger = 0.6;
    Show("听一听，是谁在叫？");
    Say("T16L2BigPicEnter");
    dashi->OnHuidong();
    co_await tween(Ban, boardTime).yTo(0);
    // Each card waits 0.6 s before it turns, so 0.4 s here lets the first one turn 1 s after the
    // board has come to rest.
    co_await seconds(1 - stagger);
    for (const Ref<Node>& card : cards) {
      co_await seconds(stagger);
      Say("T16L2Fanpai");
      turnCard(*this, card, true, 0.4);
    }
    co_await seconds(2);
  }

  Routine Call(Ref<Node> caller) {
    constexpr int period = 5, untilTips = 15;  // seconds; each third call is followed by the question
    const std::string question = "谁在叫？点一点！";
    // At 0 s the animal calls and the question is asked, at 5 and 10 s it only calls, and at 15 s
    // the question returns together with the tip sound and the stirring, which then go with each
    // further call.
    for (int waited = 0; !IsSettled(); waited += period) {
      Say("T16L2" + caller->name());
      if (waited % untilTips == 0) Ask(caller->child("call").get<Text>().text + question, question);
      if (waited >= untilTips) {
        SoundMgr::Instance()->PlaySoundTips();
        caller->child("jianying").anim().play("daantixing");
      }
      co_await seconds(period);
    }
  }

  void Refuse(Ref<Node> card) override {
    card->anim().play("huidacuowu");
    // In a battle one wrong card settles the question at once; the mistake is counted in either
    // case.
    if (IsPk()) Settle(false, 0);
    CountWrong();
    Verdict(false);
  }

  void PlaySureAnimation(Ref<Node> card) {
    EndQuestion();
    card->child("jianying").setActive(false);
    card->child("dongwu").setActive(true);
    card->child("dongwu").anim().play("huidazhengque", Loop);
    Verdict(true);
    asked = introduction();
    Say("T16L2" + card->name());
  }

  Routine AskNext() {
    co_await seconds(2);
    // After the last round the master leaves and the board stays down. Otherwise the board goes
    // up, from where the next InitGame lowers it again.
    if (currentRound == lastRound()) co_return dashi->UnShow();
    Say("T16L2BigPicExit");
    co_await tween(Ban, boardTime).yTo(aboveTheScreen);
  }
};
COMPONENT(GamePrimaryT16L2)

}  // namespace app
