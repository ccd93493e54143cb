// The device's preferences (engine/files.h). In a file of their own, for the service, which has none, would otherwise
// bring along the threads that write them, and the window that those belong to.
#include "engine/preferences.h"

#include <atomic>
#include <cstdio>
#include <map>
#include <string>
#include <utility>

#include "engine/files.h"
#include "engine/value.h"
#include "engine/worker.h"

namespace eng {

std::string& dataFolder();  // engine/files.cpp has it
void Files::setDataPath(std::string path) {
  while (path.size() > 1 && path.back() == '/') path.pop_back();
  dataFolder() = std::move(path);
  Preferences::reload();
}

namespace {

using Values = std::map<std::string, Value, std::less<>>;
struct Stored {
  Values values;
  bool loaded = false, changed = false;
  std::atomic<bool> writing = false, failed = false;
} stored;

std::string preferencesFile() { return Files::dataPath() + "/preferences.json"; }

Values& all() {
  if (std::exchange(stored.loaded, true)) return stored.values;
  const std::string path = preferencesFile();
  if (!Files::exists(path)) return stored.values;
  std::string text;
  Value read;
  if (Files::read(path, text) && parseJson(text, read) && read.kind() == Value::Map) {
    for (const Value::Member& member : read.members()) stored.values[member.key] = member.value;
  } else {
    fprintf(stderr, "the preferences are damaged; starting anew, the old ones stay in %s.damaged\n", path.c_str());
    rename(path.c_str(), (path + ".damaged").c_str());
  }
  return stored.values;
}

const Value& value(std::string_view key) {
  static const Value nothing;
  const auto found = all().find(key);
  return found == all().end() ? nothing : found->second;
}
void put(std::string_view key, Value to) {
  const std::string before = toJson(value(key)), after = toJson(to);
  if (before == after) return;
  PreferencesLimit::grow(int64_t(after.size() + (Preferences::has(key) ? 0 : key.size())) - int64_t(before.size()));
  all()[std::string(key)] = std::move(to);
  stored.changed = true;
}

struct Write final : Worker::Job {
  std::string path = preferencesFile(), text;
  Write() {
    Value json = Value::map();
    for (const auto& [key, value] : all()) json.add(key, value);
    text = toJson(json);
  }
  void run() override {
    stored.failed = !Files::write(path, text);
    stored.writing = false;
    stored.writing.notify_all();
  }
  void done() override {}
};

}  // namespace

bool Preferences::has(std::string_view key) { return all().contains(key); }
std::vector<std::string> Preferences::keys() {
  std::vector<std::string> to;
  for (const auto& [key, value] : all()) to.push_back(key);
  return to;
}
std::string Preferences::text(std::string_view key, std::string otherwise) {
  return value(key).kind() == Value::Text ? value(key).text() : otherwise;
}
int Preferences::integer(std::string_view key, int otherwise) {
  return value(key).kind() == Value::Int ? int(value(key).integer()) : otherwise;
}
bool Preferences::truth(std::string_view key, bool otherwise) { return value(key).truth(otherwise); }
double Preferences::number(std::string_view key, double otherwise) { return value(key)[0].number(otherwise); }

void Preferences::set(std::string_view key, std::string_view text) { put(key, std::string(text)); }
void Preferences::set(std::string_view key, int value) { put(key, value); }
void Preferences::set(std::string_view key, bool value) { put(key, value); }
void Preferences::set(std::string_view key, double value) {
  Value number = Value::list();  // of one: JSON would turn 3.0 into the integer 3
  number.add(value);
  put(key, std::move(number));
}
void Preferences::remove(std::string_view key) {
  if (!has(key)) return;
  all().erase(all().find(key));
  stored.changed = true;
}
void Preferences::removeAll() {
  stored.changed |= !all().empty();
  stored.values.clear();
}

void Preferences::frameDone() {
  if (!stored.changed || stored.writing) return;
  stored.changed = false;
  stored.writing = true;
  Worker::start(new Write);
}
void Preferences::save() {
  stored.writing.wait(true);
  if (!stored.changed && !stored.failed) return;
  stored.changed = false;
  Write().run();
}
void Preferences::reload() {
  stored.writing.wait(true);
  stored.values.clear();
  stored.loaded = stored.changed = stored.failed = false;
}

}  // namespace eng
