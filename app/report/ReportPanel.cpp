/*
 * Builds the report page of one unit and brings it to life. OnEnter takes the report and the
 * scores, fills the page at once and starts the opening scene, which runs on through ShowLeftPnl
 * and ShowRightPnl. GetUserScore has to come before the parts that read m_unitScore. The longer
 * texts come later from three tables, and ShowItems then fills the sections again. Scrolling fills
 * the two rings, and soundCor holds the reading aloud, which ends with the panel. The preview
 * replaces itself by the full report once it is unlocked.
 */
#include "app/report/ReportPanel.h"

#include <algorithm>

#include "app/account/AuthManager.h"
#include "app/account/StartStep.h"
#include "app/content/AbilityRadar.h"
#include "app/content/EntranceManager.h"
#include "app/content/StageManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/BuiltinTables.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/report/PrizeArt.h"
#include "app/report/UnitEnd.h"
#include "app/report/UnitReport.h"
#include "app/res/SoundComponent.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/Stars.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/tween.h"

namespace app {

static constexpr const char* forMembers[] = {"Expression", "Advice", "Growth", "Character", "Profession"};

void ReportPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(CloseBtn, {this, &ReportPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(OrderBtn, {this, &ReportPanel::OnClickOrderBtn});
  for (const char* section : forMembers)
    UIEventManager::AddOnClickHandler(node(section).child("Lock"), {this, &ReportPanel::OnClickLock});
  UIEventManager::AddOnClickHandler(SoundBtn, {this, &ReportPanel::OnClickSoundBtn});
  scrollView->moved.add({this, &ReportPanel::ScrollValueChange});
}

void ReportPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) m_param = *given;
  // A Param that names no unit has 0, which becomes unit 1.
  m_param.unit = std::max(m_param.unit, 1);
  reportInfo = reportOf(m_param.unit, m_param.isFree, m_param.isUnitEnd);
  // Speak plays them in this order. The download gets no handler, so nothing on the page waits for
  // it.
  soundNames = {reportInfo.goodSound, reportInfo.poorSound, reportInfo.soundConclusion};
  SoundComponent::Instance()->DownloadSounds(soundNames, *this, {});
  WebMgr::AddAccessLog("20180920_report_button");
  SoundMgr::Instance()->StopAllClip();

  GetUserScore();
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
  showAbilities(radar, scores);
  for (const auto& [ability, score] : scores.abilityScore) Log::Debug("单元成绩报告雷达图：" + std::to_string(score));
  radar.child("questionImg").setActive(scores.abilityScore.empty());
}

void ReportPanel::GetUserScore() {
  const StageManager& stage = *QB::Stage;
  // A free unit takes its free scores even when isUnitEnd is set.
  m_unitScore = m_param.isFree      ? stage.GetFreeUnitScore(m_param.unit)
                : m_param.isUnitEnd ? stage.GetUnitLatestScore(m_param.unit)
                                    : stage.GetUnitScore(m_param.unit);
  scoreUnitTxt->text = std::to_string(m_unitScore.totalScore);
  const int coins = UnitEnd::TakeCoins(m_param.unit);
  unitCoinTxt->text = "+" + std::to_string(coins);
  unitCoinTxt->node().parent()->setActive(coins > 0);
  showRadar(node("Radar"), m_unitScore);
  SoundMgr::Instance()->PlayClip("EffectWinNum");
}

void ReportPanel::LoadPrize() {
  const std::vector<std::string> codes = UnitTaskJsonMgr::Instance()->GetUnitPrize(m_param.unit);
  const std::vector<Node*>& places = prizeTrans->children();
  for (size_t i = 0; i < places.size(); ++i) {
    int id = 0;
    // All or nothing: with more codes than places none is shown, so 4 codes for 3 places leave
    // them all off. Places beyond the codes are switched off too.
    const bool isThere = i < codes.size() && codes.size() <= places.size() && readNumber(codes[i], id);
    places[i]->setActive(isThere && showPrize(*places[i], id));
  }
}

Routine ReportPanel::ShowLeftPnl() {
  unitTxt->text = m_param.isFree ? "免费单元" : "第" + std::to_string(m_param.unit) + "单元";
  // Not awaited, so the star sounds run beside the steps below instead of delaying them.
  ShowStarUI(m_unitScore.star());
  particle->setActive(true);
  co_await at(2.5);
  particle->setActive(false);
  co_await at(4);
  co_await ShowRightPnl();
  // OnClickSoundBtn switches Red off, so this tells whether the reading was already started by
  // hand during the opening.
  const bool isUnheard = node("Red").active();
  if (m_param.isUnitEnd && isUnheard && inThisPanel) OnClickSoundBtn();  // the child who sits here cannot read
}

Routine ReportPanel::ShowStarUI(int count) {
  // Without stars reportStar1 still plays and the loop is skipped. With 3 stars the loop plays
  // EffectWinStar3, 2 and 1, 0.3 seconds apart.
  SoundMgr::Instance()->PlayClip("reportStar" + std::to_string(std::max(count, 1)));
  showStars(*starObjs, count);
  for (; count > 0; --count) {
    SoundMgr::Instance()->PlayClip("EffectWinStar" + std::to_string(count));
    co_await seconds(0.3);
  }
}

// The friend makes room for the figures.
Routine ReportPanel::ShowRightPnl() {
  tween(mascotObj, 1).moveBy({1000, 0}).then([this] { mascotObj->setActive(false); });
  co_await at(0.5);
  learnTimeTxt->text = oneDecimal(m_unitScore.totalTime / 60.);
  currectCountTxt->text = std::to_string(m_unitScore.correctCount);
  currectRateTxt->text = oneDecimal(m_unitScore.correctPercent * 100);
  perLearnTimeTxt->text = oneDecimal(m_unitScore.avgTime);
  SoundMgr::Instance()->PlayClip("EffectWinNum");
  co_await at(0.6);
  // The place is kept before the panel is lifted by 600, so that it can slide back to where it
  // stood.
  const Vec place = fenxiPnl->position;
  fenxiPnl->position.y += 600;
  fenxiPnl->setActive(true);
  co_await tween(fenxiPnl, 1).moveTo(place);
}

// ---- the sections ----

template <class Row> static Row rowOf(const std::vector<Row>& table, auto number) {  // an empty one until it has come
  // Rows are found by position, so a table has to follow the order of the enum. A negative number
  // turns into a huge size_t and gives the empty row as well.
  return size_t(number) < table.size() ? table[size_t(number)] : Row();
}
static std::string marked(const char* color, const std::string& text) {
  return std::string("<c=") + color + "><b>" + text + "</b></c>";
}
static std::string abilityName(ScoreTypeEnum ability) { return Description(ability) + "能力"; }
static std::string points(const char* color, int score) { return marked(color, std::to_string(score) + "分"); }

void ReportPanel::LoadTexts() {
  const Handler<> arrived = afterAll(3, {this, &ReportPanel::ShowItems});
  const auto into = [self = Ref(this), arrived](auto& table) {
    // The table is a member of the panel, so it may be written only while self still exists.
    return [self, arrived, &table](const auto& rows) {
      if (self) table = rows;
      arrived();
    };
  };
  QB::Stage->GetReportAdviceJson(into(reportAdviceJsons));
  QB::Stage->GetReportJson(into(reportJsons));
  QB::Stage->GetReportScoreLevelJson(into(reportScoreLevelJsons));
}

// Runs on entering with the tables still empty, again when all three have come, and on resuming
// when unlocked, so its steps have to bear repetition.
void ReportPanel::ShowItems() {
  ShowGood();
  ShowPoor();
  ShowOutlook();
  for (const char* section : forMembers) {
    node(section).child("Lock").setActive(!IsUnlocked());
    if (const Ref<Node> text = node(section).find("OrderText")) text->setActive(IsUnlocked());
  }
  setText(node("OrderBtn/Title"), IsUnlocked() ? "延长会员" : "订购课程，解锁报告");
  // Comes after the locks are set, since LinkSections goes by which nodes are active.
  LinkSections();
}

void ReportPanel::ShowGood() {
  const ScoreTypeEnum good = reportInfo.goodEnum;
  setText(node("Good/TypeText"), abilityName(good));
  setText(node("Good/BodyText"), rowOf(reportJsons, good).explain);
  setText(node("Good/ReviewText"), points("#EE4501", reportInfo.goodScore));
  setText(node("Good/AdviceText"),
          GetGoodAdviceByScore(rowOf(reportScoreLevelJsons, good), reportInfo.goodScore, reportInfo.goodAdvice));
}

void ReportPanel::ShowPoor() {
  const ScoreTypeEnum poor = reportInfo.poorEnum;
  setText(node("Poor/TypeText"), abilityName(poor));
  setText(node("Poor/BodyText"), rowOf(reportJsons, poor).explain);
  // The poor ability need not have been played in this unit; then a label stands in place of the
  // points.
  const auto isPoor = [=](const auto& played) { return played.first == poor; };
  const bool isPlayed = std::ranges::any_of(m_unitScore.abilityScore, isPoor);
  setText(node("Poor/ReviewText"), isPlayed ? points("#007EFF", reportInfo.poorScore) : marked("#007EFF", "还没玩"));
  setText(node("Expression/TitleText"), "影响【" + abilityName(poor) + "】的表现因素有：");
  setText(node("Advice/OrderText"), GetRandAdvices(rowOf(reportAdviceJsons, poor), reportInfo.poorAdvice));
  ShowPictures("Expression", reportInfo.poorInfos, false);
  ShowPictures("Recommended", reportInfo.recommendInfos, true);
}

void ReportPanel::ShowPictures(const std::string& section, const std::string& codes, bool isRecommended) {
  const std::vector<Node*>& slots = node(section + "/Icons").children();
  const std::vector<std::string> drawn = StringHelper::Split(codes, '@');
  // Surplus slots stay as they are and surplus codes are dropped. In a code the part after the
  // underscore is kept: with Math as the poor ability, Logic_2 becomes Math_2. Without an
  // underscore, find gives npos and npos + 1 is 0, so the whole code is kept and 2 becomes Math_2
  // too.
  for (size_t i = 0; i < std::min(slots.size(), drawn.size()); ++i) {
    // "Math_2". Codes that were kept from an earlier report may name another ability.
    const std::string code = nameOf(reportInfo.poorEnum) + "_" + drawn[i].substr(drawn[i].find('_') + 1);
    const QEMBOReportResDetail* detail =
        isRecommended ? QB::Stage->GetReportRecommendDetail(code) : QB::Stage->GetReportPoorDetail(code);
    if (!detail) continue;
    setText(slots[i]->child("name"), detail->name);
    ImageMgr::Instance()->Show(detail->url, slots[i]->child("picture").get<Picture>());
  }
}

void ReportPanel::ShowOutlook() {
  setText(node("Growth/OrderText"),
          "根据宝贝当前状态，他更应该注重" + marked("#EC4200", abilityName(reportInfo.poorEnum)) +
              "维度的学习，同时也保持对" + marked("#EC4200", abilityName(reportInfo.goodEnum)) + "维度的热爱");
  setText(node("Character/OrderText"), rowOf(reportJsons, reportInfo.characterInfo).character);
  setText(node("Profession/OrderText"), rowOf(reportJsons, reportInfo.goodEnum).profession);

  // The radar to come shows 100 for every ability. A unit without scores gets its empty radar
  // twice, with the question picture.
  QEMBOUnitScoreInfo full;
  for (int ability = 0; ability < countOf<ScoreTypeEnum>(); ++ability) full.AddScore(ScoreTypeEnum(ability), 100);
  showRadar(node("UserBefore"), m_unitScore);
  showRadar(node("UserAfter"), m_unitScore.abilityScore.empty() ? m_unitScore : full);
}

// ---- scrolling ----

float ReportPanel::OffsetOf(const Node& section) const {
  // Positions count upwards from the middle of Items. With Items 3000 high and a view of 1000, a
  // section at 1000 gives (3000 - 1000) / 2 - 1000 = 0, and one at 0 gives 1000.
  return (Items->size.y - scrollView->node().size.y) / 2 - section.position.y;
}
bool ReportPanel::IsSeen(const Node& section) const {
  // Half a view before the middle: a section whose offset is 1000 counts as seen beyond 1000 - 500
  // = 500, when its centre passes the lower edge.
  return scrollView->offset().y > OffsetOf(section) - scrollView->node().size.y / 2;
}

void ReportPanel::ScrollValueChange() {
  // The flag keeps later scroll events from starting the ring again. A score of 80 fills 0.8 of
  // it.
  if (!isGoodImg && IsSeen(node("Good"))) {
    isGoodImg = true;
    FillRing(node("Good"), float(reportInfo.goodScore) / 100);
  }
  if (!isPoorImg && IsSeen(node("Poor"))) {
    isPoorImg = true;
    FillRing(node("Poor"), float(reportInfo.poorScore) / 100);
  }
}
void ReportPanel::FillRing(Node& section, float part) {
  Picture& ring = section.child("Percent/bg").get<Picture>();
  tween(ring.node(), 2).vary(0, part, [&ring](float filled) { ring.filled = filled; }).ease(Ease::Linear);
}

void ReportPanel::OnClickLock() { scrollView->scrollTo({0, scrollView->range().y}, 0.5); }  // there it can be opened

// The remote reads the page section by section, each in the middle of the screen.
void ReportPanel::LinkSections() {
  // The last stop that was linked. A section without a stop is passed over, so the chain jumps
  // across it to the next.
  Ref<Node> above = CloseBtn;
  for (Node* section : Items->children()) {
    if (!section->active()) continue;
    Ref<Node> stop = section->has<Button>() ? section : nullptr;
    // The last match wins: an active Lock goes before OrderBtn, that before SoundBtn, and each of
    // them before the section itself.
    for (const char* control : {"SoundBtn", "OrderBtn", "Lock"})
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
  // A second press starts again from the first clip instead of reading twice at once.
  soundCor.stop();
  soundCor = Speak();
}
Routine ReportPanel::Speak() {
  constexpr double musicBeforeEnd = 0.5;
  SoundBtn->anim().play("pulse", Loop);
  for (size_t i = 0; i < soundNames.size(); ++i) {
    SoundMgr::Instance()->PlayClip(soundNames[i]);
    // Each clip is waited out, but the last one 0.5 seconds less, so the music sets in before its
    // end. Three clips of 10 seconds bring it back after 29.5.
    co_await seconds(Sound::length(soundNames[i]) - (i + 1 == soundNames.size() ? musicBeforeEnd : 0));
  }
  SoundBtn->anim().reset();
  SoundMgr::Instance()->PlayBGM("BGMMain");
}
void ReportPanel::StopSpeaking() {
  if (!soundCor.running()) return;
  // A stopped routine does not reach its last lines, so the button and the music are put back
  // here.
  soundCor.stop();
  for (const std::string& name : soundNames) SoundMgr::Instance()->StopClip(name);
  SoundBtn->anim().reset();
  SoundMgr::Instance()->PlayBGM("BGMMain");
}

COMPONENT(ReportPanel)

// ---- the preview ----

bool FreeReportPanel::IsUnlocked() const { return membership().isPayOrder(); }

void FreeReportPanel::OnResume() {
  // Goes past ReportPanel::OnResume, since an unlocked preview is replaced and not refilled. The
  // full report gets the same m_param and so shows the same unit.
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

}  // namespace app
