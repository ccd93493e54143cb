// The coin shop: tools and heads on pages of eight, which suits a remote. What is bought flies to where it is kept.
#include <algorithm>
#include <array>

#include "app/account/AccountManager.h"
#include "app/account/PropManager.h"
#include "app/core/AppConfig.h"
#include "app/core/Log.h"
#include "app/core/NamedEnum.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/order/ClosablePanel.h"
#include "app/shop/Checkout.h"
#include "app/shop/Purchases.h"
#include "app/shop/ShopViews.h"
#include "engine/tween.h"

namespace app {

// The names double as text: ConvertToGoodType looks them up as strings, so renaming one changes
// which text is accepted.
NAMED_ENUM(GoodType, tool, pho, skin)

class ShopPanel : public ClosablePanel {
 public:
  Ref<Node> root, leftBtn, rightBtn, pho;
  // Indexed by toolOf, so the order must match toolCodes; a good whose index is past the end flies
  // to pho instead.
  std::vector<Ref<Node>> bags;  // of the tools, in their order
  Ref<Text> phoName, toolStrengthen, toolTips, toolProtect, coinText, pageText;
  FIELDS(ClosablePanel, root, leftBtn, rightBtn, pho, bags, phoName, toolStrengthen, toolTips, toolProtect, coinText,
         pageText)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;

  // Each shows what the child has now; the good of that code flies there.
  void ToolStrengthenNumUpdate(int num, const std::string& code) { ToolNumUpdate(*toolStrengthen, num, code); }
  void ToolTipsNumUpdate(int num, const std::string& code) { ToolNumUpdate(*toolTips, num, code); }
  void ToolProtectNumUpdate(int num, const std::string& code) { ToolNumUpdate(*toolProtect, num, code); }
  void HeadStoreUpdate(const std::string& code) { DoCopyMoveObj(code); }
  void CoinNumUpdate(int coins) { coinText->text = std::to_string(coins); }
  static GoodType ConvertToGoodType(const std::string& text) {
    if (indexOf(namesOf(GoodType()), text) < 0) Log::Debug("no good is called " + text);
    return parseEnum(text, GoodType::tool);
  }

 private:
  static constexpr size_t perPage = 8;
  Node& ButtonAt(size_t slot) { return node("good" + std::to_string(slot + 1)); }
  // Rounds up: 8 goods fill one page, 9 need (9 + 7) / 8 = 2. An empty list would give 0, which is
  // raised to 1 because the clamp in ShowPage needs an upper bound no lower than its lower one.
  size_t PageMax() const { return std::max<size_t>(1, (goodStoreList.size() + perPage - 1) / perPage); }

  void Greet();
  void AskGoods();
  void OnGoods(const UF_PropUserListResponse& reply);
  void ShowPage(size_t page);
  void InstanceGood(Node& button, const QEMBOShopPropInfo& good);
  void InitToolNum(const QEMBOPropInfo& tools);
  void ShowPurse();
  void OnShopGoodBtnClick(size_t slot);
  void OnBought(size_t index);
  void ToolNumUpdate(Text& count, int num, const std::string& code);
  void DoCopyMoveObj(const std::string& code);
  Routine MoveGood(Ref<Node> picture, Ref<Node> target);

  std::vector<QEMBOShopPropInfo> goodStoreList;
  // Counts from 1, so the good in a slot has the index (pageIndex - 1) * perPage + slot.
  size_t pageIndex = 1;
};

// The order is shared with toolUpdates in OnBought and with bags: the position of a code picks
// both the count to update and the place to fly to. Change it only together with those.
constexpr const char* toolCodes[] = {"prop_qbjbmfb", "prop_tsys", "prop_mkqbjp"};

// A code matches when it occurs anywhere in the good's id. The result is 0 to 2 for a tool and 3
// for the rest, and it serves as sort key, as index and as the test for a tool.
static size_t toolOf(const QEMBOShopPropInfo& good) {  // past the last: it is none
  return size_t(std::ranges::find_if(toolCodes, [&](const char* code) { return good.Is(code); }) - toolCodes);
}

void ShopPanel::wake() {
  ClosablePanel::wake();
  for (size_t slot = 0; slot < perPage; ++slot)
    UIEventManager::AddOnClickHandler(ButtonAt(slot), [this, slot] { OnShopGoodBtnClick(slot); });
  // From page 1 this asks for page 0, which ShowPage raises to 1; pageIndex is at least 1, so the
  // unsigned subtraction cannot wrap.
  UIEventManager::AddOnClickHandler(leftBtn, [this] { ShowPage(pageIndex - 1); });
  UIEventManager::AddOnClickHandler(rightBtn, [this] { ShowPage(pageIndex + 1); });
}

void ShopPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  Greet();
  AskGoods();
}
// Coming back renews the name, the coins and the tool counts, but keeps the goods and the page as
// they were.
void ShopPanel::OnResume() {
  ClosablePanel::OnResume();
  Greet();
}

void ShopPanel::Greet() {
  constexpr size_t longestName = 4;
  WebMgr::AddAccessLog("20180920_store_column");
  SoundMgr::Instance()->StopAllClip();
  phoName->text = StringHelper::CutNickName(QB::Account->GetUserInfo().nickname, longestName);
  ShowPurse();
}

// The coins are shown at once from the account, while the tool counts are written by InitToolNum
// when GetOwnedProp answers.
void ShopPanel::ShowPurse() {
  CoinNumUpdate(QB::Account->GetUserInfo().coinsNum);
  QB::Prop->GetOwnedProp(ID::usrId, {this, &ShopPanel::InitToolNum});
}

void ShopPanel::InitToolNum(const QEMBOPropInfo& tools) {
  toolStrengthen->text = std::to_string(tools.strengthCount);
  toolTips->text = std::to_string(tools.tipCount);
  toolProtect->text = std::to_string(tools.protectCount);
}

// ---- the goods ----

void ShopPanel::AskGoods() {
  UF_PropUser request;
  request.propType = AppConfig::propTypeStore;
  WebMgr::StorePropUser(request, {this, &ShopPanel::OnGoods});
}

// A nonzero code leaves the earlier goods in place, so the notice, which has AskGoods as its
// handler, appears only when there is nothing at all to show.
void ShopPanel::OnGoods(const UF_PropUserListResponse& reply) {
  if (!reply.code) {
    goodStoreList.clear();
    for (const UF_PropUserResponseData& row : reply.data) goodStoreList.push_back(QEMBOShopPropInfo::Create(row));
    // Tools have the keys 0 to 2 and everything else 3; as the sort is stable, the others stay in
    // the server's order.
    std::ranges::stable_sort(goodStoreList, {}, toolOf);
  }
  showNotice(node(), goodStoreList.empty(), {this, &ShopPanel::AskGoods});
  ShowPage(pageIndex);
  if (inThisPanel && !goodStoreList.empty()) Input::focus = ButtonAt(0);
}

// Takes a page number out of range and clamps it. With 10 goods, page 2 fills slots 0 and 1 with
// goods 8 and 9 and hides the other six.
void ShopPanel::ShowPage(size_t page) {
  pageIndex = std::clamp<size_t>(page, 1, PageMax());
  for (size_t slot = 0; slot < perPage; ++slot) {
    const size_t index = (pageIndex - 1) * perPage + slot;
    ButtonAt(slot).setActive(index < goodStoreList.size());
    if (index < goodStoreList.size()) InstanceGood(ButtonAt(slot), goodStoreList[index]);
  }
  pageText->text = std::to_string(pageIndex) + " / " + std::to_string(PageMax());

  const Ref<Node> focus = Input::focus;
  leftBtn->setActive(pageIndex > 1);
  rightBtn->setActive(pageIndex < PageMax());
  // On the first or last page the arrow just pressed disappears, so the focus passes to the
  // opposite one; a remote needs a visible button to go on from.
  if (focus == leftBtn && !leftBtn->active()) Input::focus = rightBtn;
  if (focus == rightBtn && !rightBtn->active()) Input::focus = leftBtn;
}

// A picture that arrives after the page was turned is for another good.
void ShopPanel::InstanceGood(Node& button, const QEMBOShopPropInfo& good) {
  setText(button.child("name"), good.name);
  setText(button.child("btn_pay/Textgold"), good.IsSoldOut() ? "已购买" : std::to_string(good.price));
  button.child("btn_pay/coin").setActive(!good.IsSoldOut());
  Picture& picture = button.child("cellpic").get<Picture>();
  // The buttons are reused from page to page, so without this the former good's picture would stay
  // until the new one arrives.
  picture.image.clear();
  ImageMgr::Instance()->GetImage(good.image, picture, [this, &picture, page = pageIndex](const std::string& image) {
    if (page == pageIndex) picture.image = image;
  });
}

// ---- buying ----

void ShopPanel::OnShopGoodBtnClick(size_t slot) {
  if (!Checkout::Enter()) return;
  const size_t index = (pageIndex - 1) * perPage + slot;
  // The Ref is tested because the outcome may come after the panel is gone. An index is kept
  // instead of a reference to the good, since OnGoods clears the list and a reference would
  // dangle.
  BuyProp(goodStoreList.at(index), Checkout::Leave([shop = Ref(this), index](bool isBought) {
            if (shop && isBought) shop->OnBought(index);
          }));
}

// Brings the local copy up to date without asking the server again. ShowPage comes last: it shows
// the good as sold out if it can't be repeated, and it clears the tile's picture, which the flight
// copies.
void ShopPanel::OnBought(size_t index) {
  QEMBOShopPropInfo& good = goodStoreList.at(index);
  good.owned = true;
  ++good.num;
  static constexpr std::array toolUpdates{&ShopPanel::ToolStrengthenNumUpdate, &ShopPanel::ToolTipsNumUpdate,
                                          &ShopPanel::ToolProtectNumUpdate};
  // A good that is no tool yields 3, the size of the table, and takes the other branch; index 1,
  // for example, calls ToolTipsNumUpdate.
  if (toolOf(good) < toolUpdates.size()) (this->*toolUpdates[toolOf(good)])(good.num, good.id);
  else HeadStoreUpdate(good.id);
  CoinNumUpdate(QB::Account->GetUserInfo().coinsNum);
  ShowPage(pageIndex);
}

void ShopPanel::ToolNumUpdate(Text& count, int num, const std::string& code) {
  count.text = std::to_string(num);
  DoCopyMoveObj(code);
}

// Nothing flies for an unknown code or for a good on another page, whose tile is not on view.
// Index 11 belongs to page 11 / 8 + 1 = 2 and to slot 3.
void ShopPanel::DoCopyMoveObj(const std::string& code) {
  const auto good = std::ranges::find(goodStoreList, code, &QEMBOShopPropInfo::id);
  const size_t index = size_t(good - goodStoreList.begin());
  if (good == goodStoreList.end() || index / perPage + 1 != pageIndex) return;
  MoveGood(ButtonAt(index % perPage).child("cellpic"), toolOf(*good) < bags.size() ? bags[toolOf(*good)] : pho);
}

// A coroutine, so both nodes are taken by value: references to the caller's temporaries would not
// outlive the first co_await.
Routine ShopPanel::MoveGood(Ref<Node> picture, Ref<Node> target) {
  constexpr double flight = 1, rest = 0.2;
  const Ref<Node> moveObj = picture->clone(root);
  // The copy is put on the target for a moment only to read that place in the coordinates of its
  // parent, which moveTo is given; then it goes back to the start.
  moveObj->setWorldPosition(target->worldPosition());
  const Vec goal = moveObj->position;
  moveObj->setWorldPosition(picture->worldPosition());
  co_await tween(moveObj, flight).moveTo(goal).scaleTo(0.5f);
  co_await seconds(rest);
  moveObj->destroy();
}

COMPONENT(ShopPanel)

}  // namespace app
