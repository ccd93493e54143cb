/*
 * Opens a layered game with its guide or else its introduction, and for each layer writes the
 * label and waits in SetLevelData for the answer.
 */
#include "app/gameshell/GameFamilies.h"

namespace app {

Routine LHGameBasePanel::GameStart() {
  if (hasGuide) guide->InitGuide(*this, isCanBreakGuide);
  if (!IsGuiding) Say(introduction());
  co_return;
}

Routine LHGameBasePanel::RefreshGame() {
  const std::string layer = std::to_string(gameIndex + 1), layers = std::to_string(maxGameIndex + 1);
  // gameIndex 0 with maxGameIndex 9 reads 01 / 10.
  setText(levelLabel->child("Text"),
          isChallenge() ? "第" + layer + "关" : (layer.size() < 2 ? "0" : "") + layer + " / " + layers);
  rounds->setActive(false);
  co_await SetLevelData();
  if (IsGuiding) guide->PassGuide();  // the first answer ends it, right or wrong
}

}  // namespace app
