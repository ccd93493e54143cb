/*
 * Shows the WeChat code, waits until it was scanned, and sends the learning report. QrDownLoad
 * fetches the address, then the picture, and can go on to CheckWechatBindRoll, which asks for the
 * account at intervals. OnPolled judges the replies and ends the run on success or after too many.
 * Count, flag and handlers belong to a single run, so a new one has to end the old one first.
 * SendReport needs no run.
 */
#include "app/report/QRMgr.h"

#include <algorithm>
#include <utility>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/core/AppPart.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/data/BuiltinTables.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/records/Caches.h"
#include "app/report/ScoreDataMgr.h"
#include "app/report/UnitReport.h"
#include "app/ui/PanelMgr.h"
#include "engine/random.h"

namespace app {

APP_PART(QRMgr)

static constexpr double firstPoll = 2, pollPeriod = 5;  // seconds
// Polls are sent after 2 s and then every 5 s, so the 26th goes out at about 2 + 25 * 5 = 127 s.
static constexpr int mostPolls = 26;

// ---- the code ----

static void forget(const std::string& key, Handler<> then) {
  GetCacheRequest request;
  request.key = key + ID::usrId;
  WebMgr::DeleCache(request, [then](const GetCacheResponse&) { then(); });
}
static void askForCode(Handler<const std::string& /*address; empty: there is none*/> complete) {
  const GlobalConfig& config = *GlobalConfig::Instance();
  UF_WechatRequest request;
  request.appCode = config.appCode();
  request.userId = ID::usrId;
  request.channel = config.isTest() ? "test" : config.channelStr();
  readNumber(DataMgr::Instance()->Player.usrTableId, request.sceneId);
  const Handler<> ask = [=] {
    WebMgr::WechatQRCode(request,
                         [=](const UF_WechatResponse& reply) { complete(reply.code ? "" : reply.data.qrcode); });
  };
  // Both cached entries of this user are deleted, one after the other, before the code is asked
  // for. What the replies say is not looked at, so an error code there does not hold it up.
  forget("wechat:login:code:", [ask] { forget("Scan:Qrcode:Key:", ask); });
}

void QRMgr::QrDownLoad(Ref<Picture> qrImage, Handler<> qrDownCallBack, Handler<> overTime, bool isCheckBindRoll,
                       Handler<> failed) {
  const Handler<bool> arrived = [=](bool isShown) {
    if (!isShown) return failed();
    Log::Debug("下载二维码成功！");
    qrDownCallBack();
    if (isCheckBindRoll) Instance()->CheckWechatBindRoll(overTime);
  };
  askForCode([=](const std::string& address) {
    if (address.empty()) return failed();
    // With no picture to fill, neither callback comes and no polling starts.
    if (!qrImage) return Log::Debug("二维码为空！");
    Log::Debug("开始下载二维码！");  // without the address: who has it can follow the child
    ImageMgr::Instance()->Show(address, qrImage, 0, arrived);
  });
}

// ---- waiting for the scan ----

void QRMgr::CheckWechatBindRoll(Handler<> overTime) {
  // Ends an earlier run first, so that its timers and count do not mix with the new ones. The flag
  // has to be set after this, because CancelRepeat clears it.
  CancelRepeat();
  overTimeCallBack = overTime;
  isCheckingWechatBind = true;
  after(firstPoll, [this] {
    every(pollPeriod, {this, &QRMgr::CheckWechatBind});
    CheckWechatBind();
  });
}
void QRMgr::CancelRepeat() {
  count = 0;
  isCheckingWechatBind = false;
  stopAll();
}
void QRMgr::CheckWechatBind() { QB::Account->GetUserInfo(ID::usrId, {this, &QRMgr::OnPolled}); }
void QRMgr::OnPolled(const QEMBOUserInfo& user) {
  if (!isCheckingWechatBind) return;  // a late reply of a run that is over
  DataMgr::Instance()->SetOpenId(user.wechatId);
  if (user.isBindWechat == "Y") {
    CancelRepeat();
    PanelMgr::OpenPopUp(QB::Config->HasWechatAccount() ? "关注微信公众号成功！" : "关注成功！");
    // Emptied before the call, so the handler runs once and may itself set a new one.
    return std::exchange(onFollowed, {})(user);
  }
  // The count goes up inside this log call, and the limit below depends on it: without this line
  // the polling would not time out.
  Log::Debug("第" + std::to_string(++count) + "次轮询");
  if (count < mostPolls) return;
  CancelRepeat();
  // CancelRepeat leaves this handler alone, so the timeout drops it here; otherwise a later run
  // could still call it.
  onFollowed = {};
  overTimeCallBack();
}

// ---- the report ----

std::string QRMgr::GetRankingStr(int accuracy) {
  // Shifts the accuracy by a random amount of up to 4, so two calls with the same value may
  // differ. Values below 1 or above 99 are not shifted. 98 shifted by 3 would be 101 and is cut to
  // 100%.
  constexpr int spread = 4;
  const bool isExtreme = accuracy < 1 || accuracy > 99;
  const int ranking = isExtreme ? accuracy : accuracy + Random::between(-spread, spread);
  return std::to_string(std::clamp(ranking, 0, 100)) + "%";
}

static std::string pageOf(const QEMBOReportInfo& report) {
  static constexpr const char* keys[] = {
      "userId",     "goodEnum",      "goodSound",      "goodAdvice",    "goodPercent", "goodScore",
      "poorEnum",   "poorSound",     "poorAdvice",     "poorPercent",   "poorScore",   "soundConclusion",
      "growthInfo", "characterInfo", "professionInfo", "star",          "totalScore",  "unit",
      "Logic",      "Memory",        "Observe",        "Judge",         "Math",        "soundServerUrl",
      "accuracy",   "usedTime",      "poorInfos",      "recommendInfos"};
  // Turned into JSON and read back, so that the fields can be looked up by the names in keys.
  const Value fields = jsonOf(toJson(report));
  const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::ReportUrl);
  std::string url = (page ? page->url : "") + "?";
  for (const char* key : keys) {
    const Value& value = fields[key];
    url += std::string(key) + "=" + (value.isNumber() ? std::to_string(value.integer()) : value.text()) + "&";
  }
  url.pop_back();
  return url;
}

void QRMgr::SendReport(int unit, const QEMBOReportInfo& reportInfo, Sending sending) {
  // With a learn time in ScoreDataMgr, the time and accuracy sent come from there, otherwise from
  // the report. 150 seconds become 2.5 minutes, and a rate of 0.876 is cut to 87%.
  const bool isMember = userIsMember(), isKnownHere = ScoreDataMgr::LearnTime(unit) > 0;
  const int seconds = isKnownHere ? ScoreDataMgr::LearnTime(unit) : reportInfo.usedTime;
  const int accuracy = isKnownHere ? int(ScoreDataMgr::currectRate(unit) * 100) : reportInfo.accuracy;
  UF_WeChatSendRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.openId = DataMgr::Instance()->OpendId();
  request.userId = ID::usrId;
  request.name = isMember ? "第" + std::to_string(unit) + "单元课程" : "免费单元课程";
  request.usedTime = oneDecimal(seconds / 60.) + "分钟";
  request.accuracy = std::to_string(accuracy) + "%";
  request.rankings = GetRankingStr(reportInfo.accuracy);
  request.content = AbilityJsonMgr::Instance()->GetAbilityStr(unit);
  request.url = pageOf(reportInfo);
  Log::Debug("发送成绩报告：单元：" + std::to_string(unit) + " 正确率：" + request.accuracy);
  const auto answered = [](const UF_WeChatSendResponse& reply) {
    if (reply.code) return;
    Log::Debug("发送成绩报告成功！");
    PanelMgr::OpenPopUp(QB::Config->HasWechatAccount() ? "成绩报告发送成功！请查看微信公众号信息哦！"
                                                       : "成绩报告发送成功！请在手机上查看。");
  };
  if (sending == ByItself) WebMgr::WechatSendReport.Quietly(request, answered);
  else WebMgr::WechatSendReport(request, answered);
}

}  // namespace app
