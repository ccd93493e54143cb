// Every control as the kit draws it (assets/scenes/parts.lua), used with a finger.
#include <gtest/gtest.h>

#include "engine/bundle.h"
#include "engine/controls.h"
#include "engine/player.h"
#include "engine/world.h"

using namespace eng;

struct Parts : testing::Test {
  std::string error;
  std::shared_ptr<Bundle> common = Bundle::open("build/content/builtin/common.ab", error),
                          bundle = Bundle::open("build/content/builtin/scene/parts.ab", error);
  World world;
  Player child{world};
  Node* page = nullptr;

  void SetUp() override {
    ASSERT_TRUE(common && bundle) << error << "; run tools/content.sh";
    page = &world.canvas().add(bundle->make());
    child.run(1);
  }
  template <class T> T& the(const char* name) { return page->child(name).get<T>(); }
  void drag(const char* name, Vec by) {
    const Vec from = Player::placeOf(page->child(name));
    child.drag(from, from + by);
    child.run(2);
  }
};

TEST_F(Parts, SlidersTogglesAndTabsFollowTheFinger) {
  drag("volume", {-95, 0});
  EXPECT_NEAR(the<Slider>("volume").value, 0.25, 0.01);
  child.tap("music");
  child.tap("tab2");
  child.run(0.1);
  EXPECT_FALSE(the<Toggle>("music").on);
  EXPECT_FALSE(page->child("music/on").active());
  EXPECT_TRUE(page->child("tab2/on").active());
  EXPECT_FALSE(page->child("tab1/on").active());
}

TEST_F(Parts, AListScrollsToItsLastRow) {
  EXPECT_FALSE(child.see("桃子"));
  drag("list", {0, 200});
  EXPECT_TRUE(child.see("桃子"));
  EXPECT_FALSE(child.see("小草莓"));
}

TEST_F(Parts, AnInputShowsItsHintThenOnlyWhatItTakes) {
  EXPECT_TRUE(child.see("手机号"));
  child.tap("phone");
  Input::typed("13a8");
  child.run(0.1);
  EXPECT_EQ(the<TextInput>("phone").text, "138");
  EXPECT_FALSE(child.see("手机号"));
}

TEST_F(Parts, ADialogKeepsTouchesFromThePageBelow) {
  int keys = 0, answers = 0;
  the<Button>("button2").click.add([&] { ++keys; });
  the<Button>("yesBtn").click.add([&] { ++answers; });
  page->child("quit").setActive(true);
  child.run(1);
  child.tap(page->child("button2"));
  child.tap("继续玩");
  child.run(0.1);
  EXPECT_EQ(keys, 0);
  EXPECT_EQ(answers, 1);
  EXPECT_TRUE(missing().empty()) << missing()[0];
}
