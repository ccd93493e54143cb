// Which sounds are speech, and who decides when they are heard. One voice sounds at a time, in games and on pages: a
// new one ends the one before it, unless that must be heard out; then it waits.
#pragma once
#include <string>
#include <vector>

#include "engine/node.h"

namespace app {
using namespace eng;

class VoiceDirector : public Component {
 public:
  virtual bool Admits(const std::string& clip) = 0;  // false: it comes later, or not at all
  virtual void Interrupt() {}                        // a page covers it, and ends what it says
};

struct Voices {
  static bool IsVoice(const std::string& clip);  // neither music nor an effect, under whatever name
  static bool IsPraise(const std::string& clip);
  static bool IsComfort(const std::string& clip);
  static bool IsHeardOut(const std::string& clip);  // a prize or a battle's start: the next voice waits for its end
  static std::vector<std::string> Speaking();       // in small letters
  static void Hush();
  // What missing() tells, with its remedy when it is a voice: "sound: 小猫在哪里？" belongs into the scene that says
  // it.
  static std::string Remedy(const std::string& missing, const std::string& scene);

  // That of the game that is played: it is asked before each voice.
  static inline Ref<VoiceDirector> director;
};

}  // namespace app
