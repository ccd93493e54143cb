// Which parts of the jumper may run: a layer is ready when all on it and on the lower ones are.
#pragma once
#include <algorithm>
#include <climits>
#include <functional>
#include <list>

#include "engine/node.h"

namespace app {
using namespace eng;

enum class StateLayerT604L4 { Game, GameView, Map, Player };

struct StateFuncInfo {
  int layer = 0;
  std::function<bool()> getState;
  int CompareTo(const StateFuncInfo& other) const { return layer - other.layer; }
};

class StateLayerMgrT604L4 : public Component {
 public:
  static inline Ref<StateLayerMgrT604L4> instance;
  void wake() override { instance = this; }

  const StateFuncInfo& AddState(std::function<bool()> getState, StateLayerT604L4 layer) {
    const StateFuncInfo& added = stateList.emplace_back(StateFuncInfo{int(layer), std::move(getState)});
    stateList.sort([](const StateFuncInfo& a, const StateFuncInfo& b) { return a.CompareTo(b) < 0; });
    return added;
  }
  bool GetLayerReady(StateLayerT604L4 layer) const { return int(layer) < GetReadLayer(); }
  int GetReadLayer() const {  // the lowest that still waits
    const auto waiting = std::ranges::find_if(stateList, [](const StateFuncInfo& each) { return !each.getState(); });
    return waiting == stateList.end() ? INT_MAX : waiting->layer;
  }

  // ---- for others: nothing in the app calls these ----
  void RemoveState(const StateFuncInfo& info) {
    stateList.remove_if([&](const StateFuncInfo& each) { return &each == &info; });
  }

 private:
  std::list<StateFuncInfo> stateList;
};

}  // namespace app
