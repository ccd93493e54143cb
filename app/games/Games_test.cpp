// What holds for every game, whoever wrote it.
#include <algorithm>
#include <filesystem>

#include "app/core/AppConfig.h"
#include "app/gameshell/GamePlayer.h"
#include "engine/random.h"

namespace app {

static std::vector<std::string> games() {
  std::vector<std::string> found;
  for (const auto& file : std::filesystem::directory_iterator(PathConfig::builtin + "/../ab")) {
    const std::string name = file.path().stem(), start = "GamePrimary";
    if (name.rfind(start + "T", 0) == 0) found.push_back(name.substr(start.size()));
  }
  std::sort(found.begin(), found.end());
  return found;
}

static void findOpen(Node& node, std::vector<Node*>& open) {
  const Ref<Touch> touch = node.has<Touch>();
  if (touch && touch->usable() && Player::visible(node)) open.push_back(&node);
  for (Node* child : node.children()) findOpen(*child, open);
}

// A child that taps wherever something can be tapped comes to no harm, and may leave at any moment.
TEST(EveryGame, StandsAChildThatTriesEverything) {
  for (const std::string& name : games()) {
    SCOPED_TRACE(name);
    GamePlayer play(name, {.seed = 7});
    for (int tap = 0; tap < 60 && !play.over(); ++tap) {
      std::vector<Node*> open;
      findOpen(play.game->node(), open);
      if (!open.empty()) play.tap(*Random::pick(open));
      play.run(0.1 * Random::between(1, 20));
    }
    play.game->node().destroy();
    play.run(0.1);
    EXPECT_FALSE(play.game);
    play.run(10);  // nothing of it goes on
    EXPECT_EQ(play.problems(), "");
  }
}

}  // namespace app
