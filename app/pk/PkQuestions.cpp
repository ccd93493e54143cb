/*
 * Builds the pool of battle questions and converts between a question's three parts and a running
 * number. The pool passes from the course's units through the offered and removed lists to a
 * shuffled list of codes, and each stage returns a new list, so calls share nothing. The
 * conversions are plain arithmetic that reads the number of open units anew at each call.
 */
#include "app/pk/PkQuestions.h"

#include <algorithm>

#include "app/content/StageManager.h"
#include "app/core/Log.h"
#include "app/data/Curriculum.h"
#include "engine/random.h"
#include "service/Course.h"

namespace app {

static constexpr int levels = 5, rounds = 3, perUnit = levels * rounds;
static constexpr int unitsWhenUnknown = 6;

PkQuestions::List PkQuestions::OfUnitsBelow(int maxOpenUnit) {
  List all;
  // 3 gives units 1 and 2, and 1 gives none; zero or less counts as unknown and gives units 1 to
  // 6.
  const int units = maxOpenUnit > 0 ? maxOpenUnit - 1 : unitsWhenUnknown;
  for (int unit = 1; unit <= units; ++unit)
    for (const int level : Curriculum::Levels(unit))
      for (int index = 1; index <= roundsOfALevel(unit); ++index) all.push_back({unit, level, index});
  return all;
}

PkQuestions::List PkQuestions::Candidates(List own, const List& offered, const List& removed) {
  List candidates = offered.empty() ? std::move(own) : offered;
  for (const QEMBOPKGameInfo& unwanted : removed)
    if (const auto first = std::ranges::find(candidates, unwanted); first != candidates.end()) candidates.erase(first);
  return candidates;
}

std::vector<std::string> PkQuestions::Draw(List candidates) {
  if (candidates.empty()) Log::Warn("GetRandomRange：随机数值溢出，出错！");
  Random::shuffle(candidates);
  // A lone question stays, or the battle would have none.
  if (candidates.size() > 1) candidates.pop_back();
  std::vector<std::string> drawn;
  for (const QEMBOPKGameInfo& question : candidates) drawn.push_back(question.Code());
  return drawn;
}

static int openUnits() { return std::max(QB::Stage->MaxOpenUnit(), 1); }
// Counts from zero, so that division works: with two open units 31 is cut to 30 and becomes 29,
// which is unit 29 / 15 + 1 = 2 and level 14 / 3 + 1 = 5.
static int before(int question) { return std::clamp(question, 1, perUnit * openUnits()) - 1; }

int PkQuestionTool::ToUnitFromQuestions(int question) { return before(question) / perUnit + 1; }
int PkQuestionTool::ToLevelFromQuestions(int question) { return before(question) % perUnit / rounds + 1; }
int PkQuestionTool::ToIndexFromQuestions(int question) {
  return question > perUnit * openUnits() ? 1 : before(question) % rounds + 1;
}
int PkQuestionTool::ToPkQuestionIndex(int unit, int level, int index) {
  if (unit < 1 || unit > openUnits()) unit = 1;
  return (unit - 1) * perUnit + (std::clamp(level, 1, levels) - 1) * rounds + std::clamp(index, 1, rounds);
}

}  // namespace app
