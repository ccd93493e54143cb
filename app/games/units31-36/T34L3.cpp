// Counting balls: red and green ones fly at a basket from both sides, and some drop in. Of which colour are there more?
#include "app/core/SoundMgr.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/physics.h"

namespace app {

enum class QiuType { Hong, Lv };

// A ball has two forms: its own circle meets other balls, and its child "core" meets the basket.
struct Qiu : Component {
  QiuType type = QiuType::Hong;
  FIELDS(Component, type)

  void QiuInit(Handler<QiuType> onEnter, Ref<Node> parent) {
    counts = std::move(onEnter);
    enterParent = parent;
    node("core").get<Collider>().begin.add([this](Collider& other) { Touches(other.node().name()); });
  }

 private:
  void Touches(const std::string& part) {
    constexpr float caught = 0.25f;  // the net takes the rest of its speed
    if (part == "hou" && node().parent() != enterParent.get()) node().moveTo(enterParent);
    if (part != "QiuEnter" || enterStep > 0) return;
    ++enterStep;
    counts(type);
    RigidBody& body = node().get<RigidBody>();
    body.velocity = body.velocity * caught;
    Collider& core = node("core").get<Collider>();
    core.meets |= 1 << core.layer;  // in the basket all lie side by side
  }

  Handler<QiuType> counts;
  Ref<Node> enterParent;
  int enterStep = 0;
};
COMPONENT(Qiu)

struct GamePrimaryT34L3 : ZupGameBasePanel {
  std::vector<Ref<Node>> templates;  // the first is red, the others are green
  Ref<Node> Parent, lankuang, EnterParent, qian, QiuInfo, HongText, LvText, tiban, throwers;
  Ref<Physics> court;
  FIELDS(ZupGameBasePanel, templates, Parent, lankuang, EnterParent, qian, QiuInfo, HongText, LvText, tiban, throwers,
         court)

  struct QiuPosInfo {
    Vec oriPos, oriVelocity;
  };
  struct Throws {
    int least, most;  // balls of each colour
    double shortestGap, longestGap;
    double spread;
  };
  static constexpr Throws throws[] = {{4, 7, 0.25, 0.5, 1}, {5, 9, 0.15, 0.3, 2}, {7, 12, 0.1, 0.25, 3}};

  std::vector<QiuPosInfo> qiuPosInfoList;
  int hongQiuCount = 0, lvQiuCount = 0;

  GamePrimaryT34L3() {
    pace.next = pace.again = 4;
    tipMaxTime = HUGE_VAL;
  }

  // Wider screens throw higher. Gravity follows, so that the balls come down at the basket on each of them.
  Routine GameStart() override {
    constexpr float usualShape = 16.f / 9, usualGravity = 12.5f, flight = 1.45f, liftOfShape = 3.4f;
    const float shape = node().size.x / node().size.y, lift = shape * liftOfShape + 5.5f;
    qiuPosInfoList = {{{700, -200}, {-6.3f, lift}}, {{-700, -200}, {6.3f, lift}}};
    court->gravity.y = -usualGravity - 2 * (shape - usualShape) * liftOfShape / flight;
    co_return;
  }

  Routine RefreshGame() override {
    hongQiuCount = lvQiuCount = 0;
    ShowCounts();
    lankuang->position = {};
    lankuang->alpha = 0;
    tween(lankuang, 2).fadeTo(1);
    Ask("数一数，哪些球进了筐！", introduction(1));
    co_await seconds(5.5);
    co_await CreateQiu();
    Say("EffectMove2");
    co_await seconds(1);
    Ask("筐里哪种颜色的球多？", introduction(2));
    SetChoices(*tiban);
    co_await seconds(1);
    co_await tween(tiban, 1).yTo(-230);
    co_await Choose();
    const bool isRight = chosen == right;
    chosen->anim().play(isRight ? "huidazhengque" : "huidacuowu");
    co_await ResultCor(isRight);
  }

  Routine CreateQiu() {
    const Throws& row = throws[gameIndex];
    int reds = Random::between(row.least, row.most), greens = Random::between(row.least, row.most);
    for (int thrown = 0; reds + greens > 0;) {
      const size_t kind = size_t(Random::between(0, int(templates.size()) - 1));
      int& left = kind == 0 ? reds : greens;
      if (left == 0) continue;
      --left;
      Throw(*templates[kind], thrown++, row.spread);
      co_await seconds(Random::real(row.shortestGap, row.longestGap));
    }
  }

  void Throw(const Node& kind, int before, double spread) {
    const size_t side = size_t(before + 1) % 2;
    const QiuPosInfo& from = qiuPosInfoList[side];
    Node& ball = Staging::spawn(kind, *Parent, from.oriPos);
    ball.get<Qiu>().QiuInit({this, &GamePrimaryT34L3::QiuEnter}, EnterParent);
    ball.get<RigidBody>().velocity = from.oriVelocity + Vec{Random::real(-spread, spread), 0};
    if (before % 3 == 0) ball.get<Collider>().setEnabled(false);  // it flies through the others
    throwers->children()[side]->anim().play("gongji");
    SoundMgr::Instance()->PlayClip("T34L3FaSheQiu", false, 0.5f);
  }

  void QiuEnter(QiuType type) {
    if (type == QiuType::Hong) ++hongQiuCount;
    else ++lvQiuCount;
    ShowCounts();
  }
  void ShowCounts() {
    setText(*HongText, "红色球=" + std::to_string(hongQiuCount));
    setText(*LvText, "绿色球=" + std::to_string(lvQiuCount));
    right = tiban->children()[hongQiuCount > lvQiuCount ? 0 : hongQiuCount == lvQiuCount ? 1 : 2];
  }

  Routine ResultCor(bool isRight) {
    constexpr float seenThrough = 55.f / 255;
    QiuInfo->position = {-68.1f, -100};
    tween(QiuInfo, 1.2).yTo(50).fadeTo(1);
    tween(qian, 1).fadeTo(seenThrough);
    co_await seconds(1.4);
    chosen = QiuInfo->nth(0);  // beside a card the mark would lie on the next one
    Answer(isRight);
    after(1, {this, &GamePrimaryT34L3::ClearAway});
  }
  void ClearAway() {
    tween(QiuInfo, 1).fadeTo(0);
    qian->alpha = 1;
    EnterParent->destroyChildren();
    Parent->destroyChildren();
    tween(lankuang, 0.5).yTo(-600);
    tween(tiban, 1).yTo(-620);
    Say("EffectMove2");
  }
};
COMPONENT(GamePrimaryT34L3)

}  // namespace app
