// Two paintings that differ in one place, in the last round in two. A finger may point it out in either.
#include "app/games/common/Differences.h"
#include "app/games/units04-06/CurtainGame.h"

namespace app {

struct GamePrimaryT4L5 : CurtainGame {
  static constexpr double judging = 3.6;  // seconds after each answer: guessing is slower than looking

  Ref<Differences> differences;
  FIELDS(CurtainGame, differences)

  GamePrimaryT4L5() : CurtainGame(5.04) { pace.title = 5; }

  static std::vector<int> DrawDifferences(int round) {
    const int first = Random::between(0, round == 1 ? 2 : 4);
    if (round < 3) return {first};
    const int second = Random::between(0, 4);
    return {first, second == first ? first + 1 : second};
  }

  Routine OnStart(int round) override {
    differences->Set(ShowOfRound(node("Image_1"), round).child("spots"),
                     ShowOfRound(node("Image_2"), round).child("spots"), DrawDifferences(round));
    Say("T4L5ChangeQuestion");
    if (round < 3) Ask("哪里不一样？点一点！", introduction());
    else Ask("有两个地方不一样，点一点！", "T4L5TwoDiffEare");
    while (differences->left() > 0) {
      right = differences->next();
      co_await Choose();
      if (differences->Find(chosen)) Found();
      else Refuse(chosen);
      co_await seconds(judging);
    }
    co_await seconds(2);
  }

  void Found() {
    ++currectCount;
    Cheer();
    if (chosen->name() == "Button_2") Say("jiesu1");
    if (differences->left() == 0) DelayOAnim();
  }

  Routine DelayOAnim() {
    EndQuestion();
    co_await seconds(2);
    SoundMgr::Instance()->PlaySoundWin();
    ShowMark(true);
  }
};
COMPONENT(GamePrimaryT4L5)

}  // namespace app
