/*
 * Carries a request from its call to its reply. Send settles consent and the age of the token,
 * Post builds the request with its headers, and Answered decides whether to renew the token, wait
 * for the network or hand the reply over. Read and Fail then turn a reply into the caller's
 * record. The token, the list of those waiting and the keys of doubtful requests are shared by all
 * calls, and a retry goes through Post again with the same Call.
 */
#include "app/net/WebConnector.h"

#include <algorithm>
#include <map>
#include <unordered_set>

#include "app/baselib/Digest.h"
#include "app/core/DateTime.h"
#include "app/core/GameRoot.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/Consent.h"
#include "app/net/LogPnlName.h"
#include "app/net/Outcome.h"
#include "app/net/Outgoing.h"
#include "app/net/WebMgr.h"
#include "app/net/WebProxy.h"
#include "app/net/records/Envelopes.h"
#include "engine/files.h"

namespace app {

namespace {

std::vector<Handler<>> waiting;          // for the network; while there are any, the panel shows
std::unordered_set<int64_t> timeStamps;  // already handed out

// By address, the last request if nobody knows whether it has acted. Of purchases each, for another one in between does
// not settle them; whereas a name that is changed back must be written again.
struct Doubtful {
  std::string body, key;
};
std::map<std::string, Doubtful> doubtful;

// Two purchases with different bodies get an entry each; any other address has one, which the next
// failure there replaces.
std::string doubtOf(const std::string& url, const std::string& body) {
  const char* const purchases[] = {UriName::uf_coinUse, UriName::qembo_gift_use_gift, "ssg/prop/buy-prop"};
  const bool isPurchase = std::ranges::any_of(purchases, [&](const char* path) { return url.ends_with(path); });
  return isPurchase ? url + body : url;
}

// Sending the same body again reuses the key of the failed try, by which a server can recognise
// the repeat. Any other body gets a new key. The entry is taken out either way, and Answered puts
// it back if the request fails once more.
std::string keyFor(const HttpRequest& request) {
  const auto last = doubtful.extract(doubtOf(request.url, request.body));
  return last && last.mapped().body == request.body ? last.mapped().key : UUID::Create();
}

// What is listed here is dropped once consent is taken back, and is otherwise sent quietly, so
// that a lost log never brings up the panel.
bool isUsageLog(const std::string& url) {
  using N = UriName;
  const char* const logs[] = {N::uf_addAccessLogRequest, N::uf_addOrderFailedLogRequest,
                              N::uf_buttonLog,           N::uploadDeviceInfo,
                              N::vedioStartLog,          N::vedioEndLog,
                              N::updatePopUpRecord,      N::recordUnitGamePlayLog,
                              N::addBusinessLogKorvel,   N::addActivityLog,
                              N::addOrderSuccessLog};
  return std::any_of(std::begin(logs), std::end(logs), [&](const char* path) { return url.ends_with(path); });
}

struct Authorization : Record {
  std::string token, userId, appCode;
  int64_t timestamp;
  FIELDS(Record, token, userId, appCode, timestamp)
};

// Looks for parts of names in any case, so "userPhoneNo" is hidden by "phone". It would rather
// hide too much: "capacity" contains "city".
bool isSecret(std::string key) {
  for (char& c : key) c = char(tolower(c));
  for (const char* secret : {"password", "token", "verifycode", "phone", "mobile", "thirdid", "idcard", "realname",
                             "authorization", "nickname", "birthday", "headimage", "province", "city", "address"})
    if (key.find(secret) != key.npos) return true;
  return false;
}
Value masked(const Value& value) {
  // Some records carry another as text; it is unpacked, masked and packed again, or its fields
  // would reach the log as they are.
  if (value.kind() == Value::Text && value.text().starts_with('{')) {
    const Value inner = jsonOf(value.text());
    return inner ? Value(toJson(masked(inner))) : value;
  }
  if (value.text().starts_with("http")) return value.text().substr(0, value.text().find('?'));  // a query may be a key
  if (value.kind() != Value::Map && value.kind() != Value::List) return value;
  Value to = value.kind() == Value::Map ? Value::map() : Value::list();
  for (const Value::Member& member : value.members()) {
    const bool plain = member.value.kind() == Value::Text || member.value.isNumber();
    to.add(member.key, plain && isSecret(member.key) ? Value("***") : masked(member.value));
  }
  return to;
}

// "http://host:80" must not give the token to "http://host:8080" or "http://host:80@elsewhere".
bool isConfigured(const std::string& url) {
  // Pointers, as the prefixes are filled in at start-up. One that is still empty must be skipped,
  // for every address starts with an empty text.
  const std::string* const servers[] = {&WebMgr::urlPrefix, &PathUtility::accoutUrlPrefix, &PathUtility::bossUrlPrefix};
  return std::any_of(std::begin(servers), std::end(servers), [&](const std::string* server) {
    return !server->empty() && url.starts_with(*server) &&
           (server->ends_with('/') || url.size() == server->size() || url[server->size()] == '/');
  });
}

std::string whatFailed(const HttpReply& reply) {
  return reply.status ? "HTTP status " + std::to_string(reply.status) : reply.error;
}

}  // namespace

// Texts of 10000 bytes or more are not parsed, and like unreadable ones show only their size:
// "(12000 bytes)".
std::string WebConnector::Masked(const std::string& json) {
  const Value value = json.size() < 10000 ? jsonOf(json) : Value();
  return value ? toJson(masked(value)) : "(" + std::to_string(json.size()) + " bytes)";
}

// ---- one request ----

void WebConnector::Send(Call call) {
  if (call.kind != Call::NoToken) Outgoing::check(call.url, call.fill);
  const bool isLog = isUsageLog(call.url);
  if (isLog && Consent::isTakenBack) return call.done({.error = "nobody has agreed to that"});
  call.isQuiet |= isLog;
  // Open and NoToken calls pass without a look at the token's age. For NoToken this must be so: it
  // is how a token is fetched, and renewing one first would go round in circles.
  if (call.kind == Call::Open || call.kind == Call::NoToken || !TokenOverTime()) return Post(call);
  RenewToken(call, [=](bool held) {
    if (held) Post(call);
    else call.done({.error = "the server refused a new token"});
  });
}

// Whoever is quiet gets one try and then false; the others go through GetToKen, which may wait for
// the network.
void WebConnector::RenewToken(const Call& forCall, Handler<bool> done) {
  if (forCall.isQuiet) AskForToken(done, [=] { done(false); });
  else GetToKen(done);
}

void WebConnector::Post(Call call) {
  HttpRequest request{.url = call.url};
  // Runs again on each retry, so `fill` must be fit to be called more than once.
  call.fill(request);
  call.body = request.body;
  call.shown = request.body.empty() ? "" : Masked(request.body);
  Log::Info("request url:" + call.url + (call.shown.empty() ? "" : " json:" + call.shown), LogTags::Net);
  // The token is read at each post, so a retry after a renewal carries the new one. Addresses
  // outside the configured servers get none.
  if (call.kind != Call::Open && call.kind != Call::NoToken && isConfigured(call.url))
    if (const std::string token = Token(); !token.empty()) request.headers.push_back("Authorization: " + token);
  if (call.kind == Call::Plain) {
    // A retry of the same Call keeps its key. A form gets a new one, since keyFor compares bodies
    // alone.
    if (call.key.empty()) call.key = request.form.empty() ? keyFor(request) : UUID::Create();
    request.headers.push_back("Idempotency-Key: " + call.key);
  }
  // Copies the call, so the key, body and shown text must be set before this line; otherwise a
  // retry would go out under another key.
  const auto answered = [=](const HttpReply& reply) { Answered(call, reply); };
  if (WebProxy::proxyState && call.kind != Call::Open) WebProxy::HttpWebRequestPost(request, answered);
  else Http::send(request, answered);
}

void WebConnector::Answered(Call call, const HttpReply& reply) {
  if (!reply.ok())
    Log::Error("请求：" + call.url + "时出错,错误是：" + whatFailed(reply) +
                   (call.shown.empty() ? "" : "请求参数" + call.shown),
               LogTags::Net);
  if (call.kind == Call::NoToken) {
    // Set before `done`, because CanGoOn reads it when the failure is handled. These calls are not
    // retried here.
    tokenStatus = reply.status;
    return call.done(reply);
  }
  if (reply.status == 401 && call.kind != Call::Open && !call.renewed) {
    // The flag travels with the copy that is posted again, so a second 401 goes to the caller
    // instead of starting another renewal.
    call.renewed = true;
    return RenewToken(call, [=](bool held) {
      if (held) Post(call);
      else call.done(reply);
    });
  }
  // One that fails again although the network came back has a server that is gone; waiting would never end.
  const bool mayWait = !reply.status && !call.isQuiet && !std::exchange(call.waited, true);
  // False means that there is no panel to wait with, and the failure goes on to the caller.
  if (mayWait && WaitForNetwork([=] { Post(call); })) return;
  // A purchase that failed may still have been booked. Its key is kept, so that the same body sent
  // again is marked as the same request.
  if (!reply.ok() && call.kind == Call::Plain && !call.isQuiet)
    doubtful[doubtOf(call.url, call.body)] = {call.body, call.key};
  if (reply.ok() && call.kind != Call::Open)
    Log::Info("response result:" + Masked(reply.body) + " from request URL:" + call.url + ", params json:" + call.shown,
              LogTags::Net);
  call.done(reply);
}

// As an Open call it carries no token, goes past the proxy, and its reply is not logged.
void WebConnector::Download(const std::string& url, Handler<const HttpReply&> done) {
  Send({url, [](HttpRequest& to) { to.timeout = 0; }, done, Call::Open});  // large ones take their time
}

void WebConnector::SetJson(HttpRequest& to, std::string body) {
  to.method = "POST";
  to.headers.push_back("content-type: application/json;charset=utf-8");
  to.body = std::move(body);
}

bool WebConnector::Read(const std::string& url, const HttpReply& from, const FieldType& type, void* to, bool& hasData) {
  // Starts from the worse outcome, which stands if the reply cannot be read; a record that fits
  // replaces it by what its code says.
  Outcome::latest = from.isRefused() ? Outcome::Refused : Outcome::Unanswered;
  if (!from.ok()) return false;
  // Without a field table the target must be a std::string, and it takes the body as it is.
  // hasData is then left untouched, so the caller has to set it beforehand.
  if (!type.fields) {
    Outcome::latest = Outcome::Done;
    *static_cast<std::string*>(to) = from.body;
    return true;
  }
  const Value value = jsonOf(from.body);
  if (value && type.read(type, to, value)) {
    Outcome::latest = Outcome::Of(int(value["code"].integer()));
    hasData = bool(value["data"]);
    return true;
  }
  Log::Error("requestError " + url + "  the reply does not fit its record: " + Masked(from.body), LogTags::Net);
  return false;
}

// Sets only code and text, and leaves the record's other fields alone. A text target gets the
// whole failure as JSON, so whoever parses it finds a code there too.
void WebConnector::Fail(const HttpReply& from, const FieldType& type, void* to) {
  UF_BaseResponse failed;
  failed.code = Failed;
  failed.text = from.ok() ? "unreadable reply" : whatFailed(from);
  if (!type.fields) {
    *static_cast<std::string*>(to) = toJson(failed);
    return;
  }
  setField(type, to, "code", failed.code);
  setField(type, to, "text", failed.text);
}

// ---- the access token ----

bool WebConnector::TokenOverTime() {
  const int64_t now = DateTimeTool::GetTimeStamp();
  // With no stored time the default is now, which makes the age 0, and no renewal is asked for.
  const std::string stored = Preferences::text("tokenTimeStamp", std::to_string(now));
  return now - strtoll(stored.c_str(), nullptr, 10) > TOKEN_DEAD_SECOND;
}

std::string WebConnector::Token() {
  if (!PathUtility::isEncrypt || m_clientId.empty()) return m_Token;
  // The counter moves on before each try, so no stamp in the set is given twice: at 10, with 11
  // and 12 handed out, the next is 13.
  while (!timeStamps.insert(++ServerTimeStampCache).second)
    Log::Error("重点错误重复时间戳" + std::to_string(ServerTimeStampCache), LogTags::Net);
  // Keeps the set from growing without end; the counter itself goes on from where it is.
  if (timeStamps.size() > 100000) timeStamps.clear();
  return DESHelper::Encrypt(
      toJson(Authorization{{}, m_Token, m_clientId, GlobalConfig::Instance()->appCode(), ServerTimeStampCache}),
      DESHelper::KEY());
}

// `answered` learns whether a new token is held; `failed` is called when there was no sensible answer.
void WebConnector::AskForToken(Handler<bool> answered, Handler<> failed) {
  // Generic, because both token requests use it. A refusal is an answer and gives false; `failed`
  // is left for replies that made no sense.
  const auto take = [=](const auto& reply) {
    if (reply.code) {
      Log::Error("NETDEBUG-获取Token失败UF_TokenResponse.code：" + std::to_string(reply.code), LogTags::Net);
      return answered(false);
    }
    m_Token = reply.data;  // a secret: the disk learns its time alone
    Preferences::set("tokenTimeStamp", std::to_string(DateTimeTool::GetTimeStamp()));
    answered(true);
  };
  if (!PathUtility::isEncrypt) return WebMgr::GetHttpToken({}, take, failed);
  // Made once and kept until Reset, since the server gets it here and again in every authorization
  // record.
  if (m_clientId.empty()) m_clientId = UUID::Create();
  UF_TokenV2Request request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.userId = DESHelper::Encrypt(m_clientId, DESHelper::KEY());
  WebMgr::GetHttpTokenV2(request, take, failed);
}

// Without a first token nothing works, so any failure counts as no network. Later only a missing answer does.
bool WebConnector::CanGoOn() { return tokenStatus && !m_Token.empty(); }

void WebConnector::GetToKen(Handler<bool> done) {
  AskForToken(done, [=] {
    // Waits only while no token can be relied on, and then starts over with the same `done`. If it
    // can go on, or nothing can show the panel, the caller hears false at once.
    if (CanGoOn() || !WaitForNetwork([=] { GetToKen(done); })) done(false);
  });
}

void WebConnector::GetUnSafeToken(Handler<const std::string&> complete) {
  const auto take = [=](const UF_TokenResponse& reply) {
    // On a refusal the last token is given again, which is empty if there never was one. m_Token
    // is not touched.
    if (!reply.code) m_unSafeToken = reply.data;
    complete(m_unSafeToken);
  };
  WebMgr::GetHttpToken({}, take, [=] {
    if (CanGoOn() || !WaitForNetwork([=] { GetUnSafeToken(complete); })) complete(m_unSafeToken);
  });
}

// ---- no network ----

bool WebConnector::WaitForNetwork(Handler<> goOn) {
  // The caller must finish the request itself when this gives false, for `goOn` is then not kept.
  if (!ShowNoNetwork) return false;
  if (waiting.empty()) Log::Error("==========================无网络==========================", LogTags::Net);
  NetCheck::reachable = false;
  waiting.push_back(goOn);
  // Only the first to wait opens the panel; later ones join the list. It is added before the panel
  // shows, so a Retry from there already finds it.
  if (waiting.size() == 1) ShowNoNetwork();
  return true;
}

void WebConnector::Retry(Handler<bool> isBack) {
  const auto goOn = [=] {
    // Emptied before the handlers run, for one that fails again adds itself to the list. It then
    // finds the list empty and opens the panel anew, after isBack has been told.
    const std::vector<Handler<>> all = std::exchange(waiting, {});
    NetCheck::reachable = true;
    isBack(true);
    for (const Handler<>& one : all) one();
  };
  // Any answer proves the network, even a refused token. Without one, a token already held
  // together with an HTTP status is enough.
  AskForToken([=](bool) { goOn(); }, [=] { CanGoOn() ? goOn() : isBack(false); });
}

void WebConnector::GetIp(Handler<> callBack) { World::post(callBack); }

void WebConnector::Reset() {
  NetCheck::reachable = true;
  // Those waiting are dropped without being called.
  waiting.clear();
  doubtful.clear();
  // Must go along with the counter: from 0 again, Token would have to step over every old stamp
  // and log each one.
  timeStamps.clear();
  ServerTimeStampCache = 0;
  m_clientId = m_Token = m_unSafeToken = {};
}

}  // namespace app
