// Small trials of one thing each: a button, a reply, a tween, a timer, a scroll view, an order, a transition. And a
// tool.
#include <algorithm>
#include <cmath>
#include <ctime>
#include <sstream>

#include "app/core/GameEntry.h"
#include "app/demo/Demo.h"
#include "app/net/records/Accounts.h"
#include "app/script/Reach.h"
#include "app/ui/ScrollList.h"
#include "engine/files.h"
#include "engine/sound.h"
#include "engine/tween.h"

namespace app::demo {

struct Test : Component {  // what a button hears of a finger or the mouse
  Ref<Button> btn;
  FIELDS(Component, btn)
  void start() override {
    // The handlers capture nothing, so they do not depend on this component. The button itself
    // must have been set by the scene.
    btn->enter.add([] { Log::Error("onPointerEnter"); });
    btn->leave.add([] { Log::Error("onPointerExit"); });
    btn->down.add([] { Log::Error("onPointerDown"); });
    btn->up.add([] { Log::Error("onPointerUp"); });
  }
};

struct Test2048 : Component {  // reads what the voice platform says of a user
  static constexpr const char* sample =
      R"({"status": "0", "msg": "ok", "data": {"userId": "sample", "isPuzzleVip": true},
      "privileges": [{"name": "ai.zuvire.skills_edu.common", "endTimestamp": 1893456000}]})";
  static int64_t GetTimeStamp() { return time(nullptr); }

  // Parses the fixed sample above and sends no request. What is logged shows whether the names in
  // the reply reach the fields of the records.
  void start() override {
    ZuvireUserInfoResponse reply;
    fromJson(reply, sample);
    const ZuvireVipInfo& first = reply.privileges.at(0);
    const std::string ends = std::to_string(first.endTimestamp), isMember = reply.data.isPuzzleVip ? "True" : "False";
    Log::Info("GetZuvireUserInfo 小度返回信息：" + reply.data.userId + "  " + isMember + "  " + ends + "  " +
              first.name + "  " + ends + " time=" + std::to_string(GetTimeStamp()));
    // The name of the first privilege decides this; its end time is just printed.
    if (first.name == "ai.zuvire.skills_edu.common") Log::Info("当前有儿童成长会员");
  }
};

struct TestMoveAnim : Component {
  Ref<Node> go;
  FIELDS(Component, go)
  OPERATIONS(Component, Move)
  void update() override {
    if (Input::pressed(Key::P)) Move();
  }
  void Move() {
    // Both positions are logged before the tween begins, so they show where the move sets out
    // from.
    Log::Info(textOf(go->worldPosition()));
    Log::Info(textOf(go->position));
    tween(go, 2).moveTo({});
  }
};

struct ScrollViewTest : Component {  // moves a thing between two marks, across by one curve and up by another
  Ref<Node> target, from, to;
  Ease xcurve = Ease::OutBack, ycurve = Ease::InQuad;
  void fields(FieldList& list) override {
    // Written out because the scene calls the marks start and end, while the members are from and
    // to. The names and the members must stay in the same order.
    list.add("target, start, end, xcurve, ycurve", {target, from, to, xcurve, ycurve});
  }
  OPERATIONS(Component, Move, MoveOtherwise)
  void update() override {
    if (Input::pressed(Key::Space)) MoveOtherwise();
  }
  void Move() { MoveBy(xcurve, ycurve); }
  // The same way with the curves swapped: by default InQuad across and OutBack up.
  void MoveOtherwise() { MoveBy(ycurve, xcurve); }
  void MoveBy(Ease across, Ease up) {
    // Puts the thing back at the first mark, so that every run begins there.
    target->setWorldPosition(from->worldPosition());
    // One tween for each axis, since a single one would give both the same curve.
    tween(target, 1).xTo(to->position.x).ease(across);
    tween(target, 1).yTo(to->position.y).ease(up);
  }
};

struct JvkTest001 : Component {  // a timer and a clip; and the sums of a grid that scrolls
  std::vector<std::shared_ptr<QBScrollData>> m_data;
  Ref<ScrollView> scrollRect;
  // In paddingH and paddingV the x and the y are the paddings of two opposite sides, not a point;
  // InitContent adds them up.
  Vec viewSize, contentSize, showNum{1, 1}, itemSize, spaceSize, paddingH, paddingV;
  FIELDS(Component, scrollRect, viewSize, contentSize, showNum, itemSize, spaceSize, paddingH, paddingV)
  OPERATIONS(Component, Init)

  void start() override {
    Log::Error("xxxxxxxxx");
    QB::Timer->doOnce(3000, {this, &JvkTest001::OnTime});
  }
  void OnTime() {
    Log::Error("time");
    Sound::play("T36L2ZJAttack2");
  }
  void Init() {
    InitView();
    InitContent();
  }
  void InitView() { viewSize = scrollRect->node().size; }
  // The rows are the items divided by the columns, rounded up, so showNum.x must not be 0. There
  // is one gap fewer than there are cells, hence the last subtraction. Ten items of 100 by 100 in
  // 3 columns, with gaps of 10 and no padding, make 4 rows and a content of 320 by 430.
  void InitContent() {
    const Vec cells{showNum.x, std::ceil(float(m_data.size()) / showNum.x)};
    contentSize = Vec{paddingH.x + paddingH.y, paddingV.x + paddingV.y} + (itemSize + spaceSize) * cells - spaceSize;
  }
};

class JvkTeset002 : public Component {  // a button scrolls its own list
  static constexpr float screenHeight = 720, speed = 500;

  void wake() override {
    scrollRect = node("Scroll View").get<ScrollView>();
    Node& btn = scrollRect->node("Items/Button");
    onClick(btn, {this, &JvkTeset002::OnBtnClick});
    tween(btn, 1.25).scaleTo(1.25f).ease(Ease::Linear).yoyo(-1);
  }
  void OnBtnClick() {
    // The target is the offset at which the last screenful shows: a content 2000 high gives 1280.
    const float height = scrollRect->content().size.y, from = scrollRect->offset().y, to = height - screenHeight;
    const float loopTime = (to - from) / speed;
    for (const float value : {height, to, from, loopTime}) Log::Error(std::to_string(value));
    // An earlier move must end first, or two of them would set the offset in turn.
    moving.stop();
    moving = Move(from, to, loopTime);
  }
  Routine Move(float from, float to, float loopTime) {
    for (float curTime = 0; curTime < loopTime;) {
      curTime += float(Time::delta);
      scrollRect->scrollTo({0, std::lerp(from, to, std::min(curTime, 1.f))});
      Log::Info(std::to_string(curTime));
      co_await nextFrame();
    }
    // Lands exactly on the target, wherever the loop stopped. When the list is already there,
    // loopTime is 0, the loop is skipped and this is the one step taken.
    scrollRect->scrollTo({0, to});
  }
  Ref<ScrollView> scrollRect;
  Routine moving;
};

struct testBundle : Component {  // an order in which one value always comes last
  struct Person {
    int age = 0;
    // Ranks 20 above every other age, so the sample comes out as 10, 15, 18, 25, 20. Two ages of
    // 20 give 1 both ways round; the sort asks just for results below 0, so it takes them as equal
    // and its order stays consistent.
    int CompareTo(const Person& other) const {
      if (age == 20) return 1;
      if (other.age == 20) return -1;
      return (age > other.age) - (age < other.age);
    }
  };
  void start() override {
    std::vector<Person> people = {{10}, {20}, {25}, {15}, {18}};
    std::ranges::sort(people, [](const Person& a, const Person& b) { return a.CompareTo(b) < 0; });
    for (const Person& person : people) Log::Info(std::to_string(person.age));
  }
};

struct testbaiyechuang : Component {  // blinds close over its picture, in one second
  OPERATIONS(Component, Play, Normal)
  bool open = false;
  double startTime = 0;
  // Notes the start and leaves the motion to update. Playing again starts over from open blinds.
  void Play() {
    open = true;
    startTime = Time::realNow;
  }
  void Normal() { open = false; }
  void update() override {
    // The share of the second that has passed, held at 1: after a quarter of a second the slats
    // stand at 0.25 of their height. Once Normal has run this is 0, so the blinds open at once and
    // not gradually.
    const float closed = open ? float(std::min(Time::realNow - startTime, 1.)) : 0;
    for (Node* slat : node("slats").children()) slat->scale.y = closed;
  }
};

struct ani : Component {  // grows and shrinks by frames, not by seconds
  float scale = 1, speed = 0.01f;
  int dir = 1;
  void update() override {
    // A fixed step for each update, so the pace follows the frame rate. A time scale of 0 holds it
    // still. From 1 it takes about 100 frames to pass 2.
    scale += speed * float(Time::scale) * float(dir);
    node().scale = {scale, scale, scale};
    // The direction is set, not flipped, so a scale still beyond the bound on the next frame keeps
    // heading back.
    if (scale > 2) dir = -1;
    if (scale < 0.5f) dir = 1;
  }
};

// Turns a table of tab-separated values, up to its first empty line, into lines of source.
struct ParseLevelConfig : Component {
  std::string path = Files::dataPath() + "/Addressable.txt", writePath = Files::dataPath() + "/enemyCount.txt";
  FIELDS(Component, path, writePath)

  void start() override {
    std::string table, source;
    if (ownFile(path).empty() || ownFile(writePath).empty())  // a scene or a script may have come from a server
      return Log::Error("the table and its source lie among the app's own files");
    if (!Files::read(path, table)) return Log::Warn("there is no table " + path);
    // With a carriage return left in it, an empty line would not count as empty, and the loop
    // below would run past the end of the table.
    std::erase(table, '\r');
    std::istringstream rows(table);
    for (std::string row; std::getline(rows, row) && !row.empty();) {
      // A row of 1, 20 and 3 becomes "configInfo = new LevelConfigInfo(1,20,3);". The cells go in
      // as they stand, so a text needs its quotes in the table.
      std::ranges::replace(row, '\t', ',');
      source += " configInfo = new LevelConfigInfo(" + row + ");\n";
    }
    // A table without rows still writes its file, with nothing in it.
    Log::Error(Files::write(writePath, source) ? "解析完成" : "cannot write " + writePath);
  }
};

// ---- these only hold what a scene gives them ----

struct linePath : Record {
  std::vector<Vec> positions;
  FIELDS(Record, positions)
};
struct DisplayLinePath : Component {
  linePath path;
  FIELDS(Component, path)
};
struct SortByOrign : Component {
  float dis = 1;
  Ref<Node> orign;
  std::vector<Ref<Node>> objs;
  bool halfToOrign = false;
  FIELDS(Component, dis, orign, objs, halfToOrign)
};

COMPONENT(Test)
COMPONENT(Test2048)
COMPONENT(TestMoveAnim)
COMPONENT(ScrollViewTest)
COMPONENT(JvkTest001)
COMPONENT(JvkTeset002)
COMPONENT(testBundle)
COMPONENT(testbaiyechuang)
COMPONENT(ani)
COMPONENT(ParseLevelConfig)
COMPONENT(DisplayLinePath)
COMPONENT(SortByOrign)

}  // namespace app::demo
