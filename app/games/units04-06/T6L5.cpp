// Shapes in burning windows. The voice names one; the firefighter runs to the chosen window and, when it shows that
// shape, puts out its fire. The first round has one such window, the others two.
#include <algorithm>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/units04-06/CurtainGame.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT6L5 : CurtainGame {
  static constexpr int count = 6;                                 // of windows, and of shapes
  static constexpr int soundallname[count] = {1, 3, 5, 2, 4, 6};  // each shape's voice
  static constexpr float inView = 140, offScreen = 1400;

  std::vector<std::string> words;  // for the shapes
  Ref<Node> chuanghu, windows, xiaofangyuan, wish;
  FIELDS(CurtainGame, words, chuanghu, windows, xiaofangyuan, wish)

  Nodes burning;  // those with the shape that is asked for

  GamePrimaryT6L5() : CurtainGame(5.5) {
    pace.title = 5.4;
    ConstReplayQuestionTime = 12;
    choices.keepsOrder = true;  // a quick child names the next window while this one is put out
  }

  void start() override {
    CurtainGame::start();
    if (!IsPk()) SoundMgr::Instance()->StopAllBgClip();  // fire and siren are its music
  }

  // A draw that hits what is taken moves on by one.
  static int OtherThan(int taken) {
    const int drawn = Random::between(0, count - 1);
    return drawn == taken ? (taken + 1) % count : drawn;
  }
  static std::vector<int> DrawTargets(int shape, bool isFirstRound) {
    if (isFirstRound) return {shape};
    const int first = Random::between(0, count - 1);
    return {first, OtherThan(first)};
  }

  Routine OnStart(int round) override {
    Log::Debug("答题开始");
    const int shape = Random::between(0, count - 1);
    Kindle(shape, DrawTargets(shape, round == 1 || IsPk()));
    Wish(shape);
    StartLoop("T6L5Fir");
    StartLoop("T6L5Plice");
    chuanghu->position.x = offScreen;
    co_await tween(chuanghu, 1).xTo(inView).ease(Ease::OutQuart);
    while (!burning.empty()) {
      right = burning.front();
      co_await Choose();
      co_await Spray(chosen);
    }
    co_await seconds(1.4);
    Log::Debug("答题结束");
    wish->setActive(false);
    co_await tween(chuanghu, 1).xTo(-offScreen).ease(Ease::InQuad);
    if (round == lastRound()) HushLoops();
  }

  void Kindle(int shape, const std::vector<int>& targets) {
    for (int i = 0; i < count; ++i) {
      Node& window = windows->nth(i);
      const bool isTarget = isAmong(targets, i);
      window.child("shapes").showOnly(isTarget ? shape : OtherThan(shape));
      window.interactable = true;
      window.child("huo_spine").setActive(true);
      window.child("yan1_spine").scale = {1, 1, 1};
      if (isTarget) burning.push_back(window);
    }
    SetChoices(*windows);
  }

  void Wish(int shape) {
    const std::string& word = words[size_t(shape)];
    wish->child("likes").showOnly(shape);
    setText(wish->child("word"), word);
    wish->setActive(true);
    Ask("给有" + word + "的窗户灭火！", introduction(soundallname[shape]));
  }

  Routine Spray(Ref<Node> window) {
    constexpr float besideWindow = 160;
    const std::string row = window->position.y > 0 ? "shang" : "xia";
    const bool isRight = std::erase(burning, window) > 0;
    Hush(asked);
    if (burning.empty()) EndQuestion();
    window->child("xuxian").alpha = 0;
    tween(window->child("xuxian"), 0.25).fadeTo(1).yoyo(4);
    tween(xiaofangyuan, 1).xTo(inView + window->position.x - besideWindow).ease(Ease::OutQuart);
    co_await seconds(0.6);
    if (isRight) {
      ShowJet(row);
      co_await PutOut(window);
    } else {
      ShowJet(row + "shibai");
      CountError();
      Comfort();
    }
  }

  Routine ShowJet(std::string name) {
    const Ref<Node> jets = xiaofangyuan->child("jets");
    jets->showOnly(name);
    co_await seconds(1.5);
    jets->child(name).setActive(false);
  }

  Routine PutOut(Ref<Node> window) {
    ++currectCount;
    window->interactable = false;
    Cheer();
    Say("T6L5WaterGun");
    co_await seconds(2);
    window->child("huo_spine").setActive(false);
    tween(window->child("yan1_spine"), 1).scaleTo(0.5f);
  }
};
COMPONENT(GamePrimaryT6L5)

}  // namespace app
