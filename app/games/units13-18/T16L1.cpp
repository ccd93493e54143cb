// Nine boxes whose rows and columns each make ten; the child fills the blank ones with number cards. The raccoon
// teaches it on a fixed grid, card by card. The three grids after that are judged when they are full.
#include <algorithm>
#include <array>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/common/CardPairs.h"
#include "app/gameshell/Mascot.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"
#include "engine/world.h"

namespace app {
namespace {

using Numbers = std::array<int, 9>;  // in reading order

// Draws each number from the range that keeps the rest of the grid within 0 to 9. With 4, 2, 4 on
// top and 3 below the first 4, the centre lies between max(1, 4 - 3) = 1 and 10 - max(2, 3) = 7; a
// 5 there gives 2 beside it and 3, 3, 4 as the last row. That row needs no check, for three
// columns of ten less two rows of ten leave ten.
Numbers FrushMapNumber() {
  Numbers g;
  g[0] = Random::between(1, 8);
  g[1] = Random::between(1, std::min(7, 9 - g[0]));
  g[2] = 10 - g[0] - g[1];
  g[3] = Random::between(0, 10 - g[0]);
  g[4] = Random::between(std::max(1, g[2] - g[3]), 10 - std::max(g[1], g[3]));
  g[5] = 10 - g[3] - g[4];
  for (size_t column = 0; column < 3; ++column) g[6 + column] = 10 - g[column] - g[3 + column];
  return g;
}

// Judges the sums and not the drawn solution, so another filling that makes ten everywhere is
// right too. A blank would count as -1, so the grid has to be full.
bool CalculateResult(const Numbers& g) {
  for (size_t i = 0; i < 3; ++i)
    if (g[3 * i] + g[3 * i + 1] + g[3 * i + 2] != 10 || g[i] + g[3 + i] + g[6 + i] != 10) return false;
  return true;
}

}  // namespace

struct GamePrimaryT16L1 : RoundGame {
  enum LevelType { Learn, Level1, Level2, Level3 };
  static constexpr int blank = -1;
  static constexpr float originalPositionBox = -145, boxPosX = -1120, originalPositionNPC = 320;
  static constexpr double moveTime = 1, showSpeed = 0.2, flightTime = 0.15;

  Ref<Node> boxTrans, boxNumberPanle, numberPanle, huanxiong, Effect_Particle, TitleH, TitleV;
  FIELDS(RoundGame, boxTrans, boxNumberPanle, numberPanle, huanxiong, Effect_Particle, TitleH, TitleV)

  LevelType currentLevelType = Learn;
  // The position of a card in its row is its number: cards[4] carries the 4, and indexIn(cards,
  // card) reads it back.
  Nodes boxes, cards;
  Numbers solution = {}, numberMap = {};
  Ref<Node> currentFillInCard;  // the box that the next number goes to
  Ref<Node> taken;              // the number that the remote has taken for the next box
  int dropped = blank;          // the number that a finger has let go on `chosen`
  // Set once the first grid has been dealt: from then on ReSetLevel clears the old grid first, and
  // the number row is not brought in again.
  bool hasNumberRow = false;
  Early<DroppedThing> early{*this};

  GamePrimaryT16L1() : RoundGame(5) {
    early.keepsOrder = choices.keepsOrder = true;
    stroke = {{38, -126}, {28, -10}};  // from above the tray up beside the boxes, its back on no number
  }

  void start() override {
    RoundGame::start();
    OtherEx::SetSingleMode(*this);
    boxes = childrenOf(*boxNumberPanle);
    cards = childrenOf(*numberPanle);
    for (const Ref<Node>& card : cards) MakeDraggable(card);
    for (const Ref<Node>& box : boxes) MakeDraggable(box);
  }
  void Introduce() override { tween(huanxiong, moveTime).xTo(originalPositionNPC); }

  // ---- levels ----

  Routine OnStart(int round) override {
    if (round == 1 && !IsPk()) co_await PlayLevel(Learn);
    co_await PlayLevel(LevelType(round));
    if (!IsPk() && round == lastRound()) co_await seconds(1);
  }

  // Deals a grid, lets it be filled and judges it, again with a new one until it is right. In a
  // battle there is one try only, and a failed one leads to End(false).
  Routine PlayLevel(LevelType level) {
    currentLevelType = level;
    do {
      co_await ReSetLevel();
      co_await FrushLevel();
      if (!std::exchange(hasNumberRow, true)) co_await ShowSelectNumber();
      co_await ShowSelectNumberDown();
      while (isAmong(numberMap, blank)) co_await FillOneBox();
      co_await GameComplate();
    } while (!isPass && !IsPk());
    if (!isPass) End(false);
    else if (!IsPk()) Say("T16L1NpcLaugh");
  }

  // The old grid is emptied while it is out at boxPosX, then the boxes come back face down. Before
  // the first grid there is nothing to clear.
  Routine ReSetLevel() {
    if (hasNumberRow) {
      Say("T16L1BoxExit");
      co_await tween(boxTrans, moveTime).xTo(boxPosX).ease(Ease::Linear);
      for (const Ref<Node>& box : boxes) {
        ReSetCard(box);
        showCardSide(*box, false);
      }
      co_await seconds(0.5);
    }
    Say("T16L1BoxEnter");
    co_await tween(boxTrans, moveTime).xTo(originalPositionBox);
  }

  Routine FrushLevel() {
    constexpr double turnTime = 0.5, stagger = 0.3;
    const bool teaches = currentLevelType == Learn;
    solution = teaches ? Numbers{4, 2, 4, 3, 5, 2, 3, 3, 4} : FrushMapNumber();
    // The teaching grid leaves places 1 and 7 open, where 2 and 3 belong. The levels show 6, 5 and
    // 4 numbers, so 3, 4 and 5 boxes stay blank.
    const std::vector<int> shown =
        teaches ? std::vector{0, 2, 4, 3, 5, 6, 8} : Random::distinct(7 - currentLevelType, 0, 8);
    numberMap.fill(blank);
    for (const int place : shown) {
      const size_t index = size_t(place);
      numberMap[index] = solution[index];
      Write(boxes[index]->child("face"), solution[index]);
      Say("T16L1BoxOver");
      turnCard(*this, boxes[index], true, turnTime);
      co_await seconds(stagger);
    }
    if (!hasNumberRow) co_await seconds(turnTime);  // else the question is asked while the last one turns
  }

  Routine ShowSelectNumber() {
    Say("T16L1DownCardOver");
    numberPanle->setActive(true);
    for (size_t digit = 0; digit < cards.size(); ++digit) {
      cards[digit]->scale = {};
      // Each digit takes 0.2 s longer than the one before, so 1 is there after 0.2 s and 9 after
      // 1.8 s; 0 takes the longest, as if it came after 9.
      tween(cards[digit], showSpeed * double(digit ? digit : cards.size())).scaleTo(1).ease(Ease::InBack);
    }
    co_await seconds(showSpeed * double(boxes.size()));
  }

  Routine ShowSelectNumberDown() {
    Nodes open;
    // The choices are fixed before anything is filled, so a box stays one after it gets a card and
    // can be emptied again, while the given boxes are not among them.
    std::ranges::copy_if(boxes, std::back_inserter(open), [this](Ref<Node> box) { return NumberIn(box) == blank; });
    open.insert(open.end(), cards.begin(), cards.end());
    Input::focus = {};
    SetChoices(open);
    if (currentLevelType == Learn) Teach(false);
    else Ask("横着竖着，合起来都是10！拖数字！", introduction(3));
    co_await HearOut(currentLevelType == Learn ? 6 : 2);
  }

  void Teach(bool theColumn) {
    TitleH->setActive(!theColumn);
    TitleV->setActive(theColumn);
    if (theColumn) Ask("竖着的三个数，合起来也是10，缺几？", introduction(2));
    else Ask("三个数合起来是10，缺几？拖上去！", introduction());
  }

  Routine GameComplate() {
    EndQuestion();
    TitleH->setActive(false);
    TitleV->setActive(false);
    Effect_Particle->setActive(true);
    Say("T16L1Partacle");
    co_await seconds(2);
    Effect_Particle->setActive(false);
    isPass = CalculateResult(numberMap);
    chosen = huanxiong;
    if (isPass) {
      CountRight();
      SoundMgr::Instance()->PlayCorrect();
    } else {
      CountWrong();
      SoundMgr::Instance()->PlayError();
    }
    ShowMark(isPass);
    if (!isPass) RingMistake();
    co_await seconds(2);
    TitleH->setActive(false);
    TitleV->setActive(false);
  }

  // The first row or column that does not make ten.
  void RingMistake() {
    for (size_t i = 0; i < 3; ++i) {
      const bool isRow = numberMap[3 * i] + numberMap[3 * i + 1] + numberMap[3 * i + 2] != 10;
      if (!isRow && numberMap[i] + numberMap[3 + i] + numberMap[6 + i] == 10) continue;
      if (isRow) TitleH->position.y = boxes[3 * i]->position.y;
      else TitleV->position.x = boxes[i]->position.x;
      return (isRow ? TitleH : TitleV)->setActive(true);
    }
  }

  // ---- boxes and cards ----

  bool IsBox(Ref<Node> thing) const { return isAmong(boxes, thing); }
  int& NumberIn(Ref<Node> box) { return numberMap[size_t(indexIn(boxes, box))]; }

  static void Write(Node& card, int number) {
    Node& digit = card.child("shuzi");
    setText(digit, number);
    digit.child("dots").showOnly(number - 1);
  }
  void SetCard(Ref<Node> box, int number) {
    NumberIn(box) = number;
    Write(box->child("card"), number);
    box->child("card").setActive(true);
  }
  void ReSetCard(Ref<Node> box) {
    NumberIn(box) = blank;
    box->child("card").setActive(false);
  }
  void MarkBox(Ref<Node> marked) {
    currentFillInCard = marked;
    for (const Ref<Node>& box : boxes) box->child("BoxNumberBG").setActive(box == marked);
  }

  Routine FillOneBox() {
    // Cleared first, because after the choice only this tells a drop from a press: DropAt sets it
    // just before it calls Choice. One pass may also empty a box or only mark it, so PlayLevel
    // repeats it until no blank is left.
    dropped = blank;
    co_await Choose();
    if (dropped != blank) co_await FillInBox(chosen, dropped);
    else if (IsBox(chosen)) co_await BoxNumberOnClick(chosen);
    else co_await NumberOnClick(chosen);
  }

  // The remote marks a place and takes a number, in either order. Out of a full box it takes the number again.
  Routine BoxNumberOnClick(Ref<Node> box) {
    if (!ByRemote()) {
      tween(box, 0.1).scaleTo(1.1f).yoyo();
      co_return;
    }
    if (NumberIn(box) != blank) co_return ReSetCard(box);
    MarkBox(box);
    // With no number taken yet, the focus moves to the cards: in the teaching grid to the right
    // one, such as the 2 for place 1, otherwise to the 1.
    if (taken) co_await SetBoxCard();
    else Input::focus = cards[size_t(currentLevelType == Learn ? solution[size_t(indexIn(boxes, box))] : 1)];
  }
  Routine NumberOnClick(Ref<Node> button) {
    if (!ByRemote()) {  // a finger has to carry the card: a tap only makes it hop
      button->child("card").anim().play("right");
      co_return;
    }
    TakeCard(button);
    if (currentFillInCard) co_await SetBoxCard();
    else Input::focus = FirstBlank();
  }
  void TakeCard(Ref<Node> button) {
    constexpr Vec raised = {0, 26};
    if (taken) taken->child("card").position = {};
    taken = button;
    if (taken) taken->child("card").position = raised;
  }
  Routine SetBoxCard() {
    Say("T16L1CardFly");
    co_await tween(taken->child("card"), flightTime).worldTo(currentFillInCard->worldPosition());
    // Both arguments are passed by value, which matters since FillInBox clears currentFillInCard
    // and taken. It also puts the flown card back into the row, while the box shows a card of its
    // own.
    co_await FillInBox(currentFillInCard, indexIn(cards, taken));
  }

  Routine FillInBox(Ref<Node> box, int number) {
    SetCard(box, number);
    MarkBox({});
    TakeCard({});
    if (currentLevelType == Learn) co_await JudgeOneCard(box);
    // Asked only after the judging, which may have freed the box again. FirstBlank needs a blank,
    // for without one its index would be no place in the grid.
    if (isAmong(numberMap, blank)) Input::focus = FirstBlank();
  }
  Ref<Node> FirstBlank() const { return boxes[size_t(indexIn(numberMap, blank))]; }

  Routine JudgeOneCard(Ref<Node> box) {
    const size_t index = size_t(indexIn(boxes, box));
    if (numberMap[index] != solution[index]) {
      SoundMgr::Instance()->PlaySoundError();
      box->child("card").anim().play("wrong");
      chosen = box;
      ShowMark(false);
      huanxiong->get<Mascot>().React(false);
      co_await at(1.4);
      ReSetCard(box);
      co_await at(1.5);
      co_return;
    }
    SoundMgr::Instance()->PlaySoundCorrect();
    const bool goesOn = isAmong(numberMap, blank);
    if (goesOn) {
      SetCanChoice(true);  // for the same grid still stands: who fills the next box at once is heard
      // The 2 closes the top row, so the middle column is asked next: 2 + 5 + ? = 10. If the 3
      // came first, the row is still open and is asked again.
      Teach(numberMap[index] == 2);
      SetCanChoice(false);
    }
    co_await HearOut(goesOn ? 8.5 : 1.5);
  }

  // ---- dragging: from the row, which never runs out, or out of a box ----

  void MakeDraggable(Ref<Node> holder) {
    const Ref<DragContent> drag = OtherEx::Add<DragContent>(holder->child("card"));
    drag->SetAutoBack(false);
    drag->beginDrag = [this, holder] {
      Acted();
      holder->toFront();
      (IsBox(holder) ? boxTrans : numberPanle)->toFront();
    };
    drag->endDrag = [this, holder] { OnEndDrag(holder); };
    drag->earlyDrag = [this, holder] { early.Keep(DroppedThing::byFinger(holder)); };
  }

  void update() override {
    RoundGame::update();
    for (const auto* holders : {&boxes, &cards})
      for (const Ref<Node>& holder : *holders)
        if (Node& card = holder->child("card"); card.running()) card.get<DragContent>().SetCanDrag(canChoice);
    if (!canChoice || !IsPlaying()) return;
    if (const auto drop = early.Take()) DropAt(drop->thing, drop->worldPlace);
  }

  void OnEndDrag(Ref<Node> holder) {
    Node& card = holder->child("card");
    // Read before the card is set back on its holder, or the place of the drop would be lost.
    const Vec place = card.worldPosition();
    card.position = {};
    if (IsPlaying()) DropAt(holder, place);
  }
  void DropAt(Ref<Node> holder, Vec place) {
    const int number = IsBox(holder) ? NumberIn(holder) : indexIn(cards, holder);
    // Emptied after its number is read and before the target is looked for, so a card let go over
    // its own box finds it blank and goes in again.
    if (IsBox(holder)) ReSetCard(holder);
    const auto target = std::ranges::find_if(boxes, [&](Ref<Node> box) { return box->contains(place); });
    if (target != boxes.end() && NumberIn(*target) == blank) {
      dropped = number;
      return Choice(*target);
    }
    // Over no box or a full one, the number returns to the row: its row card is set at the place
    // of the drop and flies home, also when it came out of a box.
    Node& flying = cards[size_t(number)]->child("card");
    flying.setWorldPosition(place);
    tween(flying, flightTime).moveTo({});
  }
};
COMPONENT(GamePrimaryT16L1)

}  // namespace app
