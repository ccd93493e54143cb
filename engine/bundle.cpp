#include "engine/bundle.h"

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
};

class BundleReader {
 public:
  BundleReader(const std::string& file, std::string& error) : file_(file), error_(error) {}

  template <class F> bool entries(const F& add) {
    if (file_.compare(0, 4, "KIT1") != 0) return fail("it is no bundle");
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
  const std::string& file_;
  std::string& error_;
  size_t at_ = 0;
};

static bool endsWith(const std::string& text, std::string_view end) {
  return text.size() >= end.size() && text.compare(text.size() - end.size(), end.size(), end) == 0;
}
static bool isPicture(const std::string& data) {
  return data.compare(0, 4, "RIFF") == 0 || data.compare(0, 4, "\x89PNG") == 0 || data.compare(0, 2, "\xFF\xD8") == 0;
}
static PictureInfo readInfo(const Value& from) {
  PictureInfo info{float(from["w"].number()), float(from["h"].number()), float(from["pad"].number()), {}};
  for (size_t i = 0; i < 4; ++i) info.slice[i] = float(from["slice"][i].number());
  return info;
}

Bundle::Bundle() : content_(new Content) {}
Bundle::~Bundle() {
  for (const auto& [name, data] : content_->entries)
    if (data && endsWith(name, ".ogg")) Sound::remove(name.substr(0, name.size() - 4), data);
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
    } else if (endsWith(name, ".ogg")) {
      content.clips.push_back(name.substr(0, name.size() - 4));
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

// The scene's pictures are decoded while it opens. Of a long list, from which it will choose a few, none are.
static void prefetch(const Value& scene, const std::vector<std::string>& pictures, bool isRoot) {
  constexpr size_t longest = 40;
  if (scene.kind() == Value::List && scene.size() > longest) return;
  const int64_t number = scene["pic"].integer(-1);
  if (StoredPicture* picture =
          number >= 0 && size_t(number) < pictures.size() ? StoredPicture::find(pictures[size_t(number)]) : nullptr) {
    const bool isBackground = isRoot && picture->info.w >= 1280;
    const SDL_Point size = backgroundSize(picture->info, Screen::size(), currentView().unit);
    isBackground ? picture->prefetch(size.x, size.y) : picture->prefetch();
  }
  for (const Value::Member& inner : scene.members())
    if (inner.value.kind() == Value::Map || inner.value.kind() == Value::List) prefetch(inner.value, pictures, false);
}

const Value& Bundle::scene() const { return content_->scene["root"]; }
Node* Bundle::make() {
  if (!scene()) return nullptr;
  prefetch(scene(), content_->pictureIds, true);
  Node* node = makeScene(scene(), content_->pictureIds);
  node->add<BundleKeeper>().bundle = self_.lock();
  return node;
}
const std::string* Bundle::text(const std::string& name) const {
  for (const auto& [known, data] : content_->entries)
    if (known == name) return data.get();
  return nullptr;
}
std::vector<std::string> Bundle::names() const {
  std::vector<std::string> all;
  for (const auto& [name, data] : content_->entries) all.push_back(name);
  return all;
}
std::vector<std::string> Bundle::clips() const { return content_->clips; }

}  // namespace eng
