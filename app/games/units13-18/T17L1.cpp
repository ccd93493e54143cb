// Three gates, each with a board of lamps. The voice names a row and a column, and the child lights the lamp there.
#include "app/games/units13-18/SecondVoice.h"
#include "app/gameshell/RoundGame.h"

namespace app {

struct GamePrimaryT17L1 : RoundGame {
  static constexpr struct { int columns, questions; } boards[] = {{3, 4}, {4, 5}, {4, 6}};
  static constexpr float risen = -84, sunk = -720;

  Ref<SecondVoice> secondVoice;

  GamePrimaryT17L1() : RoundGame(4) {
    isGameStart = false;
    ConstReplayQuestionTime = 5;
    tipMaxTime = 10;
    choices.coneFrom = choices.coneTo = 45;
    showsHow = false;  // the prologue does, and with each repeated question the hand would cover the lamps
  }
  void Introduce() override { secondVoice = node().add<SecondVoice>(); }

  Node& Board(int number) const { return node("ban_ti" + std::to_string(number) + "ban"); }
  Node& Door(int number) const { return Numbered("men_ti", number); }

  Routine OnStart(int round) override {
    // The one behind the next would be seen beside it, for that comes from afar.
    for (int gate = 1; gate <= int(std::size(boards)); ++gate) Door(gate).setActive(gate == round || gate == round + 1);
    if (round == 1 && !IsPk()) co_await prologue();
    const Ref<Node> board = Board(round);
    const std::vector<Node*> lamps = board->child("lamps").children();
    const auto [columns, questions] = boards[round - 1];
    SetChoices(board->child("lamps"));
    Ask("第几排，第几盏？听好再点灯！", introduction());
    Raise(board);
    co_await seconds(5.5);
    const std::vector<int> targetNumbers = Random::distinct(questions, 0, int(lamps.size()) - 1);
    for (const int targetID : targetNumbers) {
      right = lamps[size_t(targetID)];
      co_await AskForLamp(targetID / columns + 1, targetID % columns + 1);
    }
    Verdict(true);
    co_await seconds(1.5);
    if (round < lastRound()) co_await DoGameFadeOut();
    else co_await seconds(1);
  }

  void Raise(Ref<Node> board) {
    Say("T17L1TimukuangRuchang");
    board->position.y = sunk;
    board->setActive(true);
    tween(board, 1).yTo(risen);
  }
  Tween Lower(Ref<Node> board) {
    Say("T17L1TimukuangTuichang");
    return tween(board, 1).yTo(sunk).then([board] { board->setActive(false); });
  }

  // A frame visits each row of the second board, then each column, and the voice counts them.
  Routine prologue() {
    constexpr double stay = 1.1;
    const Ref<Node> board = Board(2);
    const std::vector<Node*> lamps = board->child("lamps").children();
    isGameStart = false;
    Raise(board);
    Say("T17L1Prologue");
    co_await Listen();
    for (const bool isRow : {true, false}) {
      for (size_t i = 0; i < 4; ++i) {
        const std::string counted = "第" + std::to_string(i + 1) + (isRow ? "排" : "盏");
        Show(counted);
        Say(counted);
        co_await ShowLine(board, isRow, lamps[isRow ? 4 * i : i], stay);
      }
    }
    co_await at(15);
    co_await Lower(board);
    isGameStart = true;
  }

  // A frame around the lamp's row, or its column.
  Routine ShowLine(Ref<Node> board, bool isRow, Ref<Node> lamp, double stay) {
    const Ref<Node> frame = board->child(isRow ? "xiankuang_hang" : "xiankuang_lie");
    frame->position = isRow ? Vec{0, lamp->position.y} : Vec{lamp->position.x, 0};
    frame->setActive(true);
    Say("T17L1WanfaGuangbiao");
    co_await seconds(stay);
    frame->setActive(false);
  }

  Routine AskForLamp(int row, int column) {
    int misses = 0;
    const std::string rowNumber = std::to_string(row), columnNumber = std::to_string(column);
    do {
      Ask("第" + rowNumber + "排，第" + columnNumber + "盏灯，点亮它！", "Row" + rowNumber);
      secondVoice->Follow(asked, "Col" + columnNumber);
      co_await Choose();
      secondVoice->StopReplaySound();
      if (!ByRemote()) co_await seconds(0.5);
      OnChoiceGame1(chosen);
      co_await seconds(IsSettled() ? 3 : 1);  // a lost battle ends meanwhile
      if (chosen == right || ++misses % 2 != 0) continue;
      for (const bool isRow : {true, false}) co_await ShowLine(Board(currentRound), isRow, right, 1.2);
    } while (chosen != right);
  }

  void OnChoiceGame1(Ref<Node> lamp) {
    if (lamp == right) {
      lamp->child("ON").setActive(true);
      CountRight();
      SoundMgr::Instance()->PlayEffectCurrect();
    } else {
      lamp->anim().play("huidacuowu");
      Say("T17L1CuowuJingbao");
      Miss();
    }
  }

  // The gate opens on the next one, which comes near.
  Routine DoGameFadeOut() {
    constexpr float opened = 480, farOff = 0.6f;
    const Ref<Node> door = Door(currentRound), next = Door(currentRound + 1);
    EndQuestion();
    Lower(Board(currentRound));
    Say("T17L1JixiemenDakai");
    next->scale = Vec{1, 1, 1} * farOff;
    tween(door->child("left"), 1.5).xTo(-opened).ease(Ease::InOutSine);
    co_await tween(door->child("right"), 1.5).xTo(opened).ease(Ease::InOutSine);
    Say("T17L1TongdaomenKuaisuXiangqian");
    tween(door, 1).scaleTo(1.6f).fadeTo(0);
    tween(next, 1).scaleTo(1);
    co_await seconds(1.5);
  }
};
COMPONENT(GamePrimaryT17L1)

}  // namespace app
