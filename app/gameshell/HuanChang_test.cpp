#include "app/gameshell/GamePlayer.h"
#include "engine/scene.h"
#include "engine/ui.h"

namespace app {

TEST(HuanChang, UncoversTheSceneAndGoes) {
  GameStage app(1);
  Player player(app.world);
  Value scene;
  parseJson(R"({"name": "wipe", "off": true, "run": {"HuanChang": {}, "Shape": {}}})", scene);
  const Ref<Node> wipe = app.world.canvas().add(makeScene(scene));
  for (int time = 0; time < 2; ++time) {  // again and again
    wipe->setActive(true);
    player.run(0.1);
    const float edge = wipe->get<Shape>().points[0].x;
    player.run(0.6);
    EXPECT_GT(wipe->get<Shape>().points[0].x, edge + 500);
    player.run(0.4);
    EXPECT_FALSE(wipe->active());
  }
}

}  // namespace app
