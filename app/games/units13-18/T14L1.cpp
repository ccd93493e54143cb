// Sorting at the conveyor: each toy that the hatch lets out goes left, down or right to the board that collects its
// kind, or up to be recycled.
#include "app/games/common/Steering.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/gameshell/OtherEx.h"

namespace app {

struct GamePrimaryT14L1 : GuidedGame {
  enum Code { None, Left, Down, Right, Up };  // of a way, and of the toys that go there; 5 goes up, too
  static constexpr const char* toys[3][5] = {{"pingguo", "zuqiu", "beizi", "ganrao_xiangjiao", "ganrao_pingzi"},
                                             {"buwawa", "maozi", "shoutao", "ganrao_yanjing", "ganrao_xiezi"},
                                             {"konglong", "zuqiu", "wanjuqiang", "ganrao_feiji", "ganrao_jiqiren"}};
  static constexpr double mutiplySpeed = 0.2, showObjTime = 0.2;
  static constexpr struct {
    Vec end;
    double time;
  } belts[] = {{{-565, 0}, 5.7 * mutiplySpeed},
               {{0, -353}, 3.5 * mutiplySpeed},
               {{565, 0}, 5.7 * mutiplySpeed},
               {{0, 357}, 3.5 * mutiplySpeed}};
  static constexpr struct {
    Vec in, out;
  } boards[] = {{{-574, 56}, {-1100, 56}}, {{0, -292.8f}, {0, -480}}, {{574, 56}, {1100, 56}}};
  static constexpr Vec binPlace = {0, 314.4f};

  Ref<Steering> steering;
  Ref<Node> men_men_spine, chuansongdai, chuansongdai_huishou, arrows;
  FIELDS(GuidedGame, steering, men_men_spine, chuansongdai, chuansongdai_huishou, arrows)

  std::vector<int> outputObjs;  // the codes still to come
  int outputID = None;
  Ref<Node> toy;
  Code sent = None, tapped = None;
  bool isPrologue = false;

  Code WayOfToy() const { return Code(std::min(outputID, int(Up))); }
  Node& board(int code) const { return Numbered("ban_", code); }
  Node& GoalOf(Code way) const { return way == Up ? *chuansongdai_huishou : board(way); }
  Node& collection(int code) const { return board(code).child(toys[gameLayer - 1][code - 1]); }

  GamePrimaryT14L1() {
    tipMaxTime = 10;
    showsHow = false;
  }

  void start() override {
    for (const Code code : {Left, Down, Right, Up}) {
      Node& goal = GoalOf(code);
      goal.get<Touch>().atOnce = true;
      goal.get<Touch>().click.add([this, code] { tapped = IsControl() ? code : None; });
      if (code != Up) goal.position = boards[code - 1].out;
    }
    chuansongdai_huishou->setActive(false);
    GuidedGame::start();
  }

  Routine StartGame(int) override {
    if (TakePrologue()) co_await prologue();
    AskLine(introduction());
    outputObjs = {1, 1, 1, 2, 2, 2, 3, 3, 3, 4, 4, 5, 5};
    BringBin();
    for (const Code code : {Left, Down, Right}) BringBoard(code, 0.5 * (code - 1));
  }

  void BringBin() {
    chuansongdai_huishou->setActive(true);
    tween(chuansongdai_huishou, 0.5).moveTo(binPlace);
  }

  Routine BringBoard(int code, double delay) {
    board(code).child("kinds").showOnly(collection(code));
    collection(code).child("slots").hideChildren();
    co_await seconds(delay);
    if (gameLayer == 1) Say("T14L1TanchuKuangRuchang");
    tween(board(code), 0.5).moveTo(boards[code - 1].in);
  }

  Tween SendBoardOff(int code) { return tween(board(code), 0.5).moveTo(boards[code - 1].out).ease(Ease::InQuad); }

  void DoGameFadeOut() override {
    SendBoardOff(Left);
    for (const Code code : {Down, Right}) SendBoardOff(code).delay(0.5);
  }

  Routine AwaitAnswer() override {
    while (true) {
      co_await LetOut(Random::pick(outputObjs));
      OpenCtrl();
      while (sent == None) co_await nextFrame();
      co_await Carry();
      if (sent != WayOfToy()) {
        ShowWhatWasRight();
        co_return Decide(false);
      }
      Collect();
      outputObjs.erase(std::ranges::find(outputObjs, outputID));
      if (std::ranges::none_of(outputObjs, [](int code) { return code < Up; })) co_return Decide(true);
      CountRight();
    }
  }

  Routine LetOut(int code) {
    outputID = code;
    sent = None;
    toy = node(std::string("wanju_") + toys[gameLayer - 1][code - 1]);
    men_men_spine->toFront();
    Say("T14L1DakaiJixieMen");
    after(showObjTime, [this] {
      toy->position = {};
      toy->setActive(true);
    });
    co_await men_men_spine->anim().play("kaimen");
    men_men_spine->setIndex(0);
    Say("T14L1GuanbiJixieMen");
    co_await men_men_spine->anim().play("guanmen");
    RunBelts(true);
  }

  void RunBelts(bool run) {
    for (Node* belt : chuansongdai->children()) RunBelt(*belt, run ? 0.4 / mutiplySpeed : 0);
    Hum("T14L1CSD", run);
  }

  // A key, a swipe, or a finger on where the toy shall go.
  Code Wanted() {
    constexpr Code byWay[] = {Right, Up, Left, Down};
    for (const auto& [key, code] : {std::pair(Key::Up, Up), {Key::Down, Down}, {Key::Right, Right}, {Key::Left, Left}})
      if (Input::pressed(key)) return code;
    if (steering->Swiped() != Vec()) return byWay[int(wayOf(steering->Swiped()))];
    return std::exchange(tapped, None);
  }

  void GameUpdate() override {
    const Code wanted = IsControl() ? Wanted() : None;
    if (wanted == None || (isPrologue && wanted != WayOfToy())) return;
    sent = wanted;
    arrows->hideChildren();
    if (isPrologue) Decide(true);
    else CloseCtrl();
  }

  Routine Carry() {
    co_await tween(toy, belts[sent - 1].time).moveTo(belts[sent - 1].end).ease(Ease::Linear);
    RunBelts(false);
    toy->setActive(false);
  }

  // The toy goes the right way after all, to a place that waves at it.
  Routine ShowWhatWasRight() override {
    constexpr double lasts = 0.9;  // seconds, before the next toy comes
    const Code way = WayOfToy();
    const Ref<Node> goal = GoalOf(way);
    tween(goal, lasts / 4).scaleTo(1.12f).yoyo(4);
    toy->position = {};
    toy->setActive(true);
    co_await tween(toy, lasts).moveTo(belts[way - 1].end).ease(Ease::InQuad);
    toy->setActive(false);
  }

  void Collect() {
    Say("T14L1ZhengqueLizi");
    if (sent == Up) return Sparkle(*chuansongdai_huishou);
    Node& slot = **std::ranges::find(collection(sent).child("slots").children(), false, &Node::active);
    slot.setActive(true);
    Sparkle(slot);
  }

  void DoTipContent() override { arrows->showOnly(WayOfToy() - 1); }

  // The child sends a football down, and a bottle up.
  Routine prologue() {
    constexpr int bottle = 5;
    constexpr Vec middle = {70, -110}, below = {70, -260}, above = {70, 110};
    isPrologue = true;
    isGameStart = false;
    EndQuestion();
    BringBoard(Down, 0);
    co_await LetOut(Down);
    DoTipContent();
    co_await Practise(introduction() + "Prologue1", middle, below);
    co_await Carry();
    Collect();
    co_await seconds(2);
    BringBin();
    co_await LetOut(bottle);
    DoTipContent();
    co_await Practise(introduction() + "Prologue2", middle, above);
    co_await Carry();
    Collect();
    SendBoardOff(Down);
    SoundMgr::Instance()->PlayEffectCurrect();
    isPrologue = false;
    isGameStart = true;
  }
};
COMPONENT(GamePrimaryT14L1)

}  // namespace app
