// Needs: order media
#include <set>
#include <utility>

#include "app/course/flow/ButtonRing.h"
#include "app/course/flow/FlowLayoutGroup.h"
#include "app/course/visit_test.h"
#include "app/ui/PanelMgr.h"

namespace app {
namespace {

using enum UIPanelType;
struct CoursePage : VisitTest {
  void ServeHome(const std::string& groups) { Serve({{"QB_course_home_column", R"({"groups": [)" + groups + "]}"}}); }
  testing::AssertionResult Open() { return Play("panel QBFlowCourse; see 推荐 2; wait 1"); }
  Node& Page() { return *UIManager::Instance()->Current()->node("FlowLayoutGroupRoot").children().back(); }
  std::set<Node*> Tiles() {
    std::set<Node*> tiles;
    for (Node* row : Page().child("content").children())
      for (Node* shown : row->children())
        if (shown->has<ButtonBase>()) tiles.insert(shown);
    return tiles;
  }
};

std::string tile(const std::string& name, const std::string& type, const std::string& code, const std::string& rule) {
  return R"({"showName": true, "name": ")" + name + R"(", "id": ")" + name + R"(", "type": ")" + type +
         R"(", "objectCode": ")" + code + R"(", "description": ")" + rule + "\"}";
}
std::string group(const std::string& layout, const std::vector<std::string>& tiles) {
  std::string materials;
  for (const std::string& one : tiles) materials += (materials.empty() ? "" : ",") + one;
  return R"({"templateCode": ")" + layout + R"(", "materials": [)" + materials + "]}";
}

TEST_F(CoursePage, TheRemoteReachesEveryTileOfEveryPageAndTheMenu) {
  ASSERT_TRUE(Open());
  for (int page = 0; page < 5; ++page) {
    const Ref<Node> tab = Input::focus;
    std::set<Node*> reached{tab.get()};
    for (std::vector<Node*> next{tab->get<Button>().down_.get()}; !next.empty();) {
      Node* at = next.back();
      next.pop_back();
      if (!at || !reached.insert(at).second) continue;
      const Button& links = at->get<Button>();
      next.insert(next.end(), {links.up_.get(), links.down_.get(), links.left_.get(), links.right_.get()});
    }
    reached.erase(tab.get());
    EXPECT_FALSE(reached.empty());
    EXPECT_EQ(reached, Tiles()) << "page " << page;

    int rows = 0;
    for (Ref<Node> before; std::exchange(before, Input::focus) != Input::focus; ++rows) {
      ASSERT_TRUE(Play("key down; wait 0.7"));
      EXPECT_LT(std::abs(Player::placeOf(*Input::focus).y) + Input::focus->size.y / 2, 360) << "page " << page;
    }
    const bool scrolls = Page().get<FlowLayoutGroup>().range().y > 0;
    ASSERT_TRUE(!scrolls || Play("gone 推荐"));
    for (; rows > 1; --rows) ASSERT_TRUE(Play("key up; wait 0.4"));
    ASSERT_EQ(Input::focus, tab);
    ASSERT_TRUE(Play("see 推荐; key right; wait 0.5"));
  }
  ASSERT_TRUE(Play("key ok"));
  EXPECT_TRUE(Reaches(Order));
  EXPECT_EQ(OrderSource(), "home_order_button");
}

TEST_F(CoursePage, AFingerTurnsPagesAndGetsTheMenuBack) {
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Play("key down 2; wait 1; gone 推荐"));
  player().drag({0, -100}, {0, 100});
  ASSERT_TRUE(Play("wait 1; tap 单元; see 欢乐动物园 1; gone 今日任务; wait 0.5"));
  EXPECT_EQ(Tiles().size(), 42u + 1);
  EXPECT_TRUE(Opens("欢乐动物园", Review));
  EXPECT_TRUE(Opens("水果乐园", Order));
  ASSERT_TRUE(Play("member; wait 1; gone 会员; tap 水果乐园; see 今日任务未完成 2"));
}

TEST_F(CoursePage, TilesAskWhatTheirRulesSay) {
  ServeHome(group("five_games", {tile("一次", "content", "QB1009900006", "是@1@新课"),
                                 tile("没有", "content", "QB1009900186", "否@0"),
                                 tile("登录", "contentlist", "QB_mobileUnit2_column", "否@-1"),
                                 tile("两次", "contentlist", "QB_mobileUnit2_column", "是@2")}));
  ASSERT_TRUE(Open());
  EXPECT_TRUE(Opens("一次", LoadingGame));
  EXPECT_TRUE(Opens("一次", Order));
  EXPECT_TRUE(Play("see 新课")) << "that is still true";
  EXPECT_TRUE(Opens("没有", PopWindow));
  EXPECT_TRUE(Opens("登录", Login));
  EXPECT_TRUE(Opens("两次", Review));
}

TEST_F(CoursePage, ARingOpensWhatItShows) {
  ServeHome(group("ring_and_film",
                  {tile("甲", "column", "QB_train_column", ""), tile("乙", "column", "QB_System_Lesson_column", ""),
                   tile("丙", "none", "", ""), tile("丁", "none", "", "")}));
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Play("see 甲; see 乙 5; wait 1.1"));
  EXPECT_TRUE(Opens("乙", SystemLesson));
  ASSERT_TRUE(Play("see 甲 12; wait 1.1"));
  EXPECT_TRUE(Opens("甲", HomePage));
}

TEST_F(CoursePage, ItsWindowPlaysAListOfFilmsUntilThePageIsLeft) {
  Serve({{"content_lists", R"({"QB_short_films": [{"code": "CP_friends_1"}, {"code": "CP_friends_2"}]})"},
         {"QB_course_films_column", R"({"groups": [{"templateCode": "three_films", "materials": [
            {"name": "一起数苹果", "showName": true, "type": "content", "objectCode": "CP_friends_1", "description": "否@0"},
            {"name": "晚安好习惯", "showName": true, "type": "content", "objectCode": "CP_friends_3", "description": "是@0"}
         ]}]})"}});
  films.seconds = 5;
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Play("wait 11"));
  ASSERT_EQ(films.opened.size(), 3u);
  EXPECT_NE(films.opened[0], films.opened[1]);
  EXPECT_EQ(films.opened[0], films.opened[2]);
  ASSERT_TRUE(Play("tap 系统课; wait 1"));
  EXPECT_EQ(films.open, 0);
  ASSERT_TRUE(Play("key back; wait 1"));
  EXPECT_TRUE(films.IsPlaying());
  EXPECT_TRUE(Opens("videoMask", LivePlay));
  ASSERT_TRUE(Play("tap 动画; wait 1"));
  EXPECT_EQ(films.open, 0);
  EXPECT_TRUE(Opens("一起数苹果", LivePlay));
  EXPECT_TRUE(Opens("晚安好习惯", Order));
}

TEST_F(CoursePage, ItsWindowIsFreeSoManyTimesADayOrForSoManySeconds) {
  const auto serve = [this](const std::string& rule, const std::string& extra) {
    const std::string way = tile("训练", "column", "QB_train_column", "");
    const std::string window = R"({"type": "contentlist", "objectCode": "QB_short_films", "description": ")" + rule +
                               R"(", "extra": {"materialContentListType": "smallvod")" + extra + "}}";
    ServeHome(group("ring_and_film", {way, way, way, window}));
    return Open();
  };
  ASSERT_TRUE(serve("是@1@限免", ""));
  EXPECT_TRUE(Opens("videoMask", LivePlay));
  EXPECT_TRUE(Opens("videoMask", Order));
  ASSERT_TRUE(serve("否@0", R"(, "free_time": 30)"));
  EXPECT_TRUE(Opens("videoMask", LivePlay));
}

TEST_F(CoursePage, APageThatComesWhileSomethingCoversItWaitsWithItsFilm) {
  ASSERT_TRUE(Play("panel MapPrimary; wait 1"));
  UIManager::Instance()->PushPanel(QBFlowCourse);
  ASSERT_TRUE(player().until(5, [] { return UIManager::Instance()->IsOnTop(QBFlowCourse); }));
  PanelMgr::OpenPopUp("休息一下");
  ASSERT_TRUE(Play("see 休息一下 2; wait 5"));
  EXPECT_EQ(films.open, 0);
  ASSERT_TRUE(Play("tap 确定; wait 2"));
  EXPECT_TRUE(films.IsPlaying());
}

TEST_F(CoursePage, AWindowWithoutAFilmTakesNoClick) {
  Serve({{"content_lists", R"({"QB_short_films": [{"code": "CP_gone"}]})"}});
  EXPECT_TRUE(Play("expect 已经下线; panel QBFlowCourse; see videoMask 2; wait 1; tap videoMask; wait 1; tap 单元"));
}

TEST_F(CoursePage, ARowThatFailsDoesNotHoldUpThePage) {
  const std::string way = tile("训练", "column", "QB_train_column", "");
  ServeHome(group("ring_and_film", {way}) + "," + group("four_ways", std::vector<std::string>(16, way)));
  ASSERT_TRUE(Play("panel QBFlowCourse; see 布局模板按钮数与统一平台的配置数不匹配 2; wait 1; tap confirmBtn; wait 1"));
  player().drag({0, -200}, {0, 100});
  EXPECT_GT(Page().get<FlowLayoutGroup>().offset().y, 200);
}

TEST_F(CoursePage, ALongNameMovesInOneCycleHoweverOftenThePageIsResumed) {
  ServeHome(group("five_games", {tile("一个长得放不下的名字呀", "column", "QB_train_column", "")}));
  ASSERT_TRUE(Open());
  for (int visit = 0; visit < 3; ++visit) UIManager::Instance()->Current()->OnResume();
  const Ref<Node> name = player().see("一个长得");
  float leftmost = 0, rightmost = 0, before = name->position.x;
  for (int frame = 0; frame < 15 * 60; ++frame) {
    player().frame();
    ASSERT_LT(std::abs(name->position.x - before), 0.5f);
    before = name->position.x;
    leftmost = std::min(leftmost, before);
    rightmost = std::max(rightmost, before);
  }
  EXPECT_NEAR(rightmost, (name->get<Text>().extent().x - 224) / 2 + 20, 0.1);
  EXPECT_NEAR(leftmost, -rightmost, 0.1);
}

TEST_F(CoursePage, WithoutItsColumnsItSaysSoAndCanBeLeft) {
  Serve({{"QB_menu_manager_column", "[]"}});
  ASSERT_TRUE(Play("panel QBFlowCourse; see 还在准备中 2; tap back"));
  EXPECT_TRUE(Reaches(MapPrimary));
}

}  // namespace
}  // namespace app
