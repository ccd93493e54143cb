// A folder that one process has to itself: two that write the same files would undo each other's work. Only its owner
// can read it.
#pragma once
#include <string>

namespace eng {

class Claim {  // it ends with this object or with the process, however that ends
 public:
  explicit Claim(const std::string& folder);
  ~Claim();
  Claim(const Claim&) = delete;
  bool isTakenByAnother() const { return isTakenByAnother_; }

 private:
  int file_;
  bool isTakenByAnother_;
};

}  // namespace eng
