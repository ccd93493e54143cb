// An inventor comes for his portrait: which of the three shows him?
#include "app/gameshell/StepGame.h"

namespace app {

// Each round Deal puts three of the five portrait ids on the cards and gives the character the id
// at answerID. PlayLayer then takes picks until the name of the chosen card, read as a number,
// equals answerID. Card names must therefore be plain numbers counted from zero.
class GamePrimaryT28L3 : public StepGame {
 public:
  Ref<Node> timu, daan;
  FIELDS(StepGame, timu, daan)

  void start() override {
    // The same card nodes serve all rounds, so their handlers are added once here and not in
    // PlayLayer.
    for (const Ref<Node>& card : childrenOf(*daan)) AddClickEvent(card);
    StepGame::start();
  }

 private:
  static constexpr int portraits = 3;
  std::string questionPortraitIDs;
  int answerID = 0;

  Node& Character(int round) const { return node("timu" + std::to_string(round) + "_juse_spine"); }
  Node& Portrait(int round, int place) const {
    // Places count from zero but node names from one: round 2, place 0 is timu2_daan1_spine.
    return node("timu" + std::to_string(round) + "_daan" + std::to_string(place + 1) + "_spine");
  }

  // A card gives way to every finger, whether or not it may be chosen now.
  void AddClickEvent(Ref<Node> card) {
    constexpr float atRest = 0.6f;
    Node& frame = card->child("kuang");
    AlsoChooses(frame, card);
    frame.get<Touch>().click.add([this, card] {
      if (Input::isSlip(false)) return;
      // Each bounce starts from the rest size, even when the tap lands in the middle of an earlier
      // bounce.
      card->scale = {atRest, atRest, atRest};
      tween(card, 0.1).scaleTo(0.5f).then([this, card] { tween(card, 0.1).scaleTo(atRest); });
    });
  }

  Routine PlayLayer(int round) override {
    AskTask();
    MovePanels("T28L3TimukuangRuchang", "enter");
    Deal(round);
    SetChoices(*daan);
    co_await seconds(1);
    right = daan->child(std::to_string(answerID));
    while (true) {
      co_await Pick(0.5);
      if (std::stoi(chosen->name()) == answerID) break;
      React("huidacuowu", "T28L3WuqiDashiShengqi");
      co_await Wrong();
    }
    React("huidazhengque", "T28L3WuqiDashiKaixin");
    co_await Won(0, 1.5, 1);
    if (RoundFollows()) MovePanels("T28L3TimukuangTuichang", "quit");
    co_await seconds(1);
  }

  void MovePanels(const char* sound, const char* state) {
    Say(sound);
    for (const Ref<Node>& panel : {timu, daan}) Pose(*panel, state, Once);
  }

  static void Pose(Node& figure, const std::string& clip, Playing how) {
    figure.setActive(true);
    figure.anim().play(clip, how);
    figure.anim().advance(0);
  }

  void InitGameState() {
    // The figures of all rounds are hidden, since Pose later turns on just the four of the round
    // being dealt.
    for (int round = 1; round <= roundCount; ++round) {
      Character(round).setActive(false);
      for (int place = 0; place < portraits; ++place) Portrait(round, place).setActive(false);
    }
  }

  void Deal(int round) {
    InitGameState();
    std::vector<std::string> portraitIDs = {"A_", "B_", "C_", "D_", "E_"};
    SwapFirst(4, portraitIDs);
    answerID = Random::between(0, portraits - 1);
    // One index links card and question: with B_, E_, A_ in front and answerID 1, card "1" and the
    // character both play E_daiji.
    questionPortraitIDs = portraitIDs[size_t(answerID)];
    for (int place = 0; place < portraits; ++place)
      Pose(Portrait(round, place), portraitIDs[size_t(place)] + "daiji", Loop);
    Pose(Character(round), questionPortraitIDs + "daiji", Loop);
  }

  void React(const char* state, const char* sound) {
    Anim& character = Character(currentRound).anim();
    character.play(questionPortraitIDs + state);
    // The idle loop is queued behind the reaction, so the character is at rest again for the next
    // try.
    character.queue(questionPortraitIDs + "daiji", Loop, 1);
    Say(sound);
  }
};
COMPONENT(GamePrimaryT28L3)

}  // namespace app
