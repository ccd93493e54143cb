// Things that a game shows in great numbers and for a short time, such as bubbles: handed out, taken back, and used
// again.
#pragma once
#include <map>

#include "engine/node.h"

namespace app {
using namespace eng;

class RecycleGo : public Component {  // one of them; games derive from it to set it up anew
 public:
  std::string goName;  // what it is a copy of
  FIELDS(Component, goName)
  virtual void OnCreate() {}   // it was made
  virtual void OnGet() {}      // it is handed out
  virtual void OnRecycle() {}  // it is taken back
};

class RecycleGoPool : public Component {
 public:
  std::vector<Ref<RecycleGo>> prefabList;  // what copies are made of: the children of that node
  FIELDS(Component, prefabList)

  // The third of its kind bears the name "Bubble_3". Absent, and logged, when there is none to copy.
  Ref<Node> GetGo(const std::string& goName, Ref<Node> parent);
  void Recycle(Ref<Node> go);                                    // it hides until it is handed out again
  void RecycleGos(const std::string& goName);                    // all of that name
  std::vector<Ref<Node>> GetShowGos(const std::string& goName);  // those handed out

 private:
  struct Copies {
    std::vector<Ref<Node>> shown, idle;
    int made = 0;
  };
  std::map<std::string, Copies> copies;
};

}  // namespace app
