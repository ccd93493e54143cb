// The records that panels are opened with, by their names, for scripts that open panels or show them.
#pragma once
#include "app/script/ScriptValue.h"
#include "app/ui/Args.h"

namespace app {

struct PanelArguments {
  // `objType`: "ReviewPanel+Param", with or without namespaces in front. Throws when there is no such record, or an
  // enumeration has no such member.
  static Arg JsonToObj(const std::string& objType, const std::string& jsonStr);
  static std::vector<ScriptValue> ForScripts(const Args& args);  // what they cannot be given is nil
};

}  // namespace app
