/*
 * Plays the title, the introduction and the questions in turn, then ends the game with the last
 * result; a challenge goes through PlayRounds instead. Within PlayLayer the inner loop opens the
 * choice again after a miss, while the outer one shows the question anew.
 */
#include "app/gameshell/QuestionGame.h"

#include "app/core/Log.h"

namespace app {

Routine QuestionGame::Play() {
  co_await ShowTitle(5);
  if (introduces) {
    Say(introduction());
    co_await seconds(Sound::length(introduction()));
  }

  if (isChallenge()) {
    PlayRounds();
    co_return;
  }
  for (int question = 1; question <= (IsPk() ? 1 : roundCount); ++question) co_await PlayLayer(question);
  if (!IsPk()) co_await seconds(endWaiting);
  Log::Debug(std::to_string(gameUnit) + "-" + std::to_string(gameLevel) + "结束");
  End(isPass);
}

Routine QuestionGame::PlayLayer(int question) {
  BeginRound(question);
  mSubjectCount = question;
  Log::Debug("第" + std::to_string(question) + "题");
  isPass = false;
  while (!isPass) {
    NextQuestion();
    co_await ShowSubject(question);
    do {
      co_await Choose();
      co_await BeforeJudged(chosen);
      isPass = chosen == right;
      CountAnswer(isPass);
      co_await ShowAnswer(chosen, isPass);
      if (isPass) {
        EndQuestion();
        ShowRounds(question, endWaiting);
      }
      if (firstAnswerDecides()) co_return;
    } while (!isPass && !showsAgain);
    // Without showsAgain the inner loop is left only by a right answer, so this counts just the
    // misses that bring a new showing.
    tries += !isPass;
  }
}

}  // namespace app
