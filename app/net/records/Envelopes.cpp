#include "app/net/records/Envelopes.h"

#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"

namespace app {

namespace {

// Written as the record's own text or the one of the moment; what is read back becomes its own.
void addWithDefault(FieldList& list, std::string_view name, std::string& own, const std::string& otherwise) {
  const std::string shown = own.empty() ? otherwise : own;
  std::string value = shown;
  list.field(name, value);
  if (value != shown) own = value;
}

}  // namespace

bool read(RequestText& to, const Value& from) {
  to.isAssigned = bool(from);
  return eng::read(static_cast<std::string&>(to), from);
}
void write(const RequestText& from, Value& to) {
  if (from.isAssigned || !from.empty()) to = std::string(from);
}
RequestText withOwned(RequestText added, const std::string& owned) {
  for (const std::string& id : StringHelper::Split(added.empty() ? "" : owned, ','))
    if (jsonOf(id).isNumber() && ("," + added + ",").find("," + id + ",") == added.npos) added += "," + id;
  return added;
}

void UF_BaseRequest::fields(FieldList& list) {
  const Ref<GlobalConfig> config = GlobalConfig::Instance();
  list.computed("appCode", Value(config ? config->appCode() : std::string()));
  addWithDefault(list, "userId", userId, ID::usrId);
  addWithDefault(list, "versionCode", versionCode, config ? config->VersionCode() : std::string());
}

void OpenRequest::fields(FieldList& list) {
  UF_BaseRequest::fields(list);
  for (const Value::Member& member : members.members()) list.computed(member.key, member.value);
}

Value jsonOf(const std::string& text) {
  Value value;
  return parseJson(text, value) ? value : Value();
}

}  // namespace app
