// Content that is the same for every child, the time, and the logs.
#include <functional>

#include "service/Call.h"
#include "service/battles.h"
#include "service/catalogue.h"

namespace app::service {

static bool replace(std::string& text, std::string_view mark, const std::function<std::string()>& value) {
  if (text.find(mark) == text.npos) return false;
  const std::string known = value();
  for (size_t at; (at = text.find(mark)) != text.npos;) text.replace(at, mark.size(), known);
  return true;
}

// A column names this service's own files by "{service}/…", and by "{known}" the games that a battle may ask the child.
static Value filled(Call& call, const Value& column) {
  std::string text = toJson(column);
  const bool isAddressed = replace(text, "{service}/", [&] { return call.address; });
  const bool isChilds = replace(text, "{known}", [&] { return questionsFor(call); });
  if (!isAddressed && !isChilds) return column;
  return jsonOf(text);
}

static Value columnSent(Call& call, const std::string& code) {  // Null: there is none
  const Value& column = call.content.column(code);
  return column ? filled(call, withLists(column, call.content)) : Value();
}

static Value page(Call& call) {
  const std::string code = call.name("code");
  Value column = columnSent(call, code);
  if (!column) throw Refusal{ReplyCode::refused, "there is no column " + code};
  return ok(std::move(column));
}

static Value pages(Call& call) {
  Value found = Value::list();
  for (const std::string& code : call.texts("codes"))
    if (Value column = columnSent(call, code)) found.add(std::move(column));
  return ok(found);
}

static Value games(Call& call) {  // several codes, joined by ","
  Value found = Value::list();
  for (const std::string& code : split(call.text("code", 20000), ','))
    if (Value game = call.content.game(code)) found.add(std::move(game));
  return ok(found);
}

static Value units(Call& call) {
  const std::string part = call.text("code");
  Value found = Value::list();
  for (int unit = 1; unit <= call.content.units(); ++unit) {
    const std::string code = "QB_mobileUnit" + std::to_string(unit) + "_column";
    if (code.find(part) == std::string::npos) continue;
    if (Value row = call.content.unit(code)) found.add(std::move(row));
  }
  return ok(found);
}

static Value found(Value value) {
  if (!value) throw Refusal{ReplyCode::refused, "there is nothing of that code"};
  return ok(std::move(value));
}

static Value contentList(Call& call) {  // a unit, or the videos that play in a tile
  const std::string code = call.name("code");
  if (const Value& items = call.content.table("content_lists")[code])
    return ok(map({{"contentListCode", code}, {"items", items}}));
  return found(call.content.unit(code));
}

// The app names the date's form as "yyyy-MM-dd HH:mm:ss".
static Value serverTime(Call& call) {
  std::string format = call.text("format", 50);
  if (format.empty()) format = "yyyy-MM-dd HH:mm:ss";
  if (format.find('%') != std::string::npos) throw Refusal{ReplyCode::badRequest, "format must be like yyyy-MM-dd"};
  for (const auto& [asked, own] :
       {std::pair{"yyyy", "%Y"}, {"MM", "%m"}, {"dd", "%d"}, {"HH", "%H"}, {"mm", "%M"}, {"ss", "%S"}})
    if (const size_t at = format.find(asked); at != std::string::npos)
      format.replace(at, std::string(asked).size(), own);
  return ok(call.time(format.c_str()));
}

// What the app tells of its use, without what is nobody's business. Only the last entries stay.
static Value log(Call& call) {
  Value told = Value::map();
  for (const auto& [key, value] : call.body.members())
    if (key != "mobile" && key != "token") told.add(key, value);
  call.store.rows("INSERT INTO log (time, path, content) VALUES (?, ?, ?)", {call.time(), call.path, told});
  call.store.rows("DELETE FROM log WHERE id <= (SELECT max(id) FROM log) - 10000");
  return ok();
}

static Value withAreas(Call& call, const Value& city) {
  Value areas = Value::list();
  for (const auto& [code, name] : call.content.table("areas")[city["code"].text()].members())
    areas.add(map({{"code", code}, {"name", name}}));
  return map({{"code", city["code"]}, {"name", city["name"]}, {"children", areas}});
}

// Provinces with their cities, out of the app's own list: "1300" is a province, "1301" its first city.
static Value regions(Call& call) {
  const Value& places = call.content.table("city");
  Value provinces = Value::list();
  for (const auto& [none, province] : places.members()) {
    const std::string code = province["code"].text();
    if (!code.ends_with("00") || code == "0000") continue;  // a city; the whole country
    Value cities = Value::list();
    for (const auto& [none, city] : places.members())
      if (city["code"].text().starts_with(code.substr(0, 2)) && city["code"].text() != code)
        cities.add(withAreas(call, city));
    provinces.add(map({{"code", code}, {"name", province["name"]}, {"children", cities}}));
  }
  return ok(provinces);
}

// The pendant of the lesson map leads parents to a game for the two of them. A new child finds its own games first.
static Value pendant(Call& call) {
  constexpr int firstLogins = 2;
  if (call.number("loginCount") <= firstLogins) throw Refusal{ReplyCode::refused, "there is no pendant yet"};
  return ok(map({{"id", "together"}, {"pagePath", call.address + "h5/together.html"}}));
}

static const Endpoints content{
    {"isg/util/get-server-time", serverTime},
    {"isg/check/check-text", [](Call& call) { return ok(call.text("text")); }},
    {"gsg/page/details", page},
    {"qembo/page/details", page},
    {"qembo/page/batch-details", pages},
    {"gsg/content/batch-details", games},
    {"gsg/content/details", [](Call& call) { return found(call.content.game(call.name("code"))); }},
    {"gsg/contentlist/list-with-contain-code", units},
    {"gsg/contentlist/details", contentList},
    {"gsg/commonconfig/list-by-pcode",
     [](Call& call) {
       const Value& list = call.content.table(call.name("pcode"));
       return found(list.kind() == Value::List ? list : Value());
     }},
    {"ssg/city/list-all", regions},
    {"gsg/activity/get",
     [](Call& call) {
       const std::string code = call.name("activityCode");
       Value activity = call.content.table("activities")[code];
       if (activity) activity.add("activityCode", code);
       return found(activity);
     }},
    {"gsg/activity/get-is-processing",
     [](Call& call) { return ok(call.content.table("activities")[call.name("activityCode")]["running"].truth()); }},
    {"isg/log/access", log},
    {"isg/log/button", log},
    {"isg/log/device-startup", log},
    {"isg/log/order", log},
    {"isg/log/orderFail", log},
    {"isg/log/vod", log},
    {"isg/log/vod/update-last", log},
    {"log/add-business-log", log},
    {"activity/add-activity-log", log},
    {"activity/add-reward-log", log},
    {"qembo/gamerecord/add-game-log", log},
    {"ssg/popup/add-popup-log", log},
    {"ssg/popup/get-popup-by-type", pendant},
};

}  // namespace app::service
