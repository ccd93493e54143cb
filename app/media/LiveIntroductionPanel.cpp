// Live classes: when each begins, and the way into it or into its recording.
#include "app/content/PageManager.h"
#include "app/media/ExtraItems.h"
#include "app/media/Introductions.h"
#include "app/media/LivePlayPanel.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// One card. AttachData works out from the clock and the user's record which state the class is in,
// and that decides the button, the face and the text. The state is not followed further: it holds
// until AttachData is called again.
class LiveIntroduceItem : public Component {
 public:
  Handler<const QEMBOExtraPkgItem&> OnEnterClick, OnReplayClick;

  void wake() override {
    // Reads the handler and the package at the time of the click, so both may be set after wake.
    UIEventManager::AddOnClickHandler(node("btns/enterBtn"), [this] { OnEnterClick(m_pkgData); });
    UIEventManager::AddOnClickHandler(node("btns/replayBtn"), [this] { OnReplayClick(m_pkgData); });
    UIEventManager::AddOnClickHandler(node("btns/disableBtn"),
                                      [] { PanelMgr::OpenPopUp("您好,直播课还没有开始,请耐心等待！"); });
  }

  void AttachData(const QEMBOExtraPkgItem& item, int index) {
    m_pkgData = item;
    setText(node("name/text"), "《" + item.name + "》");
    showCover(item.image, node("preView/image"));

    const std::optional<QEMBOLiveStatus> status = QB::Page->GetLiveStatus(ID::usrId, item.pkgCode);
    const bool isStudied = status && status->isStudy;
    // Seconds since the start, negative before it. For a class of 45 minutes at 09:30, ten o'clock
    // gives 1800, below 2700, so it is on; at 10:15 sharp it is over.
    const int64_t since = DateTime::Now().seconds - item.liveTime.seconds;
    // Having studied the class outranks the clock: it then counts neither as to come nor as on,
    // which leaves the replay.
    const bool isToCome = !isStudied && since < 0;
    const bool isOn = !isStudied && !isToCome && since < int64_t(item.liveDuration) * 60;
    node("normal").setActive(!isStudied);
    node("complete").setActive(isStudied);
    node("btns/disableBtn").setActive(isToCome);
    node("btns/enterBtn").setActive(isOn);
    // The three conditions exclude each other and leave no gap, so exactly one button is active.
    node("btns/replayBtn").setActive(!isToCome && !isOn);

    setText(node("normal/title/text"), "思维拓展直播课" + VideoViewPanel::GetIndexToStr(index + 1));
    // A class that is on gets its note on the same line, one to come gets nothing, and one that is
    // over gets the replay on a line of its own.
    const std::string state = isOn ? "——进行中" : isToCome ? "" : "\n" + ReplayOf(item);
    const bool isRecording = item.liveTime == DateTime();  // it was never live: no hour to wait for
    setText(node("normal/time"), isRecording ? ReplayOf(item) : HourOf(item) + state);
    // Both faces are filled although one is hidden.
    for (const char* face : {"normal/abilities", "complete/abilities"}) ShowAbilities(node(face));
  }

 private:
  static std::string HourOf(const QEMBOExtraPkgItem& item) {
    return "直播时间：" + WeekdayOf(item.liveTime) + item.liveTime.Text("%H:%M");
  }
  static std::string ReplayOf(const QEMBOExtraPkgItem& item) {
    return item.length.empty() ? "可以看回放" : "可以看回放，" + item.length;
  }
  static std::string WeekdayOf(DateTime time) {
    static const char* const names[] = {"周日", "周一", "周二", "周三", "周四", "周五", "周六"};
    // %w counts from 0 for Sunday, so the names have to begin with Sunday. A Saturday gives 6, the
    // last one.
    return names[std::stoi(time.Text("%w"))];
  }

  // The scene sets how many labels there are. Those without an ability are hidden, and abilities
  // beyond the last label are not shown.
  void ShowAbilities(const Node& labels) const {
    for (size_t i = 0; i < labels.children().size(); ++i) {
      Node& label = *labels.children()[i];
      label.setActive(i < m_pkgData.abilities.size());
      if (label.active()) setText(label.child("Text"), m_pkgData.abilities[i]);
    }
  }

  QEMBOExtraPkgItem m_pkgData;
};

void LiveIntroductionPanel::wake() {
  IntroductionPanel::wake();
  // The title changes once the turn is complete, not while the cards are still moving.
  pages->OnPageChangeComplete.add([this] { ShowTitle(pages->NearestPage()); });
}

void LiveIntroductionPanel::ShowUI() {
  for (int index = 0; index < int(param.pkgList.size()); ++index) {
    // A reference, so the change below reaches param. It has to come before AttachData, because
    // the card keeps its own copy.
    QEMBOExtraPkgItem& package = param.pkgList[size_t(index)];
    if (!QB::Config->IsSingleOrderShow()) package.isFree = true;
    LiveIntroduceItem& card = AddCard(index).get<LiveIntroduceItem>();
    card.OnEnterClick = card.OnReplayClick = &LiveIntroductionPanel::OnItemEnterClick;
    card.AttachData(package, index);
    // Comes after AttachData, which decides the button that is active; before it, the wrong
    // buttons could be gathered.
    LetRemoteTurnTo(card.node(), index);
  }
  // The first card shows without a turn of the page, so its title is set here.
  ShowTitle(param.curIndex);
}

void LiveIntroductionPanel::ShowTitle(int page) {
  setText(node("TopPanel").child("titleText"), "直播课第" + std::to_string(page + 1) + "课");
}

void LiveIntroductionPanel::OnItemEnterClick(const QEMBOExtraPkgItem& item) {
  // Going in is what counts as studied, for the class and its recording alike and however much is
  // watched. The next time the cards are filled, this one offers the replay.
  QB::Page->StudyLiveComplete(ID::usrId, item.pkgCode);
  UIManager::Instance()->PushPanel(UIPanelType::LivePlay, false, {LivePlayPanel::Param::Create(item.pkgCode)});
}

void LiveIntroductionPanel::YearOrderPanel(const QEMBOExtraPkgItem& item) {
  PanelMgr::OpenDramaOrderPanel(item.pkgCode, "content", QEMBOExtraPkgItem::live);
}

void LiveIntroductionPanel::OnBackHandler() { UIManager::Instance()->PopPanel(true); }

COMPONENT(LiveIntroduceItem)
COMPONENT(LiveIntroductionPanel)

}  // namespace app
