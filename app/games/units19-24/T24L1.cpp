// A board game: the child stops a running number, and hops so far. It needs three keys at the goal, and no fish.
#include <algorithm>
#include <map>

#include "app/games/common/Staging.h"
#include "app/gameshell/RoundGame.h"

namespace app {

// Each frame update() moves the lit number on while numbersRun is set, and keeps it in lastNumber.
// OnStart waits for the button, stops the numbers and hands lastNumber to OnChoiceGame1, which
// hops and then lets MeetItem say how far to go on. Reaching the goal or touching a fish ends the
// try. A lost try lays out the same round anew, until it is won.
class GamePrimaryT24L1 : public RoundGame {
 public:
  Ref<Node> dixing, daoju, items, yaoshi, xiaoxing_spine, tiban, okButton, win_texiao, ruchang_texiao, yaoshi_texiao,
      footEffect, landing;
  FIELDS(RoundGame, dixing, daoju, items, yaoshi, xiaoxing_spine, tiban, okButton, win_texiao, ruchang_texiao,
         yaoshi_texiao, footEffect, landing)

  GamePrimaryT24L1() : RoundGame(4) {
    showsHow = false;  // the numbers run on, and no moment would be the right one: the button pulses
    pace.start = 6;
    isGameStart = false;
  }

 private:
  // One row a round, read as boards[round - 1]. Items lie on cells 1 to lastItemCell: the first
  // board puts 6 cards, 3 fish and the 3 keys on 20 cells.
  static constexpr struct {
    int lastItemCell, plusCards, minusCards, fish;
    double tibanSpeed;  // numbers a second
  } boards[] = {{20, 3, 3, 3, 5. / 3}, {20, 4, 3, 4, 2}, {22, 4, 4, 4, 2.5}};
  // longestRun must stay below numbers: with cells 3 to 7 taken, a six still leads from 2 to 8.
  static constexpr int keys = 3, longestRun = 5, numbers = 6;
  static constexpr Vec onCell = {0, 44};
  static constexpr float smallScale = 0.7f;
  enum Kind { Card, Key, Fish };
  struct Item {
    Kind kind;
    Ref<Node> node;
    int steps;
  };

  // An item is taken out when it is met, so it works once.
  std::map<int, Item> usesMap;  // by cell
  Ref<Node> rote;
  int currentIndex = 0, keyCount = 0, lastNumber = 1;
  double numbersPassed = 0;
  bool isFinalChoice = false, isShocked = false, numbersRun = false;
  bool isHeld = false;  // a finger lies on the button
  bool facesAway = false;
  bool hasHopped = false;  // until then a ring shows where the number would lead

  int goal() const { return int(rote->children().size()) - 1; }
  void Introduce() override {
    StartLoop("T24L1HaidiBeijing");
    xiaoxing_spine->setActive(false);
  }

  Routine OnStart(int round) override {
    bool isWon = false;
    while (!isWon) {
      StartGame(round);
      co_await seconds(1);
      xiaoxing_spine->setActive(true);
      Pose("Z_daiji", Loop);
      numbersRun = true;
      co_await seconds(0.5);
      while (!isFinalChoice && !isShocked) {
        numbersRun = true;
        co_await Choose();
        numbersRun = false;
        // StartGame does not reset this, so the ring helps with the first number of the game and
        // not on later boards.
        hasHopped = true;
        // With numbersRun off, update() no longer touches the ring, so it has to be hidden here.
        landing->setActive(false);
        co_await OnChoiceGame1(lastNumber);
      }
      isWon = !isShocked && keyCount == keys;
      co_await ShowOutcome(isWon);
      if (!isWon || round < lastRound()) Wipe();
    }
  }

  void StartGame(int round) {
    const auto& board = boards[round - 1];
    dixing->showOnly(round - 1);
    rote = dixing->nth(round - 1).child("rote");
    currentIndex = keyCount = 0;
    isFinalChoice = isShocked = false;
    win_texiao->setActive(false);
    for (Node* slot : yaoshi->children()) slot->child("taken").setActive(false);
    items->destroyChildren();
    usesMap.clear();
    for (int i = 0; i < board.plusCards; ++i) Place(Card, "plus", Random::between(1, 5), board.lastItemCell);
    for (int i = 0; i < board.minusCards; ++i) Place(Card, "minus", -Random::between(1, 5), board.lastItemCell);
    for (int i = 0; i < keys; ++i) Place(Key, "key", 0, board.lastItemCell);
    for (int i = 0; i < board.fish; ++i) Place(Fish, "fish", 0, board.lastItemCell);
    // Sparkle below reads this position, so the friend is put on the start before he is shown.
    xiaoxing_spine->position = rote->nth(0).position + onCell;
    xiaoxing_spine->setActive(false);
    Sparkle(*ruchang_texiao);
    Ask("亮到几，就跳几步！");
    SetChoices({okButton});
    // StartGame runs again for a lost try or a new board while the button stays, so the handlers
    // are added once.
    if (Button& button = okButton->get<Button>(); button.down.empty()) {
      button.down.add([this] { isHeld = true; });
      button.up.add([this] { isHeld = false; });
    }
  }

  // No card or fish makes a run of taken cells that a six could not clear.
  void Place(Kind kind, const char* look, int steps, int lastCell) {
    // Cell 0 is the start and stays free. A key may lengthen a run, as it does no harm to land on
    // one.
    std::vector<int> free;
    for (int cell = 1; cell <= lastCell; ++cell)
      if (!usesMap.contains(cell) && (kind == Key || RunThrough(cell) <= longestRun)) free.push_back(cell);
    const int cell = Random::pick(free);
    Node& made = daoju->child(look).clone(items);
    made.position = rote->nth(cell).position;
    if (kind == Card) setText(made.child("Text"), (steps > 0 ? "+" : "") + std::to_string(steps));
    usesMap.emplace(cell, Item{kind, made, steps});
  }
  int RunThrough(int cell) const {
    // The cell counts as taken already: with 3, 4, 6 and 7 taken, 5 gives a run of 5 and may be
    // used; with 8 taken too it gives 6 and may not.
    int first = cell, last = cell;
    while (usesMap.contains(first - 1)) --first;
    while (usesMap.contains(last + 1)) ++last;
    return last - first + 1;
  }

  void update() override {
    RoundGame::update();
    if (!numbersRun || isHeld || chosen == okButton) return;  // the number under the finger is the one that counts
    numbersPassed += Time::delta * boards[currentRound - 1].tibanSpeed;
    // 7.4 numbers passed give 7 % 6 + 1, which is 2.
    const int number = int(numbersPassed) % numbers + 1;
    if (std::exchange(lastNumber, number) != number) Say("T24L1Zoumadeng");
    for (Node* plate : tiban->children()) plate->child("lit").setActive(plate->index() + 1 == number);
    landing->setActive(!hasHopped);
    landing->position = rote->nth(std::min(currentIndex + number, goal())).position;
  }

  void Pose(const std::string& clip, Playing how) { xiaoxing_spine->anim().play(clip, how); }
  void Sparkle(Node& effect) const {
    effect.position = xiaoxing_spine->position;
    Staging::restart(effect);
  }

  // A move, and those of the cards that it leads to. One without a hop, as from the goal onwards, goes on at once.
  Routine OnChoiceGame1(int steps) {
    // A 3 from cell 4 leads to 7, a card +2 there to 9, and a free cell ends the move with 0.
    // Items are used up on the way, so the chain ends.
    while (steps != 0) {
      const int target = std::clamp(currentIndex + steps, 0, goal());
      // Judged before the hops change currentIndex. With the goal at 22, a 6 from 20 stops there
      // and no item is met.
      const bool overshoots = currentIndex + steps > goal();
      MakeWay(true);
      while (currentIndex != target) co_await DoCharacterMove(steps > 0 ? 1 : -1);
      Pose(facesAway ? "B_daiji" : "Z_daiji", Loop);
      // This comes before MeetItem takes the item out of the map, so the one landed on rises too.
      MakeWay(false);
      isFinalChoice = isFinalChoice || currentIndex == goal();
      steps = overshoots ? 0 : MeetItem();
      if (steps != 0) co_await seconds(0.5);
    }
  }

  Tween DoCharacterMove(int step) {
    currentIndex += step;
    const Vec place = rote->nth(currentIndex).position + onCell;
    const Vec way = place - xiaoxing_spine->position;
    // A hop that rises by more than 1 takes the B_ clips: a way of {0, 30} plays "B_tiaoyou".
    facesAway = way.y > 1;
    Say("T24L1XiaoxingTiao");
    Pose(std::string(facesAway ? "B_" : "Z_") + (way.x < 0 ? "tiaozuo" : "tiaoyou"), Once);
    return tween(xiaoxing_spine, 0.7).moveTo(place);
  }

  // Keys and fish duck while the friend hops over them.
  void MakeWay(bool ducks) {
    for (const auto& [cell, item] : usesMap) {
      if (item.kind == Card) continue;
      const float down = !ducks ? 0 : item.kind == Key ? 25 : 12.5f;
      tween(item.node->child("look"), 0.5).scaleTo(ducks ? smallScale : 1).yTo(-down);
    }
  }

  // How far it sends the child on.
  int MeetItem() {
    const auto found = usesMap.extract(currentIndex);
    if (!found) return 0;
    const Item item = found.mapped();
    if (item.kind == Card) {
      Say("T24L1AddReduceFoot");
      Say((item.steps > 0 ? "T24L1Qianjin" : "T24L1Houtui") + std::to_string(std::abs(item.steps)));
      tween(item.node, 0.5).scaleTo(0);
      Sparkle(*footEffect);
    } else if (item.kind == Key) {
      Say("T24L1Yaoshi");
      Sparkle(*yaoshi_texiao);
      // The count before this key is its slot, so the first goes to slot 0. The Refs are captured,
      // as the flight ends after this method has returned.
      const Ref<Node> slot = yaoshi->nth(keyCount++);
      tween(item.node, 1).worldTo(slot->worldPosition()).then([slot, key = item.node] {
        slot->child("taken").setActive(true);
        key->destroy();
      });
    } else {
      Say("T24L1BeiYuDian");
      item.node->child("dian_texiao").setActive(true);
      item.node->anim().play("dian", Loop);
      isShocked = true;
    }
    return item.steps;
  }

  // The friend weeps at the goal: the child hears why.
  Routine TellOfMissingKeys() {
    const std::string words = "还差钥匙哦！";
    Show(words);
    for (Node* slot : yaoshi->children())
      if (!slot->child("taken").active()) tween(slot, 0.3).scaleTo(1.3f).yoyo(6);
    co_await Listen();
    Say(words);
  }

  Routine ShowOutcome(bool isWon) {
    Count(isWon);
    chosen = xiaoxing_spine;
    Pose(isWon ? "Z_huanhu" : isShocked ? "Z_beidian" : "Z_kuqi", Loop);
    if (isWon) {
      EndQuestion();
      Say("T24L1ZhongdianCaidai");
      win_texiao->setActive(true);
      co_await seconds(1);
    }
    const double lasts = isWon ? 2.5 : 2;
    FinalVerdict(isWon, lasts);
    const bool lacksKeys = !isWon && !isShocked;
    // Not awaited: the words and the pulsing slots run beside the verdict, and Listen() below
    // holds back the next try.
    if (lacksKeys) TellOfMissingKeys();
    co_await seconds(lasts + 0.05);
    if (lacksKeys) co_await Listen();
  }
};
COMPONENT(GamePrimaryT24L1)

}  // namespace app
