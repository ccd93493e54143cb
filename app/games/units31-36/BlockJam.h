// Blocks on a board of six by six, each of which slides along its length to an end of its free run. The target block
// must reach the right edge of its row. It knows no nodes.
#pragma once
#include <algorithm>
#include <map>
#include <string_view>

#include "app/games/common/Grid.h"

namespace app {

struct BlockJam {
  static constexpr Grid grid = {6, 6, 97};
  static constexpr Cell exit = {4, 2};  // of the target's left end

  struct Block {
    Cell at;    // its left or upper end
    Cell axis;  // right or down
    int length = 0;
    bool isTarget = false;
    Cell CellOf(int part) const { return {at.column + part * axis.column, at.row + part * axis.row}; }
  };
  std::vector<Block> blocks;  // the target, then by their letters

  // Rows from the top, parted by "/": "*" is the target, each letter another block.
  static BlockJam Read(std::string_view plan) {
    std::map<char, Block> found;
    for (int i = 0; i < int(plan.size()); ++i) {
      const char sign = plan[size_t(i)];
      if (sign == '.' || sign == '/') continue;
      const Cell cell = {i % (grid.columns + 1), i / (grid.columns + 1)};
      Block& block = found.try_emplace(sign, Block{cell, {}, 0, sign == '*'}).first->second;
      if (++block.length == 2) block.axis = cell - block.at;
    }
    BlockJam jam;
    for (const auto& [sign, block] : found) jam.blocks.push_back(block);
    return jam;
  }

  int BlockAt(Cell cell) const {  // -1: none
    for (size_t i = 0; i < blocks.size(); ++i)
      for (int part = 0; part < blocks[i].length; ++part)
        if (blocks[i].CellOf(part) == cell) return int(i);
    return -1;
  }

  // Where it stops: right or down, or else left or up.
  Cell GetNotNoneIndex(Block block, bool forwards) const {
    const auto isFree = [this](Cell cell) { return grid.Holds(cell) && BlockAt(cell) < 0; };
    while (isFree(block.CellOf(forwards ? block.length : -1))) block.at = block.CellOf(forwards ? 1 : -1);
    return block.at;
  }

  bool IsSolved() const { return blocks.front().at == exit; }
};

// The practice, then ten boards for each round. The comments tell the fewest slides.
inline constexpr std::string_view jamBoards[] = {
    ".c..../.caa../**.b../...b../...ddd/......",  // 3
    "..cc../...d.a/**.d.a/bbbd../eee.../......",  // 3
    ".....e/....ce/.**bc./.ddba./...ba./....a.",  // 3
    "...a../...ad./.**.d./...cd./ee.c../...bbb",  // 3
    ".....c/aaddec/**..ec/....e./....../...bbb",  // 4
    "....../...c../**.c.e/a..c.e/a....b/..dddb",  // 4
    ".....b/.....b/**cd.b/..cde./.acde./.a..e.",  // 4
    "..ed../..ed.a/**.d.a/....../...ccb/.....b",  // 4
    "...a../...af./b**af./b...../.ddee./..ccc.",  // 5
    "fff.../..bd.e/**bd.e/....../..aa../...ccc",  // 5
    "...ff./..bb../**...a/..c..a/..ce.a/..cedd",  // 5
    ".ffcc./...aa./**..b./.dd.b./..h.bg/..heeg",  // 6
    ".ggg.f/..e..f/**e..b/dheccb/dh.aaa/dh....",  // 6
    ".ggg.f/.ddb.f/.**b.f/.eeecc/hh.aa./......",  // 6
    "..h.../..hd../**hdg./bbbeg./.a.eff/.acc..",  // 7
    "...h../eeehbb/**.h../..aa../..gg.c/fffddc",  // 7
    ".ff.../.hhhba/**d.ba/..deea/..dgg./...ccc",  // 7
    ".gg.aa/...fdc/**.fdc/..bbbc/...ehh/...e..",  // 8
    "..eedd/...a../**cah./..c.h./..bggf/..b..f",  // 8
    "cc.eee/....../**gf.d/h.gf.d/h.aabb/......",  // 8
    ".eddcc/.e.bbb/**f.h./iif.h./.g.aaa/.g.jjj",  // 9
    ".a..ee/.a.cjj/**fcg./ddf.g./i.fhhb/i....b",  // 9
    "hfff../h..e../**je.d/b.jiid/b.jccg/baaa.g",  // 10
    ".j..ad/.jggad/**..a./iibe../.cbehh/.c.ff.",  // 10
    "cccjj./...gdb/**.gdb/.hee.b/.hfff./.aaiii",  // 10
    "....../.hhh../**aceb/jjaceb/iiadf./gggdf.",  // 11
    ".ff.j./..ccj./**..ba/..ggba/.dieee/.di.hh",  // 11
    "..f.dd/..fhhh/.**j../ibbjcc/iggaaa/..eee.",  // 12
    ".aajjj/..efbd/**efbd/c..f.h/c.gggh/ii...h",  // 12
    ".ab.jj/.ab.cf/**b.cf/h.dddf/h..gi./ee.gi.",  // 13
    ".cbbh./.c.dh./.**d.f/.iid.f/.gaa../.gjjee",  // 14
};

}  // namespace app
