// Finding pictures: a strip shows four things, and the child finds them on a large board, by finger or with a ring that
// the arrow keys move. The lesson and the challenge say what is sought, and what a wrong tap costs. The scene:
// search_boards.lua.
#pragma once
#include "app/games/common/Staging.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/GameFamilies.h"
#include "app/ui/InputMgr.h"
#include "engine/world.h"

namespace app {

class FindPictureGame : public ZupGameBasePanel {
 public:
  std::vector<Ref<Node>> tiList, FindImg;
  Ref<Node> guangquan_lv, huidazhengque_texiao, copies, notThis;
  Ref<ScreenWipe> HuanChangStill;
  FIELDS(ZupGameBasePanel, tiList, FindImg, guangquan_lv, huidazhengque_texiao, copies, notThis, HuanChangStill)

  void start() override {
    ZupGameBasePanel::start();
    for (const Ref<Node>& ti : tiList) {
      ti->child("BG").add<Touch>().click.add([this] { MissBesideAll(Input::pointer().place * (1 / World::unit)); });
      for (Node* slot : ti->child("tiban").children()) ShowWhenTouched(slot->child("picture"));
      for (const Ref<Node> spot : ti->child("Btns").children()) {
        spot->add<Touch>().click.add([this, spot] { BtnClick(spot); });
        spot->get<Picture>().tint = RestingColor(ti);
      }
    }
  }

 protected:
  static constexpr int sought = 4;
  float ringHeight = 290;  // how far up and down the ring goes

  FindPictureGame() { showsHow = false; }  // a hand over the board would point at something

  virtual std::vector<int> DrawAnswers(Node& /*ti*/, int spots) { return Random::distinct(sought, 0, spots - 1); }
  virtual void WrongTap() { Say("EffectError2"); }
  virtual void OnTap() {}
  virtual void OnAllFound() {}

  Routine RefreshGame() override {
    const bool follows = !std::exchange(isFirst, false);
    if (follows) HuanChangStill->PlayEffect();
    SetBoard();
    if (follows) co_await seconds(1);
    after(1, [this] { Ask("找出左边的四样东西！", "PrimaryIntroduceT35L4"); });
    co_await Act();
  }

  void GameUpdate() override {
    Input::focus = {};  // the keys are the ring's, and lead to no button
    guangquan_lv->setActive(ByRemote());
    MoveRing();
    if (InputMgr::GetKeyDown(KeyCodeInput::Enter)) PressRing();
  }

 private:
  struct Answer {
    Ref<Node> spot, slot;
  };

  // On the first board the spots are the things; on the others they lie unseen on a picture that shows them.
  Color RestingColor(Ref<Node> ti) const { return {1, 1, 1, ti == tiList.front() ? 1.f : 0.f}; }
  Ref<Node> board() const { return tiList[size_t(gameIndex) % tiList.size()]; }

  void SetBoard() {
    for (const Ref<Node>& ti : tiList) ti->setActive(ti == board());
    const std::vector<Node*>& spots = board()->child("Btns").children();
    Node& strip = board()->child("tiban");
    curAnswerList.clear();
    for (const int index : DrawAnswers(*board(), int(spots.size()))) {
      const Answer answer = {spots[size_t(index)], strip.children()[curAnswerList.size()]};
      Node& picture = answer.slot->child("picture");
      imageOf(picture) = imageOf(*answer.spot);
      picture.rotation = answer.spot->rotation;
      answer.slot->child("Correct").setActive(false);
      curAnswerList.push_back(answer);
    }
    right = curAnswerList.front().spot;
    for (Node* spot : spots) spot->interactable = true;
    for (const Ref<Node>& mark : FindImg) mark->get<Picture>().filled = 0;
    copies->destroyChildren();
    strip.position.x = -900;
    tween(strip, 1).xTo(-590);
    Say("EffectMove2");
    guangquan_lv->position = {};
  }

  void MoveRing() {
    constexpr float moveSpeed = 350, ringWidth = 580;
    Vec& place = guangquan_lv->position;
    const float step = moveSpeed * float(Time::delta);
    if (!IsControl()) return;
    if (Input::held(Key::Left) && place.x > -ringWidth) place.x -= step;
    if (Input::held(Key::Right) && place.x < ringWidth) place.x += step;
    if (Input::held(Key::Up) && place.y < ringHeight) place.y += step;
    if (Input::held(Key::Down) && place.y > -ringHeight) place.y -= step;
  }
  void PressRing() {
    const auto isUnder = [this](Ref<Node> spot) {
      constexpr float reach = 50;
      return lengthOf(guangquan_lv->frame().in(spot->worldPosition())) < reach;
    };
    for (const Answer& answer : curAnswerList)
      if (isUnder(answer.spot)) return BtnClick(answer.spot);
    for (const Ref<Node> spot : board()->child("Btns").children())
      if (spot->interactable && isUnder(spot)) return BtnClick(spot);
    WrongTap();
  }

  void BtnClick(Ref<Node> spot) {
    if (!IsControl()) return;
    OnTap();
    const auto found = std::ranges::find(curAnswerList, spot, &Answer::spot);
    if (found == curAnswerList.end()) {
      ShakeHead(spot);
      return WrongTap();
    }
    const Answer answer = *found;
    curAnswerList.erase(found);
    right = curAnswerList.empty() ? Ref<Node>() : curAnswerList.front().spot;
    spot->interactable = false;
    const Ref<Picture> mark = FindImg.at(curAnswerList.size())->get<Picture>();
    mark->node().setWorldPosition(spot->worldPosition());
    tween(mark->node(), 0.5).vary(0, 1, [mark](float part) { mark->filled = part; });
    huidazhengque_texiao->setWorldPosition(spot->worldPosition());
    Staging::restart(*huidazhengque_texiao);
    Say("T35L4Found");
    CreateImg(answer, curAnswerList.empty());
  }

  Routine MissBesideAll(Vec worldPlace) {
    WrongTap();
    notThis->setWorldPosition(worldPlace);
    Staging::restart(*notThis);
    co_await seconds(0.6);
    notThis->setActive(false);
  }

  // A child that touches what is sought, where it is shown, sees that it is meant.
  void ShowWhenTouched(Ref<Node> picture) {
    picture->solid = true;
    picture->add<Touch>().click.add([=, this] {
      SoundMgr::Instance()->PlayEffectSelect();
      Staging::pulse(*this, picture);
    });
  }

  // "Not this one": the thing itself says so, larger than on the picture below it.
  Routine ShakeHead(Ref<Node> spot) {
    if (spot->scale.x > 1) co_return;  // it does already
    const Color resting = spot->get<Picture>().tint;
    notThis->setWorldPosition(spot->worldPosition());
    Staging::restart(*notThis);
    spot->get<Picture>().tint = {};
    spot->scale = {1.25f, 1.25f, 1};
    co_await tween(spot, 0.6).shake({12, 0}, 6);
    spot->scale = {1, 1, 1};
    spot->get<Picture>().tint = resting;
    notThis->setActive(false);
  }

  Routine CreateImg(Answer answer, bool isLast) {
    if (isLast) {
      CloseCtrl();
      OnAllFound();
    }
    co_await seconds(0.5);
    const Ref<Node> go = copies->add("go");
    go->add<Picture>().image = imageOf(*answer.spot);
    go->size = answer.spot->size;
    go->rotation = answer.spot->rotation;
    go->setWorldPosition(answer.spot->worldPosition());
    co_await tween(go, 1)
        .worldTo(answer.slot->worldPosition())
        .scaleTo(answer.slot->child("picture").size.x / go->size.x);
    go->destroy();
    answer.slot->child("Correct").setActive(true);
    if (isLast) Correct();
  }

  // ---- the hint: what is still sought blinks red ----

  void DoTipContent() override {
    for (const Answer& answer : curAnswerList) {
      answer.spot->get<Picture>().tint = {};
      tween(answer.spot, 1.5).colorTo({1, 0, 0}).yoyo(-1);
      tipsBtnList.push_back(answer.spot);
    }
  }
  void StopTipContent() override {
    ZupGameBasePanel::StopTipContent();
    for (const Ref<Node>& spot : std::exchange(tipsBtnList, {})) {
      Tween::stopAll(*spot);
      spot->get<Picture>().tint = RestingColor(spot->parent()->parent());
    }
  }

  std::vector<Answer> curAnswerList;  // still to be found
  std::vector<Ref<Node>> tipsBtnList;
  bool isFirst = true;
};

}  // namespace app
