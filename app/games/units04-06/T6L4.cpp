// A helicopter flies by with someone whom it has rescued. Then three cards turn, and the child tells who it was.
#include "app/core/SoundMgr.h"
#include "app/games/units04-06/Burst.h"
#include "app/gameshell/QuestionGame.h"

namespace app {

// For each question SetSubject deals the cards face down and picks the answer, PlayPlane shows it,
// and only then do the cards come in and turn. ShowAnswer leads to Greet, which clears the board,
// or to Refuse, which leaves the cards in place.
struct GamePrimaryT6L4 : QuestionGame {
  static constexpr float offScreen = 1020, above = 560;

  std::vector<std::string> faces;  // three for each question
  Ref<Node> plane_spine, cardBoard, error_spine;
  Ref<Burst> bomb_spine;
  FIELDS(QuestionGame, faces, plane_spine, cardBoard, error_spine, bomb_spine)

  Nodes cards;

  GamePrimaryT6L4() { tipMaxTime = 10; }

  Routine ShowSubject(int question) override {
    StartLoop("T6L4Fire");
    Show("看仔细，记住直升机救了谁！");
    SetSubject(question);
    co_await PlayPlane();
    cardBoard->setActive(true);
    MoveCards(0, Ease::OutBack);
    co_await seconds(1);
    Say("T6L4In");
    // The turns are not awaited one by one, so all cards turn together; the pause below outlasts
    // their half second.
    for (const Ref<Node>& card : cards) Turn(card);
    Ask("刚才救的是谁？");
    co_await seconds(1.2);
  }

  void SetSubject(int question) {
    // Three distinct numbers out of three are simply a shuffle: question 2 gets faces 3, 4 and 5
    // in random order.
    const std::vector<int> card_list = Random::distinct(3, 3 * question - 3, 3 * question - 1);
    cards.clear();
    for (const int face : card_list) {
      cards.push_back(Numbered("card_anim_", cards.size() + 1));
      imageOf(cards.back()->child("picture")) = faces[size_t(face)];
      ShowFace(*cards.back(), false);
    }
    SetChoices(cards);
    // Drawn from the cards just dealt, so the rescued face is sure to be among them. This has to
    // happen before the flight that shows it.
    right = Random::pick(cards);
    imageOf(node("rescued")) = imageOf(right->child("picture"));
  }

  // It hovers in the middle, long enough for a good look.
  Routine PlayPlane() {
    StartLoop("T6L4Helicopter");
    plane_spine->position.x = offScreen;
    plane_spine->setActive(true);
    co_await tween(plane_spine, 1.4).xTo(0);
    co_await at(4);
    co_await tween(plane_spine, 1.2).xTo(-offScreen).ease(Ease::InQuad);
    plane_spine->setActive(false);
    Hush("T6L4Helicopter");
  }

  // Moves the parents, which leaves the cards themselves free for their own animations. The third
  // starts 0.3 seconds late and arrives after 0.9, within the second its callers wait.
  void MoveCards(float height, Ease ease) {
    for (size_t i = 0; i < cards.size(); ++i)
      tween(cards[i]->parent(), 0.6).delay(0.15 * double(i)).yTo(height).ease(ease);
  }
  static void ShowFace(Node& card, bool shows) {
    card.child("picture").setActive(shows);
    card.child("back").setActive(!shows);
  }
  // Narrows the card to nothing, swaps its sides while no width is left to see, and widens it
  // again.
  Routine Turn(Ref<Node> card) {
    co_await tween(card->parent(), 0.25).scaleTo({0, 1, 1}).ease(Ease::InQuad);
    ShowFace(*card, true);
    tween(card->parent(), 0.25).scaleTo(1);
  }

  void DoTipContent() override {
    LessonGame::DoTipContent();
    right->anim().play("daantixing");
  }

  Routine ShowAnswer(Ref<Node> card, bool isCurrect) override { return isCurrect ? Greet(card) : Refuse(card); }

  // Leaves the cards above the screen, from where MoveCards(0) brings them down for the next
  // question.
  Routine Greet(Ref<Node> card) {
    SoundMgr::Instance()->PlayEffectCurrect();
    bomb_spine->At(*card);
    card->anim().play("huidazhengque");
    ShowMark(true);
    co_await seconds(1);
    SoundMgr::Instance()->PlaySoundCorrect();
    Say("T6L4Out");
    MoveCards(above, Ease::InBack);
    co_await seconds(1);
    cardBoard->setActive(false);
  }

  Routine Refuse(Ref<Node> card) {
    constexpr Vec belowTheFace = {0, -130};
    SoundMgr::Instance()->PlayEffectError();
    card->child("picture").anim().play("huidacuowu");
    error_spine->setActive(true);
    // The offset is measured from the card and turned into a world position, as the one error
    // figure serves all cards.
    error_spine->setWorldPosition(card->frame().out(belowTheFace));
    ShowMark(false);
    co_await seconds(1);
    SoundMgr::Instance()->PlaySoundError();
    co_await seconds(1.5);
    error_spine->setActive(false);
  }
};
COMPONENT(GamePrimaryT6L4)

}  // namespace app
