/*
 * Finds out whether a picture's address means an uploaded photo in the data folder, and on that
 * rests both sending it under today's address and deleting a child's photos with their records.
 */
#include "service/photos.h"

#include "engine/files.h"

namespace app::service {

static constexpr std::string_view folder = "photo/";

// An address that ends in "/img/photo/a.jpg" gives "photo/a.jpg", whatever host stands before it.
// A further slash in the name, or a file that does not exist, gives empty.
static std::string photoIn(const Call& call, const std::string& picture) {  // empty: it is none that lies here
  const size_t at = picture.find("/img/" + std::string(folder));
  if (at == std::string::npos || call.data.empty()) return {};
  const std::string photo = picture.substr(picture.find(folder, at));
  const bool isName = Files::safeName(photo) && photo.find('/', folder.size()) == std::string::npos;
  return isName && Files::exists(call.data + "/" + photo) ? photo : std::string();
}

std::string pictureSent(const Call& call, const std::string& picture) {
  const std::string photo = photoIn(call, picture);
  return photo.empty() ? picture : call.address + "img/" + photo;
}

void forgetPhotos(Call& call, const std::string& but) {
  Value photos = call.allKept("photo");
  // The picture in use may be missing from the kept photos, so it is added by its name.
  if (const std::string worn = photoIn(call, call.kept("user", "headImage").text()); !worn.empty()) photos.set(worn, 1);
  // Without a photo to spare this is empty, which equals no photo's name, so all of them go.
  const std::string stays = photoIn(call, but);
  for (const auto& [photo, one] : photos.members()) {
    if (photo == stays) continue;
    call.store.rows("DELETE FROM kept WHERE user IN (?, ?) AND kind = 'photo' AND key = ?",
                    {call.user(), nobody, photo});
    call.store.leaveNoTrace();
    // The file goes by way of onceKept, tied to the store's keeping of the deleted rows.
    call.store.onceKept([file = call.data + "/" + photo] { Files::remove(file); });
  }
}

}  // namespace app::service
