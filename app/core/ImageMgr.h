// Pictures from the content server: from memory, else from disk, else fetched and kept.
#pragma once
#include <memory>
#include <unordered_map>

#include "app/core/Singletons.h"
#include "engine/pictures.h"
#include "engine/ui.h"

namespace app {

class ImageMgr : public Singleton<ImageMgr> {
 public:
  // Calls back with the picture's id for Picture::image, empty when it could not be had. When the owner is gone by
  // then, nobody is called. The picture stays for as long as the owner lives. `panelType` (a UIPanelType) groups
  // pictures for ClearImageCache.
  void GetImage(const std::string& imageUrl, Component& owner, Handler<const std::string&> complete, int panelType = 0);
  // The usual case: shows the picture as soon as it is there; until then, and on failure, what was there stays.
  void Show(const std::string& imageUrl, Ref<Picture> on, int panelType = 0, Handler<bool /*it shows*/> done = {});
  void ClearImageCache(int panelType);
  // A picture file of this device; an empty hold when it is absent or no picture.
  static PictureHold ReadTextureFromDisk(const std::string& filePath);

  void Init(int minites, const std::string& filePath, int max);
  std::string LocalPath(const std::string& imageUrl) const;
  struct Fetched {  // no file: it could not be had
    std::shared_ptr<const std::string> file;
    PictureInfo size;
    bool isUnsaved = false;
  };

 private:
  using Image = std::shared_ptr<const PictureHold>;
  struct CacheImage {
    std::string imageUrl;
    double startTime;
    Image image;
    int panelType;
  };
  struct Caller {
    Ref<Component> owner;
    Handler<const std::string&> complete;
    int panelType;
  };
  void Read(const std::string& imageUrl);
  void Download(const std::string& imageUrl);
  void Arrived(const std::string& imageUrl, const Fetched& fetched);
  void Give(const Caller& caller, const Image& image);
  void Expire();

  int minites = 30, max = 200;
  std::string path;
  std::vector<CacheImage> images;                                 // in the order of arrival
  std::unordered_map<std::string, std::vector<Caller>> underWay;  // by address
};

}  // namespace app
