/*
 * Exercises the request queue, the bundle loader and the task queue through whole runs instead of
 * single calls. Each test queues work, lets the player run frames until replies or task ends have
 * come, and then compares the names or texts collected on the way with an expected list. Requests
 * go to the local server of the fixture, whose record of what it was asked shows what really left
 * the program. The order within the lists matters as much as their content.
 */
#include "app/baselib/QBHttpMgr.h"
#include "app/baselib/QBResMgr.h"
#include "app/baselib/QBSave.h"
#include "app/baselib/QBTaskMgr.h"
#include "app/baselib/site_test.h"

namespace app {

using Queues = SiteTest;
using Names = std::vector<std::string>;

TEST_F(Queues, RequestsGoOneByOneAndOnlyWantedRepliesArrive) {
  site.Serve("/a", {"first"});
  QBHttpMgr& http = *QBHttpMgr::Instance();
  Names heard;
  const auto hear = [&](const QBHttpResponse& reply) { heard.push_back(std::to_string(reply.code) + reply.data); };
  const auto closed = std::make_shared<QBUIContext>();
  closed->gameObject = world->canvas().add("panel");

  const int underWay = http.SendRequest({.url = site.url + "/a"}, hear);
  http.SendRequest({.url = site.url + "/a", .param = {{"q", "a b&c%"}}}, hear);
  const int waiting = http.SendRequest({.url = site.url + "/a"}, hear);
  // The node of this context is destroyed below while the request still waits, so its reply has
  // nobody left to hear it. Of five requests, two are cancelled and one loses its panel, which
  // leaves the one with a query and the POST: "200first" and "404".
  http.SendRequest({.url = site.url + "/a", .context = closed}, hear);
  http.SendRequest({.method = "POST", .url = site.url + "/none", .body = "x=1"}, hear);
  EXPECT_EQ(std::pair(http.LoadingRequests().size(), http.WaitingRequests().size()), std::pair(1ul, 4ul));
  http.CancelRequest(waiting);
  http.CancelRequest(underWay);
  closed->gameObject->destroy();
  ASSERT_TRUE(player->until(20, [&] { return http.LoadingRequests().empty(); }));

  EXPECT_EQ(heard, (Names{"200first", "404"}));
  const auto asked = site.Asked();
  // The server decodes the query, so finding the same text again shows that the blank, the
  // ampersand and the percent sign were escaped on the way out.
  EXPECT_EQ(std::ranges::count_if(asked, [](auto& one) { return one.get_param_value("q") == "a b&c%"; }), 1);
  EXPECT_EQ(asked.back().body, "x=1");
  EXPECT_FALSE(asked.back().has_header("Content-Type"));
}

TEST_F(Queues, ARequestThatTimesOutIsSentAgain) {
  site.Serve("/slow", {.delay = 1.6});
  QBHttpMgr& http = *QBHttpMgr::Instance();
  // The page takes 1.6 seconds, longer than the timeout, so the first attempt and its one retry
  // both run out: two requests at the server, one reply with an error for the caller.
  http.timeout = http.retry = 1;
  std::optional<QBHttpResponse> last;
  http.SendRequest({.url = site.url + "/slow"}, [&](const QBHttpResponse& reply) { last = reply; });
  ASSERT_TRUE(player->until(20, [&] { return last.has_value(); }));
  EXPECT_FALSE(last->errMsg.empty());
  EXPECT_EQ(site.Asked().size(), 2u);
}

TEST_F(Queues, OnlyABundleIsSavedAndThenNeedsNoNetwork) {
  QBAssetBundleLoader& loader = QBResMgr::Instance()->CreateABLoader();
  EXPECT_EQ(&loader, &QBResMgr::Instance()->CreateABLoader("default"));
  loader.save = true;
  const std::string uri = site.url + "/a.ab", good = bundleOf({{"note", "hello"}});
  const auto load = [&] {
    // Empty until the loader calls back, so a failed load (false) can be told from one that has
    // not ended yet.
    std::optional<bool> came;
    loader.Load(uri, [&](std::shared_ptr<Bundle> bundle) { came = bundle && *bundle->text("note") == "hello"; });
    EXPECT_TRUE(player->until(20, [&] { return came.has_value(); }));
    return came == true;
  };
  // Three ways to go bad: a page that is no bundle though its status is 200, a good bundle under
  // status 500, and a good one that breaks off halfway. None may be saved, or later loads would
  // find it on disk.
  for (const Site::Page& bad : {Site::Page{"<html>sorry</html>"}, {good, 500}, {good, 200, true}}) {
    site.Serve("/a.ab", bad);
    EXPECT_FALSE(load());
    EXPECT_FALSE(QBSave::Instance()->ExistAB(uri));
  }
  site.Serve("/a.ab", {good});
  EXPECT_TRUE(load());
  // Empties the server's record, so that the check after the next load sees only what that load
  // asked for.
  site.Asked();
  EXPECT_TRUE(load());
  EXPECT_TRUE(site.Asked().empty());
}

static QBTaskPtr named(const std::string& name, QBTaskPtr task) {
  task->Name = name;
  return task;
}
static Routine waitFor(Component&, int count) { co_await frames(count); }
// Throws only after a frame has passed, so the error comes out of a resumed coroutine and not out
// of the call that starts it.
static Routine throwLater(Component&) {
  co_await nextFrame();
  throw std::runtime_error("on purpose");
}

TEST_F(Queues, TasksTellOfTheirEndsInOrder) {
  Component& host = world->canvas().add<Component>();
  const auto takes = [&](const std::string& name, int count) {
    return named(name, QBTaskCo::CreateFromCo([&host, count] { return waitFor(host, count); }));
  };
  const auto fails = [] { return QBTask::Create([] { throw std::runtime_error("on purpose"); }); };
  const auto both = [&](QBTaskRelation relation) {
    // The slow one is added first, so "quick" before "slow" in a result can only come from the
    // order of their ends.
    return named("group", QBTaskGroup::Create(relation)->AddTask(takes("slow", 9))->AddTask(takes("quick", 2)));
  };
  // The callback hears the direct children and then the task itself, but no grandchildren: "all"
  // tells of "group", not of "quick". An Or group ends with its first child while the other runs
  // on and is still told of. After a failure neither the later steps nor the whole are told of,
  // and an empty Or group tells nothing.
  const std::pair<QBTaskPtr, Names> cases[] = {
      {both(QBTaskRelation::And), {"quick", "slow", "group"}},
      {both(QBTaskRelation::Or), {"quick", "group", "slow"}},
      {named("all", QBTaskSequene::Create()->AddTask(both(QBTaskRelation::And))->AddTask(takes("last", 1))),
       {"group", "last", "all"}},
      {QBTaskSequene::Create()->AddTask(takes("first", 1))->AddTask(fails())->AddTask(takes("never", 1)), {"first"}},
      {QBTaskGroup::Create()->AddTask(takes("good", 1))->AddTask(fails()), {"good"}},
      {named("func", QBTaskFunc::CreateFromFunc([] { return Value("123"); })), {"func123", "func123"}},
      {named("http", QBTaskHttp::CreateFromHttp([](auto done) { done(); })), {"http", "http"}},
      {QBTaskGroup::Create(QBTaskRelation::Or), {}},
      {named("broken", QBTaskCo::CreateFromCo([&host] { return throwLater(host); })), {}},
  };
  // Waits for the workers in every frame, so tasks that run on them end in a repeatable order.
  player->eachFrame = Worker::wait;
  for (const auto& [task, expected] : cases) {
    Names told;
    task->Run([&](QBTask& ended) { told.push_back(ended.Name + ended.Result.text()); });
    player->run(0.5);
    EXPECT_EQ(told, expected);
  }
}

TEST_F(Queues, DelaysLeaveTheWorkersToOthers) {
  int ended = 0;
  bool isRead = false;
  for (int i = 0; i < 20; ++i) QBTask::CreateDelay(5000)->Run([&](QBTask&) { ++ended; });
  Worker::run([] { return true; }, [&](bool is) { isRead = is; });
  // The worker's job has to get through while all twenty delays are pending; a delay that held a
  // worker for its five seconds would stand in its way.
  Worker::wait();
  player->run(1);
  EXPECT_TRUE(isRead && ended == 0);
  player->run(5);
  EXPECT_EQ(ended, 20);
}

TEST_F(Queues, AFailedOrStoppedTaskFreesItsSlot) {
  // Keeps its slot until it is cancelled, so with a single slot the two tasks behind it can start
  // only after Stop.
  struct UntilStopped : QBTaskBase {
    void Execute() override {
      while (!IsCancel()) QBTask::Sleep(1);
    }
  };
  QBTaskMgr& queue = *QBTaskMgr::Instance();
  queue.MaxThreads = 1;
  Names ended;
  queue.OnTaskComplete.Add([&](QBTask& task) { ended.push_back(task.Name + task.Error.value_or("")); });
  const QBTaskPtr endless = named("endless", QBTask::CreateFromTask(std::make_shared<UntilStopped>()));
  queue.Run(endless);
  queue.Run(named("bad", QBTask::Create([] { throw std::runtime_error(" luck"); })));
  queue.Run(named("good", QBTask::CreateDelay(1)));
  player->run(0.2);
  EXPECT_EQ(queue.WaitingRequests().size(), 2u);
  queue.Stop(*endless);
  EXPECT_TRUE(player->until(60, [&] { return ended.size() == 3; }));
  // A stopped task is reported too, without an error, and a failed one with its text: "bad" and "
  // luck" join to "bad luck".
  EXPECT_EQ(ended, (Names{"endless", "bad luck", "good"}));
}

}  // namespace app
