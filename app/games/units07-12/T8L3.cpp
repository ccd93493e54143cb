// Two friends have twelve pieces each on their grills. Who has more of the food that is asked for? Then they count.
#include "app/games/units07-12/StageChoiceGame.h"
#include "app/gameshell/Mascot.h"
#include "engine/lists.h"

namespace app {
namespace {

using Foods = std::vector<std::string>;
struct Question {
  const char *clip, *text;
  Foods named;
};

const Foods allFoods = {"jichi", "jitui", "qiezi", "rouchang", "shenghao", "xia", "xiangchang", "yu", "yumi"};
const Question skewers = {"T8L3Rouchuan", "谁的肉串多？", {"rouchang"}};
const std::vector<Question> questions[] = {{skewers,
                                            {"T8L3Jitui", "谁的鸡腿多？", {"jitui"}},
                                            {"T8L3Xia", "谁的虾多？", {"xia"}},
                                            {"T8L3Yu", "谁的鱼多？", {"yu"}}},
                                           {{"T8L3Yumi", "谁的玉米多？", {"yumi"}},
                                            {"T8L3Shenghao", "谁的生蚝多？", {"shenghao"}},
                                            skewers,
                                            {"T8L3Xiangchang", "谁的香肠多？", {"xiangchang"}}},
                                           {{"T8L3Shuichan", "谁的海鲜多？", {"shenghao", "xia", "yu"}},
                                            {"T8L3Sucai", "茄子和玉米加起来，谁的多？", {"qiezi", "yumi"}},
                                            {"T8L3Roulei",
                                             "肉和海鲜加起来，谁的多？",
                                             {"jichi", "jitui", "rouchang", "shenghao", "xia", "xiangchang", "yu"}}}};

constexpr int piecesInRow = 6, piecesOnTable = 12, mostNamed = 6;

// Twelve pieces in the order of their places, of which so many are named ones.
Foods layTable(Foods named, int count) {
  Foods others = allFoods, table;
  std::erase_if(others, [&](const std::string& food) { return isAmong(named, food); });
  while (int(table.size()) < count) table.push_back(Random::pick(named));
  while (table.size() < piecesOnTable) {
    const std::string filler = Random::pick(others);
    table.insert(table.begin() + Random::between(0, int(table.size()) - 1), filler);
  }
  return table;
}

}  // namespace

struct GamePrimaryT8L3 : StageChoiceGame {
  struct Side {
    const char *name, *highlight, *cheer, *cry;
    float outwards;
    Vec place;
    Ref<Node> person = {}, grill = {}, table = {};
    Nodes targets = {};  // its pieces of the named food
  };
  static constexpr double countStep = 0.5;  // seconds
  static constexpr float grillY = -146;

  Ref<Node> foods, wish;
  FIELDS(StageChoiceGame, foods, wish)

  Side sides[2] = {{"doutuan", "highLightXiaoxing", "T8L3TDHH", "T8L3TDKU", -1, {-290, -5}},
                   {"mimile", "highLightMimile", "T8L3LLLHH", "T8L3LLLKU", 1, {275, -12}}};
  bool doutuanWin = true;

  GamePrimaryT8L3() {
    ConstReplayQuestionTime = 10;
    replayPause = 3;
    introducesAgain = true;
  }

  void start() override {
    StageChoiceGame::start();
    for (Side& side : sides) {
      const std::string name = side.name;
      side.person = node(name);
      side.grill = node(name + "sShaokaojia");
      side.table = node(name + "sZhuo");
      AlsoChooses(side.person, side.grill);
    }
  }

  Side& winner() { return sides[doutuanWin ? 0 : 1]; }
  Side& loser() { return sides[doutuanWin ? 1 : 0]; }

  Routine StartGame(int stage) override {
    const std::vector<Question>& possible = questions[stage - 1];
    const Question& drawn = possible[size_t(Random::between(0, int(possible.size()) - 1))];
    Ask(drawn.text, drawn.clip);
    wish->showOnly(drawn.clip);
    doutuanWin = Random::between(0, 1) == 1;
    const int fewer = Random::between(1, mostNamed - 1);
    Serve(loser(), drawn.named, fewer);
    Serve(winner(), drawn.named, Random::between(fewer + 1, mostNamed));
    Say("T7L4BigPicEnter");
    for (const Side& side : sides) ComeIn(side);
    right = winner().grill;
    SetChoices({sides[0].grill, sides[1].grill});
    Input::focus = sides[0].grill;
    co_await seconds(1);
    co_await HearOut(2);
  }

  void Serve(Side& side, const Foods& named, int count) {
    for (const Ref<Node>& old : childrenOf(*side.table)) old->destroy();
    side.targets.clear();
    int place = 0;
    for (const std::string& food : layTable(named, count)) {
      Node& piece = foods->child(food).clone(side.table);
      piece.position = {-218 + 85 * float(place % piecesInRow), place < piecesInRow ? 107.f : -60.f};
      if (isAmong(named, food)) side.targets.push_back(piece);
      ++place;
    }
  }

  void ComeIn(const Side& side) {
    node(side.highlight).setActive(false);
    side.person->position = {900 * side.outwards, side.place.y};
    side.grill->position = {1000 * side.outwards, grillY};
    side.person->setActive(true);
    side.grill->setActive(true);
    tween(side.person, 1).moveTo(side.place).ease(Ease::OutQuart);
    tween(side.grill, 1).xTo(300 * side.outwards).ease(Ease::OutQuart);
  }

  Routine OnChoiceGame(Ref<Node> grill) override {
    ShowChosen(grill);
    const double counting = countStep * double(sides[0].targets.size() + sides[1].targets.size() + 1);
    if (grill != right) {
      constexpr double comfort = 1.5;
      Hush(asked);
      React(loser(), false);
      pace.again = comfort + counting;
      OnAnswerError();
      co_await at(comfort);
      if (!IsPk()) CountBoth();
      co_return;
    }
    pace.mark = counting;
    pace.fadeOut = pace.mark + 2.5;
    pace.next = pace.mark + 3.5;
    OnAnswerCorrect();
    CountBoth();
    co_await at(pace.mark);
    React(winner(), true);
  }

  // Only the right one stands in a golden light.
  void ShowChosen(Ref<Node> grill) {
    for (const Side& side : sides) {
      Node& light = node(side.highlight);
      light.setActive(side.grill == grill);
      light.get<Picture>().tint = grill == right ? "#FFE766" : "#B9AEDD";
    }
  }

  Routine CountBoth() {
    for (const Side& side : sides)
      for (const Ref<Node>& piece : side.targets) piece->child("number").setActive(false);
    co_await at(0.1);
    CountAloud(sides[0].targets);
    co_await at(countStep * double(sides[0].targets.size() + 1));
    CountAloud(sides[1].targets);
  }
  Routine CountAloud(Nodes pieces) {
    for (size_t counted = 0; counted < pieces.size(); ++counted) {
      co_await at(countStep * double(counted));
      const std::string number = std::to_string(counted + 1);
      Say("T8L3N" + number);
      pieces[counted]->anim().play("huidazhengque");
      pieces[counted]->child("number").setActive(true);
      setText(pieces[counted]->child("Text"), number);
    }
  }

  void React(const Side& side, bool isGlad) {
    Say(isGlad ? side.cheer : side.cry);
    side.person->child("body").get<Mascot>().React(isGlad);
  }

  void DoGameFadeOut() override {
    Say("T7L4BigPicQuit");
    for (const Side& side : sides) {
      tween(side.person, 1).xTo(1000 * side.outwards).ease(Ease::InOutQuint);
      tween(side.grill, 1).xTo(1000 * side.outwards).ease(Ease::InOutQuint);
    }
  }
};
COMPONENT(GamePrimaryT8L3)

}  // namespace app
