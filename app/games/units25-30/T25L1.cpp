// The lock of the robot's door is a tangram. Its seven places light up in turn; after three locks the door opens.
#include "app/games/units25-30/FittingGame.h"
#include "engine/lists.h"

namespace app {

// Runs a round as a chain of slots, each lit and filled before the next. PlayLayer() picks a
// board, lays the seven pieces out again and calls Fill() per slot, which loops until a fitting
// piece is brought. A slot is active only while it waits for its piece, and the hints rely on this
// to find where help is due. The round ends with a fade, or with the door if none follows.
struct GamePrimaryT25L1 : FittingGame {
  static constexpr int bubbleCount = 7, mirroredBoard = 6;
  // The shape of each bubble, by its index in `bubbles`. Pieces that share a number are
  // interchangeable: either of the two with 2 fits a slot that has a "shape2".
  static constexpr int choiceItemIds[bubbleCount] = {1, 2, 2, 4, 5, 5, 7};

  Ref<Node> tiban, men, jiqiren_spine, huanti_texiao, huidazhengque_texiao;
  FIELDS(FittingGame, tiban, men, jiqiren_spine, huanti_texiao, huidazhengque_texiao)

  Nodes bubbles;
  std::vector<Vec> choiceItemsBasePosition;

  // The places must be noted before a piece is moved, since DealBubbles() puts the pieces back
  // there each round.
  void start() override {
    bubbles = childrenOf(*tiban);
    for (const Ref<Node>& bubble : bubbles) choiceItemsBasePosition.push_back(bubble->position);
    FittingGame::start();
  }

  Routine PlayLayer(int round) override {
    // Each round has two boards to draw from: round 1 takes 1 or 2, round 3 takes 5 or 6.
    const int board = 2 * round - 1 + Random::between(0, 1);
    const Nodes highLightList = childrenOf(ShowNumbered("timu", board, 6).child("slots"));
    DealBubbles(board);
    AskTask();
    Say("T25L1TimukuangRuchang");
    tiban->anim().play("fade");
    co_await seconds(1);
    for (const Ref<Node>& slot : highLightList) {
      co_await Fill(slot);
      // The last slot is left to Won(), so that it is not counted twice.
      if (slot != highLightList.back()) RightStep();
    }
    co_await Won(1, 2.5, 4);
    if (IsPk()) co_await seconds(1);
    else if (RoundFollows()) co_await DoGameFadeOut();
    else co_await OpenDoor();
  }

  // Undoes what Fill() did to the pieces in the round before: they were moved, turned and their
  // skins faded out.
  void DealBubbles(int board) {
    for (size_t i = 0; i < bubbles.size(); ++i) {
      bubbles[i]->position = choiceItemsBasePosition[i];
      bubbles[i]->rotation = {};
      bubbles[i]->child("skin").alpha = 1;
    }
    // Board 6 needs the first piece flipped and turned by 65 degrees. The other boards set both
    // back, as the same node serves them all.
    Node& first = bubbles[0]->child("Image");
    first.scale.x = board == mirroredBoard ? -1 : 1;
    first.rotation.z = board == mirroredBoard ? 65 : 0;
    Offer(bubbles);
  }

  bool Fits(Ref<Node> bubble, const Node& slot) const {
    const int id = choiceItemIds[indexIn(bubbles, bubble)];
    return bool(slot.find("shape" + std::to_string(id)));
  }

  Routine Fill(Ref<Node> slot) {
    slot->setActive(true);
    NextQuestion();
    co_await seconds(0.2);  // until it shines
    while (true) {
      co_await Bring(slot);
      Say("T25L1XingzhuangFei");
      // The choice is judged while the piece still flies. A wrong one must land before it shakes,
      // and goes home before the error is handled; a right one turns during the rest of its
      // flight.
      if (Fits(chosen, *slot)) break;
      co_await flight;
      chosen->anim().play("huidacuowu");
      Say("T25L1CuowuDoudong");
      co_await seconds(1);
      SendHome(chosen);
      co_await Wrong();
    }
    UseUp(chosen);
    // The second small triangle lies a quarter turn off the first.
    tween(chosen, flightTime).turnTo(slot->rotation - chosen->child("Image").rotation);
    co_await flight;
    tween(chosen->child("skin"), 0.3).fadeTo(0);
    slot->setActive(false);
  }

  // Hints at each unused piece that fits the lit slot, so both twins move if neither has been
  // placed.
  void DoTipContent() override {
    for (const Node* slot : LitSlots())
      for (const Ref<Node>& bubble : bubbles)
        if (bubble->interactable && Fits(bubble, *slot)) bubble->child("Image").anim().play("daantixing", Loop);
  }
  void StopTipContent() override {
    FittingGame::StopTipContent();
    for (const Ref<Node>& bubble : bubbles) bubble->child("Image").anim().reset();
  }
  std::vector<const Node*> LitSlots() const {
    std::vector<const Node*> lit;
    for (const Node* board : node("timu").children())
      for (const Node* slot : board->find("slots")->children())
        if (slot->running()) lit.push_back(slot);
    return lit;
  }

  Routine DoGameFadeOut() {
    Say("T25L1TimukuangTuichang");
    Say("T25L1Lizi");
    Burst(*huanti_texiao, node("timu"));
    HideAll("timu", 6);
    co_await tween(tiban, 1).fadeTo(0);
    tiban->alpha = 1;
  }

  Routine OpenDoor() {
    Say("T25L1TimukuangTuichang");
    tween(tiban, 0.3).fadeTo(0);
    Burst(*huidazhengque_texiao, *jiqiren_spine);
    Say("T25L1JixiemenDakai");
    Say("T25L1Dianhuohua");
    jiqiren_spine->anim().play("hop", Loop);
    co_await tween(men, 2).moveTo({-794, 22});
    Say("T25L1JiqirenShengyin");
    co_await seconds(2);
  }

  GamePrimaryT25L1() { tipMaxTime = 10; }
};
COMPONENT(GamePrimaryT25L1)

}  // namespace app
