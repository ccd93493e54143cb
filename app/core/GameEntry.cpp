/*
 * Gives the image manager its local folder when the entry component starts.
 */
#include "app/core/GameEntry.h"

#include "app/core/AppConfig.h"
#include "app/core/ImageMgr.h"

namespace app {

void GameEntry::start() { ImageMgr::Instance()->Init(5, PathConfig::LocalImagePath(), 200); }

}  // namespace app
