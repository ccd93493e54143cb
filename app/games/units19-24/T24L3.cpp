// Shields cover some portraits, and a frame stops on one. Who is behind it? The answer fends off a chariot's attack.
#include "app/games/common/Battle.h"
#include "app/games/units19-24/StoryGame.h"

namespace app {

class GamePrimaryT24L3 : public StoryGame {
 public:
  Ref<Node> friends, xiaoxing_spine, zhanjiache_spine, attacks, tiban, ps, outlineObj, tiban_timu1;
  std::vector<std::string> portraits;
  FIELDS(StoryGame, friends, xiaoxing_spine, zhanjiache_spine, attacks, tiban, ps, outlineObj, tiban_timu1, portraits)

  GamePrimaryT24L3() { pace.start = 6; }

 private:
  static constexpr float chariotAt = 470, boardUp = 900, pitch = 144, raised = 200;
  static constexpr double delayDoRandom = 0.3;
  Ref<Node> attack;
  int answer1Index = 0;

  Node& shield(int place) const { return Nth(*ps, place).child("dangban"); }
  static std::string& Image(Node& of) { return of.child("picture").get<Picture>().image; }

  void Introduce() override {
    Say("T24L3ZhancheXingzou");
    tween(zhanjiache_spine->parent(), 2).shake({0, 10}, 10);
    Battle::Enter(*this, zhanjiache_spine, {chariotAt, zhanjiache_spine->position.y}, 450, 2);
  }

  Routine OnStart(int round) override {
    const int count = 2 * round + 2;
    do {
      co_await DoGameProgress();
      co_await ShowBoard(count);
      co_await DoRandom(count);
      OfferChoices(count);
      co_await Choose();
      co_await OnChoiceGame1(chosen == right);
    } while (chosen != right);
  }

  Routine DoGameProgress() {
    Show("记住每个头像的位置！");
    Say(Clip(1));
    Say("T24L3XiaoxingGongji");
    for (Node* one : friends->children()) Battle::Perform(*one, "gongji");
    co_await Battle::Strike(*this, xiaoxing_spine, zhanjiache_spine, node("game/star"), 1);
    Say("T24L3ZhancheBeiGongji");
    Battle::Perform(*zhanjiache_spine, "beigongji");
    co_await seconds(1);
    const int attackType = Random::between(1, 4);
    attack = Nth(*attacks, attackType - 1);
    Say("T24L3ZhancheGongji" + std::to_string(attackType));
    Battle::Launch(*attack, zhanjiache_spine->position);
    co_await tween(attack, 0.5).moveTo({390, 40});
    Say(Clip(2));
    co_await seconds(0.5);
  }

  Routine ShowBoard(int count) {
    const int columns = count == 6 ? 3 : 4, rows = count / columns;
    Random::shuffle(portraits);
    for (Node* place : ps->children()) {
      const int i = IndexOf(*place);
      place->setActive(i < count);
      place->position =
          Vec{float(i % columns) - float(columns - 1) / 2, float(rows - 1) / 2 - float(i / columns)} * pitch;
      Image(*place) = portraits[size_t(i)];
      shield(i).setActive(false);
    }
    tiban_timu1->setActive(false);
    tween(tiban, 0.5).yTo(0);
    co_await seconds(6);
    for (int i = 0; i < count; ++i) {
      shield(i).position.y = raised;
      shield(i).alpha = 1;
      shield(i).setActive(true);
      tween(shield(i), 1).yTo(0);
      co_await seconds(0.2);
    }
    co_await seconds(0.8);
  }

  Routine DoRandom(int count) {
    outlineObj->setActive(true);
    for (int hop = 0, hops = Random::between(5, 19); hop < hops; ++hop) {
      answer1Index = hop % count;
      outlineObj->setWorldPosition(Nth(*ps, answer1Index).worldPosition());
      co_await seconds(delayDoRandom);
    }
  }

  void OfferChoices(int count) {
    std::vector<int> offered = Random::distinct(3, 0, count - 1);
    if (!std::ranges::count(offered, answer1Index)) Random::pick(offered) = answer1Index;
    for (Node* card : tiban_timu1->children()) {
      const int place = offered[size_t(IndexOf(*card))];
      Image(*card) = portraits[size_t(place)];
      if (place == answer1Index) right = card;
    }
    tiban_timu1->setActive(true);
    SetChoices(*tiban_timu1);
    Ask("亮框里的盾牌后面是谁？", Clip(3));
  }

  Routine OnChoiceGame1(bool isRight) {
    EndQuestion();
    Count(isRight);
    tween(shield(answer1Index), 1).yTo(raised).fadeTo(0);
    co_await seconds(1);
    outlineObj->setActive(false);
    if (isRight) Say(Clip(4));
    else FinalVerdict(false, 3);
    tween(tiban, 0.5).delay(0.5).yTo(boardUp);
    co_await seconds(1);
    if (isRight) FinalVerdict(true, 2.5);
    co_await tween(attack, 0.4).moveTo(xiaoxing_spine->position + Vec{isRight ? 150.f : 0.f, 50});
    Battle::Burst(*this, attack);
    Say("T24L3Baozha");
    Say(isRight ? "T24L3XiaoxingFangyu" : "T24L3XiaoxingBeiGongji");
    for (Node* one : friends->children()) Battle::Perform(*one, isRight ? "fangyu" : "beigongji");
    co_await at(isRight ? 4.5 : 4.05);
  }
};
COMPONENT(GamePrimaryT24L3)

}  // namespace app
