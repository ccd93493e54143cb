// Lamps on a gate flash a code, and the child repeats it before the time is up. Each round has one light more.
#pragma once
#include "app/gameshell/RoundGame.h"

namespace app {

// Plays a round as a loop that repeats until the answer is right: Init() draws a fresh code,
// StartShow() flashes it, ReadCode() gathers the presses and PlayPassTween() opens the gate. A
// question is decided either by the last press in ReadCode() or by GameUpdate() when the time has
// run out. ShowDoor() has to run before anything uses Content, nodes, typed or progress, since it
// points them at the gate that tiIndex names.
class DoorCodeGame : public RoundGame {
 public:
  Ref<Node> TiList;
  FIELDS(RoundGame, TiList)

 protected:
  DoorCodeGame() : RoundGame(4) {
    pace.start = 7.4;
    showsHow = false;
    choices.keepsOrder = choices.takesRepeats = true;  // a code may have one lamp twice in a row
  }

 private:
  static constexpr double Interval = 1.1, duration = 25, untilOutcome = 1.8;
  Nodes doors;  // one behind the other; a challenge comes round to the first again
  size_t tiIndex = 0;
  Ref<Node> Content, Qianjing, nodes, typed;  // of the door in front
  Ref<Picture> progress;
  std::vector<int> passwords;
  double currTimer = 0;
  bool isIntroduced = false;

  void Introduce() override {
    constexpr float walksFrom = -400;
    // Taken once, because toFront() in ShowDoor() reorders the children while tiIndex needs a
    // fixed order.
    doors = childrenOf(*TiList);
    // A lesson that begins at round 3 starts with the gate at index 2.
    tiIndex = isChallenge() ? 0 : size_t(firstRound() - 1);
    ShowDoor();
    Node& visitor = node("visitor");
    visitor.position.x += walksFrom;
    tween(visitor, 2).moveBy({-walksFrom, 0});
  }

  void ShowDoor() {
    // Undoes what PlayPassTween() did to a gate, the shift to -1280 and the scale of 2.5, so that
    // it is shut when it comes round again.
    for (const Ref<Node>& door : doors) {
      door->setActive(door == doors[tiIndex]);
      door->child("Content").position.x = 0;
      door->child("Qianjing").scale = {1, 1, 1};
      door->child("liang").setActive(false);
    }
    Node& door = *doors[tiIndex];
    door.toFront();
    Content = door.child("Content");
    Qianjing = door.child("Qianjing");
    nodes = door.child("nodes");
    typed = door.child("typed");
    progress = door.child("progress").get<Picture>();
  }

  Node& light(int lamp) const { return nodes->nth(lamp).child("Image"); }

  // It opens like a flower: one that comes on twice in a row would otherwise seem to shine on.
  void Light(int lamp) {
    light(lamp).setActive(true);
    light(lamp).scale = {0.3f, 0.3f, 1};
    tween(light(lamp), 0.3).scaleTo(1).ease(Ease::OutBack);
  }

  Routine OnStart(int round) override {
    while (true) {
      Init(round + 2);
      SetChoices(*nodes);
      co_await StartShow();
      Ask("刚才哪盏灯先亮，就先点哪盏！", "PrimaryIntroduceT22L5_2");
      AskFromMemory();
      co_await UntilDecided(ReadCode());
      EndQuestion();
      chosen = {};
      Count(isPass);
      Verdict(isPass);
      // Not awaited, so the lamps replay during the waits below. That takes 0.5 + 3 = 3.5 seconds,
      // and the retry comes after 1.8 + 3 = 4.8, so Init() does not cut it short.
      if (!isPass) ShowWhatWasRight();
      if (IsPk()) Settle(isPass, untilOutcome);
      if (isChallenge() && !isPass) Settle(false, untilOutcome + 2);
      co_await seconds(untilOutcome);
      if (isPass) break;
      ++tries;
      co_await seconds(3);
    }
    co_await PlayPassTween(!isChallenge() && round == roundCount);
  }

  void Init(int passwordCount) {
    ShowDoor();
    Content->child("liang").setActive(true);
    progress->fill = Picture::FromLeft;
    progress->filled = 1;
    currTimer = 0;
    passwords.clear();
    const int lamps = int(nodes->children().size());
    for (int lamp = 0; lamp < lamps; ++lamp) light(lamp).setActive(false);
    for (int i = 0; i < passwordCount; ++i) passwords.push_back(Random::between(0, lamps - 1));
    for (Node* dot : typed->children()) {
      constexpr float apart = 34;
      dot->setActive(dot->index() < passwordCount);
      // Centres the row for each length: three dots stand at -34, 0 and 34, four at -51, -17, 17
      // and 51.
      dot->position.x = apart * (float(dot->index()) - float(passwordCount - 1) / 2);
      dot->alpha = 0.25f;
    }
  }

  Routine StartShow() {
    Show("看好哪盏灯先亮！");
    if (!std::exchange(isIntroduced, true)) {
      Say("PrimaryIntroduceT22L5_1");
      co_await Listen();
    }
    for (const int lamp : passwords) {
      Say("PrimaryIntroduceT22L5_tips");
      Light(lamp);
      co_await seconds(1);
      light(lamp).setActive(false);
      // The dark 0.1 second parts two flashes of the same lamp.
      co_await seconds(Interval - 1);
    }
  }

  // The lamps play once more, in the time that there is.
  Routine ShowWhatWasRight() override {
    const double each = 3 / double(passwords.size());  // seconds
    co_await seconds(0.5);
    for (const int lamp : passwords) {
      Light(lamp);
      co_await seconds(0.7 * each);
      light(lamp).setActive(false);
      co_await seconds(0.3 * each);
    }
  }

  // Nothing is judged before the last press.
  Routine ReadCode() {
    std::vector<int> currentPasswords;
    while (currentPasswords.size() < passwords.size()) {
      co_await Choose();
      const int lamp = chosen->index();
      Light(lamp);
      after(0.3, [=, this] { light(lamp).setActive(false); });
      typed->nth(int(currentPasswords.size())).alpha = 1;
      currentPasswords.push_back(lamp);
    }
    // Order and repeats both count: 2, 2, 0 does not pass for 2, 0, 2.
    Decide(currentPasswords == passwords);
  }

  void GameUpdate() override {
    currTimer += Time::delta;
    // After 10 of the 25 seconds 0.6 of the bar is left. The last frame may overshoot, hence the
    // floor at zero.
    progress->filled = float(std::max(0., 1 - currTimer / duration));
    if (currTimer >= duration) Decide(false);
  }

  Routine PlayPassTween(bool isLast) {
    const size_t next = (tiIndex + 1) % doors.size();
    doors[next]->setActive(!isLast);
    Say("PrimaryIntroduceT22L5_opendoor");
    Content->child("bolt").anim().play("kai");
    co_await tween(Content, 2).xTo(-1280).ease(Ease::Linear);
    tween(Qianjing, 2).scaleTo(2.5f).ease(Ease::OutBack);
    co_await seconds(isLast ? 1 : 2);
    // Moves on only after the opening, for the next ShowDoor() hides every gate but this one.
    tiIndex = next;
  }
};

}  // namespace app
