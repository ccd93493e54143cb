// Five bats carry numbers, and the child shoots them from the smallest up or from the largest down, before the friend
// has walked to their cave. A wrong bat throws a ball, which costs one of three hearts.
#include <algorithm>
#include <deque>
#include <map>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/HealthCells.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/ActionGame.h"
#include "app/gameshell/Placing.h"
#include "engine/lists.h"

namespace app {

// A choice passes from TakeChoices into choiceBianfuQueues, and TakeUpChoice plays the front one
// as the movie: ShootDown if its number is due, ThrowBack if not. Both end in EndMovie, which
// takes up the next. Meanwhile GameUpdate walks the friend on. Decide is reached when the map of
// flying bats is empty, when the hearts are gone, at the first wrong bat of a battle, or when the
// friend arrives.
struct GamePrimaryT19L2 : ActionGame {
  static constexpr double walkTime[] = {45, 45, 40};  // seconds
  static constexpr float walksFrom = -520, walksTo = 400;
  static constexpr int hearts = 3;

  Ref<Node> bianfusRoot, yunyun_spine, yunyun_gongji_texiao, qiu, redScreen;
  Ref<HealthCells> aixin;
  FIELDS(ActionGame, bianfusRoot, yunyun_spine, yunyun_gongji_texiao, qiu, redScreen, aixin)

  std::map<Ref<Node>, int> bianfuAndIDsMap;  // those that still fly
  std::deque<Ref<Node>> choiceBianfuQueues;  // the first is being played out
  Routine choosing, movie;
  bool playPrologue = true;

  GamePrimaryT19L2() {
    introduces = false;
    lastOutcome = 3.5;
    ConstReplayQuestionTime = 10;
    choices.keepsOrder = true;
  }

  bool WantsLargest() const { return currentRound == 2; }

  Routine StartGame(int round) override {
    Say(introduction());
    if (std::exchange(playPrologue, false)) {
      isGameStart = false;
      co_await yunyun_spine->anim().play("ruchang");
      isGameStart = true;
    } else {
      // Waits until the friend is invisible, so that the jump back to walksFrom below is not seen.
      co_await tween(yunyun_spine, 0.5).fadeTo(0);
      tween(yunyun_spine, 0.5).fadeTo(1);
    }
    yunyun_spine->position.x = walksFrom;
    yunyun_spine->anim().play("daiji", Loop);
    aixin->Fill(hearts);
    SendBats(DrawNumbers(round));
    node("order").showOnly(WantsLargest());
    if (WantsLargest()) Ask("打数字最大的蝙蝠！", introduction(2));
    else Ask("打数字最小的蝙蝠！", introduction(1));
    co_await seconds(1);
    StartLoop("T19L2BianfuDaiji");
    yunyun_spine->anim().play("zou", Loop);
    choosing = TakeChoices();
  }

  static std::vector<int> DrawNumbers(int round) {
    const bool areClose = round == 3;
    // Each further number is at least 1 above the one before, so no two are equal and one bat is
    // clearly due. The third round stays within 10 to 19 (11 + 4 * 2), the others within 1 to 20
    // (4 + 4 * 4).
    std::vector<int> numbers = {areClose ? Random::between(10, 11) : Random::between(1, 4)};
    while (numbers.size() < 5) numbers.push_back(numbers.back() + Random::between(1, areClose ? 2 : 4));
    Random::shuffle(numbers);
    return numbers;
  }

  void SendBats(const std::vector<int>& numbers) {
    Nodes bats = childrenOf(*bianfusRoot);
    bianfuAndIDsMap.clear();
    choiceBianfuQueues.clear();
    bianfusRoot->alpha = 1;
    // Needs a number for each bat; DrawNumbers gives five.
    for (size_t i = 0; i < bats.size(); ++i) {
      bianfuAndIDsMap[bats[i]] = numbers[i];
      setText(bats[i]->child("shuzi"), numbers[i]);
      bats[i]->interactable = true;
      bats[i]->setActive(true);
      bats[i]->anim().playThenLoop("fei", "daiji");
      Log::Debug("进入一个敌人");
    }
    SetChoices(bats);
    Input::focus = bats[1];
  }

  void GameUpdate() override {
    // Covers the 920 units from walksFrom to walksTo in the round's walkTime: about 20 units a
    // second for 45 seconds, 23 for 40.
    yunyun_spine->position.x += (walksTo - walksFrom) * float(Time::delta / walkTime[currentRound - 1]);
    if (yunyun_spine->position.x < walksTo) return;
    aixin->Lose(hearts);
    Say("T19L2YunyunBeiGongji");
    Decide(false);
  }

  // The next bats may be named while one is played out.
  Routine TakeChoices() {
    while (true) {
      right = Due();
      co_await Choose();
      const bool byFinger = !ByRemote();
      // A bat already shot is out of the map, and one that waits or is being played is in the
      // queue, so a repeated choice is dropped.
      if (bianfuAndIDsMap.contains(chosen) && !isAmong(choiceBianfuQueues, chosen))
        choiceBianfuQueues.push_back(chosen);
      if (byFinger) co_await seconds(0.2);
      // While a movie runs nothing starts here; EndMovie takes up the queue.
      if (!movie.running()) TakeUpChoice();
      while (byFinger && !choiceBianfuQueues.empty()) co_await nextFrame();
    }
  }

  Ref<Node> Due() const {
    const auto number = [](const auto& bat) { return bat.second; };
    const auto due = WantsLargest() ? std::ranges::max_element(bianfuAndIDsMap, {}, number)
                                    : std::ranges::min_element(bianfuAndIDsMap, {}, number);
    return due == bianfuAndIDsMap.end() ? Ref<Node>() : due->first;
  }

  void TakeUpChoice() {
    if (choiceBianfuQueues.empty() || !IsPlaying()) return;
    const Ref<Node> bat = choiceBianfuQueues.front();
    // Judged when its turn comes, not when it was chosen: with 3, 5 and 9 flying and the smallest
    // wanted, a 5 queued behind the 3 is right, because the 3 has left the map by then.
    const int number = bianfuAndIDsMap.at(bat);
    const auto comesFirst = [&](const auto& other) {
      return WantsLargest() ? other.second > number : other.second < number;
    };
    Hush(asked);
    movie = std::ranges::any_of(bianfuAndIDsMap, comesFirst) ? ThrowBack(bat) : ShootDown(bat);
  }
  void EndMovie() {
    // Popped first, or TakeUpChoice would play the same bat again.
    choiceBianfuQueues.pop_front();
    TakeUpChoice();
  }

  Tween Throw(Ref<Node> missile, Node& from, Node& to, double time) {
    missile->setWorldPosition(from.worldPosition());
    missile->setActive(true);
    // The target is read once at the start, so the missile does not follow a friend who walks on.
    return tween(missile, time).worldTo(to.worldPosition()).ease(Ease::OutExpo).then([=] {
      missile->setActive(false);
    });
  }

  Routine ShootDown(Ref<Node> bat) {
    // Leaves the map before the animation, so that Due already names the next bat for choices made
    // meanwhile.
    bianfuAndIDsMap.erase(bat);
    Say("T19L2YunyunGongji");
    co_await yunyun_spine->anim().play("gongji");
    yunyun_spine->anim().play("zou", Loop);
    co_await Throw(yunyun_gongji_texiao, *yunyun_spine, *bat, 0.5);
    SoundMgr::Instance()->PlayClip("T19L2BianfuZhengque", false, 0.3f);
    Say("T19L2BianfuJiao");
    co_await bat->anim().play("huidazhengque");
    bat->setActive(false);
    choices.SetOpen(canChoice);  // the ring moves on to the nearest one
    if (bianfuAndIDsMap.empty()) Decide(true);
    else SoundMgr::Instance()->PlayEffectCurrect();
    EndMovie();
  }

  Routine ThrowBack(Ref<Node> bat) {
    const bool isFar = bat->name() == "1" || bat->name() == "4";
    const Ref<Node> shuzi = bat->child("shuzi");
    shuzi->setActive(false);
    Say("T19L2BianfuCuowu");
    co_await bat->anim().play("huidacuowu");
    bat->anim().play("daiji", Loop);
    Throw(qiu, *bat, *yunyun_spine, isFar ? 1 : 0.5).then([shuzi] { shuzi->setActive(true); });
    // The blow is played before the ball's tween ends, after 0.5 of 1 second or 0.2 of 0.5, as
    // OutExpo covers most of the way early.
    co_await seconds(isFar ? 0.5 : 0.2);
    Say("T19L2YunyunBeiGongji");
    co_await yunyun_spine->anim().play("beigongji");
    yunyun_spine->anim().play("zou", Loop);
    // With three hearts, two wrong bats let the round go on and the third decides it; in a battle
    // the first one does.
    if (aixin->Lose() == 0 || IsPk()) {
      Decide(false);
    } else {
      Miss();
      placeMark(*cuo, bat, *gameContent);
      if (choiceBianfuQueues.size() == 1) co_await seconds(1);
    }
    EndMovie();
  }

  Routine ShowOutcome(bool isPassed) override {
    choosing.stop();
    movie.stop();
    SetCanChoice(false);
    Hush("T19L2BianfuDaiji");
    chosen = yunyun_spine;  // for the mark to stand beside
    return isPassed ? OnAnswerCorrect() : OnAnswerError();
  }

  Routine OnAnswerCorrect() {
    yunyun_spine->anim().play("daiji", Loop);
    co_await seconds(1);
    Verdict(true);
    co_await seconds(2.5);
  }

  Routine OnAnswerError() {
    EndQuestion();
    Verdict(false);
    yunyun_spine->anim().play("shibai");
    flash(*redScreen);
    co_await tween(bianfusRoot, 1).fadeTo(0);
    for (Node* bat : bianfusRoot->children()) {
      bat->setActive(false);
      // ThrowBack may have been stopped after it hid a number, and the same bats are sent out
      // again.
      bat->child("shuzi").setActive(true);
    }
    if (IsPk()) co_await seconds(1);
  }
};
COMPONENT(GamePrimaryT19L2)

}  // namespace app
