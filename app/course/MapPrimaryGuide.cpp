// On the map a new child is led to the day's task, and when it comes back, shown battles, tasks and the way home.
#include <utility>

#include "app/account/AccountManager.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/GuideManager.h"
#include "app/core/Announce.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/course/FreeTask.h"
#include "app/course/IGuidePanel.h"
#include "app/course/Visitor.h"
#include "app/data/ConfigManager.h"
#include "app/home/CourseSelectPanel.h"
#include "app/home/MapPrimaryPanel.h"
#include "app/net/WebMgr.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/files.h"

namespace app {

class MapPrimaryGuide : public IGuidePanel {
 public:
  Ref<Node> DayTaskGuide, tips, dayTaskBtn, MapIntroduceGuide, nextBtn;
  FIELDS(IGuidePanel, DayTaskGuide, tips, dayTaskBtn, MapIntroduceGuide, nextBtn)

  void wake() override {
    IGuidePanel::wake();
    UIEventManager::AddOnClickHandler(dayTaskBtn, {this, &MapPrimaryGuide::OnDayTaskBtnClick});
    UIEventManager::AddOnClickHandler(nextBtn, {this, &MapPrimaryGuide::OnMapIntroduceBtnClick});
    UIEventManager::AddOnClickHandler(MapIntroduceGuide, {this, &MapPrimaryGuide::OnMapIntroduceBtnClick});
  }

  void ShowGuide(const std::string& key, Handler<> completeAction, Handler<> closeAction, const Args&) override {
    Darken(completeAction, closeAction);
    if (key == GuideKey::DayTaskGuide) ShowDayTask();
    else if (key == GuideKey::MapIntroduceGuide) Introduce({battles, tasks, home});
    else if (key == GuideKey::BackFrontGuide) Introduce({home});
  }

  void ClearGuide() override {
    Preferences::remove(UnfinishedStep());
    stopAll();
    stages.clear();
    MapsFriend().alpha = 1;
    IGuidePanel::ClearGuide();
  }

  // The service counts a step that it has told as seen. One that the app's end has cut short begins anew.
  static std::string UnfinishedStep() { return ID::usrId + "MapGuideStep"; }

  void late() override {  // the menu may still be sliding in
    if (!stages.empty()) node(stages[0].spot).setWorldPosition(ButtonOf(stages[0]).worldPosition());
  }

  // The child is back from a page that came up during the step and cut its words.
  void OnMapResumed() {
    pressXiaoXingButtonTag = isPopCorseSelect = false;
    Say(stages.empty() ? VoiceId::DayTaskGuideGuide : stages[0].voice);
  }

 private:
  struct Stage {
    const char *button, *spot;  // of the map; where its copy and the friend stand
    VoiceId voice;
  };
  static constexpr Stage battles{"pkBtn", "pkSpine", VoiceId::EnterPKGuide};
  static constexpr Stage tasks{"taskBtn", "taskSpine", VoiceId::EnterTaskGuide};
  static constexpr Stage home{"homePageBtn", "homeSpine", VoiceId::BackFrontGuide};

  static Node& ButtonOf(const Stage& stage) { return MapPrimaryPanel::Instance->node(stage.button); }
  static Node& MapsFriend() { return MapPrimaryPanel::Instance->node("DayTaskBtn/mascot"); }
  static void Say(VoiceId voice) {
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayVoice(voice);
  }

  // ---- a friend shows buttons of the map, one after the other ----

  void Introduce(std::vector<Stage> all) {
    std::erase_if(all, [](const Stage& stage) { return !ButtonOf(stage).active(); });  // the parents hid it
    stages = std::move(all);
    MapIntroduceGuide->setActive(true);
    PlayStage();
  }

  void PlayStage() {
    if (stages.empty()) {
      Input::focus = MapPrimaryPanel::Instance->node("DayTaskBtn");
      return CompleteGuide();
    }
    DelayEnableBtn();
    Say(stages[0].voice);
    Node& spot = node(stages[0].spot);
    spot.setActive(true);
    Node& copy = ButtonOf(stages[0]).clone(spot.child("copy"));
    copy.position = copy.anchor = {};
    copy.touchable = false;  // a press there leads on, as anywhere
    Anim& guide = spot.child("friend").anim();
    guide.play("ruchang");
    guide.queue("idle", Loop);
  }

  void DelayEnableBtn() {
    constexpr double timeToListen = 3;
    isCanClickSpineBtn = false;
    nextBtn->setActive(false);
    Input::focus = MapIntroduceGuide;  // or the ring would go to an island in the dark
    after(timeToListen, [this] {
      isCanClickSpineBtn = true;
      nextBtn->setActive(true);
      Input::focus = nextBtn;
    });
  }

  void OnMapIntroduceBtnClick() {
    if (!isCanClickSpineBtn) return;
    SoundMgr::Instance()->StopAllClip();
    node(stages[0].spot).setActive(false);
    stages.erase(stages.begin());
    PlayStage();
  }

  // ---- the day's task ----

  void ShowDayTask() {
    constexpr double blink = 1.5, shown = 1;
    Say(VoiceId::DayTaskGuideGuide);
    DayTaskGuide->setActive(true);
    MapsFriend().alpha = 0;  // or it would look out from behind its likeness in the light whenever it moves
    closeBtn->setActive(true);
    Input::focus = dayTaskBtn;
    pressXiaoXingButtonTag = false;
    const auto showTips = [=, this] {
      tips->setActive(true);
      after(shown, [this] { tips->setActive(false); });
    };
    showTips();
    every(blink, showTips);
  }

  void OnDayTaskBtnClick() {
    if (std::exchange(pressXiaoXingButtonTag, true)) return;
    WebMgr::AddAccessLog("QB_xiaoxing_button");
    const QEMBOAgeGroup ageGroup = QB::Account->GetUserInfo().ageGroup();
    if (!userIsMember() && ageGroup == QEMBOAgeGroup::UnKnow) return ChooseAge();
    if (!QB::Config->IsMapXiaoXingEnterExp()) return XiaoXingNormalHandler(ageGroup);
    QB::Guide->HasCeYiCeReport(1, [self = Ref(this), ageGroup](bool isTested) {
      if (self && (isTested || !self->OpenPlacementTest())) self->XiaoXingNormalHandler(ageGroup);
    });
  }

  void ChooseAge() {
    const auto chosen = [self = Ref(this)](QEMBOAgeGroup group) {
      QB::Account->UpdateUserAgeGroup(ID::usrId, group, [self](bool) {
        if (!self) return;
        self->isPopCorseSelect = true;
        self->pressXiaoXingButtonTag = false;
        self->OnDayTaskBtnClick();
      });
    };
    PanelMgr::Open(UIPanelType::CourseSelect, {CourseSelectPanel::Param::Create(chosen)});
  }

  bool OpenPlacementTest() {  // a page of the downloaded scripts, which may lack it
    if (!QEMBOCS2LuaBridge::OpenLuaPanel("QBExpMain")) return false;
    if (isPopCorseSelect) UIManager::Instance()->RemovePanel(UIPanelType::CourseSelect);
    return true;
  }

  void XiaoXingNormalHandler(QEMBOAgeGroup ageGroup) {
    const bool replacesAgePanel = std::exchange(isPopCorseSelect, false);
    CompleteGuide();
    if (userIsMember()) return DayTaskPanel::OpenToday(replacesAgePanel);  // its task is no unit of the trial
    if (replacesAgePanel)
      UIManager::Instance()->PopPanel(UIPanelType::CourseSelect, true, R"({"isNotShowPopUp":true})");
    FreeTask::Ask(ageGroup, [](int unit, bool allFinished) {
      if (allFinished) DayTaskPanel::OfferCourse();
      else PanelMgr::EnterDayTaskPanel(unit, true);
    });
  }

  std::vector<Stage> stages;  // the one that shows, and those to come
  bool pressXiaoXingButtonTag = false, isCanClickSpineBtn = false, isPopCorseSelect = false;
};
COMPONENT(MapPrimaryGuide)

// The guide is laid over the map only when a step is due; most visits never load it.
static Ref<MapPrimaryGuide> guideOf(Node& map) {
  const Ref<Node> layer = map.find("MapPrimaryGuide");
  return layer ? layer->has<MapPrimaryGuide>() : Ref<MapPrimaryGuide>();
}
static void showStep(Node& map, const std::string& key) {
  if (!guideOf(map))
    if (const std::shared_ptr<Bundle> scene = ResourcesMgr::Load("UIPanel/MapPrimaryGuide")) map.add(scene->make());
  Preferences::set(MapPrimaryGuide::UnfinishedStep(), key);
  if (const Ref<MapPrimaryGuide> guide = guideOf(map))
    guide->ShowGuide(key, {}, [&map] { Input::focus = map.child("DayTaskBtn"); }, {});
}

static void askForStep(const GuideSteps::Answer& answer) {
  const std::string unfinished = Preferences::text(MapPrimaryGuide::UnfinishedStep());
  if (unfinished.empty() || !GuideManager::isWanted) QB::Guide->GetMapUIGuide(ID::usrId, answer);
  else answer(false, unfinished);
}

ANNOUNCE(guideOfTheMap) {
  MapPrimaryPanel::closeGuide = [](bool& hasClosed) {
    const Ref<MapPrimaryGuide> guide = guideOf(MapPrimaryPanel::Instance->node());
    hasClosed = guide && guide->TakesBackKey();
  };
  MapPrimaryPanel::showGuide = [](const Handler<>& noneIsDue) {
    Node& map = MapPrimaryPanel::Instance->node();
    const Ref<MapPrimaryGuide> guide = guideOf(map);
    if (guide && guide->node().active()) return guide->OnMapResumed();
    map.own<GuideSteps>().ShowNext(askForStep, [&map, noneIsDue](const std::string& step) {
      if (step.empty()) noneIsDue();
      else showStep(map, step);
    });
  };
}

}  // namespace app
