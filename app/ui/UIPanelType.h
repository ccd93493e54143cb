// Every screen of the app has a number, which never changes, and a name: that of its class and its scene without
// the word "Panel". Set is the class SetPanel in SetPanel.cpp with the scene SetPanel.lua.
#pragma once
#include "app/core/NamedEnum.h"

namespace app {

// No entry carries a value, so its number follows from its place, counted from 0: Null is 0,
// WeixinUI 1, Activity 2. A new screen therefore belongs after RealName; one put in further up, or
// an entry taken out, would shift the number of each entry behind it. The spelling matters as much
// as the place, because names are made from it: a rename has to reach the class and the scene too.
// NoNet and NoNetwork are two different screens. Where a file says `using enum UIPanelType`, short
// entries such as Set, Win, Web and Order stand there without a prefix and can clash with other
// names.
NAMED_ENUM(UIPanelType, Null, WeixinUI, Activity, UpdateTips, Loading, MapPrimary, DayTask, Shop, Review, PKHomeMonth,
           PKHome, PKRule, NpcTalk, UnitTitle, PkSearch, LoadingGame, LoadingAB, QuitGame, Win, PKScene, PKOver, Report,
           Sign, Lottery, Award, Task, Set, LogOff, Stage, DayTaskFinish, HWDayTaskFinish, DayTaskPop, NoNet, QuitApp,
           PopWindow, QuitPKGame, WechatBind, GiftPop, PropTips, OrderOut, OrderMy, OrderFinish, OrderDsc, Order,
           HomePage, PopUseridError, DownloadTips, IntegralShop, Upgrade, Login, CoverAccount, BindTips, ForceBind,
           OrderChannel, ActionSheet, Letter, OrderTip, LoginPhone, ServiceTip, PrivateTip, ChildPrivateTip,
           IntegralDes, PopIntegralShopCostIntegral, PopIntegralShopShare, PopIntegralShopUseupDayCount,
           PopUnlockedSuccess, GetIntegralLog, AddIntegral, PopVMoneyNoEnough, PopShareSuccess, ShareHelpList, Lock,
           MobileLogin, QRPay, TakeInDayTask, MapPopUIContainer, Unbind, MobileBind, SignShare, GiftDetails,
           ConfirmOrder, AddAddress, AddressDetail, GiftOrder, PreOrder, ShareCommon, NoWeChatShare, Guide, GuideOrder,
           ChangeAccount, GoodsPaySuccess, CourseSelect, AwardCertificate, Webview, TaskReward, Season, SeasonRule,
           SeasonGift, SeasonNoGift, SeasonGiftExpired, SeasonGiftPop, SeasonNoAddressPop, SeasonHomePop, TouPing,
           PersonalCenter, EditInfo, StarsTips, ShareSpecific, EditBirth, Shopping, PotoFrames, FontPage, FreeLesson,
           SystemLesson, ExtraLesson, ExtraLessonMy, KeFu, EpisodeIntroduction, LiveIntroduction, VideoPlayer, LivePlay,
           Web, LessonNotLearnPop, DayTaskNotCompletePop, OrderZuvire, LawPrivacy, Lua, QBService, QBService2,
           LoginAggrementTips, QBExpCutToBlock, WinSingleGame, PageLoading, EyeShield, OrderAligenie, DayTaskGuide,
           BindPhoneTips, QBPopOfflineVideo, ParentClass, ParentClassFull, FreeReport, QBReportPop, QBIndie,
           QBIndieRank, QBIndieAward, QBIndieActivityRule, QBIndieAddress, QBLoadingIndieGame, QBQuitIndieGame,
           QBWinIndieGame, QBIndieList, QBOrderIndieGame, QBAdvise, QBIndieListRule, QBPopWindow, QBPassGamePop,
           QBChallenge, QBFlowCourse, NewUserGuide, QBDayDayUp, QBLoadingDayUpGame, QBDayUpTips, QBDayUpAward,
           QBDayUpMyAward, QBDayUpRule, QBDayUpCoinReceive, QBWinDayUpGame, QBDayUpScore, QBOrderExpired, NoNetwork,
           RealName)

}  // namespace app
