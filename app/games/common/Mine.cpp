#include "app/games/common/Mine.h"

#include "app/core/SoundMgr.h"
#include "engine/particles.h"

namespace app {

// ---- the rope ----

static constexpr float defaultSpeed = 300, itemSpeed = 400;  // units a second: an empty claw; a catch sliding into it
static constexpr double swingTime[] = {4, 2.5, 2, 2, 2, 1.8, 1.8, 1.5, 1.5, 1.5};  // from side to side

void T31L4RopeController::wake() {
  Mechanic::wake();
  node().get<Body>().begin.add({this, &T31L4RopeController::OnTouch});
}

void T31L4RopeController::SetLength(float length) {
  node().position.y = -length;
  cord->position.y = -length / 2;
  cord->size.y = length;
}

void T31L4RopeController::ResetRope(Handler<T31L4Item&> getItem) {
  getItemAction = std::move(getItem);
  StopRopeAni();
  SetLength(MinH);
  rope->rotation.z = SwingAngle;
  isShoot = false;
  if (curItem) curItem->node().destroy();
  ClearCurItem();
  clawSpine->anim().play("daiji", Loop);
  kuanggongSpine->anim().play("daiji", Loop);
}

void T31L4RopeController::StartSwing(int gameIndex) {
  swingAni = tween(rope, swingTime[gameIndex]).turnBy({0, 0, -2 * SwingAngle}).ease(Ease::Linear).yoyo(-1);
}

void T31L4RopeController::StopRopeAni() {
  swingAni.stop();
  reeling.stop();
  ropeCo.stop();
  SoundMgr::Instance()->StopClip("T31L4Turn");
}

void T31L4RopeController::ShootClaw() {
  if (std::exchange(isShoot, true)) return;
  swingAni.speed(0);
  ropeCo = RopeStretchAni();
}

Tween T31L4RopeController::Reel(float to) {
  SoundMgr::Instance()->PlayClip("T31L4Turn", true);
  reeling = tween(node(), std::abs(to - length()) / curSpeed).ease(Ease::Linear);
  return reeling.vary(length(), to, {this, &T31L4RopeController::SetLength});
}

Routine T31L4RopeController::RopeStretchAni() {
  kuanggongSpine->anim().play("zhuan", Loop);
  co_await clawSpine->anim().play("kai");
  curSpeed = defaultSpeed;
  co_await Reel(MaxH);
  PlayCatchAni();
}

void T31L4RopeController::OnTouch(Body& other) {
  const Ref<T31L4Item> item = other.node().has<T31L4Item>();
  if (!item || curItem) return;
  curItem = item;
  item->node().moveTo(clawSpine);
  item->node().setIndex(0);  // between the jaws
  const float way = distanceBetween(item->node().position, item->defaultPos);
  tween(item->node(), way / itemSpeed).moveTo(item->defaultPos).ease(Ease::Linear);
  curSpeed = item->speed;
  if (!ropeCo.running()) return;
  ropeCo.stop();
  reeling.stop();
  PlayCatchAni();
}

void T31L4RopeController::PlayCatchAni() {
  kuanggongSpine->anim().play("daiji", Loop);
  SoundMgr::Instance()->StopClip("T31L4Turn");
  SoundMgr::Instance()->PlayClip("T31L4Catch");
  ropeCo = RopeShrinkAni();
}

Routine T31L4RopeController::RopeShrinkAni() {
  co_await clawSpine->anim().play("guan");
  kuanggongSpine->anim().play("zhuan", Loop);
  co_await Reel(MinH);
  SoundMgr::Instance()->StopClip("T31L4Turn");
  ResumeSwingAni();
}

void T31L4RopeController::ResumeSwingAni() {
  isShoot = false;
  questionOf(*this).Open();
  clawSpine->anim().play("daiji", Loop);
  kuanggongSpine->anim().play("daiji", Loop);
  swingAni.speed(1);
  if (curItem) getItemAction(*curItem);
}

// ---- the mine ----

void Mine::wake() {
  Mechanic::wake();
  Button& anywhere = BG->get<Button>();
  anywhere.up_ = anywhere.down_ = anywhere.left_ = anywhere.right_ = BG;  // OK always means the claw
  anywhere.atOnce = true;
  anywhere.click.add([this] {
    if (!game().IsControl()) return;
    game().Acted();
    questionOf(*this).Answer();  // who taps on has not thrown again
    ropeController->ShootClaw();
  });
}

void Mine::update() {
  if (game().IsControl() && !Input::fingersDown()) Input::focus = BG;
}

static void spawnItem(Mine::Count count, Node& slots, std::vector<Ref<Node>>& templates) {
  for (Node* slot : slots.children()) slot->destroyChildren();
  const int number = Random::between(count.least, count.most), last = int(slots.children().size()) - 1;
  for (const int slot : Random::distinct(number, 0, last))
    Random::pick(templates)->clone(slots.children()[size_t(slot)]);
}

void Mine::SetLevel(const Level& next, int number) {
  level = next;
  ropeController->ResetRope({this, &Mine::GetItem});
  addScoreText->setActive(false);
  clearEffect->setActive(false);
  shijian->Start(level.seconds, {});
  shijian->Stop();
  spawnItem(level.stones, *shitouParent, shitouTemplate);
  spawnItem(level.ore, *kuangshiParent, kuangshiTemplate);
  spawnItem(level.crystals, *shuijingParent, shuijingTemplate);
  ShowLevelTargetScore(number);
  SetScore(score);
}

void Mine::ShowLevelTargetScore(int number) {
  setText(targetScore->child("LevelText"), "第" + std::to_string(number) + "关");
  setText(targetScore->child("TargetScore/Score"), level.target);
  setText(targetScore->child("Time/TimeText"), std::to_string(level.seconds) + "秒");
  setText(node("goal/Text"), "目标 " + std::to_string(level.target));
  panelScale.stop();
  targetScore->scale = {};
  targetScore->setActive(true);
  panelScale = tween(targetScore, 0.5).scaleTo(1).ease(Ease::OutBack);
}

void Mine::StartControl(int swingIndex, Handler<> timeIsUp) {
  panelScale = tween(targetScore, 0.3).scaleTo(0).then([this] { targetScore->setActive(false); });
  ropeController->StartSwing(swingIndex);
  shijian->Start(level.seconds, std::move(timeIsUp));
}

void Mine::SetScore(int points) {
  score = points;
  setText(node("fenshu/Text"), score);
  node("goal/bar/filled").get<Picture>().filled = std::min(1.f, float(score) / float(std::max(1, level.target)));
  node("goal/reached").setActive(HasReachedTarget());
}

void Mine::GetItem(T31L4Item& item) {
  constexpr float scoreDesY = 316;
  constexpr double scoreAniTime = 1;
  arrives(item);
  setText(*addScoreText, "+" + std::to_string(item.score));
  addScoreText->position = scoreStartPos;
  addScoreText->setActive(true);
  rising.stop();
  rising = tween(addScoreText, scoreAniTime).yTo(scoreDesY).then([this] { addScoreText->setActive(false); });
  SetScore(score + item.score);
  ropeController->ClearCurItem();
  SoundMgr::Instance()->PlayClip("T31L4Glod", false, 0.7f);
  clearEffect->setActive(true);
  clearEffect->get<Particles>().burst();
  item.node().destroy();
  scored();
}

void Mine::StopGame(bool isPassed) {
  shijian->Stop();
  ropeController->StopRopeAni();
  ropeController->kuanggongSpine->anim().play(isPassed ? "shengli" : "shibai", Loop);
  SoundMgr::Instance()->PlayClip(isPassed ? "T31L4Win" : "T31L4Lose");
  SoundMgr::Instance()->PlayClip(isPassed ? SoundEnum::effectCurrect : SoundEnum::effectError);
  SoundMgr::Instance()->PlayClip(isPassed ? "T31L4PassLevel" : "T31L4FailLevel");
}

COMPONENT(T31L4Item)
COMPONENT(T31L4RopeController)
COMPONENT(Mine)

}  // namespace app
