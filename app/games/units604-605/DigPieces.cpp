/*
 * Draws the squares of a digging board and the counters of its enemies. A square changes its state
 * through short calls and then redraws; Redraw decides which of cover, base picture, number, enemy
 * and flag is visible. Enemies and flags are borrowed from a pool, which Init has to set before
 * the other calls, and they go back to it on reset.
 */
#include "app/games/units604-605/DigPieces.h"

#include <utility>

namespace app {

void MapItemT604L1::Init(Ref<RecycleGoPool> from, Handler<MapItemT604L1&> click, Handler<MapItemT604L1&> select,
                         Cell at) {
  pool = from;
  coord = at;
  Button& btn = node().get<Button>();
  // Init may run again on the same square; without clearing, one click would call the old
  // handlers, too.
  btn.click.clear();
  btn.click.add([=, this] { click(*this); });
  btn.selected.clear();
  btn.selected.add([=, this] { select(*this); });
  node().anchor = {-1, 1};
  // Rows run downwards: column 2, row 1 has its centre 2.5 sides across and 1.5 sides down.
  node().position = Vec{float(at.column) + 0.5f, -float(at.row) - 0.5f} * side;
  const bool isOdd = (at.column + at.row) % 2;  // a lawn mown in squares
  coverImg->scale.x = isOdd ? -1.f : 1.f;
  coverImg->get<Picture>().tint = isOdd ? "#DDEBC6" : "#FFFFFF";
  Reset();
}

void MapItemT604L1::Reset() {
  isCover = true;
  showsEnemy = false;
  valueText->text.clear();
  ShowNear(false);
  // The exchange empties the field, so the square keeps no reference to an enemy that the pool may
  // hand out elsewhere.
  if (enemy) pool->Recycle(std::exchange(enemy, {})->node());
  ClearSignEnemy();
  Redraw();
}

// Call it on a reset square, as it replaces enemy without giving back a former one.
void MapItemT604L1::HideEnemy(int level) {
  enemy = pool->GetGo("Enemy" + std::to_string(level), node())->get<EnemyT604L1>();
  enemy->node().position = {};
  enemy->node().scale = {1, 1, 1};
  enemy->node().setIndex(0);
  Redraw();
}

void MapItemT604L1::Uncover() {
  ClearSignEnemy();
  isCover = false;
  showsEnemy = bool(enemy);
  Redraw();
}
// Call it after HideEnemy, since the colour depends on enemy. A 0 leaves the square blank.
void MapItemT604L1::SetValue(int value) {
  valueText->text = value == 0 ? "" : std::to_string(value);
  valueText->color = enemy ? "#C2385A" : "#3D2C6B";  // red tells that an enemy lies here, too
}
void MapItemT604L1::TurnOver() {
  // Without an enemy this stays false, and the number remains.
  showsEnemy = enemy && !showsEnemy;
  Redraw();
}

// Who has beaten the child is seen for a moment.
void MapItemT604L1::ShowWinner() {
  node().toFront();
  tween(enemy->node(), 0.3).scaleTo(2.4f).ease(Ease::OutBack);
}

void MapItemT604L1::ShowSignEnemy(int level) {
  if (!isCover) return;
  ClearSignEnemy();
  signFlag = pool->GetGo("Sign" + std::to_string(level), node());
  signFlag->position = {14, -14};
}
void MapItemT604L1::ClearSignEnemy() { pool->Recycle(std::exchange(signFlag, {})); }

// Redraws only when the sight changes; Reset leaves isInSight as it was.
void MapItemT604L1::SetInSight(bool inSight) {
  if (std::exchange(isInSight, inSight) != inSight) Redraw();
}
void MapItemT604L1::Redraw() {
  node().get<Picture>().setEnabled(isInSight && !isCover);
  coverImg->setActive(isInSight && isCover);
  valueText->node().setActive(isInSight && !isCover && !showsEnemy);
  if (enemy) enemy->node().setActive(isInSight && showsEnemy);
  if (signFlag) signFlag->setActive(isInSight);
}

void EnemyCountItemT604L1::SetEnemy(Ref<Node> enemy) {
  constexpr Vec besideItsCount = {-24, 0};
  Enemy = enemy;
  enemy->moveTo(node(), false);
  enemy->position = besideItsCount;
}
void EnemyCountItemT604L1::RecycleEnemy(RecycleGoPool& pool) { pool.Recycle(std::exchange(Enemy, {})); }
void EnemyCountItemT604L1::SetCount(int count) {
  // A negative count is ignored, and the old one stays.
  if (count < 0) return;
  Count = count;
  countText->text = "×" + std::to_string(count);
}

COMPONENT(EnemyT604L1)
COMPONENT(MapItemT604L1)
COMPONENT(EnemyCountItemT604L1)

}  // namespace app
