// Numbers flash up in a wall of lockers and hide again. The child opens their doors from the smallest to the largest.
#include <algorithm>
#include <array>
#include <utility>

#include "app/games/units37-42/LayerPuzzle.h"

namespace app {

struct GamePrimaryT42L4 : LayerPuzzle {
  Ref<Node> panel, btns, yunyun_spine, dadui_TX;
  FIELDS(LayerPuzzle, panel, btns, yunyun_spine, dadui_TX)

  static constexpr int leveNumCount[] = {2, 3, 3, 3, 4, 4, 4, 5, 5, 6};
  Nodes cells;    // in reading order
  Nodes btnList;  // those with a number, the smallest first
  Routine lastFlash;
  Ref<Node> guideTag;

  GamePrimaryT42L4() {
    showsHow = false;
    choices.keepsOrder = true;
  }
  void wake() override {
    for (Node* row : btns->children()) {
      for (Node* cell : row->children()) {
        cells.emplace_back(cell);
        cell->get<Button>().selected.add([row] { row->toFront(); });  // its ring lies over the row below
      }
    }
  }

  Routine SetLevelData() override {
    const int count = leveNumCount[gameIndex];
    const double levelTimes = gameIndex == 0 ? 2.5 : count;
    Show("记住数字和它们的位置");
    CreateLevel(count);
    GuideShow(panel, "T42L4Guide6", Aside("观察数字出现的位置和大小，按从小到大的顺序点击数字"));
    co_await lastFlash;
    SetChoices(cells);
    AskFromMemory();
    co_await at(levelTimes + 0.1);
    co_await Explain(2.5);
    Show("从小到大，点出藏着的数字！");
    co_await TapInOrder();
    TimeLayer(true);
    const bool isRight = chosen == btnList.back() && right == chosen;
    if (!isRight) co_await ShowWhereTheyWere();
    PassGuide();
    yunyun_spine->anim().play(isRight ? "huidazhengque" : "huidacuowu");
    dadui_TX->setActive(isRight);
    Answer(isRight);
    TimeLayer(false);
  }

  static void Open(Node& cell, bool isOpen) {
    cell.child("banner").setActive(isOpen);
    cell.child("number").setActive(isOpen);
  }

  void CreateLevel(int count) {
    yunyun_spine->anim().play("daiji", Loop);
    dadui_TX->setActive(false);
    for (const Ref<Node>& cell : cells) {
      Open(*cell, false);
      TextOf(*cell).clear();
      cell->scale = {1, 1, 1};
    }
    const std::vector<int> numbers = Random::distinct(count, 1, 99);
    const std::vector<int> places = Random::distinct(count, 0, int(cells.size()) - 1);
    btnList.clear();
    for (size_t i = 0; i < numbers.size(); ++i) {
      btnList.push_back(cells[size_t(places[i])]);
      TextOf(*btnList.back()) = std::to_string(numbers[i]);
      lastFlash = Flash(btnList.back(), 0.6 * double(i));
    }
    std::ranges::sort(btnList, {}, [](Ref<Node> cell) { return std::stoi(TextOf(*cell)); });
  }

  Routine Flash(Ref<Node> cell, double delay) {
    co_await seconds(delay);
    Open(*cell, true);
    co_await Staging::growIn(*this, cell);
    co_await seconds(1.5);
    Open(*cell, false);
  }

  // Until all are found, or one is wrong. A number that is found already may be tapped again.
  Routine TapInOrder() {
    for (size_t found = 0; found < btnList.size(); ++found) {
      right = btnList[found];
      GuideSearchTag();
      co_await Choose();
      while (chosen->child("banner").active()) co_await Choose();
      guideTag = {};
      Open(*chosen, true);
      if (chosen != right) co_return;
      Staging::pulse(*this, chosen);
    }
  }

  Routine ShowWhereTheyWere() {
    const auto openAll = [this](bool isOpen) {
      for (const Ref<Node>& cell : btnList) Open(*cell, isOpen);
    };
    chosen->anim().play("shake");
    co_await at(1);
    Open(*chosen, false);
    openAll(true);
    co_await at(1.5);
    openAll(false);
    co_await at(2);
    openAll(true);
  }

  void GuideSearchTag() {
    if (!IsGuided()) return;
    guideTag = right;
    GuideShow(guideTag, "T42L4Guide4", {.guideTips = "点击顺序出现的位置"});
  }

  // The guide's darkness lies over all other doors, so any arrow key leads the remote to this one.
  void GameUpdate() override {
    if (!guideTag || !IsGuided()) return;
    const bool steers = std::ranges::any_of(std::array{Key::Up, Key::Down, Key::Left, Key::Right}, Input::pressed);
    const bool isThere = ByRemote() && Input::focus == guideTag;
    if (steers || isThere) GuideBtn(std::exchange(guideTag, {}), "T42L4Guide5", {.guideTips = "点击按钮"});
  }
};
COMPONENT(GamePrimaryT42L4)

}  // namespace app
