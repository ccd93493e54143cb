#include "tools/pack/scenes.h"

#include <lua.hpp>
#include <memory>
#include <stdexcept>

using Lua = std::unique_ptr<lua_State, decltype(&lua_close)>;

static Scene& current(lua_State* lua) { return *static_cast<Scene*>(lua_touserdata(lua, lua_upvalueindex(1))); }

static int usePicture(lua_State* lua) {  // use_picture(svg, w, h) -> id
  size_t length;
  const char* svg = luaL_checklstring(lua, 1, &length);
  Drawing drawing{{svg, length}, luaL_checknumber(lua, 2), luaL_checknumber(lua, 3)};
  const std::string id = drawingId(drawing);
  current(lua).pictures.emplace(id, std::move(drawing));
  lua_pushstring(lua, id.c_str());
  return 1;
}

static int useVoice(lua_State* lua) {  // use_voice(clip, text)
  current(lua).voices[luaL_checkstring(lua, 1)] = luaL_checkstring(lua, 2);
  return 0;
}

static int useSound(lua_State* lua) {  // use_sound(clip, effect)
  current(lua).sounds[luaL_checkstring(lua, 1)] = luaL_checkstring(lua, 2);
  return 0;
}

static int useFile(lua_State* lua) {  // use_file(name, picture id)
  current(lua).files[luaL_checkstring(lua, 1)] = luaL_checkstring(lua, 2);
  return 0;
}

static Lua prepare(Scene& scene) {
  Lua lua(luaL_newstate(), lua_close);
  luaL_openlibs(lua.get());
  for (auto [name, function] : {std::pair{"use_picture", &usePicture},
                                {"use_voice", &useVoice},
                                {"use_sound", &useSound},
                                {"use_file", &useFile}}) {
    lua_pushlightuserdata(lua.get(), &scene);
    lua_pushcclosure(lua.get(), function, 1);
    lua_setglobal(lua.get(), name);
  }
  return lua;
}

static void check(lua_State* lua, int result, const std::string& file) {
  if (result == LUA_OK) return;
  const char* why = lua_tostring(lua, -1);
  throw std::runtime_error(file + ": " + (why ? why : "unknown error"));
}

Scene runScene(const std::string& file) {
  Scene scene;
  scene.file = file;
  Lua lua = prepare(scene);
  check(lua.get(), luaL_dofile(lua.get(), "assets/kit/init.lua"), file);
  lua_getglobal(lua.get(), file.starts_with("assets/pictures/") ? "compile_pictures" : "compile_scene");
  lua_pushstring(lua.get(), file.c_str());
  check(lua.get(), lua_pcall(lua.get(), 1, 1, 0), file);
  scene.json = lua_tostring(lua.get(), -1);
  return scene;
}

Scene readVoices(const std::string& file) {
  Scene scene;
  scene.file = file;
  Lua lua = prepare(scene);
  check(lua.get(), luaL_dofile(lua.get(), file.c_str()), file);
  for (lua_pushnil(lua.get()); lua_next(lua.get(), -2); lua_pop(lua.get(), 1))
    scene.voices[lua_tostring(lua.get(), -2)] = lua_tostring(lua.get(), -1);
  return scene;
}
