// The season page's fourth tab: who won what in the last months, and the way to the child's own prize.
#include "app/account/PlayerMgr.h"
#include "app/account/RankRow.h"
#include "app/net/ID.h"
#include "app/pk/SeasonContent.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// Show asks for all months at once. ShowMonthList keeps them and sets up one button per month,
// ShowGiftList copies the chosen month's winners, and ShowWinner draws them as the list asks for
// rows. The prize and address buttons send a new request at each click.
class SeasonGiftContent : public SeasonContent {
 public:
  Ref<Node> info, empty, months, monthItem, myGiftBtn, addressBtn;
  Ref<ScrollList> seasonList;
  FIELDS(SeasonContent, info, empty, months, monthItem, myGiftBtn, addressBtn, seasonList)

  void wake() override {
    UIEventManager::AddOnClickHandler(myGiftBtn, {this, &SeasonGiftContent::LoadPreRankInfo});
    UIEventManager::AddOnClickHandler(addressBtn, {this, &SeasonGiftContent::LoadAddressInfo});
    seasonList->bind = {this, &SeasonGiftContent::ShowWinner};
  }
  void Show() override {
    SeasonContent::Show();
    // The separate list of months is not needed, as every record carries its own month.
    const auto show = [this](const std::vector<int>&, const std::vector<QEMBOGiftMonthInfo>& all) {
      ShowMonthList(all);
    };
    QB::Rank->GetSeasonGift(ID::usrId, SafeRender(show));
  }

 private:
  void ShowMonthList(const std::vector<QEMBOGiftMonthInfo>& all);
  void ShowGiftList(size_t month);
  void ShowWinner(Ref<Node> row, int index);
  void LoadPreRankInfo();
  void LoadAddressInfo();

  std::vector<QEMBOGiftMonthInfo> giftMonths;
  std::vector<QEMBOGiftUserInfo> winners;  // of the chosen one
};

void SeasonGiftContent::ShowMonthList(const std::vector<QEMBOGiftMonthInfo>& all) {
  giftMonths = all;
  empty->setActive(all.empty());
  info->setActive(!all.empty());
  // Leaves before ShowGiftList(0), whose at() would throw without a first month.
  if (all.empty()) return;
  while (months->children().size() < all.size()) monthItem->clone(months);
  // Buttons are kept from one reply to the next: missing ones were cloned above, and surplus ones
  // are hidden. If 5 months are followed by 3, the last two buttons go dark.
  for (size_t i = 0; i < months->children().size(); ++i) {
    Node& button = *months->children()[i];
    button.setActive(i < all.size());
    if (i >= all.size()) continue;
    setText(button.child("num"), std::to_string(all[i].month) + "月");
    // The handler holds the position in giftMonths, not the number of the month.
    UIEventManager::AddOnClickHandler(button, [this, i] { ShowGiftList(i); });
  }
  ShowGiftList(0);
}

void SeasonGiftContent::ShowGiftList(size_t month) {
  // Counts months, not buttons, which is within bounds because ShowMonthList has made at least one
  // button for each month.
  for (size_t i = 0; i < giftMonths.size(); ++i) months->children()[i]->child("selected").setActive(i == month);
  winners = giftMonths.at(month).rankList;
  seasonList->Show(int(winners.size()));
}

void SeasonGiftContent::ShowWinner(Ref<Node> row, int index) {
  if (size_t(index) >= winners.size()) return;
  const QEMBOGiftUserInfo& child = winners[size_t(index)];
  RankRow& shown = row->get<RankRow>();
  // The same number as child.order, since winnersOf counts by position too.
  shown.ShowOrder(index + 1);
  shown.Show({child.head(), child.photoFrame(), child.sex, child.name, child.zone, std::to_string(child.brain)});
  setText(row->child("gift"), child.gift);
}

void SeasonGiftContent::LoadPreRankInfo() {
  QB::Rank->GetSelfPreSeasonRank(ID::usrId, SafeRender([](const QEMBOGainGiftInfo& result) {
                                   UIManager& ui = *UIManager::Instance();
                                   // Expiry is tested first, so a winner whose prize has lapsed
                                   // gets the expired page and not the gift. A refused request
                                   // arrives as an empty record and ends in the second branch.
                                   if (result.expired) ui.PushPanelAsync(UIPanelType::SeasonGiftExpired);
                                   else if (!result.isGain) ui.PushPanelAsync(UIPanelType::SeasonNoGift);
                                   else ui.PushPanelAsync(UIPanelType::SeasonGift, false, {result});
                                 }));
}

void SeasonGiftContent::LoadAddressInfo() {
  // The bool only tells whether the addresses could be learned; the list itself is read from
  // PlayerMgr. When they could not, no page opens, so that nobody is asked to add an address that
  // may already exist.
  PlayerMgr::Instance()->GetAddressInfo(SafeRender([](bool isKnown) {
    const bool hasOne = !PlayerMgr::Instance()->AddressList().empty();
    if (isKnown) PanelMgr::Open(hasOne ? UIPanelType::AddressDetail : UIPanelType::AddAddress);
  }));
}

COMPONENT(SeasonGiftContent)

}  // namespace app
