// Shows a new child the first of its free lessons.
#include "app/course/FreeTask.h"
#include "app/course/IGuidePanel.h"
#include "app/course/LessonGameItem.h"
#include "app/course/Visitor.h"
#include "engine/input.h"

namespace app {

// ShowGuide keeps the age group from its arguments, and the click on the one card then starts
// today's task for it.
class FreeLessonGuide : public IGuidePanel {
 public:
  Ref<Node> gameTip;
  Ref<LessonGameItem> gameItem;
  FIELDS(IGuidePanel, gameTip, gameItem)

  void wake() override {
    IGuidePanel::wake();
    gameItem->OnItemClick = [this](const QEMBOStageDetail&) { OnItemClick(); };
  }

  // `param`: the first entry of the list, and the age group.
  void ShowGuide(const std::string&, Handler<> completeAction, Handler<> closeAction, const Args& param) override {
    Darken(completeAction, closeAction);
    closeBtn->setActive(true);
    const LessonItemData* first = param.get<LessonItemData>();
    const QEMBOAgeGroup* chosen = param.get<QEMBOAgeGroup>(1);
    // Without both arguments there is no card to fill and no age group to start with, so neither
    // the voice nor the card comes.
    if (!first || !chosen) return;
    ageGroup = *chosen;
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayVoice(VoiceId::StartFreeLessonGuide);
    gameTip->setActive(true);
    gameItem->AttachData(first->data, true, true);
    Input::focus = gameItem->node();
  }

 private:
  // The stage that was clicked is not passed on: FreeTask::Start looks up today's unit itself,
  // from the age group alone.
  void OnItemClick() {
    CompleteGuide();
    FreeTask::Start(ageGroup);
  }

  QEMBOAgeGroup ageGroup = QEMBOAgeGroup::UnKnow;
};
COMPONENT(FreeLessonGuide)

}  // namespace app
