/*
 * Shows a picture from disk and, on a tap, saves it to the photo album, tells the user, closes and
 * reports to whoever opened the panel.
 */
#include "app/share/NoWeChatSharePanel.h"

#include "app/account/PlatformCallBack.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

void NoWeChatSharePanel::start() {
  UIEventManager::AddOnClickHandler(closeBtn, {this, &NoWeChatSharePanel::OnCloseButtonClick});
  UIEventManager::AddOnClickHandler(downLoadImage, {this, &NoWeChatSharePanel::OnDownLoadImageToPhotoAlbum});
  PlatformCallBack::RequestPermissionFaildCallBack = PanelMgr::OpenPopUp;
}

void NoWeChatSharePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Opened without a Param, the panel keeps the one it had, which at first has an empty path.
  if (const Param* given = args.get<Param>()) m_param = *given;
  if (!m_param.imagePath.empty()) picture = ImageMgr::ReadTextureFromDisk(m_param.imagePath);
  preview->image = picture.id();
  Input::focus = downLoadImage;
}

void NoWeChatSharePanel::OnDownLoadImageToPhotoAlbum() {
  if (m_param.imagePath.empty()) return Log::Warn("imagePath null");
  // When saving fails the panel stays open and OnShareComplete is not called, so the user can tap
  // again.
  if (!PlatformCallBack::SaveImageToPhotoAlbum(m_param.imagePath)) return;
  PlatformCallBack::Toast("保存成功：" + PlatformCallBack::AlbumFolder());
  SoundMgr::Instance()->Tell("已保存到相册");
  OnCloseButtonClick();
  m_param.OnShareComplete();
}

COMPONENT(NoWeChatSharePanel)

}  // namespace app
