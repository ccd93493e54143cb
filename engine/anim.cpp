#include "engine/anim.h"

#include <algorithm>
#include <cmath>
#include <deque>

#include "engine/guard.h"
#include "engine/tween.h"

namespace eng {

// {"y": [0,0, 0.5,20, 1,0], "loop": true, "marks": [[0.5, "OnHop"]], "parts": {"arm": {"turn": [0,0, 1,90]}}}
// where a list of keys is time, value, time, value ... and a single number is the height of one wave over "seconds".
// "up" is y in heights of the node. "ease" names the way between two keys: soft (unless told), even, over (shoots
// beyond) or thrown. "feet" keeps the lower edge in place while scaleY changes.
static const char* const kit = R"({
  "pop": {"scale": [0,0, 0.35,1], "ease": "over"},
  "drop": {"y": [0,420, 0.5,0], "ease": "over"},
  "rise": {"y": [0,-420, 0.5,0], "ease": "over"},
  "fade": {"alpha": [0,0, 0.25,1], "ease": "even"},
  "breathe idle": {"loop": true, "seconds": 2.4, "scaleY": 0.02, "scaleX": -0.012, "feet": true},
  "sway": {"loop": true, "seconds": 2.8, "turn": 4},
  "float": {"loop": true, "seconds": 3.2, "y": 7},
  "pulse": {"loop": true, "scale": [0,1, 0.6,1.1, 1.2,1]},
  "spin": {"loop": true, "turn": [0,0, 6,360], "ease": "even"},
  "hop": {"loop": true, "up": [0,0, 0.3,0.2, 0.6,0, 0.9,0.2, 1.2,0, 3,0], "ease": "thrown", "feet": true,
    "scaleY": [0,1, 0.04,0.9, 0.1,1, 0.53,1, 0.6,0.88, 0.67,1, 1.13,1, 1.2,0.88, 1.3,1],
    "scaleX": [0,1, 0.04,1.1, 0.1,1, 0.53,1, 0.6,1.12, 0.67,1, 1.13,1, 1.2,1.12, 1.3,1]},
  "shake wrong": {"x": [0,0, 0.04,14.7, 0.11,-12, 0.19,9.3, 0.26,-6.7, 0.34,4, 0.41,-1.3, 0.45,0]},
  "enter ruchang": {"scale": [0,0, 0.4,1.1, 0.5,1]},
  "right huidazhengque": {"y": [0,0, 0.2,40, 0.4,0, 0.6,20, 0.8,0], "ease": "thrown"},
  "hint daantixing": {"scale": [0,1, 0.4,1.1, 0.8,1]},
  "leave xiaoshi": {"scale": [0,1, 0.3,0]},
  "daiji": {"loop": true, "y": [0,0, 1,8, 2,0]},
  "huidacuowu": {"turn": [0,0, 0.1,-8, 0.3,8, 0.4,0]},
  "dui": {"scale": [0,0, 0.3,1.2, 0.4,1, 1.2,1, 1.5,0]},
  "cuo": {"scale": [0,0, 0.3,1.2, 0.4,1, 0.8,1, 1,0]},
  "animation": {"scale": [0,0, 0.2,1, 0.5,1], "alpha": [0,1, 0.3,1, 0.5,0]},
  "isPlay": {"loop": true, "x": [0,0, 0.4,10, 0.8,0]},
  "Splash": {"x": [0,0, 0.05,-10, 0.15,10, 0.25,-10, 0.3,0]}
})";

struct Anim::Clip {
  enum Way : uint8_t { Soft, Even, Over, Thrown };
  struct Channel {
    std::string part;       // a node below; empty: the node itself
    Vec Node::Pose::*what;  // null: alpha
    float Vec::*axis;       // null: all three
    bool heights;
    float wave;  // instead of keys
    std::vector<float> keys;
    float at(double time, const Clip& clip) const {
      const float rest = !what || what == &Node::Pose::scale ? 1 : 0;
      if (keys.empty()) return rest + wave * float(std::sin(std::max(0., time / clip.seconds) * 2 * std::numbers::pi));
      size_t i = 2;
      while (i < keys.size() && keys[i] < time) i += 2;
      if (i >= keys.size()) return keys.back();
      const float t = float(time - keys[i - 2]) / (keys[i] - keys[i - 2]);
      const float from = keys[i - 1], to = keys[i + 1];
      const Ease ease = clip.way == Even   ? Ease::Linear
                        : clip.way == Over ? Ease::OutBack
                        : clip.way == Soft ? Ease::InOutSine
                        : from < to        ? Ease::OutQuad
                                           : Ease::InQuad;
      return from + (to - from) * (t <= 0 ? 0 : eased(ease, t));
    }
  };
  std::string name;
  std::vector<Channel> channels;
  std::vector<std::pair<double, std::string>> marks;
  double seconds = 0;
  bool loops = false, feet = false;
  Way way = Soft;

  Clip(std::string name, const Value& from) : name(std::move(name)) {
    seconds = from["seconds"].number();
    read(from, "");
    loops = from["loop"].truth();
    feet = from["feet"].truth();
    static const char* const ways[] = {"soft", "even", "over", "thrown"};
    for (int i = 0; i < 4; ++i)
      if (from["ease"].text() == ways[i]) way = Way(i);
    for (const Value::Member& mark : from["marks"].members())
      marks.emplace_back(mark.value[0].number(), mark.value[1].text());
  }
  void read(const Value& from, const std::string& part) {
    using P = Node::Pose;
    static const struct {
      const char* name;
      Vec P::*what;
      float Vec::*axis;
    } known[] = {{"x", &P::offset, &Vec::x},     {"y", &P::offset, &Vec::y},     {"up", &P::offset, &Vec::y},
                 {"turn", &P::turn, &Vec::z},    {"flip", &P::turn, &Vec::y},    {"scale", &P::scale, nullptr},
                 {"scaleX", &P::scale, &Vec::x}, {"scaleY", &P::scale, &Vec::y}, {"alpha", nullptr, nullptr}};
    for (const auto& [name, what, axis] : known) {
      const Value& keys = from[name];
      const bool wave = keys.isNumber() && seconds > 0;
      if (keys.size() < 2 && !wave) continue;
      Channel& channel =
          channels.emplace_back(Channel{part, what, axis, std::string_view(name) == "up", float(keys.number()), {}});
      for (size_t i = 0; i + 1 < keys.size(); i += 2)
        channel.keys.insert(channel.keys.end(), {float(keys[i].number()), float(keys[i + 1].number())});
      if (!wave) seconds = std::max(seconds, double(channel.keys[channel.keys.size() - 2]));
    }
    for (const Value::Member& inner : from["parts"].members()) read(inner.value, inner.key);
  }
};

struct Anim::Play final : Object {
  const Clip& clip;
  Playing how;
  double delay, time = 0, speed = 1;
  long frame = Time::frame;  // in which it began
  Handler<> then;
  Play(const Clip& clip, Playing how, double delay) : clip(clip), how(how), delay(delay) {}
  double place() const { return how == Backward ? clip.seconds - time : time; }
};

struct Anim::Track {
  int number;
  Play* now = nullptr;
  std::vector<Play*> next;
  double sinceStart = 0;
  const Clip* shown = nullptr;  // the pose that stays when nothing plays
  double shownAt = 0;

  void begin(Play* play) {
    delete now;
    now = play;
    now->frame = Time::frame;
    sinceStart = 0;
  }
  void clear() {
    delete now;
    now = nullptr;
    for (Play* play : next) delete play;
    next.clear();
  }
};

static void read(const Value& clips, std::deque<Anim::Clip>& to) {
  for (const Value::Member& clip : clips.members()) {
    for (std::string_view names = clip.key; !names.empty();) {  // one clip may have several names
      const size_t space = std::min(names.find(' '), names.size());
      to.emplace_front(std::string(names.substr(0, space)), clip.value);
      names.remove_prefix(std::min(space + 1, names.size()));
    }
  }
}
static std::deque<Anim::Clip>& library() {
  static std::deque<Anim::Clip> clips = [] {
    Value given;
    std::deque<Anim::Clip> made;
    if (parseJson(kit, given)) read(given, made);
    return made;
  }();
  return clips;
}
static std::vector<Ref<Anim>> moving;  // those with something that plays

Anim::Anim() = default;
Anim::~Anim() {
  for (Track* track : tracks_) {
    track->clear();
    delete track;
  }
  for (Clip* clip : own_) delete clip;
}

const Anim::Clip& Anim::clip(std::string_view name) {
  for (const Clip* clip : own_)
    if (clip->name == name) return *clip;
  const Value& given = clips[name];
  for (const Clip& clip : library())
    if (!given && clip.name == name) return clip;
  if (!given) noteMissing(node(), "clip " + std::string(name));
  return *own_.emplace_back(new Clip(std::string(name), given));
}

Anim::Track& Anim::track(int number) {
  for (Track* track : tracks_)
    if (track->number == number) return *track;
  return *tracks_.emplace_back(new Track{number, nullptr, {}, 0, nullptr, 0});
}

static Playing resolve(Playing how, const Anim::Clip& clip) { return how != AsMade ? how : clip.loops ? Loop : Once; }
Anim::Handle Anim::play(std::string_view name, Playing how, int number) {
  Track& track = this->track(number);
  const Clip& clip = this->clip(name);
  track.clear();
  track.begin(new Play(clip, resolve(how, clip), 0));
  if (std::find(moving.begin(), moving.end(), Ref<Anim>(this)) == moving.end()) moving.push_back(this);
  return Ref<Play>(track.now);
}
Anim::Handle Anim::queue(std::string_view name, Playing how, double delay, int number) {
  Track& track = this->track(number);
  if (!track.now && track.next.empty()) return play(name, how, number);
  const Clip& clip = this->clip(name);
  return Ref<Play>(track.next.emplace_back(new Play(clip, resolve(how, clip), delay)));
}
void Anim::playThenLoop(std::string_view clip, std::string_view rest) {
  play(clip);
  queue(rest, Loop);
}
void Anim::clear(int number) { track(number).clear(); }
void Anim::reset() {
  for (Track* track : tracks_) {
    track->clear();
    track->shown = nullptr;
  }
  pose();
}
std::string Anim::current(int number) const {
  for (const Track* track : tracks_)
    if (track->number == number && track->now) return track->now->clip.name;
  return {};
}

// A state has a track of its own, beside what else plays, and there is one at a time.
void Anim::set(std::string_view parameter, bool on) {
  constexpr int state = 1000;
  const Value& mapped = parameters[parameter];
  const Clip& clip = this->clip(mapped ? mapped.text() : parameter);
  Track& track = this->track(state);
  if (on) {
    play(clip.name, clip.loops ? Loop : Once, state);
  } else if (track.shown == &clip || track.now) {
    track.clear();
    track.shown = nullptr;
    if (clip.loops) pose();
    else play(clip.name, Backward, state);
  }
}
void Anim::trigger(std::string_view parameter) {
  const Value& mapped = parameters[parameter];
  play(mapped ? mapped.text() : parameter, Once, 1001);
}

void Anim::advance(double seconds) {
  for (size_t i = 0; i < tracks_.size(); ++i) advance(*tracks_[i], seconds);
  pose();
}

void Anim::advance(Track& track, double seconds) {
  Play* play = track.now;
  bool over = !play;
  track.sinceStart += seconds;
  if (play && play->frame < Time::frame) {
    const Ref<Play> self = play;
    const double before = play->time, length = play->clip.seconds;
    auto callMarks = [&](double from, double to) {
      for (const auto& [time, name] : play->clip.marks)
        if (self && from <= time && time < to) guarded(this, "mark", [&] { node().call(name); });
    };
    play->time += seconds * speed * play->speed;
    over = play->time + 1e-6 >= length;
    callMarks(before, over ? HUGE_VAL : play->time);
    if (self && over) {
      play->time = play->how == Loop && length > 0 ? std::fmod(play->time, length) : length;
      if (play->how == Loop) callMarks(0, play->time);
    }
    if (!self) return;  // an operation played something else
  }
  if (play) {
    track.shown = &play->clip;
    track.shownAt = play->place();
  }

  const bool ends = play && over && play->how != Loop;
  const std::string name = ends ? play->clip.name : "";
  const Handler<> then = ends ? std::move(play->then) : Handler<>();
  if (!track.next.empty() && (track.next[0]->delay > 0 ? track.sinceStart + 1e-6 >= track.next[0]->delay : over)) {
    Play* next = track.next[0];
    track.next.erase(track.next.begin());
    track.begin(next);
  } else if (ends) {
    delete play;
    track.now = nullptr;
  }
  if (!ends) return;
  guarded(this, "end of a clip", then);
  completed(name);
}

void Anim::pose() {
  if (ended()) return;
  std::vector<std::pair<std::string_view, Node*>> parts{{"", &node()}};
  auto part = [&](std::string_view name) {
    for (auto& [known, node] : parts)
      if (known == name) return node;
    Node* found = node().find(name).get();
    if (found) found->pose = {};
    return parts.emplace_back(name, found).second;
  };
  node().pose = {};
  for (const Track* track : tracks_) {
    if (!track->shown) continue;
    for (const Clip::Channel& channel : track->shown->channels) {
      Node* moved = part(channel.part);
      if (!moved) continue;
      const float value = channel.at(track->shownAt, *track->shown) * (channel.heights ? moved->size.y : 1);
      Node::Pose& pose = moved->pose;
      if (track->shown->feet && channel.axis == &Vec::y && channel.what == &Node::Pose::scale)
        pose.offset.y += (value - 1) * moved->size.y * moved->scale.y / 2;
      if (!channel.what) pose.alpha *= value;
      else if (!channel.axis) pose.scale = pose.scale * value;
      else if (channel.what == &Node::Pose::scale) pose.scale.*channel.axis *= value;
      else pose.*channel.what.*channel.axis += value;
    }
  }
}

void Anim::advanceAll() {
  const size_t count = moving.size();
  for (size_t i = 0; i < count; ++i)
    if (Anim* anim = moving[i].get(); anim && anim->running()) anim->advance(Time::delta);
  std::erase_if(moving, [](Ref<Anim> anim) {
    if (!anim || anim->ended()) return true;
    for (const Track* track : anim->tracks_)
      if (track->now || !track->next.empty()) return false;
    return true;
  });
}

// What begins after the others have moved shows its first pose at once. Else a picture that flies in would flash up
// first where it lands.
void Anim::showBegun() {
  for (const Ref<Anim> anim : moving) {
    if (!anim || !anim->running()) continue;
    bool isNew = false;
    for (Track* track : anim->tracks_)
      if (const Play* play = track->now; play && play->frame == Time::frame) {
        track->shown = &play->clip;
        track->shownAt = play->place();
        isNew = true;
      }
    if (isNew) anim->pose();
  }
}

Anim::Handle& Anim::Handle::then(Handler<> done) {
  if (play_) play_->then = std::move(done);
  return *this;
}
Anim::Handle& Anim::Handle::speed(double factor) {
  if (play_) play_->speed = factor;
  return *this;
}

COMPONENT(Anim)

}  // namespace eng
