/*
 * Writes a grade into the tail of a game code and reads it back.
 */
#include "app/data/GradeTool.h"

#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"

namespace app {

std::string GradeTool::ToGameCode(const std::string& grade) {
  const std::string code = "QB1009900001";
  // "23" replaces the last two characters. The min keeps the unsigned subtraction from wrapping
  // when the grade is longer than the code.
  return code.substr(0, code.size() - std::min(grade.size(), code.size())) + grade;
}
int GradeTool::ToGameGrade(std::string gameCode) {
  // "QB1009900023" leaves "0023", which is 23.
  return numberOr(StringHelper::Without(std::move(gameCode), "QB100990"), 0);
}

}  // namespace app
