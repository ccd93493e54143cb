// Which sounds are speech, and who decides when they are heard.
#pragma once
#include <string>
#include <vector>

#include "engine/node.h"

namespace app {
using namespace eng;

class VoiceDirector : public Component {
 public:
  virtual bool Admits(const std::string& clip) = 0;  // false: it comes later, or not at all
};

struct Voices {
  static bool IsVoice(const std::string& clip);  // neither music nor an effect, under whatever name
  static bool IsPraise(const std::string& clip);
  static bool IsComfort(const std::string& clip);
  static std::vector<std::string> Speaking();  // in small letters
  static void Hush();

  // While there is one, it is asked before each voice, and a voice that it admits ends all others.
  static inline Ref<VoiceDirector> director;
};

}  // namespace app
