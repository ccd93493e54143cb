#include "app/data/GradeTool.h"

#include <charconv>

namespace app {

std::string GradeTool::ToGameCode(const std::string& grade) {
  const std::string code = "QB1009900001";
  return code.substr(0, code.size() - std::min(grade.size(), code.size())) + grade;
}
int GradeTool::ToGameGrade(std::string gameCode) {
  const std::string prefix = "QB100990";
  for (size_t at; (at = gameCode.find(prefix)) != gameCode.npos;) gameCode.erase(at, prefix.size());
  const char* end = gameCode.data() + gameCode.size();
  int grade = 0;
  const auto [read, error] = std::from_chars(gameCode.data(), end, grade);
  return error == std::errc() && read == end ? grade : 0;
}

}  // namespace app
