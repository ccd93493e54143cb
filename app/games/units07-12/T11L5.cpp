// A chase through the museum. The thief throws a relic, time stands still, and the child picks its like from four:
// then the policeman catches it. Otherwise it breaks, and the chase goes on to the same throw.
#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/common/EndlessScroll.h"
#include "app/gameshell/RoundGame.h"

namespace app {

struct GamePrimaryT11L5 : RoundGame {
  static constexpr const char* thrownRelics[] = {"diaoxiang1_1", "huaping2_3", "wenwu3_4"};
  static constexpr float thiefRunsAt = -267, policemanRunsAt = 420;
  static constexpr float fullSpeed = 6;  // of the halls, in steps of 70 units a second

  Ref<EndlessScroll> bg;
  Ref<Node> xiaotou, jingcha, lizidonghua, stands;
  FIELDS(RoundGame, bg, xiaotou, jingcha, lizidonghua, stands)

  Nodes toShowList;
  Ref<Node> timu;
  bool prologue = true;

  GamePrimaryT11L5() : RoundGame(4) {
    isGameStart = false;
    tipMaxTime = 15;
  }
  void Introduce() override { EndQuestion(); }  // it comes with the throw

  Routine OnStart(int stage) override {
    const Ref<Node> relics = Numbered("relics", stage);
    timu = Numbered("timu", stage);
    right = relics->child(thrownRelics[stage - 1]);
    do {
      BeginRound(stage);  // also after a miss: the relics stand elsewhere then
      toShowList = InitRandomList(childrenOf(*relics));
      std::ranges::sort(toShowList, {}, [](const Ref<Node>& relic) { return relic->position.x; });
      SetChoices(toShowList);
      co_await Chase();
      co_await Throw();
      co_await ShowRelics();
      co_await Choose();
      chosen->anim().reset();
      if (!ByRemote()) {  // the remote has its ring; a tap needs an answer of its own
        chosen->anim().play("xuanzhong");
        co_await seconds(0.3);
      }
      Lunge();
      if (chosen == right) co_await OnAnswerCorrect();
      else co_await OnAnswerError();
    } while (chosen != right && !IsSettled());
  }

  void DoTipContent() override {
    RoundGame::DoTipContent();
    right->anim().play("daantixing", Loop);
  }
  void StopTipContent() override {
    RoundGame::StopTipContent();
    if (right && right->anim().current() == "daantixing") right->anim().reset();
  }

  // ---- before the question ----

  void SoundSteps() {
    if (!Sound::playing("T11L5Paobu")) StartLoop("T11L5Paobu");
  }
  void SpeedUp(float from, double time, Ease ease) {
    tween(bg->node(), time).ease(ease).vary(from, fullSpeed, [this](float speed) { bg->speed = -70 * speed; });
  }

  Routine Chase() {
    constexpr int quietHall = 2;  // nobody is heard running there, but for the steps out of the hall before
    if (currentRound != quietHall) SoundSteps();
    if (!std::exchange(prologue, false)) {
      Say("T11L5Xiaotouzhanshu");
      co_await seconds(4.5);
      co_return;
    }
    xiaotou->anim().play("xiaotoupaobu", Loop);
    co_await tween(xiaotou, 3).xTo(thiefRunsAt).ease(Ease::Linear);
    SpeedUp(2, 3, Ease::InCubic);
    jingcha->anim().play("jingchapaobu", Loop);
    tween(jingcha, 1).xTo(policemanRunsAt).ease(Ease::InOutQuint);
    co_await seconds(0.5);
    Say("T11L5Xiaotouzhanshu");
    co_await at(8.105);
  }

  Routine Throw() {
    constexpr Vec highest = {90, 40};
    constexpr float spin = -340;  // degrees: it stops nearly upright, so that it can be compared
    xiaotou->anim().playThenLoop("huitou", "xiaotoupaobu");
    co_await seconds(1);
    Hush("T11L5Paobu");
    Say("T11L5Paochu");
    timu->anim().reset();
    timu->position = xiaotou->position;
    timu->rotation = {};
    timu->child("picture").setActive(true);
    timu->child("shards").setActive(false);
    timu->child("glow").setActive(false);
    timu->setActive(true);
    co_await tween(timu, 1.5).moveTo(highest).turnBy({0, 0, spin});
    timu->child("glow").setActive(true);
    bg->speed = 0;
    xiaotou->anim().speed = jingcha->anim().speed = 0;
    Say(asked);
    co_await seconds(0.5);
  }

  Routine ShowRelics() {
    for (size_t i = 0; i < toShowList.size(); ++i) {
      for (Node* entering : {stands->children()[i], toShowList[i].get()}) {
        entering->setActive(true);
        entering->anim().play("ruchang");
      }
      Say("T7L4ChoiceItem");
      co_await seconds(0.5);
    }
  }

  // ---- after the answer ----

  Routine Lunge() {
    EndQuestion();
    SoundSteps();
    xiaotou->anim().speed = jingcha->anim().speed = 1;
    jingcha->anim().play("jingcha_jump");
    tween(xiaotou, 2).moveBy({-764, 0}).ease(Ease::Linear);
    tween(jingcha, 0.5).moveBy({-50, 0}).ease(Ease::OutCubic);
    co_await seconds(0.5);
    Say("T11L5Tiaojie");
    lizidonghua->setActive(true);
    lizidonghua->anim().play("animation");
    timu->child("glow").setActive(false);
    timu->anim().play("rengwenwu" + std::to_string(currentRound) + (chosen == right ? "_yes" : "_no"));
    co_await seconds(0.5);
    Hush("T11L5Paobu");
  }

  Routine OnAnswerCorrect() {
    CountRight();
    co_await at(0.5);
    Verdict(true);
    co_await at(3);
    if (currentRound < lastRound()) {
      SoundSteps();
      Say("T7L4ChoiceItemDisappear");
      RunOn();
    }
    co_await at(4);
  }

  Routine OnAnswerError() {
    CountWrong();
    if (firstAnswerDecides()) Settle(false, 7.5);
    jingcha->anim().queue("jingcha_ku", Loop);
    co_await at(1.5);
    Say("T11L5Wupingsui");
    timu->child("picture").setActive(false);
    timu->child("shards").setActive(true);
    jingcha->child("tears").setActive(true);
    co_await at(3);
    Verdict(false);
    co_await at(5.5);
    if (!IsSettled()) RunOn();
    co_await at(6.5);
  }

  void RunOn() {
    timu->setActive(false);
    SpeedUp(0, 1, Ease::OutExpo);
    jingcha->child("tears").setActive(false);
    jingcha->anim().play("jingchapaobu", Loop);
    tween(jingcha, 1.5).xTo(policemanRunsAt);
    tween(xiaotou, 3).xTo(thiefRunsAt).ease(Ease::Linear);
    for (Node* stand : stands->children()) stand->anim().play("xiaoshi");
    for (const Ref<Node>& relic : toShowList) relic->anim().play("xiaoshi").then([relic] { relic->setActive(false); });
  }
};
COMPONENT(GamePrimaryT11L5)

}  // namespace app
