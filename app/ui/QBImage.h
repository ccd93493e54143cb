// Two small widgets of the base library.
#pragma once
#include "app/baselib/QBAssets.h"
#include "engine/input.h"

namespace app {

// The node's picture comes from an address, through the loader "default". Until it is there, and when it fails, what
// was there stays.
class QBImage : public Component {
 public:
  float compress = 0;  // by this part it is kept smaller than it is shown
  void fields(FieldList& list) override { list.add("compress, url", {compress, m_url}); }
  OPERATIONS(Component, Refresh, Clear)

  const std::string& url() const { return m_url; }
  void SetUrl(const std::string& url);
  void Refresh();
  void Clear();
  void wake() override;

 private:
  void OnLoaded(QBTexturePtr texture, const std::string& url);
  std::string m_url;
  Vec m_imageSize;
  QBTexturePtr m_shown;
};

struct QBButton : Button {
  Signal<>& onSelect = selected;
  Signal<>& onDeselect = deselected;
};

}  // namespace app
