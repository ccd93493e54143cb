// A ring of stars and a mirror through its middle: turn the mirror so that the plane's image falls on the next flag.
#include "app/gameshell/MobileInputView.h"
#include "app/gameshell/StepGame.h"

namespace app {

// PlayLayer runs a round: it builds the ring, places plane and flags, then waits in AwaitConfirm
// for one jump after another. Keys and buttons meet in Press, which obeys at once or queues the
// order. Plane and mirror are kept as the numbers curPos and curDiagonalPos, from which MirrorOf
// derives the landing place.
class GamePrimaryT30L5 : public StepGame {
 public:
  Ref<Node> caidai, ring, starParent, stars, flagParent, portal, diagonal, plane, image, ray, btn;
  FIELDS(StepGame, caidai, ring, starParent, stars, flagParent, portal, diagonal, plane, image, ray, btn)
  OPERATIONS(StepGame, OnClickOkButton, OnClickRotationButton)

  GamePrimaryT30L5() {
    countsFeedback = false;
    dirQue.keepsOrder = dirQue.takesRepeats = true;
  }

  void OnClickOkButton() { Press(Confirm); }
  void OnClickRotationButton() { Press(TurnRight); }

  void update() override {
    StepGame::update();
    const MobileInputView& keys = node("MobileInputView").get<MobileInputView>();
    if (GetPause() || !keys.running()) return;
    if (keys.GetKeyDown(InputKeyCode::Right)) OnClickRotationButton();
    else if (keys.GetKeyDown(InputKeyCode::Left)) Press(TurnLeft);
    if (keys.GetKeyDown(InputKeyCode::Attack)) OnClickOkButton();
  }

 private:
  // The value is the sign of the mirror's turn about z: TurnRight gives -45 degrees, TurnLeft +45.
  enum Order { TurnRight = -1, Confirm, TurnLeft };
  static constexpr int places = 8;  // clockwise, from beside the mirror's upper end
  static constexpr float rotateValue = 45;
  static constexpr Vec planePos = {3, 61}, portalPos = {-1, 59}, flagPos = {26, 67.5f};

  Nodes curStar;
  std::vector<int> curFlagIndex;
  size_t portalCount = 0;  // flags that are reached
  Early<Order> dirQue{*this};
  int curPos = 0, curDiagonalPos = 0;
  Tween turning;

  // Adding places keeps the remainder from going negative: a step of -1 from 0 gives 7.
  static int PosCalculation(int curIndex, int beCalcu) { return (curIndex + beCalcu + places) % places; }
  // With the mirror upright place 0 is reflected to 7; after one turn right, to (7 + 2 - 0) % 8 =
  // 1. Each turn moves the image by two places, and place and image always differ in parity, so
  // the plane is never its own image.
  int MirrorOf(int place) const { return (places - 1 + 2 * curDiagonalPos - place) % places; }
  Node& Flag(size_t number) const { return *flagParent->children()[number]; }

  void Put(Node& thing, int place, Vec beside) const {
    thing.position = starParent->nth(place).position + beside;
    thing.setActive(true);
  }

  Routine PlayLayer(int round) override {
    if (curStar.empty()) co_await seconds(0.5);
    ShowRing();
    co_await seconds(2);
    node("Attack").get<Touch>().steers = false;  // it gives the answer
    RandomPlane(round);
    co_await seconds(1);
    // There is no step in the loop's head: portalCount rises after a right jump, so a miss leaves
    // the same flag to be tried again.
    for (portalCount = 0; portalCount < curFlagIndex.size();) {
      // PlanePortal changes curPos on landing, so the way back after a miss needs the old place.
      const int originPos = curPos;
      for (size_t flag = 0; flag < curFlagIndex.size(); ++flag) Flag(flag).alpha = flag == portalCount ? 1 : 0.4f;
      co_await AwaitConfirm();
      // The plane goes wherever the mirror sends it, right or wrong; the jump is judged after it
      // has landed.
      co_await PlanePortal(MirrorOf(curPos), portalCount);
      co_await seconds(0.5);
      portal->setActive(false);
      isPass = curPos == curFlagIndex[portalCount];
      if (isPass) {
        co_await seconds(1);
        ++currectCount;
        ++portalCount;
        continue;
      }
      CountMiss();
      Verdict(false);
      co_await seconds(1.5);
      if (IsPk()) co_return;
      co_await PlanePortal(originPos, portalCount);
      portal->setActive(false);
    }
    co_await CorrectAni();
  }

  // ---- a new puzzle ----

  void ShowRing() {
    curDiagonalPos = 0;
    diagonal->rotation = {};
    btn->setActive(true);
    for (const Ref<Node>& star : std::exchange(curStar, {})) star->destroy();
    Nodes kinds = childrenOf(*stars);
    SwapFirst(places, kinds);
    for (size_t place = 0; place < places; ++place) {
      curStar.push_back(kinds[place]->clone(starParent->children()[place]));
      Appear(*curStar.back());
    }
    ring->alpha = 1;
    // NextLevel faded the ring to 0, so its alpha is restored before it appears again.
    Appear(*ring);
    Appear(*diagonal);
    after(1, [this] { Say("T30L5ShowRing"); });
  }

  static void Appear(Node& thing) {
    thing.setActive(true);
    thing.anim().play("ruchang");
    thing.anim().advance(0);
  }

  // Each jump leads from an even place to an odd one, or back; so the flags take turns.
  void RandomPlane(int flagCount) {
    AskTask();
    // PlanePortal leaves the speed at 2.
    plane->anim().speed = 1;
    ShowPlane(Random::between(0, places - 1));
    // Without the plane's own place, and with each chosen one erased below, no flag stands on the
    // start or on another flag.
    std::vector<int> free;
    for (int place = 0; place < places; ++place)
      if (place != curPos) free.push_back(place);
    SwapFirst(int(free.size()), free);
    curFlagIndex.clear();
    for (int flag = 0; flag < flagCount; ++flag) {
      // From curPos 2 the first flag needs an odd place, such as 5, and the second an even one,
      // such as 4. The free places are four of the other parity and three of the plane's own, so
      // flagCount must not exceed 7.
      const auto next = std::ranges::find_if(free, [&](int place) { return (place + curPos + flag) % 2 == 1; });
      curFlagIndex.push_back(*next);
      Put(Flag(size_t(flag)), *next, flagPos);
      free.erase(next);
    }
  }

  // The one place where curPos changes, so number and picture of the plane move together.
  void ShowPlane(int place) {
    curPos = place;
    Put(*plane, place, planePos);
    Appear(*plane);
    Say("T30L5ShowPlane");
  }

  // ---- turning the mirror ----

  // Until a jump was right, and after each miss, the plane's image is seen, which tells what the mirror does. Then the
  // child imagines it.
  void ShowImage() {
    HideImage();
    if (isPass || firstAnswerDecides()) return;
    Put(*image, MirrorOf(curPos), planePos);
    ray->get<Shape>().points = {plane->position, image->position};
    ray->setActive(true);
  }
  void HideImage() {
    image->setActive(false);
    ray->setActive(false);
  }

  // While the mirror fits, the hand rests: to jump is the answer.
  void AimHand() override {
    presses.clear();
    // Right alone is enough: four turns bring the image round to every place of its parity, so a
    // fit is at most three presses away.
    if (MirrorOf(curPos) != curFlagIndex[portalCount]) presses = {"Right"};
  }

  Routine AwaitConfirm() {
    btn->alpha = 1;
    ShowImage();
    co_await Act();
    HideImage();
    btn->alpha = 0.5f;
    Hush(asked);
  }

  bool MayTurn() const { return IsControl() && !turning.running(); }
  void Press(Order order) {
    if (MayTurn()) Obey(order);
    else if (order != Confirm || IsControl()) dirQue.Keep(order);  // in flight it would repeat a wrong jump
  }
  // Takes one queued order once the mirror is free. A queued turn starts the tween again, so the
  // next order waits until that turn is done.
  void GameUpdate() override {
    if (!MayTurn()) return;
    if (const std::optional<Order> order = dirQue.Take()) Obey(*order);
  }
  void Obey(Order order) {
    // The true is no verdict on the mirror: PlayLayer sets isPass after the landing.
    if (order == Confirm) return Decide(true);
    // The number steps at once, before the 0.2 second turn is seen, and against the sign of the
    // angle: TurnRight, -1, leads from 0 to 1.
    curDiagonalPos = PosCalculation(curDiagonalPos, -order);
    Say("T30L5Rotation");
    turning = tween(diagonal, 0.2).turnBy({0, 0, rotateValue * float(order)}).ease(Ease::Linear).then([this] {
      ShowImage();
    });
  }

  Routine PlanePortal(int destination, size_t nextFlag) {
    OpenPortal(curPos);
    plane->anim().speed = 2;
    plane->anim().play("xiaoshi");
    co_await seconds(1.5);
    plane->setActive(false);
    // A flag goes when the plane is about to land on it. On the way back after a miss the
    // destination is no flag's place, so it stays.
    if (destination == curFlagIndex[nextFlag]) Flag(nextFlag).setActive(false);
    OpenPortal(destination);
    co_await seconds(0.5);
    ShowPlane(destination);
  }

  void OpenPortal(int place) {
    // One portal node serves both ends: opening it at the destination takes it away from the
    // start.
    Put(*portal, place, portalPos);
    portal->anim().play("chuansongdian", Loop);
    Say("T30L5Portal");
  }

  // ---- solved ----

  Routine CorrectAni() {
    btn->setActive(false);
    caidai->setActive(true);
    Say("T30L5Win");
    SoundVerdict(isPass);
    ShowVerdict("T30L5PassLevel");
    co_await seconds(2);
    if (RoundFollows()) co_await NextLevel();
  }

  // The stars are only played backward here and stay in curStar; ShowRing destroys them when it
  // builds the next ring.
  Wait NextLevel() {
    caidai->setActive(false);
    tween(ring, 1).fadeTo(0).ease(Ease::Linear);
    plane->anim().play("xiaoshi");
    diagonal->setActive(false);
    for (const Ref<Node>& star : curStar) star->anim().play("ruchang", Backward);
    Say("T30L5HideStar");
    return seconds(1.5);
  }
};
COMPONENT(GamePrimaryT30L5)

}  // namespace app
