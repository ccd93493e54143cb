// Finding pictures on three boards. Wrong taps cost nothing, and on the last board the gem is always sought.
#include "app/games/units31-36/FindPictureGame.h"
#include "app/gameshell/MyUtil.h"

namespace app {

struct GamePrimaryT35L4 : FindPictureGame {
  GamePrimaryT35L4() { tipMaxTime = 100; }

  void start() override {
    FindPictureGame::start();
    tween(guangquan_lv, 0.5).fadeTo(0.5f).yoyo(-1);
  }

  std::vector<int> DrawAnswers(Node& ti, int spots) override {
    const Ref<Node> liLiangBaoShi = ti.find("BaoShi");
    if (!liLiangBaoShi) return FindPictureGame::DrawAnswers(ti, spots);
    std::vector<Vec> places = {{483.7f, -70.5f}, {-94, -224}, {-366, -216}};
    liLiangBaoShi->position = ti.child("Btns").children().back()->position = Random::pick(places);
    return MyUtil::GetRandomNum(spots - 1, sought - 1, 0, spots);
  }

  void OnTap() override { Acted(); }
};
COMPONENT(GamePrimaryT35L4)

}  // namespace app
