// Picks a birthday on three wheels, and hands it to the page below.
#include <algorithm>
#include <cmath>

#include "app/profile/ActionSheetPanel.h"
#include "app/profile/Birthday.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

// A column of numbers with the chosen one in its middle. It turns by a drag, a tap on a number, the mouse's wheel and
// the keys up and down.
class DateWheel : public Button {
 public:
  std::string unit;
  Ref<Node> rows;
  FIELDS(Button, unit, rows)
  Signal<> changed{this};

  int value() const { return chosen; }
  void Set(int value, int lowest, int highest);

  void wake() override;
  bool arrow(Key key) override;
  bool wheel(Vec notches) override;

 private:
  // The height of one row; a drag over this distance is one number.
  static constexpr float pitch = 72;
  void Turn(int steps);
  void Pull(float way);
  int chosen = 0, first = 0, last = 0;
};

void DateWheel::wake() {
  drag.add([this](Vec) { Pull(Input::pointer().moved.y); });
  // The number is already chosen while dragging, so on release only the rest of the shift is
  // dropped.
  dragEnd.add([this] { rows->position.y = 0; });
  click.add([this] {
    const float above = node().frame().in(Input::pointer().place * (1 / World::unit)).y;
    // A tap 80 above the middle gives -80 / 72, rounded -1: the number before. One in the middle
    // row gives 0.
    Turn(int(std::lround(-above / pitch)));
  });
}

bool DateWheel::arrow(Key key) {
  if (key != Key::Up && key != Key::Down) return false;
  Turn(key == Key::Down ? 1 : -1);
  return true;
}
bool DateWheel::wheel(Vec notches) {
  Turn(int(std::lround(-notches.y)));
  return true;
}

// Turns by whole rows and keeps the rest as a shift. From 30, a pull of 10 makes 40, which rounds
// to one row: the number goes up by one and the shift becomes 40 - 72 = -32. At the last number
// nothing turns, and 40 is held at 36, half a row. The steps really taken are measured, since Set
// may have allowed fewer.
void DateWheel::Pull(float way) {
  const float pulled = rows->position.y + way;
  const int steps = int(std::lround(pulled / pitch));
  const int before = chosen;
  Turn(steps);
  rows->position.y = std::clamp(pulled - float(chosen - before) * pitch, -pitch / 2, pitch / 2);
}

void DateWheel::Turn(int steps) {
  Set(chosen + steps, first, last);
  // Told even when the number has stayed the same at an end of the range.
  changed();
}

// Does not signal changed. EditBirthPanel::Show relies on that: it runs from the signal and sets
// all three wheels, which would otherwise call it again without end.
void DateWheel::Set(int value, int lowest, int highest) {
  first = lowest;
  last = highest;
  chosen = std::clamp(value, first, last);
  // With five rows and 10 chosen the first row is 8 and the third, the middle one, 10. Rows
  // outside the range are left blank.
  int number = chosen - int(rows->children().size()) / 2;
  for (Node* row : rows->children()) {
    setText(*row, number < first || number > last ? "" : std::to_string(number) + unit);
    ++number;
  }
}
COMPONENT(DateWheel)

class EditBirthPanel : public BasePanel {
 public:
  Ref<Node> bg, btnBack, btnComplete;
  Ref<DateWheel> year, month, day;
  FIELDS(BasePanel, bg, btnBack, btnComplete, year, month, day)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  static constexpr int earliestYear = 1800;
  static constexpr float bgMoveSpeed = 1500, hiddenAt = -570;
  Birthday Chosen() const { return {year->value(), month->value(), day->value()}; }
  void Show(Birthday date);
};

void EditBirthPanel::wake() {
  BasePanel::wake();
  // The sheet waits out of view until OnEnter slides it up, in 570 / 1500 = 0.38 seconds.
  bg->position.y = hiddenAt;
  UIEventManager::AddOnClickHandler(btnBack, {this, &EditBirthPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(btnComplete, [this] { UIManager::Instance()->PopPanel(true, Chosen()); });
  // Any wheel can change what the others may show, so each change goes through Show with the whole
  // date.
  for (const Ref<DateWheel>& one : {year, month, day}) one->changed.add([this] { Show(Chosen()); });
}

void EditBirthPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  const Birthday* given = args.get<Birthday>();
  Show(given ? *given : Birthday::Today());
  UIEventManager::SetAsDefault(year->node());
  tween(bg, -hiddenAt / bgMoveSpeed).yTo(0).ease(Ease::Linear);
}

// Only days that there are, and none that is still to come.
void EditBirthPanel::Show(Birthday date) {
  const Birthday today = Birthday::Today();
  // Year, month, day, in this order: each limit is taken from the wheel set before it, already
  // held within its range. With 31 March chosen, turning to February 2023 gives the 28th; in the
  // current year, months after today's cannot be reached.
  year->Set(date.year, earliestYear, today.year);
  const bool isThisYear = year->value() == today.year;
  month->Set(date.month, 1, isThisYear ? today.month : 12);
  const bool isThisMonth = isThisYear && month->value() == today.month;
  day->Set(date.day, 1, isThisMonth ? today.day : ActionSheetPanel::GetMonthDay(month->value(), year->value()));
}

COMPONENT(EditBirthPanel)

}  // namespace app
