// Tables: lists of rows, read from JSON.
//
//   struct NickNameLib { std::string id, nickName; FIELDS(Record, id, nickName) };
//   struct NickNameLibMgr : BaseJson<NickNameLibMgr, NickNameLib> { NickNameLibMgr() : BaseJson("nickNames") {} };
#pragma once
#include "app/core/AppConfig.h"
#include "app/core/Log.h"
#include "app/core/Singletons.h"

namespace app {

template <class Row> bool readTable(const std::string& name, const std::string& text, std::vector<Row>& to) {
  std::vector<Row> rows;
  if (!fromJson(rows, text)) {
    Log::Error("table " + name + " is damaged: it is no list of its rows");
    return false;
  }
  to = std::move(rows);
  return true;
}

// A table that ships with the app, read once on first use.
template <class T, class Row> class BaseJson : public Singleton<T> {
 public:
  const std::vector<Row>& JsonList() const { return jsonList; }

 protected:
  explicit BaseJson(const std::string& path) {
    std::string text;
    if (!PathConfig::ReadBuiltin("Config/" + path + ".json", text)) Log::Error("no built-in table Config/" + path);
    else if (!text.empty()) readTable(path, text, jsonList);
  }
  std::vector<Row> jsonList;
};

// A table that comes from the server's bundles.
struct RemoteTables {  // answers with the table's text, empty when it could not be had
  static inline Handler<const std::string& /*bundle*/, Handler<const std::string&>> load;
};
template <class T, class Row> class BaseJsonRemote : public SingletonMono<T> {
 public:
  const std::vector<Row>& JsonList() const { return jsonList; }
  // `complete` always comes; when the table could not be had, the rows stay as they were.
  void DownLoadBaseJsonRemote(const std::string& path, Handler<> complete) {
    Ref<T> self = static_cast<T*>(this);
    RemoteTables::load(path, [=](const std::string& text) {
      if (!self || self->ended()) return;
      if (!text.empty()) readTable(path, text, self->jsonList);
      complete();
    });
  }

 protected:
  std::vector<Row> jsonList;
};

}  // namespace app
