/*
 * Gives the pieces of a word game their behaviour: tiles that show a half word, a stock from which
 * halves are taken, a glow as a hint, a button that cools down and fireworks. The stock deals from
 * the back of its list and hands the text to the handler given to Init. Tiles come from a pool, so
 * OnRecycle has to undo whatever a round left on them. Cooling and fireworks each count time in
 * their own update.
 */
#include "app/games/units604-605/WordPieces.h"

#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/games/units604-605/ProcessBlock.h"
#include "engine/anim.h"
#include "engine/particles.h"
#include "engine/random.h"

namespace app {

static const Color grayColor("#B9B9B9"), tipsColor("#A0F3E5");

static std::string characterOf(const std::string& half, int index) {  // in the font in which it is taught
  // Index 0 gives the first character, any other index all that follows it. An empty half gives
  // empty text without tags.
  const std::string first = StringHelper::Left(half, 1);
  return half.empty() ? "" : "<s>" + (index == 0 ? first : half.substr(first.size())) + "</s>";
}

// ---- hints ----

void ITipsableT604L5::ShowTips() {
  // An earlier glow is ended first, so that the colour kept in unmarked is the plain one and not
  // one halfway to the hint.
  HideTips();
  glowing = tween(Face(), 1).colorTo(tipsColor).yoyo(-1);
  unmarked = Face().get<Picture>().tint;
  Face().anim().play("pulse", Loop);
}
void ITipsableT604L5::HideTips() {
  // unmarked holds a valid colour only while a glow runs; without this check a tile would get an
  // old tint.
  if (!glowing.running()) return;
  glowing.stop();
  Face().anim().reset();
  Face().get<Picture>().tint = unmarked;
}

// ---- a tile ----

void WordsT604L5::ShowContent(const std::string& half) {
  content = half;
  setText(node("Content"), characterOf(half, 0) + (isHor ? " " : "\n") + characterOf(half, 1));
}
void WordsT604L5::SetInterable(bool active, bool isToAnswer) {
  node().get<Button>().setEnabled(active);
  if (!isToAnswer) SetColor(active ? Color() : grayColor);
}
void WordsT604L5::AddClickAction(Handler<> action, bool isClearPre) {
  Signal<>& click = node().get<Button>().click;
  if (isClearPre) click.clear();
  click.add(std::move(action));
}
void WordsT604L5::OnRecycle() {
  content.clear();
  // Comes before all tweens are stopped, since HideTips puts the tint back only while the glow is
  // still running.
  HideTips();
  Tween::stopAll(node());
  SetInterable(true);
  node().scale = {1, 1, 1};
}

// ---- the stock ----

std::vector<Ref<Node>> GetRoundSelectList(Node& select) {
  std::vector<Ref<Node>> round;
  for (const Vec way : {Vec{0, -1}, Vec{0, 1}, Vec{-1, 0}, Vec{1, 0}})
    if (const Ref<Node> neighbour = Input::neighbour(select, way)) round.push_back(neighbour);
  return round;
}

void WordsCacheT604L5::Init(Handler<std::string> take) {
  taken = std::move(take);
  node().get<Button>().click.add({this, &WordsCacheT604L5::OnClick});
}
void WordsCacheT604L5::Clear() {
  HideTips();
  node().setActive(true);
  isLeft = true;
  cacheWords.clear();
}
void WordsCacheT604L5::RandomCacheWords() {
  Random::mix(cacheWords);
  // ShowCache has already turned isLeft for the next half. Going back to the side on show keeps it
  // in place: if left is shown, isLeft is false by now and becomes true again.
  isLeft = isShownLeft;
  ShowCache(true);
}

void WordsCacheT604L5::OnClick() {
  if (ProcessBlock::Instance().IsBlock(BlockLayerGameView) || cacheWords.empty()) return;
  taken(cacheWords.back());
  // With the last half gone the stock is hidden, so the focus moves to a neighbour while this node
  // is still active and can be searched from.
  if (cacheWords.size() == 1)
    if (const std::vector<Ref<Node>> round = GetRoundSelectList(node()); !round.empty()) Input::focus = round[0];
  cacheWords.pop_back();
  ShowCache(true);
}

// Shows the last half and, under it, the one before, on the other side. isChange turns the side
// for the next call; an empty stock hides itself and leaves the sides as they are.
void WordsCacheT604L5::ShowCache(bool isChange) {
  if (cacheWords.empty()) return node().setActive(false);
  isShownLeft = isLeft;
  node("Left").setActive(isLeft);
  node("Right").setActive(!isLeft);
  const std::string below = cacheWords.size() > 1 ? cacheWords[cacheWords.size() - 2] : "";
  node("BG").setActive(!below.empty());
  const std::string shown[] = {characterOf(GetContent(), 0), characterOf(GetContent(), 1), characterOf(below, isLeft)};
  for (size_t i = 0; i < std::size(shown); ++i) setText(*Face().children().at(i), shown[i]);
  if (isChange) isLeft = !isLeft;
}

// ---- cooling down ----

void CDBtnT604L5::InitBtn(float seconds) {
  cd = seconds;
  oriSprite = imageOf(node());
}
void CDBtnT604L5::StartCountDown(bool isReset, float startTime) {
  isStart = true;
  if (isReset) addTime = startTime;
  // Without a reset the time goes on from where it stood, so a button that has cooled stays ready.
  SetCooling(addTime <= cd);
}
void CDBtnT604L5::update() {
  if (!isStart || !isCD) return;
  addTime += float(Time::delta);
  SetCooling(addTime <= cd);
}
void CDBtnT604L5::SetCooling(bool cools) {
  isCD = cools;
  tips->setActive(cools);
  // Rounded up: with 8 seconds to cool and 0.5 gone it shows 8, and 0 only when the time is up.
  cdText->text = std::to_string(cools ? int(std::ceil(cd - addTime)) : 0);
  imageOf(node()) = cools ? cdSprite : oriSprite;
}

// ---- fireworks ----

void YanHuaT604L5::SetPlayState(bool isPlay) {
  ps->setActive(false);
  node().setActive(isPlay);
}
void YanHuaT604L5::update() {
  addTime += float(Time::delta);
  if (addTime <= intervalTime) return;
  addTime = 0;
  ps->position = {Random::real(-550, 550), Random::real(-300, 300)};
  // SetPlayState leaves the particles off, so the first time they are switched on; after that they
  // are active and need a burst.
  if (ps->active()) ps->get<Particles>().burst();
  else ps->setActive(true);
  SoundMgr::Instance()->PlayClip("T604L5Fireworks" + std::to_string(Random::between(1, 2)));
}

COMPONENT(WordsT604L5)
COMPONENT(WordsCacheT604L5)
COMPONENT(CDBtnT604L5)
COMPONENT(YanHuaT604L5)

}  // namespace app
