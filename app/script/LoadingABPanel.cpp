#include "app/script/LoadingABPanel.h"

#include "app/core/Log.h"
#include "app/script/QBLuaConfig.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"

namespace app {

void LoadingABPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) {
    m_param = *given;
    urls = given->abUrls;
  } else if (args.size() > 0) {
    Log::Error("LoadingABPanel is opened with its Param", "UI");
  }
  completeCnt = 0;
  total = int(urls.size());
  LoadUrls();
}

void LoadingABPanel::LoadUrls() {
  if (urls.empty()) {
    UIManager::Instance()->PopPanel(UIPanelType::LoadingAB, true);
    return m_param.LoadComplete();
  }
  const std::string url = urls.front();
  urls.erase(urls.begin());
  Load(url);
}

void LoadingABPanel::Load(const std::string& url) {
  const std::string name = url.substr(url.rfind('/') + 1), path = QBLuaConfig::PackagePath() + "/res/" + name;
  Log::Info("LoadFile " + url + " " + path);
  ShowProgress(0);
  const auto done = [=, self = Ref(this)](const HttpReply& reply) {
    if (!self) return;
    if (Files::safeName(name) && self->Keep(reply, path)) Preferences::set("module_" + self->node().name(), url);
    else Log::Warn("no bundle came from " + url + ": status " + std::to_string(reply.status) + " " + reply.error);
    ++self->completeCnt;
    self->LoadUrls();
  };
  Http::send({.url = url, .timeout = 0}, done, {this, &LoadingABPanel::ShowProgress});
}

// A file that is there is never fetched again, so nothing but a bundle may get there.
bool LoadingABPanel::Keep(const HttpReply& reply, const std::string& path) {
  std::string error;
  return reply.ok() && (reply.body.empty() || (Bundle::read(reply.body, error) && Files::write(path, reply.body)));
}

void LoadingABPanel::ShowProgress(double partOfFile) {
  const int overall = completeCnt * 100 / total + int(partOfFile * 100) / total;
  m_param.LoadProgress(overall);
  sliderImg->filled = float(overall) / 100;
  percentText->text = std::to_string(overall) + "%";
}

COMPONENT(LoadingABPanel)

}  // namespace app
