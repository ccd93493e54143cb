// The turntable: its slots, one wheel for paying members and one for the others, and what a draw has won. It neither
// takes coins nor gives prizes.
#pragma once
#include "app/core/Vexo.h"
#include "app/report/AwardPanel.h"

namespace app {

struct PageDetailResponseMaterial;

struct Lotto : Record {  // a row of a table of chances; the wheels take their slots from the operators' column
  std::string id, type, describe, operation, rate;
  FIELDS(Record, id, type, describe, operation, rate)
};

struct TurntableItem {
  AwardTypeEnum type = AwardTypeEnum::none;
  std::string code;  // of a gift bag: the address of its page
  int num = 0;
};

struct TurntableConfigInfo {
  std::vector<TurntableItem> TurntableItemList;
  std::string bgUrl;
  int cost = 0;
  std::string actionCode;
};

struct TurntableResultInfo {
  int selectIndex = 0;
  AwardTypeEnum awardType = AwardTypeEnum::none;
  std::string awardName = "none";
  int awardNum = 1;
  std::string awardCode;
  bool isDrawn = false;  // false: the draw failed
};

class LotteryManager : public VexoManager {
 public:
  void GetTurntableResult(const std::string& userId, const std::string& actionCode,
                          Handler<const TurntableResultInfo&> complete);
  void GetTurntableConfigInfo(const std::string& userId,
                              Handler<const TurntableConfigInfo*> complete);  // null: it failed
  // One that the child lacks, or else the first prop that it can use. Empty: there is none.
  void GetRandomHead(const std::string& userId, Handler<const std::string&> complete);
  GiftBagConfigInfo GetGitBagConfigInfo(const std::string& code) const;  // of an unknown code: the first one

 private:
  void ParseGiftBagConfig(const PageDetailResponseMaterial& material);
  void GetTurntableItem(TurntableResultInfo& result) const;
  void ChooseHead(TurntableResultInfo result, Handler<const TurntableResultInfo&> complete);

  TurntableConfigInfo orderConfigInfo, freeConfigInfo;
  std::vector<std::pair<std::string, GiftBagConfigInfo>> giftBagConfigDic;
  const TurntableConfigInfo* curConfigInfo = nullptr;
  bool isOrderConfig = false;
};

}  // namespace app
