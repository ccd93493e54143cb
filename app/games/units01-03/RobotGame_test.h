// Plays the games of the robot, which differ in what belongs to the thing that it shows.
#pragma once
#include <algorithm>

#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

// Finds the right slot by comparing its picture with the one in the hatch. A game with another
// rule for what belongs together overrides `fits`.
class RobotPlayer : public GamePlayer {
 public:
  using GamePlayer::GamePlayer;

  static std::string picture(const Node& of) {
    const Ref<Node> shown = of.find("picture");
    return shown ? shown->get<Picture>().image : "";
  }
  // Gives the index in the game's list field of that name, or -1 if the image is not in it.
  int place(const char* pictures, const std::string& image) {  // among all that the game may show
    Value all;
    getField(*game, pictures, all);
    for (size_t i = 0; i < all.size(); ++i)
      if (all[i].text() == image) return int(i);
    return -1;
  }

  // playToTheEnd moves this on with each question; a battle stays with the first.
  std::string subject = "subject_1";
  virtual bool fits(const std::string& wanted, const std::string& item) { return wanted == item; }
  // The first usable slot that fits, or that does not, as asked; absent if there is none.
  Ref<Node> slot(bool isRight) {
    for (Node* slot : game->node(subject).children())
      if (slot->has<Button>()->usable() && fits(picture(game->node("wanted")), picture(*slot)) == isRight) return slot;
    return {};
  }
  // The second slot stands for the whole question: once it is usable, the choice is open.
  void answer(bool isRight) {
    ASSERT_TRUE(until(40, [&] { return game->node(subject + "/slot_2").get<Button>().usable(); })) << screen();
    ASSERT_TRUE(slot(isRight)) << screen();
    tap(*slot(isRight));
    run(0.1);
  }

  // A miss and a hit for each question, so both counters keep step with its number.
  void playToTheEnd() {
    for (int question = 1; question <= 3; ++question) {
      subject = "subject_" + std::to_string(question);
      answer(false);
      EXPECT_EQ(game->errorCount, question);
      answer(true);
      EXPECT_EQ(game->currectCount, question);
    }
    ASSERT_TRUE(until(10, [&] { return over(); })) << screen();
  }
  // One answer ends a battle, and a miss loses it.
  void playABattle(bool isRight) {
    answer(isRight);
    ASSERT_TRUE(until(8, [&] { return over(); })) << screen();
    EXPECT_EQ(battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
};

}  // namespace app
