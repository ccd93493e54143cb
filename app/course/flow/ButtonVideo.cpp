#include "app/course/flow/ButtonVideo.h"

#include <utility>

#include "app/content/PageManager.h"
#include "app/content/QBDataDecodeHelper.h"
#include "app/core/Log.h"
#include "app/course/Visitor.h"
#include "app/course/flow/QBFlowLayoutGroupCreater.h"
#include "app/data/FreePlay.h"
#include "app/net/TrailManager.h"
#include "app/ui/PanelMgr.h"
#include "engine/random.h"

namespace app {

void ButtonVideo::start() {
  onClick.add({this, &ButtonVideo::OnVideoClick});
  videoPlayer = IVideoCtrl::On(*video);
  if (!videoPlayer) return;
  videoPlayer->Init();
  videoPlayer->OnFinishedPlaying = {this, &ButtonVideo::OnFinishedPlaying};
  videoPlayer->OnFailed = [this](VideoFault) { EndVisit(); };  // its cover shows, and a click says more
  if (videoInfo && !videoInfo->realUrl.empty() && !isPaused) BeginPlay();
}

void ButtonVideo::SetSize(float width, float height) {
  constexpr float frame = 28;
  ButtonBase::SetSize(width, height);
  const float shown = std::min(width - frame, (height - frame) * 16 / 9);
  videoMask->size = video->size = {shown, shown * 9 / 16};
}

void ButtonVideo::SetVideoData(QBFlowLayoutGroupCreater& page, const std::string& code, const std::string& des,
                               int freeTimes) {
  context = page;
  VideoCode = code;
  description = des;
  freeTime = freeTimes;
}

// ---- from the list to the picture ----

void ButtonVideo::SetVideoInfo(const std::string& code) {
  QB::Flow->GetContentListDetail(code, [self = Ref(this)](const std::vector<ContentItem>& videos) {
    if (!self || self->ended() || videos.empty()) return;
    self->contentLists = videos;
    self->curVideoIndex = size_t(Random::between(0, int(videos.size()) - 1));
    self->NextVideo();
    Log::Debug("首页小视频随机哪个：" + std::to_string(self->curVideoIndex) + " 配置长度：" +
               std::to_string(videos.size()));
  });
}

void ButtonVideo::NextVideo() {
  if (contentLists.empty() || isPaused) return;
  const std::string code = contentLists[curVideoIndex].code;
  curVideoIndex = (curVideoIndex + 1) % contentLists.size();
  QB::Flow->GetVideoContentDetail(code, [self = Ref(this), asking = ++asked](const QEMBOVideoContentDetail& detail) {
    if (self) self->TakeDetail(detail, asking);
  });
}

void ButtonVideo::TakeDetail(QEMBOVideoContentDetail detail, int asking) {
  if (asking != asked || detail.isOffline || detail.code.empty()) return;
  videoInfo = std::move(detail);
  QB::Page->GetVideoUrlDecrption(videoInfo->contentUrl, [self = Ref(this), asking](const std::string& url) {
    if (!self || asking != self->asked) return;
    self->videoInfo->realUrl = url;
    self->BeginPlay();
  });
}

void ButtonVideo::BeginPlay() {
  if (!videoPlayer || !running()) return;
  if (videoInfo->realUrl.empty()) return Log::Error("视频地址为无效。");
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->StopClip("BGMMain");
  if (context->ColumnCode().find("extra") != std::string::npos) QB::Trail->SetCurrentPageCode("QB_Extra_Lesson_column");
  QB::Trail->EnterVideo(ID::usrId, videoInfo->code, true, false);
  isWatched = true;
  videoPlayer->SetAuth(videoInfo->realUrl, false);
  videoPlayer->SetLoop(false);
  ShowVideo();
}

void ButtonVideo::OnFinishedPlaying() {
  StopVideo();
  EndVisit();
  after(nextFrame(), {this, &ButtonVideo::NextVideo});
}

void ButtonVideo::EndVisit() {
  if (std::exchange(isWatched, false) && QB::Trail) QB::Trail->ExitVideo(ID::usrId);
}

// ---- the player ----

void ButtonVideo::Tell(void (IVideoCtrl::*operation)()) {
  if (videoPlayer) (*videoPlayer.*operation)();
}
void ButtonVideo::SetMuted(bool isMuted) {
  if (videoPlayer) videoPlayer->SetMuted(isMuted);
}
void ButtonVideo::ShowVideo() {
  PlayVideo();
  SetMuted(false);
}
void ButtonVideo::HideVideo() {
  StopVideo();
  SetMuted(true);
}

void ButtonVideo::OnPause() {
  isPaused = true;
  ++asked;
  HideVideo();
  EndVisit();
  CloseVideo();
  Tell(&IVideoCtrl::RemoveMediaPlayer);
}
void ButtonVideo::OnResume() {
  if (!std::exchange(isPaused, false)) return;
  Tell(&IVideoCtrl::AddMediaPlayer);
  NextVideo();
}

// ---- a click ----

void ButtonVideo::OnVideoClick() {
  if (!videoInfo) return;  // nobody knows yet what would open
  const std::string columnCode = context->ColumnFlowLayout().GetColumSimpleCode();
  context->TellClick(node(), VideoCode);
  QB::Trail->EnterPanel(ID::usrId, "QB_video_column");
  if (userIsMember()) PanelMgr::OpenSingleVideo(true, videoInfo->code, 0, columnCode);
  else OpenForGuest(columnCode);
}

void ButtonVideo::OpenForGuest(const std::string& columnCode) {
  if (freeTime > 0) return PanelMgr::OpenSingleVideo(true, videoInfo->code, freeTime, columnCode);
  const DataOperation rule = QBDataDecodeHelper::ToOperation(description);
  const int remaining = QB::Flow->GetUFOperation(VideoCode, rule.freeCount, true);
  if (rule.isCharge && rule.freeCount > 0 && remaining < 1) FreePlay::UsedUp(1);
  PanelMgr::OpenSingleVideo(!rule.isCharge || remaining > 0, videoInfo->code, 0, columnCode);
  if (rule.isCharge && remaining > 0)  // the window counts all its films, and each film its own plays
    FreePlay::Await(videoInfo->code, [window = VideoCode, film = videoInfo->code] {
      for (const std::string& counter : {window, film}) QB::Flow->SetUseUFCount(counter, true);
    });
}

COMPONENT(ButtonVideo)

}  // namespace app
