#include "engine/claim.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>

#include "engine/files.h"

namespace eng {

Claim::Claim(const std::string& folder) {
  Files::makeFolder(folder);
  file_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (file_ >= 0) fchmod(file_, S_IRWXU);
  isTakenByAnother_ = file_ >= 0 && flock(file_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}
Claim::~Claim() {
  if (file_ >= 0) close(file_);
}

}  // namespace eng
