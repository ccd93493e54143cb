// What the service offers to everyone alike: content columns and lists, one JSON file a code.
#pragma once
#include <map>
#include <set>
#include <string>

#include "engine/value.h"

namespace app::service {

using namespace eng;

class Content {
 public:
  explicit Content(const std::string& columns);  // a folder; throws when a file is no JSON
  void add(const std::string& file);             // one more table, if there is such a file
  // Only units with a game in that folder are offered.
  void offerFinished(const std::string& games);
  std::string sharedKey, paySalt;  // the apps hold them, too

  const Value& table(const std::string& name) const;   // as written; Null when there is none
  const Value& column(const std::string& code) const;  // as sent; Null when there is none

  Value game(const std::string& code) const;  // one level; Null for what is no level
  Value unit(const std::string& code) const;
  int units() const;
  int levels(int unit) const;  // that it takes to finish the unit: those still to come do not count
  bool hasGame(int grade) const { return games_.contains(grade); }

 private:
  std::map<std::string, Value> tables_, columns_;
  std::set<int> free_, offered_, games_;  // units, units, grades
};

}  // namespace app::service
