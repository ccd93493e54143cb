/*
 * Gives the operations that need more than a row in the endpoint table their code: they build
 * addresses, fill in requests and combine replies, then pass the sending to WebConnector, an
 * endpoint or the image manager. Adding a prize reads what is owned before it writes, and the
 * outbox is given the same merge. The usage logs share `preCode` and `preCodeType`, which remember
 * the page the child is on, so the order of AddAccessLog calls decides which source a log names.
 * Two start-up objects here connect the clock and the outbox to their requests.
 */
#include "app/net/WebMgr.h"

#include <algorithm>

#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/Outbox.h"
#include "app/net/records/AppSettings.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Logs.h"
#include "app/net/records/Props.h"
#include "app/net/records/Users.h"

namespace app {

// Joins a server's base and a path as they stand; only for Vivo is one closing slash cut from the
// base first. In a test build "x/api/" and "/pay" thus give "x/api-vivo/pay", where an uncut base
// would give "x/api/-vivo/pay".
std::string addressOf(Server server, const char* path) {
  if (server == Server::Vivo) {  // the API server again; test builds have one of their own
    const std::string& api = WebMgr::urlPrefix;
    return api.substr(0, api.size() - api.ends_with('/')) + (GlobalConfig::Instance()->isTest() ? "-vivo" : "") + path;
  }
  // The place in the array is the number of the `Server` value, so both must keep the same order.
  // Vivo has no place here and must have returned before. The prefixes are read at each call, so a
  // changed one takes effect with the next request.
  const std::string* const bases[] = {&WebMgr::urlPrefix, &WebMgr::uf_baseUrl, &PathUtility::bossUrlPrefix,
                                      &WebMgr::imageUrlPrefix};
  return *bases[int(server)] + path;
}

ANNOUNCE(hooks) {
  // The clock gets the time as text, or an empty text for any code but 0. No error callback is
  // given, so a failed request arrives here too, with code -1, and `answered` is still called.
  DateTimeTool::askServer = [](Handler<std::string> answered) {
    UF_GetServerTimeRequest request;
    request.format = "yyyy-MM-dd HH:mm:ss";
    WebMgr::GetSeverTime(
        request, [=](const UF_GetServerTimeResponse& reply) { answered(reply.code ? std::string() : reply.data); });
  };
}

// It goes out without a token because an ordinary request renews an old token before it is sent,
// which would lead straight back here.
void WebMgr::GetHttpToken(const TokenRequest& request, Handler<const UF_TokenResponse&> callBack,
                          Handler<> callBackError) {
  WebConnector::HttpSendServerNoToken(addressOf(Server::Api, uf_token), request, callBack, callBackError);
}
void WebMgr::GetHttpTokenV2(const UF_TokenV2Request& request, Handler<const UF_TokenV2Response&> callBack,
                            Handler<> callBackError) {
  WebConnector::HttpSendServerNoToken(addressOf(Server::Api, uf_token_v2), request, callBack, callBackError);
}

// The reply type is std::string, so the connector hands the text on without reading it into a
// record.
void WebMgr::HomePageConfigResuest(const HomePageYYConfigResParameter& request, Handler<const std::string&> callBack) {
  WebConnector::HttpSendServer(addressOf(Server::Api, uf_homePageYYConfige), request, callBack);
}
// The index travels in the callback, not in the request, so a late reply still names the menu that
// asked for it.
void WebMgr::HomePageConfigResuest_Logic(const HomePageYYConfigResParameter& request, int menuIndex,
                                         Handler<const std::string&, int> callBack) {
  HomePageConfigResuest(request, [=](const std::string& text) { callBack(text, menuIndex); });
}
UnitColumnRequest WebMgr::ColumnRequest(const std::string& code) {
  UnitColumnRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.code = code;
  return request;
}

// The list of parts selects the connector's form overload, which sets the timeout to 0 instead of
// sending JSON.
void WebMgr::UploadUserHeadImg(const std::vector<HttpPart>& formRequest,
                               Handler<const UF_UploadUserHeadImgResponse&> callBack) {
  WebConnector::HttpSendServer(addressOf(Server::Api, uf_uploadUserHeadImg), formRequest, callBack);
}
void WebMgr::PicList(const std::vector<std::string>& urls, Component& owner,
                     Handler<const std::string&, const std::string&, int> callBack) {
  // Pictures may arrive in any order, hence the index. The callback gets the path as it was passed
  // in, without the prefix; it is copied, since `urls` may be gone by then. An empty list leads to
  // no call at all.
  for (int i = 0; i < int(urls.size()); ++i)
    ImageMgr::Instance()->GetImage(imageUrlPrefix + urls[i], owner,
                                   [callBack, i, url = urls[i]](const std::string& id) { callBack(url, id, i); });
}

// One request for each entry, and one callback for each reply. There is no call for the whole
// list: who needs to know the end must count, and an empty list calls nothing.
void WebMgr::GetPropInfoByCodeList(const std::vector<UF_GetPropDetailsRequest>& list,
                                   Handler<const UF_GetPropDetailsResponse&, int> callBack) {
  for (int i = 0; i < int(list.size()); ++i)
    GetPropInfoByCode(list[size_t(i)], [=](const UF_GetPropDetailsResponse& reply) { callBack(reply, i); });
}

// ---- owned prizes ----

namespace {

// Changes the letter in place, so that each of its three lists holds the owned prizes as well as
// the new ones.
bool renewPrizes(UF_UpdateAchievementRequest& letter, const UF_AchievementResponse& has) {
  letter.medalId = withOwned(letter.medalId, has.data.medalId);
  letter.achieveId = withOwned(letter.achieveId, has.data.achieveId);
  letter.giftId = withOwned(letter.giftId, has.data.giftId);
  return true;
}
// Exists for what its constructor does at start-up: it gives the outbox the request that reads the
// owned prizes and the merge to apply, so letters sent that way do not replace the child's other
// prizes either.
const Outbox::Renewal prizes(WebMgr::UpdateAchievement, WebMgr::AchievementGet, renewPrizes, Outbox::Renewal::NotOurs);

}  // namespace

// Reads, merges, then writes, because the service replaces the whole lists: with "1,2" owned and
// "3" new, all three must be sent. The lambda is mutable since it completes its own copy of the
// request. The callback gets the code of whichever step failed.
void WebMgr::UpdateAchievementInfo(const UF_UpdateAchievementRequest& request,
                                   Handler<const UF_UpdateAchievementResponse&> callBack) {
  UF_AchievementRequest owned;
  owned.lessonLevel = AppConfig::lessonLevel;
  AchievementGet.Quietly(owned, [=, update = request](const UF_AchievementResponse& reply) mutable {
    if (reply.code) {  // sent alone, the new prize would replace all the others
      UF_UpdateAchievementResponse refused;
      refused.code = reply.code;
      return callBack(refused);
    }
    renewPrizes(update, reply);
    UpdateAchievement.Quietly(update, callBack);
  });
}

// ---- logs ----

namespace {

std::string lastPiece(const std::string& code, const std::string& otherwise) {  // "column" of "QB_shop_column"
  const std::vector<std::string> pieces = StringHelper::Split(code, '_');
  return pieces.empty() ? otherwise : pieces.back();
}

// The fields that the access log and both order logs have in common; callers overwrite or add the
// rest. Without a known address `ip` keeps the record's default.
template <class Request> Request logOf(const std::string& orderType) {
  Request log;
  log.appCode = GlobalConfig::Instance()->appCode();
  log.apkVersion = GlobalConfig::Instance()->VersionCode();
  log.userId = ID::usrId;
  log.areaCode = AppConfig::city;
  log.orderType = orderType;
  log.entry = WebMgr::GetEntryCode();
  log.platform = AppConfig::platform();
  if (!WebTool::Ip.empty()) log.ip = WebTool::Ip;
  return log;
}

// The last piece of the source code is its type, as "column" in "a_b_column". Unlike lastPiece(),
// a code without "_" is not taken for a type itself: then `sourceType` is used.
template <class Request> Request orderLogOf(const std::string& orderType, const std::string& sourceType) {
  Request log = logOf<Request>(orderType);
  log.sourceCode = WebMgr::GetOrderSourceCode();
  const std::vector<std::string> pieces = StringHelper::Split(log.sourceCode, '_');
  log.sourceType = pieces.size() < 2 ? sourceType : pieces.back();
  return log;
}

}  // namespace

// Example: after the page "QB_shop_column", the button "QB_buy_button" is logged with the shop as
// its source and "button" as its type. The page "QB_map_column" visited next names the shop too,
// since buttons are not remembered.
void WebMgr::AddAccessLog(const std::string& targetCode, const std::string& targetType, const std::string& sourceCode,
                          const std::string& sourceCodeType, Handler<const UF_AddAccessLogResponse&> callBack,
                          Handler<> callBackError) {
  if (preCode.empty()) preCode = targetCode;
  UF_AddAccessLogRequest log = logOf<UF_AddAccessLogRequest>(AppConfig::orderStatus);
  log.cachable = true;
  log.platform = "pc";  // the player itself, whatever host it has
  log.role = AppConfig::role;
  log.accessCode = targetCode;
  log.accessType = targetType.empty() ? lastPiece(targetCode, "column") : targetType;
  log.sourceCode = sourceCode.empty() ? preCode : sourceCode;
  // A page cannot be its own source. This happens on the first visit, when `preCode` has just been
  // set to the target, and when the same page is logged twice in a row.
  if (log.sourceCode == targetCode) log.sourceCode = LogPnlName::QB_tanchuang_column;
  // Must follow the replacement above, so that the type belongs to the source that is really sent.
  log.sourceType = sourceCodeType.empty() ? lastPiece(log.sourceCode, preCodeType) : sourceCodeType;
  // Must come after the source has been read from `preCode`. Buttons and the parent lock leave the
  // remembered page alone, so what follows them names the page beneath.
  if (log.accessType.find("button") == std::string::npos && targetCode != LogPnlName::QB_parentLock_column) {
    preCode = targetCode;
    preCodeType = log.accessType;
  }
  WebConnector::HttpSendServer(addressOf(Server::Api, uf_addAccessLogRequest), log, callBack, callBackError);
}

void WebMgr::AddOrderSuccessLog(const std::string& orderType, Handler<const AddOrderSuccessLogResponse&> callBack,
                                Handler<> callBackError) {
  WebConnector::HttpSendServer(addressOf(Server::Api, uf_addOrderSuccessLogRequest),
                               orderLogOf<AddOrderSuccessLogRequest>(orderType, "column"), callBack, callBackError);
}
// The caller's `sourceType` counts only if the order's source code has no "_" to take a type from;
// the success log uses "column" in that case.
void WebMgr::AddOrderFailedLog(const std::string& orderType, const std::string& sourceType,
                               Handler<const AddOrderFailedLogResponse&> callBack, Handler<> callBackError) {
  WebConnector::HttpSendServer(addressOf(Server::Api, uf_addOrderFailedLogRequest),
                               orderLogOf<AddOrderFailedLogRequest>(orderType, sourceType), callBack, callBackError);
}

}  // namespace app
