// A wall of cards turns face up, and each picture is on two of them. A laser joins the two that the child picks, and
// they vanish. A wrong pair costs nothing.
#include <algorithm>
#include <map>
#include <optional>

#include "app/core/SoundMgr.h"
#include "app/games/common/CardPairs.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/LaserLine.h"
#include "app/gameshell/ActionGame.h"

namespace app {

struct GamePrimaryT18L2 : ActionGame {
  static constexpr Grid levels[] = {{6, 3, 168}, {7, 4, 142}, {8, 5, 114}};
  static constexpr double cardOverSpeed = 0.5, notiTime = 10;
  static constexpr float hidePos = 1440, showPos = -535;  // of the wall; of the friend beside it

  std::vector<std::string> questionIconOne, questionIconTwo, questionIconThree;
  Ref<GridCursor> board;
  Ref<LaserLine> laser;
  Ref<Node> wall, cards, cardItem, npc, prize;
  FIELDS(ActionGame, questionIconOne, questionIconTwo, questionIconThree, board, laser, wall, cards, cardItem, npc,
         prize)

  struct CardItem {
    Ref<Node> node;
    int number;  // of its picture
  };
  std::map<Cell, CardItem> currentCards;
  std::optional<Cell> currentActive;  // the first of a pair
  Routine noti;
  Ref<Node> notiCardItem;

  GamePrimaryT18L2() {
    titleTime = 5;
    isGameStart = true;
    introduces = false;
    choices.keepsOrder = true;
  }

  Routine Prologue() override {
    board->pressed = [this](Cell cell) { CardOnClick(cell); };
    board->isOpen = [this](Cell cell) { return currentCards.contains(cell); };
    tween(npc, 1).xTo(showPos).ease(Ease::Linear);
    co_return;
  }

  Routine StartGame(int level) override {
    const Grid grid = levels[level - 1];
    InitCardData(grid, level == 1 ? questionIconOne : level == 2 ? questionIconTwo : questionIconThree);
    Say("T18L2BoxEnter");
    wall->position.x = hidePos;
    tween(wall, 1).xTo(0).ease(Ease::Linear);
    co_await at(1.2);
    Say(asked);
    for (int column = 0; column < grid.columns; ++column) {
      co_await at(1 + cardOverSpeed * (column + 1));
      Say("T18L2CardOver");
      for (int row = 0; row < grid.rows; ++row)
        turnCard(*this, currentCards.at({column, row}).node, true, cardOverSpeed);
    }
    co_await at(level + 4);
  }

  void InitCardData(const Grid& grid, const std::vector<std::string>& icons) {
    constexpr float rim = 30;
    cards->destroyChildren();
    prize->setActive(false);
    const std::vector<int> numbers = dealPairs(grid.Cells().size());
    for (const Cell cell : grid.Cells()) {
      const int number = numbers[grid.IndexOf(cell)];
      Node& card = cardItem->clone(cards);
      card.setActive(true);
      card.position = grid.PlaceOf(cell);
      card.scale = Vec{1, 1, 1} * (grid.size / cardItem->size.x);
      imageOf(card.child("picture")) = icons[size_t(number)];
      currentCards[cell] = {card, number};
    }
    board->Set(grid.columns, grid.rows, grid.size);
    wall->size = board->node().size + Vec{rim, rim};
  }

  // ---- picking ----

  void CardOnClick(Cell cell) {
    SoundMgr::Instance()->PlayEffectConfirm();
    if (!currentActive) return Activate(cell);
    const Cell first = *currentActive;
    Release();
    if (first == cell) return;
    if (currentCards.at(first).number == currentCards.at(cell).number) {
      Join(first, cell);
    } else {
      SoundMgr::Instance()->PlayError();
      for (const Cell wrong : {first, cell}) currentCards.at(wrong).node->anim().play("huidacuowu");
    }
  }

  void Activate(Cell cell) {
    currentActive = cell;
    currentCards.at(cell).node->child("CardActive").setActive(true);
    CanNoti(true);
  }
  void Release() {
    currentCards.at(*currentActive).node->child("CardActive").setActive(false);
    currentActive.reset();
    CanNoti(false);
    if (notiCardItem) std::exchange(notiCardItem, {})->anim().reset();
  }

  void CanNoti(bool counts) {  // the wait for the hint begins anew, or ends
    noti.stop();
    if (counts && currentActive) noti = ShowNoti(*currentActive);
  }
  Routine ShowNoti(Cell first) {
    co_await seconds(notiTime);
    for (const auto& [cell, card] : currentCards)
      if (cell != first && card.number == currentCards.at(first).number) notiCardItem = card.node;
    SoundMgr::Instance()->PlaySoundTips();
    notiCardItem->anim().play("blink", Loop);
  }

  Routine Join(Cell first, Cell second) {
    const Ref<Node> one = currentCards.at(first).node, other = currentCards.at(second).node;
    CloseCtrl();
    currentCards.erase(first);
    currentCards.erase(second);
    if (currentCards.empty()) Decide(true);
    else SoundMgr::Instance()->PlayCorrect();
    co_await laser->Play(one, other);
    for (const Ref<Node>& card : {one, other}) card->anim().play("xiaoshi").then([card] { card->setActive(false); });
    if (currentCards.empty()) {
      prize->setActive(true);
      co_return;
    }
    board->MoveTo(GetSelected(second));
    co_await seconds(0.7);
    OpenCtrl();
  }

  Cell GetSelected(Cell from) const {
    const auto distance = [from](const auto& card) {
      const Cell way = card.first - from;
      return std::tuple(way.column * way.column + way.row * way.row, card.first.row, card.first.column);
    };
    return std::ranges::min_element(currentCards, {}, distance)->first;
  }
};
COMPONENT(GamePrimaryT18L2)

}  // namespace app
