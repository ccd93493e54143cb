#include "app/script/PageWatch.h"

#include "app/core/Log.h"
#include "app/script/ScriptValue.h"
#include "app/ui/UIManager.h"

namespace app {

static bool refuse(const std::string& what) {
  Log::Warn("no press has asked the scripts to " + what, "Lua");
  return false;
}

bool PageWatch::HasPressed() {
  constexpr double longest = 5;  // seconds: the service may have to say something first
  return Time::realNow - ScriptState::latestClick < longest;
}
bool PageWatch::MayTurn(const std::string& what) {
  return HasPressed() || UIManager::Instance()->IsOnTop(UIPanelType::Lua) || refuse(what);
}
bool PageWatch::MayOpen(UIPanelType type) {
  constexpr int most = 2;  // for a press, and for a page of theirs that has come up: nobody closes panels without end
  static std::pair<double, Ref<BasePanel>> occasion;
  static int opened = 0;
  const std::pair now(ScriptState::latestClick, UIManager::Instance()->GetPanel(UIPanelType::Lua));
  if (std::exchange(occasion, now) != now) opened = 0;
  const std::string what = "open " + nameOf(type);
  return MayTurn(what) && (++opened <= most || refuse(what));
}

}  // namespace app
