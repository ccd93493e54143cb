// Three shelves, each with four things that do not belong there. A thing that is found flies off, and what it had
// pushed out comes back.
#include <map>

#include "app/core/Log.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/gameshell/OtherEx.h"

namespace app {

// answers is the state that the methods share: SlipIn adds a slot for each intruder, AwaitAnswer
// takes one out for each find, and the round is won when it is empty. The tally and the right key
// are read from it as well.
struct GamePrimaryT13L3 : GuidedGame {
  static constexpr int toFind = 4;
  enum Manner { Replaces, Clings, StandsAlone };
  static constexpr struct Intruder {
    const char *name, *group;
    Manner manner;
  } intruders[3][toFind] = {
      {{"cuowu_binggan1ti1", "B1", Replaces},
       {"cuowu_binggan2ti1", "B1", Replaces},
       {"cuowu_waziti1", "B2", Clings},
       {"cuowu_cheziti1", "B3", Replaces}},
      {{"cuowu_baolinqiuti2", "D6", Replaces},
       {"cuowu_muouti2", "D6", Replaces},
       {"cuowu_muyulut2", "D4", Replaces},
       {"cuowu_beiziti2", "D123", Replaces}},
      {{"cuowu_wawat3", "C1", Replaces},
       {"cuowu_naipingt3", "C2", Replaces},
       {"cuowu_niunait3", "spare", StandsAlone},
       {"cuowu_guozhit3", "C3", Replaces}},
  };
  static constexpr float shelfWidth = 1420;  // with what a phone shows beside it

  std::map<Ref<Node>, Intruder> answers;  // by the slot that they are in

  GamePrimaryT13L3() {
    choices.coneFrom = choices.coneTo = 35;
    choices.keepsOrder = true;
    pace = {.fadeOut = 2.5, .next = 2.5};
  }

  Routine StartGame(int stage) override {
    const Ref<Node> shelf = Numbered("ti", stage);
    Log::Debug("开始游戏" + std::to_string(stage));
    for (const Intruder& intruder : intruders[stage - 1]) SlipIn(intruder);
    Tween slide;
    // The first round has no earlier shelf to push out, so its shelf stands there at once.
    if (stage != firstRound()) {
      co_await seconds(1);
      // SlideIn moves the shelf off to the side before it is made active below, so that it does
      // not flash up in the middle.
      slide = SlideIn(shelf);
    }
    shelf->setActive(true);
    ShowTally();
    Nodes slots;
    for (const Node* group : shelf->child("groups").children())
      slots.insert(slots.end(), group->children().begin(), group->children().end());
    SetChoicesFrom(slots, Nearest(slots, shelf->worldPosition()));
    if (TakePrologue()) co_await HearOut(prologue());
    if (slide.running()) co_await slide;
  }

  Routine prologue() {
    timerCount += float(pace.title);  // this game's time runs from its title on
    Present(node("guozai_spine"), 7, "NpcGamePrimaryT13L3Talk2");
    Log::Debug("播放果仔介绍游戏规则的语音");
    co_await seconds(9.3);
    Show(lines[introduction()].text());  // it only sums up: who acts by then goes on
  }

  Tween SlideIn(Ref<Node> shelf) {
    const Ref<Node> done = Numbered("ti", gameLayer - 1);
    Say("T13L3Huanti");
    tween(done, 1).xTo(-shelfWidth).then([done] { done->setActive(false); });
    shelf->position.x = shelfWidth;
    return tween(shelf, 1).xTo(0);
  }

  void SlipIn(const Intruder& intruder) {
    constexpr Vec clinging = {24, 23};
    constexpr float lonePlaces[] = {405, 226};
    Nodes free = childrenOf(node(intruder.group));
    // Two intruders can share a group, such as B1 or D6. Slots already taken are left out, so the
    // group must still have a free one for each intruder sent there.
    std::erase_if(free, [this](Ref<Node> slot) { return answers.contains(slot); });
    const Ref<Node> slot = Random::pick(free);
    Node& thing = node(intruder.name);
    thing.moveTo(slot, false);
    // What clings leaves the slot's own item visible and hangs beside it; for the other manners
    // the item is hidden.
    if (intruder.manner == Clings) {
      thing.position = clinging;
      AlsoChooses(thing.children().front(), slot);  // most of it hangs over the edge
    } else {
      slot->child("item").setActive(false);
    }
    if (intruder.manner == StandsAlone) slot->position.x = lonePlaces[Random::between(0, 1)];
    answers.emplace(slot, intruder);
  }

  void ShowTally() {
    // Found is what is no longer in answers: three left give 1/4.
    setText(node("tally/Text"), std::to_string(toFind - answers.size()) + "/" + std::to_string(toFind));
  }

  Routine AwaitAnswer() override {
    right = answers.begin()->first;
    for (co_await Choose(); answers.contains(chosen); co_await Choose()) {
      // extract takes the slot out before PutRight runs, so the tally written there counts this
      // find. From then on a press on the slot is a wrong answer.
      PutRight(chosen, answers.extract(chosen).mapped());
      if (answers.empty()) co_return Decide(true);
      right = answers.begin()->first;
      SoundMgr::Instance()->PlayEffectCurrect();
      co_await seconds(1);
    }
    chosen->child("item").anim().play("huidacuowu");
    Decide(false);
  }

  void PutRight(Ref<Node> slot, Intruder intruder) {
    Say("T13L3ShiwuFei");
    ShowTally();
    Sparkle(*slot);
    ThrowOut(node(intruder.name), slot->position.x > 0 ? 1 : -1);
    if (intruder.manner == Replaces) BringBack(slot->child("item"));
    // Nothing comes back here: the slot's item stays hidden, so the empty slot must not be
    // pressed, which would count as wrong.
    if (intruder.manner == StandsAlone) slot->interactable = false;
  }

  Routine ThrowOut(Ref<Node> thing, float side) {
    const Vec start, bend = {4.76f * side, 2.81f}, end = {12.34f * side, 1.2f};
    thing->moveTo(node("flights"));
    co_await fling(*this, thing, start, bend, end);
    thing->setActive(false);
  }

  void BringBack(Node& item) {
    constexpr Vec store = {689, 483};
    // home is kept before the position is overwritten. The store point is then taken relative to
    // the slot: for a slot at (200, -100) the item starts at (489, 583).
    const Vec home = item.position;
    item.position = store - item.parent()->position;
    item.setActive(true);
    tween(item, 1).moveTo(home).turnBy({0, 0, 720});
  }
};
COMPONENT(GamePrimaryT13L3)

}  // namespace app
