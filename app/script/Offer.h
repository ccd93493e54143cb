// What scripts can call. Every node and component is theirs by itself, with its FIELDS and its OPERATIONS; a room adds
// what takes arguments:
//
//   ANNOUNCE(shopForScripts) {
//     OFFER(ShopManager, GetPropList, Buy);           // operations
//     OFFER_MEMBERS(ShopManager, isOpen, OpenedOn);   // what is read like a member: fields, and functions that tell
//     OFFER_RECORD(QEMBOPrice, isFree);               // the class of a record, with what follows from its members;
//                                                     // its New, Clear and ToString come by themselves
//   }
//
// A script then writes GameEntry.Shop:Buy(code, function(isBought) ... end). assets/QBLuaFramework/README.md lists all.
#pragma once
#include <cstring>

#include "app/core/Announce.h"
#include "app/script/Crossing.h"

#define OFFER(Type, ...)                        \
  [] {                                          \
    using Offered = Type;                       \
    Offer offer = Offer::Class<Offered>(#Type); \
    SCRIPT_EACH(OFFER_OPERATION, __VA_ARGS__)   \
    return offer;                               \
  }()
#define OFFER_OPERATION(name) offer.Function(#name, &Offered::name);
#define OFFER_MEMBERS(Type, ...)                \
  [] {                                          \
    using Offered = Type;                       \
    Offer offer = Offer::Class<Offered>(#Type); \
    SCRIPT_EACH(OFFER_MEMBER, __VA_ARGS__)      \
    return offer;                               \
  }()
#define OFFER_MEMBER(name) offer.Member(#name, &Offered::name);
#define OFFER_RECORD(Type, ...)                  \
  [] {                                           \
    using Offered = Type;                        \
    Offer offer = Offer::Record<Offered>(#Type); \
    SCRIPT_EACH(OFFER_MEMBER, __VA_ARGS__)       \
    return offer;                                \
  }()
#define OFFER_RECORDS(...) SCRIPT_EACH(OFFER_PLAIN_RECORD, __VA_ARGS__)  // from which nothing follows
#define OFFER_PLAIN_RECORD(Type) Offer::Record<Type>(#Type);

namespace app {

namespace crossing {

class Target {  // a function, a method, a member or a variable, and the way to reach it from a script
 public:
  static constexpr int any = 1 << 10;
  using FitsFirst = bool (*)(const Held& first);
  Target() = default;
  template <class T>
  Target(T target, int (*reach)(lua_State*, const Target&), int most = any, FitsFirst isFor = nullptr)
      : mostArguments(most), reach_(reach), isFor_(isFor) {
    static_assert(sizeof target <= sizeof bytes_);
    std::memcpy(bytes_, &target, sizeof target);
  }
  template <class T> T As() const {
    T target;
    std::memcpy(&target, bytes_, sizeof target);
    return target;
  }
  explicit operator bool() const { return reach_; }
  int operator()(lua_State* lua) const { return reach_(lua, *this); }
  bool IsFor(const Held& first) const { return !isFor_ || isFor_(first); }  // may it be the first argument?

  int mostArguments = any;

 private:
  int (*reach_)(lua_State*, const Target&) = nullptr;
  FitsFirst isFor_ = nullptr;
  char bytes_[16] = {};
};

template <class... A> bool isForFirst([[maybe_unused]] const Held& first) {
  if constexpr (sizeof...(A) > 0) {
    using T = std::remove_cvref_t<std::tuple_element_t<0, std::tuple<A...>>>;
    if constexpr (is<T, Ref>) return first.As<std::remove_reference_t<decltype(*T())>>();
    else if constexpr (is<T, std::shared_ptr>) return first.As<typename T::element_type>();
    else if constexpr (std::is_class_v<T>) return first.As<T>();
  }
  return false;
}
template <class R, class... A> Target callOf(R (*function)(A...)) {
  return {function, [](lua_State* lua, const Target& to) { return callWith<A...>(lua, 1, to.As<R (*)(A...)>()); },
          sizeof...(A), isForFirst<A...>};
}

template <class C, class M, bool changes, class... A> int callMethod(lua_State* lua, const Target& to) {
  const auto call = [&](C& self) {
    return callWith<A...>(lua, 2, [&](A... arguments) -> decltype(auto) { return (self.*to.As<M>())(arguments...); });
  };
  if constexpr (IsRecord<C>) {
    luaL_checktype(lua, 1, LUA_TTABLE);
    C self = take<C>(lua, 1);
    const int results = call(self);
    if constexpr (changes) keepIn(lua, 1, self);
    return results;
  } else return call(objectAt<C>(lua, 1));
}
template <class C, class R, class... A> Target callOf(R (C::*method)(A...)) {
  return {method, callMethod<C, decltype(method), true, A...>, 1 + sizeof...(A)};
}
template <class C, class R, class... A> Target callOf(R (C::*method)(A...) const) {
  return {method, callMethod<C, decltype(method), false, A...>, 1 + sizeof...(A)};
}
template <class F>
requires std::is_class_v<F> Target callOf(F lambda) { return callOf(+lambda); }

// The same for who names the user first, although the app knows only the current one.
template <class C, class M, class... A> int callForUser(lua_State* lua, const Target& to) {
  lua_remove(lua, 2);
  return callMethod<C, M, true, A...>(lua, to);
}
template <class C, class R, class... A> Target callOfUser(R (C::*method)(A...)) {
  return {method, callForUser<C, decltype(method), A...>, 2 + sizeof...(A)};
}
template <class C, class R, class... A> Target callOfUser(R (C::*method)(A...) const) {
  return {method, callForUser<C, decltype(method), A...>, 2 + sizeof...(A)};
}

// Asked with the object and the name on the stack, and for a change the new value.
template <class T> T& placeOf(lua_State*, T* variable) { return *variable; }
template <class C, class T> T& placeOf(lua_State* lua, T C::*member) { return objectAt<C>(lua, 1).*member; }
template <class P> int getPlace(lua_State* lua, const Target& to) {
  push(lua, placeOf(lua, to.As<P>()));
  return 1;
}
template <class P> int setPlace(lua_State* lua, const Target& to) {
  auto& place = placeOf(lua, to.As<P>());
  place = take<std::remove_reference_t<decltype(place)>>(lua, 3);
  return 0;
}

// A setter is called without the member's name.
template <class R, class... A> int setWith(lua_State* lua, const Target& to) {
  lua_remove(lua, 2);
  if constexpr (sizeof...(A) == 1) lua_remove(lua, 1);
  return callWith<A...>(lua, 1, to.As<R (*)(A...)>());
}
template <class R, class... A> Target setterOf(R (*function)(A...)) { return {function, setWith<R, A...>}; }
template <class C, class R, class A> int setOn(lua_State* lua, const Target& to) {
  (objectAt<C>(lua, 1).*to.As<R (C::*)(A)>())(argument<A>(lua, 3));
  return 0;
}
template <class C, class R, class A> Target setterOf(R (C::*method)(A)) { return {method, setOn<C, R, A>}; }
// A record is a table: what follows from its members changes them.
template <class T, class V> int setOnRecord(lua_State* lua, const Target& to) {
  T record = take<T>(lua, 1);
  to.As<void (*)(T&, V)>()(record, argument<V>(lua, 3));
  keepIn(lua, 1, record);
  return 0;
}
template <class T, class V>
requires IsRecord<T> Target setterOf(void (*function)(T&, V)) { return {function, setOnRecord<T, V>}; }
template <class F> Target setBy(F function) {
  if constexpr (std::is_class_v<F>) return setterOf(+function);
  else return setterOf(function);
}

int tellRecord(lua_State* lua, const Target&);  // its members as JSON

struct ScriptClass {
  struct Property {
    Target get, set;
  };
  struct Function {
    const ScriptClass* of = nullptr;
    std::vector<Target> forms;  // the first that has room for what a script gives is called
    int operator()(lua_State* lua) const;
  };
  std::string name;
  bool (*holds)(const Held& held) = nullptr;  // null: nothing is of this class
  bool isRecord = false;
  std::map<std::string, Function> functions;
  std::map<std::string, Property> properties;
  Dictionary<Value> constants;

  static std::map<std::string, ScriptClass>& All();
  static void Open(lua_State* lua);  // makes each a global table
};

}  // namespace crossing

// One form of an operation that has several: taking<int>(&StageManager::GetUnitLatestScore)
template <class... A> struct Taking {
  template <class C, class R> constexpr auto operator()(R (C::*method)(A...)) const { return method; }
  template <class C, class R> constexpr auto operator()(R (C::*method)(A...) const) const { return method; }
  template <class R> constexpr auto operator()(R (*function)(A...)) const { return function; }
};
template <class... A> constexpr Taking<A...> taking{};

class Offer {
 public:
  explicit Offer(const std::string& name) : offered(crossing::ScriptClass::All()[name]) { offered.name = name; }
  template <class T> static Offer Class(const std::string& name) {
    Offer offer(name);
    offer.offered.holds = [](const crossing::Held& held) { return held.As<T>() != nullptr; };
    return offer;
  }
  template <class E> static void Enum(const std::string& name, std::string_view names = namesOf(E())) {
    Offer offer(name);
    for (int i = 0; !nameAt(names, i).empty(); ++i) offer.Constant(nameAt(names, i), i);
  }

  template <class T> static Offer Record(const std::string& name) {
    Offer offer(name);
    offer.offered.isRecord = true;
    crossing::recordClass<T> = &offer.offered;
    if constexpr (requires(T record) { record.Clear(); }) offer.Function("Clear", &T::Clear);
    return offer.Function("New", [] { return T(); }).Raw("ToString", {0, crossing::tellRecord});
  }

  // Of several forms the one for as many arguments as a script gives, the shortest first.
  template <class... F> Offer& Function(std::string_view name, F... forms) {
    return Forms(name, {crossing::callOf(forms)...});
  }
  template <class F> Offer& OfUser(std::string_view name, F method) {  // with or without the user's id before the rest
    return Forms(name, {crossing::callOf(method), crossing::callOfUser(method)});
  }
  Offer& IsItsInstance() {  // of what is called by its class: X.Instance is X
    return RawGetter("Instance", {0, [](lua_State* lua, const crossing::Target&) {
                                    lua_pushvalue(lua, 1);
                                    return 1;
                                  }});
  }
  Offer& Raw(std::string_view name, crossing::Target target) { return Forms(name, {target}); }
  template <class P> Offer& Member(std::string_view name, P place) {
    if constexpr (std::is_member_object_pointer_v<P>) return Property(name, place);
    else if constexpr (std::is_member_function_pointer_v<P>) return Getter(name, place);
    else if constexpr (std::is_function_v<std::remove_pointer_t<P>>) return Getter(name, place);
    else return Property(name, place);
  }
  template <class P> Offer& Property(std::string_view name, P place) {  // a member, or a static variable
    return RawGetter(name, {place, crossing::getPlace<P>}).RawSetter(name, {place, crossing::setPlace<P>});
  }
  template <class F> Offer& Getter(std::string_view name, F function) {  // read like a member
    return RawGetter(name, crossing::callOf(function));
  }
  Offer& RawGetter(std::string_view name, crossing::Target target);
  template <class F> Offer& Setter(std::string_view name, F function) {  // with the object, if any, and the new value
    return RawSetter(name, crossing::setBy(function));
  }
  Offer& RawSetter(std::string_view name, crossing::Target target);  // the new value is its third argument
  Offer& Constant(const std::string& name, Value value) {
    offered.constants.emplace_back(name, std::move(value));
    return *this;
  }

 private:
  Offer& Forms(std::string_view name, std::initializer_list<crossing::Target> forms);
  crossing::ScriptClass& offered;
};

}  // namespace app
