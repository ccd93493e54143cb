// What tests of pages for parents begin with: a signed-in child, a page below, and eyes for the album.
#pragma once
#include "app/account/PlatformCallBack.h"
#include "app/content/course_test.h"
#include "app/share/phones_test.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"
#include "engine/pictures.h"
#include "engine/sound.h"
#include "engine/ui.h"
#include "engine/worker.h"
#include "service/own_test.h"

namespace app {

class PageTest : public CourseTest {
 protected:
  void SetUp() override {
    CourseTest::SetUp();
    // Runs with each frame of the player, so that a wait counted in frames doesn't run out before
    // replies and background work have had real time to finish.
    player->eachFrame = [] {  // replies and pictures take real time
      if (Http::running()) Http::wait(0.05);
      Worker::wait();
    };
    Sound::loadFolder("build/content/builtin/sound");
    // Lies beneath the page under test, so closing that page brings Review back to the top, which
    // a test can wait for.
    Open(UIPanelType::Review);
  }

  // A failed ASSERT leaves only this helper, not the test that called it; the same holds for Tap.
  // The half second at the end lets the panel settle before the test goes on.
  void Open(UIPanelType panel, Args args = {}) {
    PanelMgr::Open(panel, std::move(args));
    ASSERT_TRUE(Comes(panel)) << player->screen();
    player->run(0.5);
  }
  bool IsOnTop(UIPanelType panel) const { return UIManager::Instance()->IsOnTop(panel); }
  // Returns false when the time is up instead of failing, so the caller decides with ASSERT or
  // EXPECT.
  bool Comes(UIPanelType panel, double within = 5) {
    return player->until(within, [&] { return IsOnTop(panel); });
  }
  bool Sees(const std::string& what, double within = 5) {
    return player->until(within, [&] { return bool(player->see(what)); });
  }
  // Waits until the target is visible, then a little longer before pressing, and gives the press
  // time to take effect.
  void Tap(const std::string& what) {
    ASSERT_TRUE(Sees(what)) << what << '\n' << player->screen();
    player->run(0.4);
    ASSERT_TRUE(player->tap(what)) << what << '\n' << player->screen();
    player->run(0.2);
  }
  static Node& Top() { return UIManager::Instance()->Current()->node(); }
  static std::string Says(const std::string& path) { return Top().child(path).get<Text>().plain(); }

  // Scores are given for levels 1 to 5 in order, while time and errors are the same for each
  // level. The grade becomes unit times 5, so unit 3 gives 15. The unit's latest and best scores
  // come last, after its five levels have been reported.
  void Play(int unit, std::array<int, 5> scores, int seconds = 30, int errors = 0) {  // to the end of a member's unit
    for (int level = 1; level <= 5; ++level) {
      QEMBOStageScoreInfo score = Score(unit, level, scores[size_t(level - 1)]);
      score.time = seconds;
      score.errorCount = errors;
      QB::Stage->UpdateStageScore(ID::usrId, score, {});
      player->run(0.1);
    }
    SetGrade(unit * 5);
    QB::Stage->GetUnitLatestScore(ID::usrId, unit, {});
    QB::Stage->UpdateUnitMaxScore(ID::usrId, unit, {});
    player->run(0.1);
  }
  // Extra members are written as bare JSON without braces, as Points does.
  Value Ask(const std::string& path, const std::string& members = {}) {  // the service, for this child
    return service::askAs(server, ID::usrId, path, members);
  }
  int64_t Coins() { return Ask("ssg/integral/get-integral")["data"]["count"].integer(); }
  int64_t Points() { return Ask("ssg/integral/get-integral", R"("type":"gold_coin")")["data"]["count"].integer(); }

  static std::string NewestIn(const std::string& folder) {
    // Takes the last name listed, so it relies on the listing to end with the newest; an empty
    // folder gives an empty string.
    const std::vector<std::string> names = Files::list(folder);
    return names.empty() ? "" : folder + "/" + names.back();
  }
  // Gives width and height such as "720x1558", the size Sharing captures. A file that can't be
  // read, lacks the PNG signature or can't be decoded gives "none".
  static std::string SizeOf(const std::string& file) {
    std::string content;
    PictureInfo size;
    if (!Files::read(file, content) || !content.starts_with("\x89PNG") || !Pictures::decodable(content, &size))
      return "none";
    return std::to_string(int(size.w)) + "x" + std::to_string(int(size.h));
  }
};

}  // namespace app
