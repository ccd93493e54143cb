// Photos that families have uploaded.
#include "service/photos.h"

#include "engine/files.h"

namespace app::service {

void forgetPhoto(Call& call) {
  const std::string image = call.kept("user", "headImage").text(), folder = "/img/photo/";
  const size_t at = image.find(folder);
  if (at == std::string::npos || call.data.empty()) return;
  const std::string name = image.substr(at + folder.size());
  if (Files::safeName(name) && name.find('/') == std::string::npos) Files::remove(call.data + "/photo/" + name);
}

}  // namespace app::service
