// One list of fields serves a record's JSON, a component's scene data, its copies and the scripts:
//
//   struct UF_TokenResponse : UF_BaseResponse {
//     std::string data;
//     FIELDS(UF_BaseResponse, data)
//   };
//
// A record without a base names Record. The list is an ordinary member function, so a record with
// computed values writes it by hand and calls list.computed("appCode", ...).
#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/geometry.h"
#include "engine/object.h"
#include "engine/value.h"

#define FIELDS(Base, ...)                       \
  void fields(eng::FieldList& fieldList) {      \
    Base::fields(fieldList);                    \
    fieldList.add(#__VA_ARGS__, {__VA_ARGS__}); \
  }

namespace eng {

class Node;
class FieldList;
struct Twins;
struct Record {
  static void fields(FieldList&) {}
};
template <class T> using Dictionary = std::vector<std::pair<std::string, T>>;  // keeps its order

// Reading is strict: unknown keys are ignored, missing ones keep their default, and one value of the
// wrong type makes the whole record fail.
template <class T> bool fromJson(T& record, std::string_view text);
template <class T> std::string toJson(const T& record);

// One field by its name, for scripts. False: there is none, or the value does not fit.
template <class T> bool getField(T& object, std::string_view name, Value& to);
template <class T> bool setField(T& object, std::string_view name, const Value& to);

// What the engine can do with a member of one C++ type.
struct FieldType {
  bool (*read)(const FieldType& type, void* to, const Value& from) = nullptr;
  void (*write)(const FieldType& type, const void* from, Value& to) = nullptr;
  void (*fields)(void* record, FieldList& list) = nullptr;  // of a record
  // Of a reference or a list of them, which come from a scene and not from data:
  void (*bind)(void* to, Node& node) = nullptr;                            // sets it, appends to it
  void (*copy)(void* to, const void* from, const Twins& twins) = nullptr;  // into a clone
  bool list = false;
  int members = 0;  // of an enumeration that tells them: `friend constexpr int membersOf(Align) { return End + 1; }`
};
template <class T> constexpr FieldType makeFieldType();
template <class T> inline constexpr FieldType fieldType = makeFieldType<T>();

struct Field {
  void* at;
  const FieldType* type;
  template <class T> Field(T& member) : at(&member), type(&fieldType<T>) {}
  Field(Field&) = default;
  Field(const Field&) = default;
};

class FieldList {
 public:
  virtual void field(std::string_view name, Field field) = 0;
  void add(const char* names, std::initializer_list<Field> fields);  // names as in "a, b, c"
  template <class T> void computed(std::string_view name, T value) { field(name, value); }

 protected:
  ~FieldList() = default;
};

// ---- the types a field can have ----

bool read(bool& to, const Value& from);
bool read(int& to, const Value& from);
bool read(int64_t& to, const Value& from);
bool read(float& to, const Value& from);
bool read(double& to, const Value& from);
bool read(std::string& to, const Value& from);
bool read(Value& to, const Value& from);
bool read(Vec& to, const Value& from);  // [x, y] or [x, y, z]
void write(const Vec& from, Value& to);
void write(bool from, Value& to);
void write(int from, Value& to);
void write(int64_t from, Value& to);
void write(float from, Value& to);
void write(double from, Value& to);
void write(const std::string& from, Value& to);
void write(const Value& from, Value& to);
bool readRecord(const FieldType& type, void* to, const Value& from);
void writeRecord(const FieldType& type, const void* from, Value& to);

template <class T> bool read(std::vector<T>& to, const Value& from) {
  bool fits = !from || from.kind() == Value::List;
  to.clear();
  for (size_t i = 0; i < from.size() && fits; ++i) {
    to.emplace_back();
    fits = fieldType<T>.read(fieldType<T>, &to.back(), from[i]);
  }
  return fits;
}
template <class T> void write(const std::vector<T>& from, Value& to) {
  to = Value::list();
  for (const T& item : from) fieldType<T>.write(fieldType<T>, &item, to.add(Value()));
}

template <class T> bool read(Dictionary<T>& to, const Value& from) {
  bool fits = !from || from.kind() == Value::Map;
  to.clear();
  for (size_t i = 0; i < from.size() && fits; ++i) {
    T& value = to.emplace_back(from.members()[i].key, T()).second;
    fits = fieldType<T>.read(fieldType<T>, &value, from[i]);
  }
  return fits;
}
template <class T> void write(const Dictionary<T>& from, Value& to) {
  to = Value::map();
  for (const auto& [key, value] : from) fieldType<T>.write(fieldType<T>, &value, to.add(key, Value()));
}

template <class T> constexpr FieldType makeFieldType() {
  if constexpr (requires(T & record, FieldList & list) { record.fields(list); })
    return {readRecord, writeRecord, [](void* record, FieldList& list) { static_cast<T*>(record)->fields(list); }};
  else if constexpr (requires { referenceType(static_cast<T*>(nullptr)); })
    return referenceType(static_cast<T*>(nullptr));  // see node.h
  else if constexpr (__is_enum(T)) {
    FieldType type{[](const FieldType&, void* to, const Value& from) {
                     int number = 0;
                     bool fits = read(number, from);
                     *static_cast<T*>(to) = T(number);
                     return fits;
                   },
                   [](const FieldType&, const void* from, Value& to) { write(int(*static_cast<const T*>(from)), to); }};
    if constexpr (requires { membersOf(T()); }) type.members = membersOf(T());
    return type;
  } else
    return {[](const FieldType&, void* to, const Value& from) { return read(*static_cast<T*>(to), from); },
            [](const FieldType&, const void* from, Value& to) { write(*static_cast<const T*>(from), to); }};
}

bool fromJson(const FieldType& type, void* to, std::string_view text);
std::string toJson(const FieldType& type, const void* from);
template <class T> bool fromJson(T& record, std::string_view text) { return fromJson(fieldType<T>, &record, text); }
template <class T> std::string toJson(const T& record) { return toJson(fieldType<T>, &record); }

bool getField(const FieldType& type, void* of, std::string_view name, Value& to);
bool setField(const FieldType& type, void* of, std::string_view name, const Value& to);
template <class T> bool getField(T& object, std::string_view name, Value& to) {
  return getField(fieldType<T>, &object, name, to);
}
template <class T> bool setField(T& object, std::string_view name, const Value& to) {
  return setField(fieldType<T>, &object, name, to);
}

}  // namespace eng
