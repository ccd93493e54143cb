// What is wrong here? In three rooms one, two and three things cannot be as they are. Each room that is put right gives
// a clue on the phone.
#include <algorithm>
#include <set>

#include "app/core/SoundMgr.h"
#include "app/games/common/Differences.h"
#include "app/gameshell/RoundGame.h"

namespace app {

struct GamePrimaryT12L1 : RoundGame {
  static constexpr const char* roomSounds[] = {"T12L1JiQiRenYiDong", "T12L1MaoPao", "T12L1JiXieShouBi"};

  Ref<Differences> differences;
  Ref<Node> stages, shouji, shoujijiemian;
  FIELDS(RoundGame, differences, stages, shouji, shoujijiemian)

  std::set<std::string> hasChoiced;  // the areas in which something was found, in any room

  GamePrimaryT12L1() : RoundGame(4) {
    isGameStart = false;
    ConstReplayQuestionTime = 10;
    choices.coneTo = 60;
    if (IsPk()) tipMaxTime = 15;
  }

  static bool HoldsArm(const Node& area) { return bool(area.find("stage3jixiebi")); }

  Routine OnStart(int room) override {
    Say("T12L1GD");
    if (!IsPk()) Wipe();
    Say(asked);
    stages->showOnly(room - 1);
    RandomErrors(stages->nth(room - 1).child("areas"), room);
    differences->node().setActive(false);
    co_await seconds(2);
    differences->node().setActive(true);
    while (differences->left() > 0) {
      right = differences->next();
      co_await Choose();
      if (!ByRemote()) co_await seconds(0.3);
      if (differences->Find(chosen)) co_await OnAnswerCorrect();
      else co_await OnAnswerError();
    }
    co_await ShowClue(room);
  }

  void RandomErrors(Node& areas, int count) {
    std::vector<int> candidates;
    for (size_t i = 0; i < areas.children().size(); ++i)
      if (areas.nth(i).find("odd")) candidates.push_back(int(i));
    Random::shuffle(candidates);
    candidates.resize(size_t(count));
    differences->Set(areas, {}, candidates);

    const bool armIsWrong = std::ranges::any_of(candidates, [&](int i) { return HoldsArm(areas.nth(i)); });
    if (currentRound < 3 || armIsWrong) StartLoop(roomSounds[currentRound - 1]);
  }

  Routine OnAnswerCorrect() {
    ++currectCount;
    hasChoiced.insert(chosen->name());
    chosen->interactable = true;  // the remote still passes through it
    chosen->anim().play("huifu");
    if (HoldsArm(*chosen)) {
      Hush(roomSounds[2]);
      Say(roomSounds[2]);  // once more, as it settles
    }
    if (differences->left() == 0) co_return;
    SoundMgr::Instance()->PlayCorrect();
    co_await seconds(1.5);
  }

  Routine OnAnswerError() {
    if (hasChoiced.contains(chosen->name())) {
      CountWrong();
      SoundMgr::Instance()->PlayEffectError();
      if (firstAnswerDecides()) Settle(false, 2);
    } else {
      Miss();
    }
    co_await seconds(1);
  }

  Routine ShowClue(int room) {
    EndQuestion();
    co_await at(1);
    Say("T7L4ChoiceItem");
    shoujijiemian->showOnly(room - 1);
    shouji->setActive(true);
    co_await at(1.5);
    chosen = shouji;
    Verdict(true);
    co_await at(2.5);
    Hush(roomSounds[room - 1]);
    co_await at(3.5);
    after(0.5, [this] { shouji->setActive(false); });
  }
};
COMPONENT(GamePrimaryT12L1)

}  // namespace app
