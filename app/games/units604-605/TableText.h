// Tables that a scene brings as text.
#pragma once
#include <cstdlib>
#include <string>
#include <vector>

#include "app/core/Log.h"
#include "app/core/StringHelper.h"

namespace app {

// The numbers of a line, parted by tabs. A line of another length is logged and gives zeros, so that the levels after
// it keep their places.
inline std::vector<int> levelColumns(const std::string& line, size_t count) {
  const std::vector<std::string> cells = StringHelper::SplitKeepingEmpty(line, '\t');
  std::vector<int> numbers(count);
  if (cells.size() != count) {
    Log::Error("解析失败 数组错误 propertys.Length=" + std::to_string(cells.size()) + "  value=" + line);
    return numbers;
  }
  for (size_t i = 0; i < count; ++i) numbers[i] = std::atoi(cells[i].c_str());
  return numbers;
}

// One for each line that is neither empty nor begins with "#".
template <class Level> std::vector<Level> parseLevels(const std::string& text) {
  std::vector<Level> levels;
  for (const std::string& line : StringHelper::Split(text, '\n'))
    if (!line.starts_with('#')) levels.emplace_back(line);
  return levels;
}

}  // namespace app
