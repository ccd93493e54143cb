// The smallest whole game, for tests of what surrounds one: tap "right" three times; "wrong" counts, too. In a battle
// one answer is the whole game.
#pragma once
#include "app/gameshell/GameBasePanel.h"
#include "app/ui/UIEventManager.h"
#include "engine/bundle.h"
#include "engine/seal.h"

namespace app {

class GameOfTaps : public GameBasePanel {
 public:
  void start() override {
    GameBasePanel::start();
    UIEventManager::AddOnClickHandler(node("right"), [this] { Answer(++currectCount, true); });
    UIEventManager::AddOnClickHandler(node("wrong"), [this] { Answer(++errorCount, false); });
  }
  void update() override { timerCount += float(Time::delta); }

 private:
  void Answer(int count, bool isRight) {
    if (IsPk()) PkOver(isRight);
    else if (isRight && count >= 3) {
      GameOverSendScore();
      GameOverSendScore();
    }
  }
};
inline const RegisterComponent gameOfTapsIsKnown(componentType<GameOfTaps>());  // once, for all tests that include this

inline std::string gameOfTapsFile() {  // a bundle as tools/pack writes it
  const std::string scene = R"({"pics": [], "root": {"name": "GameOfTaps", "run": {"GameOfTaps": {}}, "kids": [
    {"name": "right", "x": 100, "w": 100, "h": 100, "button": true},
    {"name": "wrong", "x": -100, "w": 100, "h": 100, "button": true}]}})";
  const auto number = [](size_t n) {
    std::string bytes;
    for (int i = 0; i < 4; ++i) bytes += char(n >> (8 * i) & 255);
    return bytes;
  };
  return sealed("KIT1" + number(1) + number(10) + "scene.json" + number(scene.size()) + scene);
}
inline Node* gameOfTaps() {
  std::string error;
  return Bundle::read(gameOfTapsFile(), error)->make();
}

}  // namespace app
