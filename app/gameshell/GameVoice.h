// One voice at a time in a game, whoever starts it:
//
//   the question     waits until nothing else is said
//   praise           ends whatever is said
//   comfort          the same, but is left out while the question or another comfort is said: a child who taps
//                    everything would never hear a sentence to its end
//   any other voice  ends whatever is said, but waits for the game's name, for praise and for comfort
//
// What a page above the game cuts is said anew when the child comes back.
#pragma once
#include "app/core/Voices.h"

namespace app {

class GameVoice : public VoiceDirector {
 public:
  void Ask(const std::string& clip);  // as soon as it is quiet
  void AskNow();                      // the child wants to hear it again
  void ForgetQuestion();              // it is answered: what is left of it is not said
  void Clear();                       // nothing waits any more
  bool isQuiet() const;               // nothing is said, and nothing waits to be

  Signal<> asks{this};        // the question was wanted, by whomever
  Signal<bool> judges{this};  // praise or comfort was
  std::string question;       // its clip

  void wake() override { Voices::director = this; }
  void late() override;
  void destroyed() override;
  bool Admits(const std::string& clip) override;
  void Interrupt() override;

 private:
  void Speak(std::string clip);
  void LeaveQuestion();
  bool isAsking() const;
  bool isCovered() const;
  bool GoesFirst(const std::string& clip);

  std::string waiting;  // a voice that comes before the question
  std::string latest;   // of the game's own
  bool questionWaits = false, speaksItself = false, isIntroduced = false;
};

}  // namespace app
