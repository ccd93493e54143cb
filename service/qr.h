// QR codes as pictures. The address of one holds its text, so nothing has to be kept.
#pragma once
#include "service/Call.h"

namespace app::service {

std::string qrAddress(const Call& call, const std::string& text);
std::string qrPicture(const std::string& path);  // a PNG file; empty when that is not the path of a code

}  // namespace app::service
