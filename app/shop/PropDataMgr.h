// The three tools of a battle in the player's record, and what adds or uses them. What the server refuses changes
// nothing and calls nobody back.
#pragma once
#include "app/core/Singletons.h"

namespace app {

class PropDataMgr : public SingletonMono<PropDataMgr> {
 public:
  using Updated = Signal<int /*count*/, std::string /*code*/>;
  Updated UpdateToolStrengthEvent{this}, UpdateToolTipsEvent{this}, UpdateToolProtectEvent{this};

  int ToolTips() const;
  void ToolTips(int count);

  // ---- for others: nothing in the app calls these ----
  int ToolStrength() const;
  int ToolProtect() const;
  void ToolStrength(int count);
  void ToolProtect(int count);
  void AddToolStrenghthen(int addNum, const std::string& code);
  void AddToolTips(int useNum, const std::string& code);
  void AddToolProtect(int addNum, const std::string& code);
  void UseToolStrenghthen(int brainChange, int addNum, Handler<> callBack);
  void UseToolTips(int useNum, Handler<> callBack);  // only in a battle, and when one is left
  void UseToolProtect(int brainChange, int useNum, Handler<> callBack);
};

}  // namespace app
