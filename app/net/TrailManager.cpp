/*
 * Sends usage logs to the server: visits, button presses, and the start and end of videos. What
 * needs other parts of the app goes through the handlers in `rooms`. For videos a preference names
 * the one that the server holds to be open; a start sets it and an end clears it, both only after
 * the server has answered. Initialize uses what is left there to close a video of an earlier run.
 */
#include "app/net/TrailManager.h"

#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/GameEntry.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Logs.h"
#include "app/ui/BasePanel.h"
#include "engine/files.h"
#include "engine/screen.h"

namespace app {

APP_PART(TrailManager)

namespace {

// The video that the server believes to be playing: user, "_", content. It outlives a run that ended in the middle.
std::string openVideoKey() { return ID::usrId + "key_EnterVideoLog"; }
void setOpenVideo(const std::string& video) { Preferences::set(openVideoKey(), video); }

// Runs `then` on any answer, a refusal included, but not when the request failed. The stored video
// therefore stays until some end has reached the server.
void endVideo(int seconds, Handler<> then) {
  VedioEndLogRequest request;
  request.vodDuration = seconds;
  TrailWebMgr::VedioEndLog(request, [=](const VedioEndLogResponse& reply) {
    if (reply.code != WebConnector::Failed) then();  // else the next start or video closes it
  });
}

// Fills the fields that button and video logs share; the caller adds its own. The request type
// must have all of these members.
template <class Request> Request visitOf(const std::string& userId) {
  Request log;
  log.userId = userId;
  log.orderType = AppConfig::orderStatus;
  log.entry = WebMgr::GetEntryCode();
  log.areaCode = AppConfig::city;
  if (!WebTool::Ip.empty()) log.ip = WebTool::Ip;
  log.apkVersion = GlobalConfig::Instance()->VersionCode();
  return log;
}

bool isReported(const std::string& gameCode) {  // the first three units are free there
  // The underscore after the number matters: "unit_10_level_2" does not contain "unit_1_", so unit
  // 10 is still reported.
  for (const char* unit : {"unit_1_", "unit_2_", "unit_3_"})
    if (gameCode.find(unit) != gameCode.npos) return false;
  return isChannel(ChannelEnum::aligenie_mobile);
}

}  // namespace

void TrailManager::Initialize(const std::string& userId, Handler<bool> complete) {
  if (const std::string open = Preferences::text(openVideoKey()); !open.empty())
    rooms.lastVideo(userId, [=](const std::string& content, int seconds) {
      // Closes only if the stored text names the same user and content: "7_abc" needs user "7" and
      // content "abc". Otherwise nothing is sent and the entry stays.
      if (open == userId + "_" + content) endVideo(seconds, [] { setOpenVideo(""); });
    });
  // Does not wait for the video to be closed, so start-up goes on even if no answer comes.
  complete(true);
}

void TrailManager::UploadDeviceInfo() {
  UF_UploadDeviceInfoRequest request;
  const Vec size = Screen::display();
  request.platform = "mobile";
  request.apkVersion = GlobalConfig::Instance()->VersionCode();
  request.packageName = "qembo";
  request.resolution = std::to_string(int(size.x)) + "*" + std::to_string(int(size.y));
  request.entry = WebMgr::GetEntryCode();
  // Must come before the upload, for the handler completes the request in place.
  rooms.describeDevice(request);
  TrailWebMgr::UploadDeviceInfo(request);
}

std::string TrailManager::CurrentPageCode() const { return WebMgr::preCode; }
void TrailManager::SetCurrentPageCode(const std::string& pageCode) { WebMgr::preCode = pageCode; }

// ---- pages and buttons ----

void TrailManager::EnterPanel(const std::string&, const std::string& pageName) {
  WebMgr::AddAccessLog(pageName, "column", {}, "column");
}
void TrailManager::ClickBtn(const std::string&, const std::string& btnName) { WebMgr::AddAccessLog(btnName); }
void TrailManager::ClickBtn(const std::string& userId, const std::string& btnName, const std::string& sourceCode) {
  // Unlike the shorter ClickBtn this sends a button log of its own, since it has to name the
  // column that the press came from.
  ButtonLogRequest log = visitOf<ButtonLogRequest>(userId);
  log.buttonCode = btnName;
  log.buttonType = "button";
  log.sourceCode = sourceCode;
  log.sourceType = "column";
  log.platform = "mobile";
  TrailWebMgr::ButtonLog(log);
}
void TrailManager::EnterIndieColumn(const std::string&, int unit, int level) {
  // Unit 4, level 2 becomes "QB_4_2_indie_column".
  WebMgr::AddAccessLog("QB_" + std::to_string(unit) + "_" + std::to_string(level) + "_indie_column");
}
void TrailManager::EnterDayUpGame(int unit, int level) {
  WebMgr::AddAccessLog("20180920_" + std::to_string(unit) + "_" + std::to_string(level) + "_game", "game");
}
void TrailManager::EnterDramaDetail(const std::string&, const std::string& dramaCode) {
  WebMgr::AddAccessLog("QB_Drama_" + dramaCode + "_column");
}
void TrailManager::EnterDrama(const std::string&, const std::string& dramaCode) {
  WebMgr::AddAccessLog("QB_VideoPage_" + dramaCode + "_column");
}
void TrailManager::AddAccessLog(const std::string&, const std::string& targetCode, const std::string& targetType,
                                const std::string& sourceCode, const std::string& sourceCodeType,
                                Handler<bool> complete) {
  // Reports true for every reply, without a look at its code.
  WebMgr::AddAccessLog(targetCode, targetType, sourceCode, sourceCodeType,
                       [=](const UF_AddAccessLogResponse&) { complete(true); });
}

void TrailManager::CreateOrder(const std::string&, const std::string& orderSource, const std::string& videoCode) {
  rooms.orderBegins(orderSource, videoCode);
}

// ---- videos ----

void TrailManager::EnterVideo(const std::string& userId, const std::string& contentCode, bool isAutoPlay,
                              bool isFullScreen) {
  // The log is filled before the end of the previous video is sent. The callbacks keep a copy, so
  // it names the page from which the child came even if preCode changes meanwhile.
  VedioStartLogRequest log = visitOf<VedioStartLogRequest>(userId);
  log.sourceCode = WebMgr::preCode;
  log.sourceType = WebMgr::preCodeType;
  log.metadataType = isFullScreen ? "content" : "smallvod";
  log.contentCode = contentCode;
  log.contentType = "edu";
  log.vodType = isAutoPlay ? "passive" : "active";
  log.role = AppConfig::role;
  log.cachable = true;
  log.platform = AppConfig::platform();
  // The order is end, start, store: the start goes out only when the end was answered, and the new
  // video is stored only when the start was.
  endVideo(0, [=] {
    TrailWebMgr::VedioStartLog(log, [=](const VedioStartLogResponse& reply) {
      if (reply.code != WebConnector::Failed) setOpenVideo(userId + "_" + contentCode);
    });
  });

  if (isChannel(ChannelEnum::zuvire_mobile)) rooms.zuvireVideo(contentCode);
  // The code is kept here because ExitVideo is not told which video it ends.
  if (isChannel(ChannelEnum::aligenie_mobile)) rooms.aligenieStart(mAligenieContentCode = contentCode, true);
}

void TrailManager::ExitVideo(const std::string&) {
  // If this gets no answer the entry remains, and Initialize can close the video at the next
  // start.
  endVideo(0, [] { setOpenVideo(""); });
  if (isChannel(ChannelEnum::aligenie_mobile)) rooms.aligenieEnd(mAligenieContentCode);
}

// ---- for the platforms of some channels ----

void TrailManager::EnterGame(const std::string&, const std::string& gameCode) {
  if (isReported(gameCode)) rooms.aligenieStart(gameCode, false);
}
void TrailManager::LeaveGame(const std::string&, const std::string& gameCode) {
  if (isReported(gameCode)) rooms.aligenieEnd(gameCode);
}
void TrailManager::OrderTraceLog(const std::string& msg) {
  OrderTraceLogRes trace;
  if (!isChannel(ChannelEnum::huawei_mobile)) return;
  if (!fromJson(trace, msg)) return Log::Error("the store's order trace is no record; it is not reported");
  // The trace comes without a user, so the log has an empty userId.
  ButtonLogRequest log = visitOf<ButtonLogRequest>({});
  // Group "pay" and action "start" would give "pay_start"; the whole message goes along as
  // jsonData.
  log.buttonCode = trace.group + "_" + trace.action;
  log.buttonType = "OrderTrace";
  log.jsonData = msg;
  log.platform = "mobile";
  TrailWebMgr::ButtonLog(log);
}

// The panels, which lie below this room, tell of every visit.
ANNOUNCE(hooks) {
  // The room is looked up at each visit, not now, so pages opened while there is none are simply
  // not logged.
  BasePanel::visited = [](std::string page) {
    if (QB::Trail) QB::Trail->EnterPanel(ID::usrId, page);
  };
  BasePanel::accessLog = [](std::string page) {
    if (QB::Trail) WebMgr::AddAccessLog(page);
  };
}

}  // namespace app
