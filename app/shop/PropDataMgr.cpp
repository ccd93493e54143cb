/*
 * Keeps the counts of three battle tools in the player's record and changes them once the prop
 * service has agreed. An add or a use names its count by a pointer to member, sends the request
 * through QB::Prop and touches the record in the reply. An add then fires that tool's event, while
 * a use runs the caller's handler. The plain setters write at once and fire no event.
 */
#include "app/shop/PropDataMgr.h"

#include <algorithm>

#include "app/account/PropManager.h"
#include "app/core/AppConfig.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/pk/PKManager.h"

namespace app {

APP_PART(PropDataMgr)

using Tool = int Info::*;
static int& countOf(Tool tool) { return DataMgr::Instance()->Player.*tool; }
// The count stops at zero: with 1 held, a change by -3 stores and returns 0.
static int change(Tool tool, int by) { return countOf(tool) = std::max(0, countOf(tool) + by); }

int PropDataMgr::ToolStrength() const { return countOf(&Info::toolStrengthen); }
int PropDataMgr::ToolTips() const { return countOf(&Info::toolTips); }
int PropDataMgr::ToolProtect() const { return countOf(&Info::toolProtect); }
void PropDataMgr::ToolStrength(int count) { countOf(&Info::toolStrengthen) = std::max(count, 0); }
void PropDataMgr::ToolTips(int count) { countOf(&Info::toolTips) = count; }
void PropDataMgr::ToolProtect(int count) { countOf(&Info::toolProtect) = count; }

// Listeners get the new total, not the number added: with 2 held and 3 added the event carries 5.
static void add(Tool tool, int num, const std::string& code, PropDataMgr::Updated PropDataMgr::*event) {
  QB::Prop->AddProp(ID::usrId, code, num, [=](bool isAdded) {
    if (isAdded) (*PropDataMgr::Instance().*event)(change(tool, num), code);
  });
}
void PropDataMgr::AddToolStrenghthen(int addNum, const std::string& code) {
  add(&Info::toolStrengthen, addNum, code, &PropDataMgr::UpdateToolStrengthEvent);
}
void PropDataMgr::AddToolTips(int useNum, const std::string& code) {
  add(&Info::toolTips, useNum, code, &PropDataMgr::UpdateToolTipsEvent);
}
void PropDataMgr::AddToolProtect(int addNum, const std::string& code) {
  add(&Info::toolProtect, addNum, code, &PropDataMgr::UpdateToolProtectEvent);
}

// The count drops before `then` runs, so a handler that reads it sees what is left.
static void use(Tool tool, int num, const std::string& code, Handler<> then) {
  QB::Prop->UseProp(ID::usrId, code, [=](bool isUsed) {
    if (!isUsed) return;
    change(tool, -num);
    then();
  });
}
// The caller's handler is passed on to UpdateBrain instead of being run here.
static Handler<> thenChangeBrain(int by, Handler<> callBack) {
  return [=] { PkDataMgr::Instance()->UpdateBrain(by, callBack); };
}
void PropDataMgr::UseToolStrenghthen(int brainChange, int addNum, Handler<> callBack) {
  use(&Info::toolStrengthen, addNum, AppConfig::propCode_jiabei, thenChangeBrain(brainChange, callBack));
}
void PropDataMgr::UseToolTips(int useNum, Handler<> callBack) {
  // Outside a battle, or with none left, no request is sent and `callBack` is not run.
  if (ToolTips() > 0 && DataMgr::Instance()->GamePlayMode == GamePlayModeEnum::Pk)
    use(&Info::toolTips, useNum, AppConfig::propCode_yaoshui, callBack);
}
void PropDataMgr::UseToolProtect(int brainChange, int useNum, Handler<> callBack) {
  use(&Info::toolProtect, useNum, AppConfig::propCode_dunpai, thenChangeBrain(brainChange, callBack));
}

}  // namespace app
