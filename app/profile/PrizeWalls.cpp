// The personal centre's tabs of medals, achievements and gifts: all there is to win, and bright what was won.
#include <algorithm>

#include "app/account/PropManager.h"
#include "app/data/BuiltinTables.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/report/PrizeArt.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/controls.h"
#include "engine/lists.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

// A subclass gives the prize type, the page code and GetOwned. The path is start, GetOwned, Build,
// then Fill once for each prize; Fill is the step a subclass changes to dress or wire its cell
// differently.
class PrizeWall : public Component {
 public:
  Ref<ScrollView> view;
  Ref<Node> cell, ConditionPanel;
  Ref<Text> count, conditionText;
  FIELDS(Component, view, cell, ConditionPanel, count, conditionText)

  void shown() override { WebMgr::AddAccessLog(pageCode); }
  // GetOwned answers through a handler, so the cells are not made here but when the answer comes;
  // until then the wall has none.
  void start() override {
    GetOwned(whileAlive(this, [this](const Ids& owned) { Build(owned); }));
  }
  void late() override;

 protected:
  using Ids = std::vector<int>;
  PrizeWall(const char* type, const char* pageCode) : type(type), pageCode(pageCode) {}
  virtual void GetOwned(Handler<const Ids&> done) = 0;
  virtual void Fill(Node& bg, int id, bool isOwned);
  void ShowCondition(Node& bg, int id);

 private:
  void Build(const Ids& owned);
  const char *const type, *const pageCode;
  // Empty until the first tap on a prize that shows its condition; late() leaves the bubble alone
  // while it is.
  Ref<Node> asked;  // what the bubble speaks of
  Tween conditionTween;
};

// The cells come from the prize table, not from what is owned, so unwon prizes show too. An owned
// id that the table lacks gets no cell and is not counted: owned 3 and 99 against a table of 1, 2,
// 3 reads 1 / 3.
void PrizeWall::Build(const Ids& owned) {
  const PrizeJsonMgr& prizes = *PrizeJsonMgr::Instance();
  const std::vector<std::string> paths = prizes.GetAllPath(type);
  int won = 0;
  for (const std::string& path : paths) {
    const int id = prizes.GetId(type, path);
    const bool isOwned = isAmong(owned, id);
    won += isOwned;
    Node& made = cell->clone(view->content());
    // The clone is switched on by itself, so the template can stay hidden in the scene.
    made.setActive(true);
    made.child("earned").setActive(isOwned);
    setText(made.child("nameText"), prizes.GetNameById(id));
    Fill(made.child("bg"), id, isOwned);
  }
  count->text = "已经得到 " + std::to_string(won) + " / " + std::to_string(paths.size());
}

void PrizeWall::Fill(Node& bg, int id, bool isOwned) {
  showPrize(bg.child("itemBG"), id, isOwned);
  // bg is held by reference, which works because the handler sits on that same node. An override
  // that skips this Fill must add a click handler of its own.
  UIEventManager::AddOnClickHandler(bg, [this, &bg, id] { ShowCondition(bg, id); });
}

void PrizeWall::late() {  // the bubble keeps to its prize while the wall moves
  constexpr float above = 75, farthest = 300;
  if (!asked) return;
  // The world position is set first and then corrected in the panel's own coordinates. As it is
  // set afresh on each call, the 75 does not add up: a local place of 420, 40 becomes 300, 115
  // each time.
  ConditionPanel->setWorldPosition(asked->worldPosition());
  Vec& place = ConditionPanel->position;
  place.x = std::clamp(place.x, -farthest, farthest);
  place.y += above;
}

void PrizeWall::ShowCondition(Node& bg, int id) {
  constexpr float size = 0.8f;
  constexpr double growing = 0.3, staying = 2;
  // An earlier bubble may still be growing or waiting to vanish; left running, it would change the
  // scale of the new one.
  conditionTween.stop();
  conditionText->text = PrizeJsonMgr::Instance()->GetIntroById(id);
  ConditionPanel->scale = {};
  asked = bg;
  // The second tween goes into the same member, so that a new tap can stop the waiting stage as
  // well. The bubble grows for 0.3 seconds, stands for 2 and vanishes at once, its last tween
  // having no length.
  conditionTween = tween(ConditionPanel, growing).scaleTo(size).then([this] {
    conditionTween = tween(ConditionPanel, 0).scaleTo(0).delay(staying);
  });
}

class MadalHallPanel : public PrizeWall {
 public:
  MadalHallPanel() : PrizeWall("medal", "QB_medal_column") {}

 private:
  void GetOwned(Handler<const Ids&> done) override { QB::Prop->GetOwnedMedal(ID::usrId, done); }
};
COMPONENT(MadalHallPanel)

// They stand along a path that goes up and down.
class AchievementPanel : public PrizeWall {
 public:
  AchievementPanel() : PrizeWall("achievement", "QB_achievement_column") {}

 private:
  void GetOwned(Handler<const Ids&> done) override { QB::Prop->GetOwnedAchieve(ID::usrId, done); }
  void Fill(Node& bg, int id, bool isOwned) override {
    constexpr float high = 110, low = -110;
    PrizeWall::Fill(bg, id, isOwned);
    // Cells are filled in the order of the table, so the first stands at 110, the second at -110,
    // the third at 110 again.
    bg.position.y = ++loadCount % 2 == 1 ? high : low;
  }
  int loadCount = 0;
};
COMPONENT(AchievementPanel)

// A gift stays wrapped until it is won.
class RewardPanel : public PrizeWall {
 public:
  RewardPanel() : PrizeWall("gift", "QB_gift_column") {}

 private:
  void GetOwned(Handler<const Ids&> done) override { QB::Prop->GetOwnedGift(ID::usrId, done); }
  void Fill(Node& bg, int id, bool isOwned) override {
    bg.child("defaultBG").setActive(!isOwned);
    // An unwon gift leaves before showPrize, so its picture is not set, and a tap tells the
    // condition in the bubble.
    if (!isOwned) return UIEventManager::AddOnClickHandler(bg, [this, &bg, id] { ShowCondition(bg, id); });
    showPrize(bg.child("itemBG"), id, true);
    // A won gift opens a window in place of the bubble. The handler keeps just the id and looks up
    // the texts when tapped.
    UIEventManager::AddOnClickHandler(bg, [id] {
      const PrizeJsonMgr& prizes = *PrizeJsonMgr::Instance();
      PanelMgr::Open(UIPanelType::GiftPop, {prizes.GetNameById(id), prizes.GetIntroById(id), prizes.GetDetailById(id),
                                            prizes.GetPathById(id)});
    });
  }
};
COMPONENT(RewardPanel)

}  // namespace app
