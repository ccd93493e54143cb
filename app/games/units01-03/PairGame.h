// One of two: a voice asks for the greater or for the lesser. Three such pairs stand on a strip that slides on from one
// to the next.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/QuestionGame.h"

namespace app {

class PairGame : public QuestionGame {
 public:
  void start() override {
    for (int question = 3; question >= 1; --question) SetChoices({Option(question, 1), Option(question, 2)});
    QuestionGame::start();
  }

 protected:
  struct Wanted {
    std::string text, voice;
  };
  PairGame(Wanted greater, Wanted lesser, std::vector<int> greaterOnes)
      : greater(std::move(greater)), lesser(std::move(lesser)), greaterOnes(std::move(greaterOnes)) {
    introduces = false;  // each question says what to do
    ConstReplayQuestionTime = 11;
  }

  virtual Routine ShowPair(int question) = 0;                          // while the strip still slides
  virtual Ref<Node> Figure(Ref<Node> option) const { return option; }  // what moves at an answer
  Playing refusing = Once;
  double errorWaiting = 1.5;

  Ref<Node> Subject(int question) const { return Numbered("subject_", question); }
  Ref<Node> Option(int question, int number) const {
    return Subject(question)->child("option_" + std::to_string(number));
  }

 private:
  Routine ShowSubject(int question) override {
    tween(node("strip"), 1.5).xTo(-Subject(question)->position.x);
    const bool wantsGreater = Random::between(1, 2) == 1;
    const int greaterOne = greaterOnes[size_t(question - 1)];
    right = Option(question, wantsGreater ? greaterOne : 3 - greaterOne);
    SetChoices({Option(question, 1), Option(question, 2)});
    const Wanted& wanted = wantsGreater ? greater : lesser;
    Ask(wanted.text, wanted.voice);
    const Ref<Node> wish = node("wish");  // the same as a picture
    wish->setActive(true);
    wish->showOnly(wantsGreater ? "greater" : "lesser");
    co_await ShowPair(question);
  }

  Routine ShowAnswer(Ref<Node> option, bool isCurrect) override {
    SoundVerdict(isCurrect);
    Figure(option)->anim().play(isCurrect ? "huidazhengque" : "huidacuowu", isCurrect ? Once : refusing);
    ShowMark(isCurrect);
    const Ref<Node> sparkle = node("sparkle");
    sparkle->setWorldPosition(option->frame().out({-0.45f * option->size.x, 0.42f * option->size.y}));
    sparkle->setActive(isCurrect);
    co_await seconds(1);
    if (isCurrect) SoundMgr::Instance()->PlaySoundCorrect();
    else SoundMgr::Instance()->PlaySoundError();
    co_await seconds(isCurrect ? 2 : errorWaiting);
    sparkle->setActive(false);
    if (!isCurrect) Figure(option)->anim().play("breathe", Loop);
  }

  Wanted greater, lesser;
  std::vector<int> greaterOnes;  // of each pair, 1 or 2
};

}  // namespace app
