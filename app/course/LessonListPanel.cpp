/*
 * Runs a row of units whose cards lie in one flat list, itemDatas, with itemsOfUnit entries to a
 * unit: entry p is card p % itemsOfUnit of row p / itemsOfUnit. SetUnits must come before
 * ShowGameList, which binds the rows, and ScrollTo. Scrolling decides which unit stands in the
 * middle; OnGameScrollChange then shows its texts and has it named. Two routines speak, one naming
 * units and one introducing them, and Hush ends both when the page is left.
 */
#include "app/course/LessonListPanel.h"

#include <algorithm>
#include <utility>

#include "app/course/Visitor.h"
#include "app/ui/UIEventManager.h"

namespace app {

// ---- coming and going ----

void LessonListPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(backBtn, {this, &LessonListPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(voiceBtn, {this, &LessonListPanel::OnVoiceBtnClick});
  gameList->OnChange.add({this, &LessonListPanel::BindRow});
  gameList->node().get<ScrollView>().moved.add({this, &LessonListPanel::OnGameScrollChange});
}

void LessonListPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  isPressed = false;  // it may still lie further down, under the map that the last press led to
  greetWithMusic();
}
void LessonListPanel::OnResume() {
  BasePanel::OnResume();
  isPressed = false;
  greetWithMusic();
  Reload();
}
void LessonListPanel::OnPause() {
  BasePanel::OnPause();
  Hush();
}
void LessonListPanel::OnExit() {
  BasePanel::OnExit();
  Hush();
}

// ---- the list ----

void LessonListPanel::SetUnits(std::vector<QEMBOUnitDetail> details) {
  units = std::move(details);
  itemDatas.clear();
  for (const QEMBOUnitDetail& unit : units) {
    // BindRow finds cards by row * itemsOfUnit, so a unit must bring exactly GradeTool::levels
    // levels; one fewer would shift all the units after it.
    for (const QEMBOStageDetail& level : unit.stages) itemDatas.push_back({level});
    QEMBOStageDetail report;
    report.grade = unit.stages.front().grade;
    report.stage = reportStage;
    itemDatas.push_back({report});
  }
}

void LessonListPanel::ShowGameList() {
  gameList->SetItemNum(int(units.size()));
  // No row has this number, so the unit's texts are filled anew even if the same row is still in
  // the middle.
  shownRow = -1;
  OnGameScrollChange();
}

static Node& itemOf(Node& row, int index) { return row.child("lessonGameItem" + std::to_string(index + 1)); }

void LessonListPanel::ScrollTo(int position) {
  if (itemDatas.empty()) return;
  position = std::clamp(position, 0, int(itemDatas.size()) - 1);
  // The middle of the card, in list coordinates: with six cards to a unit, position 8 lies at 8.5
  // / 6, or about 1.42 row widths. The clamp below keeps the first and last cards from pulling the
  // list past its ends.
  const float middle = (float(position) + 0.5f) / float(itemsOfUnit) * gameList->itemSize.x;
  const float left = middle - gameList->node().size.x / 2;
  gameList->view().scrollTo({std::clamp(left, 0.f, gameList->view().range().x), 0});
  gameList->Refesh();
  OnGameScrollChange();
  after(nextFrame(), [=, this] {  // when the rows stand in their places
    const Ref<Node> row = gameList->ItemAt(position / itemsOfUnit);
    if (row && inThisPanel && !isShowGuide) Input::focus = itemOf(*row, position % itemsOfUnit);
  });
}

void LessonListPanel::BindRow(ItemData row) {
  setText(row.itemRect->child("unit/text"), RowLabel(row.index));
  for (int i = 0; i < itemsOfUnit; ++i) {
    const LessonItemData& entry = itemDatas.at(size_t(row.index * itemsOfUnit + i));
    LessonGameItem& item = itemOf(*row.itemRect, i).get<LessonGameItem>();
    // Set with each binding, so that a press reports the row that is bound now.
    item.OnItemClick = [this, index = row.index](const QEMBOStageDetail& data) { OnItemClick(data, index); };
    item.AttachData(entry.data, entry.isCurrent, IsFreeLesson());
  }
}

void LessonListPanel::OnItemClick(const QEMBOStageDetail& entry, int row) {
  // The first press sets isPressed and goes through; later ones stop here until it is reset, as
  // OnEnter and OnResume do. A press while another page is in front does not set it.
  if (!inThisPanel || std::exchange(isPressed, true)) return;
  if (isReport(entry)) OnReportItemClick(entry.unit(), row);
  else OnGameItemClick(entry, row);
}

// ---- the unit in the middle ----

void LessonListPanel::OnGameScrollChange() {
  const float middle = gameList->view().offset().x + gameList->node().size.x / 2;
  const int row = int(middle / gameList->itemSize.x);
  if (size_t(row) >= units.size()) return;
  const QEMBOUnitDetail& unit = units[size_t(row)];
  // A new row cuts off the naming of the last one. Within the same row a naming under way goes on,
  // and one that a guide or an introduction prevented gets another chance with the next scroll.
  if (std::exchange(shownRow, row) != row) ShowUnitInfo(unit);
  else if (saying.running()) return;
  saying.stop();
  if (unit.unit != lastVoiceUnit && inThisPanel && !isShowGuide && !introducing.running()) saying = SayUnit(unit.unit);
}

void LessonListPanel::ShowUnitInfo(const QEMBOUnitDetail& unit) {
  bg->image = node().get<LessonArt>().places.at(size_t(unit.unit - 1));
  introduce->text = unit.introduce;
  voiceBtn->setActive(!unit.introduceVoiceABName.empty());
  for (size_t i = 0; i < abilities->children().size(); ++i) {
    Node& line = *abilities->children()[i];
    line.setActive(i < unit.abilityDescs.size());
    if (line.active()) setText(line.child("text"), unit.abilityDescs[i]);
  }
  OnUnitShown(unit);
}

Routine LessonListPanel::SayUnit(int unit) {
  constexpr double passing = 0.2;  // units that only fly by are not named
  // Waits at least once, then in further steps of 0.2 seconds while the page's own greeting plays.
  // A unit scrolled away in that time is stopped before lastVoiceUnit is set, so it can still be
  // named later.
  do co_await seconds(passing);
  while (SoundMgr::Instance()->isPlaying("VoiceSystemLesson"));
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->PlayClip("PrimaryUnit" + std::to_string(unit));
  lastVoiceUnit = unit;
}

void LessonListPanel::OnVoiceBtnClick() {
  // Asked before Hush, which stops the routine; a second press thus only silences the
  // introduction.
  const bool wasSpeaking = introducing.running();
  Hush();
  if (!wasSpeaking && size_t(shownRow) < units.size())
    introducing = Introduce(units[size_t(shownRow)].introduceVoiceABName);
}

Routine LessonListPanel::Introduce(std::string clip) {
  ani->setActive(true);
  SoundMgr::Instance()->PlayClip(clip);
  while (SoundMgr::Instance()->isPlaying(clip)) co_await nextFrame();
  ani->setActive(false);
}

void LessonListPanel::Hush() {
  saying.stop();
  introducing.stop();
  // A stopped Introduce never gets to its last line, so the animation is put out here.
  ani->setActive(false);
  SoundMgr::Instance()->StopAllClip();
}

}  // namespace app
