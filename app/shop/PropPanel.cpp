#include "app/shop/PropPanel.h"

#include "app/account/AccountManager.h"
#include "app/account/PropManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// ---- the list ----

static QEMBOShopPropInfo propOf(const UF_PropUserResponseData& row) {
  QEMBOShopPropInfo prop{.id = row.propCode, .name = row.propName, .num = row.propCount};
  prop.image = WebMgr::imageUrlPrefix + JsonOf(row.imageUrl)[size_t(0)].text();
  readNumber(row.propPrice, prop.price);
  prop.owned = row.isHad == "true";
  prop.repeated = row.description != "1";
  return prop;
}

void QEMBOShopPropInfo::LoadAll(const std::string& userId, Handler<const std::vector<QEMBOShopPropInfo>&> complete) {
  UF_PropUser request;
  request.userId = userId;
  request.propType = "store,storev2";
  WebMgr::StorePropUser(request, [=](const UF_PropUserListResponse& reply) {
    std::vector<QEMBOShopPropInfo> props;
    if (!reply.code)
      for (const UF_PropUserResponseData& row : reply.data) props.push_back(propOf(row));
    complete(props);
  });
}

void PropPanel::ShowUI() { QEMBOShopPropInfo::LoadAll(ID::usrId, {this, &PropPanel::ShowProps}); }

void PropPanel::ShowProps(const std::vector<QEMBOShopPropInfo>& props) {
  if (props.empty()) return;
  const std::vector<Node*>& cards = propParent->children();
  while (cards.size() < props.size()) propItemPrefab->clone(propParent);
  for (size_t i = 0; i < cards.size(); ++i) {
    cards[i]->setActive(i < props.size());
    if (i < props.size()) cards[i]->get<PropItem>().AttachData(props[i]);
  }
}

// ---- a card ----

void PropItem::wake() { UIEventManager::AddOnClickHandler(node("price"), {this, &PropItem::OnItemClick}); }

void PropItem::AttachData(const QEMBOShopPropInfo& info) {
  propInfo = info;
  ImageMgr::Instance()->Show(info.image, node("goods").get<Picture>(), int(UIPanelType::Shopping));
  Show();
}

void PropItem::Show() {
  const bool isSoldOut = propInfo.owned && !propInfo.repeated;
  node("Text").get<Text>().text = propInfo.name;
  node("price/num").get<Text>().text = isSoldOut ? "已购买" : std::to_string(propInfo.price);
  node("price/coin").setActive(!isSoldOut);
  node("mynum").setActive(propInfo.repeated && propInfo.num > 0);
  node("mynum/Text").get<Text>().text = "已有：" + std::to_string(propInfo.num);
}

// ---- buying ----

static void tell(const char* message, const char* clip) {
  UIManager::Instance()->PushPanel(UIPanelType::PopWindow, false, {message, clip});
}

void PropItem::OnItemClick() {
  if (isBuying) return;
  if (propInfo.owned && !propInfo.repeated) return tell("您已经购买，不能重复购买哦！", "SoundGoodBuy");
  if (QB::Account->GetUserInfo().coinsNum < propInfo.price) {
    Log::Info("PropItem金币不足！！！");
    return tell("金币不足，快去完成任务，获取更多金币奖励吧!", "SoundNoCoin");
  }
  SoundMgr::Instance()->PlayClip("EffectShopBuy");
  if (propInfo.repeated) BuyAnother();
  else BuyToWear();
}

// The count rises at once, and falls again if the server takes no coins or gives nothing.
void PropItem::BuyAnother() {
  ++propInfo.num;
  Show();
  const Handler<bool> settled = [card = Ref(this)](bool isBought) {
    if (isBought || !card) return;
    --card->propInfo.num;
    card->Show();
  };
  QB::Account->UseUserCoins(ID::usrId, propInfo.price, [settled, code = propInfo.id](bool isPaid) {
    if (isPaid) QB::Prop->AddProp(ID::usrId, code, 1, settled);
    else settled(false);
  });
}

void PropItem::BuyToWear() {
  const std::string code = propInfo.id;
  const auto is = [&](const char* kind) { return code.find(kind) != std::string::npos; };
  if (is("skin")) {
    const Handler<bool> then = WhenRegistered([=] { QB::Account->UpdateUserSkin(ID::usrId, code, {}); });
    DataMgr::Instance()->AddSkinItem(code, [=](const std::string&, bool isRegistered) { then(isRegistered); });
  } else if (is("head")) {
    DataMgr::Instance()->AddHeadImgItem(code,
                                        WhenRegistered([=] { QB::Account->UpdateUserHead(ID::usrId, code, {}); }));
  } else if (is("photoframe")) {
    QB::Prop->ProvideProp(ID::usrId, code, 1,
                          WhenRegistered([=] { QB::Account->UpdateUserPhotoFrame(ID::usrId, code, {}); }));
  }
}

// What the server has registered is paid and put on, even when the card is gone by then. Putting it on reads the
// child's record anew, so it waits for the payment.
Handler<bool> PropItem::WhenRegistered(Handler<> putOn) {
  isBuying = true;
  return [card = Ref(this), price = propInfo.price, putOn](bool isRegistered) {
    if (isRegistered) QB::Account->UseUserCoins(ID::usrId, price, [putOn](bool) { putOn(); });
    if (!card) return;
    card->isBuying = false;
    card->propInfo.owned = isRegistered;
    card->Show();
  };
}

COMPONENT(PropItem)
COMPONENT(PropPanel)

}  // namespace app
