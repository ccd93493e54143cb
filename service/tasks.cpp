// Daily and lasting tasks, and what they pay.
#include "service/tasks.h"

#include <algorithm>

namespace app::service {

static const char* taskKind(const Value& task) { return task["daily"].truth() ? "dailyTask" : "mainTask"; }
// Progress and the mark for a taken reward both end here, so a daily task can be done and paid
// again the next day.
static int64_t taskEnds(Call& call, const Value& task) { return task["daily"].truth() ? call.midnight() : 0; }

static const char* taskType(const Value& task) { return task["daily"].truth() ? "daily" : "main"; }

// One deed moves on all tasks that name it. Counting goes on past the target, and taskRow caps
// what is shown: with a target of 3, a fourth deed keeps 4 and shows 3.
void countDeed(Call& call, const std::string& deed) {
  for (const auto& [code, task] : call.content.table("tasks").members())
    if (task["deed"].text() == deed)
      call.keep(taskKind(task), code, call.kept(taskKind(task), code).integer() + 1, taskEnds(call, task));
}

static Value propOf(Call& call, const Value& task) {  // Null: it gives none
  const Value& prop = rowOf(call.content.table("props"), "code", task["prop"].text());
  if (!prop) return {};
  return map({{"code", prop["code"]},
              {"name", prop["name"]},
              {"type", prop["type"]},
              {"propPrice", prop["price"]},
              {"imageUrl", toJson(map({{"img1", prop["images"][size_t(0)]}}))}});
}

static Value taskRow(Call& call, const std::string& code, const Value& task) {
  const int progress = int(call.kept(taskKind(task), code).integer()), target = int(task["target"].integer());
  const bool taken = bool(call.kept(taskKind(task), code + " taken"));
  // These numbers go to the app as they are.
  enum Status { Going = 1, Done = 2, Taken = 3 };
  // The mark is looked at first, so a paid task stays Taken even if its progress is set lower
  // afterwards. With a target of 3, progress 2 is Going and 3 is Done.
  const Status status = taken ? Taken : progress < target ? Going : Done;
  // Sent as the description too: it is the code of the reward rule, which taskReward wants back as
  // "strategyCode".
  const std::string rule = task["reward"].text();
  const Value& coins = call.content.table("strategies")[rule]["integral"];
  return map({{"code", code},
              {"name", task["name"]},
              {"description", rule},
              {"extra", task["extra"] ? toJson(task["extra"]) : ""},  // of a task that is done on the web
              {"imageUrl", task["images"] ? toJson(task["images"]) : "{}"},
              {"process", std::min(progress, target)},
              {"reachCondition", target},
              {"status", status},
              {"type", taskType(task)},
              {"propDO", propOf(call, task)},
              {"integralStrategyDO", map({{"code", rule}, {"name", task["name"]}, {"integral", coins}})}});
}

static Value taskPage(Call& call) {
  Value daily = Value::list(), lasting = Value::list();
  for (const auto& [code, task] : call.content.table("tasks").members()) {
    Value& list = task["daily"].truth() ? daily : lasting;
    // The row is added before size is read, as C++17 evaluates the call on the left first, so
    // numbering starts at 1. Daily and lasting tasks are numbered apart.
    list.add(taskRow(call, code, task)).add("taskSequence", int(list.size()));
  }
  return ok(map({{"coinsNum", balance(call, "integral")}, {"dailyTaskList", daily}, {"mainTaskList", lasting}}));
}

static Value taskProgress(Call& call) {
  const std::string code = call.name("taskCode");
  const Value& task = call.content.table("tasks")[code];
  if (!task) throw Refusal{ReplyCode::refused, "there is no task " + code};
  // Sets the progress to the number given, where countDeed adds one.
  call.keep(taskKind(task), code, call.number("progress"), taskEnds(call, task));
  return ok();
}

// A task pays once, and only when it is done.
static Value taskReward(Call& call) {
  const std::string code = jsonOf(call.text("extra", 2000))["taskCode"].text();
  const Value& task = call.content.table("tasks")[code];
  // An unknown code gives a Null task, which fails here. The strategy asked for must also be the
  // task's own, so one task is not paid by another's rule.
  const bool done = task && task["reward"].text() == call.name("strategyCode") &&
                    call.kept(taskKind(task), code).integer() >= task["target"].integer();
  if (!done || call.kept(taskKind(task), code + " taken"))
    throw Refusal{ReplyCode::refused, "this task has no reward waiting"};
  // Marked before paying, with the same kind and end as the progress, so both lapse together.
  call.keep(taskKind(task), code + " taken", 1, taskEnds(call, task));
  if (task["prop"]) call.count("prop", task["prop"].text());
  const int coins = reward(call, task["reward"].text(), task["name"].text());
  return ok(map({{"userCount", balance(call, "integral")}, {"integral", coins}}));
}

static const Endpoints tasks{
    {"qembo/page/mobile-task-page", taskPage},
    {"ssg/task/list",
     [](Call& call) {
       // Daily and lasting tasks share one numbering here, unlike in taskPage. Size is read before
       // the row goes in, hence the 1 added.
       Value rows = Value::list();
       for (const auto& [code, task] : call.content.table("tasks").members())
         rows.add(map({{"code", code},
                       {"name", task["name"]},
                       {"description", task["reward"]},
                       {"type", taskType(task)},
                       {"taskSequence", int(rows.size()) + 1}}));
       return ok(rows);
     }},
    {"ssg/task/accept-and-execute", taskProgress},
    {"ssg/integral/execute-strategy", taskReward},
};

}  // namespace app::service
