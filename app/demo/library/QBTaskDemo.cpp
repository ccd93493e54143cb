// One case for each way to put tasks together. The ball goes on pulsing while their bodies sleep on workers.
#include <random>

#include "app/baselib/QBHttpMgr.h"
#include "app/baselib/QBTaskMgr.h"
#include "app/core/Loom.h"
#include "app/demo/Demo.h"
#include "engine/lists.h"

namespace app::demo {

namespace qbtask {
// Runs small arrangements of tasks through QBTaskMgr, so that chains, groups, pauses and
// cancelling can be followed in the log, while ani pulses the scale of its node. call() picks a
// case by name; the case builds its tasks, usually subscribes to OnTaskComplete, and then hands
// the whole to taskMgr. Bodies on workers reach the scene's data through the atomics of Shared,
// and update() carries a new number from there to the label. wake() has to come before the cases,
// since it sets taskMgr and the four sleepers they reuse.
struct ani : Component {
  float scale = 1, max = 2, min = 0.5f, direct = 1;
  void update() override {
    scale += float(Time::delta) * direct;
    node().scale = {scale, scale, scale};
    // The direction is set at each bound and not flipped. After a long frame scale may be 2.3 and
    // still be above 2 one frame later; a flip would then send it upwards again, while this keeps
    // it going down.
    if (scale >= max) direct = -1;
    if (scale <= min) direct = 1;
  }
};
// Registers the type during static initialisation, under a dotted name that differs from the
// type's own.
static const auto registered = registerAs<ani>("qbtask.ani");
}  // namespace qbtask

// A body cannot be stopped from outside: it asks whether it shall.
struct CancelA : QBTaskBase {
  std::function<void(int)> PostHandler;
  std::atomic<bool> isAbandoned = false;  // nobody has its buttons any more

  void Execute() override {
    Log::Info("Task CancelA Start");
    // While paused the loop goes on waking every 20 ms, so it still notices a cancel. The count is
    // raised inside the call to PostHandler, so it stands still during a pause and goes on from
    // the same number afterwards.
    for (int count = 0; !IsCancel() && !isAbandoned;) {
      QBTask::Sleep(20);
      if (!IsPause() && PostHandler) PostHandler(++count);
    }
    Log::Info("Task CancelA End");
  }
};

class QBTaskDemo : public Component {
 public:
  Ref<Node> num;
  float pace = 1;       // of all sleeps
  std::string pageUrl;  // that the request fetches; empty: one of the test server
  FIELDS(Component, num, pace, pageUrl)

  bool call(std::string_view operation) override {
    using Self = QBTaskDemo;
#define CASE(name) \
  { #name, &Self::name }
    // Built at the first call and then kept. The keys are views of string literals made by the
    // macro, so they stay valid for the whole run.
    static const std::map<std::string_view, void (Self::*)()> cases = {
        CASE(TestHttp),        CASE(TestA_B_C_D),        CASE(TestABCD),
        CASE(TestAB_CD),       CASE(TestGroupAnd),       CASE(TestGroupOr),
        CASE(TestAorB_CD),     CASE(TestDelay),          CASE(TestCancel),
        CASE(TestCancelGroup), CASE(TestPauseResume),    CASE(TestPauseResumeGroup),
        CASE(TestCoroutine),   CASE(TestCoroutineGroup), CASE(TestCoroutineGroupSequene),
        CASE(Test100),         CASE(TestResult)};
#undef CASE
    // A name that is not in the map runs nothing and gives false, which tells the caller that the
    // operation is not known here.
    if (cases.contains(operation)) (this->*cases.at(operation))();
    return cases.contains(operation);
  }

  void wake() override {
    taskMgr = QBTaskMgr::Instance();
    DemoStage::OnLeave([queue = taskMgr] { queue->node().destroy(); });  // with its listeners, and all that still wait
    OnCancelA("Canvas/pauseBtn", &QBTaskMgr::Pause);
    OnCancelA("Canvas/resumeBtn", &QBTaskMgr::Resume);
    OnCancelA("Canvas/cancelBtn", &QBTaskMgr::Stop);
    m_A = Sleeper("A");
    m_B = Sleeper("B");
    m_C = Sleeper("C");
    m_D = Sleeper("D");
  }
  void start() override { TestHttp(); }
  void update() override {
    // Workers read this atomic copy and not the component's field. A sleep that has begun keeps
    // the length it was given.
    shared->pace = pace;
    // exchange reads and clears the flag in one step. With a separate read and write, a count
    // posted between the two would lose its flag and not be shown.
    if (shared->m_change.exchange(false)) setText(*num, shared->m_index);
  }
  ~QBTaskDemo() override {
    // The body may still be looping on a worker; the flag lets it leave the loop after its current
    // short sleep.
    if (body) body->isAbandoned = true;
  }

 private:
  using Tasks = std::vector<QBTaskPtr>;

  // ---- the cases ----

  void TestHttp() {
    const QBTaskPtr all = Sequence({HttpTask(), m_B});
    all->Name = "Sequene";
    RunLoggingResults(all);
  }
  void TestA_B_C_D() { Run(Sequence({m_A, m_B, m_C, m_D}), {m_A, m_B, m_C, m_D}); }
  void TestABCD() {
    const Tasks all = {m_A, m_B, m_C, m_D};
    // The listener goes once the count has reached 4, whichever of the four ends last.
    Listen(all, [](QBTask&, int count) { return count > 3; });
    for (const QBTaskPtr& task : all) taskMgr->Run(task);
  }
  void TestAB_CD() { RunTwoGroups(QBTaskRelation::And); }
  void TestAorB_CD() { RunTwoGroups(QBTaskRelation::Or); }
  void TestGroupAnd() { Run(Group(QBTaskRelation::And, m_A, m_B), {m_A, m_B}); }
  void TestGroupOr() { Run(Group(QBTaskRelation::Or, m_A, m_B), {m_A, m_B}); }
  // The delay is fixed when the case starts: with pace 0.5 it is 1000 ms. The sleepers read the
  // pace later, when their own sleep begins.
  void TestDelay() { Run(Sequence({m_A, QBTask::CreateDelay(int(2000 * pace)), m_B}), {m_A, m_B}); }
  void TestCancel() { taskMgr->Run(NewCancelA()); }
  void TestCancelGroup() { Run(Group(QBTaskRelation::Or, m_A, NewCancelA())); }
  void TestPauseResume() {
    LogPauses();
    Run(NewCancelA());
  }
  void TestPauseResumeGroup() {
    LogPauses();
    TestCancelGroup();
  }
  void TestCoroutine() { Run(Sequence({Waiter("Co"), m_A, m_B})); }
  void TestCoroutineGroupSequene() {
    Run(Sequence({Group(QBTaskRelation::Or, m_A, Waiter("Co")), Waiter("Co2"), m_B}));
  }
  void TestCoroutineGroup() { Run(Group(QBTaskRelation::And, m_A, Waiter("Co"))); }
  void Test100() {
    taskMgr->OnTaskComplete.Add(Logger("OnTaskComplete"));
    for (int i = 0; i < 100; ++i) taskMgr->Run(Sleeper("A"));
  }
  void TestResult() {
    RunLoggingResults(QBTaskFunc::CreateFromFunc([shared = shared] {
      Log::Info("TestResult start");
      shared->Sleep(3000);
      Log::Info("TestResult end");
      return Value("123");
    }));
  }

  // ---- their tasks ----

  static QBTaskPtr Sequence(const Tasks& members) {
    const auto sequence = QBTaskSequene::Create();
    for (const QBTaskPtr& member : members) sequence->AddTask(member);
    return sequence;
  }
  static QBTaskPtr Group(QBTaskRelation relation, QBTaskPtr one, QBTaskPtr other) {
    return QBTaskGroup::Create(relation)->AddTask(one)->AddTask(other);
  }
  QBTaskPtr Sleeper(const std::string& name) {
    return QBTask::Create([name, shared = shared] {
      thread_local std::mt19937 random(std::random_device{}());  // the engine's chance belongs to the main thread
      Log::Info("Task " + name + " Start");
      // Both bounds are included. At pace 0.5 the sleep lies between 500 and 2499 ms.
      shared->Sleep(std::uniform_int_distribution(1000, 4999)(random));
      Log::Info("Task " + name + " End");
    });
  }
  // The name is taken by value because the coroutine still needs it after the three seconds, when
  // a reference to the caller's string could dangle.
  Routine Co(std::string name) {
    Log::Info("Task " + name + " Start");
    co_await seconds(3);
    Log::Info("Task " + name + " End");
  }
  QBTaskPtr Waiter(const std::string& name) {
    // The component is looked for only when the coroutine is to be made; if it is gone by then, an
    // empty Routine is returned.
    return QBTaskCo::CreateFromCo([self = Ref(this), name] { return self ? self->Co(name) : Routine(); });
  }
  QBTaskPtr HttpTask() {
    const std::string url = pageUrl.empty() ? testUrl("api/v1/sys/token") : pageUrl;
    return QBTaskHttp::CreateFromHttp([url, shared = shared](std::function<void()> done) {
      Log::Info("HttpRequestCo Start");
      QBHttpMgr::Instance()->SendRequest({.url = url}, [=](const QBHttpResponse& reply) {
        // The sleep is moved to a worker so that it does not hold up the thread that delivers the
        // reply. The inner lambda copies reply, which is a reference to something that need not
        // outlast the callback. The task is reported done after the sleep, not when the reply
        // arrives.
        Loom::RunAsync([=] {
          Log::Info(reply.data);
          shared->Sleep(4000);
          done();
        });
      });
    });
  }
  QBTaskPtr NewCancelA() {
    // The buttons act on the newest task alone, so the body before it is told to end before it is
    // replaced.
    if (body) body->isAbandoned = true;
    body = std::make_shared<CancelA>();
    body->PostHandler = [shared = shared](int count) {
      // The number is stored before the flag. The other way round, update() could clear the flag
      // while still reading the old number.
      shared->m_index = count;
      shared->m_change = true;
    };
    return m_cancelA = QBTask::CreateFromTask(body);
  }
  void OnCancelA(const char* button, void (QBTaskMgr::*operation)(QBTask&)) {
    onClick(node(button), [this, operation] {
      // m_cancelA is read at the click, so the button acts on the latest task; before the first
      // one is made, a click does nothing.
      if (m_cancelA) ((*taskMgr).*operation)(*m_cancelA);
    });
  }

  // ---- their listeners ----

  static std::function<void(QBTask&)> Logger(const std::string& notice) {
    return [notice](QBTask& task) { Log::Info(notice + " " + std::to_string(task.SerialId)); };
  }
  void LogPauses() {
    taskMgr->OnTaskPause.Add(Logger("OnTaskPause"));
    taskMgr->OnTaskResume.Add(Logger("OnTaskResume"));
  }
  // Logs every task that ends, and shows how many of the `counted` have.
  void Listen(Tasks counted, std::function<bool(QBTask&, int count)> isLast) {
    struct State {
      int subscription = 0, count = 0;
    };
    // The listener needs its own subscription number, which is known only once Add has returned.
    // Both sides therefore share this state, and copies of the handler go on counting together.
    const auto state = std::make_shared<State>();
    state->subscription = taskMgr->OnTaskComplete.Add([=, num = num, queue = taskMgr](QBTask& task) {
      Logger("OnTaskComplete")(task);
      if (num && isAmong(counted, task.shared_from_this())) setText(*num, ++state->count);
      // Asked after the count was raised, so the task that has just ended is already included.
      if (isLast(task, state->count)) queue->OnTaskComplete.Remove(state->subscription);
    });
  }
  void Run(QBTaskPtr whole, Tasks counted = {}) {
    // Ends with the whole and not with a member: members have other serial numbers, so they are
    // logged and the listener stays. Listening begins before Run, so that a quick end is not
    // missed.
    Listen(std::move(counted), [last = whole->SerialId](QBTask& task, int) { return task.SerialId == last; });
    taskMgr->Run(whole);
  }
  void RunTwoGroups(QBTaskRelation ofFirst) {
    // The groups are what is counted, not their members, so the label ends at 2 and not at 4.
    const Tasks groups = {Group(ofFirst, m_A, m_B), Group(QBTaskRelation::And, m_C, m_D)};
    Run(Sequence(groups), groups);
  }
  void RunLoggingResults(QBTaskPtr whole) {
    taskMgr->OnTaskComplete.Add(
        [](QBTask& task) { Log::Info("OnTaskComplete " + std::to_string(task.SerialId) + " " + task.Result.text()); });
    taskMgr->Run(whole);
  }

  struct Shared {  // with the workers, which may outlive the scene
    std::atomic<bool> m_change = false;
    std::atomic<int> m_index = 0;
    std::atomic<float> pace = 1;
    // 4000 ms at pace 0.25 become 1000. The pace is read once, at the start of the sleep.
    void Sleep(int milliseconds) const { QBTask::Sleep(int(float(milliseconds) * pace)); }
  };
  const std::shared_ptr<Shared> shared = std::make_shared<Shared>();
  Ref<QBTaskMgr> taskMgr;
  QBTaskPtr m_A, m_B, m_C, m_D, m_cancelA;
  std::shared_ptr<CancelA> body;
};

COMPONENT(QBTaskDemo)

}  // namespace app::demo
