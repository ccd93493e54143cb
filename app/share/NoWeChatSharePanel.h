// Without WeChat a picture is shared by way of the album.
#pragma once
#include "app/ui/BasePanel.h"
#include "engine/pictures.h"
#include "engine/ui.h"

namespace app {

class NoWeChatSharePanel : public BasePanel {
 public:
  struct Param {
    std::string imagePath;
    Handler<> OnShareComplete;  // it is in the album, and the panel has closed
    static Param Create(std::string path) { return {std::move(path), {}}; }
  };
  Ref<Node> closeBtn, downLoadImage;
  Ref<Picture> preview;
  FIELDS(BasePanel, closeBtn, downLoadImage, preview)

  void start() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  void OnDownLoadImageToPhotoAlbum();
  Param m_param;
  PictureHold picture;
};

}  // namespace app
