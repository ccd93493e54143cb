// The least scene that a frame needs, for tests of frames and mechanics: two cards, "yes" and "no".
#pragma once
#include "app/gameshell/GamePlayer.h"
#include "app/gameshell/LessonGame.h"

namespace app {

inline Node& addSquare(Node& parent, const std::string& name, Vec place, float size = 100) {
  Node& made = parent.add(name);
  made.position = place;
  made.size = {size, size};
  return made;
}

template <class Frame> struct BareGame : Frame {
  Ref<Node> yes, no;

  void wake() override {
    const auto add = [this](const char* name) -> Node& { return this->node().add(name); };
    this->gameContent = add("gameContent");
    this->title = add("title");
    this->question = addSquare(*this->gameContent, "question", {0, 300});
    this->question->template add<Touch>();
    this->question->add("Text").template add<Text>();
    this->rounds = add("rounds");
    this->rounds->add("Text").template add<Text>();
    this->dui = add("dui");
    this->cuo = add("cuo");
    this->Finger = add("Finger");
    this->dui->setActive(false);
    this->cuo->setActive(false);
    yes = addSquare(*this->gameContent, "yes", {-500, -250});
    no = addSquare(*this->gameContent, "no", {500, -250});
  }
  void start() override {
    for (const char* clip : {"GamePrimaryName", "PrimaryIntroduce"})
      Sound::add(clip + this->code(), Sound::file("effectselect"));
    Frame::start();
  }
};

template <class Game> struct BarePlayer : GamePlayer {
  static constexpr int lesson = 1, challenge = 401;  // units
  explicit BarePlayer(int unit, GameHow how = {}) : GamePlayer(Scene(), unit, 1, how) {
    if (unit == challenge)
      game->OnGameOverHandler = [this](const QEMBOStageScoreInfo& info) {
        layers.emplace_back(info.index, info.isPass);
      };
  }
  Game& rules() { return static_cast<Game&>(*game); }
  std::vector<std::pair<int, bool>> layers;  // as they were reported

 private:
  static Node* Scene() {
    Node* scene = new Node("bare");
    scene->add<Game>();
    return scene;
  }
};

}  // namespace app
