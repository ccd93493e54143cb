/*
 * Tries Zip on real files in a temporary folder, and Crc32 on known values. The fixture's
 * UnCompress records what the two callbacks tell, so a test can compare it afterwards. Pack writes
 * archives with libzip directly, which allows entry names that Compress would not produce.
 */
#include "app/core/Zip.h"

#include <gtest/gtest.h>
#include <zip.h>

#include <filesystem>

#include "engine/files.h"

namespace app {

class ZipTest : public testing::Test {
 protected:
  const std::string folder = Files::temporaryPath("zip");
  const std::string archive = folder + "/made/all.zip", there = folder + "/there";
  std::vector<std::pair<int, int>> heard;
  bool completed = false;

  void TearDown() override { Files::remove(folder); }
  // The blank and the line break around the path make each call try the trimming as well.
  void UnCompress() {
    Zip::UnCompress(
        " " + archive + "\n", there, [this](int done, int total) { heard.emplace_back(done, total); },
        [this] { completed = true; });
  }
  void Pack(std::initializer_list<const char*> names) {  // as others may have done it
    Files::makeFolder(folder + "/made");
    zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    // libzip reads the buffer only in zip_close, so it must live until then; a string literal
    // does. The 0 tells libzip not to free it.
    for (const char* name : names) zip_file_add(zip, name, zip_source_buffer(zip, "x", 1, 0), 0);
    ASSERT_EQ(zip_close(zip), 0);
  }
  std::string At(const std::string& path) {
    std::string text;
    return Files::read(folder + "/" + path, text) ? text : "absent";
  }
};

TEST_F(ZipTest, AFolderThereAndBack) {
  // More than three of unpack's pieces of 65536 bytes, so the file takes several reads.
  const std::string large(200000, 'a');
  Files::write(folder + "/from/one.txt", "1");
  Files::write(folder + "/from/deep/er/星.txt", large);
  EXPECT_EQ(Zip::Compress(folder + "/from", archive), 2);
  EXPECT_GT(Files::size(archive), 200000) << "stored as it is";
  UnCompress();
  EXPECT_EQ(At("there/one.txt"), "1");
  EXPECT_EQ(At("there/deep/er/星.txt"), large);
  // Compared before the second UnCompress below, which appends another {1, 1000} to the same list.
  EXPECT_EQ(heard, (std::vector<std::pair<int, int>>{{1, 1000}, {2, 1000}}));
  EXPECT_TRUE(completed);

  EXPECT_EQ(Zip::Compress(folder + "/from/one.txt", archive), 1);
  UnCompress();
  EXPECT_EQ(At("there/one.txt"), "1");
  EXPECT_THROW(Zip::Compress(folder + "/absent", archive), std::runtime_error);
}
TEST_F(ZipTest, NothingLeavesTheTargetFolder) {
  for (const char* name : {"../evil", "deep/../../evil", "/tmp/evil", "..\\evil"}) {
    // "good" stands first, so it would already be unpacked if the names were checked one by one
    // while writing.
    Pack({"good", name});
    EXPECT_THROW(UnCompress(), std::runtime_error) << name;
    // "../evil" would land beside the target folder, which is where At("evil") looks.
    EXPECT_EQ(At("evil") + At("there/good"), "absentabsent") << name;
  }
  // nameOf drops the backslashes, since the name both begins with one and ends with a slash.
  Pack({"\\pictures\\/", "good"});  // a folder, as some packers write it
  UnCompress();
  EXPECT_TRUE(std::filesystem::is_directory(there + "/pictures"));
  EXPECT_EQ(At("there/good"), "x");
}
TEST_F(ZipTest, ADamagedArchiveIsToldOf) {
  Files::write(archive, "no archive");
  EXPECT_THROW(UnCompress(), std::runtime_error);
  // The failure comes from opening, before any callback can run.
  EXPECT_FALSE(completed);
}

TEST(Crc32, PublishedValue) {
  EXPECT_EQ(Crc32::GetCrc32("123456789"), 0xCBF43926u);
  EXPECT_EQ(Crc32::GetCrc32(""), 0u);
}

}  // namespace app
