// A call for help names a floor and a side. The child drives the engine below that window, raises the ladder to it and
// presses the star.
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

// ShowSubject draws currectSelect once a round and GameUpdate moves only userSelect. Firing
// compares the two, and OnStart repeats FindNobody and Act until the round is passed, then lets
// Rescue clear the scene.
struct GamePrimaryT6L3 : RoundGame {
  // Only positions 1 to 9, on floors 5 to 3, can hold a caller. Fires may also take 10 to 14, and
  // the lowest floor that can be steered to is 10 to 12.
  static constexpr int columns = 3, topFloor = 5, lowestFloor = 2, windowCount = 9, firePlaces = 14, figures = 4;
  static constexpr float apart = 170, storey = 92, offScreen = 960, ladderDown = -204;

  struct Spot {  // on the house front; positions count from 1 at the top left
    int column, floor;
    // Position 5 gives column 4 % 3 + 1 = 2 and floor 5 - 4 / 3 = 4; position() leads back with 2
    // + 3 * (5 - 4) = 5.
    static Spot At(int position) { return {(position - 1) % columns + 1, topFloor - (position - 1) / columns}; }
    int position() const { return column + columns * (topFloor - floor); }
  };

  Ref<Node> car, ladder, windows, fires, passengers, callBoard, floors;
  Ref<Steering> steering;
  FIELDS(RoundGame, car, ladder, windows, fires, passengers, callBoard, floors, steering)

  Spot currectSelect = {}, userSelect = {};
  int person = 0;  // which figure waits to be rescued
  // Kept so that a new press can stop the movement still under way before it starts its own.
  Tween driving, lifting;

  GamePrimaryT6L3() {
    pace = {.title = 5, .introduce = 5, .start = 5, .roundEnd = 0};
    ConstReplayQuestionTime = 11;
    presses = {"Left", "Up"};
    choices.keepsOrder = true;  // a quick child sets out for the window while the call still sounds
  }

  // Positions, floors and figures count from 1, children from 0.
  static Node& Nth(const Node& group, int number) { return group.nth(number - 1); }
  // Figure 0 matches no child and so hides them all.
  static void ShowFigure(Node& group, int figure) {
    for (int i = 1; i <= figures; ++i) Nth(group, i).setActive(i == figure);
  }

  Routine OnStart(int round) override {
    if (round == firstRound()) co_await Listen();
    co_await ShowSubject();
    ShowControls();
    co_await Act();
    while (!isPass) {
      co_await FindNobody();
      co_await Act();
    }
    co_await Rescue();
    // Earlier rounds end here with their loops still sounding; only the last one goes on to hush
    // them.
    if (round < lastRound()) co_return;
    if (!IsPk()) co_await seconds(1.5);
    HushLoops();
  }

  // ---- the call ----
  Routine ShowSubject() {
    StartLoop("T6L3Fire", 0.5f);
    StartLoop("T6L3Car");
    std::vector<int> calm = LightFires();
    currectSelect = Spot::At(Random::pick(calm));
    person = Random::between(1, figures);
    CallForHelp();
    Random::shuffle(calm);  // whoever looks out tells nothing of the caller
    // Four fires leave at least five of the nine windows calm, so calm[i] exists for each of the
    // four figures.
    for (size_t i = 0; i < figures; ++i) ShowFigure(Nth(*windows, calm[i]), Random::between(1, figures));

    ShowFigure(*passengers, 0);
    car->position.x = offScreen;
    // The engine comes in from the right to the right-hand column on the lowest floor, position
    // 12, where nobody ever calls. Drive and Lift read userSelect, so it has to be set before
    // them.
    userSelect = {columns, lowestFloor};
    Drive();
    Lift();
    co_await seconds(1);
    callBoard->child("where").setActive(true);  // one thing after the other, as the voice tells them
    co_await seconds(2);
    for (Node* window : windows->children()) ShowFigure(*window, 0);
  }

  // Answers the windows that do not burn.
  std::vector<int> LightFires() {
    const std::vector<int> fires_index = Random::distinct(4, 1, firePlaces);
    std::vector<int> calm;
    for (int position = 1; position <= firePlaces; ++position) {
      const bool burns = isAmong(fires_index, position);
      Nth(*fires, position).setActive(burns);
      // Places beyond the ninth can burn but never count as calm, which keeps the caller at a real
      // window.
      if (!burns && position <= windowCount) calm.push_back(position);
    }
    return calm;
  }

  // For position 5 the board reads 4楼 and 中间, and the voice is T6L3Help4c. The side stays hidden
  // until ShowSubject reveals it a second later.
  void CallForHelp() {
    static constexpr struct {
      const char *letter, *word;
    } sides[columns] = {{"l", "左边"}, {"c", "中间"}, {"r", "右边"}};
    const auto& side = sides[currectSelect.column - 1];
    const std::string floor = std::to_string(currectSelect.floor);
    setText(callBoard->child("floor"), floor + "楼");
    Node& where = callBoard->child("where");
    where.setActive(false);
    setText(where.child("side"), side.word);
    where.child("sides").showOnly(side.letter);
    callBoard->setActive(true);
    Ask("开到" + floor + "楼" + side.word + "，来救我！", "T6L3Help" + floor + side.letter);
  }

  // ---- steering ----
  void ShowControls() {
    steering->node().alpha = 1;
    steering->node("Attack").get<Touch>().steers = false;  // it gives the answer
  }

  void GameUpdate() override {
    const Cell way = steering->Pressed();
    if (way != Cell()) SoundMgr::Instance()->PlayEffectSelect();
    if (way.column != 0) {
      // At the outer columns the clamp keeps the old value, and Drive merely heads for the same
      // place again.
      userSelect.column = std::clamp(userSelect.column + way.column, 1, columns);
      Drive();
    }
    if (way.row != 0) {
      // Rows count downwards and floors upwards, so a press up, row -1, adds a floor.
      const int floor = userSelect.floor - way.row;
      if (floor < lowestFloor || floor > topFloor) return;
      userSelect.floor = floor;
      Say("T6L3Lift");
      Lift();
    }
    if (!steering->Fired()) return;
    SoundMgr::Instance()->PlayEffectConfirm();
    // Judged by the place steered to, not by where the car and ladder are on their way, so the
    // child may fire before they arrive.
    Decide(userSelect.position() == currectSelect.position());
  }

  void Drive() {
    driving.stop();
    // Columns 1, 2 and 3 lie at -170, 0 and 170.
    driving = tween(car, 1).xTo(float(userSelect.column - 2) * apart);
  }
  void Lift() {
    constexpr float atLowestFloor = -98, pale = 0.35f;
    lifting.stop();
    steering->node("Attack").alpha = userSelect.floor > lowestFloor ? 1 : pale;  // nobody calls from the lowest floor
    // Floors 2 to 5 put the ladder at -98, -6, 86 and 178.
    lifting = tween(ladder, 0.5).yTo(atLowestFloor + float(userSelect.floor - lowestFloor) * storey);
  }

  // The angle follows from the car's place alone, so the wheels turn rightly in any movement, even
  // one cut short: at 170 they stand at -357 degrees.
  void late() override {
    constexpr float degreesAUnit = 2.1f;  // the wheels roll
    for (const char* wheel : {"front", "back"}) car->child(wheel).rotation.z = -car->position.x * degreesAUnit;
  }

  // ---- what the ladder finds ----
  Node& FloorSign() const { return Nth(*floors, currectSelect.floor).child("lit"); }
  // Flames flare up at the wrong window for a moment. Whether it burned already is read before
  // they are lit, so that a real fire burns on afterwards and a calm window is calm again.
  Routine FindNobody() {
    CountMiss();
    if (IsPk()) Settle(false, 2.5);
    const Ref<Node> fire = Nth(*fires, userSelect.position());
    const bool burns = fire->active();
    SoundMgr::Instance()->PlayEffectError();
    fire->setActive(true);
    co_await seconds(1);
    SoundMgr::Instance()->PlaySoundError();
    chosen = fire;  // the mark stands beside it
    ShowMark(false);
    fire->setActive(burns);
    FloorSign().setActive(true);  // whoever has missed once sees which floor was meant
    co_await seconds(1.5);
  }

  // The caller appears at the window and then moves to the passengers: the same figure is hidden
  // in one group and shown in the other.
  Routine Rescue() {
    const Ref<Node> window = Nth(*windows, currectSelect.position());
    ++currectCount;
    FloorSign().setActive(false);
    EndQuestion();
    SoundMgr::Instance()->PlayEffectCurrect();
    ShowFigure(*window, person);
    window->anim().play("pop");
    co_await seconds(2);
    SoundMgr::Instance()->PlaySoundCorrect();
    chosen = window;
    ShowMark(true);
    ShowFigure(*window, 0);
    ShowFigure(*passengers, person);
    passengers->anim().play("huidazhengque");
    co_await seconds(1);
    callBoard->setActive(false);
    Say("T6L3Lift");
    // Awaited, so the ladder is down before the engine drives off; from the top floor it takes
    // half a second longer.
    co_await tween(ladder, currectSelect.floor < topFloor ? 1.5 : 2).yTo(ladderDown).ease(Ease::InOutSine);
    // The column number serves as the seconds: 1 from the left, 3 from the right, where the way
    // out is longest.
    co_await tween(car, currectSelect.column).xTo(-offScreen).ease(Ease::InQuad);
  }
};
COMPONENT(GamePrimaryT6L3)

}  // namespace app
