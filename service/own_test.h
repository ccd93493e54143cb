// What tests that bring their own service share.
#pragma once
#include <filesystem>
#include <map>

#include "engine/files.h"
#include "engine/value.h"
#include "service/Server.h"

namespace app::service {

// A request of that user, with further members of its body: R"("type":"gold_coin")".
inline eng::Value askAs(Server& server, const std::string& user, const std::string& path,
                        const std::string& members = {}) {
  eng::Value reply;
  parseJson(server.answer(path, R"({"userId":")" + user + '"' + (members.empty() ? "" : ",") + members + "}"), reply);
  return reply;
}

// A folder with the columns that ship, but for those that the test writes anew.
class OwnColumns {
 public:
  using ByCode = std::map<std::string, std::string>;
  explicit OwnColumns(const ByCode& own = {}) {
    std::filesystem::copy(Settings().columns, folder);
    for (const auto& [code, json] : own) set(code, json);
  }
  OwnColumns(const OwnColumns&) = delete;
  ~OwnColumns() { eng::Files::remove(folder); }

  void set(const std::string& code, const std::string& json) const {
    eng::Files::write(folder + "/" + code + ".json", json);
  }
  const std::string folder = eng::Files::temporaryPath("columns");
};

inline OwnColumns::ByCode columnsWithout(const std::string& mark, std::initializer_list<std::string> codes) {
  OwnColumns::ByCode columns;
  for (const std::string& code : codes) {
    std::string& json = columns[code];
    eng::Files::read("assets/columns/" + code + ".json", json);
    while (json.find(mark) != json.npos) json.erase(json.find(mark), mark.size());
  }
  return columns;
}
// Of a service that sends what ours only shows.
inline OwnColumns::ByCode goodsThatAreSent() { return columnsWithout(R"("rehearsal": true,)", {"products"}); }
inline OwnColumns::ByCode prizesThatAreSent() {
  return columnsWithout(R"("keepsake": true,)", {"seasons", "indie_activity", "tower"});
}
struct SentPrizes : OwnColumns {
  SentPrizes() : OwnColumns(prizesThatAreSent()) {}
};

}  // namespace app::service
