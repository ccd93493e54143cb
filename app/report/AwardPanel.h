// Shows one thing that the child has just won, gives it when asked to, and goes by itself.
//
//   PushPanel(UIPanelType::Award, false, {AwardPanel::Param::CreateCoin(AwardTypeEnum::coin, 50, "签到奖励")});
#pragma once
#include "app/ui/BasePanel.h"
#include "engine/ui.h"

namespace app {

NAMED_ENUM(AwardTypeEnum, none, medal, gift, achievement, protect, strenghthen, tips, head, coin, gift_bag)

struct GiftBagConfigInfo {
  std::string redirectUrl, giftBagImageUrl, confirmBtnImageUrl, cancleBtnImageUrl;
};
struct UF_GetPropDetailsResponse;

class AwardPanel : public BasePanel {
 public:
  struct Param {
    int awardId = 0, awardNum = 1;
    std::string awardName;
    AwardTypeEnum awardType = AwardTypeEnum::none;
    std::string awardCode;  // of a head, of a gift bag, or of the rule that gives the coins
    bool isRealAdd = true;  // false: it is only shown
    std::string describe;   // why the coins are given

    static Param Create(std::string awardName, AwardTypeEnum awardType, int awardNum, int awardId,
                        std::string awardCode, bool isRealAdd, std::string describe) {
      return {awardId, awardNum, std::move(awardName), awardType, std::move(awardCode), isRealAdd, std::move(describe)};
    }
    static Param CreatePrize(std::string awardName, AwardTypeEnum awardType, int awardId) {
      return Create(std::move(awardName), awardType, 1, awardId, {}, true, {});
    }
    static Param CreateProp(AwardTypeEnum awardType, std::string awardCode, int awardNum) {
      return Create({}, awardType, awardNum, 0, std::move(awardCode), true, {});
    }
    static Param CreateCoin(AwardTypeEnum awardType, int awardNum, std::string describe) {
      return Create({}, awardType, awardNum, 0, {}, true, std::move(describe));
    }
  };

  // The lottery sets these: a head that the child lacks (empty: there is none), and how a gift bag looks.
  static inline Handler<Handler<const std::string&>> getRandomHead;
  static inline GiftBagConfigInfo (*getGiftBag)(const std::string& code) = nullptr;

  Ref<Node> txtImgs, iconImgs, effect, giftBag, shadow;
  Ref<Text> awardName;
  FIELDS(BasePanel, txtImgs, iconImgs, effect, giftBag, shadow, awardName)

  void OnEnter(const Args& args) override;
  void OnExit() override;

 private:
  void ShowAward();
  void ShowHead();
  void OnHeadDetails(const UF_GetPropDetailsResponse& reply);
  Routine ShowGiftBag();
  void AddAward();
  bool NamesHead() const { return !param.awardCode.empty() && param.awardCode != "head"; }
  Routine CloseAfter(double wait);

  Param param;
  int loadGiftImgCount = 0;
};

}  // namespace app
