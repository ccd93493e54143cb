/*
 * Packs files into a zip archive and unpacks them again, through libzip, and computes CRC-32
 * through zlib. Compress lists the files first, then adds them and closes the archive, which is
 * when it is written. UnCompress checks every entry name in one pass and writes in a second.
 * Failures of libzip are turned into std::runtime_error.
 */
#include "app/core/Zip.h"

#include <zip.h>
#include <zlib.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <stdexcept>

#include "engine/files.h"

namespace app {

namespace fs = std::filesystem;
using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

// The handle's deleter is zip_discard, not zip_close: when an exception leaves Compress, the
// unfinished changes are dropped instead of written.
static Archive open(const std::string& path, int how) {
  int code = 0;
  if (zip_t* archive = zip_open(path.c_str(), how, &code)) return {archive, zip_discard};
  zip_error_t error;
  zip_error_init_with_code(&error, code);
  // The text belongs to the error object, so it is copied before zip_error_fini frees it.
  const std::string why = zip_error_strerror(&error);
  zip_error_fini(&error);
  throw std::runtime_error("cannot open the archive " + path + ": " + why);
}

int Zip::Compress(const std::string& sourcePath, const std::string& targetFilePath) {
  std::vector<fs::path> files;
  // A path that does not exist is listed as a file too; packing it then fails and throws.
  if (!fs::is_directory(sourcePath)) files = {sourcePath};
  else
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(sourcePath))
      if (entry.is_regular_file()) files.push_back(entry);
  // Entry names are relative to this. Packing the folder /a/from names a file "deep/x.txt";
  // packing the single file /a/one.txt names it "one.txt".
  const fs::path base = fs::is_directory(sourcePath) ? fs::path(sourcePath) : fs::path(sourcePath).parent_path();

  // zip_open makes the file but not its folders. The absolute path gives even a bare file name a
  // parent.
  Files::makeFolder(fs::absolute(targetFilePath).parent_path());
  Archive archive = open(targetFilePath, ZIP_CREATE | ZIP_TRUNCATE);
  const auto check = [&](bool good) {
    if (!good) throw std::runtime_error("cannot pack " + sourcePath + ": " + zip_strerror(archive.get()));
  };
  for (const fs::path& file : files) {
    zip_source_t* source = zip_source_file(archive.get(), file.c_str(), 0, -1);
    check(source);
    const std::string name = file.lexically_relative(base);
    const int64_t index = zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8);
    // zip_file_add takes over the source only when it succeeds; after a failure it is still ours
    // to free.
    if (index < 0) zip_source_free(source);
    check(index >= 0 && zip_set_file_compression(archive.get(), zip_uint64_t(index), ZIP_CM_STORE, 0) == 0 &&
          zip_file_set_mtime(archive.get(), zip_uint64_t(index), time(nullptr), 0) == 0);
  }
  check(zip_close(archive.get()) == 0);  // writes it beside its place, then renames it
  // A successful zip_close has already freed the handle, so the deleter must not get it. After a
  // failed one the handle is still valid: check reads its error, and the deleter discards it.
  archive.release();
  return int(files.size());
}

static std::string nameOf(zip_t* archive, int64_t index) {
  const char* known = zip_get_name(archive, zip_uint64_t(index), 0);
  std::string name = known ? known : "";
  const bool isFolder = name.ends_with('/');
  if (isFolder && name.starts_with('\\')) std::erase(name, '\\');  // as some packers write folders
  // The closing slash of a folder is left out of the check: "\pictures\/" becomes "pictures/", and
  // "pictures" is what safeName sees.
  if (!Files::safeName(std::string_view(name).substr(0, name.size() - isFolder)))
    throw std::runtime_error("refused the archive: its entry \"" + name + "\" leads out of the folder");
  return name;
}

static void unpack(zip_t* archive, int64_t index, const std::string& path) {
  const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> from(zip_fopen_index(archive, zip_uint64_t(index), 0),
                                                                zip_fclose);
  if (!from) throw std::runtime_error("cannot unpack " + path + ": " + zip_strerror(archive));
  NewFile to(path);
  char piece[1 << 16];
  int64_t size;
  while ((size = zip_fread(from.get(), piece, sizeof piece)) > 0) to.write({piece, size_t(size)});
  // zip_fread gives 0 at the end and a negative number on failure. Both end the loop, so they are
  // told apart here.
  if (size < 0) throw std::runtime_error("cannot unpack " + path + ": " + zip_file_strerror(from.get()));
  if (!to.finish()) throw std::runtime_error(to.error());
}

void Zip::UnCompress(const std::string& sourceFilePath, const std::string& targetPath, Handler<int, int> progress,
                     Handler<> complete) {
  // Blanks around the path are cut: in " a.zip\n" first is 1 and last is 5, which leaves the 5
  // characters "a.zip". A path of blanks alone is opened as "".
  const size_t first = sourceFilePath.find_first_not_of(" \t\r\n"), last = sourceFilePath.find_last_not_of(" \t\r\n");
  const Archive archive =
      open(first == std::string::npos ? "" : sourceFilePath.substr(first, last + 1 - first), ZIP_RDONLY);
  std::vector<std::string> names;
  // A loop of its own: if names were checked while unpacking, a bad third entry would be met after
  // two files had been written.
  for (int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) names.push_back(nameOf(archive.get(), i));
  int done = 0;
  for (size_t i = 0; i < names.size(); ++i) {
    const std::string path = targetPath + "/" + names[i];
    if (names[i].ends_with('/')) {
      if (!Files::makeFolder(path)) throw std::runtime_error("cannot make the folder " + path);
      // Folders do not count towards `done`.
      continue;
    }
    unpack(archive.get(), int64_t(i), path);
    progress(++done, 1000);
  }
  complete();
}

uint32_t Crc32::GetCrc32(std::string_view msg) {
  return uint32_t(crc32(0, reinterpret_cast<const Bytef*>(msg.data()), uInt(msg.size())));
}

}  // namespace app
