#include "app/gameshell/LessonGame.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameVoice.h"
#include "app/gameshell/HelpingHand.h"
#include "app/gameshell/Placing.h"

namespace app {

void LessonGame::start() {
  RegisterGetPauseEvent({this, &LessonGame::KeepForPause});
  Input::beforePress().add({this, &LessonGame::EndListening});
  Input::beforeTouch().add({this, &LessonGame::Hear});
  GameBasePanel::start();
  StartVoice();
  hand = Finger->add<HelpingHand>();
  Finger->setActive(false);
  rounds->setActive(!IsPk());
  Begin();
}
void LessonGame::destroyed() {
  Time::tempo = 1;
  HushLoops();
  Input::beforePress().remove({this, &LessonGame::EndListening});
  Input::beforeTouch().remove({this, &LessonGame::Hear});
  GameBasePanel::destroyed();
}
void LessonGame::OnInit() {
  invited = true;
  Begin();
}
void LessonGame::Begin() {
  const bool isSetUp = bool(hand);
  if (begun || !isSetUp || (waitsForHost && !invited)) return;
  begun = true;
  Play();
}

std::string LessonGame::code() const { return GradeTool::ToGameName(gameUnit, gameLevel); }

Node& LessonGame::ShowNumbered(const std::string& name, int number, int of) const {
  for (int other = 1; other <= of; ++other) Numbered(name, other).setActive(other == number);
  return Numbered(name, number);
}

Routine LessonGame::ShowTitle(double time) {
  SoundMgr::Instance()->PlayGameBGM();
  if (!beginsWithLayer) {
    title->setActive(true);
    Say("GamePrimaryName" + code());
    co_await seconds(time);
    title->setActive(false);
  }
  gameContent->setActive(true);
}

// ---- rounds ----

Routine LessonGame::PlayRounds() {
  BeginLayers();
  if (isChallenge()) rounds->child("Text").get<Text>().text = "第" + std::to_string(subjectIndex) + "关";
  for (int round = firstRound(), last = lastRound(); round <= last; ++round) {
    do {
      BeginRound(round);
      co_await PlayLayer(round);
    } while (!isPass && !firstAnswerDecides() && !IsSettled());
  }
  End(isPass);
}
void LessonGame::BeginRound(int round) {
  tries = round == currentRound ? tries + 1 : 1;
  currentRound = round;
  idle = 0;
  listening.BeginRound();
  NextQuestion();
  choices.BeginRound();
}
void LessonGame::BeginLayers() {
  if (!LayersHaveBegun()) layersBegan = Time::frame;
}

void LessonGame::OnGameLayerChange(int gameLayer) {
  GameBasePanel::OnGameLayerChange(gameLayer);
  if (!LayersHaveBegun()) {
    beginsWithLayer |= waitsForHost && !invited;  // at once, without a title
    return LessonGame::OnInit();
  }
  ClearLayer();
  PlayRounds();
}
void LessonGame::ClearLayer() {
  ShutInput();
  stopAll();
  Tween::stopAll(node(), layersBegan);
  SoundMgr::Instance()->StopAllClip({"EffectHit", "BGMGame1", "BGMGame2"});  // the music goes on
  voice->Clear();
  errorsHeard = -1;
  dui->setActive(false);
  cuo->setActive(false);
  if (wipe) wipe->setActive(false);
  chosen = {};
  gate = Gate::Shut;
  isPass = false;
  listening.End();
  layerCleared();
}

void LessonGame::End(bool isWin) {
  if (std::exchange(gate, Gate::Over) == Gate::Over) return;
  ShutInput();
  Report(isWin);
}
void LessonGame::Settle(bool isWin, double delay) {
  if (std::exchange(gate, Gate::Over) == Gate::Over) return;
  ShutInput();
  after(delay, [=, this] {
    stopAll();
    Report(isWin);
  });
}
void LessonGame::Report(bool isWin) {
  if (isChallenge()) isPass = isWin;
  if (IsPk()) PkOver(isWin);
  else GameOverSendScore();
}

// ---- acting ----

// The way back and the question's line are always heard, and so is who steers: a further press is a further move.
void LessonGame::Hear(Ref<Node> on, bool& counts) {
  if (!on) on = node().find("Attack");  // the fire key, for which OK stands
  if (GetPause() || (on && (!on->isIn(*gameContent) || Input::touchOf(*on)->steers))) return;
  const Pointer& press = Input::pointer();
  const char* why = nullptr;
  if (press.isRingNew && choices.All().size() > 1) why = "the ring has just moved by itself";
  else if (!standing.Hears(press, choices.ShownAt(on)))
    why = press.tapsOn() ? "who taps on has not seen what is new" : "nobody can have seen it yet";
  if (why) Input::tellUnheard(on.get(), why);
  counts &= !why;
}
Routine LessonGame::Act() {
  OpenCtrl();
  Ready();
  return UntilDecided(Routine());
}
Routine LessonGame::Ready() {
  ShowHowAtFirst();
  if (!firstAnswerDecides() && currentRound <= 1) listening.Begin();
  while (listening.isOn()) co_await nextFrame();
}
// A finger or a key ends it at once. The press itself waits for the next frame, when all that has rested is open: so
// not even the first one is in vain.
void LessonGame::EndListening(bool& waits) {
  if (GetPause() || !listening.EndByPress()) return;
  RestartIdle();
  waits = true;
}
void LessonGame::ListenOn() {
  if (OwesQuestion() && !IsGuiding) AskAloud();
  if (IsListening() && (!voice->isQuiet() || hand->isBusy())) return;
  listening.End();
  RestartIdle();
}
Routine LessonGame::UntilDecided(Routine play) {
  if (gate == Gate::Free) gate = Gate::Open;
  if (gate == Gate::Shut) gate = Gate::Held;
  Time::tempo = Tempo();
  while (AwaitsVerdict() || IsSettled()) co_await nextFrame();
  play.stop();
}
void LessonGame::Decide(bool isRight) {
  if (!AwaitsVerdict()) return;
  gate = Gate::Shut;
  Answered();
  isPass = isRight;
  ShutInput();
}

void LessonGame::OpenCtrl() {
  if (IsSettled()) return;
  gate = AwaitsVerdict() ? Gate::Open : Gate::Free;
  OpenQuestion();
}
void LessonGame::Answered() {
  standing.Answer();
  StandOn();
}
void LessonGame::StandOn() {
  standing.Take();
  rightsBefore = Rights();
}
// What was right leads to the next one, unless it belongs to a series, and after a miss it stands. What was neither was
// a step, as of a number that is typed: the child goes on at once.
void LessonGame::OpenQuestion() {
  if (standing.isAnswered() && WasRight() && !choices.keepsOrder) NextQuestion();
  if (standing.isAnswered() && !WasRight() && !standing.isRefused()) standing.GoOn();
  standing.Open();
  RestartIdle();
}
void LessonGame::CloseCtrl() {
  if (gate == Gate::Open) gate = Gate::Held;
  if (gate == Gate::Free) gate = Gate::Shut;
  StopTipContent();
}
void LessonGame::ShutInput() {
  CloseCtrl();
  SetCanChoice(false);
  Time::tempo = 1;
}
Routine LessonGame::Follow(Routine shown) {
  Time::tempo = Tempo();
  co_await shown;
  Time::tempo = 1;
}
double LessonGame::Tempo() const {
  constexpr double aLoss = 0.25;
  return firstAnswerDecides() ? 1 : std::clamp(1 - aLoss * (tries - 2), slowestTempo, 1.);
}
void LessonGame::Acted() {
  lastMove = Time::now;
  RestartIdle();
  StopTipContent();
}

// ---- choosing ----

std::vector<Ref<Node>> LessonGame::InitRandomList(std::vector<Ref<Node>> things) {
  std::vector<Vec> places;
  for (const Ref<Node>& thing : things) places.push_back(thing->position);
  Random::shuffle(things);
  for (size_t i = 0; i < things.size(); ++i) things[i]->position = places[i];
  return things;
}

void LessonGame::SetChoices(std::vector<Ref<Node>> things) {
  if (!standing.goesOn()) NextQuestion();
  SetCanChoice(false);  // those before
  choices.Set(std::move(things));
}
void LessonGame::SetChoicesFrom(std::vector<Ref<Node>> things, Ref<Node> first) {
  std::ranges::stable_partition(things, [=](Ref<Node> thing) { return thing == first; });
  SetChoices(std::move(things));
}

void LessonGame::SetCanChoice(bool can) {
  canChoice = can && !IsSettled();
  choices.SetOpen(canChoice);
  if (canChoice) OpenQuestion();
}

Routine LessonGame::Choose() {
  chosen = {};
  SetCanChoice(true);
  ShowHowAtFirst();
  while (!chosen) co_await nextFrame();
}

void LessonGame::Choice(Ref<Node> target) {
  if (!canChoice || GetPause()) return;
  SoundMgr::Instance()->PlayEffectConfirm();
  SetCanChoice(false);
  StopTipContent();
  cuo->setActive(false);                // of a miss just before
  if (choices.takesRepeats) StandOn();  // one coin after the other: each tap is meant
  else Answered();
  Input::ringStays = choices.takesRepeats || Input::focus != target;
  chosen = target;
}

void LessonGame::PressChoice(const Node& choice) {
  const Ref<Button> button = choice.has<Button>();
  if (button && button->usable()) button->click();
  else if (button) button->early();
}
void LessonGame::AlsoChooses(Ref<Node> thing, Ref<Node> choice) {
  thing->solid = true;
  thing->add<Touch>().click.add([choice] { PressChoice(*choice); });
}

void LessonGame::update() {
  if (GetPause()) return;
  if (listening.isOn()) ListenOn();
  choices.Watch();
  if (canChoice) choices.TakeEarly();
  if (isGameStart && (countsFeedback || canChoice || TakesPresses())) timerCount += float(Time::delta);
  if (IsPlaying()) GameUpdate();
  const bool wantsUp = (canChoice || !TakesPresses()) && choices.MoveFocus();
  if (listening.isOn() || (!canChoice && gate != Gate::Open)) return;
  if (canChoice && wantsUp) RepeatQuestion();  // its line stands above them all
  KeepAsking();
  idle += Time::delta;
  if (idle < untilHint() || !(tipsAlways || isTips())) return;
  idle = tipsAgain ? 0 : -HUGE_VAL;
  SoundMgr::Instance()->PlaySoundTips();
  DoTipContent();
  if (IsPk()) PkQuestionMgr::Instance()->hasHelped = true;
}

// ---- showing a child who cannot read what to do ----

void LessonGame::ShowHowAtFirst() {
  if (listening.TakeShowing()) BeginShowing();
}
void LessonGame::BeginShowing() {
  if (!showsHow || IsPk() || IsGuiding || ByRemote() || hand->isBusy()) return;
  AimHand();
  if (!showsHow) return;
  std::vector<Ref<Node>> keys;
  for (const std::string& key : presses) keys.push_back(node(key));
  if (stroke.empty() && keys.empty()) hand->Press(choices.All(), node());
  else hand->Show(stroke, keys, node());
}

double LessonGame::untilHint() const {
  constexpr double inABattle = 10;  // seconds
  return IsPk() && right && std::isinf(tipMaxTime) ? inABattle : tipMaxTime;
}
void LessonGame::DoTipContent() {
  if (right) hand->PointAt(right, node());
}
void LessonGame::StopTipContent() {
  if (hand) hand->Rest();  // else a scene is still being set up
}

// ---- after an answer ----

void LessonGame::CountRight() { ++(IsPk() ? rightsInBattle : currectCount); }
void LessonGame::CountWrong() {
  if (!IsPk()) CountMiss();
}
void LessonGame::CountMiss() {
  Answered();
  standing.Refuse();
  ++errorCount;
  LetGo();
}
void LessonGame::CountAnswer(bool isRight) {
  if (isRight) CountRight();
  else CountWrong();
}

void LessonGame::SoundVerdict(bool isRight) {
  if (isRight) SoundMgr::Instance()->PlayEffectCurrect();
  else SoundMgr::Instance()->PlayEffectError();
}
void LessonGame::SayVerdict(bool isRight) {
  if (isRight) SoundMgr::Instance()->PlayCorrect();
  else SoundMgr::Instance()->PlayError();
}
void LessonGame::Verdict(bool isRight) {
  SayVerdict(isRight);
  ShowMark(isRight);
}

void LessonGame::Miss() {
  constexpr double untilLost = 2;  // seconds
  if (IsSettled()) return;
  Acted();
  CountWrong();
  Verdict(false);
  if (firstAnswerDecides()) Settle(false, untilLost);
}

bool LessonGame::HasForgotten() const {
  const int misses = errorCount - errorsBefore;
  return misses > 0 && misses % 2 == 0;
}

void LessonGame::Wipe() {
  wipe = node("HuanChang");
  wipe->setActive(false);  // it begins when it is shown
  wipe->toFront();
  wipe->setActive(true);
}

Routine LessonGame::ShowMark(bool isRight) {
  const Ref<Node> mark = isRight ? dui : cuo;
  dui->setActive(false);
  cuo->setActive(false);
  if (resultType == DuiCuo) placeMark(*mark, chosen, *gameContent);
  mark->toFront();
  mark->setActive(true);
  const int number = ++marksShown;
  co_await seconds(resultType == DuiCuo ? 1.2 : 2);
  if (number == marksShown) mark->setActive(false);  // a later one has its own time
}

void LessonGame::ShowRounds(int done, double untilEnd) {
  if (isChallenge()) return;  // its layer's number stands there
  int round = 0;
  for (Node* place : rounds->children())
    if (const Ref<Node> tick = place->find("done")) tick->setActive(++round <= done);
  if (done >= RoundsToWin()) BookLesson(isGameStart && countsFeedback ? untilEnd + untilResult : 0);
}

// The focus and the voices outlast a pause.
void LessonGame::KeepForPause(bool isPause) {
  if (isPause) {
    selectBtn = Input::focus;
    for (const std::string& clip : voices = Sound::playing())
      if (clip.compare(0, 3, "bgm") != 0) Sound::pause(clip, true);
    return;
  }
  for (const std::string& clip : voices) Sound::pause(clip, false);
  shell().after(frames(2), [this] {
    if (canChoice ? bool(selectBtn) : TakesPresses()) Input::focus = selectBtn;
  });
}

}  // namespace app
