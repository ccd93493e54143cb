// The records that panels are opened with, by their names, for scripts that open panels or show them.
#pragma once
#include "app/ui/Args.h"
#include "engine/value.h"

namespace app {

struct PanelArguments {
  // `objType`: "ReviewPanel+Param", with or without namespaces in front. Throws when there is no such record, or an
  // enumeration has no such member.
  static Arg JsonToObj(const std::string& objType, const std::string& jsonStr);
  static eng::Value ForScripts(const Args& args);  // a list; what scripts cannot be given is left empty
};

}  // namespace app
