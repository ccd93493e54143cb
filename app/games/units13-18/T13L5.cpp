// Parking: the child drives round a ring road, keeps clear of the traffic, and backs into a free bay.
#include "app/core/GlobalConfig.h"
#include "app/games/common/Steering.h"
#include "app/games/common/Wipes.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/games/units13-18/RingRoad.h"
#include "app/gameshell/MobileInputView.h"
#include "app/gameshell/Placing.h"
#include "engine/contacts.h"

namespace app {

struct GamePrimaryT13L5 : GuidedGame {
  static constexpr struct {
    double interval1, interval2;  // seconds between two cars
    float aiSpeed;
  } traffics[] = {{9, 12, 160}, {6, 8, 183}, {5, 5.1, 256}};
  static constexpr struct Road {
    int area;
    float heading;       // 1: to the right
    Vec entry;           // of the traffic,
    float end;           // and how far it goes
    int models[6];       // of which cars it is made
    int row[5];          // the parked cars, of which one has left
    const char* marker;  // of its bay
    float from, to;      // where the car may reverse
  } roads[] = {{1, 1, {-751, -280}, 830, {7, 8, 9, 10, 11, 12}, {7, 8, 9, 10, 11}, "quyu", -280, 470},
               {5, -1, {749, 280}, 800, {1, 2, 3, 5, 5, 2}, {6, 5, 4, 3, 2}, "quyu2", -475, 283}};
  static constexpr float besideBay = 50;
  static constexpr const char* engine = "T13L5Xingshi";

  Ref<Steering> steering;
  Ref<ScreenWipe> front;
  Ref<Node> daoche_spine, pengzhuang_spine, parked, traffic, arrows, totualFinger;
  FIELDS(GuidedGame, steering, front, daoche_spine, pengzhuang_spine, parked, traffic, arrows, totualFinger)

  RingRoadCar car;
  double untilNextCar = 0;
  const Road* nextRoad = roads;
  bool isWarned = false;
  bool beckons = false;
  enum { Stands, Drives, Reverses } state = Stands;
  Routine reversing;
  Tween manoeuvre;

  GamePrimaryT13L5() {
    pace = {.fadeOut = 3.7, .next = 4, .again = 2};
    startsAgain = true;
    slowestTempo = 0.5;
  }

  void start() override {
    daoche_spine->get<Body>().begin.add([this](Body& other) { IsTrigg(other.node()); });
    for (Node* key : node("MobileInputView").children()) key->setActive(GlobalConfig::Instance()->isMobilePlatform);
    GuidedGame::start();
  }

  Routine StartGame(int stage) override {
    if (TakePrologue()) co_await prologue();
    front->PlayEffect();
    AskLine(introduction());
    for (const Ref<Node>& other : childrenOf(*traffic)) other->destroy();
    for (Node* other : parked->children()) other->setActive(true);
    for (const Road& road : roads) FreeBay(road, Random::between(0, 4), stage == 1);
    pengzhuang_spine->setActive(false);
    car.BackToStart();
    arrows->showOnly(car.area());
    ShowKey(nullptr);
    ShowCar();
    AwaitNextCar();
  }

  void FreeBay(const Road& road, int hideID, bool isMarked) {
    Node& gone = Numbered("che_", road.row[hideID]);
    gone.setActive(false);
    node(road.marker).position = {gone.position.x, road.entry.y};
    node(road.marker).setActive(isMarked);
  }

  Routine AwaitAnswer() override {
    state = Drives;
    return Act();
  }

  // ---- driving ----

  void update() override {
    car.Pass(float(Time::delta));  // also after a crash: what speed is left then rolls it on at its next start
    GuidedGame::update();
  }
  void GameUpdate() override {
    if (state != Drives) return;
    MoveTraffic();
    OnChoiceGame1();
    const Road* road = ReverseRoad();
    ShowKey(road);
    if (road && steering->Fired()) reversing = Daocheruku(*road);
  }

  // Bright only where the car fits, for elsewhere it leads into a parked one. Beside a marked bay it also beckons.
  void ShowKey(const Road* road) {
    const bool fits = road && std::abs(car.place.x - node(road->marker).position.x) < besideBay;
    const bool isMarked = fits && node(road->marker).active();
    node("Attack").alpha = fits ? 1 : 0.6f;
    if (std::exchange(beckons, isMarked) == isMarked) return;
    if (isMarked) node("Attack").anim().play("pulse", Loop);
    else node("Attack").anim().reset();
  }

  void OnChoiceGame1() {
    constexpr float padBoost = 2;  // the keys on the screen drive so much faster than the remote's
    static constexpr struct {
      Way way;
      Key key;
      InputKeyCode code;
    } keys[] = {{Way::Up, Key::Up, InputKeyCode::Up},
                {Way::Down, Key::Down, InputKeyCode::Down},
                {Way::Right, Key::Right, InputKeyCode::Right},
                {Way::Left, Key::Left, InputKeyCode::Left}};
    const MobileInputView& pad = node("MobileInputView").get<MobileInputView>();
    const auto held = std::ranges::find_if(keys, [&](const auto& key) { return pad.GetKey(key.code); });
    const float passed = float(Time::delta);
    const bool wasTurning = car.isTurning();
    if (held == std::end(keys)) {
      car.Drive({}, passed);
    } else {
      car.Drive(held->way, Input::held(held->key) ? passed : passed * padBoost);
      if (car.area() != car.offRoad) arrows->showOnly(car.area());
    }
    if (car.isTurning() && !wasTurning) Say("T13L5Zhuanwan");
    ShowCar();
    Hum(engine, true, EngineVolume());
  }

  // The car's own by its speed, or that of the traffic by how near it is.
  float EngineVolume() const {
    constexpr float earshot = 720, slowingScale = 256;
    float volume = 0.5f * car.speed / (car.isSlowing() ? slowingScale : car.topSpeed);
    for (const Node* other : traffic->children())
      volume = std::max(volume, 1 - distanceBetween(other->position, car.place) / earshot);
    return volume;
  }

  void ShowCar() {
    daoche_spine->position = car.place + car.shake();
    daoche_spine->rotation.z = car.angle;
  }

  // ---- traffic ----

  void AwaitNextCar() {
    const auto& now = traffics[gameLayer - 1];
    untilNextCar = Random::real(now.interval1, now.interval2);
    nextRoad = &roads[Random::between(0, 1)];
  }

  // No other car sets out while the child's stands: in the first round, and before the child has set out itself.
  bool MayThink() const {
    return car.speed == 0 && !IsPk() && (gameLayer == 1 || car.place == RingRoadCar::startPlace);
  }
  static const Road& RoadOf(const Node& other) { return roads[other.position.y > 0]; }
  void MoveTraffic() {
    if (!MayThink()) untilNextCar -= Time::delta;
    WarnWhoStands();
    if (untilNextCar < 0) SendCar(*nextRoad);
    for (const Ref<Node>& other : childrenOf(*traffic)) {
      const Road& road = RoadOf(*other);
      other->position.x += road.heading * traffics[gameLayer - 1].aiSpeed * float(Time::delta);
      if (other->position.x * road.heading > road.end) other->destroy();
    }
  }

  // A child that stands in the traffic's way hears of it, and the hand presses the way out.
  void WarnWhoStands() {
    constexpr double inTime = 3.5;  // seconds
    const bool isInDanger = UntilHit() < inTime;
    isWarned &= isInDanger;
    if (!isInDanger || car.speed > 0) return;
    if (!std::exchange(isWarned, true)) Say("后面有车，快开！");
    BeginShowing();
  }
  double UntilHit() const {  // if the child's car stays where it is
    constexpr float length = 128, lane = 60;
    double least = HUGE_VAL;
    const auto comes = [&](const Road& road, float from, double setsOutIn) {
      const float way = (car.place.x - from) * road.heading - length;
      if (way > 0 && std::abs(car.place.y - road.entry.y) < lane)
        least = std::min(least, setsOutIn + way / traffics[gameLayer - 1].aiSpeed);
    };
    if (!MayThink()) comes(*nextRoad, nextRoad->entry.x, untilNextCar);
    for (const Node* other : traffic->children()) comes(RoadOf(*other), other->position.x, 0);
    return least;
  }
  void AimHand() override {  // into the marked bay beside it, or on round the ring: there it holds the key
    static constexpr const char* wayOn[] = {"Right", "Right", "Up", "Up", "Left", "Left", "Down", "Down"};  // by area
    if (beckons) presses = {"Attack"};
    else presses.assign(5, wayOn[car.area()]);
  }

  void SendCar(const Road& road) {
    AwaitNextCar();
    Say("T13L5Didi");
    Node& other = Numbered("che_", road.models[Random::between(0, 5)]).clone(traffic);
    other.position = road.entry;
    other.rotation.z = road.heading > 0 ? 0 : 180;
    other.setActive(true);
    other.anim().play("fade");
  }

  // ---- reversing, and crashes ----

  const Road* ReverseRoad() const {
    for (const Road& road : roads)
      if (car.area() == road.area && car.place.x >= road.from && car.place.x <= road.to) return &road;
    return nullptr;
  }

  void Halt() {
    CloseCtrl();
    Hum(engine, false);
  }

  Routine Daocheruku(Road road) {
    state = Reverses;
    Halt();
    SoundMgr::Instance()->PlayEffectConfirm();
    co_await BackIn(road.heading);
    state = Stands;
    tween(daoche_spine, 0.4).xTo(node(road.marker).position.x);  // into the middle of its bay
    Sparkle(*daoche_spine);
    Decide(true);
  }

  // A little forward, a quarter circle backwards, and straight into the bay beside which the car stood.
  Tween BackIn(float heading) {
    constexpr float radius = 90, depth = 60, lasts = 2.4f, quarter = pi / 2;
    const Vec from = daoche_spine->position;
    Say("T13L5Daoche");
    manoeuvre = tween(daoche_spine, lasts).ease(Ease::Linear).vary(0, 4, [=, this](float step) {
      const float ahead = eased(Ease::InOutSine, std::min(step, 1.f));
      const float bent = std::clamp((step - 1) / 2, 0.f, 1.f), straight = eased(Ease::OutQuad, std::max(step - 3, 0.f));
      const Vec way = {radius * (ahead - std::sin(bent * quarter)),
                       radius * (1 - std::cos(bent * quarter)) + depth * straight};
      daoche_spine->position = from + way * heading;
      daoche_spine->rotation.z = (heading > 0 ? 0 : 180) - 90 * bent;
    });
    return manoeuvre;
  }

  // Only the first touch of an attempt counts.
  Routine IsTrigg(Ref<Node> other) {
    if (std::exchange(state, Stands) == Stands) co_return;
    Halt();
    reversing.stop();
    manoeuvre.stop();
    pengzhuang_spine->position = (daoche_spine->position + other->position) * 0.5f;
    pengzhuang_spine->setActive(true);
    co_await at(0.1);
    Say("T13L5Zhuangche");
    co_await at(1);
    Decide(false);
  }

  // ---- the car parks once by itself ----

  Routine prologue() {
    constexpr int shownBay = 2;
    FreeBay(roads[0], shownBay, false);
    Present(node("tangtang_spine"), 6, "T13L5TangtangSay");
    co_await at(7);
    Tell(introduction(1));
    FreeBay(roads[0], shownBay, true);
    arrows->showOnly(arrows->children().front());
    co_await at(8);
    PointAt(node("Right"));
    co_await at(9.5);
    Hum(engine, true, 0.7f);
    arrows->hideChildren();
    tween(node("Right"), 0.25).scaleTo(0.85f).yoyo(12);
    co_await tween(daoche_spine, 3).xTo(110).ease(Ease::InOutQuad);
    Hum(engine, false);
    totualFinger->setActive(false);
    co_await at(14.5);
    PointAt(node("Attack"));
    co_await at(15.5);
    tween(node("Attack"), 0.25).scaleTo(0.85f).yoyo();
    totualFinger->setActive(false);
    BackIn(roads[0].heading);
    co_await at(19);
  }

  void PointAt(const Node& key) {
    const HandPose pose = handOn(key, node());
    totualFinger->rotation.z = pose.angle;
    totualFinger->setWorldPosition(pose.place);
    totualFinger->setActive(key.active());
  }
};
COMPONENT(GamePrimaryT13L5)

}  // namespace app
