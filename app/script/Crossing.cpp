/*
 * Carries values and objects between Lua and the app. Plain data is copied by valueAt and
 * pushValue; an object goes over as a Held, and one known by its id is looked up again through
 * reached() when it is used. ScriptClass::Open gives a Lua state the classes gathered in
 * ScriptClass::All(), which have to be there by then. Members and functions that scripts use come
 * in through guard(), where a C++ exception becomes a Lua error.
 */
#include "app/script/Crossing.h"

#include <algorithm>

#include "app/script/Offer.h"
#include "app/script/Reach.h"
#include "engine/ui.h"

namespace app::crossing {

static const char *const heldRules = "app.Held", *const heldObjects = "app.HeldObjects";
static constexpr int deepestTable = 32;

// Gives nullptr for an object that is gone and for a node that is not the scripts' own. A
// component passes whatever its node; useField looks at that.
Object* reached(uint64_t id) {
  Object* object = detail::lookup(id);
  const Node* node = dynamic_cast<Node*>(object);
  return node && !isOwn(*node) ? nullptr : object;
}

// Throws in every case, and valueAt counts on its not coming back. An object out of reach is named
// as such, since Lua's type name would say no more than userdata.
void refuse(lua_State* lua, int index, std::string_view expected) {
  const Held* held = heldAt(lua, index);
  const bool isGone = held && held->object && !reached(held->object);
  const std::string given = isGone ? "an object that is gone, or not the scripts' own" : luaL_typename(lua, index);
  throw std::invalid_argument("argument " + std::to_string(index) + ": " + std::string(expected) + " expected, got " +
                              given);
}

// No exception may pass through Lua's own frames. The place and the message wait on the stack
// until lua_error is called after the try block, when `app` and the exception are already
// destroyed.
int guard(lua_State* lua, lua_CFunction work) {
  std::optional<int> results;
  try {
    const ScriptState::Turn app(false);
    results = work(lua);
  } catch (const std::exception& error) {
    luaL_where(lua, 1);
    lua_pushstring(lua, error.what());
  }
  if (!results) {  // an error leaves this function without cleaning up behind it
    lua_concat(lua, 2);
    return lua_error(lua);
  }
  ScriptState::CheckLimits(lua);
  return *results;
}

// ---- plain data ----

std::string textAt(lua_State* lua, int index) {
  // A number is taken as text, too, and lua_tolstring then changes it in its place on the stack.
  // The length is taken along, so that zero bytes within a text are kept.
  if (!lua_isstring(lua, index)) refuse(lua, index, "text");
  size_t length = 0;
  const char* text = lua_tolstring(lua, index, &length);
  ScriptState::Copy(length);
  return {text, length};
}

void pushValue(lua_State* lua, const Value& value) {
  lua_checkstack(lua, LUA_MINSTACK);
  switch (value.kind()) {
    case Value::Null: return lua_pushnil(lua);
    case Value::Bool: return push(lua, value.truth());
    case Value::Int: return push(lua, value.integer());
    case Value::Real: return push(lua, value.number());
    case Value::Text: return push(lua, value.text());
    default: lua_newtable(lua);
  }
  int count = 0;
  for (const auto& [key, member] : value.members()) {
    if (value.kind() == Value::List) push(lua, ++count);
    else push(lua, key);
    pushValue(lua, member);
    lua_rawset(lua, -3);
  }
}

static Value numberAt(lua_State* lua, int index) {  // 3.0 fits a whole number, too
  int isWhole = 0;
  const int64_t whole = lua_tointegerx(lua, index, &isWhole);
  return isWhole ? Value(whole) : Value(lua_tonumber(lua, index));
}

static Value tableAt(lua_State* lua, int index, int depth) {  // an empty one is no value, and so fits list and record
  if (depth > deepestTable) throw std::invalid_argument("a table is nested too deeply, or holds itself");
  lua_checkstack(lua, LUA_MINSTACK);
  // A table with entries from 1 on becomes a list, and its other keys are left out: { 1, 2, x = 3
  // } gives [1, 2].
  const lua_Integer length = lua_Integer(lua_rawlen(lua, index));
  Value table = length > 0 ? Value::list() : Value::map();
  for (lua_Integer i = 1; i <= length; ++i) {
    lua_rawgeti(lua, index, i);
    table.add(valueAt(lua, lua_gettop(lua), depth + 1));
    lua_pop(lua, 1);
  }
  if (length > 0) return table;
  // Keys that are not text are passed over. A number must not get to textAt as a key, since the
  // change in place would lead lua_next astray.
  for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1))
    if (lua_type(lua, -2) == LUA_TSTRING) table.add(textAt(lua, -2), valueAt(lua, lua_gettop(lua), depth + 1));
  return table.size() ? table : Value();
}

Value valueAt(lua_State* lua, int index, int depth) {
  // Told for each value, empty ones too, because depth alone is no bound: 31 tables that each hold
  // the last one twice stay within deepestTable, yet have 2^31 ends.
  ScriptState::Copy(sizeof(Value));
  switch (lua_type(lua, index)) {
    case LUA_TNONE:
    case LUA_TNIL: return {};
    case LUA_TBOOLEAN: return bool(lua_toboolean(lua, index));
    case LUA_TNUMBER: return numberAt(lua, index);
    case LUA_TSTRING: return textAt(lua, index);
    case LUA_TTABLE: return tableAt(lua, lua_absindex(lua, index), depth);
    default: refuse(lua, index, "plain data");
  }
}

// ---- objects ----

const Held* heldAt(lua_State* lua, int index) { return static_cast<Held*>(luaL_testudata(lua, index, heldRules)); }

// One object is one value, so that scripts can compare objects and use them as keys.
void pushHeld(lua_State* lua, Held held) {
  // Looks in heldObjects for the value already made for this object, and makes one if there is
  // none. An id is an integer key and a pointer is light userdata, so the two kinds cannot be
  // mistaken for each other.
  lua_checkstack(lua, LUA_MINSTACK);
  lua_getfield(lua, LUA_REGISTRYINDEX, heldObjects);
  if (held.object) lua_pushinteger(lua, lua_Integer(held.object));
  else lua_pushlightuserdata(lua, held.shared.get());
  lua_pushvalue(lua, -1);
  if (lua_rawget(lua, -3) == LUA_TNIL) {
    lua_pop(lua, 1);
    // The Held is built before it gets its rules, since from then on Lua may call release on it.
    new (lua_newuserdatauv(lua, sizeof(Held), 0)) Held(std::move(held));
    luaL_setmetatable(lua, heldRules);
    lua_pushvalue(lua, -2);
    lua_pushvalue(lua, -2);
    lua_rawset(lua, -5);
  }
  // On the stack are the table, the key and the userdata. The userdata takes the table's place,
  // and then the key goes.
  lua_replace(lua, -3);
  lua_pop(lua, 1);
}

static int release(lua_State* lua) {
  const ScriptState::Turn app(false);
  *static_cast<Held*>(luaL_checkudata(lua, 1, heldRules)) = {};
  return 0;
}

// ---- a component's FIELDS ----

template <class T> static bool pushIfOfType(lua_State* lua, const Field& field) {
  if (field.type == &fieldType<T>) push(lua, *static_cast<T*>(field.at));
  return field.type == &fieldType<T>;
}
// Nodes, texts and pictures go over as objects, the rest as plain data. A field that has no
// `write` gives nil.
static void pushField(lua_State* lua, const Field& field) {
  if (pushIfOfType<Ref<Node>>(lua, field) || pushIfOfType<std::vector<Ref<Node>>>(lua, field) ||
      pushIfOfType<Ref<Text>>(lua, field) || pushIfOfType<Ref<Picture>>(lua, field))
    return;
  Value value;
  if (field.type->write) field.type->write(*field.type, field.at, value);
  pushValue(lua, value);
}

// An enumeration has no number beyond its members, and whoever reads it counts on that. One that does not tell them
// takes none at all.
static void checkMember(const Field& field, const Value& given) {
  // The present value tells the kind of the field: a whole number in a field of no plain number
  // type means an enumeration. One with 3 members takes 0, 1 and 2.
  Value before;
  if (field.type->write) field.type->write(*field.type, field.at, before);
  const bool isPlain = field.type == &fieldType<int> || field.type == &fieldType<int64_t> ||
                       field.type == &fieldType<float> || field.type == &fieldType<double>;
  if (before.kind() != Value::Int || isPlain) return;
  if (given.integer(-1) < 0 || given.integer() >= field.type->members)
    throw std::invalid_argument("the enumeration has no such member");
}

static void assignField(lua_State* lua, const Field& field) {
  if (field.type == &fieldType<std::vector<Ref<Node>>>) {
    // Gathered apart, so that a wrong entry leaves the field as it was. The first nil ends the
    // list.
    std::vector<Ref<Node>> nodes;
    luaL_checktype(lua, 3, LUA_TTABLE);
    for (int i = 1; lua_rawgeti(lua, 3, i) != LUA_TNIL; lua_pop(lua, 1), ++i) nodes.push_back(objectAt<Node>(lua, -1));
    *static_cast<std::vector<Ref<Node>>*>(field.at) = nodes;
  } else if (field.type->bind && !field.type->list) {
    field.type->bind(field.at, objectAt<Node>(lua, 3));
  } else {
    const Value given = inReason(valueAt(lua, 3));
    checkMember(field, given);
    if (!field.type->read || !field.type->read(*field.type, field.at, given))
      refuse(lua, 3, "a value that fits the field");
  }
}

// Has the component list its fields, and gives the first of that name to `use`. The first argument
// must be a Held, which callers make sure of with livingAt. A component in a page that is not the
// scripts' own seems to have no such field: reading gives nil, and setting fails.
static bool useField(lua_State* lua, const std::string& name, void (*use)(lua_State*, const Field&)) {
  struct Finder final : FieldList {
    std::string_view wanted;
    Handler<const Field&> use;
    bool isFound = false;
    void field(std::string_view name, Field field) override {
      if (isFound || name != wanted) return;
      isFound = true;
      use(field);
    }
  } finder;
  finder.wanted = name;
  finder.use = [=](const Field& field) { use(lua, field); };
  Component* component = heldAt(lua, 1)->As<Component>();
  const bool isClosed = component && isInPage(component->node()) && !isOwn(component->node());
  if (component && !isClosed) component->fields(finder);
  return finder.isFound;
}

// ---- what is offered ----

std::map<std::string, ScriptClass>& ScriptClass::All() {
  // Closures in Lua keep plain pointers to entries in here. A std::map does not move its entries
  // when others are added, but removing one would leave those pointers hanging.
  static std::map<std::string, ScriptClass> all;
  return all;
}

template <lua_CFunction work> static int guarded(lua_State* lua) { return guard(lua, work); }
template <class T> static const T& upvalue(lua_State* lua) {
  return *static_cast<const T*>(lua_touserdata(lua, lua_upvalueindex(1)));
}
static void pushClosure(lua_State* lua, lua_CFunction function, const void* with) {
  lua_pushlightuserdata(lua, const_cast<void*>(with));
  lua_pushcclosure(lua, function, 1);
}
static int callFunction(lua_State* lua) { return upvalue<ScriptClass::Function>(lua)(lua); }

// Who calls a static function with a colon gives its class, or an object of it, before the arguments.
static bool givesClass(lua_State* lua, const ScriptClass& offered, const Target& form) {
  // An object counts as the class unless the first form is meant for such an object. A table has
  // to be the very one that stands under the class's name in the globals, read raw so that no
  // script code runs.
  if (const Held* held = heldAt(lua, 1)) return offered.holds && offered.holds(*held) && !form.IsFor(*held);
  if (!lua_istable(lua, 1)) return false;
  lua_pushglobaltable(lua);
  push(lua, offered.name);
  lua_rawget(lua, -2);
  const bool isClass = lua_rawequal(lua, 1, -1);
  lua_pop(lua, 2);
  return isClass;
}
// Takes the first form with room for the arguments given, so forms must be listed from few
// arguments to many. With forms for 1 and 3, two arguments get the second; five get the last one,
// which is the second again.
int ScriptClass::Function::operator()(lua_State* lua) const {
  if (givesClass(lua, *of, forms.front())) lua_remove(lua, 1);
  const int given = lua_gettop(lua);
  const auto fits = std::ranges::find_if(forms, [=](const Target& form) { return form.mostArguments >= given; });
  return (fits == forms.end() ? forms.back() : *fits)(lua);
}

static const Held& livingAt(lua_State* lua) {
  const Held* held = heldAt(lua, 1);
  if (!held || (held->object && !reached(held->object))) refuse(lua, 1, "an object");
  return *held;
}
template <class T>
static const T* offeredOf(const Held& held, std::map<std::string, T> ScriptClass::*kind, const std::string& name) {
  // A class that holds the object but lacks the member does not end the search, so members of
  // several classes can meet in one object.
  for (const auto& [className, offered] : ScriptClass::All())
    if (const auto found = (offered.*kind).find(name); found != (offered.*kind).end())
      if (offered.holds && offered.holds(held)) return &found->second;
  return nullptr;
}

static int readMember(lua_State* lua) {
  const Held& held = livingAt(lua);
  const std::string name = textAt(lua, 2);
  // A property goes before a function of the same name, and both go before a field of the
  // component.
  const auto* property = offeredOf(held, &ScriptClass::properties, name);
  if (property && property->get) return property->get(lua);
  if (const auto* function = offeredOf(held, &ScriptClass::functions, name))
    pushClosure(lua, guarded<callFunction>, function);
  else if (!useField(lua, name, pushField)) lua_pushnil(lua);
  return 1;
}
static int changeMember(lua_State* lua) {
  const std::string name = textAt(lua, 2);
  const auto* property = offeredOf(livingAt(lua), &ScriptClass::properties, name);
  // For a node, the value must be plain data before a setter sees it. The result is not used; what
  // counts is that a wrong value throws here.
  if (livingAt(lua).As<Node>()) inReason(valueAt(lua, 3));
  if (property && property->set) return property->set(lua);
  if (lua_type(lua, 3) == LUA_TSTRING) ownMember(name, textAt(lua, 3));
  if (!useField(lua, name, assignField)) throw std::invalid_argument("'" + name + "' cannot be set");
  return 0;
}

static const ScriptClass::Property* staticProperty(lua_State* lua) {
  const auto& properties = upvalue<ScriptClass>(lua).properties;
  const auto found = properties.find(textAt(lua, 2));
  return found == properties.end() ? nullptr : &found->second;
}
static int readStatic(lua_State* lua) {
  const auto* property = staticProperty(lua);
  return property && property->get ? property->get(lua) : 0;
}
// Lua comes here for keys that the class's table lacks. Scripts may add their own, which are
// stored raw, since a plain assignment would lead back here.
static int changeStatic(lua_State* lua) {
  const auto* property = staticProperty(lua);
  if (property && !property->set) throw std::invalid_argument("'" + textAt(lua, 2) + "' cannot be set");
  if (property) return property->set(lua);
  lua_rawset(lua, 1);
  return 0;
}

// ---- records ----

// Of the metatable on top: who could change it would have a finalizer run, beyond the limits of a call.
static void hideRules(lua_State* lua) {
  lua_pushboolean(lua, false);
  lua_setfield(lua, -2, "__metatable");
}

static int readComputed(lua_State* lua) {  // what the record's table has not
  const auto& record = upvalue<ScriptClass>(lua);
  const std::string name = lua_type(lua, 2) == LUA_TSTRING ? textAt(lua, 2) : "";
  if (const auto found = record.properties.find(name); found != record.properties.end()) return found->second.get(lua);
  const auto found = record.functions.find(name);
  if (found == record.functions.end()) return 0;
  pushClosure(lua, guarded<callFunction>, &found->second);
  return 1;
}
static int changeComputed(lua_State* lua) {
  const auto& properties = upvalue<ScriptClass>(lua).properties;
  const auto found = lua_type(lua, 2) == LUA_TSTRING ? properties.find(textAt(lua, 2)) : properties.end();
  if (found != properties.end() && found->second.set) return found->second.set(lua);
  lua_rawset(lua, 1);
  return 0;
}
void giveClass(lua_State* lua, const ScriptClass& record) {
  // The rules are built when a class is first met in a Lua state, and found by their name after
  // that.
  if (luaL_newmetatable(lua, ("app." + record.name).c_str())) {
    pushClosure(lua, guarded<readComputed>, &record);
    lua_setfield(lua, -2, "__index");
    pushClosure(lua, guarded<changeComputed>, &record);
    lua_setfield(lua, -2, "__newindex");
    hideRules(lua);
  }
  lua_setmetatable(lua, -2);
}

int tellRecord(lua_State* lua, const Target&) {
  // The table is read raw, so computed members are not part of the text.
  push(lua, toJson(valueAt(lua, 1)));
  return 1;
}

static int itself(lua_State* lua) {  // so that X.Instance and X.Instance() are the same
  lua_settop(lua, 1);
  return 1;
}

static void openClass(lua_State* lua, const ScriptClass& offered) {
  lua_newtable(lua);
  for (const auto& [name, function] : offered.functions) {
    pushClosure(lua, guarded<callFunction>, &function);
    lua_setfield(lua, -2, name.c_str());
  }
  for (const auto& [name, value] : offered.constants) {
    pushValue(lua, value);
    lua_setfield(lua, -2, name.c_str());
  }
  lua_newtable(lua);
  pushClosure(lua, guarded<readStatic>, &offered);
  lua_setfield(lua, -2, "__index");
  pushClosure(lua, guarded<changeStatic>, &offered);
  lua_setfield(lua, -2, "__newindex");
  lua_pushcfunction(lua, itself);
  lua_setfield(lua, -2, "__call");
  hideRules(lua);
  lua_setmetatable(lua, -2);
  lua_setglobal(lua, offered.name.c_str());
}

// Has to run in each new Lua state before an object is pushed: Lua marks a userdata for __gc when
// it gets its rules, and the entry must be in them by then.
void ScriptClass::Open(lua_State* lua) {
  const luaL_Reg rules[] = {{"__index", guarded<readMember>},
                            {"__newindex", guarded<changeMember>},
                            {"__gc", release},
                            {"__call", itself},
                            {}};
  luaL_newmetatable(lua, heldRules);
  luaL_setfuncs(lua, rules, 0);
  hideRules(lua);

  lua_newtable(lua);
  lua_newtable(lua);
  lua_pushliteral(lua, "v");  // it keeps nothing alive
  lua_setfield(lua, -2, "__mode");
  lua_setmetatable(lua, -2);
  lua_setfield(lua, LUA_REGISTRYINDEX, heldObjects);
  lua_pop(lua, 1);

  for (const auto& [name, offered] : All()) openClass(lua, offered);
}

}  // namespace app::crossing

namespace app {

Offer& Offer::Forms(std::string_view name, std::initializer_list<crossing::Target> forms) {
  // Kept as a property and not as a function, so that scripts get the object itself by reading the
  // name.
  if (name == "Instance") return RawGetter(name, *forms.begin());
  offered.functions[std::string(name)] = {&offered, forms};
  return *this;
}
// Getter and setter of one name share an entry and may come in either order. Where the setter is
// left out, changeStatic refuses a change.
Offer& Offer::RawGetter(std::string_view name, crossing::Target target) {
  offered.properties[std::string(name)].get = target;
  return *this;
}
Offer& Offer::RawSetter(std::string_view name, crossing::Target target) {
  offered.properties[std::string(name)].set = target;
  return *this;
}

}  // namespace app
