// The question of a lesson game: its line, its voice, and when it is asked again.
#include <algorithm>
#include <stdexcept>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/gameshell/GameVoice.h"
#include "app/gameshell/HelpingHand.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/Mascot.h"

namespace app {

void LessonGame::StartVoice() {
  if (asked.empty()) asked = introduction();
  shown = question->child("Text").get<Text>().text;
  voice = node().add<GameVoice>();
  voice->question = Worded(asked);
  voice->asks.add([this] {
    if (!hiddenQuestion.empty()) Write(std::string(hiddenQuestion));
    if (const Value& words = remoteWords[asked]) Write(words[size_t(ByRemote())].text());
    question->setActive(true);
    errorsHeard = errorCount;
    sinceAsked = 0;
  });
  voice->judges.add([this](bool isRight) { Mascot::AllReact(*gameContent, isRight); });
  question->get<Touch>().click.add({this, &LessonGame::RepeatQuestion});
}

// ---- which one stands ----

LessonGame& LessonGame::Of(const Node& part) {
  for (const Node* at = &part; at; at = at->parent())
    if (const Ref<LessonGame> found = at->has<LessonGame>()) return *found;
  throw std::logic_error(part.name() + " belongs into the scene of a game");
}
StandingQuestion& questionOf(const Component& part) { return LessonGame::Of(part.node()).standing; }

void LessonGame::NextQuestion() {
  standing.Show();
  choices.Forget();
  LetGo();
}
void LessonGame::LetGo() {
  standing.Lapse();
  Input::ringStays = false;
  Input::letGo(*gameContent);
  if (canChoice || TakesPresses()) standing.Open();
}

// ---- the words for a finger, or for a remote ----

static const std::string forRemote = "ByRemote";  // ends such a clip's name

std::string LessonGame::Worded(const std::string& clip) const {
  return ByRemote() && remoteWords[clip] ? clip + forRemote : clip;
}
void LessonGame::AskAloud() { voice->Ask(Worded(asked)); }

void LessonGame::Say(const std::string& clip) const { SoundMgr::Instance()->PlayClip(Worded(clip)); }
void LessonGame::Hush(const std::string& clip) {
  SoundMgr::Instance()->StopClip(clip);
  SoundMgr::Instance()->StopClip(clip + forRemote);
}

void LessonGame::StartLoop(const std::string& clip, float volume) {
  loops.insert(clip);
  SoundMgr::Instance()->PlayClip(clip, true, volume);
}
void LessonGame::HushLoops() {
  if (!SoundMgr::Instance()) return;  // the app is ending
  for (const std::string& clip : std::exchange(loops, {})) Hush(clip);
}

void LessonGame::Show(const std::string& text) {
  shown = text;
  Write(text);
}
void LessonGame::Write(const std::string& text) {
  constexpr float font = 40, besideText = 180;
  Text& line = question->child("Text").get<Text>();
  line.text = text;
  line.fit(font, question->size.x - besideText);
  question->setActive(true);
  hiddenQuestion.clear();
}

void LessonGame::Ask(const std::string& text, const std::string& clip) {
  const bool stands = clip == asked && text == shown && question->active();
  if (!stands && gate != Gate::Open && !canChoice) NextQuestion();  // while the child acts, words only say more
  Show(text);
  asked = clip;
  errorsBefore = errorCount;
  AskAloud();
}
void LessonGame::Tell(const std::string& text, const std::string& clip) {
  EndQuestion();
  const Value& words = remoteWords[clip];
  Show(words && ByRemote() ? words[1].text() : text);
  Say(clip);
}
void LessonGame::TellDeadEnd(Ref<Node> wayOut, const std::string& text, const std::string& clip) {
  if (IsSettled()) return;
  const std::string task = hiddenQuestion.empty() ? question->child("Text").get<Text>().text : hiddenQuestion;
  Show(text);
  hiddenQuestion = task;  // its line is its own again when it is next asked
  sinceAsked = 0;
  if (!Sound::playing(Worded(clip))) Say(clip);
  hand->PointAt(wayOut, node());
}
Routine LessonGame::Present(Ref<Node> speaker, double stays, std::string text, std::string clip) {
  constexpr float outside = 960;
  const float place = speaker->position.x;
  if (!clip.empty()) EndQuestion();
  speaker->position.x = outside;
  speaker->setActive(true);
  Say("T13CharacterEnter");
  co_await tween(speaker, 1).xTo(place);
  if (!clip.empty()) Tell(text, clip);
  speaker->anim().play("shuohua01", Loop);
  co_await seconds(stays);
  speaker->anim().play("daiji", Loop);
  Say("T13CharacterQuit");
  co_await tween(speaker, 1).xTo(outside).ease(Ease::InQuad);
  speaker->setActive(false);
}

void LessonGame::EndQuestion() {
  voice->ForgetQuestion();
  question->setActive(false);
  errorsHeard = -1;
}

// Before the child may answer, its wish does not end what the game is telling.
void LessonGame::RepeatQuestion() {
  if (IsGuiding || Sound::playing(Worded(asked)) || !(IsPlaying() || voice->isQuiet())) return;
  if (Worded(asked) == voice->question) voice->AskNow();
  else AskAloud();
}

// Each frame in which the child may answer. A guide has its own words.
void LessonGame::KeepAsking() {
  constexpr double knowsHow = 15;  // seconds after a move: in the midst of play the hand would be in the way
  if (IsGuiding) return;
  sinceAsked += Time::delta / Time::tempo;
  if (OwesQuestion()) {
    if (voice->isQuiet() || Sound::playing(Worded(asked))) AskAloud();  // who answers meanwhile need not hear it
  } else if (ConstReplayQuestionTime > 0 && sinceAsked >= ConstReplayQuestionTime) {
    AskAloud();
    sinceAsked = -replayPause;
    if (Time::now - lastMove > knowsHow) BeginShowing();
  }
}

Routine LessonGame::HearOut(Routine told) {
  while (told.running() && !standing.keepsPress()) co_await nextFrame();
}
Routine LessonGame::Listen() {
  while (!voice->isQuiet()) co_await nextFrame();
}

}  // namespace app
