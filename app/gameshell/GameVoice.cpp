/*
 * Decides which clip a game may say now, later or not at all. A clip offered to Admits() passes,
 * is dropped, or is parked: `waiting` holds one voice, and `questionWaits` marks the question.
 * late() speaks what is parked once all is quiet, the voice before the question.
 */
#include "app/gameshell/GameVoice.h"

#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/ui/BasePanel.h"

namespace app {

static bool isHeardOut(const std::string& clip) {
  return Voices::IsHeardOut(clip) || Voices::IsPraise(clip) || Voices::IsComfort(clip) ||
         clip.starts_with("gameprimaryname");
}
static bool isPaused() { return Time::scale == 0; }

bool GameVoice::isQuiet() const { return !questionWaits && waiting.empty() && Voices::Speaking().empty(); }
bool GameVoice::isAsking() const { return Sound::playing(question); }
bool GameVoice::isCovered() const {
  // The nearest panel upwards decides; with none, the game counts as uncovered.
  for (const Node* above = &node(); above; above = above->parent())
    if (const Ref<BasePanel> page = above->has<BasePanel>()) return !page->inThisPanel;
  return false;
}

void GameVoice::Ask(const std::string& clip) {
  // Must come before the assignment, since it stops or parks the clip still stored in `question`.
  if (clip != question) LeaveQuestion();
  question = clip;
  if (waiting == clip) waiting.clear();
  asks();
  if (isAsking()) return;
  if (isQuiet() && !isPaused()) Speak(question);
  else questionWaits = true;
}
// The introduction, which is the first of a game, is still heard before the next one.
void GameVoice::LeaveQuestion() {
  const bool isIntroduction = !std::exchange(isIntroduced, true);
  if (isIntroduction && isAsking()) return;
  // An introduction not yet spoken moves to the other slot, because ForgetQuestion() clears its
  // flag.
  if (isIntroduction && questionWaits && waiting.empty()) waiting = question;
  ForgetQuestion();
}
void GameVoice::AskNow() {
  Clear();
  asks();
  Speak(question);
}
void GameVoice::Clear() {
  waiting.clear();
  questionWaits = false;
}
void GameVoice::ForgetQuestion() {
  questionWaits = false;
  SoundMgr::Instance()->StopClip(question);
}

bool GameVoice::Admits(const std::string& clip) {
  // Passes without being stored in `latest`, so Interrupt() and destroyed() do not act on a
  // panel's voice.
  if (!speaksItself && (isPaused() || isCovered() || !running())) return true;  // the voice of a panel above the game
  if (!speaksItself && !GoesFirst(clip)) return false;
  latest = clip;
  return true;
}
void GameVoice::Interrupt() {
  if (isAsking()) questionWaits = true;
  else if (waiting.empty() && Sound::playing(latest)) waiting = latest;
}
void GameVoice::destroyed() {
  if (!Voices::IsHeardOut(latest)) Sound::stop(latest);
}

bool GameVoice::GoesFirst(const std::string& clip) {
  if (StringHelper::Lower(clip) == StringHelper::Lower(question)) {
    // Ask() compares exactly, so it gets the stored spelling; `clip` in other letters would count
    // as a new question.
    Ask(question);
    return false;
  }
  const std::vector<std::string> speaking = Voices::Speaking();
  const bool isPraise = Voices::IsPraise(clip), isComfort = Voices::IsComfort(clip);
  if (isPraise || isComfort) {
    waiting.clear();
    // Sent even if the comfort is then left out: a wrong tap during the question still signals
    // false.
    judges(isPraise);
    return isPraise || !(isAsking() || std::ranges::any_of(speaking, Voices::IsComfort));
  }
  if (std::ranges::none_of(speaking, isHeardOut)) {
    waiting.clear();
    return true;
  }
  waiting = clip;  // what waited before it would have been ended by it
  return false;
}

void GameVoice::late() {
  if ((waiting.empty() && !questionWaits) || isPaused() || isCovered() || !Voices::Speaking().empty()) return;
  if (waiting.empty()) {
    questionWaits = false;
    Speak(question);
  } else {
    Speak(std::exchange(waiting, {}));
  }
}

void GameVoice::Speak(std::string clip) {
  // Lets the clip through Admits(), which would otherwise send the question back to Ask().
  speaksItself = true;
  SoundMgr::Instance()->PlayClip(clip);
  speaksItself = false;
}

}  // namespace app
