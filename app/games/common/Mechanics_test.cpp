#include "app/games/common/ArcadeWidgets.h"
#include "app/games/common/Countdown.h"
#include "app/games/common/DraggedCopy.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/PieceSlots.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/ActionGame.h"
#include "app/gameshell/BareGame_test.h"
#include "app/gameshell/MobileInputView.h"

namespace app {
namespace {

struct Open : BareGame<ActionGame> {
  using LessonGame::asked, LessonGame::EndQuestion, LessonGame::NextQuestion, LessonGame::right, LessonGame::tipsAlways,
      LessonGame::tipMaxTime;
  Routine StartGame(int) override { co_return; }
  std::function<void()> plays = [] {};
  void GameUpdate() override { plays(); }
};
struct Mechanics : testing::Test {
  BarePlayer<Open> play{1};
  Node& stage = play.game->node("gameContent");
  Mechanics() { play.run(6); }
};

}  // namespace

TEST_F(Mechanics, ABoardIsPressedByFingerAndByRemote) {
  Node& made = stage.add("board");
  addSquare(made, "cursor", {}, 50);
  GridCursor& board = made.add<GridCursor>();
  std::vector<Cell> pressed;
  board.pressed = [&](Cell cell) { pressed.push_back(cell); };
  board.isOpen = [](Cell cell) { return cell != Cell{1, 0}; };
  board.Set(9, 9);
  play.run(0.1);
  for (const Key key : {Key::Up, Key::Right, Key::Enter, Key::Down, Key::Enter}) play.press(key);
  for (const Cell cell : {Cell{1, 0}, Cell{8, 7}, Cell{4, 7}}) play.tapAt(board.grid.PlaceOf(cell));
  for (const Key key : {Key::Left, Key::Enter}) play.press(key);
  play.rules().CloseCtrl();
  play.tapAt({});
  EXPECT_EQ(pressed, (std::vector<Cell>{{2, 0}, {2, 1}, {8, 7}, {4, 7}, {3, 7}}));
}

TEST_F(Mechanics, OnABoardTwoQuickTapsAreOneUnlessTheSameMayBeMeantTwice) {
  for (const bool mayBeMeantTwice : {false, true}) {
    Node& made = stage.add("board");
    addSquare(made, "cursor", {}, 50);
    GridCursor& board = made.add<GridCursor>();
    int presses = 0;
    board.pressed = [&](Cell) { ++presses; };
    play.rules().choices.takesRepeats = mayBeMeantTwice;
    board.Set(9, 9);
    play.run(1);
    for (const Cell cell : {board.cell(), Cell{8, 7}}) {  // under the ring, which fingers do not see, and elsewhere
      presses = 0;
      for (int tap = 0; tap < 2; ++tap) {
        Input::finger(1, true, board.grid.PlaceOf(cell));
        play.run(0.05);
        Input::finger(1, false, board.grid.PlaceOf(cell));
        play.run(0.2);
      }
      EXPECT_EQ(presses, mayBeMeantTwice ? 2 : 1);
      play.run(1);
    }
    made.destroy();
  }
}

TEST_F(Mechanics, OnABoardTheLastPressWhileItIsShutCountsWhenItOpens) {
  Node& made = stage.add("board");
  addSquare(made, "cursor", {}, 50);
  GridCursor& board = made.add<GridCursor>();
  std::vector<Cell> pressed;
  board.pressed = [&](Cell cell) { pressed.push_back(cell); };
  board.Set(9, 9);
  play.run(0.1);
  for (const bool isSameQuestion : {true, false}) {
    play.rules().CloseCtrl();
    for (const Cell cell : {Cell{1, 0}, Cell{8, 7}}) play.tapAt(board.grid.PlaceOf(cell));
    if (!isSameQuestion) play.rules().NextQuestion();
    play.rules().OpenCtrl();
    play.run(0.1);
  }
  EXPECT_EQ(pressed, (std::vector<Cell>{{8, 7}}));
  play.rules().CloseCtrl();
  Input::finger(1, true, {});
  play.run(0.1);
  play.rules().NextQuestion();
  Input::finger(1, false, {});
  play.run(0.1);
  play.rules().OpenCtrl();
  play.run(0.1);
  EXPECT_EQ(pressed.size(), 1u) << "another question came up under the finger";
}

TEST_F(Mechanics, TheArrowKeysBringTheRingOfABoardThatIsShutAndOkIsKept) {
  Node& made = stage.add("board");
  addSquare(made, "cursor", {}, 50);
  GridCursor& board = made.add<GridCursor>();
  std::vector<Cell> pressed;
  board.pressed = [&](Cell cell) { pressed.push_back(cell); };
  board.Set(9, 9);
  play.run(0.1);
  play.rules().CloseCtrl();
  for (const Key key : {Key::Enter, Key::Right, Key::Right, Key::Down}) play.press(key);
  EXPECT_EQ(Input::ring, &made.child("cursor"));
  play.press(Key::Enter);
  EXPECT_TRUE(pressed.empty());
  play.rules().OpenCtrl();
  play.run(0.1);
  EXPECT_EQ(pressed, (std::vector<Cell>{{2, 1}}));
}

TEST(Listening, EndsWithAPressThatFindsTheBoardOpen) {
  BarePlayer<Open> play(1, {.listens = true});
  play.rules().asked = "voiceselectage";
  Node& made = play.game->node("gameContent").add("board");
  addSquare(made, "cursor", {}, 50);
  GridCursor& board = made.add<GridCursor>();
  int presses = 0;
  board.pressed = [&](Cell) { ++presses; };
  board.Set(9, 9);
  ASSERT_TRUE(play.until(10, [&] { return Sound::playing("voiceselectage"); }));
  play.run(0.5);
  play.press(Key::Enter);
  EXPECT_EQ(presses, 1);
}

TEST_F(Mechanics, TheArrowKeysReachACellThatLiesAskewBetweenOthers) {
  Node& made = stage.add("board");
  addSquare(made, "cursor", {}, 50);
  GridCursor& board = made.add<GridCursor>();
  board.isOpen = [](Cell cell) { return (cell.column + cell.row) % 2 == 0; };
  board.Set(3, 3);
  play.run(0.1);
  play.press(Key::Down);
  EXPECT_EQ(board.cell(), (Cell{1, 1}));
  play.press(Key::Right);
  EXPECT_EQ(board.cell().column, 2);
}

TEST_F(Mechanics, AHintLeavesAPieceItsScale) {
  Open& game = play.rules();
  game.right = game.yes;
  game.tipsAlways = true;
  game.tipMaxTime = 10;
  game.yes->scale = {0.5f, 0.5f, 1};
  ASSERT_TRUE(play.until(20, [&] { return game.yes->scale.x > 0.52f; }));
  EXPECT_LT(game.yes->scale.x, 0.56f);
  game.Acted();
  EXPECT_EQ(game.yes->scale.x, 0.5f);
}

TEST_F(Mechanics, APieceHiddenInMidDragLocksNoOther) {
  Open& game = play.rules();
  Node& hole = addSquare(stage, "hole", {});
  PieceSlots& pieces = stage.add<PieceSlots>();
  pieces.Set({game.yes, game.no}, {hole});
  pieces.Drop();
  play.run(0.1);
  for (const Vec place : {game.yes->position, Vec{-300, -100}, Vec{}}) {
    Input::finger(0, true, place);
    play.frame();
  }
  game.yes->setActive(false);
  Input::finger(0, false, {});
  play.run(0.6);
  EXPECT_FALSE(pieces.slot);
  play.drag(*game.no, hole);
  play.run(0.1);
  EXPECT_EQ(pieces.piece, game.no);
  EXPECT_EQ(pieces.slot, Ref<Node>(hole));
}

TEST_F(Mechanics, DragsThatAreMadeWhileThePiecesAreShutCountInTheirOrder) {
  Open& game = play.rules();
  Node& hole = addSquare(stage, "hole", {});
  PieceSlots& pieces = stage.add<PieceSlots>();
  pieces.Set({game.yes, game.no}, {hole});
  play.run(0.6);
  for (const Ref<Node>& piece : {game.no, game.yes}) play.drag(*piece, hole);
  EXPECT_FALSE(pieces.slot);
  for (const Ref<Node>& piece : {game.no, game.yes}) {
    pieces.Drop();
    play.run(0.1);
    EXPECT_EQ(pieces.piece, piece);
    EXPECT_EQ(pieces.slot, Ref<Node>(hole));
    pieces.Remove();
  }
}

TEST_F(Mechanics, ACopyThatIsDraggedWhileTheChoicesAreShutChoosesWhenTheyOpen) {
  Open& game = play.rules();
  DraggedCopy& drags = stage.add<DraggedCopy>();
  drags.choiceAt = [&](Ref<Node> thing, Vec place) { return place.y > 0 ? thing : Ref<Node>(); };
  drags.Offer(game.no);  // it is no choice yet, and so never shut
  for (const Ref<Node>& card : {game.yes, game.no}) {
    game.SetChoices({game.yes, game.no});
    if (card == game.yes) drags.Offer(card);
    play.run(1);
    play.drag(card->position, {0, 100});
    EXPECT_NE(game.chosen, card);
    game.Choose();
    play.run(0.1);
    EXPECT_EQ(game.chosen, card);
    EXPECT_EQ(drags.TakeDrop().value_or(DroppedThing()).thing, card);
  }
}

TEST_F(Mechanics, AStepThatIsMadeWhileTheKeysAreShutIsTakenOnceTheyOpen) {
  stage.add("MobileInputView").add<MobileInputView>();
  const Steering& steering = stage.add<Steering>();
  Cell way;
  play.rules().plays = [&] { way = way + steering.Step(); };
  play.rules().CloseCtrl();
  play.run(0.1);
  play.press(Key::Left);
  EXPECT_EQ(way, Cell());
  play.rules().OpenCtrl();
  play.run(0.1);
  EXPECT_EQ(way, Cell::left);
}

// A known way is walked on while each step is still played out; who has waited for longer means the last.
TEST_F(Mechanics, StepsThatAreMadeWithinAMoveAreTakenInTheirOrder) {
  stage.add("MobileInputView").add<MobileInputView>();
  const Steering& steering = stage.add<Steering>();
  std::vector<Cell> way;
  play.rules().plays = [&] {
    if (steering.Step() != Cell()) way.push_back(steering.Step());
  };
  for (const auto& [shutFor, taken] :
       {std::pair(0.1, std::vector{Cell::right, Cell::right, Cell::down}), {1.5, {Cell::down}}}) {
    play.run(1);
    play.rules().CloseCtrl();
    play.run(shutFor);
    for (const Key key : {Key::Right, Key::Right, Key::Down}) {
      play.press(key);
      play.run(0.2);
    }
    play.rules().OpenCtrl();
    play.run(0.1);
    EXPECT_EQ(std::exchange(way, {}), taken) << shutFor;
  }
}

TEST_F(Mechanics, TimeRunsOnlyDuringPlayAndIsOverOnce) {
  Node& made = stage.add("clock");
  const Text& text = made.add("Text").add<Text>();
  int overs = 0;
  made.add<Countdown>().Start(65, [&] { ++overs; });
  play.rules().Decide(false);
  play.run(1.9);
  EXPECT_EQ(text.text, "01:05");
  play.run(70);
  EXPECT_EQ(text.text, "00:00");
  EXPECT_EQ(overs, 1);
}

TEST_F(Mechanics, HeartsAndCollectedThingsKeepToTheirBounds) {
  Node& cells = stage.add("lives").add("cells");
  Node& things = stage.add("things");
  for (int i = 0; i < 4; ++i) {
    cells.add("cell").add("full");
    things.add("icon");
  }
  HealthCells& lives = cells.parent()->add<HealthCells>();
  lives.Fill(3);
  lives.Gain();
  EXPECT_EQ(lives.Lose(2), 1);
  EXPECT_FALSE(cells.nth(1).child("full").active());
  EXPECT_EQ(lives.Lose(2), 0);

  TopUI& top = things.add<TopUI>();
  for (int i = 0; i < 4; ++i) top.Add();
  EXPECT_TRUE(top.IsSuccess());
  EXPECT_FALSE(things.nth(3).active());
}

TEST_F(Mechanics, AHeldKeyIsLetGoWhenTheFingerSlidesOff) {
  Node& key = addSquare(stage, "key", {});
  key.solid = true;
  NormalButton& button = key.add<NormalButton>();
  std::string heard;
  button.onDown = [&] { heard += "down "; };
  button.onUp = [&] { heard += "up "; };
  Input::finger(0, true, {});
  Input::finger(0, true, {200, 0});
  play.frame();
  EXPECT_EQ(heard, "down up ");
  Input::finger(0, false, {200, 0});
  Input::hover({});
  play.tapAt({});
  EXPECT_EQ(heard, "down up down up ");
}

}  // namespace app
