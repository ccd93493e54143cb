// Look-alike robots of four parts, three of which differ from the rest, each in another part.
#pragma once
#include "app/gameshell/StepGame.h"

namespace app {

class OddRobotsGame : public StepGame {
 protected:
  static constexpr int toFind = 3;

  OddRobotsGame() {
    ConstReplayQuestionTime = 10;
    choices.keepsOrder = true;  // a quick child takes the next one while this one is mended
  }

  Routine Deal(Ref<Node> group) {
    toShowList = childrenOf(*group);
    for (bool& first : commonIsFirst) first = Random::between(0, 1) == 1;
    for (const Ref<Node>& robot : toShowList) {
      Mend(*robot);
      robot->child("obj").setActive(false);
    }
    const int alike = Random::between(0, features - 1);
    const std::vector<int> odd = Random::distinct(toFind, 0, int(toShowList.size()) - 1);
    answerList.clear();
    for (int feature = 0; feature < features; ++feature) {
      if (feature == alike) continue;
      answerList.push_back(toShowList[size_t(odd[answerList.size()])]);
      ShowVariant(*answerList.back(), feature, !commonIsFirst[feature]);
    }
    right = answerList.front();
    SetChoices(toShowList);
    AskTask();
    Say("T26L1FadeIn");
    for (size_t i = 0; i < toShowList.size(); ++i) {
      toShowList[i]->child("obj").setActive(true);
      toShowList[i]->child("obj").anim().play("ruchang");
      co_await seconds(0.1);
    }
  }

  // True: it differed, and is mended in a moment.
  bool Judge(Ref<Node> robot) {
    const bool isOdd = std::erase(answerList, robot) > 0;
    robot->child("obj").anim().play(isOdd ? "huidazhengque" : "huidacuowu");
    if (!isOdd) return false;
    right = answerList.empty() ? Ref<Node>() : answerList.front();
    Burst(node("daduiLizi"), *robot);
    after(0.6, [this, robot] {
      Mend(*robot);
      Say("T25L2Xuanzhong");
      robot->child("obj").anim().play("ruchang");
    });
    return true;
  }

  Nodes toShowList, answerList;

 private:
  static constexpr int features = 4, firstPart = 2;
  bool commonIsFirst[features] = {};

  void Mend(Node& robot) const {
    for (int feature = 0; feature < features; ++feature) ShowVariant(robot, feature, commonIsFirst[feature]);
  }
  // A part has two looks, or is there or not.
  static void ShowVariant(Node& robot, int feature, bool first) {
    Node& part = robot.child(std::to_string(firstPart + feature));
    if (part.children().empty()) return part.setActive(first);
    part.nth(0).setActive(first);
    part.nth(1).setActive(!first);
  }
};

}  // namespace app
