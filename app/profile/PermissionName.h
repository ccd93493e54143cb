// The permissions that the app and its host speak of.
#pragma once
#include <string_view>

#include "engine/value.h"

namespace app {

struct PermissionName {
  static constexpr const char* Camera = "android.permission.CAMERA";
  static constexpr const char* Photo = "android.permission.PHOTO";
  static constexpr const char* Read = "android.permission.READ_EXTERNAL_STORAGE";
  static constexpr const char* Write = "android.permission.WRITE_EXTERNAL_STORAGE";
  static constexpr const char* ReadPhone = "android.permission.READ_PHONE_STATE";
  static constexpr const char* Notify = "android.permission.NOTIFICATION";
  static constexpr const char* Audio = "android.permission.RECORD_AUDIO ";  // hosts write it with the blank
  static constexpr const char* ReadAndWrite = "android.permission.READANDWRITE";
  static constexpr const char* Account = "android.permission.GET_ACCOUNTS";
  // The host's codes: one is sent when a switch is tapped, and granted is what a status is
  // compared with.
  static constexpr int granted = 0, refused = -1;

  // Both the number 0 and the text "0" count as granted; -1 or "-1" does not. The name must match
  // the host's key to the letter, which for Audio takes in the blank.
  static bool IsGranted(const eng::Value& status, std::string_view name) {
    return status[name].integer(refused) == granted || status[name].text() == "0";
  }
};

}  // namespace app
