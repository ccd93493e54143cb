// Units in one long row, each with its five levels and its report. Above them stands what the unit in the middle is
// about. The free lessons and the whole course are such lists; they differ in what may be opened.
#pragma once
#include "app/course/LessonGameItem.h"
#include "app/ui/BasePanel.h"
#include "app/ui/ScrollList.h"

namespace app {

class LessonListPanel : public BasePanel {
 public:
  Ref<Node> backBtn, voiceBtn, ani, abilities;
  Ref<Picture> bg;
  Ref<Text> titleText, introduce;
  Ref<ScrollViewLoop> gameList;
  FIELDS(BasePanel, backBtn, voiceBtn, ani, abilities, bg, titleText, introduce, gameList)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnResumeWithParams(const Arg&) override { OnResume(); }
  void OnPause() override;
  void OnExit() override;

 protected:
  static constexpr int itemsOfUnit = reportStage;

  virtual bool IsFreeLesson() const = 0;
  virtual std::string RowLabel(int row) const = 0;
  virtual void Reload() = 0;  // the child is back, and may have come further
  virtual void OnGameItemClick(const QEMBOStageDetail& level, int row) = 0;
  virtual void OnReportItemClick(int unit, int row) = 0;
  virtual void OnUnitShown(const QEMBOUnitDetail&) {}

  void SetUnits(std::vector<QEMBOUnitDetail> details);  // makes `itemDatas`, of which none is current yet
  void ShowGameList();
  void ScrollTo(int position);  // among the items
  void OnGameScrollChange();
  const QEMBOStageDetail& LastLevelOf(int row) const { return units.at(size_t(row)).stages.back(); }
  static int PositionAfter(int levelsPlayed) {  // of the next level
    return levelsPlayed / GradeTool::levels * itemsOfUnit + levelsPlayed % GradeTool::levels;
  }

  std::vector<QEMBOUnitDetail> units;
  std::vector<LessonItemData> itemDatas;
  bool isShowGuide = false;  // it speaks, so the units keep quiet
  bool isPressed = false;    // what a press opens may take a moment; further ones do nothing until it is there

 private:
  void BindRow(ItemData row);
  void OnItemClick(const QEMBOStageDetail& entry, int row);
  void ShowUnitInfo(const QEMBOUnitDetail& unit);
  Routine SayUnit(int unit);
  void OnVoiceBtnClick();
  Routine Introduce(std::string clip);
  void Hush();

  int shownRow = -1, lastVoiceUnit = 0;
  Routine saying, introducing;
};

}  // namespace app
