/*
 * Drives the local service as the app would and checks reply codes, stored values and files. Most
 * tests call Server::answer directly; those about headers, files, uploads, sockets or broken
 * transport start the server and connect to its port. The fixture supplies a temporary folder and
 * the settings, tests that need content write it before they build the Server, and the requests of
 * one test build on each other, so their order matters. What must outlive a server is checked by
 * building a second one on the same data folder.
 */
#include "service/Server.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <future>
#include <regex>

#include "engine/files.h"
#include "service/Call.h"
#include "service/Listener.h"
#include "service/course_test.h"
#include "service/member_test.h"
#include "service/own_test.h"

namespace app::service {
namespace {

// GoogleTest makes a new fixture for each test, so nothing carries over from one to the next. Both
// paths lie inside folder but are not created here. A Server declared in a test body is gone
// before the destructor removes the folder.
struct ServerTest : testing::Test {
  const std::string folder = eng::Files::temporaryPath("service");
  Settings settings;

  ServerTest() {
    settings.data = folder + "/data";
    settings.content = folder + "/content";
  }
  ~ServerTest() override { Files::remove(folder); }

  // A reply that is no JSON fails the test without ending it, as ASSERT_TRUE cannot be used in a
  // function that returns a value. The caller then goes on with whatever the parser left behind.
  static Value parsed(const std::string& text) {
    Value value;
    EXPECT_TRUE(parseJson(text, value)) << text;
    return value;
  }
  // Without a body the question is asked for the child g1. No key is passed, so asking twice is
  // two requests; tests about repeated requests call answer() with a key themselves.
  static Value ask(Server& server, const std::string& path, const std::string& body = R"({"userId":"g1"})") {
    return parsed(server.answer(path, body));
  }
  // Values with quotes in them, or JSON kept as text, can be given as they are, since toJson does
  // the escaping.
  static std::string json(std::initializer_list<std::pair<const char*, Value>> members) { return toJson(map(members)); }
  // The stage goes out as text but the points as a number. That difference counts:
  // RefusesWhatItCannotTrust shows that points sent as text are turned down.
  static std::string score(int stage, int points, const std::string& child = "g1") {
    return json({{"userId", child},
                 {"stageCode", std::to_string(stage)},
                 {"stageType", "Math"},
                 {"stageTime", 60},
                 {"correctCount", 3},
                 {"errorCount", 1},
                 {"stageScore", points}});
  }
};

// Follows one new child over the network. The order is fixed by the data: bind-list hands out the
// guest's id, the requests about the child carry that id, and get-user at the end must show what
// three different endpoints stored.
TEST_F(ServerTest, RoadFromStartToSavedScore) {
  offerTheCourse(settings.content);
  Server server(settings);
  server.start();
  httplib::Client client("127.0.0.1", server.port());
  // A request that got no reply yields an empty Value, so the checks that follow fail one by one
  // instead of reading through a null reply.
  const auto post = [&](const char* path, const std::string& body) {
    const auto reply = client.Post(path, body, "application/json");
    EXPECT_TRUE(reply && reply->status == 200) << path;
    return reply ? parsed(reply->body) : Value();
  };
  EXPECT_EQ(post("/isg/token", R"({"appbyyourself":"noNeeded"})")["data"].text(), "local");
  // Two slashes in front, here and at the content list below, must lead to the endpoint just as
  // one does.
  EXPECT_EQ(post("//gsg/app/check-apk-upgrade", "{}")["data"]["updateStrategy"].text(), "none");
  // The format asks for 10 characters of date, a space and 8 of time: 19 in all.
  EXPECT_EQ(post("/isg/util/get-server-time", R"({"format":"yyyy-MM-dd HH:mm:ss"})")["data"].text().size(), 19u);
  const std::string guest =
      post("/acc/device/bind-list", R"({"deviceCode":"tablet","product":"qembo"})")["guest"].text();
  const std::string me = json({{"userId", guest}});
  EXPECT_EQ(post("/boss/united/order/unexpired-feepoint-list", me)["feepointList"].size(), 0u);
  const Value login = post("/qembo/user/login", me)["data"];
  EXPECT_EQ(login["userId"].text(), guest);
  EXPECT_EQ(login["loginCount"].integer(), 1);
  // Still 0 after a login: the day counts once a score is stored, as the last checks of this test
  // show.
  EXPECT_EQ(login["learnDay"].integer(), 0);
  EXPECT_EQ(login["headImage"].text(), "QB_prop_head1");
  EXPECT_EQ(post("/qembo/user/get-free-trial-info", me)["code"].integer(), ReplyCode::noTrialBegun);

  const Value units = post("//gsg/contentlist/list-with-contain-code", R"({"code":"QB_mobileUnit"})")["data"];
  ASSERT_EQ(units.size(), 41u) << "all but the one without a game";
  // The cast is for the literal 0, which could also be taken as a null pointer and so as a name to
  // look up. The argument of truth() stands in for a missing value, so true here makes a missing
  // "charge" fail.
  EXPECT_FALSE(units[size_t(0)]["charge"].truth(true));
  EXPECT_TRUE(units[1]["charge"].truth());
  // Two codes go in one text, parted by a comma, and come back in that order: the first unit is
  // free, the second is not. Each "extra" is itself JSON kept as text, so it is compared letter
  // for letter.
  const Value games = post("/gsg/content/batch-details", R"({"code":"QB1009900005,QB1009900006"})")["data"];
  ASSERT_EQ(games.size(), 2u);
  EXPECT_EQ(games[size_t(0)]["extra"].text(), R"({"is_mobile_free":"Y","is_free":"Y"})");
  EXPECT_EQ(games[1]["extra"].text(), R"({"is_mobile_free":"N","is_free":"N"})");
  const auto report = client.Get("/img/common/json/Report.json");
  ASSERT_TRUE(report && report->status == 200);
  EXPECT_EQ(parsed(report->body)["code"].integer(1), 0);

  EXPECT_EQ(post("/qembo/stage/update-stage-score", score(1, 90, guest))["code"].integer(1), 0);
  // The member is spelled "extraVale" on the wire, and the service must read it so: the 3 has to
  // come back from get-user below.
  EXPECT_EQ(
      post("/qembo/user/update-extra", json({{"userId", guest}, {"extraKey", "starCount"}, {"extraVale", "3"}}))["data"]
          .kind(),
      Value::Text);
  EXPECT_EQ(post("/ssg/integral/add-user-integral", json({{"userId", guest}, {"strategyCode", "coins_50"}}))["data"]
                .integer(),
            50);
  const Value user = post("/qembo/user/get-user", me)["data"];
  EXPECT_EQ(user["coinsNum"].integer(), 50);
  EXPECT_EQ(user["learnDay"].integer(), 1) << "a game was played";
  EXPECT_EQ(parsed(user["extra"].text())["starCount"].text(), "3");
}

// Each entry holds 20000 characters, so 52 of them make 1,040,000, just under 2^20 = 1,048,576,
// and a 53rd would make 1,060,000.
TEST_F(ServerTest, KeepsNoMoreWithAChildThanALoginCanCarry) {
  Server server(settings);
  const auto keep = [&](const std::string& key) {
    const Value body = map({{"userId", "g1"}, {"extraKey", key}, {"extraVale", std::string(20000, 'x')}});
    return ask(server, "qembo/user/update-extra", toJson(body))["code"].integer();
  };
  // Counts the entries taken before the first refusal. The bound of 100 ends the loop even if
  // nothing is ever refused.
  int kept = 0;
  while (kept < 100 && keep("k" + std::to_string(kept)) == 0) ++kept;
  EXPECT_EQ(kept, 52) << "1 MB";
  // Writing k3 again replaces 20000 characters by as many, so the total does not grow and the full
  // store must still accept it.
  EXPECT_EQ(keep("k3"), 0) << "what is there already may change";
}

// The best score, 95, is neither the first nor the last to arrive, so a service that kept just the
// first or the last would be found out. The three scores must also make one entry, not three.
TEST_F(ServerTest, KeepsBestAndLatestScore) {
  Server server(settings);
  for (int points : {70, 95, 80}) ask(server, "qembo/stage/update-stage-score", score(7, points));
  const Value all = ask(server, "qembo/stage/get-list")["data"];
  ASSERT_EQ(all.size(), 1u);
  EXPECT_EQ(all[size_t(0)]["stageScore"].integer(), 95);
  EXPECT_EQ(all[size_t(0)]["systemStageScore"].integer(), 95);
  const std::string unit = R"({"userId":"g1","stageCodeList":["6","7","8","9","10"]})";
  // Stage 6 is named first but was never played. Finding the 95 of stage 7 at entry 0 shows that
  // an unplayed stage takes no place ahead of it.
  EXPECT_EQ(ask(server, "qembo/stage/update-unit-max-score", unit)["data"][size_t(0)]["stageScore"].integer(), 95);
  EXPECT_EQ(ask(server, "qembo/stage/list-latest-unit-stage-score", unit)["data"][size_t(0)]["stageScore"].integer(),
            80);
}

// The cases run in this order against one child, so each "after" rests on the one before. With
// "brainChange" the change counts and the value beside it does not: 75 + 25 = 100, although 25 was
// sent. A bare value below the current one is ignored, so 25 and 40 leave 100. A change of -200
// stops at 0.
TEST_F(ServerTest, ABattleThatArrivesLateTakesNothingBack) {
  Server server(settings);
  const std::string value = "qembo/user/update-brain-score", match = "qembo/user/update-winning-probability";
  const struct {
    std::string path, members;
    int after;
  } cases[] = {{value, R"("brainScore":75)", 75},
               {value, R"("brainScore":25,"brainChange":25)", 100},
               {match, R"("winning":true,"brainScore":25)", 100},  // from an older app, as are the next
               {match, R"("winning":false,"brainScore":40)", 100},
               {value, R"("brainScore":40)", 100},
               {value, R"("brainChange":-200)", 0}};
  for (const auto& [path, members, after] : cases) {
    askAs(server, "g1", path, members);
    EXPECT_EQ(askAs(server, "g1", "qembo/user/get-user")["data"]["brainScore"].integer(), after) << members;
  }
}

// Six files make two units: five games of the first and a single one of the second, which is
// enough for a unit to be offered. The tower gets one floor for each file, hence 6.
TEST_F(ServerTest, OffersOnlyUnitsThatHaveAGame) {
  for (const char* game : {"T1L1", "T1L2", "T1L3", "T1L4", "T1L5", "T2L3"})
    ASSERT_TRUE(Files::write(settings.content + "/ab/GamePrimary" + game + ".ab", "game"));
  Server server(settings);
  const Value units = ask(server, "gsg/contentlist/list-with-contain-code", R"({"code":"QB_mobileUnit"})")["data"];
  ASSERT_EQ(units.size(), 2u);
  EXPECT_EQ(units[size_t(1)]["contentListCode"].text(), "QB_mobileUnit2_column");
  EXPECT_EQ(ask(server, "ssg/task/challenge-config")["data"]["targetProgress"].integer(), 6) << "a floor for each game";
  // The first server still runs on its data folder, so the second gets none and keeps its state to
  // itself. Clearing the path here does not touch the first, which took its settings by value.
  settings.data.clear();
  Server later(settings);
  const std::string second = later.answer("gsg/content/batch-details", R"({"code":"QB1009900006"})");
  EXPECT_NE(second.find("N"), std::string::npos) << "only the course says what is free: " << second;
  const Value trial = ask(server, "gsg/commonconfig/list-by-pcode", R"({"pcode":"free_trial"})")["data"];
  ASSERT_EQ(trial.size(), 3u);
  for (const auto& [none, group] : trial.members()) EXPECT_EQ(group["value"].text(), "1,2,3");
}

// The group "middle" covers units 13 and 14. Unit 14 must be listed although nothing was played
// there, with grade 0 and not yet tried.
TEST_F(ServerTest, TrialListsAllUnitsOfTheAgeGroup) {
  offerTheCourse(settings.content);
  Server server(settings);
  const std::string choice = R"({"userId":"g1","ageGroup":"middle","reset":true})";
  ask(server, "qembo/user/update-age-group", choice);
  const Value saved =
      ask(server, "qembo/user/update-free-trial-unit",
          R"({"userId":"g1","unit":13,"grade":1,"gradeScore":80,"gradeTime":50,"correctCount":3,"errorCount":0})");
  ask(server, "qembo/user/update-age-group", choice);  // the same again takes nothing away
  EXPECT_EQ(toJson(saved["data"]["trialUnitList"]),
            R"([{"unit":13,"grade":1,"hasTrialed":true},{"unit":14,"grade":0,"hasTrialed":false}])");
  EXPECT_EQ(
      ask(server, "qembo/user/get-free-trial-info")["data"]["trialUnitScoreList"][size_t(0)]["gradeScore"].integer(),
      80);
  // Moving from one group to another with "reset" does drop the trial, unlike repeating the same
  // choice above.
  ask(server, "qembo/user/update-age-group", R"({"userId":"g1","ageGroup":"senior","reset":true})");
  EXPECT_EQ(ask(server, "qembo/user/get-free-trial-info")["code"].integer(), ReplyCode::noTrialBegun);

  // This child plays before it has chosen any group. Its first choice carries the same "reset" but
  // replaces no earlier group, so the score must stay.
  ask(server, "qembo/user/update-free-trial-unit", R"({"userId":"g2","unit":1,"grade":1,"gradeScore":80})");
  ask(server, "qembo/user/update-age-group", R"({"userId":"g2","ageGroup":"middle","reset":true})");
  const Value kept = ask(server, "qembo/user/get-free-trial-info", R"({"userId":"g2"})");
  EXPECT_EQ(kept["data"]["trialUnitScoreList"].size(), 1u) << "a first choice takes nothing away";
}

// Each score that was answered is there after a kill in the middle of the next ones.
TEST_F(ServerTest, SurvivesBeingKilledWhileWriting) {
  // The highest stage known to be stored. Stages are numbered from 1 without gaps, so this is also
  // the number of entries to expect in the list.
  int last = 0;
  for (int round = 0; round < 5; ++round) {
    // The child process sends the number of a stage through this pipe once its score was answered
    // with code 0, so what the parent reads is just what the service has promised to keep.
    int answered[2];
    ASSERT_EQ(pipe(answered), 0);
    // The parent has no Server at this point, as that of the previous round ended with its block.
    // The writer is therefore alone on the data folder.
    const pid_t writer = fork();
    if (!writer) {
      Server server(settings);
      for (int stage = last + 1;
           server.answer("qembo/stage/update-stage-score", score(stage, 90)).starts_with(R"({"code":0)"); ++stage)
        if (write(answered[1], &stage, sizeof stage) < 0) break;
      // Leaves at once, without running the fixture's destructor in the child process, which would
      // delete the folder that the parent is about to check.
      _exit(1);
    }
    // As long as the parent held this end open, reading would never come to an end after the
    // writer's death, and the loops below would hang.
    close(answered[1]);
    // Waits for 40 more answers, so that the kill comes while the writer is in full swing. If the
    // writer ends early, read returns 0, the loop stops and the check against this number reports
    // it.
    const int enough = last + 40;
    while (last < enough && read(answered[0], &last, sizeof last) == sizeof last) {}
    kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
    // Numbers may still lie in the pipe from before the kill. Those scores were answered as well,
    // so they are read before the comparison.
    while (read(answered[0], &last, sizeof last) == sizeof last) {}
    close(answered[0]);
    ASSERT_GE(last, enough);
    Server server(settings);
    const Value all = ask(server, "qembo/stage/get-list")["data"];
    // At least as many, not exactly as many: the kill may fall between storing a score and
    // reporting it through the pipe.
    ASSERT_GE(all.size(), size_t(last));
    // Goes on after what is stored, not after what was reported. With 45 reported and 46 stored,
    // the next round begins at stage 47 and the count still matches the highest stage.
    last = int(all.size());
  }
}

// Sends one body with members for many endpoints to every path the service knows. A refusal is a
// fine answer here; a reply without a code, which reads as -1, or with code 500 is not. All paths
// share one server and one child, so later ones meet what earlier ones changed.
TEST_F(ServerTest, EveryEndpointAnswers) {
  Server server(settings);
  EXPECT_EQ(server.answer("no/such/path", "{}"), R"({"code":1,"text":"local"})");
  for (const std::string& path : Endpoints::paths()) {
    const std::string body = json({{"userId", "g1"},
                                   {"uid", "g1"},
                                   {"clientId", "g1"},
                                   {"deviceCode", "tablet"},
                                   {"code", "QB_prop_head1"},
                                   {"key", "k"},
                                   {"type", "integral"},
                                   {"integralType", "integral"},
                                   {"strategyCode", "coins_10"},
                                   {"rankingCode", "QB1009903001"},
                                   {"extra", "{}"},
                                   {"propCode", "QB_prop_head1"},
                                   {"propType", "store"},
                                   {"taskCode", "DailyTask001"},
                                   {"skuCode", "qembo_month"},
                                   {"giftCode", "vip_3day"},
                                   {"orderId", "1"},
                                   {"thirdType", "wx"},
                                   {"thirdId", "w1"},
                                   {"phoneNumber", "13000000000"},
                                   {"verifyCode", "1"}});
    const int64_t code = ask(server, path, body)["code"].integer(-1);
    // The text after << is built only when the check fails, so the path is then asked a second
    // time. That reply can differ from the one that failed, as the first request may have changed
    // something.
    EXPECT_TRUE(code >= 0 && code != 500) << path << " " << server.answer(path, body);
  }
}

// Covers three kinds of input that must do no harm: bodies of the wrong shape, text that looks
// like a database command, and file paths that lead out of the content folder.
TEST_F(ServerTest, RefusesWhatItCannotTrust) {
  Files::write(settings.content + "/ab/T1L1.ab", "bundle");
  // Lies beside the content folder, two levels above ab/, so "/ab/../../secret" names a file that
  // does exist. A 404 for it thus comes from how the path is treated and not from a missing file.
  Files::write(folder + "/secret", "secret");
  Server server(settings);
  // In turn: nothing, a list, a cut-off object, a number as the child's id, a stage that is no
  // number, points as text and points below zero. The empty list afterwards shows that none of
  // them left a score.
  for (const char* body :
       {"", "[1]", "{", R"({"userId":5,"stageCode":"1"})", R"({"userId":"g1","stageCode":"1 OR 1"})",
        R"({"userId":"g1","stageCode":"1","stageScore":"90"})", R"({"userId":"g1","stageCode":"1","stageScore":-1})"})
    EXPECT_EQ(ask(server, "qembo/stage/update-stage-score", body)["code"].integer(), ReplyCode::badRequest) << body;
  EXPECT_EQ(ask(server, "qembo/stage/get-list")["data"].size(), 0u);

  // Must come back letter for letter: quotes and semicolons in a key or value are plain text to
  // the service.
  const std::string odd = "'); DROP TABLE kept; --";
  ask(server, "isg/cache/set", json({{"userId", "g1"}, {"key", odd}, {"value", odd}}));
  EXPECT_EQ(ask(server, "isg/cache/get", json({{"userId", "g1"}, {"key", odd}}))["data"].text(), odd);

  server.start();
  httplib::Client client("127.0.0.1", server.port());
  // Sends the paths just as they are written, so that the service itself has to deal with "%2e"
  // and "..".
  client.set_url_encode(false);
  EXPECT_EQ(client.Get("/ab/T1L1.ab")->body, "bundle");
  for (const char* path :
       {"/ab/../../secret", "/ab/%2e%2e/%2e%2e/secret", "/img/photo/../service.db", "/data/service.db", "/ab/none.ab"})
    EXPECT_EQ(client.Get(path)->status, 404) << path;
}

// A request that succeeded is remembered with its reply under its key, also across a restart. One
// that failed is not, so the app may send it again under the same key.
TEST_F(ServerTest, ARequestWithAKeyActsOnce) {
  const std::string add = "ssg/integral/add-user-integral", coins = R"({"userId":"g1","strategyCode":"coins_80"})";
  // Each of these questions uses the same key, yet the answers must be 0, 80 and 160. A mere
  // question is therefore answered afresh, not from a remembered reply.
  const auto balance = [](Server& server) {
    return parsed(server.answer("ssg/integral/get-integral", R"({"userId":"g1"})", "asked"))["data"]["count"].integer();
  };
  std::string first;
  {
    // The block ends this server before the second one opens the same data folder, so the reply to
    // "one" can reach the second one only by way of the disk.
    Server server(settings);
    server.set(Fault::Full);
    EXPECT_EQ(parsed(server.answer(add, coins, "one"))["code"].integer(), ReplyCode::serviceFailed);
    EXPECT_EQ(balance(server), 0);
    server.set(Fault::None);
    // The same key as in the failed attempt. Had the failure been remembered, the coins would
    // never arrive.
    first = server.answer(add, coins, "one");
  }
  Server server(settings);
  // The remembered reply comes back word for word and nothing is added: the balance stays at 80
  // and does not become 160.
  EXPECT_EQ(server.answer(add, coins, "one"), first);
  EXPECT_EQ(balance(server), 80);
  server.answer(add, coins, "two");
  EXPECT_EQ(balance(server), 160);
}

// Runs without a data folder, so the keys are held in memory. The 1200 requests of g2 must not
// push out the key of g1: its repeated request leaves 10 coins, where a forgotten key would give
// 20.
TEST_F(ServerTest, ARequestComesAgainAfterAllOtherChildrenHavePlayed) {
  settings.data.clear();
  Server server(settings);
  const auto earn = [&](const std::string& child, const std::string& key) {
    const std::string coins = json({{"userId", child}, {"strategyCode", "coins_10"}});
    return parsed(server.answer("ssg/integral/add-user-integral", coins, key))["data"]["count"].integer();
  };
  earn("g1", "first");
  for (int i = 0; i < 1200; ++i) earn("g2", std::to_string(i));
  earn("g1", "first");
  EXPECT_EQ(ask(server, "ssg/integral/get-integral")["data"]["count"].integer(), 10);
}

TEST_F(ServerTest, RepliesNameTheAddressByWhichTheyWereAskedFor) {
  settings.address = "::1";
  EXPECT_EQ(Server(settings).url(), "http://[::1]:0/");
  settings.address = "0.0.0.0";
  Server server(settings);
  server.start();
  // Both requests go to the same local socket and differ in the header alone. The second host is
  // never contacted; it must merely appear in the link.
  for (const std::string& host : {"127.0.0.1:" + std::to_string(server.port()), std::string("192.168.0.7:8137")}) {
    httplib::Client client("127.0.0.1", server.port());
    const auto reply =
        client.Post("/qembo/user/get-wechat-qrCode", {{"Host", host}}, R"({"userId":"g1"})", "text/plain");
    const std::string url = parsed(reply->body)["data"]["url"].text();
    EXPECT_TRUE(url.starts_with("http://" + host + "/h5/")) << url;
  }
}

TEST_F(ServerTest, RefusesForeignPagesAndEndlessBodies) {
  Server server(settings);
  server.start();
  httplib::Client client("127.0.0.1", server.port());
  const std::string port = ":" + std::to_string(server.port());
  // Requests without an Origin, or with the service's own, pass, and so does the name localhost.
  // Turned down are another name or port, "null", an empty Origin, two Origins even if both are
  // right, and a Host that merely begins like the local address. The headers are a multimap, so
  // the doubled Origin really goes out twice.
  const std::pair<httplib::Headers, int> cases[] = {
      {{}, 200},
      {{{"Origin", "http://127.0.0.1" + port}}, 200},
      {{{"Host", "localhost" + port}}, 200},
      {{{"Origin", "http://example.com"}}, 403},
      {{{"Origin", "http://127.0.0.1:1"}}, 403},
      {{{"Origin", "null"}}, 403},
      {{{"Origin", ""}}, 403},
      {{{"Origin", "http://127.0.0.1" + port}, {"Origin", "http://127.0.0.1" + port}}, 403},
      {{{"Host", "127.0.0.1.example.com" + port}}, 403},
      {{{"Host", "127.0.0.1:1@example.com"}}, 403}};
  for (const auto& [headers, status] : cases)
    EXPECT_EQ(client.Post("/isg/token", headers, "{}", "text/plain")->status, status)
        << (headers.empty() ? "" : headers.begin()->second);

  // The body is valid JSON padded with spaces, so its size is the one reason to refuse it. 1000
  // spaces must pass and 9 << 20, that is 9,437,184, must not.
  const auto isTaken = [&](size_t spaces, bool isChunked) {
    const std::string body = "{}" + std::string(spaces, ' ');
    const auto chunks = [&](size_t, httplib::DataSink& sink) {
      sink.write(body.data(), body.size());
      sink.done();
      return true;
    };
    // The plain form asks the client to compress, and so many spaces shrink to very little, so the
    // limit has to hold for the unpacked size. The chunked form announces no length beforehand, so
    // there the service has to count while it reads.
    client.set_compress(!isChunked);
    const auto reply = isChunked ? client.Post("/isg/token", chunks, "application/json")
                                 : client.Post("/isg/token", body, "application/json");
    // The service may answer with an error or cut the connection while the client is still
    // sending. Both count as not taken.
    return reply && reply->status == 200;
  };
  for (const bool isChunked : {false, true}) {
    EXPECT_TRUE(isTaken(1000, isChunked)) << isChunked;
    EXPECT_FALSE(isTaken(9 << 20, isChunked)) << isChunked;
  }
}

TEST_F(ServerTest, ItsLogSaysWhenAndForWhomARequestFailed) {
  Server server(settings);
  // Makes the request fail on purpose. Its reply is not looked at; the test wants the line on
  // stderr, which must start with date and time and name the endpoint and the child.
  server.set(Fault::Full);
  testing::internal::CaptureStderr();
  ask(server, "ssg/integral/add-user-integral", R"({"userId":"g1","strategyCode":"coins_50"})");
  const std::string told = testing::internal::GetCapturedStderr();
  EXPECT_TRUE(std::regex_search(told, std::regex(R"(^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d .*add-user-integral of g1: )")))
      << told;
}

TEST_F(ServerTest, ItsLogSaysOnceWhatToUseInPlaceOfAName) {
  Server server(settings);
  server.start();
  httplib::Client client("127.0.0.1", server.port());
  testing::internal::CaptureStderr();
  for (const char* name : {"school:8137", "school:8137"}) client.Get("/common/json/any.json", {{"Host", name}});
  const std::string told = testing::internal::GetCapturedStderr(), advice = "--service http://127.0.0.1:";
  // Needed besides the next check: if the advice were missing altogether, find and rfind would
  // both return npos and be equal.
  EXPECT_NE(told.find(advice + std::to_string(server.port())), told.npos) << told;
  // The first and the last place where the advice stands are the same, so two requests under one
  // name bring it once.
  EXPECT_EQ(told.find(advice), told.rfind(advice)) << told;
}

TEST_F(ServerTest, HangsUpOnWhoDripsItsRequest) {
  // This limit is static and so shared by all tests of the process. It is lowered before the
  // server starts, and the old value is kept to be put back at the end.
  const double usual = std::exchange(Listener::longestRequest, 0.3);
  Server server(settings);
  server.start();
  // The :: is needed because the variable of the same name already hides the function here.
  const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(uint16_t(server.port())), .sin_addr = {}};
  inet_pton(AF_INET, "127.0.0.1", &address.sin_addr);
  ASSERT_EQ(::connect(socket, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
  int sent = 0;
  // 100 bytes at 20 ms apiece take 2 seconds, far beyond the limit of 0.3, so the service should
  // hang up after some 15 bytes. As a byte keeps arriving, a limit on silence alone would not do.
  // MSG_NOSIGNAL makes send fail on the closed connection, where a SIGPIPE would end the whole
  // test program.
  for (; sent < 100 && ::send(socket, "G", 1, MSG_NOSIGNAL) == 1; ++sent)
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  ::close(socket);
  EXPECT_LT(sent, 100);
  Listener::longestRequest = usual;
}

TEST_F(ServerTest, AClockThatJumpsAheadAndBackTakesNothing) {
  constexpr int day = 86400;
  Server server(settings);
  const auto set = [&](const char* key, int days) {
    ask(server, "isg/cache/set", json({{"userId", "g1"}, {"key", key}, {"value", "bought"}, {"duration", days * day}}));
  };
  const auto get = [&] {
    return ask(server, "isg/cache/get", json({{"userId", "g1"}, {"key", "lesson"}}))["data"].text();
  };
  set("lesson", 5);
  // The entry for 5 days is now long out of date. Writing another one at this time must not clear
  // it away for good, since the clock may be wrong.
  server.shiftClock(400 * day);
  set("another", 5);
  EXPECT_EQ(get(), "");
  // The shift is set, not added, so 0 brings back the real time. The entry is valid again and must
  // still be there.
  server.shiftClock(0);
  EXPECT_EQ(get(), "bought");
}

TEST_F(ServerTest, MadeUpIdsAndCountsHarmNobody) {
  Server server(settings);
  std::string guest = ask(server, "device/bind-list", R"({"deviceCode":"tablet"})")["guest"].text();
  // Guests are numbered, so after g7 this is g8. Logging in under that made-up id takes the
  // number, and the next device's guest has to get another one.
  const std::string next = "g" + std::to_string(std::stoll(guest.substr(1)) + 1);
  ask(server, "qembo/user/login", json({{"userId", next}}));
  guest = ask(server, "device/bind-list", R"({"deviceCode":"telephone"})")["guest"].text();
  EXPECT_NE(guest, next);

  // The largest 32-bit number. The first gift fills the count to the top, and a second one must be
  // refused, as the sum would no longer fit.
  const std::string most = R"({"userId":"g1","propCode":"QB_prop_head2","propNumber":2147483647})";
  EXPECT_EQ(ask(server, "ssg/prop/provide-prop", most)["code"].integer(), ReplyCode::ok);
  EXPECT_EQ(ask(server, "ssg/prop/provide-prop", most)["code"].integer(), ReplyCode::refused);
}

TEST_F(ServerTest, AClosedAccountLeavesNoNumberAndLiftsNoPause) {
  Server server(settings);
  const std::string phone = "13012345678";
  const auto send = [&] {
    return ask(server, "phone/send-verifyCode", json({{"phoneNumber", phone}}))["code"].integer();
  };
  const auto close = [&](const std::string& user) {
    ask(server, "qembo/user/cancel", json({{"userId", user}, {"deviceCode", "tablet"}}));
  };
  send();
  std::string content;
  // The service puts the code it sends into a file named after the number, and the test takes it
  // from there as the parent would from the telephone.
  Files::read(settings.data + "/sms/" + phone + ".txt", content);
  ask(server, "phone/verifyCode", json({{"phoneNumber", phone}, {"verifyCode", content}}));
  const std::string bind = json({{"deviceCode", "tablet"}, {"thirdType", "phone"}, {"thirdId", phone}, {"uid", "g1"}});
  ASSERT_EQ(ask(server, "user/login", bind)["bindUid"].text(), "g1");

  close("g1");
  // Looks at the path as well as the content, because the file with the code carries the number in
  // its name.
  for (const auto& file : std::filesystem::recursive_directory_iterator(settings.data)) {
    Files::read(file.path(), content);
    EXPECT_FALSE(contains(file.path().string() + content, phone)) << file.path();
  }
  // Closes an account under the number itself as its id. That must not lift the pause between two
  // codes either.
  close(phone);
  // No file shows the number any more, yet the service still knows that it was asked a moment ago.
  // After 61 seconds the pause is over.
  EXPECT_EQ(send(), ReplyCode::askedTooOften);
  server.shiftClock(61);
  EXPECT_EQ(send(), ReplyCode::ok);
}

TEST_F(ServerTest, NothingBringsAClosedChildBack) {
  Server server(settings);
  server.start();
  const auto signIn = [&](const char* device) {
    const std::string account =
        json({{"deviceCode", device}, {"thirdType", "wx"}, {"thirdId", "mother"}, {"uid", "g1"}});
    return ask(server, "user/login", account)["bindUid"].text();
  };
  for (const char* device : {"tablet", "telephone"}) EXPECT_EQ(signIn(device), "g1");
  ask(server, "qembo/user/cancel", R"({"userId":"g1","deviceCode":"tablet"})");

  // The form names the closed child, so the upload must be refused and must leave no file in the
  // photo folder.
  const httplib::MultipartFormDataItems photo{{"userId", "g1", "", ""}, {"file", "\x89PNG", "a.png", "image/png"}};
  httplib::Client client("127.0.0.1", server.port());
  EXPECT_EQ(parsed(client.Post("/isg/check/check-and-upload-photo", photo)->body)["code"].integer(),
            ReplyCode::noSuchUser);
  EXPECT_TRUE(Files::list(settings.data + "/photo").empty());
  // Requests that were still under way when the account was closed. They name the child by
  // different members: userId, userid and clientId. Each has to be recognised, or it would create
  // the child anew.
  const std::pair<const char*, std::string> late[] = {
      {"qembo/stage/update-stage-score", score(7, 90)},
      {"ssg/integral/add-user-integral", R"({"userId":"g1","strategyCode":"coins_50"})"},
      {"isg/log/access", R"({"userid":"g1"})"},
      {"ssg/mall/order/place-order", R"({"clientId":"g1","skuCode":"qembo_month"})"}};
  for (const auto& [path, body] : late)
    EXPECT_EQ(parsed(server.answer(path, body, path))["code"].integer(), ReplyCode::noSuchUser) << path;
  EXPECT_NE(signIn("telephone"), "g1");
  // A device tells which children it knows and learns which of them are closed. The id g2 was
  // never used here and so is not reported as closed.
  const Value known = ask(server, "device/bind-list", R"({"deviceCode":"telephone","players":["g2","g1"]})");
  EXPECT_EQ(toJson(known["closed"]), R"(["g1"])");
  EXPECT_FALSE(known["userMap"]["g1"]);
  EXPECT_EQ(ask(server, "qembo/user/cancel", R"({"userId":"g1","deviceCode":"telephone"})")["code"].integer(1), 0)
      << "a parent who closes it there, too, reads that it is done";
}

// The first server makes the child early and gives it 50 coins, then the folder is copied. After
// that the original goes on and makes the child late, of which the copy knows nothing. The last
// server works on the copy, yet must neither give late's number to a stranger nor refuse late its
// own device.
TEST_F(ServerTest, AfterACopyWasPutBackEachChildHasItsOwn) {
  // With "latest" the device also names the child it last had, which is how a number unknown to
  // the copy can be claimed back.
  const auto childOn = [&](Server& server, const std::string& device, const std::string& latest = {}) {
    const std::string known = latest.empty() ? "" : R"("players":[")" + latest + R"("],)";
    return ask(server, "device/bind-list", "{" + known + R"("deviceCode":")" + device + "\"}")["guest"].text();
  };
  const auto earn = [&](Server& server, const std::string& child) {
    ask(server, "ssg/integral/add-user-integral", json({{"userId", child}, {"strategyCode", "coins_50"}}));
    return ask(server, "ssg/integral/get-integral", json({{"userId", child}}))["data"]["count"].integer();
  };
  std::string early, late;
  {
    Server server(settings);
    early = childOn(server, "tablet");
    earn(server, early);
  }
  // The server's block has ended, so the data is copied while no server is using it.
  std::filesystem::copy(settings.data, folder + "/copy", std::filesystem::copy_options::recursive);
  {
    Server server(settings);
    late = childOn(server, "telephone");
    earn(server, early);
  }
  settings.data = folder + "/copy";
  Server server(settings);
  server.shiftClock(60);
  // Merely counting on from the copy could hand out the number of late a second time, to a child
  // on another device.
  const std::string stranger = childOn(server, "television");
  EXPECT_NE(stranger, late);
  EXPECT_EQ(childOn(server, "telephone", late), late) << "what waits on that device is under this number";
  EXPECT_EQ(childOn(server, "tablet", early), early);
  EXPECT_EQ(earn(server, late), 50);
  // 50 from before the copy and 50 now. The coins earned in the original after the copy was taken
  // are gone with it.
  EXPECT_EQ(earn(server, early), 100);
}

TEST_F(ServerTest, ADeviceClosesOnlyTheAccountsOfItsOwnChildren) {
  Server server(settings);
  const std::string child = ask(server, "device/bind-list", R"({"deviceCode":"tablet"})")["guest"].text();
  const auto isClosed = [&] {
    return ask(server, "ssg/integral/get-integral", json({{"userId", child}}))["code"].integer() ==
           ReplyCode::noSuchUser;
  };
  // A device may report children it has closed itself. The strange device comes first, and its
  // report must change nothing; then the child's own device sends the same list and the account is
  // closed.
  for (const char* device : {"elsewhere", "tablet"}) {
    ask(server, "device/bind-list", R"({"closed":[")" + child + R"("],"deviceCode":")" + device + "\"}");
    EXPECT_EQ(isClosed(), device == std::string("tablet"));
  }
  // The first guest is closed by now, so the tablet gets a new one. Closing this one directly from
  // a strange device is refused, too.
  const std::string other = ask(server, "device/bind-list", R"({"deviceCode":"tablet"})")["guest"].text();
  EXPECT_EQ(ask(server, "qembo/user/cancel", json({{"userId", other}, {"deviceCode", "elsewhere"}}))["code"].integer(),
            ReplyCode::refused);
}

// Uploads need a started server, as the form travels over HTTP. The file name with its "../.." and
// the type image/png are the same for any content, so a refusal can only be due to the content
// itself.
struct Photos : ServerTest {
  Value Upload(const Server& server, const std::string& content) {
    const httplib::MultipartFormDataItems form{{"file", content, "../../evil.png", "image/png"}};
    httplib::Client client("127.0.0.1", server.port());
    return parsed(client.Post("/isg/check/check-and-upload-photo", form)->body);
  }
};

TEST_F(Photos, AreKeptAndNothingElse) {
  Server server(settings);
  server.start();
  httplib::Client client("127.0.0.1", server.port());
  const auto upload = [&](const std::string& content) { return Upload(server, content); };
  EXPECT_EQ(upload("#!/bin/sh")["code"].integer(), ReplyCode::badRequest);
  // The first bytes tell a picture: a PNG begins with 0x89 and "PNG". The shell script above
  // claims the same name and type and is still refused.
  const std::string picture = "\x89PNG and so on", url = upload(picture)["data"]["url"].text();
  ASSERT_TRUE(url.starts_with(server.url())) << url;
  const std::string path = url.substr(server.url().size() - 1);
  EXPECT_EQ(client.Get(path)->body, picture);
  ask(server, "qembo/user/update", json({{"userId", "g1"}, {"headImage", url}}));
  EXPECT_EQ(ask(server, "qembo/user/get-user")["data"]["headImage"].text(), url);
  // Once it is the child's head image, the picture belongs to the child and goes when the account
  // is closed.
  ask(server, "qembo/user/cancel", R"({"userId":"g1","deviceCode":"tablet"})");
  EXPECT_EQ(client.Get(path)->status, 404);
}

// An old picture may be removed only after the change is stored. Otherwise a failed change would
// leave the child with a link to a file that is gone.
TEST_F(Photos, StayWhenTheirReplacementFails) {
  Server server(settings);
  server.start();
  const std::string url = Upload(server, "\x89PNG and so on")["data"]["url"].text();
  ask(server, "qembo/user/update", json({{"userId", "g1"}, {"headImage", url}}));
  const auto status = [&] {
    return httplib::Client("127.0.0.1", server.port()).Get(url.substr(server.url().size() - 1))->status;
  };
  // One body for both requests: updating reads the new image from it and closing the account reads
  // the device.
  const std::string other = json({{"userId", "g1"}, {"headImage", "QB_prop_head2"}, {"deviceCode", "tablet"}});
  server.set(Fault::Full);
  for (const char* change : {"qembo/user/update", "qembo/user/cancel"}) {
    EXPECT_EQ(ask(server, change, other)["code"].integer(), ReplyCode::serviceFailed);
    EXPECT_EQ(status(), 200) << change;
  }
  server.set(Fault::None);
  ask(server, "qembo/user/update", other);
  EXPECT_EQ(status(), 404);
}

TEST_F(Photos, AreFoundWhereTheServiceListensNextTime) {
  auto server = std::make_unique<Server>(settings);
  server->start();
  // This one is a JPEG, which begins with the bytes ff d8 ff.
  const std::string url = Upload(*server, "\xff\xd8\xff and so on")["data"]["url"].text();
  const std::string elsewhere = "http://elsewhere/img/photo/1.png";  // not one of ours
  for (const auto& [child, image] : {std::pair{"g1", url}, {"g2", elsewhere}})
    ask(*server, "qembo/user/update", json({{"userId", child}, {"headImage", image}}));
  const std::string before = server->url();
  // Ends the first server and frees its port, so that the neighbour can take it and the next
  // server has to listen elsewhere.
  server.reset();
  httplib::Server neighbour;  // has taken the old port
  // stoi gets "8137/" and stops at the slash. Binding is enough to hold the port; the neighbour
  // never has to answer.
  neighbour.bind_to_port("127.0.0.1", std::stoi(before.substr(before.rfind(':') + 1)));
  server = std::make_unique<Server>(settings);
  server->start();
  const std::string now = ask(*server, "qembo/user/get-user")["data"]["headImage"].text();
  // The same path under the new address. The stored link of a photo must follow the service's
  // port, while the foreign link of g2 below must stay as it was.
  EXPECT_EQ(now, server->url() + url.substr(before.size()));
  EXPECT_EQ(httplib::Client("127.0.0.1", server->port()).Get(now.substr(server->url().size() - 1))->status, 200);
  EXPECT_EQ(ask(*server, "qembo/user/get-user", R"({"userId":"g2"})")["data"]["headImage"].text(), elsewhere);
}

// 26 small logs are sent and the last 20 remain. One that is too large is refused and pushes out
// none of them. The form names no child, yet closing an account empties the folder.
TEST_F(ServerTest, KeepsTheLastLogsUntilTheAccountIsClosed) {
  Server server(settings);
  server.start();
  httplib::Client client("127.0.0.1", server.port());
  const auto upload = [&](const std::string& content) {
    const httplib::MultipartFormDataItems form{{"profile", "Log", "", ""},
                                               {"multipartFile", content, "../../Log_1.bin", "text/plain"}};
    const auto reply = client.Post("/isg/oss/file-upload", form);
    // Taken means both an HTTP status of 200 and the code 0 inside the reply.
    return reply && reply->status == 200 && parsed(reply->body)["code"].integer(1) == 0;
  };
  const std::string folder = settings.data + "/log";
  EXPECT_TRUE(upload("one line"));
  std::string kept;
  EXPECT_TRUE(Files::read(folder + "/" + Files::list(folder).at(0), kept));
  EXPECT_EQ(kept, "one line");
  for (int i = 0; i < 25; ++i) EXPECT_TRUE(upload("more"));
  EXPECT_EQ(Files::list(folder).size(), 20u);
  EXPECT_FALSE(upload(std::string(9 << 20, 'x')));
  EXPECT_EQ(Files::list(folder).size(), 20u);
  ask(server, "qembo/user/cancel", R"({"userId":"g1","deviceCode":"tablet"})");
  EXPECT_TRUE(Files::list(folder).empty());
}

TEST_F(ServerTest, OnlyItsOwnerCanReadWhatItKeeps) {
  // The folder exists before the server does, so the server must narrow the rights of one it finds
  // and not merely create a new one properly.
  Files::makeFolder(settings.data);
  const Server server(settings);
  EXPECT_EQ(std::filesystem::status(settings.data).permissions(), std::filesystem::perms::owner_all);
}

// These connections are opened and then send nothing. If each of them held on to a worker, the
// real request would wait behind them until its 3 seconds were up.
TEST_F(ServerTest, SixtyIdleConnectionsHoldNobodyUp) {
  Server server(settings);
  server.start();
  const sockaddr_in address{AF_INET, htons(uint16_t(server.port())), {htonl(INADDR_LOOPBACK)}, {}};
  std::vector<int> idle(60);
  for (int& connection : idle) {
    connection = socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(connect(connection, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
  }
  httplib::Client client("127.0.0.1", server.port());
  client.set_read_timeout(3);
  // Any reply will do, whatever its status: the point is that it comes in time.
  EXPECT_TRUE(client.Get("/common/json/any.json"));
  for (const int connection : idle) close(connection);
}

TEST_F(ServerTest, FaultsReachTheClientAndEnd) {
  Files::write(settings.content + "/ab/T1L1.ab", std::string(100000, 'x'));
  Server server(settings);
  server.start();
  // Makes a new client each time, so no connection is left over from an earlier fault. The port is
  // fixed at this point, so the last calls also rely on the server taking the same one again.
  const auto get = [port = server.port()] { return httplib::Client("127.0.0.1", port).Get("/ab/T1L1.ab"); };
  server.set(Fault::Broken);
  // The reply breaks off before its end, so the client reports no result at all rather than a
  // short file.
  EXPECT_FALSE(get());
  server.set(Fault::Error);
  EXPECT_EQ(get()->status, 500);
  server.set(Fault::Silent);
  // Asks from another thread, since the call would block while the service is silent. Whether it
  // arrives before or after the fault ends is left to chance; it must end with 200 either way.
  auto waiting = std::async(std::launch::async, get);
  server.set(Fault::None);
  EXPECT_EQ(waiting.get()->status, 200);

  const int port = server.port();
  server.stop();
  EXPECT_FALSE(get());
  server.start();
  EXPECT_EQ(server.port(), port);
  EXPECT_EQ(get()->status, 200);
}

TEST_F(ServerTest, MarksOfTheDayEndWithIt) {
  Server server(settings);
  ask(server, "qembo/user/update-daily-cached-data", R"({"userId":"g1","key":"gameS","value":"4"})");
  ask(server, "isg/cache/set", R"({"userId":"g1","key":"week","value":"1","duration":604800})");
  const std::string sign = R"({"userId":"g1","code":"QB_XXDK_activity"})";
  EXPECT_EQ(ask(server, "qembo/user/add-sign", sign)["data"]["isSign"].integer(), 1);
  const std::string count = R"({"userId":"g1","key":"gameS","defaultValue":"0"})";
  EXPECT_EQ(ask(server, "qembo/user/get-daily-cached-data", count)["data"].text(), "4");
  // One day on, the daily value is back at its default, while the entry for 604800 seconds, seven
  // days, is still there. A new day also allows a new sign, the second.
  server.shiftClock(86400);
  EXPECT_EQ(ask(server, "qembo/user/get-daily-cached-data", count)["data"].text(), "0");
  EXPECT_EQ(ask(server, "isg/cache/get", R"({"userId":"g1","key":"week"})")["data"].text(), "1");
  EXPECT_EQ(ask(server, "qembo/user/get-sign-record", sign)["data"]["isSign"].integer(), 0);
  EXPECT_EQ(ask(server, "qembo/user/add-sign", sign)["data"]["signCount"].integer(), 2);
  EXPECT_NE(ask(server, "qembo/user/add-mobile-sign", sign)["code"].integer(), 0);  // once a day
  // Counts from the real time, so this is the day before the first sign. The latest sign now lies
  // two days ahead and still blocks another one.
  server.shiftClock(-86400);
  EXPECT_NE(ask(server, "qembo/user/add-sign", sign)["code"].integer(), 0) << "a clock set back makes no new day";
  EXPECT_EQ(ask(server, "qembo/user/get-sign-record", sign)["data"]["isSign"].integer(), 1);
  // Now the latest sign lies more than a year ahead. Holding on to it would keep the child from
  // signing for that long, so here the service must give way.
  server.shiftClock(-400 * 86400);
  EXPECT_EQ(ask(server, "qembo/user/add-sign", sign)["code"].integer(), 0) << "a clock that was a year ahead";
}

// 50 coins less 30 leave 20. A second payment of 30 is refused and must leave those 20 whole; the
// prop then costs exactly that much.
TEST_F(ServerTest, CoinsAndMembership) {
  Server server(settings);
  const std::string pay = R"({"userId":"g1","type":"integral","count":30})";
  ask(server, "ssg/integral/add-user-integral", R"({"userId":"g1","strategyCode":"coins_50"})");
  EXPECT_EQ(ask(server, "ssg/integral/consume-user-integral", pay)["data"].integer(), 20);
  EXPECT_EQ(ask(server, "ssg/integral/consume-user-integral", pay)["code"].integer(), ReplyCode::tooFewPoints);
  EXPECT_EQ(ask(server, "ssg/integral/get-integral")["data"]["count"].integer(), 20);
  EXPECT_EQ(ask(server, "ssg/prop/buy-prop", R"({"userId":"g1","propCode":"QB_prop_tsys"})")["code"].integer(), 0);
  EXPECT_EQ(ask(server, "ssg/integral/get-integral")["data"]["count"].integer(), 0);

  ASSERT_TRUE(buyMembership(server, "g1", "month"));
  EXPECT_EQ(ask(server, "united/order/unexpired-feepoint-list")["feepointList"][size_t(0)]["orderType"].text(),
            "month");
  // 40 days are longer than any month, so the membership has run out and the list is empty.
  server.shiftClock(40 * 86400);
  EXPECT_EQ(ask(server, "united/order/unexpired-feepoint-list")["feepointList"].size(), 0u);
}

TEST_F(ServerTest, VouchersAreExchangedToTheLastOne) {
  // Puts in a strategy of the test's own that gives 3 vouchers. The settings must point to it
  // before the server is built, and the object is declared first so that it outlives the server.
  const OwnColumns columns(OwnColumns::ByCode{{"strategies", R"({"friend": {"type": "voucher", "integral": 3}})"}});
  settings.columns = columns.folder;
  Server server(settings);
  ask(server, "ssg/integral/add-user-integral", R"({"userId":"g1","strategyCode":"friend"})");
  const auto exchange = [&](int vouchers) {
    return ask(server, "qembo/user/exchange-integral-with-point", json({{"userId", "g1"}, {"pointCount", vouchers}}));
  };
  // Asking for 4 of 3 must fail without taking any, or the exchange of all 3 right after it could
  // not succeed.
  EXPECT_EQ(exchange(4)["code"].integer(), ReplyCode::tooFewVouchers);
  EXPECT_EQ(exchange(3)["data"]["current"].integer(), 3);
  EXPECT_EQ(exchange(1)["code"].integer(), ReplyCode::tooFewVouchers);
}

TEST_F(ServerTest, RewardsComeOnceAndTheTowerFloorByFloor) {
  for (int level = 1; level <= 5; ++level)
    Files::write(settings.content + "/ab/GamePrimaryT2L" + std::to_string(level) + ".ab", "bundle");
  Server server(settings);
  // "extra" is JSON inside JSON, passed as text. The claim is refused until the task has made
  // progress, then pays 20 once, then is refused again.
  const std::string claim =
      json({{"userId", "g1"}, {"strategyCode", "task_20"}, {"extra", R"({"taskCode":"DailyTask001"})"}});
  EXPECT_NE(ask(server, "ssg/integral/execute-strategy", claim)["code"].integer(), 0);
  ask(server, "ssg/task/accept-and-execute", R"({"userId":"g1","taskCode":"DailyTask001","progress":1})");
  EXPECT_EQ(ask(server, "ssg/integral/execute-strategy", claim)["data"]["userCount"].integer(), 20);
  EXPECT_NE(ask(server, "ssg/integral/execute-strategy", claim)["code"].integer(), 0);

  EXPECT_EQ(ask(server, "ssg/task/challenge-config")["data"]["contentCode"].text(), "QB1009900006")
      << "only unit 2 exists";
  // Starting costs 10, so 20 become 10. The lost attempt uses up the start and leaves the child on
  // floor 1; the next start takes the last 10, and winning leads to floor 2.
  EXPECT_EQ(ask(server, "ssg/task/start-challenge")["data"]["userCount"].integer(), 10);
  const auto end = [&](bool pass) {
    const std::string body = json({{"userId", "g1"}, {"pass", pass}, {"score", "95"}});
    return ask(server, "ssg/task/end-challenge", body)["data"]["progress"].integer();
  };
  EXPECT_EQ(end(false), 1);
  EXPECT_EQ(end(true), 0) << "no play was begun";
  EXPECT_NE(ask(server, "ssg/task/restart-challenge")["code"].integer(), 0) << "nor can it be tried again";
  EXPECT_EQ(ask(server, "ssg/task/start-challenge")["data"]["userCount"].integer(), 0);
  EXPECT_EQ(end(true), 2);
  EXPECT_EQ(ask(server, "ssg/task/challenge-records")["data"][size_t(0)]["score"].text(), "95");
  EXPECT_NE(ask(server, "ssg/task/rechallenge", R"({"userId":"g1","progress":2})")["code"].integer(), 0);

  ask(server, "ssg/integral/add-user-integral", R"({"userId":"g1","strategyCode":"coins_50"})");
  EXPECT_EQ(ask(server, "ssg/task/start-challenge")["data"]["userCount"].integer(), 40);
  // Starting took 10 of the 50 coins, and trying again takes 5 more.
  EXPECT_EQ(ask(server, "ssg/task/restart-challenge")["data"]["userCount"].integer(), 35) << "cheaper, but not free";
}

// "play" names an attempt. Sent again under the same name before it was played to its end, it
// costs nothing more. The coins run 100, 90 for the start, 80 for playing floor 1 again, 70 for
// the next start, 65 for trying again at half the price, and 55 for the last one.
TEST_F(ServerTest, AFloorThatClosingBreaksOffIsPaidOnce) {
  offerTheCourse(settings.content);
  Server server(settings);
  ask(server, "ssg/integral/add-user-integral", R"({"userId":"g1","strategyCode":"coins_100"})");
  const auto coinsAfter = [&](const char* path, const char* play, int floor = 1) {
    const std::string body = json({{"userId", "g1"}, {"orderType", "free"}, {"play", play}, {"progress", floor}});
    const Value reply = ask(server, path, body);
    EXPECT_EQ(reply["code"].integer(1), 0) << path << " " << play;
    return ask(server, "ssg/integral/get-integral")["data"]["count"].integer();
  };
  const auto win = [&] { ask(server, "ssg/task/end-challenge", R"({"userId":"g1","pass":true,"score":"95"})"); };
  // The same start sent five times, as after an app that was closed each time, is paid once: 90
  // and not 50.
  for (int start = 0; start < 5; ++start) EXPECT_EQ(coinsAfter("ssg/task/start-challenge", "first"), 90);
  win();
  EXPECT_EQ(coinsAfter("ssg/task/rechallenge", "again"), 80);
  EXPECT_EQ(coinsAfter("ssg/task/start-challenge", "second"), 70) << "while the one below is still to be had";
  // The play "again" was paid for but never finished. Starting another floor in between does not
  // use it up.
  EXPECT_EQ(coinsAfter("ssg/task/rechallenge", "again"), 70);
  EXPECT_EQ(coinsAfter("ssg/task/restart-challenge", "third"), 65) << "the second was had";
  win();
  EXPECT_EQ(coinsAfter("ssg/task/rechallenge", "third", 2), 55) << "that one, too";
}

TEST_F(ServerTest, PhoneBindingNeedsTheCodeThatWasSent) {
  Server server(settings);
  const std::string phone = "13012345678";
  const std::string bind = json({{"deviceCode", "tablet"}, {"thirdType", "phone"}, {"thirdId", phone}, {"uid", "g1"}});
  const auto confirm = [&](const std::string& code, const std::string& number) {
    return ask(server, "phone/verifyCode", json({{"phoneNumber", number}, {"verifyCode", code}}))["code"].integer();
  };
  EXPECT_EQ(ask(server, "phone/send-verifyCode", json({{"phoneNumber", phone}}))["code"].integer(1), 0);
  EXPECT_EQ(ask(server, "phone/send-verifyCode", json({{"phoneNumber", phone}}))["code"].integer(),
            ReplyCode::askedTooOften);
  EXPECT_EQ(confirm("1", phone), 1);
  // The number is known and a code was sent, but it has not been confirmed yet, so the sign-in
  // must fail.
  EXPECT_NE(ask(server, "user/login", bind)["code"].integer(), 0);
  std::string code;
  ASSERT_TRUE(Files::read(settings.data + "/sms/" + phone + ".txt", code));
  EXPECT_EQ(confirm(code, phone), 0);
  EXPECT_EQ(ask(server, "user/login", bind)["bindUid"].text(), "g1");
  // "thridIds" is spelled this way on the wire, as is the path "thrid/unbind" further down; both
  // sides must keep to it.
  EXPECT_EQ(ask(server, "device/bind-list", R"({"deviceCode":"tablet"})")["userMap"]["g1"]["thridIds"]["phone"].text(),
            phone);

  const std::string guessed = "13012345679";
  ask(server, "phone/send-verifyCode", json({{"phoneNumber", guessed}}));
  // Five wrong guesses use up the code. The sixth attempt is the right one and still fails.
  for (int guess = 0; guess < 5; ++guess) EXPECT_NE(confirm("1", guessed), 0);
  ASSERT_TRUE(Files::read(settings.data + "/sms/" + guessed + ".txt", code));
  EXPECT_NE(confirm(code, guessed), 0) << "nobody may guess on and on";
}

// The account decides which child is meant: aunt was first used for g2, so it leads to g2 on the
// tablet, too, although the request offers g1. The tablet then drops g1 and lists g2 alone.
TEST_F(ServerTest, ADeviceBelongsToWhoeverSignedInLast) {
  Server server(settings);
  const auto signIn = [&](const char* device, const char* account, const char* as) {
    return ask(server, "user/login",
               json({{"deviceCode", device}, {"thirdType", "wx"}, {"thirdId", account}, {"uid", as}}))["bindUid"]
        .text();
  };
  EXPECT_EQ(signIn("telephone", "aunt", "g2"), "g2");
  EXPECT_EQ(signIn("tablet", "mother", "g1"), "g1");
  EXPECT_EQ(signIn("tablet", "aunt", "g1"), "g2");
  const Value users = ask(server, "device/bind-list", R"({"deviceCode":"tablet"})")["userMap"];
  ASSERT_EQ(users.size(), 1u);
  EXPECT_TRUE(users["g2"]);
}

TEST_F(ServerTest, AChildStaysOnEachOfItsDevices) {
  Server server(settings);
  // One body serves all paths, so it names the child twice: as "uid" for signing in and as
  // "userId" for closing.
  const auto on = [&](const char* path, const char* device) {
    return ask(
        server, path,
        json({{"deviceCode", device}, {"thirdType", "wx"}, {"thirdId", "mother"}, {"uid", "g1"}, {"userId", "g1"}}));
  };
  const auto isSignedIn = [&](const char* device) { return bool(on("device/bind-list", device)["userMap"]["g1"]); };
  const auto isGuest = [&](const char* device) { return on("device/bind-list", device)["guest"].text() == "g1"; };
  for (const char* device : {"tablet", "telephone", "television"}) on("user/login", device);
  for (const char* device : {"tablet", "telephone", "television"}) EXPECT_TRUE(isSignedIn(device)) << device;
  // Signing out touches this one device; the tablet stays signed in.
  on("user/logout", "television");
  EXPECT_FALSE(isSignedIn("television"));
  EXPECT_TRUE(isSignedIn("tablet"));

  // Dissolving the account changes the child everywhere it is signed in: on both devices it turns
  // into the guest. Signing in again on one of them brings it back on the other, and closing
  // removes it from both.
  on("thrid/unbind", "tablet");
  for (const char* device : {"tablet", "telephone"}) EXPECT_TRUE(isGuest(device)) << device;
  on("user/login", "tablet");
  EXPECT_TRUE(isSignedIn("telephone"));
  on("qembo/user/cancel", "tablet");
  for (const char* device : {"tablet", "telephone"}) EXPECT_FALSE(isSignedIn(device) || isGuest(device)) << device;
}

// While brother has an account, the tablet needs another guest and gets sister. When his account
// is dissolved he becomes the guest again, ahead of her, but she is not lost: once he signs in,
// the tablet returns to her and makes no third child.
TEST_F(ServerTest, AChildWithoutAnAccountAnyMoreIsTheDevicesGuest) {
  Server server(settings);
  const auto guest = [&] { return ask(server, "device/bind-list", R"({"deviceCode":"tablet"})")["guest"].text(); };
  const std::string brother = guest();
  const std::string account =
      json({{"deviceCode", "tablet"}, {"thirdType", "wx"}, {"thirdId", "mother"}, {"uid", brother}});
  ask(server, "user/login", account);
  const std::string sister = guest();
  EXPECT_NE(sister, brother);
  ask(server, "thrid/unbind", account);
  EXPECT_EQ(guest(), brother);
  ask(server, "user/login", account);
  EXPECT_EQ(guest(), sister) << "who has waited meanwhile";
}

}  // namespace
}  // namespace app::service
