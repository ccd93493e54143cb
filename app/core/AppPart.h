// Components that live as long as the app (managers, stores, the panel stack) announce themselves:
//
//   APP_PART(AccountManager)
//
// startApp makes one of each. What a part has to begin once all others are there, it does in its start().
#pragma once
#include <vector>

#include "engine/node.h"

namespace app {
using namespace eng;

struct AppPart {
  explicit AppPart(const ComponentType& type);
  static std::vector<const ComponentType*> All();  // by name
};
#define APP_PART(Type) static const app::AppPart appPart##Type(eng::componentType<Type>());

}  // namespace app
