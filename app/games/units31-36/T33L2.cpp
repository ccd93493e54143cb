// Reading the clock: a time in digits, and three clocks of which one shows it. First full hours, then half hours, then
// any minute. Before the first question a big clock explains its hands and numbers.
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

// The big clock zhong serves twice: the guide explains its hands and numbers, and after each
// question it grows out of the right answer and moves to the middle.
struct GamePrimaryT33L2 : ZupGameBasePanel {
  Ref<Node> men, zhong, ZhongGroup, SkipBtn, timeText, sao_texiao;
  FIELDS(ZupGameBasePanel, men, zhong, ZhongGroup, SkipBtn, timeText, sao_texiao)

  Vec middle;  // where the big clock belongs

  GamePrimaryT33L2() {
    refuseTime = 0.8;
    tipsPoint = true;
    stroke = {{15, -130}};  // between two doors
  }

  void start() override {
    ZupGameBasePanel::start();
    // Read before anything moves the clock; each question puts it on the answer and sends it back
    // here.
    middle = zhong->position;
    HideClocks();
    timeText->alpha = 0;
    tween(timeText, 1).scaleTo(1.2f).yoyo(-1);
    // Doors and clocks are paired by index, and RefreshGame opens the last door by the same index.
    for (int i = 0; i < 3; ++i) AlsoChooses(men->nth(i), ZhongGroup->nth(i));  // the door below it
  }

  // A wrong clock turns to the digits of its own time.
  Routine Refuse(Ref<Node> clock) override {
    clock->anim().play("huidacuowu");
    ShowDigits(clock);
    co_return;
  }
  Routine ShowDigits(Ref<Node> clock) {
    const Ref<Node> digits = timeText->clone(clock->parent());
    // The hour hand alone tells the whole time, as it turns -30 degrees an hour and -0.5 a minute.
    // At 10:30 it stands at -315, and 630 + 720, mod 720, is 630 minutes. Twelve o'clock comes out
    // as 0, which is why less than 60 minutes is written as hour 12.
    const int minutes = int(std::lround(clock->child("shizhen").rotation.z * -2 + 720)) % 720;
    setText(*digits,
            StringHelper::TwoDigits(minutes < 60 ? 12 : minutes / 60) + ":" + StringHelper::TwoDigits(minutes % 60));
    digits->setWorldPosition(clock->worldPosition());
    digits->scale = {1, 1, 1};
    clock->alpha = 0.15f;
    co_await seconds(1.4);
    digits->destroy();
    clock->alpha = 1;
  }

  void HideClocks() {
    zhong->scale = {};
    for (Node* clock : ZhongGroup->children()) clock->scale = {};
  }
  // Angles are negative because the hands turn clockwise. Hours 0 and 13, which RefreshGame can
  // pass for the wrong clocks, look like 12 and 1.
  static void SetZhongTime(Node& clock, int hour, int min) {
    clock.child("shizhen").rotation.z = -30.f * float(hour) - 0.5f * float(min);
    clock.child("fenzhen").rotation.z = -6.f * float(min);
    clock.child("miaozhen").rotation.z = 0;
  }
  // A whole turn ends at the angle where it began, but a turn cut short does not, so GameStart
  // sets the rotation back after the guide.
  void Grow(Ref<Node> clock) { tween(clock, 1).scaleTo(1).turnBy({0, 0, -360}); }

  // ---- the guide, about 39 seconds unless the child skips it ----

  Routine GameStart() override {
    if (IsPk()) co_return;
    Grow(zhong);
    SetZhongTime(*zhong, 10, 10);
    // The parts run side by side. ScaleNumText must stay last in the list, because the loop below
    // takes the end of the last part for the end of the guide.
    std::vector<Routine> guide = {GuideSoundPlay(), ZhenFlicker("shizhen", 5), ZhenFlicker("fenzhen", 9),
                                  ZhenFlicker("miaozhen", 17), ScaleNumText()};
    SkipBtn->setActive(true);
    SetChoices({SkipBtn});
    IsGuiding = true;
    SetCanChoice(true);
    while (guide.back().running() && !chosen) co_await nextFrame();
    SetCanChoice(false);
    IsGuiding = false;
    SkipBtn->setActive(false);
    // A skip can come while a hand is switched off, a number is enlarged or the clock is half
    // turned. So the parts are stopped first, and then the clock is put in order for the
    // questions.
    for (Routine& part : guide) part.stop();
    Tween::stopAll(*zhong);
    zhong->rotation = {};
    for (Node* number : zhong->child("shuzi").children()) number->scale = {1, 1, 1};
    for (int i = 1; i <= 4; ++i) Hush(introduction(i));
    for (const char* hand : {"shizhen", "fenzhen", "miaozhen"}) zhong->child(hand).setActive(true);
  }
  Routine GuideSoundPlay() {
    static constexpr double times[] = {0, 9, 16.5, 24};
    static constexpr const char* lines[] = {"短短粗粗的是时针", "长一点的是分针", "最细的是秒针", "钟面上有十二个数字"};
    Say("T33L2ZhongRotate");
    for (int i = 0; i < 4; ++i) {
      co_await at(times[i]);
      Show(lines[i]);
      Say(introduction(i + 1));
    }
  }
  Routine ZhenFlicker(std::string hand, double firstTime) {
    co_await seconds(firstTime);
    for (int i = 0; i < 8; ++i) {
      // Eight steps begin with the hand hidden and end with it shown, after 2.4 s.
      zhong->child(hand).setActive(i % 2 == 1);
      co_await seconds(0.3);
    }
  }
  // It starts with the fourth spoken line at 24 s. Twelve short beats take 3.6 s, the pause 1.5 s
  // and the long beats 10 s, which makes 39.1 s for the guide.
  Routine ScaleNumText() {
    static constexpr struct {
      int number;
      double time;
    } longBeats[] = {{12, 1}, {6, 3.5}, {3, 1}, {9, 4.5}};
    co_await seconds(24);
    for (int number = 1; number <= 12; ++number) {
      HeartBeat(number, false);
      co_await seconds(0.3);
    }
    co_await seconds(1.5);
    for (const auto& [number, time] : longBeats) {
      HeartBeat(number, true);
      co_await seconds(time);
    }
  }
  // The short beat lasts 0.3 s, the same as the gap in ScaleNumText, so one number settles as the
  // next begins.
  Routine HeartBeat(int which, bool isLong) {
    const Ref<Node> number = zhong->child("shuzi/" + std::to_string(which));
    co_await tween(number, 0.2).scaleTo(1.4f);
    co_await tween(number, 0.1).scaleTo(1);
    if (!isLong) co_return;
    co_await tween(number, 0.1).scaleTo(1.6f);
    co_await tween(number, 0.2).scaleTo(0.8f);
    co_await tween(number, 0.1).scaleTo(1);
  }

  // ---- the questions ----

  Routine RefreshGame() override {
    const int hour = Random::between(1, 12);
    const int min = gameIndex == 0 ? 0 : gameIndex == 1 ? 30 : Random::between(0, 59);
    HideClocks();
    Ask("哪个钟和左边的时间一样？", introduction(5));
    ShowTime(hour, min);
    const std::vector<Node*>& clocks = ZhongGroup->children();
    const size_t answer = size_t(Random::between(0, 2));
    for (size_t i = 0; i < 3; ++i) {  // one is an hour late, one an hour early
      // Step 0 is the answer, and the others follow it round the three places. With answer 2,
      // clock 0 is an hour late and clock 1 an hour early. The minutes are equal, so the child has
      // to read the hour hand.
      Node& clock = *clocks[(answer + i) % 3];
      SetZhongTime(clock, hour + (i == 1) - (i == 2), min);
      Grow(clock);
    }
    right = clocks[answer];
    co_await seconds(0.5);  // before that they are small
    SetChoices(*ZhongGroup);
    co_await seconds(0.5);
    co_await ChooseRight();

    // The big clock takes the place of the answer, which vanishes at the same moment, so it looks
    // as if the answer itself grew and moved.
    zhong->setWorldPosition(right->worldPosition());
    right->scale = {};
    SetZhongTime(*zhong, hour, min);
    Grow(zhong);
    for (const Ref<Node> clock : clocks) tween(clock, 0.5).scaleTo(0);  // it needs their place
    tween(zhong, 1).moveTo(middle);
    Say("T33L2ZhongRotate");
    co_await seconds(1);
    if (gameIndex == maxGameIndex) {
      men->children()[answer]->anim().play("kai");
      Say("T33L2OpenDoor");
    }
    co_await seconds(2);
    chosen = zhong;  // it has taken the answer's place, also for the mark
    Correct();
  }

  void ShowTime(int hour, int min) {
    setText(*timeText, StringHelper::TwoDigits(hour) + ":" + StringHelper::TwoDigits(min));
    timeText->alpha = 0;
    tween(timeText, 2).delay(1).fadeTo(1).ease(Ease::OutExpo);  // read as soon as the child may answer
    Say("T33L2ShowTime");
    sao_texiao->setActive(true);
    after(2, [this] { sao_texiao->setActive(false); });
  }
};
COMPONENT(GamePrimaryT33L2)

}  // namespace app
