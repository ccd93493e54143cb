/*
 * Hands out copies of prefabs by name and takes them back for later use. Each name has a list of
 * shown copies and one of idle ones, and GetGo and Recycle move a node from one to the other. The
 * hooks of RecycleGo are called on the way, so a game can set its copy up anew.
 */
#include "app/gameshell/RecycleGoPool.h"

#include <algorithm>

#include "app/core/Log.h"

namespace app {

Ref<Node> RecycleGoPool::GetGo(const std::string& goName, Ref<Node> parent) {
  const auto prefab =
      std::find_if(prefabList.begin(), prefabList.end(), [&](auto& go) { return go->goName == goName; });
  if (prefab == prefabList.end()) {
    Log::Error("未找到名称" + goName + "的预设");
    return Ref<Node>();
  }
  Copies& known = copies[goName];
  Ref<Node> go;
  while (!go && !known.idle.empty()) {  // one may be gone with its parent
    go = known.idle.back();
    known.idle.pop_back();
  }
  if (go) {
    go->moveTo(parent, false);
  } else {
    // The count rises before it is used, so the first copy ends in "_1"; a copy that is used again
    // keeps its name.
    go = (*prefab)->node().clone(parent, goName + "_" + std::to_string(++known.made));
    go->has<RecycleGo>()->OnCreate();
  }
  go->setActive(true);
  known.shown.push_back(go);
  go->has<RecycleGo>()->OnGet();
  return go;
}

void RecycleGoPool::Recycle(Ref<Node> go) {
  if (!go) return;
  const Ref<RecycleGo> recycled = go->has<RecycleGo>();
  if (!recycled) return Log::Error("回收的物体" + go->name() + "不是可回收物体");
  Copies& known = copies[recycled->goName];
  // Erasing is also the check: a second Recycle of the same node finds nothing and stops, so it
  // cannot become idle twice.
  if (!std::erase(known.shown, go)) return Log::Error("回收的物体" + go->name() + "不在显示里列表中");
  recycled->OnRecycle();
  go->setActive(false);
  // Under the pool's own node an idle copy does not go when its former parent does.
  go->moveTo(node(), false);
  known.idle.push_back(go);
}
void RecycleGoPool::RecycleGos(const std::string& goName) {
  const std::vector<Ref<Node>> shown = GetShowGos(goName);
  // This walks over a copy of the list, as Recycle erases from the real one. Going backwards,
  // shown 1, 2, 3 become idle 3, 2, 1, and 1 is handed out first again.
  std::for_each(shown.rbegin(), shown.rend(), [this](const Ref<Node>& go) { Recycle(go); });
}
std::vector<Ref<Node>> RecycleGoPool::GetShowGos(const std::string& goName) {
  std::vector<Ref<Node>>& shown = copies[goName].shown;
  std::erase_if(shown, [](const Ref<Node>& go) { return !go; });
  return shown;
}

COMPONENT(RecycleGo)
COMPONENT(RecycleGoPool)

}  // namespace app
