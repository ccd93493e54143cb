// Solids by their names: a robot arm carries the three that are asked for into the machine.
#include "app/gameshell/StepGame.h"
#include "app/ui/InputMgr.h"
#include "engine/lists.h"

namespace app {

// Each round asks for one solid that stands on three of nine pedestals. PlayLayer lays them out
// with Build and takes taps until emptied holds three places; OnChoiceGame1 sends the arm for each
// tap and hands over to Place for a right solid or LetFall for a wrong one. The hint and the arm
// both read toshowIDs, targetID and emptied, so these must describe the same layout.
class GamePrimaryT28L4 : public StepGame {
 public:
  Ref<Node> dizuo, fanyingqi, fanyingqiOffset, itemPreset, appearSpine, jixieShoubi, ti3Dianchi_texiao;
  FIELDS(StepGame, dizuo, fanyingqi, fanyingqiOffset, itemPreset, appearSpine, jixieShoubi, ti3Dianchi_texiao)

  GamePrimaryT28L4() {
    tipMaxTime = 10;
    choices.keepsOrder = true;  // while the arm is at work the child taps the next ones
  }

 private:
  struct Solid {
    const char *clip, *voice, *name, *texture;
    float onPedestal, grabHeight;
    Vec dropSlot, vanishesAt;
  };
  // The index is the id kept in gameIDs and toshowIDs, and Appear gets it plus one, so the order
  // must fit the numbered appear nodes. The count of four is also written out in Build and Appear.
  static constexpr Solid solids[] = {
      {"changfangti", "_7", "长方体", "texChangfangti", 91.2f, 200, {-12.4f, -67.2f}, {-12.5f, -66.9f}},
      {"yuanzhu", "_8", "圆柱", "texYuanzhuti", 101.9f, 200, {-11.1f, -57}, {-11, -57.6f}},
      {"yuanzhui", "_9", "圆锥", "texYuanzhui", 92.4f, 200, {-11, -62.9f}, {-11, -63.3f}},
      {"zhengfangti", "_6", "正方体", "texZhengfangti", 74.8f, 170, {-11.9f, -84.5f}, {-11, -84.2f}}};
  static constexpr int pedestals = 9, targetIDCount = 3;
  static constexpr float armUp = 484, armAway = 600;  // out of sight on a tablet, too
  static constexpr float armOverMachine = 195, moveSpeed = 300, machineIn = -450, machineOut = -960;

  std::vector<int> gameIDs, toshowIDs;  // the solid of each round; on each pedestal
  std::set<int> emptied;                // pedestals
  std::vector<Tween> tipTweens;
  Nodes toShowList;
  int targetID = 0;

  Node& Pedestal(int place) const { return Numbered("dizuo", place + 1); }
  const Solid& SolidOn(int place) const { return solids[toshowIDs[size_t(place)]]; }

  Routine PlayLayer(int round) override {
    const bool isFirst = gameIDs.empty();
    const bool playPrologue = isFirst && !IsPk();
    // Drawn once for the whole game and without repeats, so roundCount must not exceed the four
    // solids.
    if (isFirst) gameIDs = Random::distinct(roundCount, 0, int(std::size(solids)) - 1);
    if (playPrologue) co_await prologue();
    else co_await seconds(0.5);
    Build(gameIDs[size_t(round - 1)]);
    // After the prologue its last sentence gets up to 6 seconds, which a tap can cut short; other
    // rounds wait half a second at most.
    co_await Read(playPrologue ? 6 : 0.5);
    Ask(std::string("找出三个") + solids[targetID].name + "！", introduction() + solids[targetID].voice);
    SetChoices(toShowList);
    while (emptied.size() < targetIDCount) {
      co_await Choose();
      const int place = indexIn(toShowList, chosen);
      // Taps are kept while the arm works, so a second tap on a pedestal may come up after its
      // solid has gone. It is dropped without counting as an error.
      if (emptied.contains(place)) continue;
      co_await OnChoiceGame1(place);
    }
    co_await Won(1, 2.5, 1);
    if (RoundFollows()) DoGameFadeOut();
    co_await seconds(1);
  }

  // The hand shows that a page can be turned, once all is said.
  Routine ShowHowToTurn(int page) {
    co_await Listen();
    const Node& next = Numbered("prologue", page).child("next");
    stroke = {InScene(next, {14, -14})};
    BeginShowing();
    stroke.clear();
  }
  // Who knows the solid, or has heard enough, taps its page away.
  Routine Read(double time) {
    // Starting with wasDown true means that a finger still resting from the last page must lift
    // first; otherwise one long press would turn every page.
    bool wasDown = true, taps = false;
    while (!taps && (time -= Time::delta) > 0) {
      co_await nextFrame();
      const bool isDown = Input::fingersDown() > 0;
      taps = InputMgr::GetKeyDown(KeyCodeInput::Enter) || (isDown && !wasDown);
      wasDown = isDown;
    }
  }

  Routine prologue() {
    constexpr double pageTimes[] = {9, 6, 8, 6};
    Show("认一认立体图形！");
    for (int page = 1; page <= 4; ++page) {
      Tween pulsing = tween(ShowNumbered("prologue", page, 4).child("Image"), 0.5).scaleTo(1.2f).yoyo(-1);
      Say(introduction(page));
      // The hand waits for the speech while Read waits for a tap. If the tap comes first, this
      // routine has to be stopped, or the hand would turn up over a later page.
      Routine showing = ShowHowToTurn(page);
      co_await Read(pageTimes[page - 1]);
      showing.stop();
      StopTipContent();  // the hand goes with its page
      // The pulse repeats without end, so it has to be stopped for each page.
      pulsing.stop();
    }
    HideAll("prologue", 4);
    Show("用机械手，把图形送进机器！");
    Say(introduction(5));
  }

  void Build(int target) {
    HideAll("dianliang");
    ti3Dianchi_texiao->setActive(false);
    // Places in emptied belong to the old layout and would block pedestals of the new one.
    emptied.clear();
    targetID = target;
    toshowIDs.assign(targetIDCount, targetID);
    while (toshowIDs.size() < pedestals) toshowIDs.push_back((targetID + Random::between(1, 3)) % 4);
    SwapFirst(pedestals, toshowIDs);
    Say("T28L4TimukuangRuchang");
    tween(fanyingqi, 1).xTo(machineIn);
    Say("T28L4YuanzhutaiKaiguan");
    dizuo->setActive(true);
    toShowList.clear();
    for (int place = 0; place < pedestals; ++place) {
      Pedestal(place).anim().play(SolidOn(place).clip + std::string("_kai"));
      Pedestal(place).anim().advance(0);
      ShowSolid(Pedestal(place).child("tip"), SolidOn(place), {});
      toShowList.push_back(Pedestal(place).child("touch"));
    }
  }

  // The position is relative to the parent of the node. A tip hangs under its pedestal and passes
  // a zero offset, while itemPreset hangs under dizuo and needs the place of the pedestal added.
  void ShowSolid(Node& on, const Solid& solid, Vec pedestal) const {
    on.get<Picture>().image = node(solid.texture).get<Picture>().image;
    on.get<Picture>().nativeSize();
    on.position = pedestal + Vec{2.1f, solid.onPedestal};
  }

  void ShowOnPedestal(int place) { Pedestal(place).anim().play(SolidOn(place).clip); }

  // ---- the arm ----

  Routine OnChoiceGame1(int place) {
    const Vec pedestal = Pedestal(place).position;
    const float grabsAt = pedestal.y + SolidOn(place).grabHeight;
    // The arm comes down at 300 units a second whatever the height: a grab at 184 takes (484 -
    // 184) / 300 = 1 second. The way up uses the same time for a longer path.
    const double moveTime = (armUp - grabsAt) / moveSpeed;
    // The ids run from 1 to 4, so -1 hides them all.
    Appear(-1);
    jixieShoubi->anim().play("kai");
    jixieShoubi->position = {pedestal.x, armUp};
    itemPreset->moveTo(dizuo, false);
    Say("T28L4JixieshouYidong");
    co_await tween(jixieShoubi, moveTime).yTo(grabsAt);
    Hush("T28L4JixieshouYidong");
    Say("T28L4JixieshouZhuaqu");
    ShowSolid(*itemPreset, SolidOn(place), pedestal);
    after(0.5, [this] { jixieShoubi->anim().play("guan"); });
    co_await seconds(1);
    itemPreset->setActive(true);
    itemPreset->moveTo(jixieShoubi);
    itemPreset->setIndex(0);  // within the claw
    // The pedestal is emptied only once itemPreset stands in the same spot with the same picture,
    // so the solid seems to be lifted instead of swapped.
    Pedestal(place).anim().play("kong");
    const bool isCorrect = toshowIDs[size_t(place)] == targetID;
    StartLoop("T28L4JixieshouYidong");
    Routine slipping;
    // The wrong solid slips while the arm is still rising. The wait at the end keeps the next
    // choice from using itemPreset before it has fallen back.
    if (!isCorrect) slipping = LetFall(place);
    co_await tween(jixieShoubi, moveTime).yTo(armAway).ease(Ease::Linear);
    Hush("T28L4JixieshouYidong");
    if (isCorrect) co_await Place(place);
    else co_await Wrong();
    co_await slipping;
  }

  Routine LetFall(int place) {
    // Taken before the shaking, during which the arm carries the solid upwards; afterwards the
    // place to fall back to would be lost.
    const Vec basePosition = itemPreset->worldPosition();
    Say("T28L4CuowuDoudong");
    co_await itemPreset->anim().play("doudong");
    // Hung under dizuo again, the solid no longer follows the arm as it falls.
    itemPreset->moveTo(dizuo);
    itemPreset->rotation = {};
    co_await tween(itemPreset, 0.5).worldTo(basePosition);
    // The solid on the pedestal shows before the carried copy is hidden, which leaves no gap
    // between them.
    ShowOnPedestal(place);
    itemPreset->setActive(false);
  }

  Routine Place(int place) {
    constexpr double placeTime = (armUp - armOverMachine) / moveSpeed;
    // The arm is out of sight by now, so it can jump to its place above the machine.
    jixieShoubi->position = {-663, armUp};
    co_await tween(jixieShoubi, placeTime).yTo(armOverMachine);
    jixieShoubi->anim().play("kai");
    itemPreset->moveTo(fanyingqiOffset);
    tween(itemPreset, 0.3).moveTo(solids[targetID].dropSlot);
    // The place goes in before Vanish is called, since the new size is the number of the lamp to
    // light: 1 for the first solid.
    emptied.insert(place);
    Vanish(int(emptied.size()));
    co_await tween(jixieShoubi, placeTime).yTo(armAway);
    // The third solid skips the count and the sound here, as PlayLayer goes straight on to Won.
    if (emptied.size() == targetIDCount) co_return;
    ++currectCount;  // in a battle too
    SoundMgr::Instance()->PlayEffectCurrect();
  }

  // Runs beside Place. It puts itemPreset away after 0.5 seconds, while the arm needs (484 - 195)
  // / 300 = 0.96 seconds to leave, so the next pick finds it free.
  Routine Vanish(int gameProgress) {
    co_await seconds(0.5);
    itemPreset->setActive(false);
    appearSpine->position = solids[targetID].vanishesAt;
    appearSpine->anim().play("xiaoshi");
    Appear(targetID + 1);
    Say("T28L4ZhengqueLizi");
    ti3Dianchi_texiao->setActive(true);
    ti3Dianchi_texiao->get<Particles>().burst();
    co_await seconds(0.3);
    Numbered("dianliang", gameProgress).setActive(true);
    co_await seconds(1.7);
    // After the third solid the effect stays on until Build turns it off for the next round.
    if (gameProgress < targetIDCount) ti3Dianchi_texiao->setActive(false);
  }

  void Appear(int id) {
    for (int solid = 1; solid <= 4; ++solid) Numbered("appear", solid).setActive(solid == id);
  }

  void DoGameFadeOut() {
    Say("T28L4TimukuangTuichang");
    tween(fanyingqi, 1).xTo(machineOut);
    Say("T28L4YuanzhutaiKaiguan");
    for (int place = 0; place < pedestals; ++place) Pedestal(place).anim().play("guan");
  }

  // ---- the hint: those that are still wanted blink ----

  void DoTipContent() override {
    for (int place = 0; place < pedestals; ++place) {
      if (toshowIDs[size_t(place)] != targetID || emptied.contains(place)) continue;
      Node& tip = Pedestal(place).child("tip");
      tip.alpha = 1;
      tip.setActive(true);
      tipTweens.push_back(tween(tip, 0.5).fadeTo(0.7f).scaleTo(1.12f).yoyo(-1));
      // The solid of the pedestal makes room for its tip picture, which can grow and fade on its
      // own.
      Pedestal(place).anim().play("kong");
    }
  }

  void StopTipContent() override {
    StepGame::StopTipContent();
    for (Tween& blinking : std::exchange(tipTweens, {})) blinking.stop();
    for (int place = 0; place < pedestals; ++place) {
      Node& tip = Pedestal(place).child("tip");
      // An active tip marks a pedestal that was blinking. Without this test ShowOnPedestal would
      // put a solid back on emptied pedestals as well.
      if (!tip.active()) continue;
      tip.setActive(false);
      tip.scale = {1, 1, 1};
      ShowOnPedestal(place);
    }
  }
};
COMPONENT(GamePrimaryT28L4)

}  // namespace app
