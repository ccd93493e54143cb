/*
 * Tells a mini-game its battle round and hands on its result.
 */
#include "app/gameshell/PkQuestionMgr.h"

#include <utility>

#include "app/core/SoundMgr.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameBasePanel.h"

namespace app {

int PkQuestionMgr::GetPkGameIndex() const { return GameBasePanel::IsPk() && index > 0 ? index : 1; }

void PkQuestionMgr::NextGame(PkResultTypeEnum result) {
  // Closed before the handler runs, so the handler may Ask again.
  if (!GameBasePanel::IsPk() || !std::exchange(open, false)) return;
  SoundMgr::Instance()->StopAllClip();
  answered(result);
}

}  // namespace app
