// The ladder: the child and its rival climb a step for each right answer, beside the window in which the games play.
#pragma once
#include <optional>

#include "app/account/Avatar.h"
#include "app/gameshell/GameHost.h"
#include "app/pk/SeasonRankItemData.h"
#include "app/ui/BasePanel.h"
#include "engine/tween.h"

namespace app {

class PKScenePanel : public BasePanel {
 public:
  struct Param {
    std::string rivalHeadFrameUrl;                // of a rival that is made up
    int integral = -1;                            // points that a match costs; -1: it is not sold for points
    std::optional<SeasonRankItemData> rivalInfo;  // a child of the ranks that was challenged
    static Param Create(const std::string& rivalUrl, int integral) { return {rivalUrl, integral}; }
    static Param Create(const SeasonRankItemData& rivalInfo) { return {.rivalInfo = rivalInfo}; }
  };
  enum class PkPlayerType { User, Rival };

  Ref<GameHost> host;
  Ref<Node> closeBtn, selfInfo, rivalInfo, guangsu, tiShi, shuangBei, free;
  Ref<Text> myPhoName, rivalPhoName;
  std::vector<Ref<Node>> levelPos;  // the steps below the top
  FIELDS(BasePanel, host, closeBtn, selfInfo, rivalInfo, guangsu, tiShi, shuangBei, free, myPhoName, rivalPhoName,
         levelPos)
  Param mParam;

  void Init(Handler<> complete);
  void StartGame();
  void RestartGame() { OnEnter({}); }
  void MoveLevel(PkPlayerType who, int level);
  void PlayerClimb(int lv) { MoveLevel(PkPlayerType::User, lv); }
  static Vec GetOffset(int level, PkPlayerType who);
  void ShowCloceButton(bool show) { closeBtn->setActive(show); }
  void PushPkHome();

  void wake() override;
  void update() override;
  void destroyed() override;
  void OnEnter(const Args& args) override;
  void OnPause() override;
  void OnResume() override;
  void OnResumeWithParams(const Arg&) override { OnResume(); }
  void OnExit() override;
  void OnBackHandler() override;

 private:
  void OfferTips(int tipCount);
  void Begin();
  void ShowSelfInfo();
  void ShowRivalInfo();
  void ShowRivalFace();
  void ProInit();
  void ShowWinner(PkPlayerType who);
  void PkRivalUpdate();
  void WatchLoading();
  void OnCloseBtnClick();

  std::string rivalHead, rivalFrame;
  bool isPopQuit = false;        // the question whether to leave is open, or has only just closed
  bool isNeedToUseProp = false;  // the start waits for the offer of a hint
  Tween tweener;
};

}  // namespace app
