// Every operation of the app's servers: WebMgr::Login(request, {this, &LoginPanel::OnLogin}, onError).
// The table is Endpoints.inc; the records are in records/, by area; what becomes of a request stands in WebConnector.h.
#pragma once
#include "app/net/Endpoint.h"
#include "app/net/PathUtility.h"

namespace eng {
class Component;
}
namespace app {

#define MANAGER(Name) struct Name : UriName {
#define POST(operation, server, path, Request, Reply) \
  static constexpr Endpoint<struct Request, struct Reply> operation{Server::server, path};
#define GET(operation, path, Reply) static constexpr FileEndpoint<struct Reply> operation{path};
#define END }
#include "app/net/Endpoints.inc"

struct WebMgr : WebEndpoints {
  static inline std::string &urlPrefix = PathUtility::urlGamePrefix, &imageUrlPrefix = PathUtility::unitImgPrefix,
                            &uf_baseUrl = PathUtility::accoutUrlPrefix;

  // Only the connector calls these two, see WebConnector::GetToKen.
  static void GetHttpToken(const struct TokenRequest& request, Handler<const struct UF_TokenResponse&> callBack,
                           Handler<> callBackError);
  static void GetHttpTokenV2(const struct UF_TokenV2Request& request,
                             Handler<const struct UF_TokenV2Response&> callBack, Handler<> callBackError);

  // The home page's columns as they came, and which menu asked for them.
  static void HomePageConfigResuest(const struct HomePageYYConfigResParameter& request,
                                    Handler<const std::string&> callBack);
  static void HomePageConfigResuest_Logic(const HomePageYYConfigResParameter& request, int menuIndex,
                                          Handler<const std::string&, int> callBack);
  static struct UnitColumnRequest ColumnRequest(const std::string& code);  // of this app, for UnitColumnGet
  static void UploadUserHeadImg(const std::vector<HttpPart>& formRequest,
                                Handler<const struct UF_UploadUserHeadImgResponse&> callBack);
  // One picture each from the image server: its path, its id for Picture::image (empty: none), its place in the list.
  static void PicList(const std::vector<std::string>& urls, Component& owner,
                      Handler<const std::string&, const std::string&, int> callBack);
  // Props, each with its place in the list.
  static void GetPropInfoByCodeList(const std::vector<struct UF_GetPropDetailsRequest>& list,
                                    Handler<const struct UF_GetPropDetailsResponse&, int> callBack);
  // Adds to the owned achievements, medals and gifts, each a list joined by ",". It fails without asking the
  // child to wait: a lesson's prize is in the outbox as well, and the other gifts are tried again on the map.
  static void UpdateAchievementInfo(const struct UF_UpdateAchievementRequest& request,
                                    Handler<const struct UF_UpdateAchievementResponse&> callBack);

  // A visit of a page, or a button pressed. What is left empty is taken from the codes and from the page before.
  static void AddAccessLog(const std::string& targetCode, const std::string& targetType = {},
                           const std::string& sourceCode = {}, const std::string& sourceCodeType = {},
                           Handler<const struct UF_AddAccessLogResponse&> callBack = {}, Handler<> callBackError = {});
  static inline std::string preCode, preCodeType = "init";  // the page the child is on

  static void AddOrderSuccessLog(const std::string& orderType,
                                 Handler<const struct AddOrderSuccessLogResponse&> callBack = {},
                                 Handler<> callBackError = {});
  static void AddOrderFailedLog(const std::string& orderType, const std::string& sourceType,
                                Handler<const struct AddOrderFailedLogResponse&> callBack = {},
                                Handler<> callBackError = {});

  // Told by the rooms above: through which entrance the app was opened, and where the current order began.
  static inline std::string (*GetEntryCode)() = [] { return std::string("portal"); };
  static inline std::string (*GetOrderSourceCode)() = [] { return std::string("20180920_orderSourceOrder_column"); };
};

}  // namespace app
