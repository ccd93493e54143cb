// A saucer flies from planet to planet. The child leads it along the same route.
#include "app/core/Log.h"
#include "app/gameshell/StepGame.h"

namespace app {

struct GamePrimaryT26L1 : StepGame {
  static constexpr float signDis = 40, moveSpeed = 150;
  static constexpr int starCount = 8;
  // Where the saucer hovers over each planet, measured from the planet's position. The entry is
  // chosen by the last digit of the planet's name, not by its place in the route.
  static constexpr Vec offsets[starCount] = {{-1.9f, 98.8f}, {-12, 69.9f}, {-27, 97}, {-18, 60},
                                             {-16, 52},      {-24, 71},    {-31, 86}, {-28, 76}};
  // Three routes for each round, with four, five and six stops. Round 2 draws from the indices 3
  // to 5.
  static inline const std::vector<Vec> rotes[] = {
      {{-380, -160}, {-130, 90}, {130, -180}, {380, 70}},
      {{-60, 100}, {-380, -100}, {20, -220}, {370, 10}},
      {{360, -190}, {250, 100}, {-40, -170}, {-360, 50}},
      {{-420, 60}, {-230, -210}, {0, 100}, {400, 60}, {190, -200}},
      {{0, -220}, {-400, -140}, {-200, 100}, {400, -160}, {230, 100}},
      {{420, 80}, {60, 100}, {260, -200}, {-130, -210}, {-390, 40}},
      {{-440, -190}, {-330, 90}, {-90, -210}, {400, -200}, {390, 90}, {60, 80}},
      {{0, 100}, {420, 60}, {330, -220}, {-400, 70}, {-370, -210}, {-50, -240}},
      {{430, -200}, {110, -220}, {-100, 100}, {-430, 60}, {-260, -210}, {330, 90}}};

  Ref<Node> feidie, rivlo, luxian, pathPoint;
  FIELDS(StepGame, feidie, rivlo, luxian, pathPoint)

  Nodes stars, isRote, currentChoiceList;

  GamePrimaryT26L1() {
    choices.coneFrom = 30;      // along the two rows
    choices.keepsOrder = true;  // a child taps ahead of the saucer
    showsHow = false;           // the hand's way would be taken for the route
  }

  // The name has to end in a digit from 1 to 8: a final 3 reads `offsets[2]`.
  Vec getRelaOnPosition(const Node& star) const { return offsets[star.name().back() - '1']; }
  Vec Above(const Node& star) const { return star.position + getRelaOnPosition(star); }

  Routine PlayLayer(int round) override {
    Show("仔细看，飞碟是怎么飞的？");
    co_await SetUp(rotes[3 * (round - 1) + Random::between(0, 2)]);
    SetChoices(isRote);
    co_await ShowRoute();
    co_await seconds(1);
    co_await Repeat();
    Say("T26L1JiqirenShengli");
    rivlo->position = feidie->position + Vec{27.9f, -40.1f};
    rivlo->setActive(true);
    co_await Won(0, 2.5);
  }

  Routine SetUp(std::vector<Vec> route) {
    if (stars.empty()) stars = childrenOf(node("stars"));
    luxian->destroyChildren();
    rivlo->setActive(false);
    // The longest route has six stops, and the planets for it are taken from the front of the
    // list.
    SwapFirst(6, stars);
    for (const Ref<Node>& star : stars) star->setActive(false);
    isRote.assign(stars.begin(), stars.begin() + long(route.size()));
    for (size_t i = 0; i < route.size(); ++i) isRote[i]->position = route[i];
    // Needs `isRote` and the new positions, since the saucer is set above the first planet of the
    // route.
    WaitAtStart();
    for (const Ref<Node>& star : isRote) {
      star->setActive(true);
      Say("T26L1XingqiuChuxian");
      co_await seconds(0.5);
    }
  }

  // Clearing the dots before each leg leaves just the current one in sight, so the child has to
  // remember the route. The saucer must already wait above the first planet, and it is hidden at
  // the end.
  Routine ShowRoute() {
    for (size_t moveID = 0; moveID + 1 < isRote.size(); ++moveID) {
      luxian->destroyChildren();
      co_await Fly(isRote[moveID], isRote[moveID + 1], 1);
    }
    luxian->destroyChildren();
    feidie->setActive(false);
    Ask("飞碟刚才怎么飞？照样子点！", introduction());
  }

  // Puts both the saucer and the trail back to the first planet, which counts as reached without a
  // tap.
  void WaitAtStart() {
    currentChoiceList = {isRote.front()};
    feidie->position = Above(*isRote.front());
    feidie->setActive(true);
    feidie->anim().playThenLoop("ruchang", "daiji");
  }

  Routine Repeat() {
    WaitAtStart();
    while (currentChoiceList != isRote) {
      // The length of the trail is the index of the next stop: with only the start reached, it is
      // `isRote[1]`.
      right = isRote[currentChoiceList.size()];
      co_await Pick();
      // A tap on a planet already reached is answered with a shake. It is no miss, and the saucer
      // stays where it is.
      if (std::ranges::count(currentChoiceList, chosen)) {
        Log::Debug("播放 嘟 的语音");
        Say("T26L1XingqiuChuxian");
        chosen->child("xingqiu").anim().play("shake");
        continue;
      }
      // The saucer flies to the chosen planet before the choice is judged, so a wrong one is
      // visited too.
      co_await Fly(currentChoiceList.back(), chosen, 2);
      if (chosen == isRote[currentChoiceList.size()]) {
        currentChoiceList.push_back(chosen);
        if (currentChoiceList != isRote) RightStep();
        continue;
      }
      Say("T26L1Cuowu");
      feidie->anim().play("huidacuowu");
      co_await Wrong();
      luxian->destroyChildren();
      WaitAtStart();
      // The route is shown again only to a child who has forgotten it. `ShowRoute` leaves the
      // saucer hidden at the far end, which is why `WaitAtStart` follows once more.
      if (!HasForgotten()) continue;
      Show("仔细看，飞碟是怎么飞的？");
      co_await ShowRoute();
      WaitAtStart();
    }
  }

  // Dots run ahead, then the saucer follows.
  Routine Fly(Ref<Node> from, Ref<Node> to, float dotScale) {
    const Vec way = to->position - from->position;
    // From (-380, -160) to (-130, 90) are about 354 units, which gives 8 steps of the way. The
    // loop sets 7 dots and leaves both ends free, and the saucer starts at 0.4 s.
    const int dots = int(lengthOf(way) / signDis);
    for (int i = 1; i < dots; ++i) {
      co_await at(0.05 * i);
      Node& dot = pathPoint->clone(luxian);
      dot.position = from->position + way * (float(i) / float(dots));
      dot.scale = {dotScale, dotScale, 1};
      dot.setActive(true);
    }
    // Planets closer than one dot distance would give 0, so at least one step is waited.
    co_await at(0.05 * std::max(dots, 1));
    StartLoop("T26L1FeidieFei");
    // Half the time that `moveSpeed` would give, so 354 units take about 1.2 s.
    co_await tween(feidie, lengthOf(way) / moveSpeed * 0.5).moveTo(Above(*to));
    Hush("T26L1FeidieFei");
  }
};
COMPONENT(GamePrimaryT26L1)

}  // namespace app
