// Runs a piece of a game, logs what it throws and goes on.
#pragma once
#include "engine/node.h"

namespace eng {

template <class F> void guarded(const Component* whose, const char* what, F&& f) {
  const std::string_view type = whose ? whose->type().name : "";
  try {
    f();
  } catch (...) { reportException(what, type); }
}

}  // namespace eng
