// The settings' tab of limits. The controls only mirror what is stored; a parent's change is saved at once.
#include <span>

#include "app/account/AuthManager.h"
#include "app/account/EyeShieldManager.h"
#include "app/core/GlobalConfig.h"
#include "app/data/SettingManager.h"
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/controls.h"

namespace app {

namespace {
// A toggle's place on the tab and what it stands for: a length of time or a number of units.
struct Option {
  const char* path;
  int value;
};
using Options = std::span<const Option>;  // the first is the usual one

constexpr int minute = EyeShieldManager::timeUnit;
// The usual choice stands first and serves when nothing is stored. Its 10000 minutes are nearly
// seven days, which in practice is no limit.
constexpr Option useTimes[] = {{"UseTimeGroup/Maxmins", 10000 * minute},
                               {"UseTimeGroup/20Mins", 20 * minute},
                               {"UseTimeGroup/30Mins", 30 * minute},
                               {"UseTimeGroup/60Mins", 60 * minute}};
constexpr Option restTimes[] = {{"RestTimeGroup/10Mins", 10 * minute},
                                {"RestTimeGroup/20Mins", 20 * minute},
                                {"RestTimeGroup/30Mins", 30 * minute},
                                {"RestTimeGroup/60Mins", 60 * minute}};
// Unit4 is the unlimited choice, with a number large enough not to be reached in a day.
// ShowUnitOffer decides who sees it.
constexpr Option unitCounts[] = {{"Unit1", 1}, {"Unit2", 2}, {"Unit3", 3}, {"Unit4", 999}};

constexpr struct {
  const char *path, *key;
} mapSwitches[] = {
    {"Grid/Home", SettingKey::MapHomeBtnShow},           {"Grid/ExtraLesson", SettingKey::MapExtraLessonBtnShow},
    {"Grid/Challenge", SettingKey::MapChallengeBtnShow}, {"Grid/Shop", SettingKey::MapShopBtnShow},
    {"Grid/Lottey", SettingKey::MapLotteyBtnShow},       {"Grid/Order", SettingKey::MapOrderBtnShow},
    {"Grid/Activity", SettingKey::MapActivityBtnShow},   {"Grid/Train", SettingKey::MapTrainBtnShow},
    {"Grid/Indie", SettingKey::MapIndieBtnShow},         {"Grid/Course", SettingKey::MapCourseBtnShow}};
}  // namespace

// wake ties the controls to saving, shown sets them from storage without setting that off, and
// Save reads the controls back. Save trusts what they show, so they must have been filled before a
// parent changes one.
class StudySettingPanel : public Component {
 public:
  Ref<Toggle> AnswerTips;
  Ref<Node> foreverBtn, DisableTips, NextImg;
  FIELDS(Component, AnswerTips, foreverBtn, DisableTips, NextImg)
  OPERATIONS(Component, OnResume)
  void OnResume() { ShowUnitOffer(); }  // it may have been bought meanwhile

  void wake() override;
  void shown() override;

 private:
  Toggle& ToggleAt(const char* path) { return node(path).get<Toggle>(); }
  void OnChosen(Options options, Handler<int> save);
  void ShowStored(Options options, const char* key, int step = 1);
  int Chosen(Options options);
  void ShowUnitOffer();
  void Save();
};

// The voice platforms sell one kind of membership only.
static bool isAnyMemberUnlimited() {
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  return channel == ChannelEnum::aligenie_mobile || channel == ChannelEnum::zuvire_mobile;
}

static void offerMembership() {
  PopWindowPanel::ToDoData window;
  window.text = isAnyMemberUnlimited() ? "此功能仅对订购用户开放" : "此功能仅对包年用户开放";
  window.confirmBtnText = "立即订购";
  window.cancelBtnText = "取消";
  window.btnHandler = [] {
    // The window is taken off first, so that the order panel does not open on top of it.
    UIManager::Instance()->PopPanel(true);
    PanelMgr::OpenOrderPanel("QB_set_column", "order_Forever", false, {});
  };
  window.cancelHandler = [] {};
  PanelMgr::Open(UIPanelType::PopWindow, {window});
}

void StudySettingPanel::wake() {
  OnChosen(useTimes, [this](int seconds) {
    // A new limit counts from now. Otherwise a child who had played 50 minutes would be over a new
    // limit of 20 at once.
    QB::EyeShield->SetUseTime(0);
    // The use time is stored here because Save does not write it; were it to, changing another
    // control would touch it too.
    QB::Setting->SetInt(SettingKey::UseTime, seconds);
    Save();
  });
  // The value is not needed, as Save looks up what is chosen in each group.
  OnChosen(restTimes, [this](int) { Save(); });
  OnChosen(unitCounts, [this](int) { Save(); });
  AnswerTips->changed.add([this](bool) { Save(); });
  for (const auto& one : mapSwitches)
    ToggleAt(one.path).changed.add([&one](bool isOn) { QB::Setting->SetBool(one.key, isOn); });
  UIEventManager::AddOnClickHandler(foreverBtn, [] { offerMembership(); });

  ScrollView& view = node("Scroll View").get<ScrollView>();
  // The hint that there is more below shows in the first tenth of the way: with a range of 500,
  // until the offset reaches 50.
  view.moved.add([this, &view] { NextImg->setActive(view.offset().y < 0.1f * view.range().y); });
}

void StudySettingPanel::OnChosen(Options options, Handler<int> save) {
  // The handlers keep references to the options, so a group must live as long as the tab; the
  // tables above are constants and do.
  for (const Option& option : options)
    ToggleAt(option.path).changed.add([&option, save](bool isOn) {
      // Choosing one toggle switches off another of its group, which reports a change as well.
      // Just the one now on is saved.
      if (isOn) save(option.value);
    });
}

// The false given to each set keeps the toggles from reporting a change. Without it, looking at
// the tab would save, and would set the used time back to 0.
void StudySettingPanel::shown() {
  ShowUnitOffer();
  ShowStored(unitCounts, SettingKey::key_UnLockUnitPerDay);
  ShowStored(restTimes, SettingKey::RestTime, minute);
  ShowStored(useTimes, SettingKey::UseTime, minute);
  // A map button that was never switched off counts as shown.
  for (const auto& one : mapSwitches) ToggleAt(one.path).set(QB::Setting->GetBool(one.key, true), false);
  AnswerTips->set(QB::Setting->GetBool(SettingKey::key_GameRemind), false);
}

// Of the three texts exactly one shows: a trial's, else a holder's, else the offer. During a trial
// the unit choices are dimmed to half and cannot be pressed.
void StudySettingPanel::ShowUnitOffer() {
  const QEMBOAuthInfo& held = membership();
  const bool isHolder = isAnyMemberUnlimited() ? held.isOrdered() : held.isYearMember();
  const bool isTrial = held.MaxOrderType() == QEMBOVipType::Experience;
  node("Unit4").setActive(isHolder);
  foreverBtn->setActive(!isHolder);
  node("TextBG_Order").setActive(isHolder && !isTrial);
  node("TextBG").setActive(!isHolder && !isTrial);
  DisableTips->setActive(isTrial);
  for (const Option& option : unitCounts) {
    node(option.path).interactable = !isTrial;
    node(option.path).alpha = isTrial ? 0.5f : 1;
  }
}

// Both values are divided by the step and the rest is dropped, so with a minute of 60, a stored
// 1215 still shows as 20 minutes. A value that fits no option, such as 1500, shows as the first
// one.
void StudySettingPanel::ShowStored(Options options, const char* key, int step) {
  const int stored = QB::Setting->GetInt(key, options.front().value);
  const Option* fitting = &options.front();
  for (const Option& option : options)
    if (option.value / step == stored / step) fitting = &option;
  ToggleAt(fitting->path).set(true, false);
}

int StudySettingPanel::Chosen(Options options) {
  for (const Option& option : options)
    if (ToggleAt(option.path).on) return option.value;
  // With no toggle on, the usual choice is what gets stored.
  return options.front().value;
}

// Writes the reminder, the rest time and the units together, whichever of them changed. The map's
// switches save themselves.
void StudySettingPanel::Save() {
  QB::Setting->SetBool(SettingKey::key_GameRemind, AnswerTips->on);
  QB::Setting->SetInt(SettingKey::RestTime, Chosen(restTimes));
  QB::Setting->SetInt(SettingKey::key_UnLockUnitPerDay, Chosen(unitCounts));
}

FOR_PARENTS(StudySettingPanel)

}  // namespace app
