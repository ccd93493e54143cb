// Batteries on a turning disc mirror each other across a line of light. The child fills the empty slots.
#include <utility>

#include "app/games/units25-30/FittingGame.h"

namespace app {

struct GamePrimaryT25L4 : FittingGame {
  static constexpr int pairs = 4, slots = 8;
  static constexpr float boardAngle = 112.5f, boardScale = 0.47f, boardHeights[pairs] = {180, 52, -78, -206};

  std::vector<std::string> textures;
  Ref<Node> bg, dianchi, zhixian, ban, huidazhengqueTexiao;
  FIELDS(FittingGame, textures, bg, dianchi, zhixian, ban, huidazhengqueTexiao)

  std::vector<int> questionList;  // the empty slots, from 1
  Tween fadeTween;
  bool knowsTheMirror = false;

  // The two slots of a pair add up to 9: slot 3 mirrors slot 6, slot 4 mirrors slot 5. The lower
  // of them doubles as the number of the pair.
  static int PartnerOf(int slot) { return slots + 1 - slot; }
  // Both slots of a pair share one entry of `textures`: slot 6 reads index min(6, 3) - 1 = 2, and
  // so does slot 3.
  const std::string& PictureOf(int slot) const { return textures.at(size_t(std::min(slot, PartnerOf(slot)) - 1)); }
  Node& Holder(int slot) const { return Numbered("dianchi", slot).child("spine"); }

  GamePrimaryT25L4() { stroke = {{398, -12}, {250, -12}}; }  // from beside the batteries to the disc

  Routine PlayLayer(int round) override {
    co_await SetUp(round);
    for (const int slot : questionList) {
      co_await Fill(slot);
      if (slot == questionList.back()) break;
      RightStep();
      Say("T25L4YuanxingZhuandong");
      co_await tween(dianchi, 1).turnBy({0, 0, round < 3 ? 270 : Random::real(270, 360)});
    }
    fadeTween.stop();
    zhixian->setActive(false);
    Burst(*huidazhengqueTexiao, *dianchi);
    after(0.3, [this] { Say("T25L4ZhengqueLizi"); });
    node("rivloJiqiren").anim().play("huidazhengque");
    co_await Won(1, 3.5);
  }

  Routine SetUp(int round) {
    AskTask();
    // Two questions in round 1, three in round 2, four in round 3, where every pair has an empty
    // slot.
    DrawQuestions(round + 1);
    const Nodes batteries = DealBoard();
    dianchi->rotation.z = round == 1 ? -157.6f : round == 2 ? -67 : Random::real(-360, 360);
    Say("T25L4YuanxingZhuandong");
    tween(ban, 1).delay(1.4).moveTo({488, 0});
    co_await tween(bg, 1).turnBy({0, 0, 360});
    zhixian->setActive(true);
    zhixian->alpha = 1;
    fadeTween = tween(zhixian, 0.5).fadeTo(0.7f).yoyo(-1);
    for (int pair = 1; pair <= pairs; ++pair) {
      Say("T25L4DianchiTanchu");
      for (const int slot : {pair, PartnerOf(pair)})
        Holder(slot).child("battery").setActive(!std::ranges::count(questionList, slot));
      co_await seconds(0.1);
    }
    // `ban` waits 1.4 s and then travels for 1 s, so the batteries are offered when it has
    // arrived.
    co_await at(2.4);
    Offer(batteries);
  }

  // Never both slots of a pair; in turn from the one side of the line and from the other.
  void DrawQuestions(int count) {
    // Distinct numbers stand for different pairs, so an empty slot always has a filled partner to
    // copy. From {2, 4, 1} the next line makes {2, 5, 1}.
    questionList = Random::distinct(count, 1, pairs);
    for (size_t i = 1; i < questionList.size(); i += 2) questionList[i] = PartnerOf(questionList[i]);
    for (int slot = 1; slot <= slots; ++slot) {
      Holder(slot).child("battery").get<Picture>().image = PictureOf(slot);
      Holder(slot).child("battery").setActive(false);
    }
  }

  Nodes DealBoard() {
    // The copy is reordered and `textures` is not, since `PictureOf` finds a picture there by the
    // number of its pair.
    std::vector<std::string> pictures = textures;
    SwapFirst(pairs, pictures);
    Nodes batteries;
    for (int i = 0; i < pairs; ++i) {
      Node& battery = Numbered("ban_dianchi", i + 1);
      battery.get<Picture>().image = pictures[size_t(i)];
      // `Fill` turns, resizes and hides a battery it has used, so place, angle, size and
      // visibility are all set anew for the round.
      battery.position = {0, boardHeights[i]};
      battery.rotation.z = boardAngle;
      battery.scale = {boardScale, boardScale, 1};
      battery.setActive(true);
      batteries.push_back(battery);
    }
    return batteries;
  }

  Routine Fill(int slot) {
    const Ref<Node> holder = Holder(slot), ring = holder->child("guangbiao");
    // The angle of a battery in this slot is the turn of the disc plus that of the slot itself.
    // Taking it once is enough, as the disc rests until `Fill` is done.
    const Vec lying = dianchi->rotation + holder->parent()->rotation;
    ring->setActive(true);
    const Ref<Node> partner = Holder(PartnerOf(slot));
    Tween beat;  // the first one's, to show what the line is for
    // The order of the conditions matters: in a battle `knowsTheMirror` stays untouched. Otherwise
    // the first call finds it false and sets it, so later slots and rounds get no beat.
    if (!IsPk() && !std::exchange(knowsTheMirror, true))
      beat = tween(partner, 0.5).scaleTo(holder->scale * 1.2f).yoyo(-1);
    for (int pair = 1; pair <= pairs; ++pair)
      if (Node& battery = Numbered("ban_dianchi", pair); battery.get<Picture>().image == PictureOf(slot))
        right = battery;
    while (true) {
      co_await Bring(holder);
      beat.stop();
      // The beat can stop in the middle of a swing, so the partner gets its plain size back before
      // both swing together.
      partner->scale = holder->scale;
      Say("T25L4WupingFei");
      co_await tween(chosen, flightTime).turnTo(lying).scaleTo(holder->scale);
      tween(partner, 0.25).scaleTo(holder->scale * 1.2f).yoyo(4);
      co_await tween(chosen, 0.25).scaleTo(holder->scale * 1.2f).yoyo(4);
      if (chosen->get<Picture>().image == PictureOf(slot)) break;
      Say("T25L4CuowuDoudong");
      co_await Rattle(chosen);
      // Undoes the angle and size taken on for the slot, so that the battery lies on the board as
      // before when the loop asks again.
      co_await SendHome(chosen).turnTo({0, 0, boardAngle}).scaleTo(boardScale);
      co_await Wrong();
    }
    // The battery from the board gives way to the slot's own one, which belongs to the disc and
    // turns along with it.
    chosen->setActive(false);
    ring->setActive(false);
    holder->child("battery").setActive(true);
    co_await seconds(0.5);
  }
};
COMPONENT(GamePrimaryT25L4)

}  // namespace app
