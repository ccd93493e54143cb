// Photos that families have uploaded. Each is known as "photo/NAME": among what is kept of its child, and in the data
// folder.
#pragma once
#include "service/Call.h"

namespace app::service {

// A child's picture as its record names it, to be sent: a photo stands at the address by which the asking device
// reaches the service today.
std::string pictureSent(const Call& call, const std::string& picture);

void forgetPhotos(Call& call, const std::string& but = {});  // the asking child's

}  // namespace app::service
