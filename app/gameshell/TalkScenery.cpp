#include "app/gameshell/TalkScenery.h"

#include <set>

#include "app/core/StringHelper.h"
#include "app/res/ResourcesMgr.h"

namespace app {

static void place(Node& parent, const std::string& name, Bundle* bundle, bool fills) {
  Node* look = bundle ? bundle->make() : nullptr;
  if (!look) return;
  Node& stand = parent.add(name);
  stand.setActive(false);
  stand.fill = look->fill = fills;
  stand.add(look).position = {};
}

static Routine fetch(Component& owner, Ref<Node> parent, std::vector<std::string> names, bool arePlaces) {
  std::set<std::string> wanted(names.begin(), names.end());
  wanted.erase("");
  for (const Node* known : parent->children()) wanted.erase(known->name());
  const auto left = std::make_shared<size_t>(wanted.size());
  for (const std::string& name : wanted) {
    const auto arrived = [=](std::shared_ptr<Bundle> bundle) {
      if (!parent->find(name)) place(*parent, name, bundle.get(), arePlaces);
      --*left;
    };
    ResourcesMgr::Instance()->LoadAssetbundleServer(arePlaces ? StringHelper::Lower(name) : name, owner, arrived);
  }
  while (*left > 0) co_await nextFrame();
}

Routine TalkScenery::FetchCharacters(Component& owner, Ref<Node> parent, std::vector<std::string> names) {
  return fetch(owner, parent, std::move(names), false);
}
Routine TalkScenery::FetchPlaces(Component& owner, Ref<Node> parent, std::vector<std::string> names) {
  return fetch(owner, parent, std::move(names), true);
}

}  // namespace app
