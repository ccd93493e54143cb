/*
 * Sorts clips by how their names begin and stops those that are speech. Speaking filters what is
 * playing through IsVoice, and Hush stops just what Speaking returns, so music and effects play
 * on. Remedy uses the same test to choose its advice.
 */
#include "app/core/Voices.h"

#include "app/core/StringHelper.h"
#include "engine/sound.h"

namespace app {

// A clip whose original name comes back empty counts as no voice.
bool Voices::IsVoice(const std::string& clip) {
  const std::string name = Sound::original(clip);
  return !name.empty() && !name.starts_with("bgm") && !name.starts_with("effect") && name != "soundtips";
}
bool Voices::IsPraise(const std::string& clip) { return StringHelper::Lower(clip).starts_with("soundcurrect"); }
bool Voices::IsComfort(const std::string& clip) { return StringHelper::Lower(clip).starts_with("sounderror"); }
bool Voices::IsHeardOut(const std::string& clip) {
  const std::string name = StringHelper::Lower(clip);
  return name.starts_with("soundaward") || name == "soundpkstart";
}

std::vector<std::string> Voices::Speaking() {
  std::vector<std::string> clips = Sound::playing();
  std::erase_if(clips, [](const std::string& clip) { return !IsVoice(clip); });
  return clips;
}
void Voices::Hush() {
  for (const std::string& clip : Speaking()) Sound::stop(clip);
}
// With scene "T1" and a voice x, "sound: x" gives "missing: sound: x: add it to `voices` in
// T1.lua". Anything else gets no advice.
std::string Voices::Remedy(const std::string& missing, const std::string& scene) {
  constexpr std::string_view sound = "sound: ";
  const bool isVoice = missing.starts_with(sound) && IsVoice(missing.substr(sound.size()));
  const std::string where = scene.empty() ? "the scene that says it" : scene + ".lua";
  return "missing: " + missing + (isVoice ? ": add it to `voices` in " + where : "");
}

}  // namespace app
