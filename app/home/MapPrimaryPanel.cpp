/*
 * Shows the road of units as pages side by side and decides what a tap on an island or on the day
 * task opens. Arrows, a finished drag and the remembered page all go through GoTo, which slides
 * there with ShowAt; Load fills a page on demand and Settle empties the far ones. Entering and
 * coming back both end in Visit, which redraws the units and, after a moment, lets the guide and
 * the pop-ups have their turn. The page number is static and kept in the settings, while place is
 * the position on screen that follows it.
 */
#include "app/home/MapPrimaryPanel.h"

#include <algorithm>
#include <cmath>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/GradeDataMgr.h"
#include "app/content/GuideManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/DebugScreen.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/core/SoundMgr.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/SettingManager.h"
#include "app/gameshell/GameGuide.h"
#include "app/home/CourseSelectPanel.h"
#include "app/home/GiftCountdown.h"
#include "app/home/MapUI.h"
#include "app/home/MapViewTipsMgr.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/PathUtility.h"
#include "app/net/TrailManager.h"
#include "app/net/records/AppSettings.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/Stars.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/bundle.h"
#include "engine/screen.h"

namespace app {

// Units and pages both count from 1: units 1 to 6 give page 1, and unit 7 gives 6 / 6 + 1 = 2.
static int pageOf(int unit) { return (unit - 1) / MapPrimaryPanel::unitsOnPage + 1; }

// ---- where its buttons lead; the home page has the same ones, with words of its own ----

static void openUnitOfMember(int unit, Handler<> taskFirst) {
  // With the task in unit 3 and not done yet today, unit 2 opens for review, while units 3 and 5
  // lead to taskFirst.
  const bool mayChoose = QB::Stage->IsDayTaskComplete(ID::usrId) || unit < QB::Stage->GetCurrentTaskUnit();
  if (mayChoose) PanelMgr::EnterReviewPanel(unit);
  else taskFirst();
}
static void openUnit(int unit, Handler<> taskFirst) {
  const StageManager& stage = *QB::Stage;
  if (!stage.UnitIsOpen(unit)) return PanelMgr::OpenPopUp("即将开放，敬请期待");
  // Guests pass here too. Held to the task of the day is a member with road still ahead, unless
  // the app is free.
  const bool mayChoose = GlobalConfig::Instance()->free || stage.IsFinishAllUnit() || !userIsMember();
  if (mayChoose) PanelMgr::EnterReviewPanel(unit);
  else openUnitOfMember(unit, taskFirst);
}

static bool knowsAge() { return QB::Account->GetUserInfo().ageGroup() != QEMBOAgeGroup::UnKnow; }
static void chooseAge(Handler<> then) {
  const auto chosen = [then](QEMBOAgeGroup group) {
    QB::Account->UpdateUserAgeGroup(ID::usrId, group, [then](bool) {
      // The panel has to go before the next step opens one, or the pop would take the wrong panel
      // off. The text tells the map to hold back its pop-ups, so that none covers what comes next.
      UIManager::Instance()->PopPanel(UIPanelType::CourseSelect, true, R"({"isNotShowPopUp":true})");
      then();
    });
  };
  PanelMgr::Open(UIPanelType::CourseSelect, {CourseSelectPanel::Param::Create(chosen)});
}

static void withAge(Handler<> then) {
  if (userIsMember() || knowsAge()) then();
  else chooseAge(then);
}

// The operators may want to see first what a child can do. The test is a page of the downloaded scripts.
static void placementTestFirst(Handler<> then) {
  if (!QB::Config->IsMapXiaoXingEnterExp()) return then();
  // The child goes on when it has a report already or when the script page cannot be opened.
  // Otherwise the test takes over and the next step is not called.
  QB::Guide->HasCeYiCeReport(1, [then](bool isTested) {
    if (isTested || !QEMBOCS2LuaBridge::OpenLuaPanel("QBExpMain")) then();
  });
}

static void openDayTask(Handler<> allDone) {
  if (QB::Stage->IsFinishAllUnit()) allDone();
  else if (QB::Stage->IsDayTaskComplete(ID::usrId)) PanelMgr::Open(UIPanelType::HWDayTaskFinish);
  else DayTaskPanel::OpenToday();
}
// Fills in the ways that PanelMgr offers to other pages. OrderedUserBtnLevelClick goes straight to
// the rule for members, without the checks in openUnit for closed units, free access and guests.
ANNOUNCE(routes) {
  static const Handler<> taskFirst = [] {
    PanelMgr::OpenPopUpQB("今日任务未完成，快去做任务吧！", [] { DayTaskPanel::OpenToday(); });
  };
  PanelMgr::OpenUnitFromHome = [](int unit) { openUnit(unit, taskFirst); };
  PanelMgr::OrderedUserBtnLevelClick = [](int unit) { openUnitOfMember(unit, taskFirst); };
  PanelMgr::OpenDayTaskFromHome = [] { withAge([] { openDayTask([] { PanelMgr::OpenPopUpQB("已完成所有关卡"); }); }); };
}

// ---- pages ----

void MapPrimaryPanel::SetMapPage(int mapPage) {
  // A remembered 99 becomes 7. The page has to be set before the log is written, because
  // GetMapColumn reads it.
  page = std::clamp(mapPage, 1, pageCount);
  QB::Setting->SetInt(SettingKey::key_LastMapIndex, page);
  UploadAccessLog();
  DataMgr::Instance()->stageTypeCurrent = page < 3   ? StageTypeEnum::Primary
                                          : page < 5 ? StageTypeEnum::Medium
                                                     : StageTypeEnum::Advance;
}
std::string MapPrimaryPanel::GetMapColumn() {
  const bool isCity = page == 3 || page == 4, isSpace = page == 5 || page == 6;
  return isCity ? LogPnlName::animalcity_column : isSpace ? LogPnlName::space_column : LogPnlName::knowledge_column;
}
void MapPrimaryPanel::UploadAccessLog() {
  if (GetMapColumn() != DataMgr::preCode) WebMgr::AddAccessLog(GetMapColumn());
}

void MapPrimaryPanel::Load(int number) {
  Node &islands = *pages->children()[size_t(number - 1)], &land = *grounds->children()[size_t(number - 1)];
  // ShowAt asks for this at every step of a slide, so a filled page must return at once. A page
  // whose bundle did not open stays empty and is tried again at the next call.
  if (!islands.children().empty()) return;
  std::string error;
  const auto bundle = Bundle::open(PathConfig::builtin + "/UIPanel/MapPage" + std::to_string(number) + ".ab", error);
  if (!bundle) return Log::Error(error, "UI");
  // The bundle brings land and islands in one piece. They are parted because the land stays in
  // place and fades while the islands slide.
  land.add(bundle->make()).child("islands").moveTo(islands, false);
  Ref<Node> before = preBtn;  // the remote follows the road
  for (int unit = (number - 1) * unitsOnPage + 1; unit <= number * unitsOnPage; ++unit) {
    const Ref<Node> button = UnitButton(unit);
    UIEventManager::AddOnClickHandler(button,
                                      [unit] { openUnit(unit, [] { PanelMgr::Open(UIPanelType::DayTaskPop); }); });
    UIEventManager::AddNavi(NaviDirection::Left, button, before);
    // Right leads to the page arrow at first and is turned to the next island as soon as there is
    // one, so the sixth keeps the arrow.
    UIEventManager::AddNavi(NaviDirection::Right, button, nextBtn);
    if (before != preBtn) UIEventManager::AddNavi(NaviDirection::Right, before, button);
    before = button;
    ShowUnit(unit);
  }
}

// Between two pages their islands move on and one land fades into the other.
void MapPrimaryPanel::ShowAt(float to) {
  place = std::clamp(to, 0.f, float(pageCount - 1));
  const float width = std::max(node().size.x, 1280.f);
  for (int i = 0; i < pageCount; ++i) {
    // At place 0.25 and a width of 1280 the islands of page 1 stand at -320 and those of page 2 at
    // 960; land 1 keeps its full strength and land 2 has an alpha of 0.25. At rest the neighbours
    // are exactly 1 away, which hides them.
    const float way = float(i) - place;
    const bool isSeen = std::abs(way) < 1;
    if (isSeen) Load(i + 1);
    Node &islands = *pages->children()[size_t(i)], &land = *grounds->children()[size_t(i)];
    islands.setActive(isSeen);
    land.setActive(isSeen);
    islands.position.x = way * width;
    land.alpha = std::min(1.f, 1 - way);
  }
}
// The neighbours are fetched while the child looks around, so that turning the page never waits; the others go.
void MapPrimaryPanel::Settle() {
  for (int number = 1; number <= pageCount; ++number) {
    // On page 3, pages 2 to 4 stay. The others lose land and islands together: Load looks at the
    // islands alone and would otherwise add a second land to the first.
    if (std::abs(number - page) < 2) Load(number);
    else
      for (const Ref<Node>& of : {pages, grounds}) of->children()[size_t(number - 1)]->destroyChildren();
  }
}
void MapPrimaryPanel::GoTo(int mapPage) {
  SetMapPage(mapPage);
  for (int i = 0; i < pageCount; ++i) pageDots->children()[size_t(i)]->child("on").setActive(i == page - 1);
  preBtn->setActive(page > 1);
  nextBtn->setActive(page < pageCount);
  const float to = float(page - 1);
  // From page 1 to 2 this puts place at 0.01, so page 2 is 0.99 away, counts as seen and gets
  // loaded before its first button is looked up.
  ShowAt(place + (to - place) * 0.01f);  // its islands have to be there to take the focus
  Input::focus = UnitButton((page - 1) * unitsOnPage + 1);
  turning.stop();
  turning = tween(pages, 0.45).vary(place, to, {this, &MapPrimaryPanel::ShowAt}).unscaled();
  // Another turn starts the wait anew. One second is longer than the slide of 0.45, so the page
  // that moves out is not emptied on its way.
  cancel({this, &MapPrimaryPanel::Settle});
  after(1, {this, &MapPrimaryPanel::Settle});
}
void MapPrimaryPanel::OnDrag() {
  turning.stop();
  const Pointer& finger = Input::pointer();
  // A finger going left moves the place on: 128 of a width of 1280 is a tenth of a page.
  ShowAt(place - finger.moved.x / std::max(node().size.x, 1280.f));
}
void MapPrimaryPanel::OnDragEnd() {
  const float way = place - float(page - 1);
  // The comparisons count as 1 or 0: a drag of 0.2 gives the next page, and one of 0.05 gives the
  // same page, which then slides back into place.
  GoTo(page + (way > 0.12f) - (way < -0.12f));
}

// ---- coming and going ----

void MapPrimaryPanel::wake() {
  BasePanel::wake();
  Instance = this;
  Screen::grey(QB::Config->IsShowAppGray());
  FetchStartPicture();
  UIEventManager::AddOnClickHandler(DayTaskBtn, {this, &MapPrimaryPanel::OnBtnDayTaskClick});
  const auto turn = [this](int pagesOn) {
    if (!turning.running()) GoTo(page + pagesOn);  // a double tap turns one page
  };
  UIEventManager::AddOnClickHandler(preBtn, [=] { turn(-1); });
  UIEventManager::AddOnClickHandler(nextBtn, [=] { turn(1); });
  membership().OnOrderValueChanged.add({this, &MapPrimaryPanel::OnMembershipChanged});
  StageManager::RoadChanged.add({this, &MapPrimaryPanel::Refresh});
  Touch& sea = pages->get<Touch>();
  sea.drag.add([this](Vec) { OnDrag(); });
  sea.dragEnd.add({this, &MapPrimaryPanel::OnDragEnd});
  QB::Event->Subscribe(EventId::DayTaskBtnClick, [self = Ref(this)](const GameEventArgs&) {
    if (self) self->OnBtnDayTaskClick();
  });
}
void MapPrimaryPanel::destroyed() {
  StageManager::RoadChanged.remove({this, &MapPrimaryPanel::Refresh});
  if (QB::Auth) membership().OnOrderValueChanged.remove({this, &MapPrimaryPanel::OnMembershipChanged});
}
void MapPrimaryPanel::start() {
  if (const Ref<TimeCounter> counter = TimeCounter::Instance()) counter->SetLoginTime();
  // Visit leaves out checkRewards until the login data are there, so the answer makes up for it
  // here.
  LoginModule::Instance()->LoadLoginData([self = Ref(this)] {
    if (!self) return;
    self->isAPILogined = true;
    checkRewards();
  });
}

void MapPrimaryPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  const bool* toNextUnit = args.get<bool>();
  page = QB::Setting->GetInt(SettingKey::key_LastMapIndex, 1);
  if (toNextUnit && *toNextUnit) page = pageOf(GradeTool::ToUnitByGrade(GradeDataMgr::GetChallengeGrade()));
  // The place jumps there first, so that GoTo has no way to slide. A stored page that is too high
  // is cut down by GoTo, and its place by ShowAt.
  place = float(page - 1);
  SoundMgr::Instance()->StopAllClip();
  GoTo(page);
  // GoTo has just put the focus on the first island of the page, so this must come after it.
  if (currentBtn && currentBtn->running()) Input::focus = currentBtn;  // back from a page that opens the map anew
  Visit();
  ShowVipTips();
}
void MapPrimaryPanel::OnPause() {
  BasePanel::OnPause();
  MapViewTipsMgr::Instance()->OnPause();
  IGiftCuntdown::TellAll(node(), &IGiftCuntdown::OnPause);
}
void MapPrimaryPanel::OnResume() {
  BasePanel::OnResume();
  const int chosen = QB::Setting->GetInt(SettingKey::key_LastMapIndex, page);
  if (chosen != page) GoTo(chosen);  // in the panel above
  isNotShowPopUp = false;
  Visit();
}
void MapPrimaryPanel::OnResumeWithParams(const Arg& params) {
  BasePanel::OnResumeWithParams(params);
  const std::string* text = params.get<std::string>();
  Value given;
  if (!text || !parseJson(*text, given)) Log::Error("the map was resumed with something else than JSON");
  if (const Value& quiet = given["isNotShowPopUp"]) isNotShowPopUp = quiet.truth();
  Visit();
}
void MapPrimaryPanel::OnBackHandler() {
  bool hasClosedGuide = false;
  closeGuide(hasClosedGuide);
  if (!hasClosedGuide) PanelMgr::Open(UIPanelType::QuitApp);
}

// Once, so that nobody wonders why the islands are shut again.
static void tellOfEndedMembership() {
  constexpr const char* told = "ToldOfEndedMembership";
  const QEMBOAuthInfo& held = membership();
  const std::string end = held.expiredDate.Text();
  // The date is kept rather than a yes or no, so that a membership bought again and ended on
  // another day is told of once more. Without a date there was none that could end.
  if (held.isOrdered() || !held.expiredDate.seconds || QB::Setting->GetString(told) == end) return;
  QB::Setting->SetString(told, end);
  PanelMgr::OpenPopUp("会员到期啦！免费的单元还可以玩。\n给家长：续上会员，就能接着学新单元。");
}

// It may end while the map lies open, as on a tablet that sleeps there.
void MapPrimaryPanel::OnMembershipChanged(bool) {
  if (!inThisPanel) return;
  Refresh();
  tellOfEndedMembership();
}

void MapPrimaryPanel::Visit() {
  pressXiaoXingButtonTag = false;
  DataMgr& data = *DataMgr::Instance();
  data.isMapHome = true;
  data.isOrderPnl = false;
  data.GamePlayMode = GamePlayModeEnum::Map;
  GameGuide::SetInCourse(false);
  UploadAccessLog();
  SoundMgr::Instance()->PlayBGM("BGMMain");
  Refresh();
  MapViewTipsMgr::Instance()->OnResume();
  IGiftCuntdown::TellAll(node(), &IGiftCuntdown::OnResume);
  CheckOnLineReward();
  if (isAPILogined) checkRewards();
  // The child may have left within the half second. Then the order counts: the notice, the guide,
  // and pop-ups only when the guide has nothing due. Its answer may come late, hence the Ref and
  // the second look at inThisPanel.
  after(0.5, [this] {
    if (!inThisPanel) return;
    tellOfEndedMembership();
    showGuide([self = Ref(this)] {
      if (self && self->inThisPanel && !self->isNotShowPopUp) showPopUp();
    });
  });
}

// The operators may greet families with a picture of their own. It shows from the next start on.
void MapPrimaryPanel::FetchStartPicture() {
  UF_GetAppLuanchRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  WebMgr::GetAppLuanch(request, [](const UF_GetAppLuanchResponse& reply) {
    if (!reply.code && !reply.data.startupUrl.empty())
      ResMgr::SaveWWW(PathUtility::unitImgPrefix + reply.data.startupUrl, PathUtility::localBackgroudImgPath());
  });
}

// Two platforms greet their own members, once after each login.
void MapPrimaryPanel::ShowVipTips() {
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  const QEMBOAuthInfo& member = membership();
  const bool isTheirs = (channel == ChannelEnum::zuvire_mobile && member.isZuvireChildDevelopVip) ||
                        (channel == ChannelEnum::aligenie_mobile && member.isAligenieVip());
  // A reference, so that clearing it below changes the player's own flag and the next visit does
  // not greet again.
  bool& isDue = DataMgr::Instance()->Player.isShowLoginToast;
  if (!isTheirs || !isDue) return;
  isDue = false;
  after(0.6, [this] { VipTips->setActive(true); });
  after(6.1, [this] { VipTips->setActive(false); });
}

// ---- units ----

Ref<Node> MapPrimaryPanel::UnitButton(int unit) const { return pages->find("BtnLevel" + std::to_string(unit)); }

void MapPrimaryPanel::Refresh() {
  ShowUnits();
  MapUI::Instance()->Refresh();
}
void MapPrimaryPanel::ShowUnits() {
  for (int unit = 1; unit <= pageCount * unitsOnPage; ++unit)
    if (UnitButton(unit)) ShowUnit(unit);
}
void MapPrimaryPanel::ShowUnit(int unit) {
  const StageManager& stage = *QB::Stage;
  const bool isMember = userIsMember(), isOpen = stage.UnitIsOpen(unit);
  const bool isFree = isOpen && stage.UnitAndStageIsFree(ID::usrId, unit);
  const int reached = stage.GetCurrentTaskUnit();
  // The button must be there: Load calls this after adding its page, and ShowUnits after asking
  // for it.
  Node& button = *UnitButton(unit);
  button.child("btnImage").alpha = isOpen ? 1 : 0.6f;
  button.child("btn_s").setActive(isOpen && (isMember || isFree));
  button.child("freeTag").setActive(isFree && !isMember);
  button.child("soon").setActive(!isOpen);
  button.child("flag").setActive(unit == reached);
  button.child("here").setActive(unit == reached);
  // A member who has reached unit 4 sees stars on units 1 to 4, a guest on unit 1 alone, whatever
  // its other scores.
  button.child("Stars").setActive(isOpen && unit <= (isMember ? reached : 1));
  showStars(button, stage.GetSystemUnitScore(unit).star());
}

// Its answer may take a moment; pressing again meanwhile opens nothing twice.
void MapPrimaryPanel::OnBtnDayTaskClick() {
  // Visit lifts this lock as well, so after a page was opened and closed the button works again
  // before the three seconds are over.
  if (pressXiaoXingButtonTag) return;
  pressXiaoXingButtonTag = true;
  after(realSeconds(3), [this] { pressXiaoXingButtonTag = false; });
  QB::Trail->ClickBtn(ID::usrId, "QB_mapGuide_button", "qb_map_column");
  // Age, placement test, task: each step calls the next when it is settled, and a test that opens
  // ends the chain there.
  withAge([] {
    placementTestFirst([] { openDayTask([] { PanelMgr::OpenPopUp("你已完成所有任务了，请前往单元复习！"); }); });
  });
}

COMPONENT(MapPrimaryPanel)
COMPONENT(PageButton)

}  // namespace app
