// Tasks that wait for one agent, the newest first. They come from the ReferencePool and go back there.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <list>

#include "app/core/ReferencePool.h"
#include "app/core/Vexo.h"

namespace app::VX {

enum class TaskStatus { Todo, Doing, Done };
// An agent's answer to a start: HasToWait leaves the task in the queue, CanResume keeps it
// running, and both Done and UnknownError end it at once.
enum class StartTaskStatus { Done, CanResume, HasToWait, UnknownError };

class TaskBase : public IReference {
 public:
  // Set from outside the pool, which looks at it at the start of its next update.
  bool Done = false;
  int SerialId() const { return m_SerialId; }
  virtual std::string Description() const { return {}; }
  void Initialize(int serialId) {
    m_SerialId = serialId;
    Done = false;
  }
  void Clear() override { Initialize(0); }

 private:
  int m_SerialId = 0;
};

struct TaskInfo {
  int SerialId = 0, Priority = 0;
  TaskStatus Status = TaskStatus::Todo;
  std::string Description;
};

template <class T> struct ITaskAgent {
  virtual ~ITaskAgent() = default;
  virtual T* Task() const = 0;  // the one that it runs; null when it is idle
  virtual void Initialize() = 0;
  virtual void Update(float elapseSeconds, float realElapseSeconds) = 0;
  virtual void Shutdown() = 0;
  virtual StartTaskStatus Start(T& task) = 0;
  // Has to make the agent forget its task. The pool calls it before releasing a task and after
  // HasToWait, so that the agent keeps no pointer to a task that may go away.
  virtual void Reset() = 0;
};

template <class T> class TaskPool {
 public:
  bool Paused = false;
  int WaitingTaskCount() const { return int(m_WaitingTasks.size()); }

  void SetAgent(std::shared_ptr<ITaskAgent<T>> agent) {
    if (!agent) throw VexoException("Task agent is invalid.");
    agent->Initialize();
    m_Agent = std::move(agent);
  }
  // Added at the front: after 1, 2 and 3 the order of offering is 3, 2, 1.
  void AddTask(std::unique_ptr<T> task) { m_WaitingTasks.push_front(std::move(task)); }
  bool RemoveTask(int serialId) {  // only one that waits
    for (auto task = m_WaitingTasks.begin(); task != m_WaitingTasks.end(); ++task) {
      if ((*task)->SerialId() != serialId) continue;
      ReferencePool::Release(std::move(*task));
      // This invalidates the iterator, so the method returns at once; of several tasks with one
      // id, just the newest goes.
      m_WaitingTasks.erase(task);
      return true;
    }
    return false;
  }
  void RemoveAllTasks() {
    for (std::unique_ptr<T>& task : m_WaitingTasks) ReferencePool::Release(std::move(task));
    m_WaitingTasks.clear();
  }
  void Shutdown() { RemoveAllTasks(); }
  std::vector<TaskInfo> GetAllTaskInfos() const {
    std::vector<TaskInfo> rows;
    for (const auto& task : m_WaitingTasks)
      rows.push_back({task->SerialId(), 0, TaskStatus::Todo, task->Description()});
    return rows;
  }

  void Update(float elapseSeconds, float realElapseSeconds) {
    if (Paused || !m_Agent) return;
    // A task marked as done during the agent's update below ends one update later. The agent is
    // then free, and waiting tasks are offered in that same call.
    if (m_RunningTask && m_RunningTask->Done) EndRunningTask();
    if (m_RunningTask) m_Agent->Update(elapseSeconds, realElapseSeconds);
    OfferWaitingTasks();
  }

 private:
  void EndRunningTask() {
    // The agent lets go first, while the task still belongs to the pool.
    m_Agent->Reset();
    ReferencePool::Release(std::move(m_RunningTask));
  }
  // Only to an idle agent: another start would take its task away.
  void OfferWaitingTasks() {
    // A task that has to wait is passed over, so it does not block older ones behind it, and it is
    // offered again at the next update with a free agent.
    for (auto task = m_WaitingTasks.begin(); task != m_WaitingTasks.end() && !m_RunningTask;) {
      const StartTaskStatus status = m_Agent->Start(**task);
      if (status == StartTaskStatus::HasToWait) {
        m_Agent->Reset();
        ++task;
        continue;
      }
      // Ownership moves out before the erase, which would otherwise destroy the task while the
      // agent points to it.
      m_RunningTask = std::move(*task);
      task = m_WaitingTasks.erase(task);
      // Empties the running slot again, so the loop goes on to the next waiting task within the
      // same update.
      if (status != StartTaskStatus::CanResume) EndRunningTask();
    }
  }

  std::shared_ptr<ITaskAgent<T>> m_Agent;
  std::list<std::unique_ptr<T>> m_WaitingTasks;
  std::unique_ptr<T> m_RunningTask;
};

}  // namespace app::VX
