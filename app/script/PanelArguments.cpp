/*
 * Turns JSON from scripts into the typed records that panels are opened with, and turns such
 * arguments back into values for scripts. A table pairs each record's name with two functions, one
 * for each direction. On the way in, JsonToObj finds the row by name, recordOf walks the members
 * of a fresh record, and textFor passes what was given for each as text to the readText overload
 * for its type. On the way out, argumentAt tries the plain types and then the rows until one
 * recognises the argument. A new record therefore needs its members listed, a readText for each
 * member's type and a row in the table.
 */
#include "app/script/PanelArguments.h"

#include "app/account/WebPanel.h"
#include "app/content/DayTaskPanel.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/course/HomePagePanel.h"
#include "app/course/QBFlowCourseParam.h"
#include "app/data/Numbers.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/gameshell/NpcTalkPanel.h"
#include "app/gameshell/UnitTitlePanel.h"
#include "app/gameshell/WinPanel.h"
#include "app/indie/IndiePages.h"
#include "app/media/LivePlayPanel.h"
#include "app/media/ParentClassPanel.h"
#include "app/media/VideoPlayerPanel.h"
#include "app/net/records/Envelopes.h"
#include "app/order/GoodsPaySuccessPanel.h"
#include "app/order/GuideOrderPanel.h"
#include "app/order/PreOrderPanel.h"
#include "app/order/QRPayPanel.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PkSearchPanel.h"
#include "app/report/AwardPanel.h"
#include "app/report/ReportPanel.h"
#include "app/report/ReviewPanel.h"
#include "app/script/Reach.h"
#include "app/script/ScriptRecords.h"
#include "app/share/ShareCheckInPanel.h"
#include "app/shop/GiftDetailsPanel.h"
#include "app/shop/ShoppingPanel.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/QBPopOfflineVideoPanel.h"
#include "app/ui/QBPopWindowPanel.h"

namespace app {

// The member names listed here are also the JSON keys. A member that is left out is never visited,
// so it keeps its initial value whatever the script gives.
SCRIPT_RECORD(AwardPanel::Param, awardId, awardNum, awardName, awardType, awardCode, isRealAdd, describe)
SCRIPT_RECORD(DayTaskPanel::Param, unit, isFree, onlyScore)
SCRIPT_RECORD(GiftDetailsPanel::ToDoData, giftCode)
SCRIPT_RECORD(GoodsPaySuccessPanel::ToDoData, goodsName, isVGoods, isRehearsal)
SCRIPT_RECORD(HomePagePanel::Param, selectIndex)
SCRIPT_RECORD(IndieGameParam, unit, level, fromEntrance, fromHome, homeFreeCount, isCharge)
SCRIPT_RECORD(IndieListParam, fromEntrance)
SCRIPT_RECORD(LivePlayPanel::Param, pkgCode)
SCRIPT_RECORD(LoadingGamePanel::Param, unit, level, isFreeLession, onlyScore)
SCRIPT_RECORD(NpcTalkPanel::Param, unit, level, isFree, npcType, onlyScore)
SCRIPT_RECORD(PKHomePanel::Param, integral, backPanel)
SCRIPT_RECORD(PkSearchPanel::Param, integral)
SCRIPT_RECORD(ParentClassPanel::Param, isFromeOrderPanel)
SCRIPT_RECORD(PopWindowPanel::ToDoData, text, confirmBtnText, cancelBtnText, delay, logContent, soundName)
SCRIPT_RECORD(PreOrderPanel::Param, orderUrl, h5Type, name, pkgCode, pkgType, pkgSubType)
SCRIPT_RECORD(QBFlowCourseParam, columnName, fromEntrance)
SCRIPT_RECORD(QBPopOfflineVideoPanel::Param, isClosePrePanel, sourcePanel)
SCRIPT_RECORD(QBPopWindowPanel::Param, title, contentText, width)
SCRIPT_RECORD(QRPayPanel::ToDoData, payURL, orderNo, isVirtual, goodsName, isRehearsal)
SCRIPT_RECORD(ReportPanel::Param, unit, isFree, isUnitEnd, onlyScore)
SCRIPT_RECORD(ReviewPanel::Param, unit, isFreeLession, isEntrance)
SCRIPT_RECORD(ShareSpecificPanel::Param, unit, unitScore)
SCRIPT_RECORD(ShoppingPanel::Param, moduleName)
SCRIPT_RECORD(UnitTitlePanel::Param, unit, isFree, onlyScore)
SCRIPT_RECORD(VideoPlayerPanel::Param, playEpisode, playIndex)
SCRIPT_RECORD(WebPanel::Param, url, name, h5Type)
SCRIPT_RECORD(WinPanel::Param, unit, level, isFree, score, onlyScore)
SCRIPT_RECORD(WinSingleGamePanel::Param, unit, level, score)

// ---- members are read from their texts ----

static void readText(std::string& to, const std::string& text) { to = text; }
// Only "true", in upper or lower case, counts; "1" and "yes" give false. A JSON true arrives here
// as the text "true".
static void readText(bool& to, const std::string& text) { to = StringHelper::Lower(text) == "true"; }
// A text that is no number gives 0, not the record's initial value.
static void readText(int& to, const std::string& text) { to = numberOr(text, 0); }
template <crossing::Named E> static void readText(E& to, const std::string& text) {
  // -1 marks a name that was not found, so this works only for enumerations without negative
  // members.
  to = parseEnum(text, E(-1));
  if (int(to) < 0) throw std::invalid_argument("the enumeration has no member " + text);
}

// The item comes as JSON within the text. Only these two members are taken from it; the others
// stay as they were.
static void readText(QEMBOExtraPkgItem& to, const std::string& text) {
  const Value series = jsonOf(text);
  to.pkgCode = series["pkgCode"].text();
  to.subType = series["subType"].text();
}

// This overload has to exist: recordOf is compiled for every member of a record, whether or not a
// script names it.
static void readText(GivenScore&, const std::string&) {}  // what no text can tell stays as it was

// Has to be a template of its own, since the name of T is cut out of this function's own
// signature. It serves the log only; no record is looked up by it.
template <class T> static std::string typeName() { return std::string(detail::typeName(__PRETTY_FUNCTION__)); }

// What is given for a member, as text; nothing where it is not named.
static std::optional<std::string> textFor(const std::string& objType, const std::string& name, const std::string& type,
                                          const Value& json) {
  Log::Debug("JsonToObj " + objType + " field " + name + " " + type + " " + type);
  const Value& given = json[name];
  if (!given) return {};
  // A text is used bare, as toJson would put it in quotes. Anything else is written as JSON: 5
  // becomes "5", and an object becomes the text that the overload for QEMBOExtraPkgItem parses
  // again.
  const std::string text = given.kind() == Value::Text ? given.text() : toJson(given);
  // The name decides which check applies: url, orderUrl and payURL all end with "url" in lower
  // case and go through ownPage, the others through ownMember.
  return StringHelper::Lower(name).ends_with("url") ? ownPage(text) : ownMember(name, text);
}

template <class T> static Arg recordOf(const std::string& objType, const Value& json) {
  T record;
  // Each hands over every listed member with its real type M, and that type selects the readText
  // overload.
  ScriptRecord<T>::Each(record, [&]<class M>(const char* name, M& member) {
    const std::string type = std::is_same_v<M, std::string> ? "string" : typeName<M>();
    // Without a text the member is not touched, so a script need only name what differs from the
    // record's initial values.
    if (const auto text = textFor(objType, name, type, json)) readText(member, *text);
  });
  return record;
}

// get yields null when the argument is of another type, and the result is then an empty value that
// tests false. argumentAt relies on this to try one type after another.
template <class T> static ScriptValue valueOf(const Args& args, size_t index) {
  const T* given = args.get<T>(index);
  return given ? crossing::made(*given) : ScriptValue();
}

// Plain function pointers let records without a common base share one table.
struct KnownRecord {
  const char* name;
  Arg (*make)(const std::string& objType, const Value& json);
  ScriptValue (*tell)(const Args& args, size_t index);
};
// Joins both names with a plus: KNOWN(WinPanel, Param) gives "WinPanel+Param".
#define KNOWN(Panel, Record) \
  { #Panel "+" #Record, recordOf < Panel::Record>, valueOf < Panel::Record> }
// The last three rows are written out because their record types are not nested in the panel that
// the name mentions.
static const KnownRecord records[] = {
    KNOWN(AwardPanel, Param),
    KNOWN(DayTaskPanel, Param),
    KNOWN(FreeReportPanel, Param),
    KNOWN(GiftDetailsPanel, ToDoData),
    KNOWN(GoodsPaySuccessPanel, ToDoData),
    KNOWN(GuideOrderPanel, Param),
    KNOWN(HomePagePanel, Param),
    KNOWN(LivePlayPanel, Param),
    KNOWN(LoadingGamePanel, Param),
    KNOWN(NpcTalkPanel, Param),
    KNOWN(PKHomePanel, Param),
    KNOWN(ParentClassPanel, Param),
    KNOWN(PkSearchPanel, Param),
    KNOWN(PopWindowPanel, ToDoData),
    KNOWN(PreOrderPanel, Param),
    KNOWN(QBPopOfflineVideoPanel, Param),
    KNOWN(QBPopWindowPanel, Param),
    KNOWN(QRPayPanel, ToDoData),
    KNOWN(ReportPanel, Param),
    KNOWN(ReviewPanel, Param),
    KNOWN(ShareSpecificPanel, Param),
    KNOWN(ShoppingPanel, Param),
    KNOWN(UnitTitlePanel, Param),
    KNOWN(WebPanel, Param),
    KNOWN(WinPanel, Param),
    KNOWN(WinSingleGamePanel, Param),
    KNOWN(VideoPlayerPanel, Param),
    {"QBFlowCoursePanel+Param", recordOf<QBFlowCourseParam>, valueOf<QBFlowCourseParam>},
    {"QBIndieListPanel+Param", recordOf<IndieListParam>, valueOf<IndieListParam>},
    {"QBIndiePanel+Param", recordOf<IndieGameParam>, valueOf<IndieGameParam>},
};

Arg PanelArguments::JsonToObj(const std::string& objType, const std::string& jsonStr) {
  // The dot in front of both makes the match begin at a whole name. Namespaces may precede it, but
  // "FreeReportPanel+Param" does not match the row of "ReportPanel+Param", as it would without the
  // dots.
  for (const KnownRecord& record : records)
    if (("." + objType).ends_with("." + std::string(record.name))) return record.make(objType, jsonOf(jsonStr));
  throw std::invalid_argument("no panel takes a record " + objType);
}

static ScriptValue argumentAt(const Args& args, size_t index) {
  for (const auto tell : {valueOf<std::string>, valueOf<int>, valueOf<bool>, valueOf<double>, valueOf<Value>})
    if (const ScriptValue plain = tell(args, index)) return plain;
  // Reached only when no plain type fits. The type of the argument decides, not a name, so each
  // row is simply asked in turn.
  for (const KnownRecord& record : records)
    if (const ScriptValue table = record.tell(args, index)) return table;
  return {};
}
std::vector<ScriptValue> PanelArguments::ForScripts(const Args& args) {
  std::vector<ScriptValue> list;
  // An argument that nothing recognises still takes its place as an empty value, so the third
  // argument stays the third for the script.
  for (size_t i = 0; i < args.size(); ++i) list.push_back(argumentAt(args, i));
  return list;
}

}  // namespace app
