#include "service/Content.h"

#include <charconv>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "engine/files.h"
#include "service/Call.h"
#include "service/Course.h"

namespace app::service {

// Readers expect texts that hold JSON; a file writes them as plain maps and lists.
static Value sent(const Value& written) {
  Value to = Value::map();
  for (const auto& [key, value] : written.members()) {
    const bool nested = value.kind() == Value::Map || value.kind() == Value::List;
    to.add(key, nested && key != "tags" ? Value(toJson(value)) : value);
  }
  return to;
}

// A file is a list of materials, or a map with several groups. Unless told otherwise a group serves every channel
// (readers fall back to mobile_qembo) and enables all its materials from the first version on.
static Value column(const std::string& code, const Value& file) {
  Value to = map({{"code", code}});
  Value groups = file["groups"];
  if (file.kind() == Value::List) {
    groups = Value::list();
    groups.add(map({{"materials", file}}));
  }
  for (const auto& [key, value] : file.members())
    if (!key.empty() && key != "groups") to.add(key, value);
  Value& sentGroups = to.add("groups", Value::list());
  for (const auto& member : groups.members()) {
    Value group = Value::map();
    for (const auto& [key, value] : member.value.members())
      if (key != "materials") group.add(key, value);
    if (!group["description"]) group.add("description", "mobile_qembo");
    if (!group["extra"]) group.add("extra", map({{"0_0_0", "-1"}}));
    Value& added = sentGroups.add(sent(group));
    Value& materials = added.add("materials", Value::list());
    for (const auto& material : member.value["materials"].members()) materials.add(sent(material.value));
  }
  return to;
}

Content::Content(const std::string& columns) {
  for (const std::string& name : Files::list(columns))
    if (name.ends_with(".json")) add(columns + "/" + name);
  for (const auto& unit : table("course")["free"].members()) free_.insert(int(unit.value.integer()));
}
void Content::add(const std::string& file) {
  std::string text;
  Value value;
  if (!Files::read(file, text)) return;
  if (!parseJson(text, value)) throw std::runtime_error(file + " is no JSON");
  const std::string code = std::filesystem::path(file).stem();
  if (code.starts_with("QB_")) columns_[code] = service::column(code, value);
  tables_[code] = std::move(value);
}

static const Value& find(const std::map<std::string, Value>& in, const std::string& name) {
  static const Value none;
  const auto found = in.find(name);
  return found == in.end() ? none : found->second;
}
const Value& Content::table(const std::string& name) const { return find(tables_, name); }
const Value& Content::column(const std::string& code) const { return find(columns_, code); }

int Content::units() const { return int(table("course")["units"].integer()); }

int Content::levels(int unit) const {
  int count = levelsOfAUnit;
  for (const auto& [none, row] : table("LevelsToCome").members()) count -= row["unit"].integer() == unit;
  return count;
}

void Content::offerFinished(const std::string& games) {
  for (int unit = 1; unit <= units(); ++unit)
    for (int level = 1; level <= levelsOfAUnit; ++level)
      if (Files::exists(games + "/GamePrimaryT" + std::to_string(unit) + "L" + std::to_string(level) + ".ab")) {
        offered_.insert(unit);
        games_.insert((unit - 1) * levelsOfAUnit + level);
      }

  // An age group whose own free units are still being made tries those of the youngest.
  Value& groups = tables_["free_trial"];
  const Value youngest = groups[size_t(0)]["value"];
  Value offered = Value::list();
  for (const auto& [none, group] : groups.members()) {
    const bool ready = offered_.contains(std::atoi(group["value"].text().c_str()));
    offered.add(map({{"code", group["code"]}, {"value", ready ? group["value"] : youngest}}));
  }
  groups = offered;
}

// The number between a code's fixed parts, 0 when the code is built otherwise.
static int numberIn(std::string_view code, std::string_view before, std::string_view after = {}) {
  int number = 0;
  if (!code.starts_with(before) || !code.ends_with(after) || code.size() <= before.size() + after.size()) return 0;
  const std::string_view digits = code.substr(before.size(), code.size() - before.size() - after.size());
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  return error == std::errc() && end == digits.data() + digits.size() ? number : 0;
}

// The games beyond the course (challenges, stand-alone games) have codes of the same form and are free to try.
Value Content::game(const std::string& code) const {
  const int grade = numberIn(code, "QB10099");
  const int unit = (grade - 1) / levelsOfAUnit + 1;
  if (grade < 1) return {};
  const bool free = unit > units() || free_.contains(unit);
  return map({{"code", code},
              {"extra", free ? R"({"is_mobile_free":"Y","is_free":"Y"})" : R"({"is_mobile_free":"N","is_free":"N"})"}});
}

Value Content::unit(const std::string& code) const {
  const int unit = numberIn(code, "QB_mobileUnit", "_column");
  if (!offered_.contains(unit)) return {};
  return map({{"contentListCode", code}, {"charge", !free_.contains(unit)}});
}

}  // namespace app::service
