// At the picnic each friend shows its favourite food. They change places, and then each asks for it in turn.
#include <map>

#include "app/games/units07-12/StageChoiceGame.h"
#include "app/gameshell/Mascot.h"

namespace app {

// Plays a stage as a chain of steps: RandomFavorite fills animalsFavorites, ComeIn lines the
// friends up, the bubbles show and hide the foods, and NextRandomStep reorders
// animalsSortByPosition. That vector holds the friends by place from left to right, and progress
// walks along it, so the asking follows the places after the swaps and not the table of seats.
struct GamePrimaryT8L4 : StageChoiceGame {
  struct Guest {
    const char *root, *name, *sounds;
  };
  struct Seat {
    Guest guest;
    // entryX lies 1200 to the left of x, as in -1551 + 1200 = -351, so the friends slide in and
    // out as one row.
    float entryX, x;
  };
  static constexpr Guest xiaoxing = {"xiaoxingRoot", "橙橙", "T8L4XIAOXING"},
                         mimile = {"mimileRoot", "莓莓", "T8L4MIMILE"}, yunyun = {"yunyunRoot", "蓝蓝", "T8L4YUNYUN"},
                         guozai = {"guozaiRoot", "梨梨", "T8L4GUOZAI"},
                         tangtang = {"tangtangRoot", "紫紫", "T8L4TANGTANG"};
  static inline const std::vector<Seat> stages[] = {
      {{xiaoxing, -1551, -351}, {mimile, -1200, 0}, {yunyun, -838, 362}},
      {{guozai, -1551, -351}, {xiaoxing, -1200, 0}, {tangtang, -838, 362}},
      {{mimile, -1551, -351}, {xiaoxing, -1312, -112}, {guozai, -1077, 123}, {yunyun, -838, 362}}};
  static constexpr double tweenTime = 1;  // seconds for each place that a friend moves
  static constexpr float plateIn = -227, plateOut = -520;

  Ref<Node> pan;
  FIELDS(StageChoiceGame, pan)

  std::vector<Guest> animalsSortByPosition;
  std::map<std::string, Ref<Node>> animalsFavorites;  // by root
  size_t progress = 0;                                // who is asked

  GamePrimaryT8L4() { tipMaxTime = 15; }

  // gameLayer counts from 1, so stage 1 reads stages[0].
  const std::vector<Seat>& seats() const { return stages[gameLayer - 1]; }
  Node& PartOf(const Guest& guest, std::string_view part) const { return node(guest.root).child(part); }
  // The bubble holds a child with the same name as the last child of the chosen food, and that
  // name links the two. The guest must already be in the map, because at() throws without an
  // entry.
  Node& FavoriteShown(const Guest& guest) const {
    return PartOf(guest, animalsFavorites.at(guest.root)->children().back()->name());
  }

  // ---- showing ----

  Routine StartGame(int) override {
    progress = 0;
    Ask("记住，谁爱吃什么？", introduction());
    DealUnseen(childrenOf(OfStage("choices")));
    RandomFavorite();
    ComeIn();
    co_await at(1);
    for (const Seat& seat : seats()) Staging::enter(PartOf(seat.guest, "kuang"));
    co_await at(1.5);
    Say("T8L4SHIWUTANCHU");
    for (const Seat& seat : seats()) {
      Staging::enter(FavoriteShown(seat.guest));
      FavoriteShown(seat.guest).anim().queue("daantixing", Loop);
    }
    co_await at(7);
    HideAllPersonsSet();
    // Each step is awaited, so a swap starts from settled places. An even number of swaps can
    // cancel out and leave the friends where they began.
    for (int swaps = Random::between(3, 5); swaps > 0; --swaps) co_await NextRandomStep();
    co_await EnterChoices();
    co_await seconds(1);
    PoseQuestion();
  }

  void RandomFavorite() {
    // Shuffles a copy, so toShowList keeps its own order. Friend i takes food i, which needs at
    // least as many foods as seats.
    Nodes foods = toShowList;
    Random::shuffle(foods);
    for (size_t i = 0; i < seats().size(); ++i) animalsFavorites[seats()[i].guest.root] = foods[i];
  }

  void ComeIn() {
    Say("T7L4BigPicEnter");
    tween(pan, 1).yTo(plateIn).ease(Ease::OutQuint);
    // Works on the previous line-up, so it must run before the exchange below empties the vector.
    HideAllPersonsSet();
    for (const Guest& guest : std::exchange(animalsSortByPosition, {})) node(guest.root).setActive(false);
    for (const Seat& seat : seats()) {
      Node& root = node(seat.guest.root);
      root.position.x = seat.entryX;
      root.setActive(true);
      tween(root, 1).delay(0.1).xTo(seat.x).ease(Ease::OutQuint);
      animalsSortByPosition.push_back(seat.guest);
    }
  }

  void HideAllPersonsSet() {
    for (const Guest& guest : animalsSortByPosition) {
      Node& bubble = PartOf(guest, "kuang");
      bubble.setActive(false);
      // The contents are hidden too, or an old food or question mark would come back when the
      // bubble next opens.
      bubble.hideChildren();
    }
  }

  Routine NextRandomStep() {
    const std::vector<int> pair = Random::distinct(2, 0, int(seats().size()) - 1);
    const size_t a = size_t(pair[0]), b = size_t(pair[1]);
    // Time grows with the distance in seats: between seats 0 and 2 it is 2 seconds, between
    // neighbours 1.
    const double time = tweenTime * std::abs(pair[0] - pair[1]);
    // From here index a holds the friend who has to walk to seat a, which is why the tweens below
    // use the same index on both sides.
    std::swap(animalsSortByPosition[a], animalsSortByPosition[b]);
    Say("T8L4JH");
    tween(node(animalsSortByPosition[a].root), time).xTo(seats()[a].x).ease(Ease::Linear);
    co_await tween(node(animalsSortByPosition[b].root), time).xTo(seats()[b].x).ease(Ease::Linear);
  }

  // ---- asking ----

  Routine PoseQuestion() {
    const Guest guest = animalsSortByPosition[progress];
    right = animalsFavorites.at(guest.root);
    Ask(std::string(guest.name) + "爱吃什么？");
    Staging::enter(PartOf(guest, "kuang"));
    co_await seconds(0.5);
    // A quick answer may have put the food in the bubble during the half second, and then the
    // question mark must stay away.
    if (!FavoriteShown(guest).active()) Staging::enter(PartOf(guest, "wenhao"));
  }

  Routine OnChoiceGame(Ref<Node> food) override {
    const Guest guest = animalsSortByPosition[progress];
    const bool isRight = food == right;
    food->anim().play(isRight ? "huidazhengque" : "huidacuowu");
    PartOf(guest, "body").get<Mascot>().React(isRight);
    Say(std::string(guest.sounds) + (isRight ? "XIAO" : "KU"));
    if (!isRight) co_return OnAnswerError();
    PartOf(guest, "wenhao").setActive(false);
    Staging::enter(FavoriteShown(guest));
    FavoriteShown(guest).anim().queue("huidazhengque");
    // Tested before the increment, so progress stays a valid index after the last friend.
    if (progress + 1 == seats().size()) co_return OnAnswerCorrect();
    co_await PraiseStep(pace.mark, pace.fadeOut);
    ++progress;
    PoseQuestion();
    AwaitAnswer();
  }

  // All that is still to be asked.
  Routine ShowAgain() override {
    // The first pass shows the foods for 2.5 seconds, the second puts the question back. With
    // progress 1 of 3, friends 1 and 2 are shown, and friend 0 is left alone.
    for (const bool isShown : {true, false}) {
      for (size_t turn = progress; turn < animalsSortByPosition.size(); ++turn) {
        const Guest& guest = animalsSortByPosition[turn];
        const bool isAsked = turn == progress;
        PartOf(guest, "kuang").setActive(isShown || isAsked);
        PartOf(guest, "wenhao").setActive(!isShown && isAsked);
        FavoriteShown(guest).setActive(isShown);
      }
      if (isShown) co_await seconds(2.5);
    }
  }

  void DoGameFadeOut() override {
    Say("T7L4BigPicQuit");
    // A friend leaves by way of the seat it stands at now, so the row keeps its order.
    for (size_t i = 0; i < seats().size(); ++i)
      tween(node(animalsSortByPosition[i].root), 1).xTo(seats()[i].entryX).ease(Ease::InOutQuint);
    // The lambda holds its own copy of the list, because it runs when the plate is down and
    // toShowList may have changed by then.
    tween(pan, 1).yTo(plateOut).ease(Ease::InOutQuint).then([foods = toShowList] {
      for (const Ref<Node>& food : foods) food->setActive(false);
    });
  }
};
COMPONENT(GamePrimaryT8L4)

}  // namespace app
