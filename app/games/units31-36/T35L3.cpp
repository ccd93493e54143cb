// The giant chief's riddle: three rows of pictures follow one rule, and the last picture is missing. With the right
// one the hero strikes the chief; with a wrong one the chief jumps at the hero, and a new riddle follows.
#include "app/games/common/Battle.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

// RefreshGame runs one riddle from the entrance to the blow, and gameIndex selects the hero, the
// sort of riddle and the way of shooting. RefreshQA fills the rows and sets right; the picked
// picture then flies into the gap before either side strikes.
struct GamePrimaryT35L3 : ZupGameBasePanel {
  // The first: things to turn. The others: three sets of three rows, each of its three pictures and two wrong ones.
  std::vector<std::string> level0SpriteList, level1SpriteList, level2SpriteList;
  std::vector<Ref<Node>> heroes;
  Ref<Node> shouling, tiban1, tiban2, Question, Answer, questionTarget;
  FIELDS(ZupGameBasePanel, level0SpriteList, level1SpriteList, level2SpriteList, heroes, shouling, tiban1, tiban2,
         Question, Answer, questionTarget)

  static constexpr const char* heroNames[] = {"XiaoXing", "Fenra", "JiangJun"};
  static constexpr float ground = -270;
  // Keeps the usual waiting time, which GameStart then replaces by infinity in tipMaxTime;
  // AwaitAnswer still needs it for the silent hint.
  const double ConstTipsTime = tipMaxTime;

  Ref<Node> curPerson;
  bool isFirst = true;

  GamePrimaryT35L3() { pace.again = 2; }

  Routine GameStart() override {
    if (!IsPk()) tipMaxTime = HUGE_VAL;  // the answer stirs instead, without a sound
    co_return;
  }

  void PlayClip(const char* name) const { Say(std::string("T35L3") + heroNames[gameIndex] + name); }
  static Node& PictureOf(Node& button) { return button.child("picture"); }

  // ---- the question ----

  Routine RefreshGame() override {
    ClearStage();
    // The wipe is skipped for the first riddle alone, as exchange returns the old value and clears
    // the flag.
    if (!std::exchange(isFirst, false)) {
      Wipe();
      co_await seconds(1);
    }
    tween(tiban1, 1).yTo(100).ease(Ease::InOutElastic);
    Say("EffectMove4");
    RefreshQA();
    co_await seconds(1);
    Say("T35L3Zou");
    WalkIn(curPerson, -450).then({this, &GamePrimaryT35L3::HeroPoses});
    co_await seconds(2.5);
    Say("T35L3ShouLingZou");
    WalkIn(shouling, 460).then([this] { Say("T35L3ShouLingLiangXiang"); });
    co_await seconds(2.5);
    Ask("横着看，问号里是哪一个？", introduction());
    SetChoices(*Answer);
    Say("EffectMove3");
    co_await tween(tiban2, 1).yTo(-240);
    co_await AwaitAnswer();
    // The scale is the inverse of the one on the button's Bone: with a Bone of 0.8 the picture
    // goes to 1.25.
    co_await tween(PictureOf(*chosen), 0.8)
        .worldTo(node("Question/9").worldPosition())
        .scaleTo(1 / chosen->child("Bone").scale.x);
    if (chosen == right) co_await GongJiAnimation();
    else co_await ErrorAnimationCor(PictureOf(*chosen));
  }

  // Runs its own timer for the stirring answer. The timer is stopped once a choice is made, so
  // that it cannot start the animation late, and the reset ends one that is already looping.
  Routine AwaitAnswer() {
    Routine tip = after(ConstTipsTime, [this] {
      if (isTips() && !IsPk()) right->anim().play("daantixing", Loop);
    });
    co_await Choose();
    tip.stop();
    right->anim().reset();
  }

  // Copies the rotation along with the image, because in the first riddle the answers differ by
  // rotation alone. The scale is put back to 1 before the node is animated.
  void ShowInGap(Node& picture) {
    Node& shown = PictureOf(*questionTarget);
    imageOf(shown) = imageOf(picture);
    shown.rotation = picture.rotation;
    questionTarget->scale = {1, 1, 1};
    questionTarget->setActive(true);
  }
  Routine ShowWhatWasRight() override {
    ShowInGap(PictureOf(*right));
    co_await tween(questionTarget, 0.25).scaleTo(1.2f).yoyo(4);
  }

  // Puts both figures and both boards at their starting places, out of which the tweens of
  // RefreshGame move them. It also sets curPerson, so it has to come before the walk.
  void ClearStage() {
    questionTarget->setActive(false);
    shouling->position = {1020, ground};
    tiban2->position.y = -597;
    tiban1->position.y = 700;
    curPerson = heroes.at(size_t(gameIndex));
    for (const Ref<Node>& hero : heroes) hero->setActive(hero == curPerson);
    curPerson->position = {-920, ground};
  }

  Tween WalkIn(Ref<Node> figure, float x) {
    figure->anim().play("zou", Loop);
    return tween(figure, 2).xTo(x).then([figure] { figure->anim().playThenLoop("liangxiang", "daiji"); });
  }
  void HeroPoses() {
    PlayClip("LiangXiang");
    const Ref<Node> effect = curPerson->find("liangxiang_texiao");
    if (!effect) return;
    effect->setActive(true);
    after(2, [effect] { effect->setActive(false); });
  }

  void RefreshQA() {
    constexpr size_t cells = 8;
    const size_t set = gameIndex == 0 ? 0 : size_t(Random::between(0, 2));
    const std::vector<int> indexList = Random::distinct(3, 0, 2);
    // Cells are filled row by row: cell 5 is step 2 of the second row drawn. The eighth cell is
    // step 1 of the last row, whose step 2 is the missing picture.
    for (size_t i = 0; i < cells; ++i) Fill(*Question->children()[i], set, size_t(indexList[i / 3]), i % 3);
    std::vector<Node*> buttons = Answer->children();
    Random::shuffle(buttons);
    // The first riddle offers steps 1, 2 and 3, turned by 90, 180 and 270 degrees, since an
    // unturned picture already begins the row. The others offer step 2 and the row's two wrong
    // pictures.
    const size_t first = gameIndex == 0 ? 1 : 2;  // of the row's pictures that are offered
    for (size_t k = 0; k < buttons.size(); ++k) Fill(PictureOf(*buttons[k]), set, size_t(indexList[2]), first + k);
    // The button that was given step 2: the second after the shuffle in the first riddle, the
    // first in the others.
    right = buttons[2 - first];
  }
  void Fill(Node& cell, size_t set, size_t row, size_t step) {
    const std::vector<std::string>& list = gameIndex == 1 ? level1SpriteList : level2SpriteList;
    // Fifteen names make a set and five a row, so set 1, row 2, step 3 is entry 15 + 10 + 3 = 28.
    imageOf(cell) = gameIndex == 0 ? level0SpriteList.at(row) : list.at(15 * set + 5 * row + step);
    // The cells are used again in later riddles, so the turn left by the first has to be undone.
    cell.rotation.z = gameIndex == 0 ? 90.f * float(step) : 0;
  }

  // ---- a right answer ----

  Routine GongJiAnimation() {
    curPerson->toFront();
    curPerson->anim().playThenLoop("gongji", "daiji");
    PlayClip("GongJi");
    co_await Shoot(curPerson->child("zidan"));
    shouling->anim().playThenLoop("beigongji", "daiji");
    Say("T35L3ShouLingBeiGongJi");
    co_await seconds(1);
    curPerson->anim().play("huidazhengque", Loop);
    PlayClip("Correct");
    Correct();
    if (gameIndex == maxGameIndex) co_return;
    const Ref<Node> picture = PictureOf(*chosen);
    // The picked picture still lies in the gap and must be back on its button for the next riddle.
    // The lambda holds the picture itself, since chosen may have changed by then.
    after(pace.next, [picture] {
      picture->position = {};
      picture->scale = {1, 1, 1};
    });
  }

  // The first hero throws, the second casts a spell, the third shoots straight.
  Routine Shoot(Ref<Node> bullet) {
    bullet->position = gameIndex == 0 ? Vec{196, 140} : Vec{216, 273};
    bullet->rotation = {};
    co_await seconds(gameIndex == 2 ? 0.5 : 1);
    // The second hero's bullet stays hidden; his spell shows through the effect at the target
    // alone.
    bullet->setActive(gameIndex != 1);
    if (gameIndex == 0) {
      // Height and distance run at the same time, and the overshoot of OutBack lifts the bullet
      // above 236 before it settles, which curves the throw.
      tween(bullet, 0.4).yTo(236).ease(Ease::OutBack);
      co_await tween(bullet, 0.4).xTo(1085).turnTo({0, 0, -15});
    } else if (gameIndex == 2) {
      co_await tween(bullet, 0.5).xTo(1100);
    }
    bullet->setActive(false);
    Staging::restart(curPerson->child("gongji_texiao"));
    if (gameIndex != 1) Say("T35L3Burst");
    co_await seconds(gameIndex == 1 ? 0.5 : 0.2);
    // The hero is captured because curPerson may be another one when the effect is switched off.
    after(1.5, [hero = curPerson] { hero->child("gongji_texiao").setActive(false); });
  }

  // ---- a wrong one ----

  Routine ErrorAnimationCor(Ref<Node> picture) {
    ShowInGap(*picture);
    picture->setActive(false);
    co_await ErrorTips(questionTarget);
    questionTarget->setActive(false);
    picture->setActive(true);
    co_await tween(picture, 0.5).moveTo({}).scaleTo(1);
    // Three tweens make one leap: x runs for 0.6 seconds while y rises 170 units in the first half
    // and falls back to the ground in the second.
    tween(shouling, 0.6).xTo(-290);
    tween(shouling, 0.3).yTo(-100);
    tween(shouling, 0.3).delay(0.3).yTo(ground).ease(Ease::InCubic);
    Say("T35L3ShouLingGongJi");
    shouling->anim().playThenLoop("gongji", "daiji");
    co_await seconds(0.8);
    curPerson->anim().play("beigongji");
    PlayClip("BeiGongJi");
    Error();
  }

  Routine ErrorTips(Ref<Node> target) {
    Say("EffectError2");
    co_await tween(target, 0.1).scaleTo(1.2f);
    co_await tween(target, 0.1).turnTo({0, 0, 20});
    co_await tween(target, 0.2).turnTo({0, 0, -20});
    co_await tween(target, 0.1).turnTo({});
    co_await tween(target, 0.1).scaleTo(1);
  }
};
COMPONENT(GamePrimaryT35L3)

}  // namespace app
