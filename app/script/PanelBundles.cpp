// The panels whose scenes may come from the server instead of with the app.
#include "app/core/StringHelper.h"
#include "app/script/QBLuaManager.h"

namespace app {

// The table is built on the first call and shared by all later ones, which get a reference to the
// same map.
const std::map<UIPanelType, QBLuaManager::ABInfo>& QBLuaManager::panelABDic() {
  // The pieces join into one text, so each line but the last must end with a space; without it
  // "PotoFrames" and "Task" would become one name.
  static const char* const names =
      "Award DayTask GuideOrder NpcTalk PersonalCenter Report Review UnitTitle Win EditBirth EditInfo PotoFrames "
      "Task TaskReward PKHome PKOver PKRule PKScene PkSearch QuitPKGame SignShare CourseSelect FontPage KeFu "
      "VideoPlayer SystemLesson FreeLesson LiveIntroduction LivePlay ExtraLesson ExtraLessonMy EpisodeIntroduction "
      "Shopping PopIntegralShopShare IntegralDes GiftPop GiftOrder GiftDetails GetIntegralLog ConfirmOrder "
      "AddAddress Lottery Unbind Set MobileBind MobileLogin ChangeAccount Season SeasonRule SeasonNoGift "
      "SeasonNoAddressPop SeasonHomePop SeasonGiftPop SeasonGift SeasonGiftExpired WinSingleGame WeixinUI "
      "WechatBind Webview Web Upgrade TouPing TakeInDayTask StarsTips Stage Sign Shop ShareSpecific ShareHelpList "
      "ShareCommon ServiceTip QuitGame QuitApp QRPay PropTips PrivateTip PreOrder PopWindow PopVMoneyNoEnough "
      "PopUseridError PopUnlockedSuccess PopShareSuccess PopIntegralShopUseupDayCount PopIntegralShopCostIntegral "
      "OrderTip Order OrderMy OrderFinish OrderZuvire OrderDsc OrderChannel NoWeChatShare QBService QBService2 "
      "QBExpCutToBlock LoginPhone Login LoginAggrementTips Lock Letter LessonNotLearnPop LawPrivacy IntegralShop "
      "HWDayTaskFinish HomePage Guide GoodsPaySuccess ForceBind DownloadTips DayTaskPop DayTaskNotCompletePop "
      "DayTaskFinish CoverAccount BindTips AwardCertificate AddressDetail AddIntegral Activity ActionSheet "
      "MapPrimary LoadingGame";
  static const std::map<UIPanelType, ABInfo> table = [] {
    std::map<UIPanelType, ABInfo> rows;
    // Both texts of a row derive from the name: "Award" gives "CSAward" and "AwardPanel".
    for (const std::string& name : StringHelper::Split(names, ' '))
      rows[parseEnum(name, UIPanelType::Null)] = {"CS" + name, name + "Panel"};
    return rows;
  }();
  return table;
}

}  // namespace app
