// Stands beside a sideways ScrollView and lets it rest on whole pages. A position runs from 0, the first page, to 1,
// the last.
#pragma once
#include "engine/controls.h"
#include "engine/routine.h"

namespace app {
using namespace eng;

class ScrollRectEx : public Component {
 public:
  float accelerationSpeed = 5;  // units in a drag's last frame that make it a flick
  FIELDS(Component, accelerationSpeed)
  Signal<> OnPageChangeStart{this}, OnPageChange{this}, OnPageChangeComplete{this};  // the second: for another page

  void InitScrollRect(int contentCount);
  void SetInitPos(int index);
  void SnapTo(int page);  // as far as there are pages
  float Position() const;
  int NearestPage() const;
  ScrollView& view() const { return node().get<ScrollView>(); }
  void wake() override;

 private:
  void OnEndDrag();
  void SetPosition(float position);
  Routine PlayScrollResetAni(int page);

  int count = 0;  // stays 0 below two pages
  float space = 1, resetSpeed = 0;
  int aimedPage = 0;
  float lastMove = 0;
  double lastMoveTime = 0;
  Routine snap;
};

struct ScreenComparisonUtil {  // the shape of the screen
  static float GetAspactRatio();
  static bool InAspactRange(float destAspectRatio);
  static bool IsPadResolution() { return InAspactRange(4.f / 3); }
  static bool IsPhoneResolution() { return InAspactRange(16.f / 9); }

  // ---- for others: nothing in the app calls these ----
  static bool IsPhone32Resolution() { return InAspactRange(3.f / 2); }
  static bool IsPhone136Resolution() { return InAspactRange(13.f / 6); }
  static bool IsPhoneXResolution() { return InAspactRange(2436.f / 1125); }
};

}  // namespace app
