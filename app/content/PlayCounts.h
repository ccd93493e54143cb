// How often something was played on this device, by user and key: levelPlays.Of(userId, "3-1").
#pragma once
#include <map>
#include <string>

namespace app {

class PlayCounts {
 public:
  explicit PlayCounts(const char* table) : table(table) {}  // its name on the disk
  int Of(const std::string& userId, const std::string& key) const;
  void Add(const std::string& userId, const std::string& key, int offset);

 private:
  using Plays = std::map<std::string, int>;
  Plays& OfUser(const std::string& userId) const;

  std::string table;
  mutable std::map<std::string, Plays> read;  // by user
};

}  // namespace app
