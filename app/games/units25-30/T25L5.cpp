// A robot runs a race. At each roadblock a character is spoken, and the right card makes it leap over.
#include "app/games/common/EndlessScroll.h"
#include "app/gameshell/StepGame.h"

namespace app {

struct GamePrimaryT25L5 : StepGame {
  static constexpr float moveSpeed = 200, waitsAt = -78, boardAway = -590, boardShown = -252;
  static constexpr Vec startPosition = {-488, -103};
  // Seven bounds make six pools: round 2 with `typeID` 1 gives index 3, the entries 18 to 23. A
  // question uses up one entry and shows four, so three questions need six entries and the four of
  // round 3 need seven.
  static constexpr size_t poolStarts[] = {0, 6, 12, 18, 24, 31, 38};  // two pools a round
  static constexpr int cardCount = 4;

  std::vector<std::string> characters, clips;
  Ref<Node> rivlajiqiren_spine, hongqi_spine, timu, luzhang, road, huidazhengque_texiao, caidai_texiao;
  FIELDS(StepGame, characters, clips, rivlajiqiren_spine, hongqi_spine, timu, luzhang, road, huidazhengque_texiao,
         caidai_texiao)

  std::vector<size_t> pool;
  Ref<EndlessScroll> landscape;
  float scrolling = 0;  // times moveSpeed

  GamePrimaryT25L5() {
    tipMaxTime = 10;
    ConstReplayQuestionTime = 10;
    stroke = {{0, -250}};  // between the two cards in the middle, which are still on their way
  }
  Node& robot() const { return *rivlajiqiren_spine; }
  Anim& figure() const { return robot().child("figure").anim(); }

  // Landscape and roadblocks shift by the same way in each frame, so the blocks seem to stand on
  // the ground. Before the first `SetUp` there is no landscape and nothing moves.
  void update() override {
    StepGame::update();
    if (!landscape) return;
    const float way = scrolling * moveSpeed * float(Time::delta);
    landscape->Advance(way);
    for (Node* block : road->children()) block->position.x -= way;
  }

  Routine PlayLayer(int round) override {
    SetUp(round);
    co_await tween(robot(), 0.5).fadeTo(1).yoyo(3);
    co_await at(2);
    Run(1);
    MoveLuzhang(0);
    co_await seconds(3);
    for (int left = round < 3 ? 3 : 4; left > 0; --left) {
      co_await Approach();
      co_await AskCharacter();
      if (left > 1) RightStep();
      co_await Leap();
      if (left > 1) co_await RunOn();
    }
    co_await Finish();
  }

  void SetUp(int round) {
    const int typeID = Random::between(0, 1), first = 2 * (round - 1) + typeID;
    pool.clear();
    for (size_t entry = poolStarts[first]; entry < poolStarts[first + 1]; ++entry) pool.push_back(entry);
    road->destroyChildren();
    for (int i = 1; i <= 3; ++i) node("ti" + std::to_string(i) + "_bg").setActive(i == round);
    landscape = node("ti" + std::to_string(round) + "_bg/strip").get<EndlessScroll>();
    caidai_texiao->setActive(false);
    hongqi_spine->position = {1800, -100};
    robot().position = startPosition;
    robot().alpha = 0;
    figure().play("idle", Loop);
    AskTask();
  }

  void Run(float speed) {
    scrolling = speed;
    StartLoop("T25L5Pao");
    figure().play("pao", Loop);
  }
  // The time follows from the distance: from -488 to -78 are 410 units, at 200 a second 2.05 s.
  // Linear, to keep the pace of the landscape, which scrolls evenly.
  Tween RunTo(float x) {
    return tween(robot(), std::abs(robot().position.x - x) / moveSpeed).xTo(x).ease(Ease::Linear);
  }

  void MoveLuzhang(float offset) {
    std::vector<Node*> looks = luzhang->children();
    // As a child of `road` the block is carried along by `update`, and `SetUp` clears it away for
    // the next round.
    Node& block = Random::pick(looks)->clone(road);
    block.position = {708 + offset, -37.2f};
    block.alpha = 0;
    tween(block, 0.3).fadeTo(1);  // a long phone already shows this place
  }

  // The ground stops and the robot itself runs up to the block. After 3 s of scrolling the first
  // block has come from 708 to about 108, ahead of the robot at -78.
  Routine Approach() {
    scrolling = 0;
    co_await RunTo(waitsAt);
    Hush("T25L5Pao");
    figure().play("idle", Loop);
  }

  Routine AskCharacter() {
    SwapFirst(3, pool);
    Nodes cards;
    for (int i = 0; i < cardCount; ++i) {
      cards.push_back(Numbered("timu", i + 1));
      cards.back()->child("zi").get<Text>().text = "<s>" + characters.at(pool[size_t(i)]) + "</s>";
    }
    // One index serves both lists: card i shows `pool[i]`, so `correctID` names the right card,
    // its clip and the entry to erase.
    const int correctID = Random::between(0, cardCount - 1);
    right = cards[size_t(correctID)];
    Input::focus = {};  // the first card gets it anew
    SetChoices(cards);
    Ask("听一听，是哪个字？", clips.at(pool[size_t(correctID)]));
    co_await tween(timu, 1).yTo(boardShown);
    // A miss leaves cards and clip as they are, and the child chooses again from the same four.
    while (true) {
      co_await Pick();
      if (chosen == right) break;
      co_await Stumble();
    }
    // This has to come before the next `SwapFirst` reorders the pool. The character is then not
    // asked again in this round.
    pool.erase(pool.begin() + correctID);
    EndQuestion();
    Burst(*huidazhengque_texiao, *chosen);
  }

  Routine Stumble() {
    Say("T25L5JiqirenShuaidao");
    figure().play("tiaodao");
    // The bang appears at 0.7 s, while the jump still lasts, and is put out when the jump ends
    // after 1 s.
    after(0.7, [this] { robot().child("baozha").setActive(true); });
    co_await tween(robot(), 1).xTo(waitsAt + 165);
    robot().child("baozha").setActive(false);
    robot().position.x = waitsAt;
    figure().play("idle", Loop);
    tween(robot(), 0.125).fadeTo(0.2f).yoyo(4);
    co_await Wrong();
  }

  // The ground stands still during the jump, as `Approach` left it, and the robot passes the block
  // by its own movement. Board and landscape then start without being waited for.
  Routine Leap() {
    Say("T25L5JiqirenTiao");
    figure().play("tiao");
    co_await tween(robot(), 1).xTo(waitsAt + 330);
    tween(timu, 1).yTo(boardAway);
    Run(2);
  }

  // The robot drifts back 330 units in 1.65 s while the ground passes at double speed, so it still
  // seems to run forward. The block covers about 660 units in that time and 70 more until 2 s,
  // from 840 to about 110, near where the first one stopped.
  Routine RunOn() {
    MoveLuzhang(132.61253f);
    co_await RunTo(waitsAt);
    scrolling = 1;
    co_await at(2);
  }

  Routine Finish() {
    constexpr float flagFrom = 900;
    // From 252 the robot needs 1.26 s to reach the middle, the flag 4.5 s. So this callback comes
    // well before `scrolling` is set to 0 below and can't start the ground again.
    RunTo(0).then([this] { scrolling = 1; });
    hongqi_spine->position.x = flagFrom;
    co_await tween(hongqi_spine, flagFrom / moveSpeed).xTo(0).ease(Ease::Linear);
    scrolling = 0;
    caidai_texiao->setActive(true);
    Hush("T25L5Pao");
    Say("T25L5Shengli");
    figure().play("hop", Loop);
    chosen = robot().child("figure");
    co_await Won(0, 2);
  }
};
COMPONENT(GamePrimaryT25L5)

}  // namespace app
