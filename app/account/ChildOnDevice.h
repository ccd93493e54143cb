// What a device keeps of the children who have played on it.
#pragma once
#include <string>
#include <vector>

namespace app {

std::vector<std::string> childrenOnDevice();  // their ids, the latest at the end

// Whose accounts were closed. Only these ids stay, for a service that was put back to an older copy.
std::vector<std::string> closedOnDevice();

// Whatever this device keeps of a child whose account was closed goes. Its album stays, and what was set for the
// device.
void forgetOnDevice(const std::string& userId);

}  // namespace app
