// Flashing digits: a row of them is shown and hidden, and the child names the digit of each place that blinks. With the
// whole row the rabbit dodges the war machine and strikes back; after a miss it is hit, and a new row comes.
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/StepGame.h"

namespace app {

// Holds one row of places with its buttons, and knows the digits and the order in which they are
// asked. Init must come first, as the other methods work on what it draws and sets. curQuesPos is
// the one mark of progress: PlayAnswerMoveAni moves it on, and the asked place, the wanted button
// and the end of the blinking follow from it.
class T36L2Level : public Component {
 public:
  std::vector<Ref<Node>> quesArr, answerArr;  // the places; the buttons of 0 to 9
  Ref<Node> answer, copies;
  FIELDS(Component, quesArr, answerArr, answer, copies)

  void Init() {
    const int count = int(quesArr.size());
    // Distinct digits give each place a button of its own, so there must be no more places than
    // buttons. The second draw puts all the places in a random order.
    quesIndexArr = Random::distinct(count, 0, int(answerArr.size()) - 1);
    quesSelectRandArr = Random::distinct(count, 0, count - 1);
    // Kept before answer is moved, for QuesAndAnswerOut to send it back there.
    tiBanStartPosY = answer->position.y;
    for (size_t i = 0; i < quesArr.size(); ++i) {
      setText(DigitOf(*quesArr[i]), quesIndexArr[i]);
      quesArr[i]->scale = MarkerOf(*quesArr[i]).scale = {};
    }
  }

  Routine QuesEnter() {
    SoundMgr::Instance()->PlayClip("T36L2NumberEnter");
    for (const Ref<Node>& slot : quesArr) {
      tween(slot, 0.4).scaleTo(1).ease(Ease::Linear);
      co_await seconds(0.2);
    }
  }
  // Takes 0.6 seconds, less than the second that QuesNumberFlash leaves for it, and the digits
  // keep the last colour.
  Routine QuesNumberFlashLigh() {
    static constexpr const char* yellowGreenBlue[] = {"#FFD91F", "#5CE06A", "#6CC8FF"};
    for (const char* colour : yellowGreenBlue) {
      PaintDigits(colour);
      co_await seconds(0.2);
    }
  }
  // Returns the movement of answer so that the caller can wait for its end before the buttons
  // become choices.
  Tween QuesNumberDisappear() {
    for (const Ref<Node>& slot : quesArr) DigitOf(*slot).setActive(false);
    SoundMgr::Instance()->PlayClip("T36L2TiBanEnter");
    return tween(answer, 1).yTo(TIBAN_POSY);
  }

  Routine TipsQuesPos(double wait) {
    co_await seconds(wait);
    // Asked before AskedSlot is used, for that would read past the places once the row is
    // complete. Stopping the routine can leave a marker lit; PlayAnswerMoveAni puts it out.
    while (!IsComplete()) {
      const Ref<Node> marker = MarkerOf(AskedSlot());
      marker->scale = {1, 1, 1};
      co_await seconds(0.5);
      marker->scale = {};
      co_await seconds(0.5);
    }
  }

  // With digits {7, 2, 5} and the order {2, 0, 1}, the first question is for place 2, which holds
  // a 5, so the button at index 5 is wanted. Not to be called on a complete row.
  Ref<Node> Wanted() const { return answerArr[size_t(quesIndexArr[size_t(quesSelectRandArr[curQuesPos])])]; }
  bool IsComplete() const { return curQuesPos == quesArr.size(); }

  // A copy of the key flies and the button keeps its own. The goal of the flight and the marker
  // both come from AskedSlot, so the count may go up only after them.
  void PlayAnswerMoveAni(Ref<Node> button) {
    Node& answerObj = Staging::spawn(button->child("key"), *copies);
    answerObj.setWorldPosition(button->worldPosition());
    tween(answerObj, 1).worldTo(AskedSlot().worldPosition());
    MarkerOf(AskedSlot()).scale = {};
    ++curQuesPos;
  }
  void SelectBtnToBlue() {
    for (const int digit : quesIndexArr) answerArr[size_t(digit)]->child("key").get<Picture>().tint = "#6CC8FF";
  }

  Routine PlayErrorAni() {
    const Ref<Node> slot = AskedSlot();
    DigitOf(*slot).setActive(true);
    MarkerOf(*slot).scale = {1, 1, 1};
    co_await tween(slot, 0.25).scaleTo(1.25f).yoyo(4);
    copies->destroyChildren();
    PaintDigits("#FF7A88");
    for (const float shown : {1.f, 0.f, 1.f, 0.f, 1.f}) {
      for (const Ref<Node>& each : quesArr) {
        DigitOf(*each).setActive(true);
        MarkerOf(*each).scale = Vec{1, 1, 1} * shown;
      }
      co_await seconds(0.4);
    }
  }

  void QuesAndAnswerOut() {
    SoundMgr::Instance()->PlayClip("T36L2QuesOut");
    for (Node* copy : copies->children()) tween(copy, 1).scaleTo(0);
    for (const Ref<Node>& slot : quesArr) tween(slot, 1).scaleTo(0);
    // The delay lets the copies and places finish their second of shrinking first.
    tween(answer, 1).delay(1).yTo(tiBanStartPosY);
  }

 private:
  static constexpr float TIBAN_POSY = -290;

  static Node& DigitOf(Node& slot) { return slot.child("digit"); }
  static Node& MarkerOf(Node& slot) { return slot.child("marker"); }
  Node& AskedSlot() const { return *quesArr[size_t(quesSelectRandArr[curQuesPos])]; }
  void PaintDigits(Color colour) {
    for (const Ref<Node>& slot : quesArr) DigitOf(*slot).get<Text>().color = colour;
  }

  std::vector<int> quesIndexArr, quesSelectRandArr;  // each place's digit; the order in which the places are asked
  size_t curQuesPos = 0;
  float tiBanStartPosY = 0;
};
COMPONENT(T36L2Level)

struct GamePrimaryT36L2 : StepGame {
  std::vector<Ref<Node>> levelPrefabs, people;
  Ref<Node> levelParent, zhanjia_spine, mimile_spine, mimile_gongji_spine, zidan_spine, zhanjia_gongji1_texiao,
      zhanjia_gongji2_texiao;
  FIELDS(StepGame, levelPrefabs, people, levelParent, zhanjia_spine, mimile_spine, mimile_gongji_spine, zidan_spine,
         zhanjia_gongji1_texiao, zhanjia_gongji2_texiao)

  Ref<T36L2Level> curLevel;

  GamePrimaryT36L2() {
    choices.coneFrom = 30;
    timesPrologue = false;
  }

  // The machine scares the passers-by away, and the rabbit stands up to it.
  Routine Prologue() override {
    Ask("机器人来捣乱啦！", introduction(1));
    for (const Ref<Node>& one : people) Battle::idle(*one);
    Battle::idle(*mimile_spine);
    Battle::idle(*zhanjia_spine);
    co_await seconds(0.5);
    Say("T36L2ZJAttack1");
    zhanjia_spine->anim().playThenLoop("gongji1", "daiji");
    co_await seconds(0.2);
    zhanjia_gongji1_texiao->setActive(true);
    Say("T36L2LuRenSiWang");
    for (const Ref<Node>& one : people) one->anim().play("siwang");
    co_await seconds(0.2);
    Say("T36L2MiMiLeGenDou");
    mimile_spine->anim().playThenLoop("C_gendou", "daiji");
    co_await seconds(2);
    zhanjia_gongji1_texiao->setActive(false);
  }

  Routine PlayLayer(int) override {
    levelParent->destroyChildren();
    co_await seconds(0.2);
    curLevel = Staging::spawn(*levelPrefabs.at(size_t(currentRound - 1)), *levelParent).get<T36L2Level>();
    curLevel->Init();
    isGameStart = true;
    curLevel->QuesEnter();
    co_await QuesNumberFlash();
    // The second of waiting matches the movement of answer on the next line, so the first place
    // blinks about when the buttons can be chosen.
    Routine blinking = curLevel->TipsQuesPos(1);
    co_await curLevel->QuesNumberDisappear();
    Ask("闪光的格子里是几？");
    SetChoices(curLevel->answerArr);
    do {
      right = curLevel->Wanted();
      co_await Choose();
      // A miss leaves the loop with the row incomplete, which is how the test after the loop tells
      // it from a full row.
      if (chosen != right) break;
      curLevel->PlayAnswerMoveAni(chosen);
      // The old blinking is stopped first; two at once would work the markers out of step.
      blinking.stop();
      blinking = curLevel->TipsQuesPos(0.2);
      NextQuestion();  // any place may light up now
    } while (!curLevel->IsComplete());
    blinking.stop();
    if (curLevel->IsComplete()) co_await PlayCorrectAni();
    else co_await PlayErrorAni();
  }

  Routine QuesNumberFlash() {
    co_await seconds(1);
    Ask("记住这些数字！", introduction(2));
    co_await seconds(2);
    for (int flash = 0; flash < 2; ++flash) {
      curLevel->QuesNumberFlashLigh();
      co_await seconds(1);
    }
  }

  Routine PlayCorrectAni() {
    curLevel->SelectBtnToBlue();
    WonAtOnce(6.5);
    SettleBattle(true, untilBattleIsWon);
    co_await seconds(2);
    curLevel->QuesAndAnswerOut();
    PlayLuLleLeAni(true);
    co_await at(6.5);
  }
  Routine PlayErrorAni() {
    curLevel->PlayErrorAni();
    co_await seconds(1.3);
    EndQuestion();
    Lost();
    co_await seconds(2);
    curLevel->QuesAndAnswerOut();
    PlayLuLleLeAni(false);
    // With the pauses above this makes 1.3 + 2 + 4 = 7.3 seconds from the miss to the end. The
    // level's own animation and the fight run beside them, not awaited.
    co_await seconds(4);
  }

  // ---- the fight ----

  Routine PlayLuLleLeAni(bool isRight) {
    co_await seconds(1);
    // 1 to 99 holds 49 even numbers, so the two attacks are almost equally likely.
    if (Random::between(1, 99) % 2 == 0) BeamAttack();
    else MissileAttack();
    co_await seconds(1);
    // The missile lights this effect after 0.8 seconds, so it has shown for about 0.2 by now. The
    // beam puts out its own effect, at 1.3.
    zhanjia_gongji2_texiao->setActive(false);
    if (!isRight) {
      Say("T36L2MiMiLeBeAttacked");
      mimile_spine->anim().playThenLoop("beigongji", "daiji");
      co_return;
    }
    Say("T36L2MiMiLeGenDou");
    mimile_spine->anim().play("C_gendou").then([this] {
      Say("T36L2MiMiLeAttack");
      mimile_spine->anim().playThenLoop("gongji", "daiji");
    });
    co_await seconds(1.5);
    zhanjia_spine->anim().playThenLoop("beigongji", "daiji");
    mimile_gongji_spine->setActive(true);
    co_await mimile_gongji_spine->anim().play("shandian");
    mimile_gongji_spine->setActive(false);
  }

  Routine BeamAttack() {
    Say("T36L2ZJAttack1");
    zhanjia_spine->anim().playThenLoop("gongji1", "daiji");
    co_await seconds(0.8);
    zhanjia_gongji1_texiao->setActive(true);
    co_await seconds(0.5);
    zhanjia_gongji1_texiao->setActive(false);
  }

  Routine MissileAttack() {
    // The same node serves for the next missile, so its place is kept here and given back at the
    // end.
    const Vec bulletInitPos = zidan_spine->position;
    const Vec bulletTargetPos = mimile_spine->position - zhanjia_spine->position;
    Say("T36L2ZJAttack2");
    zhanjia_spine->anim().playThenLoop("gongji2", "daiji");
    zidan_spine->setActive(true);
    zidan_spine->anim().play("fashe", Loop);
    tween(zidan_spine, 0.2).xTo(-400);
    tween(zidan_spine, 0.1).turnTo({0, 0, -30});
    tween(zidan_spine, 0.4).delay(0.16).turnTo({0, 0, 70});
    tween(zidan_spine, 0.58).delay(0.2).xTo(bulletTargetPos.x);
    // The longest of the tweens: the sideways one ends at 0.2 + 0.58 = 0.78 and the turn at 0.16 +
    // 0.4 = 0.56, so none still pulls at the missile when it is put back.
    co_await tween(zidan_spine, 0.8).yTo(bulletTargetPos.y - 100).ease(Ease::InQuad);
    zhanjia_gongji2_texiao->setActive(true);
    zidan_spine->setActive(false);
    zidan_spine->position = bulletInitPos;
    zidan_spine->rotation = {};
  }
};
COMPONENT(GamePrimaryT36L2)

}  // namespace app
