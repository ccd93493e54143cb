// A board shows a tool, and the belt brings two things. The child picks the one that the tool is for.
#include "app/games/units07-12/StageChoiceGame.h"

namespace app {

struct GamePrimaryT9L2 : StageChoiceGame {
  struct Tool {
    const char *key, *name;
  };
  static constexpr Tool tools[3][3] = {{{"Laohuqian", "钳子"}, {"Sanjiaochan", "泥刀"}, {"Fuzi", "斧头"}},
                                       {{"Banshou", "扳手"}, {"Qizi", "螺丝刀"}, {"Chazi", "叉子"}},
                                       {{"Chizi", "尺子"}, {"Dianzuan", "电钻"}, {"Chuizi", "锤子"}}};
  static constexpr float boardIn = 230, boardOut = 492, beltBefore = 1920, beltIn = 640, beltOut = -640;

  Ref<Node> tiban, chuansongdai, xiangzi1, xiangzi2, daduilizi;
  FIELDS(StageChoiceGame, tiban, chuansongdai, xiangzi1, xiangzi2, daduilizi)

  Ref<Node> tip, pair, answer;  // the tool; the two things on the belt; the right one of them
  Vec seat;                     // on the belt
  Tween board, pulsing;
  int playCount = 0;

  GamePrimaryT9L2() {
    pace = {.tap = 0.3, .mark = 1, .fadeOut = 2.5, .next = 4.05, .again = 3.55, .lost = 3.55};
    startsAgain = true;
  }

  Routine StartGame(int stage) override {
    if (stage == lastRound()) pace.next = 3.5;  // nothing has to leave
    ClearAway();
    const int column = Random::between(0, 2), winerID = Random::between(0, 1);
    const Tool tool = tools[stage - 1][column];
    tip = node("tip" + std::to_string(3 * (stage - 1) + column + 1) + tool.key);
    pair = node(std::string("question") + tool.key + std::to_string(winerID + 1));
    answer = pair->child(winerID == 0 ? "A" : "B");
    seat = answer->position;
    right = winerID == 0 ? xiangzi1 : xiangzi2;
    SetChoices({xiangzi1, xiangzi2});
    LowerBoard(tool);
    pair->setActive(true);
    const double time = playCount++ == 0 ? 6 : 3;
    BringIn(xiangzi1, pair->child("A"), time);
    BringIn(xiangzi2, pair->child("B"), time);
    co_await RunBelt(beltBefore, beltIn, time, Ease::OutQuad);
    Input::focus = xiangzi1;
  }

  void ClearAway() {
    board.stop();
    pulsing.stop();
    if (!pair) return;
    EndQuestion();
    answer->moveTo(pair);
    answer->position = seat;
    answer->scale = {1, 1, 1};
    answer->setActive(true);
    tip->setActive(false);
    pair->setActive(false);
  }

  Routine LowerBoard(Tool tool) {
    co_await tween(tiban, 2).yTo(boardIn);
    Say("T9L2TS");
    Staging::enter(*tip);
    tip->anim().queue("daantixing", Loop);
    Ask(std::string(tool.name) + "要和哪个一起用？");
  }

  // What is pressed comes with its thing, so that a press on one that is still on its way counts when the belt stops.
  void BringIn(Ref<Node> box, const Node& thing, double time) {
    box->position.x = thing.position.x + beltBefore - beltIn;
    tween(box, time).xTo(thing.position.x).ease(Ease::OutQuad);
  }

  Routine RunBelt(float from, float to, double time, Ease ease) {
    StartLoop("T9L2CSD");
    chuansongdai->position.x = from;
    co_await tween(chuansongdai, time).xTo(to).ease(ease);
    Hush("T9L2CSD");
  }

  Routine OnChoiceGame(Ref<Node> box) override { return box == right ? JoinTool() : Refuse(box); }

  Routine JoinTool() {
    daduilizi->moveTo(answer, false);
    daduilizi->setActive(true);
    daduilizi->anim().play("animation", Loop);
    Say("T9L2Zhengque");
    co_await ToTheBoard(1);
    daduilizi->setActive(false);
    co_await seconds(0.5);
    OnAnswerCorrect();
    if (gameLayer == lastRound()) co_return;
    co_await seconds(pace.next - 0.1);
    answer->setActive(false);
  }

  Tween ToTheBoard(double time) {
    answer->moveTo(tiban);
    return tween(answer, time).moveTo({0, -25}).ease(Ease::OutQuint);
  }

  // The child sees what would have been right, before all of it leaves.
  Routine Refuse(Ref<Node> box) {
    tween(box, 0.5).shake({0, 20});
    tween(pair->child(box == xiangzi1 ? "A" : "B"), 0.5).shake({0, 20});
    OnAnswerError();
    co_await at(0.4);
    co_await ToTheBoard(0.6);
    pulsing = tween(answer, 0.5).scaleTo(answer->scale.x * 1.2f).ease(Ease::Linear).yoyo(10);
    co_await at(2);
    DoGameFadeOut();
  }

  void DoGameFadeOut() override {
    RunBelt(beltIn, beltOut, 1.5, Ease::Linear);
    board = tween(tiban, 2).yTo(boardOut).ease(Ease::InOutQuad);
  }
};
COMPONENT(GamePrimaryT9L2)

}  // namespace app
