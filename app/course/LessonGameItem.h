// One card of a lesson list: a level, or a unit's report.
#pragma once
#include "app/content/UnitDetails.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

constexpr int reportStage = GradeTool::levels + 1;  // a unit's report follows its levels
inline bool isReport(const QEMBOStageDetail& entry) { return entry.stage == reportStage; }

struct LessonItemData {
  QEMBOStageDetail data;
  bool isCurrent = false;  // the child's next one
};

struct LessonArt : Component {             // the pictures of the course, once for a whole page
  std::vector<std::string> figures;        // of the levels
  std::vector<std::string> views, places;  // of the units: behind a figure, behind the page
  FIELDS(Component, figures, views, places)
};

class LessonGameItem : public Component {
 public:
  Ref<Node> game, report;
  std::vector<std::string> scoreTextureArr;  // badges, from D to S
  FIELDS(Component, game, report, scoreTextureArr)
  Handler<const QEMBOStageDetail&> OnItemClick;

  void AttachData(const QEMBOStageDetail& data, bool isCurrent, bool isFreeLesson);
  const QEMBOStageDetail& Data() const { return m_data; }
  void wake() override;

 private:
  void OnBgClick() { OnItemClick(m_data); }
  void ShowGameInfo();
  void ShowReportInfo(bool isFreeLesson);
  const LessonArt& Art() const;

  QEMBOStageDetail m_data;
};

}  // namespace app
