/*
 * Reads both wheels and the gift bags from one operators' column, chooses the wheel by membership,
 * and turns the service's answer to a draw into a slot of that wheel. GetTurntableConfigInfo has
 * to succeed before GetTurntableResult, because curConfigInfo is what a draw is matched against. A
 * drawn head may take one more request, for the child's props, before the result is handed on.
 * Results go to the callers' handlers; coins and prizes are booked elsewhere.
 */
#include "app/activity/LotteryManager.h"

#include <algorithm>

#include "app/activity/PageParts.h"
#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/AppPart.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SysManager.h"
#include "app/data/ConfigManager.h"
#include "app/data/Numbers.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Activities.h"
#include "app/net/records/Props.h"

namespace app {

APP_PART(LotteryManager)

static AwardTypeEnum GetAwardType(const std::string& name) {
  if (name == "QB_prop_mkqbjp") return AwardTypeEnum::protect;
  if (name.ends_with("prop_qbjbmfb")) return AwardTypeEnum::strenghthen;  // it is spelt in two ways
  if (name == "QB_prop_tsys") return AwardTypeEnum::tips;
  if (name == "head") return AwardTypeEnum::head;
  if (name == "coin") return AwardTypeEnum::coin;
  // A name that is not known counts as none, the same type as a slot without a prize.
  return name == "gift_bag" ? AwardTypeEnum::gift_bag : AwardTypeEnum::none;
}

// ---- the wheels ----

// "20@coin%coins_10%10@none%none%1": the price, then the slots. A wheel whose price cannot be read has none.
static TurntableConfigInfo GetConfigInfo(const PageDetailResponseMaterial& material) {
  // Picture and action code are set even if the price cannot be read. The empty slot list is then
  // what marks the wheel as unusable.
  TurntableConfigInfo wheel{.bgUrl = material.Image0Url(), .actionCode = jsonOf(material.extra)["actionCode"].text()};
  std::string text = material.text;
  // A line break before a slot would become part of its type: "\ncoin" matches no award.
  std::erase(text, '\n');
  const std::vector<std::string> elements = StringHelper::Split(text, '@');
  if (elements.empty() || !readNumber(elements.front(), wheel.cost)) return wheel;
  for (const std::string& element : elements) {
    const std::vector<std::string> slot = StringHelper::Split(element, '%');
    // The price passes through this loop too and drops out, since "20" has one part and not three.
    // Slots with an unreadable count are left out as well, so a slot's index counts only those
    // that were kept.
    if (int count = 0; slot.size() == 3 && readNumber(slot[2], count))
      wheel.TurntableItemList.push_back({GetAwardType(slot[0]), slot[1], count});
  }
  return wheel;
}

void LotteryManager::GetTurntableConfigInfo(const std::string&, Handler<const TurntableConfigInfo*> complete) {
  // The loaded column serves again while the kind of membership stays the same. Without gift bags
  // it counts as not loaded and is fetched at each call.
  if (!giftBagConfigDic.empty() && curConfigInfo && isOrderConfig == userIsMember()) return complete(curConfigInfo);
  // Cleared before the request: until a good reply comes, draws are refused, and the bags, which
  // are appended, do not pile up.
  curConfigInfo = nullptr;
  giftBagConfigDic.clear();
  const PageDetailsRequest column{.code = "QB_draw_activity_column"};
  WebMgr::GetPageDetails(column, whileAlive(this, [=, this](const PageDetailsResponse& reply) {
                           if (reply.code) return complete(nullptr);
                           const auto materials = QEMBOParseHelper::MaterialsOf(reply.data);
                           // The row's place decides its use: of five rows, 0 is the wheel for
                           // non-members, 1 the members' wheel, and 2 to 4 are gift bags.
                           if (materials.size() > 0) freeConfigInfo = GetConfigInfo(materials[0]);
                           if (materials.size() > 1) orderConfigInfo = GetConfigInfo(materials[1]);
                           for (size_t bag = 2; bag < materials.size(); ++bag) ParseGiftBagConfig(materials[bag]);
                           isOrderConfig = membership().isPayOrder();
                           // This points into the manager itself, so the next load changes what it
                           // shows. Whoever needs a steady wheel has to copy it.
                           curConfigInfo = isOrderConfig ? &orderConfigInfo : &freeConfigInfo;
                           complete(curConfigInfo);
                         }));
}

// ---- gift bags ----

void LotteryManager::ParseGiftBagConfig(const PageDetailResponseMaterial& material) {
  const Value page = jsonOf(material.extra)[QB::Sys->IsIOS() ? "iOSUrl" : "AndroidUrl"],
              images = jsonOf(material.imageUrl);
  // A bag without a page for this platform is logged but still added.
  if (!page) Log::Error("转盘大礼包路径配置错误,当前的配置内容为 " + material.extra);
  // A missing picture gives an empty address, not the bare prefix.
  const auto address = [&](const char* key) { return images[key] ? WebMgr::imageUrlPrefix + images[key].text() : ""; };
  // The fields are filled by position, with img2 before img1; putting the keys in numeric order
  // would exchange two pictures.
  giftBagConfigDic.push_back({material.text, {page.text(), address("img0"), address("img2"), address("img1")}});
}

GiftBagConfigInfo LotteryManager::GetGitBagConfigInfo(const std::string& code) const {
  // The bags keep the column's order, so of two with the same name the earlier is found, and the
  // fallback is the column's third row.
  for (const auto& [name, bag] : giftBagConfigDic)
    if (name == code) return bag;
  return giftBagConfigDic.empty() ? GiftBagConfigInfo() : giftBagConfigDic.front().second;
}

// ---- a draw ----

static TurntableResultInfo ParseTurntableResponse(const UF_ActivityActionResponse& reply) {
  if (reply.code || !reply.hasData) return {};
  const AwardTypeEnum type = GetAwardType(reply.data.materialName);
  // The draw still counts as done, but as a blank of type none and count 1, for which
  // GetTurntableItem looks for a slot without a prize.
  if (type == AwardTypeEnum::gift_bag && QB::Sys->IsIOS() && QB::Config->IsAudit()) return {.isDrawn = true};
  return {
      .awardType = type, .awardName = reply.data.materialName, .awardNum = reply.data.materialCount, .isDrawn = true};
}

void LotteryManager::GetTurntableResult(const std::string&, const std::string& actionCode,
                                        Handler<const TurntableResultInfo&> complete) {
  if (!curConfigInfo || curConfigInfo->TurntableItemList.empty()) {
    Log::Error("需要先执行GetTurntableConfigInfo 获取配置信息,才可以开始抽奖");
    // The default result has isDrawn false, which callers take as a failed draw.
    return complete({});
  }
  UF_ActivityActionRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.actionCode = actionCode;
  request.activityCode = AppConfig::activityPageCode;
  request.userId = ID::usrId;
  request.repeatAbleWinning = request.canWinning = true;
  request.orderType = AppConfig::orderStatus;
  request.entry = "大转盘";
  WebMgr::ActivityAction(request, whileAlive(this, [=, this](const UF_ActivityActionResponse& reply) {
                           TurntableResultInfo result = ParseTurntableResponse(reply);
                           // The slot comes first, because ChooseHead reads the award code that is
                           // set here.
                           GetTurntableItem(result);
                           if (result.awardType == AwardTypeEnum::head) ChooseHead(result, complete);
                           else complete(result);
                         }));
}

void LotteryManager::GetTurntableItem(TurntableResultInfo& result) const {
  // A reload can have cleared the wheel while the draw was on its way; the index then stays 0 and
  // the code empty.
  if (!curConfigInfo) return;
  const std::vector<TurntableItem>& slots = curConfigInfo->TurntableItemList;
  // Type and count must both fit, so 10 coins and 20 coins are different slots. Of two equal slots
  // the first is taken.
  auto slot = std::ranges::find_if(
      slots, [&](const TurntableItem& item) { return item.type == result.awardType && item.num == result.awardNum; });
  // With no such slot the wheel stops on the first blank. Type and count stay as the service gave
  // them; only index and code come from the slot.
  if (slot == slots.end()) slot = std::ranges::find(slots, AwardTypeEnum::none, &TurntableItem::type);
  if (slot == slots.end()) return;
  result.selectIndex = int(slot - slots.begin());
  result.awardCode = slot->code;
}

// Before the wheel turns. A child who has every head wins another prop, and sees which.
void LotteryManager::ChooseHead(TurntableResultInfo result, Handler<const TurntableResultInfo&> complete) {
  // The slot itself names a head, so there is nothing to choose.
  if (result.awardCode.find("prop_head") != std::string::npos) return complete(result);
  GetRandomHead(ID::usrId, [=](const std::string& prop) mutable {
    // Nothing is left to win: the result becomes a failed draw, for which LotteryPanel takes no
    // coins.
    if (prop.empty()) return complete({});
    const AwardTypeEnum tool = GetAwardType(prop);
    // A tool in place of the head changes the type too, so that it is given and shown as what it
    // is. A head's code yields none here and keeps the type head.
    if (tool != AwardTypeEnum::none) result.awardType = tool;
    result.awardCode = prop;
    complete(result);
  });
}

void LotteryManager::GetRandomHead(const std::string&, Handler<const std::string&> complete) {
  UF_PropUser request;
  request.propType = AppConfig::propTypeStore;
  WebMgr::StorePropUser(request, [=](const UF_PropUserListResponse& reply) {
    using Prop = UF_PropUserResponseData;
    const auto isLacking = [](const Prop& prop) { return prop.isHad == "false"; };
    const auto isHead = [](const Prop& prop) { return prop.propCode.find("prop_head") != std::string::npos; };
    const auto canBeHadTwice = [](const Prop& prop) { return prop.description != "1"; };
    // The first fit in the service's order, not a chance one. If every head is owned, the second
    // search takes any prop that is lacking or whose description is not "1"; an owned one with "1"
    // is passed over.
    auto won = std::ranges::find_if(reply.data, [&](const Prop& prop) { return isHead(prop) && isLacking(prop); });
    if (won == reply.data.end())
      won = std::ranges::find_if(reply.data, [&](const Prop& prop) { return isLacking(prop) || canBeHadTwice(prop); });
    complete(won == reply.data.end() ? "" : won->propCode);
  });
}

ANNOUNCE(prizesOfTheWheel) {
  // AwardPanel gets these as functions, so the dependence runs one way, from here to the panel.
  AwardPanel::getRandomHead = [](Handler<const std::string&> complete) {
    QB::Lottery->GetRandomHead(ID::usrId, complete);
  };
  AwardPanel::getGiftBag = [](const std::string& code) { return QB::Lottery->GetGitBagConfigInfo(code); };
}

}  // namespace app
