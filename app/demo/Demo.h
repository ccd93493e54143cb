// The demonstrations of the base library and the developers' test scenes. `./run --panel Demos` lists them, and
// `./run --panel QBSoundDemo` opens one. Nothing in the app leads here.
#pragma once
#include <deque>

#include "app/core/Log.h"
#include "app/core/Singletons.h"
#include "engine/input.h"
#include "engine/routine.h"
#include "engine/ui.h"

namespace app::demo {

// The test server is a folder of the local service, which tools/pack_samples.sh fills.
std::string testUrl(const std::string& path);
std::string textOf(Vec place);  // "(1.0, 2.0)"

void onClick(Node& button, Handler<> then);

// Shows one scene at a time, and below it what was logged last. The back key leads to the list, and from there out.
class DemoStage : public SingletonMono<DemoStage> {
 public:
  static bool Open(const std::string& name);  // false: there is no such scene
  OPERATIONS(Component, Back)
  Ref<Node> scene;
  std::deque<std::string> lines;  // logged since it opened

  // What a demonstration has changed of the shared services, it puts back by this.
  static void OnLeave(Handler<> putBack) { Instance()->putBacks.push_back(std::move(putBack)); }

  void wake() override;
  void update() override;
  ~DemoStage() override;

 private:
  Routine Show(std::string name);
  void Back();
  void Keep(const Log::Line& line);
  Routine showing;
  std::vector<Handler<>> putBacks;
  Handler<const Log::Line&> keeperBefore, ownKeeper;
};

// For a class whose bare name another has already: scenes call it by `name`.
template <class T> RegisterComponent registerAs(std::string_view name) {
  static const ComponentType type{name, []() -> Component* { return new T; }};
  return RegisterComponent(type);
}

}  // namespace app::demo
