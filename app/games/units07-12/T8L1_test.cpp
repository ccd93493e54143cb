#include "app/gameshell/Child.h"

namespace app {

static std::string kindOf(const Node& choice) {
  static const std::map<std::string, std::string> kinds = {
      {"soccer-ball", "ball"},   {"basketball", "ball"},  {"volleyball", "ball"},    {"ear-of-corn", "vegetable"},
      {"eggplant", "vegetable"}, {"carrot", "vegetable"}, {"broccoli", "vegetable"}, {"running-shoe", "shoe"},
      {"red-apple", "fruit"},    {"pear", "fruit"},       {"grapes", "fruit"}};
  return kinds.at(choice.children().back()->name());
}

PLAYER(T8L1) {
  child.pick([](Node& choice) {
    const auto isAlike = [&](Node* other) { return kindOf(*other) == kindOf(choice); };
    return std::ranges::count_if(choice.parent()->children(), isAlike) == 1;
  });
}

TEST(T8L1, TwoKeysAtOnceLeadNowhereBetweenThem) {
  GamePlayer play("T8L1");
  play.run(6.1);
  play.press(Key::Right);
  const Ref<Node> second = Input::focus;
  Input::key(Key::Left, true);
  Input::key(Key::Right, true);
  play.run(0.1);
  EXPECT_EQ(Input::focus, second);
}

}  // namespace app
