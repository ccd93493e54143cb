// From planet to planet in the order of the legend, over three growing skies.
#include <algorithm>
#include <map>
#include <utility>

#include "app/games/common/StarGridGame.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/Mascot.h"

namespace app {

// Build lays out a round's stars and the lines between neighbours, and Launch sets the ship on
// star 0 and the flag by the last. After that each step is a flight: Advance lights the line it
// followed, GoBack puts it out again, and Stumble leaves the ship where it is. Arrive ends the
// round and clears the sky when another one follows.
class GamePrimaryT26L5 : public StarGridGame {
 public:
  std::vector<std::string> starPictures;
  Ref<Node> feichuan, hongqi, tiban, presetLine, tempLines;
  Ref<ScreenWipe> front;
  FIELDS(StarGridGame, starPictures, feichuan, hongqi, tiban, presetLine, tempLines, front)

  GamePrimaryT26L5() { stroke = {{375, 138}}; }  // beside the sky's edge, for between the stars it would hide one

 private:
  static constexpr float boardAway = -575, boardShown = -270;

  // The key is a pair of star numbers, the smaller first. AddLine stores it that way and LightLine
  // sorts its two stars, so a flight from 5 back to 4 finds {4, 5}. Stars that are not neighbours
  // have no entry, and at() throws for them.
  std::map<std::pair<int, int>, Ref<Node>> starsLineMap;
  // The step of the last flight in columns and rows. Launch resets it, as the ship then stands
  // unturned again.
  Cell lastDir;

  void LightLine(int a, int b, bool lit) { starsLineMap.at(std::minmax(a, b))->child("liang").setActive(lit); }

  Routine Build(int round) override {
    themeStars = childrenOf(ShowNumbered("theme", round));
    tiban->position.y = boardAway;
    Say("T26L1FadeIn");
    // Mixed in a copy, so that starPictures itself stays as it was set.
    std::vector<std::string> pictures = starPictures;
    SwapFirst(3, pictures);
    Deal(pictures, "xingqiu", ShowNumbered("ti", round));
    starsLineMap.clear();
    for (int star = 0; star < starCount(); ++star) {
      Star(star).child("xingqiu").setActive(false);
      after(0.1 * star, [this, star] { Star(star).child("xingqiu").setActive(true); });
      // Looking only to the next column and the next row gives each pair of neighbours one line,
      // and none leads out of the grid.
      if (CellOf(star).column + 1 < sky.width) AddLine(star, star + 1);
      if (CellOf(star).row + 1 < sky.height) AddLine(star, star + sky.width);
    }
    tween(tiban, 1).delay(2).yTo(boardShown);
    if (round < 3) after(2, [this] { Say(code() + "TimukuangYidong"); });
    after(2.4, [this] { NextQuestion(); });  // the board tells the way
    // The last star appears after 0.1 * (count - 1) seconds, so a sky of 40 needs 4 seconds where
    // a small one keeps to 3.
    co_await seconds(std::max(3., 0.1 * starCount()));
    Launch();
  }

  void AddLine(int a, int b) {
    Node& line = presetLine->clone(tempLines);
    line.position = (Star(a).position + Star(b).position) * 0.5f;
    line.rotation.z = b == a + 1 ? 0 : 90;
    // The picture is stretched to span the whole distance, whatever its own width.
    line.scale.x = distanceBetween(Star(a).position, Star(b).position) / line.size.x;
    line.setActive(true);
    starsLineMap[{a, b}] = line;
  }

  void Launch() {
    lastDir = {};
    feichuan->position = Star(0).position;
    feichuan->rotation = {};
    hongqi->position = themeStars.back()->position + Vec{50, 0};
    feichuan->setActive(true);
    hongqi->setActive(true);
    feichuan->anim().play("pulse", Loop);
  }

  // With lit false the whole sky goes dark; with true only the neighbours of the route's last star
  // glow.
  void HightLightRound(bool lit) override {
    for (int star = 0; star < starCount(); ++star)
      Star(star).child("xingqiu_liang").setActive(lit && AreNeighbours(star, moveRotes.back()));
  }

  Routine Advance(int from, int to) override {
    co_await Fly(from, to, Ease::OutQuad);
    LightLine(from, to, true);
  }

  Routine GoBack(int from, int to, bool) override {
    co_await Fly(from, to, Ease::Linear);
    LightLine(from, to, false);
  }

  Routine Stumble() override {
    feichuan->anim().play("huidacuowu");
    SoundMgr::Instance()->PlayEffectError();
    Mascot::AllReact(node(), false);
    co_await seconds(1);
    feichuan->anim().play("pulse", Loop);
  }

  Routine Arrive() override {
    co_await Won(1, 2.5, 1);
    if (RoundFollows()) DoGameFadeOut();
    co_await seconds(1);
  }

  Routine Fly(int from, int to, Ease ease) {
    const Cell way = CellOf(to) - CellOf(from);
    // A step to a higher row gives -180, one to the right -90, one to the left 90, and one to a
    // lower row 0, the heading at launch.
    const float heading = way.row > 0 ? -180 : -90 * float(way.column);
    // exchange stores the new direction and hands back the old one, so a straight run goes on
    // without the pause for a turn.
    if (std::exchange(lastDir, way) != way) co_await tween(feichuan, 0.3).turnTo({0, 0, heading});
    Say(code() + "FeichuanZuoyouYidong");
    co_await tween(feichuan, 0.5).moveTo(Star(to).position).ease(ease);
    Hush(code() + "FeichuanZuoyouYidong");
  }

  void DoGameFadeOut() {
    Say(code() + "Zhuanchang");
    front->PlayEffect();
    tiban->position.y = boardAway;
    feichuan->setActive(false);
    hongqi->setActive(false);
    HideAll("theme");
    // starsLineMap keeps its entries for these lines until Build clears it, so no line may be lit
    // in between.
    tempLines->destroyChildren();
  }
};
COMPONENT(GamePrimaryT26L5)

}  // namespace app
