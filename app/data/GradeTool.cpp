#include "app/data/GradeTool.h"

#include "app/data/Numbers.h"

namespace app {

std::string GradeTool::ToGameCode(const std::string& grade) {
  const std::string code = "QB1009900001";
  return code.substr(0, code.size() - std::min(grade.size(), code.size())) + grade;
}
int GradeTool::ToGameGrade(std::string gameCode) {
  const std::string prefix = "QB100990";
  for (size_t at; (at = gameCode.find(prefix)) != gameCode.npos;) gameCode.erase(at, prefix.size());
  int grade = 0;
  readNumber(gameCode, grade);
  return grade;
}

}  // namespace app
