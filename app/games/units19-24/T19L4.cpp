// A friend chases a rhinoceros. Of four pictures three are of one family; finding the other one hits the rhinoceros,
// and the third hit brings it down.
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/EndlessScroll.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

struct GamePrimaryT19L4 : PelmGameCommonBase {
  // One row for each round, picked by gameIndex. The names must match children of sets, and each
  // family needs four pictures, since indices 0 to 3 are drawn.
  static constexpr const char* kinds[3][3] = {
      {"food", "fruit", "shucai"}, {"gongju", "wenju", "chufang"}, {"feiqin", "twofeetAnim", "threefeetAnim"}};
  static constexpr float boardDown = 223, boardUp = 620;
  static constexpr float scrollSpeed = -1280.f / 15;

  Ref<EndlessScroll> BG;
  Ref<Node> xiniu, xiaoxing, timu, Buttons, sets, jet, zhadan, hit;
  FIELDS(PelmGameCommonBase, BG, xiniu, xiaoxing, timu, Buttons, sets, jet, zhadan, hit)

  bool wasHinted = false;

  GamePrimaryT19L4() {
    pace.next = 0;
    pace.lose = 2.3;
    pace.end = 2;
    tipMaxTime = 10;
    tipsRunOn = true;
    tipsAgain = false;
    ConstReplayQuestionTime = 11;  // the question, and 8.5 s of silence
  }

  Routine GameStart() override {
    Run(true);
    // Run has just set the scroll speed. It goes back to zero so that both figures run in over a
    // still background for the first second of their 5 s.
    BG->speed = 0;
    tween(xiniu, 5).xTo(-360);
    tween(xiaoxing, 5).xTo(366);
    co_await seconds(1);
    BG->speed = scrollSpeed;
  }

  // Stopping ends the scroll and the loop sound but leaves the clips alone, so the caller plays
  // what should follow. Starting puts both figures back to running, whatever clip they were in.
  void Run(bool runs) {
    BG->speed = runs ? scrollSpeed : 0;
    if (!runs) return Hush("T19L4Run");
    StartLoop("T19L4Run");
    xiniu->anim().play("pao", Loop);
    xiaoxing->anim().play("pao", Loop);
  }

  Routine RefreshGame() override {
    wasHinted = false;
    // The last win needs longer: after the 0.4 s shot CatchXiniu walks for 2 s, while other rounds
    // need 0.4 + 0.5 s.
    pace.win = gameIndex == maxGameIndex ? 3.6 : 2.1;
    co_await seconds(3);
    getRandomValue(gameIndex);
    tween(timu, 1).yTo(boardDown);
    Say("T19L4TitleDown");
    Say(introduction());
    co_await seconds(2.5);
    while (true) {
      co_await Choose();
      chosen->anim().play("press");
      Log::Debug(chosen == right ? "回答正确" : "回答错误");
      if (chosen == right) break;
      co_await DoWrongAnswerAnim();
      // Once a hint was given in this round, each wrong answer repeats it without the spoken tip.
      // The pictures stay the same until the right one is chosen.
      if (wasHinted) LevelGame::DoTipContent();
    }
    co_await DoAnswerRightAnim();
  }

  // Draws two different families, one for the answer and one for the other three. With round 0 and
  // families {2, 0} the answer comes from shucai and the rest from food. If alike is {1, 3, 0},
  // the other buttons get pictures 0, 3 and 1; distinct indices keep a picture from appearing
  // twice.
  void getRandomValue(int round) {
    const std::vector<int> families = Random::distinct(2, 0, 2);
    const auto pictureOf = [&](int family, int index) { return imageOf(sets->child(kinds[round][family]).nth(index)); };
    std::vector<int> alike = Random::distinct(3, 0, 3);
    right = Buttons->nth(Random::between(0, 3));
    for (Node* button : Buttons->children()) {
      std::string& image = imageOf(button->child("picture"));
      if (right == *button) {
        image = pictureOf(families[0], Random::between(0, 3));
      } else {
        image = pictureOf(families[1], alike.back());
        alike.pop_back();
      }
    }
    SetChoices(*Buttons);
  }

  void DoTipContent() override {
    if (!std::exchange(wasHinted, true)) Say("T6L2TipAnswer");
    LevelGame::DoTipContent();
  }

  // The target's position is read once, at the throw. Positions are used without conversion, so
  // the missile and both figures must share one coordinate space. The references are taken by
  // value because the routine outlives its caller's expressions while it waits.
  Routine Throw(Ref<Node> missile, Ref<Node> from, Ref<Node> to, double time) {
    missile->position = from->position;
    missile->setActive(true);
    co_await tween(missile, time).moveTo(to->position).ease(Ease::Linear);
    missile->setActive(false);
    flash(*hit, *to);
  }

  Routine DoAnswerRightAnim() {
    Correct();
    xiaoxing->anim().play("kaiqiang");
    Say("T19L4Gun");
    co_await Throw(jet, xiaoxing, xiniu, 0.4);
    Run(false);
    Say("T19L4TitleDown");
    if (gameIndex == maxGameIndex) {
      co_await CatchXiniu();
    } else {
      Say("T19L4XiNiuHeart");
      xiniu->anim().play("beigongji");
      co_await seconds(0.5);
      // Also replaces the clips of the hit and the shot with running.
      Run(true);
    }
    // Not awaited: the board is still rising when the round's routine returns.
    tween(timu, 1).yTo(boardUp).ease(Ease::InQuad);
  }

  Routine CatchXiniu() {
    constexpr float beside = -140;
    Say("T19L4XiNiuLose");
    xiniu->anim().play("pudao");
    xiaoxing->anim().play("pao", Loop);
    co_await tween(xiaoxing, 2).xTo(beside);
    xiaoxing->anim().play("huanhu", Loop);
    Say("T19L4Sucess");
    SoundMgr::Instance()->PlaySoundWin();
  }

  // Takes 0.6 + 0.5 + 1 = 2.1 s, which fits into the 2.3 s of pace.lose.
  Routine DoWrongAnswerAnim() {
    Error();
    xiniu->anim().play("rengzhadan");
    Say("T19L4XiNiuBomb");
    co_await Throw(zhadan, xiniu, xiaoxing, 0.6);
    xiaoxing->anim().play("baozha");
    Say("T19L4XiaoXingHeart");
    Run(false);
    co_await seconds(0.5);
    Run(true);
    co_await seconds(1);
  }
};
COMPONENT(GamePrimaryT19L4)

}  // namespace app
