/*
 * The tests run the store and the server on real database files in a temporary folder, then start
 * them again after the files have been changed. To play a power cut, a test puts its own layer
 * under SQLite, which copies a file's content whenever SQLite syncs it; the folder is then rebuilt
 * from these copies alone. Other tests overwrite part of the database, delete it, write it with
 * older tables or take away the right to write. They judge the next start by its replies, its
 * error text or its exit code.
 */
#include "service/Store.h"

#include <gtest/gtest.h>
#include <sqlite3.h>
#include <unistd.h>

#include <filesystem>
#include <map>

#include "engine/files.h"
#include "service/own_test.h"

namespace app::service {
namespace {

// Knows of each database file what has reached the disk: a power cut leaves that and nothing else.
class Disk {
 public:
  // The system's layer is looked up before the copy is registered, for from then on the copy is
  // the default one and a lookup would find it. Databases that are opened later without naming a
  // layer go through it.
  Disk() {
    all = {};
    system = sqlite3_vfs_find(nullptr);
    own = *system;
    own.zName = "disk";
    own.xOpen = open;
    own.xDelete = remove;
    sqlite3_vfs_register(&own, true);
  }
  ~Disk() { sqlite3_vfs_unregister(&own); }
  static std::map<std::string, std::string> synced() { return all; }

 private:
  struct Opened {
    std::string name;
    const sqlite3_io_methods* system;
    sqlite3_io_methods own;
  };
  static int open(sqlite3_vfs*, const char* name, sqlite3_file* file, int flags, int* given) {
    const int result = system->xOpen(system, name, file, flags, given);
    if (result != SQLITE_OK || !name) return result;
    // SQLite keeps only a pointer to the method table, so the changed copy has to stay where it is
    // while the file is open. A std::map does not move its entries when others are added.
    Opened& one = opened[file] = {name, file->pMethods, *file->pMethods};
    one.own.xSync = sync;
    file->pMethods = &one.own;
    return result;
  }
  static int remove(sqlite3_vfs*, const char* name, int syncsFolder) {
    // A deletion counts as having reached the disk at once.
    all.erase(name);
    return system->xDelete(system, name, syncsFolder);
  }
  // Copies the whole file as it stands at this sync, in place of the copy before. What is written
  // afterwards is missing from the copy until the next sync.
  static int sync(sqlite3_file* file, int flags) {
    const Opened& one = opened[file];
    sqlite3_int64 size = 0;
    one.system->xFileSize(file, &size);
    std::string& content = all[one.name];
    content.resize(size_t(size));
    one.system->xRead(file, content.data(), int(size), 0);
    return one.system->xSync(file, flags);
  }
  // SQLite calls plain functions that know no Disk object, so the state is static, and the
  // constructor clears what an earlier Disk has recorded.
  static inline sqlite3_vfs* system;
  static inline sqlite3_vfs own;
  static inline std::map<sqlite3_file*, Opened> opened;
  static inline std::map<std::string, std::string> all;
};

struct StoreTest : testing::Test {
  const std::string folder = eng::Files::temporaryPath("store"), file = folder + "/service.db";
  StoreTest() { eng::Files::makeFolder(folder); }
  ~StoreTest() override { eng::Files::remove(folder); }

  // Opens a new store at each call, so that each call counts as one more start. An error of the
  // constructor is told like one of the check.
  std::string reason() const {  // why the file cannot be used
    try {
      Store(file).expectSound();
      return "none";
    } catch (const std::exception& error) { return error.what(); }
  }
};

TEST_F(StoreTest, APowerCutTakesBackNothingThatWasAcknowledged) {
  // Declared before the servers, so that it is destroyed after them and its layer stays registered
  // until their files are closed.
  const Disk disk;
  Settings settings;
  settings.data = folder;
  std::map<std::string, std::string> left;
  { Store store(file); }  // the first start was some days ago
  {
    Server server(settings);
    for (int lesson = 0; lesson < 3; ++lesson) {
      askAs(server, "g1", "ssg/integral/add-user-integral", R"("strategyCode":"coins_50")");
      // Taken straight after the reply and while the server still runs, because closing in order
      // may write more than a power cut would have left.
      left = Disk::synced();
    }
  }
  eng::Files::remove(folder);
  for (const auto& [name, content] : left) eng::Files::write(name, content);
  Server server(settings);
  // Three replies of 50 coins each were given, so the rebuilt folder has to show 150.
  EXPECT_EQ(askAs(server, "g1", "ssg/integral/get-integral")["data"]["count"].integer(), 150);
}

TEST_F(StoreTest, RefusesADamagedFileAtEveryStart) {
  {
    Store store(file);
    Store::Turn turn(store);
    // 1000 rows of 500 characters are some 500000 bytes, well above the 60 pages of 4096 (245760
    // bytes) that are asked for below.
    for (int i = 0; i < 1000; ++i) store.rows("INSERT INTO log (content) VALUES (?)", {std::string(500, 'x')});
    turn.keep();
  }
  const std::string beside = file + "-wal";
  ASSERT_FALSE(eng::Files::exists(beside)) << "an end in order leaves one file";
  std::string whole;
  eng::Files::read(file, whole);
  constexpr size_t page = 4096;
  ASSERT_GT(whole.size(), 60 * page);
  std::string damaged = whole;
  // The divisions round down to the start of a page: a file of 123 pages gives 61 * 4096, so
  // exactly one page in the middle is overwritten and the length stays the same.
  damaged.replace(whole.size() / page / 2 * page, page, page, '\x55');
  for (const bool afterACrash : {false, true}) {
    eng::Files::write(file, damaged);
    // The second round puts a journal that makes no sense beside the file. The reason told must
    // still be the damage.
    if (afterACrash) eng::Files::write(beside, "what a power cut has left");
    for (int start = 1; start <= 3; ++start)
      EXPECT_TRUE(reason().ends_with(std::string("damaged") + Store::wayOut)) << "start " << start << ": " << reason();
  }
  eng::Files::remove(beside);
  eng::Files::write(file, "");
  for (int start = 1; start <= 3; ++start)
    EXPECT_TRUE(reason().ends_with(std::string("empty") + Store::wayOut)) << "start " << start << ": " << reason();
  // The sound bytes are put back to show that the refused starts have left nothing behind that
  // hinders a good file.
  eng::Files::write(file, whole);
  EXPECT_EQ(reason(), "none");
}

TEST_F(StoreTest, ReadsALargeFileBesideItsWork) {
  // The child process is started afresh. A bare fork would carry over only the thread that calls
  // it.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto work = [&](int rows) {
    Store store(file);
    store.expectSound();
    for (int i = 0; i < rows; ++i) {
      Store::Turn turn(store);
      store.rows("INSERT INTO log (content) VALUES (?)", {std::string(3000, 'x')});
      if (i % 100 == 0) store.leaveNoTrace();
      turn.keep();
    }
    // Without rows there is nothing else to do, so the store is kept open for ten seconds in which
    // the check can end the process. If it does not, work returns and EXPECT_EXIT fails.
    sleep(rows ? 0 : 10);
  };
  Store::longestRead = 0;
  work(2000);
  work(2000);  // beyond the length at which the journal is worked in
  std::string content;
  eng::Files::read(file, content);
  // Wherever the middle falls, 8192 bytes in a row cover at least one whole page of 4096.
  eng::Files::write(file, content.replace(content.size() / 2, 8192, 8192, '\x55'));
  for (int start = 1; start <= 2; ++start) EXPECT_EXIT(work(0), testing::ExitedWithCode(1), "damaged; move its folder");
  // The limit is static and would otherwise stay at 0 for the tests that run after this one.
  Store::longestRead = 16 << 20;
}

TEST_F(StoreTest, AFolderThatHasLostItsDatabaseIsNoNewOne) {
  Settings settings;
  settings.data = folder;
  // A film alone does not stop a new database from being made, as the second start shows. Once
  // there is a photo, a missing database makes the start throw.
  eng::Files::write(folder + "/film/own.mp4", "a family's own");
  { Server server(settings); }
  std::filesystem::remove(file);
  { Server server(settings); }
  eng::Files::write(folder + "/photo/1.png", "a child");
  { Server server(settings); }
  std::filesystem::remove(file);
  for (int start = 1; start <= 3; ++start) EXPECT_ANY_THROW(Server server(settings));
}

// The service's files of 2025: a device stood with its guest and with the account that was signed in there.
TEST_F(StoreTest, KnowsWhoPlayedOnADeviceFromAnOlderFile) {
  // Written with plain SQLite, so that the file holds the older tables and nothing that today's
  // store would add.
  sqlite3* older = nullptr;
  sqlite3_open(file.c_str(), &older);
  EXPECT_EQ(sqlite3_exec(older, R"(
      CREATE TABLE kept (user TEXT, kind TEXT, key TEXT, value, ends INTEGER, PRIMARY KEY (user, kind, key)) WITHOUT ROWID;
      CREATE TABLE user (id INTEGER PRIMARY KEY, code TEXT UNIQUE, guestOf TEXT UNIQUE);
      CREATE TABLE binding (type TEXT, thirdId TEXT, uid TEXT, device TEXT, PRIMARY KEY (type, thirdId));
      INSERT INTO user VALUES (1, 'g1', NULL), (2, 'g2', 'tablet'), (3, 'g3', NULL);
      INSERT INTO binding VALUES ('phone', '13012345678', 'g1', 'tablet');
      INSERT INTO kept VALUES ('', 'waiting guest', 'g3', 'tablet', 0))",
                         nullptr, nullptr, nullptr),
            SQLITE_OK);
  sqlite3_close(older);
  Settings settings;
  settings.data = folder;
  // The first start meets the older tables, the second what the first has made of them. Both must
  // name the same account and guest.
  for (int start = 0; start < 2; ++start) {
    Server server(settings);
    const eng::Value known = askAs(server, "", "device/bind-list", R"("deviceCode":"tablet")");
    EXPECT_EQ(known["userMap"]["g1"]["thridIds"]["phone"].text(), "13012345678");
    EXPECT_EQ(known["guest"].text(), "g2");
  }
}

TEST_F(StoreTest, NamesAFolderThatCannotBeWritten) {
  // This first start also creates the file whose permission is taken away below.
  ASSERT_EQ(reason(), "none");
  constexpr uid_t root = 0, nobody = 65534;
  const bool isRoot = geteuid() == root;  // whom no permission stops
  // Only the effective user changes, so a process started as root can come back. For anybody else
  // this does nothing and reports success.
  const auto become = [=](uid_t user) { return !isRoot || seteuid(user) == 0; };
  const auto write = std::filesystem::perms::owner_write;
  // As root the test gives both to the user it will become, because the permission taken away
  // below is the owner's.
  for (const std::string& path : {file, folder}) EXPECT_TRUE(!isRoot || chown(path.c_str(), nobody, gid_t(-1)) == 0);
  for (const std::string& path : {file, folder}) {
    std::filesystem::permissions(path, write, std::filesystem::perm_options::remove);
    EXPECT_TRUE(become(nobody));
    const std::string told = reason();
    // Comes before the expectation on the text, so that the permission is given back whatever was
    // told.
    EXPECT_TRUE(become(root));
    std::filesystem::permissions(path, write, std::filesystem::perm_options::add);
    EXPECT_NE(told.find("cannot be written"), std::string::npos) << path << ": " << told;
  }
}

}  // namespace
}  // namespace app::service
