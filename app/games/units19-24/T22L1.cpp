// A listening quiz: a skier takes the gate that answers the question.
#include "app/games/common/Staging.h"
#include "app/gameshell/RoundGame.h"

namespace app {
namespace GameT22L1 {

struct TiMuItem : Component {  // three things, and what may be asked about them
  // lines and audioNames run in parallel with results, one entry for each question.
  // optionAudioNames goes by gate instead and may be empty.
  std::vector<std::string> lines, audioNames, optionAudioNames;
  std::vector<int> results;  // from 1, the left gate
  FIELDS(Component, lines, audioNames, optionAudioNames, results)
};
COMPONENT(TiMuItem)

class GamePrimaryT22L1 : public RoundGame {
 public:
  Ref<Node> timu, renwu_spine, jiantou, daduilizi;
  FIELDS(RoundGame, timu, renwu_spine, jiantou, daduilizi)

  GamePrimaryT22L1() : RoundGame(4) {
    pace.start = 6;
    tipMaxTime = 20;
    tipsRunOn = true;
    tipsAlways = tipsAgain = true;
  }

 private:
  static constexpr Vec waitsAt = {0, -240};
  std::vector<int> currentTiMuList;
  // Whether this question has had its tip. OnStart clears it once a round, so a wrong gate does
  // not earn a second one.
  bool hasShowCorrect = false;

  void Introduce() override {
    currentTiMuList = Random::distinct(roundCount, 0, int(timu->children().size()) - 1);
    Say(introduction(51));
    renwu_spine->anim().play("right");
  }

  void DoTipContent() override {
    if (!std::exchange(hasShowCorrect, true)) RoundGame::DoTipContent();
  }

  Routine OnStart(int round) override {
    Ref<Node> view = timu->nth(currentTiMuList[size_t(round - 1)]);
    const Ref<TiMuItem> item = view->get<TiMuItem>();
    const size_t variant = size_t(Random::between(0, int(item->results.size()) - 1));
    // One variant selects the question, its sound and its answer together. A result of 3 means
    // child 2 of the view.
    right = view->nth(item->results[variant] - 1);
    hasShowCorrect = false;
    if (round == firstRound()) {
      Say(introduction(1));
      co_await seconds(4);
    }
    // A wrong gate brings the same question back. The condition reads chosen after the ride, so
    // Slide must leave it unchanged.
    do {
      ShowView(*view);
      Ask(item->lines[variant], item->audioNames[variant]);
      co_await seconds(0.5);  // until the gates stand
      co_await Choose();
      co_await Slide(item);
    } while (chosen != right);
    view->setActive(false);
  }

  // Undoes what the last Slide left behind: the skier stands upright at the start again, and the
  // arrows are hidden.
  void ShowView(Node& view) {
    jiantou->hideChildren();
    renwu_spine->position = waitsAt;
    renwu_spine->rotation = {};
    renwu_spine->anim().play("ruchang");
    view.setActive(true);
    for (Node* gate : view.children()) gate->anim().play("ruchang");
    Say(introduction(54));
    SetChoices({view.nth(1), view.nth(0), view.nth(2)});
  }

  Routine Slide(Ref<TiMuItem> item) {
    const bool isRight = chosen == right;
    const int gate = chosen->index();
    // The answer counts at once, while the verdict waits for the 3 s of the ride.
    Count(isRight);
    Hush(asked);
    if (!item->optionAudioNames.empty()) Say(item->optionAudioNames[size_t(gate)]);
    for (Node* other : item->node().children())
      if (other != chosen.get()) other->anim().play("xiaoshi");
    jiantou->showOnly(gate);
    // Outside a battle a wrong ride lasts 2 + 1 + 1 = 4 s, so this timer has run out before the
    // gates can be chosen again, 0.5 s later.
    after(4, [arrow = Ref<Node>(jiantou->nth(gate))] { arrow->setActive(false); });
    Say(introduction(53));
    const float x = chosen->position.x;
    // For a gate at x = 300 the path bends at (120, -150) and ends at (300, -50).
    tween(renwu_spine, 2).through({{x * 0.4f, -150}, {x, -50}}).ease(Ease::InOutSine);
    co_await seconds(2);
    if (isRight) Celebrate();
    else tween(renwu_spine, 0.5).turnTo({0, 0, 70});
    co_await seconds(1);
    Say(introduction(isRight ? 50 : 52));
    FinalVerdict(isRight, isRight ? untilReported : 3);
    co_await seconds(isRight || IsPk() ? 3 : 1);
  }

  void Celebrate() {
    EndQuestion();
    Say(introduction(55));
    daduilizi->position = chosen->position;
    Staging::restart(*daduilizi);
  }
};
COMPONENT(GamePrimaryT22L1)

}  // namespace GameT22L1
}  // namespace app
