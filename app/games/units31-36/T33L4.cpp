// The queen's clock is mended and read: first its three hands in their order, then five missing numbers, and last the
// time that it shows. A miss leaves the question standing.
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/games/common/Battle.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/lists.h"

namespace app {

// The three questions work on the same dial, and RefreshGame brings in the clock and runs the
// stage that belongs to gameIndex. Each stage puts its own board in place, and Correct follows
// when its last step is done.
struct GamePrimaryT33L4 : ZupGameBasePanel {
  static constexpr float clockIn = -255, clockOut = -1050, boardIn = -270, boardOut = -620;

  std::vector<std::string> zhenSpriteList;  // hour, minute, second
  std::vector<Ref<Node>> zhen, numbers;     // the hands in that order; the dial's places from 1 to 12
  Ref<Node> zhong, tiBan, ti1, ti2, ti3, nvWang, shijianNum, paleNumbers, yuan, MoveText;
  FIELDS(ZupGameBasePanel, zhenSpriteList, zhen, numbers, zhong, tiBan, ti1, ti2, ti3, nvWang, shijianNum, paleNumbers,
         yuan, MoveText)

  bool isFirst = true;

  GamePrimaryT33L4() {
    tipsPoint = true;
    refuseTime = 0;
  }

  Routine RefreshGame() override {
    // The exchange stands first, so the flag is cleared even if the game begins at a later
    // question. A start at the first one has nothing to move out.
    const bool beginsAtOnce = std::exchange(isFirst, false) && gameIndex == 0;
    if (!beginsAtOnce) {
      Say("T33L4TextureOut");
      tween(zhong, 1).xTo(clockOut);
      // Waiting for the board is enough, as the clock leaves in the same second.
      co_await MoveBoard(boardOut);
    }
    if (gameIndex > 0) ConstReplayQuestionTime = 0;
    Say("T33L4TextureEnter");
    tween(zhong, 1).xTo(clockIn).ease(Ease::InOutQuint);
    if (gameIndex == 0) co_await RefershLevel0Game();
    else if (gameIndex == 1) co_await RefreshLevel1Game();
    else co_await RefreshLevel2Game();
    Correct();
  }

  Tween MoveBoard(float y) { return tween(tiBan, 1).yTo(y).ease(Ease::InOutQuint); }
  void ShowBoard(Ref<Node> board) {
    for (const Ref<Node>& one : {ti1, ti2, ti3}) one->setActive(one == board);
    SetChoices(*board);
  }
  void AskNumber(int clip, const std::string& text) { Ask(text, introduction(clip)); }
  // Gives a reference, so the stages use it both to read a label and to write one.
  static std::string& TextOf(Node& thing) { return thing.child("Text").get<Text>().text; }

  // In the last question the queen does not react; the button's own clip is the whole answer to a
  // miss.
  Routine Refuse(Ref<Node> button) override {
    button->anim().play("huidacuowu");
    if (gameIndex == maxGameIndex) co_return;
    nvWang->anim().playThenLoop("huidacuowu", "daiji");
    Say("T33L4NvWangError");
  }
  // Works on right, so it has to run before the next step sets another button.
  void Cheer() {
    right->anim().play("huidazhengque");
    nvWang->anim().playThenLoop("huidazhengque", "daiji");
    if (gameIndex < maxGameIndex) Say("T33L4NvWangCorrect");
  }
  void Chime(double delay) {
    after(delay, [this] { Say("T33L4zhongSheng"); });
  }

  // ---- the hands ----

  Routine RefershLevel0Game() {
    static constexpr const char* questions[] = {"时针又短又粗，是哪一根？", "分针长一些，是哪一根？",
                                                "秒针最细，是哪一根？"};
    // Element n is the button that shows hand n. With 2, 0, 1 the hour hand is on the third
    // button, the minute hand on the first and the second hand on the second.
    const std::vector<int> places = Random::distinct(3, 0, 2);
    for (size_t hand = 0; hand < places.size(); ++hand) SetSprite(ti1->nth(places[hand]), hand);
    ShowBoard(ti1);
    AskNumber(1, questions[0]);
    co_await MoveBoard(boardIn);
    for (size_t step = 0; step < places.size(); ++step) {
      // The first question was asked before the board came in.
      if (step > 0) AskNumber(int(step) + 1, questions[step]);
      right = ti1->children()[size_t(places[step])];
      co_await ChooseRight();
      CreateZhen(step);
      Cheer();
    }
    EndQuestion();
    Chime(1.3);
    co_await seconds(2.3);
  }

  void SetSprite(Node& button, size_t hand) {
    static constexpr float scales[] = {0.5f, 0.4f, 0.37f};
    Node& icon = button.child("Icon");
    imageOf(icon) = zhenSpriteList[hand];
    icon.get<Picture>().nativeSize();
    icon.scale = Vec{1, 1, 1} * scales[hand];
  }

  // The hand appears exactly over the button's icon, with its rotation, and flies from there to
  // the centre of the dial, so it seems to be the picture that was chosen.
  void CreateZhen(size_t step) {
    static constexpr float angles[] = {60, -60, 180};  // apart, so that none hides another
    const Ref<Node> hand = zhen[step];
    const Node& icon = right->child("Icon");
    hand->setActive(true);
    hand->setWorldPosition(icon.worldPosition());
    hand->rotation = icon.rotation;
    tween(hand, 1.5).moveTo({}).turnTo({0, 0, angles[step]}).then([this] { Say("T33L4Click"); });
  }
  // Sets the dial as if the hands had been mended, also when the game begins at a later question.
  // SetZhenAngle turns the hands by an amount and not to an angle, so they must start from 0.
  void InitZhenPos() {
    for (const Ref<Node>& hand : zhen) {
      hand->setActive(true);
      hand->position = hand->rotation = {};
    }
    shijianNum->setActive(true);
    paleNumbers->setActive(false);
  }

  // ---- the numbers ----

  static void ShowNumber(Node& place, bool isThere) {
    place.child("Text").setActive(isThere);
    place.child("dot").setActive(!isThere);
  }

  Routine RefreshLevel1Game() {
    InitZhenPos();
    refuseTime = 0.5;
    std::vector<Ref<Node>> missing = numbers;
    Random::shuffle(missing);
    // One number goes missing for each button on the board. The shuffled order is also the order
    // in which they are asked.
    missing.resize(ti2->children().size());
    for (const Ref<Node>& place : numbers) ShowNumber(*place, !isAmong(missing, place));
    // missing[i] stands on button buttons[i], both here and when the right button is looked up
    // below.
    const std::vector<int> buttons = Random::distinct(int(missing.size()), 0, int(missing.size()) - 1);
    // The label of a missing place is only switched off, so its text can still be read here and in
    // CarryNumber.
    for (size_t i = 0; i < missing.size(); ++i) TextOf(ti2->nth(buttons[i])) = TextOf(*missing[i]);
    yuan->position = missing.front()->position;
    yuan->setActive(true);
    tween(yuan, 1).fadeTo(0.2f).yoyo(-1);
    ShowBoard(ti2);
    AskNumber(4, "圆圈里应该是几？");
    co_await MoveBoard(boardIn);
    for (size_t step = 0; step < missing.size(); ++step) {
      yuan->position = missing[step]->position;
      right = ti2->children()[size_t(buttons[step])];
      co_await ChooseRight();
      // Its flight lasts 1 s and the pause below 0.9 s, so the next step begins while the number
      // is landing. CarryNumber reads right before its first wait, and a new right no longer
      // disturbs it.
      CarryNumber(missing[step]);
      Cheer();
      co_await seconds(0.9);
    }
    yuan->setActive(false);
    Chime(0.3);
    co_await seconds(0.8);
  }

  Routine CarryNumber(Ref<Node> place) {
    const Ref<Node> number = MoveText->clone(MoveText->parent());
    setText(*number, TextOf(*place));
    number->setActive(true);
    number->setWorldPosition(right->worldPosition());
    // The number on the dial appears 0.2 s before the flying copy is destroyed, so that there is
    // no gap between them.
    after(0.8, [place] { ShowNumber(*place, true); });
    co_await tween(number, 1).worldTo(place->worldPosition());
    number->destroy();
    Say("T33L4Click");
  }

  // ---- the time ----

  static std::string GetTimeStr(int hour, int fives) {
    return StringHelper::TwoDigits(hour) + ":" + StringHelper::TwoDigits(5 * fives);
  }

  Routine RefreshLevel2Game() {
    InitZhenPos();
    refuseTime = 0;
    for (const Ref<Node>& place : numbers) ShowNumber(*place, true);
    // The minutes stop at 50, because one of the wrong answers is five minutes later and must not
    // reach 60.
    const int hour = Random::between(1, 12), fives = Random::between(0, 10);
    const size_t slot = size_t(Random::between(0, 2));
    right = ti3->children()[slot];
    TextOf(*right) = GetTimeStr(hour, fives);
    // The other two buttons are an hour and five minutes off: for 03:20 they show 04:20 and 03:25.
    TextOf(*ti3->children()[(slot + 1) % 3]) = GetTimeStr(hour + 1, fives);
    TextOf(*ti3->children()[(slot + 2) % 3]) = GetTimeStr(hour, fives + 1);
    ShowBoard(ti3);
    // The question waits until the hands stand still, or the child would read a time that is not
    // yet there.
    co_await SetZhenAngle(hour, fives);
    AskNumber(5, "现在是几点几分？");
    MoveBoard(boardIn);
    co_await seconds(0.5);
    co_await ChooseRight();
    Cheer();
    Chime(0.5);
  }

  Routine SetZhenAngle(int hour, int fives) {
    co_await seconds(1.5);
    StartLoop("T33L4ZhiZhenZhuan");
    // The hour hand goes 30 degrees for an hour and 2.5 for five minutes, after one extra turn.
    // For 03:20 that is -90 - 10 - 360 = -460, which looks like -100.
    tween(zhen[0], 3).turnBy({0, 0, -30.f * float(hour) - 2.5f * float(fives) - 360});
    // This hand spins the other way and still stops at the right place: for 20 minutes it turns
    // 720 - 120 = 600 degrees, which looks like -120.
    co_await tween(zhen[1], 3).turnBy({0, 0, 720 - 30.f * float(fives)});
    Hush("T33L4ZhiZhenZhuan");
  }
};
COMPONENT(GamePrimaryT33L4)

}  // namespace app
