/*
 * Turns the bubble game's texts into values: comma tables into a map looked up by column and id,
 * and layout strings into records for the box. InitData has to fill a table before lookups find
 * anything; a failed lookup gives empty text, which a score reads as 0. Sprite names are resolved
 * through a map that is filled on waking.
 */
#include "app/games/units604-605/BubbleTables.h"

#include <sstream>

#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/games/units604-605/TableText.h"

namespace app {

void IData::InitData(const std::string& binAsset) {
  DataTable.clear();
  DataRow = 0;
  const std::vector<std::string> lines = StringHelper::SplitKeepingEmpty(binAsset, '\r');
  const std::vector<std::string> header = StringHelper::SplitKeepingEmpty(lines[0], ',');
  for (size_t i = 1; i < lines.size(); ++i) {
    std::vector<std::string> cells = StringHelper::SplitKeepingEmpty(lines[i], ',');
    // When lines end in CR LF, the line feed leads the next line; after the last row it stands
    // alone in a cell and is no row.
    if (cells[0].empty() || cells[0] == "\n") continue;
    ++DataRow;
    // Short rows are filled with empty cells and surplus cells are cut, so the loop below stays in
    // range.
    cells.resize(header.size());
    // Makes keys such as SingleScore_11; a later row with the same id replaces the earlier one.
    for (size_t c = 1; c < header.size(); ++c) DataTable[header[c] + "_" + std::string(trimmed(cells[0]))] = cells[c];
  }
}
std::string IData::GetProperty(const std::string& name, const std::string& id) const {
  const auto found = DataTable.find(name + "_" + id);
  return found == DataTable.end() ? "" : found->second;
}

BubbleData& BubbleData::Instance() {
  static BubbleData instance;
  return instance;
}
int BubbleData::GetSingleScore(int id) const { return std::atoi(GetProperty("SingleScore", id).c_str()); }

BubbleLayoutData& BubbleLayoutData::Instance() {
  static BubbleLayoutData instance;
  return instance;
}

static Vec vectorOf(const std::string& text) {
  Vec vector;
  char star;
  // The char takes up each separator: 0*50*0 reads as 0, 50, 0.
  std::istringstream(text) >> vector.x >> star >> vector.y >> star >> vector.z;
  return vector;
}
std::vector<BubbleConfigStruct> BubbleConfig::Parse(const std::string& layoutStr) {
  std::vector<BubbleConfigStruct> records;
  for (const std::string& record : StringHelper::Split(layoutStr, '|')) {
    const std::vector<std::string> field = StringHelper::SplitKeepingEmpty(record, '^');
    if (field.size() != 5) Log::Error("a bubble of a layout has five fields: " + record);
    else
      records.push_back(
          {std::atoi(field[0].c_str()), field[1], vectorOf(field[2]), vectorOf(field[3]), vectorOf(field[4])});
  }
  return records;
}
std::string BubbleConfig::VecToStr(Vec vector) {
  std::ostringstream text;
  // Streams write six significant digits by default, so 123.4567 comes out as 123.457.
  text << vector.x << '*' << vector.y << '*' << vector.z;
  return text.str();
}

void SpriteManager::wake() {
  Instance = this;
  // Of two equal names, insert keeps the first.
  spriteTable.insert(spriteList.begin(), spriteList.end());
}
std::string SpriteManager::GetSprite(const std::string& name) const {
  const auto found = spriteTable.find(name);
  return found == spriteTable.end() ? "" : found->second;
}

COMPONENT(SpriteManager)

}  // namespace app
