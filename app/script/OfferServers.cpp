// For scripts: the servers' endpoints and addresses.
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Logs.h"
#include "app/net/records/Props.h"
#include "app/net/records/Users.h"
#include "app/script/Offer.h"
#include "app/script/Reach.h"
#include "app/ui/UIManager.h"

namespace app {

using Name = const std::string&;

// Adds no members of its own to HttpPart; it only lists the inherited ones, so that a form can
// come from a script as a list of records.
struct FormPart : HttpPart {
  FIELDS(Record, name, value, fileName, type)
};
static void uploadUserHeadImg(const std::vector<FormPart>& form, Handler<const UF_UploadUserHeadImgResponse&> onReply) {
  // Built from a range because a vector of FormPart does not convert to a container of its base,
  // though each part does.
  WebMgr::UploadUserHeadImg({form.begin(), form.end()}, onReply);
}

// What OfferPost stores with an operation and `post` takes back with As<ScriptEndpoint>(); both
// sides must name the same type. The path is a bare pointer, so its text has to outlive the
// registration.
struct ScriptEndpoint {
  const char* path;
  Server server;
};

// WebMgr.Login({ members }, onReply, onError): the members that every request has are added.
static int post(lua_State* lua, const crossing::Target& target) {
  Value request = Value::map();
  // ownRequest sees only what the script gave, before the app's own members are mixed in.
  const Value given = ownRequest(crossing::valueAt(lua, 1)), usual = jsonOf(toJson(UF_BaseRequest()));
  for (const auto& [key, value] : given.members()) request.add(key, value);
  // The script's members win. If it gives a = 1 and the usual request has a = 2 and b = 3, the
  // result is a = 1, b = 3, and no key is added twice.
  for (const auto& [key, value] : usual.members())
    if (!given[key]) request.add(key, value);
  // Handlers are taken from the stack now, because their positions mean something only during this
  // call, while the reply may come after it.
  const auto onReply = crossing::take<Handler<const Value&>>(lua, 2);
  const ScriptEndpoint to = target.As<ScriptEndpoint>();
  // The reply is asked for as plain text and parsed generically. One function can thus serve every
  // POST endpoint without knowing its reply record, and the script gets the members just as the
  // server named them.
  WebConnector::HttpSendServer<std::string>(
      addressOf(to.server, to.path), toJson(request), [=](Name reply) { onReply(jsonOf(reply)); },
      crossing::take<Handler<>>(lua, 3));
  // The count of Lua results: the script gets nothing back here, only through its handlers.
  return 0;
}

// WebMgr.GetReport(onReply): a table of the image server.
static int get(lua_State* lua, const crossing::Target& target) {
  // There is no request table here, so the handler is the first argument, not the second as in
  // `post`.
  const auto onReply = crossing::take<Handler<const Value&>>(lua, 1);
  // The target is the bare path, since the server is fixed. The reply passes through OpenResponse
  // and back to JSON, so scripts see it as that record writes itself.
  WebConnector::HttpGetServer<OpenResponse>(addressOf(Server::Image, target.As<const char*>()),
                                            [=](const OpenResponse& reply) { onReply(jsonOf(toJson(reply))); });
  return 0;
}

// A struct rather than a namespace: by deriving from UriName it lets the included list use that
// type's members as paths without qualification.
struct EndpointsForScripts : UriName {
  static void OfferPost(Offer& web, const char* operation, ScriptEndpoint endpoint) {
    // An endpoint that isOffered turns down is not registered here at all, rather than failing
    // when it is called.
    if (isOffered(endpoint.path)) web.Raw(operation, {endpoint, post});
  }
  static void OfferAll() {
    Offer web("WebMgr");
// The included list is expanded into statements of this function: MANAGER opens a block, END
// closes it, and each POST or GET between them registers one operation under its own spelling. The
// request and reply types are ignored, as `post` and `get` work on generic values.
#define MANAGER(Name) {
#define POST(operation, server, path, Request, Reply) OfferPost(web, #operation, {path, Server::server});
// The cast settles the stored type as const char*, which is exactly what `get` asks its target
// for.
#define GET(operation, path, Reply) web.Raw(#operation, {static_cast<const char*>(path), get});
#define END }
#include "app/net/Endpoints.inc"
  }
};

// ---- what scripts were promised in other forms than the app uses ----

// The servers keep neither the description nor the source that a script gives.
template <class Reply> using OrderLog = void (*)(Name, Name, Name, Name, Handler<const Reply&>, Handler<>);
// Of the four texts the first and the third go on. A lambda with an `auto` parameter has no single
// signature, so it is converted to a function pointer type that fixes one for the script side.
static constexpr OrderLog<AddOrderFailedLogResponse> logFailedOrder = [](Name type, Name, Name sourceType, Name,
                                                                         auto onReply, Handler<> onError) {
  WebMgr::AddOrderFailedLog(type, sourceType, onReply, onError);
};
// None of the four texts goes on: the request is empty and only the handlers count. The same holds
// for logCancelled.
static constexpr OrderLog<UF_AddOrderFailedLogResponse> logFailure =
    [](Name, Name, Name, Name, auto onReply, Handler<> onError) { WebMgr::UF_AddOrderFailedLog({}, onReply, onError); };
static constexpr OrderLog<UF_CancelOrdingLogResponse> logCancelled =
    [](Name, Name, Name, Name, auto onReply, Handler<> onError) { WebMgr::CancelOrderLog({}, onReply, onError); };

// The third argument of a member's function. It counts from 0, unlike Lua's own lists: the first
// member is told index 0.
struct InfoHelp {
  int index = 0;  // in the list, from 0
};
SCRIPT_RECORD(InfoHelp, index)

// Each member of the list has a function of its own, in a table under that very member.
struct ListForScripts {
  // Parallel lists: functions[i] belongs to members[i], and Tell relies on it.
  std::vector<ScriptValue> members, functions;
  explicit ListForScripts(lua_State* lua) : members(crossing::take<std::vector<ScriptValue>>(lua, 1)) {
    // lua_rawget needs a table at this position, so anything else ends in a Lua error first.
    luaL_checktype(lua, 2, LUA_TTABLE);
    for (const ScriptValue& member : members) {
      member.Push(lua);
      // Replaces the pushed member by what the table holds under it. A table used as a key is
      // found by identity, so the script must use the same object in both arguments, not an equal
      // copy.
      lua_rawget(lua, 2);
      // Added even when the lookup gave nil, so that the two lists stay equally long.
      functions.emplace_back(lua, -1);
      // Leaves the stack as it was, so that it does not grow with the length of the list.
      lua_pop(lua, 1);
    }
  }
  // The index must lie within the list, as nothing checks it here. For the second member, index 1,
  // this calls functions[1](members[1], answer, {index = 1}).
  template <class T> void Tell(int index, const T& answer) const {
    functions[size_t(index)](members[size_t(index)], answer, InfoHelp{index});
  }
};
static int getPictures(lua_State* lua, const crossing::Target&) {
  const auto paths = crossing::take<std::vector<std::string>>(lua, 1);
  // The result is dropped: ownAddress is called to judge each full address, prefix included,
  // before any picture is asked for.
  for (const std::string& path : paths) ownAddress(PathUtility::unitImgPrefix + path);
  // The handler owns the list, so the script's members and functions stay available for answers
  // that come after this call has returned.
  WebMgr::PicList(paths, *UIManager::Instance(),
                  [list = ListForScripts(lua)](Name, Name picture, int index) { list.Tell(index, picture); });
  return 0;
}
static int getProps(lua_State* lua, const crossing::Target&) {
  // The first argument is read twice: here as typed requests for the servers, and in
  // ListForScripts as the script's own tables, which are the keys to its functions. Both keep the
  // order, so one index fits both.
  const auto props = crossing::take<std::vector<UF_GetPropDetailsRequest>>(lua, 1);
  WebMgr::GetPropInfoByCodeList(props, [list = ListForScripts(lua)](const UF_GetPropDetailsResponse& reply, int index) {
    list.Tell(index, reply);
  });
  return 0;
}

// ---- addresses ----

// Scripts may point the app to another of its own servers, and nowhere else.
template <std::string* prefix> static void setPrefix(Name url) {
  // Paths are glued straight onto the prefix. With "host" as the prefix, a path "@elsewhere/x"
  // would turn the host into a user name and lead to another server; after a slash it can only be
  // part of the path.
  if (!url.ends_with('/'))
    throw std::invalid_argument("the address of a folder ends with a slash");  // not "@elsewhere"
  *prefix = ownAddress(url);
}
// The string's address is a template argument, so each prefix gets its own plain setter without
// captured state. The getter reads the string at each call and so shows what was set last.
template <std::string* prefix> static Offer& offerPrefix(Offer& servers, Name name) {
  return servers.Getter(name, [] { return *prefix; }).Setter(name, setPrefix<prefix>);
}

// By these names the app's built-in tables ship: PathUtility.mTaskJson is "Task", for Config/Task.
static constexpr std::pair<const char*, const char*> tables[] = {
    {"mBuildChannelConfig", "BuildChannelConfig"},
    {"mChannelConfigJson", "ChannelConfigJson"},
    {"mUnitTaskJson", "UnitTask"},
    {"mReviewUnitJson", "ReviewUnit"},
    {"mUnitNpcTalkTextJson", "UnitNpcTalkText"},
    {"mUnitNpcTalkAnimJson", "UnitNpcTalkAnim"},
    {"mUnitEndNpcTalkTextJson", "UnitEndNpcTalkText"},
    {"mUnitEndNpcTalkAnimJson", "UnitEndNpcTalkAnim"},
    {"mGameNpcTalkTextJson", "GameNpcTalkText"},
    {"mGameNpcTalkAnimJson", "GameNpcTalkAnim"},
    {"mAbilityJson", "AbilityJson"},
    {"mNickNamesJson", "nickNames"},
    {"mCityJson", "city"},
    {"mPrizeJson", "Prize"},
    {"mParentTalk", "ParentTalk"},
    {"mLottoJson", "Lotto"},
    {"mTaskJson", "Task"},
    {"mGameSoundPreloadJson", "GameSoundPreload"},
    {"mLevelPrizeJson", "LevelPrizeJson"},
    {"mGameScoreTypeJson", "GameScoreTypeJson"},
    {"mScoreTimeWeightJson", "ScoreTimeWeightJson"},
    {"mUpdateInfoJson", "UpdateInfoJson"},
    {"mPathNetJson", "PathNetJson"},
    {"mPKGameRemveJson", "PKGameRemveJson"},
    {"mKorvelContentId", "KorvelContentId"},
    {"mChannelDSJson", "ChannelDS"},
    {"mKorvelPrizeConfig", "korvelPrizeConfig"},
    {"mGlobalConfigJson", "GlobalConfig"},
    {"mReportJson", "Report"},
    {"mReportAdvicesJson", "ReportAdvices"},
    {"mScoreLevelJson", "ScoreLevel"},
    {"mPrimaryGameDetail", "PrimaryGameDetail"},
    {"mHomePageConfig", "HomePageConfig"},
    {"mHomePageLogicConfig", "HomePageLogicConfig"},
    {"mHomePageJudgeConfig", "HomePageJudgeConfig"},
    {"mHomePageMathConfig", "HomePageMathConfig"},
    {"mHomePageMemoryConfig", "HomePageMemoryConfig"},
    {"mHomePageObserveConfig", "HomePageObserveConfig"},
    {"mHomePageMainPnlButtomBtns", "HomePageMainPnlButtomBtns"},
    {"mColumnUIPanelJson", "column_uipanel"}};

ANNOUNCE(serversForScripts) {
  EndpointsForScripts::OfferAll();
  Offer web = OFFER(WebMgr, HomePageConfigResuest, HomePageConfigResuest_Logic, UpdateAchievementInfo, AddAccessLog,
                    AddOrderSuccessLog);
  // The 0 beside getPictures and getProps stands where a target would be; both ignore it.
  // EndChallengeGame takes its two texts and does nothing, so scripts can still call it.
  web.IsItsInstance()
      .Function("AddOrderFailedLog", logFailedOrder)
      .Function("UF_AddOrderFailedLog", logFailure)
      .Function("CancelOrderLog", logCancelled)
      .Raw("PicList", {0, getPictures})
      .Raw("GetPropInfoByCodeList", {0, getProps})
      .Function("EndChallengeGame", [](Name, Name) {})  // nobody wants to know
      // These two get the token: no script sets them.
      .Getter("urlPrefix", [] { return PathUtility::urlGamePrefix; })
      .Getter("uf_baseUrl", [] { return PathUtility::accoutUrlPrefix; })
      .Function("UploadUserHeadImg", uploadUserHeadImg)
      .Property("preCode", &WebMgr::preCode)
      .Property("preCodeType", &WebMgr::preCodeType);
  // The same string as PathUtility.unitImgPrefix below: setting either name changes both.
  offerPrefix<&PathUtility::unitImgPrefix>(web, "imageUrlPrefix");

  Offer paths("PathUtility");
  // AlbumUrl is checked by ownPage and not by setPrefix, because it is a whole page and need not
  // end with a slash.
  paths
      // The first three get the token, too.
      .Getter("urlGamePrefix", [] { return PathUtility::urlGamePrefix; })
      .Getter("accoutUrlPrefix", [] { return PathUtility::accoutUrlPrefix; })
      .Getter("bossUrlPrefix", [] { return PathUtility::bossUrlPrefix; })
      .Getter("UnitImagePrefix", &PathUtility::UnitImagePrefix)
      .Getter("AlbumUrl", [] { return PathUtility::AlbumUrl; })
      .Setter("AlbumUrl", [](Name url) { PathUtility::AlbumUrl = ownPage(url); })
      .Getter("isEncrypt", [] { return PathUtility::isEncrypt; })
      .Getter("mPlayerDataJson", &PathUtility::mPlayerDataJson)
      .Getter("flowTemplatePath", &PathUtility::flowTemplatePath)
      .Getter("localBackgroudImgPath", &PathUtility::localBackgroudImgPath)
      .Getter("localRes", [] { return Files::dataPath() + "/res"; });
  paths.Constant("ChannelConfig", "Data/config_platform");
  for (const auto& [name, table] : tables) paths.Constant(name, table);
  // These four can be written as well as read, each through setPrefix with its checks.
  offerPrefix<&PathUtility::unitImgPrefix>(paths, "unitImgPrefix");
  offerPrefix<&PathUtility::assetbundleServer>(paths, "assetbundleServer");
  offerPrefix<&PathUtility::ablumUrlPrefix>(paths, "ablumUrlPrefix");
  offerPrefix<&PathUtility::h5ApiUrl>(paths, "h5ApiUrl");
}

}  // namespace app
