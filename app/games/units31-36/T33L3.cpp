// A page of a calendar, and three questions of the guard: the weekday of a date, how often a weekday comes, and the
// date of its first to fourth coming. Each answer is a blow, his or the friend's. First the page's rows and columns
// light up.
#include <numeric>

#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/gameshell/GameFamilies.h"
#include "app/gameshell/MyUtil.h"

namespace app {

// The page, and what is asked about it. Weekdays count from Sunday, which is 0.
struct QustionPanelT33L3 : Component {
  // February has 28 days here, so the calendar does not know leap years.
  static constexpr int monthDate[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
  // The first of January is a Friday. The page has 35 cells, and months that need a sixth row are
  // not drawn.
  static constexpr int firstDayWeek = 5, rowCount = 5, columnCount = 7;
  struct Question {
    std::string text;
    int clip, answer;
  };

  std::vector<Ref<Node>> ban, Heng, Shu;  // the cells, and a bar for each row and column
  Ref<Node> yue;
  FIELDS(Component, ban, Heng, Shu, yue)

  int curMonth = 0, curDay = 0, curRandomValue = -1;
  int askedWeekday = -1;  // if the question names one, and no date

  // Counts the days since the start of the year and shifts them by the weekday of the first of
  // January. For the first of March: 1 + 59 + 5 - 1 = 64, mod 7 is 1, a Monday. The month runs
  // from 1 to 12.
  static int GetDateWeek(int month, int date) {
    return (date + std::accumulate(monthDate, monthDate + month - 1, 0) + firstDayWeek - 1) % columnCount;
  }
  // The weekday of the first is also the number of empty cells before it. January needs 5 + 31 =
  // 36 cells and drops out, as do May and October.
  static bool FitsThePage(int month) { return GetDateWeek(month, 1) + monthDate[month - 1] <= rowCount * columnCount; }

  // The month differs from the one before. At the start both values are 0, so the first test
  // already holds and FitsThePage is not asked about month 0, which would read before the table.
  void RandomMonth() {
    const int before = curMonth;
    while (curMonth == before || !FitsThePage(curMonth)) curMonth = Random::between(1, 12);
  }
  // The three kinds of question share the last drawn value, which GetRandom gets along with the
  // range.
  int Draw(int count) { return curRandomValue = MyUtil::GetRandom(0, count, curRandomValue); }
  // In rising order, so that element n - 1 is the nth coming of the weekday.
  std::vector<int> DatesOf(int weekday) const {
    std::vector<int> dates;
    for (int date = 1; date <= monthDate[curMonth - 1]; ++date)
      if (GetDateWeek(curMonth, date) == weekday) dates.push_back(date);
    return dates;
  }

  Question AskForWeekday() {
    // The order matters, because the clip's number is the index plus 7. No date is above 27, so
    // each one exists in whatever month is drawn.
    static constexpr int level0Date[] = {17, 2, 5, 9, 13, 15, 18, 24, 27};
    const int index = Draw(int(std::size(level0Date)));
    curDay = level0Date[index];
    // Tells LightUpAsked to point at the date and not at a column left from an earlier question.
    askedWeekday = -1;
    return {std::to_string(curDay) + "号是周几?", index + 7, GetDateWeek(curMonth, curDay)};
  }
  Question AskForCount() {
    const int weekday = askedWeekday = Draw(columnCount);
    // Monday to Saturday have clips 16 to 21, and Sunday, though its number is 0, comes last with
    // 22.
    return {"本月有多少个周" + MyUtil::GetChineseNum(weekday), weekday == 0 ? 22 : weekday + 15,
            int(DatesOf(weekday).size())};
  }
  Question AskForDate() {
    // Pairs of the coming and the weekday: {1, 6} asks for the first Saturday. The coming must not
    // exceed 4, as a month of 28 days has just four of each weekday.
    static constexpr std::pair<int, int> level2Date[] = {{1, 6}, {2, 3}, {3, 4}, {4, 5}};
    const int index = Draw(int(std::size(level2Date)));
    const auto [number, weekday] = level2Date[index];
    askedWeekday = weekday;
    return {"第" + MyUtil::GetChineseNum(number) + "个周" + MyUtil::GetChineseNum(weekday) + "是几号？", index + 2,
            DatesOf(weekday)[size_t(number - 1)]};
  }

  // The month is drawn first, because the answers are counted from it. The page turns while the
  // question is already on its way back to the caller.
  Question RefreshQuestion(int kind) {
    RandomMonth();
    TurnPage();
    return kind == 0 ? AskForWeekday() : kind == 1 ? AskForCount() : AskForDate();
  }
  Routine TurnPage() {
    co_await tween(node(), 0.8).yTo(800).ease(Ease::Linear);
    // The cells change while the page is up and out of the way.
    ShowDate();
    tween(node(), 0.8).yTo(0).ease(Ease::OutBack);
  }
  void ShowDate() {
    // The first cell may lie before the month. If the first is a Wednesday, 3, counting starts at
    // -2 and the fourth cell gets 1.
    int date = 1 - GetDateWeek(curMonth, 1);
    for (const Ref<Node>& cell : ban) {
      cell->setActive(date >= 1 && date <= monthDate[curMonth - 1]);
      // The date moves on in hidden cells too, or the days would slip out of their columns.
      setText(cell->child("Text"), date++);
    }
    setText(yue->child("Text"), curMonth);
  }
  // Needs a date drawn by AskForWeekday, since curDay is 0 until then. QuestionCorrect is
  // therefore called for the first kind of question only.
  Node& AskedDate() const { return *ban[size_t(GetDateWeek(curMonth, 1) + curDay - 1)]; }
  void QuestionCorrect() { AskedDate().anim().play("quiver"); }

  // What the question is about, and not its answer.
  void LightUpAsked() {
    if (askedWeekday >= 0) return LightUp(Shu[size_t(askedWeekday)], askedWeekday, columnCount, rowCount);
    AskedDate().anim().play("quiver");
    tween(AskedDate().child("Text"), 0.3).colorTo("#FF0000").yoyo(4);
  }

  // ---- the guide ----

  Routine DateGuide() {
    co_await seconds(3.8);
    for (int row = 0; row < rowCount; ++row) {
      LightUp(Heng[size_t(row)], row * columnCount, 1, columnCount);
      co_await seconds(1.6);
    }
    for (int column = 0; column < columnCount; ++column) {
      LightUp(Shu[size_t(column)], column, columnCount, rowCount);
      co_await seconds(1.45);
    }
  }
  // Blinks a bar and the dates under it. A row starts at row * 7 and goes on by 1 for seven cells;
  // a column starts at its own number and goes on by 7 for five cells.
  void LightUp(Ref<Node> bar, int first, int stride, int cells) {
    MyUtil::Blink(*this, bar, 0.3, 2);
    for (int i = 0; i < cells; ++i)
      tween(ban[size_t(first + i * stride)]->child("Text"), 0.3).colorTo("#FF0000").yoyo(4);
  }
  // The guide can be cut in the middle of a blink, so the dates get their colour back and the bars
  // are hidden here.
  void StopGuide() {
    stopAll();
    for (const Ref<Node>& cell : ban) {
      Tween::stopAll(*cell);
      cell->child("Text").get<Text>().color = "#4593FF";
    }
    for (const auto* bars : {&Heng, &Shu})
      for (const Ref<Node>& bar : *bars) bar->setActive(false);
  }
};
COMPONENT(QustionPanelT33L3)

// Its children are the buttons.
struct AnswerPanelT33L3 : Component {
  std::vector<Ref<Node>> shownButtons;
  Ref<Node> answerItem;

  void SetAnswer(int kind, int answer) {
    constexpr float pitch = 110;
    // The options must contain the answer, because answerItem is set only where the two are equal.
    // The counts 2 to 5 do: a weekday comes four or five times in a month.
    const std::vector<int> options = kind == 0   ? std::vector{0, 1, 2, 3, 4, 5, 6}
                                     : kind == 1 ? std::vector{2, 3, 4, 5}
                                                 : MyUtil::GetRandomNum(answer, 3, 1, 31, true);
    node().hideChildren();
    shownButtons.clear();
    for (const int option : options) {
      // The number of buttons shown so far is the index of the next one, so the button is added to
      // the list at the end of the step. The panel needs seven children for the weekdays.
      Node& button = *node().children()[shownButtons.size()];
      // Centres the row on 0: seven buttons run from -330 to 330, three from -110 to 110.
      button.position.x = pitch * (float(shownButtons.size()) - float(options.size() - 1) / 2);
      Node& label = button.child("Text");
      setText(label, kind == 2 ? std::to_string(option) : MyUtil::GetChineseNum(option));
      button.child("day").setActive(kind == 0);
      ShowCount(button.child("count"), label, kind == 1 ? option : 0);
      if (option == answer) answerItem = button;
      shownButtons.push_back(button);
    }
  }

  // So many, and no weekday: the figure is large, its name small below it.
  static void ShowCount(Node& figure, Node& name, int count) {
    figure.setActive(count > 0);
    setText(figure, count);
    name.position.y = count > 0 ? -24 : 6;
    name.scale = Vec{1, 1, 1} * (count > 0 ? 0.5f : 1.f);
  }

  Routine ShowBtn() {
    SoundMgr::Instance()->PlayClip("T33L3AnswerEnter");
    // Goes through a copy, since SetAnswer may clear and refill the list while this routine waits
    // between two buttons. HideBtn does the same, and RefreshGame does not wait for it.
    for (const Ref<Node> button : std::vector(shownButtons)) {
      button->setActive(true);
      button->anim().play("ruchang");
      co_await seconds(0.2);
    }
  }
  Routine HideBtn() {
    // Before the first question there are no buttons, and so no sound.
    if (!shownButtons.empty()) SoundMgr::Instance()->PlayClip("T33L3AnswerHide");
    for (const Ref<Node> button : std::vector(shownButtons)) {
      button->anim().play("xiaoshi");
      co_await seconds(0.1);
    }
  }
};
COMPONENT(AnswerPanelT33L3)

struct GamePrimaryT33L3 : ZupGameBasePanel {
  Ref<QustionPanelT33L3> questionPanel;
  Ref<AnswerPanelT33L3> answerPanel;
  Ref<Node> shouwei_spine, guozai_spine, SkipBtn;
  FIELDS(ZupGameBasePanel, questionPanel, answerPanel, shouwei_spine, guozai_spine, SkipBtn)

  GamePrimaryT33L3() { tipsPoint = true; }

  Routine GameStart() override {
    Say("T33L3GuardWalk");
    shouwei_spine->anim().play("zou", Loop);
    tween(shouwei_spine, 2).xTo(470).then([this] { Battle::idle(*shouwei_spine); });
    co_return;
  }

  Routine RefreshGame() override {
    // The answer is known here at once, though the page is still turning.
    const QustionPanelT33L3::Question next = questionPanel->RefreshQuestion(gameIndex);
    answerPanel->HideBtn();
    const bool isGuided = gameIndex == 0 && !IsPk();
    if (isGuided) co_await WaitGuide();
    else co_await HoldQuestion();
    question->scale = {};
    Ask(next.text, introduction(next.clip));
    co_await tween(question, 0.5).delay(isGuided ? 0 : 0.5).scaleTo(1).ease(Ease::OutBack);
    answerPanel->SetAnswer(gameIndex, next.answer);
    right = answerPanel->answerItem;
    SetChoices(answerPanel->shownButtons);
    co_await answerPanel->ShowBtn();
    // A miss leaves the same question and buttons in place. The child chooses again once the guard
    // has struck and walked home.
    while (true) {
      co_await Choose();
      if (chosen == right) break;
      Error();
      questionPanel->LightUpAsked();
      co_await GuardStrikes();
    }
    if (gameIndex == 0) questionPanel->QuestionCorrect();
    // Not awaited, so Correct is called while the blow is still playing.
    GuoZaiStrikes(gameIndex == maxGameIndex);
    Correct();
  }
  // This second, and the half second of delay before the question grows, cover nearly the whole
  // 1.6 s that the page takes to turn.
  Routine HoldQuestion() {
    EndQuestion();
    co_await seconds(1);
  }

  // Once the introduction is spoken the child may skip the rest.
  Routine WaitGuide() {
    constexpr double lasts = 24;  // seconds
    const double end = Time::now + lasts;
    const std::string voice = introduction(1);
    Show("找到几号，再往上看，就知道是周几！");
    Say(voice);
    // Kept so that the loop below can see when the lights are through; from then on the skip
    // button is hidden.
    const Routine dateGuide = questionPanel->DateGuide();
    SetChoices({SkipBtn});
    IsGuiding = true;
    co_await seconds(0.3);
    while (Time::now < end && !chosen) {
      SkipBtn->setActive(dateGuide.running());
      // While the voice speaks the button is visible but half faded, and cannot be chosen.
      const bool maySkip = SkipBtn->active() && !Sound::playing(voice);
      SkipBtn->alpha = maySkip ? 1 : 0.5f;
      // Called on a change and not in every frame.
      if (maySkip != canChoice) SetCanChoice(maySkip);
      co_await nextFrame();
    }
    SetCanChoice(false);
    IsGuiding = false;
    SkipBtn->setActive(false);
    questionPanel->StopGuide();
  }

  // ---- blows ----

  Routine GuoZaiStrikes(bool isTheLast) {
    // Read before the jump, as the way back leads here. The friend steps next to the guard between
    // the two clips of the attack.
    const Vec home = guozai_spine->position;
    chosen->anim().play("huidazhengque");
    Say("T33L3GuoZaiAttack");
    guozai_spine->toFront();
    co_await guozai_spine->anim().play("gongjiA");
    guozai_spine->position = shouwei_spine->position - Vec{150, 0};
    shouwei_spine->anim().play("beigongji", Loop);
    after(0.3, [this] { Say("T33L3GuardBeAttacked"); });
    co_await guozai_spine->anim().play("gongjiB");
    Battle::idle(*guozai_spine);
    tween(guozai_spine, 1).xTo(home.x);
    if (isTheLast) Say("T33L3GuardDead");
    shouwei_spine->anim().play(isTheLast ? "siwang" : "daiji", AsMade);
  }

  // The same blow the other way round. The walk home is awaited, so that the next choice does not
  // begin before the guard is back.
  Routine GuardStrikes() {
    const Vec home = shouwei_spine->position;
    chosen->anim().play("huidacuowu");
    after(0.8, [this] { Say("T33L3GuardAttack"); });
    shouwei_spine->toFront();
    co_await shouwei_spine->anim().play("gongjiA");
    // The jump comes 0.1 s into the second clip, together with the friend's reaction.
    after(0.1, [this] {
      Say("T33L3GuoZaiBeAttacked");
      shouwei_spine->position = guozai_spine->position + Vec{150, 0};
      guozai_spine->anim().playThenLoop("beigongji", "daiji");
    });
    co_await shouwei_spine->anim().play("gongjiB");
    Battle::idle(*shouwei_spine);
    co_await tween(shouwei_spine, 1).xTo(home.x);
  }
};
COMPONENT(GamePrimaryT33L3)

}  // namespace app
