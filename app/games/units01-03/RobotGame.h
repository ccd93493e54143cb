// The robot behind the conveyor belt, in the first four games of unit 3. A hatch shows what it wants, the belt brings
// things to choose from, and the hand on that side fetches the chosen one: into the hatch, or back to its place.
#pragma once
#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/gameshell/QuestionGame.h"
#include "engine/world.h"

namespace app {

class RobotGame : public QuestionGame {
 public:
  void start() override {
    conveyor = node("conveyor");
    hatch = node("tripe");
    wanted = hatch->child("wanted");
    for (const char* subject : {"subject_1", "subject_2", "subject_3"}) SetChoices(node(subject));  // shut until asked
    QuestionGame::start();
    Greet();
  }
  void late() override {
    for (const std::string side : {"left", "right"}) BendArm(side, side == "left" ? -1 : 1);
  }

 protected:
  Ref<Node> conveyor, hatch, wanted;
  double judgeWaiting = 1.5;  // seconds after the answer's effect

  // ---- the question ----
  Ref<Node> Slot(int number) const {
    return node("subject_" + std::to_string(mSubjectCount) + "/slot_" + std::to_string(number));
  }
  void SetWanted(const std::string& image) {
    imageOf(wanted->child("picture")) = image;
    wanted->position = {};
    wanted->scale = {1, 1, 1};
  }

  Routine MoveSubject(int question) {
    Say("T3L1Conveyor");
    const float way = node("subject_2").position.x;
    co_await tween(conveyor, 1.5).xTo(way * float(1 - question));
  }
  void OpenHatch(bool opens) {
    Say("T3L1Door");
    if (opens) NextQuestion();  // what the robot wants shows now
    const float side = hatch->size.x / (opens ? 1.3f : 4);
    tween(hatch->child("door_left"), 0.5).xTo(-side);
    tween(hatch->child("door_right"), 0.5).xTo(side);
  }

  // ---- the answer, when the hand shows it to the robot ----
  virtual void Take(Ref<Node> item) {  // into the hatch, beside what the robot wanted
    tween(wanted, 0.35).moveTo({-50, 0}).scaleTo(92 / wanted->size.x);
    tween(item, 0.35).moveTo({50, 0}).scaleTo(92 / item->size.x);
  }
  virtual void Refuse(Ref<Node> item) { item->anim().play("wrong"); }
  virtual void PutBack(Ref<Node>) {}

  Routine ShowAnswer(Ref<Node> slot, bool isCurrect) override {
    const Ref<Node> item = slot->child("item");
    const bool isLeft = slot->worldPosition().x < 0.1f;
    const Ref<Node> hand = node(isLeft ? "hand_left" : "hand_right");
    const Vec rest = hand->position, above = {0, item->size.y / 2 + 40};
    const Vec onBelt = slot->worldPosition() + above * (1 / World::unit);

    Say("T3L1Robot");
    co_await tween(hand, 0.9).worldTo(onBelt);
    Grip(hand, true);
    co_await seconds(0.3);
    item->moveTo(hand->child("hold"));
    co_await tween(hand, 1.1).moveTo(above + Vec{isLeft ? -250.f : 250.f, hatch->position.y});
    co_await at(3.5);

    if (isCurrect) {
      SoundMgr::Instance()->PlayEffectCurrect();
      item->moveTo(hatch->child("inside"));
      Take(item);
      Rejoice();
      co_await seconds(1);
      SoundMgr::Instance()->PlaySoundCorrect();
      OpenHatch(false);
    } else {
      SoundMgr::Instance()->PlayEffectError();
      Refuse(item);
      co_await seconds(1);
      SoundMgr::Instance()->PlaySoundError();
      PutBack(item);
      co_await tween(hand, 0.7).worldTo(onBelt);
      item->moveTo(slot);
      item->position = {};
    }
    Grip(hand, false);
    tween(hand, 0.5).moveTo(rest);
    co_await at(4.5 + judgeWaiting);
    if (isCurrect) item->setActive(false);
  }

 private:
  Routine Greet() {  // waves while the voice explains the game
    while (!gameContent->active()) co_await nextFrame();
    const Ref<Node> hand = node("hand_right");
    co_await tween(hand, 0.6).moveBy({30, 130});
    co_await tween(hand, 0.3).moveBy({56, 0}).yoyo(8);
    co_await tween(hand, 0.6).moveBy({-30, -130});
  }
  void Rejoice() {
    tween(node("head"), 0.15).moveBy({0, 12}).yoyo(6);
    node("bomb").setActive(true);
    node("bomb").anim().play("animation");
  }
  void Grip(Ref<Node> hand, bool closes) {
    tween(hand->child("finger_left"), 0.25).turnTo({0, 0, closes ? 4.f : -16.f});
    tween(hand->child("finger_right"), 0.25).turnTo({0, 0, closes ? -4.f : 16.f});
  }
  // A soft tube from the shoulder to wherever the hand is.
  void BendArm(const std::string& side, float outwards) {
    const Vec from = {outwards * 196, 50}, to = node("hand_" + side).position;
    const float slack = std::min(110.f, 0.6f * distanceBetween(to, from));
    const Vec rise = from + Vec{outwards * 0.7f * slack, 0.6f * slack}, fall = to + Vec{0, slack};
    std::vector<Vec> points;
    for (int i = 0; i <= 24; ++i) {
      const float t = float(i) / 24, s = 1 - t;
      points.push_back(from * (s * s * s) + rise * (3 * s * s * t) + fall * (3 * s * t * t) + to * (t * t * t));
    }
    node("arm_" + side).get<Shape>().points = points;
    node("arm_" + side + "/shine").get<Shape>().points = points;
  }
};

}  // namespace app
