// The copies on the disk of pictures and bundles that were fetched, each named after the digest of its address. Of
// each kind one file is read at a time, in the order asked.
#pragma once
#include "app/baselib/LoadQueue.h"
#include "app/baselib/QBAssets.h"
#include "app/core/Singletons.h"

namespace app {

class QBSave : public MonoSingleton<QBSave> {
 public:
  int maxThread = 1;
  static std::vector<std::string> LocalPaths() { return {"image", "ab"}; }
  std::string TexturePath(const std::string& url) const { return PathIn("image", url); }
  std::string ABPath(const std::string& url) const { return PathIn("ab", url); }

  void SaveTexture(const std::string& url, const std::string& data);  // beside the frames
  void LoadTexture(const std::string& url, Handler<QBTexturePtr> complete);
  void ClearTextures() { Delete("image"); }

  void SaveAB(const std::string& url, const std::string& data);  // within the call
  bool ExistAB(const std::string& url) const;
  void LoadAB(const std::string& url, Handler<std::shared_ptr<Bundle>> complete, Handler<int> progress = {});
  void ClearAB() { Delete("ab"); }

  // Any file, beside the frames; it is empty when it cannot be read. Nothing comes once the owner is gone.
  static void Read(Component& owner, const std::string& path, Handler<std::string&> complete);

  void OnSingletonInit() override;
  void update() override;

 private:
  struct TextureFileRequest {
    int serialId = 0;
    std::string uri;
    Handler<QBTexturePtr> complete;
  };
  struct ABFileRequest {
    int serialId = 0;
    std::string uri;
    Handler<std::shared_ptr<Bundle>> complete;
    Handler<int> progress;
  };
  std::string PathIn(const std::string& folder, const std::string& url) const;
  void Delete(const std::string& folder);
  void ReadNextTexture();
  void ReadNextAB();

  std::string baseDir;
  LoadQueue<TextureFileRequest> m_requests;
  LoadQueue<ABFileRequest> m_abRequests;
};

}  // namespace app
