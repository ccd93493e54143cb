// A plane comes in that lacks one of its three parts. The child picks it, and the plane flies off whole.
#include "app/games/units07-12/StageChoiceGame.h"
#include "app/gameshell/OtherEx.h"

namespace app {

struct GamePrimaryT9L4 : StageChoiceGame {
  // Indexed by stage less one: stage 2 parks at {118, 96.5}.
  static constexpr Vec parkedAt[] = {{118, -27}, {118, 96.5}, {58, 104}};

  Ref<Node> datiban, daduilizi;
  FIELDS(StageChoiceGame, datiban, daduilizi)

  Ref<Node> plane, hole;
  // It repeats without end, so the handle is kept for DoGameFadeOut to stop it.
  Tween shaking;
  bool isDropped = false;  // the chosen part was dragged onto the plane

  GamePrimaryT9L4() {
    pace.next = 4.5;
    tipMaxTime = 15;
  }

  Routine StartGame(int stage) override {
    if (stage == lastRound()) pace.next = IsPk() ? 3.5 : 2.5;  // the last plane stays
    // One number ties the three nodes together: at stage 2 with answer 3, the part "feiji2_3"
    // belongs in "hole3" of the plane "feiji2".
    const std::string name = "feiji" + std::to_string(stage), answerID = std::to_string(Random::between(1, 3));
    node(name + "Root").setActive(true);
    const Nodes parts = childrenOf(OfStage("parts"));
    for (const Ref<Node>& part : parts) AddDragEvent(part);
    DealUnseen(parts);
    right = node(name + "_" + answerID);
    plane = node(name);
    hole = plane->child("hole" + answerID);
    hole->setActive(true);
    plane->anim().play(right->name());
    // Not awaited, so the tray and the choices come in while the plane is still on its way.
    FlyIn();
    Staging::enter(*datiban);
    co_await seconds(entryGap);
    co_await EnterChoices();
  }

  void AddDragEvent(Ref<Node> part) {
    const Ref<DragContent> drag = OtherEx::Add<DragContent>(part);
    drag->beginDrag = [=, this] {
      Acted();
      part->toFront();
      drag->SetAutoBack(true);
    };
    drag->endDrag = [=, this] { Drop(part); };
  }
  Routine AwaitAnswer() override {
    // Cleared for each try; otherwise a tap after a wrong drag would take the short glide of a
    // dropped part.
    isDropped = false;
    return StageChoiceGame::AwaitAnswer();
  }
  void Drop(Ref<Node> part) {
    constexpr Vec reach = {290, 170};  // of the plane, to either side
    // Measured in the plane's own frame, so the test holds while the plane shakes. A part at
    // (-280, 100) counts as dropped on it; one at (300, 0) does not, and no answer is given.
    const Vec place = plane->frame().in(part->worldPosition());
    if (!IsPlaying() || std::abs(place.x) > reach.x || std::abs(place.y) > reach.y) return;
    // Switched off for the right part alone, since a trip home would work against the glide into
    // the hole. The next drag switches it on again.
    if (part == right) part->get<DragContent>().SetAutoBack(false);
    isDropped = true;
    Choice(part);
  }

  Routine FlyIn() {
    Say("T9L4FlyIn");
    co_await tween(plane, 1).moveTo(parkedAt[gameLayer - 1]).ease(Ease::OutExpo);
    StartLoop("T9L4Fly");
    shaking = tween(plane, 3).shake({20, 20}, 2).ease(Ease::Linear).yoyo(-1);
  }

  Routine OnChoiceGame(Ref<Node> part) override {
    Decide(part == right);
    if (part != right) {
      part->anim().play("huidacuowu");
      co_return;
    }
    // The part becomes the plane's child first: the glide then ends at a place in the plane's
    // frame, and the part later leaves with the plane.
    part->moveTo(plane);
    co_await tween(part, isDropped ? 0.2 : 1.5).moveTo(hole->parent()->position).ease(Ease::OutQuint);
    hole->setActive(false);
    daduilizi->moveTo(part, false);
    daduilizi->setActive(true);
    daduilizi->anim().play("animation", Loop);
    co_await seconds(1);
    daduilizi->setActive(false);
  }

  void DoGameFadeOut() override {
    Hush("T9L4Fly");
    Say("T9L4FlyOut");
    SinkBoard();
    for (const Ref<Node>& part : toShowList)
      if (part != right) Staging::vanish(part);
    // Shaking and leaving both move the plane, so the first must end before the second begins.
    shaking.stop();
    // The lambda holds its own reference, because the member may already name the next stage's
    // plane when this tween ends.
    tween(plane, gameLayer == 1 ? 2 : 1).moveTo({-1000, 0}).ease(Ease::InBack).then([gone = plane] {
      gone->setActive(false);
    });
  }

  Routine SinkBoard() {
    const Vec home = datiban->position;
    co_await tween(datiban, 1).yTo(-500).ease(Ease::InQuint);
    // Hidden before it is put back, so the jump home is not seen and the next entry finds the tray
    // at its usual place.
    datiban->setActive(false);
    datiban->position = home;
  }
};
COMPONENT(GamePrimaryT9L4)

}  // namespace app
