// Of three vessels one is like the true one in the case; the child smashes the two fakes.
#include "app/games/units13-18/GuidedGame.h"

namespace app {

struct GamePrimaryT15L3 : GuidedGame {
  static constexpr const char* breaking[] = {"tangsancai_posui", "posui", "guxila_posui"};
  static constexpr int fakes = 2;
  static constexpr float waiting = -1223, slots[] = {-400, 0, 400}, caseUp = 569, caseDown = 102;
  static constexpr Vec hammerRest = {200, 60};

  Ref<Node> showcase, timu, chuizi_spine;
  FIELDS(GuidedGame, showcase, timu, chuizi_spine)

  Nodes canChoiceTargets;  // from the left
  Ref<Node> correctItem;

  GamePrimaryT15L3() {
    pace.again = 2;
    startsAgain = true;
    choices.keepsOrder = true;
  }

  Routine StartGame(int) override {
    AskLine(introduction());
    canChoiceTargets = childrenOf(ShowStage("ti"));
    Random::shuffle(canChoiceTargets);
    for (const Ref<Node>& item : canChoiceTargets) Mend(*item);
    correctItem = Random::pick(canChoiceTargets);
    imageOf(*timu) = imageOf(correctItem->child("obj_spine"));
    Say("T15L3DatuChuxian");
    Tween::stopAll(*showcase);
    tween(showcase, 1).yTo(caseDown);
    SetChoices(canChoiceTargets);
    for (size_t slot = std::size(slots); slot-- > 0;) {
      co_await seconds(0.3);
      Say("T15L3XiaotuChuxian");
      tween(canChoiceTargets[slot], 1).xTo(slots[slot]);
    }
    co_await seconds(1);
    chuizi_spine->position = hammerRest;
    chuizi_spine->setActive(true);
    chuizi_spine->anim().play("daiji", Loop);
  }

  static void Mend(Node& item) {
    item.position.x = waiting;
    item.rotation = {};
    item.scale = {1, 1, 1};
    item.interactable = true;
    item.child("obj_spine").setActive(true);
    item.child("posui_spine").setActive(false);
  }

  Routine AwaitAnswer() override {
    for (int smashed = 1;; ++smashed) {
      right = *std::ranges::find_if(
          canChoiceTargets, [this](const Ref<Node>& item) { return item != correctItem && item->interactable; });
      co_await Choose();
      co_await Strike(chosen);
      if (chosen == correctItem) break;
      if (smashed == fakes) co_return Decide(true);
      ++currectCount;  // in a battle, too
      SoundMgr::Instance()->PlayEffectCurrect();
      co_await seconds(0.8);
    }
    after(1, [this] { DoGameFadeOut(); });
    Decide(false);
  }

  Routine Strike(Ref<Node> item) {
    co_await tween(chuizi_spine, 0.2).moveTo(item->position);
    chuizi_spine->anim().play("chuida").then([this] {
      chuizi_spine->anim().play("daiji", Loop);
      tween(chuizi_spine, 0.4).moveTo(hammerRest);
    });
    co_await at(0.5);
    Say("T15L3DasuiWuping");
    item->interactable = false;
    item->child("obj_spine").setActive(false);
    item->child("posui_spine").setActive(true);
    item->child("posui_spine").anim().play(breaking[gameLayer - 1]);
  }

  void DoGameFadeOut() override {
    Say("T15L3WupingTuichang");
    tween(showcase, 1).yTo(caseUp).ease(Ease::InQuad);
    for (const Ref<Node>& item : canChoiceTargets) tween(item, 0.7).turnBy({0, 0, 360}).scaleTo(0);
  }
};
COMPONENT(GamePrimaryT15L3)

}  // namespace app
