// A price that the child's purse cannot pay stands on a pale button: one who cannot read sees what it can have, and one
// who saves for it can still read how much it is.
#include <cstdlib>

#include "app/account/AccountManager.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

class PriceTag : public Component {
 public:
  std::string sign = "cost", num = "num";  // the nodes of its gem or coin, and of its figure
  FIELDS(Component, sign, num)

  void wake() override {
    const Text& figure = node(num).get<Text>();
    usualColor = figure.color;
    usualEdge = figure.edge;
  }
  void update() override {
    constexpr float pale = 0.35f;
    const QEMBOUserInfo& child = QB::Account->GetUserInfo();
    const int purse = sign == "coin" ? child.coinsNum : child.integeNum;
    const bool isPrice = node(sign).active() && node(num).active();
    Text& figure = node(num).get<Text>();
    const bool isTooDear = isPrice && std::atoi(figure.text.c_str()) > purse;
    node().get<Picture>().tint.a = isTooDear ? pale : 1;
    figure.color = isTooDear ? Text().color : usualColor;
    figure.edge = isTooDear ? 0 : usualEdge;
  }

 private:
  Color usualColor;
  float usualEdge = 0;
};
COMPONENT(PriceTag)

}  // namespace app
