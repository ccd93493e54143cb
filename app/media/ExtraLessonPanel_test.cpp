/*
 * Plays a child's visit to the extra lessons in the viewer, with made-up columns in place of the
 * server's. The fixture opens the list page and waits for its tiles; the tests then tap, drag and
 * press keys, and check what shows, which page is on and what was sent. Some checks wait for a
 * result and others look at the present frame, so time is run on by hand where something has to
 * move or settle first.
 */
#include "app/content/EntranceManager.h"
#include "app/media/ExtraItems.h"
#include "app/media/Introductions.h"
#include "app/media/viewer_test.h"
#include "app/ui/ScriptedFilm_test.h"
#include "engine/scene.h"

namespace app {
namespace {

using enum UIPanelType;

// Fifteen series, s0 to s14: enough to make the grid scroll, and fourteen steps from the first
// card to the last. The first alone has a long title, marks and a tag; the others lack those
// fields, so the pages also meet packages without them.
std::string manySeries() {
  std::string list =
      R"([{"name": "一二三四五六七八九十一二", "type": "contentpkg", "objectCode": "s0", "extra": {"content_tag": "1"},
    "text": {"edu_pkg_reason": "8", "edu_pkg_move": "10", "edu_pkg_habit": "7.5"}, "tags": [{"tagName": "数数"}]})";
  for (int i = 1; i < 15; ++i)
    list += R"(,{"type": "contentpkg", "name": "系列)" + std::to_string(i) + R"(", "objectCode": "s)" +
            std::to_string(i) + "\"}";
  return list + "]";
}

// Three classes of 45 minutes, listed out of order: 09:30 to 10:15, 09:10 to 09:55 and 10:10 to
// 10:55. At ten o'clock the first is on, the second is over and the third is still to come. The
// name also ends the object code, which gives CP_live_1 to CP_live_3.
std::string classes() {
  const auto one = [](const std::string& name, const std::string& time) {
    return R"({"type": "content", "name": ")" + name + R"(", "objectCode": "CP_live_)" + name +
           R"(", "extra": {"live_time": ")" + time + R"(", "live_duration": "45", "ability": "观察力;逻辑力"}})";
  };
  return "[" + one("1", "2030-05-04 09:30:00") + "," + one("2", "2030-05-04 09:10:00") + "," +
         one("3", "2030-05-04 10:10:00") + "]";
}

class ExtraLessons : public ViewerTest {
 protected:
  ExtraLessons() : ViewerTest({{"QB_Extra_Cartoon", manySeries()}, {"QB_Extra_Live", classes()}}) {}
  // Waits for a tile, not just the panel, so the tests begin with the first column loaded.
  void SetUp() override {
    ViewerTest::SetUp();
    ASSERT_TRUE(robot.line("panel ExtraLesson") && Sees("系列1"));
  }
  ScriptedFilms films;
};

TEST_F(ExtraLessons, ATabKeepsItsPlaceAndIsAskedForOnce) {
  const Ref<Node> longTitle = child().see("一二三四五六七八九十一二");
  // Gives the marquee time to move. The long title then stands left of its place, while one that
  // fits its mask stays at 0.
  child().run(1);
  EXPECT_LT(longTitle->position.x, 0);
  EXPECT_EQ(child().see("系列1")->position.x, 0);
  EXPECT_TRUE(child().see("热门") && !child().see("精选"));

  // Scrolls far enough down that series 12 shows. Seeing it again after a visit to the other tab
  // proves that the place was kept.
  Press({Key::Down, Key::Down, Key::Down, Key::Down});
  ASSERT_TRUE(Sees("系列12") && Taps({"直播课"}) && Sees("3"));
  EXPECT_TRUE(Sound::playing("VoiceExtraVedio"));
  // Counted once both columns have been loaded; the return to the first must not add a request.
  const size_t asked = Sent("gsg/page/details").size();
  ASSERT_TRUE(Taps({"动画"}) && Sees("系列12"));
  EXPECT_EQ(Sent("gsg/page/details").size(), asked);
}

TEST_F(ExtraLessons, SeriesAreLeafedThroughByFingerAndRemote) {
  // The order goes out from the first card, the next one before the previous, and wraps round the
  // ends: from 0 of 4 come 1, then 3 as the one before 0, then 2.
  EXPECT_EQ(EpisodeIntroductionPanel::GetShowIndexList(2, 5), (std::vector{2, 3, 1, 4, 0}));
  EXPECT_EQ(EpisodeIntroductionPanel::GetShowIndexList(0, 4), (std::vector{0, 1, 3, 2}));
  ASSERT_TRUE(Taps({"系列1"}) && IsOn(EpisodeIntroduction));
  child().run(1);
  const ScrollRectEx& pages = child().see("EpisodeScroll")->get<ScrollRectEx>();
  const auto restsOn = [&](int page) {
    child().run(1);
    // Position runs from 0 to 1 over fifteen cards, so times 14 it is the page number. A second is
    // run first to let the glide end.
    return std::abs(pages.Position() * 14 - float(page)) < 1e-3f;
  };
  EXPECT_TRUE(restsOn(1));
  // Each drag starts on the page where the one before ended, beginning with 1. Slowly, 300 falls
  // back and 600 turns the page; quickly, 100 is enough in either direction. A negative way moves
  // the finger left, to a later card.
  const struct {
    float way;
    double seconds;
    int page;
  } drags[] = {{-300, 2, 1}, {-600, 3, 2}, {-100, 0.1, 3}, {100, 0.1, 2}};
  for (const auto& drag : drags) {
    child().drag({-drag.way / 2, 100}, {drag.way / 2, 100}, drag.seconds);
    EXPECT_TRUE(restsOn(drag.page)) << drag.way << " in " << drag.seconds;
  }

  // From page 2, where the last drag ended, two taps lead to the first card, where the left arrow
  // has to be dark.
  ASSERT_TRUE(Taps({"leftImg"}) && restsOn(1) && Taps({"leftImg"}) && restsOn(0));
  EXPECT_TRUE(child().see("leftImg/dark") && child().see("rightImg/bright"));
  // A whole mark below ten gets a decimal, 10 stays as it is, and 7.5 is shown unchanged.
  EXPECT_TRUE(child().see("8.0") && child().see("10") && child().see("7.5"));
  EXPECT_EQ(child().see("数数")->parent()->size.x, 86);
  Press({Key::Down, Key::Down});
  for (int page = 1; page < 15; ++page) {
    // The key moves the focus to the next card's button, and the page has to follow it.
    Press({Key::Right});
    ASSERT_TRUE(restsOn(page)) << page;
  }
  child().drag({50, 100}, {-50, 100}, 0.1);
  EXPECT_TRUE(restsOn(14) && child().see("rightImg/dark")) << "a flick on the last page";
}

TEST_F(ExtraLessons, ALiveClassOffersWhatItsHourAllows) {
  // The clock is shared beyond this test, so the real time is kept here and put back at the end.
  const DateTime before = DateTime::Now();
  DateTime::SetNow(DateTime::Of(2030, 5, 4, 10));
  // 4 May 2030 is a Saturday. The two abilities come from one text split at the semicolon, so a
  // third label must stay hidden.
  ASSERT_TRUE(Taps({"直播课", "1"}) && Sees("直播时间：周六09:30——进行中") && Sees("逻辑力"));
  EXPECT_FALSE(child().see("ability3"));
  ASSERT_TRUE(Taps({"rightImg"}) && Sees("直播课第2课") && Sees("思维拓展直播课02") && Sees("replayBtn"));
  // The third class begins ten minutes after the set time, so it offers the button that only
  // explains the wait.
  ASSERT_TRUE(Taps({"rightImg", "disableBtn"}) && Sees("您好,直播课还没有开始,请耐心等待！") && Taps({"btn_confirm"}));
  ASSERT_TRUE(Taps({"leftImg", "leftImg", "enterBtn"}) && Comes([&] { return films.IsPlaying(); }));

  // Entering the first class marked it as studied. After a restart, and after another class is
  // marked too, that mark must still be there, and it must belong to this user alone.
  Restart();
  QB::Page->StudyLiveComplete(ID::usrId, "another");
  ASSERT_TRUE(robot.line("panel ExtraLesson") && Taps({"直播课", "1"}));
  EXPECT_TRUE(Sees("来过这节课啦") && Sees("replayBtn"));
  EXPECT_FALSE(QB::Page->GetLiveStatus("somebody else", "CP_live_1"));
  DateTime::SetNow(before);
}

TEST_F(ExtraLessons, MyLessonsAreThoseThatWereBought) {
  ASSERT_TRUE(Taps({"myLessonBtn"}) && Sees("您还没有任何课程哦！"));
  Press({Key::Escape});
  // The live class is bought last, yet its row is expected first: the order of purchase doesn't
  // decide the order of rows.
  for (const char* series : {"s3", "s4"}) Buy(series, "contentpkg", "cartoon");
  Buy("CP_live_2", "content", "live");
  ASSERT_TRUE(Taps({"myLessonBtn"}) && IsOn(ExtraLessonMy));
  Node& page = UIManager::Instance()->Current()->node();
  const ScrollViewLoop& list = page.child("Scroll").get<ScrollViewLoop>();
  ASSERT_TRUE(Comes([&] { return list.count() == 3; }));
  std::string heads;
  for (int row = 0; row < 3; ++row)
    heads += list.ItemAt(row)->child("head").active() ? list.ItemAt(row)->child("name").get<Text>().text + "," : ",";
  // A row with a head adds its name and a comma, one without adds just the comma. The second
  // cartoon has none, hence the two commas at the end.
  EXPECT_EQ(heads, "直播课,动画,,");
  child().run(0.3);
  child().tap(*list.ItemAt(2));
  ASSERT_TRUE(IsOn(EpisodeIntroduction));
  // Row 2 is the second package that isn't live, so the introduction opens on page 1 of those and
  // not on page 2.
  EXPECT_EQ(child().see("EpisodeScroll")->get<ScrollRectEx>().NearestPage(), 1);

  Press({Key::Escape, Key::Escape});
  ASSERT_TRUE(robot.line("member year") && Taps({"myLessonBtn"}));
  EXPECT_TRUE(Sees("您是年卡会员，全部拓展课都已经打开啦！"));
}

TEST_F(ExtraLessons, EntrancesOpenWhatTheyNameOrElseTheList) {
  // The first two name packages that exist and open their introductions; the third names an
  // unknown one, and it ends on the list like the fourth. From all four, back has to lead to the
  // map with the entrance over.
  const std::pair<std::string, UIPanelType> entrances[] = {{"Episode@Cartoon@s2@1", EpisodeIntroduction},
                                                           {"Episode@Live@CP_live_2@1", LiveIntroduction},
                                                           {"Episode@Cartoon@none@1", ExtraLesson},
                                                           {"Video@Cartoon@s2@9@1", ExtraLesson}};
  for (const auto& [entrance, panel] : entrances) {
    Restart(entrance + "@source@exit2qembo");
    ASSERT_TRUE(Comes([&, panel = panel] { return bool(UIManager::Instance()->GetPanel(panel)); })) << entrance;
    ASSERT_TRUE(Taps({panel == ExtraLesson ? "backBtn" : "btn_back"}));
    EXPECT_TRUE(Comes([] { return !QB::Entrance->IsEntrance() && UIManager::Instance()->GetPanel(MapPrimary); }))
        << entrance;
  }
}

TEST_F(ExtraLessons, TheCastingPageTellsTheAgeOnlyWhenOneIsPressed) {
  EXPECT_FALSE(child().see("castBtn"));
  Preferences::set("hostHasScreen", true);
  // The panel reads the setting in wake, so it has to be built anew before the cast button can
  // appear.
  UIManager::Instance()->RemovePanel(ExtraLesson);
  PanelMgr::Open(ExtraLesson);
  ASSERT_TRUE(Taps({"castBtn"}) && IsOn(UIPanelType::Lock));
  child().run(1);
  ASSERT_TRUE(robot.line("unlock") && Sees("primary/selected")) << robot.why();
  // Moving with the keys changes the selection but must send nothing; the request may go out only
  // after the tap below.
  Press({Key::Right, Key::Right});
  EXPECT_TRUE(child().see("senior/selected") && !child().see("primary/selected"));
  EXPECT_TRUE(Sent("update-age-group").empty());
  ASSERT_TRUE(Taps({"middle"}) && Comes([&] { return !Sent("update-age-group").empty(); }));
  EXPECT_EQ(Sent("update-age-group")[0]["ageGroup"].text(), "middle");
  EXPECT_TRUE(Taps({"startBtn"}) && IsGone(TouPing));
}

TEST_F(ExtraLessons, TilesOutsideTheGridTellTheirPlace) {
  // Builds tiles straight from a scene text, holding little more than the nodes they look up, to
  // show that they work without the grid and its panel.
  const auto made = [](const std::string& scene) -> Node& {
    return UIManager::Instance()->TopLayer().add(makeScene(jsonOf(scene)));
  };
  const std::string title = R"({"name": "mask", "w": 400, "kids": [{"name": "title", "text": {"s": " "}}]})";
  Node& live = made(R"({"w": 99, "h": 99, "run": {"LiveItem": {}}, "kids": [
      {"name": "mask", "kids": [{"name": "bg", "run": {"Picture": {}}}]}, {"name": "bootKnowledge", "kids": [)" +
                    title + R"(]},
      {"name": "bootLive", "kids": [{"name": "arrow"}, )" +
                    title + "]}]}");
  Node& topic = made(R"({"x": 300, "w": 99, "h": 99, "run": {"KnowledgeItem": {}}, "kids": [
      {"name": "boot", "kids": [{"name": "name", "text": {"s": " "}}]}]})");
  QEMBOExtraPkgItem item;
  item.name = "一二三四五六七八九";
  item.subType = "live";
  std::string told;
  live.get<LiveItem>().AttachData(
      item, [&](int index, std::string type) { told += std::to_string(index) + type; }, 4);
  topic.get<KnowledgeItem>().InitItem(
      item, [&](int index) { told += std::to_string(index); }, 7);
  for (Node* tile : {&live, &topic}) {
    child().run(0.5);
    child().tap(*tile);
  }
  // The live tile reports its index and subtype, the topic its index alone, in the order of the
  // taps.
  EXPECT_EQ(told, "4live7");
  EXPECT_LT(live.child("bootLive/mask/title").position.x, 0) << "too long beside the arrow";
}

}  // namespace
}  // namespace app
