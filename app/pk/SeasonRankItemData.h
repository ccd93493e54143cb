// A row of a rank list; and that child as the rival of a battle.
#pragma once
#include "app/account/AccountManager.h"

namespace app {

struct SeasonRankItemData {
  std::string userId;
  int order = 0;     // its place, from 1
  std::string head;  // an address, as photoFrame
  QEMBOSex sex = QEMBOSex::UnKnown;
  std::string name, zone;
  int brain = 0, like = 0;
  bool liked = false;  // by the signed-in child, today
  std::string photoFrame;
  FIELDS(Record, userId, order, head, sex, name, zone, brain, like, liked, photoFrame)
  std::string ToString() const { return toJson(*this); }
};

}  // namespace app
