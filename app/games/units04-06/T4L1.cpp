// Shopping by ear. At each of three stalls a friend names one of the goods; the right one goes into the cart.
#include "app/core/SoundMgr.h"
#include "app/games/common/FlyingCopy.h"
#include "app/gameshell/QuestionGame.h"

namespace app {

struct GamePrimaryT4L1 : QuestionGame {
  static constexpr int goodsAStall = 3;
  static constexpr int answer_list[] = {1, 2, 3, 9, 11, 13, 16, 15};  // their voices; the last goods is never asked for

  std::vector<std::string> names, clues;  // of each: its word, and a picture of what it has to do with
  Ref<Node> subjects, wish, load;
  Ref<FlyingCopy> copies;
  FIELDS(QuestionGame, names, clues, subjects, wish, load, copies)

  std::vector<int> currectSelect_list = {Random::between(1, 3), Random::between(1, 3), Random::between(1, 2)};
  // Goods of the present stall. ShowSubject sets them before Idle goes over them.
  Ref<Node> goods;

  GamePrimaryT4L1() {
    tipMaxTime = 10;
    ConstReplayQuestionTime = 11;
  }

  Routine ShowSubject(int question) override {
    const std::string number = std::to_string(question);
    const int currectSelect = currectSelect_list[size_t(question - 1)];
    goods = node("subject_" + number + "/goods");
    SetChoices(*goods);
    right = goods->child("goods_" + std::to_string(currectSelect));
    if (question > 1) Say("T4L1In");
    // Kinds count on through the stalls: stall 2 with goods 3 is 3 + 3 - 1 = 5. The highest is 6 +
    // 2 - 1 = 7, the last place in answer_list.
    Wish(size_t((question - 1) * goodsAStall + currectSelect - 1));
    tween(subjects, 1.5).xTo(node("location_" + number).position.x);
    // As long as the slide to the stall.
    co_await seconds(1.5);
    co_await HearOut(1.5);
    Idle();
  }

  // One index serves names, clues and answer_list, so the three must keep the same order.
  void Wish(size_t kind) {
    imageOf(wish->child("clue")) = clues[kind];
    setText(wish->child("word"), names[kind]);
    wish->setActive(true);
    Ask("我想买" + names[kind] + "，请帮我拿！", introduction(answer_list[kind]));
  }

  void Idle() {
    for (Node* one : goods->children()) one->child("picture").anim().play("daiji", Loop);
  }

  void DoTipContent() override {
    LessonGame::DoTipContent();
    Say("T4L1Tips");
    Anim& picture = right->child("picture").anim();
    picture.play("daantixing", Loop);
    // Queued so that the looping hint gives way to daiji again.
    picture.queue("daiji", Loop, 1);
  }

  Routine ShowAnswer(Ref<Node> choice, bool isCurrect) override {
    const Ref<Node> picture = choice->child("picture");
    picture->anim().play(isCurrect ? "huidazhengque" : "huidacuowu");
    SoundVerdict(isCurrect);
    ShowMark(isCurrect);
    co_await seconds(1);
    // Puts the whole stall back to daiji, the touched one included, after its verdict has had a
    // second.
    Idle();
    if (isCurrect) {
      SoundMgr::Instance()->PlaySoundCorrect();
      // Not awaited: the purchase flies while this routine goes on to its own wait.
      Buy(picture);
    } else {
      SoundMgr::Instance()->PlaySoundError();
    }
    co_await at(isCurrect ? 3.5 : 3);
  }

  Routine Buy(Ref<Node> picture) {
    constexpr float inCart = 0.42f, beside = 38;
    // A copy flies in its place, so the picture must not be seen on the stall as well.
    picture->setActive(false);
    co_await copies->Fly(*picture, *load, 1, inCart);
    copies->Keep();
    // Purchases stand side by side: an mSubjectCount of 1, 2 or 3 gives x = -38, 0 or 38.
    tween(copies->copy, 0.3).moveTo({float(mSubjectCount - 2) * beside, -12});
    co_await at(2);
    // Cleared only after a purchase; a miss leaves the wish up for the next try.
    wish->setActive(false);
  }
};
COMPONENT(GamePrimaryT4L1)

}  // namespace app
