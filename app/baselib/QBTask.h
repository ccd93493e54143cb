// One shape for work that ends later: a body on a worker, a function with a result, a routine, a request; and groups
// and sequences of them.
//
//   QBTaskSequene::Create()->AddTask(unpack)->AddTask(QBTask::CreateDelay(500))->Run([](QBTask& ended) { ... });
//
// Only bodies and functions run on workers, and touch no scene object there. All else happens on the main thread.
// Stopping and pausing only set what a body can ask for.
#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <optional>

#include "engine/routine.h"

namespace app {
using namespace eng;

class QBWork {  // one start of a task; it ends once. Copies are the same work
 public:
  using Error = std::optional<std::string>;  // none: it went well
  void End(Error error = {}) const;
  void Then(Handler<const Error&> next) const;  // at once, if it is over

 private:
  struct State {
    bool isOver = false;
    Error error;
    Signal<const Error&> waiting;
  };
  std::shared_ptr<State> state = std::make_shared<State>();
};

class QBTask;
using QBTaskPtr = std::shared_ptr<QBTask>;

class QBTaskBase {  // a body that can ask whether it shall stop or rest
 public:
  virtual ~QBTaskBase() = default;
  virtual void Execute() = 0;
  virtual QBWork Begin();  // has a worker execute it
  void AttachTask(const QBTaskPtr& task) { m_task = task; }
  bool IsCancel() const;
  bool IsPause() const;

 private:
  std::weak_ptr<QBTask> m_task;
};

class QBTask : public std::enable_shared_from_this<QBTask> {
 public:
  const int SerialId = ++m_serialId;
  std::string Name;
  Value Result, UserData;
  Handler<QBTask&> Complete;  // hears of this task, and of a group's or a sequence's members
  Handler<QBTask&> Failed;    // in its place, when a run of this task failed
  QBWork::Error Error;        // why the last run failed

  static QBTaskPtr Create(std::function<void()> action);
  static QBTaskPtr CreateFromTask(std::shared_ptr<QBTaskBase> body);
  static QBTaskPtr CreateDelay(int millisecondsTimeout);
  static void Sleep(int millisecondsTimeout);
  virtual ~QBTask() = default;

  void Run(Handler<QBTask&> complete);
  virtual void RunAsync();
  virtual QBWork Action();
  bool Stop();  // false: it was never started in a way that can be stopped
  void Pause() { m_pause = true; }
  void Resume() { m_pause = false; }
  virtual bool IsCancel() const { return m_cancel == Cancel::Asked; }
  virtual bool IsPause() const { return m_pause; }

 protected:
  void Notice(QBTask& about);
  void Fail(const std::string& error);
  QBWork WithNotice(const QBWork& work);  // ends after this task has told of its success

 private:
  enum class Cancel { Impossible, Possible, Asked };
  static inline int m_serialId = 0;
  std::shared_ptr<QBTaskBase> m_action;
  std::atomic<Cancel> m_cancel = Cancel::Impossible;
  std::atomic<bool> m_pause = false;
};

// These three tell of their end twice when they are run by themselves: once for the work, once for the run.
class QBTaskFunc : public QBTask {
 public:
  static QBTaskPtr CreateFromFunc(std::function<Value()> func);
  QBWork Action() override;

 private:
  std::function<Value()> m_func;
};
class QBTaskCo : public QBTask {
 public:
  static QBTaskPtr CreateFromCo(std::function<Routine()> routine);  // called at each start
  QBWork Action() override;

 private:
  std::function<Routine()> m_co;
};
class QBTaskHttp : public QBTask {
 public:
  using Request = std::function<void(std::function<void()> done)>;  // any thread may call `done`
  static QBTaskPtr CreateFromHttp(Request request);
  QBWork Action() override;

 private:
  Request m_request;
};

enum class QBTaskRelation { Or, And };

class QBTaskGroup : public QBTask {  // all members at once; it waits for all of them, or for the first
 public:
  QBTaskRelation relation = QBTaskRelation::And;
  static std::shared_ptr<QBTaskGroup> Create(QBTaskRelation relation = QBTaskRelation::And);
  std::shared_ptr<QBTaskGroup> AddTask(QBTaskPtr task);
  void RunAsync() override;
  QBWork Action() override;

 private:
  std::vector<QBTaskPtr> m_tasks;
};

class QBTaskSequene : public QBTask {  // one member after the other; it cannot be a member itself
 public:
  static std::shared_ptr<QBTaskSequene> Create();
  std::shared_ptr<QBTaskSequene> AddTask(QBTaskPtr task);
  void RunAsync() override { RunFrom(0); }

 private:
  void RunFrom(size_t index);
  std::vector<QBTaskPtr> m_tasks;
};

}  // namespace app
