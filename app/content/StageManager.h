// The course, in one place for all who ask for it. Each subject is a class of its own that builds on the one before:
// StageScores: how well the child has played; StageOpening: what it may play today; StageReports: what parents read.
#pragma once
#include "app/content/StageReports.h"

namespace app {

class StageManager : public StageReports {
 public:
  void Initialize(const std::string& userId, Done complete);  // the login does it; always true
  void wake() override;
};

}  // namespace app
