// What scripts can call. Every node and component is theirs by itself, with its FIELDS and its OPERATIONS; a room adds
// what takes arguments:
//
//   ANNOUNCE(shopForScripts) {
//     OFFER(ShopManager, GetPropList, Buy).Property("isOpen", &ShopManager::isOpen);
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

namespace app {

namespace crossing {

class Target {  // a function, a method, a member or a variable, and the way to reach it from a script
 public:
  Target() = default;
  template <class T> Target(T target, int (*reach)(lua_State*, const Target&)) : reach_(reach) {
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

 private:
  int (*reach_)(lua_State*, const Target&) = nullptr;
  char bytes_[16] = {};
};

template <class R, class... A> Target callOf(R (*function)(A...)) {
  return {function, [](lua_State* lua, const Target& to) { return callWith<A...>(lua, 1, to.As<R (*)(A...)>()); }};
}
template <class C, class M, class... A> int callMethod(lua_State* lua, const Target& to) {
  C& self = objectAt<C>(lua, 1);
  return callWith<A...>(lua, 2, [&](A... arguments) -> decltype(auto) { return (self.*to.As<M>())(arguments...); });
}
template <class C, class R, class... A> Target callOf(R (C::*method)(A...)) {
  return {method, callMethod<C, decltype(method), A...>};
}
template <class C, class R, class... A> Target callOf(R (C::*method)(A...) const) {
  return {method, callMethod<C, decltype(method), A...>};
}
template <class F>
requires std::is_class_v<F> Target callOf(F lambda) { return callOf(+lambda); }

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

struct ScriptClass {
  struct Property {
    Target get, set;
  };
  std::string name;
  bool (*holds)(const Held& held) = nullptr;  // null: nothing is of this class
  std::map<std::string, Target> functions;
  std::map<std::string, Property> properties;
  Dictionary<Value> constants;

  static std::map<std::string, ScriptClass>& All();
  static void Open(lua_State* lua);  // makes each a global table
};

}  // namespace crossing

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

  template <class F> Offer& Function(const std::string& name, F function) {
    return Raw(name, crossing::callOf(function));
  }
  Offer& Raw(const std::string& name, crossing::Target target) {
    offered.functions[name] = target;
    return *this;
  }
  template <class P> Offer& Property(const std::string& name, P place) {  // a member, or a static variable
    offered.properties[name] = {{place, crossing::getPlace<P>}, {place, crossing::setPlace<P>}};
    return *this;
  }
  template <class F> Offer& Getter(const std::string& name, F function) {  // read like a member
    return RawGetter(name, crossing::callOf(function));
  }
  Offer& RawGetter(const std::string& name, crossing::Target target) {
    offered.properties[name].get = target;
    return *this;
  }
  Offer& RawSetter(const std::string& name, crossing::Target target) {  // the new value is its third argument
    offered.properties[name].set = target;
    return *this;
  }
  Offer& Constant(const std::string& name, Value value) {
    offered.constants.emplace_back(name, std::move(value));
    return *this;
  }

 private:
  crossing::ScriptClass& offered;
};

}  // namespace app
