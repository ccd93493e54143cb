#include "app/media/MpvLibrary.h"

#include <dlfcn.h>
#include <link.h>
#include <sys/mman.h>
#include <unistd.h>

#include <stdexcept>
#include <string>
#include <string_view>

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
  static const MpvLibrary library = load();
  return library;
}

static bool isChangedByLoading(const dl_phdr_info& object) {  // its code differs from its file
  for (int i = 0; i < object.dlpi_phnum; ++i) {
    const ElfW(Phdr)& part = object.dlpi_phdr[i];
    if (part.p_type != PT_DYNAMIC) continue;
    for (auto* entry = reinterpret_cast<const ElfW(Dyn)*>(object.dlpi_addr + part.p_vaddr); entry->d_tag; ++entry)
      if (entry->d_tag == DT_TEXTREL || (entry->d_tag == DT_FLAGS && entry->d_un.d_val & DF_TEXTREL)) return true;
  }
  return false;
}

void MpvLibrary::Rest() {
  const auto letGo = [](dl_phdr_info* object, size_t, void*) {
    const bool isLibrary = std::string_view(object->dlpi_name).starts_with('/');  // neither the app nor the kernel's
    if (!isLibrary || isChangedByLoading(*object)) return 0;
    const auto page = uintptr_t(sysconf(_SC_PAGESIZE));
    for (int i = 0; i < object->dlpi_phnum; ++i) {
      const ElfW(Phdr)& part = object->dlpi_phdr[i];
      if (part.p_type != PT_LOAD || part.p_flags & PF_W) continue;
      const uintptr_t begin = (object->dlpi_addr + part.p_vaddr) & ~(page - 1);
      const uintptr_t end = object->dlpi_addr + part.p_vaddr + part.p_memsz;
      madvise(reinterpret_cast<void*>(begin), end - begin, MADV_DONTNEED);
    }
    return 0;
  };
  dl_iterate_phdr(letGo, nullptr);
}

}  // namespace app
