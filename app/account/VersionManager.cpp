/*
 * Asks the server for a newer app and keeps the answer for Latest. The request names the device
 * only after consent, the reply's strategy is turned from text into an enum value, and the hook at
 * the end passes just that value on to the start of the app.
 */
#include "app/account/VersionManager.h"

#include "app/account/PlatformCallBack.h"
#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SettingKey.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/AppSettings.h"
#include "engine/files.h"

namespace app {

APP_PART(VersionManager)

static QEMBOUpgradeStrategy strategyOf(const std::string& name) {
  // The position here becomes the enum's value, so both must keep the same order. Case and
  // underscores don't matter, and a digit works too: "FORCE_SILENCE" and "2" both give the value
  // 2.
  static constexpr const char* names[] = {"none", "force", "forcesilence", "advice", "user"};
  std::string small;
  for (const char c : name)
    if (c != '_') small += char(tolower(c));
  for (int i = 0; i < 5; ++i)
    if (small == names[i] || small == std::to_string(i)) return QEMBOUpgradeStrategy(i);
  return QEMBOUpgradeStrategy::None;
}

void VersionManager::GetLastestVersion(const std::string& userId, Handler<const QEMBOVersionInfo&> complete) {
  PlatformAPKUpgradeRequest request;
  request.userId = userId;
  request.apkVersion = GlobalConfig::Instance()->VersionCode();
  const bool hasConsent = !Preferences::text(SettingKey::AggrementVersion).empty();  // else nothing names the device
  if (hasConsent) request.mac = PlatformCallBack::GetDeviceInfo().macId;
  request.updateType = "plugin";
  const Ref<VersionManager> self = this;
  WebMgr::CheckAPKUpgrade(request, [=](const PlatformAPKUpgradeResponse& reply) {
    const PlatformAPKUpgradeResponseData& found = reply.data;
    self->latest = {found.apkVersion, found.apkUrl, found.description, strategyOf(found.updateStrategy)};
    // An error wipes whatever was copied from the reply, so the strategy falls back to None.
    if (reply.code) self->latest = {};
    complete(self->latest);
  });
}

ANNOUNCE(hooks) {
  GameRoot::askVersion = [](Handler<QEMBOUpgradeStrategy> found) {
    QB::Version->GetLastestVersion(ID::usrId, [=](const QEMBOVersionInfo& latest) { found(latest.strategy); });
  };
}

}  // namespace app
