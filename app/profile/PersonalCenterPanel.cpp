// The child's own pages. Each tab is a scene of its own, made when it is first chosen; rooms that bring one, such as
// the reports, need only ship its scene.
#include <map>

#include "app/core/AppConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/profile/TabbedPanel.h"
#include "app/ui/UIEventManager.h"
#include "engine/bundle.h"
#include "engine/files.h"

namespace app {

namespace {
// The scene gives both the name of the bundle file and the word by which a caller asks for the
// page; title only goes to the log.
struct Tab {
  const char *button, *scene, *title;
  std::string File() const { return PathConfig::builtin + "/UIPanel/" + scene + ".ab"; }
};
constexpr Tab tabs[] = {{"btnBasicInfo", "BasicInfoPanel", "基本资料"},
                        {"btnMyScore", "MyScorePanel", "我的成绩"},
                        {"btnMadalHall", "MadalHallPanel", "勋章馆"},
                        {"btnAchievement", "AchievementPanel", "成就"},
                        {"btnReward", "RewardPanel", "礼物"},
                        {"btnProfilePhoto", "ProfilePhotoPanel", "头像"},
                        {"btnSkin", "SkinPanel", "皮肤"}};
// The fallback of OnEnter, bound to the first row: moving rows in the table changes it.
constexpr const Tab& basicInfo = tabs[0];
}  // namespace

class PersonalCenterPanel : public TabbedPanel {
 public:
  Ref<Node> Content, btnBack;
  FIELDS(TabbedPanel, Content, btnBack)

  void wake() override;
  void OnEnter(const Args& args) override;

 private:
  void Show(const Tab& tab);
  Ref<Node> Load(const Tab& tab);
  // Keyed by address, which works because every Tab used here is an element of the constant table.
  std::map<const Tab*, Ref<Node>> made;
};

void PersonalCenterPanel::wake() {
  TabbedPanel::wake();
  UIEventManager::AddOnClickHandler(btnBack, {this, &PersonalCenterPanel::OnBackHandler});
  for (const Tab& tab : tabs) {
    // A tab whose scene is not shipped is hidden, and OnEnter relies on this to tell which can be
    // opened.
    node(tab.button).setActive(Files::exists(tab.File()));
    UIEventManager::AddOnClickHandler(node(tab.button), [this, &tab] { Show(tab); });
  }
}

void PersonalCenterPanel::OnEnter(const Args& args) {
  TabbedPanel::OnEnter(args);
  SoundMgr::Instance()->StopAllClip();
  const std::string* wanted = args.get<std::string>();
  // Stays so if the caller names no scene, an unknown one or one whose button is hidden.
  // "MyScorePanel", as VisitUserInfoWindow passes it, leads to the second tab.
  const Tab* first = &basicInfo;
  for (const Tab& tab : tabs)
    if (wanted && *wanted == tab.scene && node(tab.button).active()) first = &tab;
  Show(*first);
  UIEventManager::SetAsDefault(node(first->button));
}

void PersonalCenterPanel::Show(const Tab& tab) {
  Log::Debug(tab.title);
  // The reference writes Load's result into the map. A failed load leaves the entry empty, so the
  // next tap tries again, and no change of page takes place.
  Ref<Node>& scene = made[&tab];
  if (!scene) scene = Load(tab);
  if (scene) ChangePanel(scene, node(tab.button));
}

Ref<Node> PersonalCenterPanel::Load(const Tab& tab) {
  std::string error;
  const std::shared_ptr<Bundle> bundle = Bundle::open(tab.File(), error);
  Node* scene = bundle ? bundle->make() : nullptr;
  if (scene) return Content->add(scene);
  Log::Error(tab.File() + ": " + error, "UI");
  return {};
}

COMPONENT(PersonalCenterPanel)

}  // namespace app
