// At the till: each customer buys two things and pays with a note; the child gives the change.
#include "app/games/common/DraggedCopy.h"
#include "app/games/common/Till.h"
#include "app/games/units13-18/Customers.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/games/units13-18/SecondVoice.h"

namespace app {

// A round runs from StartGame, which scans two goods and takes the note, to AwaitAnswer, which
// lets the child fill the tray until the check button is pressed. Sums are kept in fen: due grows
// in Scan, the till holds what was given, and the answer is right when the till equals change().
struct GamePrimaryT13L1 : GuidedGame {
  static constexpr int yuan = Till::yuan, half = yuan / 2;
  struct Ware {
    const char* name;
    int step, least, most;  // its price is so many steps, in fen
  };
  // The ranges keep the goods below the note, so some change is due each time: the goods cost at
  // most 5.5 of 10, 8.5 of 10 and 10 of 20 yuan. Steps are half or whole yuan, which Written and
  // the numbered voice lines rely on.
  static constexpr struct Purchase {
    const char* customer;
    Ware first, second;
    int paid;  // yuan
    const char* cry;
  } purchases[] = {
      {"gou_spine", {"baicai", half, 1, 5}, {"wanjuche", yuan, 1, 3}, 10, "T13L1NanShibaiKu"},
      {"bao_spine", {"regou", half, 1, 6}, {"niunai", half, 6, 11}, 10, "T13L1NvShibaiKu"},
      {"xiong_spine", {"qiu", yuan, 2, 4}, {"chengzhi", yuan, 4, 6}, 20, "T13L1NanShibaiKu"},
  };
  static constexpr Vec outside = {1000, 0}, scanner = {367, -150}, dropZone = {360, 100};
  static constexpr float dropRadius = 250;

  Ref<SecondVoice> secondVoice;
  Ref<Till> till;
  Ref<DraggedCopy> drags;
  Ref<Node> yinshou, shishou, zhaoling, shizhao, okbutton, clearButton, shouyinji_spine;
  FIELDS(GuidedGame, till, drags, yinshou, shishou, zhaoling, shizhao, okbutton, clearButton, shouyinji_spine)

  Nodes controls;
  int due = 0;  // for the goods, in fen

  const Purchase& purchase() const { return purchases[gameLayer - 1]; }
  Node& customer() const { return node(purchase().customer); }
  int change() const { return purchase().paid * yuan - due; }
  // Whatever is left over a whole yuan is written as .5, so fen must be a multiple of half: seven
  // and a half yuan gives 7.5, seven gives 7.
  static std::string Written(int fen) { return std::to_string(fen / yuan) + (fen % yuan ? ".5" : ""); }

  GamePrimaryT13L1() {
    pace = {.again = 2, .lost = 3};
    stroke = {{-406, -212}, {400, -250}};  // from between the coins to the tray
  }

  void start() override {
    secondVoice = node().add<SecondVoice>();
    controls = {node("yuan5"), node("yuan20"), node("yuan10"), node("yuan1"), node("yuan0d5"), okbutton, clearButton};
    SetChoices(controls);
    choices.above = okbutton;
    choices.keepsOrder = choices.takesRepeats = true;  // one yuan, and one more
    for (const Ref<Node>& control : controls)
      if (control->has<Money>()) drags->Offer(control);
    // A drop counts on the tray itself or within 250 of the drop zone; an empty Ref means that
    // nothing was chosen. The place is in the frame of drags and is taken out of it before the
    // tray is asked.
    drags->choiceAt = [this](Ref<Node> money, Vec place) {
      const bool isOnTray = till->node().contains(drags->node().frame().out(place));
      return isOnTray || DraggedCopy::IsNear(place, dropZone, dropRadius) ? money : Ref<Node>();
    };
    GuidedGame::start();
  }

  Routine StartGame(int) override {
    due = 0;
    till->Clear();
    for (const Ref<Node>& amount : {yinshou, shishou, zhaoling, shizhao}) setText(*amount, "0");
    ShowBill(true);
    if (TakePrologue()) {
      Present(node("mimile_spine"), 3, "");
      co_await seconds(4);
    }
    Say("T13L1RenwuZoulu");
    behave(customer(), "ruchang");
    co_await seconds(2);
    behave(customer(), "daiji");
    // One after the other: Pay works out the change from due, which is complete only when both
    // scans are through.
    co_await Scan(purchase().first, 225, 0);
    co_await Scan(purchase().second, 360, -38);
    co_await seconds(0.5);
    co_await Pay();
    Say("T13L1ShouyinguiDakai");
    shouyinji_spine->anim().play("dakai");
    ShowBill(false);  // what is due back is all that counts now
    okbutton->setActive(true);
    AskForChange();
    SetChoices(controls);
    co_await seconds(0.5);
  }

  Routine Scan(Ware ware, float restX, float restY) {
    const Ref<Node> thing = node(ware.name);
    const int price = ware.step * Random::between(ware.least, ware.most);
    thing->position = outside;
    thing->setActive(true);
    tween(thing, 0.5).moveTo(scanner);
    co_await at(0.7);
    Say("T13L1ShangpinSaoma");
    due += price;
    setText(*yinshou, Written(due));
    setText(thing->child("Text"), Written(price) + "元");
    thing->child("price").setActive(true);
    co_await at(1);
    tween(thing, 0.5).moveTo({restX, restY});
  }

  Routine Pay() {
    constexpr Vec handed = {-350, 170};
    const Ref<Node> note = Numbered("geiqian", purchase().paid);
    Say("T13L1QianChuxian");
    // The first two customers both pay 10, so the same note is used again and must return from
    // where it was handed over.
    note->position = {};
    note->setActive(true);
    co_await tween(note, 0.8).moveTo(handed);
    setText(*shishou, purchase().paid);
    setText(*zhaoling, Written(change()));
    zhaoling->anim().play("hint");
    co_await seconds(1);
    note->setActive(false);
  }

  void ShowBill(bool shows) {
    constexpr float below = -36, amid = 0;  // the display's middle
    for (const Ref<Node>& amount : {yinshou, shishou}) tween(amount->parent(), 0.5).fadeTo(shows ? 1 : 0);
    for (const Ref<Node>& amount : {zhaoling, shizhao}) tween(amount->parent(), 0.5).yTo(shows ? below : amid);
  }

  // The voice lines are numbered by half yuan: 6.5 yuan is 13 halves, written as 6块5 and spoken by
  // T13L1Change13. The purchases allow 3 to 28 halves.
  void AskForChange() {
    const int halves = change() / half;
    const std::string amount = std::to_string(halves / 2) + "块" + (halves % 2 ? "5" : "");
    Ask("要找" + amount + "，点好钱，再按对勾！", "T13L1Change" + std::to_string(halves));
  }

  Routine AwaitAnswer() override {
    secondVoice->Follow(asked, "T13L1Pay");
    for (co_await TakeKey(); chosen != okbutton; co_await TakeKey()) {
      if (chosen == clearButton) EmptyTray();
      else Give(*chosen);
      ShowGiven();
    }
    // The sum alone is judged, whichever coins and notes make it up. Leave and Cry are not awaited
    // and play on while Decide runs.
    const bool isRight = till->fen() == change();
    if (isRight) Leave();
    else Cry();
    secondVoice->StopReplaySound();
    chosen = shizhao->parent();  // the mark stands beside the sum
    Decide(isRight);
  }

  Routine TakeKey() {
    // Next is asked for the key that leads on towards the change; when it names none, clearing the
    // tray is the right press.
    right = till->Next(change(), controls, okbutton);
    if (!right) right = clearButton;
    return Choose();
  }

  void EmptyTray() {
    till->Clear();
    // What Show lays out is a hint and does not count as given, so shizhao stays at 0 with it.
    if (HasForgotten()) till->Show(change(), controls);
  }
  void ShowGiven() { setText(*shizhao, Written(till->fen())); }  // 7.5, where the till itself writes 7.50

  void Give(Node& money) {
    Say(money.get<Money>().fen > yuan ? "T13L1QianFei" : "T13L1YingbiFei");
    till->Lay(money);
    // Lay has just added the money as the tray's last child, so that is the one to put where it
    // was dropped. After a plain press there is no drop, and it stays where Lay put it.
    if (const auto drop = drags->TakeDrop()) till->node().children().back()->setWorldPosition(drop->worldPlace);
  }

  Routine Leave() {
    const Ref<Node> bag = node("ti" + std::to_string(gameLayer) + "Daizi");
    Say("T13L1ZhengqueLizi");
    Sparkle(till->node());
    till->Collect(customer());
    node(purchase().first.name).setActive(false);
    node(purchase().second.name).setActive(false);
    bag->setActive(true);
    bag->moveTo(customer().child("hand"));
    tween(bag, 0.5).moveTo({});
    behave(customer(), "huidazhengque");
    co_await at(1.5);
    Say("T13L1RenwuZoulu");
    walkOut(*this, customer(), outside.x, 2);
  }

  Routine Cry() {
    Say(purchase().cry);
    behave(customer(), "huidacuowu");
    co_await seconds(pace.again - 0.1);  // the tray is empty before the child may give anew
    behave(customer(), "daiji");
    EmptyTray();
    ShowGiven();
  }

  void DoGameFadeOut() override {
    shouyinji_spine->anim().play("guanbi");
    okbutton->setActive(false);
  }
};
COMPONENT(GamePrimaryT13L1)

}  // namespace app
