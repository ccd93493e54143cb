// A rock with a hole blocks the road. The child finds the piece that fills it, and the rock makes way for the car. From
// the second rock on the pieces lie turned.
#include "app/core/SoundMgr.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/lists.h"
#include "engine/screen.h"

namespace app {

struct GamePrimaryT20L4 : GamePrimary {
  static constexpr int lastForm[] = {4, 7, 9};  // of those that a level draws from
  static constexpr Vec roadside = {340, 176};   // where a rock is out of the way
  static constexpr Vec home = {0, 6};           // of a piece on its card

  std::vector<std::string> holes, pieces;  // by form
  Ref<Node> BgMove, car, options, dadui;
  FIELDS(GamePrimary, holes, pieces, BgMove, car, options, dadui)

  Ref<Node> cave;  // the one to fill

  GamePrimaryT20L4() {
    pace.win = 5;  // the car drives out first
    pace.end = 0;
    const bool hasRoomBelow = Screen::size().y > 850;  // on a tablet
    stroke = {{0, hasRoomBelow ? -350.f : -248.f}};    // below the cards, or between the two middle ones
    tipMaxTime = 20;
    tipsAlways = true;
  }

  Routine RefreshGame() override {
    const int stretch = IsPk() ? 1 : gameIndex + 1;
    const int form = Random::between(0, lastForm[gameIndex]);
    cave = Numbered("cave", stretch);
    imageOf(cave->child("hole")) = holes[size_t(form)];
    options->hideChildren();
    EndQuestion();
    DriveCar(true);
    co_await tween(BgMove, 6).xTo(-1280.f * float(stretch)).ease(Ease::InOutSine);
    DriveCar(false);
    Say(introduction());
    co_await ShowDiamonds(form);
    co_await ChooseRight();

    co_await Fly(right);
    imageOf(cave->child("piece")) = pieces[size_t(form)];
    cave->child("piece").setActive(true);
    cave->child("face").showOnly(1);  // glad
    right->child("diamond").setActive(false);
    cave->anim().play("hint");
    co_await seconds(1.5);
    Say("T20L4DaDui");
    dadui->setActive(true);
    tween(cave, 1.2).moveTo(roadside).scaleTo(0.7f).ease(Ease::InOutSine);
    co_await seconds(2);
    dadui->setActive(false);
    Correct();
    if (gameIndex < maxGameIndex && !IsPk()) co_return;
    co_await seconds(2);
    DriveCar(true);
    co_await tween(car, 3).xTo(1000).ease(Ease::InQuad);
  }

  void DriveCar(bool drives) {
    if (drives) {
      StartLoop("T20L4KaiCe");
      car->anim().play("che", Loop);
    } else {
      Hush("T20L4KaiCe");
      car->anim().play("breathe", Loop);
    }
  }

  // Four pieces come up, and the answer is always among them.
  Routine ShowDiamonds(int answer) {
    std::vector<int> forms = Random::distinct(4, 0, lastForm[gameIndex]);
    if (!isAmong(forms, answer)) Random::pick(forms) = answer;
    SetChoices(*options);
    for (size_t i = 0; i < forms.size(); ++i) {
      if (i > 0) co_await seconds(0.3);
      Node& option = Numbered("btn", i + 1);
      Node& diamond = option.child("diamond");
      imageOf(diamond) = pieces[size_t(forms[i])];
      diamond.position = home;
      diamond.scale = {1, 1, 1};
      diamond.rotation.z = gameIndex == 0 ? 0 : 90.f * float(Random::between(1, 3));
      diamond.setActive(true);
      option.setActive(true);
      option.anim().play("ruchang");
      Say("T20L4RuChang");
      if (forms[i] == answer) right = option;
    }
  }

  // The piece turns upright on its way to the hole.
  Routine Fly(Ref<Node> option) {
    const Ref<Node> diamond = option->child("diamond");
    option->toFront();
    tween(diamond, 0.9).turnTo({});
    co_await tween(diamond, 1).worldTo(cave->child("hole").worldPosition()).scaleTo(1.17f);
  }
  Routine Refuse(Ref<Node> option) override {
    const Ref<Node> diamond = option->child("diamond");
    const Vec turned = diamond->rotation;
    co_await Fly(option);
    Say("T20L4Doudong");
    diamond->anim().play("huidacuowu");
    co_await seconds(1);
    tween(diamond, 0.9).turnTo(turned);
    tween(diamond, 1).moveTo(home).scaleTo(1);  // meanwhile the child may choose again
  }
};
COMPONENT(GamePrimaryT20L4)

}  // namespace app
