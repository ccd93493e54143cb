/*
 * Leads a game through its title, introduction and rounds, and offers the ways to count and judge
 * the answers within a round. OnStart plays a whole round, often by awaiting ChooseRight;
 * PlayLayer then closes it, unless a verdict has settled the game meanwhile.
 */
#include "app/gameshell/RoundGame.h"

#include "app/core/SoundMgr.h"

namespace app {

RoundGame::RoundGame(double title) : introduces(false) {
  // With three equal times the waits in Play add nothing after the title.
  pace = {.title = title, .introduce = title, .start = title, .roundEnd = 0};
}
void RoundGame::Introduce() {
  if (introduces) Say(introduction());
}

Routine RoundGame::Play() {
  co_await ShowTitle(pace.title);
  if (!BeginsWithLayer()) co_await at(pace.introduce);
  Introduce();
  if (!BeginsWithLayer()) co_await at(pace.start);
  isGameStart = true;
  PlayRounds();
}
Routine RoundGame::PlayLayer(int gameLayer) {
  co_await OnStart(gameLayer);
  // A miss that decided the game must not be followed by the marks of a passed round.
  if (IsSettled()) co_return;
  EndQuestion();
  ShowRounds(gameLayer, pace.roundEnd);
  isPass = true;
  co_await seconds(pace.roundEnd);
}

Routine RoundGame::ChooseRight(Ref<Node> expected) {
  right = expected;
  while (true) {
    co_await Choose();
    // The right choice ends only this wait, not the round, so OnStart can await several in a row.
    if (chosen == expected) break;
    Refuse(chosen);
  }
  ++currectCount;
}

void RoundGame::Refuse(Ref<Node> choice) {
  choice->anim().play("wrong");
  CountError();
  ShowMark(false);
  SoundMgr::Instance()->PlayEffectError();
  SoundMgr::Instance()->PlayOneOf("sounderror", 1, 5);
}
void RoundGame::Praise() const { SoundMgr::Instance()->PlayOneOf("soundcurrect", 1, 11); }
void RoundGame::CountError() {
  CountMiss();
  // The delay lets the mark and the sounds of the refusal be noticed before the result.
  if (firstAnswerDecides()) Settle(false, untilReported);
}

void RoundGame::Count(bool isRight) {
  if (isRight) ++currectCount;
  else CountMiss();
}
void RoundGame::FinalVerdict(bool isRight, double delay) {
  Verdict(isRight);
  if (!isRight) ShowWhatWasRight();
  if (firstAnswerDecides()) Settle(isRight, delay);
}

}  // namespace app
