/*
 * Takes one package of episodes from opening to leaving. GetVideoUrl is the hub: while the strip
 * is empty it fetches the package, which leads through the membership and the place last left to
 * the filled strip; after that it opens the episode contentIndex names, once it is known how much
 * of it is free. Then the duration fixes the free part, and the first frame the place to start
 * from. freeMs decides between playing and the order page. A member's place is noted in the
 * preferences during play and sent to the server on exit.
 */
#include "app/media/VideoPlayerPanel.h"

#include <algorithm>
#include <utility>

#include "app/content/EntranceManager.h"
#include "app/content/PageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/WhileAlive.h"
#include "app/media/Entitlement.h"
#include "app/net/TrailManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/layout.h"

namespace app {

// Where a package was left, for as long as the server has not been told: a guest's place, or one before a kill.
static std::string unsentPlaceKey(const std::string& pkgCode) { return ID::usrId + "videoUnsent_" + pkgCode; }

void VideoPlayerPanel::wake() {
  VideoViewPanel::wake();
  UIEventManager::AddOnClickHandler(btnBack, {this, &VideoPlayerPanel::ClosePanel});
  // Stays dead until RecoverSliderProgress, which runs when an address is known or the cover is
  // shown.
  sliderProgress->node().interactable = false;
  // Play and pause stand in for each other, so both get the same neighbours.
  for (const Ref<Node>& button : {btnPlay, btnPause})
    AddNaviRight(AddNaviDown(button, sliderProgress->node()), btnFull);
  AddNaviDown(node("sliderAudio"), sliderProgress->node());
  WakeFullScreen();
  PauseDuringRests();
}

void VideoPlayerPanel::update() {
  VideoViewPanel::update();
  if (!inThisPanel) return;
  // Which of the two buttons is showing changes during play, so the links that lead back to it are
  // renewed with each update.
  AddNaviUp(sliderProgress->node(), PlayOrPauseButton());
  AddNaviLeft(btnFull, PlayOrPauseButton());
  UpdateFullScreen();
}

// ---- opening ----

void VideoPlayerPanel::OnEnter(const Args& args) {
  VideoViewPanel::OnEnter(args);
  SoundMgr::Instance()->StopAllBgClip();
  Input::focus = btnPlay;
  if (const Param* given = args.get<Param>()) param = *given;
  const std::string& pkgCode = param.playEpisode.pkgCode;
  if (pkgCode.empty()) return;
  GetVideoUrl();
  QB::Trail->EnterDrama(ID::usrId, pkgCode);
}

void VideoPlayerPanel::OnPackage(const QEMBOExtraPkgDetail& package) {
  pkgData = package;
  if (pkgData.contentList.empty()) return ShowOffline(UIPanelType::VideoPlayer);
  // The membership must be settled first: GetCurVideoInfo reads isVIP to decide whether a locally
  // kept place counts.
  GetVIP(UnlessOutdated([this] { GetCurVideoInfo(); }));
}

void VideoPlayerPanel::GetVIP(Handler<> complete) {
  const bool hasOwnMemberships = isChannel(ChannelEnum::zuvire_mobile) || isChannel(ChannelEnum::aligenie_mobile);
  if (hasAllExtraLessons() || hasOwnMemberships) {
    // Answered without asking the server. A membership once found is kept here, while the answer
    // to the question below can also take it away.
    isVIP = isVIP || hasAllExtraLessons() || userIsMember();
    return complete();
  }
  QB::Auth->AuthVedio(ID::usrId, pkgData.code, "contentpkg", param.playEpisode.subType,
                      whileAlive(this, [=, this](bool isBought) {
                        isVIP = isBought;
                        complete();
                      }));
}

void VideoPlayerPanel::GetCurVideoInfo() {
  if (const EntranceInfo& entrance = QB::Entrance->GetEntranceInfo(); entrance.type == EntranceType::Video) {
    // The clamp needs a list that is not empty, which OnPackage has made sure of. With three
    // episodes an index of 7 becomes 2.
    const int last = int(pkgData.contentList.size()) - 1;
    return ShowVideo(pkgData.contentList[size_t(std::clamp(param.playIndex, 0, last))].code, 0);
  }
  // A place still kept here was not confirmed by the server, so it goes before the server's own.
  // It is in seconds, while ShowVideo takes milliseconds.
  if (QEMBOVideoProgressInfo unsent; isVIP && fromJson(unsent, Preferences::text(unsentPlaceKey(pkgData.code))))
    return ShowVideo(unsent.contentCode, unsent.seconds * 1000);
  QB::Page->GetVideoProgress(ID::usrId, pkgData.code,
                             UnlessOutdated([this](const std::string& code, int ms) { ShowVideo(code, ms); }));
}

void VideoPlayerPanel::ShowVideo(const std::string& contentCode, int ms) {
  const auto& episodes = pkgData.contentList;
  // A code that is not in the package changes nothing, so a fresh panel begins with the first
  // episode at 0.
  if (const auto left = std::ranges::find(episodes, contentCode, &QEMBOExtraLessonDetail::code);
      left != episodes.end()) {
    contentIndex = int(left - episodes.begin());
    prePlayTime = float(ms);
  }
  isAutoPlay = QB::Config->IsVedioAutoPlay();
  isAutoNextVideo = QB::Config->IsVedioAutoNext();
  // Needs the contentIndex found above, and must come before an episode opens, because the grant
  // it settles decides how much is free.
  CountEntrancePlay();
  // Fills the strip. GetVideoUrl would otherwise take the package as not yet loaded and ask for it
  // again.
  ShowChildVideo();
  if (isAutoPlay) GetVideoUrl();
  else ShowVideoImg();
}

void VideoPlayerPanel::CountEntrancePlay() {
  const EntranceInfo& entrance = QB::Entrance->GetEntranceInfo();
  const EntranceInfo::Episode& named = entrance.type == EntranceType::Episode ? entrance.episode : entrance.video;
  const bool namesThis =
      QB::Entrance->IsEntrance() && named.episodeCode == pkgData.code && named.videoIndex == contentIndex;
  // Only the very episode the entrance names can be granted. The play is counted here, when it is
  // offered, not when it has been watched.
  isTimeUsedUp = !namesThis || QB::Entrance->CheckTimesUsedUp();
  if (!isTimeUsedUp) QB::Entrance->AddPlayTimes();
}

// ---- the strip of episodes ----

void VideoPlayerPanel::ShowChildVideo() {
  constexpr size_t longestName = 8;
  for (const QEMBOExtraLessonDetail& episode : pkgData.contentList) {
    const int index = int(strip.size());
    Node& item = *strip.emplace_back(perSubVideoPrefab->clone(SubVideoScroll->content()));
    item.setActive(true);
    // A name of nine characters shows its first eight and three dots.
    const bool isCut = StringHelper::Length(episode.name) > longestName;
    setText(item.child("titleImg/titleText"), "第" + GetIndexToStr(index + 1) + "集 " +
                                                  StringHelper::Left(episode.name, longestName) + (isCut ? "..." : ""));
    UIEventManager::AddOnClickHandler(item.child("btnContent"), [this, index] { OnBtnConentClick(index, false); });
    if (!episode.image.empty()) ImageMgr::Instance()->Show(episode.image, item.child("mask/videoImg").get<Picture>());
  }
  // Links each pair of neighbours both ways, so the remote can walk along the strip; a single
  // episode gets no links.
  for (size_t i = 1; i < strip.size(); ++i) {
    Node &left = strip[i - 1]->child("btnContent"), &right = strip[i]->child("btnContent");
    AddNaviRight(left, right);
    AddNaviLeft(right, left);
  }
  // Must come before MarkEpisode, which reads the items' positions to scroll.
  SubVideoScroll->content().get<Row>().arrange();
  MarkEpisode();
  MarkShutEpisodes();
}

// As the package tells it. To ask for each episode's rule might count as watching it.
void VideoPlayerPanel::MarkShutEpisodes() {
  for (size_t i = 0; i < strip.size(); ++i) {
    // The first episode never wears the lock: without a rule of its own FreeTime still gives it
    // FreeMsTime.
    const bool hasPreview = i == 0 || pkgData.contentList[i].freeType != QEMBOPkgFreeType::None;
    strip[i]->child("shut").setActive(!isVIP && !hasPreview);
  }
}

void VideoPlayerPanel::MarkEpisode() {
  constexpr double scrollTime = 0.2;
  titleText->text = "《" + pkgData.name + "》 第" + GetIndexToStr(contentIndex + 1) + "集";
  for (size_t i = 0; i < strip.size(); ++i) strip[i]->child("selectedImg").setActive(int(i) == contentIndex);

  // Positions count from the middle of the content, hence the half width. In a content of 1200 an
  // item at -200 has its middle at 400, and a view 600 wide scrolls to 100 to centre it.
  const float middle = strip[size_t(contentIndex)]->position.x + SubVideoScroll->content().size.x / 2;
  Vec offset{middle - SubVideoScroll->node().size.x / 2, 0};
  // The last two episodes scroll to the very end and the first two to the start: of ten, the
  // indexes 8 and 9 go to the end, 0 and 1 to the start.
  if (contentIndex + 3 > int(strip.size())) offset = SubVideoScroll->range();
  else if (contentIndex <= 1) offset = {};
  SubVideoScroll->scrollTo(offset, scrollTime);
}

void VideoPlayerPanel::ShowVideoImg() {
  // No address is opened for the cover, so OnAddressKnown will not come, and the controls are
  // released here.
  EndLoading();
  RecoverSliderProgress();
  videoImg->node().setActive(true);
  if (!pkgData.image2.empty()) ImageMgr::Instance()->Show(pkgData.image2, videoImg);
}

void VideoPlayerPanel::RecoverSliderProgress() {
  isInitOver = true;
  sliderProgress->node().interactable = true;
}

// ---- one episode ----

void VideoPlayerPanel::GetVideoUrl() {
  BeginLoading();
  if (strip.empty()) {
    const auto arrived = [this](const QEMBOExtraPkgDetail& package) { OnPackage(package); };
    return QB::Page->GetExtraPkgDetail(ID::usrId, param.playEpisode.pkgCode, UnlessOutdated(arrived));
  }
  isMetaDataReady = false;
  videoImg->node().setActive(false);
  freeTip->setActive(false);
  // Normally 0. If the viewer chose a place before anything was open, the knob stays there until
  // TakeStart uses it.
  sliderProgress->set(firstProgress, false);
  MarkEpisode();
  // Writes the rule into the package's own entry, where FreeTime looks for it later. The address
  // is still that of the entry.
  const auto open = [this](const QEMBOExtraLessonDetail& rule) {
    Episode().freeType = rule.freeType;
    Episode().freeDuration = rule.freeDuration;
    OpenAddressOf(Episode());
  };
  // An episode taken offline is passed over. A member gets everything without a question about the
  // free part, so that is asked only for others, and only for the episode about to open.
  QB::Page->GetExtraLessonDetail(ID::usrId, Episode().code,
                                 UnlessOutdated([=, this](const QEMBOExtraLessonDetail& now) {
                                   if (now.offline) PlayNextVideo(true);
                                   else if (isVIP) open({.freeType = QEMBOPkgFreeType::Forever});
                                   else
                                     QB::Page->GetContentFreeStrategy(ID::usrId, Episode().code, UnlessOutdated(open));
                                 }));
}

// In milliseconds, while a rule counts in seconds: 12 gives 12000. Without a rule the first
// episode has FreeMsTime and the others nothing.
float VideoPlayerPanel::FreeTime() const {
  const QEMBOExtraLessonDetail& episode = pkgData.contentList[size_t(contentIndex)];
  if (GetCurVideoEntranceFree() || episode.freeType == QEMBOPkgFreeType::Forever) return unlimited;
  if (episode.freeType == QEMBOPkgFreeType::Duration) return float(episode.freeDuration) * 1000;
  return contentIndex == 0 ? FreeMsTime : 0;
}

void VideoPlayerPanel::SetFreeTime(float ms) {
  freeMs = ms;
  // The tip is only for an episode that is free in part or not at all: 12 seconds of 60 show it,
  // unlimited hides it.
  freeTip->setActive(FreeProgress() < 1);
  if (freeTip->active())
    setText(freeTip->child("freeTime"), ms > 0 ? "可试看 " + ParseToStrTime(ms) : "这一集不能试看");
}

void VideoPlayerPanel::OnMetaDataReady() {
  isMetaDataReady = true;
  videoTimeText->text = "/ " + ParseToStrTime(curVideoDuration);
  SetFreeTime(FreeTime());
  // With nothing free the order page comes at once, without waiting for a first frame.
  if (freeMs == 0) OnFreePartOver();
}

// Gives the start as a share from 0 to 1. Both sources are emptied as they are read, so that the
// next episode does not inherit them.
float VideoPlayerPanel::TakeStart() {
  float ms = std::exchange(prePlayTime, 0);
  // Left at 58000 of 60000 with a minimum of 5000, it starts at 55000. A place below the minimum
  // that is also near the end becomes 0.
  if (ms + MinResumePlayTime > curVideoDuration) ms = ms < MinResumePlayTime ? 0 : curVideoDuration - MinResumePlayTime;
  const float chosen = std::exchange(firstProgress, 0);
  // A place chosen on the slider goes before the remembered one. The clamp catches an episode
  // shorter than the minimum, whose place came out negative, and an unknown duration is not
  // divided by.
  return chosen > 0 ? chosen : curVideoDuration > 0 ? std::clamp(ms / curVideoDuration, 0.f, 1.f) : 0;
}

void VideoPlayerPanel::OnFirstFrameReady() {
  EndLoading();
  ShowWhatPlayDoes();
  curProgress = TakeStart();
  if (curProgress > 0) videoCtrl->SeekSlider(curProgress);
  sliderProgress->set(curProgress, false);
  ShowTime(curProgress * curVideoDuration);
  Log::Debug("OnFirstFrameReady  " + std::to_string(contentIndex) + " " + std::to_string(FreeProgress()) + "   " +
             std::to_string(curVideoDuration));
  // With nothing free the film stays unstarted, since OnMetaDataReady has already called for the
  // order page.
  if (freeMs > 0) PlayVideo();
}

void VideoPlayerPanel::OnFinishedPlaying() {
  Log::Debug("OnFinishedPlaying ");
  PauseVideo();
  // The entrance's grant is good for one play, so watching again is not covered by it.
  isTimeUsedUp = true;
  ShowWhatPlayDoes();
  if (isAutoNextVideo) PlayNextVideo(false);
  else WindowScreen();  // where the next one can be chosen
}

void VideoPlayerPanel::OnFailed(VideoFault fault) {
  VideoViewPanel::OnFailed(fault);
  isInitOver = !strip.empty();  // another episode may do better
  WindowScreen();
}

// The order page is handed on as the follow-up, so it opens only when the frame is back in its
// window.
void VideoPlayerPanel::OnFreePartOver() { WindowScreen({this, &VideoPlayerPanel::OpenVideoOrderPanel}); }

void VideoPlayerPanel::OpenVideoOrderPanel() {
  PauseVideo();
  if (isChannel(ChannelEnum::aligenie_mobile))
    return PanelMgr::OpenOrderPanel("QB_Drama_" + pkgData.code + "_column", pkgData.code, false, {});
  Log::Debug("OpenVideoOrderPanel pkgSubType : " + param.playEpisode.subType);
  PanelMgr::OpenDramaOrderPanel(pkgData.code, "contentpkg", param.playEpisode.subType);
}

// ---- the controls ----

void VideoPlayerPanel::ShowTime(float ms) { playTimeText->text = ParseToStrTime(ms); }

void VideoPlayerPanel::OnProgressValueChanged(float value) {
  VideoViewPanel::OnProgressValueChanged(value);
  ShowWhatPlayDoes();
  // Before the first frame the slider does not tell a watched place, and an episode with nothing
  // free has none to keep.
  if (!hasFirstFrame || freeMs == 0) return;
  SaveLocalProgress(Episode().code);
  const QEMBOVideoProgressInfo place{{}, pkgData.code, Episode().code, int(curVideoDuration * curProgress / 1000)};
  // The value may change many times a second, but the note is written only when the whole second
  // differs. Starting from -1, second 0 is written too.
  if (isVIP && std::exchange(savedSecond, place.seconds) != place.seconds)
    Preferences::set(unsentPlaceKey(pkgData.code), toJson(place));
}

void VideoPlayerPanel::OnPointerUpProgress() {
  // Within the free part the base class seeks. Beyond it the order page opens. Before the first
  // frame the place is kept in firstProgress and the episode is opened, to start there.
  const bool isRefused = hasFirstFrame && IsBeyondFreePart(curProgress);
  if (hasFirstFrame && !isRefused) return VideoViewPanel::OnPointerUpProgress();
  // The base's handler is not reached from here on, so the hold on the knob ends here.
  isPressProgress = false;
  if (isRefused) return OpenVideoOrderPanel();
  firstProgress = sliderProgress->value;
  isOnClicPlayBtn = true;
  GetVideoUrl();
}

void VideoPlayerPanel::OnBtnPlayClick() {
  if (!isInitOver || IsLoading()) return;
  isOnClicPlayBtn = true;
  Log::Debug("当前播放和免费进度  " + std::to_string(Progress()) + "    " + std::to_string(FreeProgress()) + " ");
  if (!hasFirstFrame) GetVideoUrl();
  else if (IsBeyondFreePart(Progress())) OpenVideoOrderPanel();
  else if (Progress() < 1) PlayVideo();
  else PlayNextVideo(false);
}

void VideoPlayerPanel::OnBtnConentClick(int index, bool force) {
  Log::Debug("index : " + std::to_string(index));
  // Choosing the current episode does nothing, unless forced: that is how the last one is played
  // again.
  if (!force && (index == contentIndex || !isInitOver)) return;
  // The grant, the start and the saved second belong to the episode being left. Without the reset
  // the new one would take them over.
  isTimeUsedUp = true;
  prePlayTime = firstProgress = 0;
  savedSecond = -1;
  contentIndex = index;
  GetVideoUrl();
}

void VideoPlayerPanel::ShowWhatPlayDoes() {
  const bool hasEnded = hasFirstFrame && Progress() >= 1;
  node("ended").setActive(hasEnded);
  // Has to agree with PlayNextVideo, which repeats the last episode and otherwise goes one
  // further.
  if (hasEnded) node("ended").showOnly(IsLast() ? "anew" : "onward");
}

void VideoPlayerPanel::PlayNextVideo(bool offline) {
  const bool isLast = IsLast();
  // Of three episodes index 1 leads to 2, and 2 leads to itself again. If the last is offline,
  // repeating it would never end, so the panel closes instead.
  if (!isLast || !offline) return OnBtnConentClick(isLast ? contentIndex : contentIndex + 1, true);
  // The kept place would lead straight back to an episode that is gone.
  Preferences::remove(unsentPlaceKey(pkgData.code));
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else UIManager::Instance()->PopPanel(UIPanelType::VideoPlayer, true);
}

// ---- leaving ----

// The way back waits while an episode is opening, but not for ever.
bool VideoPlayerPanel::MayClose() const {
  constexpr double longestWait = 10;
  // With only the cover showing and nothing pressed, no episode is opening, so there is nothing to
  // wait for.
  const bool showsCover = isInitOver && !isAutoPlay && !isOnClicPlayBtn;
  return isMetaDataReady || showsCover || HasFailed() || SecondsOpen() > longestWait;
}

void VideoPlayerPanel::ClosePanel() {
  // An entrance is left at once, without the wait of MayClose.
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else if (MayClose()) UIManager::Instance()->PopPanel(true);
}

void VideoPlayerPanel::OnResume() {
  VideoViewPanel::OnResume();
  if (strip.empty()) return;
  // The viewer may come back from the order page as a member, so it is asked again. Then the locks
  // vanish, the limit is lifted and an unfinished episode goes on by itself.
  GetVIP([this] {
    if (isVIP) MarkShutEpisodes();
    if (!GetCurVideoEntranceFree()) return;
    SetFreeTime(unlimited);
    if (Progress() < 1) PlayVideo();
  });
}

void VideoPlayerPanel::OnExit() {
  if (isVIP && hasFirstFrame) {
    // Holds the key by value and not the panel, because the answer may come after that is gone. If
    // saving fails, the local note stays and serves the next opening.
    const auto saved = [key = unsentPlaceKey(pkgData.code)](bool isSaved) {
      Log::Debug(std::string("保存进度成功 ： ") + (isSaved ? "True" : "False"));
      if (isSaved) Preferences::remove(key);
    };
    QB::Page->SaveVideoProgress(ID::usrId, pkgData.code, Episode().code, int(videoCtrl->GetPlayTime()), saved);
  }
  VideoViewPanel::OnExit();
  SoundMgr::Instance()->PlayBGM("BGMMain");
}

COMPONENT(VideoPlayerPanel)

}  // namespace app
