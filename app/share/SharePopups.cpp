/*
 * Runs the pop-ups around points for sharing: the offer to ask friends, the thanks after sharing,
 * and the list of those who helped. The offer gets the user's share record through ShareItem,
 * builds a personal link from it, and either draws that link as a QR code or sends it through
 * WeChat. When the user comes back from WeChat the thanks open. The list is filled from the
 * helpers passed in as arguments, while its balance is asked for separately.
 */
#include "app/share/SharePopups.h"

#include "app/account/AccountManager.h"
#include "app/account/IntegralData.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/res/ResourcesMgr.h"
#include "app/share/ShareItem.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/QRCode.h"
#include "app/ui/UIEventManager.h"

namespace app {

// ---- the offer ----

static const std::string TAG = "PopIntegralShopSharePanelDEBUG-";

void PopIntegralShopSharePanel::start() {
  for (const Ref<Node>& button : {closeBtn, btn_confirm})
    UIEventManager::AddOnClickHandler(button, {this, &PopIntegralShopSharePanel::OnCloseButtonClick});
  UIEventManager::AddOnClickHandler(
      btn_order, [] { PanelMgr::OpenOrderPanel("QB_orderSourcePointsStore_column", "order_Level", false, {}); });
  UIEventManager::AddOnClickHandler(btn_share_live, [this] { Share(ShareTo::Moments); });
  UIEventManager::AddOnClickHandler(btn_share_friend, [this] { Share(ShareTo::Friend); });

  // One of three views results. Under audit only iOSAuditObj shows. Otherwise, with WeChat, the
  // description and both share buttons show. Without WeChat it is the QR code if phones can reach
  // the service, and iOSAuditObj if they cannot.
  const bool mayShare = !QB::Config->IsAudit(), hasWechat = PlatformCallBack::IsWechatInstalled();
  for (const Ref<Node>& part : {descObj, btn_share_live, btn_share_friend}) part->setActive(mayShare && hasWechat);
  qrImg->setActive(mayShare && !hasWechat && Sharing::phonesReachService());
  // This reads what the two lines above have set, so it must come after them.
  iOSAuditObj->setActive(!descObj->active() && !qrImg->active());
  if (qrImg->active()) InitNoWechat();
}

void PopIntegralShopSharePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  const ToDoData* todoData = args.get<ToDoData>();
  // The order button shows unless the arguments ask to hide it; without arguments it shows.
  btn_order->setActive(!todoData || !todoData->hideOrderBtn);
  constexpr float placeOfOrder = 56;
  node("ways").position.y = btn_order->active() ? 0 : -placeOfOrder;
  WebMgr::AddAccessLog("QB_mallShare_column");
  Input::focus = closeBtn;
}

static std::string linkTo(const ActivityDO& activity, const QemboUserShare& share) {
  const GlobalConfig& config = *GlobalConfig::Instance();
  // A path that already starts with http is used as it stands; any other is put behind the image
  // prefix.
  const std::string server = activity.activityPath.starts_with("http") ? "" : PathUtility::UnitImagePrefix();
  return server + activity.activityPath + "?i=" + ID::usrId + "&invitationCode=" + share.inviteCode +
         "&shareId=" + share.id + "&learnDay=" + std::to_string(QB::Account->GetUserInfo().learnDay) +
         "&a=" + Base64Code::Encode(WebMgr::urlPrefix) + "&apkVersion=" + config.VersionCode() +
         "&appCode=" + config.appCode();
}
// The handler is called only while this panel still exists, and not at all when the record cannot
// be had; GetWithActivity has then told the user.
void PopIntegralShopSharePanel::GetLink(Handler<const ActivityDO&, const std::string&> complete) {
  ShareItem::GetWithActivity(TAG,
                             [self = Ref(this), complete](const ActivityDO& activity, const QemboUserShare& share) {
                               const std::string link = linkTo(activity, share);
                               Log::Debug(TAG + "分享链接：" + link);
                               if (self) complete(activity, link);
                             });
}

void PopIntegralShopSharePanel::InitNoWechat() {
  // A plain this is enough here because GetLink checks the panel before it calls.
  GetLink([this](const ActivityDO&, const std::string& link) { node("code").get<QRPicture>().Show(link); });
}

// A download follows the link, and the panel may close during it, so this holds a Ref and checks
// it again.
void PopIntegralShopSharePanel::Share(ShareTo type) {
  GetLink([self = Ref(this), type](const ActivityDO& activity, const std::string& link) {
    const std::string url = PathUtility::UnitImagePrefix() + jsonOf(activity.imageUrl)["img0"].text();
    // The name is fixed, so each share writes over the picture of the last one.
    const std::string picture = Files::dataPath() + "/wechatShareImg.png";
    ResMgr::SaveWWW(url, picture, [=](bool isThere) {
      if (!self) return;
      if (!isThere) return PlatformCallBack::Toast("分享失败");
      if (!PlatformCallBack::ShareWebpageToWX(int(type), link, activity.activityName, activity.description, picture))
        return;
      // Set up only after WeChat has taken the page, so a failed hand-over never leads to the
      // thanks.
      Sharing::Instance()->WhenBack(*self, [] {
        Log::Debug(TAG + "分享回来");
        PanelMgr::Open(UIPanelType::PopShareSuccess);
      });
    });
  });
}

COMPONENT(PopIntegralShopSharePanel)

struct PopShareSuccessPanel : BasePanel {
  Ref<Node> yesBtn;
  FIELDS(BasePanel, yesBtn)

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    WebMgr::AddAccessLog("QB_shareSuccess_column");
    UIEventManager::AddOnClickHandler(yesBtn, {this, &PopShareSuccessPanel::OnCloseButtonClick});
    Input::focus = yesBtn;
  }
  void OnBackHandler() override { OnCloseButtonClick(); }
};
COMPONENT(PopShareSuccessPanel)

// ---- who has helped ----

void ShareHelpListPanel::start() {
  UIEventManager::AddOnClickHandler(closeBtn, {this, &ShareHelpListPanel::OnCloseButtonClick});
  // The balance comes by its own request, so the rows may be there before it.
  IntegralData::Instance()->IntegralGet({this, &ShareHelpListPanel::ShowBalance});
}

void ShareHelpListPanel::OnEnter(const Args& args) {
  constexpr size_t longestName = 8;
  BasePanel::OnEnter(args);
  const ToDoData* given = args.get<ToDoData>();
  // The conditional yields a temporary copy, and the range binding to its member keeps the whole
  // of it alive during the loop. Without arguments the list is empty.
  for (const QemboUserShareHelpDO& one : (given ? *given : ToDoData()).shareList) {
    // The helper node serves as the pattern: it is copied for each friend and is not filled
    // itself.
    Node& row = helper->clone(contentView);
    row.setActive(true);
    setText(row.child("txt_description"), "好友“" + StringHelper::CutNickName(one.name, longestName) + "”为您助力成功");
    // Without an address the row keeps the picture of the pattern.
    if (!one.imageUrl.empty()) ResourcesMgr::Instance()->LoadImg2Sp(one.imageUrl, row.child("pic").get<Picture>());
  }
  WebMgr::AddAccessLog("QB_integralTips_column");
  Input::focus = closeBtn;
}

COMPONENT(ShareHelpListPanel)

}  // namespace app
