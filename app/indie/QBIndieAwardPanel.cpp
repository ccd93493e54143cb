// The prize that the child has won in a game's last season.
#include "app/core/ImageMgr.h"
#include "app/indie/IndiePages.h"
#include "app/pk/RankManager.h"

namespace app {
using namespace parts;

struct QBIndieAwardPanel : IndiePage {
  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    const QEMBOGainGiftInfo* gift = args.get<QEMBOGainGiftInfo>();
    if (!gift) return;
    if (gift->isGain && !gift->expired && !gift->awardImage.empty())
      ImageMgr::Instance()->Show(gift->awardImage, node("AwardImg").get<Picture>());
    setText(node("GiftName"), gift->awardName);
  }
};

struct QBIndieAddressPanel : IndiePage {
  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    const IndieAddressParam* won = args.get<IndieAddressParam>();
    setText(node("desc/place"), won ? "恭喜！您的成绩为第" + std::to_string(won->rank) + "名，" : "");
    setText(node("desc/request"), won ? "奖品在排行榜的“我的奖品”里。" : "得奖以后，奖品在排行榜的“我的奖品”里。");
  }
};

COMPONENT(QBIndieAwardPanel)
COMPONENT(QBIndieAddressPanel)

}  // namespace app
