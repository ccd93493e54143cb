// Who was there? Four animals peek out of their hiding places, one after the other; then one place glows.
#include <map>

#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT10L4 : PictureChoiceGame {
  static inline const std::map<std::string, std::string> calls = {{"huli", "T10L4Fox"},
                                                                  {"houzi", "T10L4Monkey"},
                                                                  {"tuzi", "T10L4Rabbit"},
                                                                  {"xiong", "T10L4Xiong"},
                                                                  {"laohu", "T10L4Tigger"},
                                                                  {"yingwu", "T10L4YingWu"},
                                                                  {"changjinglu", "T10L4BigDeer"},
                                                                  {"chiwei", "T10L4ChiWei"},
                                                                  {"songshu", "T10L4SongShu"},
                                                                  {"lu", "T10L4Deer"},
                                                                  {"daxiang", "T10L4Elephant"},
                                                                  {"shizi", "T10L4Lion"}};
  static constexpr struct { double least, most; } peekWaits[] = {{1.5, 2.5}, {1.5, 2}, {1, 1.5}};

  bool hasMissed = false;
  Ref<Node> myScenes;
  FIELDS(PictureChoiceGame, myScenes)

  GamePrimaryT10L4() { rules.afterSelection = 35; }

  // Under the title, for the first animal peeks out as soon as that has gone.
  void start() override {
    PictureChoiceGame::start();
    Say(introduction());
  }

  Node& Part(const char* name) const { return SceneOf(*myScenes).child(name); }
  Node& Wanted(const char* among) const { return Part(among).child(right->name()); }

  Routine RepeatGame() override {
    hasMissed = false;
    ShowScene(*myScenes);
    Ask("记住谁藏在哪里！", "T10L4RemberAnimalPos");
    co_await ShowAnimals();

    Nodes cards = Deal(Part("blank"));
    SetChoices(cards);
    right = Random::pick(cards);
    Wanted("tips").setActive(true);
    Wanted("tips").anim().play("guangbiao", Loop);
    Ask("亮圈里藏的是谁？", "T10L4WhichAnimalHere");
    Say("ShowSmallPic");
    co_await tween(Part("blank"), 1).yTo(-224);
    Say("T10L4LightRing");
    Say("T10L4PopSmallPic");
  }

  Routine ShowAnimals() {
    const std::vector<int> order = Random::distinct(4, 0, 3);
    for (const int place : order) {
      const Ref<Node> animal = Part("animals").nth(place);
      Say("T10L4AnimalPopHead");
      Peek(animal);
      co_await seconds(Random::real(peekWaits[gameIndex].least, peekWaits[gameIndex].most));
    }
    // The last one must be gone before a place glows, or it could be the answer in plain sight.
    Part("animals").hideChildren();
  }

  // The animal that was named wrongly shows where it hides, and after each second miss all do.
  Routine Refuse(Ref<Node> card) override {
    card->anim().play("shake");
    hasMissed = !hasMissed;
    if (hasMissed) Peek(Part("animals").child(card->name()));
    else
      for (Node* animal : Part("animals").children()) Peek(animal);
    co_return;
  }
  static void Peek(Ref<Node> animal) {
    animal->setActive(true);
    animal->anim().play("tantou").then([animal] { animal->setActive(false); });
  }

  void AfterMark() override {
    Say(calls.at(right->name()));
    Wanted("tips").setActive(false);
    Wanted("animals").setActive(true);
    Wanted("animals").anim().play("huidazhengque");
  }

  void LeaveScene() override {
    Say("T10L4HidenBigPic");
    Say("T10L4HidenSmallPic");
    Wanted("animals").setActive(false);
    tween(Part("blank"), 1.2).yTo(-1224);
  }
};
COMPONENT(GamePrimaryT10L4)

}  // namespace app
