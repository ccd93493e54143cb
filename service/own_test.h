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

// The goods of a service that sends them.
inline OwnColumns::ByCode goodsThatAreSent() {
  std::string products;
  eng::Files::read("assets/columns/products.json", products);
  for (const std::string mark = R"("rehearsal": true, )"; products.find(mark) != products.npos;)
    products.erase(products.find(mark), mark.size());
  return {{"products", products}};
}

}  // namespace app::service
