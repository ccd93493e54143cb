// A child who thinks a few pushes ahead, and keeps its big numbers in order along one side.
#pragma once
#include <array>
#include <bit>

#include "app/gameshell/Child.h"

namespace app {

// Picks the next push on a four by four board of number tiles. The board is read from the screen
// into one 64-bit number of powers of two, so that a push is a table lookup for each row, and
// columns are pushed by transposing first. Each possible push is weighed by averaging over the
// tiles that may be dealt next, or, when the child is to play badly, by how few gaps it leaves.
// The function at the end answers two hints directly and leaves the other pushes to this search.
class MergeThinker {
 public:
  using Powers = uint64_t;  // four bits for each cell, in reading order

  static Powers read(Child& child) {
    Powers board = 0;
    for (const Node* tile : child.node("Parent").children()) {
      // Tiles stand 137 apart around the centre: x 68.5 and y -68.5 give column 2 and row 2, so
      // cell 10.
      const long cell = std::lround(tile->position.x / 137 + 1.5f) + 4 * std::lround(1.5f - tile->position.y / 137);
      board |= Powers(std::countr_zero(std::stoul(Child::text(*tile)))) << 4 * cell;
    }
    return board;
  }

  static Key choose(Powers board, bool well, unsigned newPower) {
    // A fuller board has fewer cells to deal into, so looking one push further stays affordable
    // there.
    const int depth = !well ? 0 : empties(board) > 4 ? 1 : 2;
    Key best = Key::Left;
    double most = -HUGE_VAL;
    for (const Key key : keys) {
      const Powers next = pushed(board, key);
      if (next == board) continue;
      const double worth = well ? expected(next, depth, newPower) : -empties(next);
      if (worth <= most) continue;
      most = worth;
      best = key;
    }
    return best;
  }

 private:
  static constexpr Key keys[] = {Key::Left, Key::Up, Key::Right, Key::Down};
  struct Row {
    uint16_t left, right;
    float worth;
  };

  static uint16_t mirrored(unsigned row) {
    return uint16_t(row >> 12 | (row >> 4 & 0xF0) | (row << 4 & 0xF00) | row << 12);
  }
  static uint16_t packed(unsigned row) {
    unsigned out = 0, open = 0;
    // The lowest four bits are the leftmost cell. Clearing `open` after a merge keeps a merged
    // tile from merging again: 1, 1, 2 becomes 2, 2 and not 3.
    for (int filled = 0; row; row >>= 4) {
      const unsigned power = row & 15;
      if (power == 0) continue;
      out += power == open ? 1u << 4 * (filled - 1) : power << 4 * filled++;
      open = power == open ? 0 : power;
    }
    return uint16_t(out);
  }
  static float worthOf(unsigned row) {
    float rising = 0, falling = 0, load = 0;
    for (int i = 0; i < 4; ++i) {
      const float power = float(row >> 4 * i & 15), next = float(row >> 4 * (i + 1) & 15);
      load += power * power * power * std::sqrt(power);
      const float step = next * next * next * next - power * power * power * power;
      if (i < 3) (step > 0 ? rising : falling) += std::abs(step);
    }
    // `empties` counts sixteen cells, and a lone row leaves twelve of them blank, hence the 12.
    // Each merge shows as one more gap after packing.
    const int free = empties(row) - 12, merges = empties(packed(row)) - empties(row);
    return 200000 + 270 * float(free) + 1400 * float(merges) - 47 * std::min(rising, falling) - 11 * load;
  }
  static const Row& rowOf(Powers board, int number) {
    static Row known[1 << 16];
    const unsigned row = board >> 16 * number & 0xFFFF;
    // Rows are worked out on first use; a worth of 0 marks one that is still to be filled in.
    if (known[row].worth == 0) known[row] = {packed(row), mirrored(packed(mirrored(row))), worthOf(row)};
    return known[row];
  }

  static int empties(Powers b) { return 16 - std::popcount((b | b >> 1 | b >> 2 | b >> 3) & 0x1111111111111111); }
  static Powers transposed(Powers b) {
    b = (b & 0xF0F00F0FF0F00F0F) | (b & 0x0000F0F00000F0F0) << 12 | (b & 0x0F0F00000F0F0000) >> 12;
    return (b & 0xFF00FF0000FF00FF) | (b & 0x00FF00FF00000000) >> 24 | (b & 0x00000000FF00FF00) << 24;
  }
  static Powers pushed(Powers board, Key key) {
    if (key == Key::Up || key == Key::Down)
      return transposed(pushed(transposed(board), key == Key::Up ? Key::Left : Key::Right));
    Powers out = 0;
    for (int i = 0; i < 4; ++i)
      out |= Powers(key == Key::Left ? rowOf(board, i).left : rowOf(board, i).right) << 16 * i;
    return out;
  }

  static double expected(Powers board, int depth, unsigned newPower) {
    double sum = 0;
    if (depth == 0) {
      for (int i = 0; i < 4; ++i) sum += rowOf(board, i).worth + rowOf(transposed(board), i).worth;
      return sum;
    }
    for (int cell = 0; cell < 16; ++cell) {
      if (board >> 4 * cell & 15) continue;
      for (const Powers power : {newPower, newPower + 1}) {
        const Powers dealt = board | power << 4 * cell;
        double best = 0;
        for (const Key key : keys)
          if (const Powers next = pushed(dealt, key); next != dealt)
            best = std::max(best, expected(next, depth - 1, newPower));
        sum += best;
      }
    }
    // The board comes from a push that slid or merged something, so it has a gap and the divisor
    // is not 0.
    return sum / (2 * empties(board));
  }
};

inline void mergeNumbers(Child& child) {
  child.wait(0.42);
  if (child.reads("两个2")) return child.steer(Key::Left);
  if (child.reads("两个4")) return child.steer(Key::Up);
  if (!child.reads("碰到一起")) return;
  const int target = std::stoi(Child::text(child.node("FenShu")).substr(std::strlen("目标:")));
  child.steer(MergeThinker::choose(MergeThinker::read(child), child.rightly(), target < 512 ? 1 : 2));
}

}  // namespace app
