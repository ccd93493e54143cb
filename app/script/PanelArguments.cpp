#include "app/script/PanelArguments.h"

#include <charconv>

#include "app/account/WebPanel.h"
#include "app/content/DayTaskPanel.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/gameshell/NpcTalkPanel.h"
#include "app/gameshell/UnitTitlePanel.h"
#include "app/gameshell/WinPanel.h"
#include "app/net/records/Envelopes.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PkSearchPanel.h"
#include "app/report/AwardPanel.h"
#include "app/report/ReportPanel.h"
#include "app/report/ReviewPanel.h"
#include "app/script/Crossing.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/QBPopOfflineVideoPanel.h"
#include "app/ui/QBPopWindowPanel.h"

namespace app {

SCRIPT_RECORD(AwardPanel::Param, awardId, awardNum, awardName, awardType, awardCode, isRealAdd, describe)
SCRIPT_RECORD(DayTaskPanel::Param, unit, isFree, onlyScore)
SCRIPT_RECORD(LoadingGamePanel::Param, unit, level, isFreeLession, onlyScore)
SCRIPT_RECORD(NpcTalkPanel::Param, unit, level, isFree, npcType, onlyScore)
SCRIPT_RECORD(PKHomePanel::Param, integral, backPanel)
SCRIPT_RECORD(PkSearchPanel::Param, integral)
SCRIPT_RECORD(PopWindowPanel::ToDoData, text, confirmBtnText, cancelBtnText, delay, logContent, soundName)
SCRIPT_RECORD(QBPopOfflineVideoPanel::Param, isClosePrePanel, sourcePanel)
SCRIPT_RECORD(QBPopWindowPanel::Param, title, contentText, width)
SCRIPT_RECORD(ReportPanel::Param, unit, isFree, isUnitEnd, onlyScore)
SCRIPT_RECORD(ReviewPanel::Param, unit, isFreeLession, isEntrance)
SCRIPT_RECORD(UnitTitlePanel::Param, unit, isFree, onlyScore)
SCRIPT_RECORD(WebPanel::Param, url, name, h5Type)
SCRIPT_RECORD(WinPanel::Param, unit, level, isFree, score, onlyScore)

// ---- members are read from their texts ----

static void readText(std::string& to, const std::string& text) { to = text; }
static void readText(bool& to, const std::string& text) { to = StringHelper::Lower(text) == "true"; }
static void readText(int& to, const std::string& text) {
  const char* last = text.data() + text.size();
  const auto [end, error] = std::from_chars(text.data(), last, to);
  if (error != std::errc() || end != last) to = 0;
}
template <crossing::Named E> static void readText(E& to, const std::string& text) {
  to = parseEnum(text, E(-1));
  if (int(to) < 0) throw std::invalid_argument("the enumeration has no member " + text);
}

template <class T> static std::string typeName() { return std::string(detail::typeName(__PRETTY_FUNCTION__)); }

template <class T> static Arg recordOf(const std::string& objType, const Value& json) {
  T record;
  ScriptRecord<T>::Each(record, [&]<class M>(const std::string& name, M& member) {
    const std::string type = std::is_same_v<M, std::string> ? "string" : typeName<M>();
    Log::Debug("JsonToObj " + objType + " field " + name + " " + type + " " + type);
    if (const Value& given = json[name]) readText(member, given.kind() == Value::Text ? given.text() : toJson(given));
  });
  return record;
}

template <class T> static Value valueOf(const Args& args, size_t index) {
  const T* given = args.get<T>(index);
  if (!given) return {};
  if constexpr (crossing::Described<T>) {
    Value table = Value::map();
    ScriptRecord<T>::Each(*given, [&]<class M>(const char* name, const M& member) {
      fieldType<M>.write(fieldType<M>, &member, table.add(name, Value()));
    });
    return table;
  } else {
    return *given;
  }
}

struct KnownRecord {
  const char* name;
  Arg (*make)(const std::string& objType, const Value& json);
  Value (*tell)(const Args& args, size_t index);
};
#define KNOWN(Panel, Record) \
  { #Panel "+" #Record, recordOf < Panel::Record>, valueOf < Panel::Record> }
static const KnownRecord records[] = {
    KNOWN(AwardPanel, Param),        KNOWN(DayTaskPanel, Param),
    KNOWN(LoadingGamePanel, Param),  KNOWN(NpcTalkPanel, Param),
    KNOWN(PKHomePanel, Param),       KNOWN(PkSearchPanel, Param),
    KNOWN(PopWindowPanel, ToDoData), KNOWN(QBPopOfflineVideoPanel, Param),
    KNOWN(QBPopWindowPanel, Param),  KNOWN(ReportPanel, Param),
    KNOWN(FreeReportPanel, Param),   KNOWN(ReviewPanel, Param),
    KNOWN(UnitTitlePanel, Param),    KNOWN(WebPanel, Param),
    KNOWN(WinPanel, Param),
};

Arg PanelArguments::JsonToObj(const std::string& objType, const std::string& jsonStr) {
  for (const KnownRecord& record : records)
    if (("." + objType).ends_with("." + std::string(record.name))) return record.make(objType, jsonOf(jsonStr));
  throw std::invalid_argument("no panel takes a record " + objType);
}

static Value argumentAt(const Args& args, size_t index) {
  for (const auto tell : {valueOf<std::string>, valueOf<int>, valueOf<bool>, valueOf<double>, valueOf<Value>})
    if (Value plain = tell(args, index)) return plain;
  for (const KnownRecord& record : records)
    if (Value table = record.tell(args, index)) return table;
  return {};
}
Value PanelArguments::ForScripts(const Args& args) {
  Value list = Value::list();
  for (size_t i = 0; i < args.size(); ++i) list.add(argumentAt(args, i));
  return list;
}

}  // namespace app
