#include <algorithm>
#include <cmath>

#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

static int turnOf(const Node& place) {  // quarters
  return int(std::lround(place.find("banner")->rotation.z / 90)) & 3;
}
// Reads the row and looks for the picture that belongs into the gap, or for another.
static Node& answer(GamePlayer& play, bool isRight) {
  const std::vector<Node*>& places = play.game->node("panel").children();
  const std::string& image = play.game->node("btns").children()[0]->child("banner").get<Picture>().image;
  int gap = 0, step = 0;
  for (int i = 0; i < 4; ++i) {
    if (places[size_t(i)]->child("banner").get<Picture>().image != image) gap = i;
    else if (i % 2 == 1) step = turnOf(*places[size_t(i)]) * i & 3;  // 1 or 3
  }
  for (Node* button : play.game->node("btns").children())
    if ((turnOf(*button) == (gap * step & 3)) == isRight) return *button;
  throw std::runtime_error("no such picture");
}
static std::string layer(GamePlayer& play) { return play.game->node("levelLabel/Text").get<Text>().text; }
static void playLayer(GamePlayer& play, bool isRight) {
  play.run(2.2);
  play.tap(answer(play, isRight));
  play.tap(answer(play, !isRight));  // too late
  play.run(2.1);
}
static void skipTheGuide(GamePlayer& play) {
  play.run(6.3);
  play.tap("跳过");
  play.run(4.2);
}

TEST(T41L1, IsPlayedThroughTenLayers) {
  for (uint64_t seed = 1; seed <= 10; ++seed) {
    GamePlayer play("T41L1", {.seed = seed});
    skipTheGuide(play);
    play.tap(answer(play, true)), play.run(2.1);
    playLayer(play, false);
    EXPECT_EQ(layer(play), "02 / 10");
    for (int i = 2; i <= 10; ++i) playLayer(play, true);
    ASSERT_TRUE(play.until(2, [&] { return play.over(); })) << play.screen();
    EXPECT_EQ(layer(play), "10 / 10");
    EXPECT_EQ(play.scores[0].score, 100);
    EXPECT_EQ(play.scores[0].errorCount, 1);
  }
}

TEST(T41L1, OffersToStopAfterAMissFromTheFourthLayerOn) {
  for (const bool goesOn : {true, false}) {
    GamePlayer play("T41L1");
    skipTheGuide(play);
    play.tap(answer(play, true)), play.run(2.1);
    playLayer(play, true), playLayer(play, true);
    playLayer(play, false);
    ASSERT_TRUE(play.until(1, [&] { return bool(play.see("继续玩")); })) << play.screen();
    EXPECT_TRUE(play.game->GetPause());
    play.tap(goesOn ? "继续玩" : "交成绩");
    play.run(1);
    EXPECT_FALSE(play.game->GetPause());
    EXPECT_EQ(play.over(), !goesOn);
    EXPECT_EQ(play.game->score, 30);
    if (!goesOn) continue;
    playLayer(play, true);
    EXPECT_EQ(layer(play), "05 / 10");
  }
}

TEST(T41L1, GuidesAChildOnTheFirstLayer) {
  GamePlayer play("T41L1");
  play.run(7);
  EXPECT_TRUE(play.see("仔细观察图形的旋转规律，找出符合规律的图片"));
  play.run(4);
  EXPECT_TRUE(play.see("点击正确的图片"));
  play.press(Key::Enter);  // the remote stands on the right one
  play.run(1);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_FALSE(play.see("跳过"));
}

TEST(T41L1, IsLedToAnotherLayer) {
  GamePlayer play("T41L1");
  skipTheGuide(play);
  for (const int wanted : {7, 15, 0}) {
    play.game->OnGameLayerChange(wanted);
    play.run(0.1);
    EXPECT_EQ(play.game->GetLevel(), std::clamp(wanted, 1, 10));
  }
  playLayer(play, true);
  EXPECT_EQ(layer(play), "02 / 10");
}

TEST(T41L1, IsOneLayerInABattle) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T41L1", {.pkIndex = 6});
    play.run(4);
    playLayer(play, isRight);
    EXPECT_EQ(layer(play), "06 / 10");
    play.run(5);
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app
