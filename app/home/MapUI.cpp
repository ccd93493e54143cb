/*
 * Builds the map's overlay from one table, MapButton::all, whose rows tie a node to what is
 * logged, what is opened and what decides whether it shows. wake() runs first: it hangs a press
 * handler on the rows' nodes, picks the order sign for the channel and listens for coin changes.
 * Refresh() then writes the child's figures and calls ShowBtns(), which waits for the map's
 * configuration, shows and sorts the buttons by it and has the sliding menu measure itself again.
 * The pendant, GuaJian, is fetched when it is first shown, and stays away once the child has
 * closed it.
 */
#include "app/home/MapUI.h"

#include <utility>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/OrderSource.h"
#include "app/account/WebPanel.h"
#include "app/content/MapManager.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/SettingManager.h"
#include "app/home/MapPrimaryPanel.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/LockPanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"

namespace app {

// ---- the buttons ----

static void openPK() {  // a member's task of the day comes first
  // Set before the branch, so a match leads back to PKHome whether the task pop-up or the battle
  // page opens.
  MapUI::setBackPanel(UIPanelType::PKHome);
  const StageManager& stage = *QB::Stage;
  const GlobalConfig& config = *GlobalConfig::Instance();
  // Both the account's task status and the stage's own record are asked: a task that either of
  // them calls begun or complete no longer stands before the battle.
  const bool taskFirst = config.gameAccessEnum != GameAccessTypeEnum::DeveloperPk && !config.free &&
                         !stage.IsFinishAllUnit() && userIsMember() &&
                         QB::Account->GetUserInfo().dayTaskStatus == QEMBOTaskStatus::None &&
                         !stage.IsDayTaskComplete(ID::usrId);
  if (taskFirst) PanelMgr::Open(UIPanelType::DayTaskPop);
  else PanelMgr::OpenPKFromHome();
}
static void openRanks() {
  MapUI::setBackPanel(UIPanelType::Season);
  PanelMgr::Open(UIPanelType::Season);
}
static void openOrder() {
  // Runs before the test for a second tap; a tap that is dropped just sets the same entry again.
  OrderEntry::Instance()->SetOrderEntry(DataMgr::Instance()->stageTypeCurrent);
  static double opened = -1;  // the page takes a moment to come, and an eager child taps again
  // Opened at 10.0, a tap at 10.3 is dropped and one at 10.5 goes through. The first half lets a
  // tap pass if the clock has gone back behind `opened`, which is static and outlives the view.
  if (Time::now >= opened && Time::now < opened + 0.5) return;
  opened = Time::now;
  PanelMgr::OpenOrderPanelFromOrderBtn(LogPnlName::order_source_order, "order_MapOrder");
}
static void openLottery() {
  if (!QB::Config->IsLotteryParentLockShow()) return PanelMgr::Open(UIPanelType::Lottery);
  // The lottery is not opened here: the step that opens it is wrapped up and handed to the lock
  // page as its argument.
  const LockPanel::ToDoData inPlaceOfLock([] { UIManager::Instance()->PushPanel(UIPanelType::Lottery, true); });
  PanelMgr::Open(UIPanelType::Lock, {inPlaceOfLock});
}
static void openHome() {
  // The child's id is part of the key, so children on one device are told apart.
  Preferences::set(ID::usrId + "QB_ExpTips_IsEnter", 1);
  PanelMgr::Open(QB::Config->GetFontPageConfig().show ? UIPanelType::FontPage : UIPanelType::HomePage);
}
static void openCourse() { PanelMgr::OpenCourse("home", false); }
static void openPage(QEMBOH5Type type) {
  // Null means that there is no such page, and the press then does nothing.
  if (const QEMBOH5Config* page = QB::Config->GetH5Config(type))
    PanelMgr::Open(UIPanelType::Web, {WebPanel::Param::Create(page->url, page->name, type)});
}
static void openActivity() { openPage(QEMBOH5Type::ActivityEntry); }
static void openFloatWindow() { openPage(QEMBOH5Type::FloatWindown); }
static void openDayUp() {
  // Logged here because its row has no log name; unlike Press(), this sends no map column.
  QB::Trail->ClickBtn(ID::usrId, "QB_TTXSpendant_button");
  PanelMgr::OpenDaydayUp();
}
static void openChallenge() { PanelMgr::OpenChallengeFromHome(); }
static void openParentClass() { PanelMgr::Open(UIPanelType::ParentClass, {false}); }

struct MapButton {
  using Panel = UIPanelType;
  using Type = QEMBOMapBtnType;
  using Setting = SettingKey;
  const char *node, *log;  // null: the page that it opens is told, not the press
  // MayShow() asks for this panel too, so it has to be right even where `open` does the opening.
  Panel panel;             // what it opens, unless `open` does more
  // Those with a type show when the server lists them, in its order, and the parents have not switched them off.
  Type type = Type::Unknown;
  // Null: the parents have no switch for it. A switch that was never touched counts as on.
  const char* setting = nullptr;
  void (*open)() = nullptr;

  static const MapButton all[];

  void Press() const {
    if (log) QB::Trail->ClickBtn(ID::usrId, log, MapPrimaryPanel::GetMapColumn());
    if (open) open();
    else PanelMgr::Open(panel);
  }
  // The parents' switch outweighs the rest. Shop and Challenge then show without a look at their
  // panel; the others, Activity apart, need theirs to be known to the UIManager.
  bool MayShow() const {
    if (setting && !QB::Setting->GetBool(setting, true)) return false;
    // Its panel is Web, which the float window shares, so the panel's presence would tell nothing
    // about the activity.
    if (type == Type::Activity) return QB::Config->IsBtnActivityShow();
    return type == Type::Shop || type == Type::Challenge || UIManager::Instance()->Has(panel);
  }
};
// A {} in the type's place gives the enum's zero value, not the member's default. ShowBtns()
// leaves such a row alone only as long as that value is Unknown.
const MapButton MapButton::all[] = {
    {"personCenterBtn", "QB_mapHeadGRZX_button", Panel::PersonalCenter},
    {"taskBtn", "QB_mapTask_button", Panel::Task},
    {"pkBtn", "QB_Challenge_button", Panel::PKHome, {}, nullptr, openPK},
    {"rankBtn", nullptr, Panel::Season, {}, nullptr, openRanks},
    {"storeBtn", "QB_mapStore_button", Panel::Shopping, Type::Shop, Setting::MapShopBtnShow},
    {"settingBtn", "QB_mapSet__button", Panel::Set, Type::Set},
    {"homePageBtn", nullptr, Panel::HomePage, Type::Home, Setting::MapHomeBtnShow, openHome},
    {"trainBtn", "QB_mapTrain_button", Panel::HomePage, Type::Train, Setting::MapTrainBtnShow},
    {"courseBtn", "QB_mapCourse_button", Panel::QBFlowCourse, Type::Course, Setting::MapCourseBtnShow, openCourse},
    {"zhanpanBtn", "QB_mapLucky_button", Panel::Lottery, Type::Lottery, Setting::MapLotteyBtnShow, openLottery},
    {"huodongBtn", nullptr, Panel::Web, Type::Activity, Setting::MapActivityBtnShow, openActivity},
    {"orderBtn", "QB_mapBriskorder_button", Panel::Order, Type::Order, Setting::MapOrderBtnShow, openOrder},
    {"challengeBtn", "QB_mapChallenge_button", Panel::QBChallenge, Type::Challenge, Setting::MapChallengeBtnShow,
     openChallenge},
    {"indieBtn", "QB_mapIndie_button", Panel::QBIndieList, Type::Indie, Setting::MapIndieBtnShow},
    {"extraLesson", "QB_mapExtraLesson_button", Panel::ExtraLesson, Type::ExtraLesson, Setting::MapExtraLessonBtnShow},
    {"DayDayUp", nullptr, Panel::QBDayDayUp, Type::DayDayUp, nullptr, openDayUp},
    {"parentBtn", "QB_mapParentClass_button", Panel::ParentClass, {}, nullptr, openParentClass},
    {"floatWindowBtn", nullptr, Panel::Web, {}, nullptr, openFloatWindow},
    {"myScorePanelBtn", "QB_mapPersonal_button", Panel::PersonalCenter, {}, nullptr, PanelMgr::OpenStudyReport},
    {"signShareBtn", "QB_mapStudyShare_button", Panel::SignShare},
    {"backBtn", nullptr, Panel::QuitApp},
};

void MapUI::wake() {
  SingletonMono::wake();
  // The handlers keep references to the rows, which works because the table is static and stays
  // put.
  for (const MapButton& button : MapButton::all)
    UIEventManager::AddOnClickHandler(node(button.node), [&button] { button.Press(); });
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  const bool isZuvire = channel == ChannelEnum::zuvire_mobile, isAligenie = channel == ChannelEnum::aligenie_mobile;
  node("backBtn").setActive(isZuvire || channel == ChannelEnum::hangyan_mobile ||
                            channel == ChannelEnum::duvuzadi_mobile);
  // The two flags exclude each other, so exactly one of the three order signs is on.
  node("ZuvireOrder").setActive(isZuvire);
  node("AligenieOrder").setActive(isAligenie);
  node("NormalOrder").setActive(!isZuvire && !isAligenie);
  UIEventManager::AddOnClickHandler(GuaJian->child("RingFrameItem"), [] {
    QB::Trail->ClickBtn(ID::usrId, "QB_pendent1_button");
    PanelMgr::OpenH5FromHome(QB::Map->GetGuaJianData().H5Url);
  });
  UIEventManager::AddOnClickHandler(GuaJian->child("CloseBtn"), [this] {
    isCloseGuaJian = true;
    GuaJian->setActive(false);
  });
  // The event may come after the view has gone, hence the Ref that is tested before use. The cast
  // relies on the type named in the subscription.
  QB::Event->Subscribe<CoinUpdateGameEventArgs>([self = Ref(this)](const GameEventArgs& args) {
    if (self)
      self->coins->text = StringHelper::CoinNumString(static_cast<const CoinUpdateGameEventArgs&>(args).currentCoins);
  });
}

void MapUI::ShowBtns() {
  QB::Map->GetMapConfig(ID::usrId, [self = Ref(this)](const QEMBOMapConfig& config) {
    if (!self) return;
    // Hidden inside the answer, not before the question, so the old row stays up while waiting,
    // and a button that the server no longer lists disappears.
    for (const MapButton& button : MapButton::all)
      if (button.type != QEMBOMapBtnType::Unknown) self->node(button.node).setActive(false);
    // Read backwards because each shown button is put in front: for Shop, Set, Home, first Home
    // goes to 0, then Set, then Shop, which leaves them in the server's order.
    for (auto type = config.showBtns.rbegin(); type != config.showBtns.rend(); ++type)
      for (const MapButton& button : MapButton::all)
        if (button.type == *type && *type != QEMBOMapBtnType::Unknown && button.MayShow()) {
          self->node(button.node).setActive(true);
          self->node(button.node).setIndex(0);
        }
    // These three have no type, so the server's list has no say; their panel or web page decides.
    self->node("parentBtn").setActive(UIManager::Instance()->Has(UIPanelType::ParentClass));
    self->node("signShareBtn").setActive(UIManager::Instance()->Has(UIPanelType::SignShare));
    self->node("floatWindowBtn").setActive(QB::Config->GetH5Config(QEMBOH5Type::FloatWindown));
    // Must come last, since the menu's width and place follow from the number of active buttons.
    self->menu->Refit();
  });
}

// ---- the child ----

void MapUI::Refresh() {
  ShowBtns();
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  name->text = StringHelper::CutNickName(user.nickname, 6);
  coins->text = StringHelper::CoinNumString(user.coinsNum);
  brainScore->text = std::to_string(user.brainScore);
  dayNum->text = std::to_string(user.learnDay) + " 天";
  starNum->text = std::to_string(QB::Stage->GetAllStars()) + " 颗";
  vip->setActive(userIsMember());
  GuaJian->setActive(!isCloseGuaJian && QB::Map->GetGuaJianData().Show);
  // Nothing is downloaded for a pendant that is not on view.
  if (GuaJian->active()) HangGuaJian();
}

// How it looks is up to the operators, and may be new each day. Until that arrives, or without it, a letter hangs
// there.
void MapUI::HangGuaJian() {
  // Marks that the look was asked for, not that it came: the first call finds false and goes on,
  // later ones return, also after a failed download.
  if (std::exchange(isHung, true)) return;
  const auto show = [this](const std::shared_ptr<Bundle>& bundle) {
    Node* look = bundle ? bundle->make() : nullptr;
    if (!look) return;
    Node& button = GuaJian->child("RingFrameItem");
    // Only the letter's picture goes; the node stays, as it carries the press handler and the new
    // look.
    button.get<Picture>().setEnabled(false);
    button.add(look).scale = {0.9f, 0.9f};
    look->touchable = false;  // a press is meant for the pendant
  };
  ResourcesMgr::Instance()->Download("mapGuaJian", *this, show, {}, true);
}

COMPONENT(MapUI)

}  // namespace app
