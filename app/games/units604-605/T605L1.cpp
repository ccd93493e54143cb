// Bubbles pile up in a tank. Three or more of a colour that touch burst at a tap; long chains win time and leave
// special bubbles.
#include <algorithm>
#include <cmath>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/units604-605/BubbleBoard.h"
#include "app/games/units604-605/BubbleExtras.h"
#include "app/games/units604-605/KeyHolder.h"
#include "app/indie/FirstWords.h"
#include "engine/input.h"
#include "engine/ui.h"

namespace app {

// The remote's ring: it glides while an arrow is held, and then settles on the nearest bubble.
class KeyboardClick : public Component {
 public:
  static inline Ref<KeyboardClick> That;
  // Units per second along one axis; with two arrows held the ring moves faster, as the direction
  // is not normalised.
  float speed = 500;
  FIELDS(Component, speed)

  void wake() override {
    That = this;
    tween(node(), 0.3).colorTo({0.87f, 0.47f, 0.1f}).ease(Ease::InBack).repeat();
  }
  void update() override {
    node().alpha = Input::focusShows ? 1 : 0;
    if (!BubbleManager::Instance->isCanClick()) return;
    // Up has to raise y, while HeldWay gives -1 for its first key, so the vertical way is negated.
    dir = {HeldWay(Key::Left, Key::Right), -HeldWay(Key::Up, Key::Down)};
    node().position += dir * (speed * float(Time::delta));
    // While gliding the ring lets go of its bubble. At rest it follows the bubble, as long as that
    // is running and has the same serial; a unit reused for another bubble is told apart by this
    // number.
    if (dir != Vec{}) selected = {};
    else if (selected && selected->running() && selected->serial == serial) node().position = selected->node().position;
    else ClickUp();
  }

  // Looks for a bubble once more before picking. During a glide ClickUp returns at once and update
  // has cleared the selection, so nothing is picked.
  void Confirm() {
    ClickUp();
    if (selected) selected->Pick();
  }

 private:
  // If both keys are held, the first one wins.
  static float HeldWay(Key less, Key more) { return Input::held(less) ? -1 : Input::held(more) ? 1 : 0; }

  void ClickUp() {
    const BubbleManager::Bubbles& bubbles = BubbleManager::Instance->bubbleList;
    // The check for an empty list also protects min, which needs at least one element.
    if (dir != Vec{} || bubbles.empty()) return;
    const auto distance = [this](const Ref<BubbleUnit>& bubble) {
      return squaredLength(bubble->node().worldPosition() - node().worldPosition());
    };
    const Ref<BubbleUnit> nearest = std::ranges::min(bubbles, {}, distance);
    const Vec place = node().position;
    // Outside these bounds the ring is drawn to the nearest bubble however far it is, for example
    // at x = 230. Inside them the squared distance must be below 2, that is about 1.4 in world
    // units.
    const bool isAstray = std::abs(place.x) > 200 || place.y < -340 || place.y > 310;
    selected = distance(nearest) < 2 || isAstray ? nearest : Ref<BubbleUnit>();
    if (!selected) return;
    serial = selected->serial;
    node().position = selected->node().position;
  }

  Vec dir;
  Ref<BubbleUnit> selected;
  int serial = 0;
};

// Runs the clock and the shown score of one game. BubbleManager reports each clearing to Clean;
// time counts at once, points only when their effect has arrived.
class GameViewT605L1 : public Component {
 public:
  Ref<Text> scoreText, timeText;
  Ref<Node> selectImg;
  FIELDS(Component, scoreText, timeText, selectImg)

  void InitView(Handler<float, float> gameOver) { onGameOver = std::move(gameOver); }  // the time played, the score
  void ShowView(IndieGame& game) {
    BubbleManager::Instance->InitGame({this, &GameViewT605L1::Clean});
    firstWords.SayOnce(game);
    selectImg->setActive(true);
    isGameStart = true;
  }
  void SetPause(bool isPause) {
    if (!isGameStart) return;
    BubbleManager::Instance->isOpen = !isPause && !isGameOver;
    if (isPause) EffectPool::Instance->HideAllEffect();
  }
  void GameOver() {
    // Both the clock and leaving the game end up here; the exchange lets only the first call
    // report.
    if (std::exchange(isGameOver, true)) return;
    selectImg->setActive(false);
    node("Board").get<BubbleManager>().isOpen = false;
    node().interactable = false;
    // Time played is all time given minus what is left: 180 at the start, 5 won and 20 left make
    // 165 seconds.
    onGameOver(addTimeCount + playTime - remainTime, targetScore);
  }

  void update() override {
    if (!isGameStart || isGameOver) return;
    firstWords.Last();
    // Cut off at 0, so the exact comparison below is reliable.
    remainTime = std::max(0.f, remainTime - float(Time::delta));
    ShowTime();
    if (remainTime == 0) GameOver();
  }
  void hidden() override { firstWords.Reset(); }

 private:
  static constexpr float playTime = 180;

  void ShowTime() {
    // Rounded to tenths first, then split: 75.26 gives 753 and shows "75.3".
    const long tenths = std::lround(remainTime * 10);
    timeText->text = std::to_string(tenths / 10) + "." + std::to_string(tenths % 10);
  }

  void Clean(Vec startPos, int score, int addTime) {
    if (isGameOver) return;
    if (addTime > 0) {
      EffectPool::Instance->PlayFlowEffect(startPos, timeText->node().worldPosition());
      remainTime += float(addTime);
      addTimeCount += float(addTime);
      ShowTime();
    }
    if (score <= 0) return;
    EffectPool::Instance->PlayFlowEffect(startPos, scoreText->node().worldPosition());
    after(EffectPool::flowTime, [=, this] { Arrive(score); });
  }
  void Arrive(int score) {
    BubbleManager& board = *BubbleManager::Instance;
    // Read on arrival and not when the bubbles burst, so two flights at once add up: 30 and then
    // 60 make 90.
    const int before = board.score();
    targetScore = float(before + score);
    board.score(before + score);
    if (!scoreCor.running()) scoreCor = CountUp(float(before));
  }
  // Takes about a second. The target is read anew in each frame, so points that arrive meanwhile
  // are included and the last text is the latest target: halfway from 100 to 160 it shows 130.
  Routine CountUp(float from) {
    for (float rate = 0; rate < 1;) {
      co_await nextFrame();
      rate = std::min(1.f, rate + float(Time::delta));
      scoreText->text = std::to_string(int(std::lerp(from, targetScore, rate)));
    }
  }

  FirstWords firstWords{"T605L1NpcGuide"};
  Handler<float, float> onGameOver;
  float remainTime = playTime, addTimeCount = 0, targetScore = 0;
  bool isGameStart = false, isGameOver = false;
  Routine scoreCor;
};

class GamePrimaryT605L1 : public IndieGame {
 public:
  std::string bubbleData, bubbleLayoutData;
  FIELDS(IndieGame, bubbleData, bubbleLayoutData)

  int GetLevel() const override { return sendLevel; }
  // Leaving early goes through GameOver too, so the record is still sent.
  bool OnGameQuit() override {
    gameView->GameOver();
    return true;
  }

 private:
  static constexpr int pointsOfALevel = 3000;

  void InitGame() override {
    BubbleData::Instance().InitData(bubbleData);
    BubbleLayoutData::Instance().InitData(bubbleLayoutData);
    QuitGameSendScore = true;
    gameView = node("GameView").get<GameViewT605L1>();
    gameView->InitView({this, &GamePrimaryT605L1::OnGameOver});
    node("Board").get<BubbleManager>().scoreChangeEvent.add({this, &GamePrimaryT605L1::OnScoreChange});
  }
  void GameStart() override {
    if (isOverGame) return;  // the child has left during the title
    Music().PlayCustomBGM("T605L1Bgm", 0.6f);
    gameView->ShowView(*this);
    KeyHolder::AddTo(*this).click.add({KeyboardClick::That.get(), &KeyboardClick::Confirm});
  }
  void PauseAction(bool isPause) override { gameView->SetPause(isPause); }

  void OnScoreChange(int points) {
    // Whole division: 2990 points are still level 0, 3010 are level 1. A jump over two levels
    // sends once. sendLevel is set before sending because GetLevel returns it.
    if (points / pointsOfALevel <= sendLevel) return;
    sendLevel = points / pointsOfALevel;
    LevelEndSendScore(true);
  }
  void OnGameOver(float gameTime, float points) {
    Music().StopCustomBGM();
    const IndieScoreInfo::Shared record = NewRecord(true, true);
    record->level = gameIndex + 1;
    record->score = int(points);
    record->time = int(gameTime);
    record->resultLevel = record->score >= pointsOfALevel;
    record->isPass = true;
    // Here it becomes the level the child was in, not the last one completed: 7200 points give 2 +
    // 1 = 3.
    sendLevel = record->score / pointsOfALevel + 1;
    LevelEndSendScore(false);
    Send(record);
  }

  Ref<GameViewT605L1> gameView;
  int sendLevel = 0;
};

COMPONENT(GamePrimaryT605L1)
COMPONENT(KeyboardClick)
COMPONENT(GameViewT605L1)

}  // namespace app
