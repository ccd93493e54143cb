// Lighting the board: the child lays pieces on dark cells, and each lights whole lines. When all shine, the bear and
// the boss trade blows; the third board fells the boss. Nothing counts as wrong.
#include "app/games/common/Battle.h"
#include "app/games/common/Staging.h"
#include "app/games/units31-36/LightBoard.h"
#include "app/gameshell/StepGame.h"
#include "engine/world.h"

namespace app {

// The board as it is seen: its cells, the tray, and the lines that a piece in hand would light.
class T36L4Level : public Component {
 public:
  static constexpr float TIBAN_POSY = 900;
  Ref<Node> ques, answer, cellTemplate, pieceTemplate;
  std::vector<std::string> icons;  // of the shapes from 1 on
  FIELDS(Component, ques, answer, cellTemplate, pieceTemplate, icons)

  struct TrayPlace {
    Ref<Node> node;
    SqhereEnum shape;
    bool isFilled = true;
  };
  LightBoard board;
  std::vector<Ref<Node>> quesBtnArr;  // as the board's places
  std::vector<TrayPlace> answerBtnArr;

  void Init(const LightPuzzle& puzzle) {
    constexpr Vec pitch = {46, -80};
    const float trayPitch = puzzle.tray.size() == 2 ? 250 : 116;  // the hand has room between two
    node().position = {0, TIBAN_POSY};
    board = LightBoard::Read(puzzle.plan);
    Cell last;
    for (const LightBoard::Place& place : board.places)
      last = {std::max(last.column, place.cell.column), place.cell.row};
    for (const LightBoard::Place& place : board.places) {
      const Vec fromMiddle = {float(2 * place.cell.column - last.column), float(2 * place.cell.row - last.row)};
      quesBtnArr.push_back(Staging::spawn(*cellTemplate, *ques, fromMiddle * pitch * 0.5f));
      quesBtnArr.back()->child("huise").setActive(place.isLocked);
    }
    for (const char digit : puzzle.tray) {
      const float x = (float(answerBtnArr.size()) - float(puzzle.tray.size() - 1) / 2) * trayPitch;
      answerBtnArr.push_back({Staging::spawn(*pieceTemplate, *answer, {x, 0}), SqhereEnum(digit - '0')});
      ShowIcon(answerBtnArr.back().node->child("tu"), answerBtnArr.back().shape);
    }
    Refresh();
  }

  void ShowIcon(Node& icon, SqhereEnum shape) const {
    icon.setActive(shape != SqhereEnum::None);
    if (icon.active()) imageOf(icon) = icons.at(size_t(shape) - 1);
  }
  LightBoard::Place* PlaceOf(Ref<Node> cell) {
    const auto found = std::ranges::find(quesBtnArr, cell);
    return found == quesBtnArr.end() ? nullptr : &board.places[size_t(found - quesBtnArr.begin())];
  }
  Ref<Node> AnyLaid() {  // that can be taken back
    const auto isLaid = [this](const Ref<Node>& cell) {
      return !PlaceOf(cell)->isLocked && PlaceOf(cell)->piece != SqhereEnum::None;
    };
    const auto found = std::ranges::find_if(quesBtnArr, isLaid);
    return found == quesBtnArr.end() ? Ref<Node>() : *found;
  }
  Ref<Node> CellAt(Vec worldPlace) const {
    constexpr float radius = 48;
    for (const Ref<Node>& cell : quesBtnArr)
      if (lengthOf(cell->frame().in(worldPlace)) < radius) return cell;
    return {};
  }

  // With a cell, the lines of that shape through it are shown as a preview.
  void Refresh(Ref<Node> previewed = {}, SqhereEnum shape = SqhereEnum::None) {
    for (size_t i = 0; i < quesBtnArr.size(); ++i) {
      const LightBoard::Place& place = board.places[i];
      Node& cell = *quesBtnArr[i];
      cell.child("cover").setActive(!board.IsLit(place));
      cell.child("tips").setActive(previewed && LightBoard::Lights(shape, PlaceOf(previewed)->cell, place.cell));
      cell.child("select").setActive(place.piece != SqhereEnum::None);
      ShowIcon(cell.child("tu"), place.piece);
    }
  }

  void LightUpSqhere(Ref<Node> cell, SqhereEnum shape) {
    PlaceOf(cell)->piece = shape;
    Refresh();
    for (const Ref<Node>& other : quesBtnArr)
      if (LightBoard::Lights(shape, PlaceOf(cell)->cell, PlaceOf(other)->cell)) Pop(other->child("ball"), 0.1);
    Pop(cell->child("tu"), 0.2);
    Pop(cell->child("select"), 0.2);
  }

  // The markers of the latest piece and of one more pulse, to tell that pieces on the board can be moved.
  Routine PulseMarkers(Ref<Node> latest) {
    Ref<Node> preSeletBtn;
    for (const Ref<Node>& cell : quesBtnArr)
      if (cell != latest && cell->child("select").active() && !PlaceOf(cell)->isLocked) preSeletBtn = cell;
    while (true) {
      co_await seconds(0.8);
      for (const Ref<Node>& cell : {preSeletBtn, latest})
        if (cell) tween(cell->child("select"), 0.25).scaleTo(1.15f).yoyo();
    }
  }

 private:
  void Pop(Node& part, double time) {
    part.scale = {1, 1, 1};
    tween(part, time).scaleTo(0.8f).yoyo();
  }
};
COMPONENT(T36L4Level)

struct GamePrimaryT36L4 : StepGame {
  std::vector<Ref<Node>> xiaoxingHealthArr, bossHealthArr;
  Ref<Node> levelPrefab, levelParent, ghost, xiaoxing_spine, Boss_spine, qzRoot, bossRoot, xiaoxingshengming,
      bossshengming;
  FIELDS(StepGame, xiaoxingHealthArr, bossHealthArr, levelPrefab, levelParent, ghost, xiaoxing_spine, Boss_spine,
         qzRoot, bossRoot, xiaoxingshengming, bossshengming)

  static constexpr int HEALTH_COUNT = 20;
  static constexpr double secondsASegment = 0.2;  // that the boss loses
  static constexpr float HEALTH_MOV_POY = 324;

  Ref<T36L4Level> curLevel;
  SqhereEnum currSqhere = SqhereEnum::None;  // the piece in hand
  Ref<Node> targetSqhere;                    // what shows it
  Ref<Node> pointerEnter, lightOutObj;       // the cell that it is over; the same, if it may land there
  int finger = -1;                           // that holds it
  Routine pulsing;
  int qzBloodIndex = 0, bossBloodIndex = 0;  // segments lost
  int HEALTH_COUNT_QZ = 0;                   // by the latest blow

  GamePrimaryT36L4() {
    choices.coneFrom = 30;
    timesPrologue = false;
  }

  // Up from the middle of the tray. Once some balls are laid it takes one that still lies there, and when none does and
  // the board is dark yet, one back from the board.
  void AimHand() override {
    constexpr float inTheTray = -250, above = -150;  // further down the screen's edge would cut off the hand
    stroke = {{0, inTheTray}, {0, above}};
    if (!curLevel) return;
    const auto& tray = curLevel->answerBtnArr;
    if (std::ranges::all_of(tray, &T36L4Level::TrayPlace::isFilled)) return;
    if (const auto left = std::ranges::find(tray, true, &T36L4Level::TrayPlace::isFilled); left != tray.end()) {
      const float x = InScene(*left->node).x;
      stroke = {{x, inTheTray}, {x, above}};
    } else if (const Ref<Node> laid = curLevel->AnyLaid()) {
      const Vec ball = InScene(*laid);
      stroke = {ball, {ball.x, inTheTray}};
    }
  }

  Routine Prologue() override {
    BloodEnter();
    co_return;
  }
  void BloodEnter() {
    Say("T36L4SmallTexEnter");
    for (const Ref<Node>& bar : {xiaoxingshengming, bossshengming})
      tween(bar, 1).yTo(HEALTH_MOV_POY).ease(Ease::OutExpo);  // there before the question's line
  }

  // For the scene to call: both walk to their places; the choice under the ring pulses.
  OPERATIONS(StepGame, InitCharacterEnter, ScaleBtn)
  void InitCharacterEnter() {
    for (const Ref<Node>& layer : {qzRoot, bossRoot}) tween(layer, 2).xTo(0).ease(Ease::Linear);
  }
  void ScaleBtn() {
    if (Input::focus) tween(Input::focus, 0.15).scaleTo(1.25f).yoyo();
  }

  Routine PlayLayer(int) override {
    levelParent->destroyChildren();
    co_await seconds(0.2);
    Battle::idle(*xiaoxing_spine);
    Battle::idle(*Boss_spine);
    curLevel = Staging::spawn(*levelPrefab, *levelParent).get<T36L4Level>();
    curLevel->Init(lightPuzzles[currentRound - 1][Random::between(0, int(std::size(lightPuzzles[0])) - 1)]);
    RegisterBtnListener();
    isGameStart = true;
    Say("T36L4BigTexEnter");
    co_await tween(curLevel->node(), 1).yTo(0);
    AskTask();
    co_await UntilDecided(PlayByRemote());
    co_await Currect();
  }

  void RegisterBtnListener() {
    Nodes all;
    for (const T36L4Level::TrayPlace& place : curLevel->answerBtnArr) all.push_back(place.node);
    all.insert(all.end(), curLevel->quesBtnArr.begin(), curLevel->quesBtnArr.end());
    for (const Ref<Node>& thing : all) {
      Touch& touch = thing->add<Touch>();
      touch.down.add([thing, this] { OnBtnDown(thing); });
      touch.drag.add({this, &GamePrimaryT36L4::OnBtnDrag});
      touch.up.add({this, &GamePrimaryT36L4::OnBtnUp});
    }
    SetChoices(all);
  }

  // ---- the piece in hand ----

  bool IsHolding() const { return currSqhere != SqhereEnum::None; }

  void Take(Ref<Node> thing) {
    pulsing.stop();
    pointerEnter = lightOutObj = {};
    if (LightBoard::Place* place = curLevel->PlaceOf(thing)) {
      if (place->isLocked || place->piece == SqhereEnum::None) return;
      currSqhere = std::exchange(place->piece, SqhereEnum::None);
      pointerEnter = lightOutObj = thing;
      Say("T36L4Drag");
      curLevel->Refresh(thing, currSqhere);
    } else {
      T36L4Level::TrayPlace& tray = *std::ranges::find(curLevel->answerBtnArr, thing, &T36L4Level::TrayPlace::node);
      if (!thing->child("tu").active()) return;
      tray.isFilled = false;
      thing->child("tu").setActive(false);
      currSqhere = tray.shape;
    }
    targetSqhere = Staging::spawn(*ghost, curLevel->node());
    curLevel->ShowIcon(*targetSqhere, currSqhere);
    for (const auto& [beam, way] : {std::pair("across", Cell{2, 0}), {"falling", {1, 1}}, {"rising", {1, -1}}})
      targetSqhere->child(beam).setActive(LightBoard::Lights(currSqhere, {}, way));
    targetSqhere->setWorldPosition(thing->worldPosition());
  }

  void HoldOver(Ref<Node> cell) {  // absent: beside the board
    if (std::exchange(pointerEnter, cell) == cell) return;
    const bool isDark = cell && !curLevel->board.IsLit(*curLevel->PlaceOf(cell));
    lightOutObj = isDark ? cell : Ref<Node>();
    if (cell) Say(isDark ? "T36L4Drag" : "T36L4Overlap");
    curLevel->Refresh(lightOutObj, currSqhere);
  }

  void LetGo() {
    const SqhereEnum shape = std::exchange(currSqhere, SqhereEnum::None);
    if (!lightOutObj) return AnsBtnDisplay(shape);
    targetSqhere->destroy();
    Say("T36L4LightUp");
    curLevel->LightUpSqhere(lightOutObj, shape);
    if (curLevel->board.isCorrect()) Decide(true);
    else pulsing = curLevel->PulseMarkers(lightOutObj);
  }

  void AnsBtnDisplay(SqhereEnum shape) {
    T36L4Level::TrayPlace& home = *std::ranges::find_if(
        curLevel->answerBtnArr, [shape](const auto& place) { return place.shape == shape && !place.isFilled; });
    home.isFilled = true;
    after(0.2, [this] { Say("T36L4BackTiBan"); });
    tween(targetSqhere, 0.5).worldTo(home.node->worldPosition()).then([flying = targetSqhere, place = home.node] {
      flying->destroy();
      place->child("tu").setActive(true);
    });
  }

  // ---- by finger: drag it ----

  void OnBtnDown(Ref<Node> thing) {
    if (!IsPlaying() || finger >= 0) return;
    if (IsHolding()) LetGo();  // the remote had it
    if (IsPlaying()) Take(thing);
    if (IsHolding()) finger = Input::pointer().finger;
    Acted();
  }
  void OnBtnDrag(Vec place) {
    if (finger != Input::pointer().finger) return;
    targetSqhere->setWorldPosition(place * (1 / World::unit));
    HoldOver(curLevel->CellAt(place * (1 / World::unit)));
  }
  void OnBtnUp() {
    if (finger != Input::pointer().finger) return;
    finger = -1;
    LetGo();
  }

  // ---- by remote: OK takes it, it follows the ring, and OK lets it go ----

  Routine PlayByRemote() {
    while (true) {
      co_await Choose();
      if (!ByRemote() || finger >= 0) continue;
      if (IsHolding()) LetGo();
      else Take(chosen);
      if (curLevel->board.isCorrect()) co_return;
    }
  }
  void GameUpdate() override {
    constexpr Vec lifted = {18, 22};
    const Ref<Node> under = Input::focus;
    if (!IsHolding() || finger >= 0 || !under || !under->find("tu")) return;
    targetSqhere->setWorldPosition(under->frame().out(lifted));
    HoldOver(curLevel->PlaceOf(under) ? under : Ref<Node>());
  }

  // ---- the fight ----

  Routine Currect() {
    chosen = {};
    co_await seconds(1);
    WonAtOnce(3.8 + secondsASegment * (HEALTH_COUNT - bossBloodIndex));  // until the boss has fallen
    co_await seconds(0.8);
    Say("T36L4BigTexOut");
    tween(curLevel->node(), 1).yTo(T36L4Level::TIBAN_POSY);
    co_await seconds(0.5);
    const std::string step = std::to_string(currentRound);
    co_await XiaoXingAttack(step);
    co_await BossBeAttack(step);
    if (currentRound < roundCount) {
      co_await BossAttack(step);
      co_await XiaoXingBeAttack(step);
    }
    co_await seconds(IsPk() ? untilBattleIsWon : RoundFollows() ? 1.4 : 1);
  }

  Routine XiaoXingAttack(std::string step) {
    Say("T36L4QZAttack" + step);
    xiaoxing_spine->moveTo(bossRoot);  // in front of him
    xiaoxing_spine->anim().playThenLoop("gongji" + step, "daiji");
    co_await seconds(1.5);
  }
  Routine BossBeAttack(std::string step) {
    const bool falls = currentRound == roundCount;
    const int lost = falls ? HEALTH_COUNT - bossBloodIndex : Random::between(5, 6);
    Boss_spine->anim().play("beigongji" + step);
    if (!falls) Boss_spine->anim().queue("daiji", Loop);
    for (int i = 0; i < lost; ++i) {
      bossHealthArr[size_t(HEALTH_COUNT - ++bossBloodIndex)]->setActive(false);
      co_await seconds(secondsASegment);
    }
  }
  Routine BossAttack(std::string step) {
    co_await seconds(0.1);
    xiaoxing_spine->moveTo(qzRoot);
    Say("T36L4BossAttack" + step);
    Boss_spine->anim().playThenLoop("gongji" + step, "daiji");
    co_await seconds(1.2);
  }
  Routine XiaoXingBeAttack(std::string step) {
    HEALTH_COUNT_QZ = HEALTH_COUNT_QZ > 9 ? 9 : Random::between(9, 10);  // one segment always stays
    xiaoxing_spine->anim().playThenLoop("beigongji" + step, "daiji");
    Say("T36L4XiaoXingBeAttacked");
    for (int i = 0; i < HEALTH_COUNT_QZ; ++i) {
      xiaoxingHealthArr[size_t(qzBloodIndex++)]->setActive(false);
      co_await seconds(0.15);
    }
    xiaoxing_spine->anim().playThenLoop("huidazhengque", "daiji");  // the board is lit, and so he has won
    co_await seconds(1);
  }
};
COMPONENT(GamePrimaryT36L4)

}  // namespace app
