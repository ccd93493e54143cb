// What the service must not lose, in one SQLite file. Texts from outside reach it only as bound values.
#pragma once
#include <atomic>
#include <functional>
#include <future>
#include <initializer_list>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "engine/value.h"

struct sqlite3;
struct sqlite3_stmt;

namespace app::service {

using namespace eng;

class Store {
 public:
  explicit Store(const std::string& path);  // empty: in memory. Throws when the file cannot be used.
  ~Store();

  // Each start reads the whole file, for a copy hides its damage until somebody asks for that page: beside the work,
  // and if it is damaged, the service ends. Only for a file that is not as the last run has left it, such as a copy
  // that was put back, expectSound() waits, and throws if that is damaged; a school's takes too long even then.
  void expectSound();
  static inline int64_t longestRead = 16 << 20;  // bytes that a start waits for
  static constexpr const char* wayOut =
      "; move its folder away, and put a copy of the folder in its place or begin anew";

  // One request's turn: nobody else reads or writes meanwhile. Without keep() its changes are undone, and a crash
  // leaves all of them or none.
  class Turn {
   public:
    explicit Turn(Store& store);
    ~Turn();
    void keep();

   private:
    Store& store_;
    std::lock_guard<std::mutex> alone_;
    bool open_ = true;
  };

  // Only within a turn. A list of maps by column name; what is NULL is left out.
  Value rows(const std::string& sql, std::initializer_list<Value> values = {});
  Value row(const std::string& sql, std::initializer_list<Value> values = {});  // the first one, or Null
  int64_t changes() const;                                                      // rows written or deleted so far
  void leaveNoTrace() { wipes_ = true; }  // what this turn deletes cannot be found in the files either
  // Runs when this turn has been kept, and never if it is undone: a file comes and goes with the record that names it.
  void onceKept(std::function<void()> deed) { deeds_.push_back(std::move(deed)); }

 private:
  sqlite3* file_ = nullptr;
  int cause_ = 0;  // SQLite's code of the last failure
  bool wipes_ = false;
  std::vector<std::function<void()>> deeds_;
  std::map<std::string, sqlite3_stmt*> statements_;
  const std::string path_;
  std::mutex lock_;
  std::future<bool> sound_;  // while the file is read; nothing may change it then, so that all goes to the journal
  std::atomic<bool> isClosing_ = false;
  bool isAsLeft_ = false, isWhole_ = false;

  void create() const;
  void beginCheck();
  void endCheck();
  [[noreturn]] void refuse(const std::string& why);
  void close();
  sqlite3_stmt* statement(const std::string& sql);
  [[noreturn]] void fail(const std::string& what);
};

}  // namespace app::service
