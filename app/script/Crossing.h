// How values cross between the app and the scripts. Numbers and texts stay what they are; records and lists are copied
// as tables, by their FIELDS; nodes and components cross as references that know when their object is gone; handlers
// and functions become each other.
#pragma once
#include <map>
#include <stdexcept>
#include <typeinfo>

#include "app/core/NamedEnum.h"
#include "app/net/Outcome.h"
#include "app/script/ScriptValue.h"
#include "engine/node.h"

namespace app {
using namespace eng;

class QBTask;

// SCRIPT_RECORD(Type, a, b) names the members of a record that has no FIELDS.
template <class T> struct ScriptRecord;
// SCRIPT_ALSO(Type, c) names those that scripts get beside its FIELDS.
template <class T> struct ScriptAlso;
#define SCRIPT_ALSO(Type, ...) SCRIPT_MEMBERS(ScriptAlso, Type, __VA_ARGS__)
#define SCRIPT_RECORD(Type, ...) SCRIPT_MEMBERS(ScriptRecord, Type, __VA_ARGS__)
#define SCRIPT_MEMBERS(Which, Type, ...)                                                                         \
  template <> struct Which<Type> {                                                                               \
    template <class R, class F> static void Each(R& record, F visit) { SCRIPT_EACH(SCRIPT_MEMBER, __VA_ARGS__) } \
  };
#define SCRIPT_MEMBER(name) visit(#name, record.name);
#define SCRIPT_EACH(f, ...) SCRIPT_MORE(SCRIPT_MORE(SCRIPT_MORE(ENG_EACH(f, __VA_ARGS__))))  // for up to 50
#define SCRIPT_MORE(...) ENG_4(ENG_4(ENG_4(__VA_ARGS__)))

namespace crossing {

struct ScriptClass;                                                  // see Offer.h
template <class T> inline const ScriptClass* recordClass = nullptr;  // of a record that scripts know by name
void giveClass(lua_State* lua, const ScriptClass& record);           // to the table on top

Object* reached(uint64_t object);  // null for one that is gone, and for a node that is not the scripts' own
struct Held {  // what a script has in its hands: an object of the scene, or a share in something else
  uint64_t object = 0;
  std::shared_ptr<void> shared;
  const std::type_info* type = nullptr;
  template <class T> T* As() const;
};
void pushHeld(lua_State* lua, Held held);
const Held* heldAt(lua_State* lua, int index);  // null for anything else
void pushValue(lua_State* lua, const Value& value);
Value valueAt(lua_State* lua, int index, int depth = 0);
std::string textAt(lua_State* lua, int index);
[[noreturn]] void refuse(lua_State* lua, int index, std::string_view expected);
int guard(lua_State* lua, lua_CFunction work);  // what the app throws becomes the script's error

template <class T, template <class...> class Of> constexpr bool is = false;
template <template <class...> class Of, class... A> constexpr bool is<Of<A...>, Of> = true;
template <class T>
concept Described = requires {
  sizeof(ScriptRecord<T>);
};
template <class T>
concept HasMore = requires {
  sizeof(ScriptAlso<T>);
};
template <class T>
concept IsRecord = Described<T> ||
    (!std::is_base_of_v<Object, T> && requires(T record, FieldList& list) { record.fields(list); });
template <class T>
concept InScene = std::is_base_of_v<Object, T>;
template <class T>
concept Named = requires(T value) {
  namesOf(value);
};
template <class T>
concept Keyed = requires(T all) {
  all.begin()->second;
};
template <class T> using Kind = std::conditional_t<std::is_base_of_v<QBTask, T>, QBTask, T>;  // as which it is held

template <class T> T* Held::As() const {
  if constexpr (InScene<T>) return dynamic_cast<T*>(reached(object));
  else if (!type || *type != typeid(Kind<T>)) return nullptr;
  else if constexpr (std::is_polymorphic_v<T>) return dynamic_cast<T*>(static_cast<Kind<T>*>(shared.get()));
  else return static_cast<T*>(shared.get());
}

template <class T> T& objectAt(lua_State* lua, int index) {
  const Held* held = heldAt(lua, index);
  T* object = held ? held->As<T>() : nullptr;
  if constexpr (std::is_same_v<T, Node>)  // a component stands for its node
    if (Component* component = held && !object ? held->As<Component>() : nullptr)
      object = static_cast<Node*>(reached(component->node().id()));
  if (!object) refuse(lua, index, detail::typeName(__PRETTY_FUNCTION__));
  return *object;
}

Node& copyOf(Node& node, Node& parent);  // an error for one that is too large

template <class T> T take(lua_State* lua, int index);

template <class T> struct Taker {  // nil gives the empty value
  static T Take(lua_State* lua, int index) {
    T value = T();
    if (lua_isnoneornil(lua, index)) return value;
    if constexpr (std::is_same_v<T, ScriptValue>) return ScriptValue(lua, index);
    else if constexpr (std::is_same_v<T, std::string>) return textAt(lua, index);
    else if constexpr (Described<T>) Members<ScriptRecord<T>>(lua, index, value);
    else if (!Read(value, valueAt(lua, index))) refuse(lua, index, detail::typeName(__PRETTY_FUNCTION__));
    if constexpr (HasMore<T>) Members<ScriptAlso<T>>(lua, index, value);
    return value;
  }
  static bool Read(T& to, const Value& from) {
    if constexpr (Named<T>) {
      if (from.kind() == Value::Text) return int(to = parseEnum(from.text(), T(-1))) >= 0;
      return fieldType<T>.read(fieldType<T>, &to, from) && int(to) >= 0 && int(to) < countOf(to);
    }
    return fieldType<T>.read(fieldType<T>, &to, from);
  }
  template <class Which> static void Members(lua_State* lua, int index, T& record) {
    luaL_checktype(lua, index, LUA_TTABLE);
    Which::Each(record, [&]<class M>(const char* name, M& member) {
      lua_pushstring(lua, name);
      if (lua_rawget(lua, index) != LUA_TNIL) member = take<M>(lua, lua_gettop(lua));
      lua_pop(lua, 1);
    });
  }
};
template <class T>
requires(is<T, std::vector> || is<T, std::map>) struct Taker<T> {
  static T Take(lua_State* lua, int index) {
    T all;
    if (lua_isnoneornil(lua, index)) return all;
    if (!lua_istable(lua, index)) refuse(lua, index, "a table");
    lua_checkstack(lua, LUA_MINSTACK);
    if constexpr (Keyed<T>) {
      using Entry = typename T::value_type;
      for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 2)) {
        lua_pushvalue(lua, -2);  // a key that is read as text would become one
        const auto key = take<std::remove_const_t<typename Entry::first_type>>(lua, lua_gettop(lua));
        all.insert(all.end(), {key, take<typename Entry::second_type>(lua, lua_gettop(lua) - 1)});
      }
    } else {
      for (int i = 1; lua_rawgeti(lua, index, i) != LUA_TNIL; lua_pop(lua, 1), ++i)
        all.push_back(take<typename T::value_type>(lua, lua_gettop(lua)));
      lua_pop(lua, 1);
    }
    return all;
  }
};
template <class T> struct Taker<Ref<T>> {
  static Ref<T> Take(lua_State* lua, int index) {
    return lua_isnoneornil(lua, index) ? Ref<T>() : Ref<T>(objectAt<T>(lua, index));
  }
};
template <class T> struct Taker<std::shared_ptr<T>> {
  static std::shared_ptr<T> Take(lua_State* lua, int index) {
    T& object = objectAt<T>(lua, index);
    return {heldAt(lua, index)->shared, &object};
  }
};
template <class T> struct Taker<std::optional<T>> {
  static std::optional<T> Take(lua_State* lua, int index) {
    return lua_isnoneornil(lua, index) ? std::optional<T>() : take<T>(lua, index);
  }
};
template <class... A> struct Taker<Handler<A...>> {
  static Handler<A...> Take(lua_State* lua, int index) {
    if (lua_isnoneornil(lua, index)) return {};
    if (!lua_isfunction(lua, index)) refuse(lua, index, "function");
    return [function = ScriptValue(lua, index)](A... arguments) { function(arguments...); };
  }
};
template <class T> T take(lua_State* lua, int index) { return Taker<T>::Take(lua, index); }

// As a parameter of this type wants it.
template <class A> decltype(auto) argument(lua_State* lua, int index) {
  using T = std::remove_cvref_t<A>;
  if constexpr (InScene<T> || std::is_base_of_v<QBTask, T> || !std::is_copy_constructible_v<T>)
    return objectAt<T>(lua, index);
  else if constexpr (std::is_same_v<T, std::string_view>) return take<std::string>(lua, index);
  else if constexpr (std::is_lvalue_reference_v<A> && !std::is_const_v<std::remove_reference_t<A>>)
    return objectAt<T>(lua, index);
  else return take<T>(lua, index);
}

// Calls with the script's arguments, from `first` on, and leaves the result on the stack.
template <class... A, class F> int callWith(lua_State* lua, int first, const F& function) {
  return [&]<size_t... I>(std::index_sequence<I...>) {
    if constexpr (std::is_void_v<std::invoke_result_t<F, A...>>) {
      function(argument<A>(lua, first + int(I))...);
      return 0;
    } else {
      decltype(auto) result = function(argument<A>(lua, first + int(I))...);
      push(lua, result);
      return 1;
    }
  }
  (std::index_sequence_for<A...>());
}

template <class... A> void pushHandler(lua_State* lua, const Handler<A...>& handler) {
  push(lua, std::make_shared<Handler<A...>>(handler));
  const lua_CFunction call = [](lua_State* lua) {
    return guard(
        lua, [](lua_State* lua) { return callWith<A...>(lua, 1, objectAt<Handler<A...>>(lua, lua_upvalueindex(1))); });
  };
  lua_pushcclosure(lua, call, 1);
}

template <class T> void pushTable(lua_State* lua, const T& all) {
  lua_checkstack(lua, LUA_MINSTACK);
  lua_newtable(lua);
  const auto set = [lua](const auto& key, const auto& member) {
    push(lua, key);
    push(lua, member);
    lua_rawset(lua, -3);
  };
  if constexpr (Described<T>) ScriptRecord<T>::Each(all, set);
  else if constexpr (Keyed<T>)
    for (const auto& [key, member] : all) set(key, member);
  else
    for (size_t i = 0; i < all.size(); ++i) set(i + 1, all[i]);
}

template <class T> void keepIn(lua_State* lua, int table, const T& record) {
  push(lua, record);
  for (lua_pushnil(lua); lua_next(lua, -2);) {
    lua_pushvalue(lua, -2);
    lua_insert(lua, -2);
    lua_rawset(lua, table);
  }
  lua_pop(lua, 1);
}

template <class T> void pushPresent(lua_State* lua, const T& value) {
  if constexpr (std::is_same_v<T, ScriptValue>) value.Push(lua);
  else if constexpr (is<T, Handler>) pushHandler(lua, value);
  else if constexpr (!is<T, std::shared_ptr>) push(lua, *value);
  else {
    using Shared = Kind<typename T::element_type>;
    pushHeld(lua, {.shared = std::shared_ptr<Shared>(value), .type = &typeid(Shared)});
  }
}

template <class T>
concept MayBeAbsent = std::is_pointer_v<T> || std::is_same_v<T, ScriptValue> || is<T, Ref> || is<T, std::optional> ||
    is<T, Handler> || is<T, std::shared_ptr>;

// As scripts see it; nil while there are none.
template <class T> ScriptValue made(const T& value) {
  const std::shared_ptr<lua_State> lua = ScriptState::Current();
  if (!lua || !lua_checkstack(lua.get(), LUA_MINSTACK)) return {};
  push(lua.get(), value);
  const ScriptValue pushed(lua.get(), -1);
  lua_pop(lua.get(), 1);
  return pushed;
}

}  // namespace crossing

template <class T> void push(lua_State* lua, const T& value) {
  using namespace crossing;
  if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, Outcome>) lua_pushboolean(lua, value);
  else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) lua_pushinteger(lua, lua_Integer(value));
  else if constexpr (std::is_floating_point_v<T>) lua_pushnumber(lua, lua_Number(value));
  else if constexpr (std::is_convertible_v<T, std::string_view>) {
    const std::string_view text = value;
    lua_pushlstring(lua, text.data(), text.size());
  } else if constexpr (MayBeAbsent<T>) value ? pushPresent(lua, value) : lua_pushnil(lua);
  else if constexpr (InScene<T>) pushHeld(lua, {.object = value.id()});
  else if constexpr (std::is_base_of_v<QBTask, T>) push(lua, const_cast<T&>(value).shared_from_this());
  else if constexpr (Described<T> || is<T, std::vector> || is<T, std::map>) pushTable(lua, value);
  else {
    Value plain;
    fieldType<T>.write(fieldType<T>, &value, plain);
    pushValue(lua, plain);
  }
  if constexpr (HasMore<T>)
    ScriptAlso<T>::Each(value, [lua](const char* name, const auto& member) {
      push(lua, member);
      lua_setfield(lua, -2, name);
    });
  if constexpr (IsRecord<T>)
    if (recordClass<T>) giveClass(lua, *recordClass<T>);
}

}  // namespace app
