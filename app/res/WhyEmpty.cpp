#include "app/net/Outcome.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

// On the words of a page that could not be filled: they say so when nobody answered.
struct WhyEmpty : Component {
  void wake() override { own = node().get<Text>().text; }
  void shown() override { setText(node(), Outcome::latest.Words(own)); }
  std::string own;
};

COMPONENT(WhyEmpty)

}  // namespace app
