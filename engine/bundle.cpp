#include "engine/bundle.h"

#include <map>

#include "engine/draw.h"
#include "engine/files.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/seal.h"
#include "engine/sound.h"

namespace eng {

struct Bundle::Content {
  std::vector<std::pair<std::string, std::shared_ptr<const std::string>>> entries;
  Value scene;
  std::vector<std::string> pictureIds;  // as the scene counts them
  std::vector<PictureHold> pictures;
  std::vector<std::string> clips;

  std::shared_ptr<const std::string> find(const std::string& name) const {
    for (const auto& [known, data] : entries)
      if (known == name) return data;
    return nullptr;
  }
};

class BundleReader {
 public:
  BundleReader(std::string& file, std::string& error) : file_(file), error_(error) {}

  template <class F> bool entries(const F& add) {
    if (file_.starts_with("KITZ") && !inflate()) return false;
    if (!file_.starts_with("KIT1")) return fail("it is no bundle");
    at_ = 4;
    uint32_t count = 0;
    if (!number(count)) return false;
    for (uint32_t i = 0; i < count; ++i) {
      std::string name, data;
      if (!text(name) || !text(data)) return fail("entry " + std::to_string(i + 1) + " ends beyond the file");
      add(std::move(name), std::move(data));
    }
    return at_ == file_.size() || fail("something follows its last entry");
  }
  bool fail(const std::string& why) {
    error_ = "damaged bundle: " + why;
    return false;
  }

 private:
  bool inflate() {  // after its mark stand the size of the plain bundle, and that deflated
    constexpr uint32_t largest = 64 << 20;
    at_ = 4;
    uint32_t size = 0;
    if (!number(size)) return false;
    if (size > largest) return fail("it claims to be too large");
    std::string plain(size, '\0');
    uLongf got = size;
    const auto* deflated = reinterpret_cast<const Bytef*>(file_.data() + at_);
    if (uncompress(reinterpret_cast<Bytef*>(plain.data()), &got, deflated, file_.size() - at_) != Z_OK || got != size)
      return fail("it cannot be inflated");
    file_ = std::move(plain);
    return true;
  }
  bool number(uint32_t& to) {
    if (file_.size() - at_ < 4) return fail("it ends too early");
    to = 0;
    for (int i = 3; i >= 0; --i) to = to << 8 | uint8_t(file_[at_ + size_t(i)]);
    at_ += 4;
    return true;
  }
  bool text(std::string& to) {
    uint32_t length = 0;
    if (!number(length) || length > file_.size() - at_) return false;
    to = file_.substr(at_, length);
    at_ += length;
    return true;
  }
  std::string& file_;
  std::string& error_;
  size_t at_ = 0;
};

static bool isPicture(const std::string& data) {
  return data.starts_with("RIFF") || data.starts_with("\x89PNG") || data.starts_with("\xFF\xD8");
}
static PictureInfo readInfo(const Value& from) {
  PictureInfo info{float(from["w"].number()), float(from["h"].number()), float(from["pad"].number()), {}};
  for (size_t i = 0; i < 4; ++i) info.slice[i] = float(from["slice"][i].number());
  return info;
}

Bundle::Bundle() : content_(new Content) {}
Bundle::~Bundle() {
  for (const auto& [name, data] : content_->entries)
    if (data && name.ends_with(".ogg")) Sound::remove(name.substr(0, name.size() - 4), data);
}

std::shared_ptr<Bundle> Bundle::read(std::string file, std::string& error) {
  std::shared_ptr<Bundle> bundle(new Bundle);
  bundle->self_ = bundle;
  Content& content = *bundle->content_;
  BundleReader reader(file, error);
  if (!unseal(file)) {
    reader.fail("its checksum is wrong");
    return nullptr;
  }
  if (!reader.entries([&](std::string name, std::string data) {
        content.entries.emplace_back(std::move(name), std::make_shared<const std::string>(std::move(data)));
      }))
    return nullptr;
  if (const std::string* scene = bundle->text("scene.json"); scene && !parseJson(*scene, content.scene)) {
    reader.fail("its scene is no JSON");
    return nullptr;
  }
  for (auto& [name, data] : content.entries) {
    if (isPicture(*data)) {
      content.pictures.emplace_back(name, data, PictureInfo());
    } else if (name.ends_with(".ogg")) {
      content.clips.push_back(name.substr(0, name.size() - 4));
      if (data->starts_with("@")) data = content.find(data->substr(1));  // the same words under another name
      if (!data) continue;
      if (data->starts_with("=")) data = Sound::alias(content.clips.back(), data->substr(1));  // one of the app's
      else Sound::add(content.clips.back(), data);
    }
  }
  for (const Value::Member& picture : content.scene["pics"].members()) {
    content.pictureIds.push_back(picture.value["id"].text());
    content.pictures.emplace_back(content.pictureIds.back(), nullptr, readInfo(picture.value));
  }
  return bundle;
}
std::shared_ptr<Bundle> Bundle::open(const std::string& path, std::string& error) {
  std::string file;
  if (!Files::read(path, file)) {
    error = "cannot read the bundle " + path;
    return nullptr;
  }
  std::shared_ptr<Bundle> bundle = read(std::move(file), error);
  if (!bundle) error = path + ": " + error;
  return bundle;
}

// A page lives on its bundle's pictures and sounds, and so does a copy of it.
constexpr FieldType referenceType(std::shared_ptr<Bundle>*) {
  FieldType type;
  type.copy = [](void* to, const void* from, const Twins&) {
    *static_cast<std::shared_ptr<Bundle>*>(to) = *static_cast<const std::shared_ptr<Bundle>*>(from);
  };
  return type;
}
struct BundleKeeper : Component {
  std::shared_ptr<Bundle> bundle;
  FIELDS(Component, bundle)
};

// A scene's pictures by how soon it will show them: at once, or the later the more has to be switched on first.
class Forecast {
 public:
  Forecast(const Value& scene, const std::vector<std::string>& ids) : root_(scene), ids_(ids) {}

  void decode() {  // the first while the scene opens, the others when it is on the screen
    note(root_, 0);
    std::vector<StoredPicture::Wish> inOrder;
    for (const auto& [hidden, wish] : later_) inOrder.push_back(wish);
    StoredPicture::expect(std::move(inOrder));
  }

 private:
  void note(const Value& part, int hidden) {
    constexpr size_t longest = 40;  // of a longer list the scene will choose only a few
    if (part.kind() == Value::List && part.size() > longest) return;
    hidden += part["off"].truth();
    if (const auto number = size_t(part["pic"].integer(-1)); number < ids_.size()) {
      StoredPicture& picture = *StoredPicture::find(ids_[number]);
      const SDL_Point size = sizeOf(picture.info, &part == &root_ || part["fill"].truth());
      if (hidden == 0) picture.prefetch(size.x, size.y);
      else later_.emplace(hidden, StoredPicture::Wish{ids_[number], size});
    }
    for (const Value::Member& inner : part.members())
      if (inner.value.kind() == Value::Map || inner.value.kind() == Value::List)
        note(inner.value, hidden + (inner.key == "run"));
  }
  static SDL_Point sizeOf(const PictureInfo& info, bool fills) {
    if (!isScenery(info)) return {};
    return backgroundSize(info, fills ? Screen::size() : Vec{info.w, info.h}, currentView().unit);
  }

  const Value& root_;
  const std::vector<std::string>& ids_;
  std::multimap<int, StoredPicture::Wish> later_;
};

const Value& Bundle::scene() const { return content_->scene["root"]; }
Node* Bundle::make() {
  if (!scene()) return nullptr;
  Forecast(scene(), content_->pictureIds).decode();
  Node* node = makeScene(scene(), content_->pictureIds);
  node->add<BundleKeeper>().bundle = self_.lock();
  return node;
}
const std::string* Bundle::text(const std::string& name) const { return content_->find(name).get(); }
std::vector<std::string> Bundle::names() const {
  std::vector<std::string> all;
  for (const auto& [name, data] : content_->entries) all.push_back(name);
  return all;
}
std::vector<std::string> Bundle::clips() const { return content_->clips; }

}  // namespace eng
