// The rival of a battle is made up: it answers on a clock of its own, about as well as the child's brain value
// suggests.
#pragma once
#include "app/core/Singletons.h"

namespace app {

struct PKRivalConfig {
  int brain = 1000000;     // the row is for brain values below this
  int min = 20, max = 30;  // seconds for an answer; the upper bound is never drawn
  int IQ = 90;             // how many of a hundred answers are right
  FIELDS(Record, brain, min, max, IQ)
};

class PkConfig : public Singleton<PkConfig> {
 public:
  bool loaded = false;
  std::vector<PKRivalConfig> listIQ;  // by rising brain value

  void Init();  // fetches the rows
  PKRivalConfig GetRivalInfo(int brain) const;
};

class PkRival : public Singleton<PkRival> {
 public:
  std::string nick;
  int sex = 0;  // 1: a boy
  std::string headImgId;
  double answerTimer = 0, answerTime = 0;  // seconds spent on this answer, and needed for it
  bool isCorrect = false;                  // how it will turn out
  int count = 1;                           // the step on the ladder
  int rivalTimeMin = 30, rivalTimeMax = 60, rivalIQ = 60;

  PkRival() { Init(); }
  void Init();                 // for a new match; it keeps its name and face
  void Play();                 // draws the next answer
  bool Think(double seconds);  // true: an answer was given, and `count` has risen if it was right

  void RandomHead();
  void RandomNick(Handler<> callBack);
  void GetHeadUrl(Handler<const std::string&> found) const;  // nothing comes when the server does not know it

  // ---- for others: nothing in the app calls these ----
  const std::string& GetRivalName() const { return nick; }
  const std::string& GetHeadPrefabPath() const { return headImgId; }
};

}  // namespace app
