// The framework's names for what the rooms below have already.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include "app/baselib/Json.h"
#include "app/baselib/QBSingleton.h"
#include "app/core/Singletons.h"

namespace app::VX {

template <class T> using Singleton = qembo::Singleton<T>;
template <class T> using MonoSingleton = app::MonoSingleton<T>;

namespace Utility {
using Json = app::Json;
}

}  // namespace app::VX
