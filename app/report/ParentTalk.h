// Short words for parents, to be shown as one running line.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include "app/core/BaseJson.h"

namespace app {

struct ParentTalk : Record {
  std::string talk;
  FIELDS(Record, talk)
};

struct ParentTalkJsonMgr : BaseJson<ParentTalkJsonMgr, ParentTalk> {
  ParentTalkJsonMgr() : BaseJson("ParentTalk") {}
  int Count() const { return int(jsonList.size()); }
  std::string GetTalking() const {
    std::string all;
    for (const ParentTalk& row : jsonList) all += "     " + row.talk;
    return all;
  }
};

}  // namespace app
