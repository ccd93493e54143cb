// Round cells in rows that are shifted by half a cell, and pieces that light whole lines through the cell on which they
// lie. A piece can land only on a dark cell. It knows no nodes.
#pragma once
#include <algorithm>
#include <string_view>

#include "app/games/common/Grid.h"

namespace app {

enum class SqhereEnum { None, straight, cross, star, rightColum, leftColum };

struct LightBoard {
  struct Place {
    Cell cell;  // its column counts half cells
    SqhereEnum piece = SqhereEnum::None;
    bool isLocked = false;
  };
  std::vector<Place> places;

  // Rows parted by "/": "o" is a free cell, a digit one with that piece locked on it.
  static LightBoard Read(std::string_view plan) {
    LightBoard board;
    Cell cell;
    for (const char sign : plan) {
      if (sign == 'o') board.places.push_back({cell});
      else if (sign > '0') board.places.push_back({cell, SqhereEnum(sign - '0'), true});
      cell = sign == '/' ? Cell{0, cell.row + 1} : cell + Cell::right;
    }
    return board;
  }

  static bool Lights(SqhereEnum piece, Cell from, Cell other) {
    using enum SqhereEnum;
    const Cell way = other - from;
    const bool crosses = piece == cross || piece == star;
    return (way.row == 0 && (piece == straight || piece == star)) ||
           (way.column == -way.row && (piece == leftColum || crosses)) ||
           (way.column == way.row && (piece == rightColum || crosses));
  }
  bool IsLit(const Place& place) const {
    return std::ranges::any_of(places, [&](const Place& from) { return Lights(from.piece, from.cell, place.cell); });
  }
  bool isCorrect() const {
    return std::ranges::all_of(places, [this](const Place& place) { return IsLit(place); });
  }
};

struct LightPuzzle {
  std::string_view plan, tray;  // the tray's pieces by their numbers
};
inline constexpr LightPuzzle lightPuzzles[3][4] = {
    {{"  o/ o o/o o o", "13"}, {" o o o/o o o o", "11"}, {"  o/ o o/o o o", "24"}, {" o o o/o o o o", "13"}},
    {{" o o/o o o/ o o", "145"},
     {"  o o o/ o o o/o o o", "134"},
     {"   o/  o o/ o o o/o o o o", "124"},
     {" o o o/o o o o/ o o o", "135"}},
    {{"  o o o/ o o o o/o o o o o", "123"},
     {"    o/   o o/  o o o/ o o o o/o o o o o", "234"},
     {"  o o o/ o o o o/o o o o o/ o o o o/  o o o", "1234"},
     {"  o o o/ o o o o/o o 3 o o/ o o o o/  o o o", "124"}}};

}  // namespace app
