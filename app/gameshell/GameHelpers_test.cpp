// What games with levels, on-screen keys or many things at once are helped by.
#include <algorithm>

#include "app/gameshell/HotIndieManager.h"
#include "app/gameshell/MobileInputView.h"
#include "app/gameshell/MyUtil.h"
#include "app/gameshell/RecycleGoPool.h"
#include "app/net/ID.h"
#include "app/net/net_test.h"
#include "engine/player.h"
#include "service/Server.h"

namespace app {

// Four different numbers must come out: the 5 that was given and three drawn beside it. They are
// sorted first because unique drops only neighbours and binary_search needs order; 50 rounds give
// a wrong draw the chance to show.
TEST(MyUtil, DrawsNumbersBesideOne) {
  for (int i = 0; i < 50; ++i) {
    std::vector<int> numbers = MyUtil::GetRandomNum(5, 3, 0, 10);
    std::sort(numbers.begin(), numbers.end());
    EXPECT_EQ(std::unique(numbers.begin(), numbers.end()) - numbers.begin(), 4);
    EXPECT_TRUE(std::binary_search(numbers.begin(), numbers.end(), 5));
    EXPECT_NE(MyUtil::GetRandom(0, 2, 1), 1);
  }
}
TEST(MyUtil, DrawsAnswersNearTheRightOne) {
  // For each right answer there are four choices, itself among them, none below 1 and no two more
  // than 9 apart.
  for (int right = 1; right <= 30; ++right) {
    std::vector<int> answers = MyUtil::GetRandomAnswer(right, 3, 4);
    std::sort(answers.begin(), answers.end());
    EXPECT_EQ(std::unique(answers.begin(), answers.end()) - answers.begin(), 4);
    EXPECT_TRUE(std::binary_search(answers.begin(), answers.end(), right));
    EXPECT_GE(answers.front(), 1);
    EXPECT_LE(answers.back() - answers.front(), 9);
  }
  // With the last argument set, no choice is above the right one.
  const std::vector<int> small = MyUtil::GetRandomAnswer(9, 1, 4, true);
  EXPECT_EQ(*std::max_element(small.begin(), small.end()), 9);
}
TEST(MyUtil, WritesNumbersAndTimes) {
  // 0 is written with the sign used for Sunday, not as a zero.
  const std::pair<int, const char*> numbers[] = {{0, "日"},    {7, "七"},    {10, "十"},
                                                 {19, "十九"}, {20, "二十"}, {31, "三十一"}};
  for (const auto& [number, text] : numbers) EXPECT_EQ(MyUtil::GetChineseNum(number), text);
  EXPECT_EQ(MyUtil::GetNumFromChinese("九"), 9);
  // Parts of a second are cut off, not rounded, or 59.9 would read 01:00. Below, 3725 is 3600 + 2
  // * 60 + 5.
  EXPECT_EQ(MyUtil::GetTimeDes(59.9), "00:59");
  EXPECT_EQ(MyUtil::GetTimeDes(3725), "1:02:05");
}

TEST(MobileInputView, ReadsAFingerLikeAKey) {
  World world;
  Player player(world);
  Node& keys = world.canvas().add("keys");
  for (const char* name : {"Up", "Down", "Left", "Right", "Attack"}) {
    Node& key = keys.add(name);
    key.size = {100, 100};
    key.solid = true;
    // Left stands alone at -200 while the other four share 200, so the finger below touches no
    // other key.
    key.position = {name == std::string("Left") ? -200.f : 200.f, 0};
    key.add<Touch>();
  }
  MobileInputView& view = keys.add<MobileInputView>();
  int downs = 0;
  struct Counter : Component {
    std::function<void()> each;
    void update() override { each(); }
  };
  // GetKeyDown is asked in every frame, and a finger held for half a second must still count as
  // one press.
  keys.add<Counter>().each = [&] { downs += view.GetKeyDown(InputKeyCode::Left); };
  Input::finger(0, true, {-200, 0});
  player.run(0.5);
  EXPECT_EQ(downs, 1);
  EXPECT_TRUE(view.GetKey(InputKeyCode::Left));
  EXPECT_FALSE(view.GetKey(InputKeyCode::Right));
  Input::finger(0, false, {-200, 0});
  player.run(0.1);
  EXPECT_FALSE(view.GetKey(InputKeyCode::Left));
}

TEST(RecycleGoPool, UsesThingsAgain) {
  World world;
  Node& game = world.canvas().add("game");
  RecycleGoPool& pool = game.add("pool").add<RecycleGoPool>();
  RecycleGo& bubble = game.add("bubble").add<RecycleGo>();
  bubble.goName = "Bubble";
  pool.prefabList = {bubble};
  const Ref<Node> one = pool.GetGo("Bubble", game), other = pool.GetGo("Bubble", game);
  EXPECT_EQ(one->name() + other->name(), "Bubble_1Bubble_2");
  pool.RecycleGos("Bubble");
  EXPECT_FALSE(one->active());
  EXPECT_EQ(pool.GetGo("Bubble", game), one);  // the last taken back
  EXPECT_EQ(pool.GetShowGos("Bubble"), std::vector{one});
  // This node already lies in the pool. Were it put in twice, two later calls could get the same
  // one.
  pool.Recycle(other);  // again: it is logged, and nothing changes
  EXPECT_EQ(pool.GetGo("Bubble", game), other);
  EXPECT_FALSE(pool.GetGo("Star", game));
}

struct HotIndieTest : NetTest {};
TEST_F(HotIndieTest, KeepsHowFarAChildHasCome) {
  service::Server server({.data = folder});
  ID::usrId = "child";
  // Requests go to a server in this process that keeps its data in folder, so a record goes the
  // whole way there and back.
  answer = [&](const Sent& one) { return Answer{200, server.answer(one.path, toJson(one.body))}; };
  const auto load = [this] {
    IndieGameRecordInfo record;
    // 0 marks a callback that was not called, as a fresh record starts at 1. finish has to run
    // before the return, because the callback writes to this local.
    record.unlockLevel = 0;
    HotIndieManager::GetGameRecordInfo(605, 2, [&](IndieGameRecordInfo loaded) { record = loaded; });
    finish();
    return record;
  };
  IndieGameRecordInfo record = load();
  EXPECT_EQ(record.unlockLevel, 1);
  EXPECT_EQ(record.GetLevelStar(3), -1);
  EXPECT_TRUE(record.SetLevelStar(3, 2));
  // Fewer stars do not replace more, so the 2 is still there after loading.
  EXPECT_FALSE(record.SetLevelStar(3, 1));
  record.unlockLevel = 4;
  HotIndieManager::UpdateGameRecordInfo(605, 2, record);
  finish();
  EXPECT_EQ(sent.back().body["code"].text(), "QB1009903022");
  record = load();
  EXPECT_EQ(record.unlockLevel, 4);
  EXPECT_EQ(record.GetLevelStar(3), 2);

  const auto service = answer;
  for (const Answer& refusal : {Answer{500, ""}, Answer{400, ""}, Answer{200, R"({"code":1})"}}) {
    answer = [=](const Sent&) { return refusal; };
    EXPECT_EQ(load().unlockLevel, 0) << "no record is better than a fresh one, which would replace the child's";
  }
  record.unlockLevel = 5;
  HotIndieManager::UpdateGameRecordInfo(605, 2, record);
  finish();
  // Reading works and the rest fails: the server still holds 4, so the 5 can only come from the
  // update that waits here.
  answer = [&](const Sent& one) { return one.path.ends_with("get") ? service(one) : Answer{500, ""}; };
  EXPECT_EQ(load().unlockLevel, 5) << "what still waits to be sent was left out";
  ID::usrId.clear();
}

}  // namespace app
