/*
 * Chooses which pop-up the map shows next. At login Initialize calls Init on the items of
 * popTypeList, and the login step is done when they have all reported back. Later the map calls
 * ShowPopUp through a hook; it asks the items in list order whether they are due and opens the
 * first that is. Most conditions are read at that moment, while the season and Lua items also rely
 * on what Init prepared. An item that sets IsShow in Show makes way for the next one on a later
 * call.
 */
#include "app/activity/PopUpManager.h"

#include "app/account/StartStep.h"
#include "app/activity/HomePopPanelConfig.h"
#include "app/activity/PageParts.h"
#include "app/content/GuideManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/core/AppPart.h"
#include "app/core/GlobalConfig.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/core/SettingKey.h"
#include "app/data/ConfigManager.h"
#include "app/data/Numbers.h"
#include "app/data/SettingManager.h"
#include "app/home/MapPrimaryPanel.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "app/pk/RankManager.h"

namespace app {

// Logins up to the second count as new; from the third on, the campaign may come and the task
// guide no longer does.
static bool isNewChild() { return QB::Account->GetUserInfo().loginCount <= 2; }
static void open(UIPanelType panel, Args args = {}) { UIManager::Instance()->PushPanelAsync(panel, false, args); }

struct QBPopUpDayTaskGuide : QBIPopUpInfo {
  bool IsNeedShow() const override {
    return !IsShow && QB::Config->IsShowMapDayTaskGuide() && QB::Setting->GetBool(SettingKey::DayTaskGuide, true) &&
           isNewChild() && GuideManager::isWanted && UIManager::Instance()->Has(UIPanelType::NewUserGuide) &&
           !QB::Stage->IsDayTaskComplete(ID::usrId);  // it leads to the day's task
  }
  void Show() override {
    IsShow = true;
    // The guide page gets the way to the day's task as an argument, so it needs no knowledge of
    // the map.
    const Handler<> startAction = &MapPrimaryPanel::EnterDayTaskPnl;
    open(UIPanelType::NewUserGuide, {startAction});
  }
};

// A membership that renews itself there needs a telephone number, so this one asks until it has one.
struct QBPopUpPhoneBindTips : QBIPopUpInfo {
  bool IsNeedShow() const override {
    return isChannel(ChannelEnum::xiaomi_mobile) && !QB::Account->GetBindInfo().IsBindPhone() &&
           membership().isAutoMonth;
  }
  // IsShow stays false here, so the item is due again at each call until a number is bound. As
  // long as it is due, FirstDue doesn't get to the four items behind it.
  void Show() override { open(UIPanelType::BindPhoneTips); }
};

// What a family has paid for should outlast its device.
struct QBPopUpBindTips : QBIPopUpInfo {
  bool IsNeedShow() const override {
    return !IsShow && GuideManager::isWanted && !membership().isWhite && !QB::Account->GetBindInfo().IsBindThird() &&
           membership().isPayOrder() && QB::Config->IsForceBindShow();
  }
  void Show() override {
    IsShow = true;
    open(UIPanelType::BindTips);
  }
};

// What the operators' column says of the last season's pop-up; its first entry counts.
static QEMBOPopUpInfo GetPopUpInfo(const PageDetailResponseData& column) {
  // The name may stand in either the text or the description. Without a match the default record
  // is returned, whose show is false, so the pop-up stays away.
  constexpr const char* name = "season_home_popup";
  for (const auto& material : QEMBOParseHelper::MaterialsOf(column))
    if (material.text == name || material.description == name)
      return {.type = QEMBOPopUpType::HomeSeason, .show = asText(jsonOf(material.extra)["show"]) == "1"};
  return {};
}

// The item must be owned by a shared_ptr, as in the manager's list, because shared_from_this
// throws otherwise. The callbacks hold that pointer, so the item outlives both requests.
class QBPopUpSeasonRank : public QBIPopUpInfo, public std::enable_shared_from_this<QBPopUpSeasonRank> {
 public:
  void Init(Handler<> completion) override {
    // Cleared before asking, so an answer from an earlier Init can't make the pop-up due while the
    // new one is on its way.
    isNeedShow = false;
    const PageDetailsRequest column{.code = "QB_PopUp_Column", .showExtra = true};
    WebMgr::GetPageDetails(column, [=, self = shared_from_this()](const PageDetailsResponse& reply) {
      self->info = GetPopUpInfo(reply.data);
      // This is asked only once the column has been read, and completion waits for it, so both
      // halves of IsNeedShow are known when the item reports back.
      QB::Rank->NeedShowSeasonPopUp(ID::usrId, [=](bool isPending) {
        self->isNeedShow = isPending;
        completion();
      });
    });
  }
  bool IsNeedShow() const override { return !IsShow && info.show && isNeedShow; }
  void Show() override {
    IsShow = true;
    open(UIPanelType::SeasonHomePop);
  }

 private:
  QEMBOPopUpInfo info;
  bool isNeedShow = false;
};

struct QBPopUpLuaPop : QBIPopUpInfo {
  void Init(Handler<> completion) override { QEMBOCS2LuaBridge::LuaPopUpInit(completion); }
  bool IsNeedShow() const override { return !IsShow && QEMBOCS2LuaBridge::IsShowLuaPopUp(); }
  void Show() override {
    IsShow = true;
    QEMBOCS2LuaBridge::OpenLuaPanel("QBPopUp");
  }
};

// The operators' campaign never stands between a child and its games: it waits until the day's task is done.
struct QBPopUpCampaign : QBIPopUpInfo {
  void Init(Handler<> completion) override {
    // The request is only started here. Completion follows at once, so the login isn't held up by
    // the campaign's data.
    HomePopPanelConfig::Instance()->RequestData();
    completion();
  }
  bool IsNeedShow() const override {
    // The task guide needs a new child and an unfinished task, this one the opposite of both, so
    // the two are never due together.
    return !IsShow && !isNewChild() && QB::Stage->IsDayTaskComplete(ID::usrId) &&
           HomePopPanelConfig::Instance()->GetPopupEnable(userIsMember());
  }
  void Show() override {
    IsShow = true;
    open(UIPanelType::Activity);
  }
};

// The order of this list is the order of precedence: an item further down is reached only when
// none before it is due.
PopUpManager::PopUpManager()
    : popTypeList{std::make_shared<QBPopUpDayTaskGuide>(), std::make_shared<QBPopUpPhoneBindTips>(),
                  std::make_shared<QBPopUpBindTips>(),     std::make_shared<QBPopUpSeasonRank>(),
                  std::make_shared<QBPopUpLuaPop>(),       std::make_shared<QBPopUpCampaign>()} {}

void PopUpManager::Initialize(const std::string&, Handler<bool> completion) {
  // The count is the size of the list, so each Init has to call its completion exactly once, even
  // when it has nothing to load. The result passed on is true in every case.
  const Handler<> step = afterAll(int(popTypeList.size()), [=] { completion(true); });
  for (const auto& item : popTypeList) item->Init(step);
}

// The pointer is borrowed from the list, which keeps its items for as long as the manager lives.
QBIPopUpInfo* PopUpManager::FirstDue() const {
  for (const auto& item : popTypeList)
    if (item->IsNeedShow()) return item.get();
  return nullptr;
}

void PopUpManager::ShowPopUp() {
  if (QBIPopUpInfo* item = FirstDue()) item->Show();
}

APP_PART(PopUpManager)

static const StartStep popUps("pop-ups", StartStep::Login,
                              [](Handler<> done) { QB::PopUp->Initialize(ID::usrId, [=](bool) { done(); }); });

ANNOUNCE(popUpsOfTheMap) {
  MapPrimaryPanel::showPopUp = [] { QB::PopUp->ShowPopUp(); };
}

}  // namespace app
