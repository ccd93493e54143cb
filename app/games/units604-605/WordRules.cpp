#include "app/games/units604-605/WordRules.h"

#include <algorithm>
#include <bitset>
#include <unordered_set>

#include "app/games/units604-605/TableText.h"
#include "engine/lists.h"
#include "engine/random.h"

namespace app {

void LevelConfigT604L5::Parse(const std::string& value) {
  const std::vector<int> column = levelColumns(value, 17);
  level = column[0];
  wordsCount = column[1];
  groupCount = column[3];
  groupWordsCount = column[4];
  groupOffset = column[5];
  layerCount = column[7];
  topLength = column[8];
  bottomLength = column[10];
  cacheCount = column[13];
  answerCount = column[16];
}

// ---- layers and places ----

bool CreatePos::Covers(const CreatePos& other) const {
  return layer < other.layer && std::ranges::find_first_of(mapUnitList, other.mapUnitList) != mapUnitList.end();
}

void WordLayers::CreateNewLayer() {
  const int margin = std::max(0, side / 2 - topLength - curLayer);
  curLayerLengthRange = {margin, side - 1 - margin};
  emptyGameUnitList = Grid{side, side}.Cells();
  std::erase_if(emptyGameUnitList, [this](Cell unit) {
    return std::min(unit.column, unit.row) < curLayerLengthRange.min ||
           std::max(unit.column, unit.row) > curLayerLengthRange.max;
  });
  Random::mix(emptyGameUnitList);
  std::ranges::stable_sort(emptyGameUnitList, [this](Cell a, Cell b) { return GameUnitSort(a, b) < 0; });
  ++curLayer;
}

// Down the left edge, along the lower one, and from there inwards.
int WordLayers::GameUnitSort(Cell unit1, Cell unit2) const {
  const auto depth = [this](Cell unit) {
    return std::min(unit.column - curLayerLengthRange.min, curLayerLengthRange.max - unit.row);
  };
  if (depth(unit1) != depth(unit2)) return depth(unit1) - depth(unit2);
  return unit1.column + unit1.row - unit2.column - unit2.row;
}

bool WordLayers::IsEmptyUnit(int x, int y) const {
  const auto inBlock = [=](Cell unit) {
    return (unit.column == x || unit.column == x + 1) && (unit.row == y || unit.row == y + 1);
  };
  return std::ranges::count_if(emptyGameUnitList, inBlock) == 4;
}
bool WordLayers::JudgeAddHor(int x, int y, CreatePos& place) const {
  if (!IsEmptyUnit(x + 2, y)) return false;
  for (int i = 0; i < 8; ++i) place.mapUnitList.push_back({x + i % 4, y + i / 4});
  place.isHor = true;
  return true;
}
bool WordLayers::JudgeAddVer(int x, int y, CreatePos& place) const {
  if (!IsEmptyUnit(x, y + 2)) return false;
  for (int i = 0; i < 8; ++i) place.mapUnitList.push_back({x + i / 4, y + i % 4});
  place.isHor = false;
  return true;
}

bool WordLayers::GetCreatePos(CreatePos& place) const {
  place.layer = curLayer - 1;
  for (const auto [x, y] : emptyGameUnitList) {
    if (!IsEmptyUnit(x, y)) continue;
    const bool triesLyingFirst = Random::between(0, 1) == 1;
    if ((triesLyingFirst && JudgeAddHor(x, y, place)) || JudgeAddVer(x, y, place) || JudgeAddHor(x, y, place))
      return true;
  }
  return false;
}

CreatePos WordLayers::Next() {
  CreatePos place;
  while (!GetCreatePos(place)) CreateNewLayer();
  for (const Cell unit : place.mapUnitList) std::erase(emptyGameUnitList, unit);
  return place;
}

// ---- dealing ----

namespace {

constexpr int mostGroups = 20, mostDeals = 200;

// The halves in the order in which they are laid: mixed within each group.
std::vector<WordDeal::Tile> GetRandomSingleIndexList(const LevelConfigT604L5& config) {
  std::vector<WordDeal::Tile> order;
  for (int group = 0; group < mostGroups; ++group) {
    const int first = int(order.size());
    const int drawn = config.groupWordsCount + Random::between(-config.groupOffset, config.groupOffset);
    const int size = std::min(std::max(drawn, 2), 2 * config.wordsCount - first);
    for (const int half : Random::mixed(size)) order.push_back({first + half, group});
  }
  return order;
}

std::vector<int> GetCacheIndex(const LevelConfigT604L5& config) {
  std::vector<int> positions = Random::mixed(2 * config.wordsCount);
  positions.resize(size_t(config.cacheCount));
  return positions;
}

WordDeal dealOnce(const LevelConfigT604L5& config) {
  WordLayers layers(config.topLength);
  const std::vector<WordDeal::Tile> order = GetRandomSingleIndexList(config);
  const std::vector<int> inStock = GetCacheIndex(config);
  WordDeal deal;
  for (size_t position = 0; position < order.size(); ++position) {
    const WordDeal::Tile& tile = order[position];
    if (isAmong(inStock, int(position))) deal.stock.push_back(tile.half);
    else deal.tiles.push_back({tile.half, tile.groupIndex, layers.Next()});
  }
  return deal;
}

class Clearing {
 public:
  Clearing(const WordDeal& deal, int answerCount) : room(answerCount), above(deal.tiles.size() + deal.stock.size()) {
    for (const WordDeal::Tile& tile : deal.tiles)
      for (const WordDeal::Tile& other : deal.tiles)
        if (other.createPos.Covers(tile.createPos)) above[size_t(tile.half)].set(size_t(other.half));
    for (size_t i = 1; i < deal.stock.size(); ++i) above[size_t(deal.stock[i - 1])].set(size_t(deal.stock[i]));
  }
  std::vector<int> Way() { return GoesOn(0) ? way : std::vector<int>(); }

 private:
  using Halves = std::bitset<256>;
  static constexpr size_t mostTried = 20000;  // a pile that takes longer is no game for a child

  bool IsFree(size_t half) const { return !taken[half] && (above[half] & ~taken).none(); }
  bool Take(size_t half, int inRow) {
    taken.set(half);
    way.push_back(int(half));
    if (GoesOn(inRow)) return true;
    taken.reset(half);
    way.pop_back();
    return false;
  }
  bool GoesOn(int inRow) {
    if (way.size() == above.size()) return true;
    if (tried.size() > mostTried || !tried.insert(taken).second) return false;
    for (size_t half = 0; half < above.size(); ++half)  // to finish a word never harms
      if (IsFree(half) && taken[half ^ 1]) return Take(half, inRow - 1);
    for (size_t half = 0; half < above.size() && inRow + 1 < room; ++half)
      if (IsFree(half) && Take(half, inRow + 1)) return true;
    return false;
  }

  int room;
  std::vector<Halves> above;
  Halves taken;
  std::unordered_set<Halves> tried;
  std::vector<int> way;
};

}  // namespace

std::vector<int> wayToClear(const WordDeal& deal, int answerCount) { return Clearing(deal, answerCount).Way(); }

WordDeal dealWords(const LevelConfigT604L5& config) {
  WordDeal deal = dealOnce(config);
  for (int deals = 1; deals < mostDeals && wayToClear(deal, config.answerCount).empty(); ++deals)
    deal = dealOnce(config);
  return deal;
}

}  // namespace app
