// Scissors run along the dashed lines of a paper figure. Of five shapes one cannot come of it.
#include "app/games/units37-42/LayerPuzzle.h"

namespace app {

struct GamePrimaryT40L2 : LayerPuzzle {
  Ref<Node> btnsTextures;  // its children hold the shapes, layer by layer; "3-5" is the stranger of layer 3
  Ref<Node> panel, btns, tangtang_spine, daduilizi_spine;
  FIELDS(LayerPuzzle, btnsTextures, panel, btns, tangtang_spine, daduilizi_spine)

  std::vector<int> order;  // which shape each button shows

  Routine SetLevelData() override {
    const Ref<Node> curTopic = panel->children()[size_t(gameIndex)];
    panel->showOnly(curTopic);
    for (Node* button : btns->children()) button->child("icon").setActive(false);
    SetChoicesFrom(childrenOf(*btns), btns->nth(2));
    Staging::stretchIn(*this, panel, 0.2);
    tangtang_spine->anim().play("daiji", Loop);
    daduilizi_spine->setActive(false);
    co_await at(0.25);
    for (Node* cut : curTopic->child("cuts").children()) Cut(cut);
    co_await at(0.75);
    ShowShapes();
    co_await at(3);
    if (IsGuided()) co_await Guide(curTopic);
    OnStartAnsHandler();
    co_await Choose();
    Judge(chosen == right);
  }

  Routine Cut(Ref<Node> scissors) {
    scissors->setActive(true);
    Say("T40L2Cut");
    co_await scissors->anim().play("animation");
    scissors->setActive(false);
  }

  void ShowShapes() {
    NextQuestion();  // empty cards told nothing
    const int count = int(btns->children().size());
    order = Random::distinct(count, 0, count - 1);
    for (size_t i = 0; i < order.size(); ++i) {
      Node &shape = btnsTextures->nth(count * gameIndex + order[i]), &button = *btns->children()[i];
      Picture& icon = button.child("icon").get<Picture>();
      icon.image = imageOf(shape);
      icon.nativeSize();
      button.scale = {1, 1, 1};
      Staging::growIn(*this, icon.node()).delay(0.2 * double(i));
      if (shape.name() == std::to_string(gameIndex + 1) + "-5") right = button;
    }
  }

  Routine Guide(Ref<Node> topic) {
    GuideShow(topic, "T40L2Guide1", {.guideTips = "仔细观察虚线切割后图形，然后找出不存在的形状"});
    co_await Explain(4.2);
    GuideBtn(right, ByRemote() ? "T40L2Guide2" : "T40L2Guide3", Aside("点击不可能切出的形状"));
  }

  // The others fade, so that a wrong shape is seen where the scissors have cut it out.
  void ShowWhereItComesFrom() {
    const std::string name = "piece" + std::to_string(order.at(size_t(chosen->index())) + 1);
    for (const Ref<Node>& part : childrenOf(panel->nth(gameIndex).child("pieces")))
      if (part->name() != name) tween(part, 0.4).fadeTo(0.25f).yoyo(4);
  }

  void Judge(bool isRight) {
    if (!isRight) ShowWhereItComesFrom();
    Staging::pulse(*this, chosen);
    PassGuide();
    tangtang_spine->anim().play(isRight ? "huidazhengque" : "huidacuowu");
    daduilizi_spine->setActive(isRight);
    Answer(isRight);
    if (!IsPk()) after(pace.next, OnEndAnsHandler);
  }
};
COMPONENT(GamePrimaryT40L2)

}  // namespace app
