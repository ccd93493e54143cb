// Parcels with letters come down a belt of four lanes; the child has each pushed into the lane of its letter.
#include "app/games/common/Steering.h"
#include "app/games/units13-18/GuidedGame.h"

namespace app {

struct GamePrimaryT14L3 : GuidedGame {
  static constexpr struct Layer {
    int maxCorrectCount;
    double beltAtStart, belt, fallTime;
  } layers[] = {{10, 4, 1.8, 4.5}, {15, 4, 2.2, 3.7}, {20, 8, 2.8, 2.9}};
  static constexpr int lanes = 4;
  static constexpr float putOutPositions[lanes] = {-216, 22.37f, 264, 502};
  static constexpr float top = 432, bottom = -284, landingZone = -170, boardPlace = -279;
  static constexpr double fastBelt = 5;

  Ref<Steering> steering;
  Ref<Node> chuansongdai_spine, yunyun_spine, templates, xiangzi, counter, jiantou, jiantou2, texiao_yunyun_texiao;
  FIELDS(GuidedGame, steering, chuansongdai_spine, yunyun_spine, templates, xiangzi, counter, jiantou, jiantou2,
         texiao_yunyun_texiao)

  Ref<Node> newBaogu;
  int currentPositionID = 0, correctID = 0;  // lanes, from 0
  int currentCorrectCount = 0;
  Tween currentMoveTweener, moveHorizontalTweener;
  Cell practised;  // the push that the prologue waits for

  const Layer& layer() const { return layers[gameLayer - 1]; }
  Node& carts(int stage) const { return Numbered("qianjingGame", stage); }

  GamePrimaryT14L3() { showsHow = false; }

  Routine StartGame(int stage) override {
    ShowStage("qianjingGame");
    RunBelts(layer().beltAtStart);
    if (stage == firstRound()) {
      Say("T14L3ZhujueChuchang");
      yunyun_spine->anim().play("ruchang");
    }
    if (TakePrologue()) co_await prologue();
    AskLine(introduction());
    Count(0);
  }

  void RunBelts(double speed) {
    for (Node* belt : chuansongdai_spine->children()) RunBelt(*belt, speed);
    Hum("T14L3ChuansongdaiXunhuan", speed > 0);
  }

  void Count(int parcels) {
    currentCorrectCount = std::max(parcels, 0);
    setText(counter->child("Text"),
            std::to_string(currentCorrectCount) + "/" + std::to_string(layer().maxCorrectCount));
    counter->setActive(true);
  }

  Routine AwaitAnswer() override {
    do {
      const int look = Random::between(0, 2), letter = Random::between(0, lanes - 1);
      PutOut(look, letter, Random::between(0, lanes - 1));
      RunBelts(layer().belt);
      Fall(layer().fallTime, Ease::Linear);
      OpenCtrl();
      while (currentMoveTweener.running()) co_await nextFrame();
      if (!OnCompleteMove()) co_return Decide(false);
    } while (currentCorrectCount < layer().maxCorrectCount);
    Celebrate();
    Decide(true);
  }

  void PutOut(int look, int letter, int lane) {
    NextQuestion();
    correctID = letter;
    currentPositionID = lane;
    newBaogu = templates->nth(look).clone(xiangzi);
    newBaogu->position = {putOutPositions[lane], top};
    newBaogu->setActive(true);
    setText(newBaogu->child("zimu"), std::string(1, char('A' + lanes * (gameLayer - 1) + letter)));
  }

  Tween Fall(double time, Ease ease) {
    currentMoveTweener.stop();
    currentMoveTweener = tween(newBaogu, time).yTo(bottom).ease(ease);
    return currentMoveTweener;
  }
  double ShareToGo() const { return (newBaogu->position.y - bottom) / (top - bottom); }

  void GameUpdate() override {
    const Cell way = steering->Step();
    if (practised != Cell()) {
      if (way == practised) Decide(true);
    } else if (newBaogu && newBaogu->position.y < landingZone) {
      CloseCtrl();
    } else if (way != Cell() && way != Cell::up && !moveHorizontalTweener.running()) {
      if (steering->Swiped() == Vec()) Say("T14L3YaokongYidong");
      OnChoiceGame1(way, 0.1);
    }
  }

  void OnChoiceGame1(Cell way, double pushTime) {
    if (way == Cell::down) {
      Say("T14L3WupingKuaisuXiahua");
      yunyun_spine->anim().play("tuiqian");
      RunBelts(fastBelt);
      Fall(ShareToGo(), Ease::OutQuad);
      return;
    }
    yunyun_spine->anim().play(way == Cell::left ? "tuizuo" : "tuiyou");
    const int lane = currentPositionID + way.column;
    if (lane < 0 || lane >= lanes) return;
    moveHorizontalTweener =
        tween(newBaogu, pushTime).xTo(putOutPositions[lane]).then([this, lane] { currentPositionID = lane; });
  }

  bool OnCompleteMove() {  // true: it lies in its cart
    const bool isRight = currentPositionID == correctID;
    moveHorizontalTweener.stop();
    chosen = carts(gameLayer).nth(currentPositionID);
    if (isRight) Sparkle(*newBaogu);
    else Say("T14L3YunyunKu");
    newBaogu->destroy();
    Count(currentCorrectCount + (isRight ? 1 : -1));
    if (isRight && currentCorrectCount < layer().maxCorrectCount) SoundMgr::Instance()->PlayCorrect();
    return isRight;
  }

  Routine Celebrate() {
    RunBelts(0);
    Say("T14L3YunyunXiao");
    Say("T14L3ZuizhongShengli");
    texiao_yunyun_texiao->setActive(true);
    co_await seconds(4);
    texiao_yunyun_texiao->setActive(false);
  }

  void DoGameFadeOut() override {
    Node& next = carts(gameLayer + 1);
    Say("T14L3TimukuangYidong");
    tween(carts(gameLayer), 1).yTo(-465);
    next.position.y = 451;
    next.setActive(true);
    tween(next, 1).yTo(boardPlace);
  }

  // One parcel waits for a push to the left, and then for one forward.
  Routine prologue() {
    constexpr double fallTime = 4;
    constexpr Vec atParcel = {110, 40}, toLeft = {-110, 40}, above = {20, -30}, below = {20, -200};
    isGameStart = false;
    EndQuestion();
    co_await seconds(1);
    PutOut(0, 0, 1);
    RunBelts(2);
    Fall(fallTime, Ease::Linear);
    co_await seconds(1);
    co_await Teach(Cell::left, jiantou, "Prologue1", atParcel, toLeft);
    RunBelts(2);
    Fall(fallTime * ShareToGo(), Ease::Linear);
    OnChoiceGame1(Cell::left, 0.5);
    co_await seconds(1.5);
    co_await Teach(Cell::down, jiantou2, "Prologue2", above, below);
    OnChoiceGame1(Cell::down, 0);
    co_await currentMoveTweener;
    Sparkle(*newBaogu);
    newBaogu->destroy();
    isGameStart = true;
    co_await seconds(1);
  }

  Routine Teach(Cell push, Ref<Node> arrow, std::string voice, Vec from, Vec to) {
    currentMoveTweener.stop();
    RunBelts(0);
    practised = push;
    arrow->setActive(true);
    co_await Practise(introduction() + voice, from, to);
    arrow->setActive(false);
    practised = {};
  }
};
COMPONENT(GamePrimaryT14L3)

}  // namespace app
