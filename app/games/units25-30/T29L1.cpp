// A little star hops to its spaceship, over pictures in the order of the board.
#include "app/games/common/Battle.h"
#include "app/games/common/StarGridGame.h"
#include "app/games/common/Wipes.h"

namespace app {

// Gives the grid game its looks: Build sets the board and brings the mascot to star 0, Advance and
// GoBack move it one star at a time and keep the lights in step with the route, and Arrive sends
// it off with the ship. The lights are pictures borrowed from texture nodes named after the round.
class GamePrimaryT29L1 : public StarGridGame {
 public:
  std::vector<std::string> theme1Unchoices, theme2Unchoices, theme3Unchoices;
  Ref<Node> tiban, feichuan_spine, xiaoxing_spine;
  Ref<ScreenWipe> front;
  FIELDS(StarGridGame, theme1Unchoices, theme2Unchoices, theme3Unchoices, tiban, feichuan_spine, xiaoxing_spine, front)

 private:
  static constexpr Vec shipPlaces[] = {{470, -262}, {509, -247}, {518, -275}};
  static constexpr Vec mascotPlaces[] = {{-398, 112}, {-492, 135}, {-458, 148}};
  static constexpr double moveTime = 0.5;
  Tween boardFlyTween;

  void SetLight(int star, const std::string& light) {
    const Node& texture = node("ti" + std::to_string(currentRound) + light + "Texture");
    Star(star).child("liang").get<Picture>().image = texture.has<Picture>()->image;
  }

  void SetStarLightOff(int star) { SetLight(star, "LightOff"); }
  void SetStarLightOn(int star) { SetLight(star, "LightOn"); }
  void SetStarTip(int star) { SetLight(star, "Tip"); }

  Routine Build(int round) override {
    // Arrive doesn't wait for the ship to fly off, so an unfinished flight could carry it away
    // from the place set next.
    boardFlyTween.stop();
    feichuan_spine->position = shipPlaces[round - 1];
    feichuan_spine->anim().play("ruchang");
    xiaoxing_spine->position = mascotPlaces[round - 1];
    xiaoxing_spine->scale = {1, 1, 1};
    xiaoxing_spine->anim().play("shanshuo");
    tiban->position.y = 445;
    Say("T29L1TimukuangRuchang");
    tween(tiban, 1).yTo(308);
    themeStars = childrenOf(ShowNumbered("ti", round));
    for (int star = 0; star < starCount(); ++star) SetStarLightOff(star);
    std::vector<std::string>& pool = round == 1 ? theme1Unchoices : round == 2 ? theme2Unchoices : theme3Unchoices;
    SwapFirst(int(pool.size()), pool);
    Deal(pool, "tu", ShowNumbered("tiban", round));
    SetChoices(themeStars);
    co_await seconds(2);
    co_await Hop(PlaceOn(0), 0.7);
    SetStarLightOn(0);
  }

  Vec PlaceOn(int star) const {
    constexpr Vec belowItsMiddle = {0, -36};
    // The place of the parent is added because the mascot isn't positioned within the board of
    // stars. On star 0 it stands at the middle, on the others 36 lower.
    return Star(star).parent()->position + Star(star).position + (star > 0 ? belowItsMiddle : Vec());
  }

  Tween Hop(Vec place, double time = moveTime) {
    Say("T29L1XiaoxingTiaojiao");
    xiaoxing_spine->anim().playThenLoop("tiao", "daiji");
    return tween(xiaoxing_spine, time).moveTo(place).ease(Ease::Linear);
  }

  void Face(int from, int to) {
    // The difference of columns serves as the mirror scale: 1 to the right, -1 to the left. A step
    // up or down gives 0 and keeps the old direction. This holds for single steps only, as a wider
    // one would stretch the figure.
    if (const int way = CellOf(to).column - CellOf(from).column) xiaoxing_spine->scale.x = float(way);
  }

  // Every star that is one step away, whatever its picture.
  void HightLightRound(bool lit) override {
    if (lit) Say("T29L1GeziLiang");
    for (int star = 0; star < starCount(); ++star) {
      // Stars on the route keep their light, or clearing the tips would put it out.
      if (IsOnRoute(star) || !AreNeighbours(star, moveRotes.back())) continue;
      if (lit) SetStarTip(star);
      else SetStarLightOff(star);
    }
  }

  Routine Advance(int from, int to) override {
    Face(from, to);
    co_await Hop(PlaceOn(to));
    SetStarLightOn(to);
  }

  Routine GoBack(int from, int to, bool isFirstStep) override {
    Face(from, to);
    // Going back over several stars pauses between hops, but the first answers the tap at once.
    if (!isFirstStep) co_await seconds(0.3);
    SetStarLightOff(from);
    co_await Hop(PlaceOn(to));
  }

  Routine Stumble() override {
    xiaoxing_spine->anim().playThenLoop("huidacuowu", "daiji");
    Say("T29L1XiaoxingShuaidao");
    co_await seconds(1);
  }

  Routine Arrive() override {
    // Runs beside the praise below, which has its own timing.
    FlyAway();
    tween(tiban, 1).yTo(449);
    co_await Won(1, 5.5, 0.7);
    if (RoundFollows()) DoGameFadeOut();
    co_await seconds(0.7);
  }

  Routine FlyAway() {
    // After a last step to the left the mascot would be mirrored, but the hop to the ship goes
    // right.
    xiaoxing_spine->scale = {1, 1, 1};
    co_await Hop(xiaoxing_spine->position + Vec{150, 0});
    Say("T29L1XiaoxingXiao");
    xiaoxing_spine->anim().play("huidazhengque");
    co_await at(2);
    xiaoxing_spine->anim().play("xiaoshi");
    co_await at(3);
    feichuan_spine->anim().play("chuchang", Loop);
    Say("T29L1FeichuanFeizou");
    boardFlyTween = tween(feichuan_spine, 3).delay(1).moveBy({0, 1200});
  }

  void DoGameFadeOut() {
    Say("T29L1Zhuanchang");
    front->PlayEffect();
    HideAll("ti");
  }
};
COMPONENT(GamePrimaryT29L1)

}  // namespace app
