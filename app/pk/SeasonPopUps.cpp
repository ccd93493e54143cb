// What a season that is over has to tell: the child's result, its prize or that there is none, a missing address, and
// the best three.
#include "app/account/Avatar.h"
#include "app/account/PlatformCallBack.h"
#include "app/account/PlayerMgr.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/pk/PKManager.h"
#include "app/pk/RankManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// What the pop-ups share: the button and the back key both end in the virtual Close, so a page
// that has something to do on leaving overrides that one method.
class SeasonPopUp : public BasePanel {
 public:
  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(node("backBtn"), {this, &SeasonPopUp::Close});
  }
  void OnBackHandler() override { Close(); }

 protected:
  static constexpr int medals = 3;
  // Ranks 1 to 3 keep their number and anything else, 0 included, becomes 4: rank 2 gives 2, rank
  // 7 gives 4. ShowMark uses it as a node name and ShowRankInfo, less one, as an index.
  static int MarkOf(int rank) { return rank >= 1 && rank <= medals ? rank : medals + 1; }

  virtual void Close() { UIManager::Instance()->PopPanel(true); }
  void EnterAddress() {
    // This page goes first, so that leaving the address page leads to the one below and not back
    // to this question.
    Close();
    PanelMgr::Open(UIPanelType::AddAddress);
  }
  // The node must have children named "1" to "4", the last for all places after the third.
  void ShowMark(const char* marks, int rank) { node(marks).showOnly(std::to_string(MarkOf(rank))); }
  void ShowAward(const std::string& image) {
    // Without an image the picture stays as the layout has it.
    if (!image.empty()) ImageMgr::Instance()->Show(WebMgr::imageUrlPrefix + image, node("gift").get<Picture>());
  }
};

// Nothing to add to the base; it is a type of its own so that it can be registered as a panel.
struct SeasonNoGiftPanel : SeasonPopUp {};
COMPONENT(SeasonNoGiftPanel)

struct SeasonGiftExpiredPanel : SeasonPopUp {};
COMPONENT(SeasonGiftExpiredPanel)

struct SeasonNoAddressPopPanel : SeasonPopUp {
  void start() override {
    UIEventManager::AddOnClickHandler(node("editorBtn"), [this] { EnterAddress(); });
  }
};
COMPONENT(SeasonNoAddressPopPanel)

// ---- the child's prize, and where it goes ----

class SeasonGiftPanel : public SeasonPopUp {
 public:
  Ref<Node> infoObj, editorBtn, keepsake;
  FIELDS(SeasonPopUp, infoObj, editorBtn, keepsake)

  void start() override {
    UIEventManager::AddOnClickHandler(editorBtn, [this] { EnterAddress(); });
  }
  void OnEnter(const Args& args) override {
    SeasonPopUp::OnEnter(args);
    const QEMBOGainGiftInfo* result = args.get<QEMBOGainGiftInfo>();
    // Opened without a prize, the page stays as the layout has it.
    if (!result) return;
    ShowAward(result->awardImage);
    ShowMark("rank", result->rank);
    setText(node("awardName"), result->awardName);
    keepsake->setActive(result->keepsake);
    // A keepsake is not sent, so it needs no address. For other prizes the button shows at once
    // and is hidden when an address turns up; if the request fails it stays.
    editorBtn->setActive(!result->keepsake);
    if (!result->keepsake) PlayerMgr::Instance()->GetAddressInfo({this, &SeasonGiftPanel::ShowAddress});
  }

 private:
  void ShowAddress(bool isKnown) {
    if (!isKnown) return;
    const std::vector<ContactInfoData>& addresses = PlayerMgr::Instance()->AddressList();
    editorBtn->setActive(addresses.empty());
    infoObj->setActive(!addresses.empty());
    if (addresses.empty()) return;
    // Only the first address is shown, however many there are.
    const ContactInfoData& first = addresses.front();
    setText(node("name/text"), first.realName);
    setText(node("phone/text"), first.phone);
    // The parts are joined without anything between them: 杭州 and 1号 read 杭州1号.
    setText(node("address/text"), first.province + first.city + first.area + first.showAddress());
  }
};
COMPONENT(SeasonGiftPanel)

// ---- the child's result, to be shared ----

class SeasonGiftPopPanel : public SeasonPopUp {
 public:
  Ref<Node> friendBtn, groupBtn;
  FIELDS(SeasonPopUp, friendBtn, groupBtn)

  void start() override {
    constexpr int toAFriend = 0, toMoments = 1;
    UIEventManager::AddOnClickHandler(friendBtn, [this] { Share(toAFriend); });
    UIEventManager::AddOnClickHandler(groupBtn, [this] { Share(toMoments); });
    // Both ways of sharing need WeChat; without it the cheer takes the place of the two buttons.
    const bool canShare = PlatformCallBack::IsWechatInstalled();
    friendBtn->setActive(canShare);
    groupBtn->setActive(canShare);
    node("cheer").setActive(!canShare);
    RankPlayerMgr::Instance()->SeasonPreRankPop({this, &SeasonGiftPopPanel::ShowRankInfo});
    RankPlayerMgr::Instance()->ShowSeasonGiftPop();
  }
  // The back key does nothing here; the page is left by backBtn, which calls Close directly.
  void OnBackHandler() override {}

 private:
  // SeasonPanel::OnResumeWithParams knows this page by the name passed here. If the node or the
  // class is renamed, the text compared there must change too, or the address is no longer asked
  // for.
  void Close() override { UIManager::Instance()->PopPanel(true, node().name()); }  // the page below asks for an address

  void ShowRankInfo(bool isKnown) {
    static constexpr const char* places[] = {"赛季冠军", "赛季亚军", "赛季季军", "赛季前十"};
    // Copied, so that Share can use it later; while it is empty, Share does nothing.
    if (isKnown) rankInfo = RankPlayerMgr::Instance()->seasonPreUserRankInfoPop();
    if (!rankInfo || rankInfo->userRank.rank == 0) return;
    const UF_SeasonPreUserRankResponseUserData& own = rankInfo->userRank;
    setText(node("brain/text"), std::to_string(own.brainScore));
    // Rank 2 has mark 2 and so places[1], 赛季亚军; from rank 4 on it is places[3], 赛季前十.
    setText(node("rank/text"), places[MarkOf(own.rank) - 1]);
    ShowMark("title", own.rank);
    ShowAward(own.awardImage);
  }
  void Share(int type) {
    if (!rankInfo) return;
    const std::string season = std::to_string(rankInfo->season);
    const std::string page = UrlConfig::SeasonShareUrl() + "?userId=" + ID::usrId + "&season=" + season +
                             "&appCode=" + GlobalConfig::Instance()->appCode();
    PlatformCallBack::ShareWebpageToWX(type, page, "脑力小世界赛季排行",
                                       "脑力小世界S" + season + "赛季排名新鲜出炉，快来看看吧！",
                                       PathConfig::ShareWebIconPath());
  }
  std::optional<RankPlayerMgr::Result> rankInfo;
};
COMPONENT(SeasonGiftPopPanel)

// ---- the best three, on the map ----

class SeasonHomePopPanel : public SeasonPopUp {
 public:
  std::vector<Ref<Node>> rankItemArr;
  FIELDS(SeasonPopUp, rankItemArr)

  void start() override {
    UIEventManager::AddOnClickHandler(node("rankBtn"), [] {
      // Must be set before the push, since SeasonPanel reads it on leaving.
      QB::PK->SetBackPanel(UIPanelType::Season);  // from there back to the map
      UIManager::Instance()->PushPanel(UIPanelType::Season, true);
    });
    QB::Rank->GetPreSeasonTopThree(ID::usrId, {this, &SeasonHomePopPanel::ShowRankInfo});
    // The page counts as shown from its opening, whether or not the list arrives, so it does not
    // come a second time.
    QB::Rank->SetSeasonPopUpShow(ID::usrId, true);
  }

 private:
  void ShowRankInfo(const QEMBOSeasonInfo& seasonInfo, const RankManager::List& rankList) {
    // The ellipsis counts too: a name of eight characters becomes its first six and "…".
    constexpr size_t longestName = 7;
    if (rankList.empty()) return;
    setText(node("season"), "S" + std::to_string(seasonInfo.season));
    // The layout decides how many fit. With two children in the list the third item is hidden, and
    // children beyond the last item are left out.
    for (size_t i = 0; i < rankItemArr.size(); ++i) {
      Node& item = *rankItemArr[i];
      item.setActive(i < rankList.size());
      if (!item.active()) continue;
      StringHelper::SetTextWithEllipsis(item.child("name").get<Text>(), rankList[i].name, longestName);
      item.child("head").get<Avatar>().Show(rankList[i].head());
    }
  }
};
COMPONENT(SeasonHomePopPanel)

}  // namespace app
