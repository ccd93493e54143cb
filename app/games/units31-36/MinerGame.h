// Digging for a target against the clock. The lesson plays the first three rows of the table, the challenge all ten.
#pragma once
#include "app/games/common/Mine.h"
#include "app/gameshell/ActionGame.h"

namespace app {

class MinerGame : public ActionGame {
 public:
  Ref<Mine> mine;
  FIELDS(ActionGame, mine)

 protected:
  MinerGame() {
    resultType = ChuangGuan;
    countsFeedback = false;
    stroke = {{260, 50}};  // a tap anywhere lets the claw down
  }

 private:
  static constexpr Mine::Level levels[] = {{1500, 40, {4, 6}, {3, 4}, {1, 2}}, {2500, 40, {4, 5}, {5, 6}, {2, 3}},
                                           {4500, 60, {3, 5}, {5, 6}, {4, 5}}, {5000, 62, {3, 5}, {4, 7}, {4, 5}},
                                           {5500, 64, {3, 5}, {4, 7}, {4, 5}}, {6000, 66, {4, 7}, {4, 7}, {5, 6}},
                                           {7000, 68, {4, 7}, {4, 7}, {5, 6}}, {8000, 70, {5, 8}, {4, 7}, {6, 7}},
                                           {9000, 72, {6, 8}, {5, 7}, {7, 8}}, {10000, 74, {6, 8}, {6, 7}, {7, 8}}};

  Routine StartGame(int round) override {
    mine->SetScore(0);
    mine->SetLevel(levels[round - 1], round);
    co_await seconds(Mine::introduction);
    mine->StartControl(round - 1, [this] { Decide(mine->HasReachedTarget()); });
  }

  Routine ShowOutcome(bool isPassed) override {
    mine->StopGame(isPassed);
    ShowMark(isPassed);
    co_await seconds(3);
  }
};

}  // namespace app
