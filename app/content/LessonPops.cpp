/*
 * Two popups that explain why a lesson has to wait and offer a way on. OnEnter takes the caller's
 * Param into m_param, and the main button later runs the action kept there. Leaving either popup
 * goes through closeAnd, with an empty action when the child just goes back.
 */
#include "app/content/LessonPops.h"

#include "app/account/AuthManager.h"
#include "app/content/UnitDetails.h"
#include "app/core/SoundMgr.h"
#include "app/net/ID.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

// The popup is taken off first, because the action may push a panel of its own, which the pop
// would otherwise remove in its place.
static void closeAnd(const Handler<>& then) {
  UIManager::Instance()->PopPanel(true);
  then();
}

void DayTaskNotCompletePopPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(backBtn, {this, &DayTaskNotCompletePopPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(startBtn, {this, &DayTaskNotCompletePopPanel::StartTask});
}
void DayTaskNotCompletePopPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Without a Param the values that m_param already holds stay in force.
  if (const Param* given = args.get<Param>()) m_param = *given;
  Input::focus = startBtn;
  accessLog("QB_Mission_Popup_column");
}
void DayTaskNotCompletePopPanel::OnBackHandler() { closeAnd({}); }
// The action is copied out of m_param, so it outlives the pop even if the panel goes away with it.
void DayTaskNotCompletePopPanel::StartTask() { closeAnd(Handler<>(m_param.OnStartTaskAction)); }
COMPONENT(DayTaskNotCompletePopPanel)

void LessonNotLearnPopPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(backBtn, {this, &LessonNotLearnPopPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(orderBtn, {this, &LessonNotLearnPopPanel::Order});
}
void LessonNotLearnPopPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) m_param = *given;
  accessLog("QB_CourseLater_Popup_column");
  // Whatever still sounds is stopped first, so that it does not run into the voice.
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->PlayVoice(VoiceId::SystemLearnTomorrow);

  const std::string course =
      "脑力小世界是根据儿童智力生长规律，针对儿童“观察、记忆、判断、数学、逻辑”五大能力专项训练课程。";
  const bool isMember = userIsMember();
  introduceText->text =
      std::string(isMember ? "今日课程已完成，明天再来看看吧。" : "今日免费课程已完成，订购后开放所有课程。") +
      "\n<c=#6B5A9E>" + course + "</c>";
  const QEMBOStageDetail level = GetStageDetail(m_param.unit, m_param.stage);
  descText->text = level.name;
  // A grade counts from 1 and the pictures from 0. Grade 0 wraps round to a huge index, fails the
  // test like a grade beyond the list, and the picture stays as it is.
  if (const size_t index = size_t(level.grade) - 1; index < gamePictures.size())
    imageOf(*reviewImage) = gamePictures[index];
  // The button and the sign for tomorrow exclude each other by showOrder alone, while the text
  // above goes by membership. The focus follows the button that can be pressed.
  orderBtn->setActive(m_param.showOrder);
  node("bg/tomorrow").setActive(!m_param.showOrder);
  Input::focus = m_param.showOrder ? orderBtn : backBtn;
}
void LessonNotLearnPopPanel::OnBackHandler() { closeAnd({}); }
void LessonNotLearnPopPanel::Order() { closeAnd(Handler<>(m_param.OnOrderAction)); }
COMPONENT(LessonNotLearnPopPanel)

}  // namespace app
