/*
 * Loads libmpv while the app runs, and later gives back the memory that library code takes up.
 * Get() fills a table of function pointers and throws when the library or one of the functions
 * cannot be found. Rest() goes through all loaded libraries and drops the parts that are not
 * writable, which the kernel reads again from their files when needed, unless isChanged() finds
 * that something would be lost.
 */
#include "app/media/MpvLibrary.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <link.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace app {

static void* found(void* address) {
  if (!address) throw std::runtime_error(std::string("libmpv cannot be loaded: ") + dlerror());
  return address;
}

static MpvLibrary load() {
  void* library = found(dlopen("libmpv.so.2", RTLD_LAZY | RTLD_LOCAL));
  MpvLibrary mpv;
#define MPV_FIND(name) mpv.name = reinterpret_cast<decltype(mpv.name)>(found(dlsym(library, "mpv_" #name)));
  MPV_FIND(create)
  MPV_FIND(initialize)
  MPV_FIND(terminate_destroy)
  MPV_FIND(set_option_string)
  MPV_FIND(command_async)
  MPV_FIND(get_property)
  MPV_FIND(observe_property)
  MPV_FIND(wait_event)
  MPV_FIND(error_string)
  MPV_FIND(render_context_create)
  MPV_FIND(render_context_set_update_callback)
  MPV_FIND(render_context_update)
  MPV_FIND(render_context_render)
  MPV_FIND(render_context_free)
#undef MPV_FIND
  return mpv;
}

const MpvLibrary& MpvLibrary::Get() {
  // Loaded once, even if several threads come at the same time; after an exception the next call
  // tries again.
  static const MpvLibrary library = load();
  return library;
}

// Its pages differ from their file, and would come back without that: a graphics driver may rewrite its own code.
static bool isChanged(uintptr_t begin, size_t pageSize, size_t count) {
  constexpr uint64_t isHeld = 3ull << 62, isOfFile = 1ull << 61;  // see "pagemap" in the kernel's documentation
  static const int pageMap = open("/proc/self/pagemap", O_RDONLY | O_CLOEXEC);
  std::vector<uint64_t> pages(count);
  const size_t size = count * sizeof pages[0];
  // The map has 8 bytes for each page: with pages of 4096, address 0x5000 is entry 5, at offset
  // 40. If it cannot be read in full, the pages count as changed and stay.
  if (pread(pageMap, pages.data(), size, off_t(begin / pageSize * sizeof pages[0])) != ssize_t(size)) return true;
  return std::ranges::any_of(pages, [](uint64_t page) { return page & isHeld && !(page & isOfFile); });
}

void MpvLibrary::Rest() {
  const auto letGo = [](dl_phdr_info* object, size_t, void*) {
    const bool isLibrary = std::string_view(object->dlpi_name).starts_with('/');  // neither the app nor the kernel's
    if (!isLibrary) return 0;
    const auto page = uintptr_t(sysconf(_SC_PAGESIZE));
    for (int i = 0; i < object->dlpi_phnum; ++i) {
      const ElfW(Phdr)& part = object->dlpi_phdr[i];
      if (part.p_type != PT_LOAD || part.p_flags & PF_W) continue;
      // Widened to whole pages: a part at 0x1234 of length 0x2000 begins at 0x1000 and takes 3
      // pages of 0x1000.
      const uintptr_t begin = (object->dlpi_addr + part.p_vaddr) & ~(page - 1);
      const size_t count = (object->dlpi_addr + part.p_vaddr + part.p_memsz - begin + page - 1) / page;
      if (!isChanged(begin, page, count)) madvise(reinterpret_cast<void*>(begin), count * page, MADV_DONTNEED);
    }
    return 0;
  };
  dl_iterate_phdr(letGo, nullptr);
}

}  // namespace app
