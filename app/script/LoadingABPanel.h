// Fetches bundles into the package of the scripts while a bar moves, and closes. One that fails is passed over: whoever
// asked for it finds it absent.
#pragma once
#include "app/ui/BasePanel.h"
#include "engine/http.h"
#include "engine/ui.h"

namespace app {

class LoadingABPanel : public BasePanel {
 public:
  struct Param {
    std::vector<std::string> abUrls;
    Handler<int /*percent*/> LoadProgress;
    Handler<> LoadComplete;
  };
  Ref<Picture> sliderImg;
  Ref<Text> percentText;
  FIELDS(BasePanel, sliderImg, percentText)

  void OnEnter(const Args& args) override;

 private:
  void LoadUrls();
  void Load(const std::string& url);
  void ShowProgress(double partOfFile);
  bool Keep(const HttpReply& reply, const std::string& path);

  Param m_param;
  std::vector<std::string> urls;  // still to fetch
  int completeCnt = 0, total = 0;
};

}  // namespace app
