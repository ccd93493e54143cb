/*
 * Collects the steps that announce themselves, begins those of a stage together, and tells each
 * frame whether they are over.
 */
#include "app/account/StartStep.h"

#include "app/core/GameRoot.h"
#include "app/core/Log.h"
#include "engine/clock.h"

namespace app {

// Steps register while static objects are built, in no fixed order across source files, so the
// list is created at its first use.
static std::vector<StartStep>& steps() {
  static std::vector<StartStep> all;
  return all;
}
StartStep::StartStep(const char* name, Stage stage, Handler<Handler<>> run) : name(name), stage(stage), run(run) {
  steps().push_back(*this);
}

void StartSteps::Begin(StartStep::Stage stage) {
  for (const StartStep& step : steps())
    if (step.stage == stage) Begin(step.name, step.run);
}
void StartSteps::Begin(const char* name, const Handler<Handler<>>& run) {
  // Shared with the step's handler, so a late answer can still set it after this object has gone.
  const auto ended = std::make_shared<bool>(false);
  begun.push_back({name, ended});
  try {
    run([ended] { *ended = true; });
  } catch (...) {
    reportException("start-up step", name);
    *ended = true;
  }
}

bool StartSteps::Over() {
  // Time without a connection does not count towards the 8 seconds.
  if (NetCheck::reachable) waited += Time::realDelta;
  if (Progress() == 1) return true;
  if (waited < longest) return false;
  for (const Step& step : begun)
    if (!*step.ended) Log::Error(std::string("start-up goes on without an answer to the step ") + step.name);
  return true;
}
float StartSteps::Progress() const {
  size_t ended = 0;
  for (const Step& step : begun) ended += *step.ended;
  return begun.empty() ? 1 : float(ended) / float(begun.size());
}

Handler<> afterAll(int parts, Handler<> then) {
  // Copies of the handler share one count. `parts` must be at least 1: from 0 the count goes to -1
  // and misses the end.
  return [then, left = std::make_shared<int>(parts)] {
    if (--*left == 0) then();
  };
}

}  // namespace app
