#include "app/script/PageWatch.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "app/account/LoginModule.h"
#include "app/script/ScriptPackage.h"
#include "app/script/ScriptValue.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

void PageWatch::OnSingletonInit() { Input::beforePress().add({this, &PageWatch::Pressed}); }
void PageWatch::Pressed(bool&) { latestPress = Time::realNow; }
bool PageWatch::IsAnswer() const {
  constexpr double longest =
      5;  // seconds until the page has been asked for: the service may have to say something first
  return latestPress >= 0 && Time::realNow - latestPress < longest;
}

// One page leads to the next by itself, up to the game. The map is where everybody is led anyway. Of what scripts open,
// only a game tells that somebody can play.
void PageWatch::Opens(UIPanelType type) {
  constexpr UIPanelType games[] = {UIPanelType::LoadingGame, UIPanelType::PKScene, UIPanelType::QBLoadingIndieGame,
                                   UIPanelType::QBLoadingDayUpGame};
  const bool isScripts = ScriptState::IsAsking();
  if (isScripts && !IsAnswer()) return ActsUnasked();
  const bool counts = isScripts ? std::ranges::find(games, type) != std::end(games) : IsAnswer() || isInFront;
  opened = counts && type != UIPanelType::MapPrimary ? type : UIPanelType::Null;
  belongsToScripts = isScripts || type == UIPanelType::Lua;
  isInFront = false;
  shownFor = 0;
}
// Who plays presses all the time, and no press asks scripts to close what is the app's.
void PageWatch::Closes() {
  if (!IsAnswer() || !belongsToScripts) ActsUnasked();
}
void PageWatch::ActsUnasked() { isSpoilt |= isInFront; }

void PageWatch::FrameDone(double secondsForScripts) {
  constexpr double longEnough = 10;
  if (LoginModule::Instance()->loginProgress < 1) opened = UIPanelType::Null;
  const bool wasInFront =
      std::exchange(isInFront, opened != UIPanelType::Null && UIManager::Instance()->IsOnTop(opened));
  if (wasInFront && !isInFront) opened = UIPanelType::Null;
  if (isInFront && secondsForScripts < longestWait) shownFor += Time::realDelta;
  if (shownFor > longEnough) ScriptPackage::hasServed = true;
  if (isSpoilt) ScriptPackage::hasServed = false;
}

}  // namespace app
