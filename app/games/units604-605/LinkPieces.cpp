/*
 * Holds the working parts of a number-link board. A cell passes presses, entries and remote keys
 * to handlers set from outside, while its number shows its value and plays its own movements. The
 * star bar turns elapsed time into stars, and the button counts down its cooling time; both
 * compare a clock function given to Init with a stored start, so they stand still when that clock
 * does.
 */
#include "app/games/units604-605/LinkPieces.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "app/games/units604-605/TableText.h"
#include "engine/anim.h"
#include "engine/random.h"
#include "engine/tween.h"

namespace app {

// Values are taken by position; column 6 is not kept.
void LevelConfigT605L2::Parse(const std::string& value) {
  const std::vector<int> column = levelColumns(value, 12);
  level = column[0];
  mapWidth = column[1];
  mapHeight = column[2];
  barrierCount = column[3];
  itemCount = column[4];
  targetScore = column[5];
  refreshCd = column[7];
  star3Time = float(column[8]);
  star2Time = float(column[9]);
  star1Time = float(column[10]);
  star0Time = float(column[11]);
}

// ---- a number ----

int MapNumberItemT605L2::GetRandomValue() {
  static constexpr int rate[] = {4, 4, 3, 3, 2, 2, 2, 1, 1};
  int left = Random::between(1, std::accumulate(std::begin(rate), std::end(rate), 0));
  int value = 0;
  while (left > 0) left -= rate[value++];
  return value;
}
void MapNumberItemT605L2::SetData(int value) {
  ShowValue(value == random ? GetRandomValue() : value);
  Show();
}
// Values count from 1, so a barrier, 11, needs an eleventh sprite.
void MapNumberItemT605L2::ShowValue(int value) {
  number = value;
  showImg->image = sprites.at(size_t(value - 1));
  setText(node("value"), isBarrier() ? "" : std::to_string(value));
}
void MapNumberItemT605L2::Show() {
  node().scale = {};
  tween(node(), 0.3).scaleTo(1).ease(Ease::OutBack);
}
void MapNumberItemT605L2::Hide() { tween(node(), 0.3).scaleTo(0); }

void MapNumberItemT605L2::RefreshNumber(Vec via) {
  constexpr double flight = 0.4;
  tween(node(), flight).worldTo(via).then([this] {
    ShowValue(GetRandomValue());
    tween(node(), flight).moveTo(home);
  });
}

bool MapNumberItemT605L2::SetSelectState() {
  SetSelectState(!isCheck);
  return isCheck;
}
void MapNumberItemT605L2::SetSelectState(bool selected) {
  if (std::exchange(isCheck, selected) == selected) return;
  checkImg->setActive(selected);
  tween(node(), 0.2).scaleTo(selected ? 1.15f : 1);
}
void MapNumberItemT605L2::ShowError() {
  SetSelectState(false);
  node().anim().play("shake").speed(2.25);  // 0.2 s; a clip leaves the number's place alone
}
// Deselecting may start a tween of the scale, so tweens are stopped after it and the scale is set
// last.
void MapNumberItemT605L2::OnRecycle() {
  SetSelectState(false);
  Tween::stopAll(node());
  node().scale = {1, 1, 1};
}

// ---- a cell ----

namespace {
struct CellButton : Button {
  std::function<bool(Cell)> swallows;
  bool arrow(Key key) override {
    // Has to follow the order of the arrow keys, as the key is the index.
    const Cell ways[] = {Cell::up, Cell::down, Cell::left, Cell::right};
    return key <= Key::Right && swallows(ways[int(key)]);
  }
};
}  // namespace

void MapFloorItemT605L2::OnCreate() {
  node().solid = true;
  CellButton& button = node().add<CellButton>();
  button.swallows = [this](Cell way) { return keepsFocus(coord + way); };
  button.down.add([this] { clickAction(*this); });
  button.enter.add([this] { selectAction(*this); });
  button.up.add([this] { dragEndAction(*this); });
  button.selected.add([this] {
    if (Input::focusShows) selectAction(*this);
  });
  button.click.add([this] {
    if (Input::focusShows) okAction(*this);
  });
}
void MapFloorItemT605L2::SetData(Cell at) {
  coord = at;
  // Row 1, column 2 lies at x 15 + 64 * 2.5 = 175 and y -15 - 64 * 1.5 = -111.
  node().position = {rim + side * (float(at.column) + 0.5f), -rim - side * (float(at.row) + 0.5f)};
  imageOf(node()) = spriteList.at(size_t(at.column + at.row) % 2);
}
void MapFloorItemT605L2::SetNumberItem(Ref<MapNumberItemT605L2> item) {
  numberItem = item;
  if (!item) return;
  item->home = node().position;
  item->node().position = item->home;
}

// ---- the star bar ----

void StarProgressT605L2::Init(std::function<float()> getTime, Handler<> timeEnd) {
  getTimeFunc = std::move(getTime);
  onTimeEnd = std::move(timeEnd);
}
void StarProgressT605L2::ShowProgress(const LevelConfigT605L2& levelConfig) {
  limits = {levelConfig.star3Time, levelConfig.star2Time, levelConfig.star1Time, levelConfig.star0Time};
  startTime = getTimeFunc();
  // Reset clears isStart, so it has to come before the start; it also draws the full bar from the
  // new limits.
  Reset();
  isStart = true;
}
void StarProgressT605L2::Reset() {
  isStart = false;
  addTime = 0;
  if (!limits.empty()) Draw();
}
// Each limit reached costs one: with limits of 30, 60, 90 and 120, a time of 70 leaves one star
// and 120 gives -1.
int StarProgressT605L2::GetStar() const {
  return 3 - int(std::ranges::count_if(limits, [this](float limit) { return addTime >= limit; }));
}
void StarProgressT605L2::update() {
  if (!isStart) return;
  addTime = getTimeFunc() - startTime;
  Draw();
  if (GetStar() >= 0) return;
  // Cleared before the call, so a handler that starts the bar again is not undone.
  isStart = false;
  onTimeEnd();
}
void StarProgressT605L2::Draw() {
  constexpr float fills[] = {1, 0.84f, 0.45f, 0.16f, 0};  // at the start, and at each limit
  const size_t passed = size_t(3 - GetStar());
  float& fill = node("FillImg").get<Picture>().filled;
  if (passed == limits.size()) {
    fill = 0;
  } else {
    const float from = passed == 0 ? 0 : limits[passed - 1];
    // Between two limits the fill runs evenly: halfway from the first to the second it is 0.645,
    // midway between 0.84 and 0.45.
    fill = std::lerp(fills[passed], fills[passed + 1], (addTime - from) / (limits[passed] - from));
  }
  for (int star = 1; star <= 3; ++star) node("star" + std::to_string(star)).setActive(star <= GetStar());
}

// ---- the button that cools down ----

void CDBtn::Init(std::function<float()> clock, float cd, bool isStartEnable) {
  // Init may be called again: only the first call, while getTime is empty, adds the click.
  if (!getTime) node().get<Button>().click.add({this, &CDBtn::OnBtnClick});
  if (enableSprite.empty()) enableSprite = imageOf(node());
  getTime = std::move(clock);
  cdTime = cd;
  startTime = getTime();
  SetEnable(isStartEnable);
}
void CDBtn::OnBtnClick() {
  startTime = getTime();
  SetEnable(false);
}
void CDBtn::update() {
  // Runs on each update until the button is usable, which also renews the countdown.
  if (getTime && !usable) SetEnable(getTime() - startTime > cdTime);
}
void CDBtn::SetEnable(bool enable) {
  node().get<Button>().setEnabled(enable);
  imageOf(node()) = enable ? enableSprite : disableSprite;
  // Rounded up: 3.2 s into a cooling time of 10, it shows 7.
  timeText->text = enable ? "" : std::to_string(int(std::ceil(cdTime - (getTime() - startTime))));
  if (std::exchange(usable, enable) != enable) enableAction(enable);
}

COMPONENT(MapNumberItemT605L2)
COMPONENT(MapFloorItemT605L2)
COMPONENT(StarProgressT605L2)
COMPONENT(CDBtn)

}  // namespace app
