// Which questions a battle asks. A question is written "unit-level-round".
#pragma once
#include "app/pk/PKManager.h"

namespace app {

struct PkQuestions {
  using List = std::vector<QEMBOPKGameInfo>;
  static List OfUnitsBelow(int maxOpenUnit);  // every round of every game, in order
  // The operators' list takes the place of the child's own; each removal takes one entry away.
  static List Candidates(List own, const List& offered, const List& removed);
  static std::vector<std::string> Draw(List candidates);  // all but one, in random order
};

// The same questions counted through from 1, fifteen to a unit. What lies beyond the open units is cut back.
// For others: nothing in the app calls these.
struct PkQuestionTool {
  static int ToUnitFromQuestions(int question);
  static int ToLevelFromQuestions(int question);
  static int ToIndexFromQuestions(int question);
  static int ToPkQuestionIndex(int unit, int level, int index);
};

}  // namespace app
