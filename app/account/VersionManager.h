// Is there a newer app?
#pragma once
#include "app/core/GameEntry.h"
#include "app/core/GameRoot.h"

namespace app {

struct QEMBOVersionInfo {
  std::string version, url, desc;
  QEMBOUpgradeStrategy strategy = QEMBOUpgradeStrategy::None;
};

class VersionManager : public VexoManager {
 public:
  // Always calls back; without an answer the strategy is None.
  void GetLastestVersion(const std::string& userId, Handler<const QEMBOVersionInfo&> complete);
  const QEMBOVersionInfo& Latest() const { return latest; }  // as start-up heard it

 private:
  QEMBOVersionInfo latest;
};

}  // namespace app
