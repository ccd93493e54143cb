// The ways to a video from columns, from outside the app, and from the parents' class to its article.
#include "app/account/PlatformCallBack.h"
#include "app/content/EntranceManager.h"
#include "app/content/FlowManager.h"
#include "app/content/PageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/FreePlay.h"
#include "app/media/Entitlement.h"
#include "app/media/Introductions.h"
#include "app/media/LivePlayPanel.h"
#include "app/media/VideoPlayerPanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"

namespace app {

static void push(UIPanelType panel, bool isDestroyPrevious, Args args = {}) {
  UIManager::Instance()->PushPanel(panel, isDestroyPrevious, std::move(args));
}

// ---- from a column ----

static void InnerOpenVideo(const std::string& code) {
  push(UIPanelType::LivePlay, false, {LivePlayPanel::Param::Create(code)});
}

// Members play without a free play being counted. For the others isFree decides: without it the
// order page opens and no video does.
static void OpenContentVideo(std::string code, bool isFree, std::string sourceCode) {
  if (userIsMember()) return InnerOpenVideo(code);
  if (!isFree) {
    Log::Debug(" 打开订购页面");
    return PanelMgr::OpenOrderPanel(sourceCode, "", false, {});
  }
  // Set up before the panel opens, so that the play cannot be missed. The use is counted when
  // FreePlay calls back, perhaps long after this function has returned, so the code is captured by
  // value.
  FreePlay::Await(code, [code] { QB::Flow->SetUseUFCount(code, true); });
  InnerOpenVideo(code);
}

static void OpenContentPkg(std::string code) {
  QEMBOExtraPkgItem package;
  package.subType = "cartoon";
  package.pkgCode = std::move(code);
  push(UIPanelType::VideoPlayer, false, {VideoPlayerPanel::Param::Create(package)});
}

static void OpenParentClassPanelApplet() {
  constexpr int releasedProgram = 0;
  const int article = membership().isPayOrder() ? 2 : 0;
  PlatformCallBack::OpenApplet(Preferences::text("wechatAppletId"), releasedProgram,
                               PlatformCallBack::ArticleInApplet("QB_ParentClass_column", article));
}

// ---- from outside: what cannot be found leads to the list of all extra lessons ----

static int indexOf(const PageManager::ExtraPackages& packages, const std::string& pkgCode) {
  int index = -1;
  for (size_t i = 0; i < packages.size() && index < 0; ++i) {
    Log::Debug("pkgCode  " + packages[i].pkgCode);
    if (packages[i].pkgCode == pkgCode) index = int(i);
  }
  Log::Debug("index  =" + std::to_string(index));
  return index;
}

static void EnterEpisodePanel(const EntranceInfo::Episode& episode, const PageManager::ExtraPackages& packages) {
  Log::Debug("EnterEpisodePanel  " + episode.columnCode + "  " + episode.episodeCode);
  const int index = indexOf(packages, episode.episodeCode);
  // This check must come first, for the index goes on to the introduction page together with the
  // list.
  if (index < 0) return push(UIPanelType::ExtraLesson, true);
  const Args cards{IntroductionPanel::Param::Create(packages, index)};
  // A live class leaves the page before it in place; other episodes replace it.
  if (episode.videoType == VideoType::Live) push(UIPanelType::LiveIntroduction, false, cards);
  else push(UIPanelType::EpisodeIntroduction, true, cards);
}

static void EnterVideoPanel(const EntranceInfo::Episode& video, const PageManager::ExtraPackages& packages) {
  Log::Debug("EnterVideoPanel  " + std::to_string(packages.size()) + "  " + video.columnCode + "  " +
             video.episodeCode);
  const int index = indexOf(packages, video.episodeCode);
  if (index < 0) return push(UIPanelType::ExtraLesson, true);
  // A live class needs no more than its code. Other videos first have their package's details
  // fetched, to check the index.
  if (video.videoType == VideoType::Live)
    return push(UIPanelType::LivePlay, true, {LivePlayPanel::Param::Create(video.episodeCode)});

  // The answer may come when the list behind packages is gone, so the callback gets a copy of the
  // one item it needs. The cast is sound, as a negative index has returned above.
  const VideoPlayerPanel::Param wanted{packages[size_t(index)], video.videoIndex};
  QB::Page->GetExtraPkgDetail(ID::usrId, video.episodeCode, [wanted](const QEMBOExtraPkgDetail& package) {
    Log::Debug("epidodeInfo.contentList.Count  " + std::to_string(package.contentList.size()));
    // With three videos 0 to 2 pass, while 3 leads to the list of lessons. So does -1, which
    // becomes a huge number as size_t.
    if (size_t(wanted.playIndex) < package.contentList.size()) push(UIPanelType::VideoPlayer, true, {wanted});
    else push(UIPanelType::ExtraLesson, true);
  });
}

// Whatever is not an Episode is taken as a video. Both kinds need the packages of their column
// first, so named is a copy that the callback can keep until they arrive.
static void openLesson(const EntranceInfo& entrance) {
  const bool isEpisode = entrance.type == EntranceType::Episode;
  const EntranceInfo::Episode named = isEpisode ? entrance.episode : entrance.video;
  QB::Page->GetExtraPkgList(ID::usrId, named.columnCode, [=](const PageManager::ExtraPackages& packages) {
    if (isEpisode) EnterEpisodePanel(named, packages);
    else EnterVideoPanel(named, packages);
  });
}

ANNOUNCE(mediaRoutes) {
  PanelMgr::OpenContentVideo = OpenContentVideo;
  // Goes the same way as a video from a column, with the same rules for members and guests; the
  // flag and the code change places.
  PanelMgr::OpenSingleVideo = [](bool isFree, std::string code, int, std::string sourceCode) {
    OpenContentVideo(code, isFree, sourceCode);
  };
  PanelMgr::OpenContentPkg = OpenContentPkg;
  PanelMgr::OpenParentClassPanelApplet = OpenParentClassPanelApplet;
  EntranceManager::openLesson = openLesson;
}

}  // namespace app
