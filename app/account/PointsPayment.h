// Points may be taken without the app hearing of it: the reply is lost, or the app closes first. So a purchase notes
// its payment before it leaves, with a name by which the service takes it once. Until it is answered, whoever presses
// again gets what was paid for, also after other purchases or a restart.
#pragma once
#include <string>

namespace app {

struct PointsPayment {
  std::string userId;
  int points = 0;
  std::string description;  // what is bought

  void Note() const;         // one in doubt keeps its name
  std::string Name() const;  // empty: none is in doubt
  void Forget() const;       // it was answered, or has turned up in the log of points

 private:
  std::string Key() const { return userId + "Payment" + std::to_string(points) + description; }
};

}  // namespace app
