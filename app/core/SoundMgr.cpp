/*
 * Plays every clip by name and decides which may sound together. Requests by name run through
 * PlayClipCallBack, which fetches web addresses first and asks MayPlay. Voices are the strict
 * case: one at a time, with a single place in `waiting` for the voice that comes while another
 * must be heard out; late() plays it afterwards. Music is kept to one track by stopping the other
 * listed tracks before a new one starts. A stop must also reach what is not yet audible, which is
 * why stopping clears `waiting` and `coming` too.
 */
#include "app/core/SoundMgr.h"

#include <algorithm>
#include <utility>

#include "app/core/Clips.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/core/Voices.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/input.h"
#include "engine/random.h"
#include "engine/worker.h"

namespace app {

static const char* const muteKey = "BGMute";

static bool same(std::string_view one, std::string_view other) {
  return StringHelper::Lower(one) == StringHelper::Lower(other);
}
static Sound::Group groupOf(const std::string& name) {
  if (Voices::IsVoice(name)) return Sound::Voice;
  return Sound::original(name).starts_with("bgm") ? Sound::Music : Sound::Effect;
}
static bool isToBeHeardOut() { return std::ranges::any_of(Voices::Speaking(), Voices::IsHeardOut); }
bool SoundMgr::MayPlay(const std::string& name) {
  if (!Voices::IsVoice(name)) return !name.empty();
  // The director comes first, so a voice it refuses does not push out the one that waits.
  if (Voices::director && !Voices::director->Admits(name)) return false;
  // A voice that is itself playing is not held back. Otherwise the newest request takes the place
  // of an earlier one in `waiting`.
  if (isToBeHeardOut() && !Sound::playing(name)) {
    waiting = name;
    return false;
  }
  waiting.clear();
  if (Sound::has(name)) Voices::Hush();  // one that is missing ends none
  return true;
}
void SoundMgr::late() {
  // The place is emptied before the call, so a voice the director then refuses is dropped and not
  // tried again.
  if (!waiting.empty() && !isToBeHeardOut()) PlayClip(std::exchange(waiting, {}));
}
void SoundMgr::LeavePage() {
  if (Voices::director) Voices::director->Interrupt();
  waiting.clear();
  // Voices that must be heard out outlast the page.
  for (const std::string& clip : Voices::Speaking())
    if (!Voices::IsHeardOut(clip)) Sound::stop(clip);
}
void SoundMgr::Tell(const std::string& message) { PlayClip(ContainClip(message) ? message : "请爸爸妈妈来看看！"); }

void SoundMgr::wake() {
  SingletonMono::wake();
  // Mute and not MuteBGM, as the stored choice is only read here.
  Mute(same(Preferences::text(muteKey), "True"));
}
void SoundMgr::Mute(bool isMute) {
  mute = isMute;
  for (int group = 0; group < Sound::Groups; ++group) Sound::mute(Sound::Group(group), isMute);
}
void SoundMgr::MuteBGM(bool isMute) {
  Mute(isMute);
  Preferences::set(muteKey, isMute ? "True" : "False");
}

// ---- clips ----

void SoundMgr::PlayClipOnShot(const std::string& name, float volume) {
  // A second copy over a playing clip goes straight to Sound and skips MayPlay; a first one takes
  // the usual way.
  if (Sound::playing(name)) Sound::playOver(name, Clips::VolumeOf(name, volume));
  else PlayClip(name, false, volume);
}
void SoundMgr::PlayClipCallBack(const std::string& name, Handler<float> started, bool loop, float volume) {
  const Handler<> play = [=, this] {
    if (MayPlay(name)) Sound::play(name, groupOf(name), loop, Clips::VolumeOf(name, volume));
    // Called even when MayPlay refused or postponed the clip, so a caller that times itself by the
    // length still goes on.
    started(float(Sound::length(name)));
  };
  if (!Clips::Find(name) && name.starts_with("http")) Fetch(name, play);
  else play();
}
void SoundMgr::Fetch(const std::string& url, Handler<> then) {
  const Ref<SoundMgr> self = this;
  const auto arrived = [=](const Sound::File& file) {
    // `coming` is the list of addresses still wanted. StopClip and StopAllClip take them out, and
    // then neither the clip nor `then` follows.
    if (!self || !std::erase(self->coming, url)) return;  // it was stopped on its way
    // Older downloads that no longer play are let go before the new one joins the list, so they
    // don't pile up.
    std::erase_if(self->fetched, [](const std::string& old) {
      if (Sound::playing(old)) return false;
      Sound::remove(old);
      return true;
    });
    if (file) Sound::add(self->fetched.emplace_back(url), file);
    then();
  };
  // Noted before sending, so the reply finds its address however soon it comes.
  coming.push_back(url);
  Http::send({.url = url}, [=](const HttpReply& reply) {
    if (!reply.ok()) Log::Error("Audio error:" + url + " " + reply.error + " status " + std::to_string(reply.status));
    // A failed request passes on an empty body, so `arrived` still runs and `then` is still
    // called.
    Worker::run([body = reply.ok() ? reply.body : std::string()] { return Sound::decoded(body); }, arrived);
  });
}
void SoundMgr::PlayOneOf(const std::string& name, int first, int last) {
  PlayClip(name + std::to_string(Random::between(first, last)));
}
void SoundMgr::StopAllClip(std::vector<std::string> exceptions) {
  coming.clear();
  waiting.clear();
  // Only an empty list brings in "EffectHit": a caller with exceptions of its own must name it to
  // keep it.
  if (exceptions.empty()) exceptions = {"EffectHit"};
  exceptions.push_back("EffectConfirm");
  // Whole entries: of "BGMGame1/BGMGame2" neither track is one, so a game's music stops unless it is named.
  exceptions.insert(exceptions.end(), GetBgms().begin(), GetBgms().end());
  const auto isKept = [&](const std::string& name) {
    return Voices::IsHeardOut(name) ||
           std::ranges::any_of(exceptions, [&](const auto& kept) { return same(kept, name); });
  };
  for (const std::string& name : Sound::playing())
    if (!isKept(name)) Sound::stop(name);
}

void SoundMgr::PlayClip(SoundEnum sound) {
  switch (sound) {
    case SoundEnum::effectSelect: return PlayEffectSelect();
    case SoundEnum::effectConfirm: return PlayEffectConfirm();
    case SoundEnum::soundTips: return PlaySoundTips();
    case SoundEnum::effectCurrect: return PlayEffectCurrect();
    case SoundEnum::soundCurrect: return PlaySoundCorrect();
    case SoundEnum::effectError: return PlayEffectError();
    case SoundEnum::soundError: return PlaySoundError();
    case SoundEnum::gameBgm: return PlayGameBGM();
    case SoundEnum::soundGamePass: return PlaySoundGamePass();
    case SoundEnum::soundGameLose: return PlaySoundGameLose();
  }
}
void SoundMgr::Judge(const std::string& name, int first, int last) {
  PlayOneOf(name, first, last);
  StopPlayGameAskSound();
}
void SoundMgr::PlaySoundGamePass() {  // 5 and 6 praise a single answer
  // A 5 or 6 is drawn again from 7 to 10. With even draws, 1 to 4 keep a chance of 10% each and 7
  // to 10 have 15% each.
  int number = Random::between(1, 10);
  if (number == 5 || number == 6) number = Random::between(7, 10);
  Judge("soundcurrect", number, number);
}

static std::string levelClip(const char* before, StageTypeEnum stage, const char* after, int unit, int level) {
  const char* word = stage == StageTypeEnum::Advance  ? "advance"
                     : stage == StageTypeEnum::Medium ? "medium"
                                                      : "primary";
  // Unit 3, level 2 of the primary stage gives "gameprimarynamet3l2" as title and
  // "primaryintroducet3l2" as introduction. A stage that is neither Advance nor Medium counts as
  // primary.
  return before + std::string(word) + after + std::to_string(unit) + "l" + std::to_string(level);
}
void SoundMgr::PlayGameTitleSound(StageTypeEnum stage, int unit, int level) {
  PlayClip(levelClip("game", stage, "namet", unit, level));
}
void SoundMgr::PlayIntroduceSound(StageTypeEnum stage, int unit, int level) {
  PlayClip(levelClip("", stage, "introducet", unit, level));
}
void SoundMgr::PlayTduDayTaskTips(bool isComplete, bool isBegun, Handler<float> started) {
  // Complete wins over begun when both are set.
  PlayClipCallBack(isComplete ? "SoundTduTipsNextDay" : isBegun ? "SoundTduTips3" : "XiaoXingTalk", started);
}
void SoundMgr::StopTduDayTaskTips() {
  // Which tip was started is not remembered, so all are stopped.
  for (const char* tip : {"XiaoXingTalk", "SoundTduTips1", "SoundTduTips2", "SoundTduTips3", "SoundTduTipsNextDay"})
    StopClip(tip);
}
void SoundMgr::KeyArrowSound() {
  for (Key key : {Key::Left, Key::Right, Key::Up, Key::Down})
    if (Input::pressed(key)) PlayEffectSelect();
}
void SoundMgr::KeyEnterSound() {
  if (Input::pressed(Key::Enter) || Input::pressed(Key::Space) || Input::pressed(Key::Escape)) PlayEffectConfirm();
}

// ---- music ----

const std::vector<std::string>& SoundMgr::GetBgms() {
  // PlayBGM takes a name that is no entry here as a wish for silence, so new music must be listed.
  // Letter case doesn't matter.
  static const std::vector<std::string> all = {"BGMNull",   "BGMMain",      "BGMPKHome",         "BGMPKScene",
                                               "BGMReport", "BGMTop",       "BGMGame1/BGMGame2", "BGMReview",
                                               "BGMStage",  "BGMExpCeYiCe", "BGMExperience",     "BGMIndiePanel"};
  return all;
}
// The single tracks: "BGMGame1/BGMGame2" becomes two names, which the stopping and pausing of
// music need.
static std::vector<std::string> tracks() {
  std::vector<std::string> all;
  for (const std::string& entry : SoundMgr::GetBgms())
    for (std::string& track : StringHelper::Split(entry, '/')) all.push_back(std::move(track));
  return all;
}
void SoundMgr::StopOtherMusic(const std::string& keep) {
  // An empty `keep` equals no track, so all listed ones stop.
  for (const std::string& track : tracks())
    if (!same(track, keep)) Sound::stop(track);
}
void SoundMgr::StopAllBgClip() { StopOtherMusic(""); }

void SoundMgr::PlayBGM(const std::string& bgName, bool isGame, float volume) {
  if (isPk && isPk()) return PlayPKBGM();
  const bool isMusic =
      std::any_of(GetBgms().begin(), GetBgms().end(), [&](auto& entry) { return same(entry, bgName); });
  // The whole entry must match: "BGMGame1" alone is none and stops the music.
  if (!isMusic || same(bgName, "BGMNull")) return StopAllBgClip();
  std::vector<std::string> choice = StringHelper::Split(bgName, '/');
  // Without isGame a paired entry would be played under its undivided name, so pairs need the
  // flag.
  const std::string track = isGame ? Random::pick(choice) : bgName;
  StopOtherMusic(track);
  // A track that already plays runs on instead of starting over.
  if (!Sound::playing(track)) PlayClip(track, true, volume);
}
void SoundMgr::PlayPKBGM() {
  StopOtherMusic("BGMPKScene");
  if (!Sound::playing("BGMPKScene")) PlayClip("BGMPKScene", true, musicVolume);
}
void SoundMgr::PauseAllBGMClip() {
  // Emptied first, so that after a pause with no music playing PlayPauseBGM starts nothing old.
  CurPauseBgm.clear();
  const std::vector<std::string> known = tracks();
  for (const std::string& clip : Sound::playing()) {
    if (groupOf(clip) != Sound::Music) continue;
    const auto listed = std::ranges::find_if(known, [&](const std::string& track) { return same(track, clip); });
    CurPauseBgm = listed == known.end() ? clip : *listed;  // a game may play a track under a name of its own
    PauseClip(clip);
  }
}
void SoundMgr::PlayPauseBGM() {
  // The name is kept after resuming; the check for playing keeps a second call from starting the
  // track again.
  if (!CurPauseBgm.empty() && !Sound::playing(CurPauseBgm)) PlayClip(CurPauseBgm, true, musicVolume);
}

// ---- the question ----

void SoundMgr::PlayGameAskSound(const std::string& soundName) {
  // Comes before the name is set, because it clears GameAskSoundCurrent and ends the previous
  // question's routine.
  StopPlayGameAskSound();
  GameAskSoundCurrent = soundName;
  ask = Ask(soundName);
}
// The name is taken by value: the routine outlives the call, and a reference could dangle after
// its first wait. The loop has no end of its own; ask.stop() ends it.
Routine SoundMgr::Ask(std::string soundName) {
  for (;;) {
    StopClip(soundName);
    co_await nextFrame();
    PlayClip(soundName);
    // Counted from the clip's start, not its end, so a question longer than this is cut off by the
    // next round.
    co_await seconds(11);
  }
}
void SoundMgr::StopPlayGameAskSound() {
  // The routine goes first, so it can't start the clip again once that is stopped.
  ask.stop();
  if (!GameAskSoundCurrent.empty()) StopClip(GameAskSoundCurrent);
  GameAskSoundCurrent.clear();
}

}  // namespace app
