// Who holds the input, by layers: a layer is held while anything on it or on a lower one says so.
#pragma once
#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <vector>

namespace app {

enum BlockLayerT604L5 { BlockLayerGameView = 1 };

class ProcessBlock {
 public:
  using Predicate = std::shared_ptr<std::function<bool()>>;  // shared, so that it can be named again

  static ProcessBlock& Instance() {
    static ProcessBlock instance;
    return instance;
  }
  void AddBlock(int layer, Predicate blockFunc) { blockLayerDic[layer].push_back(std::move(blockFunc)); }
  void RemoveBlock(int layer, const Predicate& blockFunc) {
    std::vector<Predicate>& list = blockLayerDic[layer];
    if (const auto found = std::ranges::find(list, blockFunc); found != list.end()) list.erase(found);
  }
  bool IsBlock(int layer) const {
    for (const auto& [own, list] : blockLayerDic)
      if (own <= layer && std::ranges::any_of(list, [](const Predicate& holds) { return (*holds)(); })) return true;
    return false;
  }

 private:
  std::map<int, std::vector<Predicate>> blockLayerDic;
};

}  // namespace app
