// One stroke: the child joins the lamps of a figure along its lines, each line once. A move can be taken back and the
// stroke begun anew; nothing is ever wrong. First a star draws a figure itself.
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/gameshell/ActionGame.h"
#include "engine/lists.h"
#include "engine/world.h"

namespace app {

// A figure: its points are its children "pointPos1", "pointPos2" ...
struct T31L1Level : Component {
  std::vector<std::vector<int>> lineList;  // the numbers of each line's two points, in the order of one stroke
  Ref<Node> unlightLineTemplate, lightLineTemplate;
  FIELDS(Component, lineList, unlightLineTemplate, lightLineTemplate)

  struct T31L1Line {
    // Both ends are the figure's own point nodes, not the buttons cloned onto them. The light is
    // the line's lit copy, and whether it is active is the only record that the line has been
    // drawn.
    Ref<Node> startPos, endPos, light;
  };
  std::vector<T31L1Line> lines;
  std::vector<Ref<Node>> lineSort;  // the lit ones, in their order

  Node& Point(int number) const { return node("pointPos" + std::to_string(number)); }

  // Adds to the list without clearing it, so it must run once for each cloned figure.
  void LinkAllLine() {
    for (const std::vector<int>& ends : lineList) lines.push_back({Point(ends[0]), Point(ends[1]), {}});
    for (const T31L1Line& line : lines) DrawLine(*unlightLineTemplate, line);
    for (T31L1Line& line : lines) {
      line.light = DrawLine(*lightLineTemplate, line);
      line.light->setActive(false);
    }
  }
  Node& DrawLine(const Node& look, const T31L1Line& line) {
    Node& drawn = look.clone(node("line"));
    drawn.get<Shape>().points = {line.startPos->position, line.endPos->position};
    return drawn;
  }

  // Finds a line in whichever direction it is walked, and gives an empty reference where no line
  // joins the two. Only the first match is answered, so a figure must not list the same pair of
  // points twice: the second line could never be lit.
  Ref<Node> LightBetween(Ref<Node> one, Ref<Node> other) const {
    for (const auto& [start, end, light] : lines)
      if ((start == one && end == other) || (start == other && end == one)) return light;
    return {};
  }
  bool ConditionConnect(Ref<Node> one, Ref<Node> other) const {
    const Ref<Node> light = LightBetween(one, other);
    return light && !light->active();
  }
  // Does not check for a missing line: the two points must be joined, as ConditionConnect tells.
  void LightUpLine(Ref<Node> one, Ref<Node> other) { lineSort.emplace_back(LightBetween(one, other))->setActive(true); }
  bool IsOdd(Ref<Node> point) const {
    return std::ranges::count_if(
               lines, [=](const T31L1Line& line) { return line.startPos == point || line.endPos == point; }) %
           2;
  }
  // Where an odd number of lines meets, every stroke begins or ends.
  bool CanBeginAt(Ref<Node> point) const {
    // Looking at start points is enough because the lines are listed in the order of one stroke:
    // if there are odd points, the first line starts at one. In a path 1-2-3 only 1 and 3 are odd,
    // so 2 is refused; in a triangle two lines meet at each point and the stroke may begin
    // anywhere.
    return IsOdd(point) || std::ranges::none_of(lines, [this](const T31L1Line& line) { return IsOdd(line.startPos); });
  }
  // True while one line is still to be lit: of five lines, when four are.
  bool IsLastPoint() const { return lineSort.size() + 1 == lines.size(); }
  bool IsClearLevel() const { return lineSort.size() == lines.size(); }

  void PreviousLightLine() {
    if (lineSort.empty()) return;
    // Switching the light off also frees the line, as ConditionConnect goes by that.
    lineSort.back()->setActive(false);
    lineSort.pop_back();
  }
  void ResetLightLine() {
    while (!lineSort.empty()) PreviousLightLine();
  }
};
COMPONENT(T31L1Level)

struct GamePrimaryT31L1 : ActionGame {
  static constexpr double moveLevelTime = 1;
  static constexpr float offScreen = 810, starLineSpeed = 360;  // units, unseen on tablets too; and units a second

  std::vector<Ref<Node>> level1Template, level2Template, level3Template, pointTemplate;
  Ref<Node> guideLevelTemplate, levelParent, lizi, BtnPre, BtnReset, starLine, kuanggong;
  FIELDS(ActionGame, level1Template, level2Template, level3Template, pointTemplate, guideLevelTemplate, levelParent,
         lizi, BtnPre, BtnReset, starLine, kuanggong)

  Ref<T31L1Level> curLevel;
  std::vector<Ref<Node>> buttonList;
  // A point stands here once for each time the stroke comes through it. At rest a begun stroke has
  // one point more than lit lines; while the star is drawing it has two more, for the point is
  // added at once and the light follows at the end.
  std::vector<Ref<Node>> sortBtn;  // the points of the stroke; the last one is the current one
  Tween drawing;                   // of the stroke's last move
  Ref<Node> startPoint, endPoint;  // its two ends
  bool isDrag = false;
  Early<Ref<Node>> early{*this};

  GamePrimaryT31L1() {
    countsFeedback = false;
    early.keepsOrder = true;
  }

  void start() override {
    ActionGame::start();
    // These two outlast the figures and are wired once; the points are cloned anew with each
    // figure and wired in Wire.
    BtnPre->get<Button>().click.add({this, &GamePrimaryT31L1::OnBtnPreClick});
    BtnReset->get<Button>().click.add({this, &GamePrimaryT31L1::OnBtnResetClick});
  }

  // ---- figures come and go ----

  Routine Prologue() override {
    if (IsPk()) co_return;
    Show("看，每条线只走一次！");
    CreateLevel(*guideLevelTemplate);
    EnterLevel();
    co_await seconds(moveLevelTime + 1);
    Say("T31L1Guide");
    // The first point is reached without a line, as DrawTo needs a point to start from.
    Reach(ButtonOf(curLevel->lineList.front()[0]));
    co_await seconds(0.5);
    // Only the second number is used, so each line must begin where the one before ended.
    for (const std::vector<int>& line : curLevel->lineList) {
      co_await DrawTo(ButtonOf(line[1]));
      co_await seconds(0.1);
    }
    ExitLevel();
    co_await seconds(moveLevelTime + 1);
  }

  Routine StartGame(int round) override {
    Ask("手指不离开，把线都走一遍！", introduction());
    for (const Ref<Node>& button : {BtnPre, BtnReset}) button->setActive(true);
    lizi->setActive(false);
    kuanggong->anim().play("daiji", Loop);
    CreateLevel(*Random::pick(round == 1 ? level1Template : round == 2 ? level2Template : level3Template));
    // Two passes, so that all points are selectable again before KeepToThePoints asks for the
    // first neighbour.
    for (const Ref<Node>& button : buttonList) Wire(button);
    for (const Ref<Node>& button : buttonList) KeepToThePoints(button);
    SelectTopLeftButton();
    EnterLevel();
    co_await seconds(moveLevelTime + 1);
  }

  void CreateLevel(const Node& figure) {
    if (curLevel) curLevel->node().destroy();
    sortBtn.clear();
    buttonList.clear();
    Node& level = figure.clone(levelParent);
    curLevel = level.get<T31L1Level>();
    curLevel->LinkAllLine();
    // Rounds count from 1, and each needs its own entry among the point templates.
    for (Node* holder : level.children())
      if (holder->name().starts_with("pointPos"))
        buttonList.push_back(pointTemplate[size_t(currentRound - 1)]->clone(holder));
    for (const Ref<Node>& button : buttonList) button->get<Button>().setSelectable(false);  // while the star draws
  }
  void EnterLevel() {
    curLevel->node().position.y = offScreen;
    SlideTo(0);
  }
  void ExitLevel() { SlideTo(-offScreen); }
  void SlideTo(float y) {
    Say("EffectMove4");
    tween(curLevel->node(), moveLevelTime).yTo(y).ease(Ease::InOutBack);
  }
  // Takes the holder's first child for the button, so a figure's points must bring no children of
  // their own.
  Node& ButtonOf(int number) const { return *curLevel->Point(number).children().front(); }

  // Where a point lies ahead, the arrow keys do not lead past it to the buttons beside the figure.
  void KeepToThePoints(Ref<Node> from) {
    Button& button = from->get<Button>();
    for (const auto& [next, way] : {std::pair(&button.up_, Vec{0, 1}),
                                    {&button.down_, {0, -1}},
                                    {&button.left_, {-1, 0}},
                                    {&button.right_, {1, 0}}})
      if (!isAmong(buttonList, Input::neighbour(from, way))) *next = PointAhead(*from->parent(), way);
  }
  Ref<Node> PointAhead(const Node& from, Vec ahead) const {  // the straighter and nearer, the better
    Ref<Node> best;
    float most = 0;
    for (const Ref<Node>& button : buttonList) {
      const Vec way = button->parent()->position - from.position;
      // This is the cosine of the angle divided by the distance. Looking right, a point at (100,
      // 0) is worth 0.01, while (200, 0) and (100, 100) are worth 0.005 each. What lies behind or
      // squarely beside gets nothing above 0 and is never chosen; the floor of 1 keeps the point
      // itself from dividing by zero.
      const float worth = dot(way, ahead) / std::max(1.f, squaredLength(way));
      if (worth > most) best = button;
      most = std::max(most, worth);
    }
    return best;
  }
  void SelectTopLeftButton() {
    constexpr Vec corner = {-640, 360};
    Input::focus = std::ranges::min(
        buttonList, {}, [&](const Ref<Node>& button) { return squaredLength(button->parent()->position - corner); });
  }

  Routine ShowOutcome(bool) override {
    chosen = kuanggong;  // the mark stands beside him, clear of the figure
    ShowMark(true);
    lizi->setActive(true);
    kuanggong->anim().play("shengli", Loop);
    SoundMgr::Instance()->PlayCorrect();
    co_await seconds(3);
    if (currentRound == lastRound()) co_return;
    ExitLevel();
    co_await seconds(moveLevelTime + 1);
  }

  // ---- the stroke ----

  void Wire(Ref<Node> point) {
    Button& button = point->get<Button>();
    button.setSelectable(true);
    button.down.add([=, this] { isDrag = OnBtnClick(point); });
    button.click.add([=, this] {
      if (Input::focusShows) OnBtnClick(point);  // by the OK key; a finger has acted as it came down
    });
    button.drag.add({this, &GamePrimaryT31L1::OnDrag});
    button.up.add({this, &GamePrimaryT31L1::OnBtnUp});
  }

  void GameUpdate() override {
    if (!IsControl()) return;
    // A press kept from before is acted on now, but the finger may have lifted meanwhile: it
    // becomes a drag only if one is still down.
    if (const std::optional<Ref<Node>> point = early.Take()) isDrag = OnBtnClick(*point) && Input::fingersDown() > 0;
  }
  // Answers whether the stroke now ends there.
  bool OnBtnClick(Ref<Node> button) {
    if (!IsControl()) {
      early.Keep(button);
      return false;
    }
    Acted();
    Say("T31L1PressPoint");
    if (sortBtn.empty()) Reach(button);
    else if (button == sortBtn.back()) Bounce(button);
    else TryMove(button);
    // Also true for a move just begun, since DrawTo adds the point at once; false when TryMove
    // refused it.
    return button == sortBtn.back();
  }

  void TryMove(Ref<Node> button) {
    // The line still being drawn must be lit first, or CanReach would take it for free and the
    // stroke could run back along it.
    StopPlayStarLineAni();
    if (!CanReach(button)) return;
    // Asked before the last line is drawn, so that nothing can be taken back between that move and
    // the decision.
    if (curLevel->IsLastPoint()) CloseCtrl();
    DrawTo(button).then([this] {
      if (curLevel->IsClearLevel()) Decide(true);
      else TellIfStuck();
    });
  }
  void TellIfStuck() {
    // The check for an empty stroke comes first because CanReach reads its last point.
    if (sortBtn.empty() || std::ranges::any_of(buttonList, [this](Ref<Node> button) { return CanReach(button); }))
      return;
    // From a possible start it is enough to take moves back; otherwise the child is sent to begin
    // elsewhere.
    if (curLevel->CanBeginAt(sortBtn.front()->parent())) TellDeadEnd(BtnPre);
    else TellDeadEnd(BtnReset, "走不通啦，换个起点吧！", "T31L1OtherStart");
  }
  bool CanReach(Ref<Node> button) const {
    return curLevel->ConditionConnect(sortBtn.back()->parent(), button->parent());
  }

  void Reach(Ref<Node> button) {
    sortBtn.push_back(button);
    ShowStroke();
    Bounce(button);
  }
  void Bounce(Ref<Node> button) {
    button->scale = {1, 1, 1};
    tween(button, 0.1).scaleTo(0.8f).then([=, this] { tween(button, 0.1).scaleTo(1); });
  }
  void ShowStroke() {
    // Worked out afresh from the whole stroke, so a point that was crossed twice stays marked when
    // one crossing is taken back.
    for (const Ref<Node>& button : buttonList) {
      button->child("throughImg").setActive(isAmong(sortBtn, button));
      button->child("select").setActive(!sortBtn.empty() && button == sortBtn.back());
    }
  }

  Tween DrawTo(Ref<Node> button) {
    // Read before Reach, which makes the new point the last one.
    startPoint = sortBtn.back()->parent();
    endPoint = button->parent();
    const Vec from = startPoint->position, way = endPoint->position - from;
    Reach(button);
    Say("T31L1Line");
    // The speed is the same for every line: 720 units take two seconds.
    drawing = tween(starLine, lengthOf(way) / starLineSpeed).ease(Ease::Linear);
    drawing.vary(0, 1, [=, this](float part) { StretchStarLine(from, from + way * part); });
    return drawing.then({this, &GamePrimaryT31L1::LightDrawnLine});
  }
  void LightDrawnLine() {
    starLine->setActive(false);
    curLevel->LightUpLine(startPoint, endPoint);
  }
  void StopPlayStarLineAni() {
    if (!drawing.running()) return;
    drawing.stop();
    // A drawing cut short counts as a finished move, which keeps points and lights in step.
    LightDrawnLine();
  }

  void StretchStarLine(Vec from, Vec to) {
    starLine->setActive(true);
    starLine->get<Shape>().points = {from, to};
    starLine->child("star").position = to;
  }

  // ---- by a finger that stays down ----

  void OnDrag(Vec finger) {
    if (!isDrag || !IsControl() || sortBtn.empty()) return;
    // The star and the finger share one line, so the star's has to end before the finger stretches
    // it.
    StopPlayStarLineAni();
    const Vec place = finger * (1 / World::unit);
    for (const Ref<Node>& button : buttonList)
      if (button->contains(place) && CanReach(button)) OnBtnEnter(button);
    StretchStarLine(sortBtn.back()->parent()->position, levelParent->frame().in(place));
    if (!curLevel->IsClearLevel()) return;
    // The finger is still down here; this ends the drag and hides the loose line before the round
    // is decided.
    OnBtnUp();
    Decide(true);
  }
  void OnBtnEnter(Ref<Node> button) {
    Say("T31L1PressPoint");
    // Comes before Reach, while the last point is still the one the line starts from.
    curLevel->LightUpLine(sortBtn.back()->parent(), button->parent());
    Reach(button);
  }
  void OnBtnUp() {
    isDrag = false;
    // After a tap the star draws on though the finger has lifted; the end of that drawing hides
    // the line and looks for a dead end itself.
    if (drawing.running()) return;
    starLine->setActive(false);
    if (IsControl() && !curLevel->IsClearLevel()) TellIfStuck();
  }

  // ---- back and anew ----

  void OnBtnPreClick() {
    if (!IsControl() || sortBtn.empty()) return;
    Acted();
    Say("T31L1PressPoint");
    // Lights the unfinished line, so that one point and one light go together below. With a single
    // point left there is no light to remove, and the stroke becomes empty.
    StopPlayStarLineAni();
    sortBtn.pop_back();
    curLevel->PreviousLightLine();
    ShowStroke();
  }
  void OnBtnResetClick() {
    if (!IsControl()) return;
    Acted();
    Say("T31L1PressPoint");
    // Otherwise the drawing would run on and light a line of the stroke that was just cleared.
    StopPlayStarLineAni();
    ClearStroke();
    SelectTopLeftButton();
  }
  void ClearStroke() {
    sortBtn.clear();
    curLevel->ResetLightLine();
    ShowStroke();
  }
};
COMPONENT(GamePrimaryT31L1)

}  // namespace app
