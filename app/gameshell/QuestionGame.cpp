#include "app/gameshell/QuestionGame.h"

#include "app/core/SoundMgr.h"

namespace app {

Routine QuestionGame::Play() {
  co_await ShowTitle(5);
  if (introduces) Say(introduction());
  while (introduces && SoundMgr::Instance()->isPlaying(introduction())) co_await nextFrame();

  while (mSubjectCount <= 3) {
    co_await ShowSubject(mSubjectCount);
    bool isCurrect = false;
    do {
      co_await Choose();
      co_await BeforeJudged(chosen);
      isCurrect = IsCurrect(chosen);
      isCurrect ? CountRight() : CountWrong();
      co_await ShowAnswer(chosen, isCurrect);
      if (isCurrect) ShowRounds(mSubjectCount);
      if (IsPk()) co_return End(isCurrect);
    } while (!isCurrect && !showsAgain);
    mSubjectCount += isCurrect;
  }
  co_await seconds(endWaiting);
  End();
}

}  // namespace app
