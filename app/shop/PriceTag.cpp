// A price that the child's purse cannot pay is pale: one who cannot read sees what it can have.
#include <cstdlib>

#include "app/account/AccountManager.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

class PriceTag : public Component {
 public:
  std::string sign = "cost", num = "num";  // the nodes of its gem or coin, and of its figure
  FIELDS(Component, sign, num)

  void update() override {
    constexpr float pale = 0.45f;
    const QEMBOUserInfo& child = QB::Account->GetUserInfo();
    const int purse = sign == "coin" ? child.coinsNum : child.integeNum;
    const bool isPrice = node(sign).active() && node(num).active();
    node().alpha = isPrice && std::atoi(node(num).get<Text>().text.c_str()) > purse ? pale : 1;
  }
};
COMPONENT(PriceTag)

}  // namespace app
