// The word tiles without their screen: the levels, how the halves of words are piled up, and whether a pile can be
// cleared.
#pragma once
#include <string>
#include <vector>

#include "app/games/common/Grid.h"

namespace app {

struct LevelConfigT604L5 {
  int level = 0, wordsCount = 0, groupCount = 0;
  int groupWordsCount = 0, groupOffset = 0;  // halves that lie near each other: so many, give or take
  int layerCount = 0, topLength = 0, bottomLength = 0;
  int cacheCount = 0;   // halves in the stock
  int answerCount = 0;  // room of the answer row

  LevelConfigT604L5() = default;
  explicit LevelConfigT604L5(const std::string& value) { Parse(value); }
  void Parse(const std::string& value);
};

struct CreatePos {  // where a tile lies
  int layer = 0;    // 0 is on top
  std::vector<Cell> mapUnitList;
  bool isHor = false;
  bool Covers(const CreatePos& other) const;
};

// Gives out the places of a field, a layer after the other, each wider than the one above it.
class WordLayers {
 public:
  static constexpr int side = 14;
  explicit WordLayers(int topLength) : topLength(topLength) { CreateNewLayer(); }
  CreatePos Next();

 private:
  void CreateNewLayer();
  bool GetCreatePos(CreatePos& place) const;
  bool IsEmptyUnit(int x, int y) const;  // the block of two by two from there
  bool JudgeAddHor(int x, int y, CreatePos& place) const;
  bool JudgeAddVer(int x, int y, CreatePos& place) const;
  int GameUnitSort(Cell unit1, Cell unit2) const;

  int topLength, curLayer = 0;
  struct {
    int min = 0, max = 0;
  } curLayerLengthRange;
  std::vector<Cell> emptyGameUnitList;
};

// Halves go by numbers: 2k and 2k + 1 make the level's word k.
struct WordDeal {
  struct Tile {
    int half = 0, groupIndex = 0;
    CreatePos createPos;
  };
  std::vector<Tile> tiles;  // from the top down
  std::vector<int> stock;   // the last is on top
};
WordDeal dealWords(const LevelConfigT604L5& config);                 // one that can be cleared
std::vector<int> wayToClear(const WordDeal& deal, int answerCount);  // the halves in the order of taking; none: no way

}  // namespace app
