/*
 * Starts work of several shapes and tells of its end through QBWork, to which the next step is
 * attached with Then. Action starts a task and returns its work; RunAsync calls Action and adds
 * what the end of a run does, Notice or Fail. Bodies and functions go to a worker, while routines
 * and requests are polled in each frame by QBTaskWatcher. Groups and sequences start their members
 * by Action, not RunAsync, so a member's failure reaches the group or sequence and not the
 * member's own Failed.
 */
#include "app/baselib/QBTask.h"

#include <stdexcept>
#include <thread>
#include <utility>

#include "app/core/Log.h"
#include "app/core/Singletons.h"
#include "engine/guard.h"
#include "engine/thrown.h"
#include "engine/worker.h"

namespace app {

// ---- work ----

void QBWork::End(Error error) const {
  // The first end counts. In an Or group the members that end later call this again, and nothing
  // happens.
  if (std::exchange(state->isOver, true)) return;
  state->error = error;
  // The list is taken out before it is called, so handlers that hold this same work are let go
  // afterwards. isOver is already set, so a Then from within a handler is answered at once.
  std::exchange(state->waiting, Signal<const Error&>())(error);
}
void QBWork::Then(Handler<const Error&> next) const {
  // Nothing is locked here or in End: both belong on the main thread.
  if (state->isOver) next(state->error);
  else state->waiting.add(std::move(next));
}

static QBWork failedWork(std::string why) {
  const QBWork work;
  work.End(std::move(why));
  return work;
}

// Turns whatever the body throws into text, so that an exception on a worker becomes the error of
// the work.
static QBWork::Error errorOf(const std::function<void()>& body) {
  try {
    body();
    return {};
  } catch (const std::exception& error) { return error.what(); } catch (...) {
    return "unknown exception";
  }
}

// The body is not kept alive by this: a caller that captures a bare `this` must hold its object
// until the work has ended.
static QBWork onWorker(std::function<void()> body) {
  const QBWork work;
  Worker::run([body = std::move(body)] { return errorOf(body); }, [work](QBWork::Error& error) { work.End(error); });
  return work;
}

// Waits on the main thread for what routines and requests have begun.
struct QBTaskWatcher : MonoSingleton<QBTaskWatcher> {
  QBWork Watch(std::function<bool()> isOver) {
    const QBWork work;
    EndWhen(std::move(isOver), work);
    return work;
  }
  Routine EndWhen(std::function<bool()> isOver, QBWork work) {
    // The first look comes a frame later, so the work is never over when Watch returns, even if
    // the condition already holds.
    do co_await nextFrame();
    while (!isOver());
    work.End();
  }
};

// ---- plain tasks ----

QBWork QBTaskBase::Begin() {
  return onWorker([this] { Execute(); });
}
bool QBTaskBase::IsCancel() const {
  // The task owns its body, so the body holds it only weakly; two shared pointers would keep both
  // forever. Once the task is gone, the answer is false.
  const QBTaskPtr task = m_task.lock();
  return task && task->IsCancel();
}
bool QBTaskBase::IsPause() const {
  const QBTaskPtr task = m_task.lock();
  return task && task->IsPause();
}

QBTaskPtr QBTask::Create(std::function<void()> action) {
  struct Body : QBTaskBase {
    std::function<void()> action;
    void Execute() override { action(); }
  };
  // Such a task can be made and queued, but its run fails, for Action finds no body.
  if (!action) return std::make_shared<QBTask>();
  const auto body = std::make_shared<Body>();
  body->action = std::move(action);
  return CreateFromTask(body);
}
QBTaskPtr QBTask::CreateFromTask(std::shared_ptr<QBTaskBase> body) {
  const QBTaskPtr task = std::make_shared<QBTask>();
  body->AttachTask(task);
  task->m_action = std::move(body);
  return task;
}
QBTaskPtr QBTask::CreateDelay(int millisecondsTimeout) {
  struct Delay : QBTaskBase {
    int milliseconds = 0;
    void Execute() override { Sleep(milliseconds); }
    QBWork Begin() override {  // takes no worker, for these read pictures, too
      const QBWork work;
      // The dot keeps the fraction: 1500 gives 1.5 seconds, where whole numbers would give 1.
      QBTaskWatcher::Instance()->after(realSeconds(milliseconds / 1000.), [work] { work.End(); });
      return work;
    }
  };
  const auto delay = std::make_shared<Delay>();
  delay->milliseconds = millisecondsTimeout;
  return CreateFromTask(delay);
}
void QBTask::Sleep(int millisecondsTimeout) {
  std::this_thread::sleep_for(std::chrono::milliseconds(millisecondsTimeout));
}

void QBTask::Run(Handler<QBTask&> complete) {
  Complete = std::move(complete);
  RunAsync();
}
void QBTask::RunAsync() {
  // A new run forgets that an earlier one was asked to stop.
  m_cancel = Cancel::Possible;
  Error.reset();
  Action().Then([self = shared_from_this()](const QBWork::Error& error) {
    if (error) self->Fail(*error);
    else World::post([self] { self->Notice(*self); });
  });
}
QBWork QBTask::Action() {
  if (!m_action) return failedWork("the task has no body");
  // Set here as well, because groups and sequences call Action without RunAsync.
  m_cancel = Cancel::Possible;
  const QBWork work = m_action->Begin();
  work.Then([self = shared_from_this()](const QBWork::Error&) {});  // the body lives until it has ended
  return work;
}
bool QBTask::Stop() {
  if (m_cancel == Cancel::Impossible) return false;
  m_cancel = Cancel::Asked;
  return true;
}

void QBTask::Notice(QBTask& about) {
  // A Complete that throws must not keep WithNotice from ending its work, or a group would wait
  // forever.
  guarded(nullptr, "the end of a task", [&] { Complete(about); });
}
void QBTask::Fail(const std::string& error) {
  // Set before the post, so Failed can read the reason.
  Error = error;
  Log::Error("unhandled task error: " + std::to_string(SerialId) + " " + Name + ": " + error);
  World::post([self = shared_from_this()] { self->Failed(*self); });
}
QBWork QBTask::WithNotice(const QBWork& work) {
  const QBWork told;
  // Holding `self` also keeps the task alive while a worker uses its bare `this`, as in
  // QBTaskFunc::Action. A failure is not noticed here but passed on to whoever waits for `told`.
  work.Then([self = shared_from_this(), told](const QBWork::Error& error) {
    if (!error) self->Notice(*self);
    told.End(error);
  });
  return told;
}

// ---- functions, routines, requests ----

QBTaskPtr QBTaskFunc::CreateFromFunc(std::function<Value()> func) {
  const auto task = std::make_shared<QBTaskFunc>();
  task->m_func = std::move(func);
  return task;
}
QBWork QBTaskFunc::Action() {
  return WithNotice(onWorker([this] { Result = m_func(); }));
}

QBTaskPtr QBTaskCo::CreateFromCo(std::function<Routine()> routine) {
  const auto task = std::make_shared<QBTaskCo>();
  task->m_co = std::move(routine);
  return task;
}
QBWork QBTaskCo::Action() {
  Routine routine;
  // What m_co throws as it is called is caught here; what the routine throws later is asked for
  // once it no longer runs.
  if (const QBWork::Error error = errorOf([&] { routine = m_co(); })) return failedWork(*error);
  const QBWork work;
  QBTaskWatcher::Instance()->Watch([routine] { return !routine.running(); }).Then([=](const QBWork::Error&) {
    work.End(hasJustThrown(routine) ? "its routine has thrown" : QBWork::Error());
  });
  return WithNotice(work);
}

QBTaskPtr QBTaskHttp::CreateFromHttp(Request request) {
  const auto task = std::make_shared<QBTaskHttp>();
  task->m_request = std::move(request);
  return task;
}
QBWork QBTaskHttp::Action() {
  // Shared, because `done` may be called late and from another thread. It only sets the flag; the
  // watcher sees it in a frame and ends the work on the main thread.
  const auto isDone = std::make_shared<std::atomic<bool>>(false);
  if (const QBWork::Error error = errorOf([&] { m_request([isDone] { *isDone = true; }); })) return failedWork(*error);
  return WithNotice(QBTaskWatcher::Instance()->Watch([isDone] { return isDone->load(); }));
}

// ---- groups ----

// Scripts build groups, too. One that held itself, or very many others, would take the app down.
static void addMember(const QBTask& to, std::vector<QBTaskPtr>& members, QBTaskPtr task) {
  constexpr size_t most = 1000;
  // Only a group put directly into itself is refused here; a longer circle is found by GroupStart
  // when it is started.
  if (!task || task.get() == &to) throw std::invalid_argument("another task is expected");
  if (members.size() == most) throw std::length_error("a group or sequence has too many members");
  members.push_back(std::move(task));
}
// Counts the group starts that are nested in one call: depth is how many are open now, groups how
// many there were since the outermost. If A holds B and B holds A, the 51st nested start fails
// instead of overflowing the stack. A group of 40 groups with 40 groups each would make 1641
// starts, and those after the 1000th fail.
struct GroupStart {  // and within it, those of the groups that are its members
  static inline int depth = 0, groups = 0;
  GroupStart() {
    if (++depth == 1) groups = 0;
    ++groups;
  }
  ~GroupStart() { --depth; }
  static bool IsTooLarge() { return depth > 50 || groups > 1000; }
};

std::shared_ptr<QBTaskGroup> QBTaskGroup::Create(QBTaskRelation relation) {
  const auto group = std::make_shared<QBTaskGroup>();
  group->relation = relation;
  return group;
}
std::shared_ptr<QBTaskGroup> QBTaskGroup::AddTask(QBTaskPtr task) {
  addMember(*this, m_tasks, std::move(task));
  return std::static_pointer_cast<QBTaskGroup>(shared_from_this());
}
void QBTaskGroup::RunAsync() {
  Error.reset();
  Action().Then([this, alive = shared_from_this()](const QBWork::Error& error) {
    // Success needs nothing here, for WithNotice in Action has told of it; so a group tells of its
    // own end once.
    if (error) Fail(*error);
  });
}
QBWork QBTaskGroup::Action() {
  const GroupStart start;
  if (start.IsTooLarge()) return failedWork("the group holds itself, or too many others");
  const bool waitsForAll = relation == QBTaskRelation::And;
  // With nobody to wait for, And has succeeded, while Or has no first end to report.
  if (m_tasks.empty() && !waitsForAll) return failedWork("an empty group has no first member");
  struct Tally {
    size_t running;
    QBWork::Error error;
  };
  const auto tally = std::make_shared<Tally>(Tally{m_tasks.size()});
  const QBWork members;
  const QBWork group = WithNotice(members);
  if (m_tasks.empty()) members.End();
  // Over a copy, for a member may end within Action, and the Complete it reaches may add tasks to
  // this group.
  for (const QBTaskPtr& member : std::vector(m_tasks))
    member->Action().Then([=, this, alive = shared_from_this()](const QBWork::Error& error) {
      if (error) tally->error = error;
      else Notice(*member);
      // And counts down, three members as 2, 1, 0, and ends with the error that came last, if
      // there was one. A failure does not cut the others short.
      if (!waitsForAll) members.End();
      else if (--tally->running == 0) members.End(tally->error);
    });
  return group;
}

// ---- sequences ----

std::shared_ptr<QBTaskSequene> QBTaskSequene::Create() { return std::make_shared<QBTaskSequene>(); }
std::shared_ptr<QBTaskSequene> QBTaskSequene::AddTask(QBTaskPtr task) {
  addMember(*this, m_tasks, std::move(task));
  return std::static_pointer_cast<QBTaskSequene>(shared_from_this());
}
// Each member's end starts the next one. With two members Complete hears of the first, the second
// and then the sequence; an empty sequence succeeds at once. After a failure the rest are not
// started.
void QBTaskSequene::RunFrom(size_t index) {
  Error.reset();
  if (index == m_tasks.size()) return Notice(*this);
  const QBTaskPtr member = m_tasks[index];
  member->Action().Then([=, this, alive = shared_from_this()](const QBWork::Error& error) {
    if (error) return Fail(*error);
    Notice(*member);
    RunFrom(index + 1);
  });
}

}  // namespace app
