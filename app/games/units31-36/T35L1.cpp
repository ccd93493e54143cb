// The giant comes: he walks at four heroes along one of their lanes. Each right sum throws him back, the third one
// fells him; a wrong one only stuns him. When he arrives, the battle is fought again.
#include "app/games/common/Battle.h"
#include "app/games/common/Staging.h"
#include "app/games/units31-36/ChainSum.h"
#include "app/gameshell/StepGame.h"

namespace app {

// PlayLayer runs one battle. Fight waits for answers while GameUpdate moves the giant frame by
// frame, and the two meet in walks, isStunned and the attack flags. The battle is decided by
// Decide(true) once the giant has fallen, or by Decide(false) once he has felled the hero in his
// lane.
struct GamePrimaryT35L1 : StepGame {
  std::vector<Ref<Node>> rote;  // the heroes by lane
  Ref<Node> juren, questionBan, answerParent, gamewin, gameover, shots;
  FIELDS(StepGame, rote, juren, questionBan, answerParent, gamewin, gameover, shots)

  static constexpr const char* heroNames[] = {"jiangjun", "vilmo", "xiaoxing", "guozai"};
  static constexpr float heroesWait = -860, heroesStand = -540, jurenWaits = 990, jurenSetsOut = 500,
                         jurenArrives = -280, boardWaits = 320;
  // 780 units in 30 seconds make 26 units a second.
  static constexpr float speed = (jurenSetsOut - jurenArrives) / 30;  // units a second
  static constexpr int hitsToFell = 3;

  ChainSum sum = {};
  size_t curPos = 0;                      // the giant's lane
  bool walks = false, isStunned = false;  // a stunned giant has not given up his walk
  // The first makes Fight and CharacterAttack give way to the hero's fall. The second is true
  // while the blow for a right answer runs, and keeps a giant who arrives just then from striking.
  bool isJurenAttacking = false, isHeroAttacking = false;
  Tween hint;

  GamePrimaryT35L1() {
    choices.coneFrom = 30;
    timesPrologue = false;
    countsFeedback = false;
    tipMaxTime = 20;
  }

  // ---- a battle ----

  Routine PlayLayer(int) override {
    isJurenAttacking = isHeroAttacking = walks = isStunned = false;
    CharacterEnter();
    JurenAction();
    ChangeSubject();
    questionBan->position.y = boardWaits;
    answerParent->position.x = 1100;
    tween(questionBan, 1).yTo(-5).ease(Ease::Linear);
    tween(answerParent, 1).xTo(-54).ease(Ease::Linear);
    isGameStart = true;
    AskTask();
    co_await seconds(1.2);
    co_await HearOut(2.8);
    JurenEnter();
    // Fight may return with nothing decided when the giant has arrived; Decide(false) then comes
    // from JurenAttack, after the hero's fall.
    co_await UntilDecided(Fight());
    StopHint();
    EndQuestion();
    if (isPass) ShowRounds(currentRound);
    co_await ShowBanner(isPass);
    // A lost battle leaves this false even in the last round, so that outside a Pk the field is
    // cleared for another battle.
    const bool isLastGiant = isPass && currentRound == roundCount;
    if (IsPk() && !isLastGiant) co_await seconds(3);
    if (IsPk() || isLastGiant) co_return;
    Wipe();
    ClearField();
    co_await seconds(2);
  }

  void ClearField() {
    for (const Ref<Node>& hero : rote) hero->position.x = heroesWait;
    juren->position.x = jurenWaits;
    questionBan->position.y = boardWaits;
    answerParent->position.x = 1100;
  }

  Routine ShowBanner(bool isWon) {
    const Ref<Node> banner = isWon ? gamewin : gameover;
    banner->setActive(true);
    Say(isWon ? "T35L1GamePass" : "T32L1FailLevel");
    co_await seconds(3);
    banner->setActive(false);
  }

  // Right answers alone move the count. The first two go through AttackGoBack, which asks a new
  // sum; the third leaves the loop for AttackGoDie. After a wrong answer the same sum stays,
  // though the giant may change lanes.
  Routine Fight() {
    for (int correctAnsCount = 0; correctAnsCount < hitsToFell;) {
      co_await Choose();
      const bool isRight = chosen == right;
      CountAnswer(isRight);
      if (isJurenAttacking) co_return;  // too late: the hero falls
      ShowMark(isRight);                // the giant staggers in both cases
      if (isRight) displayAnswer();
      // This must be set before the blow starts, since both CharacterAttack and GameUpdate read it
      // while the blow is under way.
      isHeroAttacking = isRight;
      co_await CharacterAttack(rote[curPos]);
      // The giant can arrive during a missed blow. JurenAttack is then already running, and a stun
      // would set him walking again.
      if (!isRight && !walks) co_return;
      if (!isRight) co_await WrongResult();
      else if (++correctAnsCount < hitsToFell) co_await AttackGoBack();
    }
    co_await AttackGoDie();
    Decide(true);
  }

  // ---- the sum ----

  void ChangeSubject() {
    sum = ChainSum::CreateQuestion(currentRound);
    const int numbers[] = {sum.a, sum.b, sum.c};
    for (int i = 1; i <= 3; ++i) setText(Numbered("qnum", i), std::abs(numbers[i - 1]));
    for (int i = 1; i <= 2; ++i) {
      // The number fields hold sizes without signs, so the sign is shown by one of two nodes. For
      // 7, -3, 2 the fields read 7, 3, 2, with the minus node on in the first gap and the plus
      // node in the second.
      Numbered("fuhao", i).setActive(numbers[i] > 0);
      node("fuhao" + std::to_string(i) + "_1").setActive(numbers[i] < 0);
    }
    node("wenhao").setActive(true);
    node("daan").setActive(false);
    const std::vector<int> options = sum.createAnswer(answerParent->children().size());
    for (size_t i = 0; i < options.size(); ++i) {
      setText(answerParent->children()[i]->child("Text"), options[i]);
      if (options[i] == sum.result()) right = answerParent->children()[i];
    }
    SetChoices(*answerParent);
  }
  void displayAnswer() {
    StopHint();
    node("wenhao").setActive(false);
    node("daan").setActive(true);
    setText(node("daan"), sum.result());
  }

  // The hint outlasts a wrong pick.
  void DoTipContent() override {
    if (hint.running()) return;
    Node& text = right->child("Text");
    text.get<Text>().color = "#FF3048";
    // One run from 0 to 4 lasts a second. The text swells to 1.25 at 1, is back to its size at 2
    // and rests for the remaining half second.
    hint = tween(text, 1).ease(Ease::Linear).repeat().vary(0, 4, [&text](float quarters) {
      text.scale = Vec{1, 1, 1} * (1 + 0.25f * std::max(0.f, 1 - std::abs(quarters - 1)));
    });
  }
  // It acts on the current right option, so it has to run before ChangeSubject picks another one;
  // otherwise the old text would stay red.
  void StopHint() {
    hint.stop();
    right->child("Text").scale = {1, 1, 1};
    right->child("Text").get<Text>().color = {};
  }

  // ---- the heroes ----

  void CharacterEnter() {
    for (const Ref<Node>& hero : rote) {
      hero->anim().reset();
      Battle::enter(*this, hero, {heroesStand, hero->position.y}, heroesWait - heroesStand, 2);
    }
  }

  // A hero who has a bullet shoots from his place. One without it plays the first half of his
  // attack, appears beside the giant for the second half and then returns to his stand.
  Routine CharacterAttack(Ref<Node> hero) {
    constexpr float bulletSpeed = 1200, reach = 110;
    Say(std::string("T35L1") + heroNames[curPos] + "Attack");
    if (const Ref<Node> bullet = hero->find("bullet")) {
      hero->anim().playThenLoop("gongji", "daiji");
      co_await seconds(0.5);
      const Ref<Node> copy = Staging::spawn(*bullet, *shots, hero->position + bullet->position);
      // The aim is taken once, although a walking giant moves on. A flight of 600 units takes half
      // a second, in which he covers 13 units.
      const Vec target = GiantsMiddle();
      copy->rotation.z = angleFromUp(target - copy->position) + 90;
      const Tween flight =
          tween(copy, distanceBetween(target, copy->position) / bulletSpeed).moveTo(target).ease(Ease::Linear);
      co_await flight;
      if (!isHeroAttacking) co_await tween(copy, 0.4).moveBy({-200, 120}).turnBy({0, 0, 360}).ease(Ease::Linear);
      copy->destroy();
      co_return;
    }
    co_await hero->anim().play("gongjiA");
    // The giant has arrived during the first half: the hero stays in his place, where his fall is
    // already playing.
    if (isJurenAttacking) co_return;
    hero->position.x = GiantsMiddle().x - reach;
    co_await hero->anim().play("gongjiB");
    hero->position.x = heroesStand;
    // Going idle now would cut short the fall that JurenAttack plays on this hero.
    if (!isJurenAttacking) Battle::idle(*hero);
  }

  // ---- the giant ----

  Vec GiantsMiddle() const { return juren->position + juren->child("giant").position; }

  // Draws a lane, possibly the same again, and leaves the giant's x alone. The hero, his voice
  // clip and the victim of an arrival are all looked up through curPos, so giant, lane marker and
  // hero sizes must change together with it.
  void InitJurenYPos() {
    curPos = size_t(Random::between(0, int(rote.size()) - 1));
    juren->position.y = rote[curPos]->position.y;
    node("lane").position.y = juren->position.y;
    for (const Ref<Node>& hero : rote) tween(hero, 0.4).scaleTo(hero == rote[curPos] ? 1.3f : 0.9f);
    rote[curPos]->toFront();  // he steps up to the gate
  }
  void Stride() {
    juren->anim().play("zou", Loop).speed(0.75);
    StartLoop("T35L1walk");
  }
  // This walk is for show: a tween brings him to the starting point, where he idles. GameUpdate
  // leaves him alone until JurenEnter sets walks.
  void JurenAction() {
    InitJurenYPos();
    juren->setActive(true);
    juren->anim().reset();
    juren->position.x = jurenWaits;
    Stride();
    tween(juren, 2).xTo(jurenSetsOut).ease(Ease::Linear).then([this] {
      Hush("T35L1walk");
      Battle::idle(*juren);
    });
  }
  void JurenEnter() {
    walks = true;
    isStunned = false;
    Stride();
  }

  void GameUpdate() override {
    if (!walks || isStunned) return;
    // Clamping makes the arrival exact, so the comparison below ends the walk in the frame in
    // which he reaches the line.
    juren->position.x = std::max(jurenArrives, juren->position.x - speed * float(Time::delta));
    if (juren->position.x > jurenArrives) return;
    walks = false;
    Hush("T35L1walk");
    // If a right answer's blow is under way he merely stops here, and AttackGoBack or AttackGoDie
    // carries on with him.
    if (!isHeroAttacking) JurenAttack(rote[curPos]);
  }

  // The flag goes up before the first wait, so that an answer or a blow that ends during the fall
  // finds it set and leaves the hero alone.
  Routine JurenAttack(Ref<Node> hero) {
    isJurenAttacking = true;
    displayAnswer();
    Say("T35L1jurenAttack");
    juren->anim().playThenLoop("gongji", "daiji");
    Say(std::string("T35L1") + heroNames[curPos] + "Die");
    co_await hero->anim().play("siwang");
    Decide(false);
  }

  Routine WrongResult() {
    // Holds him still while walks stays true; JurenEnter lifts it after the stagger.
    isStunned = true;
    InitJurenYPos();
    if (IsPk()) {
      ShowBanner(false);
      Settle(false, 3);
    } else {
      Say("T35L1jurenAttackedOrDie");
      SoundMgr::Instance()->PlayError();
    }
    chosen->anim().play("huidacuowu");
    co_await juren->anim().play("beigongji");
    JurenEnter();
  }

  Routine AttackGoBack() {
    constexpr float secondsLost = 5;
    walks = false;
    // Five seconds of walking are 130 units, so he needs that much longer to arrive.
    juren->position.x += secondsLost * speed;
    Say("T35L1jurenAttackedOrDie");
    SoundMgr::Instance()->PlayCorrect();
    co_await juren->anim().play("beigongji");
    InitJurenYPos();
    JurenEnter();
    isHeroAttacking = false;
    ChangeSubject();
  }

  // isHeroAttacking stays true from the last blow on, so he does not strike even if he reaches the
  // heroes during the stagger.
  Routine AttackGoDie() {
    Hush("T35L1walk");
    Say("T35L1jurenAttackedOrDie");
    co_await juren->anim().play("beigongji");
    walks = false;
    co_await juren->anim().play("siwang");
    juren->setActive(false);
  }
};
COMPONENT(GamePrimaryT35L1)

}  // namespace app
