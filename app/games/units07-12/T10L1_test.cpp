#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes animalsIn(Child& child) {
  Child::Nodes animals = child.shown(*child.shown(child.node("picture")).at(0));
  std::erase_if(animals, [](const Ref<Node>& thing) { return thing->name().empty(); });  // trees, house and pond
  return animals;
}
static int count(Child& child) {
  static const std::map<std::string, std::set<std::string>> meant = {
      {"绵羊", {"ewe"}},
      {"袋鼠", {"kangaroo"}},
      {"四条腿", {"ewe", "cow", "pig", "kangaroo"}},
      {"猴子", {"monkey"}},
      {"兔子和狐狸", {"rabbit", "fox"}},
      {"树上", {"monkey", "owl"}},
      {"青蛙", {"frog"}},
      {"水里", {"duck", "swan", "crab", "blowfish"}},
      {"地上", {"frog", "snail", "turtle", "hedgehog", "chipmunk"}}};
  Child::Nodes animals = animalsIn(child);
  for (const auto& [words, kinds] : meant)
    if (child.reads(words)) std::erase_if(animals, [&](const Ref<Node>& it) { return !kinds.contains(it->name()); });
  return int(animals.size());
}

PLAYER(T10L1) {
  child.pick([&](Node& button) { return child.text(button) == std::to_string(count(child)); });
}

TEST(T10L1, CountsTheAnimalsAloud) {
  for (uint64_t seed = 1; seed <= 12; ++seed) {
    GamePlayer play("T10L1", {.pkIndex = int(seed % 3) + 1, .seed = seed});
    Child child(play);
    child.answer(true);
    const int animals = count(child);
    child.waitUntil([&] { return play.heard("T10L1num" + std::to_string(animals)); });
    play.run(1.5);
    EXPECT_EQ(child.shown(child.node("duiSign")).size(), animals);
  }
}

TEST(T10L1, OffersEachNumberBelowTheRightOneAndTwoAbove) {
  std::set<int> below;
  for (uint64_t seed = 1; seed <= 30; ++seed) {
    GamePlayer play("T10L1", {.pkIndex = 3, .seed = seed});
    Child child(play);
    std::vector<int> numbers;
    for (const Ref<Node>& button : child.choices()) numbers.push_back(std::stoi(child.text(*button)));
    std::ranges::sort(numbers);
    const int right = count(child);
    EXPECT_EQ(numbers[1], right);
    EXPECT_TRUE(numbers[2] - right <= 2 && numbers[3] - right >= 3 && numbers[3] - right <= 4);
    if (right == 14) below.insert(numbers[0]);
  }
  EXPECT_EQ(below, (std::set{11, 12, 13}));
}

}  // namespace app
