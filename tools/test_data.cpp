// Every run of the tests keeps its data in a folder of its own, so that the user's stays as it is.
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/files.h"

struct OwnFolder : testing::Environment {
  const std::string folder = std::filesystem::temp_directory_path() / ("tests" + std::to_string(getpid()));
  void SetUp() override {
    if (!getenv("APP_DATA")) eng::Files::setDataPath(folder);
  }
  void TearDown() override { eng::Files::remove(folder); }
};
static const testing::Environment* const own = testing::AddGlobalTestEnvironment(new OwnFolder);
