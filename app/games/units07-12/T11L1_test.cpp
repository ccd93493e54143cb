#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes inCabinet(const Child& child) {
  const Child::Nodes scenes = Child::shown(child.node("shelves"));
  return scenes.empty() ? scenes : Child::shown(*scenes.front());
}

static bool isOpen(const Child& child, const std::string& place) {
  return child.node("doors").child(place).scale.x < 0.1f;
}

PLAYER(T11L1) {
  auto& stood = child.memory<std::map<std::string, std::string>>();  // by place
  child.waitUntil([&] {
    for (const Ref<Node>& article : inCabinet(child))
      if (isOpen(child, article->name())) stood[article->name()] = child.picture(*article);
    return !child.open().empty();
  });
  child.pick([&](Node& card) {
    const Child::Nodes there = inCabinet(child);
    const auto isGap = [&](const auto& place) {
      return isOpen(child, place.first) &&
             std::ranges::none_of(there, [&](const Ref<Node>& it) { return it->name() == place.first; });
    };
    const auto gap = std::ranges::find_if(stood, isGap);
    return gap != stood.end() && child.picture(card.child("article")) == gap->second;
  });
}

TEST(T11L1, PutsTheMissingArticleBack) {
  GamePlayer play("T11L1");
  Child child(play);
  child.answer(true);
  play.run(0.9);
  EXPECT_EQ(inCabinet(child).size(), 2);
  play.run(0.4);
  EXPECT_EQ(inCabinet(child).size(), 3);
  EXPECT_TRUE(child.node("copies").children().empty());
}

TEST(T11L1, RestsWhileTheSceneForbidsItsCards) {
  GamePlayer play("T11L1");
  Child child(play);
  Node& last = *child.choices().back();
  child.moveFocusTo(last);
  play.game->node().call("ForbidBtn");
  EXPECT_TRUE(child.open().empty());
  play.run(1);
  play.game->node().call("ResetBtn");
  EXPECT_EQ(Input::focus, Ref<Node>(last));
}

}  // namespace app
