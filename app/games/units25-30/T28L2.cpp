// The vending machine: put in exactly the price of what the friend wants, then press that product's button.
#include "app/games/common/Battle.h"
#include "app/games/common/DraggedCopy.h"
#include "app/gameshell/StepGame.h"
#include "engine/lists.h"
#include "engine/world.h"

namespace app {

// InitShopState stocks the machine and draws the wish, and DoGameProgress shows it. Pay then takes
// notes until a product's button is pressed, and Buy compares the sum with that product's price.
// Both report through Decide, which PlayLayer waits for. After a miss the same goods, prices and
// wish remain and only the machine is emptied; in a Pk the round ends instead.
class GamePrimaryT28L2 : public StepGame {
 public:
  std::vector<std::string> commodityTextures;
  Ref<Node> qianbao, notes, ruchaoKou, qianPosLabel, outputCommodity, showCommodity, huidazhengque_texiao;
  Ref<Node> guozai_spine, qipao_spine, wuping_spine;
  Ref<Text> insertValueLabel;
  Ref<Node> owed;  // the wish and its price, beside what was paid
  Ref<DraggedCopy> drags;
  FIELDS(StepGame, commodityTextures, qianbao, notes, ruchaoKou, qianPosLabel, outputCommodity, showCommodity,
         huidazhengque_texiao, guozai_spine, qipao_spine, wuping_spine, insertValueLabel, owed, drags)

  GamePrimaryT28L2() {
    isGameStart = true;                                // the title counts as play
    showsHow = false;                                  // before the wish is seen
    choices.keepsOrder = choices.takesRepeats = true;  // a quick child pays 1 and 1 and 1
  }

  void start() override {
    // The order matters: first the notes, then the buttons. Pay works out the product from a
    // button's place in this list.
    toShowList = childrenOf(*notes);
    for (int product = 1; product <= products; ++product) toShowList.push_back(Numbered("ok", product));
    SetChoices(toShowList);
    for (Node* note : notes->children()) drags->Offer(note);
    // Says what a dropped note chooses: the note itself near the slot or the display, and nothing
    // anywhere else.
    drags->choiceAt = [this](Ref<Node> note, Vec place) {
      const auto isNear = [&](const Node& part) {
        // Measured in world units and left squared, so the reach is the root of 3, about 1.7
        // units.
        return squaredLength((place - drags->PlaceOf(part)) * (1 / World::unit)) < sqrMinDst;
      };
      return isNear(*ruchaoKou) || isNear(insertValueLabel->node()) ? note
                                                                    : Ref<Node>();  // the display shows money, too
    };
    StepGame::start();
  }

 private:
  static constexpr int products = 6, mostMoney = 300;
  // Lowest and highest price for each round. Each range must hold at least six numbers, since the
  // six prices differ.
  static constexpr std::pair<int, int> priceRanges[] = {{1, 30}, {20, 50}, {30, 100}};
  static constexpr float sqrMinDst = 3, walletUp = -290, walletDown = -560, outlet = -92.3f, tray = -254;

  Nodes toShowList;
  std::vector<int> costs;
  int wanted = 0, currentChoiceMoneyValue = 0;
  bool isFirstGame = true;

  Routine PlayLayer(int round) override {
    InitShopState(round);
    if (!isFirstGame) co_await seconds(0.1);
    RaiseWallet();
    Ask(std::string(question->child("Text").get<Text>().text), asked);
    co_await GreetChild();
    DoGameProgress();
    // showsHow is false until ShowPaying sets it, so the hand is prepared here only as long as it
    // has not been shown.
    if (!showsHow) after(1, {this, &GamePrimaryT28L2::ShowPaying});
    SetChoices(toShowList);
    while (true) {
      Input::focus = {};  // the remote begins at the first note
      // Pay loops over as many notes as the child likes; only a decision ends the wait.
      co_await UntilDecided(Pay());
      if (isPass) break;
      co_await OnAnswerError();
      if (IsPk()) co_return;
      // Buy may have lowered the wallet, even for an unwanted product. It is raised before the sum
      // is cleared and the next try begins.
      co_await RaiseWallet();
      EmptyMachine();
    }
    qipao_spine->setActive(false);
    Say("T28L2GuozaiHuanhu");
    guozai_spine->anim().playThenLoop("huidazhengque", "daiji");
    co_await Won(1, 2.5);
  }

  // With the smallest note, which is part of any price.
  void ShowPaying() {
    constexpr Vec upperCorner = {60, 30};  // so that its figure is seen
    // Both ends of the stroke are turned into this node's frame, as the note and the slot have
    // different parents.
    const Vec note = node().frame().in(notes->child("1").worldPosition()) + upperCorner;
    stroke = {note, node().frame().in(node("ruchaoKou").worldPosition()) - Vec{0, 70}};
    showsHow = true;
    BeginShowing();
  }

  void InitShopState(int round) {
    EmptyMachine();
    // Mixes the list itself. From here on one index stands for a product's picture, its price and
    // its button, so the list must not change during a round.
    SwapFirst(products, commodityTextures);
    // All prices differ, so an exact sum pays for one product only.
    costs = Random::distinct(products, priceRanges[round - 1].first, priceRanges[round - 1].second);
    wanted = Random::between(0, products - 1);
    for (int i = 0; i < products; ++i) {
      ShowProduct(Numbered("shangping", i + 1), i);
      Numbered("costLabel", i + 1).get<Text>().text = std::to_string(costs[size_t(i)]);
    }
  }

  void ShowProduct(Node& on, int product) const { on.get<Picture>().image = commodityTextures[size_t(product)]; }

  // Used before each round and after each miss. It takes back the product, the sum and the
  // reminder of the price, but leaves the goods and the wish alone.
  void EmptyMachine() {
    outputCommodity->position.y = outlet;
    currentChoiceMoneyValue = 0;
    insertValueLabel->text.clear();
    owed->setActive(false);
  }

  Tween RaiseWallet() {
    Say("T28L2TimukuangRuchang");
    return tween(qianbao, 1).yTo(walletUp);
  }

  Routine GreetChild() {
    // Walks in and speaks only once in a game; later rounds just wait a second. PlayLayer reads
    // the same flag before this clears it.
    if (!std::exchange(isFirstGame, false)) {
      co_await seconds(1);
      co_return;
    }
    co_await tween(guozai_spine, 1).xTo(-395);
    co_await guozai_spine->anim().play("shuohua");
    Battle::idle(*guozai_spine);
  }

  void DoGameProgress() {
    Say("T28L2QipaokuangChuxian");
    ShowProduct(*wuping_spine, wanted);
    qipao_spine->setActive(true);
    AnimateWish("ruchang");
  }

  void AnimateWish(const char* clip) {
    qipao_spine->anim().play(clip);
    wuping_spine->anim().play(clip);
  }

  Routine Pay() {
    while (true) {
      co_await Choose();
      // Anything that is not one of the notes is a product's button, which ends the paying.
      if (chosen->parent() != notes.get()) break;
      // The drop is taken for this one note; without one the note was tapped and flies from its
      // own place.
      co_await MoveMoney(chosen, drags->TakeDrop());
      // A note is named by its value, so the name has to be a plain number.
      currentChoiceMoneyValue += std::stoi(chosen->name());
      // Exactly 300 is still taken, while 301 is a miss. The check comes before the display is
      // written, which therefore never shows more than 300.
      if (currentChoiceMoneyValue > mostMoney) co_return Decide(false);
      Say("T28L2FanmaijiShuzi");
      insertValueLabel->text = std::to_string(currentChoiceMoneyValue);
    }
    const int place = indexIn(toShowList, chosen);
    // With the notes first in the list, the first button lies at the number of notes and so gives
    // product 0.
    co_await Buy(int(place) - int(notes->children().size()));
  }

  // A note that was dragged is almost there, and so goes in sooner; so does one that others wait for.
  Routine MoveMoney(Ref<Node> note, std::optional<DraggedCopy::Drop> drop) {
    // Asked anew for each leg: a note that set out slowly does its second leg in 0.2 seconds if
    // another has been tapped meanwhile.
    const auto leg = [&] { return drop || choices.Holds() ? 0.2 : 0.5; };
    // A copy flies, so the note itself stays in the wallet and can be paid again.
    const Ref<Node> money = note->child("picture").clone(note);
    money->moveTo(drags->node());
    if (drop) money->setWorldPosition(drop->worldPlace);
    co_await tween(money, leg()).moveTo({353.9f, 225.8f}).scaleTo({0.6434f, 0.6249f, 1});
    // Below the slot's label for the last leg, whose target is therefore measured in another frame
    // than the first.
    money->moveTo(qianPosLabel);
    if (!drop) Say("T28L2FanmaijiXiqian");
    co_await tween(money, leg()).moveTo({283, 123.2f});
    money->destroy();
  }

  // The machine hands out whatever was paid for, wanted or not.
  Routine Buy(int product) {
    // Too much is as wrong as too little, and nothing is handed out then. With 12 paid for a price
    // of 11, the try ends here.
    if (currentChoiceMoneyValue != costs[size_t(product)]) co_return Decide(false);
    Numbered("shangping", product + 1).anim().play("huidazhengque");
    if (product == wanted) Say("T28L2TimukuangTuichang");
    co_await tween(qianbao, 0.5).yTo(walletDown);
    ShowProduct(*outputCommodity, product);
    outputCommodity->setActive(true);
    Say("T28L2WupingDiaoluo");
    co_await tween(outputCommodity, 0.5).yTo(tray).ease(Ease::Linear);
    // The celebration is played out before the decision, because PlayLayer goes on as soon as that
    // falls.
    if (product == wanted) co_await ShowPurchase();
    Decide(product == wanted);
  }

  // Swaps the product in the tray for a large one that pulses, and clears both it and the sparkle
  // before returning.
  Routine ShowPurchase() {
    co_await seconds(0.5);
    AnimateWish("huidazhengque");
    outputCommodity->setActive(false);
    ShowProduct(*showCommodity, wanted);
    showCommodity->setActive(true);
    showCommodity->scale = {1.3f, 1.3f, 1.3f};
    tween(showCommodity, 0.25).scaleTo(2).yoyo(5);
    huidazhengque_texiao->setActive(true);
    Say("T28L2ZhengqueLizi");
    co_await seconds(2);
    huidazhengque_texiao->setActive(false);
    showCommodity->setActive(false);
  }

  Routine OnAnswerError() {
    Say("T28L2CuowuDoudong");
    Say("T28L2GuozaiCuowuBukaixin");
    guozai_spine->anim().play("huidacuowu");
    AnimateWish("huidacuowu");
    // Shows the wish with its price beside the sum that was paid, so the two can be compared until
    // EmptyMachine clears both.
    ShowProduct(owed->child("picture"), wanted);
    setText(owed->child("Text"), costs[size_t(wanted)]);
    owed->setActive(true);
    Hush(asked);
    // The miss counts at once, though its mark appears only two seconds later, after the friend's
    // reaction has been seen.
    CountWrong();
    co_await seconds(2);
    chosen = guozai_spine;  // the mark stands beside him, clear of the buttons
    Verdict(false);
    co_await seconds(2);
    Battle::idle(*guozai_spine);
  }
};
COMPONENT(GamePrimaryT28L2)

}  // namespace app
