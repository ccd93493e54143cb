/*
 * Fills the labels, stars and ability radar of a learning card and of the two tall pictures built
 * on it. ShowChild, ShowInviteCode and ShowUnit each write their own part, and the Share methods
 * combine them for one unit, or for the whole course when the unit is 0. Scores come from the
 * stage manager, where membership decides between the course's scores and those of the free units.
 * Names and numbers are written at once, but the head image and the invite code come later, so a
 * capture has to wait for the handler.
 */
#include "app/share/LearningCard.h"

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/StartStep.h"
#include "app/content/AbilityRadar.h"
#include "app/content/StageManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/Curriculum.h"
#include "app/data/GradeTool.h"
#include "app/net/ID.h"
#include "app/share/ShareItem.h"
#include "app/share/ShareTool.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/Stars.h"

namespace app {

static const QEMBOUserInfo& user() { return QB::Account->GetUserInfo(); }
static int lastUnit() { return userIsMember() ? user().currentUnit() : QB::Stage->GetCurrentFreeUnit(); }
static int unitsLearnt() { return Curriculum::UnitsUpTo(user().currentUnit()); }
static std::string withGap(const char* before, size_t blanks) {  // the unit stands in the gap, in another colour
  return before + std::string(blanks, ' ') + "课程";
}

// Also one whose membership has ended.
static bool hasLearntAsMember() { return userIsMember() || user().grade >= GradeTool::levels; }
// The average of the units that were finished as a member, or of the free ones that anybody else has played.
static void getCourseScore(Handler<const QEMBOUnitScoreInfo&> complete) {
  // A member's average is at hand, so the handler runs before this function returns; for others it
  // runs when the free list has been fetched.
  if (hasLearntAsMember()) return complete(QB::Stage->GetAllUnitAvgScore());
  QB::Stage->GetFreeUnitList(ID::usrId, user().ageGroup(),
                             [complete](const auto&) { complete(QB::Stage->GetAllFreeUnitAvgScore()); });
}
// Adds up whatever abilities are present: 60 and 70 give 130, and no entries give 0.
int sumOfAbilities(const QEMBOUnitScoreInfo& scores) {
  int sum = 0;
  for (const auto& [ability, score] : scores.abilityScore) sum += score;
  return sum;
}

// ---- the card ----

void LearningCard::ShowChild(Handler<> complete) {
  constexpr size_t longestName = 12;
  nameLabel->text = StringHelper::CutNickName(user().nickname, longestName);
  dayLabel->text = std::to_string(user().learnDay) + "天";
  const std::string url = user().headImageUrl();
  // Without a picture the caller hears at once. A load that fails is reported in the same way,
  // since its result is ignored.
  if (url.empty()) return complete();
  ImageMgr::Instance()->Show(url, headImage, 0, [complete](bool) { complete(); });
}

void LearningCard::ShowInviteCode(Handler<> complete) {
  // The label is held by its own Ref because the card may be gone when the reply comes. Every
  // branch ends in complete, or Share would wait for ever.
  ShareItem::Find([label = InviteCode, complete](const GetQemboUserShareResponse& reply) {
    if (reply.code) {
      Log::Error("获取用户分享信息失败");
      PanelMgr::OpenPopUp("获取用户分享信息失败");
    } else if (reply.data.id.empty()) {
      Log::Warn("接口邀请码不存在");
    } else if (label) {
      label->text = reply.data.inviteCode;
      label->node().parent()->setActive(true);
    }
    complete();
  });
}

void LearningCard::ShowUnit(int unit, const GivenScore& unitScore) {
  // The argument of value_or is worked out even when a score is given, so the stored score is
  // looked up either way.
  const QEMBOUnitScoreInfo scores =
      unitScore.value_or(userIsMember() ? QB::Stage->GetUnitScore(unit) : QB::Stage->GetFreeUnitScore(unit));
  unitTitleLabel->text = withGap("今日完成第", 19);
  currentUnitLabel->text = std::to_string(unit) + "单元";
  ShowScore(scores, scores.star());
}

void LearningCard::ShowScore(const QEMBOUnitScoreInfo& scores, int starCount) {
  showStars(*stars, starCount);
  showAbilities(*Radar, scores);
  brainLabel->text = std::to_string(sumOfAbilities(scores));
}

COMPONENT(LearningCard)

// ---- the tall picture ----

Ref<SignShareImage> SignShareImage::Instance() {
  return ShareTool::Instance()->Layout("SignShareImage").has<SignShareImage>();
}

void SignShareImage::Share(int unit, const GivenScore& unitScore, Handler<> complete) {
  // The count must match the calls of arrived: one for the invite code, one for the child, and one
  // from whichever branch below shows the scores.
  const Handler<> arrived = afterAll(3, complete);
  ShowInviteCode(arrived);
  ShowChild(arrived);
  targetLabel->text = getUnitTargets(unit ? unit : lastUnit());
  if (unit) {
    ShowUnit(unit, unitScore);
    unitsLabel->text = std::to_string(unitsLearnt());
    return arrived();
  }
  // If the picture has gone meanwhile nothing is drawn, but arrived is still called.
  getCourseScore([self = Ref(this), arrived](const QEMBOUnitScoreInfo& average) {
    const int finished = hasLearntAsMember() ? unitsLearnt() : user().freeGrade() / GradeTool::levels;
    if (self) self->ShowAllUnit(average, finished, withGap("共计完成", 20));
    arrived();
  });
}

void SignShareImage::ShowAllUnit(const QEMBOUnitScoreInfo& average, int finished, const std::string& title) {
  unitTitleLabel->text = title;
  currentUnitLabel->text = std::to_string(finished) + "单元";
  unitsLabel->text = std::to_string(finished);
  // The total grows with every unit; the stars are those of an average one.
  ShowScore(average, ScoreTool::GetUnitStars(average.avgScore / GradeTool::levels));
}

COMPONENT(SignShareImage)

Ref<SharePanel> SharePanel::Instance() { return ShareTool::Instance()->Layout("SharePanel").has<SharePanel>(); }

// This declaration hides both inherited Share overloads for callers that hold a SharePanel.
void SharePanel::Share(int unit, Handler<> complete) {
  if (unit) ShowUnit(unit, QB::Stage->GetUnitScore(unit));
  else ShowAllUnit(QB::Stage->GetAllUnitAvgScore(), unitsLearnt(), withGap("总共完成", 20));
  // ShowUnit leaves this label alone, so it is written here for both branches.
  unitsLabel->text = std::to_string(unitsLearnt());
  targetLabel->text = getUnitTargets(lastUnit());
  ShowChild(complete);
}

COMPONENT(SharePanel)

}  // namespace app
