// Toys in boxes. Three boxes show their toys and close, two of them leave, and the child tells what is in the third.
#include "app/core/SoundMgr.h"
#include "app/games/units04-06/Burst.h"
#include "app/gameshell/QuestionGame.h"

namespace app {

// SetSubject draws a question, ShowSubject plays the memorising part, and ShowAnswer judges
// against what was drawn. boxes, board and stays are set anew for each question, so the other
// methods may run only after SetSubject.
struct GamePrimaryT4L4 : QuestionGame {
  static constexpr float above = 560, boardIn = -238, boardOut = -490;  // heights
  static constexpr double moving = 0.5;                                 // seconds

  Ref<Burst> bomb_spine;
  FIELDS(QuestionGame, bomb_spine)

  Ref<Node> boxes, board, stays;

  GamePrimaryT4L4() {
    introduces = false;
    tipMaxTime = 10;
  }

  Routine ShowSubject(int question) override {
    SetSubject(question);
    Say("T4L4Pop");
    Show("记住每个盒子里的玩具！");
    if (question == 1) Say(introduction());
    boxes->setActive(true);
    co_await seconds(0.4);
    // The lids are not awaited here, so the pauses must cover their 0.4 seconds: 3 seconds to
    // look, then 1 second before two boxes leave.
    SubjectOpenBox();
    co_await seconds(3);
    SubjectCloseBox();
    co_await seconds(1);
    MoveBoxOut();
    Ask("这个盒子里是哪个玩具？");
    board->setActive(true);
    co_await tween(board, moving).yTo(boardIn).ease(Ease::OutBack);
    co_await tween(stays, moving).xTo(0);
  }

  // Box n holds toy n. The board has the toys in any order, and any of its places may be the right one.
  void SetSubject(int question) {
    boxes = Numbered("subject_", question);
    board = Numbered("board_dotween_", question);
    const std::vector<Node*>& places = board->child("toys").children();
    // Drawn apart from the toy order, so neither place nor toy gives the answer away. With order
    // {3, 1, 2} and currectSelect 1, the second place shows toy 1 and is right, and box_1 stays.
    const size_t currectSelect = size_t(Random::between(0, 2));
    const std::vector<int> order = Random::distinct(3, 1, 3);
    for (size_t i = 0; i < places.size(); ++i)
      places[i]->child("toy_spine_" + std::to_string(order[i])).setActive(true);
    SetChoices(board->child("toys"));
    right = places[currectSelect];
    stays = boxes->child("box_" + std::to_string(order[currectSelect]));
  }

  void SubjectOpenBox() {
    Say("T4L4Open");
    SwingLids(105, 138, 1);
  }
  void SubjectCloseBox() { SwingLids(0, 0, 0.6f); }
  // Serves both directions: an angle above 0 means opening, which shrinks the lid and eases out,
  // while 0 restores its size and eases in. The toys take 0.35 seconds, so they are down before
  // the lid is.
  void SwingLids(float angle, float toyHeight, float toyScale) {
    for (Node* box : boxes->children()) {
      tween(box->child("cap_spine"), 0.4).scaleTo(angle > 0 ? 0.8f : 1);  // it leans back, clear of the question
      tween(box->child("cap_spine"), 0.4).turnTo({0, 0, angle}).ease(angle > 0 ? Ease::OutCubic : Ease::InCubic);
      tween(box->child("toy_spine"), 0.35).yTo(toyHeight).scaleTo(toyScale);
    }
  }

  void MoveBoxOut() {
    // Holds a Ref by value because the callback copies it and runs long after the loop has moved
    // on.
    for (const Ref<Node> box : boxes->children())
      if (box != stays) tween(box, moving).yTo(above).then([box] { box->setActive(false); });
  }

  void DoTipContent() override {
    LessonGame::DoTipContent();
    right->anim().play("daantixing", Loop);
  }

  Routine ShowAnswer(Ref<Node> choice, bool isCurrect) override { return isCurrect ? Unpack() : Refuse(choice); }

  // The sparks wait until the toy stands high in the open box. In a battle it ends there, with box
  // and board still in view. Otherwise both leave in the same time, so awaiting the boxes alone is
  // enough before both are hidden.
  Routine Unpack() {
    SubjectOpenBox();
    co_await seconds(1.3);
    bomb_spine->At(stays->child("toy_spine"));
    SoundMgr::Instance()->PlayCorrect();
    co_await seconds(1);
    if (IsPk()) co_return;
    Say("T4L4Pop");
    tween(board, moving).yTo(boardOut);
    co_await tween(boxes, moving).yTo(above);
    boxes->setActive(false);
    board->setActive(false);
  }

  Routine Refuse(Ref<Node> choice) {
    SoundMgr::Instance()->PlayEffectError();
    choice->anim().play("huidacuowu");
    ShowMark(false);
    co_await seconds(0.3);
    SoundMgr::Instance()->PlaySoundError();
    co_await seconds(1.8);
    // Only a child who has forgotten, and never one in a battle, gets a second look, which lasts
    // 1.5 seconds.
    if (!HasForgotten() || IsPk()) co_return;
    SubjectOpenBox();
    co_await seconds(1.5);
    SubjectCloseBox();
  }
};
COMPONENT(GamePrimaryT4L4)

}  // namespace app
