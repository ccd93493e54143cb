// JSON texts in the shapes that stored files and scripts use.
#pragma once
#include <set>

#include "engine/fields.h"

namespace app {
using namespace eng;

template <class T> struct Serialization {  // {"target": [...]}
  std::vector<T> target;
  FIELDS(Record, target)
};
template <class TKey, class TValue> struct SerializationMap {  // {"keys": [...], "values": [...]}
  std::vector<TKey> keys;
  std::vector<TValue> values;
  FIELDS(Record, keys, values)
};

struct Json {
  template <class T> static std::string ToJson(const T& record) { return toJson(record); }
  template <class T> static bool ToObject(std::string_view json, T& to) { return fromJson(to, json); }

  template <class T> static std::string ListToJson(const std::vector<T>& list) {
    return toJson(Serialization<T>{list});
  }
  template <class T> static bool ListFromJson(std::string_view json, std::vector<T>& to) {  // a bare array
    return fromJson(to, json);
  }

  // A dictionary is any list or map of pairs; it keeps its order.
  template <class Map> static std::string DicToJson(const Map& dictionary) {
    SerializationMap<std::remove_const_t<typename Map::value_type::first_type>, typename Map::value_type::second_type>
        all;
    for (const auto& [key, value] : dictionary) {
      all.keys.push_back(key);
      all.values.push_back(value);
    }
    return toJson(all);
  }
  template <class Map> static bool DicFromJson(std::string_view json, Map& to) {
    SerializationMap<std::remove_const_t<typename Map::value_type::first_type>, typename Map::value_type::second_type>
        all;
    if (!fromJson(all, json)) return false;
    all.keys.resize(std::min(all.keys.size(), all.values.size()));
    if (std::set(all.keys.begin(), all.keys.end()).size() < all.keys.size()) return false;  // a key came twice
    to.clear();
    for (size_t i = 0; i < all.keys.size(); ++i) to.insert(to.end(), {all.keys[i], all.values[i]});
    return true;
  }
};

}  // namespace app
