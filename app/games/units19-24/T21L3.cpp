// A board shows three patterns and hides them again. Eight moles come up with cards, and the child hits the three in
// the order in which they stood.
#include <algorithm>

#include "app/core/Log.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT21L3 : GameRuvaBasePnl {
  static constexpr float hiddenY = -262;  // of a mole, below where it stands when it is up
  static constexpr float duckedY = -96;   // of one that was hit
  static constexpr float boardUp = 176;
  static constexpr size_t patternsAsked = 3;

  std::vector<std::string> shaps;
  Ref<Node> board, ShapSpines, yuanhuans, dishus, chuiziSpine, flying;
  FIELDS(GameRuvaBasePnl, shaps, board, ShapSpines, yuanhuans, dishus, chuiziSpine, flying)

  std::vector<std::string> subject, myAnswer;  // pictures

  GamePrimaryT21L3() {
    pace = {.title = 5, .next = 2.5, .again = 2.5, .win = 2, .lose = 2, .end = 2.5};
    choices.keepsOrder = true;  // a quick child hits the next ones while the first card flies
  }

  static std::string& PatternOf(Node& holder) { return imageOf(holder.child("picture")); }
  static Node& BodyOf(Node& mole) { return mole.child("dishu_spine"); }

  Routine RefreshGame() override {
    std::vector<int> pools[] = {{0, 1, 2, 3}, {2, 4, 5, 6, 11, 12}, {6, 7, 8}};
    Random::shuffle(pools[gameIndex]);
    subject.clear();
    for (size_t i = 0; i < patternsAsked; ++i) subject.push_back(shaps[size_t(pools[gameIndex][i])]);
    myAnswer.clear();
    co_await ShowSubject();
    co_await TweenBoardLocat();
    co_await TweenDiShuSubjectComeIn();
    Ask("刚才先出来哪个，就先打哪个！");
    while (myAnswer.size() < patternsAsked) {
      ShowRing(myAnswer.size());
      co_await Choose();
      co_await Hitting(chosen);
    }
    ShowRing(patternsAsked);
    Check();
  }

  Routine ShowSubject() {
    EndQuestion();
    Ask("看好这三张图，谁先谁后！", introduction());
    Say("T21L3KuangShow");
    for (Node* mole : dishus->children()) {
      Tween::stopAll(*mole);
      BodyOf(*mole).position.y = hiddenY;
    }
    for (Node* ring : yuanhuans->children()) ring->child("held").setActive(false);
    yuanhuans->setActive(false);
    dishus->interactable = false;  // the remote's ring would lie on empty holes
    board->position = board->scale = {};
    tween(board, 0.5).scaleTo(1.5f);
    co_await seconds(0.8);
    for (size_t i = 0; i < subject.size(); ++i) {
      Node& shown = ShapSpines->nth(i);
      imageOf(shown) = subject[i];
      shown.setActive(true);
      Say("T21L3ImgShow");
      co_await seconds(0.5);
    }
    co_await at(5.6);
  }

  Routine TweenBoardLocat() {
    Say("T21L3KuangHide");
    tween(board, 1).scaleTo(1);
    co_await tween(board, 0.5).yTo(boardUp);
    ShapSpines->hideChildren();
    yuanhuans->setActive(true);
  }

  Routine TweenDiShuSubjectComeIn() {
    std::vector<std::string> answerList = shaps;
    for (const std::string& pattern : subject) std::erase(answerList, pattern);
    Random::shuffle(answerList);
    answerList.insert(answerList.begin(), subject.begin(), subject.end());
    std::vector<Node*> locations = dishus->children();
    Random::shuffle(locations);
    for (size_t i = 0; i < locations.size(); ++i) {
      PatternOf(*locations[i]) = answerList[i];
      locations[i]->child("pai").setActive(true);
      tween(BodyOf(*locations[i]), 0.3).delay(0.2).yTo(0);
    }
    dishus->interactable = true;
    SetChoices(*dishus);
    Input::focus = Random::pick(locations);  // so that the ring tells nothing
    co_await seconds(0.2);
  }

  void ShowRing(size_t slot) {
    for (size_t i = 0; i < patternsAsked; ++i) yuanhuans->nth(i).child("yuanhuan_spine").setActive(i == slot);
  }

  Routine Hitting(Ref<Node> mole) {
    flash(*chuiziSpine, mole->child("crown"));
    const int index = indexIn(dishus->children(), mole.get());
    Log::Debug("打击第" + std::to_string(index) + "个地鼠");
    Say("T21L3Hit");
    Say("T21L3Jiao");
    BodyOf(*mole).anim().playThenLoop("beida", "daiji");
    flash(mole->child("ouch"));
    tween(BodyOf(*mole), 0.25).delay(0.15).yTo(duckedY);
    if (isAmong(myAnswer, PatternOf(*mole))) co_return;
    const Ref<Node> held = yuanhuans->nth(myAnswer.size()).child("held");
    myAnswer.push_back(PatternOf(*mole));
    co_await MoveCard(mole->child("pai"), held);
  }

  Routine MoveCard(Ref<Node> card, Ref<Node> held) {
    Say("T21L3ImgMove");
    PatternOf(*flying) = PatternOf(*held) = PatternOf(*card);
    flying->setWorldPosition(card->worldPosition());
    flying->setActive(true);
    flying->touchable = false;  // a finger hits the mole below it
    card->setActive(false);
    co_await tween(flying, 0.8).delay(0.7).worldTo(held->worldPosition());
    flying->setActive(false);
    held->setActive(true);
  }

  // The cards that were shown take the places of those that were hit.
  Routine ShowWhatWasRight() override {
    for (size_t i = 0; i < patternsAsked; ++i) {
      co_await seconds(0.4);
      Node& held = yuanhuans->nth(i).child("held");
      PatternOf(held) = subject[i];
      tween(held, 0.2).scaleTo(held.scale * 1.2f).yoyo();
    }
  }

  void Check() {
    chosen = board;  // for the mark to stand beside
    Log::Debug(myAnswer == subject ? "正确" : "失败！");
    if (myAnswer != subject) return Error();
    Say("T21L3ImgCorrect");
    Correct();
    double delay = 0;
    for (Node* mole : dishus->children()) {
      tween(BodyOf(*mole), 0.3).delay(delay).yTo(20);
      tween(BodyOf(*mole), 0.2).delay(delay + 0.4).yTo(hiddenY);
      delay += 0.2;
    }
  }
};
COMPONENT(GamePrimaryT21L3)

}  // namespace app
