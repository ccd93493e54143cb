// Where battles begin: play, the ranks, the rules.
#pragma once
#include "app/account/IntegralData.h"
#include "app/ui/BasePanel.h"

namespace app {

void leaveBattle(int integral);    // back to where battles are entered, at the same price of a match
void returnToLobby(int integral);  // -1: one that is still open keeps its own price

class PkLobby : public BasePanel {  // what the two kinds of home page share
 public:
  Ref<Node> btn_play, btn_top, btn_rule;
  FIELDS(BasePanel, btn_play, btn_top, btn_rule)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;

 protected:
  virtual void OnBtnPlayClick() = 0;
  void Greet();
};

class PKHomePanel : public PkLobby {
 public:
  struct Param {
    int integral = -1;  // points that a match costs; -1: it is not sold for points
    UIPanelType backPanel = UIPanelType::PKHome;
    static Param Create(int integral, UIPanelType backPanel = UIPanelType::PKHome) { return {integral, backPanel}; }
  };
  Ref<Node> closeBtn;
  FIELDS(PkLobby, closeBtn)

  static void ShowPagesBelow(bool show);  // the pages from which battles are entered need no drawing meanwhile

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override { OnCloseClick(); }

 private:
  void OnBtnPlayClick() override;
  void OnBought(PointsPurchase::Outcome outcome);
  void EnterPK();
  void OnCloseClick();
  Param param;
};

}  // namespace app
