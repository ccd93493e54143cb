// How the host of the scripts is started, and two scratch components.
#include <ctime>
#include <map>

#include "app/core/DateTime.h"
#include "app/data/QEMBOStageScoreInfo.h"
#include "app/demo/Demo.h"
#include "app/script/QBLuaMgr.h"
#include "engine/tween.h"

namespace app::demo {

// Starts the script host and shows its progress on a slider, until OnComplete calls the scripts'
// App module and removes the loading node. The two host handlers are set before Init, so that
// progress reported during that call already reaches them. Beside it stand three small trials: a
// bare start of the host, two time stamps with a tween, and a map keyed by an enum.
struct Loading : Component {
  bool DebugMode = false;
  FIELDS(Component, DebugMode)
  struct AppParam : Record {
    int a = 0;
    FIELDS(Record, a)
  };

  void start() override {
    Show("初始化中...", 0);
    QBLuaMgr& host = *QBLuaMgr::Instance();
    host.OnInitProgress = {this, &Loading::OnProgress};
    host.OnInitComplete = {this, &Loading::OnComplete};
    host.Init({DebugMode, testUrl("qembo-ab/luaTest/Android")});
  }
  void OnProgress(const QBLuaResProgress& state) {
    const float part = float(state.progress) / 100;
    switch (state.status) {
      case QBLuaResStatus::Init: return Show("初始化中...", 0);
      // Copying fills the first fifth of the bar and updating the rest: at 50 percent they show
      // 0.1 and 0.6. The bar thus does not fall back between the two.
      case QBLuaResStatus::Copying: return Show("资源释放中...", part * 0.2f);
      case QBLuaResStatus::CheckUpdate: return Show("更新检测中...", 0.2f);
      case QBLuaResStatus::Updating: return Show("更新中...", part * 0.8f + 0.2f);
      case QBLuaResStatus::Decompress: return Show("解压中...", 1);
      case QBLuaResStatus::Complete: return;
    }
  }
  void OnComplete() {
    Show("更新完成", 1);
    // OnInit is called only if the module could be loaded. The empty braces stand for the Record
    // base, so 123 lands in a.
    if (QBLua::Require("App")) QBLua::Call("App", "OnInit", toJson(AppParam{{}, 123}));
    // Comes last, because Show still needs the slider under this node.
    node().destroy();
  }
  void Show(const std::string& tip, float filled) {
    setText(node("slider/tips"), tip);
    node("slider/filled").get<Picture>().filled = filled;
    Log::Info(tip);
  }
};

struct GameTest : Component {
  void start() override { QBLuaMgr::Instance()->Init({.DebugMode = true}); }
};

struct LuaTest : Component {
  void start() override {
    Log::Info(std::to_string(time(nullptr)));
    Log::Info(std::to_string(DateTime::Now().TimeStamp()));
    tween(node(), 1).yTo(720);
  }
};

namespace mirvat {
struct Test : Component {
  struct A {
    std::map<std::string, int> numDic;
    std::map<ScoreTypeEnum, int> scoreDic;
  };
  void start() override {
    A a;
    a.numDic["aaa"] = 100;
    a.scoreDic[ScoreTypeEnum::Judge] = 50;
    for (const auto& [type, score] : a.scoreDic) Log::Info(nameOf(type));
  }
};
static const auto registered = registerAs<Test>("mirvat.Test");
}  // namespace mirvat

COMPONENT(Loading)
COMPONENT(GameTest)
COMPONENT(LuaTest)

}  // namespace app::demo
