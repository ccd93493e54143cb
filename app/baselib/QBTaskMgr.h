// The queue of tasks: only so many run at once, the others wait in their order. Whoever subscribes hears of all tasks,
// and picks out its own.
#pragma once
#include <deque>
#include <map>
#include <mutex>

#include "app/baselib/QBTask.h"
#include "app/core/Singletons.h"

namespace app {

class QBTaskEvent {  // any thread may subscribe; it is raised on the main thread
 public:
  int Add(std::function<void(QBTask&)> subscriber);  // gives the number by which it is removed
  void Remove(int subscription);
  void operator()(QBTask& task) const;

 private:
  mutable std::mutex lock;
  std::map<int, std::function<void(QBTask&)>> subscribers;
  int last = 0;
};

class QBTaskMgr : public MonoSingleton<QBTaskMgr> {
 public:
  struct QBTaskObjInfo {
    int serialId = 0;
    std::string name;
  };
  int MaxThreads = 8;
  FIELDS(Component, MaxThreads)
  QBTaskEvent OnTaskComplete;  // also for a task that failed: that one has an Error
  QBTaskEvent OnTaskPause, OnTaskResume, OnTaskCancel;

  // The task's own Complete is replaced. Throws when the task is next and still runs; it starts after that run.
  void Run(QBTaskPtr task);
  void Pause(QBTask& task);
  void Resume(QBTask& task);
  void Stop(QBTask& task);
  std::vector<QBTaskObjInfo> WaitingRequests() const;
  std::vector<QBTaskObjInfo> LoadingRequests() const;

 private:
  bool StartNext();  // false: the next one cannot start, for it still runs
  void Ended(QBTask& task);

  std::deque<QBTaskPtr> m_waitTasks;
  std::map<int, QBTaskPtr> m_runningTasks;
};

}  // namespace app
