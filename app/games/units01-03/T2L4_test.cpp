#include "app/gameshell/Child.h"

namespace app {

PLAYER(T2L4) {
  auto& held = child.memory<std::map<Ref<Node>, std::string>>();
  child.waitUntil([&] {
    for (const Ref<Node>& stage : child.shown(child.node("stages")))
      for (Node* who : stage->child("friends").children())
        if (who->child("fruit").active()) held[who] = child.picture(who->child("fruit"));
    return !child.open().empty();
  });
  child.pick([&](Node& card) { return child.picture(card) == held[child.see("wenhao")->parent()->parent()]; });
}

TEST(T2L4, AsksTheSameFriendAgainAfterAWrongFruit) {
  GamePlayer play("T2L4");
  Child child(play);
  child.answer(false);
  play.run(0.2);
  EXPECT_TRUE(play.see("Image_1/mascot/sad"));
  child.answer(true);
  play.run(1.2);
  EXPECT_TRUE(play.see("Image_1/fruit"));
  EXPECT_TRUE(play.see("Image_2/kuang/wenhao"));
}

TEST(T2L4, GivesNoHint) {
  GamePlayer play("T2L4");
  play.run(60);
  EXPECT_FALSE(play.heard("soundtips"));
}

}  // namespace app
