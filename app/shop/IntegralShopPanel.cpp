// The points shop: battles, courses, memberships and goods in one long list. Beside it the log of points and their
// rules.
#include "app/account/AuthManager.h"
#include "app/account/IntegralData.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/order/ClosablePanel.h"
#include "app/share/ShareItem.h"
#include "app/shop/LayoutGroups.h"
#include "app/shop/ShopViews.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/ScrollList.h"
#include "engine/controls.h"
#include "engine/files.h"

namespace app {

// Holds the number of log rows at the last showing of GetIntegralLogPanel; ShowBadge measures the
// present log against it.
constexpr const char* rowsSeen = "ReadIntegralLogCount";  // a preference

// OnEnter asks for the page while there are no zones, and InitLayout then builds them over several
// frames. Greet runs on entering and on each return, so the balance and the membership message are
// brought up to date both times.
class IntegralShopPanel : public ClosablePanel {
 public:
  Ref<Node> btn_integral_add, btn_message, btn_myorder, btn_integral_des, srollViewContent, icon_group_title,
      board_totop, unlock_message, welcome;
  Ref<Text> txt_integral_num, txt_unlock_message, txt_unlocktoday_message;
  FIELDS(ClosablePanel, btn_integral_add, btn_message, btn_myorder, btn_integral_des, srollViewContent,
         icon_group_title, board_totop, unlock_message, welcome, txt_integral_num, txt_unlock_message,
         txt_unlocktoday_message)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void destroyed() override;

 private:
  void Greet();
  void AskPage();
  void OnPage(const QemboMobileFreePageResponse& reply);
  Routine InitLayout(std::vector<PageMaterialGroup> groups);
  template <class Zone>
  Zone& AddZone(const PageMaterialGroup& group, const std::string& title, const std::string& kind);
  void OnUp2Top();
  void UpdateLessonUI(const LayoutLessonGroup::UIData& uiData);
  void UnlockMessageUI() { unlock_message->setActive(!userIsMember()); }
  void ShowBalance(int balance);
  void OnWelcomed(int balance);
  void GetIntegraLogList() { ShopManager::GetIntegralLog(ID::usrId, {this, &IntegralShopPanel::ShowBadge}); }
  void ShowBadge(const GetIntegralLogByPageResponse& reply);

  // Owns the zones. lessonGroup below points at one of them and stays null until the page's course
  // group is reached, which is why OnResume tests it.
  std::vector<std::unique_ptr<LayoutGroupBase>> zones;
  Ref<LayoutLessonGroup> lessonGroup;
};

// Picks one of the two board pictures in wake, and decides in ShowBalance whether an empty balance
// is offered welcome points.
static bool isVendorStore() {
  const ChannelEnum channel = GlobalConfig::Instance()->RuntimeConfig.channel;
  return channel == ChannelEnum::huawei_mobile || channel == ChannelEnum::vivo_mobile;
}

void IntegralShopPanel::wake() {
  ClosablePanel::wake();
  node("board_menu/img_board_bg").setActive(!isVendorStore());
  node("board_menu/img_board_bg_huawei").setActive(isVendorStore());
  UIEventManager::AddOnClickHandler(btn_integral_des, [] { PanelMgr::Open(UIPanelType::IntegralDes); });
  UIEventManager::AddOnClickHandler(btn_message, [] { PanelMgr::Open(UIPanelType::GetIntegralLog); });
  UIEventManager::AddOnClickHandler(btn_myorder, [] { PanelMgr::Open(UIPanelType::GiftOrder); });
  UIEventManager::AddOnClickHandler(btn_integral_add, [] {  // to vouchers only where a family can buy some
    const bool hasVouchers = QB::Config->GetH5Config(QEMBOH5Type::DianQuanRecharge);
    PanelMgr::Open(hasVouchers ? UIPanelType::AddIntegral : UIPanelType::IntegralDes);
  });
}

void IntegralShopPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  Log::Debug("SHAREDEBUG-.OnEnter()");
  DataMgr::Instance()->IsIntegralShop = true;
  watchLog(*this, {this, &IntegralShopPanel::GetIntegraLogList});
  ShareItem::ShowNewHelpers();
  Greet();
  // A later entry finds the zones in place and does not build them a second time.
  if (zones.empty()) AskPage();
}

void IntegralShopPanel::OnResume() {
  ClosablePanel::OnResume();
  Log::Debug("SHAREDEBUG-.OnResume()");
  // A press on a course records the unlock without redrawing the tiles, so the marks and counts
  // are read again on the way back.
  if (lessonGroup) lessonGroup->UpdateUI();
  GetIntegraLogList();
  ShareItem::ShowNewHelpers();
  Greet();
}

void IntegralShopPanel::Greet() {
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->PlayBGM("BGMMain");
  WebMgr::AddAccessLog("QB_pointsStore_column");
  UnlockMessageUI();
  IntegralData::Instance()->IntegralGet({this, &IntegralShopPanel::ShowBalance});
}

void IntegralShopPanel::destroyed() {
  // The flag was set in OnEnter. The instance is tested first because it may already be gone when
  // the panel is destroyed.
  if (DataMgr::Instance()) DataMgr::Instance()->IsIntegralShop = false;
  // The zones load their pictures under this same panel type, so this call matches what they put
  // there.
  ImageMgr::Instance()->ClearImageCache(int(UIPanelType::IntegralShop));
}

// ---- the zones ----

void IntegralShopPanel::AskPage() {
  Log::Debug("SHAREDEBUG-===========================积分商城接口请求");
  QemboMobileFreePageRequest request;
  request.pageCode = "QB_androidStore_column";
  request.shareCode = ShareItem::SHARE_ACTIVITY_CODE;
  request.categoryCode = "Study";
  request.type = IntegralData::goldType;
  WebMgr::GetMobileFreePage(request, {this, &IntegralShopPanel::OnPage});
}

void IntegralShopPanel::OnPage(const QemboMobileFreePageResponse& reply) {
  // AskPage is handed over as the way to try again; with a code other than zero no zone is built.
  showNotice(node(), reply.code, {this, &IntegralShopPanel::AskPage});
  if (!reply.code) InitLayout(reply.data.page.groups);
}

// Puts the title into the list before Init adds the grid, so that the grid stands below it. The
// kind chooses the prefabs: "vip" takes item_vip for the tiles and content_vip for the grid. Zone
// must derive from LayoutGroupBase.
template <class Zone>
Zone& IntegralShopPanel::AddZone(const PageMaterialGroup& group, const std::string& title, const std::string& kind) {
  Node& heading = addCopy(*icon_group_title, srollViewContent);
  setText(heading.child("name"), title);
  const LayoutGroupBase::Views views{heading, srollViewContent, node("item_" + kind), node("content_" + kind)};
  // Each zone is allocated on its own, so the reference returned here and lessonGroup stay valid
  // when the vector grows.
  zones.push_back(std::make_unique<Zone>(this, group, views));
  zones.back()->Init();
  return static_cast<Zone&>(*zones.back());
}

// Takes the groups by value, because the routine goes on over many frames while the reply it came
// from may be gone after the first.
Routine IntegralShopPanel::InitLayout(std::vector<PageMaterialGroup> groups) {
  for (const PageMaterialGroup& group : groups) {
    // The zones follow the order of the page's groups, and a group with none of these four names
    // gets no zone.
    if (group.name == "dezaPK") AddZone<LayoutHorizontalGroup>(group, "对战专区", "horizontal");
    if (group.name == "会员专区") AddZone<LayoutGoodGroup>(group, group.name, "vip");
    if (group.name == "商品专区") AddZone<LayoutGoodGroup>(group, group.name, "good");
    if (group.name == "课程专区") {
      lessonGroup = AddZone<LayoutLessonGroup>(group, group.name, "lesson");
      // Subscribed before the build, because the build ends in UpdateUI, which leads to the first
      // report of the counts.
      lessonGroup->SubscribUpdateBaseMessageUI({this, &IntegralShopPanel::UpdateLessonUI});
      // Waits for the whole course zone, so that the zones after it are not built in the same
      // frames.
      co_await lessonGroup->InitUICrt();
    }
    // One frame passes between groups, which spreads the work of a long page.
    co_await nextFrame();
  }
  // Added after the last zone, so that the way back to the top stands at the foot of the list.
  Node& board = addCopy(*board_totop, srollViewContent);
  UIEventManager::AddOnClickHandler(board.child("icon"), {this, &IntegralShopPanel::OnUp2Top});
}

void IntegralShopPanel::OnUp2Top() {
  Log::Debug("SHAREDEBUG-返回到顶部");
  // Moves the focus off the icon at the foot of the list, which is about to scroll out of view.
  Input::focus = closeBtn;
  srollViewContent->parent()->get<ScrollView>().scrollTo({}, 0.3);
}

// ---- the bar ----

void IntegralShopPanel::UpdateLessonUI(const LayoutLessonGroup::UIData& uiData) {
  // Joins a count and its limit: 3 and 20 give "3/20".
  const auto of = [](int count, int most) { return std::to_string(count) + "/" + std::to_string(most); };
  txt_unlock_message->text = "已经解锁：" + of(uiData.unlockedWeek, uiData.unlockedWeek_limit) + "（" +
                             IntegralShopBusinessData::LastsUntil() + "）";
  txt_unlocktoday_message->text = "今日免费：" + of(uiData.unlockedToday, uiData.unlockedToday_limit);
}

void IntegralShopPanel::ShowBalance(int balance) {
  txt_integral_num->text = IntegralData::Told(balance);
  // Only a balance of exactly 0 leads to the offer. Greet asks for the balance on each return, so
  // a child still at 0 comes through here again.
  if (balance == 0 && isVendorStore()) offerWelcomePoints({this, &IntegralShopPanel::OnWelcomed});
}

void IntegralShopPanel::OnWelcomed(int balance) {
  // Writes the text directly instead of calling ShowBalance, so that this answer cannot start
  // another offer.
  txt_integral_num->text = std::to_string(balance);
  showForAWhile(*this, welcome);
}

void IntegralShopPanel::ShowBadge(const GetIntegralLogByPageResponse& reply) {
  if (reply.code) return;
  // With 10 rows seen and 12 in the log the mark appears; once the log has been shown, 12 is
  // stored and 12 > 12 hides it. After a failed request the mark stays as it was.
  btn_message->child("icon_message_bg").setActive(int(reply.data.dataList.size()) > Preferences::integer(rowsSeen));
}

// ---- the log of points ----

class GetIntegralLogPanel : public ClosablePanel {
 public:
  Ref<ScrollList> contentView;
  Ref<Text> txt_integral;
  FIELDS(ClosablePanel, contentView, txt_integral)

  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    WebMgr::AddAccessLog("QB_integralRecord_column");
    Load();
  }

 private:
  // Also the way to try again after a failed log request, so the balance is asked for anew along
  // with the rows.
  void Load() {
    QB::Shop->SetIntegralLogRead(ID::usrId);
    IntegralData::Instance()->IntegralGet({this, &GetIntegralLogPanel::ShowBalance});
    ShopManager::GetIntegralLog(ID::usrId, {this, &GetIntegralLogPanel::ShowLog});
  }
  void ShowBalance(int balance) { txt_integral->text = "当前积分：" + IntegralData::Told(balance); }

  void ShowLog(const GetIntegralLogByPageResponse& reply) {
    showNotice(node(), reply.code, {this, &GetIntegralLogPanel::Load});
    if (reply.code) return;
    const std::vector<IntegralLog>& rows = reply.data.dataList;
    // Stored only after a good reply, so a log that failed to load does not count as seen.
    Preferences::set(rowsSeen, int(rows.size()));
    node("noRows").setActive(rows.empty());
    contentView->node().setActive(true);
    // The lambda keeps its own copy of the rows, since the list may bind a row after the reply is
    // gone. It is set before Show so that the list has it when rows are drawn.
    contentView->bind = [rows](Ref<Node> row, int index) { ShowRow(*row, rows.at(size_t(index))); };
    contentView->Show(int(rows.size()));
  }

  static void ShowRow(Node& row, const IntegralLog& entry) {
    setText(row.child("txt_description"), entry.description);
    setText(row.child("txt_add_integral"), entry.count);
    setText(row.child("txt_add_date"), entry.addTime);
    // The count is text with its sign: "+20" is drawn in red, "-50" in the dark colour.
    row.child("txt_add_integral").get<Text>().color = entry.count.starts_with('+') ? "#D2283C" : "#3D2C6B";
  }
};

// ---- the rules of points ----

class IntegralDesPanel : public ClosablePanel {
 public:
  Ref<Node> integralDes_tag, integralDes_des, contentView;
  FIELDS(ClosablePanel, integralDes_tag, integralDes_des, contentView)

  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    WebMgr::AddAccessLog(column);
    Load();
  }

 private:
  static constexpr const char* column = "QB_jfsm_column";
  void Load() {
    WebMgr::UnitColumnGet({{}, GlobalConfig::Instance()->appCode(), column}, {this, &IntegralDesPanel::ShowRules});
  }

  // Adds the rules from the group named 积分说明 and passes over other groups. A failed reply returns
  // before anything is added, so trying again does not double the list.
  void ShowRules(const UnitColumnResponse& reply) {
    Log::Debug("IntegralDesPanelDEBUG-积分规则");
    showNotice(node(), reply.code, {this, &IntegralDesPanel::Load});
    if (reply.code) return;
    for (const UnitColumnGroup& group : reply.data.groups)
      if (group.name == "积分说明")
        for (const UnitColumnMaterials& rule : group.materials) AddRule(rule);
  }

  // Each rule becomes two neighbours in the list, its tag and then its text, so the order of the
  // two copies matters.
  void AddRule(const UnitColumnMaterials& rule) {
    setText(addCopy(*integralDes_tag, contentView).child("txt_tag"), rule.name);
    Text& text = addCopy(*integralDes_des, contentView).get<Text>();
    text.text = rule.text;
    // Measured after the text is set, so that a long rule makes its node taller and does not run
    // into the next tag.
    text.node().size.y = text.extent().y;
  }
};

COMPONENT(IntegralShopPanel)
COMPONENT(GetIntegralLogPanel)
COMPONENT(IntegralDesPanel)

}  // namespace app
