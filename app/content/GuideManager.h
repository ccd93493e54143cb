// The first steps of a new user: which guide a screen shows next. The server keeps what has been seen. Until it has
// said otherwise the guide counts as done, so nobody is led around twice.
#pragma once
#include "app/core/GameEntry.h"

namespace app {

struct GuideKey {
  static constexpr const char *TotalGuide = "totalGuide", *FreeLessonGuide = "freeLessonGuide",
                              *StartFreeLessonGuide = "startFreeLessonGuide", *EnterMapGuide = "enterMapGuide",
                              *BackFrontGuide = "backFrontGuide", *DayTaskGuide = "dayTaskGuide",
                              *MapIntroduceGuide = "mapIntroduceGuide";
};

class GuideManager : public VexoManager {
 public:
  // False: whoever plays knows the way already, and no guide shows. The robot and the bench are such players.
  static inline bool isWanted = true;

  void Initialize(const std::string& userId, Handler<> complete);
  // `done` false: show the step of that name.
  void GetFontPageGuide(const std::string& userId, Handler<bool /*done*/, const std::string& /*guideKey*/> complete);
  void GetMapUIGuide(const std::string& userId, Handler<bool /*done*/, const std::string& /*guideKey*/> complete);
  bool IsTotalGuideCompleted() const { return totalGuideCompleted; }
  bool IsDirectEnterGame(const std::string& userId);  // choosing an age group leads straight into the first game
  void GetFreeLessonGuide(const std::string& userId, Handler<bool /*done*/> complete);
  void HasCeYiCeReport(int unit, Handler<bool> complete);  // of the placement test

 private:
  // The first of two steps that is not done.
  void AskBoth(const std::string& userId, const char* first, const char* second,
               Handler<bool, const std::string&> complete);
  void Ask(const std::string& userId, const char* step, Handler<bool /*done*/> complete);
  bool totalGuideCompleted = true;
  enum { None, FirstGuide, MapGuide } guideType = None;  // begins on the front page, or on the map
};

}  // namespace app
