// Games of rounds that open behind a curtain (curtain.lua), and what they share in answering.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"

namespace app {

class CurtainGame : public RoundGame {
 protected:
  static constexpr double curtainTime = 4.2;  // seconds

  explicit CurtainGame(double firstRoundAt) : RoundGame(curtainTime) { pace.start = firstRoundAt; }
  bool IsFirstPlayed() const { return currentRound == firstRound(); }

  void Cheer() const {
    Praise();
    Say("EffectCurrect1");
  }
  void Comfort() const {
    SoundMgr::Instance()->PlayOneOf("sounderror", 1, 5);
    Say("EffectError1");
  }
  void Refuse(Ref<Node> choice) override {
    choice->anim().play("huidacuowu");
    CountError();
    Comfort();
    ShowMark(false);
  }

  // Of a group with one child for each round.
  static Node& ShowOfRound(Node& group, int round) {
    group.showOnly(round - 1);
    return group.nth(round - 1);
  }
};

}  // namespace app
