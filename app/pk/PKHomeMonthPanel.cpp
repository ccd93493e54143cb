// The home of battles where they are for members only: no free match, no points, and the child's picture.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/core/UITool.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameMgr.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PkRules.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// Play leads straight to the search page for members, or for everybody when access is open; others
// get the membership offer. Entering and coming back both pass through BecomeTop, which refreshes
// the name and starts the short time in which the back key is ignored.
class PKHomeMonthPanel : public PkLobby {
 public:
  Ref<Node> finger, btn_pho, pho, phoImg;
  Ref<Text> phoName;
  FIELDS(PkLobby, finger, btn_pho, pho, phoImg, phoName)

  void wake() override {
    PkLobby::wake();
    UIEventManager::AddOnClickHandler(btn_pho, [] { PanelMgr::Open(UIPanelType::Set); });
    UIEventManager::AddOnClickHandler(node("closeBtn"), Leave);
  }
  void OnEnter(const Args& args) override {
    PkLobby::OnEnter(args);
    BecomeTop();
  }
  void OnResume() override {
    PkLobby::OnResume();
    BecomeTop();
  }
  void update() override {
    PkLobby::update();
    // The finger needs both: this page in front and a visible focus. Its place is set anew in each
    // update while it shows.
    finger->setActive(inThisPanel && Input::focusShows);
    if (finger->active()) UITool::PointerFinger(*finger);
  }
  void OnBackHandler() override {
    // When the page comes to the front at 10.00, a back key at 10.03 is ignored and one at 10.06
    // leaves. The close button calls Leave without this wait.
    if (Time::realNow > takesKeysFrom) Leave();
  }

  void InstanceHeadImge(const Node& obj) {  // another picture in place of the child's
    constexpr float size = 0.72f;
    // The old picture goes before the clone takes over the field, which is the only hold on it
    // here.
    if (phoImg) phoImg->destroy();
    phoImg = obj.clone(pho);
    phoImg->position = {};
    phoImg->scale = {size, size, size};
  }

 private:
  // Called on resume as well, since the child may have changed the nickname on the Set page opened
  // from here.
  void BecomeTop() {
    constexpr double keyTime = 0.05;  // seconds in which a key still belongs to the page before
    constexpr size_t longestName = 6;
    takesKeysFrom = Time::realNow + keyTime;
    phoName->text = StringHelper::CutNickName(QB::Account->GetUserInfo().nickname, longestName);
  }
  void OnBtnPlayClick() override {
    const GlobalConfig& config = *GlobalConfig::Instance();
    const bool isOpenToAll = config.gameAccessEnum == GameAccessTypeEnum::DeveloperPk || config.free;
    if (isOpenToAll || userIsMember()) UIManager::Instance()->PushPanelAsync(UIPanelType::PkSearch, true);
    else PkRules::OfferMembership();
  }
  static void Leave() {
    // The way out depends on isPkHome: the home page when it is set, otherwise the map.
    if (DataMgr::isPkHome) UIManager::Instance()->PushPanelAsync(UIPanelType::HomePage, true);
    else GameMgr::PushMapPanel();
  }

  double takesKeysFrom = 0;
};
COMPONENT(PKHomeMonthPanel)

}  // namespace app
