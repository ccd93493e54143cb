/*
 * Puts a prize's picture into a given node: showPrize clears out the former art, makes a new copy
 * from a shared bundle and lets that copy's PrizeArt component choose the picture by id.
 */
#include "app/report/PrizeArt.h"

#include <algorithm>

#include "app/res/ResourcesMgr.h"

namespace app {

struct PrizeArt : Component {
  // Runs parallel to pictures. An id not found gives the index ids.size(), so pictures must not be
  // longer, or an unknown id would get a picture.
  std::vector<int> ids;
  std::vector<std::string> pictures;
  FIELDS(Component, ids, pictures)

  std::string PictureOf(int id) const {
    const size_t index = size_t(std::find(ids.begin(), ids.end(), id) - ids.begin());
    return index < pictures.size() ? pictures[index] : std::string();
  }
};
COMPONENT(PrizeArt)

static Node* makeArt() {
  static std::weak_ptr<Bundle> inUse;  // read once for a whole hall of medals, and gone with the last of them
  std::shared_ptr<Bundle> bundle = inUse.lock();
  if (!bundle) bundle = ResourcesMgr::Load("UIPanel/PrizeArt");
  inUse = bundle;
  return bundle ? bundle->make() : nullptr;
}

bool showPrize(Node& holder, int id, bool isOwned) {
  for (Node* shown : holder.children())
    if (shown->has<PrizeArt>()) shown->destroy();
  Node* art = makeArt();
  if (!art) return false;
  holder.add(art).size = holder.size;
  Picture& picture = art->get<Picture>();
  picture.image = art->get<PrizeArt>().PictureOf(id);
  if (!isOwned) picture.tint = "#3D2C6B48";
  // An unknown id still leaves the art in the holder, but without an image.
  return !picture.image.empty();
}

}  // namespace app
