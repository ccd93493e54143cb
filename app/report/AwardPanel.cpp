/*
 * Shows an award as a pop-up, gives it to the child and closes again. OnEnter stores the Param,
 * ShowAward takes pictures, texts and sounds from it, and AddAward books the award unless it is
 * only to be shown. A head closes by a timer that its picture can shorten, a gift bag waits for a
 * button, and the other kinds close after a short timer. Late replies about a head read and change
 * the same param. The hook at the end sends a lesson's prize here or, for a member's achievement,
 * to the certificate.
 */
#include "app/report/AwardPanel.h"

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/PropManager.h"
#include "app/account/WebPanel.h"
#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameRooms.h"
#include "app/net/ID.h"
#include "app/net/records/Props.h"
#include "app/report/PrizeArt.h"
#include "app/report/PrizeDataMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/tween.h"

namespace app {

using enum AwardTypeEnum;

static constexpr double shownFor = 1,
                        longestLoad = 5;  // seconds, at least; no picture that fails to come holds the child

// The voice is more than a sound: CloseAfter keeps the panel open while it plays.
struct AwardSounds {
  const char *voice, *effect;
};
static AwardSounds soundsOf(AwardTypeEnum type) {
  switch (type) {
    case none: return {"SoundNoneAward", "EffectGift"};
    case medal: return {"SoundAwardMedal", "EffectMedal"};
    case gift: return {"SoundAwardGift", "EffectGift"};
    case achievement: return {"SoundAwardAche", "EffectMedal"};
    case head: return {"SoundAwardHead", "EffectGift"};
    case coin: return {"SoundAwardCoin", "EffectGift"};
    default: return {"SoundAwardProp", "EffectGift"};
  }
}

void AwardPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  ShowAward();
  // For a head without a code ShowHead has found nothing to ask for by now; AddAward draws one and
  // calls ShowHead again.
  if (param.isRealAdd) AddAward();
}
void AwardPanel::OnExit() {
  BasePanel::OnExit();
  Hide();
  effect->setActive(false);
}

// The award stays as long as its voice. What has come up over it meanwhile stays, and the award goes after that.
Routine AwardPanel::CloseAfter(double wait) {
  co_await seconds(wait);
  while (!inThisPanel || SoundMgr::Instance()->isPlaying(soundsOf(param.awardType).voice)) co_await nextFrame();
  OnCloseButtonClick();
}

// ---- showing ----

void AwardPanel::ShowAward() {
  // The enum's name is also the name of the child in txtImgs and iconImgs, so renaming a kind
  // means renaming those nodes.
  const std::string kind = nameOf(param.awardType), count = "+" + std::to_string(param.awardNum);
  for (const Ref<Node>& group : {txtImgs, iconImgs}) group->showOnly(kind);
  effect->setActive(param.awardType != none);
  SoundMgr::Instance()->PlayClip(soundsOf(param.awardType).voice);
  SoundMgr::Instance()->PlayClip(soundsOf(param.awardType).effect);

  switch (param.awardType) {
    case none: break;
    case medal:
    case gift:
    case achievement:
      awardName->text = param.awardName;
      showPrize(iconImgs->child(kind), param.awardId);
      break;
    case protect:
    case strenghthen:
    // CreateProp leaves the name empty, so three of a prop read just +3.
    case tips: awardName->text = param.awardName + count; break;
    case coin: awardName->text = count; break;
    case head:
      awardName->text = param.awardName;
      ShowHead();
      // The fallback for a picture that is late or fails. A picture that comes at 0.8 seconds
      // starts a second timer of one second, which closes at about 1.8 if the voice is over.
      CloseAfter(longestLoad);
      return;
    case gift_bag: ShowGiftBag(); return;
  }
  CloseAfter(shownFor);
}

void AwardPanel::ShowHead() {
  if (!NamesHead()) return;
  UF_GetPropDetailsRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.propCode = param.awardCode;
  WebMgr::GetPropInfoByCode(request, {this, &AwardPanel::OnHeadDetails});
}
void AwardPanel::OnHeadDetails(const UF_GetPropDetailsResponse& reply) {
  if (reply.code) return;
  ImageMgr::Instance()->GetImage(WebMgr::imageUrlPrefix + reply.Image1Url(), *this, [this](const std::string& image) {
    // A failed picture leaves the scene's own one, yet the short timer starts all the same.
    if (!image.empty()) imageOf(node("HeadImg")) = image;
    CloseAfter(shownFor);
  });
}

Routine AwardPanel::ShowGiftBag() {
  // Without the lottery's function all urls are empty; then nothing is asked for and the bag opens
  // at once in the scene's look.
  const GiftBagConfigInfo bag = getGiftBag ? getGiftBag(param.awardCode) : GiftBagConfigInfo();
  shadow->setActive(false);
  UIEventManager::AddOnClickHandler(node("CancleBtn"), {this, &AwardPanel::OnCloseButtonClick});
  // The url is copied, for bag ends with this routine, and the click may come much later.
  UIEventManager::AddOnClickHandler(node("ConfirmBtn"), [this, url = bag.redirectUrl] {
    Log::Debug("跳转到H5页面");
    OnCloseButtonClick();
    UIManager::Instance()->PushPanel(UIPanelType::Web, false,
                                     {WebPanel::Param::Create(url, "优惠礼包", QEMBOH5Type::UnKnown, false)});
  });

  // Counts only the requests made, so a bag with two urls waits for two answers. Failures count as
  // answers too, and longestLoad ends the wait after 5 seconds.
  int asked = 0;
  const auto load = [&](const std::string& url, Ref<Node> on) {  // until it comes, the scene's own look serves
    if (url.empty()) return;
    ++asked;
    ImageMgr::Instance()->GetImage(url, *this, [this, on](const std::string& image) {
      ++loadGiftImgCount;
      if (image.empty()) return;
      imageOf(*on) = image;
      if (const Ref<Node> caption = on->find("caption")) caption->setActive(false);
    });
  };
  load(bag.confirmBtnImageUrl, node("ConfirmBtn"));
  load(bag.cancleBtnImageUrl, node("CancleBtn"));
  load(bag.giftBagImageUrl, node("IconImg"));
  const double began = Time::now;
  while (loadGiftImgCount < asked && Time::now < began + longestLoad) co_await nextFrame();

  giftBag->setActive(true);
  giftBag->scale = {0.4f, 0.4f, 1};
  tween(giftBag, 0.3).scaleTo(1).ease(Ease::OutBack);
  UIEventManager::SetAsDefault(node("ConfirmBtn"));
}

// ---- giving ----

void AwardPanel::AddAward() {
  Log::Debug("增加礼物  " + nameOf(param.awardType) + "  " + std::to_string(param.awardId));
  // The codes for props come from AppConfig below; the param's awardCode plays no part in them.
  const auto addProp = [&](const std::string& code) { QB::Prop->AddProp(ID::usrId, code, param.awardNum, {}); };
  switch (param.awardType) {
    case medal: return PrizeDataMgr::Instance()->AddMedal(param.awardId);
    case gift: return PrizeDataMgr::Instance()->AddGift(param.awardId);
    case achievement: return PrizeDataMgr::Instance()->AddAchievement(param.awardId);
    case protect: return addProp(AppConfig::propCode_dunpai);
    case strenghthen: return addProp(AppConfig::propCode_jiabei);
    case tips: return addProp(AppConfig::propCode_yaoshui);
    case head:
      if (NamesHead()) return DataMgr::Instance()->AddHeadImgItem(param.awardCode);
      return getRandomHead([self = Ref(this)](const std::string& code) {
        if (code.empty()) return;
        DataMgr::Instance()->AddHeadImgItem(code);  // also when the pop-up has gone meanwhile
        if (!self) return;
        // Set before ShowHead, which checks it through NamesHead and asks for the details by it.
        self->param.awardCode = code;
        self->ShowHead();
      });
    case coin:
      // With a code, only the code goes out and awardNum is left aside.
      if (param.awardCode.empty()) return QB::Account->AddUserCoins(ID::usrId, param.awardNum, param.describe, {});
      return QB::Account->AddUserCoinOrIntegral(ID::usrId, param.awardCode, param.describe, {});
    case none:
    case gift_bag: return;
  }
}

COMPONENT(AwardPanel)

ANNOUNCE(prizesOfLessons) {
  GameRooms::showPrize = [](int id) {
    const PrizeJsonMgr& prizes = *PrizeJsonMgr::Instance();
    const std::string kind = prizes.GetTypeById(std::to_string(id));
    const AwardTypeEnum type = parseEnum<AwardTypeEnum>(kind);
    UIManager& ui = *UIManager::Instance();
    // Either way the panel that opens adds the prize, so nothing is added here. The certificate
    // reads kind and id in just this order.
    if (type == achievement && userIsMember()) ui.PushPanel(UIPanelType::AwardCertificate, false, {kind, id});
    else ui.PushPanel(UIPanelType::Award, false, {AwardPanel::Param::CreatePrize(prizes.GetNameById(id), type, id)});
  };
}

}  // namespace app
