// Clothes for the season in the window. The child in the picture tries on what is chosen, and is glad, hot or cold.
#include "app/core/SoundMgr.h"
#include "app/games/common/FlyingCopy.h"
#include "app/gameshell/QuestionGame.h"

namespace app {

// Each question shows one season and its clothes. ShowAnswer flies a copy of the chosen garment to
// the child, then leaves it on through Wear or returns it through TakeOff.
struct GamePrimaryT5L3 : QuestionGame {
  // Indexed by question less one: what is asked, the choice that is right, and the child's face
  // after a wrong one. In summer pic_2 is right, and anything else shows "hot".
  static constexpr struct {
    const char *question, *right, *otherwise;
  } seasons[3] = {
      {"夏天好热，该穿哪一件？", "pic_2", "hot"},
      {"冬天好冷，该穿哪一件？", "pic_1", "cold"},
      {"秋天凉了，该穿哪一件？", "pic_1", "cold"},
  };

  Ref<Node> child, worn;
  Ref<FlyingCopy> copies;
  FIELDS(QuestionGame, child, worn, copies)

  Ref<Node> cloth;

  GamePrimaryT5L3() {
    introduces = false;
    tipMaxTime = 10;
  }

  Routine ShowSubject(int question) override {
    const std::string subject = "subject_" + std::to_string(question);
    // There is no earlier set of clothes to put away at the first question.
    if (cloth) cloth->setActive(false);
    // Takes off the garment that the last right answer left on.
    worn->hideChildren();
    node("frame/" + subject).setActive(true);
    cloth = node("cloth/" + subject);
    cloth->setActive(true);
    Feel("daiji");
    SetChoices(*cloth);
    right = cloth->child(seasons[question - 1].right);
    Say("T5L3ShowSmallPic");
    if (question == 1) Say(introduction());
    Ask(seasons[question - 1].question);
    co_await seconds(0.4);
  }

  void DoTipContent() override {
    LessonGame::DoTipContent();
    right->child("picture").anim().play("daantixing", Loop);
  }

  // Both outcomes share the trying on. The garment on the rail is hidden while its copy is worn,
  // so it is never seen twice. Since chosen is then turned to the child, TakeOff has to be handed
  // the garment.
  Routine ShowAnswer(Ref<Node> choice, bool isCurrect) override {
    constexpr float fitting = 1.3f;
    const Ref<Node> garment = choice->child("picture");
    if (isCurrect) Say("T5L3ClothBig");
    else SoundMgr::Instance()->PlayEffectError();
    garment->setActive(false);
    co_await copies->Fly(*garment, *worn, 0.4, fitting);
    copies->Keep();
    chosen = child;  // the mark stands beside it
    if (isCurrect) co_await Wear();
    else co_await TakeOff(garment);
  }

  void Feel(const char* clip) { node("friend").anim().play(clip, Loop); }

  Routine Wear() {
    Feel("shengli");
    child->anim().play("huidazhengque");
    co_await seconds(0.6);
    SoundMgr::Instance()->PlaySoundCorrect();
    ShowMark(true);
    co_await seconds(1.5);
  }

  Routine TakeOff(Ref<Node> garment) {
    // Takes the season from mSubjectCount, which must still be the number of the question shown.
    const Ref<Node> face = child->child(seasons[mSubjectCount - 1].otherwise);
    face->setActive(true);
    Feel("shibai");
    co_await seconds(0.6);
    SoundMgr::Instance()->PlaySoundError();
    co_await seconds(0.2);
    // The garment reappears on the rail only after its copy has come back, and wobbles there as
    // the refused one.
    co_await copies->SendBack(0.3);
    garment->setActive(true);
    garment->anim().play("huidacuowu");
    ShowMark(false);
    // Not awaited, so the sad face lingers 0.6 seconds without holding up the next try. The face
    // is captured, so the one that was shown is the one hidden.
    after(0.6, [this, face] {
      face->setActive(false);
      Feel("daiji");
    });
  }
};
COMPONENT(GamePrimaryT5L3)

}  // namespace app
