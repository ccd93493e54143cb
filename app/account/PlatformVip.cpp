/*
 * Picks by the app's channel which voice platform is asked about a membership and hands the answer
 * on as a PlatformVip. One platform's answer is read from the host, so the callback runs before
 * Ask returns; the other's comes with the reply to a web request.
 */
#include "app/account/PlatformVip.h"

#include "app/account/PlatformCallBack.h"
#include "app/core/GlobalConfig.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"

namespace app {

static PlatformVip ofZuvire() {
  ZuvireUserInfoResponse reply;
  PlatformVip vip;
  // An unreadable text gives the default: answered, and no member.
  if (!fromJson(reply, PlatformCallBack::GetZuvireUserInfo())) return vip;
  const ZuvireNormalVipInfo user = reply.userInfo();
  vip.isChildVip = user.isChildVip;
  // A child's membership alone is enough for this type; isChildVip still tells the two apart.
  if (user.isVip || user.isChildVip) vip.type = QEMBOVipType::ZuvireVip;
  return vip;
}

static void askAligenie(const std::string& userId, Handler<const PlatformVip&> complete) {
  OpenRequest request;
  request.userId = userId;
  request.members.add("openId", ID::openId);
  const auto take = [complete](const OpenResponse& reply) {
    PlatformVip vip;
    // A refusal with any code but Failed counts as an answer, with the type None.
    vip.isAnswered = reply.code != WebConnector::Failed;
    if (!reply.code && reply.data["isVip"].truth()) vip.type = QEMBOVipType::AligenieVip;
    DateTime::Parse(reply.data["expireTime"].text(), vip.until);
    complete(vip);
  };
  WebConnector::HttpSendServer<OpenResponse>(addressOf(Server::Api, UriName::aligenieAuth), request, take);
}

void PlatformVip::Ask(const std::string& userId, Handler<const PlatformVip&> complete) {
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  if (channel == ChannelEnum::aligenie_mobile) askAligenie(userId, complete);
  else complete(channel == ChannelEnum::zuvire_mobile ? ofZuvire() : PlatformVip());
}

}  // namespace app
