/*
 * Runs the demonstration scenes inside the app. Open refuses a name without a demo template, makes
 * the stage on first use and starts Show, which undoes what the last scene changed, destroys it
 * and builds the next one a frame later. While it lives, the stage sits in Log::keeper, passes
 * each line on to the keeper before it and stores the untagged ones. DemoPage rewrites its console
 * from the end of that store in late(). The announcement at the bottom hands Open to
 * DeveloperScenes.
 */
#include "app/demo/Demo.h"

#include <algorithm>
#include <utility>

#include "app/baselib/QBAssets.h"
#include "app/core/Announce.h"
#include "app/core/GameRoot.h"
#include "app/core/StringHelper.h"
#include "app/net/PathUtility.h"
#include "app/ui/DeveloperScenes.h"
#include "app/ui/InputMgr.h"

namespace app::demo {

static constexpr size_t mostLines = 2000, linesShown = 2, longestLine = 72;
static const std::string list = "Demos";

std::string testUrl(const std::string& path) {
  return StringExtention::CombineUrl(PathUtility::assetbundleServer, "demo/" + path);
}
std::string textOf(Vec place) {
  char text[64];
  snprintf(text, sizeof text, "(%.1f, %.1f)", place.x, place.y);
  return text;
}
void onClick(Node& button, Handler<> then) { button.get<Button>().click.add(std::move(then)); }

// ---- the stage ----

static std::shared_ptr<Bundle> sceneOf(const std::string& name) {
  const std::shared_ptr<Bundle> bundle = QBResources::LoadTemplate("UIPanel/" + name);
  return bundle && bundle->scene()["run"]["DemoPage"] ? bundle : nullptr;
}

bool DemoStage::Open(const std::string& name) {
  if (!sceneOf(name)) return false;
  if (!Instance()) World::current().child("PopLayer").add("DemoStage").add<DemoStage>();
  // A Show still waiting for its frame is stopped first; otherwise two quick calls would each add
  // a scene.
  Instance()->showing.stop();
  Instance()->showing = Instance()->Show(name);
  return true;
}

Routine DemoStage::Show(std::string name) {
  // The list is emptied before the handlers run, so each runs once.
  for (const Handler<>& putBack : std::exchange(putBacks, {})) putBack();
  if (scene) scene->destroy();
  co_await nextFrame();  // the one before is gone
  lines.clear();
  scene = node().add(sceneOf(name)->make());
}

void DemoStage::Back() {
  if (scene && scene->name() == list) GameApplication::Quit();
  else Open(list);
}

void DemoStage::wake() {
  SingletonMono::wake();
  node().fill = true;
  ownKeeper = {this, &DemoStage::Keep};
  keeperBefore = std::exchange(Log::keeper, ownKeeper);
}
DemoStage::~DemoStage() {
  // If another keeper has been installed since, it stays in place.
  if (Log::keeper == ownKeeper) Log::keeper = keeperBefore;
}

void DemoStage::Keep(const Log::Line& line) {
  keeperBefore(line);
  if (!line.tag.empty()) return;  // the app's own talk
  lines.push_back(line.text);
  if (lines.size() > mostLines) lines.pop_front();
}

void DemoStage::update() {
  if (InputMgr::GetKeyDown(KeyCodeInput::Esc)) Back();
}

// ---- the page around each of them ----

struct DemoPage : Component {
  Ref<Text> console;
  FIELDS(Component, console)
  void late() override {
    if (!DemoStage::Instance()) return;
    const std::deque<std::string>& lines = DemoStage::Instance()->lines;
    console->text.clear();
    // Taking the smaller number keeps the unsigned subtraction from wrapping: 1 line starts at 0,
    // and 5 lines start at 3.
    for (size_t i = lines.size() - std::min(lines.size(), linesShown); i < lines.size(); ++i) {
      std::string line = lines[i];
      std::erase(line, '\n');
      console->text += (console->text.empty() ? "" : "\n") + StringHelper::CutNickName(line, longestLine);
    }
  }
};

struct Demos : Component {  // each button is named after its scene
  void wake() override {
    for (Node* entry : node("entries").children()) onClick(*entry, [name = entry->name()] { DemoStage::Open(name); });
  }
};

// For pages on which the space key has a job of its own.
struct EnterButton : Button {
  bool arrow(Key key) override { return key == Key::Space; }
};

ANNOUNCE(demonstrations) { DeveloperScenes::open = DemoStage::Open; }

COMPONENT(DemoPage)
COMPONENT(Demos)
COMPONENT(EnterButton)

}  // namespace app::demo
