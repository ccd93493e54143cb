// Boars come running at a friend with a water pistol. Each figure on the board that has the shape or colour asked for
// loads one shot; a boar that arrives knocks the friend over. The lesson and the challenge bring their tables.
#pragma once
#include <algorithm>
#include <map>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/ActionGame.h"
#include "engine/lists.h"

namespace app {

// StartGame draws one Wanted from the wave and deals the board; from then on two strands run side
// by side. TakeChoices turns a right figure into a waiting shot, while GameUpdate turns waiting
// shots into beams and moves boars and beams. They meet in shotsWaiting and answerList. A wave
// ends through Decide: true after the last kill, false when a boar's strike is not stopped in
// time. ShowOutcome then stops choosing and shooting before the outcome is played.
class ShooterGame : public ActionGame {
 public:
  Ref<Node> templates, buttons, leaving, yezhu_spine, yezhus, xiaoxing_spine, jiguang, beams, beigongji_texiao, flowers;
  Ref<Text> killText;
  FIELDS(ActionGame, templates, buttons, leaving, yezhu_spine, yezhus, xiaoxing_spine, jiguang, beams, beigongji_texiao,
         flowers, killText)

 protected:
  enum Gemotry {  // in the order of the scene's templates
    changfangxing_fen,
    changfangxing_lan,
    sanjiaoxing_fen,
    sanjiaoxing_huang,
    sanjiaoxing_lv,
    tixing_lan,
    wubianxing_lv,
    yuanxing_chen,
    yuanxing_lv,
    zhengfangxing_fen,
    zhengfangxing_zi,
    zhengfangxing_lv,
  };
  using Kinds = std::vector<Gemotry>;
  // The clip ends the sound's name and the word goes into the question. The two lists must not
  // share a kind, since a figure counts as right by the list it was drawn from, not by its looks.
  // ShowNewList draws from both, so both need an entry.
  struct Wanted {
    std::string clip, word;
    Kinds targetGemotry, otherGemotry;
  };
  // maxKillCount is both the number of boars sent and the number of kills that wins, so a wave is
  // won when the last boar sent has fallen. The times are in seconds.
  struct Wave {
    std::vector<Wanted> draws;
    int maxKillCount = 0;
    float moveSpeed = 0;  // paces a second
    double firstAfter = 0, minYezhuEnterTime = 2, maxYezhuEnterTime = 4;
  };
  virtual Wave WaveOf(int round) const = 0;
  float comesFrom = 900;
  double gunTime = 0.7, strikeTime = 0.7, passTime = 0;  // seconds until a shot, a strike and the last fall tell

  static Kinds All(std::initializer_list<Kinds> groups) {
    Kinds all;
    for (const Kinds& group : groups) all.insert(all.end(), group.begin(), group.end());
    return all;
  }
  static inline const Kinds triangles = {sanjiaoxing_fen, sanjiaoxing_huang, sanjiaoxing_lv},
                            squares = {zhengfangxing_fen, zhengfangxing_lv, zhengfangxing_zi},
                            oblongs = {changfangxing_fen, changfangxing_lan}, circles = {yuanxing_chen, yuanxing_lv};

  static Wanted Triangle(Kinds others) { return {"Sanjiaoxing", "三角形", triangles, others}; }
  static Wanted Square(Kinds others) { return {"Zhengfangxing", "正方形", squares, others}; }
  static Wanted Oblong(Kinds others) { return {"Changfangxing", "长方形", oblongs, others}; }
  static Wanted Circle(Kinds others) { return {"Yuanxing", "圆形", circles, others}; }
  static Wanted FourSided() {
    return {"Sibianxing", "四边形", All({squares, oblongs, {tixing_lan}}), All({triangles, circles, {wubianxing_lv}})};
  }

  static std::vector<Wanted> DrawsOf(int subGame) {
    if (subGame == 1)
      return {Triangle(All({squares, circles})), Square(All({triangles, circles})), Circle(All({triangles, squares}))};
    if (subGame == 2) return ShapeDraws();
    return ColourDraws();
  }
  static std::vector<Wanted> ShapeDraws() {
    const Kinds rare = {wubianxing_lv, tixing_lan};
    return {Triangle(All({squares, oblongs, circles, rare})),
            Square(All({triangles, circles})),
            Oblong(All({triangles, squares, circles, rare})),
            {"Wubianxing", "五边形", {wubianxing_lv}, All({triangles, squares, oblongs, circles, {tixing_lan}})},
            Circle(All({triangles, squares, oblongs, rare})),
            FourSided(),
            FourSided()};
  }
  static std::vector<Wanted> ColourDraws() {
    // The ten kinds of the four groups without the wanted ones: nine are left for yellow, seven
    // for pink. tixing_lan and wubianxing_lv belong to none of these groups, which keeps a blue
    // figure from being dealt as wrong when blue is asked for.
    const auto beside = [](Kinds wanted) {
      Kinds others = All({triangles, squares, oblongs, circles});
      for (const Gemotry kind : wanted) std::erase(others, kind);
      return others;
    };
    const Kinds pink = {sanjiaoxing_fen, changfangxing_fen, zhengfangxing_fen};
    return {{"Hongse", "红色", {yuanxing_chen}, triangles},
            {"Lvse",
             "绿色",
             {sanjiaoxing_lv, wubianxing_lv, yuanxing_lv, zhengfangxing_lv},
             All({pink, {sanjiaoxing_huang, zhengfangxing_zi, changfangxing_lan}})},
            {"Huangse", "黄色", {sanjiaoxing_huang}, beside({sanjiaoxing_huang})},
            {"Lanse", "蓝色", {changfangxing_lan}, beside({changfangxing_lan})},
            {"Zise", "紫色", {zhengfangxing_zi}, beside({zhengfangxing_zi})},
            {"Fense", "粉色", pink, beside(pink)}};
  }

  ShooterGame() {
    introduces = false;
    lastOutcome = 3.5;
    ConstReplayQuestionTime = 5;
    choices.coneFrom = choices.coneTo = 22.5f;
  }

 private:
  static constexpr int correctBulletCount = 6;
  static constexpr float pace = 36, beamSpeed = 2400;
  static constexpr float hitBelow = 700, strikesBelow = -260;

  Wave wave;
  Wanted wanted;
  std::map<Ref<Node>, Ref<Node>> buttonShapeMap;  // the cells that were not chosen yet
  Nodes answerList;
  Nodes surviveYeZhuList;  // the foremost first
  int killCount = 0, currentYezhuCount = 0, shotsWaiting = 0;
  double untilYezhu = 0;
  bool isDeath = true;  // the friend has to make its entrance
  Routine choosing, gunHit, yezhuGongji;

  Routine StartGame(int round) override {
    constexpr double entrance = 6;  // seconds
    // The order matters: ClearField reads the wave's first delay and kill count, and ShowNewList
    // deals by the wanted figure.
    wave = WaveOf(round);
    wanted = Random::pick(wave.draws);
    ClearField();
    ShowNewList();
    SetChoices(*buttons);
    EndQuestion();
    if (std::exchange(isDeath, false)) {
      isGameStart = false;
      Enter();
      co_await seconds(entrance);
    } else {
      xiaoxing_spine->anim().play("daiji", Loop);
      // SendBoars is called from here for one second, so that the boars of the next wave already
      // walk before the question is asked.
      for (const double opens = Time::now + 1; Time::now < opens; co_await nextFrame()) SendBoars();
    }
    isGameStart = true;
    Log::Debug("播放语音：T19L1" + wanted.clip);
    // A colour needs a noun after it: 红色 gives 找出红色的图形！, while a shape such as 三角形 gives 找出三角形！
    Ask("找出" + wanted.word + (wanted.word.ends_with("色") ? "的图形！" : "！"), "T19L1" + wanted.clip);
    choosing = TakeChoices();
  }

  void ClearField() {
    killCount = currentYezhuCount = shotsWaiting = 0;
    untilYezhu = wave.firstAfter;
    surviveYeZhuList.clear();
    yezhus->hideChildren();
    flowers->hideChildren();
    for (const Ref<Node>& group : {beams, leaving}) group->destroyChildren();
    // OnAnswerError fades both to 0, and a wave begun anew would stay invisible.
    yezhus->alpha = xiaoxing_spine->alpha = 1;
    ShowKills();
  }
  void ShowKills() { killText->text = std::to_string(killCount) + "/" + std::to_string(wave.maxKillCount); }

  Routine Enter() {
    Show("选对图形，就能赶走野猪！");
    Say("T19L1Prologue");
    co_await xiaoxing_spine->anim().play("ruchang");
    Say("T19L1XiaoxingLiangxiang");
    xiaoxing_spine->anim().playThenLoop("liangxiang", "daiji");
  }

  // ---- the board ----

  void ShowNewList() {
    constexpr float dropsFrom = 600;
    std::vector<std::pair<Gemotry, bool>> dealt;  // and whether it is right
    // Wrong figures fill all but six cells, 12 of 18 for example. The right ones are then inserted
    // in front of figures already dealt, so the board needs more than six cells.
    while (dealt.size() + correctBulletCount < buttons->children().size())
      dealt.emplace_back(Random::pick(wanted.otherGemotry), false);
    for (int i = 0; i < correctBulletCount; ++i) {
      const int place = Random::between(0, int(dealt.size()) - 1);
      dealt.emplace(dealt.begin() + place, Random::pick(wanted.targetGemotry), true);
    }
    answerList.clear();
    for (size_t i = 0; i < dealt.size(); ++i) {
      Node& cell = buttons->nth(i);
      DropOldShapes(cell.child("holder"));
      Node& shape = templates->nth(dealt[i].first).clone(cell.child("holder"));
      shape.position = {0, dropsFrom};
      tween(shape, 1).yTo(0);
      buttonShapeMap[cell] = shape;
      if (dealt[i].second) answerList.push_back(shape);
    }
  }
  void DropOldShapes(Node& holder) {
    // Goes over a copy, because moveTo takes the figure out of the holder's own list.
    for (const Ref<Node> shape : std::vector(holder.children())) {
      Tween::stopAll(*shape);
      shape->moveTo(leaving);
      tween(shape, 1).moveBy({0, -300}).fadeTo(0).ease(Ease::InQuad).then([shape] { shape->destroy(); });
    }
  }

  Routine TakeChoices() {
    while (true) {
      co_await Choose();
      OnChoiceGame1(chosen);
    }
  }

  // A cell counts once: its entry is emptied before the judging, so a second press finds no shape
  // and returns. The next deal fills it again. A wrong figure stays on the board, dimmed.
  void OnChoiceGame1(Ref<Node> cell) {
    const Ref<Node> shape = buttonShapeMap[cell];
    if (!shape) return;
    buttonShapeMap[cell] = {};
    if (!isAmong(answerList, shape)) {
      SoundMgr::Instance()->PlayEffectError();
      shape->anim().play("huidacuowu");
      shape->alpha = 0.3f;
      CountMiss();
      return;
    }
    std::erase(answerList, shape);
    // It may still be dropping in, and that tween would pull it away from its new place.
    Tween::stopAll(*shape);
    shape->moveTo(node("loaded"));
    tween(shape, 0.3).moveTo({});
    tween(shape, 0.5).scaleTo(0).then([shape] { shape->destroy(); });
    ++shotsWaiting;
  }

  // ---- shots and boars ----

  void GameUpdate() override {
    // One shot at a time. Shoot holds the gun for gunTime, so with 0.7 seconds three figures
    // chosen quickly send their beams after about 0.7, 1.4 and 2.1 seconds.
    if (shotsWaiting > 0 && !gunHit.running()) gunHit = Shoot();
    SendBoars();
    for (Node* beam : beams->children()) Fly(*beam);
  }
  void SendBoars() {
    untilYezhu -= Time::delta;
    if (untilYezhu < 0 && currentYezhuCount < wave.maxKillCount) NewYezhu();
    for (const Ref<Node>& boar : surviveYeZhuList) Walk(*boar);
  }

  Routine Shoot() {
    --shotsWaiting;
    SoundMgr::Instance()->PlayClipOnShot("T19L1XiaoxingGongji");
    xiaoxing_spine->anim().playThenLoop("gongji", "daiji");
    if (answerList.empty()) ShowNewList();
    co_await seconds(gunTime);
    jiguang->clone(beams).setActive(true);
  }

  void NewYezhu() {
    const auto idle = std::ranges::find_if_not(yezhus->children(), &Node::active);
    Node& boar = idle == yezhus->children().end() ? yezhu_spine->clone(yezhus) : **idle;
    boar.position = {comesFrom, 0};
    boar.setActive(true);
    boar.anim().reset();
    boar.anim().play("zou", Loop);
    // The boars of a wave start at the same place and walk at the same speed, so appending keeps
    // the foremost in front.
    surviveYeZhuList.push_back(boar);
    ++currentYezhuCount;
    untilYezhu = Random::real(wave.minYezhuEnterTime, wave.maxYezhuEnterTime);
  }

  void Walk(Node& boar) {
    // A boar that has crossed the line stands still, so the strike below starts just once, in the
    // frame of the crossing. With a moveSpeed of 2.4 it covers 2.4 * 36 = 86.4 units a second and
    // needs about 13.4 seconds from 900 to -260.
    if (boar.position.x < strikesBelow) return;
    boar.position.x -= wave.moveSpeed * pace * float(Time::delta);
    if (boar.position.x >= strikesBelow) return;
    Say("T19L1YezhuGongji");
    boar.anim().playThenLoop("gongji", "daiji");
    // KillYeZhu stops this timer, so a beam that lands within strikeTime still saves the friend.
    yezhuGongji = after(strikeTime, [this] { Decide(false); });
  }

  void Fly(Node& beam) {
    if (beam.ended()) return;
    beam.position.x += beamSpeed * float(Time::delta);
    // The foremost boar is enough, as the others walk behind it. The test asks whether the beam's
    // far end has passed the boar, not whether they overlap, so a long frame cannot carry the beam
    // through it: 0.05 seconds move it by 120 units.
    const bool hits = !surviveYeZhuList.empty() && surviveYeZhuList.front()->position.x < hitBelow &&
                      surviveYeZhuList.front()->position.x < beam.position.x + beam.size.x;
    if (!hits && beam.position.x <= hitBelow) return;
    if (hits) KillYeZhu();
    else GrowFlower();
    beam.destroy();
  }

  // A shot that meets no boar waters the meadow, so that every right figure brings something.
  void GrowFlower() {
    const auto bud = std::ranges::find_if_not(flowers->children(), &Node::active);
    if (bud == flowers->children().end()) return;
    (*bud)->setActive(true);
    Say("T19L1HuaKai");
  }

  void KillYeZhu() {
    const Ref<Node> boar = surviveYeZhuList.front();
    // Off the list at once, so it stops walking and the next boar becomes the target; the node
    // stays visible for two more seconds to play its fall.
    surviveYeZhuList.erase(surviveYeZhuList.begin());
    yezhuGongji.stop();
    Say("T19L1YezhuBeiGongji");
    boar->anim().play("beigongji");
    after(2, [boar] { boar->setActive(false); });
    ++killCount;
    ShowKills();
    if (killCount == wave.maxKillCount) after(passTime, [this] { Decide(true); });
  }

  // ---- the end of a wave ----

  Routine ShowOutcome(bool isPassed) override {
    choosing.stop();
    gunHit.stop();
    SetCanChoice(false);
    chosen = xiaoxing_spine;  // for the mark to stand beside
    beams->destroyChildren();
    return isPassed ? OnAnswerCorrect() : OnAnswerError();
  }

  Routine OnAnswerCorrect() {
    Log::Debug("过关");
    co_await seconds(1);
    Verdict(true);
    co_await seconds(2.5);
  }

  Routine OnAnswerError() {
    Log::Debug("玩家被野猪攻击");
    isDeath = true;
    isGameStart = false;
    for (const Ref<Node>& boar : surviveYeZhuList) boar->anim().play("daiji", Loop);
    flash(*beigongji_texiao);
    xiaoxing_spine->anim().play("beigongji");
    Say("T19L1XiaoxingBeiGongji");
    EndQuestion();
    Verdict(false);
    // The fade waits one second and takes another, which just fits the two seconds of a battle.
    for (const Ref<Node>& fading : {yezhus, xiaoxing_spine}) tween(fading, 1).delay(1).fadeTo(0);
    co_await seconds(IsPk() ? 2 : 4);
  }
};

}  // namespace app
