#include "app/gameshell/PkQuestionMgr.h"

#include <utility>

#include "app/core/SoundMgr.h"
#include "app/data/DataMgr.h"

namespace app {

static bool isPk() { return DataMgr::Instance() && DataMgr::Instance()->GamePlayMode == GamePlayModeEnum::Pk; }

int PkQuestionMgr::GetPkGameIndex() const { return isPk() && index > 0 ? index : 1; }

void PkQuestionMgr::NextGame(PkResultTypeEnum result) {
  if (!isPk() || !std::exchange(open, false)) return;
  SoundMgr::Instance()->StopAllClip();
  answered(result);
}

}  // namespace app
