/*
 * Finds the guide step that a screen has to show by asking the server about one step at a time.
 * Initialize comes first, at login: it resets the state, asks for the total guide and picks
 * guideType from the reply. The later questions branch on guideType and send it along. A good
 * reply to one of them also renews totalGuideCompleted, so one answer can end the guide for the
 * other screens too.
 */
#include "app/content/GuideManager.h"

#include "app/account/AuthManager.h"
#include "app/account/StartStep.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Reports.h"

namespace app {

APP_PART(GuideManager)

static const StartStep guides("新手引导", StartStep::Login,
                              [](Handler<> done) { QB::Guide->Initialize(ID::usrId, done); });

void GuideManager::Initialize(const std::string& userId, Handler<> complete) {
  totalGuideCompleted = true;  // the last user's steps say nothing of this one's
  guideType = None;
  if (!isWanted) return complete();
  // The handler ignores its bool and reads totalGuideCompleted, which Ask has stored by then.
  // After a failed request it is still true, so guideType stays None.
  Ask(userId, GuideKey::TotalGuide, [=, this](bool) {
    const QEMBOFontPageConfig& front = QB::Config->GetFontPageConfig();
    if (!totalGuideCompleted) guideType = front.show && front.beforeMap ? FirstGuide : MapGuide;
    complete();
  });
}

// Without an answer the step counts as done.
void GuideManager::Ask(const std::string& userId, const char* step, Handler<bool> complete) {
  UF_GetGuideCompetedRequest request;
  request.userId = userId;
  request.guideKey = step;
  request.guideType = guideType == FirstGuide ? "FirstGuide" : guideType == MapGuide ? "MapGuide" : "";
  request.vip = userIsMember();
  const Ref<GuideManager> self = this;
  GuideWebMgr::GetGuideCompleted(request, [=](const UF_GetGuideCompetedResponse& reply) {
    if (!self) return;
    // Stored before complete runs, because the handlers in Initialize and AskBoth read it.
    if (!reply.code) self->totalGuideCompleted = reply.data.totalGuideCompleted;
    complete(reply.code || reply.data.guideCompleted);
  });
}

void GuideManager::GetFontPageGuide(const std::string& userId, Handler<bool, const std::string&> complete) {
  if (totalGuideCompleted || guideType == MapGuide) complete(true, "");
  else AskBoth(userId, GuideKey::FreeLessonGuide, GuideKey::EnterMapGuide, complete);
}
void GuideManager::GetMapUIGuide(const std::string& userId, Handler<bool, const std::string&> complete) {
  if (totalGuideCompleted || guideType == None) complete(true, "");
  else if (guideType == MapGuide) AskBoth(userId, GuideKey::DayTaskGuide, GuideKey::MapIntroduceGuide, complete);
  else Ask(userId, GuideKey::BackFrontGuide, [=](bool done) { complete(done, GuideKey::BackFrontGuide); });
}
// The second request goes out only once the first step is done, so the name handed on belongs to
// the step asked last.
void GuideManager::AskBoth(const std::string& userId, const char* first, const char* second,
                           Handler<bool, const std::string&> complete) {
  Ask(userId, first, [=, this](bool done) {
    if (!done) return complete(false, first);
    // The reply about the first step may have ended the whole guide, and then the second request
    // is spared.
    if (totalGuideCompleted) return complete(true, "");
    Ask(userId, second, [=](bool secondDone) { complete(secondDone, second); });
  });
}
bool GuideManager::IsDirectEnterGame(const std::string& userId) {
  if (totalGuideCompleted || guideType == MapGuide || QB::Config->IsFreeLessonShow()) return false;
  // The result does not wait for this reply, which can only renew totalGuideCompleted.
  Ask(userId, GuideKey::StartFreeLessonGuide, {});
  return true;
}
void GuideManager::GetFreeLessonGuide(const std::string& userId, Handler<bool> complete) {
  if (totalGuideCompleted || guideType == MapGuide) complete(true);
  else Ask(userId, GuideKey::StartFreeLessonGuide, complete);
}

// A failed request gets the same answer as a unit without a report: false.
void GuideManager::HasCeYiCeReport(int unit, Handler<bool> complete) {
  UF_GetExpReportRequest request;
  request.lessonUnit = unit;
  GuideWebMgr::GetExpReport(request,
                            [=](const UF_GetExpReportResponse& reply) { complete(!reply.code && reply.hasData); });
}

}  // namespace app
