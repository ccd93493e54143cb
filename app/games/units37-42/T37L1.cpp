// Five animals sit in five boxes while a clock counts down. Then some boxes are empty; in one after the other the
// animals come by in turn, and the child stops them at the one that sat there.
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/units37-42/GuideHoles.h"
#include "app/games/units37-42/LayerPuzzle.h"

namespace app {

struct GamePrimaryT37L1 : LayerPuzzle {
  Ref<Node> mask, tips, TX, gameBg, btn, pointer;
  Ref<Text> tipsNumber;
  FIELDS(LayerPuzzle, mask, tips, TX, gameBg, btn, pointer, tipsNumber)

  static constexpr int levelCounts[] = {1, 1, 1, 2, 2, 3, 3, 3, 4, 4, 4};  // the guide's layer first
  static constexpr int kinds = 5, nobody = -1;
  Nodes maskArr;             // the boxes
  std::vector<int> quesArr;  // who sits in each; also the order in which boxes are asked
  int selectId = 0;          // who came by last, in whichever box
  Vec maskPos;
  Routine resetFlash;

  GamePrimaryT37L1() { pace = {.title = 4, .next = 3, .again = 3, .win = 3, .lose = 2, .end = 3}; }

  Routine GameStart() override {
    maskPos = mask->position;
    maskArr = childrenOf(mask->child("boxes"));
    btn->get<Button>().atOnce = true;  // when the finger is lifted another animal may sit there
    for (const Ref<Node>& box : maskArr) {
      AlsoChooses(box->child("asked"), btn);
      box->child("asked").get<Touch>().atOnce = true;
    }
    if (guide->InitGuide(*this, true, {this, &GamePrimaryT37L1::SkipGuide})) gameIndex = -1;
    co_return;
  }
  void SkipGuide() { OnGameLayerChange(1); }

  Routine SetLevelData() override {
    TimeLayer(true);
    const size_t levelCount = size_t(levelCounts[gameIndex + 1]);
    Ask("记住每个盒子里是谁！", introduction());
    ResetGame();
    GuideShow(mask, "", {.isShowMask = false});  // so that it can be skipped already
    co_await CountDown();
    PrepareGame(levelCount);
    bool allRight = true;
    for (size_t levelIndex = 0; levelIndex < levelCount; ++levelIndex) {
      const size_t box = size_t(quesArr[levelIndex]);
      co_await seconds(levelIndex == 0 ? 1.2 : 2);
      co_await AskBox(maskArr[box], quesArr[box]);
      const bool isRight = selectId == quesArr[box];
      allRight = allRight && isRight;
      ShowAnswer(*maskArr[box], isRight);
      if (!isRight) ComeBack(maskArr[box], quesArr[box]);
      if (levelIndex + 1 < levelCount) ShowMark(isRight);
    }
    Answer(allRight);
    TimeLayer(false);
  }

  static void Seat(Node& box, int animal) {
    const std::vector<Node*>& animals = box.child("animals").children();
    for (size_t i = 0; i < animals.size(); ++i) animals[i]->setActive(int(i) == animal);
  }

  void ResetGame() {
    quesArr = Random::distinct(kinds, 0, kinds - 1);
    for (size_t k = 0; k < maskArr.size(); ++k) {
      Seat(*maskArr[k], quesArr[k]);
      maskArr[k]->child("asked").setActive(false);
    }
    for (const Ref<Node>& part : {gameBg, TX, btn, pointer}) part->setActive(false);
    mask->position = maskPos;
    mask->scale = {0.8f, 0.8f, 1};
    SetChoices({btn});
  }

  Routine CountDown() {
    tipsNumber->text.clear();
    tips->setActive(true);
    co_await seconds(0.5);
    for (int left = 3; left >= 0; --left) {
      tipsNumber->text = std::to_string(left);
      co_await seconds(left > 0 ? 1.5 : 1);
    }
    tips->setActive(false);
  }

  void PrepareGame(size_t levelCount) {
    for (size_t i = 0; i < levelCount; ++i) Seat(*maskArr[size_t(quesArr[i])], nobody);
    gameBg->setActive(true);
    btn->setActive(true);
    mask->scale = {1, 1, 1};
    mask->position.y = 35;
    if (IsGuided()) Show("原来是谁？看到它就按下按钮！");
    else Ask("原来是谁？看到它就按下按钮！");
  }

  Routine AskBox(Ref<Node> box, int curAnsIndex) {
    Log::Debug(" 当前关卡的答案 " + std::to_string(curAnsIndex));
    TX->setActive(false);
    box->child("asked").setActive(true);
    pointer->position.x = box->position.x;
    pointer->setActive(true);
    resetFlash = Flash(box);
    if (IsGuided()) co_await GuideGame(box, curAnsIndex);
    else co_await Choose();
    resetFlash.stop();
    box->child("asked").setActive(false);
    pointer->setActive(false);
  }

  Routine Flash(Ref<Node> box) {
    while (true) {
      selectId = (selectId + 1) % kinds;
      Seat(*box, selectId);
      Staging::pulse(*this, box->child("animals"));
      co_await seconds(2);
    }
  }

  // The animals stop by themselves at the right one.
  Routine GuideGame(Ref<Node> box, int curAnsIndex) {
    while (selectId != curAnsIndex) co_await nextFrame();
    resetFlash.stop();
    const GameGuideConfig step = {
        .guideTips = "原来就是它，快按下按钮！", .guideTipsFollowButton = false, .guideTipsPos = {420, -240, 360, 150}};
    GuideBtn(btn, ByRemote() ? "T37L1Guide" : "T37L1Guide1", withHoles(step, btn, box));
    co_await Choose();
    PassGuide();
  }

  // After a miss the animal that sat there shows itself.
  Routine ComeBack(Ref<Node> box, int animal) {
    co_await seconds(0.7);
    Seat(*box, animal);
    Staging::pulse(*this, box->child("animals")).yoyo(4);
  }

  void ShowAnswer(Node& box, bool isRight) {
    chosen = box;  // the mark stands beside it
    TX->setWorldPosition(box.worldPosition());
    TX->setActive(true);
    box.anim().play(isRight ? "right" : "wrong");
    SoundVerdict(isRight);
  }
};
COMPONENT(GamePrimaryT37L1)

}  // namespace app
