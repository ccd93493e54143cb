#include "app/course/UnitTiles.h"

#include "app/account/OrderDataMgr.h"
#include "app/account/OrderSource.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/GradeDataMgr.h"
#include "app/core/GlobalConfig.h"
#include "app/course/Visitor.h"
#include "app/data/DataMgr.h"
#include "app/data/FreePlay.h"
#include "app/gameshell/GameMgr.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/WebMgr.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/tween.h"
#include "engine/world.h"

namespace app {

// ---- both kinds ----

void UnitTile::start() {
  UIEventManager::AddOnClickHandler(node(), {this, &UnitTile::ClickButtonEvent});
  Button& button = node().get<Button>();
  button.selected.add({this, &UnitTile::OnCancelBtnSelectEvent});
  button.deselected.add({this, &UnitTile::OnCancelBtnDeselectEvent});
}

void UnitTile::ShowPart(const char* name, bool show) {
  if (const Ref<Node> part = node().find(name)) part->setActive(show);
}
void UnitTile::SetText(const char* name, const std::string& text) {
  if (const Ref<Node> part = node().find(name)) setText(*part, text);
}

void UnitTile::ShowFocus(bool isOn) {
  tween(node(), 0.2).scaleTo(isOn ? 1.1f : 1);
  ShowPart("selected", isOn);
}

void UnitTile::SpendOnceBegun(DayPlays plays, int unit) const {
  const bool hasGames = type == "content" || type == "contentlist";
  const Handler<> spend = [plays] { plays.Add(); };
  if (hasGames) FreePlay::Await("T" + std::to_string(unit) + "L", spend);
  else spend();
}

void UnitTile::ColumnPanel(UIPanelType pnl) {
  DataMgr::isPkHome = pnl == UIPanelType::PKHome;
  if (DataMgr::isPkHome) GameMgr::PushPkHome({}, false);
  else UIManager::Instance()->PushPanelAsync(pnl);
}

void UnitTile::DayTaskReview(int unit) {
  DataMgr::isUnitReview = true;
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTaskClg;
  GradeDataMgr::Instance()->SetClgUnit(unit);
  DayTaskPanel::Open(GradeDataMgr::Instance()->ChallengeClgUnit());
}

// ---- the fixed course ----

bool FixUnitManager::GetContainUnit(int unit) { return OrderDataMgr::Instance()->IsOpenUnit(unit); }
void FixUnitManager::PushPay() { PanelMgr::OpenOrderPanelFromOrderBtn("", ""); }
void FixUnitManager::PopWindow(const std::string& info, const std::string& sound) {
  UIManager::Instance()->PushPanelAsync(UIPanelType::PopWindow, false, {info, sound});
}
void FixUnitManager::DayTask() {
  DataMgr::isUnitReview = true;
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTask;
}
void FixUnitManager::ColumnPanel(UIPanelType pnl) {
  if (pnl == UIPanelType::Order) PushPay();
  else UnitTile::ColumnPanel(pnl);
}

void FixUnitManager::ClickButtonEvent() {
  if (MayOpen()) Open();
}

bool FixUnitManager::MayOpen() {
  if (GlobalConfig::Instance()->free || isFree || GetContainUnit(reviewUnit)) return true;
  const bool isList = type == "contentlist";
  if (!isLimitFree && isList) {
    KeepList(false);
    return false;
  }
  if (!isLimitFree) {
    WebMgr::AddAccessLog(OrderSourceLog::Instance()->GetOrderSourceCode());
    PushPay();
    return false;
  }
  const bool isOver = Plays().Count() > limitCount;
  DataMgr::Instance()->isLimitCountUseOver = isOver;
  Log::Debug(isOver ? "今天玩过限免次数，请明天再来玩"
                    : "今天这是第" + std::to_string(Plays().Count()) + "次玩这个限免游戏");
  if (!isOver) SpendOnceBegun(Plays(), reviewUnit);
  else if (!isList) {
    FreePlay::UsedUp(1);
    PushPay();
  }
  return !isOver || isList;
}

void FixUnitManager::Open() {
  if (type == "content") GameContentCotroller::OpenGame(reviewUnit, reviewLevel, false);
  else if (type == "column") ColumnPanel(uiPanelType);
  else if (type == "contentlist") KeepList(true);
  else if (type == "album") {
    Log::Debug("打开网页" + albumCode);
    if (const Ref<Node> cover = World::current().find("mengbanTang")) cover->get<Picture>().setEnabled(true);
  }
}

void FixUnitManager::KeepList(bool isFreePlay) const {
  DataMgr::isUnitReview = true;
  DataMgr::Instance()->isFreePlay = isFreePlay;
  DataMgr::Instance()->objectCode = objectCode;
}

void FixUnitManager::ResetCornerMarkerState() {
  const CornerRule rule(description);
  if (rule.HasWords()) SetText("cornerMarkerTex", rule.parts.back());
  if (rule.HasWords() || !rule.HasCorner()) ShowPart("cornerMarker", rule.HasWords());
  isFree = rule.isFree;
  isLimitFree = rule.isLimitFree;
  limitCount = rule.limitCount;
  if (isLimitFree) Plays().BeginDay();
  if (isFree) Plays().Forget();
  if (isFree || isLimitFree) HideLockGo();
}

void FixUnitManager::OnCancelBtnSelectEvent() {
  UnitTile::OnCancelBtnSelectEvent();
  ShowPictures(true);
}
void FixUnitManager::OnCancelBtnDeselectEvent() {
  UnitTile::OnCancelBtnDeselectEvent();
  ShowPictures(false);
}
void FixUnitManager::ShowChosen(bool isChosen) {
  ShowPart("normalRawImage", !isChosen);
  ShowPart("selectRawImage", isChosen);
}
void FixUnitManager::ShowPictures(bool hasFocus) {
  ShowChosen(hasFocus);
  if (leaveNormal) leaveNormal->ShowChosen(true);
  if (isIPFirst) imageOf(node("selectRawImage")) = hasFocus ? hasTextTexture2D : noTextTexture2D;
}

void FixUnitManager::LoadSpineAni() {
  ResourcesMgr::Instance()->LoadAssetbundleServer(spineName, *this, [this](std::shared_ptr<Bundle> bundle) {
    Node* animation = bundle ? bundle->make() : nullptr;
    if (!animation) return Log::Error("加载动画Spine出错" + spineName);
    node("spinePos").add(animation);
    animation->position = {};
    animation->scale = {rectX, rectY, 1};
  });
}

void FixUnitManager::Reset() {
  ShowPart("loadingObj", true);
  SetText("name", "");
}

// ---- the automatic course ----

bool AutoUnitManager::MayOpen() {
  if (uiPanelType == UIPanelType::MapPrimary || userIsMember()) return true;
  if (!isFree || !isLimitFree) return isFree;
  const bool wasPlayed = Plays().Count() != 0;
  Log::Debug(wasPlayed ? "今天玩过限免" : "今天没有玩过限免");
  if (wasPlayed) FreePlay::UsedUp(1);
  else SpendOnceBegun(Plays(), type == "contentlist" ? reViewUnit : reviewUnit);
  return !wasPlayed;
}

void AutoUnitManager::ClickButtonEvent() {
  if (!MayOpen()) return ColumnPanel(UIPanelType::Order);
  if (type == "content") {
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Home;
    PanelMgr::Open(UIPanelType::LoadingGame, {LoadingGamePanel::Param::Create(reviewUnit, reviewLevel, false)});
  } else if (type == "column") PanelMgr::Open(uiPanelType);
  else if (type == "contentlist") DayTaskReview(reViewUnit);
  else if (type == "album") DataMgr::isWebPnl = true;
}

void AutoUnitManager::ResetCornerMarkerState() {
  if (description == "限免") {
    isFree = isLimitFree = true;
    Plays().BeginDay();
  } else if (description != "免费" && description != "热门" && description != "最新") ShowPart("cornerMarker", false);
  SetText("cornerMarkerTex", description);
}

COMPONENT(FixUnitManager)
COMPONENT(AutoUnitManager)

}  // namespace app
