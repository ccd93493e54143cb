// A tour of the map in three steps. Each leaves a hole in the dark over what it tells of.
#include <algorithm>

#include "app/core/EventManager.h"
#include "app/course/Visitor.h"
#include "app/data/SettingManager.h"
#include "app/net/TrailManager.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// stepIndex runs from 0 to 2 and chooses the node that shows, the hole and the clip. The next
// buttons lead through the first two steps; dayTaskBtn closes the tour and fires DayTaskBtnClick.
class DayTaskGuidePanel : public BasePanel {
 public:
  std::vector<Ref<Node>> guideGoList;
  Ref<Node> dayTaskBtn, hole, dark;
  std::string roundHole, pagesHole, squareHole;
  FIELDS(BasePanel, guideGoList, dayTaskBtn, hole, dark, roundHole, pagesHole, squareHole)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(dayTaskBtn, {this, &DayTaskGuidePanel::OnDayTaskBtnClick});
    for (const std::string step : {"1", "2"}) {
      // `step` is copied into the handler, because the loop variable is gone by the time of a
      // click.
      UIEventManager::AddOnClickHandler(node("nextBtn" + step), [=, this] { OnNextBtnClick("next" + step); });
      UIEventManager::AddOnClickHandler(node("skipBtn" + step), [=, this] { OnCloseBtnClick("skip" + step); });
    }
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    map = UIManager::Instance()->GetPanel(UIPanelType::MapPrimary);
    // The last step measures nodes of the map, so without it the tour closes. That happens before
    // the setting is cleared, which therefore stays as it was.
    if (!map) return Close();
    SoundMgr::Instance()->StopAllClip();
    ShowStep();
    QB::Setting->SetBool(SettingKey::DayTaskGuide, false);
  }
  void OnBackHandler() override { Close(); }

 private:
  std::string Clip() const { return "PrimaryMapNewUserGuide" + std::to_string(stepIndex + 1); }
  static void Tell(const std::string& button) {
    // "next1" is reported as "QB_guide_next1_button".
    QB::Trail->ClickBtn(ID::usrId, "QB_guide_" + button + "_button", "QB_DayTaskGuide_column");
  }
  static void Close() { UIManager::Instance()->PopPanel(UIPanelType::DayTaskGuide, true); }

  void ShowStep() {
    for (size_t step = 0; step < guideGoList.size(); ++step) guideGoList[step]->setActive(step == stepIndex);
    SetGuideMaskConfig();
    SoundMgr::Instance()->PlayClip(Clip());
    // wake wires next buttons for two steps only. Where the search finds none, as is meant for the
    // last step, dayTaskBtn takes the focus.
    const Ref<Node> next = node().find("nextBtn" + std::to_string(stepIndex + 1));
    Input::focus = next ? next : dayTaskBtn;
  }

  void SetGuideMaskConfig() {
    // Fitted first, since the holes are placed by node().size.
    node().parent()->fit();
    // Positions count from the middle. In a panel of 1280 by 720 the foot is at -360, so this hole
    // is centred on {510, -200} and is 368 wide and high.
    if (stepIndex == 0) Cut(roundHole, {node().size.x / 2 - 130, Foot() + 160}, Vec{184, 184} * 2);  // today's task
    else if (stepIndex == 1) Cut(pagesHole, {0, Foot() + 81.8f}, Vec{170, 170} * 2);                 // the pages
    else CutAroundMenu();
  }
  float Foot() const { return -node().size.y / 2; }

  void CutAroundMenu() {  // with the handle that opens it
    const Node &menu = map->node("layoutMenu"), &handle = map->node("closeOrOpenMenuBtn");
    // Gives a point on a node's left (part 0) or right (part 1) edge, in this panel's coordinates.
    // With pivot 0.5 and width 200 these are -100 and 100 before the conversion.
    const auto edge = [this](const Node& of, float part) {
      return node().frame().in(of.frame().out({(part - of.pivot.x) * of.size.x, 0}));
    };
    constexpr float narrowest = 200;
    const float right = edge(handle, 1).x;
    // A narrow menu still gets a hole of 200: with right at 300 and the menu's edge at 250, left
    // becomes 100.
    const float left = std::min(edge(menu, 0).x, right - narrowest);
    Cut(squareHole, {(left + right) / 2, edge(menu, 0).y}, {right - left, menu.size.y});
    dayTaskBtn->parent()->position.x = hole->position.x;
  }

  void Cut(const std::string& shape, Vec middle, Vec size) {
    hole->get<Mask>().image = shape;
    hole->position = middle;
    hole->size = size;
    // The reverse of the hole's offset: {510, -200} gives {-510, 200}. The two cancel out, so a
    // dark that hangs under the hole stays centred on the panel.
    dark->position = middle * -1;
    dark->size = node().size;
  }

  void OnNextBtnClick(const std::string& button) {
    Tell(button);
    // Clip() is built from stepIndex, so the old clip must be stopped before the index moves on.
    SoundMgr::Instance()->StopClip(Clip());
    ++stepIndex;
    ShowStep();
  }
  void OnCloseBtnClick(const std::string& button) {
    Tell(button);
    Close();
  }
  void OnDayTaskBtnClick() {
    Close();
    QB::Event->Fire(EventId::DayTaskBtnClick);
    SoundMgr::Instance()->StopClip(Clip());
  }

  Ref<BasePanel> map;
  size_t stepIndex = 0;
};
COMPONENT(DayTaskGuidePanel)

}  // namespace app
