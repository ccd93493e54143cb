// The registry of managers. A manager enters it when it wakes and is then called every frame, in that order.
#pragma once
#include <stdexcept>

#include "app/core/AppPart.h"

namespace app {

struct VexoException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class VexoManager : public Component {
 public:
  void wake() override;  // call it first from a wake() of your own
  virtual void OnUpdate(float /*elapseSeconds*/, float /*realElapseSeconds*/) {}
};

struct Vexo {
  static void RegisterManager(VexoManager& manager);
  static void Update(float elapseSeconds, float realElapseSeconds);
  // Of exactly this type; null when there is none.
  template <class T> static T* GetManager() { return static_cast<T*>(GetManager(componentType<T>())); }
  static VexoManager* GetManager(const ComponentType& type);
};

// Drives the registry. How many frames a second there are is the screen's matter (Screen::keepLively).
class BaseManager : public VexoManager {
 public:
  void update() override;
};

}  // namespace app
