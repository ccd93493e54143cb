// Stars joined by lines. Any two stars on one line make a segment, and the child says how many there are.
#include "app/core/SoundMgr.h"
#include "app/games/units37-42/LayerPuzzle.h"
#include "app/gameshell/MyUtil.h"

namespace app {

struct GamePrimaryT39L2 : LayerPuzzle {
  Ref<Node> timu, btns, xiaoxing_spine;  // the first holds the ten pictures
  FIELDS(LayerPuzzle, timu, btns, xiaoxing_spine)

  static constexpr int ansArr[] = {1, 2, 3, 3, 4, 6, 9, 10, 12, 25};
  bool isSort = Random::between(1, 99) % 2 == 0;  // the wrong numbers of a large answer are both larger

  Routine GameStart() override {
    if (IsPk()) gameIndex = 0;  // a battle is always about the first picture
    guide->InitGuide(*this);
    co_return;
  }

  Routine SetLevelData() override {
    TimeLayer(true);
    Say(introduction());
    ShowPicture();
    OfferNumbers(ansArr[gameIndex]);
    xiaoxing_spine->anim().play("xiaoxing_daiji", Loop);
    co_await at(0.3);
    Staging::pulse(*this, timu, 0.2);
    co_await at(1);
    if (IsGuided()) co_await Guide();
    OnStartAnsHandler();
    co_await Choose();
    Judge(chosen == right);
    TimeLayer(false);
  }

  std::vector<Ref<Node>> Segments() const { return childrenOf(timu->nth(gameIndex).child("segments")); }

  void ShowPicture() {
    timu->showOnly(gameIndex);
    for (const Ref<Node>& segment : Segments()) segment->setActive(false);
    Staging::growIn(*this, timu);
    Say("T39L2Enter");
  }

  std::pair<int, int> WrongRange(int curAns) {  // from the first on, without the second
    if (curAns == 1) return {0, 4};
    if (curAns <= 3) return {1, 5};
    isSort = !isSort;
    return isSort ? std::pair(curAns - 3, curAns + 2) : std::pair(curAns, curAns + 3);
  }

  void OfferNumbers(int curAns) {
    const auto [low, high] = WrongRange(curAns);
    const std::vector<int> numbers = MyUtil::GetRandomNum(curAns, 2, low, high);
    btns->alpha = 1;
    for (size_t i = 0; i < numbers.size(); ++i) {
      Node& button = *btns->children()[i];
      TextOf(button) = std::to_string(numbers[i]);
      button.scale = {1, 1, 1};
      if (numbers[i] == curAns) right = button;
    }
    SetChoices(*btns);
  }

  Routine Guide() {
    NextQuestion();                              // what was pressed before it explains does not count
    GuideShow(timu, "", {.isShowMask = false});  // so that it can be skipped already
    co_await Explain(3);
    GuideShow(timu, "T39L2Guide1", Aside("两点之间形成一条线段，然后答题"));
    co_await Explain(3);
    GuideBtn(right, ByRemote() ? "T39L2Guide2" : "T39L2Guide3",
             {.guideTips = "点击屏幕",
              .isCircleMask = true,
              .isAutoSize = false,
              .radius = 100,
              .guideTipsFollowButton = false,
              .guideTipsPos = {482, -226, 256, 120}});  // beside the answers
    if (IsGuided()) co_await seconds(1);
  }

  Routine CountSegments() {           // one after the other after each answer, so that a miss teaches what is counted
    constexpr double together = 1.6;  // seconds
    const std::vector<Ref<Node>> segments = Segments();
    for (const Ref<Node>& segment : segments) {
      segment->setActive(true);
      co_await seconds(together / double(segments.size()));
    }
  }

  void Judge(bool isRight) {
    Staging::pulse(*this, chosen, 0.2);
    PassGuide();
    SoundMgr::Instance()->PlayEffectSelect();
    xiaoxing_spine->anim().play(isRight ? "xiaoxing_huidazhengque" : "xiaoxing_huidacuowu");
    Answer(isRight);
    CountSegments();
    tween(btns, 0.3).fadeTo(0.4f);  // others come after the lines are counted
    if (!IsPk()) after(pace.next, OnEndAnsHandler);
  }
};
COMPONENT(GamePrimaryT39L2)

}  // namespace app
