// Who is hiding? One of four animals peeks out now and then; the child picks its card.
#include <map>

#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT10L2 : PictureChoiceGame {
  static inline const std::map<std::string, std::string> calls = {
      {"baituzi", "T10L2rabbit"}, {"huituzi", "T10L2rabbit"},   {"huli", "T10L2fox"},    {"mao", "T10L2cat"},
      {"houzi", "T10L2monkey"},   {"songshu", "T10L2squirrel"}, {"laohu", "T10L2tiger"}, {"banma", "T10L2Horse"},
      {"daishu", "T10L2roo"},     {"shizi", "T10L2lion"}};

  Ref<Node> choice, picture, partical;
  FIELDS(PictureChoiceGame, choice, picture, partical)

  Ref<Node> hiding;
  Routine peeking;

  GamePrimaryT10L2() {
    rules = {.opensAfter = 2.5, .markStays = 3.2};
    pace.win = rules.markStays;
  }

  Routine RepeatGame() override {
    Say(asked);
    SoundEntry();
    tween(choice, 0.6).xTo(0);
    Nodes cards = Deal(ShowScene(*picture));
    SetChoices(cards);
    PlayAll(SceneOf(*picture), "ruchang");
    right = Random::pick(cards);
    hiding = ShowScene(*choice).child(right->name());
    peeking = Peek();
    co_return;
  }

  Routine Peek() {
    while (true) {
      hiding->setActive(true);
      hiding->anim().play("daiji");
      co_await seconds(Random::real(0.5, 2.1));
      hiding->anim().play("duo").then([this] { hiding->setActive(false); });
      co_await seconds(Random::real(0.9, 2.1));
    }
  }

  Routine Refuse(Ref<Node> card) override {
    card->anim().play("shake");
    co_return;
  }

  Routine ShowRight() override {
    peeking.stop();
    Say(calls.at(right->name()));
    partical->setWorldPosition(right->worldPosition());
    partical->setActive(true);
    co_await seconds(1);
    partical->setActive(false);
    hiding->setActive(true);
    hiding->anim().play("huidazhengque");
    co_await seconds(1.5);
  }

  void LeaveScene() override {
    SoundExit();
    PlayAll(SceneOf(*picture), "xiaoshi");
    tween(choice, 1.2).xTo(-1000);
  }
};
COMPONENT(GamePrimaryT10L2)

}  // namespace app
