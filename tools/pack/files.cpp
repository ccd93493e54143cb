#include "tools/pack/files.h"

#include <unistd.h>

#include <cstdint>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "engine/seal.h"

std::string readFile(const fs::path& file) {
  std::ifstream from(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(from), {}};
}

void writeFile(const fs::path& file, std::string_view bytes) {
  fs::create_directories(file.parent_path());
  fs::path beside = file;
  beside += ".new" + std::to_string(gettid());  // two packers may make the same picture
  std::ofstream to(beside, std::ios::binary);
  to.write(bytes.data(), std::streamsize(bytes.size()));
  to.close();
  if (!to) throw CannotWrite("cannot write " + beside.string() + ": is the disk full?");
  fs::rename(beside, file);
}

std::string hashOf(std::string_view bytes) {
  uint64_t first = 14695981039346656037ull, second = 0x9e3779b97f4a7c15ull;  // FNV-1a from two starts
  for (unsigned char byte : bytes) {
    first = (first ^ byte) * 1099511628211ull;
    second = (second ^ byte) * 0x100000001b3ull + (second >> 47);
  }
  char text[25];
  std::snprintf(text, sizeof text, "%016llx%08x", (unsigned long long)first, unsigned(second ^ second >> 32));
  return text;
}

static void append(std::string& to, uint32_t number) {
  for (int i = 0; i < 4; ++i) to += char(number >> 8 * i);
}

static std::string deflated(const std::string& bundle) {
  std::string packed(compressBound(bundle.size()), '\0');
  uLongf size = packed.size();
  if (compress((Bytef*)packed.data(), &size, (const Bytef*)bundle.data(), bundle.size()) != Z_OK)
    throw std::runtime_error("cannot deflate a bundle: is the memory full?");
  std::string out = "KITZ";
  append(out, uint32_t(bundle.size()));
  return out.append(packed, 0, size);
}

void writeBundle(const fs::path& file, const Entries& entries, bool isDeflated) {
  std::string out = "KIT1";
  append(out, uint32_t(entries.size()));
  for (auto& [name, bytes] : entries) {
    append(out, uint32_t(name.size()));
    out += name;
    append(out, uint32_t(bytes.size()));
    out += bytes;
  }
  writeFile(file, eng::sealed(isDeflated ? deflated(out) : out));
}
