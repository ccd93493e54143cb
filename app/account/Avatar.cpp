#include "app/account/Avatar.h"

#include <utility>

#include "app/account/AccountManager.h"
#include "app/core/ImageMgr.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"

namespace app {

static bool isAddress(const std::string& text) { return text.starts_with("http"); }

void Avatar::update() {
  if (!own || !QB::Account) return;
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  Show(user.headImage, user.photoFrame);
}

void Avatar::Show(const std::string& headImage, const std::string& photoFrame) {
  CutRound(isAddress(headImage));
  ShowHead(isAddress(headImage) ? headImage : QB::Config->GetHeadImageUrl(headImage));
  ShowFrame(isAddress(photoFrame) ? photoFrame : QB::Config->GetPhotoFrameUrl(photoFrame));
}

void Avatar::ShowPhoto(const std::string& image) {
  own = false;
  headUrl.clear();
  CutRound(true);
  face->image = image;
  nobody->setActive(false);
}

// A row of a list is used for one child after the other, so it never keeps the face of the one before.
void Avatar::ShowHead(const std::string& url) {
  if (std::exchange(headUrl, url) == url) return;
  if (!own || url.empty()) {
    face->image.clear();
    nobody->setActive(true);
  }
  if (url.empty()) return;
  ImageMgr::Instance()->GetImage(url, *face, [this, url](const std::string& image) {
    if (image.empty() || url != headUrl) return;
    face->image = image;
    nobody->setActive(false);
  });
}

void Avatar::ShowFrame(const std::string& url) {
  if (std::exchange(frameUrl, url) == url) return;
  kuang->node().setActive(false);
  if (url.empty()) return;
  ImageMgr::Instance()->GetImage(url, *kuang, [this, url](const std::string& image) {
    if (image.empty() || url != frameUrl) return;
    kuang->image = image;
    kuang->node().setActive(true);
  });
}

// Our own faces are round already, and a mask is dear to draw.
void Avatar::CutRound(bool isSquare) {
  const Ref<Mask> mask = disc->node().has<Mask>();
  if (isSquare && !mask) disc->node().add<Mask>().image = disc->image;
  if (!isSquare && mask) mask->destroyNow();
}

void SkinFriend::update() {
  if (own && QB::Account) Show(QB::Account->GetUserInfo().skin);
}

void SkinFriend::Show(const std::string& skin) {
  const std::string known = DataMgr::GetSpineIdBySkinId(skin);
  const std::string chosen = known.empty() ? "A" : known;
  for (const char* look : {"A", "B", "C", "D"}) node(look).setActive(look == chosen);
}

COMPONENT(Avatar)
COMPONENT(SkinFriend)

}  // namespace app
