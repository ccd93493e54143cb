#include "app/home/MapUI.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/MapManager.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/data/SettingManager.h"
#include "app/home/MapPrimaryPanel.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// ---- the buttons ----

static void openPK() {  // a member's task of the day comes first
  const StageManager& stage = *QB::Stage;
  const GlobalConfig& config = *GlobalConfig::Instance();
  const bool taskFirst = config.gameAccessEnum != GameAccessTypeEnum::DeveloperPk && !config.free &&
                         !stage.IsFinishAllUnit() && QB::Auth->GetAuthInfo(ID::usrId).isOrdered() &&
                         QB::Account->GetUserInfo().dayTaskStatus == QEMBOTaskStatus::None &&
                         !stage.IsDayTaskComplete(ID::usrId);
  PanelMgr::Open(taskFirst ? UIPanelType::DayTaskPop : UIPanelType::PKHome);
}
static void openOrder() { PanelMgr::OpenOrderPanelFromOrderBtn(LogPnlName::order_source_order, "order_MapOrder"); }
static void openHome() {
  PanelMgr::Open(QB::Config->GetFontPageConfig().show ? UIPanelType::FontPage : UIPanelType::HomePage);
}
static void openCourse() { PanelMgr::OpenCourse("home", false); }
static void openActivity() {
  if (const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::ActivityEntry))
    PanelMgr::OpenH5FromHome(page->url);
}

struct MapButton {
  using Type = QEMBOMapBtnType;
  const char *node, *log;
  UIPanelType panel;  // what it opens, unless `open` does more
  // Those with a type show when the server lists them, in its order, and the parents have not switched them off.
  Type type = Type::Unknown;
  const char* setting = nullptr;
  void (*open)() = nullptr;

  void Press() const {
    QB::Trail->ClickBtn(ID::usrId, log, MapPrimaryPanel::GetMapColumn());
    open ? open() : PanelMgr::Open(panel);
  }
  bool MayShow() const {
    if (setting && !QB::Setting->GetBool(setting, true)) return false;
    return type == Type::Activity ? QB::Config->IsBtnActivityShow()
                                  : type == Type::Shop || UIManager::Instance()->Has(panel);
  }
};
using Panel = UIPanelType;
using Type = QEMBOMapBtnType;
using Key = SettingKey;
static const MapButton buttons[] = {
    {"personCenterBtn", "QB_mapHeadGRZX_button", Panel::PersonalCenter},
    {"taskBtn", "QB_mapTask_button", Panel::Task},
    {"pkBtn", "QB_Challenge_button", Panel::PKHome, {}, nullptr, openPK},
    {"rankBtn", "QB_mapRank_button", Panel::Season},
    {"storeBtn", "QB_mapStore_button", Panel::Shopping, Type::Shop, Key::MapShopBtnShow},
    {"settingBtn", "QB_mapSet__button", Panel::Set},
    {"homePageBtn", "QB_mapHome_button", Panel::HomePage, Type::Home, Key::MapHomeBtnShow, openHome},
    {"trainBtn", "QB_mapTrain_button", Panel::HomePage, Type::Train, Key::MapTrainBtnShow},
    {"courseBtn", "QB_mapCourse_button", Panel::QBFlowCourse, Type::Course, Key::MapCourseBtnShow, openCourse},
    {"zhanpanBtn", "QB_mapLucky_button", Panel::Lottery, Type::Lottery, Key::MapLotteyBtnShow},
    {"huodongBtn", "QB_mapActivity_button", Panel::Web, Type::Activity, Key::MapActivityBtnShow, openActivity},
    {"orderBtn", "QB_mapBriskorder_button", Panel::Order, Type::Order, Key::MapOrderBtnShow, openOrder},
    {"challengeBtn", "QB_mapChallenge_button", Panel::QBChallenge, Type::Challenge, Key::MapChallengeBtnShow},
    {"indieBtn", "QB_mapIndie_button", Panel::QBIndieList, Type::Indie, Key::MapIndieBtnShow},
    {"extraLesson", "QB_mapExtraLesson_button", Panel::ExtraLesson, Type::ExtraLesson, Key::MapExtraLessonBtnShow},
    {"DayDayUp", "QB_TTXSpendant_button", Panel::QBDayDayUp, Type::DayDayUp},
    {"parentBtn", "QB_mapParentClass_button", Panel::ParentClass},
};

void MapUI::wake() {
  SingletonMono::wake();
  for (const MapButton& button : buttons)
    UIEventManager::AddOnClickHandler(node(button.node), [&button] { button.Press(); });
  UIEventManager::AddOnClickHandler(moreBtn, [this] { layoutMenu->setActive(!layoutMenu->active()); });
  UIEventManager::AddOnClickHandler(GuaJian->child("RingFrameItem"), [] {
    QB::Trail->ClickBtn(ID::usrId, "QB_pendent1_button");
    PanelMgr::OpenH5FromHome(QB::Map->GetGuaJianData().H5Url);
  });
  UIEventManager::AddOnClickHandler(GuaJian->child("CloseBtn"), [this] {
    isCloseGuaJian = true;
    GuaJian->setActive(false);
  });
  QB::Event->Subscribe<CoinUpdateGameEventArgs>([self = Ref(this)](const GameEventArgs& args) {
    if (self)
      self->coins->text = StringHelper::CoinNumString(static_cast<const CoinUpdateGameEventArgs&>(args).currentCoins);
  });
}

void MapUI::ShowBtns() {
  QB::Map->GetMapConfig(ID::usrId, [self = Ref(this)](const QEMBOMapConfig& config) {
    if (!self) return;
    for (const MapButton& button : buttons)
      if (button.type != Type::Unknown) self->node(button.node).setActive(false);
    for (auto type = config.showBtns.rbegin(); type != config.showBtns.rend(); ++type)
      for (const MapButton& button : buttons)
        if (button.type == *type && *type != Type::Unknown && button.MayShow()) {
          self->node(button.node).setActive(true);
          self->node(button.node).setIndex(0);
        }
    const std::vector<Node*>& more = self->layoutMenu->children();
    self->moreBtn->setActive(std::any_of(more.begin(), more.end(), [](const Node* one) { return one->active(); }));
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
  vip->setActive(QB::Auth->GetAuthInfo(ID::usrId).isOrdered());
  const std::string head = user.headImageUrl(), frame = user.photoFrameUrl();
  if (!head.empty()) ImageMgr::Instance()->Show(head, face);
  if (!frame.empty()) ImageMgr::Instance()->Show(frame, kuang);
  GuaJian->setActive(!isCloseGuaJian && QB::Map->GetGuaJianData().Show);
}

COMPONENT(MapUI)

}  // namespace app
