#include "app/account/AppManager.h"

#include <filesystem>

#include "app/core/GlobalConfig.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Envelopes.h"
#include "engine/files.h"
#include "engine/routine.h"

namespace app {

APP_PART(AppManager)

// ---- time ----

// A user's whole time of one day is one value, "20240510 1260".
static std::string keyOf(const std::string& userId) { return "OnLineToday" + userId; }
static int secondsOf(const std::string& userId, const std::string& day) {
  const std::string kept = Preferences::text(keyOf(userId));
  return kept.starts_with(day + " ") ? atoi(kept.c_str() + day.size()) : 0;
}

void AppManager::start() {
  today = DateTime::Now().Text("%Y%m%d");
  every(realSeconds(period), {this, &AppManager::Stamp});
}
void AppManager::Stamp() {
  const std::string now = DateTime::Now().Text("%Y%m%d");
  if (!ID::usrId.empty())
    Preferences::set(keyOf(ID::usrId), now + " " + std::to_string(secondsOf(ID::usrId, now) + period));
  if (std::exchange(today, now) == now) return;
  DateTimeTool::GetServerTime([](DateTime time) { DateTimeTool::Instance()->dateTimeCache = time; });
}
int AppManager::GetOnLineDuration(const std::string& userId) const {
  return secondsOf(userId, DateTime::Now().Text("%Y%m%d"));
}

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
      addressOf(Server::Api, UriName::createQRImage), request,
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
      addressOf(Server::Api, UriName::uploadFile), form, [=](const UF_BaseResponse& reply) {
        complete(reply.code ? std::string() : PathUtility::unitImgPrefix + "/" + group + "/" + name);
      });
}

}  // namespace app
