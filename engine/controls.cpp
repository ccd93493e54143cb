#include "engine/controls.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/clock.h"
#include "engine/layout.h"
#include "engine/ui.h"
#include "engine/world.h"

namespace eng {

// ---- scroll view ----

static Vec clamped(Vec offset, Vec range) {
  return {std::clamp(offset.x, 0.f, range.x), std::clamp(offset.y, 0.f, range.y)};
}

Node& ScrollView::content() {
  if (content_ && content_->parent() == &node()) return *content_;
  content_ = {};
  for (Node* child : node().children())
    if (!content_ || child->name() == "content") content_ = child;
  if (!content_) content_ = node().child("content");
  return *content_;
}
Vec ScrollView::offset() const { return offset_; }
Vec ScrollView::range() {
  const Node& inner = content();
  const Vec room = inner.size * inner.scale - node().size;
  return {horizontal ? std::max(0.f, room.x) : 0, vertical ? std::max(0.f, room.y) : 0};
}
bool ScrollView::moving() const { return held_ || left_ > 0 || speed_ != Vec{}; }

void ScrollView::wake() {
  node().solid = true;  // a drag may begin between the buttons
  if (!node().has<Mask>()) node().add<Mask>();
  dragBegin.add([this] {
    held_ = true;
    left_ = 0;
    speed_ = {};
    Input::focus = {};  // the row under the finger was not meant
  });
  drag.add([this](Vec) { pull(Input::pointer().moved); });
  dragEnd.add([this] { letGo(); });
  place();
}

bool ScrollView::takesDrag() const {
  const Vec way = Input::pointer().place - Input::pointer().began, room = const_cast<ScrollView*>(this)->range();
  return std::abs(way.x) > std::abs(way.y) ? room.x > 0 : room.y > 0;
}
void ScrollView::pull(Vec way) {
  const Vec room = range(), past = offset_ - clamped(offset_, room);
  Vec moved{horizontal ? -way.x : 0, vertical ? way.y : 0};
  if (past != Vec{}) moved = moved * 0.4f;  // beyond the end it gives way reluctantly
  offset_ += moved;
  pulled_ += moved;
}
void ScrollView::letGo() {
  held_ = false;
  if (snap <= 0) return;
  const Vec aim = offset_ + speed_ * 0.25f;  // where it would come to rest
  scrollTo({std::round(aim.x / snap) * snap, std::round(aim.y / snap) * snap}, 0.25);
}

void ScrollView::scrollTo(Vec offset, double seconds) {
  target_ = clamped(offset, range());
  speed_ = {};
  left_ = seconds;
  if (seconds <= 0) offset_ = target_;
}
void ScrollView::show(Node& inside, double seconds) {
  place();  // it may have moved in this frame already
  const Frame own = node().frame(), its = inside.frame();
  const Vec low = inside.pivot * inside.size * -1, corner = own.in(its.out(low)),
            other = own.in(its.out(low + inside.size));
  const Vec from{std::min(corner.x, other.x), std::min(corner.y, other.y)};
  const Vec to{std::max(corner.x, other.x), std::max(corner.y, other.y)};
  const Vec first = node().pivot * node().size * -1, last = first + node().size;
  constexpr float margin = 16;
  auto needed = [](float from, float to, float first, float last) {
    return from < first + margin ? from - first - margin : to > last - margin ? to - last + margin : 0;
  };
  scrollTo(offset_ + Vec{needed(from.x, to.x, first.x, last.x), -needed(from.y, to.y, first.y, last.y)}, seconds);
}
bool ScrollView::catches() {
  const bool glides = squaredLength(speed_) > 100 * 100;
  speed_ = {};
  return glides;
}
bool ScrollView::wheel(Vec notches) {
  const Vec room = range();
  if (room == Vec{}) return false;
  constexpr float step = 90;
  const Vec from = left_ > 0 ? target_ : offset_;
  const float along = room.y > 0 ? notches.x : notches.x - notches.y;  // a plain wheel turns a row of pages, too
  scrollTo(from + Vec{along, room.y > 0 ? -notches.y : 0} * step, 0.15);
  return true;
}

static void glide(float& offset, float& speed, float end, float seconds) {
  const float past = offset - std::clamp(offset, 0.f, end);
  if (past != 0) {  // springs back
    speed = 0;
    offset -= std::abs(past) < 0.5f ? past : past * (1 - std::exp(-12 * seconds));
  } else {
    offset += speed * seconds;
    speed = std::abs(speed) < 15 ? 0 : speed * std::exp(-3.5f * seconds);
  }
}
void ScrollView::update() {
  const float seconds = float(Time::realDelta);
  if (seconds <= 0) return;
  if (held_) {
    speed_ = speed_ * 0.4f + pulled_ * (0.6f / seconds);
  } else if (left_ > 0) {
    const double after = std::max(0., left_ - seconds), part = after / left_;
    offset_ = target_ + (offset_ - target_) * float(part * part);
    left_ = after;
  } else {
    const Vec room = range();
    glide(offset_.x, speed_.x, room.x, seconds);
    glide(offset_.y, speed_.y, room.y, seconds);
  }
  pulled_ = {};
}

// Keeps the content's upper left corner at the offset, and leaves out the rows that nobody can see.
void ScrollView::place() {
  Node& inner = content();
  const Vec size = inner.size * inner.scale, corner = inner.pivot * size, window = node().size;
  const Vec from = Vec{} - node().pivot * window, middle = node().origin(inner);
  if (horizontal) inner.position.x = from.x - offset_.x + corner.x - middle.x;
  if (vertical) inner.position.y = from.y + window.y + offset_.y - (size.y - corner.y) - middle.y;

  const Frame frame = inner.local();
  for (Node* row : inner.children()) {
    const Vec place = frame.out(row->position + row->pose.offset + inner.origin(*row)) - from;
    const Vec half = row->size * row->scale * inner.scale;
    const float reach = std::abs(half.x) + std::abs(half.y) + 60;  // however it is turned, with its shadow
    row->outside = row->size != Vec{} && (place.x + reach < 0 || place.x - reach > window.x || place.y + reach < 0 ||
                                          place.y - reach > window.y);
  }
}
void ScrollView::late() {
  if (const size_t rows = content().children().size(); rows != rows_) {  // new ones must not jump in the next frame
    rows_ = rows;
    if (const Ref<Layout> layout = content().has<Layout>()) layout->arrange();
  }
  if (focus_ != Input::focus) {
    focus_ = Input::focus;
    bool inside = false;
    for (const Node* at = focus_.get(); at && !inside; at = at->parent()) inside = at == &node();
    if (inside && focus_ != &node() && !Input::fingersDown()) show(*focus_);
  }
  place();
  if (offset_ != shown_) moved();
  shown_ = offset_;
  const bool moves = moving() || clamped(offset_, range()) != offset_;
  if (wasMoving_ && !moves) rested();
  wasMoving_ = moves;
}

// ---- slider ----

void Slider::wake() {
  if (!knob) knob = node().find("knob");
  if (!filled) filled = node().find("filled");
  slop = false;
  auto follow = [this] {
    const float width = node().size.x, place = node().frame().in(Input::pointer().place * (1 / World::unit)).x;
    if (width > 0) set(lowest + (highest - lowest) * (place / width + node().pivot.x));
  };
  down.add(follow);
  drag.add([follow](Vec) { follow(); });
  set(value, false);
}
void Slider::set(float to, bool tell) {
  if (step > 0) to = lowest + std::round((to - lowest) / step) * step;
  to = std::clamp(to, std::min(lowest, highest), std::max(lowest, highest));
  const bool changes = to != value;
  value = to;
  if (changes && tell) changed(value);
}
void Slider::late() {
  const float part = highest != lowest ? (value - lowest) / (highest - lowest) : 0;
  if (knob) knob->position.x = (part - 0.5f) * node().size.x;
  if (const Ref<Picture> picture = filled ? filled->has<Picture>() : Ref<Picture>()) {
    picture->fill = Picture::FromLeft;
    picture->filled = part;
  }
}
bool Slider::arrow(Key key) {
  if (key != Key::Left && key != Key::Right) return false;
  const float by = step > 0 ? step : (highest - lowest) / 10;
  set(value + (key == Key::Right ? by : -by));
  return true;
}

// ---- toggle ----

void Toggle::wake() {
  click.add([this] { set(group.empty() ? !on : true); });
  set(on, false);
}
void Toggle::set(bool to, bool tell) {
  const bool changes = to != on;
  on = to;
  for (const char* state : {"on", "off"})
    if (const Ref<Node> shown = node().find(state)) shown->setActive((state[1] == 'n') == on);
  if (!changes) return;
  if (on && !group.empty() && node().parent())
    for (Node* other : std::vector<Node*>(node().parent()->children()))
      if (const Ref<Toggle> toggle = other->has<Toggle>(); toggle && toggle != this && toggle->group == group)
        toggle->set(false, tell);
  if (tell) changed(on);
}

// ---- text input ----

static size_t characters(std::string_view text) {
  return size_t(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xc0) != 0x80; }));
}
static void dropLast(std::string& text) {
  while (!text.empty() && (text.back() & 0xc0) == 0x80) text.pop_back();
  if (!text.empty()) text.pop_back();
}

bool TextInput::writing() const { return running() && Input::focus == &node(); }

static Ref<TextInput> marked;  // the field whose whole text the next letter replaces
static std::string takeKept(const TextInput& field) {
  return std::exchange(marked, {}).get() == &field ? "" : field.text;
}

void TextInput::set(std::string to, bool tell) {
  while (most > 0 && characters(to) > size_t(most)) dropLast(to);
  if (to == text) return;
  text = std::move(to);
  if (tell) changed(text);
}
void TextInput::typed(std::string_view more) {
  constexpr std::string_view markAll = "\x01";  // what Ctrl+A types
  if (more == markAll) {
    marked = text.empty() ? nullptr : this;
    return;
  }
  std::string to = takeKept(*this);
  for (char c : more)
    if (kind == Digits ? c >= '0' && c <= '9' : uint8_t(c) >= ' ' || (lines && c == '\n')) to += c;
  set(std::move(to));
}
bool TextInput::arrow(Key key) {
  if (key == Key::Enter && lines) typed("\n");
  else if (key == Key::Enter) entered(text);
  else if (key == Key::Backspace && !text.empty()) {
    std::string shorter = takeKept(*this);
    dropLast(shorter);
    set(std::move(shorter));
  }
  return key == Key::Enter || key == Key::Space || key == Key::T || key == Key::Backspace;
}
void TextInput::wake() {
  deselected.add([this] { entered(text); });
  update();
}
void TextInput::update() {
  const Ref<Node> shown = node().find("text");
  const Ref<Text> label = shown ? shown->has<Text>() : Ref<Text>();
  if (!label) return;
  if (marked.get() == this && !writing()) marked = {};
  const bool isMarked = marked.get() == this, caret = writing() && !isMarked && std::fmod(Time::realNow, 1.) < 0.5;
  std::string seen = text;
  if (kind == Password) {
    seen.clear();
    for (size_t i = characters(text); i > 0; --i) seen += "•";
  }
  const bool empty = seen.empty();
  if (empty) seen = (caret ? "|" : writing() ? "<c=#00000000>|</c>" : "") + hint;  // it stays where it is
  else if (caret) seen += "|";
  if (isMarked) seen = "<c=#37A6F7>" + seen + "</c>";
  label->text = seen;
  label->color.a = empty ? 0.5f : 1;
}
void TextInput::hidden() {
  if (Input::focus == &node()) Input::focus = {};
}

COMPONENT(ScrollView)
COMPONENT(Slider)
COMPONENT(Toggle)
COMPONENT(TextInput)

}  // namespace eng
