/*
 * Gets pictures by address and shares them between the cache and the nodes that show them.
 * GetImage answers from the cache within the call, or else adds the caller to the list for that
 * address. The first caller starts Read, which turns to Download when the file is absent or
 * damaged, and both end in Arrived, which caches the picture and answers the whole list. Files are
 * read, checked and written on a worker, while the cache and the lists are changed outside it.
 * Init must come first, as it sets the folder and starts the expiry loop.
 */
#include "app/core/ImageMgr.h"

#include <algorithm>

#include "app/core/GameEntry.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/worker.h"

namespace app {

// Keeps the pictures that a node shows, whatever the cache forgets.
struct ShownPictures : Component {
  std::string wanted;  // by Show: the last address counts, even when an earlier one arrives later
  std::vector<std::shared_ptr<const PictureHold>> images;
};

void ImageMgr::Init(int minites, const std::string& filePath, int max) {
  this->minites = minites;
  path = filePath.ends_with('/') ? filePath : filePath + "/";
  this->max = max;
  // The loop looks the singleton up each time instead of keeping `this`, which may have been
  // replaced by then.
  QB::Timer->doLoop(minites * 60000, [] { Instance()->Expire(); });
}
std::string ImageMgr::LocalPath(const std::string& imageUrl) const {
  return path + StringTool::CreateMD5Hash(imageUrl) + ".png";
}

void ImageMgr::Show(const std::string& imageUrl, Ref<Picture> on, int panelType, Handler<bool> done) {
  Ref<ShownPictures> shown = on->node().own<ShownPictures>();
  // Set before GetImage, because a cached picture calls back within that call and is compared with
  // it.
  shown->wanted = imageUrl;
  GetImage(
      imageUrl, *on,
      [=](const std::string& image) {
        if (image.empty() || shown->wanted != imageUrl) return done(false);
        on->image = image;
        // Give has already put the new picture on the node, so the old ones can go once the id has
        // changed.
        std::erase_if(shown->images, [&](const Image& old) { return old->id() != image; });
        done(true);
      },
      panelType);
}
void ImageMgr::GetImage(const std::string& imageUrl, Component& owner, Handler<const std::string&> complete,
                        int panelType) {
  if (imageUrl.empty()) {
    Log::Error(" Error imageUrl is Null ");
    return complete("");
  }
  const Caller caller{owner, std::move(complete), panelType};
  for (const CacheImage& cached : images)
    if (cached.imageUrl == imageUrl) return Give(caller, cached.image);
  std::vector<Caller>& callers = underWay[imageUrl];
  callers.push_back(caller);
  // Later callers only join the list, so three requests for one address cause one read and at most
  // one download.
  if (callers.size() == 1) Read(imageUrl);
}
void ImageMgr::Give(const Caller& caller, const Image& image) {
  if (!caller.owner || caller.owner->ended()) return;
  if (image) {
    // The node takes its share before the callback uses the id, and takes the same picture only
    // once.
    std::vector<Image>& kept = caller.owner->node().own<ShownPictures>().images;
    if (std::find(kept.begin(), kept.end(), image) == kept.end()) kept.push_back(image);
  }
  caller.complete(image ? image->id() : "");
}

// ---- from disk, else from the server ----

static ImageMgr::Fetched pictureOnly(std::string file) {  // an error page is no picture
  ImageMgr::Fetched fetched;
  // The check comes before the move, as it reads the bytes and fills in the size.
  if (Pictures::decodable(file, &fetched.size)) fetched.file = std::make_shared<const std::string>(std::move(file));
  return fetched;
}

void ImageMgr::Read(const std::string& imageUrl) {
  const std::string local = LocalPath(imageUrl);
  if (!Files::exists(local)) return Download(imageUrl);
  // A file that cannot be read or decoded gives an empty result, which leads to the download just
  // like an absent one.
  Worker::run(
      [local] {
        std::string file;
        return Files::read(local, file) ? pictureOnly(std::move(file)) : Fetched();
      },
      [imageUrl](const Fetched& found) {
        if (found.file) Instance()->Arrived(imageUrl, found);
        else Instance()->Download(imageUrl);
      });
}
void ImageMgr::Download(const std::string& imageUrl) {
  Http::send({.url = imageUrl}, [imageUrl](const HttpReply& reply) {
    if (!reply.ok()) {
      Log::Warn("picture " + imageUrl + ": " + (reply.status ? "status " + std::to_string(reply.status) : reply.error));
      return Instance()->Arrived(imageUrl, {});
    }
    Worker::run(
        [body = reply.body, local = Instance()->LocalPath(imageUrl)] {
          Fetched fetched = pictureOnly(body);
          // Only bytes that decode are written, so an error page never takes the picture's place
          // on disk.
          if (fetched.file) fetched.isUnsaved = !Files::write(local, *fetched.file);
          return fetched;
        },
        [imageUrl](const Fetched& fetched) {
          if (!fetched.file) Log::Warn("picture " + imageUrl + ": what came is no picture");
          if (fetched.isUnsaved) Log::Error("保存失败 " + imageUrl);  // it shows, and is fetched again next time
          Instance()->Arrived(imageUrl, fetched);
        });
  });
}
PictureHold ImageMgr::ReadTextureFromDisk(const std::string& filePath) {
  std::string file;
  if (!Files::read(filePath, file)) {
    Log::Error("File is not exists bg filePath : " + filePath);
    return PictureHold();
  }
  const Fetched found = pictureOnly(std::move(file));
  // This bypasses the cache: the caller owns the hold and must keep it while the picture is
  // needed.
  return found.file ? PictureHold(filePath, found.file, found.size) : PictureHold();
}
void ImageMgr::Arrived(const std::string& imageUrl, const Fetched& fetched) {
  // The list is taken out before anyone is called, since a callback may ask for the same address
  // again and would otherwise change the list being walked. After a failure, this also lets the
  // next request start afresh.
  const std::vector<Caller> callers = std::move(underWay[imageUrl]);
  underWay.erase(imageUrl);
  Image image;
  if (fetched.file && !callers.empty()) {
    image = std::make_shared<const PictureHold>(imageUrl, fetched.file, fetched.size);
    // Cutting the end drops the latest arrivals. With max at 200, 201 entries become 200, and the
    // new one makes 201 again.
    if (images.size() > size_t(max)) images.resize(size_t(max));  // the pictures that all screens share came first
    // The first caller's panelType decides the group, whoever else was waiting.
    images.push_back({imageUrl, Time::now, image, callers[0].panelType});
  }
  for (const Caller& caller : callers) Give(caller, image);
}

// ---- forgetting ----

void ImageMgr::Expire() {
  // Age counts from arrival, not from last use; minites * 60 is in seconds, like Time::now.
  std::erase_if(images, [this](const CacheImage& image) { return image.startTime + minites * 60 < Time::now; });
}
void ImageMgr::ClearImageCache(int panelType) {
  // Only the cache's share goes; nodes that show such a picture keep theirs.
  std::erase_if(images, [=](const CacheImage& image) { return image.panelType == panelType; });
}

}  // namespace app
