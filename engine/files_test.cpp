#include "engine/files.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/claim.h"
#include "engine/world.h"

namespace eng {

class FilesTest : public testing::Test {
 protected:
  std::string folder = std::filesystem::temp_directory_path() / "files_test.XXXXXX", before = Files::dataPath();
  void SetUp() override {
    ASSERT_TRUE(mkdtemp(folder.data()));
    Files::setDataPath(folder + "/");
  }
  void TearDown() override {
    Files::setDataPath(before);
    Files::remove(folder);
  }

  // Runs `work` in a process of its own, which reports numbers, and kills it in the midst of the work.
  template <class F> static int killedAfter(int reports, const F& work) {
    int ends[2];
    EXPECT_EQ(pipe(ends), 0);
    const pid_t child = fork();
    if (child == 0) {
      for (int i = 1;; ++i) {
        work(i);
        if (::write(ends[1], &i, sizeof i) != sizeof i) _exit(1);
      }
    }
    close(ends[1]);
    int last = 0;
    while (last < reports && ::read(ends[0], &last, sizeof last) == sizeof last) {}
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    for (int next; ::read(ends[0], &next, sizeof next) == sizeof next;) last = next;
    close(ends[0]);
    return last;
  }
};

TEST_F(FilesTest, WritesReadsListsAndRemoves) {
  EXPECT_EQ(Files::dataPath(), folder);
  const std::string path = folder + "/new/deep/图.txt";
  std::string text;
  EXPECT_FALSE(Files::read(path, text));
  EXPECT_TRUE(Files::write(path, "one"));
  EXPECT_TRUE(Files::append(path, " two"));
  EXPECT_TRUE(Files::read(path, text));
  EXPECT_EQ(text, "one two");
  EXPECT_EQ(Files::size(path), 7);
  EXPECT_EQ(Files::size(path + "x"), -1);
  EXPECT_TRUE(Files::write(folder + "/new/a", ""));
  EXPECT_EQ(Files::list(folder + "/new"), (std::vector<std::string>{"a", "deep"}));
  EXPECT_FALSE(Files::write(folder + "/new/a/b", "a file is no folder"));
  EXPECT_FALSE(Files::write(folder + "/new/deep", "nor the other way round"));
  EXPECT_TRUE(Files::remove(folder + "/new"));
  EXPECT_FALSE(Files::exists(path));
}

TEST_F(FilesTest, AZeroByteInAPathLeadsToNoOtherFile) {
  const std::string kept = folder + "/kept", path = kept + std::string("\0/x.png", 7);
  std::string text;
  Files::write(kept, "as it was");
  for (const std::string& wrong : {path, kept + std::string("\0.png", 5)}) {
    EXPECT_FALSE(Files::write(wrong, "other") || Files::append(wrong, "other") || Files::read(wrong, text));
    EXPECT_FALSE(Files::exists(wrong) || Files::remove(wrong) || Files::size(wrong) >= 0);
  }
  EXPECT_FALSE(Files::makeFolder(folder + std::string("/new\0", 5)));
  EXPECT_EQ(Files::list(folder), std::vector<std::string>{"kept"});
  EXPECT_TRUE(Files::read(kept, text));
  EXPECT_EQ(text, "as it was");
}

TEST_F(FilesTest, NamesFromOutsideStayInTheirFolder) {
  for (const char* good : {"a", "a/b.ab", "..a/b..", "图/片.png"}) EXPECT_TRUE(Files::safeName(good)) << good;
  for (const char* bad : {"", "/a", "a/", "a//b", "..", "../a", "a/../b", "a/..", ".", "a\\b"})
    EXPECT_FALSE(Files::safeName(bad)) << bad;
  EXPECT_FALSE(Files::safeName(std::string_view("a\0b", 3)));
}

TEST_F(FilesTest, AKilledWriterLeavesTheOldFileOrTheNewOne) {
  const std::string path = folder + "/big";
  for (int round = 1; round < 6; ++round) {
    killedAfter(round, [&](int i) { Files::write(path, std::string(300000, char('a' + i % 26))); });
    std::string text;
    ASSERT_TRUE(Files::read(path, text));
    EXPECT_EQ(text, std::string(300000, text[0]));
    EXPECT_EQ(Files::list(folder).size(), 1u);
  }
}

TEST_F(FilesTest, PreferencesKeepTheirKindOverARestart) {
  World world;
  Preferences::set("name", "小星 \"1\"");
  Preferences::set("level", 3);
  Preferences::set("volume", 3.0);
  Preferences::set("muted", true);
  Preferences::set("gone", 1);
  Preferences::remove("gone");
  world.frame(0.01);
  for (int restart = 0; restart < 2; ++restart) {
    EXPECT_EQ(Preferences::text("name"), "小星 \"1\"");
    EXPECT_EQ(Preferences::integer("level"), 3);
    EXPECT_EQ(Preferences::number("volume"), 3);
    EXPECT_TRUE(Preferences::truth("muted"));
    EXPECT_FALSE(Preferences::has("gone"));
    EXPECT_EQ(Preferences::text("level", "other"), "other");
    EXPECT_EQ(Preferences::integer("volume", 7), 7);
    EXPECT_EQ(Preferences::number("level", 0.5), 0.5);
    Preferences::reload();
  }
  Preferences::removeAll();
  Preferences::save();
  Preferences::reload();
  EXPECT_FALSE(Preferences::has("name"));
}

TEST_F(FilesTest, SavedPreferencesSurviveAKill) {
  const int reported = killedAfter(20, [](int i) {
    Preferences::set("stars", i);
    Preferences::save();
  });
  EXPECT_GE(Preferences::integer("stars"), reported);
}

TEST_F(FilesTest, DamagedPreferencesAreSetAside) {
  Files::write(folder + "/preferences.json", "{\"stars\": 5");
  Preferences::reload();
  EXPECT_EQ(Preferences::integer("stars", 1), 1);
  Preferences::set("stars", 2);
  Preferences::save();
  Preferences::reload();
  EXPECT_EQ(Preferences::integer("stars"), 2);
  std::string old;
  EXPECT_TRUE(Files::read(folder + "/preferences.json.damaged", old));
  EXPECT_EQ(old, "{\"stars\": 5");
}

TEST(Claim, KeepsOthersOutWhileItLasts) {
  const std::string folder = Files::dataPath() + "/claimed";
  {
    const Claim first(folder);
    EXPECT_FALSE(first.isTakenByAnother());
    EXPECT_TRUE(Claim(folder).isTakenByAnother());
    EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all);
  }
  EXPECT_FALSE(Claim(folder).isTakenByAnother());
  Files::remove(folder);
}

}  // namespace eng
