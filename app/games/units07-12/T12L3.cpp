// Three locks, and a riddle for each: who sits in which boat, how each child sees the dog, which tree fits which stump.
// A riddle has three or four items, which are asked in turn.
#include "app/core/SoundMgr.h"
#include "app/games/common/FlyingCopy.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/RoundGame.h"

namespace app {

// In each round the lock gives way to a scene, a StartGame routine fills items with pairs in the
// order of asking, and AskItem works through them. AskItem sets subject and right for the item in
// play; the verdicts, the tips and the drop handler read them from there.
struct GamePrimaryT12L3 : RoundGame {
  struct Item {
    Ref<Node> subject, answer;
  };
  static constexpr struct {
    const char *root, *lock, *question;
    const char *idle, *marked;  // clips of its subjects
    const char* hint;           // of the right answer; an animal's card only pulses
  } stages[] = {{"first", "kaisuo", "越重，船沉得越深。这条船上是谁？", "boat_daiji", "boat_xuanzhong", nullptr},
                {"second", "kaisuo1", "这个小朋友看到的小狗是什么样？", "daiji", "xuanzhong", "daantishi"},
                {"third", "kaisuo2", "哪棵接得上？拖到这个树桩上！", "breathe", "3_xuanzhong", "daantixing"}};
  // Counted from 1 like currentRound, while stages is indexed from 0.
  enum { Boats = 1, Views, Trees };

  Ref<Node> kaisuoRoot, yaoshi, progressBar, chuans, cards, kids, gou, stumps, pieces;
  Ref<FlyingCopy> copies;
  FIELDS(RoundGame, kaisuoRoot, yaoshi, progressBar, chuans, cards, kids, gou, stumps, pieces, copies)

  std::vector<Item> items;
  Ref<Node> subject;  // of the item that is asked
  // Tells a drop from a mere touch, since both end the wait in Choose.
  bool isDropped = false;

  GamePrimaryT12L3() {
    pace = {.title = 4, .introduce = 4, .start = 4, .roundEnd = 0};
    isGameStart = false;
    tipMaxTime = 15;
    ConstReplayQuestionTime = 10;
    replayPause = 3;
  }

  const auto& stage() const { return stages[currentRound - 1]; }

  Routine OnStart(int round) override {
    co_await PlayPrologue();
    Ask(stage().question, introduction(round));
    items.clear();
    if (round == Boats) co_await StartGame1();
    else if (round == Views) co_await StartGame2();
    else co_await StartGame3();
    for (size_t i = 0; i < items.size(); ++i) {
      co_await AskItem(items[i]);
      ++currectCount;
      // The last item skips the praise and the pause, because the end of the round follows with
      // its own verdict. Three items thus give two such sounds.
      if (i + 1 == items.size()) break;
      Hush(asked);
      SoundMgr::Instance()->PlayCorrect();
      co_await seconds(1);
    }
    EndQuestion();
    co_await seconds(1);
    Verdict(true);
    co_await seconds(1.5);
    if (IsPk()) co_await seconds(1);
    else co_await PlayEpilogue();
  }

  // ---- the locks ----

  Routine PlayPrologue() {
    co_await seconds(2);
    node(stage().lock).anim().play("suodoudong");
    co_await seconds(1);
    kaisuoRoot->setActive(false);
    node(stage().root).setActive(true);
  }

  Routine PlayEpilogue() {
    const Ref<Node> lock = node(stage().lock);
    node(stage().root).setActive(false);
    kaisuoRoot->setActive(true);
    yaoshi->setActive(true);
    co_await tween(yaoshi, 1).moveTo(lock->position).ease(Ease::OutQuint);
    co_await yaoshi->anim().play("yaoshidoudong");
    yaoshi->setActive(false);
    lock->child("shut").setActive(false);
    lock->child("open").setActive(true);
    co_await lock->anim().play("kaisuo");
    // The progress bar belongs to the last lock alone; earlier rounds end with their lock open.
    if (currentRound < roundCount) co_return;
    progressBar->setActive(true);
    co_await progressBar->anim().play("loading");
  }

  // ---- an item ----

  Routine AskItem(Item item) {
    subject = item.subject;
    right = item.answer;
    subject->child("asked").setActive(true);
    NextQuestion();  // before that nobody knows who is asked for
    while (true) {
      // Started anew on each pass, because ShowWrong may have played another clip on the subject.
      subject->anim().play(stage().marked, Loop);
      co_await ChooseOrDrop();
      if (!ByRemote() && currentRound != Trees) co_await seconds(0.3);
      if (chosen == right) break;
      co_await ShowWrong();
      Miss();
      co_await seconds(1);
    }
    subject->child("asked").setActive(false);
    subject->anim().play(stage().idle, Loop);
    co_await ShowRight();
  }

  // A finger drags trees: one that it only touches is no answer.
  Routine ChooseOrDrop() {
    while (true) {
      // Cleared before each wait, or an earlier wrong drop would let the next touch pass as an
      // answer.
      isDropped = false;
      co_await Choose();
      if (currentRound != Trees || isDropped || ByRemote()) co_return;
      chosen->anim().play("jinzhang");
    }
  }

  void DoTipContent() override {
    RoundGame::DoTipContent();
    if (stage().hint) right->anim().play(stage().hint, Loop);
  }
  void StopTipContent() override {
    RoundGame::StopTipContent();
    // Resets only if the hint is still the current clip, so that a clip started since is not cut
    // off. Before the first item right may be empty.
    if (right && stage().hint && right->anim().current() == stage().hint) right->anim().reset();
  }

  // Boats wait for the subject's clip to end, while the other rounds start theirs and go on at
  // once; AskItem's pause of a second then gives them time.
  Routine ShowWrong() {
    if (currentRound == Boats) {
      co_await subject->anim().play("huidacuowu");
      co_return;
    }
    chosen->anim().play("huidacuowu");
    if (currentRound != Views) co_return;
    Think();
    subject->anim().play("sad");
  }

  void Think() {  // of the view that was chosen
    const Ref<Node> thought = subject->child("thought");
    imageOf(thought->child("seen")) = imageOf(chosen->child("view"));
    thought->setActive(true);
    // A wrong thought goes after 1.4 seconds, a right one stays above the child.
    if (chosen != right) after(1.4, [thought] { thought->setActive(false); });
  }

  Routine ShowRight() {
    if (currentRound == Boats) subject->child("tanchukuang").setActive(true);
    if (currentRound == Views) {
      Think();
      subject->anim().play("happy", Once, 1);
    }
    if (currentRound != Trees) co_return;
    // Tree and stump have different parents, so the target is given in world coordinates.
    co_await tween(chosen, 0.3).worldTo(subject->worldPosition());
    chosen->setActive(false);  // and so out of the remote's reach
    subject->child("shutou").setActive(true);
    co_await at(1);
  }

  // The list is taken by value, so that it lives in the coroutine through its waits, after the
  // caller's own list is gone. Three things take 1.5 + 3 * 0.5 + 0.3 = 3.3 seconds.
  Routine PopIn(Nodes things) {
    SetChoices(things);
    co_await seconds(1.5);
    for (const Ref<Node>& thing : things) {
      co_await seconds(0.5);
      Say("T7L4ChoiceItem");
      thing->setActive(true);
      thing->anim().play("pop");
    }
    co_await seconds(0.3);
  }

  // ---- boats: the animals go aboard face down, and each boat sinks as deep as its passenger is heavy ----

  Routine StartGame1() {
    constexpr float emptyBoat = 100;
    const Nodes boats = childrenOf(*chuans), animals = childrenOf(*cards);
    std::vector<float> depths;
    for (size_t i = 0; i < boats.size(); ++i) {
      // The scene must list boats and animals in the same order: boat i starts at the depth that
      // fits animal i. That depth is put aside, and the boat rises to the height of an empty one,
      // so that nothing is given away yet.
      items.push_back({boats[i], animals[i]});
      depths.push_back(std::exchange(boats[i]->position.y, emptyBoat));
    }
    // Places and items are swapped together, so items stays in the order of the places. With A at
    // x1 and B at x2, the boats trade places and then slots: slot 0 now holds B, which stands at
    // x1. The heights are equal by now, so no depth moves along. Drawing the same item twice
    // changes nothing.
    for (int swaps = 0; swaps < 3; ++swaps) {
      Item& one = Random::pick(items);
      Item& other = Random::pick(items);
      std::swap(one.subject->position, other.subject->position);
      std::swap(one, other);
    }
    SetChoices(animals);
    co_await seconds(5.5);
    co_await GoAboard(animals);
    for (size_t i = 0; i < boats.size(); ++i) {
      // Both lists are still in scene order, so each boat gets its own depth back wherever the
      // swaps have put it.
      tween(boats[i], 0.5).yTo(depths[i]);
      boats[i]->anim().play("boat_daiji", Loop);
    }
  }

  Routine GoAboard(Nodes animals) {
    constexpr Vec pile = {483, 1};
    std::vector<Vec> homes;
    for (const Ref<Node>& card : animals) {
      homes.push_back(card->position);
      co_await seconds(0.5);
      Say("T7L4ChoiceItem");
      Flip(card, false);
    }
    co_await seconds(0.4);
    for (const Ref<Node>& card : animals) tween(card, 1).moveTo(pile);
    co_await seconds(0.5);
    // The copy is taken from the card with the same index, which need not be the boat's passenger.
    // All cards lie face down on one pile, so this does not show.
    for (size_t boat = items.size(); boat-- > 0;) {
      co_await seconds(1);
      // The copy is captured at take-off, as copies->copy may name a later one by the time this
      // one lands.
      copies->Fly(*animals[boat], *items[boat].subject, 2, 0.5f).then([this, copy = copies->copy] {
        tween(copy, 1).scaleTo(0).then([copy] { copy->destroy(); });
      });
    }
    co_await seconds(2);
    // homes was filled in the order of animals, so the cards return to where they lay and their
    // places tell nothing about the boats.
    for (size_t i = 0; i < animals.size(); ++i) tween(animals[i], 1).moveTo(homes[i]);
    co_await seconds(1);
    for (const Ref<Node>& card : animals) Flip(card, true);
  }

  // The sides are exchanged 0.2 seconds into the clip. Callers do not wait for it, which lets the
  // cards turn together at the end of GoAboard.
  Routine Flip(Ref<Node> card, bool faceUp) {
    card->anim().play(faceUp ? "fanzhuan2" : "fanzhuan1");
    co_await seconds(0.2);
    card->child("face").setActive(faceUp);
    card->child("back").setActive(!faceUp);
  }

  // ---- views ----

  Routine StartGame2() {
    // Each row names three different pictures, one for each child in the order of kids. With
    // "zuoche" the first child's answer is "daan_zhengmian", the second's "daan_youche" and the
    // third's "daan_beimian".
    static constexpr struct {
      const char* pose;
      const char* seen[3];  // from the left, from behind it, from the right
    } poses[] = {{"zuoche", {"daan_zhengmian", "daan_youche", "daan_beimian"}},
                 {"youche", {"daan_beimian", "daan_zuoce", "daan_zhengmian"}},
                 {"beimian", {"daan_zuoce", "daan_zhengmian", "daan_youche"}},
                 {"chemian", {"daan_youche", "daan_beimian", "daan_zuoce"}}};
    constexpr Vec column[] = {{491, 212}, {491, -9}, {491, -212}};
    const auto& drawn = poses[Random::between(0, 3)];
    gou->child(drawn.pose).setActive(true);
    Nodes pictures;
    for (size_t i = 0; i < std::size(column); ++i) {
      pictures.push_back(node(drawn.seen[i]));
      pictures[i]->position = column[i];
      items.push_back({kids->nth(i), pictures[i]});
    }
    // The pairs are already stored in items, so a new order of the list does not change who needs
    // which picture.
    return PopIn(InitRandomList(pictures));
  }

  // ---- trees: dragged onto the stump that is asked, or chosen by remote ----

  Routine StartGame3() {
    OtherEx::SetSingleMode(*this);
    const Nodes trees = childrenOf(*pieces);
    for (size_t i = 0; i < trees.size(); ++i) {
      // Stump i and tree i must belong together in the scene, and there must be a stump for each
      // tree.
      items.push_back({stumps->nth(i), trees[i]});
      AddDragEvent(trees[i]);
    }
    return PopIn(InitRandomList(trees));
  }

  void AddDragEvent(Ref<Node> tree) {
    constexpr float dropRadius = 100;
    const Ref<DragContent> drag = OtherEx::Add<DragContent>(tree);
    drag->SetAutoBack(true, 0.5);
    drag->beginDrag = [tree] { tree->toFront(); };
    drag->endDrag = [=, this] {
      // Both positions are local, so pieces and stumps must share origin and scale. The squares
      // are compared: a tree dropped 99 away counts, one at exactly 100 does not and goes back
      // without an answer.
      if (!IsPlaying() || squaredLength(tree->position - subject->position) >= dropRadius * dropRadius) return;
      // A right tree stays where it was let go, and ShowRight moves it on from there; a wrong one
      // slides home.
      if (tree == right) drag->SetAutoBack(false);
      // Must come before Choice, because ChooseOrDrop reads it once the choice has ended its wait.
      isDropped = true;
      Choice(tree);
    };
  }
};
COMPONENT(GamePrimaryT12L3)

}  // namespace app
