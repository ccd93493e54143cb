// For scripts: the servers' endpoints and addresses.
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Logs.h"
#include "app/net/records/Props.h"
#include "app/net/records/Users.h"
#include "app/script/Offer.h"

namespace app {

using Name = const std::string&;

struct FormPart : HttpPart {
  FIELDS(Record, name, value, fileName, type)
};
static void uploadUserHeadImg(const std::vector<FormPart>& form, Handler<const UF_UploadUserHeadImgResponse&> onReply) {
  WebMgr::UploadUserHeadImg({form.begin(), form.end()}, onReply);
}

struct ScriptEndpoint {
  const char* path;
  Server server;
};

// WebMgr.Login({ members }, onReply, onError): the members that every request has are added.
static int post(lua_State* lua, const crossing::Target& target) {
  Value request = Value::map();
  const Value given = crossing::valueAt(lua, 1), usual = jsonOf(toJson(UF_BaseRequest()));
  for (const auto& [key, value] : given.members()) request.add(key, value);
  for (const auto& [key, value] : usual.members())
    if (!given[key]) request.add(key, value);
  const auto onReply = crossing::take<Handler<const Value&>>(lua, 2);
  const ScriptEndpoint to = target.As<ScriptEndpoint>();
  WebConnector::HttpSendServer<std::string>(
      addressOf(to.server, to.path), toJson(request), [=](Name reply) { onReply(jsonOf(reply)); },
      crossing::take<Handler<>>(lua, 3));
  return 0;
}

// WebMgr.GetReport(onReply): a table of the image server.
static int get(lua_State* lua, const crossing::Target& target) {
  const auto onReply = crossing::take<Handler<const Value&>>(lua, 1);
  WebConnector::HttpGetServer<OpenResponse>(addressOf(Server::Image, target.As<const char*>()),
                                            [=](const OpenResponse& reply) { onReply(jsonOf(toJson(reply))); });
  return 0;
}

struct EndpointsForScripts : UriName {
  static void OfferAll() {
    Offer web("WebMgr");
#define MANAGER(Name) {
#define POST(operation, server, path, Request, Reply) web.Raw(#operation, {ScriptEndpoint{path, Server::server}, post});
#define GET(operation, path, Reply) web.Raw(#operation, {static_cast<const char*>(path), get});
#define END }
#include "app/net/Endpoints.inc"
  }
};

ANNOUNCE(serversForScripts) {
  EndpointsForScripts::OfferAll();
  OFFER(WebMgr, HomePageConfigResuest, HomePageConfigResuest_Logic, PicList, GetPropInfoByCodeList,
        UpdateAchievementInfo, AddAccessLog, AddOrderSuccessLog, AddOrderFailedLog)
      .IsItsInstance()
      .Function("EndChallengeGame", [](Name, Name) {})  // nobody wants to know
      // The first two get the token: no script sets them.
      .Getter("urlPrefix", [] { return PathUtility::urlGamePrefix; })
      .Getter("uf_baseUrl", [] { return PathUtility::accoutUrlPrefix; })
      .Property("imageUrlPrefix", &PathUtility::unitImgPrefix)
      .Function("UploadUserHeadImg", uploadUserHeadImg)
      .Property("preCode", &WebMgr::preCode)
      .Property("preCodeType", &WebMgr::preCodeType);
  // The first three get the token: no script sets them.
  Offer("PathUtility")
      .Getter("urlGamePrefix", [] { return PathUtility::urlGamePrefix; })
      .Getter("accoutUrlPrefix", [] { return PathUtility::accoutUrlPrefix; })
      .Getter("bossUrlPrefix", [] { return PathUtility::bossUrlPrefix; })
      .Property("unitImgPrefix", &PathUtility::unitImgPrefix)
      .Property("assetbundleServer", &PathUtility::assetbundleServer)
      .Property("ablumUrlPrefix", &PathUtility::ablumUrlPrefix)
      .Property("h5ApiUrl", &PathUtility::h5ApiUrl)
      .Property("AlbumUrl", &PathUtility::AlbumUrl)
      .Getter("isEncrypt", [] { return PathUtility::isEncrypt; })
      .Getter("mPlayerDataJson", &PathUtility::mPlayerDataJson)
      .Getter("flowTemplatePath", &PathUtility::flowTemplatePath)
      .Getter("localBackgroudImgPath", &PathUtility::localBackgroudImgPath);
}

}  // namespace app
