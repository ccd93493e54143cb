// The way out of the mine: the bear is led past the soldiers by three buttons, each of which works only so often.
// Leaving the streets, meeting a soldier or running out of presses fails the attempt, and new soldiers come.
#include "app/core/SoundMgr.h"
#include "app/games/units31-36/RoutePlan.h"
#include "app/gameshell/LevelGame.h"
#include "engine/lists.h"

namespace app {

// Each attempt draws a plan, lays it out on the streets and lets the child steer. The logical
// place, current and curDir, is set at the start of a step, and the walker's tween follows it.
struct GamePrimaryT31L5 : LevelGame {
  static constexpr double enterAniTime = 1, playerMoveTime = 1;

  std::vector<Ref<Node>> levels, jixiebing, buttons;  // the last by RoutePlan::Press
  Ref<Node> levelRoot, btnRoot, walker, xiaoxing, men_ruchang, men_chuchang, caidai;
  FIELDS(LevelGame, levels, jixiebing, buttons, levelRoot, btnRoot, walker, xiaoxing, men_ruchang, men_chuchang, caidai)

  RoutePlan plan = {};
  Vec zeroPos, space;  // of the crossings
  Cell current, curDir;
  bool isCaught = false;

  GamePrimaryT31L5() {
    pace = {.title = 4, .next = 3, .again = 3, .win = 3, .lose = 3, .end = 3};
    countsFeedback = false;
    ConstReplayQuestionTime = 30;                      // planning takes a while
    choices.keepsOrder = choices.takesRepeats = true;  // a quick child names the next turns while the bear still walks
  }

  Routine RefreshGame() override {
    // A plan without soldiers means that no attempt has been made yet, so there is nothing to
    // slide out.
    if (!plan.soldiers.empty()) co_await Slide(-1240, 940);
    ResetGame();
    // This order differs from that of buttons, which follows RoutePlan::Press; Steer therefore
    // looks a press up by its node.
    SetChoices({buttons[RoutePlan::Right], buttons[RoutePlan::Straight], buttons[RoutePlan::Left]});
    Say("EffectMove2");
    co_await Slide(-98, 455);
    Say(introduction());
    after(1, {this, &GamePrimaryT31L5::PlayBtnAni});
    co_await PassDoor(men_ruchang, "ruchang");
    walker->setActive(true);
    co_await Steer();
    // Steer also ends when the bear is caught, hits the fence or has no presses left, so its place
    // alone tells success.
    if (current == plan.level.exit) co_await SuccessGame();
    else FailedGame();
  }

  Tween Slide(float levelX, float buttonsX) {
    // Both slides take the same time, so awaiting the returned one covers the other.
    tween(levelRoot, enterAniTime).xTo(levelX);
    return tween(btnRoot, enterAniTime).xTo(buttonsX);
  }

  // ---- an attempt is set up ----

  Vec PlaceOf(Cell cell) const { return zeroPos + Vec{float(cell.column), float(cell.row)} * space; }

  void ResetGame() {
    // The presses left from the last attempt go into the new draw. The plan must come first, since
    // measuring the streets needs its grid, and PlaceOf needs the measures.
    plan = RoutePlan::Draw(RoutePlan::levels[gameIndex], plan.counts);
    for (size_t i = 0; i < levels.size(); ++i) levels[i]->setActive(int(i) == gameIndex);
    MeasureStreets(levels[size_t(gameIndex)]->children());
    current = RoutePlan::start;
    isCaught = false;
    walker->setActive(false);
    walker->position = PlaceOf(current);
    Face(RoutePlan::north, "daiji");
    men_ruchang->position.x = PlaceOf(current).x;
    men_chuchang->position.x = PlaceOf(plan.level.exit).x;
    for (size_t i = 0; i < jixiebing.size(); ++i) {
      jixiebing[i]->setActive(i < plan.soldiers.size());
      // Soldier node i stands for entry i of the plan, which DeathMove relies on; spare nodes are
      // hidden.
      if (i < plan.soldiers.size()) jixiebing[i]->position = PlaceOf(plan.soldiers[i]);
      jixiebing[i]->anim().play("daiji", Loop);
    }
    ShowCounts();
  }

  // The blocks lie between the crossings, in reading order.
  void MeasureStreets(const std::vector<Node*>& blocks) {
    const Grid& grid = plan.level.grid;
    const Vec first = blocks[0]->position;
    // There is one block fewer than crossings each way, so block columns - 1 is the first of the
    // second row. The two differences give the street's width and height.
    space = {blocks[1]->position.x - first.x, first.y - blocks[size_t(grid.columns - 1)]->position.y};
    // Crossing (0, 0) lies half a street left of the first block and below it. With 4 rows of
    // crossings there are 3 of blocks, and the top one is 4 - 1.5 = 2.5 streets above row 0.
    zeroPos = first - space * Vec{0.5f, float(grid.rows) - 1.5f};
  }

  void ShowCounts() {
    static const Color some = "#E8742D", none = "#686868";
    for (size_t press = 0; press < buttons.size(); ++press) {
      const int count = plan.counts[press];
      Text& text = buttons[press]->child("Text").get<Text>();
      text.text = std::to_string(count);
      text.color = count > 0 ? some : none;
      buttons[press]->child("hui").setActive(count == 0);
    }
  }
  void PlayBtnAni() {
    for (const Ref<Node>& button : buttons) button->anim().play("suofang");
  }

  Routine PassDoor(Ref<Node> door, std::string clip) {
    StartLoop("T31L5Walk");
    co_await door->anim().play(clip);
    Hush("T31L5Walk");
  }

  // ---- the walk ----

  // Until the bear is at the exit, or never will be.
  Routine Steer() {
    // Counts{} is all zeros, so one remaining press of any kind keeps the walk going.
    while (current != plan.level.exit && !isCaught && plan.counts != RoutePlan::Counts{}) {
      co_await Choose();
      const auto press = RoutePlan::Press(indexIn(buttons, chosen));
      // An empty button is passed over without a penalty.
      if (plan.counts[press] == 0) continue;
      const Cell way = RoutePlan::Turned(curDir, press);
      // Checked before the press is paid for, so running into the fence costs none. As current
      // stays put, RefreshGame takes this as a failure.
      if (!plan.level.grid.Holds(current + way)) {
        co_await BumpAtFence(way);
        break;
      }
      if (--plan.counts[press] > 0) chosen->anim().play("dianji");
      ShowCounts();
      Say("T31L5Click");
      co_await PlayerMovement(way);
    }
  }

  void Face(Cell way, const std::string& action) {
    curDir = way;
    // Going south keeps the mirroring of the step before.
    if (way != RoutePlan::south) xiaoxing->scale.x = way == RoutePlan::west ? -1 : 1;
    // Degrees counted from north: west (-1, 0) gives 90, east -90 and south 180.
    walker->child("heading").rotation.z = std::atan2(float(-way.column), float(way.row)) / degree;
    xiaoxing->anim().play((way == RoutePlan::north ? "B_" : way == RoutePlan::south ? "Z_" : "C_") + action, Loop);
  }

  Routine PlayerMovement(Cell way) {
    Face(way, "zou");
    current = current + way;
    isCaught = plan.HasSoldier(current);
    // A soldier is met half way. Time and distance are halved alike, so the bear's speed stays the
    // same.
    const float part = isCaught ? 0.5f : 1;
    StartLoop("T31L5Walk");
    co_await tween(walker, playerMoveTime * part).moveBy((PlaceOf(current) - walker->position) * part);
    Hush("T31L5Walk");
    if (isCaught) co_await DeathMove();
    else Face(way, "daiji");
  }

  Routine BumpAtFence(Cell way) {
    constexpr double there = 0.25;  // seconds
    Face(way, "zou");
    const Vec before = walker->position;
    // About a third of a street out and then back to the crossing; current does not change.
    co_await tween(walker, there).moveTo(before + Vec{float(way.column), float(way.row)} * space * 0.35f);
    Say("T31L5Hit");
    co_await tween(walker, there).moveTo(before).ease(Ease::OutBack);
  }

  Routine DeathMove() {
    Say("T31L5EnemyAttack");
    Say("T31L5Hit");
    // The soldier's place in the plan is also its index among the nodes, so this needs current to
    // be a soldier's cell.
    jixiebing[size_t(indexIn(plan.soldiers, current))]->anim().play("gongji");
    co_await xiaoxing->anim().play("beigongji");
  }

  // ---- its end ----

  Routine SuccessGame() {
    walker->setActive(false);
    co_await PassDoor(men_chuchang, "chuchang");
    Say("T31L5PassLevel");
    // Shown after the last level, and not in Pk.
    caidai->setActive(!IsPk() && gameIndex == maxGameIndex);
    chosen = men_chuchang;  // the mark stands there
    Correct();
  }

  void FailedGame() {
    Say("T31L5Failed");
    Say("T31L5FailLevel");
    xiaoxing->anim().play("shibai", Loop);
    chosen = walker;
    Error();
  }

  // The bear goes a way that was free.
  Routine ShowWhatWasRight() override {
    constexpr double hurry = 0.2;  // seconds from crossing to crossing
    co_await seconds(0.5);
    // A local cell, so the demonstration leaves current as the attempt ended.
    Cell at = RoutePlan::start;
    walker->position = PlaceOf(at);
    for (const Cell next : plan.wayOut) {
      // The difference must be a single step, because Face compares it with the compass
      // directions; wayOut therefore begins at a neighbour of the start.
      Face(next - at, "zou");
      co_await tween(walker, hurry).moveTo(PlaceOf(next)).ease(Ease::Linear);
      at = next;
    }
  }
};
COMPONENT(GamePrimaryT31L5)

}  // namespace app
