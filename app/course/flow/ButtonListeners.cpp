// What a tile opens, and what it asks of the child first.
#include "app/account/AccountManager.h"
#include "app/content/QBDataDecodeHelper.h"
#include "app/content/StageManager.h"
#include "app/course/Visitor.h"
#include "app/course/flow/QBFlowLayoutGroupCreater.h"
#include "app/data/BuiltinTables.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/FreePlay.h"
#include "app/net/TrailManager.h"
#include "app/ui/OstrelMaterialType.h"
#include "app/ui/PanelMgr.h"

namespace app {
namespace {

using Decode = QBDataDecodeHelper;
using Material = OstrelMaterialType;
using FlowPage = QBFlowLayoutGroupCreater;

// Acts only for a charged rule with a limited number of uses, all spent, and a child who is no
// member. With a freeCount of 2 and 0 remaining it does; with a freeCount of 0, which sets no
// limit, it does not.
void tellWhenFreeAgain(const DataOperation& rule, int remaining) {
  if (rule.isCharge && rule.freeCount > 0 && remaining < 1 && !userIsMember()) FreePlay::UsedUp(1);
}

// Opens a game after the checks that may lead elsewhere. Units above 600 leave at once for the
// stand-alone games, which get the rule itself. Units below 400 must already be open, while those
// from 400 to 600 skip that check. Only then are the free uses weighed.
void OnClickGameBtn(Node& button, FlowPage& page, const QEMBOButtonUIData& datum) {
  constexpr int beforeChallenges = 400, beforeStandAlone = 600;
  page.TellClick(button, datum.objectCode);
  const int grade = Decode::ToGameIndex(datum.objectCode);
  const int unit = GradeTool::ToUnitByGrade(grade), level = GradeTool::ToLevelByGrade(grade);
  const DataOperation rule = Decode::ToOperation(datum.description);
  if (unit > beforeStandAlone) return PanelMgr::OpenIndieGameFromeHome(unit, level, rule.freeCount, rule.isCharge);

  const bool isTrialMember = QB::Auth->EqualAuth(QEMBOVipType::Experience);  // its free uses do not come back each day
  const std::string key = Decode::ToCounter(datum);
  // The key and the last argument must match those given to SetUseUFCount below, or a use would be
  // counted in one place and looked up in another.
  const int remaining = QB::Flow->GetUFOperation(key, rule.freeCount, !isTrialMember);
  if (unit < beforeChallenges && unit > QB::Stage->MaxOpenUnit()) return PanelMgr::OpenPopUpQB(Curriculum::promise);
  // A negative freeCount is always used up and 0 never is. A count of 2 is used up once remaining
  // falls below 1.
  const bool isUsedUp = rule.freeCount < 0 || (remaining < 1 && rule.freeCount != 0);
  if (isTrialMember && !rule.isCharge && isUsedUp) return PanelMgr::OpenOrderFromHomeGame(unit, level);
  // The click spends nothing yet. The count is handed to FreePlay under the game's name and made
  // when that game begins, so it has to be registered before the game is opened.
  FreePlay::Await(GradeTool::ToGameName(unit, level), [=] { QB::Flow->SetUseUFCount(key, !isTrialMember); });
  tellWhenFreeAgain(rule, remaining);
  // Free to play when the rule does not charge or a use is left. A charged game with none left is
  // still opened, but with false.
  PanelMgr::OpenGameFromHome(unit, level, !rule.isCharge || remaining > 0,
                             page.ColumnFlowLayout().GetColumNormalCode());
}

// Films follow the same rule as games, except that their uses come back each day for everyone and
// this handler counts none.
void OnClickContentBtn(Node& button, FlowPage& page, const QEMBOButtonUIData& datum) {
  page.TellClick(button, datum.objectCode);
  const DataOperation rule = Decode::ToOperation(datum.description);
  const int remaining = QB::Flow->GetUFOperation(Decode::ToCounter(datum), rule.freeCount, true);
  tellWhenFreeAgain(rule, remaining);
  PanelMgr::OpenContentVideo(datum.objectCode, !rule.isCharge || remaining > 0,
                             page.ColumnFlowLayout().GetColumSimpleCode());
}

void OnClickUnitBtn(Node& button, FlowPage& page, const QEMBOButtonUIData& datum) {
  page.TellClick(button, datum.objectCode);
  const int unit = Decode::ToUnit(datum.objectCode);
  DataOperation rule;
  // ParseFreeType also fills rule, so it must run before freeCount is read on the next line.
  const HomeUnitFreeType freeType = Decode::ParseFreeType(datum.description, rule);
  const bool hasUsesLeft = QB::Flow->GetUFOperation(Decode::ToCounter(datum), rule.freeCount, true) > 0;
  // Nobody is asked to pay for a unit that is not there yet: its route says so.
  if (userIsMember() || !QB::Stage->UnitIsOpen(unit)) return PanelMgr::OpenUnitFromHome(unit);

  using enum HomeUnitFreeType;
  // With TimesLoginFree the login is asked for only after the free uses are spent; LoginFree asks
  // from the first click. TimesFree has no such second way and goes to the order page once its
  // uses are gone.
  const bool needsLogin = freeType == LoginFree || (freeType == TimesLoginFree && !hasUsesLeft);
  if (freeType == NoFree || (freeType == TimesFree && !hasUsesLeft)) PanelMgr::OpenOrderPanelFromUnit(unit);
  else if (needsLogin && !QB::Account->GetBindInfo().IsBindThird()) PanelMgr::OpenLogin();
  else PanelMgr::OpenUnitFromHome(unit);
}

// Runs when the entry takes the focus, not on a click, so it may be called for an entry whose page
// already stands; the layout ignores that.
void OnSelectColumnMenuBtn(Node& button, FlowPage& page, const QEMBOButtonUIData& datum) {
  page.ColumnFlowLayout().ShowMenuColumns(datum.objectCode, button);
}

void OnClickColumnBtn(Node& button, FlowPage& page, const QEMBOButtonUIData& datum) {
  // TellClick returns the name under which the click was reported. The order page passes it on as
  // its source, or "home_order_button" when it is empty.
  const std::string told = page.TellClick(button, datum.objectCode);
  const UIPanelType panel = ColumnUIPanelJsonMgr::Instance()->GetUIPanel(datum.objectCode);
  switch (panel) {
    case UIPanelType::MapPrimary: return PanelMgr::OpenMapPrimaryFromHome();
    case UIPanelType::DayTask: return PanelMgr::OpenDayTaskFromHome();
    case UIPanelType::PKHome: return PanelMgr::OpenPKFromHome();
    case UIPanelType::Order:
      QB::Trail->EnterPanel(ID::usrId, "QB_homeBriskorder_button");
      return PanelMgr::OpenOrderPanelFromOrderBtn(told.empty() ? "home_order_button" : told, "order_Order");
    case UIPanelType::Login: return PanelMgr::OpenAccountInfoFromHome();
    case UIPanelType::PersonalCenter: return PanelMgr::OpenStudyReport();
    case UIPanelType::QBIndie: return PanelMgr::OpenIndie();
    case UIPanelType::QBChallenge: return PanelMgr::OpenChallengeFromHome();
    case UIPanelType::QBDayDayUp: return PanelMgr::OpenDaydayUp();
    // Panels that need no preparation are opened directly, as the table names them.
    default: return PanelMgr::Open(panel);
  }
}

void OnClickContentpkgBtn(Node& button, FlowPage& page, const QEMBOButtonUIData& datum) {
  page.TellClick(button, datum.objectCode);
  PanelMgr::OpenContentPkg(datum.objectCode);
}

// Replaces the first occurrence only; a text without the part comes back unchanged.
std::string replaced(std::string text, const std::string& part, const std::string& by) {
  const size_t at = text.find(part);
  return at == text.npos ? text : text.replace(at, part.size(), by);
}

// The two kinds share one base address, where AlbumUrl goes before the prefix if it is set. An
// album puts "manager" in place of "myAlbumType" and passes its code; an Evpage puts
// "ev/home.html" in place of "template.html" and passes its path.
void OnClickAlbumBtn(Node& button, FlowPage& page, const QEMBOButtonUIData& datum) {  // a web page
  page.TellClick(button, datum.objectCode);
  DataMgr::Instance()->AlbumCode = datum.objectCode;
  const std::string base = PathUtility::AlbumUrl.empty() ? PathUtility::ablumUrlPrefix : PathUtility::AlbumUrl;
  if (datum.type == Material::Album)
    PanelMgr::OpenH5FromHome(replaced(base, "myAlbumType", "manager") + "?code=" + datum.objectCode);
  else PanelMgr::OpenH5FromHome(replaced(base, "template.html", "ev/home.html") + "?path=" + datum.path);
}

void OnClickWebViewBtn(Node& button, FlowPage& page, const QEMBOButtonUIData& datum) {
  page.TellClick(button, datum.objectCode);
  PanelMgr::OpenH5FromHome(datum.path);
}

void OnClickImageBtn(Node&, FlowPage& page, const QEMBOButtonUIData&) {  // "back to the top"
  // The page is scrolled back before its default button is selected, so the selection is made on
  // the first screen.
  page.FlowLayoutColumn().ResetFlow();
  page.DefaltButtonSelect();
}

bool isUnit(const std::string& code) {
  return code.starts_with("QB_mobileUnit") || code.starts_with("QB_XiaomiTVUnit") || code.starts_with("QB_TVUnit");
}

}  // namespace

// Maps a material to its handler by type, and by the code's prefix where one type covers several
// things. Content starting with QB is a game and with CP a film. A ContentList that is no unit, or
// any type not listed, is logged and gets an empty listener.
IQBButtonListener QBButtonListenerFactory::Get(const QEMBOButtonUIData& datum) {
  const std::string &type = datum.type, &code = datum.objectCode;
  if (type == Material::Contentpkg) return &OnClickContentpkgBtn;
  if (type == Material::ContentList && isUnit(code)) return &OnClickUnitBtn;
  if (type == Material::Evpage || type == Material::Album) return &OnClickAlbumBtn;
  if (type == Material::Content && code.starts_with("QB")) return &OnClickGameBtn;
  if (type == Material::Content && code.starts_with("CP")) return &OnClickContentBtn;
  if (type == Material::Activity || type == Material::Viewpage) return &OnClickWebViewBtn;
  if (type == Material::ImageText) return &OnClickImageBtn;
  if (type == Material::Column)
    return QBUnifiedMaterialExtraHelper::GetExtra(datum.extra).Type == "menu" ? &OnSelectColumnMenuBtn
                                                                              : &OnClickColumnBtn;
  Log::Info("button code:" + datum.code + ", name:" + datum.name + ", Type:" + type);
  return {};
}

// Keeps one entry for each datum, in the same order and including empty ones, because the creators
// look up a listener by the datum's index.
std::vector<IQBButtonListener> QBButtonListenerFactory::Get(const ButtonSlot& slot) {
  std::vector<IQBButtonListener> listeners;
  for (const QEMBOButtonUIData& datum : slot) listeners.push_back(Get(datum));
  return listeners;
}

}  // namespace app
