/*
 * Fills the tab with one card for each prop and sells from the card. The list is asked for anew
 * whenever the tab is shown or resumed, and each card keeps its own copy of its record. A press
 * goes through Checkout to BuyProp, and the result comes back to that copy.
 */
#include "app/shop/PropPanel.h"

#include "app/net/ID.h"
#include "app/shop/Checkout.h"
#include "app/shop/Purchases.h"
#include "app/shop/ShopViews.h"

namespace app {

void PropPanel::ShowUI() { QB::Shop->GetPropList(ID::usrId, {this, &PropPanel::ShowProps}); }

void PropPanel::ShowProps(const std::vector<QEMBOShopPropInfo>& props) {
  // Cards from an earlier answer stay when a later one is empty; the notice is for a tab that has
  // none yet.
  showNotice(node(), props.empty() && cards.empty(), {this, &PropPanel::ShowUI});
  if (props.empty()) return;
  showCopies(cards, props.size(), *propItemPrefab, propParent);
  for (size_t i = 0; i < props.size(); ++i) cards[i]->get<PropItem>().AttachData(props[i]);
}

// ---- a card ----

void PropItem::wake() { onTilePressed(node(), "price", {this, &PropItem::OnItemClick}); }

void PropItem::AttachData(const QEMBOShopPropInfo& info) {
  propInfo = info;
  showPicture(info.image, node("goods"), UIPanelType::Shopping);
  Show();
}

void PropItem::Show() {
  setText(node().child("Text"), propInfo.name);
  setText(node().child("price/num"), propInfo.IsSoldOut() ? "已购买" : std::to_string(propInfo.price));
  node("price/coin").setActive(!propInfo.IsSoldOut());
  node("mynum").setActive(propInfo.repeated && propInfo.num > 0);
  setText(node().child("mynum/Text"), "已有：" + std::to_string(propInfo.num));
}

void PropItem::OnItemClick() {
  if (!Checkout::Enter()) return;
  // The answer passes through Checkout::Leave, so BuyProp has to call back on a refusal as well.
  BuyProp(propInfo, Checkout::Leave({this, &PropItem::OnBought}));
}

void PropItem::OnBought(bool isBought) {
  if (!isBought) return;
  propInfo.owned = true;
  // Only the card's copy is counted up, without asking the list again: 已有：1 becomes 已有：2.
  ++propInfo.num;
  Show();
}

COMPONENT(PropItem)
COMPONENT(PropPanel)

}  // namespace app
