// Beyond a field of traps stand four numbers in even steps, one of them missing. The runner sets out from the answer
// that the child chooses: with the right one it gets through. The lesson and the challenge bring their numbers.
#pragma once
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/Grid.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

class TrapField : public RoundGame {
 public:
  Ref<Node> ObstanclePos, anqiParent, obstacles, questionPanels, answerPanels, player, stripes;
  FIELDS(RoundGame, ObstanclePos, anqiParent, obstacles, questionPanels, answerPanels, player, stripes)

 protected:
  static constexpr int columns = 4, answerRow = 1, targetRow = 5;

  std::vector<int> sequence;
  int questionIndex = 0;  // the column of the missing number

  TrapField() : RoundGame(5) { tipMaxTime = 15; }

  // ---- the question ----

  void ResetGame() {
    DestoryEffect();
    for (int column = 0; column < columns; ++column) ShowNumber(column, false);
    for (Node* panel : answerPanels->children()) panel->child("Text").setActive(false);
    SetPlayerPos(runnerColumn);
  }

  void SetSequence(int first, int step) {
    sequence = {first, first + step, first + 2 * step, first + 3 * step};
    questionIndex = Random::between(0, columns - 1);
  }
  int anserNumber() const { return sequence[size_t(questionIndex)]; }

  void ShowNumber(int column, bool shows = true) {
    Node& place = questionPanels->nth(column);
    place.child("yuan").setActive(shows);
    place.child("wenhao").setActive(!shows);
    if (shows) setText(place.child("shuzi"), sequence[size_t(column)]);
  }

  void ShowAnswer(const std::vector<int>& numbers) {
    for (size_t i = 0; i < numbers.size(); ++i) {
      Node& panel = answerPanels->nth(i);
      setText(panel.child("Text"), numbers[i]);
      panel.child("Text").setActive(true);
      if (numbers[i] == anserNumber()) right = panel;
    }
    SetChoices(*answerPanels);
  }
  void AskQuestion() { Ask("数字在排队，问号是几？", "PrimaryIntroduceT18L3_2"); }

  Routine Selected(int column) {
    Input::focus = answerPanels->nth(column);
    SetPlayerPos(column);
    return Choose();
  }
  void GameUpdate() override {  // the runner stands behind the panel that has the focus
    const int column = ColumnOf(Input::focus);
    if (column == columns || column == runnerColumn) return;
    Say("T18L3CursorMove");
    SetPlayerPos(column);
  }

  // ---- the run: until the runner has arrived or a trap has hit it ----

  Routine MoveToTarget() {
    constexpr float moveSpeed = 720;
    constexpr double rest = 0.3;
    SetPlayerPos(ColumnOf(chosen));
    const std::vector<Cell> path = GenneratePath(runnerColumn, questionIndex);
    const int bosIndex = chosen == right ? -1 : Random::between(0, int(path.size()) - 2);
    for (size_t step = 0; step < path.size(); ++step) {
      const Cell cell = path[step];
      if (step > 0 && cell.column != path[step - 1].column) Say("T18L3PlayerJump");
      player->anim().play("pao");
      FireAround(cell, path);
      const float distance = distanceBetween(GetPosObj(cell).position, player->position);
      MovePlayer(cell, distance / moveSpeed);
      if (int(step) == bosIndex) co_return Fail(cell);
      co_await seconds(distance / moveSpeed + rest);
    }
    Sccess();
  }

  void ShowFailure() {
    Verdict(false);
    DestoryEffect();
  }

  // The next stretch of the hall comes near, and with it the runner is back at the answers.
  Routine MoveBG() {
    constexpr double moveTime = 1.332;
    co_await seconds(1);
    Say("T18L3SceneMove");
    stripes->anim().play("Move");
    runnerColumn = questionIndex;
    co_await MovePlayer({runnerColumn, answerRow}, moveTime);
  }

  void DestoryEffect() {
    for (const Ref<Node>& trap : std::exchange(ShowEffect, {})) trap->destroy();
  }

 private:
  int runnerColumn = 0;
  Nodes ShowEffect;  // the traps that have gone off

  // Rows count from the child's side.
  static std::vector<Cell> GenneratePath(int from, int to) {
    std::vector<Cell> path;
    for (Cell walker = {from, answerRow + 1}; walker.row != targetRow;) {
      path.push_back(walker);
      const int away = to - walker.column;
      const bool goesSideways =
          away != 0 && (walker.row == targetRow - 1 || Random::between(0, 9) < 2 * std::abs(away) + 3);
      if (goesSideways) walker.column += away > 0 ? 1 : -1;
      else ++walker.row;
    }
    path.push_back({to, targetRow});
    return path;
  }

  int ColumnOf(Ref<Node> panel) const { return indexIn(answerPanels->children(), panel.get()); }
  Node& GetPosObj(Cell cell) const { return ObstanclePos->nth(cell.column + columns * cell.row); }
  Node& LayerOf(int row) const { return anqiParent->child("row" + std::to_string(row)); }

  void SetPlayerPos(int column) {
    runnerColumn = column;
    player->moveTo(LayerOf(answerRow), false);
    player->anim().reset();
    player->position = GetPosObj({column, answerRow}).position;
    player->scale = {1, 1, 1};
  }
  Tween MovePlayer(Cell cell, double seconds) {
    player->moveTo(LayerOf(cell.row), false);
    return tween(player, seconds).moveTo(GetPosObj(cell).position).scaleTo(GetPosObj(cell).scale).ease(Ease::Linear);
  }

  void Sccess() {
    Log::Debug("回答正确");
    CountRight();
    EndQuestion();
    SoundMgr::Instance()->PlayCorrect();
    ShowNumber(questionIndex);
    ShowMark(true);
    player->anim().play("right");
  }
  void Fail(Cell cell) {
    Log::Debug("回答错误");
    PlayObstacle(cell);
    CountWrong();
    Say("T18L3PlayerDead");
    player->anim().play("beijizhong");
  }

  // ---- traps ----

  void FireAround(Cell runner, const std::vector<Cell>& path) {
    if (runner.row == targetRow) return;
    for (int column = 0; column < columns; ++column) {
      const Cell cell = {column, runner.row};
      if (!isAmong(path, cell) && Random::between(0, 9) < 7) PlayObstacle(cell);
    }
  }

  // Four kinds may go off anywhere; at both ends of the first row it is a hammer half of the time.
  void PlayObstacle(Cell cell) {
    constexpr int ordinary = 4;
    const bool hasHammer = cell.row == answerRow + 1 && (cell.column == 0 || cell.column == columns - 1);
    int kind = Random::between(0, hasHammer ? 2 * ordinary - 1 : ordinary - 1);
    if (kind >= ordinary) kind = ordinary + (cell.column > 0);
    const Node& model = obstacles->nth(kind);
    Node& trap = model.clone(LayerOf(cell.row));
    trap.position = GetPosObj(cell).position;
    trap.scale = GetPosObj(cell).scale;
    trap.child("spine").anim().play(model.name(), AsMade);
    ShowEffect.push_back(trap);
    if (model.name() != "cilun") return;
    const Node& end = GetPosObj({cell.column, 0});
    tween(trap, 1).delay(0.5).moveTo(end.position).scaleTo(end.scale).ease(Ease::Linear);
  }
};

}  // namespace app
