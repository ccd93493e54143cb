// What the app holds of the scripts, and how it calls them:
//
//   const ScriptValue onReply = ...;   // a function that a script has handed over
//   onReply(text, 3);
//
// An error in a script is logged with its file and line, and ends that call alone.
#pragma once
#ifdef LUA_HAS_CPP_NAMES
#include <lua5.4/lauxlib.h>
#include <lua5.4/lualib.h>
#else
#include <lua5.4/lua.hpp>
#endif
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace app {

template <class T> void push(lua_State* lua, const T& value);  // see Crossing.h

class ScriptValue {  // any value; nil once the scripts have ended
 public:
  using Results = std::optional<std::vector<ScriptValue>>;  // none: there was nothing to call, or it failed

  ScriptValue() = default;
  ScriptValue(lua_State* lua, int index);
  explicit operator bool() const;  // it is not nil
  bool operator==(const ScriptValue& other) const;
  void Push(lua_State* lua) const;

  bool IsTrue() const;
  std::optional<std::string> Text() const;
  std::string ToString() const;                          // as a script's own tostring tells it
  ScriptValue operator[](const std::string& key) const;  // of a table, or of an object of the app

  template <class... A> Results operator()(const A&... arguments) const {
    lua_State* lua = BeginCall(sizeof...(A));
    if (!lua) return {};
    (push(lua, arguments), ...);
    return EndCall(lua, sizeof...(A));
  }

 private:
  struct Kept;
  lua_State* State() const;
  lua_State* BeginCall(int arguments) const;
  static Results EndCall(lua_State* lua, int arguments);
  std::shared_ptr<Kept> kept;
};

struct ScriptState {
  static std::shared_ptr<lua_State> Open();  // there is one at a time, for as long as it is held
  static std::shared_ptr<lua_State> Current();

  // A script that finds no end, or no end of memory, fails, whatever it catches. After that no script is called.
  static inline double longestCall = 3;     // seconds of the processor's time; half of what passes is given back
  static inline unsigned longestHang = 30;  // seconds of the clock, after which the app ends
  static void FrameDone();
  static void Watch(lua_State* lua, lua_Debug* event);
  static void CheckLimits(lua_State* lua);  // an error in the script that has gone beyond one
  static constexpr int64_t mostMemory = 128 << 20, mostInApp = 512 << 20;
  static const char* Overrun();      // what went beyond its limit; null while nothing has
  static bool IsAsking();            // a script has called the app, which does now what it asks
  static inline double latestClick;  // that has called a script; in real seconds
  class Turn {                       // while it lives the scripts have the word, or within that the app
   public:
    explicit Turn(bool isScripts);
    ~Turn();
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;

   private:
    const bool wasScripts, isOutermost;
    unsigned alarmBefore = 0;
  };

  // What the app copies for a script is not in its hands any more, so it is counted apart: an error ends a call that
  // hands over too much.
  static constexpr size_t mostCopied = 32 << 20;
  static void Copy(size_t bytes);

  static void Report(const std::string& error);
  static inline int errors = 0;  // so far
};

}  // namespace app
