// Small pictures show what to find in a large one. The child puts a ring around each.
#include <algorithm>
#include <set>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/SearchRing.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

// RefreshGame slides the picture in and waits in Act(), while Check() judges what the ring holds
// whenever it is confirmed. An icon and the thing it stands for share one index.
struct GamePrimaryT21L4 : GameRuvaBasePnl {
  static constexpr float dtOrg = -820, dtTarget = 0;  // heights of a picture: parked, shown

  Ref<SearchRing> circle;
  Ref<Node> tis, lists, sbjAswList;
  FIELDS(GameRuvaBasePnl, circle, tis, lists, sbjAswList)

  Nodes targets;  // in the order of the icons
  std::set<size_t> submitList;

  GamePrimaryT21L4() {
    pace.next = pace.end = 0;
    pace.win = 2;
  }

  Node& Board() const { return tis->nth(gameIndex); }
  const std::vector<Node*>& Icons() const { return sbjAswList->nth(gameIndex).children(); }

  Routine RefreshGame() override {
    submitList.clear();
    targets = childrenOf(Board().child("things"));
    // With 12 things and 5 icons, things 0 to 4 are kept and the rest serve as wrong answers.
    // There must be at least as many things as icons, or resize would add empty entries.
    targets.resize(Icons().size());  // the first of them are sought
    Say(introduction());
    Board().setActive(true);
    lists->showOnly(gameIndex);
    lists->alpha = 1;
    co_await MoveSbj(dtTarget, "T21L4BigIn");
    SetAswItems(true);
    circle->confirmed = [this] { Check(); };
    circle->Put({});
    circle->node().setActive(true);
    co_await Act();
    circle->node().setActive(false);
    co_await seconds(3);
    // The slide takes 1.2 s but the routine goes on for 1 s, so the callback holds this board
    // itself: Board() would follow gameIndex, which may have changed.
    MoveSbj(dtOrg, "T21L4BigOut").then([board = Ref<Node>(Board())] { board->setActive(false); });
    SetAswItems(false);
    tween(lists, 0.5).fadeTo(0);
    co_await seconds(1);
  }

  Tween MoveSbj(float y, const char* sound) {
    Say(sound);
    return tween(Board(), 1.2).yTo(y);
  }

  void SetAswItems(bool show) {
    Say(show ? "T21L4SmallIn" : "T21L4SmallOut");
    for (Node* icon : Icons()) {
      icon->setActive(true);
      icon->anim().play(show ? "ruchang" : "xiaoshi");
    }
  }

  // Small children point, also at nothing.
  bool IsIdleTap() const {
    const auto isHeld = [this](Node* thing) { return circle->Holds(*thing); };
    // Asks all things, not just the sought ones, so a tap that rings a wrong thing is still a
    // miss. A drag is never idle.
    return circle->isTap && (circle->isOnRing || std::ranges::none_of(Board().child("things").children(), isHeld));
  }

  void Check() {
    const auto found = std::ranges::find_if(targets, [this](Ref<Node> target) { return circle->Holds(*target); });
    circle->node().anim().play("queding");
    chosen = circle->node();  // for the mark to stand beside
    if (found == targets.end()) {
      if (!IsIdleTap()) Miss();
      return;
    }
    const size_t index = size_t(found - targets.begin());
    SoundMgr::Instance()->PlayEffectCurrect();
    Icons()[index]->anim().play("huidazhengque");
    for (Node* shown : {found->get(), Icons()[index]}) shown->child("found").setActive(true);
    // Being a set, it does not grow when the same thing is ringed again, so repeats cannot
    // complete the picture.
    submitList.insert(index);
    if (submitList.size() < targets.size()) return;
    Log::Debug("第" + std::to_string(gameIndex + 1) + "题完成！");
    Correct();
  }
};
COMPONENT(GamePrimaryT21L4)

}  // namespace app
