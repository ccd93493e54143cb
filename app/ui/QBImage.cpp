/*
 * Loads the picture at m_url and puts it on the node once it arrives, fitted to the size the node
 * had on waking.
 */
#include "app/ui/QBImage.h"

#include "app/baselib/QBResMgr.h"
#include "engine/ui.h"

namespace app {

void QBImage::wake() {
  m_imageSize = node().size;
  if (!m_url.empty()) Refresh();
}

void QBImage::SetUrl(const std::string& url) {
  m_url = url;
  Refresh();
}
void QBImage::Refresh() { QBResMgr::Instance()->CreateTextureLoader().Load(m_url, {this, &QBImage::OnLoaded}); }

void QBImage::OnLoaded(QBTexturePtr texture, const std::string&) {
  if (!texture) return;
  // A compress of 0.25 makes 200 by 100 into 150 by 75.
  const QBTexturePtr fitting = TextureExtension::ChangeSize(*texture, m_imageSize * (1 - compress));
  // Without a resized copy the loaded texture itself is shown.
  m_shown = fitting ? fitting : texture;
  imageOf(node()) = m_shown->picture.id();
}

void QBImage::Clear() {
  node().get<Picture>().image.clear();
  m_shown.reset();
}

COMPONENT(QBImage)
COMPONENT(QBButton)

}  // namespace app
