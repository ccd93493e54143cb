// Four places show one picture, turned on by a quarter each time. One place is empty, and the child finds the picture
// that belongs there. The next layer turns the other way.
#include <algorithm>

#include "app/gameshell/GameFamilies.h"

namespace app {

struct GamePrimaryT41L1 : LHGameBasePanel {
  std::vector<std::string> topicsTextures;  // of the ten layers; the last stands in the empty place
  Ref<Node> panel, btns, mimile_spine, dadui_TX;
  FIELDS(LHGameBasePanel, topicsTextures, panel, btns, mimile_spine, dadui_TX)

  float step = Random::between(0, 1) ? 90 : -90;  // degrees from place to place
  size_t gap = 0;

  GamePrimaryT41L1() { hasGuide = true; }

  static void ShowTurned(Node& place, const std::string& image, float angle) {
    Node& banner = place.child("banner");
    imageOf(banner) = image;
    banner.rotation.z = angle;
    banner.scale = {1, 1, 1};
    banner.setActive(true);
  }

  Routine SetLevelData() override {
    const std::string image = topicsTextures[size_t(gameIndex)];
    const std::vector<Ref<Node>> places = childrenOf(*panel);
    gap = size_t(Random::between(0, 3));
    step = -step;
    for (const Ref<Node>& place : places) place->child("banner").setActive(false);
    btns->scale.x = 0;
    dadui_TX->setActive(false);
    mimile_spine->anim().play("daiji", Loop);
    for (size_t k = 0; k < places.size(); ++k) {
      co_await at(0.25 * double(k));
      Say("T41L1Enter");
      if (k == gap) continue;
      ShowTurned(*places[k], image, 0);
      tween(places[k]->child("banner"), 0.2).turnBy({0, 0, step * float(k)});
    }
    co_await at(1.5);
    ShowTurned(*places[gap], topicsTextures.back(), 0);
    tween(places[gap]->child("banner"), 0.3).scaleTo(1.25f).ease(Ease::Linear).yoyo(4);
    ShowAnswers(image);
    co_await at(2);
    if (IsGuiding && gameIndex == 0) co_await Guide();
    co_await Choose();
    if (chosen == right) FillGap();
    ShowAnswer(chosen == right);
  }

  Node& FillGap() {
    Node& place = panel->nth(int(gap));
    ShowTurned(place, topicsTextures[size_t(gameIndex)], step * float(gap));
    return place.child("banner");
  }
  Routine ShowWhatWasRight() override {
    co_await seconds(0.5);
    tween(FillGap(), 0.25).scaleTo(1.25f).ease(Ease::Linear).yoyo(4);
  }

  void ShowAnswers(const std::string& image) {
    const std::vector<Node*>& buttons = btns->children();
    right = buttons[size_t(Random::between(0, int(buttons.size()) - 1))];
    for (size_t i = 0; i < buttons.size(); ++i) {
      const size_t other = i + (i >= gap);  // the places in their order, without the empty one
      ShowTurned(*buttons[i], image, step * float(right == buttons[i] ? gap : other));
    }
    tween(btns, 0.2).scaleTo(1).ease(Ease::Linear);
    std::vector<Ref<Node>> pictures(buttons.begin(), buttons.end());
    std::swap(pictures[0], *std::find(pictures.begin(), pictures.end(), IsGuiding ? right : Ref<Node>(buttons[1])));
    SetChoices(pictures);  // the remote begins at the first
  }

  void ShowAnswer(bool isRight) {
    tween(chosen, 0.25).scaleTo(1.25f).ease(Ease::Linear).yoyo();
    mimile_spine->anim().play(isRight ? "huidazhengque" : "huidacuowu");
    dadui_TX->setActive(isRight);
    Answer(isRight);
  }

  Routine Guide() {
    constexpr Area besideTheCards = {478, -186, 300, 150};
    guide->PlayGuideSound("T41L1Guide1", false);
    guide->SetGuideArea(panel, {.guideTips = "仔细观察图形的旋转规律，找出符合规律的图片"});
    co_await seconds(4.2);
    if (!IsGuiding) co_return;  // the child skipped it
    guide->PlayGuideSound(ByRemote() ? "T41L1Guide2" : "T41L1Guide3");
    guide->SetGuideButton(
        right, {.guideTips = "点击正确的图片", .guideTipsFollowButton = false, .guideTipsPos = besideTheCards});
  }
};
COMPONENT(GamePrimaryT41L1)

}  // namespace app
