/*
 * Runs a sum as a gate: it draws a question, lays out four digits and calls one action when the
 * gate opens, another for the close button. Each question starts with a quiet spell in which
 * update watches for presses and OnNumClick takes none. Early presses and wrong answers raise a
 * count that all locks share, and right answers lower it to one before the gate opens.
 */
#include "app/ui/Lock.h"

#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/ui/ForParents.h"
#include "app/ui/UIEventManager.h"
#include "engine/input.h"
#include "engine/lists.h"
#include "engine/random.h"

namespace app {

// The wrong digits lie near the right ones, so that none stands out.
static std::array<int, 4> digitsFor(int result) {
  const int units = result % 10;
  const int tens = result >= 10 ? result / 10 : units;
  std::vector<int> digits{tens};
  // A result such as 8 or 11 gives one digit only, since all four must differ; 11 is then answered
  // by pressing the same button twice.
  if (units != tens) digits.push_back(units);
  while (digits.size() < 4) {
    int digit = digits.back();
    while (isAmong(digits, digit)) digit = (digit + Random::between(1, 3)) % 10;
    digits.push_back(digit);
  }
  const int early = Random::between(0, 1);
  const int late = Random::between(2, 3);
  std::swap(digits[early], digits[late]);
  return {digits[0], digits[1], digits[2], digits[3]};
}

static LockQuestion questionOf(int first, const char* sign, int second, int result) {
  return {std::to_string(first) + sign + std::to_string(second) + " = ", result, digitsFor(result)};
}

LockQuestion LockQuestion::Draw(LockType lockType) {
  if (lockType == LockType::Multiplication) {
    const int first = Random::between(2, 8);
    const int second = Random::between(5, 9);
    return questionOf(first, " X ", second, first * second);
  }
  const int sum = Random::between(5, 14);
  // Both numbers are at least 2: a sum of 5 puts 2 or 3 first, a sum of 14 puts 2 to 8 first and
  // leaves 12 to 6.
  const int first = Random::between(2, std::min(sum - 2, 8));
  return questionOf(first, " + ", sum - first, sum);
}

void Lock::wake() {
  UIEventManager::AddOnClickHandler(closeBtn, [this] {
    Input::pageTurned();
    closeAction();
  });
  UIEventManager::AddOnClickHandler(exchangeBtn, [this] { Create(); });
  for (const Ref<Node>& btn : numArr) UIEventManager::AddOnClickHandler(btn, [this, btn] { OnNumClick(btn); });
}

void Lock::Create(LockType lockType) {
  curLockType = lockType;
  Input::pageTurned();  // a double tap on what it guards must answer nothing
  Create();
  SoundMgr::Instance()->PlayClip("请爸爸妈妈来帮忙！");
  UIEventManager::SetAsDefault(numArr.front());
}

void Lock::Create() {
  errObj->setActive(false);
  moreObj->setActive(false);
  CreateTiMu();
  node().setActive(true);
  isDoubted = false;
  LetLook();
}

// ---- a parent looks first ----

void Lock::ShowDigits(bool areShown) {
  for (const Ref<Node>& btn : numArr) btn->alpha = areShown ? 1 : 0.3f;
}

void Lock::LetLook() {
  ShowDigits(false);
  looking.stop();
  looking = after(realSeconds(timeToLook), [this] { ShowDigits(true); });
}

void Lock::Doubt() {
  if (!std::exchange(isDoubted, true)) rightAnswersNeeded = std::min(rightAnswersNeeded + 1, mostInARow);
}

static bool somebodyPresses() {
  for (int key = 0; key < int(Key::Count); ++key)
    if (Input::pressed(Key(key))) return true;
  return Input::fingersDown() > 0;
}

void Lock::update() {
  // A key or finger that stays down starts the wait anew each frame, so the two seconds count from
  // its release.
  if (!looking.running() || !somebodyPresses()) return;
  if (!Input::awaitsCalm()) Doubt();  // else it was meant for what the lock guards
  LetLook();
}

void Lock::CreateTiMu() {
  const LockQuestion question = LockQuestion::Draw(curLockType);
  result = question.result;
  tiMuLabel->text = question.text;
  resultLabel->text.clear();
  for (size_t i = 0; i < question.digits.size(); ++i) setText(numArr[i]->child("Text"), question.digits[i]);
}

// ---- the answer ----

void Lock::OnNumClick(Ref<Node> btn) {
  if (looking.running()) return;
  errObj->setActive(false);
  moreObj->setActive(false);
  resultLabel->text += btn->child("Text").get<Text>().text;
  // For 56 a first press of 5 settles nothing yet, and the second press decides; for 8 one right
  // press is enough.
  const bool isSecondDigit = resultLabel->text.size() > 1;
  if (resultLabel->text == std::to_string(result)) {
    OnRightAnswer();
  } else if (isSecondDigit) {
    // Doubt comes before Create, which clears isDoubted, and the message comes after it, since
    // Create hides both messages.
    Doubt();
    Create();
    errObj->setActive(true);
  }
}

void Lock::OnRightAnswer() {
  // From 3, two right answers bring new questions and the third opens the lock; the count then
  // rests at 1.
  if (rightAnswersNeeded > 1) {
    --rightAnswersNeeded;
    Create();
    return moreObj->setActive(true);
  }
  Hide();
  Input::pageTurned();
  correctAction();
}

FOR_PARENTS(Lock)

}  // namespace app
