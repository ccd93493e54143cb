// For whoever lets others write the device's preferences, which engine/files.h has.
#pragma once
#include <cstdint>

namespace eng {

struct PreferencesLimit {
  // Hears by how many bytes a change makes them longer, and may refuse it by throwing.
  static inline void (*grow)(int64_t bytes) = [](int64_t) {};
};

}  // namespace eng
