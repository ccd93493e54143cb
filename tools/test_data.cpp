// Every run of the tests keeps its data in a folder of its own, so that the user's stays as it is.
// Every test begins without a screen: with one, all pictures of every scene would be decoded for nobody.
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/files.h"
#include "engine/screen.h"

struct ScreenCloser : testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo&) override { eng::Screen::close(); }
};

struct OwnFolder : testing::Environment {
  const std::string folder = std::filesystem::temp_directory_path() / ("tests" + std::to_string(getpid()));
  void SetUp() override {
    testing::UnitTest::GetInstance()->listeners().Append(new ScreenCloser);
    if (!getenv("APP_DATA")) eng::Files::setDataPath(folder);
  }
  void TearDown() override { eng::Files::remove(folder); }
};
static const testing::Environment* const own = testing::AddGlobalTestEnvironment(new OwnFolder);
