// Who is in the photo? It shows half an animal; three stand beside it.
#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT11L3 : PictureChoiceGame {
  static constexpr const char* calls[3][3] = {{"T11L3Sheap", "T11L3Hippo", "T11L3Cat"},
                                              {"T11L3Hourse", "T11L3Ox", "T11L3Pig"},
                                              {"T11L3Dog", "T11L3Panther", "T11L3Giraffe"}};

  Ref<Node> choice, picture;
  FIELDS(PictureChoiceGame, choice, picture)

  size_t finalAnswer = 0;

  GamePrimaryT11L3() { rules.hints = true; }

  Routine GameStart() override {
    gameIndex = 0;  // in a battle, too
    co_return;
  }

  Routine RepeatGame() override {
    Say(asked);
    SoundEntry();
    finalAnswer = size_t(Random::between(0, 2));
    Node& photos = ShowScene(*picture);
    photos.showOnly(finalAnswer);
    SetChoices(ShowScene(*choice));
    right = SceneOf(*choice).nth(finalAnswer);
    tween(picture, 1).yTo(73);
    tween(choice, 1.2).xTo(230);
    co_return;
  }

  void OnBtnSelected(Node& figure) override { figure.anim().play("jinzhang"); }

  Routine Refuse(Ref<Node> figure) override {
    figure->anim().play("cuowu");
    co_return;
  }

  void AfterMark() override {
    Say(calls[gameIndex][finalAnswer]);
    right->anim().play("zhengque");
  }

  void LeaveScene() override {
    SoundExit();
    tween(choice, 1.2).xTo(1230);
    tween(picture, 1.2).yTo(1073);
  }
};
COMPONENT(GamePrimaryT11L3)

}  // namespace app
