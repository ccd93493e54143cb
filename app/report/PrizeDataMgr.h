// Gifts, medals and achievements, each given once. What is owned stands in DataMgr's Player, and only after the server
// has it.
#pragma once
#include <deque>
#include <span>

#include "app/core/Singletons.h"
#include "app/data/Info.h"
#include "app/net/records/Users.h"

namespace app {

class PrizeDataMgr : public Singleton<PrizeDataMgr> {
 public:
  using Granted = Handler<bool>;  // false: it was owned already, or the server refused
  struct TaskItem {
    int condition, giftCode;
  };

  void AddGift(int id, Granted callBack = {});
  void AddMedal(int id, Granted callBack = {});
  void AddAchievement(int id, Granted callBack = {});

  void InitGiftClgUnit(int unit, Handler<> callBack = {});  // the gifts of the finished units, from this one on
  void GetGift(bool isStart);
  void GetGiftConnect();  // the gifts for battles won and likes received

 private:
  struct Grant {
    int id;
    std::vector<int> Info::*owned;
    RequestText UF_UpdateAchievementRequest::*field;
    Granted callBack;
    std::string userId;
  };
  void Add(Grant grant);
  void SendFirst();
  void Finish(bool isGranted);
  void GetTaskItems(std::span<const TaskItem> items, int (*count)());

  // The server replaces its list by the one sent, so a grant waits for the one before it.
  std::deque<Grant> grants;
};

}  // namespace app
