// Jigsaw: three pictures of six, seven and eight fragments, of which three at a time wait on the right board. The child
// drags one to its place; or picks one, leads it from place to place, and confirms.
#include <algorithm>
#include <map>

#include "app/core/SoundMgr.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT12L2 : RoundGame {
  static constexpr Vec waitingPlaces[] = {{0, 185}, {0, -4}, {0, -189}};
  static constexpr float squaredDropRadius = 2 * 72 * 72;

  Ref<Node> zuobeiban, youbeiban;
  Ref<ScreenWipe> front;
  FIELDS(RoundGame, zuobeiban, youbeiban, front)
  OPERATIONS(RoundGame, PlayEffect)

  Nodes toShowList, places;  // the fragments that are left, in their turn; all places
  std::map<Ref<Node>, Ref<Node>> choiceAndPieceMap;
  Ref<Node> rightChoiceTarget;  // the fragment that is being put
  Ref<Node> visited;            // the place over which it is led
  bool isLeftOp = false;        // it was picked, not dragged
  Tween leading;

  GamePrimaryT12L2() : RoundGame(4) {
    isGameStart = false;
    choices.keepsOrder = true;
    stroke = {{338, 36}, {180, 0}};  // from the tray's rim, where no piece lies
  }
  void PlayEffect() { front->PlayEffect(); }  // for the marks of a scene's clips

  Routine OnStart(int stage) override {
    const Ref<Node> picture = Numbered("suipian", stage);
    OtherEx::SetSingleMode(*this);
    Deal(Numbered("daan", stage), picture->child("places"));
    picture->setActive(true);
    co_await Enter();
    while (!toShowList.empty()) {
      co_await Put();
      if (choiceAndPieceMap.at(rightChoiceTarget) == chosen) co_await OnAnswerCorrect();
      else co_await OnAnswerError();
    }
    co_await Finish();
    if (stage == lastRound()) co_return;
    co_await Leave();
    picture->setActive(false);
  }

  // ---- the boards ----

  void Deal(const Node& fragments, const Node& allPlaces) {
    toShowList = childrenOf(fragments);
    places = childrenOf(allPlaces);
    for (size_t i = 0; i < places.size(); ++i) {
      choiceAndPieceMap[toShowList[i]] = places[i];
      AddDragEvent(toShowList[i]);
    }
    Random::shuffle(toShowList);
  }

  Routine Enter() {
    Say("T7L4BigPicEnter");
    Say(asked);
    zuobeiban->position.y = 700;
    youbeiban->position.y = 730;
    tween(zuobeiban, 1).yTo(-12).ease(Ease::OutQuint);
    co_await tween(youbeiban, 1).yTo(-24).ease(Ease::OutQuint);
    Say("T7L4ChoiceItem");
    MoveUp();
    co_await seconds(0.5);
  }

  Nodes Waiting() const {
    return {toShowList.begin(), toShowList.begin() + std::min(std::ssize(toShowList), std::ssize(waitingPlaces))};
  }
  void MoveUp() {
    const Vec* place = waitingPlaces;
    for (const Ref<Node>& fragment : Waiting()) {
      if (fragment->active()) {
        tween(fragment, 0.3).moveTo(*place);
      } else {
        fragment->position = *place;
        fragment->setActive(true);
        fragment->anim().play("ruchang");
      }
      ++place;
    }
    choices.Set(Waiting());  // most of them have long been seen
  }

  Routine Finish() {
    EndQuestion();
    co_await seconds(1);
    chosen = youbeiban;  // it is empty now: the mark hides nothing of the picture
    Verdict(true);
    co_await seconds(1.5);
  }

  Routine Leave() {
    Say("T7L4BigPicQuit");
    tween(youbeiban, 1).yTo(-700).ease(Ease::InOutQuint);
    co_await tween(zuobeiban, 1).yTo(-700).ease(Ease::InOutQuint);
    co_await seconds(0.2);
  }

  // ---- until `rightChoiceTarget` lies on the place `chosen` ----

  Routine Put() {
    if (!isLeftOp) {
      co_await ChooseOrDrop();
      if (isAmong(places, chosen)) co_return;  // it was dragged there
      co_await Pick(chosen);
    }
    co_await Choose();
    LeadTo(chosen);
    if (!ByRemote()) co_await leading;
  }

  // A finger drags: a fragment that it only touches shows itself, and stays where it is.
  Routine ChooseOrDrop() {
    while (true) {
      co_await Choose();
      if (ByRemote() || isAmong(places, chosen)) co_return;
      chosen->anim().play("ruchang");
    }
  }

  Routine Pick(Ref<Node> fragment) {
    Nodes empty = places;
    std::erase_if(empty, [](const Ref<Node>& place) { return place->child("picture").active(); });
    rightChoiceTarget = fragment;
    fragment->touchable = false;  // a finger reaches the place below it
    fragment->toFront();
    fragment->anim().play("xuanzhong");
    LeadTo(empty.front());
    choices.Set(empty);
    co_await leading;
    isLeftOp = true;
  }

  void LeadTo(Ref<Node> place) {
    if (std::exchange(visited, place) == place) return;
    leading.stop();
    leading = tween(rightChoiceTarget, 0.5).worldTo(place->worldPosition()).ease(Ease::OutQuint);
  }
  void GameUpdate() override {
    if (isLeftOp && isAmong(places, Input::focus)) LeadTo(Input::focus);
  }

  void AddDragEvent(Ref<Node> fragment) {
    const Ref<DragContent> drag = OtherEx::Add<DragContent>(fragment);
    drag->SetAutoBack(true, 0.2);
    drag->beginDrag = [=, this] {
      Acted();
      fragment->toFront();
    };
    drag->endDrag = [=, this] { Drop(fragment); };
  }

  void Drop(Ref<Node> fragment) {
    const auto away = [&](const Ref<Node>& place) {
      return squaredLength(place->frame().in(fragment->worldPosition()));
    };
    const Ref<Node> nearest = std::ranges::min(places, {}, away);
    if (!IsPlaying() || away(nearest) >= squaredDropRadius) return;
    rightChoiceTarget = fragment;
    if (choiceAndPieceMap.at(fragment) == nearest) fragment->get<DragContent>().SetAutoBack(false);
    Choice(nearest);
  }

  // ---- judged ----

  Routine OnAnswerCorrect() {
    const Ref<Node> effect = chosen->child("dadui");
    effect->setActive(true);
    effect->anim().play("animation").speed(0.25).then([effect] { effect->setActive(false); });
    co_await rightChoiceTarget->anim().play("huidachengque");
    rightChoiceTarget->setActive(false);
    chosen->child("picture").setActive(true);
    chosen->child("picture").anim().play("tu_anxianshi");
    std::erase(toShowList, rightChoiceTarget);
    isLeftOp = false;
    visited = {};
    MoveUp();
    ++currectCount;
    if (toShowList.empty()) co_return;
    SoundMgr::Instance()->PlayCorrect();
    co_await seconds(0.5);
  }

  // One that was picked stays in the child's hand; one that was dragged has flown back.
  Routine OnAnswerError() {
    co_await rightChoiceTarget->anim().play("huidacuowu");
    Miss();
  }
};
COMPONENT(GamePrimaryT12L2)

}  // namespace app
