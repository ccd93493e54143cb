// How far a child has come in a game with levels of its own, kept by the server: the levels open to it and the most
// stars won in each.
#pragma once
#include <vector>

#include "engine/fields.h"
#include "engine/handler.h"

namespace app {
using namespace eng;

struct IndieGameRecordInfo : Record {
  struct LevelInfo : Record {
    int level = 0, starCount = 0;
    FIELDS(Record, level, starCount)
  };
  int unlockLevel = 1;  // the highest that may be opened
  std::vector<LevelInfo> levelStarList;
  FIELDS(Record, unlockLevel, levelStarList)

  bool SetLevelStar(int level, int star);    // false: there were as many before
  int GetLevelStar(int level) const;         // -1: never played
  bool Add(const IndieGameRecordInfo& won);  // the further level and the more stars stay; false: it brings nothing new
};

struct HotIndieManager {
  static std::string GetGameCode(int unit, int level);
  // A game never played has a fresh record. When it cannot be read, `complete` is not called.
  static void GetGameRecordInfo(int unit, int level, Handler<IndieGameRecordInfo> complete);
  static void UpdateGameRecordInfo(int unit, int level, const IndieGameRecordInfo& won);  // it is added to the record
};

}  // namespace app
