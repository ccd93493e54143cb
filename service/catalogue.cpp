/*
 * Turns the short lists in a course column into the full materials that the app shows, and tells
 * the app where the library of templates lies. For each group the lists are replaced by one
 * material per fitting unit or game of the catalogue table, while materials written out in full
 * are taken over. The content is only read: the result is a changed copy of the column.
 */
#include "service/catalogue.h"

#include <limits>

#include "service/Call.h"

namespace app::service {

// Unit 3 gives "QB_mobileUnit3_column", the name under which the content is asked for the unit.
static std::string codeOfUnit(int64_t unit) { return "QB_mobileUnit" + std::to_string(unit) + "_column"; }

// A unit that is not offered yet keeps its place and says so; its games do not.
static bool belongs(const Value& entry, const Value& list, const Content& content) {
  const int64_t unit = entry["unit"].integer();
  // Both ends belong to the range. Without "from" it starts at 1, without "to" it is open.
  if (unit < list["from"].integer(1) || unit > list["to"].integer(std::numeric_limits<int>::max())) return false;
  if (list["ability"] && list["ability"].text() != entry["ability"].text()) return false;
  // What passed the filters above stays if the list is one of units. A game is dropped here only
  // where its unit lies within content.units() and yet has no column.
  return list["each"].text() == "units" || unit > content.units() || content.unit(codeOfUnit(unit));
}

static Value materialOf(const Value& entry, const Value& list, const Content& content) {
  const Value unit = content.unit(codeOfUnit(entry["unit"].integer()));
  // A unit that is not found does not count as free, so its entries get the ordinary description.
  const bool isFree = unit && !unit["charge"].truth();
  Value material = map({{"id", entry["code"]},
                        {"code", entry["code"]},
                        {"objectCode", entry["code"]},
                        {"name", entry["name"]},
                        {"type", list["each"].text() == "units" ? "contentlist" : "content"},
                        {"imageUrl", toJson(map({{"img0", entry["picture"]}}))},
                        {"description", isFree && list["whenFree"] ? list["whenFree"] : list["description"]}});
  // Added only where the list has them, so that an entry has no empty members.
  for (const char* shared : {"showName", "text", "extra"})
    if (list[shared]) material.add(shared, list[shared]);
  return material;
}

static Value materialsOf(const Value& group, const Content& content) {
  Value materials = Value::list();
  for (const auto& [none, written] : group["materials"].members()) {
    if (!written["each"]) materials.add(written);
    for (const auto& [none, entry] : content.table("catalogue")[written["each"].text()].members())
      if (belongs(entry, written, content)) materials.add(materialOf(entry, written, content));
  }
  return materials;
}

Value withLists(const Value& column, const Content& content) {
  Value groups = Value::list();
  for (const auto& [none, group] : column["groups"].members()) {
    const Value materials = materialsOf(group, content);
    // A group goes when its lists matched nothing, but one that was written without materials
    // stays.
    if (materials.size() || !group["materials"].size()) groups.add(group).set("materials", materials);
  }
  Value filled = column;
  filled.set("groups", groups);
  return filled;
}

// The library's version follows from its text, so that an edited one reaches every device.
static Value templateAddress(Call& call) {
  const std::string version = std::to_string(std::hash<std::string>()(toJson(call.content.table("templates"))));
  // Versions are compared as text and only for being equal: a number says nothing about newer or
  // older.
  const bool isCurrent = call.text("version") == version;
  return map({{"code", isCurrent ? ReplyCode::versionIsCurrent : ReplyCode::ok},
              {"data", map({{"version", version}, {"jsonUrl", call.address + templateLibrary}})}});
}

static const Endpoints templates{{"gsg/page/get-template-json-url", templateAddress}};

}  // namespace app::service
