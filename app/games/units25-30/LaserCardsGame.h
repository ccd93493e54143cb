// Each pair of cards charges the ship's laser, while ten enemies close in. The lesson and the challenge bring their
// tables, and say how the cards are picked.
#pragma once
#include "app/games/common/CardPairs.h"
#include "app/games/common/GamePiece.h"
#include "app/games/common/LaserLine.h"
#include "app/gameshell/StepGame.h"
#include "engine/lists.h"

namespace app {

class LaserCardsGame : public StepGame {
 public:
  Ref<Node> plane, shield, energy, cardParent, enemyParent, enemy, card, lasers, enemyBlast, redScreen, timeOver;
  FIELDS(StepGame, plane, shield, energy, cardParent, enemyParent, enemy, card, lasers, enemyBlast, redScreen, timeOver)

 protected:
  LaserCardsGame() {
    resultType = ChuangGuan;
    countsFeedback = false;
    choices.keepsOrder = true;  // a quick child turns the next cards while two are compared
  }

  virtual float EnemySpeed() const { return 12; }  // units a second
  virtual Routine PickCards() = 0;                 // until all pairs are found

  Nodes curCards;
  bool isEnemyMove = false;

  int pairs() const { return 3 + childIndex(); }
  void Cue(const char* event) const { Say(code() + event); }
  int IndexOf(Ref<Node> one) const { return indexIn(curCards, one); }
  bool AreAlike(Ref<Node> a, Ref<Node> b) const {
    return curCardNumber[size_t(IndexOf(a))] == curCardNumber[size_t(IndexOf(b))];
  }

  void TurnUp(Ref<Node> one, double turnTime) {
    Cue("CheckCard");
    turnCard(*this, one, true, turnTime);
  }

  Routine FlyToEnergy(Ref<Node> first, Ref<Node> second) {
    ++currectCount;
    const int cell = showEnergyCount++;
    Cue("CardFly");
    for (const Ref<Node>& one : {first, second}) {
      one->interactable = one->touchable = false;
      one->anim().play("xiaoshi");
      tween(one, 1).worldTo(EnergyCell(cell).worldPosition()).then([one] { one->setActive(false); });
    }
    co_await seconds(1);
    FillEnergy(cell);
  }

  void FillEnergy(int cell) {
    SoundMgr::Instance()->PlayEffectCurrect();
    EnergyCell(cell).child("lit").setActive(true);
    if (cell + 1 == pairs()) Decide(true);
  }

  // The remote goes on with the next card that is still there.
  void FocusAfter(Ref<Node> last) {
    for (size_t by = 1; by <= curCards.size(); ++by) {
      const Ref<Node> next = curCards[(size_t(IndexOf(last)) + by) % curCards.size()];
      if (!next->interactable) continue;
      Input::focus = next;
      return SoundMgr::Instance()->PlayEffectSelect();
    }
  }

 private:
  static constexpr int enemyCount = 10;
  static constexpr float planeStartY = -520, planeStopY = -221, enemyStopDis = 570, alertDis = 210, lostDis = 150;

  Nodes curEnemys;
  Ref<Node> nearest;
  std::vector<int> curCardNumber;
  int showEnergyCount = 0;
  Tween shieldTween;

  int childIndex() const { return std::min(currentRound - 1, 2); }
  Node& EnergyBar() const { return energy->nth(childIndex()); }
  Node& EnergyCell(int cell) const { return EnergyBar().nth(cell); }
  Vec PlaceOf(const Node& craft) const { return craft.parent()->position + craft.position; }
  float NearestDistance() const { return distanceBetween(PlaceOf(*nearest), plane->position); }

  Routine PlayLayer(int) override {
    Reset();
    co_await EnterPlane();
    CreateEnemies();
    co_await FlyIn();
    co_await DealCards();
    isEnemyMove = true;
    co_await UntilDecided(PickCards());
    isEnemyMove = false;
    if (isPass) co_await FireLaser();
    else co_await BlastPlane();
    ShowVerdict(code() + "PassLevel", code() + "FailLevel");
    co_await seconds(2);
  }

  void ClearField() {
    for (const Nodes& things : {curCards, curEnemys})
      for (const Ref<Node>& thing : things)
        if (thing) thing->destroy();
    energy->hideChildren();
    plane->setActive(false);  // a tablet shows where it waits
    redScreen->setActive(false);
    Hush(code() + "Alert");
  }

  void Reset() {
    ClearField();
    node("effects").destroyChildren();
    for (const Ref<Node>& part : {shield, timeOver, Ref<Node>(node("MagicSwordHitYellow"))}) part->setActive(false);
    shieldTween.stop();
    showEnergyCount = 0;
    isEnemyMove = false;
  }

  Routine EnterPlane() {
    plane->position.y = planeStartY;
    plane->setActive(true);
    plane->anim().play("daiji", Loop);
    Cue("PlaneEnter");
    co_await tween(plane, 1).yTo(planeStopY).ease(Ease::Linear);
    Hush(code() + "PlaneEnter");
    Cue("Shield");
    shield->get<Picture>().tint = {};
    shield->setActive(true);
    for (Node* cell : EnergyBar().children()) cell->child("lit").setActive(false);
    EnergyBar().setActive(true);
  }

  // ---- the enemies ----

  void CreateEnemies() {
    Nodes points = childrenOf(*enemyParent);
    SwapFirst(enemyCount, points);
    curEnemys.clear();
    for (int i = 0; i < enemyCount; ++i) {
      Node& craft = CopyOfAny(*enemy, points[size_t(i)]);
      craft.rotation.z = Angle_360(PlaceOf(craft), plane->position) - 90;
      curEnemys.push_back(craft);
    }
    nearest = std::ranges::min(curEnemys, {},
                               [this](Ref<Node> craft) { return distanceBetween(PlaceOf(*craft), plane->position); });
  }

  static Vec Forward(const Node& craft) { return directionAt(craft.rotation.z + 90); }

  Wait FlyIn() {
    const float way = NearestDistance() - enemyStopDis;
    for (const Ref<Node>& craft : curEnemys) tween(craft, 1).moveBy(Forward(*craft) * way).ease(Ease::Linear);
    return seconds(1);
  }

  void GameUpdate() override {
    if (!isEnemyMove) return;
    for (const Ref<Node>& craft : curEnemys) craft->position += Forward(*craft) * (EnemySpeed() * float(Time::delta));
    if (NearestDistance() <= alertDis && !shieldTween.running()) RaiseAlert();
    else if (NearestDistance() <= lostDis) Decide(false);
  }

  void RaiseAlert() {
    shieldTween = tween(shield, 0.2).colorTo({1, 0, 0}).ease(Ease::Linear).yoyo(-1);
    after(2, [this] {
      if (isEnemyMove) StartLoop(code() + "Alert");
    });
  }

  // ---- the cards ----

  Routine DealCards() {
    const Node& field = cardParent->nth(childIndex());
    curCardNumber = dealPairs(size_t(2 * pairs()));
    curCards.clear();
    Tween drawing;
    for (size_t slot = 0; slot < curCardNumber.size(); ++slot) {
      curCards.push_back(card->nth(curCardNumber[slot]).clone(field.children()[slot]));
      drawing = DrawLaser(lasers->children()[slot]->get<LaserLine>(), curCards.back());
    }
    Cue("CreateCardLaser");
    co_await drawing;
    Cue("CreateCard");
    for (const Ref<Node>& one : curCards) {
      one->setActive(true);
      one->anim().play("pop");
    }
    SetChoices(curCards);
    AskTask();
    co_await seconds(1);
  }

  Tween DrawLaser(LaserLine& laser, Ref<Node> to) const {
    constexpr double moveSpeed = 1.5;
    const double length = distanceBetween(plane->worldPosition(), to->worldPosition());
    return laser.Play(plane, to, length / (moveSpeed + 2 * length));
  }

  // ---- the end of a wave ----

  Routine FireLaser() {
    shield->setActive(false);
    node("MagicSwordHitYellow").setActive(true);
    node("MagicSwordHitYellow").anim().play("spread");
    Hush(code() + "Alert");
    Cue("Laser");
    co_await at(0.66);
    Cue("EnemyBlast");
    for (const Ref<Node>& craft : curEnemys) {
      Explode(*enemyBlast, *craft);
      craft->anim().play("baozha");
      DestroyAfter(craft, 1);
    }
    co_await at(1.8);
    SoundVerdict(isPass);
    if (isChallenge() || RoundFollows()) ClearField();
  }

  // What every card hid: it was to be remembered.
  Routine ShowWhatWasRight() override {
    for (const Ref<Node>& one : curCards)
      if (one->active()) turnCard(*this, one, true, 0.2);
    co_return;
  }

  Routine BlastPlane() {
    ShowWhatWasRight();
    timeOver->setActive(true);
    redScreen->setActive(true);
    redScreen->anim().play("flash", Loop);
    co_await seconds(1.2);
    timeOver->setActive(false);
    shield->setActive(false);
    plane->anim().play("baozha");
    Explode(*enemyBlast, *plane);
    Cue("Blast");
    co_await seconds(1);
    ClearField();
    CountMiss();
  }
};

}  // namespace app
