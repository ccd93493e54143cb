// A floor is passed: its stars and its coins. It leads back to the tower, also by itself.
#include "app/core/SoundMgr.h"
#include "app/tower/TowerPages.h"

namespace app {
using namespace parts;

// Shows the stars and coins of a passed floor and then leaves, by the button, by back or on its
// own. These ways meet in OnBackHandler, which removes the game's page below before popping this
// one, so that the page under both appears. Linger focuses the button after 0.8 seconds and leaves
// about nine seconds later, waiting while another page covers this one.
class QBWinDayUpGamePanel : public BasePanel {
 public:
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Input::pageTurned(true);
    const DayUpWinParam* given = args.get<DayUpWinParam>();
    // Without a parameter the page still works and shows a score of 0 with 0 coins.
    const DayUpWinParam won = given ? *given : DayUpWinParam();
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayClip("EffectFinishLevel");
    setText(node("coinText"), "获得" + std::to_string(won.Coins()) + "金币");
    showStars(node("Stars"), DayDayUpScoreInfo::GetStars(won.score));
    onClick(node("confirmBtn"), {this, &QBWinDayUpGamePanel::OnBackHandler});
    Linger();
  }

  void OnBackHandler() override {
    UIManager& ui = *UIManager::Instance();
    if (ui.GetPanel(UIPanelType::QBLoadingDayUpGame)) ui.RemovePanel(UIPanelType::QBLoadingDayUpGame);
    ui.PopPanel(true);
  }

 private:
  Routine Linger() {
    co_await seconds(0.8);
    UIEventManager::SetAsDefault(node("confirmBtn"));
    co_await seconds(9);
    while (!inThisPanel) co_await nextFrame();
    OnBackHandler();
  }
};

COMPONENT(QBWinDayUpGamePanel)

}  // namespace app
