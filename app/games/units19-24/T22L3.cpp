// Two signs are missing from an equation. The right ones raise the bridge for a car.
#include <array>

#include "app/games/common/DraggedCopy.h"
#include "app/gameshell/RoundGame.h"

namespace app {

// SetQuestion draws four numbers, BoxEntry shows them, FillSlots collects the two signs in
// curSimbol, and OnStart compares Result with number[3]. A wrong pair is cleared by PlayWrongAni,
// so the loop asks again for the same numbers.
class GamePrimaryT22L3 : public RoundGame {
 public:
  Ref<Node> box, simbolBoard, stone, bg, car, qiao, caidai;
  Ref<DraggedCopy> drags;
  FIELDS(RoundGame, box, simbolBoard, stone, bg, car, qiao, caidai, drags)

  GamePrimaryT22L3() : RoundGame(4) {
    countsFeedback = false;
    choices.keepsOrder = true;
  }

 private:
  // From between the signs to the gap that is next.
  void AimHand() override {
    // Each sign adds half of its place, which gives the midpoint as long as the board holds
    // exactly two signs.
    constexpr Vec upperEdge = {0, 52}, belowTheirDots = {0, -62};
    Vec signs = belowTheirDots;
    for (const Node* sign : simbolBoard->children()) signs += InScene(*sign) * 0.5f;
    stroke = {signs, InScene(slot(NextGap()), upperEdge)};
  }
  // Plus and Minus double as child indexes: of simbolBoard when a choice is read, and of a slot's
  // "sign" node when it is shown. Reordering either set of children changes the meaning of a
  // choice.
  enum Simbol { None = -1, Plus, Minus };
  static constexpr int answerRange[] = {5, 10, 15}, numberMax[] = {10, 15, 20}, numberMin = 1;
  static constexpr float carStopPos = -498, carOutPos = 830, bgPos = -1319, qiaoPos = 306.7f;
  static constexpr float boardsUp = 700, boardsDown = 152, dropReach = 36;
  static constexpr double stopTime = 0.6, allTime = 3;

  // Three operands from left to right, then the result: {7, 4, 2, 5} stands for 7 _ 4 _ 2 = 5.
  std::array<int, 4> number = {};
  std::array<Simbol, 2> curSimbol = {None, None};
  // Written by choiceAt while a drag is matched to a gap, and read by FillSlots once that drop has
  // been taken.
  int droppedOn = 0;

  // The odd children of box that follow the first two numbers: gap 0 is child 1 and gap 1 is child
  // 3.
  Node& slot(int k) const { return box->nth(2 * k + 1); }
  int NextGap() const { return curSimbol[0] == None ? 0 : 1; }
  static bool Heads() { return Random::between(0, 1) == 0; }

  // Works backwards from the result r and the last operand c, so that a and b stay between 1 and
  // most and at least one pair of signs fits.
  static std::array<int, 4> SetQuestion(int largestResult, int most) {
    const int r = Random::between(1, largestResult);
    const int c = Random::between(numberMin, most);
    if (r >= c && Heads()) {  // c is added
      // The first two operands must make r - c. With a difference of 0 or 1 no sum of two positive
      // numbers can do that, so b has to be subtracted. For r = 5 and c = 2, a = 7 gives b = 4,
      // and 7 - 4 + 2 = 5.
      if (r - c <= 1 || Heads()) {
        const int a = Random::between(r - c + 1, most);
        return {a, a + c - r, c, r};
      }
      // Here r - c is at least 2, so the range is not empty and b comes out at 1 or more: r = 5, c
      // = 2, a = 1 gives 1 + 2 + 2 = 5.
      const int a = Random::between(numberMin, r - c - 1);
      return {a, r - a - c, c, r};
    }
    // Both are subtracted, so a is the largest number and must not exceed most. With r = 5, c = 2
    // and most = 10, b may be 1 to 3, and b = 3 gives 10 - 3 - 2 = 5.
    if (r + c < most && Heads()) {
      const int b = Random::between(numberMin, most - c - r);
      return {b + c + r, b, c, r};
    }
    // a + b must make r + c. The lower bound keeps b from exceeding most, the upper one keeps b at
    // 1 or more. With r = 5, c = 8 and most = 10, a = 4 gives b = 9, and 4 + 9 - 8 = 5.
    const int a = Random::between(std::max(numberMin, r + c - most), std::min(most, r + c - 1));
    return {a, r + c - a, c, r};
  }

  using Signs = std::array<Simbol, 2>;
  int ResultOf(const Signs& signs) const {
    const auto signed_ = [&](size_t k) { return signs[k] == Plus ? number[k + 1] : -number[k + 1]; };
    return number[0] + signed_(0) + signed_(1);
  }
  int Result() const { return ResultOf(curSimbol); }

  // For the next gap. None fits once the other sign is wrong.
  Ref<Node> FittingSign() const {
    // Goes through the four pairs, passes over those that contradict a sign already placed, and
    // takes the first that reaches the result. For 7 _ 4 _ 2 = 5 with minus in the first gap that
    // is plus; with minus in the second gap the results are 9 and 1, so nothing is returned.
    for (const Signs& signs : {Signs{Plus, Plus}, {Plus, Minus}, {Minus, Plus}, {Minus, Minus}}) {
      const auto stands = [&](size_t k) { return curSimbol[k] == None || curSimbol[k] == signs[k]; };
      if (stands(0) && stands(1) && ResultOf(signs) == number[3]) return simbolBoard->nth(signs[size_t(NextGap())]);
    }
    return {};
  }

  void Introduce() override {
    for (Node* sign : simbolBoard->children()) drags->Offer(sign);
    drags->choiceAt = [this](Ref<Node> sign, Vec place) {
      // Returning from inside the loop leaves droppedOn at the gap that was hit. A drop near
      // neither gap runs the loop out and yields an empty Ref, which is no choice.
      for (droppedOn = 0; droppedOn < 2; ++droppedOn)
        if (DraggedCopy::IsNear(place, drags->PlaceOf(slot(droppedOn)), dropReach)) return sign;
      return Ref<Node>();
    };
  }

  Routine OnStart(int round) override {
    if (round == firstRound()) co_await Arrive();
    Stand();
    co_await seconds(stopTime);
    number = SetQuestion(answerRange[round - 1], numberMax[round - 1]);
    co_await BoxEntry();
    // Judged by value, not against one stored pair: in 5 _ 2 _ 2 = 5 both plus, minus and minus,
    // plus are right.
    while (true) {
      co_await FillSlots();
      if (Result() == number[3]) break;
      CountWrong();
      FinalVerdict(false);
      Say("T22L3Error");
      co_await ShowResult();
      co_await PlayWrongAni();
    }
    Count(true);
    EndQuestion();
    FinalVerdict(true, 2.5);
    co_await seconds(2.5);
    co_await PlayCorrectAni(round == roundCount);
  }

  // ---- the road ----

  void Drive() {
    car->anim().play("qidong", Loop);
    Say("T22L3CarMove");
  }
  Tween MoveBackground() { return tween(bg, allTime).xTo(bgPos).ease(Ease::Linear); }
  // Puts the scenery back to its start, so that the next MoveBackground has its full way to go,
  // and lowers the bridge that Arrive or PlayCorrectAni left raised.
  void Stand() {
    Hush("T22L3CarMove");
    car->anim().reset();
    bg->position.x = qiao->position.y = 0;
  }
  Routine Arrive() {
    // In a battle the bridge is down from the start and the scenery does not roll; otherwise the
    // car first drives on past a raised bridge.
    qiao->position.y = IsPk() ? 0 : qiaoPos;
    Drive();
    co_await tween(car, stopTime).xTo(carStopPos).ease(Ease::Linear);
    if (!IsPk()) co_await MoveBackground();
  }

  // ---- the equation ----

  static void WriteNumber(Node& on, int value) {
    setText(on.child("Text"), value);
    on.child("Text").get<Text>().size = value < 10 ? 70 : 60;
  }

  Routine BoxEntry() {
    // Even children carry the numbers, so children 0, 2, 4 and 6 take number[0] to number[3]. The
    // number is written before its box is switched on, which keeps the old one from showing.
    for (int i = 0; i < int(box->children().size()); ++i) {
      if (i > 0) co_await seconds(0.25);
      Node& entering = box->nth(i);
      if (i % 2 == 0) WriteNumber(entering, number[size_t(i / 2)]);
      entering.setActive(true);
      entering.anim().play("ruchang");
      Say("T22L3BoxEnter");
    }
    tween(simbolBoard, 0.5).yTo(boardsDown).ease(Ease::OutBack);
    Say("T22L3SimbolBoardDown");
    Ask("放加号，还是放减号？", introduction());
    SetChoices(*simbolBoard);
    co_await HearOut(5);
  }

  // What the child's signs make, above what they should.
  Routine ShowResult() {
    constexpr Vec above = {0, 124};
    const Ref<Node> wanted = box->children().back(), made = wanted->clone(box->parent());
    made->setWorldPosition(wanted->worldPosition());
    made->position += above;
    // Wrong signs can lead below zero: 4 - 9 - 8 makes -13. Such a result is put in words, in a
    // size small enough for three characters.
    if (Result() >= 0) {
      WriteNumber(*made, Result());
    } else {  // children know no numbers below 0
      setText(made->child("Text"), "不够减");
      made->child("Text").get<Text>().size = 34;
    }
    co_await seconds(1.5);
    made->destroy();
  }

  // The one place where a sign is set or cleared, so curSimbol and the picture stay in step.
  // Resetting position and rotation also undoes the fall of PlayWrongAni.
  void Put(int k, Simbol sign) {
    curSimbol[size_t(k)] = sign;
    slot(k).child("sign").showOnly(sign);
    slot(k).child("sign").position = slot(k).child("sign").rotation = {};
  }

  Routine FillSlots() {
    // A drag may fill the second gap first or replace a sign already there, so the loop asks for
    // what is still empty instead of counting two choices.
    while (curSimbol[0] == None || curSimbol[1] == None) {
      // Kept for this turn, because Put changes what NextGap returns and the cursor must be
      // switched off where it was switched on.
      const int cursorIndex = NextGap();
      slot(cursorIndex).child("cursor").setActive(true);
      // Found anew for each choice, since the sign that fits depends on the one already placed.
      right = FittingSign();
      co_await Choose();
      slot(cursorIndex).child("cursor").setActive(false);
      const bool wasDragged = drags->TakeDrop().has_value();
      Put(wasDragged ? droppedOn : cursorIndex, Simbol(chosen->index()));
      // A tapped sign still has to travel from the board; a dragged one is already at its gap.
      if (!wasDragged) co_await MoveSimbol(slot(cursorIndex).child("sign"));
    }
  }
  Tween MoveSimbol(Node& sign) {
    constexpr float onBoard = 1 / 0.7f;  // of its size in a slot
    Say("T22L3SimbolMove");
    // Put has just shown the sign at its home in the slot. It is moved back onto the chosen one
    // and enlarged to match, then glides home to {} at scale 1.
    sign.setWorldPosition(chosen->worldPosition());
    sign.scale = {onBoard, onBoard, 1};
    return tween(sign, 1).moveTo({}).scaleTo(1);
  }

  Routine PlayWrongAni() {
    constexpr float deep = -600;
    Say("T22L3Stone");
    tween(bg, 2.8).shake({0, 8}, 20);
    stone->position.y = 400;
    stone->setActive(true);
    tween(stone, 2).yTo(deep).ease(Ease::InQuad);
    // The signs fall one after the other, 1.5 seconds each, so the stone has finished its 2
    // seconds before it is hidden. Clearing both makes FillSlots ask again.
    for (int k = 0; k < 2; ++k) {
      co_await tween(slot(k).child("sign"), 1.5).yTo(deep).turnBy({0, 0, 200}).ease(Ease::InQuad);
      Put(k, None);
    }
    stone->setActive(false);
  }

  Routine PlayCorrectAni(bool isLast) {
    box->hideChildren();
    // Without this the next round would find both gaps filled, and FillSlots would return at once
    // with the old signs.
    for (int k = 0; k < 2; ++k) Put(k, None);
    tween(simbolBoard, 0.5).yTo(boardsUp);
    Say("T22L3SimbolBoardUp");
    Say("T22L3QiaoUp");
    co_await tween(qiao, 1.5).yTo(qiaoPos);
    Drive();
    if (isLast) {
      caidai->setActive(true);
      Say("T22L3Win");
      tween(car, allTime).xTo(carOutPos).ease(Ease::Linear);
    } else {
      MoveBackground();
    }
    // A tenth longer than the drive, so neither the car nor the scenery is still moving when the
    // routine ends and the next round resets the scene.
    co_await seconds(allTime + 0.1);
    caidai->setActive(false);
    Hush("T22L3CarMove");
  }
};
COMPONENT(GamePrimaryT22L3)

}  // namespace app
