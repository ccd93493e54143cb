/*
 * Plays the home map with a simulated player and checks what a child would see and which panel
 * lies on top. Tests begin with OpenMap; After taps one thing, names the panel that it opened and
 * goes back, so that taps can follow each other. The waits between the steps matter, as they have
 * to outlast slides, delays and locks. OperatorsTest runs the same map on a content folder of its
 * own, with switches, a gift and prepared replies.
 */
#include "app/home/MapPrimaryPanel.h"

#include <SDL_image.h>

#include "app/content/course_test.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/data/DataMgr.h"
#include "app/data/SettingManager.h"
#include "app/home/CacheMgr.h"
#include "app/home/MapUI.h"
#include "app/home/MapViewTipsMgr.h"
#include "app/net/PathUtility.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/files.h"
#include "engine/screen.h"
#include "engine/ui.h"

namespace app {

class MapTest : public CourseTest {
 protected:
  using CourseTest::CourseTest;
  void OpenMap(QEMBOAgeGroup age = QEMBOAgeGroup::Low) {
    // UnKnow leaves the age unset, so that the day task has to ask for it.
    if (age != QEMBOAgeGroup::UnKnow) QB::Account->UpdateUserAgeGroup(ID::usrId, age, {});
    UIManager::Instance()->PushPanel(UIPanelType::MapPrimary);
    ASSERT_TRUE(player->until(5, [&] { return bool(player->see("personCenterBtn")); }));
    // This outlasts the half second after which Visit turns to the guide and the pop-ups.
    player->run(1);
  }
  std::string After(const std::string& tapped) {  // the panel that it opens; the map is there again afterwards
    EXPECT_TRUE(player->tap(tapped)) << player->screen();
    player->run(1);
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    const std::string opened(top->type().name);
    // A tap that opened nothing leaves the map on top, and that must not be popped. The wait
    // afterwards lets the delayed part of the new visit pass.
    if (opened != "MapPrimaryPanel") UIManager::Instance()->PopPanel(true);
    player->run(1);
    return opened;
  }
  bool Sees(const std::string& what) { return bool(player->see(what)); }
};

TEST_F(MapTest, PagesTurnByButtonFingerAndRemoteAndAreRemembered) {
  OpenMap();
  EXPECT_TRUE(Sees("BtnLevel6") && !Sees("BtnLevel7") && !Sees("preBtn")) << player->screen();
  // The second of two quick taps comes while the page still slides and is dropped, so unit 12
  // shows and not unit 18.
  player->hand = Player::Twice;
  player->tap("nextBtn");
  player->hand = Player::Sure;
  player->run(1);
  EXPECT_TRUE(Sees("BtnLevel12") && !Sees("BtnLevel6"));
  player->drag(*player->see("BtnLevel12"), *player->see("BtnLevel7"));
  player->run(1);  // over an island
  EXPECT_TRUE(Sees("BtnLevel13")) << player->screen();
  EXPECT_EQ(DataMgr::Instance()->stageTypeCurrent, StageTypeEnum::Medium);
  // Sixty over a width of at least 1280 is less than 0.05 of a page, short of the 0.12 that turns
  // it.
  player->drag({0, -300}, {60, -300});
  player->run(1);  // too short
  EXPECT_TRUE(Sees("BtnLevel13"));
  // From unit 13 five steps reach unit 18, one more the arrow, and the next turns the page; twelve
  // leave some room. Waiting 0.6 seconds outlasts the slide of 0.45, during which the arrow does
  // nothing.
  for (int i = 0; i < 12 && !Sees("BtnLevel19"); ++i) {
    player->press(Key::Right);
    player->run(0.6);
  }
  EXPECT_EQ(Input::focus->name(), "BtnLevel19");

  Restart();
  OpenMap();
  EXPECT_TRUE(Sees("BtnLevel19")) << player->screen();
  // A page beyond the last is cut to 7, whose units end with 42.
  QB::Setting->SetInt(SettingKey::key_LastMapIndex, 99);
  UIManager::Instance()->PushPanel(UIPanelType::MapPrimary);
  player->run(1);
  EXPECT_TRUE(Sees("BtnLevel42") && !Sees("nextBtn"));
}

TEST_F(MapTest, AMemberDoesTheTaskOfTheDayFirst) {
  BecomeMember();
  SetGrade(12);  // two levels of unit 3
  OpenMap();
  EXPECT_TRUE(Sees("flag"));
  // Unit 2 lies before the task's unit 3 and opens at once; units 3 and 5 wait for the task.
  EXPECT_EQ(After("BtnLevel2"), "ReviewPanel");
  EXPECT_EQ(After("BtnLevel3"), "DayTaskPopPanel");
  EXPECT_EQ(After("BtnLevel5"), "DayTaskPopPanel");
  player->tap("BtnLevel5");
  const Anim& mascot = MapViewTipsMgr::Instance()->mascot->anim();
  EXPECT_TRUE(player->until(1, [&] { return mascot.current().starts_with("shuohua"); }))
      << "its words are the friend's";
  EXPECT_TRUE(player->until(9, [&] { return mascot.current() == "daiji1"; }));
  UIManager::Instance()->PopPanel(true);
  player->run(1);
  EXPECT_EQ(After("DayTaskBtn"), "DayTaskPanel");
  PanelMgr::OpenUnitFromHome(3);
  player->run(1);  // the home page says it in other words
  EXPECT_TRUE(Sees("今日任务未完成，快去做任务吧！")) << player->screen();
  EXPECT_EQ(After("确定"), "DayTaskPanel");
  // With today's task marked as done, the same unit 5 opens for review and the button says that
  // the day is finished.
  QB::Stage->UpdateUnLockToday(ID::usrId, 3);
  EXPECT_EQ(After("BtnLevel5"), "ReviewPanel");
  EXPECT_EQ(After("DayTaskBtn"), "HWDayTaskFinishPanel");
}
TEST_F(MapTest, ShowsAGuestWhatIsFreeAndWhereItsRoadBegins) {
  // Full scores in unit 2 are there to show that a guest still sees stars on unit 1 alone.
  for (int level = 1; level <= 5; ++level) QB::Stage->UpdateFreeStageScore(ID::usrId, Score(2, level, 100), {});
  OpenMap(QEMBOAgeGroup::Mid);
  const auto shows = [&](int unit, const char* what) {
    return Sees("BtnLevel" + std::to_string(unit) + "/btnImage/" + what);
  };
  EXPECT_TRUE(shows(1, "freeTag") && shows(1, "flag") && shows(1, "Stars")) << player->screen();
  EXPECT_FALSE(shows(2, "freeTag") || shows(2, "flag") || shows(2, "Stars"));
  EXPECT_EQ(After("BtnLevel2"), "ReviewPanel");
  BecomeMember();
  // Ten levels are two whole units of five, so the flag belongs on unit 3. The tap that follows
  // serves to leave the map and come back, which redraws it.
  SetGrade(10);
  After("BtnLevel1");
  EXPECT_TRUE(shows(3, "flag") && shows(2, "Stars") && !shows(1, "freeTag"));
  // Thirty levels put the task in unit 7 on page 2, yet coming back keeps page 1.
  SetGrade(30);
  After("BtnLevel1");
  EXPECT_TRUE(Sees("BtnLevel1")) << "the child turns the pages itself";
}

TEST_F(MapTest, TheFiguresOfALongRoadStandSideBySide) {
  OpenMap();
  MapUI& ui = *MapUI::Instance();
  ui.starNum->text = "126 颗";
  ui.dayNum->text = "999 天";
  ui.brainScore->text = "9999";
  player->run(0.1);
  // A side of -1 gives the left edge, 1 the right one and 0 the middle. Each figure may begin no
  // earlier than the one before it ends.
  const auto edge = [](const Node& node, float side) { return Player::placeOf(node).x + side * node.size.x / 2; };
  float end = edge(*player->see("personCenterBtn"), 0);
  for (const char* figure : {"starNum", "dayNum", "brainScore"}) {
    const Node& fact = *player->see(figure)->parent();
    EXPECT_GE(edge(fact, -1), end) << figure;
    end = edge(fact, 1);
  }
  EXPECT_LE(end, edge(*player->see("child"), 1) - 10);
}

TEST_F(MapTest, TheIslandOfTodaysTaskLeadsToTheTaskAlsoWhenItIsFreeForAll) {
  BecomeMember();
  OpenMap();
  // The task lies in unit 1 itself, so this unit is not an earlier one that a member may choose
  // freely.
  EXPECT_EQ(After("BtnLevel1"), "DayTaskPopPanel");
}
TEST_F(MapTest, ANewAgeStepWantsStars) {
  BecomeMember();
  SetGrade(30);
  const auto ask = [](int stars) {
    DataMgr::Instance()->UnitUnlockStarsList = {{{}, 0, "7", "", std::to_string(stars), ""}};
  };
  ask(10);
  OpenMap();
  EXPECT_EQ(After("DayTaskBtn"), "StarsTipsPanel");
  for (int level = 1; level <= 5; ++level) QB::Stage->UpdateStageScore(ID::usrId, Score(1, level, 95), {});
  player->run(0.3);
  const int stars = QB::Stage->GetAllStars();
  ASSERT_GT(stars, 0);
  // Both sides of the limit: one star short still brings the tips, and exactly as many as asked
  // for lets the child go on.
  ask(stars + 1);
  EXPECT_EQ(After("DayTaskBtn"), "StarsTipsPanel");
  ask(stars);
  EXPECT_EQ(After("DayTaskBtn"), "DayTaskPanel") << "one star more is asked for";
  ask(10);
  SetGrade(35);
  EXPECT_EQ(After("DayTaskBtn"), "DayTaskPanel");
  // 42 units of five levels make 210, the end of the road.
  SetGrade(210);
  player->tap("DayTaskBtn");
  player->run(1);
  EXPECT_TRUE(Sees("你已完成所有任务了，请前往单元复习！")) << player->screen();
}

TEST_F(MapTest, AChildThatIsNewSaysItsAgeByTouchOrOkAlone) {
  OpenMap(QEMBOAgeGroup::UnKnow);
  player->tap("DayTaskBtn");
  player->run(1);
  ASSERT_TRUE(Sees("你几岁啦？")) << player->screen();
  // The focus starts on the youngest group, so two steps to the right lead to the oldest.
  player->press(Key::Right);
  player->press(Key::Right);
  player->run(0.5);
  EXPECT_TRUE(Sees("你几岁啦？"));  // moving there chooses nothing
  player->press(Key::Enter);
  player->run(1);
  EXPECT_FALSE(Sees("你几岁啦？"));
  EXPECT_EQ(QB::Account->GetUserInfo().ageGroup(), QEMBOAgeGroup::High);
  EXPECT_EQ(UIManager::Instance()->Current()->type().name, "DayTaskPanel");
}

TEST_F(MapTest, HalfAnHourIsRewardedOnceADay) {
  OpenMap();
  const int before = QB::Account->GetUserInfo().integeNum;
  // Closing the pop-up brings the map back, and each return is a visit that looks at the time
  // spent.
  const auto visit = [&] {
    PanelMgr::OpenPopUp("你好");
    player->run(0.5);
    UIManager::Instance()->PopPanel(true);
    player->run(0.5);
  };
  visit();
  EXPECT_EQ(QB::Account->GetUserInfo().integeNum, before);
  // Ten seconds more than half an hour. The three visits after it must bring one point, not three.
  player->run(1810);
  for (int i = 0; i < 3; ++i) visit();
  EXPECT_EQ(QB::Account->GetUserInfo().integeNum, before + 1);
}

// What the operators of the service may switch on, hang up and give away.
class OperatorsTest : public MapTest {
 protected:
  OperatorsTest() : MapTest(Settings()) {}
  void TearDown() override {
    // The grey and the script hook are static and would reach into the next test. The folder goes
    // last, after the base has ended what used it.
    Screen::grey(false);
    QEMBOCS2LuaBridge::openPanel = none;
    MapTest::TearDown();
    Files::remove(own);
  }
  static service::Settings Settings() {
    namespace fs = std::filesystem;
    const fs::path content = fs::absolute("build/content");
    Files::remove(own);
    fs::create_directories(own + "/ab");
    // The columns are copied because some are written anew below; links will do for the folders
    // that stay as they are.
    fs::copy("assets/columns", own + "/columns");
    for (const char* same : {"builtin", "common", "img"})
      fs::create_directory_symlink(content / same, own + "/" + same);
    // The bundle of page 7 serves as the pendant, which is why the test looks for unit 42 inside
    // it.
    fs::copy(content / "builtin/UIPanel/MapPage7.ab", own + "/ab/mapGuaJian.ab");
    Files::write(
        own + "/columns/QB_Switch_Column.json",
        R"([{"text":"show_appgray","extra":{"show":"1"}},{"text":"map_xiaoxing_enterExp","extra":{"show":"1"}}])");
    Files::write(own + "/columns/replies.json", R"({
        "isg/token": {"code": 0, "data": "local"},
        "gsg/app/check-apk-upgrade": {"code": 0, "data": {"updateStrategy": "none"}},
        "gsg/app/startup": {"code": 0, "text": "success", "data": {"startupUrl": "prop/QB_prop_head16.webp"}},
        "ssg/gift/get-type-exchange-gift-list": {"code": 0, "data": [
          {"expireTime": "2026-05-12 11:05:09", "gift": {"name": "红包", "categoryCode": "cash"}}]}})");
    service::offerTheCourse(own);
    service::Settings settings;
    settings.content = own;
    settings.columns = own + "/columns";
    return settings;
  }
  static inline const std::string own = Files::temporaryPath("offers");
  static inline const auto none = QEMBOCS2LuaBridge::openPanel;
  static inline std::string script;
};

TEST_F(OperatorsTest, ShowTheirPendantPictureAndTestAndGreyTheScreen) {
  OpenMap();
  EXPECT_FALSE(Sees("RingFrameItem"));  // a new child finds its own games first
  Restart();
  Restart();
  OpenMap();
  ASSERT_TRUE(player->until(5, [&] { return Files::exists(PathUtility::localBackgroudImgPath()); }));
  const Ref<Node> pendant = player->see("RingFrameItem");
  ASSERT_TRUE(pendant) << player->screen();
  EXPECT_TRUE(player->until(5, [&] { return bool(pendant->find("BtnLevel42")); }));  // what they hung there
  Node& map = MapPrimaryPanel::Instance->node();
  map.child("orderBtn").setActive(true);
  map.child("orderBtn").setIndex(0);  // among the four that show
  player->run(2);
  const Ref<Node> clock = player->see("CuntdownText");
  // The hours and the tens of minutes are enough to compare, as the rest runs on while the test
  // waits.
  EXPECT_EQ(clock ? clock->get<Text>().text.substr(0, 4) : "no clock", "47:0");

  Screen::save(*world, own + "/map.png");
  SDL_Surface* picture = IMG_Load((own + "/map.png").c_str());
  ASSERT_TRUE(picture);
  int colours = 0;
  for (int y = 0; y < picture->h; ++y)
    for (int x = 0; x < picture->w; ++x) {
      const uint8_t* p = static_cast<uint8_t*>(picture->pixels) + y * picture->pitch + x * 3;
      // Grey means nearly equal channels: 100, 102 and 103 lie 3 apart and pass, while a spread of
      // 4 counts as a colour.
      colours += std::max({p[0], p[1], p[2]}) - std::min({p[0], p[1], p[2]}) > 3;
    }
  SDL_FreeSurface(picture);
  EXPECT_EQ(colours, 0);

  // Answering true says that the script page has opened, so the chain ends there and the map stays
  // on top.
  QEMBOCS2LuaBridge::openPanel = [](const std::string& panel, const std::string&) {
    script = panel;
    return true;
  };
  EXPECT_EQ(After("DayTaskBtn"), "MapPrimaryPanel");
  EXPECT_EQ(script, "QBExpMain");
  QEMBOCS2LuaBridge::openPanel = none;  // no scripts: the child plays on
  // The last tap opened no panel, so no visit has lifted the lock of the button; this lets its
  // three seconds run out.
  player->run(3);
  EXPECT_EQ(After("DayTaskBtn"), "DayTaskPanel");
  EXPECT_EQ(After("RingFrameItem"), "WebPanel");
  player->tap("CloseBtn");
  player->run(0.5);
  EXPECT_EQ(After("DayTaskBtn"), "DayTaskPanel");
  EXPECT_FALSE(Sees("RingFrameItem"));  // the child does not want it

  UIManager::Instance()->PushPanel(UIPanelType::Loading);
  player->run(0.1);  // as at the next start
  EXPECT_TRUE(Sees("greeting")) << player->screen();
}

TEST_F(MapTest, TheMenuOpensByItselfThenShowsAllThenHides) {
  OpenMap();
  const std::vector<Node*>& buttons = MapPrimaryPanel::Instance->node("layoutMenu").children();
  for (Node* button : buttons) button->setActive(true);  // as when the operators list them all
  const auto seenAfter = [&](const char* tapped) {
    if (tapped) player->tap(tapped);
    player->run(1.5);
    return std::ranges::count_if(buttons, [](const Node* button) { return Input::shows(*button); });
  };
  // The menu starts with four buttons, and taps lead on to all, to none and to four again. Two
  // more taps fold it away once more, and waiting alone must not bring it back.
  EXPECT_EQ(seenAfter(nullptr), 4);
  EXPECT_EQ(seenAfter("closeOrOpenMenuBtn"), std::ssize(buttons));
  EXPECT_EQ(seenAfter("closeOrOpenMenuBtn"), 0);
  EXPECT_EQ(seenAfter("closeOrOpenMenuBtn"), 4);
  seenAfter("closeOrOpenMenuBtn");
  seenAfter("closeOrOpenMenuBtn");
  EXPECT_EQ(seenAfter(nullptr), 0) << "folded away, it stays so";
}

TEST_F(MapTest, WhatIsNotThereYetIsPromised) {
  OpenMap();
  PanelMgr::Open(UIPanelType::WeixinUI);
  player->run(1);
  EXPECT_TRUE(Sees("即将开放，敬请期待")) << player->screen();
}

TEST_F(MapTest, AnswersAreKeptForTheirTime) {
  CacheMgr::Instance()->Cache("column", 1, 90);
  // The same key again: the value and its time are both replaced.
  CacheMgr::Instance()->Cache("column", 2, 90);
  player->run(70);
  ASSERT_TRUE(CacheMgr::Instance()->GetData("column"));
  EXPECT_EQ(*CacheMgr::Instance()->GetData("column").get<int>(), 2);
  // 130 seconds in all: the 90 are over, and the sweep that removes the answer has had time to
  // come.
  player->run(60);
  EXPECT_FALSE(CacheMgr::Instance()->GetData("column"));
}

}  // namespace app
