// What all lesson games share: the title, the question, things to choose from, praise, hints, and the rounds on top of
// the screen. The frames (StageGame, QuestionGame, RoundGame, ActionGame, LevelGame) tell what follows what; a game
// fills in the rest. In each of them the child may choose or act:
//
//   SetChoices(node("cards"));     co_await Choose();     // until one is pressed: `chosen`
//   co_await Act();                                       // until a hit, a goal or a clock calls Decide(): `isPass`
//
// Its scene is a lesson{...} of the kit, which brings the nodes named below.
#pragma once
#include <cmath>
#include <set>

#include "app/gameshell/Choices.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/gameshell/Listening.h"
#include "app/gameshell/StandingQuestion.h"
#include "engine/anim.h"
#include "engine/input.h"
#include "engine/random.h"
#include "engine/sound.h"
#include "engine/tween.h"
#include "engine/ui.h"
#include "engine/value.h"

namespace app {

class GameVoice;
class HelpingHand;

class LessonGame : public GameBasePanel {
 public:
  using Nodes = std::vector<Ref<Node>>;

  void start() override;
  void update() override;
  void destroyed() override;
  void OnInit() override;
  void OnGameLayerChange(int gameLayer) override;  // before the first layer has begun it only names that one
  FIELDS(GameBasePanel, title, gameContent, question, rounds, dui, cuo, Finger, asked, remoteWords)

  // ---- acting: the child steers, shoots or moves on a board. The mechanics of app/games/common/ heed this, too. ----
  Routine Act();  // opens the input, until Decide
  // In a lesson's first round: until the child has heard what to do, or acts already. Before that no clock runs, and
  // nothing comes at it. Act() waits for this by itself; others call it where their first danger sets out.
  Routine Ready();
  // Until Decide, which also ends `play`: a question against the clock.
  Routine UntilDecided(Routine play);
  void Decide(bool isRight);  // shuts the input and sets `isPass`; only the first call counts
  virtual void OpenCtrl();    // the gate of all input but the choices
  void CloseCtrl();           // for a moment within Act(): while something falls or flies
  // Also while the child listens, for the first press ends that.
  bool TakesPresses() const { return (gate == Gate::Open || gate == Gate::Free) && !GetPause(); }
  bool IsControl() const { return TakesPresses() && !IsListening(); }
  bool IsPlaying() const {
    return (AwaitsVerdict() || canChoice) && !GetPause() && !IsListening();
  }                                                               // Act() or Choose()
  bool IsListening() const { return listening.isUndisturbed(); }  // to what there is to do, see Ready()
  void Acted();                 // the child has made a move: a hint ends, and the next one waits anew
  Signal<> layerCleared{this};  // the host has named another layer

  // ---- choosing: by finger, mouse, or arrow keys and OK (Choices.h) ----
  // The first one gets the focus, unless the child is already among them in this round.
  void SetChoices(std::vector<Ref<Node>> things);
  void SetChoices(Node& row) { SetChoices(childrenOf(row)); }
  void SetChoicesFrom(std::vector<Ref<Node>> things, Ref<Node> first);  // another one comes first
  Routine Choose();                                                     // until the child has chosen: `chosen`
  void Choice(Ref<Node> target);                                        // also chosen in another way, such as a drag
  void AlsoChooses(Ref<Node> thing, Ref<Node> choice);                  // a finger on the thing takes that choice
  static void PressChoice(const Node& choice);                          // by what stands for it
  static bool ByRemote() { return Input::focusShows; }                  // the latest input was a key, not a finger
  Ref<Node> chosen;
  Ref<Node> right;  // what should be chosen; hints lead there
  bool canChoice = false;
  Choices choices{*this};

  bool WasRight() const { return Rights() != rightsBefore; }  // the last answer

  const StandingQuestion& Standing() const { return standing; }
  static LessonGame& Of(const Node& part);  // the nearest above

 protected:
  virtual Routine Play() = 0;  // the whole game
  // One round, to the end of its last feedback. It sets `isPass`: a lesson plays a round again while it is lost.
  virtual Routine PlayLayer(int gameLayer) = 0;
  Routine PlayRounds();        // all; in a battle and in a challenge the one that was asked for; then the end
  void BeginRound(int round);  // the frames do this
  // Which question stands (StandingQuestion.h) the frame knows. Only these it has to be told:
  void NextQuestion();                           // games that deal anew within one Act(): that is done,
  void Answered();                               // and the child has made its move before
  void AskFromMemory() { standing.Remember(); }  // what it asks for has shown before: a child may know it at once
  void StandOn();                                // frames: what was right is only a part of the answer
  int roundCount = 3;                            // of a lesson; its scene shows as many ticks with `rounds = 5`
  int currentRound = 1;                          // or layer
  bool waitsForHost = false;                     // a challenge that begins only with OnInit or OnGameLayerChange
  // Cancels routines, delayed calls, marks, voices, and the tweens made since the first layer began.
  virtual void ClearLayer();
  bool LayersHaveBegun() const { return layersBegan >= 0; }
  void BeginLayers();
  virtual void GameUpdate() {}  // each frame while IsPlaying()
  bool firstAnswerDecides() const { return IsPk() || isChallenge(); }
  // In a lesson, who has lost a round twice acts in it at a slower tempo, and after each further loss at a slower one
  // still, down to this. What is said and sung keeps its own. 1: time does not press.
  double slowestTempo = 0.5;
  int tries = 0;                  // at this round; who sets a lost one out anew by itself counts them
  Routine Follow(Routine shown);  // what it has to follow with its eyes goes at that tempo, too

  // Nodes that the scene has once for each round: "ti1", "ti2", "ti3".
  Node& Numbered(const std::string& name, int number) const { return node(name + std::to_string(number)); }
  Node& ShowNumbered(const std::string& name, int number, int of = 3) const;  // and hides the others

  // The title over the game's music, while its name is spoken.
  Routine ShowTitle(double time);
  bool BeginsWithLayer() const { return beginsWithLayer; }  // the host has named one, and no title shows
  std::string code() const;                                 // "T1L2"
  std::string introduction() const { return "PrimaryIntroduce" + code(); }
  std::string introduction(int part) const { return introduction() + "_" + std::to_string(part); }

  // ---- the question, and whatever else is said: one voice at a time (GameVoice.h) ----
  // The question stands in its line and is spoken: when it is asked or, at the latest, when the child may answer; again
  // after a miss, after a while, and for a child who presses the line or the key Up. It begins as the scene's `ask`.
  void Ask(const std::string& text, const std::string& clip);
  void Ask(const std::string& text) { Ask(text, text); }  // a voice of the scene that goes by its own words
  void Show(const std::string& text);                     // the line alone
  void EndQuestion();                                     // line and voice go; the frames do this when a round is won
  void Say(const std::string& clip) const;                // any sound of the game
  std::string Worded(const std::string& clip) const;      // for a finger, or for a remote
  static void Hush(const std::string& clip);
  void Tell(const std::string& text, const std::string& clip);  // what is no question
  // A friend steps in from the right, tells that, if there is a clip, and leaves after so many seconds there.
  Routine Present(Ref<Node> speaker, double stays, std::string text, std::string clip);
  // The scene's other words for a child that holds a remote, by clip: { those for a finger, these }. Whatever the game
  // asks or says is said in the words that fit.
  Value remoteWords;
  void StartLoop(const std::string& clip, float volume = 1);  // a fire, an engine: until it is hushed or the game ends
  void HushLoops();
  Routine Listen();  // until all is said
  // Until that is over, or so many seconds, or a press waits: who presses already has understood.
  Routine HearOut(Routine told);
  Routine HearOut(double time) {
    return HearOut(after(time, [] {}));
  }
  std::string asked;                    // the question's clip
  double ConstReplayQuestionTime = 15;  // so often a child who thinks hears it again; 0: never
  double replayPause = 0;               // between two such times so much more

  // Shuffles things over their places, and returns them in the order of these.
  static std::vector<Ref<Node>> InitRandomList(std::vector<Ref<Node>> things);
  static std::vector<Ref<Node>> Deal(const Node& row) { return InitRandomList(childrenOf(row)); }
  virtual void SetCanChoice(bool can);  // open only while a question waits

  // ---- after an answer ----
  void CountRight();  // not in a battle, where the result is a win or a loss
  void CountWrong();
  void CountMiss();  // the same, in a battle, too
  void CountAnswer(bool isRight);
  static void SoundVerdict(bool isRight);                      // the sound alone
  static void SayVerdict(bool isRight);                        // with words of praise or comfort
  void Verdict(bool isRight);                                  // and with the mark
  Routine ShowMark(bool isRight);                              // the tick, or "try again", beside what was chosen
  enum ResultType { DuiCuo, ChuangGuan } resultType = DuiCuo;  // or a banner in the middle: passed, failed
  // The ticks on top. With the last one a lesson is won; its score comes so many seconds later.
  void ShowRounds(int done, double untilEnd = 0);
  virtual int RoundsToWin() const { return roundCount; }
  int firstRound() const { return isChallenge() ? subjectIndex : IsPk() ? GetSubjectIndex(roundCount) : 1; }
  int lastRound() const { return firstAnswerDecides() ? firstRound() : roundCount; }
  void End(bool isWin = true);  // tells the battle, the layer's host or the lesson, once
  // The battle or the layer is won or lost, whatever still runs: input stays shut, and the host hears it so much later.
  void Settle(bool isWin, double delay);
  bool IsSettled() const { return gate == Gate::Over; }
  void Miss();  // a wrong answer that leaves the input open: counted, heard and marked; it loses a battle or a layer
  void Wipe();  // the scene's wipe{} covers all at once and slides away: change what lies behind it now
  bool HasForgotten() const;  // each second miss of one question: who has to remember something is shown it again
  // A miss that leads to another question teaches by this alone: while its mark stands, the right answer takes its
  // place, or lights up. The frames call it as they show the mark.
  virtual Routine ShowWhatWasRight() { co_return; }
  // By the rules the child can go no further: it hears so, and the hand taps the key that helps until the next move.
  void TellDeadEnd(Ref<Node> wayOut, const std::string& text = "走不通啦，退一步！",
                   const std::string& clip = "SoundDeadEnd");

  // ---- hints, when the child hesitates: none, unless the game sets a time ----
  // In a battle in which the child has paid for hints there is one in every question that has a `right`, after ten
  // seconds if the game sets no time.
  virtual void DoTipContent();  // `right` pulses, and the hand taps it
  virtual void StopTipContent();
  double tipMaxTime = HUGE_VAL;  // seconds
  bool tipsAgain = false;        // each time so many seconds have passed, not only once
  bool tipsAlways = false;       // even where hints are switched off

  bool tipsRunOn = false;  // a miss does not begin the time anew

  // Before the first answer the hand shows the gesture: it presses beside the choices or, when given, draws this way
  // and presses these keys, one after the other; at a single place it presses. Who does the same must be neither wrong
  // nor right; the tests over all games follow it.
  std::vector<Vec> stroke;           // as the scene's nodes stand
  std::vector<std::string> presses;  // the names of the keys
  // On a board that is dealt by chance no fixed place helps. This is asked each time before the hand appears, and sets
  // `stroke` or `presses` to a move that helps on the board as it lies:  stroke = {InScene(tile)};
  virtual void AimHand() {}
  Vec InScene(const Node& on, Vec place = {}) const { return node().frame().in(on.frame().out(place)); }
  bool showsHow = true;
  void BeginShowing();  // again, for a game that repeats its question itself

  Ref<Node> title, gameContent, question, rounds, dui, cuo, Finger, wipe;
  bool isGameStart = true;     // play time counts,
  bool countsFeedback = true;  // also while the child cannot answer

 private:
  friend StandingQuestion& questionOf(const Component& part);
  void Begin();
  void Report(bool isWin);
  void ShutInput();
  void OpenQuestion();
  void ShowHowAtFirst();
  void LetGo();  // what was pressed or led to before no longer counts
  void ListenOn();
  void RestartIdle() { idle = tipsRunOn ? idle : 0; }
  double untilHint() const;
  double Tempo() const;
  void KeepForPause(bool isPause);
  void EndListening(bool& waits);
  void Hear(Ref<Node> on, bool& counts);
  void StartVoice();
  void AskAloud();
  void Write(const std::string& text);
  bool OwesQuestion() const { return errorCount > errorsHeard; }  // it is spoken as soon as the child may answer
  void RepeatQuestion();
  void KeepAsking();

  Ref<Node> selectBtn;              // had the focus when a pause began
  std::vector<std::string> voices;  // were heard then
  std::set<std::string> loops;
  Ref<GameVoice> voice;
  std::string shown;           // what stands in the question's line, for a finger
  std::string hiddenQuestion;  // its words, while its line tells of a dead end
  int errorsHeard = -1;        // after so many it was last spoken; -1: it is new
  int errorsBefore = 0;        // when it was new
  StandingQuestion standing;
  int rightsInBattle = 0;  // that do not count
  int rightsBefore = 0;    // as it was answered
  int Rights() const { return currectCount + rightsInBattle; }
  double idle = 0, sinceAsked = 0;
  double lastMove = -HUGE_VAL;
  Ref<HelpingHand> hand;
  int marksShown = 0;
  Listening listening;
  enum class Gate {  // for all that the child does but choosing
    Shut,
    Free,  // it may fly on, but nothing is judged
    Open,  // it acts, until Decide()
    Held,  // and waits for a moment, while something falls or flies
    Over   // the battle or the layer is won or lost
  } gate = Gate::Shut;
  bool AwaitsVerdict() const { return gate == Gate::Open || gate == Gate::Held; }
  bool invited = false, begun = false, beginsWithLayer = false;
  long layersBegan = -1;  // the frame
};

}  // namespace app
