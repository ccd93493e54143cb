#include "app/gameshell/LessonGame.h"

#include <algorithm>
#include <cmath>

#include "app/core/SoundMgr.h"
#include "engine/world.h"

namespace app {

static constexpr Vec besideTarget = {50, -50};  // where the hand stands

void LessonGame::start() {
  RegisterGetPauseEvent({this, &LessonGame::KeepForPause});
  GameBasePanel::start();
  question->get<Touch>().click.add([this] { Say(asked); });
  asked = introduction();
  Finger->setActive(false);
  rounds->setActive(!IsPk());
  Play();
}

std::string LessonGame::code() const { return "T" + std::to_string(gameUnit) + "L" + std::to_string(gameLevel); }
void LessonGame::Say(const std::string& clip) const { SoundMgr::Instance()->PlayClip(clip); }

Routine LessonGame::ShowTitle(double time) {
  title->setActive(true);
  SoundMgr::Instance()->PlayGameBGM();
  Say("GamePrimaryName" + code());
  co_await seconds(time);
  title->setActive(false);
  gameContent->setActive(true);
}

void LessonGame::Show(const std::string& text) {
  constexpr float font = 40;
  Text& line = question->child("Text").get<Text>();
  line.text = text, line.size = font;
  line.size = font * std::min(1.f, (question->size.x - 180) / line.extent().x);
}
void LessonGame::Ask(const std::string& text, const std::string& clip) {
  Show(text);
  Say(asked = clip);
}

// ---- rounds ----

Routine LessonGame::PlayRounds() {
  if (isChallenge()) rounds->child("Text").get<Text>().text = "第" + std::to_string(subjectIndex) + "关";
  for (int round = firstRound(), last = lastRound(); round <= last; ++round) co_await PlayLayer(round);
  End(isPass);
}
void LessonGame::OnGameLayerChange(int gameLayer) {
  GameBasePanel::OnGameLayerChange(gameLayer);
  stopAll();  // whatever the layer before had begun
  EnableQuitGame(true);
  title->setActive(false);
  gameContent->setActive(true);
  PlayRounds();
}

// ---- choosing ----

std::vector<Ref<Node>> LessonGame::InitRandomList(std::vector<Ref<Node>> things) {
  std::vector<Vec> places;
  for (const Ref<Node>& thing : things) places.push_back(thing->position);
  Random::shuffle(things);
  for (size_t i = 0; i < things.size(); ++i) things[i]->position = places[i];
  return things;
}

void LessonGame::SetChoices(std::vector<Ref<Node>> targets) {
  for (const Ref<Node>& target : targets) {
    if (std::find(choices.begin(), choices.end(), target) != choices.end()) continue;
    const Ref<Button> known = target->has<Button>();
    Button& button = known ? *known : target->add<Button>();
    target->solid = true;
    button.click.add([this, target] { Choice(target); });
  }
  choices = std::move(targets);
  focused = choices.empty() ? Ref<Node>() : choices.front();
  SetCanChoice(false);
}

static bool IsOpen(const Node& choice) { return choice.running() && choice.interactable; }  // not used up

void LessonGame::SetCanChoice(bool can) {
  if (std::find(choices.begin(), choices.end(), Input::focus) != choices.end()) focused = Input::focus;
  canChoice = can;
  for (const Ref<Node>& choice : choices)
    if (choice) choice->get<Button>().setEnabled(can);
  if (!can) return;
  idle = sinceAsked = 0;
  LinkChoices();
  if (!focused || !IsOpen(*focused)) focused = GetNearestCheckTarget(focused);
  if (focused) Input::focus = focusBefore = focused;
}

Routine LessonGame::Choose() {
  chosen = {};
  SetCanChoice(true);
  if (!shownHow && !IsPk()) how = ShowHow();
  shownHow = true;
  while (!chosen) co_await nextFrame();
}

void LessonGame::Choice(Ref<Node> target) {
  if (!canChoice || GetPause()) return;
  SoundMgr::Instance()->PlayEffectConfirm();
  SetCanChoice(false);
  StopTipContent();
  chosen = target;
}

// The remote stays among the choices: a direction that leads to none keeps the focus. Above them is the question, which
// a press of OK repeats.
void LessonGame::LinkChoices() {
  for (const Ref<Node>& choice : choices) {
    if (!choice) continue;
    Button& button = choice->get<Button>();
    button.up_ = GetNextInputObject(*choice, {0, 1});
    if (button.up_ == choice) button.up_ = question;
    button.down_ = GetNextInputObject(*choice, {0, -1});
    button.left_ = GetNextInputObject(*choice, {-1, 0});
    button.right_ = GetNextInputObject(*choice, {1, 0});
  }
}

Ref<Node> LessonGame::GetNextInputObject(const Node& from, Vec direction) const {
  for (float cone = coneFrom; cone <= coneTo; cone += 15) {
    Ref<Node> best;
    float nearest = HUGE_VALF;
    for (const Ref<Node>& choice : choices) {
      if (!choice || choice.get() == &from || !IsOpen(*choice)) continue;
      const Vec way = choice->worldPosition() - from.worldPosition();
      const float distance = squaredLength(way);
      if (dot(way, direction) > std::sqrt(distance) * std::cos(cone * 3.14159265f / 180) + 1e-3f && distance < nearest)
        best = choice, nearest = distance;
    }
    if (best) return best;
  }
  return const_cast<Node*>(&from);
}

// From a choice that is used up the focus moves on to the next one.
Ref<Node> LessonGame::GetNearestCheckTarget(Ref<Node> from) const {
  Ref<Node> best;
  float nearest = HUGE_VALF;
  for (const Ref<Node>& choice : choices) {
    if (!choice || !IsOpen(*choice)) continue;
    const Vec way = from ? choice->worldPosition() - from->worldPosition() : Vec();
    const float distance = std::max(std::abs(way.x), std::abs(way.y));
    if (distance < nearest) best = choice, nearest = distance;
  }
  return best;
}

// Two arrow keys at once lead between their directions, or nowhere.
void LessonGame::MoveFocus() {
  Vec way;
  int keys = 0;
  const auto add = [&](Key key, Vec direction) {
    if (Input::pressed(key)) way = way + direction, ++keys;
  };
  add(Key::Up, {0, 1}), add(Key::Down, {0, -1}), add(Key::Left, {-1, 0}), add(Key::Right, {1, 0});
  const float length = std::sqrt(squaredLength(way));
  if (keys > 1 && focusBefore)
    Input::focus = length > 0 ? GetNextInputObject(*focusBefore, way * (1 / length)) : focusBefore;
  if (length > 0) SoundMgr::Instance()->PlayEffectSelect();
  focusBefore = Input::focus;
}

void LessonGame::update() {
  if (GetPause()) return;
  if (isGameStart) timerCount += float(Time::delta);
  if (!canChoice) return;
  MoveFocus();
  sinceAsked += Time::delta;
  if (ConstReplayQuestionTime > 0 && sinceAsked >= ConstReplayQuestionTime) {
    sinceAsked = -replayPause, Say(asked);
    if (!IsPk() && !Finger->active()) how = ShowHow();
  }
  idle += Time::delta;
  if (idle < tipMaxTime || !(tipsAlways || isTips())) return;
  idle = tipsAgain ? 0 : -HUGE_VAL;
  SoundMgr::Instance()->PlaySoundTips();
  DoTipContent();
}

// ---- showing a child who cannot read what to do ----

// Before the first answer, and with each repeated question, the hand taps at one thing after the other: one of these.
Routine LessonGame::ShowHow() {
  const std::vector<Ref<Node>> shown = choices;
  Finger->toFront();
  for (const Ref<Node>& choice : shown) {
    if (!choice) continue;
    if (!Finger->active()) Finger->setWorldPosition(choice->worldPosition());
    Finger->setActive(true);
    const Vec place = choice->worldPosition() + besideTarget * (1 / World::unit);
    co_await tween(Finger, 0.35).worldTo(place);
    co_await tween(Finger, 0.15).scaleTo(0.85f).yoyo();
  }
  Finger->setActive(false);
}

void LessonGame::DoTipContent() {
  if (!right) return;
  how.stop();
  pulse.stop();
  pulse = tween(right, 0.8).scaleTo(1.1f).ease(Ease::Linear).yoyo(-1);
  Finger->toFront();
  Finger->setActive(true);
  Finger->setWorldPosition(right->worldPosition() + besideTarget * (1 / World::unit));
}
void LessonGame::StopTipContent() {
  how.stop();
  Finger->setActive(false);
  if (pulse.running() && right) pulse.stop(), right->scale = {1, 1, 1};
}

// ---- after an answer ----

void LessonGame::CountRight() { currectCount += !IsPk(); }
void LessonGame::CountWrong() { errorCount += !IsPk(); }

Routine LessonGame::ShowMark(bool isRight) {
  const Ref<Node> mark = isRight ? dui : cuo;
  const bool onChoice = resultType == DuiCuo && chosen && chosen->running();
  mark->scale = Vec{1, 1, 1} * (onChoice ? 0.5f : 1.f);
  mark->position = {};
  if (onChoice) mark->setWorldPosition(chosen->frame().out(chosen->size * 0.38f));  // the picture stays in view
  mark->toFront();
  mark->setActive(true);
  co_await seconds(resultType == DuiCuo ? 1.2 : 2);
  mark->setActive(false);
}

void LessonGame::ShowRounds(int done) {
  if (isChallenge()) return;  // its layer's number stands there
  for (int i = 1; i <= 3; ++i) rounds->child("round" + std::to_string(i) + "/star").setActive(i <= done);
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
  after(frames(2), [this] {
    if (selectBtn && canChoice) Input::focus = selectBtn;
  });
}

void LessonGame::End(bool isWin) { IsPk() ? PkOver(isWin) : GameOverSendScore(); }

}  // namespace app
