// Every sound of the app by name: music, effects, voices.
#pragma once
#include "app/core/DataTool.h"
#include "app/core/Singletons.h"
#include "engine/routine.h"
#include "engine/sound.h"

namespace app {

enum class SoundEnum {
  effectSelect,
  effectConfirm,
  soundTips,
  effectCurrect,
  soundCurrect,
  effectError,
  soundError,
  gameBgm,
  soundGamePass,
  soundGameLose,
};
NAMED_ENUM(EffectId, Drag, Hit, Diu)
NAMED_ENUM(VoiceId, SelectAgeGroup, SystemLesson, ExtraLesson, ParentLesson, ExtraVedio, ExtraCartoon, ExtraBook,
           MyLesson, ExtraYearUnlockAllLesson, ExtraNeedBuy, SystemLearnTomorrow, StartStudy, LoginPanelClip,
           FreeLessonGuide, SelectAge, StartFreeLessonGuide, EnterMapGuide, BackFrontGuide, DayTaskGuideGuide,
           EnterPKGuide, EnterTaskGuide)

class SoundMgr : public SingletonMono<SoundMgr> {
 public:
  // A clip that nobody has is silent, counts as finished, and is logged once. An address ("http…") is fetched first.
  void PlayClip(const std::string& name, bool loop = false, float volume = 1) {
    PlayClipCallBack(name, {}, loop, volume);
  }
  void PlayClipOnShot(const std::string& name, float volume = 1);  // over itself
  // `started` receives the clip's length in seconds, 0 for a missing one.
  void PlayClipCallBack(const std::string& name, Handler<float> started, bool loop = false, float volume = 1);
  void StopClip(const std::string& name) {
    Sound::stop(name);
    if (name == waiting) waiting.clear();
    std::erase(coming, name);
  }
  void PauseClip(const std::string& name) { Sound::pause(name, true); }
  bool isPlaying(const std::string& name) const { return Sound::playing(name) || (!name.empty() && name == waiting); }
  bool ContainClip(const std::string& name) const { return Sound::has(name); }
  // Stops everything but these, the music and the sounds of awards and confirmation. None: "EffectHit" stays, too.
  void StopAllClip(std::vector<std::string> exceptions = {});
  void StopAllClipExcludeHit() { StopAllClip(); }  // what scripts call that

  void Tell(const std::string& message);  // aloud; a child for whom it was never recorded is to ask its parents
  void LeavePage();                       // what a page says ends with it

  void PlayClip(SoundEnum sound);
  void PlayEffectSelect() { PlayClip("effectselect"); }
  void PlayEffectConfirm() { PlayClip("effectconfirm"); }
  void PlayOneOf(const std::string& name, int first, int last);  // "name2", by chance
  void PlaySoundTips() { PlayClip("soundtips"); }
  void PlayEffectCurrect() { PlayOneOf("effectcurrect", 1, 2); }
  void PlayEffectError() { PlayOneOf("effecterror", 1, 2); }
  void PlaySoundWin() { PlayOneOf("soundwin", 1, 2); }
  void PlaySoundCorrect() { Judge("soundcurrect", 1, 10); }
  void PlaySoundError() { Judge("sounderror", 1, 4); }
  void PlaySoundGamePass();
  void PlaySoundGameLose() { Judge("sounderror", 2, 5); }
  void PlayCorrect() {
    PlaySoundCorrect();
    PlayEffectCurrect();
  }
  void PlayError() {
    PlaySoundError();
    PlayEffectError();
  }

  void PlayVoice(VoiceId voice) { PlayClip("Voice" + nameOf(voice)); }
  void StopVoice(VoiceId voice) { StopClip("Voice" + nameOf(voice)); }
  void PlayEffect(EffectId effect) { PlayClip("Effect" + nameOf(effect)); }
  void StopEffect(EffectId effect) { StopClip("Effect" + nameOf(effect)); }
  void PlayGameTitleSound(StageTypeEnum stage, int unit, int level);
  void PlayIntroduceSound(StageTypeEnum stage, int unit, int level);
  void PlaySoundIntroduce(int unit, int level) { PlayIntroduceSound(StageTypeEnum::Primary, unit, level); }
  void PlayNpcSound(const std::string& gameLevel, int soundIndex) { PlayClip(NpcClip(gameLevel, soundIndex)); }
  void StopNpcSound(const std::string& gameLevel, int soundIndex) { StopClip(NpcClip(gameLevel, soundIndex)); }
  bool isNpcPlaying(const std::string& gameLevel, int soundIndex) { return isPlaying(NpcClip(gameLevel, soundIndex)); }
  void PlaySoundOrderPanel(bool isOrdered) { PlayClip(isOrdered ? "SoundOrderTips" : "SoundOrderPatHelp"); }
  // The tip on today's lesson: it is done, or begun, or still waits. `started` receives the clip's length.
  void PlayTduDayTaskTips(bool isComplete, bool isBegun, Handler<float> started);
  void StopTduDayTaskTips();
  void KeyArrowSound();  // when such a key was pressed in this frame
  void KeyEnterSound();
  void PlayKeySoundUpdate() {
    KeyArrowSound();
    KeyEnterSound();
  }  // panels call it every frame

  // Music: one track at a time. In a battle the battle's music plays whatever is asked for.
  static const std::vector<std::string>& GetBgms();  // "A/B": two tracks, one of which is drawn
  static inline bool (*isPk)() = nullptr;            // answered by the course
  static constexpr float musicVolume = 0.48f;        // leaves the voice well above it
  void PlayBGM(const std::string& bgName, bool isGame = false, float volume = musicVolume);
  void PlayGameBGM() { PlayBGM("BGMGame1/BGMGame2", true); }
  void PlayPKBGM();
  void StopAllBgClip();
  void PauseAllBGMClip();
  void PlayPauseBGM();
  void MuteBGM(bool isMute);  // all sound; remembered
  bool IsMute() const { return mute; }
  std::string CurPauseBgm;  // the music that was paused last

  // The question of a game, repeated every 11 seconds until it is answered.
  void PlayGameAskSound(const std::string& soundName);
  void StopPlayGameAskSound();

  void wake() override;
  void late() override;

 private:
  bool MayPlay(const std::string& name);
  void Mute(bool isMute);
  void Fetch(const std::string& url, Handler<> then);
  std::vector<std::string> coming, fetched;  // from the web
  std::string waiting;                       // a voice, until another one is heard out
  static std::string NpcClip(const std::string& gameLevel, int soundIndex) {
    return "npcgame" + gameLevel + "talk" + std::to_string(soundIndex);
  }
  void Judge(const std::string& name, int first, int last);  // and the question needs no repeating any more
  Routine Ask(std::string soundName);
  void StopOtherMusic(const std::string& keep);

  std::string GameAskSoundCurrent;
  Routine ask;
  bool mute = false;
};

}  // namespace app
