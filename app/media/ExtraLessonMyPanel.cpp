// The extra lessons that were bought one by one, kind by kind.
#include <algorithm>

#include "app/content/PageManager.h"
#include "app/core/SoundMgr.h"
#include "app/media/Entitlement.h"
#include "app/media/ExtraItems.h"
#include "app/media/Introductions.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// Keeps the bought packages twice: whole in stages, which feeds the rows, and split into lives and
// unLives, which are what an introduction is opened with.
class ExtraLessonMyPanel : public BasePanel {
 public:
  Ref<Node> notice;
  Ref<Text> tip;
  Ref<ScrollViewLoop> scrollViewLoop;
  FIELDS(BasePanel, notice, tip, scrollViewLoop)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(node("top/backBtn"), {this, &ExtraLessonMyPanel::OnBackHandler});
    scrollViewLoop->OnChange.add({this, &ExtraLessonMyPanel::ScrollViewLoop_OnChange});
  }

  void start() override {
    // Asked for before the packages because KindName takes the heads of the rows from it.
    QB::Page->GetExtraLessonMenu([this](const PageManager::ExtraMenus& loaded) { menus = loaded; });
    if (membership().isYearMember()) ShowTip("您是年卡会员，全部拓展课都已经打开啦！");
    else QB::Page->GetMyExtraLessionList(ID::usrId, {this, &ExtraLessonMyPanel::ShowUI});
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    SoundMgr::Instance()->PlayVoice(VoiceId::MyLesson);
  }

  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }
  std::string TrailName() const override { return "QB_My_Lesson_column"; }

 private:
  static bool IsLive(const QEMBOExtraPkgItem& item) { return item.subType == QEMBOExtraPkgItem::live; }

  void ShowTip(const std::string& text) {
    tip->text = text;
    notice->setActive(true);
  }

  // An empty answer ends in the tip and leaves the three lists as they are. Otherwise they have to
  // be filled before SetItemNum, since the rows read them by index.
  void ShowUI(const PageManager::ExtraPackages& owned) {
    if (owned.empty()) return ShowTip(Outcome::latest.Words("您还没有任何课程哦！"));
    stages = owned;
    for (const QEMBOExtraPkgItem& item : stages) (IsLive(item) ? lives : unLives).push_back(item);
    scrollViewLoop->SetItemNum(int(stages.size()));
  }

  // Searches from the back, so of two menus with the same subtype the later one gives the name. A
  // subtype without a menu gets an empty name.
  std::string KindName(const std::string& subType) const {
    const auto menu = std::find_if(menus.rbegin(), menus.rend(), [&](auto& one) { return one.subType == subType; });
    return menu == menus.rend() ? "" : menu->name;
  }

  void ScrollViewLoop_OnChange(ItemData row) {
    const auto entry = stages.begin() + row.index;
    // Compares with the row before, so packages of one kind have to stand together. Live, cartoon,
    // cartoon puts heads on rows 0 and 1. The test for begin() comes first because entry[-1]
    // doesn't exist there.
    const bool isFirst = entry == stages.begin() || entry[-1].subType != entry->subType;
    // Turns the row into a place in lives or unLives by counting the earlier packages on the same
    // side. With live, cartoon, cartoon, row 2 has one such package before it and becomes index 1
    // of unLives.
    const auto inOwnList =
        std::count_if(stages.begin(), entry, [&](auto& one) { return IsLive(one) == IsLive(*entry); });
    row.itemRect->get<MyLessionItem>().InitItem(*entry, {this, &ExtraLessonMyPanel::OnLiveItemClick}, int(inOwnList),
                                                isFirst, KindName(entry->subType));
  }

  // The index counts within the list that the type selects, not within stages.
  void OnLiveItemClick(int index, std::string type) {
    IntroductionPanel::Open(type == QEMBOExtraPkgItem::live ? lives : unLives, index);
  }

  PageManager::ExtraPackages stages, lives, unLives;
  PageManager::ExtraMenus menus;
};

COMPONENT(ExtraLessonMyPanel)

}  // namespace app
