/*
 * Runs the start-up update of the script package against a local site and a made-up shipped
 * package, then compares what lies installed with the whole old or the whole new set of files. A
 * test ships and publishes packages, starts the app with an address or with none, and reads the
 * progress told on the way. The app's data stay from one start to the next within a test, so each
 * start builds on what the one before it left.
 */
#include "app/baselib/site_test.h"
#include "app/core/AppConfig.h"
#include "app/script/QBLuaConfig.h"
#include "app/script/QBLuaResMgr.h"

namespace app {

using Package = Dictionary<std::string>;  // names and contents

// Name, MD5 and length come from the very contents given, so "old a" yields a line that ends in
// "|5". A fault has to be put in afterwards or by hand.
static std::string indexOf(const std::string& version, const Package& files) {
  std::string index = "ver:" + version + "\n";
  for (const auto& [name, data] : files)
    index += name + "|" + MD5::encode(data) + "|" + std::to_string(data.size()) + "\n";
  return index;
}

class ScriptUpdate : public SiteTest {
 protected:
  void SetUp() override {
    SiteTest::SetUp();
    // ShippedPath() is built from this global, so it has to point into the test's folder before
    // Ship() writes anything; TearDown() puts the saved value back for other tests.
    PathConfig::builtin = folder + "/builtin";
    Ship("1.0.0", old);
    Publish("1.1.0", newer);
  }
  void TearDown() override {
    PathConfig::builtin = builtin;
    SiteTest::TearDown();
  }
  static void Ship(const std::string& version, const Package& files) {
    for (const auto& [name, data] : files) Files::write(ScriptPackage::ShippedPath() + "/" + name, data);
    Files::write(ScriptPackage::ShippedPath() + "/files.txt", indexOf(version, files));
  }
  void Publish(const std::string& version, const Package& files) {
    for (const auto& [name, data] : files) site.Serve("/" + name, {data});
    site.Serve("/files.txt", {indexOf(version, files)});
  }
  void Begin(const std::string& remote) {
    Restart();
    told.clear();
    // Set before Init(), so that the first status is heard as well. A progress of 0 adds no
    // number: "Copying" comes before "Copying25".
    QBLuaResMgr::Instance()->OnInitProgress = [this](const QBLuaResProgress& state) {
      told += nameOf(state.status) + (state.progress ? std::to_string(state.progress) : "") + " ";
    };
    QBLuaResMgr::Instance()->Init(remote);
  }
  bool IsOver() const { return told.ends_with("Complete "); }
  void Start(const std::string& remote) {
    Begin(remote);
    ASSERT_TRUE(player->until(600, [&] { return IsOver(); })) << told;
  }
  static Package Installed() {
    Package files;
    // Goes by the installed index, so files that it doesn't list go unnoticed, and the order is
    // that of the index.
    for (const QBLuaResFile& file : ScriptPackage::Installed().files)
      Files::read(QBLuaConfig::PackagePath() + "/" + file.name, files.emplace_back(file.name, "").second);
    return files;
  }

  const Package old{{"lua/a.ab", "old a"}, {"lua/b.ab", "old b"}, {"res/c.ab", "same c"}};
  const Package newer{{"lua/a.ab", "new a"}, {"lua/b.ab", "new b"}, {"res/c.ab", "same c"}, {"res/d.ab", "new d"}};
  const std::string builtin = PathConfig::builtin;
  std::string told;
};

TEST_F(ScriptUpdate, InstallsThenFetchesOnlyWhatHasChanged) {
  Start(site.url);
  // Copying takes four steps, three files and the index, hence quarters. Updating takes three, for
  // res/c.ab is the same in both packages; with the index that makes the four requests below.
  EXPECT_EQ(told,
            "Init Copying Copying25 Copying50 Copying75 CheckUpdate Updating Updating33 Updating66 Updating100 "
            "Decompress Complete ");
  EXPECT_EQ(Installed(), newer);
  EXPECT_EQ(site.Asked().size(), 4u);

  Publish("1.1.0", old);  // other files, but no higher version
  Start(site.url);
  EXPECT_EQ(told, "Init CheckUpdate Decompress Complete ");
  EXPECT_EQ(Installed(), newer);

  // As long as "new a", so only the MD5 gives it away. With no server to ask, the shipped 1.0.0
  // then replaces the damaged 1.1.0.
  Files::write(QBLuaConfig::PackagePath() + "/lua/a.ab", "worn!");
  Start("");
  EXPECT_EQ(Installed(), old);

  Ship("2.0.0", newer);
  Start("");
  EXPECT_EQ(Installed(), newer);
}

TEST_F(ScriptUpdate, WhateverTheServerSendsTheOldPackageStaysWhole) {
  // Each row spoils one page of a good update. "wrong" has the right length but another MD5, "ne"
  // fails by length already, and the last index promises 99999999999 bytes where 64 MiB is the
  // most.
  const std::pair<const char*, Site::Page> faults[] = {
      {"/lua/b.ab", {"new b", 200, true}},
      {"/lua/b.ab", {"ne"}},
      {"/lua/b.ab", {"wrong"}},
      {"/lua/b.ab", {"new b", 206}},
      {"/lua/b.ab", {"<html>an error page</html>"}},
      {"/files.txt", {"<html>\nversion 9.9.9\n</html>"}},
      {"/files.txt", {indexOf("1.1.0", newer), 500}},
      {"/files.txt", {indexOf("1.1.0", newer), 200, true}},
      {"/files.txt", {indexOf("1.1.0", {{"../outside", "new a"}})}},
      {"/files.txt", {indexOf("1.1.0", {{"lua/a.ab", "new a"}, {"lua/a.ab", "old a"}})}},
      {"/files.txt", {"ver:1.1.0\nlua/a.ab|" + MD5::encode("new a") + "|99999999999"}},
  };
  site.Serve("/outside", {"new a"});
  for (const auto& [path, page] : faults) {
    // Puts right the page that the row before has spoilt.
    Publish("1.1.0", newer);
    site.Serve(path, page);
    Start(site.url);
    EXPECT_EQ(Installed(), old) << page.body;
    // The fetched index may stay, but the staging folder must be gone, or a later start could find
    // leftovers in it.
    EXPECT_EQ(Files::list(QBLuaConfig::DataPath() + "/temp"), std::vector<std::string>{"files.txt"}) << page.body;
  }
}

TEST_F(ScriptUpdate, WhatTakesLongHoldsNoStartUpAndCountsFromTheNext) {
  Start("");
  const double longest = std::exchange(QBLuaResMgr::longestUpdateWait, 0.1);
  site.Serve("/lua/b.ab", {"new b", 200, false, 1.5});
  Start(site.url);
  // Put back before the checks, for it is static and would shorten the wait in other tests.
  QBLuaResMgr::longestUpdateWait = longest;
  EXPECT_EQ(Installed(), old);
  EXPECT_TRUE(QBLuaResMgr::Instance()->IsFetching());
  EXPECT_TRUE(player->until(60, [] { return !QBLuaResMgr::Instance()->IsFetching(); }));
  EXPECT_EQ(Installed(), newer);
}

TEST_F(ScriptUpdate, KilledAtAnyMomentItStartsWithAWholePackage) {
  // Each round gives the update one frame more before the next start, from none up to the round in
  // which it completes. isOver is read before Start(), which clears what was told.
  for (int frames = 0, isOver = false; !isOver; ++frames) {
    Kill();
    Files::remove(QBLuaConfig::DataPath());
    Begin(site.url);
    for (int frame = 0; frame < frames; ++frame) player->frame();
    isOver = IsOver();
    Start("");
    ASSERT_TRUE(Installed() == old || Installed() == newer) << frames;
  }

  // Within the move itself, which takes no frame: the first file is in its place, the others and the index are not.
  Files::remove(QBLuaConfig::DataPath());
  Start("");
  // res/c.ab is not staged because it hasn't changed; Settle() takes a file missing from staging
  // as one already in place.
  for (const char* name : {"b", "a"})
    Files::write(ScriptPackage::StagingPath() + "/lua/" + name + ".ab", "new " + std::string(name));
  Files::write(ScriptPackage::StagingPath() + "/res/d.ab", "new d");
  Files::write(ScriptPackage::StagingPath() + "/files.txt", indexOf("1.1.0", newer));
  std::filesystem::rename(ScriptPackage::StagingPath() + "/lua/a.ab", QBLuaConfig::PackagePath() + "/lua/a.ab");
  Start("");
  EXPECT_EQ(Installed(), newer);
}

TEST_F(ScriptUpdate, PlainHttpIsTrustedOnThisDeviceOnly) {
  for (const char* url : {"https://example.org/lua", "http://127.0.0.1:8137/ab", "http://localhost/"})
    EXPECT_TRUE(QBLuaConfig::IsTrusted(url)) << url;
  // The last two only look local: one merely begins with the local address, and in the other all
  // before the @ is a user name and password.
  for (const char* url : {"", "http://example.org", "http://127.0.0.1.example.org/", "http://localhost:1@example.org/"})
    EXPECT_FALSE(QBLuaConfig::IsTrusted(url)) << url;
  Start("http://0x7f.1" + site.url.substr(site.url.rfind(':')));  // it would answer
  EXPECT_TRUE(site.Asked().empty());
}

}  // namespace app
