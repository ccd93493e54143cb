// A wolf has shut the doctor into one of four bins, and buns into the others. The bins change places, and the child
// finds the doctor. After a wrong bin they change places again.
#include <algorithm>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/Containers.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

struct GamePrimaryT19L5 : PelmGameCommonBase {
  // Places by index in the row's order, not from left to right: index 0 is the rightmost and index
  // 1 the leftmost.
  static constexpr float tongPos[] = {457, -440, -142, 157};
  // Picked by gameIndex. The bins move more often but faster, so a shuffle stays about as long: 5
  // x 1.2 = 6 s, 6 x 1 = 6 s, 8 x 0.8 = 6.4 s.
  static constexpr struct {
    int moves;
    double seconds;
  } shuffles[] = {{5, 1.2}, {6, 1}, {8, 0.8}};
  static constexpr float rowAway = 700, hop = 150;

  Ref<Containers> tong;
  Ref<Node> doctor, badboy, DoctorLater, texiao;
  FIELDS(PelmGameCommonBase, tong, doctor, badboy, DoctorLater, texiao)

  bool firstEnter = true;

  GamePrimaryT19L5() {
    pace.next = 1;
    pace.end = 2;
    slowestTempo = 0.5;
    ConstReplayQuestionTime = 12;  // the question, and 10 s of silence
    stroke = {{-8, -30}};          // the hand presses between the two bins in the middle, not on the floor
  }

  Routine RefreshGame() override {
    // Without a last picture the row starts to leave 5 s after the answer and needs 2 s, so 7.2 s
    // lets it get out. The last round has no such exit.
    pace.win = gameIndex == maxGameIndex ? 5.2 : 7.2;
    PlaceBins();
    if (firstEnter) tween(badboy, 2).yTo(-313);
    if (firstEnter) Say("T19L5roolEnter");
    Say("T19L5tongEnter");
    co_await tween(tong->node(), 2).yTo(0);
    if (std::exchange(firstEnter, false)) co_await Boast();
    Ask("看清楚，医生在这里！");
    MoveDoors(true);
    co_await seconds(3);
    // A wrong bin leads back here with all doors open, so they are shut before the next shuffle.
    while (true) {
      MoveDoors(false);
      co_await DoTransMovePosition();
      co_await Choose();
      Log::Debug(chosen == doctor ? "回答正确" : "回答错误");
      if (chosen == doctor) break;
      co_await DoWrongAnswerAnim(chosen);
      ++tries;
    }
    co_await DoAnswerRightAnim();
  }

  void PlaceBins() {
    Nodes bins = {node("baozi0"), node("baozi1"), node("baozi2")};
    // Drawing 2 gives baozi0, baozi1, doctor, baozi2, which puts the doctor at -142; drawing 3
    // appends him at 157.
    bins.insert(bins.begin() + Random::between(0, 3), doctor);
    for (size_t i = 0; i < bins.size(); ++i) bins[i]->position = {tongPos[i], 0};
    tong->Set(bins);
  }

  Routine Boast() {
    Ask("大灰狼把医生藏起来了，快找到他！", introduction() + "1");
    badboy->anim().play("shuohua", Loop);
    co_await seconds(7.5);
    badboy->anim().play("daiji", Loop);
    Say("T19L5roolQuite");
    tween(badboy, 2).yTo(-698);
  }

  // The content is switched on before the door moves and, when closing, off only after it has
  // shut, so it does not vanish in plain view. The callback copies its values because it runs
  // after this method has returned.
  void MoveDoor(Node& bin, bool opens) {
    const Ref<Node> inside = bin.child("inside");
    inside->setActive(true);
    tween(bin.child("door"), 0.5).scaleTo({opens ? 0.08f : 1, 1, 1}).then([=] { inside->setActive(opens); });
  }
  void MoveDoors(bool open) {
    Say("T19L5door");
    for (const Ref<Node>& bin : tong->order()) MoveDoor(*bin, open);
  }

  Routine DoTransMovePosition() {
    EndQuestion();
    Show("盯住医生的柜子！");
    co_await seconds(1);
    co_await Follow(Shuffle());
    // A copy is sorted, so the row keeps its own order, whose indices the next shuffle uses.
    Nodes fromLeft = tong->order();
    std::ranges::sort(fromLeft, {}, [](const Ref<Node>& bin) { return bin->position.x; });
    SetChoices(fromLeft);
    Input::focus = fromLeft.front();  // on a bin that was chosen before it would tell
    Ask("医生在哪个柜子里？", introduction() + "2");
    co_await HearOut(2.5);
  }

  Routine Shuffle() {
    const int moves = shuffles[gameIndex].moves;
    const double time = shuffles[gameIndex].seconds;
    for (int move = 0; move < moves; ++move) {
      const Containers::Cycle cycle = Containers::Draw(4, Random::between(2, 4));
      for (size_t i = 1; i <= cycle.size(); ++i) {
        // Gives the moving bins different paths: of two, the first hops up and the second down; of
        // three, all hop up; of four, just the third goes down. The hop moves the body inside the
        // bin, so it does not disturb the bin's own sideways move.
        const bool hopsUp = (i < cycle.size()) == (i <= 2);
        tween(tong->order()[size_t(cycle[i - 1])]->child("body"), time / 2).yTo(hopsUp ? hop : -hop).yoyo();
      }
      Say("T19L5tongMove");
      co_await tong->Move(cycle, time);
    }
  }

  // Both callers start this without awaiting it and go on with their own timing, so its arguments
  // are taken by value.
  Routine React(Ref<Node> bin, std::string clip, std::string sound) {
    MoveDoor(*bin, true);
    co_await seconds(1);
    bin->child("inside").anim().play(clip);
    Say(sound);
  }

  Routine DoAnswerRightAnim() {
    Correct();
    React(doctor, "huidazhengque", "T19L5doctorxiao");
    co_await seconds(4);
    if (gameIndex == maxGameIndex) {
      doctor->child("inside").setActive(false);
      DoctorLater->setActive(true);
      texiao->setActive(true);
      SoundMgr::Instance()->PlaySoundWin();
      co_return;
    }
    co_await seconds(1);
    Say("T19L5tongQuite");
    tween(tong->node(), 2).yTo(rowAway);
    co_await seconds(1);
    MoveDoor(*doctor, false);
  }

  // The miss is counted and a battle settled at once, but the verdict waits until the doctor's bin
  // has been opened. The whole scene takes 3 + 1 + 3 = 7 s, and the tears are hidden again before
  // the bins are shuffled.
  Routine DoWrongAnswerAnim(Ref<Node> bin) {
    SoundMgr::Instance()->PlayEffectError();
    CountWrong();
    if (IsPk()) Settle(false, pace.lose);
    React(bin, "huidacuowu", "T19L5baozikill");
    co_await seconds(3);
    Say("T19L5doctorcry");
    MoveDoors(true);
    co_await seconds(1);
    doctor->child("tears").setActive(true);
    Verdict(false);
    co_await seconds(3);
    doctor->child("tears").setActive(false);
  }
};
COMPONENT(GamePrimaryT19L5)

}  // namespace app
