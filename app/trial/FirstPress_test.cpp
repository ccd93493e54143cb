// A child presses as soon as it has understood: while the question is still spoken, for a tenth to three tenths of a
// second, and once. In every game that counts, whatever the hand.
#include <numeric>

#include "app/gameshell/LessonGame.h"
#include "app/trial/EveryGame_test.h"
#include "engine/player.h"

namespace app {
namespace {
using namespace everyGame;

// What a child sees and hears: two plays of one deal differ in it only by what their presses did.
class Witness {
 public:
  explicit Witness(GamePlayer& play) : play(play), began(Time::now) {}

  std::string watch() {
    constexpr std::array moments = {1.3, 1.7, 2.2, 3.};  // seconds; all fingers have been lifted by then
    for (const double moment : moments) {
      play.run(began + moment - Time::now);
      note(play.game->node());
    }
    for (const std::string& sound : play.sounds) seen += sound + '\n';
    return seen;
  }

 private:
  void note(const Node& node) {
    constexpr float finest = 2;  // units
    if (!node.running() || node.name() == "Finger" || node.name() == "cursor") return;
    const Vec place = Player::placeOf(node);
    seen += node.name();
    for (const float part : {place.x, place.y, node.frame().x.x * 500, node.frame().x.y * 500, node.alpha * 20})
      seen += ' ' + std::to_string(std::lround(part / finest));
    if (const Ref<Text> text = node.has<Text>()) seen += ' ' + text->text;
    if (const Ref<Picture> picture = node.has<Picture>()) seen += ' ' + picture->image;
    seen += '\n';
    for (const Node* child : node.children()) note(*child);
  }
  GamePlayer& play;
  const double began;
  std::string seen;
};

class FirstPress : public testing::TestWithParam<std::string> {
 protected:
  // Plays up to the first touch after the input has opened, which that hand makes; without one a finger rests beside
  // the screen instead. Returns what came of it.
  std::string touchWith(std::optional<Player::Hand> hand) {
    constexpr Vec nowhere = {0, 2000};
    struct TurnEnds {};
    GamePlayer play(GetParam(), {.seed = seed(), .remind = false, .listens = true});
    const LessonGame& game = *play.game->node().has<LessonGame>();
    std::optional<Witness> witness;
    Child child(play);
    child.isEager = true;
    child.stops = [&] { return bool(witness); };
    child.beforeInput = [&] {
      if (!game.canChoice && !game.TakesPresses()) throw TurnEnds();
      chooses = game.canChoice;
      witness.emplace(play);
      play.hand = hand.value_or(Player::Sure);
      if (hand) return;
      play.tapAt(nowhere);
      throw TurnEnds();
    };
    play.game->OnInit();
    while (!witness) {
      try {
        child.turn();
      } catch (const TurnEnds&) { play.frame(); }
    }
    return witness->watch();
  }
  // A choice is one answer. Steering keys and some boards are pressed again and again, and a lens follows the finger.
  bool isOneAnswer(Player::Hand hand) const {
    const bool follows = GetParam() == "T15L2" || GetParam() == "T30L2";
    if (hand == Player::TwoFingers) return !follows;
    const bool isTwice = hand == Player::Twice || hand == Player::OnAndOn;
    return isTwice && chooses && !AnnouncedPlayer::all().at(GetParam()).ways.eachTap;
  }
  bool chooses = false;
};

// Each game and SEED has its own of the other hands.
TEST_P(FirstPress, CountsOnceWhateverTheHand) {
  constexpr std::pair<Player::Hand, const char*> others[] = {{Player::Slow, "a long press"},
                                                             {Player::Slipping, "a slip"},
                                                             {Player::Twice, "two taps"},
                                                             {Player::OnAndOn, "five taps"},
                                                             {Player::TwoFingers, "two fingers"}};
  const std::string untouched = touchWith({}), pressed = touchWith(Player::Sure);
  EXPECT_TRUE(pressed != untouched) << "a quick press did nothing";
  const size_t number = std::accumulate(GetParam().begin(), GetParam().end(), size_t(seed()));
  const auto& [hand, name] = others[number % std::size(others)];
  const std::string seen = touchWith(hand);
  EXPECT_TRUE(seen != untouched) << name << " did nothing";
  EXPECT_TRUE(seen == pressed || !isOneAnswer(hand)) << name << " did more than one";
}

FOR_GAMES(FirstPress, 1, lastChallengeUnit);

}  // namespace
}  // namespace app
