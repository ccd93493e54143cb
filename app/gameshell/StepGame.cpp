#include "app/gameshell/StepGame.h"

namespace app {

Routine StepGame::Play() {
  constexpr double titleTime = 4;  // seconds
  co_await ShowTitle(titleTime);
  if (timesPrologue) isGameStart = true;
  co_await Prologue();
  PlayRounds();
}

void StepGame::AskTask() {
  if (task.empty()) task = question->child("Text").get<Text>().text;
  Ask(task, introduction());
}
Routine StepGame::Pick(double tapTime) {
  co_await Choose();
  if (!ByRemote()) co_await seconds(tapTime);
}

// ---- answers ----

void StepGame::RightStep() {
  CountRight();
  SoundMgr::Instance()->PlayEffectCurrect();
}
Routine StepGame::Wrong(double lasts) {
  Miss();
  co_await seconds(lasts);
}
Routine StepGame::Won(double praiseAt, double lasts, double then) {
  CountRight();
  EndQuestion();
  isPass = true;
  if (praiseAt > 0) co_await at(praiseAt);
  Verdict(true);
  ShowRounds(currentRound, lasts - praiseAt + then);
  co_await at(lasts);
}
void StepGame::Lost() {
  isPass = false;
  CountWrong();
  Verdict(false);
  ShowWhatWasRight();
}
void StepGame::SettleBattle(bool isWin, double delay) {
  if (IsPk()) Settle(isWin, delay);
}

void StepGame::ShowVerdict(const std::string& passed, const std::string& failed) {
  EndQuestion();
  Say(isPass ? passed : failed);
  ShowMark(isPass);
  if (isPass) ShowRounds(currentRound);
}

// ---- sights ----

void StepGame::Explode(const Node& kind, const Node& on, double lasts) {
  const Ref<Node> blast = kind.clone(node("effects"));
  blast->setWorldPosition(on.worldPosition());
  blast->setActive(true);
  blast->anim().play("baozha");
  DestroyAfter(blast, lasts);
}
void StepGame::DestroyAfter(Ref<Node> thing, double time) {
  after(time, [thing] {
    if (thing) thing->destroy();
  });
}

}  // namespace app
