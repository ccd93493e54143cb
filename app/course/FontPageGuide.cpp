// On the front page a new child is led to the free lessons, and when it comes back, to the map.
#include "app/content/GuideManager.h"
#include "app/content/PageManager.h"
#include "app/core/ImageMgr.h"
#include "app/course/IGuidePanel.h"
#include "app/course/Visitor.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

class FontPageGuide : public IGuidePanel {
 public:
  Ref<Node> freeLessonItem, finger, mapBtn;
  FIELDS(IGuidePanel, freeLessonItem, finger, mapBtn)

  void wake() override {
    IGuidePanel::wake();
    UIEventManager::AddOnClickHandler(mapBtn, {this, &FontPageGuide::OnMapClickBtn});
    UIEventManager::AddOnClickHandler(freeLessonItem->child("content"), {this, &FontPageGuide::JumpToFreeLesson});
  }

  void ShowGuide(const std::string& key, Handler<> completeAction, Handler<> closeAction, const Args& param) override {
    Darken(completeAction, closeAction);
    guideKey = key;
    closeBtn->setActive(true);
    Input::focus = closeBtn;
    const QEMBOPageItem* freeLesson = param.get<QEMBOPageItem>();
    if (key == GuideKey::FreeLessonGuide && freeLesson) ShowFreeLesson(*freeLesson);
    else if (key == GuideKey::EnterMapGuide) ShowMap();
  }

  // Who declines the free lessons is not led through them either: asking for a step makes it count as done.
  void CloseGuide() override {
    if (guideKey == GuideKey::FreeLessonGuide) QB::Guide->GetFreeLessonGuide(ID::usrId, {});
    IGuidePanel::CloseGuide();
  }

 private:
  void ShowFreeLesson(const QEMBOPageItem& item) {
    SoundMgr::Instance()->PlayVoice(VoiceId::FreeLessonGuide);
    Node& card = freeLessonItem->child("content");
    setText(card.child("name"), item.name);
    if (item.image.empty()) return;
    ImageMgr::Instance()->Show(item.image, card.child("picture").get<Picture>(), 0, [this](bool) {
      if (guideKey != GuideKey::FreeLessonGuide || !closeBtn->active()) return;  // the step is over
      freeLessonItem->setActive(true);
      Input::focus = freeLessonItem->child("content");
    });
  }
  void ShowMap() {
    SoundMgr::Instance()->StopVoice(VoiceId::FreeLessonGuide);
    SoundMgr::Instance()->PlayVoice(VoiceId::EnterMapGuide);
    mapBtn->setActive(true);
    finger->setActive(true);
    Input::focus = mapBtn;
  }

  void JumpToFreeLesson() {
    CompleteGuide();
    PanelMgr::Open(UIPanelType::FreeLesson);
  }
  void OnMapClickBtn() {
    CompleteGuide();
    PanelMgr::Open(UIPanelType::MapPrimary);
  }

  std::string guideKey;
};
COMPONENT(FontPageGuide)

}  // namespace app
