// The lesson's host: loads a mini-game, shows it, pauses it while another panel lies over it, and lets the child leave.
#pragma once
#include "app/gameshell/GameBasePanel.h"
#include "app/ui/BasePanel.h"

namespace app {

class LoadingGamePanel : public BasePanel {
 public:
  struct Param {
    int unit = 1, level = 1;
    bool isFreeLession = false, onlyScore = false;
    static Param Create(int unit, int level, bool isFreeLession) { return {unit, level, isFreeLession}; }
  };
  Ref<GameBasePanel> GetGameBasePanel() const { return gameBase; }
  static Ref<GameBasePanel> OpenGame();  // none while no lesson is open

  Ref<Node> closeBtn, passGameBtn, retryBtn, gameView, bg, progressImg, progressInfoTxt, progressTxt;
  FIELDS(BasePanel, closeBtn, passGameBtn, retryBtn, gameView, bg, progressImg, progressInfoTxt, progressTxt)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnPause() override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override;
  void destroyed() override;

 private:
  void Load();
  void ShowProgress(int percent, const std::string& text);
  void CreateGame(Node* made);
  void CloseRequest();
  void Quit();
  void Leave();
  void ShowOtherPanels(bool show);

  Param param;
  Ref<GameBasePanel> gameBase;
  bool arrivedInPause = false;
};

}  // namespace app
