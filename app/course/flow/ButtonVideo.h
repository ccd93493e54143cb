// A small window in which the videos of a list play one after the other. A click opens the one that plays.
#pragma once
#include <optional>

#include "app/content/FlowManager.h"
#include "app/course/flow/ButtonBase.h"
#include "app/ui/IVideoCtrl.h"

namespace app {

class QBFlowLayoutGroupCreater;

class ButtonVideo : public ButtonBase {
 public:
  Ref<Node> videoMask, video;
  FIELDS(ButtonBase, videoMask, video)

  // `des` is the free rule; with `freeTimes` above 0 that many seconds are free instead.
  void SetVideoData(QBFlowLayoutGroupCreater& page, const std::string& code, const std::string& des, int freeTimes);
  void SetVideoInfo(const std::string& code);  // fetches the list, and begins with any of its videos
  void SetSize(float width, float height) override;

  bool Muted() const { return videoPlayer && videoPlayer->Muted(); }
  void SetMuted(bool isMuted);
  void ShowVideo();
  void HideVideo();
  void PlayVideo() { Tell(&IVideoCtrl::PlayVideo); }
  void PauseVideo() { Tell(&IVideoCtrl::PauseVideo); }
  void StopVideo() { Tell(&IVideoCtrl::StopVideo); }
  void CloseVideo() { Tell(&IVideoCtrl::CloseVideo); }
  void OnPause();
  void OnResume();

  void start() override;
  void hidden() override { OnPause(); }

  // ---- for others: nothing in the app calls these ----
  void SetBGImage(const std::string& sprite) { imageOf(node("videoMask/bg")) = sprite; }

 private:
  void Tell(void (IVideoCtrl::*operation)());
  void NextVideo();
  void TakeDetail(QEMBOVideoContentDetail detail, int asking);
  void BeginPlay();
  void OnFinishedPlaying();
  void EndVisit();
  void OnVideoClick();
  void OpenForGuest(const std::string& columnCode);

  Ref<QBFlowLayoutGroupCreater> context;
  Ref<IVideoCtrl> videoPlayer;  // absent in a build without videos
  std::vector<ContentItem> contentLists;
  std::optional<QEMBOVideoContentDetail> videoInfo;
  std::string VideoCode, description;
  size_t curVideoIndex = 0;
  int freeTime = 0;
  int asked = 0;  // counts the requests; an answer to any but the last is dropped
  bool isPaused = false, isWatched = false;
};

}  // namespace app
