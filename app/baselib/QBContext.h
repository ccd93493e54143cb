// Ties work that ends later to whoever asked for it.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

struct QBContext {
  static inline int m_serialId = 0;
  const int serialId = ++m_serialId;
  std::string name;
  virtual ~QBContext() = default;
};

struct QBUIContext : QBContext {  // of a panel: what arrives after its object is gone is dropped
  Ref<Node> gameObject;
};

}  // namespace app
