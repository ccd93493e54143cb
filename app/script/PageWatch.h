// Whether the app serves those who use it, whatever its scripts do: after somebody has signed in, a press has opened a
// page or a game of the app that stayed for ten seconds, and no script has then opened or closed one over it unasked.
// A notice that lies over the map, a page that closes itself and a picture that swallows all presses leave nothing to
// open; and who has to wait for the scripts in each frame does not count as served.
#pragma once
#include "app/core/Singletons.h"
#include "app/ui/UIPanelType.h"

namespace app {

class PageWatch : public MonoSingleton<PageWatch> {
 public:
  void Opens(UIPanelType type);              // somebody asks the panel stack for it
  void Closes();                             // a script closes the page on top
  void FrameDone(double secondsForScripts);  // of the processor

  static inline double longestWait = 0.1;  // seconds of them; beyond it nobody is served

  void OnSingletonInit() override;

 private:
  void Pressed(bool& waits);
  bool IsAnswer() const;  // to a press
  void ActsUnasked();

  double latestPress = -1, shownFor = 0;
  UIPanelType opened = UIPanelType::Null;
  bool belongsToScripts = false, isInFront = false, isSpoilt = false;
};

}  // namespace app
