// The Lua state of the app: its libraries, where its modules come from, and its coroutines.
#pragma once
#include "app/script/Crossing.h"
#include "app/script/QBLuaConfig.h"
#include "engine/bundle.h"

namespace app {

class QBLuaLoader {  // finds the text of a script
 public:
  void AddSearchPath(std::string path) { searchPaths.push_back(std::move(path)); }
  void AddBundle(const std::string& bundleName);  // one that is absent or damaged is passed over
  void AddFile(const std::string& name);          // a plain script of the package
  std::optional<std::string> ReadFile(const std::string& fileName) const;  // "Editor/UIMgrInspector.lua"
  std::vector<std::string> Keys() const;                                   // of the bundles

 private:
  std::vector<std::string> searchPaths;
  std::map<std::string, std::string> files;  // their paths
  Dictionary<std::shared_ptr<Bundle>> bundles;
};

class QBLuaEnv {
 public:
  QBLuaLoader loader;

  void Init(const QBLuaConfig& config);
  void Update(double seconds);
  void AddSearchPath(std::string path) { loader.AddSearchPath(std::move(path)); }
  // Runs a function as a coroutine, which may wait; `ended` gets whether it went well, and its result or its error.
  void StartBody(const ScriptValue& body, const ScriptValue& argument, Handler<bool, ScriptValue> ended) const;

 private:
  void OpenLibraries();
  void AddPackage();
  std::shared_ptr<lua_State> lua;
  ScriptValue step, startBody;
};

// Until the scripts have started, every call gives none.
struct QBLua {
  static bool Require(const std::string& path);  // false: it is not there, or failed
  static bool DoFile(const std::string& path);   // also when it has run before
  static void ClearMemory();
  static ScriptValue Find(const std::string& dottedName);  // among the globals

  template <class... A>
  static ScriptValue::Results Call(const std::string& module, const std::string& func, const A&... args) {
    return Expect(module + "." + func)(args...);
  }
  static bool IsYes(const ScriptValue::Results& results) {
    return results && !results->empty() && results->at(0).IsTrue();
  }

 private:
  static ScriptValue Expect(const std::string& dottedName);  // logs when it is not there
};

}  // namespace app
