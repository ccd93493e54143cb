// Merging numbers: the child pushes all tiles one way, two equal ones become their sum, and a new one comes. A board is
// won with the target and lost when nothing can move. The lesson and the challenge bring their tables. The scene:
// merging.lua.
#pragma once
#include <bit>
#include <map>

#include "app/games/common/Staging.h"
#include "app/games/units31-36/MergeBoard.h"
#include "app/gameshell/GameFamilies.h"
#include "app/gameshell/OtherEx.h"

namespace app {

// Runs boards of sliding number tiles, first two guided pushes and then the dealt boards. A key or
// a swipe ends in Move, which lets MergeBoard work out the slides at once; the NumItem tiles then
// only act them out. After a push that changed something, RandomCreate adds a tile and decides
// whether the board is won or lost. The numbers in the board and the tiles in the map describe the
// same cells, so both must change together.
class NumItem : public Component {
 public:
  static constexpr double moveTime = 0.33;  // seconds

  void InitItem(int number, const std::vector<std::string>& sprites) {
    spriteList = sprites;
    value = number;
    SetSprite();
  }
  void Move(Vec pos) { tween(node(), moveTime).moveTo(pos); }
  // The tile that stays has its new value at once, but shows it only when the other has arrived.
  // The arriving tile removes its own node.
  void Merge(NumItem& into, Vec pos) {
    tween(node(), moveTime).moveTo(pos).then([this] { node().destroy(); });
    into.value *= 2;
    into.after(moveTime, {&into, &NumItem::SetSprite});
  }

 private:
  void SetSprite() {
    // The power of two gives the entry: 2 has one trailing zero bit and takes entry 0, 8 has three
    // and takes entry 2. A number beyond the list keeps the picture it has.
    const size_t entry = size_t(std::countr_zero(unsigned(value)) - 1);
    if (entry < spriteList.size()) imageOf(node()) = spriteList[entry];
    Text& showText = node("Text").get<Text>();
    showText.text = std::to_string(value);
    showText.size = value < 100 ? 60 : value < 1000 ? 48 : 38;
    node().anim().play("appear");
  }

  std::vector<std::string> spriteList;
  int value = 0;
};

class MergeGame : public ZupGameBasePanel {
 public:
  std::vector<std::string> spriteList;  // of 2, 4, 8 ...
  Ref<Node> tile, Parent, tikuang, FenShu, jiantou, swipeArea;
  FIELDS(ZupGameBasePanel, spriteList, tile, Parent, tikuang, FenShu, jiantou, swipeArea)

  void start() override {
    ZupGameBasePanel::start();
    Touch& touch = swipeArea->add<Touch>();
    touch.steers = true;
    // Noted at the press, so a swipe that began while no move was allowed does nothing, even if it
    // ends when one is.
    touch.down.add([this] { isPressRead = TakesMoves(); });
    touch.up.add({this, &MergeGame::MobileInput});
  }

 protected:
  virtual int TargetOf(int index) const = 0;
  virtual void OnDealt() {}
  virtual void OnDecided() {}
  virtual void OnJudged() {}
  virtual std::string GuideEnd() const { return "_3"; }  // which voice

  MergeGame() {
    pace.next = pace.again = 4;
    tipMaxTime = HUGE_VAL;
    ConstReplayQuestionTime = 30;  // a board takes a while
    showsHow = false;              // the guide does
  }

  void Finish(bool isWon) {
    Answer(isWon);
    tween(FenShu, 0.5).scaleTo(0);
    tween(tikuang, 0.7).delay(3.5).xTo(boardAway);
    OnJudged();
  }
  // Ends a board from outside the usual win or loss. Without stopping the spawning, a push still
  // under way could add a tile or decide the board afterwards.
  void StopPlay() {
    CloseCtrl();
    spawning.stop();
    OnDecided();
  }

 private:
  static constexpr float boardAway = 1130;
  // Longer than a tile's moveTime, so the slide is over and the new tile has its cell before the
  // next push.
  static constexpr double moveInterval = 0.4;  // seconds

  // ---- the guide: one push to the left, one upwards ----

  Routine GameStart() override {
    if (IsPk()) co_return;
    tween(tikuang, 0.5).xTo(0);
    // The push to the left brings the 2 from column 3 to the one in column 0, which makes a 4. The
    // push upwards then joins it with the 4 in the top row to 8.
    CreateItem({0, 0}, 4);
    CreateItem({0, 2}, 2);
    CreateItem({3, 2}, 2);
    if (ByRemote()) AskInGuide("按向左键，把两个2合起来！", "_1");
    else AskInGuide("向左滑，把两个2合起来！", "_5");
    co_await GuideMove(Cell::left, jiantou->child("4"));
    co_await seconds(1);
    if (ByRemote()) AskInGuide("按向上键，把两个4合起来！", "_2");
    else AskInGuide("向上滑，把两个4合起来！", "_6");
    co_await GuideMove(Cell::up, jiantou->child("1"));
    AskInGuide("一样的数字合起来，就变大！", GuideEnd());
    co_await seconds(4);
    tween(tikuang, 1).xTo(boardAway);
    co_await seconds(2);
  }
  void AskInGuide(const std::string& text, const std::string& voice) { Ask(text, "PrimaryIntroduceT34L5" + voice); }

  Routine GuideMove(Cell way, Ref<Node> arrow) {
    // While this is set, Move refuses other ways, and the right one ends the wait in Act.
    guidedWay = way;
    Routine blinking = every(0.5, [arrow] { arrow->setActive(!arrow->active()); });
    co_await Act();
    blinking.stop();
    arrow->setActive(false);
    guidedWay = {};
  }

  // ---- a board ----

  Routine RefreshGame() override {
    // Clears the guide's tiles or those of the last board. Nodes, map and numbers go together, or
    // RandomCreateItem would take cells for full or empty wrongly.
    Parent->destroyChildren();
    items.clear();
    board = {};
    for (int i = 0; i < 4; ++i) RandomCreateItem();
    targetValue = TargetOf(gameIndex);
    setText(FenShu->child("Text"), "目标:" + std::to_string(targetValue));
    OnDealt();
    co_await ShowGame();
    co_await Act();
  }

  Routine ShowGame() {
    EndQuestion();
    // Hidden at no size while it goes back to the middle, since the last board left it at the
    // side.
    FenShu->scale = {};
    tween(tikuang, 0.5).xTo(0);
    Say("T34L5TextureEnterT34L5");
    co_await seconds(1);
    FenShu->position = {0, 294};
    tween(FenShu, 0.5).scaleTo(1).ease(Ease::InOutElastic);
    co_await seconds(1);
    tween(FenShu, 1).xTo(-507).ease(Ease::OutExpo);
    Ask("划一划，让一样的数字碰到一起！", "PrimaryIntroduceT34L5_4");
  }

  void CreateItem(Cell cell, int value) {
    board[cell] = value;
    items[cell] = Staging::spawn(*tile, *Parent, MergeBoard::grid.PlaceOf(cell)).add<NumItem>();
    items[cell]->InitItem(value, spriteList);
  }
  // Needs an empty cell. After a push there is one: on a full board, only a merge can change
  // anything, and that frees a cell.
  void RandomCreateItem() {
    std::vector<Cell> empty = MergeBoard::grid.Cells();
    std::erase_if(empty, [this](Cell cell) { return board.At(cell) != 0; });
    const Cell cell = Random::pick(empty);
    // The first two boards get 2 or 4, later ones 4 or 8.
    CreateItem(cell, (gameIndex < 2 ? 2 : 4) << Random::between(0, 1));
  }

  // ---- moves ----

  bool TakesMoves() const { return IsControl() && Time::now - lastMove > moveInterval; }

  void GameUpdate() override {
    static const std::pair<Key, Cell> keys[] = {
        {Key::Left, Cell::left}, {Key::Right, Cell::right}, {Key::Up, Cell::up}, {Key::Down, Cell::down}};
    Input::focus = {};  // the keys are the board's, and lead to no button
    for (const auto& [key, way] : keys)
      if (Input::pressed(key) && TakesMoves()) Move(way);
  }

  void MobileInput() {
    constexpr float shortest = 30;
    // The longer direction counts: (50, -20) goes right. A swipe of 30 or less is taken for a tap,
    // and an exact diagonal goes up or down.
    const Vec way = Input::pointer().place - Input::pointer().began;
    if (!isPressRead || !TakesMoves() || std::max(std::abs(way.x), std::abs(way.y)) <= shortest) return;
    if (std::abs(way.x) > std::abs(way.y)) Move(way.x > 0 ? Cell::right : Cell::left);
    else Move(way.y > 0 ? Cell::up : Cell::down);
  }

  void Move(Cell way) {
    const bool isGuided = guidedWay != Cell();
    // Set before the way is checked, so a refused or useless push also holds back the next one.
    lastMove = Time::now;
    if (isGuided && way != guidedWay) return Say("EffectError2");
    Say("EffectSelect");
    const std::vector<MergeBoard::Slide> slides = board.Push(way);
    for (const MergeBoard::Slide& slide : slides) ShowSlide(slide);
    // No new tile comes in the guide, so its second push finds the cells as planned.
    if (isGuided) Decide(true);
    else if (slides.empty()) Say("EffectError2");
    else spawning = RandomCreate();
  }
  // Must follow the order of the slides: the foremost come first, so a tile has left its cell, or
  // reached its new one in the map, before another needs that entry.
  void ShowSlide(MergeBoard::Slide slide) {
    const Ref<NumItem> item = items.extract(slide.from).mapped();
    const Vec pos = MergeBoard::grid.PlaceOf(slide.to);
    if (slide.merges) return item->Merge(*items.at(slide.to), pos);
    item->Move(pos);
    items[slide.to] = item;
  }

  // The numbers are already merged, so a win is known before the tiles arrive and closes the
  // controls at once. A loss can be judged only after the new tile, which may fill the last cell
  // or bring a pair.
  Routine RandomCreate() {
    const bool isCorrect = board.Highest() >= targetValue;
    if (isCorrect) DecideSoon(true);
    co_await seconds(NumItem::moveTime);
    RandomCreateItem();
    if (!isCorrect && board.JudgeGameEnd()) DecideSoon(false);
  }
  // OnDecided comes now, while the answer and OnJudged follow a second later in Finish, when the
  // last slide has been seen.
  void DecideSoon(bool isWon) {
    CloseCtrl();
    OnDecided();
    if (!isWon) tween(tikuang, 0.8).shake({14, 0}, 8);
    after(1, [=, this] {
      Finish(isWon);
      if (!isWon) after(1.4, [this] { Tell("没有空格啦！", "T34L5Full"); });
    });
  }

  MergeBoard board;
  std::map<Cell, Ref<NumItem>> items;
  int targetValue = 128;
  Cell guidedWay;  // the only one that the guide allows
  // So early that the first move never has to wait.
  double lastMove = -HUGE_VAL;
  bool isPressRead = false;
  Routine spawning;
};

}  // namespace app
