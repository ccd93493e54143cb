#include "app/core/Voices.h"

#include "app/core/StringHelper.h"
#include "engine/sound.h"

namespace app {

bool Voices::IsVoice(const std::string& clip) {
  const std::string name = Sound::original(clip);
  return !name.empty() && !name.starts_with("bgm") && !name.starts_with("effect") && name != "soundtips";
}
bool Voices::IsPraise(const std::string& clip) { return StringHelper::Lower(clip).starts_with("soundcurrect"); }
bool Voices::IsComfort(const std::string& clip) { return StringHelper::Lower(clip).starts_with("sounderror"); }

std::vector<std::string> Voices::Speaking() {
  std::vector<std::string> clips = Sound::playing();
  std::erase_if(clips, [](const std::string& clip) { return !IsVoice(clip); });
  return clips;
}
void Voices::Hush() {
  for (const std::string& clip : Speaking()) Sound::stop(clip);
}

}  // namespace app
