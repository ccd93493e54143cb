// What the games of the shops, the parcel centre and the museum share beyond their frame: a friend who explains, a
// first move that is practised, sparkles, and machines that hum. Their scenes are made by guided.lua.
#pragma once
#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/gameshell/StageGame.h"
#include "engine/particles.h"

namespace app {

class GuidedGame : public StageGame {
 public:
  Value lines;  // the words of the scene's voices, by clip
  FIELDS(StageGame, lines)

 protected:
  GuidedGame() {
    choices.coneTo = 60;
    introducesAgain = false;
  }

  // Of the stages' own nodes "ti1" to "ti3", or however they are called, that of this stage alone shows.
  Node& ShowStage(const std::string& name) const { return ShowNumbered(name, gameLayer, roundCount); }
  static Ref<Node> Nearest(const Nodes& among, Vec worldPlace) {
    return std::ranges::min(among, {}, [=](Ref<Node> one) { return squaredLength(one->worldPosition() - worldPlace); });
  }
  // Mixes a row, and gives each thing the place where it now stands.
  static Nodes Mixed(Nodes row, void (*mix)(Nodes&)) {
    std::vector<Vec> places;
    for (const Ref<Node>& thing : row) places.push_back(thing->position);
    mix(row);
    for (size_t i = 0; i < row.size(); ++i) row[i]->position = places[i];
    return row;
  }

  // ---- explaining ----
  bool TakePrologue() { return !IsPk() && std::exchange(playPrologue, false); }
  void AskLine(const std::string& clip) { Ask(lines[clip].text(), clip); }
  void Tell(const std::string& clip) { StageGame::Tell(lines[clip].text(), clip); }
  Routine Present(Ref<Node> speaker, double stays, std::string clip) {
    return StageGame::Present(speaker, stays, lines[clip].text(), clip);
  }

  // The hand swipes that way again and again, until the game has seen the child do it and calls Decide.
  Routine Practise(std::string clip, Vec from, Vec to) {
    const Ref<Node> hand = node("totualFinger");
    AskLine(clip);
    hand->position = from;
    hand->setActive(true);
    Tween swiping = tween(hand, 1.1).moveTo(to).ease(Ease::InOutSine).repeat();
    co_await Act();
    swiping.stop();
    hand->setActive(false);
    EndQuestion();
  }

  // ---- sights and sounds ----
  void Sparkle(const Node& at) {
    Node& sparkle = node("daduilizi_spine");
    sparkle.setWorldPosition(at.worldPosition());
    if (sparkle.active()) sparkle.get<Particles>().burst();
    else sparkle.setActive(true);
  }
  void Hum(const std::string& clip, bool sounds, float volume = 1) {
    if (!sounds) Sound::stop(clip);
    else if (!Sound::playing(clip)) StartLoop(clip, volume);
    else Sound::volume(clip, volume);
  }
  static void RunBelt(Node& belt, double speed) {  // 0: it stands; below 0: backwards
    const char* clip = speed < 0 ? "chuansongdai_dao" : "chuansongdai";
    if (speed != 0 && belt.anim().current() != clip) belt.anim().play(clip, Loop);
    belt.anim().speed = std::abs(speed);
  }

 private:
  bool playPrologue = true;
};

}  // namespace app
