// The library's stack of panels: five pages that open, cover and close each other, and two that send requests.
#include <cmath>

#include "app/baselib/QBHttpMgr.h"
#include "app/baselib/QBUIMgr.h"
#include "app/core/AppConfig.h"
#include "app/demo/Demo.h"
#include "engine/random.h"

namespace app::demo {

// Shows a stack of panels whose pages open each other by name and close themselves through the one
// QBUIMgr. A scene first calls setUp for search path, root and the handling of hidden pages, then
// registers its page types, and then opens the first. Page logs the stages of a page's life and,
// in OnInit, calls Bind, where the derived page ties its buttons to actions. Pages F and G also
// send requests, with and without a context, and F cancels its last one on exit.
static QBUIMgr& ui() { return *QBUIMgr::Instance(); }

class Page : public QBPanel {  // tells of its life
 public:
  void OnInit() override {
    Log::Info(name() + " OnInit");
    Bind();
  }
  void OnEnter(const QBPanelParamPtr&) override { Log::Info(name() + " OnEnter"); }
  void OnExit() override { Log::Info(name() + " OnExit"); }
  void OnRelease() override { Log::Info(name() + " OnRelease"); }

 protected:
  virtual void Bind() = 0;
  void On(const std::string& button, Handler<> then) { onClick(gameObject->child(button), std::move(then)); }
  void Opens(const Dictionary<std::string>& pageOfButton) {
    // The name is copied into the handler, because the dictionary is usually a temporary that is
    // gone by the time of the click.
    for (const auto& link : pageOfButton) On(link.first, [page = link.second] { ui().OpenPanel(page); });
  }
  void Closes(const std::string& button) {
    On(button, [this] { ui().ClosePanel(*this); });
  }

  // A request with the page's context is dropped when the page's object is gone; one without still finds its way here.
  int Request(const std::string& label, std::shared_ptr<QBContext> boundTo = {}) {
    const Ref<Node> text = gameObject->child(label);
    setText(*text, "requesting ...");
    // Label and page name are captured without the page itself, as the reply may come after the
    // page is gone. The reply is logged in that case too, but the text is set only if the label
    // still exists.
    const auto show = [text, from = name()](const QBHttpResponse& reply) {
      // Anything but code 200 shows the error message in place of the data.
      const std::string& shown = reply.code == 200 ? reply.data : reply.errMsg;
      Log::Info(from + " reply " + shown);
      if (text) setText(*text, shown);
    };
    return QBHttpMgr::Instance()->SendRequest({.url = testUrl("api/v1/sys/token"), .context = boundTo}, show);
  }
};

// ---- pages that open each other ----

static std::string textOf(Color color) {
  // Rounds to the nearest whole, halves upwards: 0.5 * 255 = 127.5 gives 128, where a plain cast
  // would give 127.
  const auto byte = [](float part) { return std::to_string(std::lround(part * 255)); };
  return "RGBA(" + byte(color.r) + ", " + byte(color.g) + ", " + byte(color.b) + ", " + byte(color.a) + ")";
}

class PageAPanel : public Page {
 public:
  struct Param : QBPanelParam {
    Color color;
  };
  void OnEnter(const QBPanelParamPtr& param) override {
    // Logged before the parameter is looked at, so the colour named here is still the one from
    // before.
    Log::Info(name() + " OnEnter " + (param ? "Param" : "") + " " + textOf(m_color));
    // Gives null both for no parameter and for one of another type; the page then shows the colour
    // it had last.
    m_param = std::dynamic_pointer_cast<const Param>(param);
    Show(m_param ? m_param->color : m_color);
  }

 private:
  void Bind() override {
    Opens({{"popC", "PageC"}, {"openD", "PageD"}});
    On("openB", [] {
      for (int times = 0; times < 3; ++times) ui().OpenPanel("PageB");  // it is made once all the same
    });
    On("rand", [this] { Show({Part(), Part(), Part()}); });
  }
  // Whole steps of 1/255, so textOf gives back the number that was drawn: 51 becomes 0.2 and is
  // shown as 51.
  static float Part() { return float(Random::between(0, 255)) / 255; }
  void Show(Color color) {
    // The colour goes to the picture and is remembered, so entering again without a parameter
    // brings it back.
    m_color = gameObject->child("image").get<Picture>().tint = color;
    setText(gameObject->child("text"), textOf(color));
  }
  std::shared_ptr<const Param> m_param;
  Color m_color{0, 0, 0};
};

class PageBPanel : public Page {
  void Bind() override {
    Opens({{"openA", "PageA"}, {"popC", "PageC"}, {"openD", "PageD"}});
    Closes("close");
  }
};
class PageCPanel : public Page {
  void Bind() override {
    // Set while binding, in OnInit, and so before OnEnter. The buttons of such a page lie under
    // content, hence the longer paths.
    isPop = true;
    Opens({{"content/openA", "PageA"},
           {"content/openB", "PageB"},
           {"content/openD", "PageD"},
           {"content/openE", "PageE"}});
    Closes("content/close");
  }
};
class PageDPanel : public Page {
  void Bind() override {
    Opens({{"openA", "PageA"}, {"openB", "PageB"}, {"popC", "PageC"}});
    Closes("close");
  }
};
class PageEPanel : public Page {
  void Bind() override {
    isPop = true;
    Opens({{"content/openA", "PageA"},
           {"content/openB", "PageB"},
           {"content/openC", "PageC"},
           {"content/openD", "PageD"}});
    Closes("content/close");
  }
};

// ---- pages that send requests ----

class PageFPanel : public Page {
  void Bind() override {
    Opens({{"openG", "PageG"}});
    // Keeps the number of the latest request for OnExit; a further click replaces it.
    On("send", [this] { requestId = Request("text"); });
  }
  void OnExit() override {
    Page::OnExit();
    // Also called when nothing was sent, with -1, which matches no request.
    QBHttpMgr::Instance()->CancelRequest(requestId);
  }
  int requestId = -1;  // none: the queue counts from 0
};
class PageGPanel : public Page {
  void Bind() override {
    // Bound to the page through its context, while send2 goes without one; pressing both and
    // closing the page shows the difference.
    On("send", [this] { Request("text", context); });
    On("send2", [this] { Request("text2"); });
    Closes("close");
  }
};

// ---- the two scenes ----

static std::string shippedPages() { return "ab://" + PathConfig::builtin + "/demo"; }

static void setUp(const std::string& searchPath, Ref<Node> root, bool destroysHidden) {
  ui().AddSearchPath(searchPath);
  ui().SetUIRoot(root);
  ui().DestroyWhenHiden = destroysHidden;
  // The manager is looked up again on leaving, and destroying its node ends it together with the
  // scene.
  DemoStage::OnLeave([] { ui().node().destroy(); });
}

struct QBUIDemo : Component {
  Ref<Node> uiRoot;
  FIELDS(Component, uiRoot)
  void start() override {
    setUp(shippedPages(), uiRoot, false);
    // All five are registered before the first opens, because its buttons, and those of the pages
    // behind it, name the others.
    ui().RegistePanel<PageAPanel>("PageA");
    ui().RegistePanel<PageBPanel>("PageB");
    ui().RegistePanel<PageCPanel>("PageC");
    ui().RegistePanel<PageDPanel>("PageD");
    ui().RegistePanel<PageEPanel>("PageE");
    ui().OpenPanel("PageA");
  }
};

// Its own search path yields nothing, which shows how an opening fails. A button adds one that has the pages.
struct QBUINetDemo : Component {
  Ref<Node> uiRoot, addPathBtn;
  FIELDS(Component, uiRoot, addPathBtn)
  void start() override {
    setUp("data://Assets/DOZevivuziz/Demo/QBUINet/Prefabs", uiRoot, true);
    ui().RegistePanel<PageFPanel>("PageF");
    ui().RegistePanel<PageGPanel>("PageG");
    ui().OpenPanel("PageF");
    onClick(*addPathBtn, [this] {
      // Hidden first, so that a second click cannot add the same path again.
      addPathBtn->setActive(false);
      ui().AddSearchPath(shippedPages());
      // PageF stays registered from before, so with the new path in place it is enough to repeat
      // the opening.
      ui().OpenPanel("PageF");
    });
  }
};

COMPONENT(QBUIDemo)
COMPONENT(QBUINetDemo)

}  // namespace app::demo
