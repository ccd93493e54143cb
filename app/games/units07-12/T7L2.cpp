// A scanner shows the germs on a friend's towel, twice. Then the child says how many of one kind there were.
#include "app/core/Log.h"
#include "app/games/units07-12/SurgeryGame.h"

namespace app {

// Each round draws the germs, scans them twice, hides them and asks for the number of one kind. A
// wrong answer shows the germs again for a while, then hides them for another try. The germs move
// between two parents: under maskPanel for the scan, under GermsGroup to be seen without it.
struct GamePrimaryT7L2 : SurgeryGame {
  static constexpr int answer[3][2] = {{1, 2}, {2, 3}, {3, 4}};  // fewest and most of the asked kind, by level
  static constexpr int minAnswerCount = 1, maxAnswerCount = 6, mostOfOthers = 3;
  static constexpr int maxX = 80, maxY = 75;
  static constexpr float leastGap = 24;  // between the middles of two germs: nearer, one would hide the other
  static constexpr Vec rabbitPosition = {-254, -292}, scannerPosition = {0, 40};

  Ref<Node> germs, germsParent, GermsGroup, answerGermsParent, scanner, maskPanel, rabbit, answerBoard, questionIcon;
  FIELDS(SurgeryGame, germs, germsParent, GermsGroup, answerGermsParent, scanner, maskPanel, rabbit, answerBoard,
         questionIcon)

  Nodes germsList;
  // germsType is the index of the asked kind, used for germs and answerGermsParent alike, so both
  // must list the kinds in the same order.
  int germsType = 0, answerCount = 0;

  Routine OnStart(int level) override {
    // Noted before anything slides in, as these are the places to which rabbit and scanner return.
    const Vec rabbitAway = rabbit->parent()->position, scannerAway = scanner->position;
    co_await StartGame();
    CreateGerms();
    co_await MoveScanner();
    co_await MoveScanner();
    germsParent->setActive(false);
    co_await ShowQuestion();
    co_await Choose();
    while (chosen != right) {
      if (!ByRemote()) chosen->anim().play("huidacuowu");
      ShowGerms();  // while the mark stands: they themselves tell what was wrong
      co_await GameFail();
      germsParent->setActive(false);
      co_await Choose();
    }
    co_await ShowGermsAgain(scannerAway);
    co_await GameWin();
    // After the last round the scene is left standing.
    if (level == lastRound()) co_return;
    co_await DisappearAllImg();
    Slide(rabbit->parent(), rabbitAway);
    co_await seconds(1.5);
  }

  // Returns the tween, so a caller can wait for it or let it run beside other steps.
  Tween Slide(Ref<Node> thing, Vec to) { return tween(thing, 1).moveTo(to).ease(Ease::Linear); }

  Routine StartGame() {
    Say("T7L2RabbitUp");
    co_await Slide(rabbit->parent(), rabbitPosition);
    Say("T7L2ScannerDown");
    Slide(scanner, scannerPosition);
    co_await seconds(2);
    Ask("仔细看，每种细菌有几个？", "T7L2GameExplain");
    co_await seconds(5);
  }

  // ---- the germs ----

  void CreateGerms() {
    // Needed in each round, because ShowGerms moved the parent out from under the mask in the one
    // before.
    germsParent->moveTo(maskPanel);
    germsParent->setActive(true);
    const int kinds = int(germs->children().size());
    germsType = Random::between(0, kinds - 1);
    // On level 1 this gives 1 or 2, on level 3 it gives 3 or 4. The other kinds get 1 to 3
    // whatever the level.
    answerCount = Random::between(answer[currentRound - 1][0], answer[currentRound - 1][1]);
    for (int kind = 0; kind < kinds; ++kind)
      for (int left = kind == germsType ? answerCount : Random::between(1, mostOfOthers); left > 0; --left)
        AddGerm(germs->nth(kind));
  }
  void AddGerm(const Node& kind) {
    Node& germ = kind.clone(germsParent);
    // The place is found before the germ joins germsList, so the germ is not compared with itself.
    germ.position = FreePlace();
    germ.anim().play("daiji", Loop);
    germsList.push_back(germ);
  }
  // Ten of them never fill the towel.
  Vec FreePlace() const {
    // Draws again until no earlier germ is nearer than leastGap; a distance of exactly 24 will do.
    while (true) {
      const Vec place = {float(Random::between(-maxX, maxX)), float(Random::between(-maxY, maxY))};
      const auto hides = [&](Ref<Node> germ) { return distanceBetween(germ->position, place) < leastGap; };
      if (std::ranges::none_of(germsList, hides)) return place;
    }
  }

  // The window slides down and back. The germs in it move the other way, and so they seem to stay.
  Routine MoveScanner() {
    constexpr double slide = 2.4;  // seconds
    constexpr float maskLow = -187, germsHigh = 65;
    // Read at the start and restored at the end, so the second pass runs just like the first.
    const float maskHome = maskPanel->position.y, germsHome = germsParent->position.y;
    scanner->anim().play("saomiao");
    Say("T7L2Scanner");
    co_await seconds(0.3);
    tween(maskPanel, slide).yTo(maskLow).ease(Ease::Linear);
    tween(germsParent, slide).yTo(germsHigh).ease(Ease::Linear);
    // A little longer than the slide of 2.4 seconds, so the window rests for a quarter of a second
    // before it turns back.
    co_await seconds(2.65);
    tween(maskPanel, slide).yTo(maskHome).ease(Ease::Linear);
    co_await tween(germsParent, slide).yTo(germsHome).ease(Ease::Linear);
  }

  // ---- the question ----

  Node& AskedKind() const { return answerGermsParent->nth(germsType); }

  Routine ShowQuestion() {
    Ask("刚才这种细菌有几个？点数字！", introduction());
    Say("T7L2ShowTitle");
    AskedKind().setActive(true);
    AskedKind().anim().play("ruchang").then([] { Log::Debug("细菌入场结束"); });
    AskedKind().anim().queue("daiji", Loop);
    setText(*questionIcon, "?");
    questionIcon->setActive(true);
    questionIcon->anim().play("ruchang");
    answerBoard->setActive(true);
    const std::vector<int> numbers = CreateRandomCount();
    for (size_t place = 0; place < numbers.size(); ++place) {
      Node& box = answerBoard->nth(place);
      setText(box.child("Text"), numbers[place]);
      box.anim().play("ruchang");
      // Exactly one box matches, because CreateRandomCount puts answerCount in once.
      if (numbers[place] == answerCount) right = box;
    }
    SetChoices(*answerBoard);
    Input::focus = answerBoard->children().front();
    co_await HearOut(4);
  }

  void DoTipContent() override {
    Log::Debug("提示答案 " + std::to_string(answerCount));
    SurgeryGame::DoTipContent();
  }

  std::vector<int> CreateRandomCount() const {
    const int places = int(answerBoard->children().size());
    // The wrong numbers are drawn from a range one short, and those from answerCount upwards then
    // move up by one. With an answer of 3, a draw of 2, 3 and 5 becomes 2, 4 and 6: still
    // distinct, never the answer and at most 6. The answer is then put in at a random place.
    // Having more than five wrong boxes would ask for more distinct numbers than there are.
    std::vector<int> numbers = Random::distinct(places - 1, minAnswerCount, maxAnswerCount - 1);
    for (int& number : numbers) number += number >= answerCount;
    numbers.insert(numbers.begin() + Random::between(0, places - 1), answerCount);
    return numbers;
  }

  Routine ShowGermsAgain(Vec scannerAway) {
    ++currectCount;
    setText(*questionIcon, answerCount);
    right->anim().play("huidazhengque");
    // Taken out of the mask before the scanner slides away; the germs are still hidden and appear
    // only with ShowGerms.
    germsParent->moveTo(GermsGroup);
    Say("T7L2ScannerUp");
    co_await Slide(scanner, scannerAway);
    ShowGerms();
    co_await seconds(1);
  }

  // No longer behind the beam, and those of the asked kind in a ring.
  void ShowGerms() {
    germsParent->moveTo(GermsGroup);
    germsParent->setActive(true);
    for (const Ref<Node>& germ : germsList) {
      // Relies on the names of the germs beginning with the index of their kind.
      if (!germ->name().starts_with(std::to_string(germsType))) continue;
      germ->child("ring").setActive(true);
      germ->anim().play("daiji_huidazhengque", Loop);
    }
  }

  Routine DisappearAllImg() {
    Say("T7L2Disappear");
    for (const Ref<Node>& germ : germsList) germ->anim().play("xiaoshi");
    for (Node* box : answerBoard->children()) box->anim().play("xiaochi");
    AskedKind().anim().play("xiaoshi");
    co_await questionIcon->anim().play("xiaoshi");
    // Emptying the list matters for the next round too: FreePlace would otherwise keep clear of
    // germs that are gone. The germs are destroyed once the question mark's clip has ended, as
    // that is the one waited for.
    for (const Ref<Node>& germ : std::exchange(germsList, {})) germ->destroy();
    AskedKind().setActive(false);
    answerBoard->setActive(false);
  }
};
COMPONENT(GamePrimaryT7L2)

}  // namespace app
