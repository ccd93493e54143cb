// A game's own page: what it is, its rules, its ranking, and the way in.
#include "app/account/PlayerMgr.h"
#include "app/content/EntranceManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/data/FreePlay.h"
#include "app/data/GradeTool.h"
#include "app/data/SettingManager.h"
#include "app/gameshell/GameHost.h"
#include "app/indie/IndiePages.h"
#include "app/pk/RankManager.h"

namespace app {
using namespace parts;

// True means that the game may start now; false means that the order panel has been opened
// instead. A start from home is refused before the day's count is looked at, so it uses up
// nothing.
bool IndieGameParam::TakeFreePlay() const {
  // FreePlaysLeft builds the same key, unit 12 and level 3 giving "123"; the two must stay alike,
  // or the page shows a count that is not the one used.
  const std::string counter = std::to_string(unit) + std::to_string(level);
  if (fromHome || !QB::Setting->GetDayFreePlay(counter, freeCount)) {
    if (!fromHome && freeCount > 0) FreePlay::UsedUp(1);
    PanelMgr::OpenOrderPanelFromGame(unit, level);
    return false;
  }
  // The play is counted in the callback handed to FreePlay::Await, not here, so true does not yet
  // mean that one is spent.
  FreePlay::Await(GradeTool::ToGameName(unit, level), [counter] { QB::Setting->SetDayFreePlay(counter); });
  return true;
}

// Collects what is known of one game in m_param: OnEnter takes it from the caller, ShowGame adds
// the free plays when the service answers, and OnStartClick hands it on to the loading panel. The
// main page and the rules are two nodes of this panel, one of them active at a time.
class QBIndiePanel : public IndiePage {
  using Self = QBIndiePanel;

 public:
  Ref<Node> mainObj, ruleObj, startBtn, rankBtn, ruleBtn;
  FIELDS(IndiePage, mainObj, ruleObj, startBtn, rankBtn, ruleBtn)

  void wake() override {
    IndiePage::wake();
    onClick(*startBtn, {this, &Self::OnStartClick});
    onClick(*rankBtn, [this] { PanelMgr::Open(UIPanelType::QBIndieRank, {m_param}); });
    onClick(*ruleBtn, {this, &Self::ShowRulePage});
    onClick(node("rule/okBtn"), {this, &Self::ShowMainPage});
  }

  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    if (const IndieGameParam* given = args.get<IndieGameParam>()) m_param = *given;
    // These come from the service, so a caller's values are dropped; while freeCount is 0,
    // ShowFreePlays hides the line about them.
    m_param.freeCount = m_param.freeLevel = 0;
    ShowMainPage();
    Visit();
    QB::Indie->GetGameInfo(m_param.unit, m_param.level, {this, &Self::ShowGame});
    RemindOfPrize();
  }
  void OnResume() override {
    IndiePage::OnResume();
    Visit();
    ShowFreePlays();
  }
  void OnBackHandler() override {
    // From the rules, back leads to the main page and the panel stays open.
    if (ruleObj->active()) return ShowMainPage();
    if (m_param.fromEntrance) QB::Entrance->ExitEntrancePanel();
    else IndiePage::OnBackHandler();
    ImageMgr::Instance()->ClearImageCache(int(UIPanelType::QBIndie));
  }

 private:
  void Visit() const {
    SoundMgr::Instance()->StopAllClip();
    QB::Trail->EnterIndieColumn(ID::usrId, m_param.unit, m_param.level);
    SoundMgr::Instance()->PlayBGM("BGMIndiePanel");
  }

  void ShowMainPage() {
    ruleObj->setActive(false);
    mainObj->setActive(true);
    UIEventManager::SetAsDefault(ruleBtn);
  }
  void ShowRulePage() {
    mainObj->setActive(false);
    ruleObj->setActive(true);
    SoundMgr::Instance()->Tell(node("info/desc").get<Text>().text);  // the rules in a sentence
    UIEventManager::SetAsDefault(node("rule/okBtn"));
  }

  void ShowGame(const IndieGameInfo* game) {
    constexpr float widthOfCharacter = 25, margins = 80, height = 52;
    // A null answer, or a game that GameHost does not know, gets the notice that it is still being
    // prepared, and no buttons.
    const bool exists = game && GameHost::Exists(m_param.unit, m_param.level);
    const IndieGameInfo info =
        exists ? *game : IndieGameInfo{.name = "即将开放", .desc = "这个游戏还在准备中，敬请期待"};
    setText(node("info/name"), info.name);
    setText(node("info/desc"), info.desc);
    // A description of Length 14 gets a width of 25 * 14 + 80 = 430.
    node("info/desBg").size = {widthOfCharacter * float(StringHelper::Length(info.desc)) + margins, height};
    setText(node("rule/text"), info.rule);
    m_param.freeCount = info.freeCount;
    m_param.freeLevel = info.freeLevel;
    ShowPicture(node("banner"), info.bannerUrl);
    ShowPicture(node("info/title"), info.homepageTitleUrl);
    node("btns").setActive(exists);
    rankBtn->setActive(QB::Indie->IsRankGame(m_param.unit, m_param.level));
    // Needs freeCount from above, and sets the `free` node that the next line reads.
    ShowFreePlays();
    const bool usesFreePlay = node("free").active() && FreePlaysLeft() > 0;
    SoundMgr::Instance()->Tell(info.name + (usesFreePlay ? "免费玩" : ""));
  }

  static void ShowPicture(Node& frame, const std::string& address) {
    if (!address.empty()) ImageMgr::Instance()->Show(address, frame.get<Picture>(), int(UIPanelType::QBIndie));
  }

  // Lowers the limit until the setting says no. With freeCount 3, yes at the limits 3 and 2 and no
  // at 1 make 2 plays left.
  int FreePlaysLeft() const {
    const std::string counter = std::to_string(m_param.unit) + std::to_string(m_param.level);
    int left = 0;
    while (left < m_param.freeCount && QB::Setting->GetDayFreePlay(counter, m_param.freeCount - left)) ++left;
    return left;
  }
  void ShowFreePlays() {
    const int left = FreePlaysLeft();
    node("free").setActive(m_param.freeCount > 0 && !m_param.fromHome && !membership().isPayOrder());
    setText(node("free/Text"),
            left ? "今天还能免费玩" + std::to_string(left) + "次，开始就用掉一次！" : "今天的免费次数用完啦！");
  }

  // Once a day, to a winner whose prize has nowhere to go.
  void RemindOfPrize() {
    const std::string gameCode = IndieManager::GetGameCode(m_param.unit, m_param.level);
    const std::string reminder = gameCode + SettingKey::IndieAwardsPop;
    if (!QB::Setting->GetDayFreePlay(reminder, 1)) return;
    QB::Rank->GetIndieLastRankInfo(ID::usrId, gameCode, whileAlive(this, [=, this](const QEMBOGainGiftInfo& gift) {
                                     if (!gift.isGain || gift.expired) return;
                                     if (gift.keepsake) return ShowKeepsake(reminder, gift);
                                     // `gift` is captured by value, as the reference may be gone
                                     // when the address arrives.
                                     PlayerMgr::Instance()->GetAddressInfo(whileAlive(this, [=, this](bool isLoaded) {
                                       // An empty list counts only after a successful load;
                                       // otherwise a failed request would look like a missing
                                       // address.
                                       if (!isLoaded || !inThisPanel || !PlayerMgr::Instance()->AddressList().empty())
                                         return;
                                       // Marked just before the panel opens, so a visit that ended
                                       // early above leaves the day's reminder unused.
                                       QB::Setting->SetDayFreePlay(reminder);
                                       PanelMgr::Open(UIPanelType::QBIndieAward, {gift});
                                     }));
                                   }));
  }
  // Once after each season: there is nothing to be done for it.
  void ShowKeepsake(const std::string& reminder, const QEMBOGainGiftInfo& gift) {
    // The key ends in year and month, so a game's keepsake is shown at most once in a calendar
    // month.
    const std::string season = reminder + DateTime::Now().Text("%Y%m");
    if (!inThisPanel || QB::Setting->GetBool(season)) return;
    QB::Setting->SetBool(season, true);
    PanelMgr::Open(UIPanelType::QBIndieAward, {gift});
  }

  void OnStartClick() {
    // The order matters: a paying member passes on the first test and spends no free play. On
    // false, TakeFreePlay has already opened the order panel.
    if (!membership().isPayOrder() && !m_param.TakeFreePlay()) return;
    SetPanelInteractable(false);  // one tap uses one play
    QB::Trail->EnterIndieColumn(ID::usrId, m_param.unit, m_param.level);
    if (UIManager::Instance()->GetPanel(UIPanelType::MapPrimary))
      UIManager::Instance()->RemovePanel(UIPanelType::MapPrimary);
    PanelMgr::Open(UIPanelType::QBLoadingIndieGame, {m_param});
  }

  IndieGameParam m_param;
};

COMPONENT(QBIndiePanel)

}  // namespace app
