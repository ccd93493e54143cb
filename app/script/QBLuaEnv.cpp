/*
 * Builds the Lua state in which the scripts run, gives it its sources and drives its coroutines.
 * Init replaces the state, runs three Lua chunks that narrow the libraries, bound the modules and
 * set up the waiting, and then names the sources: the installed package or, in debug mode, project
 * folders. From then on a script's require comes back through readFile to QBLuaLoader, Update
 * moves the coroutines on by the seconds passed, and QBLua calls global functions by name. After a
 * breach of the limits Update drops the state.
 */
#include "app/script/QBLuaEnv.h"

#include <algorithm>

#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/res/LogManager.h"
#include "app/script/Offer.h"
#include "app/script/ScriptPackage.h"
#include "engine/files.h"
#include "engine/lists.h"

namespace app {

// ---- finding scripts ----

void QBLuaLoader::AddBundle(const std::string& bundleName) {
  // The key leaves out folder, ending and case: "lua/lua_3rd_cjson.ab" becomes "lua_3rd_cjson". A
  // bundle named both by the index and by AddPackage's own list is thus added once.
  const std::string key =
      StringHelper::Lower(StringHelper::Without(StringHelper::Without(bundleName, "lua/"), QBLuaConfig::ExtName));
  if (isAmong(Keys(), key)) return;
  std::string error;
  if (auto bundle = Bundle::open(QBLuaConfig::PackagePath() + "/" + StringHelper::Lower(bundleName), error))
    bundles.emplace_back(key, std::move(bundle));
}
void QBLuaLoader::AddFile(const std::string& name) {
  // Scripts ask without the first folder, so "lua/App.lua" is kept as "App.lua". For a name
  // without a slash, find gives npos and npos + 1 is 0, so the whole name is the key.
  files[name.substr(name.find('/') + 1)] = QBLuaConfig::PackagePath() + "/" + name;
}
std::vector<std::string> QBLuaLoader::Keys() const {
  std::vector<std::string> keys;
  for (const auto& [key, bundle] : bundles) keys.push_back(key);
  return keys;
}

std::optional<std::string> QBLuaLoader::ReadFile(const std::string& fileName) const {
  if (!Files::safeName(fileName)) return {};
  // The first source that has the text wins: bundles in the order they were added, then the
  // package's plain files, then the search folders.
  for (const auto& [key, bundle] : bundles)
    if (const std::string* text = bundle->text(fileName)) return *text;
  std::string text;
  if (files.contains(fileName) && Files::read(files.at(fileName), text)) return text;
  for (const std::string& folder : searchPaths)
    if (Files::read(folder + "/" + fileName, text)) return text;
  return {};
}

// ---- starting ----

// The system's own modules are opened once; after that `require` knows nothing but the package.
static constexpr std::string_view openModules = R"lua(
local readFile, log, report = ...
package.cpath = package.cpath:gsub(";%./[^;]*", "")
package.path = ""
for _, name in ipairs { "lpeg", "bit", "socket.core", "cjson", "cjson.safe" } do
  local isOpen, why = pcall(require, name)
  if not isOpen then report(why) end
end
package.cpath = ""

-- A package can come from a server: nothing that it calls leads past the app, to its files, to other programs or to the
-- network, and nothing runs beyond the limits of a call.
local function keep(module, ...)
  local kept = {}
  for _, name in ipairs { ... } do kept[name] = module[name] end
  return kept
end
os = keep(os, "clock", "date", "difftime", "time")
debug = keep(debug, "traceback")
package.loaded.os, package.loaded.debug, package.loaded.io = os, debug, nil
package.loaded["socket.core"] = keep(package.loaded["socket.core"] or {}, "gettime")
package.loadlib, package.searchpath, io, loadfile = nil, nil, nil, nil

-- A script may give the global names another meaning.
local compile, attach, rawget, rawset, type = load, setmetatable, rawget, rawset, type
function load(chunk, name, _, ...) return compile(chunk, name, "t", ...) end
function setmetatable(object, rules)  -- a finalizer never runs
  local finalizer
  if type(rules) == "table" then finalizer = rawget(rules, "__gc") end
  if finalizer == nil then return attach(object, rules) end
  rawset(rules, "__gc", nil)
  attach(object, rules)
  rawset(rules, "__gc", finalizer)
  return object
end

local function search(module)
  local file = module:gsub("%.lua$", ""):gsub("%.", "/") .. ".lua"
  local text = readFile(file)
  if not text then return "no script " .. file .. " in the package" end
  return assert(load(text, "@" .. file, "t")), file
end
package.searchers = { package.searchers[1], search }

function dofile(module)
  local chunk = search(module)
  if type(chunk) == "string" then error(chunk, 2) end
  return chunk()
end

function print(...)
  local words = table.pack(...)
  for i = 1, words.n do words[i] = tostring(words[i]) end
  log(table.concat(words, "\t"))
end
)lua";

// These modules trust their callers with the app's life.
static constexpr std::string_view boundModules = R"lua(
local loaded, abs = package.loaded, math.abs
local type, next, error, select, tonumber = type, next, error, select, tonumber  -- whatever a script makes of them

-- cjson ends the program when a text grows too long, and overflows its stack when a script raises the depth it allows.
local function boundTexts(json, refuse)
  local encode, longest, deepest = json.encode, 1 << 22, 1000
  local function roomAfter(value, room, depth)
    if type(value) == "string" then return room - #value end
    if type(value) ~= "table" or depth > deepest then return room - 1 end
    for key, member in next, value do
      room = roomAfter(member, roomAfter(key, room - 1, depth + 1), depth + 1)
      if room < 0 then break end
    end
    return room
  end
  local function boundEncode(value)
    if roomAfter(value, longest, 1) < 0 then return refuse("the text would be too long") end
    return encode(value)
  end
  return { decode = json.decode, encode = boundEncode, null = json.null }
end
loaded.cjson = loaded.cjson and boundTexts(loaded.cjson, function(why) error(why, 3) end)
loaded["cjson.safe"] = loaded["cjson.safe"] and boundTexts(loaded["cjson.safe"], function(why) return nil, why end)

-- lpeg writes beyond its memory when a pattern has too many parts, and overflows its stack when they are nested. Who
-- could reach the patterns' metatable would match with a pattern that is gone, or have finalizers run.
local function boundPatterns(lpeg)
  local rules, most, atLeast = getmetatable(lpeg.P(1)), 20000, 5
  local sizes = setmetatable({}, { __mode = "k" })
  local function sizeOf(part)
    if type(part) == "number" then return -most < part and part < most and 2 * abs(part) + 1 or most end
    if type(part) == "string" then return 2 * #part + 1 end
    if type(part) ~= "table" then return part and sizes[part] or atLeast end
    local size = 1
    for _, rule in next, part do size = size + sizeOf(rule) end
    return size
  end
  local function bound(make, sizeOfAll)
    return function(...)
      local size = sizeOfAll(...) + 1
      if size > most then error("the pattern is too large", 2) end
      local made = make(...)
      sizes[made] = sizes[made] or size
      return made
    end
  end
  local function sum(one, other) return sizeOf(one) + sizeOf(other) end
  local function product(one, times) return (sizeOf(one) + 3) * sizeOf(tonumber(times) or most) end
  local function count(...) return 3 * select("#", ...) end
  for name, size in next, { __mul = sum, __add = sum, __sub = sum, __pow = product, __unm = sizeOf, __len = sizeOf,
    __div = sizeOf } do rules[name] = bound(rules[name], size) end
  for name, size in next, { P = sizeOf, B = sizeOf, C = sizeOf, Cf = sizeOf, Cg = sizeOf, Cs = sizeOf, Ct = sizeOf,
    Cmt = sizeOf, Cc = count } do lpeg[name] = bound(lpeg[name], size) end
  lpeg.ptree, lpeg.pcode = nil, nil
  local match, pattern = lpeg.match, lpeg.P
  function lpeg.match(given, ...) return match(type(given) == "userdata" and given or pattern(given), ...) end
  rules.__metatable = false
end
if loaded.lpeg then boundPatterns(loaded.lpeg) end

-- bit writes beyond its memory when it is asked for -2^31 digits.
local function boundDigits(bit)
  local toHex, min, max, all = bit.tohex, math.min, math.max, 8
  function bit.tohex(number, digits) return toHex(number, max(-all, min(tonumber(digits) or all, all))) end
end
if loaded.bit then boundDigits(loaded.bit) end
)lua";

// Coroutines that wait for frames and seconds, as the app's routines do.
static constexpr std::string_view driveCoroutines = R"lua(
local report = ...
local waiting = {}

local function resume(thread, ...)
  local wentWell, yielded = coroutine.resume(thread, ...)
  if not wentWell then return report(debug.traceback(thread, tostring(yielded))) end
  waiting[#waiting + 1] = { thread = thread, seconds = tonumber(yielded) or 0 }
end

function coroutine.start(body, ...)
  local thread = coroutine.create(body)
  resume(thread, ...)
  return thread
end
function coroutine.wait(seconds) coroutine.yield(seconds) end
function coroutine.step() coroutine.yield(0) end
coroutine.stop = coroutine.close
function QBTask.Sleep(milliseconds) coroutine.wait(milliseconds / 1000) end

local function step(seconds)
  if #waiting == 0 then return end
  local all = waiting
  waiting = {}
  for _, one in ipairs(all) do
    one.seconds = one.seconds - seconds
    if coroutine.status(one.thread) == "suspended" then
      if one.seconds > 0 then waiting[#waiting + 1] = one else resume(one.thread) end
    end
  end
end

local function startBody(body, argument, ended)
  coroutine.start(function()
    coroutine.step()
    ended(xpcall(body, debug.traceback, argument))
  end)
end

return step, startBody
)lua";

static ScriptValue compiled(lua_State* lua, std::string_view text, const char* name) {
  if (luaL_loadbuffer(lua, text.data(), text.size(), name) != LUA_OK) throw std::logic_error(lua_tostring(lua, -1));
  const ScriptValue chunk(lua, -1);
  lua_pop(lua, 1);
  return chunk;
}

void QBLuaEnv::OpenLibraries() {
  lua_State* state = lua.get();
  // This has to be in the registry before luaL_openlibs, because the package library looks for
  // LUA_NOENV while it is being opened.
  lua_pushboolean(state, true);
  lua_setfield(state, LUA_REGISTRYINDEX, "LUA_NOENV");  // the user's environment names no folders of modules
  luaL_openlibs(state);
  crossing::ScriptClass::Open(state);

  // The closure keeps this bare pointer as its first upvalue, so the QBLuaEnv must neither move
  // nor go away while scripts can still call readFile.
  lua_pushlightuserdata(state, &loader);
  const lua_CFunction readFile = [](lua_State* lua) {
    return crossing::guard(lua, [](lua_State* lua) {
      const auto* loader = static_cast<const QBLuaLoader*>(lua_touserdata(lua, lua_upvalueindex(1)));
      // The search function in openModules asks here: require("Editor.UIMgrInspector") arrives as
      // "Editor/UIMgrInspector.lua". It takes a false value for a missing script and answers with
      // a message instead of a chunk.
      push(lua, loader->ReadFile(crossing::textAt(lua, 1)));
      return 1;
    });
  };
  lua_pushcclosure(state, readFile, 1);
  const Handler<std::string> log = [](const std::string& line) { Log::Info(LogManager::Masked(line), "Lua"); };
  const Handler<std::string> report = [](const std::string& error) { ScriptState::Report(error); };
  // The order of the chunks counts: the first opens the modules that the second wraps, and both
  // must be done before a script can keep an unbounded function for itself. compiled() leaves the
  // stack as high as it found it, so -1 is still readFile.
  compiled(state, openModules, "=modules")(ScriptValue(state, -1), log, report);
  // Sizes are estimated before the module does its work. For cjson, { a = "bc" } uses 4 of 4194304
  // units: table 1, key 1, value 2. For lpeg, P("abc") counts 2 * 3 + 1 + 1 = 8, and that pattern
  // ^2 counts (8 + 3) * 5 + 1 = 56, against a limit of 20000.
  compiled(state, boundModules, "=modules")();
  // The chunk returns step and startBody in that order, and the two at() calls depend on it.
  // value() throws if the chunk failed, so the app does not go on without its driver.
  const std::vector<ScriptValue> driver = compiled(state, driveCoroutines, "=coroutines")(report).value();
  step = driver.at(0);
  startBody = driver.at(1);
  lua_settop(state, 0);
}

// What lies in that folder came there only after it was checked; so did a bundle that the index has forgotten since.
void QBLuaEnv::AddPackage() {
  if (!ScriptPackage::IsWhole()) return Log::Error("the script package is damaged; no script is run", "Lua");
  for (const QBLuaResFile& file : ScriptPackage::Installed().files) {
    if (!file.name.starts_with("lua")) continue;
    if (file.name.ends_with(QBLuaConfig::ExtName)) loader.AddBundle(file.name);
    else loader.AddFile(file.name);
  }
  // These are asked for even if the index does not list them; AddBundle skips those that the loop
  // has added already.
  for (const std::string library : {"cjson", "luabitop", "pbc", "pblua", "sproto"})
    loader.AddBundle("lua/lua_3rd_" + library + QBLuaConfig::ExtName);
}

void QBLuaEnv::Init(const QBLuaConfig& config) {
  lua.reset();  // first, for the limits are those of the newest
  lua = ScriptState::Open();
  OpenLibraries();
  if (!config.DebugMode) return AddPackage();
  for (const char* folder : {"/QBLuaFramework/Lua", "/QBLuaFramework/Framework"})
    AddSearchPath(QBLuaConsole::ProjectPath() + folder);
  // Without the developer's file the path is empty and must not be added, or ReadFile would look
  // for "/App.lua" at the root of the disk.
  if (const std::string own = QBLuaConfig::LuaPath(); !own.empty()) AddSearchPath(own);
}

void QBLuaEnv::Update(double seconds) {
  ScriptState::FrameDone();
  // A waiting coroutine loses the frame's seconds and goes on at zero or below: after
  // QBTask.Sleep(500), frames of 0.2 s leave 0.3, 0.1 and -0.1, so the third resumes it. Those
  // that wait again go into a new list, so one that yields 0 runs once a frame and not over and
  // over in the same step.
  step(seconds);
  // Checked after the step, so a breach by this frame's coroutines ends the state in the same
  // frame. Once lua is reset this returns early, and the report is not repeated.
  if (!lua || !ScriptState::Overrun()) return;
  ScriptState::Report(std::string("no script runs until the next start, for one went beyond its limits: ") +
                      ScriptState::Overrun());
  ScriptPackage::PutAside();
  lua.reset();
}

void QBLuaEnv::StartBody(const ScriptValue& body, const ScriptValue& argument, Handler<bool, ScriptValue> ended) const {
  // The body does not run inside this call: its coroutine yields first and begins at a later
  // Update, where xpcall hands `ended` true with the result or false with a traceback. If
  // startBody itself cannot be called, `ended` is told at once, so the caller is not left waiting.
  if (!startBody(body, argument, ended)) ended(false, {});
}

// ---- calling ----

ScriptValue QBLua::Find(const std::string& dottedName) {
  // The shared pointer keeps the state alive during the walk. Room on the stack is asked for
  // because Lua does not grow it by itself for pushes from C++.
  const std::shared_ptr<lua_State> lua = ScriptState::Current();
  if (!lua || !lua_checkstack(lua.get(), LUA_MINSTACK)) return {};
  lua_pushglobaltable(lua.get());
  ScriptValue found(lua.get(), -1);
  lua_pop(lua.get(), 1);
  // "App.ExistPanel" is read as the field ExistPanel of the global App; each round replaces the
  // value by one of its fields.
  for (const std::string& name : StringHelper::Split(dottedName, '.')) found = found[name];
  return found;
}
ScriptValue QBLua::Expect(const std::string& dottedName) {
  const ScriptValue function = Find(dottedName);
  if (!function && ScriptState::Current()) Log::Warn("the scripts have no function " + dottedName, "Lua");
  return function;
}

// This goes through the global require, so a module that has loaded already is not run again. True
// means that the call raised no error, whatever it returned.
bool QBLua::Require(const std::string& path) { return Expect("require")(path).has_value(); }
bool QBLua::DoFile(const std::string& path) { return Expect("dofile")(path).has_value(); }
void QBLua::ClearMemory() { Expect("collectgarbage")(); }

}  // namespace app
