// What suits the animal? A fish, a deer and a snake each say what they need, and move into the right one of three.
#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT10L3 : PictureChoiceGame {
  static constexpr struct {
    const char *answer, *thanks;
  } scenes[] = {{"yugang", "T10L3Fish"}, {"kache", "T10L3Deer"}, {"tiesiwang", "T10L3Snake"}};

  Ref<Node> choice, picture, partical;
  FIELDS(PictureChoiceGame, choice, picture, partical)

  GamePrimaryT10L3() { rules = {.markStays = 2.7, .hints = true}; }

  Routine RepeatGame() override {
    Say("T10L3Need" + std::to_string(gameIndex));
    Say(asked);
    SoundEntry();
    ShowScene(*picture);
    tween(picture, 1).xTo(0);
    SetChoices(Deal(ShowScene(*choice)));
    PlayAll(SceneOf(*choice), "ruchang");
    right = SceneOf(*choice).child(scenes[gameIndex].answer);
    co_return;
  }

  Routine Refuse(Ref<Node> option) override {
    option->anim().play("huidacuowu");
    co_return;
  }

  void AfterMark() override {
    Say(scenes[gameIndex].thanks);
    SceneOf(*picture).child("pre").setActive(false);
    Node& post = SceneOf(*picture).child("post");
    post.setActive(true);
    tween(post, 0.5).scaleTo(1).ease(Ease::InOutBounce);
    partical->setWorldPosition(right->worldPosition());
    partical->setActive(true);
    after(1, [this] { partical->setActive(false); });
  }

  void LeaveScene() override {
    SoundExit();
    PlayAll(SceneOf(*choice), "xiaoshi");
    tween(picture, 1.2).xTo(-1000);
  }
};
COMPONENT(GamePrimaryT10L3)

}  // namespace app
