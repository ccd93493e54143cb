#include <mpg123.h>

#include "engine/sound.h"

namespace eng {

Sound::File Sound::decoded(std::string file) {
  if (file.starts_with("OggS")) return std::make_shared<const std::string>(std::move(file));
  const std::unique_ptr<mpg123_handle, void (*)(mpg123_handle*)> mpeg(mpg123_new(nullptr, nullptr), mpg123_delete);
  mpg123_handle* const it = mpeg.get();
  if (!it) return nullptr;
  mpg123_param(it, MPG123_ADD_FLAGS, MPG123_QUIET, 0);
  mpg123_param(it, MPG123_FORCE_RATE, plainRate, 0);
  mpg123_format_none(it);
  mpg123_format(it, plainRate, MPG123_STEREO, MPG123_ENC_SIGNED_16);
  if (mpg123_open_feed(it) || mpg123_feed(it, reinterpret_cast<const uint8_t*>(file.data()), file.size()))
    return nullptr;

  std::string samples(plain);
  uint8_t piece[1 << 14];
  for (int state = MPG123_OK; state == MPG123_OK || state == MPG123_NEW_FORMAT;) {
    size_t count = 0;
    state = mpg123_read(it, piece, sizeof piece, &count);
    samples.append(reinterpret_cast<const char*>(piece), count);
  }
  return samples.size() > plain.size() ? std::make_shared<const std::string>(std::move(samples)) : nullptr;
}

}  // namespace eng
