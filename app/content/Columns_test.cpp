// Pages, tiles and texts that the server lays out.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/baselib/site_test.h"
#include "app/content/FlowManager.h"
#include "app/content/GuideManager.h"
#include "app/content/MapManager.h"
#include "app/content/PageManager.h"
#include "app/content/QBDataDecodeHelper.h"
#include "app/content/StageManager.h"
#include "app/content/UnitPlatformContent.h"
#include "app/content/WebPageColumnManager.h"
#include "app/content/WebPageColumnMap.h"
#include "app/core/DateTime.h"
#include "app/core/SoundMgr.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/SettingManager.h"
#include "app/net/net_test.h"
#include "app/res/ResourcesMgr.h"
#include "engine/player.h"
#include "engine/scene.h"

namespace app {

// Gives each manager a node of its own under the canvas. `asked` counts the requests whose path
// contains the given text, so a test that clears `sent` starts counting anew.
struct ColumnsTest : NetTest {
  template <class T> T& add() { return world.canvas().add("part").add<T>(); }
  int asked(const std::string& path) {
    return int(
        std::count_if(sent.begin(), sent.end(), [&](const Sent& one) { return one.path.find(path) != one.path.npos; }));
  }
};

TEST_F(ColumnsTest, APageIsBuiltFromTheLibraryOfTemplates) {
  add<SettingManager>();
  FlowManager& flow = add<FlowManager>();
  bool isBroken = true;
  answer = [&](const Sent& one) {
    if (one.path.find("get-template-json-url") != one.path.npos)
      return Answer{200, R"({"code":0,"data":{"version":"7","jsonUrl":")" + url + R"(/lib.json"}})"};
    if (one.path == "/lib.json")
      return Answer{
          200,
          R"({"three":{"width":300,"childGridList":[{"ringIndex":"1","width":10},{"ringIndex":"2-3","width":20}]}})"};
    // The templates are served already while the page still fails, so the first round shows that a
    // failed page is neither handed on nor remembered as an answer.
    if (isBroken) return Answer{500, ""};
    return Answer{200, R"({"code":0,"data":{"name":"课程","groups":[{"templateCode":"none"},{"templateCode":"three",
        "extra":"{\"button_style\":\"btnStar\"}","materials":[{"name":"a"},{"name":"b"},{"name":"c"},{"name":"d"}]}]}})"};
  };
  std::string shown;
  const auto ask = [&] {
    // Cleared before each round, so a callback that never comes shows as an empty text instead of
    // the result of the round before.
    shown.clear();
    flow.GetColumnData("QB_x", [&](const QEMBOColumnUIData& page) {
      shown += page.name;
      for (const QEMBOGroupUIData& group : page.groupUIDatas)
        for (const QEMBOButtonUIData& button : group.buttonUIDatas)
          shown += " " + button.name + std::to_string(int(button.layoutInfo.width)) + (button.isStarButton ? "*" : "");
    });
    finish();
  };
  ask();
  EXPECT_EQ(shown, "");  // no page, and none is remembered
  isBroken = false;
  ask();
  // The group without a known template drops out. The other has three places, 10 wide for the
  // first and 20 for the second and third; the fourth material starts again at the first place,
  // hence d10. The stars come from the group's extra, not from the materials.
  EXPECT_EQ(shown, "课程 a10* b20* c20* d10*");
  const size_t before = sent.size();
  ask();
  EXPECT_EQ(shown, "课程 a10* b20* c20* d10*");
  // The same page again is answered from memory, without a single request.
  EXPECT_EQ(sent.size(), before);
}

TEST_F(ColumnsTest, FreeUsesOfTheDay) {
  FlowManager& flow = add<FlowManager>();
  // A minute before midnight: the count belongs to the calendar day and not to the 24 hours after
  // the first use.
  DateTime::SetNow(DateTime::Of(2026, 5, 1, 23, 59));
  EXPECT_EQ(flow.GetUFOperation("G", 2, true), 2);
  // Two free uses are left at the start; the third use finds none and the count stays at zero
  // instead of going below it.
  for (const int left : {1, 0, 0}) {
    flow.SetUseUFCount("G", true);
    EXPECT_EQ(flow.GetUFOperation("G", 2, true), left);
  }
  DateTime::SetNow(DateTime::Of(2026, 5, 2));
  EXPECT_EQ(flow.GetUFOperation("G", 2, true), 2);
  // Reading the count on the new day has also cleared away the entry of the day before, so the
  // entries do not pile up.
  EXPECT_FALSE(Preferences::has("20260501_G_uf_"));
}

TEST_F(ColumnsTest, AColumnIsAskedForOnceAndEachCallerKeepsItsFilter) {
  WebPageColumnManager& columns = add<WebPageColumnManager>();
  int status = 500;
  answer = [&](const Sent&) {
    return Answer{status, R"({"code":0,"data":{"groups":[{"materials":[
        {"name":"one","text":"first","extra":"{\"show\":\"1\"}"},{"name":"two","text":"second","imageUrl":"{\"img0\":\"p.png\"}"}]}]}})"};
  };
  std::string got;
  const auto ask = [&](const char* item, const char* name) {
    columns.GetPageItemConfig("QB_x", item, {"name", name}, [&](const std::string& value) { got += value + ";"; });
  };
  ask("text", "one");
  ask("text", "two");
  finish();
  EXPECT_EQ(got, ";;");  // it failed, and everybody hears of it
  got.clear();
  sent.clear();
  status = 200;
  ask("text", "one");
  ask("img0", "two");
  ask("show", "one");
  ask("extra/show", "one");
  ask("text", "three");
  finish();
  // The column is known by now, so this answer comes within the call, without another finish().
  ask("text", "two");
  // In the order of asking: a plain field, a picture out of the imageUrl text, "show" out of the
  // extra both with and without its prefix, an empty value for the item that does not exist, and
  // the late caller.
  EXPECT_EQ(got, "first;p.png;1;1;;second;");
  // Six questions, one request: callers who come while it is under way share it, and later ones
  // get what it brought.
  EXPECT_EQ(asked("page/details"), 1);
}

TEST_F(ColumnsTest, AScreenFillsItselfFromAColumn) {
  add<WebPageColumnManager>();
  answer = [&](const Sent& one) {
    if (one.path.find("details") == one.path.npos) return Answer{404, ""};  // a picture that is gone holds up nobody
    return Answer{200, R"({"code":0,"data":{"groups":[{"materials":[
        {"name":"规则","extra":"{\"rule\":\"每天三次\",\"gift\":\"0\"}","imageUrl":"{\"img0\":\"gone.png\"}"}]}]}})"};
  };
  Node& screen = world.canvas().add("screen");
  // The names of the nodes are the keys: "rule" and "gift" are looked up in the material's extra,
  // "img0" in its imageUrl.
  Text& rule = screen.add("texts").add("rule").add<Text>();
  Node& gift = screen.add("switches").add("gift");
  screen.add("images").add("img0").add<Picture>();
  WebPageColumnMap& map = screen.add<WebPageColumnMap>();
  map.texts = screen.child("texts");
  map.switches = screen.child("switches");
  map.images = screen.child("images");
  // Picks the material by its place in the list instead of its name; "0" is the first.
  map.filterKey = "index";
  map.filterValue = "0";
  bool isReady = false;
  map.AddLoadImageCompleteListener([&] { isReady = true; });
  // The component begins its work in a frame, so this has to come before the replies are awaited.
  world.frame(0.01);
  finish();
  EXPECT_EQ(rule.text, "每天三次");
  // The extra says "0" for this name, which switches the node off.
  EXPECT_FALSE(gift.active());
  // The picture got a 404, and the listener is called all the same; a screen that waits for its
  // pictures would otherwise never open.
  EXPECT_TRUE(isReady);

  Node& other = world.canvas().add("other");  // its column is known, and has no such picture
  other.add("img7");
  WebPageColumnMap& known = other.add<WebPageColumnMap>();
  known.images = other;
  // Counted, not just noted, because with nothing to load the listener must still be called, and
  // only once.
  int times = 0;
  known.AddLoadImageCompleteListener([&] { ++times; });
  world.frame(0.01);
  EXPECT_EQ(times, 1);
}

TEST_F(ColumnsTest, FreeEntriesOfTheFrontPageComeBackAfterSomeDays) {
  PageManager& pages = add<PageManager>();
  answer = [&](const Sent&) {
    return Answer{200, R"({"code":0,"data":{"groups":[{"extra":"{\"0_0_0\":\"-1\"}","materials":[
        {"type":"column","objectCode":"QB_Exp_Column","name":"体验"},
        {"type":"content","objectCode":"QB1009900023","extra":"{\"free_count\":3,\"free_rate\":\"2\"}"},
        {"type":"imagetext","extra":"{\"target_panel\":\"Set\",\"param\":\"p\"}"},
        {"type":"album","objectCode":"a"},{"type":"poster","name":"unknown"}]}]}})"};
  };
  std::vector<QEMBOPageItem> items;
  // Asks for the list anew each time, since the free plays that are left are worked out for the
  // current day when the items are made.
  const auto left = [&] {
    pages.GetPageItemList("u", [&](const auto& all) { items = all; });
    finish();
    return items.at(1).freeCount;
  };
  DateTime::SetNow(DateTime::Of(2026, 5, 1));
  EXPECT_EQ(left(), 3);
  EXPECT_EQ(items[0].type, QEMBOPageItemType::ExpLesson);
  // Five games make a unit: number 23 is (5 - 1) * 5 + 3, so unit 5, stage 3.
  EXPECT_EQ(std::pair(items[1].unit, items[1].stage), std::pair(5, 3));
  EXPECT_EQ(items[2].targetPanel, UIPanelType::Set);
  EXPECT_TRUE(items[3].url.find("?code=a&f=63913190400") != std::string::npos) << items[3].url;
  // A type that is not known keeps its place in the list but stays blank, so the indexes of the
  // other items do not move.
  EXPECT_EQ(items[4].name + items[4].image, "");
  pages.EnterPageItem("u", items[1]);
  // The record keeps the first day and the plays since then; maxDay is the item's free_rate, the
  // number of days after which the count starts afresh.
  EXPECT_EQ(Preferences::text("key_enterGameInfo"),
            R"({"userId":"u","maxDay":2,"enterCountList":[)"
            R"({"code":"QB1009900023","startDay":"2026-05-01","maxDay":2,"countList":[1]}]})");
  EXPECT_EQ(left(), 2);
  DateTime::SetNow(DateTime::Of(2026, 5, 2));
  // Three plays less the one used leaves 2, and the period of two days covers the first and the
  // second of May.
  EXPECT_EQ(left(), 2);
  DateTime::SetNow(DateTime::Of(2026, 5, 3));
  // The third of May lies outside the period that began on the first, so all three plays are back.
  EXPECT_EQ(left(), 3);
}

TEST_F(ColumnsTest, FreePlaysOfUnitsAndLevelsAreCountedForEachUser) {
  add<AccountManager>();
  add<AuthManager>();
  add<ConfigManager>();
  add<DataMgr>();
  StageManager& stage = add<StageManager>();
  answer = [&](const Sent& one) {
    // Unit 1 costs nothing, unit 2 costs but has two free plays. Unit 3 appears only under a code
    // with a further ending, which does not count, so it is shut. Unit 4 has a freeCount with a
    // single entry, which grants nothing.
    if (one.path.find("contentlist") != one.path.npos)
      return Answer{200, R"({"code":0,"data":[{"contentListCode":"QB_mobileUnit1_column","charge":false},
          {"contentListCode":"QB_mobileUnit2_column","charge":true,"extra":"{\"freeCount\":[\"限免次数\",\"2\"]}"},
          {"contentListCode":"QB_mobileUnit3_column_old","charge":false},
          {"contentListCode":"QB_mobileUnit4_column","charge":true,"extra":"{\"freeCount\":[\"2\"]}"}]})"};
    // Games 16 and 17 are levels 1 and 2 of unit 4. The first has one free play, given with blanks
    // around the number; the second is free altogether, whatever its count says. The empty entry
    // between them must not stop the reading.
    if (one.path.find("batch-details") != one.path.npos)
      return Answer{200, R"({"code":0,"data":[{"code":"QB1009900016","extra":"{\"mobile_free_count\":\" 1 \"}"},{},
          {"code":"QB1009900017","extra":"{\"is_mobile_free\":\"y\",\"mobile_free_count\":\"0\"}"}]})"};
    return Answer{200, R"({"code":1})"};
  };
  bool isReady = false;
  stage.Initialize("u", [&](bool) { isReady = true; });
  finish();
  ASSERT_TRUE(isReady);
  // The highest open unit, not the number of them: unit 3 is shut and 4 is still the answer.
  EXPECT_EQ(stage.MaxOpenUnit(), 4);
  // Puts all four units into one text: " paid12" is a unit that costs, with levels 1 and 2 free.
  const auto open = [&](const char* user) {  // a unit that is shut, and whether the unit and its levels 1 to 3 are free
    std::string all;
    for (int unit = 1; unit <= 4; ++unit) {
      all += !stage.UnitIsOpen(unit) ? " shut" : stage.UnitIsFree(user, unit) ? " free" : " paid";
      for (int level = 1; level <= 3; ++level)
        if (stage.StageIsFree(user, unit, level)) all += std::to_string(level);
    }
    return all;
  };
  EXPECT_EQ(open("u"), " free free shut paid12");
  QEMBOStageScoreInfo score;
  score.unit = 4;
  score.stage = 1;
  // A score counts as a play, so the single free play of level 1 is gone, while level 2 has no
  // count to use up.
  stage.UpdateStageScore("u", score, {});
  stage.UpdateUnitPlayCount("u", 2, 1);
  EXPECT_EQ(open("u"), " free free shut paid2");
  stage.UpdateUnitPlayCount("u", 2, 1);
  // The unit had two free plays: after the first it was still free, after the second it is paid.
  EXPECT_EQ(open("u"), " free paid shut paid2");
  // The plays of "u" leave the counts of another user untouched.
  EXPECT_EQ(open("somebody"), " free free shut paid12");
  finish();
}

TEST_F(ColumnsTest, ANewUserIsLedFromTheFrontPageToTheMap) {
  add<AuthManager>();
  ConfigManager& config = add<ConfigManager>();
  GuideManager& guide = add<GuideManager>();
  // Steps are added as words in one text and looked for in it, so "total" is found as soon as
  // "totalGuide" has been added.
  std::string done;  // steps, as the server keeps them
  bool isDown = false;
  answer = [&](const Sent& one) {
    if (isDown) return Answer{500, ""};
    if (one.path.find("get-guide-completed") == one.path.npos)
      return Answer{200, R"({"code":0,"data":{"groups":[{"extra":"{\"0_0_0\":\"-1\"}","materials":[{"text":"font_page",
          "extra":"{\"show\":\"1\",\"order\":\"1\"}"}]}]}})"};
    const bool isDone = done.find(one.body["guideKey"].text()) != done.npos, all = done.find("total") != done.npos;
    return Answer{200, std::string(R"({"code":0,"data":{"guideCompleted":)") + (isDone ? "true" : "false") +
                           R"(,"totalGuideCompleted":)" + (all ? "true}}" : "false}}")};
  };
  std::string next;
  const auto ask = [&] {
    guide.GetFontPageGuide("u", [&](bool isDone, const std::string& step) { next = isDone ? "none" : step; });
    finish();
    return next;
  };
  EXPECT_EQ(ask(), "none");  // as long as nothing is known
  // The guide is initialized only after the configuration has arrived, and each reply is awaited
  // before the next step.
  config.Initialize("u", {});
  finish();
  guide.Initialize("u", {});
  finish();
  EXPECT_EQ(ask(), "freeLessonGuide");
  done = "freeLessonGuide";
  // One step finished brings up the next one of the front page; the map has a step of its own,
  // asked for separately.
  EXPECT_EQ(ask(), "enterMapGuide");
  guide.GetMapUIGuide("u", [&](bool, const std::string& step) { next = step; });
  finish();
  EXPECT_EQ(next, "backFrontGuide");

  // The server fails while another user comes in, so nothing new is learned about the steps.
  isDown = true;
  guide.Initialize("another", {});
  finish();
  EXPECT_EQ(ask(), "none") << "the steps of the user before say nothing of this one's";
  isDown = false;
  guide.Initialize("u", {});
  finish();
  // The step of the map is still open here, but the total mark ends the whole guide, whatever
  // single steps are missing.
  done += " totalGuide";
  EXPECT_EQ(ask(), "none");
  EXPECT_TRUE(guide.IsTotalGuideCompleted());
}

TEST_F(ColumnsTest, TheMapRemindsOfTheGiftThatExpiresFirst) {
  add<AccountManager>();
  add<AuthManager>();
  MapManager& map = add<MapManager>();
  DateTime::SetNow(DateTime::Of(2026, 5, 1));
  // Of the three cash gifts one has expired, which leaves two. The entry whose time cannot be read
  // must be passed over without harm to the others.
  answer = [&](const Sent& one) {
    if (one.path.find("popup") != one.path.npos) return Answer{200, R"({"code":1})"};  // there is no pendant
    return Answer{200, R"({"code":0,"data":[{"expireTime":"2026-05-04 08:00:00","gift":{"categoryCode":"cash"}},
        {"expireTime":"2026-05-03 02:00:00","gift":{"categoryCode":"cash"}},
        {"expireTime":"2026-04-30 00:00:00","gift":{"categoryCode":"cash"}},
        {"expireTime":"2026-05-02 06:00:00","gift":{"categoryCode":"ProVip"}},{"expireTime":"soon"}]})"};
  };
  map.Initialize("u", {});
  finish();
  const QEMBOExchangeGift cash = map.GetCurQEMBOExchangeGift(QEMBOGiftType::Cash);
  EXPECT_EQ(cash.giftInfo.size(), 2u);
  // The list has the later gift first, so the earliest time has to be searched for and not taken
  // from the front.
  EXPECT_EQ(cash.ExpireTime, "2026-05-03 02:00:00");
  // There are still 50 hours to go, and cash counts down already, while the other kind does not at
  // 30 hours: each kind has its own limit.
  EXPECT_TRUE(cash.isShowCuntDown);
  EXPECT_FALSE(map.GetCurQEMBOExchangeGift(QEMBOGiftType::ProVip).isShowCuntDown);  // 30 hours are time enough

  answer = [](const Sent&) { return Answer{200, R"({"code":0,"data":[]})"}; };
  // Closing the web view makes the map ask for the gifts again, which is why the answer is
  // replaced before this call.
  PlatformCallBack::WebViewClosed();  // the gifts were used there
  finish();
  const QEMBOExchangeGift none = map.GetCurQEMBOExchangeGift(QEMBOGiftType::Cash);
  // With no gift left the time falls back to the present. Only the hour is compared, as the clock
  // may have moved on a little since it was set.
  EXPECT_TRUE(none.ExpireTime.starts_with("2026-05-01 00:")) << none.ExpireTime;
  EXPECT_FALSE(none.isShowCuntDown);
}

TEST_F(ColumnsTest, ThePendantTurnsItsPictures) {
  add<ConfigManager>();
  add<AuthManager>();
  add<SoundMgr>();
  // The quotes are escaped because this text is put inside the extra, itself a string within the
  // JSON.
  std::string control = R"({\"show\":\"1\",\"interval\":\"5\"})";
  answer = [&](const Sent& one) {
    if (one.path.find("details") == one.path.npos) return Answer{404, ""};
    return Answer{200, R"({"code":0,"data":{"groups":[{"extra":"{\"0_0_0\":\"-1\"}","materials":[
        {"name":"挂件控制","extra":")" +
                           control + R"("},{"type":"viewpage","path":"a"},{"type":"activity","path":"b"},
        {"type":"viewpage","path":"c"},{"type":"album"}]}]}})"};
  };
  // Builds a new pendant from the scene with the current `control` and waits for its data, so each
  // call shows what the settings do from the start.
  const auto hang = [&]() -> Node& {
    Value scene;
    parseJson(R"({"name":"pendant","run":{"GuaJian":{}},"kids":[
        {"name":"pageBtn","w":130,"h":130,"button":true,"kids":[
            {"name":"content","kids":[{"name":"item","run":{"Picture":{}}}]}]},
        {"name":"pageToggleGroup","y":-99,"w":130,"run":{"Row":{}},"kids":[{"name":"dot","w":32,"h":38}]},
        {"name":"closeBtn","x":200,"w":88,"h":88,"button":true}]})",
              scene);
    Node& pendant = world.canvas().add(makeScene(scene));
    finish();
    return pendant;
  };
  Node& pendant = hang();
  Player player(world);
  // One digit for each page, 1 for the visible one: "010" is the second of three.
  const auto shown = [&] {
    std::string pages;
    for (Node* item : pendant.child("pageBtn/content").children()) pages += item->active() ? "1" : "0";
    return pages;
  };
  // Five materials, three pages: the first only steers the pendant, and the album is no type that
  // it shows.
  EXPECT_EQ(shown(), "100");
  // The interval is 5 seconds: nothing turns after 4, and the next 2 go past it.
  player.run(4);
  EXPECT_EQ(shown(), "100");
  player.run(2);
  EXPECT_EQ(shown(), "010");
  player.drag({0, 0}, {60, 0});  // back
  EXPECT_EQ(shown(), "100");
  player.drag({0, 0}, {60, 0});  // the last comes before the first
  EXPECT_EQ(shown(), "001");
  // A second had already gone by since the last turn, so 4 more would bring the next one if the
  // drags had not started the interval again.
  player.run(4);
  EXPECT_EQ(shown(), "001");
  // The dots stand in the order of the pages, so the second one leads to the second page.
  player.tap(*pendant.child("pageToggleGroup").children()[1]);
  EXPECT_EQ(shown(), "010");
  setField(*pendant.components().at(0), "movementType", 1);  // it turns back at the ends
  // From the middle page it goes on to the last, then back over the middle to the first, and on
  // again. Each run is a little longer than the interval, so it holds exactly one turn.
  for (const char* pages : {"001", "010", "100", "010"}) {
    player.run(5.1);
    EXPECT_EQ(shown(), pages);
  }
  // The middle of the close button, which stands at x = 200.
  player.tapAt({200, 0});
  player.run(0.1);
  EXPECT_FALSE(pendant.active());

  control = R"({\"show\":\"0\"})";
  EXPECT_FALSE(hang().active());

  add<ResourcesMgr>();  // an only item has no dots, and a moving look in place of its picture
  // The address is shared by the whole program, so the old one is kept and put back at the end;
  // otherwise later tests would look for bundles on this server.
  const std::string bundles = std::exchange(PathUtility::assetbundleServer, url + "/");
  answer = [](const Sent& one) {
    if (one.path == "/mapGuaJian.ab") return Answer{200, bundleOf({{"scene.json", R"({"root": {"name": "look"}})"}})};
    return Answer{200, R"({"code":0,"data":{"groups":[{"extra":"{\"0_0_0\":\"-1\"}","materials":[
        {"name":"挂件控制","extra":"{\"show\":\"1\"}"},{"type":"viewpage","path":"a"}]}]}})"};
  };
  Node& single = hang();
  // The bundle is loaded while frames go by, so its node may appear only some frames after the
  // page data.
  EXPECT_TRUE(player.until(5, [&] { return bool(single.find("pageBtn/content/item/look")); }));
  EXPECT_FALSE(single.child("pageToggleGroup").active());
  PathUtility::assetbundleServer = bundles;
}

TEST(ButtonTexts, AreRead) {
  Log::enabled = false;
  // A text has up to three parts with @ between them: whether it costs, the count and the corner.
  // With 否, 0 is free for all, -1 free after login and a positive count is limited and needs a
  // login; with 是, only a positive count gives free plays, and a missing one counts as 0.
  const struct {
    const char* text;
    HomeUnitFreeType type;
    int count;
    const char* corner;
  } rules[] = {{"是@3@限免体验", HomeUnitFreeType::TimesFree, 3, "限免"},
               {"否@0", HomeUnitFreeType::TotalFree, 0, ""},
               {"否@-1", HomeUnitFreeType::LoginFree, -1, ""},
               {"否@2", HomeUnitFreeType::TimesLoginFree, 2, ""},
               {"是@0", HomeUnitFreeType::NoFree, 0, ""},
               {"是", HomeUnitFreeType::NoFree, 0, ""}};
  for (const auto& rule : rules) {
    DataOperation operation;
    EXPECT_EQ(QBDataDecodeHelper::ParseFreeType(rule.text, operation), rule.type) << rule.text;
    EXPECT_EQ(operation.freeCount, rule.count) << rule.text;
    EXPECT_EQ(operation.corner, rule.corner) << rule.text;
  }
  EXPECT_EQ(QBDataDecodeHelper::ToUnit("QB_mobileUnit12_column"), 12);
  EXPECT_EQ(QBDataDecodeHelper::ToGameIndex("QB1009900012"), 12);
  // A code without a number falls back to the first game.
  EXPECT_EQ(QBDataDecodeHelper::ToGameIndex("ab"), 1);
  // Blanks and a bar both separate the channels, which go from 0 to 255. The next line has too few
  // of them and gets the default colour.
  EXPECT_EQ(QBDataDecodeHelper::GetExtraColor(R"({"color":"255 0 0|255"})"), Color(1, 0, 0));
  EXPECT_EQ(QBDataDecodeHelper::GetExtraColor(R"({"color":"255,0"})"), Color());
  // The keys count from one and the index from zero, so index 1 finds its frames under gif2.
  // Without an extra the defaults stay, such as the offset of 18.
  EXPECT_EQ(QBDataDecodeHelper::GetImgExraInfo(1, R"({"gif2":"4"})").giftFrameCount, 4);
  EXPECT_EQ(QBDataDecodeHelper::GetImgExraInfo(1, "").offset, 18);
  Log::enabled = true;
}

TEST_F(ColumnsTest, AUnitOrGameAskedForByItselfCountsItsOwnFreePlays) {
  // What these classes remember outlives a single test, so it is dropped here and again at the
  // end.
  forgetSingletons();
  answer = [](const Sent& one) {
    const std::string& code = one.body["code"].text();
    if (code == "QB_mobileUnit7_column")
      return Answer{200, R"({"code":0,"data":{"charge":true,"extra":"{\"freeCount\":[\"限免次数\",\"3\"]}"}})"};
    if (code == "QB1009900007")
      return Answer{200, R"({"code":0,"data":{"code":"QB1009900007","extra":"{\"position\":\" 2 \"}"}})"};
    // All games are asked for in one request with their codes joined by commas, so the list is
    // known by its last code.
    if (code.ends_with(",QB1009900150"))
      return Answer{200, R"({"code":0,"data":[{"code":"QB1009900007","extra":"{\"is_mobile_free\":\"y\"}"}]})"};
    return Answer{200, R"({"code":1})"};
  };
  using Units = UnitPlatformUnitContent;
  DateTime::SetNow(DateTime::Of(2026, 5, 1, 23, 59));
  EXPECT_EQ(Units::GetUnitRemainFreeLimtedCount(7), 0);  // nobody has asked
  std::string told;
  // Each round asks first and uses a play after that: unit 7 tells 3 and later 2, and unit 8,
  // which the server does not know, tells 0 in between.
  for (const int unit : {7, 8, 7}) {
    Units::GetUnitContent(unit, [&](int left) { told += std::to_string(left); });
    finish();
    Units::UseUnitRemainFreeLimtedCount(unit);
  }
  EXPECT_EQ(told, "302");
  // Two requests for three rounds: the second round of unit 7 is answered from what the first
  // brought.
  EXPECT_EQ(asked("contentlist/details"), 2);
  EXPECT_TRUE(Units::GetUnitContentOnline(7) && !Units::GetUnitContentOnline(8));
  // What is kept is the number of plays left, not of those used: 3 less the two rounds of unit 7.
  EXPECT_EQ(Preferences::integer("2026-05-01_unit7"), 1);
  DateTime::SetNow(DateTime::Of(2026, 5, 2));
  // The key holds the date, so the new day finds no entry and begins with the full 3.
  EXPECT_EQ(Units::GetUnitRemainFreeLimtedCount(7), 3);

  UnitPlatformGameContent::Request(7);
  finish();
  // For a game asked for by itself the number comes from "position", and the blanks around it do
  // not matter.
  EXPECT_EQ(UnitPlatformGameContent::GetGameRemainFreeLimtedCount(7), 2);
  UnitPlatformGameContent::RequestAllGameContent();
  finish();
  // The list replaces what was known of the game: marked as free, it now has the highest count
  // instead of 2.
  EXPECT_EQ(UnitPlatformGameContent::GetGameRemainFreeLimtedCount(7), UnitPlatformGameContent::FREE_MAX);
  forgetSingletons();
}

}  // namespace app
