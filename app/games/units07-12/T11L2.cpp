// Whose footprints? Four suspects show their feet; the one who left the trail owns up in tears.
#include <map>

#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT11L2 : PictureChoiceGame {
  static inline const std::map<std::string, std::string> calls = {
      {"daxiang", "T11L2Elephant"}, {"yang", "T11L2Sheap"}, {"mao", "T11L2Cat"},      {"gongji", "T11L2Chicken"},
      {"qingwa", "T11L2Fog"},       {"gou", "T11L2Dog"},    {"laohu", "T11L2Tigger"}, {"yazi", "T11L2Duck"},
      {"houzi", "T11L2Monkey"},     {"niu", "T11L2Ox"},     {"ma", "T11L2Hourse"},    {"xiong", "T11L2Bear"}};

  Ref<Node> animals, footPrint, trails;
  FIELDS(PictureChoiceGame, animals, footPrint, trails)

  GamePrimaryT11L2() { rules.hints = true; }

  Routine RepeatGame() override {
    Say(asked);
    SoundEntry();
    Nodes suspects = Deal(ShowScene(*animals));
    SetChoices(suspects);
    right = Random::pick(suspects);
    trails->showOnly(right->name());
    tween(footPrint, 1).yTo(162);
    tween(animals, 1.2).yTo(0);
    co_return;
  }

  void OnBtnSelected(Node& suspect) override { suspect.anim().play("jinzhang"); }

  Routine Refuse(Ref<Node> suspect) override {
    footPrint->anim().play("shake");
    suspect->anim().play("huidacuowu");
    co_return;
  }

  void AfterMark() override {
    Say(calls.at(right->name()));
    right->anim().play("kuqi");
    right->child("tears").setActive(true);
  }

  void LeaveScene() override {
    SoundExit();
    tween(animals, 1.2).yTo(-1000);
    tween(footPrint, 1.2).yTo(1000);
  }
};
COMPONENT(GamePrimaryT11L2)

}  // namespace app
