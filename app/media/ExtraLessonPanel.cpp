// The extra lessons: a tab for each column of the menu, and under it that column's packages.
#include <optional>
#include <utility>

#include "app/content/EntranceManager.h"
#include "app/content/PageManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/data/WhileAlive.h"
#include "app/media/ExtraItems.h"
#include "app/media/Introductions.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/ui/LockPanel.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"

namespace app {

// A tab's click reaches changeContent, which asks for that column's packages; ShowItems then fills
// the grid, and the grid calls OnItemChangeHandler for its tiles. Between the click and the
// answer, the chosen tab and the packages on show differ, which is why both are remembered.
class ExtraLessonPanel : public BasePanel {
 public:
  Ref<Node> menuItemPrefab, topMenu, emptyTip, host, partner;
  Ref<QBScrollViewGridV> m_scrollView;
  // Index of the tab that opens first. A value outside the menu, even a negative one, which turns
  // huge as size_t, opens none.
  int defShowPage = 0;
  FIELDS(BasePanel, menuItemPrefab, topMenu, emptyTip, host, partner, m_scrollView, defShowPage)
  OPERATIONS(BasePanel, ShowBookUI, ShowKnowledgeUI, ShowLiveUI)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(node("top/backBtn"), {this, &ExtraLessonPanel::OnBackHandler});
    UIEventManager::AddOnClickHandler(node("top/myLessonBtn"),
                                      [] { UIManager::Instance()->PushPanel(UIPanelType::ExtraLessonMy); });
    UIEventManager::AddOnClickHandler(node("top/castBtn"), &ExtraLessonPanel::OnCastBtnClick);
    node("top/castBtn").setActive(Preferences::truth("hostHasScreen"));  // a desktop has no other one to cast to
    m_scrollView->OnItemChange = {this, &ExtraLessonPanel::OnItemChangeHandler};
  }

  void start() override {
    SoundMgr::Instance()->PlayVoice(VoiceId::ExtraLesson);
    QB::Page->GetExtraLessonMenu(ID::usrId, {this, &ExtraLessonPanel::ShowMenu});
  }

  void OnPause() override {
    BasePanel::OnPause();
    StopVoices();
  }

  void OnResume() override {
    BasePanel::OnResume();
    isItemClick = false;
  }

  void OnBackHandler() override {
    // Inside an entrance, back leads to the map instead of the panel below; ending the entrance
    // itself is left to OnExit.
    if (QB::Entrance->IsEntrance()) UIManager::Instance()->PushPanel(UIPanelType::MapPrimary);
    else UIManager::Instance()->PopPanel(true);
  }

  void OnExit() override {
    BasePanel::OnExit();
    StopVoices();
    ImageMgr::Instance()->ClearImageCache(int(UIPanelType::ExtraLesson));
    if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  }

 private:
  static void OnCastBtnClick() {  // that page sets the child's age group anew
    // Handed to the lock page as work to do once it is solved, so the casting page doesn't open
    // before that. The pop has to come first, or it would take the casting page away again.
    const LockPanel::ToDoData forParents([] {
      UIManager::Instance()->PopPanel(true);
      UIManager::Instance()->PushPanel(UIPanelType::TouPing, true);
    });
    UIManager::Instance()->PushPanel(UIPanelType::Lock, false, {forParents});
  }

  void ShowMenu(const PageManager::ExtraMenus& menus) {
    for (const QEMBOPageExtraMenu& menu : menus) {
      MenuTabItem& tab = menuItemPrefab->clone(topMenu).get<MenuTabItem>();
      tab.node().setActive(true);
      // The size before push_back is the tab's own position, 0 for the first. changeContent
      // compares this number with positions in menuItems to mark the chosen tab.
      tab.InitItem(menu, {this, &ExtraLessonPanel::changeContent}, int(menuItems.size()));
      menuItems.push_back(tab);
    }
    TellEmpty(menus.empty());
    // A click made by code takes the default tab down the same path as a tap.
    if (size_t(defShowPage) < menuItems.size()) menuItems[size_t(defShowPage)]->OnItemClick();
  }

  void TellEmpty(bool isEmpty) {
    emptyTip->setActive(isEmpty);
    setText(emptyTip->child("Text"), Outcome::latest.Words("这里还没有课程，过一会儿再来看看吧"));
  }

  void changeContent(std::string tabCode, int index) {
    ScrollView& view = m_scrollView->view();
    view.scrollTo(view.offset());  // it glides no further
    // Saved under the tab whose packages show, not the one last chosen. If tabs B and C are tapped
    // after A before B has answered, the offset still belongs to A, and B's remembered place stays
    // untouched.
    if (!shownPage.empty()) scrollPositions[shownPage] = view.offset();
    // Has to be set before the request goes out, as the answer is compared with it.
    currentPage = tabCode;
    for (size_t i = 0; i < menuItems.size(); ++i)
      if (int(i) == index) menuItems[i]->OnItemSelected();
      else menuItems[i]->OnItemUnSelected();
    QB::Trail->EnterPanel(ID::usrId, tabCode + "column");
    QB::Page->GetExtraPkgList(ID::usrId, tabCode, whileAlive(this, [=, this](const PageManager::ExtraPackages& list) {
                                if (tabCode == currentPage)
                                  ShowItems(list, tabCode);  // not a late answer for the tab before
                              }));
  }

  void ShowItems(const PageManager::ExtraPackages& list, const std::string& code) {
    // shownPage is empty until the first list arrives, so the old value tells whether this is that
    // list.
    const bool isFirstList = std::exchange(shownPage, code).empty();
    // Replaced before the grid is told its new count, because OnItemChangeHandler looks packages
    // up here by index.
    episodeList = list;
    TellEmpty(list.empty());
    // Shows for two packages up to as many as the grid has lines: with lines at 3, for two or
    // three. A single one has partner for company, and none leaves the empty tip.
    host->setActive(list.size() > 1 && int(list.size()) <= m_scrollView->lines);
    PutOnStage(list.size() == 1);
    m_scrollView->ShowItems(int(list.size()));
    // Later lists leave the focus alone, so a remote can go on along the tabs.
    if (isFirstList && inThisPanel && !list.empty()) Input::focus = m_scrollView->ItemAt(0);
    // A tab that hasn't been left yet has no entry, and operator[] makes a default one for it. The
    // lookup happens in the next frame, with whatever tab shows by then.
    after(nextFrame(), [this] { m_scrollView->view().scrollTo(scrollPositions[shownPage]); });
  }

  void PutOnStage(bool isSingle) {  // a single package is shown large, in the middle of the page
    constexpr float larger = 1.6f;
    constexpr Vec place{380, -293};
    Node& list = m_scrollView->node();
    // Remembered once, before the list is first moved. Read again later, it could be the stage
    // position, and the list would not find its way back.
    if (!usualPlace) usualPlace = list.position;
    list.scale = isSingle ? Vec{larger, larger, 1} : Vec{1, 1, 1};
    list.position = isSingle ? place : *usualPlace;
    partner->setActive(isSingle);
  }

  void OnItemChangeHandler(Ref<QBScrollItem> item, int dataIndex) {
    item->node().get<ExtraItem>().AttachData(episodeList[size_t(dataIndex)], {this, &ExtraLessonPanel::OnItemClick},
                                             dataIndex);
  }

  void OnItemClick(int index, std::string) {
    // The first tap raises the flag and opens the page; further taps do nothing until OnResume
    // lowers it, so a double tap doesn't open two introductions.
    if (!std::exchange(isItemClick, true)) IntroductionPanel::Open(episodeList, index);
  }

  // For the tabs of the scene to call. The first is silent: the page's own greeting is still heard.
  void ShowBookUI() { Announce("QB_Extra_Book_column", VoiceId::ExtraBook); }
  void ShowKnowledgeUI() { Announce("QB_Extra_Cartoon_column", VoiceId::ExtraCartoon); }
  void ShowLiveUI() { Announce("QB_Extra_Vedio_column", VoiceId::ExtraVedio); }

  // The trail is told of the column before the early return, so the silent first tab is recorded
  // as well.
  void Announce(const char* column, VoiceId voice) {
    QB::Trail->EnterPanel(ID::usrId, column);
    if (std::exchange(isFirst, false)) return;
    StopVoices();
    SoundMgr::Instance()->PlayVoice(voice);
  }

  // Stops the greeting and the three column voices together, since the panel doesn't keep track of
  // which one is speaking.
  static void StopVoices() {
    for (const VoiceId voice : {VoiceId::ExtraLesson, VoiceId::ExtraBook, VoiceId::ExtraCartoon, VoiceId::ExtraVedio})
      SoundMgr::Instance()->StopVoice(voice);
  }

  std::vector<Ref<MenuTabItem>> menuItems;
  PageManager::ExtraPackages episodeList;
  std::string currentPage, shownPage;          // the tab that is chosen, and the one whose packages show
  // Written by changeContent on leaving a tab, read by ShowItems on coming back.
  std::map<std::string, Vec> scrollPositions;  // by tab, as it was left
  std::optional<Vec> usualPlace;               // of the list
  bool isFirst = true, isItemClick = false;
};

COMPONENT(ExtraLessonPanel)

}  // namespace app
