/*
 * Shows one product of the shop and leads on to its order. OnEnter takes the product code, InitUI
 * asks the server for it, and Show fills in the texts and pictures or puts up a notice instead.
 * Show also keeps the reply in productOrderData, from which LoadDesImg takes the detail pictures
 * and Buy the stock and the product to order.
 */
#include "app/shop/GiftDetailsPanel.h"

#include "app/core/GameEntry.h"
#include "app/core/Log.h"
#include "app/core/SysManager.h"
#include "app/net/WebMgr.h"
#include "app/order/OrderConfig.h"
#include "app/shop/ShopViews.h"
#include "app/ui/LockPanel.h"
#include "app/ui/PanelMgr.h"
#include "engine/controls.h"
#include "service/Money.h"

namespace app {

void GiftDetailsPanel::wake() {
  ClosablePanel::wake();
  UIEventManager::AddOnClickHandler(buyBtn, {this, &GiftDetailsPanel::Buy});
}

void GiftDetailsPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  // Entered without this argument, the panel keeps the product it had before.
  if (const ToDoData* given = args.get<ToDoData>()) giftData = *given;
  Log::Debug("details of " + giftData.giftCode);
  AddLogByGiftCode(giftData.giftCode);
  InitUI();
}

void GiftDetailsPanel::OnResume() {
  ClosablePanel::OnResume();
  // Coming back counts as another visit in the log, but the product isn't requested again, so its
  // price and stock stay as they were loaded.
  AddLogByGiftCode(giftData.giftCode);
}

// Codes outside this table log nothing.
void GiftDetailsPanel::AddLogByGiftCode(const std::string& gCode) {
  static constexpr std::pair<const char*, const char*> pages[] = {{"goods1", "QB_salePhoto_column"},
                                                                  {"goods2", "QB_saleTop_column"},
                                                                  {"goods3", "QB_saleCard_column"},
                                                                  {"goods4", "QB_saleToy_column"}};
  for (const auto& [code, page] : pages)
    if (gCode == code) WebMgr::AddAccessLog(page);
}

void GiftDetailsPanel::InitUI() {
  GetProductByCodeRequest request;
  request.code = giftData.giftCode;
  WebMgr::GetProduct(request, {this, &GiftDetailsPanel::Show});
}

// Each picture is a pair of a label and a path.
static std::string addressOf(const Value& picture) { return pictureUrl(picture[size_t(1)]); }

void GiftDetailsPanel::Show(const GetProductByCodeResponse& reply) {
  // A product without any sku is treated like a refused request. This check is also what allows
  // front() below, which needs at least one element.
  const bool isOffered = !reply.code && !reply.data.skuList.empty();
  // The notice gets InitUI as its handler, so the product can be requested anew from there.
  showNotice(node(), !isOffered, {this, &GiftDetailsPanel::InitUI});
  details->setActive(isOffered);
  if (!isOffered) return;

  productOrderData = reply.data;
  const ProductSkuListData& sku = productOrderData.skuList.front();
  giftName->text = productOrderData.name;
  description->text = productOrderData.description;
  price->text = Money::price(sku.realPrice) + "元";
  // Despite its name, linePrice is used here as the highest number of points that can go towards
  // the purchase.
  integral->text = "最高支持使用" + std::to_string(sku.linePrice) + "个积分";
  rehearsal->setActive(productOrderData.rehearsal);
  if (inThisPanel) Input::focus = buyBtn;

  // The image field is itself JSON text with a list under "mobile". If that list is empty, Show
  // ends here and LoadDesImg isn't run; an empty address in the first picture only leaves out that
  // picture.
  const Value pictures = jsonOf(productOrderData.defaultImage)["mobile"];
  if (!pictures.size()) return;
  if (const std::string url = addressOf(pictures[size_t(0)]); !url.empty())
    showPicture(url, *giftImg, UIPanelType::GiftDetails);
  LoadDesImg();
}

void GiftDetailsPanel::LoadDesImg() {
  const Value pictures = jsonOf(productOrderData.detailImage)["mobile"];
  for (const auto& [none, picture] : pictures.members()) {
    // The first picture without an address ends the list, even if others follow it.
    if (addressOf(picture).empty()) break;
    showPicture(addressOf(picture), addCopy(*good_img_item, srollViewContent), UIPanelType::GiftDetails);
  }
  // Added after the pictures, as the way back up from the end of a long page.
  Node& board = addCopy(*board_totop, srollViewContent);
  UIEventManager::AddOnClickHandler(board.child("icon"), {this, &GiftDetailsPanel::OnUp2Top});
}

void GiftDetailsPanel::OnUp2Top() {
  // The focus moves along with the view, back to the buy button at the top.
  Input::focus = buyBtn;
  srollViewContent->parent()->get<ScrollView>().scrollTo({}, 0.3);
}

void GiftDetailsPanel::Buy() {
  // Goes by the stock that was loaded with the product, so it may have changed since.
  if (productOrderData.skuList.front().remainQuantity < 1)
    return PanelMgr::OpenPopUp("商品" + productOrderData.name + "已经售罄，敬请期待");
  if (!QB::Sys->IsIOS()) return PanelMgr::Open(UIPanelType::ConfirmOrder, {productOrderData});
  // On iOS the lock panel comes first and the order opens from its callback. That runs later, so
  // it holds its own copy of the product instead of reaching back into this panel.
  const LockPanel::ToDoData then(
      [product = productOrderData] { UIManager::Instance()->PushPanel(UIPanelType::ConfirmOrder, true, {product}); });
  PanelMgr::Open(UIPanelType::Lock, {then});
}

COMPONENT(GiftDetailsPanel)

}  // namespace app
