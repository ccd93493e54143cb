// What scripts may reach of files, and the pictures that the app holds for them.
#pragma once
#include <filesystem>

#include "app/baselib/QBAssets.h"
#include "app/baselib/QBCache.h"
#include "engine/files.h"

namespace app {

// Whatever path a script gives, only the app's own files go out. No other can be read.
inline std::string ownFile(const std::string& path) {
  namespace fs = std::filesystem;
  std::error_code absent;
  const fs::path own = fs::weakly_canonical(Files::dataPath(), absent), file = fs::weakly_canonical(path, absent);
  const fs::path inside = file.lexically_relative(own);
  return inside.empty() || *inside.begin() == ".." ? "" : path;
}

// A script gets a picture's id and cannot hold the picture, so the app does, until another comes under that name.
inline std::string keepPicture(const std::string& name, PictureHold picture) {
  const std::string id = picture.id();
  const auto texture = std::make_shared<QBTexture>();
  texture->picture = std::move(picture);
  QBCacheMgr::Instance()->GetCache("Scripts").Set(name, QBTexturePtr(texture));
  return id;
}

}  // namespace app
