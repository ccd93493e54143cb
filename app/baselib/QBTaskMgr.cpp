/*
 * Keeps a queue of tasks and a map of the running ones. Run appends a task and StartNext moves the
 * front one over when a place is free; its end comes back to Ended, which frees the place, starts
 * another and tells the subscribers.
 */
#include "app/baselib/QBTaskMgr.h"

#include <stdexcept>

#include "engine/guard.h"

namespace app {

int QBTaskEvent::Add(std::function<void(QBTask&)> subscriber) {
  const std::lock_guard alone(lock);
  subscribers[++last] = std::move(subscriber);
  return last;
}
void QBTaskEvent::Remove(int subscription) {
  const std::lock_guard alone(lock);
  subscribers.erase(subscription);
}
void QBTaskEvent::operator()(QBTask& task) const {
  std::unique_lock alone(lock);
  // Copied under the lock and called without it, so a subscriber may add or remove without
  // blocking itself. One that is removed meanwhile may still be called this time.
  const auto now = subscribers;
  alone.unlock();
  for (const auto& subscriber : now) guarded(nullptr, "a subscriber of tasks", [&] { subscriber.second(task); });
}

void QBTaskMgr::Run(QBTaskPtr task) {
  m_waitTasks.push_back(std::move(task));
  if (!StartNext()) throw std::logic_error("task " + std::to_string(m_waitTasks.front()->SerialId) + " still runs");
}

bool QBTaskMgr::StartNext() {
  if (m_waitTasks.empty() || int(m_runningTasks.size()) >= MaxThreads) return true;
  const QBTaskPtr task = m_waitTasks.front();
  // A task that still runs stays at the front, and those behind it wait too, until Ended tries
  // again.
  if (!m_runningTasks.emplace(task->SerialId, task).second) return false;
  m_waitTasks.pop_front();
  task->Complete = task->Failed = {this, &QBTaskMgr::Ended};
  // Both lists are settled before this, because an empty sequence ends within the call and is
  // already in Ended.
  task->RunAsync();
  return true;
}

void QBTaskMgr::Ended(QBTask& task) {
  // The map may hold the last pointer, and the subscribers still need the task after the erase.
  const QBTaskPtr alive = task.shared_from_this();
  m_runningTasks.erase(task.SerialId);
  StartNext();
  OnTaskComplete(task);
}

void QBTaskMgr::Pause(QBTask& task) {
  task.Pause();
  OnTaskPause(task);
}
void QBTaskMgr::Resume(QBTask& task) {
  task.Resume();
  OnTaskResume(task);
}
void QBTaskMgr::Stop(QBTask& task) {
  if (task.Stop()) OnTaskCancel(task);
}

std::vector<QBTaskMgr::QBTaskObjInfo> QBTaskMgr::WaitingRequests() const {
  std::vector<QBTaskObjInfo> rows;
  for (const QBTaskPtr& task : m_waitTasks) rows.push_back({task->SerialId, task->Name});
  return rows;
}
std::vector<QBTaskMgr::QBTaskObjInfo> QBTaskMgr::LoadingRequests() const {
  std::vector<QBTaskObjInfo> rows;
  for (const auto& [serialId, task] : m_runningTasks) rows.push_back({serialId, task->Name});
  return rows;
}

}  // namespace app
