/*
 * Runs the connector, and the outbox that sends through it, against a scripted server. `answer`
 * turns a request into a status and a body, and `sent` records what arrived, with path, body,
 * authorization and key. Requests are started first and brought to their end by finish(), so what
 * callbacks have gathered is looked at only afterwards. stop() and start() take the server away
 * and bring it back, which is how the no-network panel and Retry are reached. Much of what is set
 * here is static state of the app: the user id, the token's time stamp, the address prefixes and
 * the panel hook.
 */
#include "app/net/WebConnector.h"

#include "app/baselib/Digest.h"
#include "app/core/DateTime.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/OwnService.h"
#include "app/net/WebMgr.h"
#include "app/net/net_test.h"
#include "app/net/records/Coins.h"
#include "app/net/records/Users.h"

namespace app {

using WebConnectorTest = NetTest;

// Calls are appended, not overwritten, so a second callback or a callback of the wrong kind shows
// in the text. A reply with code 0 and data "a" adds "0a ", a failure adds "-1 " or "error ". The
// handlers hold `this`, so the object must live until finish() has returned.
struct AllReplies {  // of one request: all calls that came
  std::string calls;
  void take(const UF_GetNickResponse& reply) { calls += std::to_string(reply.code) + reply.data + " "; }
  void askNick(bool takesErrors = false) {
    WebMgr::GetNick(
        {}, [this](const UF_GetNickResponse& reply) { take(reply); },
        takesErrors ? Handler<>([this] { calls += "error "; }) : Handler<>());
  }
};

// The two expectations differ only where the connector itself finds a failure. Code 7 is a reply
// the service gave, so it reaches `callBack` even when an error callback exists. A 404 or 500
// counts as a failure although its body says code 0: the status goes first.
TEST_F(WebConnectorTest, EveryRequestEndsInExactlyOneCallback) {
  const struct {
    int status;
    const char *body, *plain, *withErrorCallback;
  } cases[] = {
      {200, R"({"code":0,"data":"小星","extra":[1]})", "0小星 ", "0小星 "},
      {200, R"({"code":7,"text":"no"})", "7 ", "7 "},
      {200, "{}", "0 ", "0 "},
      {200, R"({"code":0,"data":5})", "-1 ", "error "},  // a number where the record has text
      {200, R"({"code":null})", "-1 ", "error "},
      {200, "null", "-1 ", "error "},
      {200, "", "-1 ", "error "},
      {200, "<html>", "-1 ", "error "},
      {404, R"({"code":0})", "-1 ", "error "},
      {500, R"({"code":0})", "-1 ", "error "},
      {401, "", "-1 ", "error "},  // also with each new token
  };
  for (const auto& one : cases) {
    // Token requests succeed in all cases. So the 401 row gets a new token, is refused with that
    // one too, and must then end instead of renewing for ever.
    answer = [&](const Sent& request) {
      return request.path == "/isg/token" ? Answer{200, R"({"data":"new"})"} : Answer{one.status, one.body};
    };
    AllReplies plain, withErrorCallback;
    plain.askNick();
    withErrorCallback.askNick(true);
    finish();
    EXPECT_EQ(plain.calls, one.plain) << one.status << one.body;
    EXPECT_EQ(withErrorCallback.calls, one.withErrorCallback) << one.status << one.body;
  }
}

// The path is: sent without a token, refused with 401, a token fetched, the request sent again
// with it. The caller sees one reply and nothing of the detour.
TEST_F(WebConnectorTest, RefusedTokenIsRenewedOnceAndTheRequestWrittenAnew) {
  answer = [&](const Sent& request) {
    if (request.path == "/isg/token") {
      // The user changes while the token is fetched. A body kept from the first sending would
      // still say "g1"; the last check wants "g2", which proves that `fill` ran again.
      ID::usrId = "g2";
      return Answer{200, R"({"code":0,"data":"new"})"};
    }
    return request.authorization == "new" ? Answer{200, R"({"code":0})"} : Answer{401, ""};
  };
  ID::usrId = "g1";
  int replies = 0;
  WebMgr::UsrInfoGet({}, [&](const UF_InfoGetResponse& reply) { replies += reply.code == 0; });
  finish();
  EXPECT_EQ(replies, 1);
  EXPECT_EQ(paths(), "/qembo/user/get-user /isg/token /qembo/user/get-user ");
  EXPECT_EQ(sent[0].authorization, "");
  EXPECT_EQ(toJson(sent[1].body), R"({"appbyyourself":"noNeeded"})");
  EXPECT_EQ(toJson(sent[0].body), R"({"appCode":"a1","userId":"g1","versionCode":"2.3.0"})");
  EXPECT_EQ(sent[2].body["userId"].text(), "g2") << "the user of the moment of sending";
  EXPECT_FALSE(Preferences::has("token")) << "only its time stamp is kept";
  ID::usrId.clear();

  // Status 200 with code 9 brings no token. The request that was refused must then fail once, not
  // wait and not be repeated.
  answer = [](const Sent& request) { return Answer{request.path == "/isg/token" ? 200 : 401, R"({"code":9})"}; };
  AllReplies refused;
  refused.askNick();
  finish();
  EXPECT_EQ(refused.calls, "-1 ") << "the server gives no new token";
}

// The limit itself still counts as alive: at an age of 36000 seconds one request goes out, at
// 36001 there are two, the token's and then the nickname's.
TEST_F(WebConnectorTest, OldTokenIsRenewedBeforeTheRequest) {
  for (const int age : {0, 36000, 36001}) {
    // The checks count requests, so those of the age before must go.
    sent.clear();
    Preferences::set("tokenTimeStamp", std::to_string(DateTimeTool::GetTimeStamp() - age));
    AllReplies outcome;
    outcome.askNick();
    finish();
    EXPECT_EQ(outcome.calls, "0 ");
    EXPECT_EQ(sent.size(), age > 36000 ? 2u : 1u) << age;
  }
}

// Three callers wait behind one panel: a request without an error callback, one with it, and a
// caller that wants just a token. A failed retry leaves all of them waiting; a successful one
// completes each of them once.
TEST_F(WebConnectorTest, WithoutNetworkThePanelShowsOnceAndRetryGoesOn) {
  int panels = 0;
  std::string retries;
  WebConnector::ShowNoNetwork = [&] { ++panels; };
  const auto retry = [&] {
    WebConnector::Retry([&](bool isBack) { retries += isBack ? "back " : "no "; });
    finish();
  };
  stop();
  AllReplies first, second;
  first.askNick();
  second.askNick(true);
  WebConnector::GetToKen([&](bool held) { retries += held ? "token " : "none "; });
  finish();
  retry();
  // Waiting is no outcome: not even the error callback of `second` may run while the panel shows.
  EXPECT_EQ(first.calls + second.calls, "");
  EXPECT_EQ(retries, "no ");
  EXPECT_EQ(panels, 1);

  start();
  retry();
  EXPECT_EQ(first.calls + "|" + second.calls, "0 |0 ");
  // The order counts too: Retry tells its own caller "back" before the waiting token request is
  // told of its token.
  EXPECT_EQ(retries, "no back token ");
  stop();
  first.askNick();
  finish();
  EXPECT_EQ(panels, 2) << "a new breakdown shows it again";
}

// Tells a missing answer from a bad one. The token request is the special case: while no token has
// ever been held, an error status for it keeps the panel up, later it does not.
TEST_F(WebConnectorTest, OnlyAMissingAnswerShowsThePanelAndAnyAnswerEndsIt) {
  int panels = 0;
  std::string got;
  bool isBack = false;
  WebConnector::ShowNoNetwork = [&] { ++panels; };
  const auto retry = [&] {
    WebConnector::Retry([&](bool found) { isBack = found; });
    finish();
  };
  int tokenStatus = 500;
  // Apart from the token's path everything is answered with 503. `tokenStatus` is captured by
  // reference, so changing it below changes the server's behaviour without a new `answer`.
  answer = [&](const Sent& request) {
    const bool isToken = request.path == "/isg/token";
    return Answer{isToken ? tokenStatus : 503, isToken ? R"({"code":0,"data":"t"})" : ""};
  };
  WebConnector::GetToKen([&](bool held) { got += held ? "token " : "none "; });
  finish();
  retry();
  EXPECT_EQ(panels, 1) << "without a first token nothing works";
  EXPECT_FALSE(isBack);
  tokenStatus = 200;
  retry();
  EXPECT_TRUE(isBack);
  EXPECT_EQ(got, "token ");

  // A record, a GET and a form upload each meet the 503 and end with -1. The panel count stays at
  // 1, since a server that answers is there.
  AllReplies outcome;
  outcome.askNick();
  WebConnector::HttpGetServer<UF_GetNickResponse>(url + "/a",
                                                  [&](const UF_GetNickResponse& reply) { outcome.take(reply); });
  WebMgr::UploadUserHeadImg({{"a", "b"}},
                            [&](const UF_UploadUserHeadImgResponse& reply) { got += std::to_string(reply.code); });
  finish();
  EXPECT_EQ(outcome.calls + got, "-1 -1 token -1");
  EXPECT_EQ(panels, 1);

  stop();
  outcome.askNick();
  finish();
  EXPECT_EQ(panels, 2);
  // A token from before is held now, so the 500 for a new one no longer keeps the child waiting.
  // The held request goes on, meets the 503 and adds the third "-1 ".
  tokenStatus = 500;
  start();
  retry();
  EXPECT_TRUE(isBack) << "the network is there, although the server gives no new token";
  EXPECT_EQ(outcome.calls, "-1 -1 -1 ");
}

TEST_F(WebConnectorTest, UsageLogsAndQuietRequestsFailWithoutThePanel) {
  int panels = 0;
  WebConnector::ShowNoNetwork = [&] { ++panels; };
  stop();
  // With age 0 the request itself finds no server; with 36001 the renewal before it does. Neither
  // way may lead to the panel.
  for (const int tokenAge : {0, 36001}) {
    Preferences::set("tokenTimeStamp", std::to_string(DateTimeTool::GetTimeStamp() - tokenAge));
    AllReplies outcome;
    WebMgr::GetNick.Quietly({}, [&](const UF_GetNickResponse& reply) { outcome.take(reply); });
    WebMgr::AddAccessLog("QB_map_column");
    finish();
    EXPECT_EQ(outcome.calls, "-1 ");
  }
  EXPECT_EQ(panels, 0);
}

// The first sending gets a 500, so nobody knows whether it took effect. Sending the same again
// must carry the same key, or the child could pay twice, even when another purchase succeeded in
// between.
TEST_F(WebConnectorTest, APurchaseInDoubtKeepsItsKeyWhateverIsBoughtMeanwhile) {
  const auto keysOf = [this](const auto& endpoint, auto request, auto field) {  // of this, another and this again
    std::vector<std::string> keys;
    for (const char* wanted : {"this", "another", "this"}) {
      request.*field = wanted;
      // `keys` is empty during the first of the three sendings only, so that one fails and the
      // other two succeed.
      answer = [&](const Sent&) { return keys.empty() ? Answer{500, ""} : Answer{200, R"({"code":0})"}; };
      endpoint(request);
      finish();
      keys.push_back(sent.back().key);
    }
    return keys;
  };
  const auto coins = keysOf(WebMgr::CoinUse, UF_CoinUseRequest(), &UF_CoinUseRequest::description);
  EXPECT_EQ(coins[0], coins[2]);
  EXPECT_NE(coins[0], coins[1]);
  // For a name the rule is reversed. Say "this" took effect unnoticed and "another" followed: with
  // the first key the service would take the third request for the first, do nothing, and
  // "another" would stay.
  const auto names = keysOf(WebMgr::UsrInfoUpdate, UF_InfoUpdateRequest(), &UF_InfoUpdateRequest::nickname);
  EXPECT_NE(names[0], names[2]) << "the name that was given meanwhile would stay";
}

// An answer with code 0 does not by itself take a letter out of the outbox. It stays until the
// token request is answered with a token as well.
TEST_F(WebConnectorTest, WhoSaysYesToEverythingIsNotOurService) {
  OwnService::Learn(true);
  Outbox& outbox = *Outbox::Instance();
  UF_UpdateBrainRequest earned;
  earned.userId = "g1";
  earned.brainScore = 5;
  const auto send = [&] {
    outbox.Flush();
    world.frame(0.01);
    finish();
  };
  Outbox::Send(WebMgr::UpdateBrain, earned);
  send();
  EXPECT_FALSE(outbox.IsEmpty());
  answer = [](const Sent& one) {
    return Answer{200, one.path.ends_with("/isg/token") ? R"({"code":0,"data":"t"})" : R"({"code":0})"};
  };
  send();
  EXPECT_TRUE(outbox.IsEmpty());

  // The same letter is now refused with code 20807, and it must be dropped rather than kept for
  // another attempt.
  answer = [](const Sent& one) {
    return Answer{200, one.path.ends_with("/isg/token") ? R"({"code":0,"data":"t"})" : R"({"code":20807})"};
  };
  Outbox::Send(WebMgr::UpdateBrain, earned);
  send();
  // The stored file is compared, not just IsEmpty(): an empty list must really have been written,
  // as an empty text would not match.
  std::string kept;
  outbox.Flush();
  world.frame(0.01);
  Files::read(folder + "/outbox.json", kept);
  EXPECT_EQ(kept, "[]") << "of a child whose account was closed nothing stays";
}

// A refusal comes in two shapes, status 404 or status 200 with code 500. Both must give Refused to
// a direct caller and remove the letter from the outbox, so that it does not block later ones.
TEST_F(WebConnectorTest, WhatAnotherServiceRefusesHoldsUpNothing) {
  OwnService::Learn(false);
  for (const Answer& refusal : {Answer{404, ""}, Answer{200, R"({"code":500})"}}) {
    answer = [=](const Sent& one) {
      return one.path.ends_with("/isg/token") ? Answer{200, R"({"code":0,"data":"t"})"} : refusal;
    };
    // Starts with a value other than the expected one, so a callback that never came fails the
    // check.
    Outcome told = Outcome::Done;
    WebMgr::CoinUse({}, [&](const UF_CoinUseResponse& reply) { told = reply.outcome(); });
    Outbox::Send(WebMgr::CoinAdd, {});
    world.frame(0.01);
    finish();
    EXPECT_EQ(told, Outcome::Refused) << refusal.status;
    EXPECT_TRUE(Outbox::Instance()->IsEmpty()) << refusal.status;
  }
}

// Sending: a nickname set to "" goes out as text, an untouched birthday as null. Receiving: ""
// counts as data, while null and a missing field do not.
TEST_F(WebConnectorTest, EmptyIsNotAbsent) {
  UF_InfoUpdateRequest request;
  request.nickname = "";
  const Value body = jsonOf(toJson(request));
  EXPECT_EQ(body["nickname"].kind(), Value::Text);
  EXPECT_EQ(body["birthday"].kind(), Value::Null);

  for (const auto& [text, hasData] : {std::pair{R"({"data":""})", true}, {R"({"data":null})", false}, {"{}", false}}) {
    answer = [text = text](const Sent&) { return Answer{200, text}; };
    // Starts as the opposite of what is expected, so the check fails if no reply comes.
    bool told = !hasData;
    WebMgr::GetNick({}, [&](const UF_GetNickResponse& reply) { told = reply.hasData; });
    finish();
    EXPECT_EQ(told, hasData) << text;
  }
}

TEST_F(WebConnectorTest, TokenGoesOnlyToConfiguredServers) {
  answer = [](const Sent&) { return Answer{200, R"({"data":"secret"})"}; };
  WebConnector::GetToKen();
  finish();
  const auto sentTo = [&](const std::string& address) {
    sent.clear();
    WebConnector::HttpSendServer<std::string>(address, "{}", [](const std::string&) {});
    finish();
    return sent.at(0).authorization;
  };
  EXPECT_EQ(sentTo(url + "/a"), "secret");
  EXPECT_EQ(sentTo(url + "/acc/b"), "secret");
  // The prefix now ends in "/api". "/api/c" lies below it, but "/apis/c" merely begins with the
  // same letters, so comparing text without regard to the path's pieces would give the token away.
  PathUtility::urlGamePrefix = url + "/api";
  EXPECT_EQ(sentTo(url + "/api/c"), "secret");
  EXPECT_EQ(sentTo(url + "/apis/c"), "");
  EXPECT_EQ(sentTo(url + "/img/c"), "");
}

TEST_F(WebConnectorTest, EncipheredAuthorizationCarriesANewTimeStampEachTime) {
  PathUtility::isEncrypt = true;
  answer = [](const Sent&) { return Answer{200, R"({"code":0,"data":"t","text":5})"}; };
  WebConnector::GetToKen();
  WebConnector::GetToKen();
  finish();
  EXPECT_EQ(sent[0].path, "/isg/token/get");
  EXPECT_EQ(sent[0].body["userId"].text().size(), 56u);
  EXPECT_EQ(sent[0].body["userId"].text(), sent[1].body["userId"].text()) << "one id for the whole run";
  // Each value moves the stamp on by one: from 100 the two calls use 101 and 102.
  WebConnector::ServerTimeStampCache = 100;
  const std::string first = WebConnector::Token(), second = WebConnector::Token();
  EXPECT_NE(first, second);
  EXPECT_EQ(WebConnector::ServerTimeStampCache, 102);
  // Setting the clock back to 100 must not bring 101 again. The next value is 103, one past the
  // highest handed out so far.
  WebConnector::ServerTimeStampCache = 100;
  WebConnector::Token();
  EXPECT_EQ(WebConnector::ServerTimeStampCache, 103) << "none is handed out twice";
}

TEST_F(WebConnectorTest, EnvelopeReadsAndSetsByName) {  // as scripts do
  ID::usrId.clear();
  UF_InfoGetRequest request;
  Value value;
  EXPECT_TRUE(getField(request, "appCode", value));
  EXPECT_EQ(value.text(), "a1");
  EXPECT_TRUE(setField(request, "userId", "g7"));
  EXPECT_EQ(toJson(request), R"({"appCode":"a1","userId":"g7","versionCode":"2.3.0"})");
  // An emptied user id is still written, as "", and not left out.
  request.userId.clear();
  EXPECT_EQ(toJson(request), R"({"appCode":"a1","userId":"","versionCode":"2.3.0"})");
}

// Masking goes by field name at any depth, also inside JSON that is itself a text value, and a
// masked number becomes the text "***". What is not JSON cannot be searched by name, so only its
// length is shown: "token=abc" gives "(9 bytes)".
TEST(Masked, LogsShowNoSecrets) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"phoneNumber":"13800000000","verifyCode":"1234","type":"login"})",
       R"({"phoneNumber":"***","verifyCode":"***","type":"login"})"},
      {R"({"data":[{"accessToken":"a","password":"b","name":"c"}]})",
       R"({"data":[{"accessToken":"***","password":"***","name":"c"}]})"},
      {R"({"extra":"{\"clientPhone\":138}"})", R"({"extra":"{\"clientPhone\":\"***\"}"})"},
      {"token=abc", "(9 bytes)"},
  };
  for (const auto& [json, shown] : cases) EXPECT_EQ(WebConnector::Masked(json), shown);
}

}  // namespace app
