// The pop-up of a campaign: a picture, and a button to a page of the app or to a web activity. It goes by itself.
#include "app/account/OrderSource.h"
#include "app/account/WebPanel.h"
#include "app/activity/HomePopPanelConfig.h"
#include "app/activity/PageParts.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/net/WebMgr.h"
#include "engine/tween.h"

namespace app {
using namespace parts;

// Two things can end the pop-up: the routine started in OnEnter, and the child's press on a
// button. What it shows and where its button leads both come from HomePopPanelConfig, read at the
// moment of use.
class ActivityPanel : public BasePanel {
 public:
  void wake() override {
    BasePanel::wake();
    onClick(node("closeBtn"), {this, &ActivityPanel::OnCloseButtonClick});
    onClick(node("confirmBtn"), {this, &ActivityPanel::OnConfirmBtnClick});
    // The showing counts as soon as the panel wakes, so one that is closed at once still uses up a
    // part of the day's share.
    config().SetTimeStamp();
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    WebMgr::AddAccessLog("QB_sytc_column");
    setText(node("words"), config().caption);
    // With a web activity behind the button the caption from the layout stays, and an empty text
    // leaves it alone too.
    if (!config().PopupActivity().Enable() && !config().btnText.empty()) setText(node("btnTxt"), config().btnText);
    if (!config().bgImgUrlName.empty())
      ImageMgr::Instance()->Show(WebMgr::imageUrlPrefix + config().bgImgUrlName,
                                 node("backgroundImage").get<Picture>());
    UIEventManager::SetAsDefault(node("closeBtn"));
    // Kept in a member so that OnConfirmBtnClick can stop it.
    closing = CloseInTime();
  }

 private:
  static constexpr double fading = 1;
  static const HomePopPanelConfig& config() { return *HomePopPanelConfig::Instance(); }

  // Waits out the configured seconds, then goes on waiting frame by frame while inThisPanel is
  // false, so the fade does not begin before the panel has its turn.
  Routine CloseInTime() {
    co_await seconds(config().PopupShowTime());
    while (!inThisPanel) co_await nextFrame();
    co_await tween(node(), fading).fadeTo(0);  // a press that comes a little late does not reach the page below
    OnCloseButtonClick();
  }

  void OnConfirmBtnClick() {
    logClick("QB_popup_button");
    // Must come before the next page opens, or the timer would run on and call OnCloseButtonClick
    // while the child is elsewhere.
    closing.stop();
    if (config().PopupActivity().Enable()) EnterActivity();
    else EnterColumnPage();
  }

  static void EnterActivity() {
    const std::pair<const char*, std::string> facts[] = {{"userId", ID::usrId},
                                                         {"appCode", GlobalConfig::Instance()->appCode()},
                                                         {"api", WebMgr::urlPrefix},
                                                         {"o", H5PayHelp::h5OrderMain()},
                                                         {"activityCode", config().PopupActivity().GetActivityCode()},
                                                         {"actionCode", config().ActionCode()},
                                                         {"apkVersion", AppConfig::apkVersion},
                                                         {"entry", AppConfig::entry}};
    std::string url = config().ActivityPath();
    // The address grows by one parameter a turn, so the facts arrive in the order of the table.
    for (const auto& [key, value] : facts) url = StringExtention::AppendUrlParam(url, key, value);
    Log::Debug("ActivityPanel-OnConfirmBtnClick URL:" + url);
    UIManager::Instance()->PushPanel(UIPanelType::Webview, true, {WebviewPanel::Intent{url}});
  }

  // Three outcomes: the activity column opens its url with the pop-up not closed here, the two
  // order columns close it and open the order page, and any other link just closes it.
  void EnterColumnPage() {
    const std::string& link = config().link;
    if (link == "QB_Activity_Column")
      return UIManager::Instance()->PushPanel(UIPanelType::Web, true,
                                              {WebPanel::Param::Create(config().url, "", QEMBOH5Type::UnKnown)});
    OnCloseButtonClick();
    if (link != "QB_briskorder_column" && link != "QB_ZMTH_column") return;
    // Set before the order panel opens, so that the stage is already noted when that panel starts.
    OrderEntry::Instance()->SetOrderEntry(DataMgr::Instance()->stageTypeCurrent);
    PanelMgr::OpenOrderPanel("20180920_orderSourceOrder_column", "order_MapOrder", false, {});
  }

  Routine closing;
};

COMPONENT(ActivityPanel)

}  // namespace app
