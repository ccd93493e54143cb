#include "engine/fields.h"

#include <cfloat>
#include <cmath>

namespace eng {

void FieldList::add(const char* names, std::initializer_list<Field> fields) {
  for (const Field& f : fields) {
    const char* end = names;
    while (*end && *end != ',') ++end;
    field({names, size_t(end - names)}, f);
    names = end;
    while (*names == ',' || *names == ' ') ++names;
  }
}

bool readRecord(const FieldType& type, void* to, const Value& from) {
  struct Reader final : FieldList {
    const Value& from;
    bool fits = true;
    explicit Reader(const Value& value) : from(value) {}
    void field(std::string_view name, Field field) override {
      for (const Value::Member& member : from.members())
        if (member.key == name) {
          fits &= field.type->read(*field.type, field.at, member.value);
          return;
        }
    }
  } reader(from);
  if (from.kind() == Value::Map) type.fields(to, reader);
  return reader.fits && (!from || from.kind() == Value::Map);
}

void writeRecord(const FieldType& type, const void* from, Value& to) {
  struct Writer final : FieldList {
    Value& to;
    explicit Writer(Value& value) : to(value) {}
    void field(std::string_view name, Field field) override {
      field.type->write(*field.type, field.at, to.add(std::string(name), Value()));
    }
  } writer(to = Value::map());
  type.fields(const_cast<void*>(from), writer);
}

bool fromJson(const FieldType& type, void* to, std::string_view text) {
  Value value;
  return parseJson(text, value) && type.read(type, to, value);
}
std::string toJson(const FieldType& type, const void* from) {
  Value value;
  type.write(type, from, value);
  return toJson(value);
}

// Copied while the list is being gone through, for a computed value is gone afterwards.
bool getField(const FieldType& type, void* of, std::string_view name, Value& to) {
  struct Getter final : FieldList {
    std::string_view wanted;
    Value& to;
    bool found = false;
    Getter(std::string_view name, Value& value) : wanted(name), to(value) {}
    void field(std::string_view name, Field field) override {
      if (name != wanted || found || !field.type->write) return;
      field.type->write(*field.type, field.at, to = Value());
      found = true;
    }
  } getter(name, to);
  type.fields(of, getter);
  return getter.found;
}
bool setField(const FieldType& type, void* of, std::string_view name, const Value& to) {
  struct Setter final : FieldList {
    std::string_view wanted;
    const Value& to;
    bool fits = false;
    Setter(std::string_view name, const Value& value) : wanted(name), to(value) {}
    void field(std::string_view name, Field field) override {
      if (name == wanted && field.type->read) fits = field.type->read(*field.type, field.at, to);
    }
  } setter(name, to);
  type.fields(of, setter);
  return setter.fits;
}

bool read(bool& to, const Value& from) {
  if (from.kind() != Value::Bool) return false;
  to = from.truth();
  return true;
}
bool read(int& to, const Value& from) {
  int64_t wide = 0;
  if (!read(wide, from) || wide != int(wide)) return false;
  to = int(wide);
  return true;
}
bool read(int64_t& to, const Value& from) {
  if (from.kind() != Value::Int) return false;
  to = from.integer();
  return true;
}
bool read(float& to, const Value& from) {
  if (!from.isNumber() || !(std::abs(from.number()) <= double(FLT_MAX))) return false;
  to = float(from.number());
  return true;
}
bool read(double& to, const Value& from) {
  if (!from.isNumber()) return false;
  to = from.number();
  return true;
}
bool read(std::string& to, const Value& from) {
  if (from && from.kind() != Value::Text) return false;
  to = from.text();
  return true;
}
bool read(Value& to, const Value& from) {
  to = from;
  return true;
}
bool read(Vec& to, const Value& from) {
  if (from.kind() != Value::List || from.size() < 2 || from.size() > 3) return false;
  Vec read;
  if (!eng::read(read.x, from[0]) || !eng::read(read.y, from[1])) return false;
  if (from.size() == 3 && !eng::read(read.z, from[2])) return false;
  to = read;
  return true;
}
void write(const Vec& from, Value& to) {
  to = Value::list();
  for (float part : {from.x, from.y, from.z}) to.add(double(part));
}
void write(bool from, Value& to) { to = from; }
void write(int from, Value& to) { to = from; }
void write(int64_t from, Value& to) { to = from; }
void write(float from, Value& to) { to = double(from); }
void write(double from, Value& to) { to = from; }
void write(const Value& from, Value& to) { to = from; }
void write(const std::string& from, Value& to) { to = from; }

}  // namespace eng
