/*
 * Shows the training games of one section at a time. Choosing a section sets the codes for orders
 * and the access log, then takes its configuration from the cache or the server, and both ways end
 * in the same callback. That callback cuts the list to its limit and starts a routine that fills
 * the items over several frames. curClickIndex ties these steps together: an answer for another
 * section is dropped.
 */
#include "app/course/HomePagePanel.h"

#include <algorithm>
#include <utility>

#include "app/account/OrderSource.h"
#include "app/content/EntranceManager.h"
#include "app/core/DataTool.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/course/Visitor.h"
#include "app/data/Numbers.h"
#include "app/home/CacheMgr.h"
#include "app/net/WebMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/tween.h"

namespace app {

// The position is the index of the section's button, and the name becomes part of two codes: index
// 0 gives "QB_mobile_Logic_column" for orders and the log, and "QB_mobile_Logic2_0_column" for the
// games.
static const std::string sections[] = {"Logic", "Math", "Judge", "Memory", "Observe"};
static constexpr int sectionCount = int(std::size(sections));

// ---- coming and going ----

void HomePagePanel::wake() {
  BasePanel::wake();
  for (int index = 0; index < sectionCount; ++index)
    UIEventManager::AddOnClickHandler(SectionButton(index), [=, this] { OnBtnCaidanClick(index); });
  UIEventManager::AddOnClickHandler(caidan_integral_shop, {this, &HomePagePanel::OnShopClick});
  UIEventManager::AddOnClickHandler(closeBtn, {this, &HomePagePanel::OnCloseClick});
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  if (channel == ChannelEnum::huawei_mobile || channel == ChannelEnum::vivo_mobile)
    setText(caidan_integral_shop->child("Text"), "免费专区");
}

void HomePagePanel::destroyed() {
  // The items load their pictures under the HomePage number, so this releases them together. The
  // manager itself may already be gone, hence the test.
  if (ImageMgr::Instance()) ImageMgr::Instance()->ClearImageCache(int(UIPanelType::HomePage));
}

void HomePagePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  int index = 0;
  if (const Param* given = args.get<Param>()) index = given->selectIndex;
  if (const int* given = args.get<int>()) index = *given;
  greetWithMusic();
  curClickIndex = -1;  // it may still lie further down, with what it showed before the child became a member
  // An index from outside may not fit the sections: 7 becomes 4 and -2 becomes 0. The -1 set
  // before it makes sure that even the section shown last is loaded again.
  OnBtnCaidanClick(std::clamp(index, 0, sectionCount - 1));
  Input::focus = SectionButton(curClickIndex);
}

void HomePagePanel::OnResume() {
  BasePanel::OnResume();
  WebMgr::AddAccessLog(tartgetCode);
  greetWithMusic();
  for (const Ref<HomePageGameItem>& item : gameItems) item->ShowCornerMarker();  // the child may be a member now
}

void HomePagePanel::OnCloseClick() {
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else OnCloseButtonClick();
}

// ---- the menu ----

void HomePagePanel::Choose(Node& chosen) {
  // The loop covers the siblings of the chosen button, so whichever was marked before loses its
  // mark without being remembered.
  for (Node* button : chosen.parent()->children()) {
    const bool isChosen = button == &chosen;
    tween(button, 0.2).scaleTo(isChosen ? 1.1f : 1).ease(Ease::InOutCubic);
    button->child("icon").setActive(!isChosen);
    button->child("selected").setActive(isChosen);
  }
}

void HomePagePanel::OnShopClick() {
  Choose(*caidan_integral_shop);
  PanelMgr::Open(UIPanelType::IntegralShop);
}

void HomePagePanel::OnBtnCaidanClick(int index) {
  // The exchange stores the new index and compares the old one in a single step, so a second tap
  // on the same section neither logs nor loads again.
  if (std::exchange(curClickIndex, index) == index) return;
  Choose(SectionButton(index));
  tartgetCode = "QB_mobile_" + sections[index] + "_column";
  OrderEntry::Instance()->SetOrderEntry(tartgetCode);
  WebMgr::AddAccessLog(tartgetCode);
  list->scrollTo({});
  HomePageDataRequest("QB_mobile_" + sections[index] + "2_0_column", index);
}

// ---- the games ----

void HomePagePanel::HomePageDataRequest(const std::string& code, int index) {
  constexpr int anHour = 3600;
  const std::string key = "Cache_" + code;
  const Arg kept = CacheMgr::Instance()->GetData(key);
  if (const std::string* text = kept.get<std::string>()) return HomePageYYConfigResCallBackLogic(*text, index);
  HomePageYYConfigResParameter request;
  request.code = code;
  WebMgr::HomePageConfigResuest_Logic(request, index, [self = Ref(this), key](const std::string& text, int menuIndex) {
    // Only an answer with code 0 is kept for the hour; a missing code counts as -1, so a failure
    // is asked for again next time. The text is cached even if the panel has gone meanwhile.
    if (jsonOf(text)["code"].integer(-1) == 0) CacheMgr::Instance()->Cache(key, text, anHour);
    if (self) self->HomePageYYConfigResCallBackLogic(text, menuIndex);
  });
}

void HomePagePanel::HomePageYYConfigResCallBackLogic(const std::string& text, int menuIndex) {
  if (menuIndex != curClickIndex) return;  // the child has chosen another section meanwhile
  const Value reply = jsonOf(text);
  const Value& group = reply["data"]["groups"][size_t(0)];
  Materials materials;
  if (!read(materials, group["materials"])) materials.clear();
  int most = -1;  // all
  readNumber(DataTool::GetExtraValueOfCurrentVersion(group["extra"].text()), most);
  // With 8 materials, a limit of 5 leaves the first 5, 0 leaves none, and 10 or -1 leaves them
  // all.
  if (most >= 0 && size_t(most) < materials.size()) materials.resize(size_t(most));
  // The routine for the previous list may still be between two frames; left running, it would
  // write its old materials into the same items.
  showItemCor.stop();
  showItemCor = ShowGameItems(std::move(materials));
}

// The materials are taken by value because the routine goes on after its caller has returned, when
// a reference would point to nothing.
Routine HomePagePanel::ShowGameItems(Materials materials) {
  constexpr size_t inOneFrame = 4;
  none->setActive(materials.empty());
  // Items beyond the new list are hidden, not removed, so a longer list can use them again without
  // cloning.
  for (size_t i = materials.size(); i < gameItems.size(); ++i) gameItems[i]->node().setActive(false);
  for (size_t i = 0; i < materials.size(); ++i) {
    if (i == gameItems.size()) gameItems.push_back(gameItem->clone(list->content()).get<HomePageGameItem>());
    gameItems[i]->node().setActive(true);
    gameItems[i]->AttachData(materials[i]);
    // The pause falls after items 0, 4, 8 and so on: ten games come as 1, 4, 4 and 1, which
    // spreads the cloning over frames.
    if (i % inOneFrame == 0) co_await nextFrame();
  }
}

COMPONENT(HomePagePanel)

}  // namespace app
