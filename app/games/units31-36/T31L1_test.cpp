/*
 * Plays a puzzle in which one stroke has to run once along every line between lamps. SeenFigure
 * reads the lamps and the unlit lines off the scene, its search finds a full stroke, and strand
 * finds one that gets stuck. A snapshot must be taken while no line is lit, because lit lines are
 * counted but left out of the search; awaitFigure sees to that. The tests then feed the strokes
 * back as presses, taps or a drag.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

struct SeenFigure {
  Child::Nodes lamps;
  std::vector<std::pair<Ref<Node>, Ref<Node>>> lines;
  int lit = 0;

  explicit SeenFigure(const Child& child) {
    // The newest level is the last child, so a figure that is still leaving is not read.
    Node& figure = *child.node("levelParent").children().back();
    for (const Node* holder : figure.children())
      if (holder->name().starts_with("pointPos")) lamps.push_back(holder->children().front());
    const auto lampAt = [&](Vec place) {
      // A line knows its ends as places, so each end is matched to the holder at exactly that
      // place, and the lamp inside it is returned.
      return *std::ranges::find(lamps, place, [](const Ref<Node>& lamp) { return lamp->parent()->position; });
    };
    for (const Ref<Node>& line : Child::shown(figure.child("line"))) {
      const std::vector<Vec>& ends = line->get<Shape>().points;
      if (line->name().starts_with("lit")) ++lit;
      else lines.emplace_back(lampAt(ends[0]), lampAt(ends[1]));
    }
  }

  // Depth-first search with backtracking: bit i of used marks line i as drawn. A stroke holds one
  // lamp more than it has lines, so with 5 lines it is whole at 6 lamps. On failure the stroke is
  // left as it came in; on success it holds the full way.
  bool extend(Child::Nodes& stroke, unsigned used) const {
    if (stroke.size() > lines.size()) return true;
    for (size_t i = 0; i < lines.size(); ++i) {
      const auto& [one, other] = lines[i];
      if (used >> i & 1 || (stroke.back() != one && stroke.back() != other)) continue;
      stroke.push_back(stroke.back() == one ? other : one);
      if (extend(stroke, used | 1u << i)) return true;
      stroke.pop_back();
    }
    return false;
  }
  Child::Nodes solve() const {
    // The start matters: a figure with two corners of odd degree can be drawn only from one of
    // those two, so each lamp is tried.
    for (const Ref<Node>& lamp : lamps)
      if (Child::Nodes stroke = {lamp}; extend(stroke, 0)) return stroke;
    throw std::runtime_error("no stroke draws this figure");
  }
};

// A way from the stroke's end into a corner, though lines are left.
bool strand(const SeenFigure& figure, Child::Nodes& stroke, unsigned used = 0) {
  // With n lines a whole stroke has n + 1 lamps, so n or fewer means that lines are left. One free
  // line at the end lamp is enough to clear the flag.
  bool isStuck = stroke.size() <= figure.lines.size();
  for (size_t i = 0; i < figure.lines.size(); ++i) {
    const auto& [one, other] = figure.lines[i];
    if (used >> i & 1 || (stroke.back() != one && stroke.back() != other)) continue;
    isStuck = false;
    stroke.push_back(stroke.back() == one ? other : one);
    if (strand(figure, stroke, used | 1u << i)) return true;
    stroke.pop_back();
  }
  return isStuck;
}

SeenFigure awaitFigure(Child& child) {
  child.waitUntil([&] { return child.reads("把线都走一遍") && SeenFigure(child).lit == 0; });
  child.wait(2.1);
  return SeenFigure(child);
}

}  // namespace

PLAYER(T31L1, .misses = false, .loses = false) {
  const SeenFigure figure = awaitFigure(child);
  if (child.see("select")) child.press(child.node("BtnReset"));
  for (const Ref<Node>& lamp : figure.solve()) child.press(*lamp);
}

TEST(T31L1, EachOfItsNineFiguresIsDrawnByOneDrag) {
  // Figures are told apart by their numbers of lamps and lines.
  std::set<std::pair<size_t, size_t>> drawn;
  for (uint64_t seed = 1; drawn.size() < 9; ++seed) {
    ASSERT_LT(seed, 100u);
    GamePlayer play("T31L1", {.pkIndex = int(seed % 3) + 1, .seed = seed});
    Child child(play);
    const SeenFigure figure = awaitFigure(child);
    if (!drawn.emplace(figure.lamps.size(), figure.lines.size()).second) continue;
    for (const Ref<Node>& lamp : figure.solve()) {
      // The finger stays down from lamp to lamp, with a frame for each place, and lifts after the
      // last.
      Input::finger(0, true, Child::placeOf(*lamp));
      play.frame();
    }
    Input::finger(0, false, {});
    play.run(3.2);
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
  }
}

TEST(T31L1, TellsAChildThatIsStuckWhichKeyHelps) {
  GamePlayer play("T31L1", {.pkIndex = 2});
  Child child(play);
  const SeenFigure figure = awaitFigure(child);
  for (const bool beganRightly : {true, false}) {
    Child::Nodes stroke;
    for (const Ref<Node>& lamp : figure.lamps) {
      // Two copies: extend fills the one to test whether this start can succeed, while strand
      // builds the dead end in the other.
      Child::Nodes whole = stroke = {lamp};
      if (figure.extend(whole, 0) == beganRightly && strand(figure, stroke)) break;
    }
    for (const Ref<Node>& lamp : stroke) child.press(*lamp);
    EXPECT_TRUE(play.until(3, [&] { return play.heard(beganRightly ? "SoundDeadEnd" : "T31L1OtherStart"); }));
    child.press(child.node("BtnReset"));
  }
}

TEST(T31L1, RefusesALitLineAndTakesMovesBack) {
  GamePlayer play("T31L1", {.pkIndex = 2});
  Child child(play);
  const Child::Nodes stroke = awaitFigure(child).solve();
  // The third tap asks for the way back along the line just lit, which must be refused; the last
  // two go on from lamp 1.
  for (const size_t step : {0, 1, 0, 1, 2}) play.tap(*stroke[step]);
  play.tap("BtnPre");  // while the second line is being drawn
  play.run(2);
  EXPECT_EQ(SeenFigure(child).lit, 1);
  EXPECT_TRUE(stroke[1]->child("select").active());
  EXPECT_FALSE(stroke[2]->child("throughImg").active());
  play.tap("BtnReset");
  EXPECT_EQ(SeenFigure(child).lit, 0);
  EXPECT_FALSE(play.see("throughImg"));
}

}  // namespace app
