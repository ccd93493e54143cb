// Games that act each answer out at their own pace, and tell the verdict somewhere within that story.
#pragma once
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"

namespace app {

class StoryGame : public RoundGame {
 protected:
  static constexpr double untilReported = 1.5;  // seconds from a battle's verdict to its result

  StoryGame() { pace = {.title = 4, .introduce = 4, .start = 4, .roundEnd = 0}; }
  void Introduce() override {}

  void Count(bool isRight) {
    if (isRight) ++currectCount;
    else ++errorCount;
  }
  void Verdict(bool isRight) {
    if (isRight) SoundMgr::Instance()->PlayCorrect();
    else SoundMgr::Instance()->PlayError();
    ShowMark(isRight);
  }
  // The same, and a battle or a layer ends with it.
  void FinalVerdict(bool isRight, double delay = untilReported) {
    Verdict(isRight);
    if (firstAnswerDecides()) Settle(isRight, delay);
  }

  std::string Clip(int number) const { return introduction() + "_" + std::to_string(number); }
  void SayInLoop(const std::string& clip, float volume = 1) const {
    SoundMgr::Instance()->PlayClip(clip, true, volume);
  }
  void Hush(const std::string& clip) const { SoundMgr::Instance()->StopClip(clip); }

  static void Write(Node& on, const std::string& words) { on.child("Text").get<Text>().text = words; }
  static void ShowOnly(Node& group, int index) {
    int at = 0;
    for (Node* child : group.children()) child->setActive(at++ == index);
  }
  static Node& Nth(const Node& group, int index) { return *group.children().at(size_t(index)); }
  static int IndexOf(const Node& child) {
    const std::vector<Node*>& all = child.parent()->children();
    return int(std::ranges::find(all, &child) - all.begin());
  }
  static double Between(double least, double most) { return least + (most - least) * Random::between(0, 1000) / 1000; }
};

}  // namespace app
