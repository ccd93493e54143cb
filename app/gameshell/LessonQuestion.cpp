// The question of a lesson game: its line, its voice, and when it is asked again.
#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/gameshell/GameVoice.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/Mascot.h"

namespace app {

void LessonGame::StartVoice() {
  if (asked.empty()) asked = introduction();
  voice = node().add<GameVoice>();
  voice->question = asked;
  voice->asks.add([this] {
    question->setActive(true);
    owesQuestion = false;
    errorsHeard = errorCount;
    sinceAsked = 0;
  });
  voice->judges.add([this](bool isRight) { Mascot::AllReact(*gameContent, isRight); });
  question->get<Touch>().click.add({this, &LessonGame::RepeatQuestion});
}

void LessonGame::Say(const std::string& clip) const { SoundMgr::Instance()->PlayClip(clip); }
void LessonGame::Hush(const std::string& clip) { SoundMgr::Instance()->StopClip(clip); }

void LessonGame::StartLoop(const std::string& clip, float volume) {
  loops.insert(clip);
  SoundMgr::Instance()->PlayClip(clip, true, volume);
}
void LessonGame::HushLoops() {
  if (!SoundMgr::Instance()) return;  // the app is ending
  for (const std::string& clip : std::exchange(loops, {})) Hush(clip);
}

void LessonGame::Show(const std::string& text) {
  constexpr float font = 40, besideText = 180;
  Text& line = question->child("Text").get<Text>();
  line.text = text;
  line.size = font;
  line.size = font * std::min(1.f, (question->size.x - besideText) / line.extent().x);
  question->setActive(true);
}

void LessonGame::Ask(const std::string& text, const std::string& clip) {
  Show(text);
  asked = clip;
  voice->Ask(asked);
}

void LessonGame::EndQuestion() {
  voice->ForgetQuestion();
  question->setActive(false);
  owesQuestion = true;
}

// Before the child may answer, its wish does not end what the game is telling.
void LessonGame::RepeatQuestion() {
  if (IsGuiding || Sound::playing(asked) || !(IsPlaying() || voice->isQuiet())) return;
  if (asked == voice->question) voice->AskNow();
  else voice->Ask(asked);
}

// Each frame in which the child may answer. A guide has its own words.
void LessonGame::KeepAsking() {
  if (IsGuiding) return;
  sinceAsked += Time::delta;
  if (owesQuestion || errorCount > errorsHeard) {
    voice->Ask(asked);
  } else if (ConstReplayQuestionTime > 0 && sinceAsked >= ConstReplayQuestionTime) {
    voice->Ask(asked);
    sinceAsked = -replayPause;
    BeginShowing();
  }
}

Routine LessonGame::Listen() {
  while (!voice->isQuiet()) {
    lastListened = Time::frame;
    co_await nextFrame();
  }
}

}  // namespace app
