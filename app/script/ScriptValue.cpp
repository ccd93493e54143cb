#include "app/script/ScriptValue.h"

#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <stdexcept>
#include <utility>

#include "app/core/Log.h"
#include "app/res/LogManager.h"
#include "engine/clock.h"
#include "engine/input.h"

namespace app {

// ---- the state ----

static std::weak_ptr<lua_State> current;

static struct Limits {
  int64_t memory = 0;     // that the scripts hold, with what is yet to be collected
  size_t copied = 0;      // by the running call
  double began = 0;       // the running call; 0: there is none
  double end = 0;         // by then it has to be over
  double spent = 0;       // by all calls, less what was given back
  int64_t appBefore = 0;  // what the whole app held when the scripts began
  const char* overrun = nullptr;
  bool isScriptsTurn = false;  // what the app hands over must never fail
} limits;

static constexpr const char *tooLong = "it takes too much time", *notEnough = "not enough memory";

static double processorTime() {  // a device that sleeps or is busy makes no call longer
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

static void* allocate(void*, void* block, size_t before, size_t wanted) {
  const int64_t more = int64_t(wanted) - int64_t(block ? before : 0);
  if (more > 0 && limits.isScriptsTurn && limits.memory + more > ScriptState::mostMemory) {
    limits.overrun = notEnough;
    return nullptr;
  }
  void* const place = wanted ? realloc(block, wanted) : nullptr;
  if (!wanted) free(block);
  if (place || !wanted) limits.memory += more;
  return place;
}

// Whatever the app keeps for them: nodes, timers, pictures.
static int64_t memoryOfApp() {
  std::ifstream pages("/proc/self/statm");
  int64_t all = 0, held = 0;
  pages >> all >> held;
  return held * sysconf(_SC_PAGESIZE);
}
static bool hasFilledApp() { return memoryOfApp() - limits.appBefore > ScriptState::mostInApp; }

void ScriptState::CheckLimits(lua_State* lua) {
  constexpr int between = 256;
  static int checks = 0;
  if (!limits.overrun && processorTime() > limits.end) limits.overrun = tooLong;
  if (!limits.overrun && ++checks % between == 0 && hasFilledApp()) limits.overrun = notEnough;
  if (!limits.overrun) return;
  lua_sethook(lua, Watch, LUA_MASKCOUNT, 1);  // so that it cannot go on by catching the error
  luaL_where(lua, 0);
  lua_pushstring(lua, limits.overrun);
  lua_concat(lua, 2);
  lua_error(lua);
}

// Comes before every call and, between calls, after so many instructions. Whatever rules a script has given to its
// tables, none of them runs while the app has the word, for no limit would hold.
void ScriptState::Watch(lua_State* lua, lua_Debug* event) {
  if (event->event == LUA_HOOKCOUNT) return CheckLimits(lua);
  if (!limits.isScriptsTurn && lua_getinfo(lua, "S", event) && *event->what != 'C')
    luaL_error(lua, "the app takes plain values, not those with rules of their own");
}

// No check runs within a function of the app or of Lua itself, such as a search with a pattern that fails in too many
// ways. What hangs there would keep the next start out, too, for the data belong to whoever is open. So the app ends.
ScriptState::Turn::Turn(bool isScripts) : wasScripts(limits.isScriptsTurn), isOutermost(!limits.began) {
  limits.isScriptsTurn = isScripts;
  if (isScripts && Input::clicks) latestClick = Time::realNow;
  if (!isOutermost) return;
  alarmBefore = alarm(longestHang);
  limits.began = processorTime();
  limits.end = limits.began + longestCall - limits.spent;
  limits.copied = 0;
}
ScriptState::Turn::~Turn() {
  limits.isScriptsTurn = wasScripts;
  if (!isOutermost) return;
  alarm(alarmBefore);
  limits.spent += processorTime() - std::exchange(limits.began, 0);
  if (limits.spent > longestCall && !limits.overrun) limits.overrun = tooLong;
}
void ScriptState::FrameDone() {
  limits.spent = std::max(0., limits.spent - Time::realDelta / 2);
  if (!limits.overrun && hasFilledApp()) limits.overrun = notEnough;
}
const char* ScriptState::Overrun() { return limits.overrun; }
bool ScriptState::IsAsking() { return limits.began && !limits.isScriptsTurn; }

std::shared_ptr<lua_State> ScriptState::Open() {
  constexpr int instructionsBetweenChecks = 10000;
  const std::shared_ptr<lua_State> state(luaL_newstate(), lua_close);
  limits = {.memory = lua_gc(state.get(), LUA_GCCOUNT) * int64_t(1024) + lua_gc(state.get(), LUA_GCCOUNTB),
            .appBefore = memoryOfApp()};
  lua_setallocf(state.get(), allocate, nullptr);
  lua_sethook(state.get(), Watch, LUA_MASKCALL | LUA_MASKCOUNT, instructionsBetweenChecks);  // coroutines inherit it
  current = state;
  latestClick = -HUGE_VAL;
  return state;
}
std::shared_ptr<lua_State> ScriptState::Current() { return limits.overrun ? nullptr : current.lock(); }

void ScriptState::Copy(size_t bytes) {
  limits.copied += bytes;
  if (limits.copied > mostCopied) throw std::length_error("a script hands over too much at once");
}

void ScriptState::Report(const std::string& error) {
  ++errors;
  Log::Error(LogManager::Masked(error), "Lua");
}

// ---- values ----

struct ScriptValue::Kept {
  std::weak_ptr<lua_State> state;
  int reference;
  ~Kept() {
    if (const auto lua = state.lock(); lua) luaL_unref(lua.get(), LUA_REGISTRYINDEX, reference);
  }
};

ScriptValue::ScriptValue(lua_State* lua, int index) {
  if (lua_isnoneornil(lua, index)) return;
  lua_pushvalue(lua, index);
  kept.reset(new Kept{current, luaL_ref(lua, LUA_REGISTRYINDEX)});
}

lua_State* ScriptValue::State() const { return kept && !limits.overrun ? kept->state.lock().get() : nullptr; }
ScriptValue::operator bool() const { return State(); }

void ScriptValue::Push(lua_State* lua) const {
  if (State()) lua_rawgeti(lua, LUA_REGISTRYINDEX, kept->reference);
  else lua_pushnil(lua);
}

namespace {
struct Pushed {  // a value lies on the stack for a moment
  lua_State* const lua;
  const int before;
  Pushed(lua_State* state, const ScriptValue& value) : lua(state), before(lua_gettop(state)) {
    lua_checkstack(lua, LUA_MINSTACK);
    value.Push(lua);
  }
  ~Pushed() { lua_settop(lua, before); }
};
}  // namespace

static int call(lua_State* lua, int arguments, int results, int handler) {
  const ScriptState::Turn scripts(true);
  return lua_pcall(lua, arguments, results, handler);
}

bool ScriptValue::operator==(const ScriptValue& other) const {
  if (!State()) return !other;
  const Pushed own(State(), *this);
  other.Push(own.lua);
  return lua_rawequal(own.lua, -1, -2);
}
bool ScriptValue::IsTrue() const {
  if (!State()) return false;
  const Pushed own(State(), *this);
  return lua_isboolean(own.lua, -1) && lua_toboolean(own.lua, -1);
}
std::optional<std::string> ScriptValue::Text() const {
  if (!State()) return {};
  const Pushed own(State(), *this);
  if (lua_type(own.lua, -1) != LUA_TSTRING) return {};
  return std::string(lua_tostring(own.lua, -1), lua_rawlen(own.lua, -1));
}

static int indexTable(lua_State* lua) {
  lua_gettable(lua, 1);
  return 1;
}
ScriptValue ScriptValue::operator[](const std::string& key) const {
  if (!State()) return {};
  const Pushed own(State(), *this);
  if (!lua_istable(own.lua, -1) && !lua_isuserdata(own.lua, -1)) return {};
  lua_pushcfunction(own.lua, indexTable);  // it may have rules of its own for that, and they may fail
  lua_insert(own.lua, -2);
  lua_pushstring(own.lua, key.c_str());
  if (call(own.lua, 2, 1, 0) == LUA_OK) return {own.lua, -1};
  ScriptState::Report(key + ": " + (lua_isstring(own.lua, -1) ? lua_tostring(own.lua, -1) : "?"));
  return {};
}

static int tell(lua_State* lua) {
  luaL_tolstring(lua, 1, nullptr);
  return 1;
}
std::string ScriptValue::ToString() const {
  if (!State()) return "nil";
  const Pushed own(State(), *this);
  lua_pushcfunction(own.lua, tell);
  lua_insert(own.lua, -2);
  return call(own.lua, 1, 1, 0) == LUA_OK ? ScriptValue(own.lua, -1).Text().value_or("") : "";
}

// ---- calls ----

static int withTraceback(lua_State* lua) {
  luaL_traceback(lua, lua, luaL_tolstring(lua, 1, nullptr), 1);
  return 1;
}

lua_State* ScriptValue::BeginCall(int arguments) const {
  lua_State* lua = State();
  if (!lua || !lua_checkstack(lua, arguments + LUA_MINSTACK)) return nullptr;
  lua_pushcfunction(lua, withTraceback);
  Push(lua);
  return lua;
}

ScriptValue::Results ScriptValue::EndCall(lua_State* lua, int arguments) {
  const int handler = lua_gettop(lua) - arguments - 1;
  Results results;
  const int status = call(lua, arguments, LUA_MULTRET, handler);
  if (status == LUA_OK) {
    results.emplace();
    lua_checkstack(lua, 2);
    for (int at = handler + 1; at <= lua_gettop(lua); ++at) results->emplace_back(lua, at);
  } else {
    ScriptState::Report(lua_isstring(lua, -1) ? lua_tostring(lua, -1) : "an error without words");
  }
  lua_settop(lua, handler - 1);
  return results;
}

}  // namespace app
