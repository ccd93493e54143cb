#include "service/ranges.h"

#include <fstream>

#include "engine/files.h"

namespace app::service {

constexpr int notFound = 404, beyondTheFile = 416;
constexpr size_t longestPiece = 64 * 1024;

// An end that is left open reads as -1; without a beginning, the end counts the last bytes. False: nothing remains.
static bool cutToFile(httplib::Range& range, ssize_t size) {
  auto& [first, last] = range;
  if (first < 0) range = {last < 0 ? 0 : std::max<ssize_t>(size - last, 0), size - 1};
  if (last < 0 || last >= size) last = size - 1;
  return first <= last;
}

void sendInRanges(const std::string& path, const char* type, const httplib::Request& request,
                  httplib::Response& reply) {
  // The library sends the ranges as they stand in the request, whether the file has them or not.
  httplib::Ranges& ranges = const_cast<httplib::Request&>(request).ranges;
  const auto file = std::make_shared<std::ifstream>(path, std::ios::binary);
  const int64_t size = eng::Files::size(path);
  if (ranges.size() > 1) ranges.clear();  // no player asks for several; such a request gets the whole
  if (!*file || size <= 0) {
    reply.status = notFound;
  } else if (!ranges.empty() && !cutToFile(ranges.front(), size)) {
    reply.status = beyondTheFile;
    reply.set_header("Content-Range", "bytes */" + std::to_string(size));
  } else {
    reply.set_header("Accept-Ranges", "bytes");
    return reply.set_content_provider(size_t(size), type, [file](size_t from, size_t length, httplib::DataSink& sink) {
      std::string piece(std::min(length, longestPiece), '\0');
      file->seekg(std::streamoff(from)).read(piece.data(), std::streamsize(piece.size()));
      return *file && sink.write(piece.data(), piece.size());
    });
  }
  ranges.clear();
}

}  // namespace app::service
