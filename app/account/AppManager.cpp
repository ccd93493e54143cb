#include "app/account/AppManager.h"

#include <filesystem>

#include "app/core/GlobalConfig.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Envelopes.h"
#include "engine/files.h"
#include "engine/routine.h"

namespace app {

APP_PART(AppManager)

// ---- time ----

// Kept for the device: its whole time of one day in one value, "20240510 1260".
static constexpr const char* key = "OnLineToday";
static int secondsOf(const std::string& day) {
  const std::string kept = Preferences::text(key);
  return kept.starts_with(day + " ") ? atoi(kept.c_str() + day.size()) : 0;
}

void AppManager::start() {
  today = DateTime::Now().Text("%Y%m%d");
  every(realSeconds(period), {this, &AppManager::Stamp});
}
void AppManager::Stamp() {
  const std::string now = DateTime::Now().Text("%Y%m%d");
  Preferences::set(key, now + " " + std::to_string(secondsOf(now) + period));
  if (std::exchange(today, now) == now) return;
  DateTimeTool::GetServerTime([](DateTime time) { DateTimeTool::Instance()->dateTimeCache = time; });
}
int AppManager::GetOnLineDuration(const std::string&) const { return secondsOf(DateTime::Now().Text("%Y%m%d")); }

void AppManager::GetServerTime(const std::string&, Handler<DateTime> complete) {
  DateTimeTool::GetServerTime(complete);
}

// ---- services ----

struct QRImageRequest : UF_BaseRequest {
  std::string url;
  FIELDS(UF_BaseRequest, url)
};
void AppManager::CreateQRImage(const std::string& userId, const std::string& url,
                               Handler<const std::string&> complete) {
  QRImageRequest request;
  request.userId = userId;
  request.url = url;
  WebConnector::HttpSendServer<UF_TokenResponse>(
      AddressOf(Server::Api, UriName::createQRImage), request,
      [=](const UF_TokenResponse& reply) { complete(reply.code ? std::string() : reply.data); });
}

void AppManager::UploadFile(const std::string& userId, const std::string& filePath, const std::string& group,
                            const std::string& type, Handler<const std::string&> complete) {
  const std::filesystem::path path = filePath;
  const std::string name = path.filename().string();
  std::string content;
  if (!Files::read(filePath, content)) return complete({});
  const std::vector<HttpPart> form{{"appCode", GlobalConfig::Instance()->appCode()},
                                   {"userId", userId},
                                   {"profile", group},
                                   {"customFileName", path.stem().string()},
                                   {"multipartFile", content, name, type}};
  WebConnector::HttpSendServer<UF_BaseResponse>(
      AddressOf(Server::Api, UriName::uploadFile), form, [=](const UF_BaseResponse& reply) {
        complete(reply.code ? std::string() : PathUtility::unitImgPrefix + "/" + group + "/" + name);
      });
}

}  // namespace app
