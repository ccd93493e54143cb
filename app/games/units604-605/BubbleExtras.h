// Small components that the bubble game's scene may use.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

class BtnPressEvent : public Component {  // calls an operation in every frame in which its button is held
 public:
  std::string onPress;
  FIELDS(Component, onPress)
  void start() override;
  void update() override;

 private:
  bool isPressed = false;
};

class AudioManager : public Component {
 public:
  static inline Ref<AudioManager> Instance;
  bool isPlaying = true;
  FIELDS(Component, isPlaying)
  OPERATIONS(Component, ButtonClick, PlayBubble)
  void wake() override { Instance = this; }
  void PlayMusic(const std::string& music) const { Play(music); }
  void Play(const std::string& sound) const;
  void ButtonClick() { Play("Button"); }
  void PlayBubble();
};

class PlayerData : public Component {  // the best scores on this device
 public:
  static PlayerData& Instance();
  void Init();
  int HightestScore() const;
  int GameTimes() const;
  std::vector<int> Record() const;  // the five best, ascending
  void AddRecord(int score);

  // ---- for others: nothing in the app calls these ----
  void AddGameTimes();
};

}  // namespace app
