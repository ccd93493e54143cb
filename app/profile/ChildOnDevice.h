#pragma once
#include <string>

namespace app {

// Whatever this device keeps of a child whose account was closed goes. Its album stays, and what was set for the
// device.
void forgetOnDevice(const std::string& userId);

}  // namespace app
