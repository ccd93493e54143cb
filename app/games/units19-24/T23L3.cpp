// Four sea animals race, and the child remembers who came in which place.
#include "app/gameshell/RoundGame.h"

namespace app {

// The order of arrival is held in one number, the winner: the racer at (winner + place) % racers
// comes in at that place, counted from 0. The cards in selectDongwu must stand in the same order
// as the racers in dongwu, since both are found by this index.
class GamePrimaryT23L3 : public RoundGame {
 public:
  Ref<Node> dongwu, podium, selectDongwu, endline, haicao_spine, huidazhengque_texiao;
  Ref<Text> go;
  std::vector<std::string> lines;
  FIELDS(RoundGame, dongwu, podium, selectDongwu, endline, haicao_spine, huidazhengque_texiao, go, lines)

  GamePrimaryT23L3() : RoundGame(4) { pace.start = 6; }

 private:
  static constexpr int racers = 4;
  static constexpr float startsAt = -550, runsOut = 400;  // out of sight on the widest screen
  static constexpr struct {
    double least, most, gap;  // the winner's seconds, and those between two places
  } races[] = {{5, 6.5, 0.5}, {4, 4.8, 0.4}, {2, 2.9, 0.2}};

  void Introduce() override {
    Say(introduction(6));
    // Each half moves outwards from the middle, for example from -200 to -640.
    for (Node* half : haicao_spine->children()) tween(half, 1.8).xTo(half->position.x * 3.2f);
  }

  Routine OnStart(int round) override {
    podium->setActive(false);
    Show("看好谁先到，谁后到！");
    if (round == firstRound()) {
      Say(introduction(1));
      co_await seconds(4);
    }
    co_await CountDown();
    const int winner = Random::between(0, racers - 1);
    // Round 1 takes the first row of races; a battle takes that row in every round.
    co_await Race(IsPk() ? 0 : round - 1, winner);
    const int place = Random::between(0, racers - 1);
    // With winner 2 and place 3 the right card is (2 + 3) % 4 = 1.
    right = selectDongwu->nth((winner + place) % racers);
    podium->setActive(true);
    Ask(lines[size_t(place)], introduction(place + 2));
    SetChoices(*selectDongwu);
    // A miss repeats the question about the same race; the medals of the last try are hidden
    // first.
    do {
      for (Node* card : selectDongwu->children()) card->child("place").setActive(false);
      Say(introduction(9));
      co_await Choose();
      Say(introduction(9));
      const bool isRight = chosen == right;
      chosen->anim().play(isRight ? "huidazhengque" : "huidacuowu");
      Count(isRight);
      // A right answer reveals the places a quarter of a second apart, while the verdict goes on.
      // With 0 they appear together.
      if (isRight) ShowPlaces(winner, 0.25);
      else if (HasForgotten() || firstAnswerDecides()) ShowPlaces(winner, 0);
      else ShowPlaceOf(*chosen, winner);
      FinalVerdict(isRight);
      co_await seconds(isRight ? 3 : 1);
    } while (chosen != right);
  }

  void ShowPlaceOf(Node& card, int winner) {
    Node& medal = card.child("place");
    // The reverse of the sum in OnStart: card 1 with winner 2 gives (1 - 2 + 4) % 4 + 1 = 4.
    // Adding racers keeps the remainder from being negative.
    setText(medal.child("Text"), (card.index() - winner + racers) % racers + 1);
    medal.setActive(true);
  }
  Routine ShowPlaces(int winner, double apart) {  // one after the other
    for (int place = 0; place < racers; ++place) {
      ShowPlaceOf(selectDongwu->nth((winner + place) % racers), winner);
      if (apart > 0) co_await seconds(apart);
    }
  }

  Routine CountDown() {
    // The last race left them beyond the end line, so they are set back before the count.
    for (Node* racer : dongwu->children()) {
      racer->position.x = startsAt;
      racer->anim().play("ruchang");
    }
    Say(introduction(7));
    go->node().setActive(true);
    for (const char* word : {"3", "2", "1", "出发！"}) {
      go->text = word;
      go->node().anim().play("pop");
      co_await seconds(1);
    }
    go->node().setActive(false);
    Say(introduction(8));
    co_await seconds(0.5);
  }

  Routine Race(int level, int winner) {
    const double fastest = Random::real(races[level].least, races[level].most);
    // The four swim at once, as Run is not awaited. In the first row a winner's time of 5 makes
    // the others take 5.5, 6 and 6.5 seconds.
    for (int place = 0; place < racers; ++place)
      Run(dongwu->nth((winner + place) % racers), fastest + place * races[level].gap);
    StartLoop(introduction(10));
    co_await seconds(fastest);
    Say(introduction(11));
    huidazhengque_texiao->position = dongwu->nth(winner).position;
    huidazhengque_texiao->setActive(true);
    after(2, [this] { huidazhengque_texiao->setActive(false); });
    // By now the last racer has arrived; the further second lets it swim out.
    co_await seconds((racers - 1) * races[level].gap);
    Hush(introduction(10));
    co_await seconds(1);
  }

  Routine Run(Ref<Node> racer, double time) {
    racer->anim().play("pao", Loop);
    // At an even speed over the same distance nobody overtakes, so whoever leads on the way also
    // wins.
    co_await tween(racer, time).xTo(endline->position.x).ease(Ease::Linear);
    tween(racer, 1).xTo(endline->position.x + runsOut);
  }
};
COMPONENT(GamePrimaryT23L3)

}  // namespace app
