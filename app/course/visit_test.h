// A child in front of the pages of this room, beside the real service.
#pragma once
#include <gtest/gtest.h>

#include <algorithm>
#include <sstream>

#include "app/account/AccountManager.h"
#include "app/account/OrderSource.h"
#include "app/core/Driver.h"
#include "app/core/Log.h"
#include "app/data/course_test.h"
#include "app/net/ID.h"
#include "app/ui/ScriptedFilm_test.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/input.h"
#include "engine/player.h"
#include "service/own_test.h"

namespace app {

class VisitTest : public testing::Test {
 protected:
  using Columns = service::OwnColumns::ByCode;
  ~VisitTest() override {
    robot.reset();
    Log::enabled = true;
  }

  void Serve(const Columns& own = {}) {
    for (const auto& [code, json] : own) columns.set(code, json);
    service::Settings settings = service::wholeCourse();
    settings.columns = columns.folder;
    robot.reset();  // the next one notes how it found all
    server = std::make_unique<service::Server>(settings);
    robot = Driver::Make(*server);
    Log::enabled = false;
  }
  // The robot's lines, joined by ";". It stops at the first that fails.
  [[nodiscard]] testing::AssertionResult Play(std::string lines) {
    if (!robot) Serve();
    std::ranges::replace(lines, ';', '\n');
    std::istringstream text(lines);
    if (robot->play(text, "lines")) return testing::AssertionSuccess();
    return testing::AssertionFailure() << robot->why();
  }
  [[nodiscard]] testing::AssertionResult Reaches(UIPanelType panel) {
    const bool isThere = player().until(15, [=] { return UIManager::Instance()->IsOnTop(panel); });
    player().run(0.8);
    if (isThere) return testing::AssertionSuccess();
    return testing::AssertionFailure() << nameOf(panel) << " did not open\n" << player().screen();
  }
  // Taps, sees that it opens, and closes it again.
  [[nodiscard]] testing::AssertionResult Opens(const std::string& control, UIPanelType panel) {
    if (testing::AssertionResult tapped = Play("tap " + control); !tapped) return tapped;
    if (testing::AssertionResult reached = Reaches(panel); !reached) return reached;
    UIManager::Instance()->PopPanel(panel, true);
    return Play("wait 1");
  }
  static std::string OrderSource() { return OrderSourceLog::Instance()->GetOrderSourceCode(); }
  Player& player() { return robot->player(); }

  const CourseTables tables;
  const service::OwnColumns columns;
  ScriptedFilms films;
  std::unique_ptr<service::Server> server;
  std::unique_ptr<Driver> robot;
};

}  // namespace app
