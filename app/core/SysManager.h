// On what the app runs.
#pragma once
#include "app/core/Vexo.h"

namespace app {

class SysManager : public VexoManager {
 public:
  enum PlatForm { Unknow = 0, Editor = 1, Android = 2, iOS = 4 };
  int platForm = Android;  // several may be set
  bool IsEditor() const { return platForm & Editor; }
  bool IsAndroid() const { return platForm & Android; }
  bool IsIOS() const;  // also in the editor, with Apple's channel
  bool IsIPad() const { return false; }
  bool IsWScreen() const;           // at least twice as wide as high
  std::string GetPlatform() const;  // "ios" or "android"
  static std::string MacId();       // hardware address of the first network card; empty when there is none
};

}  // namespace app
