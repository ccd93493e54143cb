/*
 * Keeps the service's records in one SQLite database, reached through turns: a turn holds the lock
 * and a transaction, queries run inside it, and keeping it commits and then runs the deferred
 * deeds. Opening creates or upgrades the tables and has the file checked for damage, usually on a
 * second thread while work goes on. During that check commits stay in the journal, because the
 * checker reads the main file without locks. The check's result is picked up by a later turn or by
 * the wait at start, and decides whether closing leaves a trace that lets the next start recognise
 * the file.
 */
#include "service/Store.h"

#include <sqlite3.h>
#include <sys/stat.h>

#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/files.h"

namespace app::service {

// Run in this order on each start, so an index stands after its table. IF NOT EXISTS leaves an
// existing table as it is: a new column needs a step of its own, as in intoPlayers. An index with
// WHERE serves only queries that imply the same condition.
static const char* const tables[] = {
    // A user's single values: the profile, props, cached texts, marks of the day. `ends` 0: they stay.
    R"(CREATE TABLE IF NOT EXISTS kept (user TEXT, kind TEXT, key TEXT, value, ends INTEGER,
       PRIMARY KEY (user, kind, key)) WITHOUT ROWID)",
    "CREATE TABLE IF NOT EXISTS user (id INTEGER PRIMARY KEY, code TEXT UNIQUE)",
    "CREATE TABLE IF NOT EXISTS binding (type TEXT, thirdId TEXT, uid TEXT, PRIMARY KEY (type, thirdId))",
    "CREATE TABLE IF NOT EXISTS player (id INTEGER PRIMARY KEY, device TEXT, uid TEXT, UNIQUE (device, uid))",
    R"(CREATE TABLE IF NOT EXISTS score (user TEXT, kind TEXT, stageCode TEXT, stageType TEXT, stageTime INTEGER,
       correctCount INTEGER, errorCount INTEGER, stageScore INTEGER, createTime TEXT,
       PRIMARY KEY (user, kind, stageCode)) WITHOUT ROWID)",
    R"(CREATE TABLE IF NOT EXISTS purse (id INTEGER PRIMARY KEY, user TEXT, type TEXT, count INTEGER, source TEXT,
       description TEXT, extra TEXT, addTime TEXT))",
    "CREATE INDEX IF NOT EXISTS balances ON purse (user, type, count)",
    "CREATE TABLE IF NOT EXISTS orders (id INTEGER PRIMARY KEY, user TEXT, status TEXT, content TEXT)",
    R"(CREATE TABLE IF NOT EXISTS ranking (code TEXT, list TEXT, user TEXT, score INTEGER, extra TEXT,
       PRIMARY KEY (code, list, user)) WITHOUT ROWID)",
    "CREATE TABLE IF NOT EXISTS log (id INTEGER PRIMARY KEY, time TEXT, path TEXT, content TEXT)",
    R"(CREATE TABLE IF NOT EXISTS answered (id INTEGER PRIMARY KEY, key TEXT, path TEXT, user TEXT, reply TEXT,
       UNIQUE (key, path)))",
    // What is asked of all children at once, and would otherwise read everything that is kept of them.
    "CREATE INDEX IF NOT EXISTS accounts ON binding (uid)",
    "CREATE INDEX IF NOT EXISTS seasonRanks ON kept (key, value DESC, user) WHERE kind = 'season'",
    "CREATE INDEX IF NOT EXISTS profiles ON kept (key, user, value) WHERE kind = 'user'",
    "CREATE INDEX IF NOT EXISTS homes ON kept (user, key) WHERE kind = 'contact'",
    "CREATE INDEX IF NOT EXISTS tickets ON kept (value) WHERE kind = 'follow'",
    "CREATE INDEX IF NOT EXISTS shares ON kept (user, value) WHERE kind = 'share'",
    "CREATE INDEX IF NOT EXISTS ordersOfUser ON orders (user, status)",
    "CREATE INDEX IF NOT EXISTS orderNumbers ON orders (content ->> 'orderNo')",
    "CREATE INDEX IF NOT EXISTS repliesToUser ON answered (user)",
};

// In older files a device stands with its guest and with its account, so that nobody could have two.
static const char* const intoPlayers[] = {
    "INSERT INTO player (device, uid) SELECT value, key FROM kept WHERE user = '' AND kind = 'waiting guest'",
    "INSERT OR REPLACE INTO player (device, uid) SELECT guestOf, code FROM user WHERE guestOf IS NOT NULL",
    "INSERT OR REPLACE INTO player (device, uid) SELECT device, uid FROM binding WHERE device IS NOT NULL",
    "DELETE FROM kept WHERE user = '' AND kind = 'waiting guest'",
    "ALTER TABLE binding DROP COLUMN device",
    "ALTER TABLE user RENAME TO olderUser",
    "CREATE TABLE user (id INTEGER PRIMARY KEY, code TEXT UNIQUE)",
    "INSERT INTO user SELECT id, code FROM olderUser",
    "DROP TABLE olderUser",
};

// `otherwise` carries the message of failures without an SQLite code, such as the empty database,
// where the cause is still 0.
static std::string reasonOf(int cause, const std::string& otherwise) {
  switch (cause) {
    case SQLITE_BUSY:
    case SQLITE_LOCKED: return "its folder is in use; the app is open already, or another service has it";
    case SQLITE_READONLY:
    case SQLITE_CANTOPEN:
    case SQLITE_PERM: return "it or its folder cannot be written";
    case SQLITE_NOTADB:
    case SQLITE_CORRUPT: return std::string("the database is damaged") + Store::wayOut;
    case SQLITE_FULL: return "the disk is full";
    default: return otherwise;
  }
}

// By this the next start knows that nobody else has touched the file.
static std::string traceOf(const std::string& path) {
  struct stat about {};
  if (stat(path.c_str(), &about) != 0) return {};
  std::string trace;
  // A copy put in place usually gets another inode even when its time and size were preserved.
  for (const auto part :
       {int64_t(about.st_ino), int64_t(about.st_mtim.tv_sec), int64_t(about.st_mtim.tv_nsec), int64_t(about.st_size)})
    trace += std::to_string(part) + " ";
  return trace;
}

Store::Store(const std::string& path) : path_(path) {
  std::string left;
  // Compared before SQLite opens the file, since the settings and tables below may change its time
  // and size.
  isAsLeft_ = !path.empty() && Files::read(path + ".left", left) && left == traceOf(path);
  // Must also be asked before opening: WAL mode makes this journal itself, and a clean close
  // removes it.
  const bool endedInOrder = !Files::exists(path + "-wal");  // else a crash or a power cut has left it there
  try {
    if (!path.empty() && !Files::exists(path)) create();
    // SQLite would take a file of zero bytes for a new database and start without any records.
    if (!path.empty() && Files::size(path) == 0)
      throw std::runtime_error(std::string("the database is empty") + wayOut);
    if (sqlite3_open(path.empty() ? ":memory:" : path.c_str(), &file_) != SQLITE_OK) fail("open " + path);
    // SQLite falls back to reading when it may not write, and reports success; so the cause is set
    // by hand.
    if (sqlite3_db_readonly(file_, "main") > 0) {
      cause_ = SQLITE_READONLY;
      throw std::runtime_error("it is read-only");
    }
    // Exclusive: a second service on the same folder ends with a message instead of mixing two households.
    // Full: the app forgets what the service has acknowledged, so not even a power cut may take that back.
    for (const char* setting : {"PRAGMA locking_mode = EXCLUSIVE", "PRAGMA journal_mode = WAL",
                                "PRAGMA synchronous = FULL", "PRAGMA secure_delete = ON"})
      rows(setting);
    // The background check ignores the journal, so after a crash the check goes through this
    // connection and the start waits for it. isWhole_ then stays false, and this run leaves no
    // trace.
    if (endedInOrder) {
      beginCheck();
    } else if (row("PRAGMA quick_check(1)")["quick_check"].text() != "ok") {
      cause_ = SQLITE_CORRUPT;
      throw std::runtime_error("it is damaged");
    }
    // Tables and upgrade are one transaction: a failure halfway undoes them all before the handler
    // closes the file.
    Turn turn(*this);
    for (const char* table : tables) rows(table);
    // Only the older layout has guestOf. The steps rebuild `user` without it, so they do not run
    // again at the next start.
    if (row("SELECT 1 AS older FROM pragma_table_info('user') WHERE name = 'guestOf'"))
      for (const char* step : intoPlayers) rows(step);
    turn.keep();
  } catch (const std::exception& error) { refuse(reasonOf(cause_, error.what())); }
}

// Closes here because the destructor does not run when the constructor throws. After a refusal
// from expectSound() the store has no database any more.
void Store::refuse(const std::string& why) {
  close();
  throw std::runtime_error("cannot use " + path_ + ": " + why);
}

// The trace is taken after closing, which still moves the journal into the file. Without a check
// that was finished and collected there is no trace, so the next start treats the file as changed.
Store::~Store() {
  close();
  if (isWhole_ && !path_.empty()) Files::write(path_ + ".left", traceOf(path_));
}
// The flag comes first, so that the check breaks off instead of being waited out. The check must
// end before the journal is written back, and the statements must be finalized or SQLite refuses
// to close. A second call does nothing harmful.
void Store::close() {
  isClosing_ = true;
  if (sound_.valid()) sound_.wait();
  for (auto& [sql, statement] : statements_) sqlite3_finalize(statement);
  statements_.clear();
  sqlite3_close(std::exchange(file_, nullptr));
}

// A new file appears in its place with its first page, so that an empty one never is a new one.
void Store::create() const {
  const std::string beside = path_ + ".new";
  sqlite3* made = nullptr;
  // Setting WAL mode writes the header, which gives the otherwise empty database its first page.
  if (sqlite3_open(beside.c_str(), &made) == SQLITE_OK)
    sqlite3_exec(made, "PRAGMA journal_mode = WAL", nullptr, nullptr, nullptr);
  sqlite3_close(made);
  if (std::string page; Files::read(beside, page) && !page.empty()) Files::write(path_, page);
  Files::remove(beside);
}

// ---- whether it is whole ----

// Reads past the lock, what lies in the file alone.
static bool isSound(const std::string& path, const std::atomic<bool>& isClosing) {
  std::string address = "file:";
  // These three characters have a meaning in a URI: "a#1?.db" becomes "file:a%231%3f.db", and then
  // the parameter follows.
  for (const char c : path) address += c == '%' ? "%25" : c == '?' ? "%3f" : c == '#' ? "%23" : std::string(1, c);
  sqlite3* file = nullptr;
  bool isOk = sqlite3_open_v2((address + "?immutable=1").c_str(), &file, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI,
                              nullptr) == SQLITE_OK;
  // Asked after about every 1000 steps of SQLite's virtual machine; a result other than 0
  // interrupts the check.
  sqlite3_progress_handler(
      file, 1000, [](void* isClosing) { return int(*static_cast<const std::atomic<bool>*>(isClosing)); },
      const_cast<std::atomic<bool>*>(&isClosing));
  const auto take = [](void* isOk, int, char** values, char**) {
    *static_cast<bool*>(isOk) = std::string_view(values[0]) == "ok";
    return 0;
  };
  // `take` overwrites isOk during the call, so the last operand reads the verdict and not the
  // value from before.
  isOk = isOk && sqlite3_exec(file, "PRAGMA quick_check(1)", take, &isOk, nullptr) == SQLITE_OK && isOk;
  sqlite3_close(file);
  // A check broken off by closing has found nothing, and must not be reported as damage.
  return isOk || isClosing;
}

void Store::beginCheck() {
  if (path_.empty()) return;
  // The same condition as in expectSound(), and the two must agree. With the limit of 16777216
  // bytes, a changed file of 10 MB is awaited and its damage is thrown by endCheck(); for one of
  // 40 MB, or one that is as it was left, the thread ends the process itself.
  const bool isAwaited = !isAsLeft_ && Files::size(path_) <= longestRead;
  // Before the thread starts: a checkpoint would change the main file while it is read as
  // immutable.
  sqlite3_wal_autocheckpoint(file_, 0);
  sound_ = std::async(std::launch::async, [this, isAwaited] {
    const bool isOk = isSound(path_, isClosing_);
    if (isOk || isAwaited) return isOk;
    fprintf(stderr, "serve: cannot use %s: %s\n", path_.c_str(), reasonOf(SQLITE_CORRUPT, {}).c_str());
    std::_Exit(1);  // like a power cut, it takes back nothing that was acknowledged
  });
}
// Works once for a check, as get() empties the future; callers test valid() first. It blocks if
// the check is still running, and afterwards lets the journal flow back into the file.
void Store::endCheck() {
  constexpr int usualPages = 1000;  // so long the journal grows
  if (!sound_.get()) {
    cause_ = SQLITE_CORRUPT;
    throw std::runtime_error("it is damaged");
  }
  isWhole_ = true;
  sqlite3_wal_autocheckpoint(file_, usualPages);
}
// Takes no lock, so it belongs before other threads begin turns.
void Store::expectSound() {
  if (!sound_.valid() || isAsLeft_ || Files::size(path_) > longestRead) return;
  try {
    endCheck();
  } catch (const std::exception& error) { refuse(reasonOf(cause_, error.what())); }
}

// The code and message are read at once, before another call on the connection replaces them.
// Damage met in a query also withdraws isWhole_, so that closing leaves no trace.
void Store::fail(const std::string& what) {
  cause_ = sqlite3_errcode(file_);
  if (cause_ == SQLITE_CORRUPT) isWhole_ = false;
  throw std::runtime_error("database: cannot " + what + ": " + sqlite3_errmsg(file_));
}

// Compiled once for each SQL text and kept until close(), so changing values belong in bindings,
// not in the text. SQLite compiles just the first statement of a text. After a failure the entry
// stays null and the next call tries again.
sqlite3_stmt* Store::statement(const std::string& sql) {
  sqlite3_stmt*& statement = statements_[sql];
  if (!statement && sqlite3_prepare_v2(file_, sql.c_str(), -1, &statement, nullptr) != SQLITE_OK) fail(sql);
  return statement;
}

static int bindValue(sqlite3_stmt* to, int place, const Value& value) {
  switch (value.kind()) {
    case Value::Null: return sqlite3_bind_null(to, place);
    case Value::Bool: return sqlite3_bind_int64(to, place, value.truth());
    case Value::Int: return sqlite3_bind_int64(to, place, value.integer());
    case Value::Real: return sqlite3_bind_double(to, place, value.number());
    case Value::Text:
      // SQLite makes its own copy, because the text may be a temporary, as with the JSON below,
      // that is gone before the statement runs.
      return sqlite3_bind_text(to, place, value.text().data(), int(value.text().size()), SQLITE_TRANSIENT);
    // Lists and maps are stored as JSON text, and come back from column() as text.
    default: return bindValue(to, place, toJson(value));
  }
}

// NULL must not come here; rows() leaves it out beforehand.
static Value column(sqlite3_stmt* from, int place) {
  switch (sqlite3_column_type(from, place)) {
    case SQLITE_INTEGER: return int64_t(sqlite3_column_int64(from, place));
    case SQLITE_FLOAT: return sqlite3_column_double(from, place);
    default:
      return std::string(reinterpret_cast<const char*>(sqlite3_column_text(from, place)),
                         size_t(sqlite3_column_bytes(from, place)));
  }
}

Value Store::rows(const std::string& sql, std::initializer_list<Value> values) {
  sqlite3_stmt* asked = statement(sql);
  // Resets on exceptions too, since a statement left halfway cannot be bound again. Bindings
  // survive a reset, so each call must pass all values of its SQL.
  struct Reset {
    sqlite3_stmt* asked;
    ~Reset() { sqlite3_reset(asked); }
  } afterwards{asked};
  int place = 0;
  for (const Value& value : values)
    if (bindValue(asked, ++place, value) != SQLITE_OK) fail("bind to " + sql);
  Value found = Value::list();
  int state;
  while ((state = sqlite3_step(asked)) == SQLITE_ROW) {
    Value& row = found.add(Value::map());
    for (int i = 0; i < sqlite3_column_count(asked); ++i)
      if (sqlite3_column_type(asked, i) != SQLITE_NULL) row.add(sqlite3_column_name(asked, i), column(asked, i));
  }
  if (state != SQLITE_DONE) fail(sql);
  return found;
}

// Reads all rows before taking the first, so a large result wants a LIMIT in the SQL.
Value Store::row(const std::string& sql, std::initializer_list<Value> values) { return rows(sql, values)[0]; }

// Counts since the file was opened: 40 before a statement and 43 after it mean three rows.
int64_t Store::changes() const { return sqlite3_total_changes64(file_); }

// The lock is not recursive, so a second turn on the same thread would block forever. A finished
// check is collected before BEGIN; if that throws, the lock is released and there is nothing to
// roll back.
Store::Turn::Turn(Store& store) : store_(store), alone_(store.lock_) {
  if (store.sound_.valid() && store.sound_.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
    store.endCheck();
  store_.rows("BEGIN");
}
void Store::Turn::keep() {
  store_.rows("COMMIT");
  // Only after COMMIT has succeeded, else the destructor still rolls back; and before the deeds,
  // so that one that throws cannot lead to a rollback. Deeds run under the lock and must not begin
  // a turn.
  open_ = false;
  for (const std::function<void()>& deed : std::exchange(store_.deeds_, {})) deed();
  if (!std::exchange(store_.wipes_, false)) return;
  // The checkpoint writes to the main file, so the check has to end first. Emptying the journal
  // matters because secure_delete clears deleted content in the database pages, while older pages
  // may still stand in the journal.
  if (store_.sound_.valid()) store_.sound_.wait();
  sqlite3_wal_checkpoint_v2(store_.file_, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
}
Store::Turn::~Turn() {
  if (!open_) return;
  // Not through rows(), which throws on failure, and a destructor must not.
  sqlite3_exec(store_.file_, "ROLLBACK", nullptr, nullptr, nullptr);
  store_.deeds_.clear();
  store_.wipes_ = false;
}

}  // namespace app::service
