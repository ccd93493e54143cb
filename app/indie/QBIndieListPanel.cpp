// The hall: a banner for each game that stands alone.
#include "app/content/EntranceManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameHost.h"
#include "app/indie/IndiePages.h"
#include "engine/layout.h"

namespace app {
using namespace parts;

// A grade of 0 leaves the game unknown and yields a default param, which ShowGames passes to
// GameHost::Exists like the others.
static IndieGameParam gameOf(const IndieGameInfo& info) {
  const int grade = GradeTool::ToGameGrade(info.gameCode);
  if (grade == 0) return {};
  return {.unit = GradeTool::ToUnitByGrade(grade), .level = GradeTool::ToLevelByGrade(grade)};
}

struct QBIndieHallItem : Component {
  // `complete` is called at once when there is no banner, otherwise from the picture's callback,
  // whose result is ignored. A banner that did not load is therefore treated like one that did.
  void AttachData(const IndieGameInfo& data, Handler<> complete) {
    setText(node("name"), data.name);
    node("activity").setActive(data.hasActivity);
    // `game` is worked out now and captured by value, since `data` is a reference into a list
    // local to ShowGames.
    onClick(node(), [game = gameOf(data)] { PanelMgr::Open(UIPanelType::QBIndie, {game}); });
    if (data.hallBannerUrl.empty()) return complete();
    ImageMgr::Instance()->Show(data.hallBannerUrl, node("bg").get<Picture>(), int(UIPanelType::QBIndieList),
                               [complete](bool) { complete(); });
  }
};

// Asks for the games in OnEnter, keeps those that GameHost knows, and builds an item for each;
// `waiting` stays on until the last item reports.
class QBIndieListPanel : public IndiePage {
 public:
  Ref<Node> prefabItem, content;
  FIELDS(IndiePage, prefabItem, content)

  std::string TrailName() const override { return "QB_xinnianteji_column"; }

  void wake() override {
    IndiePage::wake();
    onClick(node("tips"), [] { PanelMgr::Open(UIPanelType::QBIndieListRule); });
  }
  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    if (const IndieListParam* given = args.get<IndieListParam>()) m_param = *given;
    PlayMusic();
    node("waiting").setActive(true);
    QB::Indie->GetGameListInfo({this, &QBIndieListPanel::ShowGames});
  }
  void OnResume() override {
    IndiePage::OnResume();
    PlayMusic();
  }
  void OnBackHandler() override {
    if (m_param.fromEntrance) QB::Entrance->ExitEntrancePanel();
    else IndiePage::OnBackHandler();
  }

 private:
  static void PlayMusic() { SoundMgr::Instance()->PlayBGM("BGMIndiePanel", false, 1); }

  void ShowGames(const std::vector<IndieGameInfo>& all) {
    std::vector<IndieGameInfo> games = all;
    std::erase_if(games,
                  [](const IndieGameInfo& info) { return !GameHost::Exists(gameOf(info).unit, gameOf(info).level); });
    // The items of an earlier answer go first, so a second visit does not append to them.
    for (const Ref<Node>& old : std::exchange(indieItems, {})) old->destroy();
    node("empty").setActive(games.empty());
    if (games.empty()) return node("waiting").setActive(false);
    const Handler<> lastArrived = {this, &QBIndieListPanel::OnLastBanner};
    for (const IndieGameInfo& info : games) {
      Node& item = *indieItems.emplace_back(prefabItem->clone(content));
      item.setActive(true);
      // Addresses are compared, so this picks the last game in the list, not the last picture to
      // load; the others get an empty handler.
      item.get<QBIndieHallItem>().AttachData(info, &info == &games.back() ? lastArrived : Handler<>());
    }
  }

  void OnLastBanner() {
    after(nextFrame(), [this] {
      node("waiting").setActive(false);
      // There is a first item, because ShowGames hands out this handler when at least one game is
      // left.
      if (inThisPanel) UIEventManager::SetAsDefault(indieItems.front());
    });
  }

  IndieListParam m_param;
  std::vector<Ref<Node>> indieItems;
};

struct QBIndieListRulePanel : IndiePage {};

ANNOUNCE(routes) {
  PanelMgr::OpenIndieGameFromeHome = [](int unit, int level, int freeCount, bool isCharge) {
    const IndieGameParam game = {
        .unit = unit, .level = level, .fromHome = true, .homeFreeCount = freeCount, .isCharge = isCharge};
    PanelMgr::Open(UIPanelType::QBIndie, {game});
  };
  // Level 0 stands for no particular game and opens the hall; another level opens that game's
  // page. Both carry fromEntrance, which makes going back call ExitEntrancePanel.
  PanelMgr::OpenIndieFromEntrance = [](int unit, int level) {
    UIManager& ui = *UIManager::Instance();
    if (level == 0) ui.PushPanel(UIPanelType::QBIndieList, true, {IndieListParam{.fromEntrance = true}});
    else ui.PushPanel(UIPanelType::QBIndie, true, {IndieGameParam{.unit = unit, .level = level, .fromEntrance = true}});
  };
}

COMPONENT(QBIndieHallItem)
COMPONENT(QBIndieListPanel)
COMPONENT(QBIndieListRulePanel)

}  // namespace app
