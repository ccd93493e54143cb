// Holds one mini-game at a time for a page that is no lesson: a battle, the tower, a game that stands alone. It fetches
// the game behind a loading bar, makes it, pauses it and takes it away; the page decides what the game's end means.
//
//   host->made = [this](GameBasePanel& game) {
//     game.Init(unit, level);
//     game.OnGameOverHandler = {this, &Tower::OnGameOver};
//   };
//   host->closeRequest = {this, &Tower::AskToLeave};
//   host->Load(unit, level);
//
// Its nodes are the kit's game_host{}.
#pragma once
#include <set>

#include "app/gameshell/GameBasePanel.h"
#include "engine/ui.h"

namespace app {

class GameHost : public Component {
 public:
  Ref<Node> gameView, loadingView, retryBtn;
  Ref<Picture> progressImg;
  Ref<Text> progressTxt, progressInfoTxt;
  FIELDS(Component, gameView, loadingView, retryBtn, progressImg, progressTxt, progressInfoTxt)

  Handler<GameBasePanel&> made;  // it is in the tree and starts in the next frame: the time for Init and its handlers
  Handler<> failed;              // it could not be had; unless the page loads another one, the child may try again
  Handler<> closeRequest;        // the game's own back button; unset: that button is hidden, the page has its own

  static bool Exists(int unit, int level);  // this build has the rules of that game
  void Load(int unit, int level);           // in place of the game that is there
  void Prefetch(int unit, int level);       // so that a later Load needs no network
  // Gives up what is shown or on its way; the friends wait with these words.
  void Unload(const std::string& message = {});
  void SetPause(bool isPause);  // a game that arrives meanwhile is made afterwards

  Ref<GameBasePanel> game() const { return game_; }
  bool IsLoading() const { return isLoading; }

  void wake() override;

 private:
  void ShowProgress(int percent, const std::string& text);
  void ShowMessage(const std::string& text);
  void CreateGame(Node* scene);
  void Fail();
  void WireBackButton();

  Ref<GameBasePanel> game_;
  std::set<std::string> prefetched;
  int unit = 0, level = 0;
  int loads = 0;  // what arrives for an earlier one is dropped
  bool isLoading = false, isPaused = false, arrivedInPause = false;
};

}  // namespace app
