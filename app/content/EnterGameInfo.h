// How often this device has entered the front page's games and units, by day within a window that moves on.
#pragma once
#include "engine/fields.h"

namespace app {
using namespace eng;

struct QEMBOEnterGameCount : Record {
  std::string code, startDay;  // the day of the newest count
  int maxDay = 0;
  std::vector<int> countList;  // newest day first
  FIELDS(Record, code, startDay, maxDay, countList)

  void AddCount(int entries);
  int GetCount(int inDays = 0);  // as it will be then, when nothing is added
};

struct QEMBOEnterGameInfo : Record {  // a new user takes the counts over
  std::string userId;
  int maxDay = 0;  // of codes that are counted for the first time
  std::vector<QEMBOEnterGameCount> enterCountList;
  FIELDS(Record, userId, maxDay, enterCountList)

  static QEMBOEnterGameInfo Load();
  void Save() const;
  QEMBOEnterGameCount* Of(const std::string& code);
  void AddCount(const std::string& code, int entries);
  int GetCount(const std::string& code);
};

}  // namespace app
