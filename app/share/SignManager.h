// The week's punch card: on each day that the child has learned, sharing its card earns points once.
#pragma once
#include "app/core/DateTime.h"
#include "app/core/GameEntry.h"
#include "app/core/NamedEnum.h"

namespace app {

NAMED_ENUM(SignState, None, Expired, Gained)

struct QEMBOSignInfo {
  DateTime date;
  int coin = 0;  // points of that weekday
  SignState state = SignState::None;
  int gainCoin = 0;  // twice as many today, after a run of days
  std::string ToString() const;
};

struct SignRecord {       // as the server has it
  std::vector<int> days;  // of this week, Monday is 1
  int continueCount = 0;  // days in a row before this week
  bool Holds(int weekDay) const;
  static SignRecord Read(const std::string& signRecord, int continueCount = 0);  // "1,3"
};

struct DayStu {
  bool todaySigned = false;
  int continueSignCount = 0, jifen = 0;
};

int daysSinceMonday(DateTime day);
std::vector<QEMBOSignInfo> weekOf(const SignRecord& record, DateTime now);
// The points of each day as the pop-ups count them: there a run goes on from the week before.
std::vector<DayStu> DoCountSign(const SignRecord& record, int currentDay, int jifen = 5, int condation = 4);

class SignManager : public VexoManager {
 public:
  struct Strategies {  // settings of the build: the rules of the points service
    std::string for20 = "Dk20pQ7x", for10 = "Dk10mW4r", forOthers = "Dk05tB9e";
  } strategies;

  void GetSignRecord(const std::string& userId, Handler<const SignRecord* /*null: refused*/> complete);
  void GetSignList(const std::string& userId, Handler<const std::vector<QEMBOSignInfo>&> complete);  // empty: refused
  void Sign(const std::string& userId, int coin, Handler<bool /*checked in and paid*/> complete);
  const std::string& integeToCode(int tempJifen) const;
};

}  // namespace app
