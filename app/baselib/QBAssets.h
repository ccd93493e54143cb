// What the library's loaders hand out, and the addresses that they understand. A picture or a clip lies in the engine's
// store for as long as somebody holds it.
#pragma once
#include <memory>
#include <string>

#include "engine/bundle.h"
#include "engine/pictures.h"
#include "engine/sound.h"

namespace app {
using namespace eng;

struct QBTexture;
using QBTexturePtr = std::shared_ptr<const QBTexture>;

struct QBTexture {
  PictureHold picture;                      // its id is for Picture::image
  std::shared_ptr<const std::string> file;  // null for one that was made of pixels
  PictureInfo size;

  static QBTexturePtr FromFile(const std::string& id, std::string file);  // null: that is no picture
  // The entry of that name, or the picture of a scene of that name; null when there is neither.
  static QBTexturePtr FromBundle(const std::string& id, const Bundle& bundle, const std::string& name);
};

struct TextureExtension {
  // A new picture of so many pixels, sampled bilinearly. Null when the texture has no file that can be read.
  static QBTexturePtr ChangeSize(const QBTexture& texture, Vec targetSize);
};

class QBAudioClip;
using QBAudioClipPtr = std::shared_ptr<const QBAudioClip>;

class QBAudioClip {
 public:
  const std::string name;
  const std::string key;  // in the store of sounds: its own, so that it disturbs no clip of the app with that name
  double length() const { return Sound::length(key); }

  static QBAudioClipPtr FromFile(const std::string& name, std::string file);  // null: that is no sound
  static QBAudioClipPtr FromBundle(const Bundle& bundle, const std::string& name);
  QBAudioClip(const std::string& name, Sound::File file);
  QBAudioClip(const QBAudioClip&) = delete;
  ~QBAudioClip() { Sound::remove(key); }
};

// "resources://folder" ships with the app, and "ab://place" is a bundle on the web or on this device. From
// "data://folder" nothing can be had.
struct QBSource {
  enum Kind { Unknown, Resources, Data, AB } kind = Unknown;
  std::string rest;  // behind the scheme

  explicit QBSource(const std::string& uri);
  std::string BundleUri() const;
  void Tell(const std::string& what, const std::string& name) const;  // "LoadAudioFromAB place name" on the console
};

struct QBResources {  // what ships with the app, by its path without an ending; null when there is none
  static std::shared_ptr<Bundle> LoadTemplate(const std::string& path);
  static QBAudioClipPtr LoadAudio(const std::string& path);
  static bool Read(const std::string& file, std::string& to);  // with its ending
};

}  // namespace app
