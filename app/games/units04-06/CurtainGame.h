// Games of rounds that open behind a curtain (curtain.lua), and what they share in answering.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"

namespace app {

class CurtainGame : public RoundGame {
 protected:
  static constexpr double curtainTime = 4.2;  // seconds

  explicit CurtainGame(double firstRoundAt) {
    pace = {.title = curtainTime, .introduce = firstRoundAt, .start = firstRoundAt, .roundEnd = 0};
  }
  void Introduce() override {}  // each round does, as it is set up
  bool IsFirstPlayed() const { return currentRound == firstRound(); }

  void Cheer() const {
    cuo->setActive(false);  // of a miss just before
    Praise();
    Say("EffectCurrect1");
  }
  void Comfort() const {
    Say("SoundError" + std::to_string(Random::between(1, 5)));
    Say("EffectError1");
  }
  void Refuse(Ref<Node> choice) override {
    choice->anim().play("huidacuowu");
    CountError();
    Comfort();
    ShowMark(false);
  }

  // The children of a row, dealt anew over its places: where one lies tells nothing.
  static std::vector<Ref<Node>> Deal(Node& row) { return InitRandomList(childrenOf(row)); }

  // Of a group with one child for each round.
  static Node& ShowOfRound(Node& group, int round) {
    group.showOnly(round - 1);
    return group.nth(round - 1);
  }
};

}  // namespace app
