#include "app/report/ReportPanel.h"

#include <algorithm>
#include <set>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/StartStep.h"
#include "app/content/AbilityRadar.h"
#include "app/content/EntranceManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/BuiltinTables.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/gameshell/GameRooms.h"
#include "app/net/ID.h"
#include "app/report/PrizeArt.h"
#include "app/report/QRMgr.h"
#include "app/report/UnitReport.h"
#include "app/res/SoundComponent.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/tween.h"

namespace app {

// One end of a unit may be shown several times: as a preview, again, and in full after paying.
struct UnitEnds : Singleton<UnitEnds> {
  std::set<int> settled;  // units whose last end was paid for and told to the parents
};

void ReportPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(CloseBtn, {this, &ReportPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(OrderBtn, {this, &ReportPanel::OnClickOrderBtn});
  UIEventManager::AddOnClickHandler(SoundBtn, {this, &ReportPanel::OnClickSoundBtn});
  for (Node* section : Items->children())
    if (const Ref<Node> lock = section->find("Lock"))
      UIEventManager::AddOnClickHandler(lock, {this, &ReportPanel::OnLockClick});
  scrollView->moved.add({this, &ReportPanel::ScrollValueChange});
}

void ReportPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) m_param = *given;
  m_param.unit = std::max(m_param.unit, 1);
  reportInfo = ReportOf(m_param.unit, m_param.isFree, m_param.isUnitEnd);
  soundNames = {reportInfo.goodSound, reportInfo.poorSound, reportInfo.soundConclusion};
  SoundComponent::Instance()->DownloadSounds(soundNames, *this, {});
  WebMgr::AddAccessLog("20180920_report_button");
  SoundMgr::Instance()->StopAllClip();

  GetUserScore();
  if (m_param.isUnitEnd) SettleUnitEnd();
  LoadPrize();
  ShowLeftPnl();
  ShowItems();
  LoadTexts();
  tween(OrderBtn, 1.25).scaleTo(1.2f).ease(Ease::Linear).yoyo(-1);
  Input::focus = SoundBtn;
}
void ReportPanel::OnResume() {
  BasePanel::OnResume();
  if (!soundCor.running()) SoundMgr::Instance()->StopAllClip();
  if (IsUnlocked()) ShowItems();  // it may have been bought meanwhile
}
void ReportPanel::OnExit() {
  BasePanel::OnExit();
  Hide();
  StopSpeaking();
}

bool ReportPanel::IsUnlocked() const { return userIsMember(); }
void ReportPanel::OnClickOrderBtn() {
  StopSpeaking();
  PanelMgr::OpenOrderPanel("QB_orderReport_column", "order_UnitReport", false, {});
}

// ---- the unit at a glance ----

static void showRadar(Node& radar, const QEMBOUnitScoreInfo& scores) {
  ShowAbilities(radar, scores);
  for (const auto& [ability, score] : scores.abilityScore) Log::Debug("单元成绩报告雷达图：" + std::to_string(score));
  radar.child("questionImg").setActive(scores.abilityScore.empty());
}

void ReportPanel::GetUserScore() {
  const StageManager& stage = *QB::Stage;
  m_unitScore = m_param.isFree      ? stage.GetFreeUnitScore(m_param.unit)
                : m_param.isUnitEnd ? stage.GetUnitLatestScore(m_param.unit)
                                    : stage.GetUnitScore(m_param.unit);
  scoreUnitTxt->text = std::to_string(m_unitScore.totalScore);
  unitCoinTxt->text = "+" + std::to_string(UnitCoins(m_unitScore));
  unitCoinTxt->node().parent()->setActive(m_param.isUnitEnd);
  showRadar(node("Radar"), m_unitScore);
  SoundMgr::Instance()->PlayClip("EffectWinNum");
}

void ReportPanel::SettleUnitEnd() {
  if (!UnitEnds::Instance()->settled.insert(m_param.unit).second) return;
  QB::Account->AddUserCoins(ID::usrId, UnitCoins(m_unitScore), "通关奖励", {});
  SendReport();
}

void ReportPanel::SendReport() {
  if (!QB::Stage->IsDayTaskComplete(ID::usrId)) return Log::Debug("没有完成今日任务，不发送报告");
  const int current = userIsMember() ? QB::Account->GetUserInfo().currentUnit() : QB::Stage->GetCurrentFreeUnit();
  if (m_param.unit != current) return;
  QB::Account->GetUserInfo(ID::usrId, [report = reportInfo](const QEMBOUserInfo& user) {
    DataMgr::Instance()->SetOpenId(user.wechatId);
    if (user.isBindWechat == "Y") QRMgr::SendReport(report.unit, report);
  });
}

void ReportPanel::LoadPrize() {
  const std::vector<std::string> codes = UnitTaskJsonMgr::Instance()->GetUnitPrize(m_param.unit);
  const std::vector<Node*>& places = prizeTrans->children();
  for (size_t i = 0; i < places.size(); ++i) {
    int id = 0;
    const bool isThere = i < codes.size() && codes.size() <= places.size() && readNumber(codes[i], id);
    places[i]->setActive(isThere && ShowPrize(*places[i], id));
  }
}

Routine ReportPanel::ShowLeftPnl() {
  unitTxt->text = m_param.isFree ? "免费单元" : "第" + std::to_string(m_param.unit) + "单元";
  ShowStarUI(m_unitScore.star());
  particle->setActive(true);
  co_await at(2.5);
  particle->setActive(false);
  co_await at(4);
  co_await ShowRightPnl();
  const bool isUnheard = node("Red").active();
  if (m_param.isUnitEnd && isUnheard && inThisPanel) OnClickSoundBtn();  // the child who sits here cannot read
}

Routine ReportPanel::ShowStarUI(int count) {
  SoundMgr::Instance()->PlayClip("reportStar" + std::to_string(std::max(count, 1)));
  for (int i = 1; i <= 3; ++i) starObjs->child("star" + std::to_string(i) + "/star").setActive(i <= count);
  for (; count > 0; --count) {
    SoundMgr::Instance()->PlayClip("EffectWinStar" + std::to_string(count));
    co_await seconds(0.3);
  }
}

// The friend makes room for the figures.
Routine ReportPanel::ShowRightPnl() {
  tween(mascotObj, 1).moveBy({1000, 0}).then([this] { mascotObj->setActive(false); });
  co_await at(0.5);
  learnTimeTxt->text = OneDecimal(m_unitScore.totalTime / 60.);
  currectCountTxt->text = std::to_string(m_unitScore.correctCount);
  currectRateTxt->text = OneDecimal(m_unitScore.correctPercent * 100);
  perLearnTimeTxt->text = OneDecimal(m_unitScore.avgTime);
  SoundMgr::Instance()->PlayClip("EffectWinNum");
  co_await at(0.6);
  const Vec place = fenxiPnl->position;
  fenxiPnl->position.y += 600;
  fenxiPnl->setActive(true);
  co_await tween(fenxiPnl, 1).moveTo(place);
}

// ---- the sections ----

template <class Row> static Row rowOf(const std::vector<Row>& table, auto number) {  // an empty one until it has come
  return size_t(number) < table.size() ? table[size_t(number)] : Row();
}
static std::string marked(const char* color, const std::string& text) {
  return std::string("<c=") + color + "><b>" + text + "</b></c>";
}
static std::string abilityName(ScoreTypeEnum ability) { return Description(ability) + "能力"; }
static std::string amongPeers(ScoreTypeEnum ability, const char* color, const std::string& side, int percent) {
  return "宝贝的\n" + abilityName(ability) + marked(color, side + "\n" + std::to_string(percent) + "%") + "\n同龄儿童";
}

void ReportPanel::LoadTexts() {
  const Handler<> arrived = afterAll(3, {this, &ReportPanel::ShowItems});
  const auto into = [self = Ref(this), arrived](auto& table) {
    return [self, arrived, &table](const auto& rows) {
      if (self) table = rows;
      arrived();
    };
  };
  QB::Stage->GetReportAdviceJson(into(reportAdviceJsons));
  QB::Stage->GetReportJson(into(reportJsons));
  QB::Stage->GetReportScoreLevelJson(into(reportScoreLevelJsons));
}

void ReportPanel::ShowItems() {
  ShowGood();
  ShowPoor();
  ShowOutlook();
  setText(node("OrderBtn/Title"), IsUnlocked() ? "限时优惠，延长会员" : "订购课程，解锁报告");
  LinkSections();
}

void ReportPanel::ShowGood() {
  const ScoreTypeEnum good = reportInfo.goodEnum;
  setText(node("Good/TypeText"), abilityName(good));
  setText(node("Good/BodyText"), rowOf(reportJsons, good).explain);
  setText(node("Good/ReviewText"), amongPeers(good, "#EE4501", "超过", reportInfo.goodPercent));
  setText(node("Good/AdviceText"),
          GetGoodAdviceByScore(rowOf(reportScoreLevelJsons, good), reportInfo.goodScore, reportInfo.goodAdvice));
}

void ReportPanel::ShowPoor() {
  const ScoreTypeEnum poor = reportInfo.poorEnum;
  setText(node("Poor/TypeText"), abilityName(poor));
  setText(node("Poor/BodyText"), rowOf(reportJsons, poor).explain);
  setText(node("Poor/ReviewText"), amongPeers(poor, "#007EFF", "低于", reportInfo.poorPercent));
  setText(node("Expression/TitleText"), "影响【" + abilityName(poor) + "】的表现因素有：");
  setText(node("AdviceBody"), GetRandAdvices(rowOf(reportAdviceJsons, poor), reportInfo.poorAdvice));
  ShowPictures("Expression", reportInfo.poorInfos, false);
  ShowPictures("Recommended", reportInfo.recommendInfos, true);
  ShowLock("Expression", "Icons");
  ShowLock("Advice", "AdviceBody");
}

void ReportPanel::ShowPictures(const std::string& section, const std::string& codes, bool isRecommended) {
  const std::vector<Node*>& slots = node(section + "/Icons").children();
  const std::vector<std::string> drawn = StringHelper::Split(codes, '@');
  for (size_t i = 0; i < std::min(slots.size(), drawn.size()); ++i) {
    // "Math_2". Codes that were kept from an earlier report may name another ability.
    const std::string code = nameOf(reportInfo.poorEnum) + "_" + drawn[i].substr(drawn[i].find('_') + 1);
    const QEMBOReportResDetail* detail =
        isRecommended ? QB::Stage->GetReportRecommendDetail(code) : QB::Stage->GetReportPoorDetail(code);
    if (!detail) continue;
    slots[i]->child("name").get<Text>().text = detail->name;
    ImageMgr::Instance()->Show(detail->url, slots[i]->child("picture").get<Picture>());
  }
}

void ReportPanel::ShowOutlook() {
  setText(node("Growth/OrderText"),
          "根据宝贝当前状态，他更应该注重" + marked("#EC4200", abilityName(reportInfo.poorEnum)) +
              "维度的学习，同时也保持对" + marked("#EC4200", abilityName(reportInfo.goodEnum)) + "维度的热爱");
  setText(node("Character/OrderText"), rowOf(reportJsons, reportInfo.characterInfo).character);
  setText(node("Profession/OrderText"), rowOf(reportJsons, reportInfo.goodEnum).profession);
  for (const char* section : {"Growth", "Character", "Profession"}) ShowLock(section, "OrderText");

  QEMBOUnitScoreInfo full;
  for (int ability = 0; ability < countOf<ScoreTypeEnum>(); ++ability) full.AddScore(ScoreTypeEnum(ability), 100);
  showRadar(node("UserBefore"), m_unitScore);
  showRadar(node("UserAfter"), m_unitScore.abilityScore.empty() ? m_unitScore : full);
}

void ReportPanel::ShowLock(const std::string& section, const std::string& behind) {
  node(section + "/Lock").setActive(!IsUnlocked());
  node(section + "/" + behind).setActive(IsUnlocked());
}

// ---- scrolling ----

float ReportPanel::OffsetOf(const Node& section) const {
  return (Items->size.y - scrollView->node().size.y) / 2 - section.position.y;
}
bool ReportPanel::HasReached(const Node& section) const { return scrollView->offset().y > OffsetOf(section); }

void ReportPanel::ScrollValueChange() {
  if (!isGoodImg && HasReached(node("Good"))) {
    isGoodImg = true;
    FillRing(node("Good"), float(reportInfo.goodPercent) / 100);
  }
  if (!isPoorImg && HasReached(node("Poor"))) {
    isPoorImg = true;
    FillRing(node("Poor"), 1 - float(reportInfo.poorPercent) / 100);
  }
}
void ReportPanel::FillRing(Node& section, float part) {
  Picture& ring = section.child("Percent/bg").get<Picture>();
  tween(ring.node(), 2).vary(0, part, [&ring](float filled) { ring.filled = filled; }).ease(Ease::Linear);
}

void ReportPanel::OnLockClick() {  // down to the order button
  constexpr double speed = 1000, longest = 0.5;
  const Vec end = scrollView->range();
  scrollView->scrollTo(end, std::min((end.y - scrollView->offset().y) / speed, longest));
  if (Input::focusShows) Input::focus = OrderBtn;
}

// The remote reads the page section by section, each in the middle of the screen.
void ReportPanel::LinkSections() {
  Ref<Node> above = CloseBtn;
  for (Node* section : Items->children()) {
    Ref<Node> stop = section->has<Button>() ? section : nullptr;
    for (const char* control : {"Lock", "SoundBtn", "OrderBtn"})
      if (const Ref<Node> inside = section->find(control); inside && inside->active()) stop = inside;
    if (!stop) continue;
    AddNaviDown(above, stop);
    AddNaviUp(AddNaviLeft(stop, CloseBtn), above);
    const float offset = stop == SoundBtn ? 0 : OffsetOf(*section) + 1;
    AddSelected(stop, [this, offset](Ref<Node>) {
      if (Input::focusShows) after(nextFrame(), [this, offset] { scrollView->scrollTo({0, offset}, 0.3); });
    });
    above = stop;
  }
}

// ---- reading it aloud ----

void ReportPanel::OnClickSoundBtn() {
  node("Red").setActive(false);
  SoundMgr::Instance()->StopAllBgClip();
  SoundMgr::Instance()->StopAllClip();
  soundCor.stop();
  soundCor = Speak();
}
Routine ReportPanel::Speak() {
  constexpr double musicBeforeEnd = 0.5;
  SoundBtn->anim().play("pulse", Loop);
  for (size_t i = 0; i < soundNames.size(); ++i) {
    SoundMgr::Instance()->PlayClip(soundNames[i]);
    co_await seconds(Sound::length(soundNames[i]) - (i + 1 == soundNames.size() ? musicBeforeEnd : 0));
  }
  SoundBtn->anim().reset();
  SoundMgr::Instance()->PlayBGM("BGMMain");
}
void ReportPanel::StopSpeaking() {
  if (!soundCor.running()) return;
  soundCor.stop();
  for (const std::string& name : soundNames) SoundMgr::Instance()->StopClip(name);
  SoundBtn->anim().reset();
  SoundMgr::Instance()->PlayBGM("BGMMain");
}

COMPONENT(ReportPanel)

// ---- the preview ----

bool FreeReportPanel::IsUnlocked() const { return membership().isPayOrder(); }

bool FreeReportPanel::HasReached(const Node& section) const {
  const float left = 1 - scrollView->offset().y / std::max(scrollView->range().y, 1.f);
  return left < (section.name() == "Good" ? 0.75f : 0.55f);
}

void FreeReportPanel::OnResume() {
  BasePanel::OnResume();
  if (!IsUnlocked()) return;
  UIManager::Instance()->RemovePanel(UIPanelType::GuideOrder);
  UIManager::Instance()->PushPanel(UIPanelType::Report, true, {m_param});
}
void FreeReportPanel::OnCloseButtonClick() {
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else ReportPanel::OnCloseButtonClick();
}

COMPONENT(FreeReportPanel)

// ---- the ways here ----

static std::pair<UIPanelType, Args> afterUnit(int unit, bool isFree, bool onlyScore) {
  UnitEnds::Instance()->settled.erase(unit);
  const ReportPanel::Param report{unit, isFree, true, onlyScore};
  const bool isOffered = !membership().isPayOrder() && DataMgr::Instance()->ChannelConfig().IsPopupDisplay();
  if (isOffered && UIManager::Instance()->Has(UIPanelType::GuideOrder)) return {UIPanelType::GuideOrder, {report}};
  return {userIsMember() ? UIPanelType::Report : UIPanelType::FreeReport, {report}};
}

ANNOUNCE(reports) {
  GameRooms::afterUnit = afterUnit;
  PanelMgr::OpenUnitReport = [](int unit, bool isFree) {
    UIManager::Instance()->PushPanel(UIPanelType::Report, false, {ReportPanel::Param::Create(unit, isFree)});
  };
}

}  // namespace app
