// What all lesson games share: the title, the question, things to choose from, praise, hints, and the rounds on top of
// the screen. The frames StageGame, QuestionGame and RoundGame tell what follows what; a game fills in the rest.
//
// Its scene is a lesson{...} of the kit, which brings the nodes named below.
#pragma once
#include "app/gameshell/GameBasePanel.h"
#include "engine/anim.h"
#include "engine/input.h"
#include "engine/random.h"
#include "engine/sound.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

class LessonGame : public GameBasePanel {
 public:
  void start() override;
  void update() override;
  void OnGameLayerChange(int gameLayer) override;
  FIELDS(GameBasePanel, title, gameContent, question, rounds, dui, cuo, Finger)

 protected:
  virtual Routine Play() = 0;                    // the whole game
  virtual Routine PlayLayer(int gameLayer) = 0;  // one round, to the end of its last feedback; sets `isPass`
  Routine PlayRounds();  // all three; in a battle and in a challenge the one that was asked for; then the end
  bool firstAnswerDecides() const { return IsPk() || isChallenge(); }

  // The title over the game's music, while its name is spoken.
  Routine ShowTitle(double time);
  // Shows and speaks the question. A child who has forgotten it presses the line and hears it again.
  void Ask(const std::string& text, const std::string& clip);
  void Show(const std::string& text);       // the line alone
  void Say(const std::string& clip) const;  // any sound of the game
  std::string code() const;                 // "T1L2"
  std::string introduction() const { return "PrimaryIntroduce" + code(); }
  std::string asked;                    // the question's clip
  double ConstReplayQuestionTime = 15;  // so often a child who thinks hears it again; 0: never
  double replayPause = 0;               // between two such times so much more

  // ---- choosing: by finger, mouse, or arrow keys and OK ----
  void SetChoices(std::vector<Ref<Node>> choices);  // the first one gets the focus
  void SetChoices(Node& row) { SetChoices({row.children().begin(), row.children().end()}); }
  // Shuffles things over their places, and returns them in the order of these.
  static std::vector<Ref<Node>> InitRandomList(std::vector<Ref<Node>> things);
  Routine Choose();                     // until the child has chosen: `chosen`
  virtual void SetCanChoice(bool can);  // open only while a question waits
  void Choice(Ref<Node> target);        // chosen in another way, such as a drag
  Ref<Node> chosen;
  Ref<Node> right;  // what should be chosen; hints lead there
  bool canChoice = false;

  // ---- after an answer ----
  void CountRight(), CountWrong();                             // not in a battle, where the result is a win or a loss
  Routine ShowMark(bool isRight);                              // the tick, or "try again", on what was chosen
  enum ResultType { DuiCuo, ChuangGuan } resultType = DuiCuo;  // or a banner in the middle: passed, failed
  void ShowRounds(int done);                                   // the stars on top
  int firstRound() const { return isChallenge() ? subjectIndex : IsPk() ? GetSubjectIndex(3) : 1; }
  int lastRound() const { return firstAnswerDecides() ? firstRound() : 3; }
  void End(bool isWin = true);  // tells the battle or, in a lesson, the score

  // ---- hints, when the child hesitates ----
  virtual void DoTipContent();  // `right` pulses, and the hand points at it
  virtual void StopTipContent();
  double tipMaxTime = 10;   // seconds
  bool tipsAgain = false;   // each time so many seconds have passed, not only once
  bool tipsAlways = false;  // even where hints are switched off

  // The arrow keys lead to the nearest choice within a cone around their direction, which widens until it holds one.
  float coneFrom = 30, coneTo = 90;  // degrees to either side

  Ref<Node> title, gameContent, question, rounds, dui, cuo, Finger;
  bool isGameStart = true;  // play time counts

 private:
  void LinkChoices();
  void MoveFocus();
  Ref<Node> GetNextInputObject(const Node& from, Vec direction) const;
  Ref<Node> GetNearestCheckTarget(Ref<Node> from) const;
  void KeepForPause(bool isPause);
  Routine ShowHow();

  std::vector<Ref<Node>> choices;
  Ref<Node> focused, focusBefore;
  Ref<Node> selectBtn;              // had the focus when a pause began
  std::vector<std::string> voices;  // were heard then
  double idle = 0, sinceAsked = 0;
  Tween pulse;
  Routine how;
  bool shownHow = false;
};

}  // namespace app
