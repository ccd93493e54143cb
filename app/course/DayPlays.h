// How often a tile that is free a few times a day was played on this device.
#pragma once
#include <string>
#include <vector>

namespace app {

class DayPlays {  // kept as "20260510#2"
 public:
  DayPlays(std::string key, int first) : key(std::move(key)), first(first) {}  // a day's count begins at `first`
  int Count() const;
  void BeginDay() const { Keep(Count()); }
  void Add() const { Keep(Count() + 1); }
  void Forget() const;

 private:
  void Keep(int count) const;
  std::string key;
  int first;
};

// "是@2@限免": free twice a day, and the words of the tile's corner. "否" is free; any other beginning is paid.
struct CornerRule {
  explicit CornerRule(const std::string& description = {});
  std::vector<std::string> parts;  // empty ones count
  bool isFree = false, isLimitFree = false;
  int limitCount = 1;
  bool HasCorner() const { return parts.size() == 2 || HasWords(); }
  bool HasWords() const { return parts.size() == 3; }
};

}  // namespace app
