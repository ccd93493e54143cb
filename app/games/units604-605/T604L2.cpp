// Shadows of goods drift behind a shop's blind; the child finds the goods among those on the counter.
#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/units604-605/GoodsRules.h"
#include "app/indie/FirstWords.h"
#include "app/indie/IndieLevelGame.h"
#include "app/ui/UIEventManager.h"
#include "engine/contacts.h"
#include "engine/random.h"
#include "engine/tween.h"
#include "engine/world.h"

namespace app {

// A shadow that drifts within its parent. CreateView takes it from the pool and calls Init; update
// then moves and turns it each frame until ClearView gives it back. The tint alone makes it a
// shadow, and the name of its image serves as its identity.
class GoodsItemsT604L2 : public RecycleGo {
 public:
  Ref<Picture> img;
  FIELDS(RecycleGo, img)

  void Init(const std::string& sprite, float startAngle, float move, float rotate) {
    // Neither part can be 0, so no shadow starts straight along a wall; both are positive, so each
    // one sets out towards the same quarter.
    const Vec way{Random::real(0.001f, 1), Random::real(0.001f, 1)};
    moveDir = directionOf(way);
    img->image = sprite;
    img->tint = "#33106B";
    img->node().rotation.z = startAngle;
    moveSpeed = move;
    rotateSpeed = rotate;
  }
  void ShowSprite() { img->tint = {}; }
  const std::string& GetSprite() const { return img->image; }

  void OnCreate() override {
    // Added here and not in Init, which runs again for each question and would add another
    // handler; two flips would cancel each other.
    node().get<Body>().begin.add([this](Body&) { moveDir.y *= -1; });  // where it meets another
  }
  void update() override {
    const float time = float(Time::delta);
    node().position += moveDir * (time * 2 * moveSpeed * World::unit);
    img->node().rotation.z += rotateSpeed * time * 20;
    Bounce(&Vec::x);
    Bounce(&Vec::y);
  }

 private:
  // A wall always sends it inwards, whichever way it was going: nothing can push it out.
  void Bounce(float Vec::*axis) {
    // room is how far the centre may go: a parent of 400 and a picture of 100 give 150. At 170 the
    // shadow is put back to 150 and its direction made negative, at -170 the reverse.
    const float room = (node().parent()->size.*axis - node().size.*axis * node().scale.x) / 2;
    float& place = node().position.*axis;
    if (std::abs(place) < room) return;
    moveDir.*axis = std::copysign(moveDir.*axis, -place);
    place = std::copysign(room, place);
  }
  Vec moveDir;
  float moveSpeed = 0, rotateSpeed = 0;
};

struct NaviBtnT604L2 : QEMBOButton {};

class AnswerBtnT604L2 : public IBtnSelect {
 public:
  Ref<Picture> goodsImg;
  Ref<Node> rightImg;
  FIELDS(IBtnSelect, goodsImg, rightImg)

  void Init(Handler<> clickAction, Handler<> selectAction) {
    node().get<NaviBtnT604L2>().click.add(std::move(clickAction));
    node().get<NaviBtnT604L2>().selected.add(std::move(selectAction));
  }
  void Check() { rightImg->setActive(true); }
  void Reset() {
    rightImg->setActive(false);
    goodsImg->image.clear();
    // CreateView links the first and the last shown button anew, so the old links must go before
    // that.
    UIEventManager::ClearNavi(node());
  }
  void ShowSprite(const std::string& sprite) { goodsImg->image = sprite; }
  const std::string& GetSprite() const { return goodsImg->image; }
  void Select() override { isSelected = true; }
  void Deselect() override { isSelected = false; }

  // It grows for the remote alone: who uses a finger would take the one large card for the answer.
  void update() override {
    const bool grows = isSelected && Input::focusShows;
    // The tween starts only when the state changes, not in each update. The state is worked out
    // here because focusShows may change while the selection stays.
    if (std::exchange(isLarge, grows) != grows) tween(node(), 0.3).scaleTo(grows ? 1.15f : 1);
  }

 private:
  bool isSelected = false, isLarge = false;
};

class GameViewT604L2 : public IndieGameView {
 public:
  std::vector<std::string> goodsSpriteList;
  std::vector<Ref<AnswerBtnT604L2>> answerBtns;
  Ref<Text> levelText, timeValueText, scoreText;
  Ref<Picture> timeFillImg;
  Ref<Node> correctImg, errorImg, mask;
  FIELDS(IndieGameView, goodsSpriteList, answerBtns, levelText, timeValueText, scoreText, timeFillImg, correctImg,
         errorImg, mask)
  float addTime = 0;

  void Init() override {
    for (const Ref<AnswerBtnT604L2> button : answerBtns)
      button->Init([=, this] { OnAnswerBtnClick(*button); }, [=, this] { curSelectBtn = button; });
  }

  void ShowView(int number) override {
    firstWords.SayOnce(*game, game->isChallangeModule);
    // In the challenge points add up from level to level until number 1 begins again; elsewhere
    // each level starts at 0.
    if (!game->isChallangeModule || number == 1) score = 0;
    level = number;
    scoreText->text = std::to_string(score);
    levelText->text = std::to_string(level);
    ClearView();
    levelConfig = config.GetLevelConfigInfo(level);
    CreateView();
    isGameOver = false;
    // This must be set before ResumeView, which puts the focus on it.
    curSelectBtn = answerBtns[0];
    ResumeView();
  }
  void PauseView() override { isInThisView = false; }
  void ResumeView() override {
    isInThisView = true;
    game->Music().PlayCustomBGM("T604L2Bgm");
    Input::focus = curSelectBtn->node();
  }

  void update() override {
    if (!isInThisView || isGameOver || firstWords.Last()) return;
    if (addTime < levelConfig.time) {
      addTime += float(Time::delta);
      return ShowTime();
    }
    // Set before Report, or update would report again in the next frame. Running out of time skips
    // the sign and the wait of ShowResult.
    isGameOver = true;
    Report(false);
  }
  void hidden() override { firstWords.Reset(); }

 private:
  void ClearView() {
    // This also drops a Report that ShowResult has put off, so that it cannot end the new level.
    stopAll();
    for (const Ref<GoodsItemsT604L2>& item : std::exchange(questionGoodsItemList, {}))
      game->pool->Recycle(item->node());
    for (const Ref<AnswerBtnT604L2>& button : answerBtns) button->Reset();
    correctImg->setActive(false);
    errorImg->setActive(false);
    findGoodsItemList.clear();
  }

  void CreateView() {
    constexpr float tilt = 15;
    addTime = 0;
    ShowTime();
    // The first questionImgCount entries become shadows; all entries, shuffled below, go on the
    // buttons. They have to differ, since goods are found by the name of their picture.
    std::vector<int> goods = drawGoods(levelConfig);
    for (size_t i = 0; i < size_t(levelConfig.questionImgCount); ++i) {
      GoodsItemsT604L2& item = game->pool->GetGo("GoodsItem", mask)->get<GoodsItemsT604L2>();
      item.Init(goodsSpriteList.at(size_t(goods[i])), float(levelConfig.startAngle) * tilt,
                float(levelConfig.moveSpeed), float(levelConfig.rotateSpeed));
      item.node().position = {Random::real(-200, 200), Random::real(-100, 100)};
      questionGoodsItemList.emplace_back(item);
    }
    // Without the shuffle the right answers would be the first buttons.
    Random::shuffle(goods);
    for (size_t i = 0; i < answerBtns.size(); ++i) {
      answerBtns[i]->node().setActive(i < goods.size());
      if (i < goods.size()) answerBtns[i]->ShowSprite(goodsSpriteList.at(size_t(goods[i])));
    }
    // Closes the shown buttons into a ring. goods may be neither empty nor longer than answerBtns,
    // or at() throws.
    Node &first = answerBtns[0]->node(), &last = answerBtns.at(goods.size() - 1)->node();
    AddNaviLeft(first, last);
    AddNaviRight(last, first);
  }

  void ShowTime() {
    const float left = std::max(0.f, levelConfig.time - addTime);
    // Rounding up shows 1 for the last 0.2 seconds, and 0 only when the time is over.
    timeValueText->text = std::to_string(int(std::ceil(left)));
    timeFillImg->filled = left / levelConfig.time;
  }

  void OnAnswerBtnClick(AnswerBtnT604L2& clickBtn) {
    if (isGameOver) return;
    const Ref<GoodsItemsT604L2> item = GetQuetionItem(clickBtn.GetSprite());
    if (!item) {
      SoundMgr::Instance()->PlayClip("T604L2Wrong");
      clickBtn.node().anim().play("shake");
      for (const Ref<GoodsItemsT604L2>& shadow : questionGoodsItemList) shadow->ShowSprite();
      return ShowResult(false);
    }
    // A second press on a found answer is dropped here, before it can score again: insert tells by
    // its second value whether the name was new.
    if (!findGoodsItemList.insert(clickBtn.GetSprite()).second) return;
    item->ShowSprite();
    item->node().toFront();
    clickBtn.Check();
    scoreText->text = std::to_string(++score);
    SoundMgr::Instance()->PlayClip("T604L2Right");
    if (findGoodsItemList.size() == questionGoodsItemList.size()) ShowResult(true);
  }

  Ref<GoodsItemsT604L2> GetQuetionItem(const std::string& spriteName) const {
    for (const Ref<GoodsItemsT604L2>& item : questionGoodsItemList)
      if (item->GetSprite() == spriteName) return item;
    return {};
  }

  void ShowResult(bool isCorrect) {
    // Stops the clock and the buttons for the second in which the sign is shown.
    isGameOver = true;
    Node& sign = *(isCorrect ? correctImg : errorImg);
    sign.scale = {0.5f, 0.5f, 1};
    sign.setActive(true);
    tween(sign, 0.2).scaleTo(1);
    after(1, [=, this] { Report(isCorrect); });
  }

  void Report(bool isCorrect) { game->ShowLevelResult({level, score, addTime, isCorrect}); }

  int level = 0;
  LevelConfigT604L2 config;
  LevelConfigT604L2::LevelConfigInfo levelConfig;
  std::vector<Ref<GoodsItemsT604L2>> questionGoodsItemList;
  std::set<std::string> findGoodsItemList;
  Ref<AnswerBtnT604L2> curSelectBtn;
  bool isGameOver = false, isInThisView = false;
  FirstWords firstWords{"T604L2NpcGuide"};
};

class GamePrimaryT604L2 : public IndieLevelGame {
  void FillRecord(IndieScoreInfo& record) override {
    constexpr int goodScore = 20;
    record.time = int(gameView->node().get<GameViewT604L2>().addTime);
    // A score of 20 counts as good, while isPass is set whatever the last result was.
    record.resultLevel = record.score >= goodScore;
    record.isPass = true;
  }
  void WriteResult(const LevelEnd& end, LevelResultView::Result& result) override {
    result.score = "积分: " + std::to_string(end.score);
  }
};

COMPONENT(GamePrimaryT604L2)
COMPONENT(GoodsItemsT604L2)
COMPONENT(NaviBtnT604L2)
COMPONENT(AnswerBtnT604L2)
COMPONENT(GameViewT604L2)

}  // namespace app
