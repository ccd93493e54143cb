/*
 * Checks the day in and hands the card to Sharing when one of the two share buttons is tapped.
 * OnEnter asks for the week's record, OnRecord keeps today's entry from it, and ShareContent sends
 * that entry's points while the picture is being shared. Finish then waits for the answers and
 * tells whether the day was counted. ShareSpecificPanel adds a unit and fills a learning card of
 * its own.
 */
#include "app/share/ShareCheckInPanel.h"

#include "app/account/AccountManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

void ShareCommonPanel::start() {
  UIEventManager::AddOnClickHandler(closeBtn, {this, &ShareCommonPanel::OnCloseButtonClick});
  UIEventManager::AddOnClickHandler(shareGroup, [this] { ShareContent(ShareTo::Moments); });
  UIEventManager::AddOnClickHandler(shareFriend, [this] { ShareContent(ShareTo::Friend); });
}
void ShareCommonPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  QB::Sign->GetSignRecord(ID::usrId, {this, &ShareCommonPanel::OnRecord});
  Input::focus = shareFriend;
}

void ShareCommonPanel::OnRecord(const SignRecord* record) {
  if (!record) return Log::Error("获取分享打卡记录失败");
  // Days count from Monday as 0, which is why the log adds 1: a Wednesday is index 2 and is logged
  // as 3.
  const int currentDay = daysSinceMonday(DateTime::Now());
  today = DoCountSign(*record, currentDay, jifen, condation)[size_t(currentDay)];
  Log::Debug("今天星期： " + std::to_string(currentDay + 1) + "  连续签到天数 " +
             std::to_string(today->continueSignCount) + " 签到状况 " + (today->todaySigned ? "True" : "False") +
             " 积分：" + std::to_string(today->jifen));
}

void ShareCommonPanel::ShareContent(ShareTo type) {
  WebMgr::AddAccessLog("QB_shareSuccess_column");
  // The sign-in starts before the picture is shared, so its answer may come before or after Finish
  // begins; signsUnderWay bridges the two.
  if (today) {  // otherwise the day is kept, for its points would be lost
    ++signsUnderWay;
    QB::Sign->Sign(ID::usrId, today->jifen, [self = Ref(this)](bool isCounted) {
      if (!self) return;
      --self->signsUnderWay;
      if (isCounted) self->today->todaySigned = true;
    });
  }
  const Handler<> finish = [this] { Finish(); };
  Sharing::Instance()->SharePicture(*this, {type, unit, unitScore, {}, finish, finish});
}

// The picture has been shared.
Routine ShareCommonPanel::Finish() {
  while (signsUnderWay > 0) co_await nextFrame();
  // Read only after the loop, for until the answer is in, todaySigned still holds what the record
  // said.
  const bool isSigned = today && today->todaySigned;
  PlatformCallBack::Toast(isSigned ? "恭喜分享打卡成功" : "已分享，但是打卡没有成功");
  // If another panel has come on top, this one is removed by its type and the other stays open.
  if (inThisPanel) OnCloseButtonClick();
  else UIManager::Instance()->RemovePanel(PanelType());
}

COMPONENT(ShareCommonPanel)

void ShareSpecificPanel::OnEnter(const Args& args) {
  constexpr size_t longestName = 6;
  ShareCommonPanel::OnEnter(args);
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  const Param* given = args.get<Param>();
  unit = given ? given->unit : user.currentUnit();
  if (given) unitScore = given->unitScore;

  LearningCard& card = node().get<LearningCard>();
  card.ShowInviteCode({});
  card.ShowChild({});
  card.ShowUnit(unit, unitScore);
  // ShowChild has just cut the name to 12 and ShowUnit has written the number with its word, so
  // these lines must follow them to replace both.
  card.nameLabel->text = StringHelper::CutNickName(user.nickname, longestName);
  card.currentUnitLabel->text = std::to_string(unit);
  setText(node("unitLabel"), std::to_string(unit) + " 单元");
}

COMPONENT(ShareSpecificPanel)

}  // namespace app
