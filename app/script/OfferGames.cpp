// For scripts: the mini-games, what loads them, and battles.
#include "app/core/SysManager.h"
#include "app/data/GradeTool.h"
#include "app/data/IndieScoreInfo.h"
#include "app/gameshell/GameHost.h"
#include "app/gameshell/GameLoader.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/LevelData.h"
#include "app/indie/IndieGame.h"
#include "app/pk/PKScenePanel.h"
#include "app/pk/PkMatch.h"
#include "app/res/ResourcesMgr.h"
#include "app/script/Offer.h"
#include "app/script/QBLuaEnv.h"
#include "app/script/Reach.h"
#include "app/ui/UIManager.h"
#include "engine/screen.h"

namespace app {

using Name = const std::string&;

// ---- loading ----

static void loadGame(Node& parent, int unit, int level, GameLoader::Progress progress, Handler<Ref<Node>> complete) {
  // The new component on the parent serves as the host of the load. A game that arrives is hung
  // under the parent before the script hears of it, and it is not switched off, unlike one from
  // GameOrder. If none arrives, the handler gets null.
  GameLoader::DonwloadGame(parent.add<Component>(), unit, level, progress,
                           [=, into = Ref(parent)](Node* scene) { complete(scene ? &into->add(scene) : nullptr); });
}

// GameLoader.New(unit, level, progress): its game comes switched off, for a script to put where it shall play.
struct GameOrder {
  int unit = 0, level = 0;
  GameLoader::Progress progress;

  static std::shared_ptr<GameOrder> New(int unit, int level, GameLoader::Progress progress) {
    return std::make_shared<GameOrder>(GameOrder{unit, level, progress});
  }
  // The loader is a template argument, so whole games and clip games share this code. The host is
  // the UIManager and its node is the shelf, because the script names no parent in this form.
  template <auto load> static void Load(GameOrder& order, Handler<Ref<Node>, Name> complete) {
    Component& host = *UIManager::Instance();
    // Although order is a reference, the equals sign copies the object it refers to. The name
    // built at the end therefore fits the unit and level that were asked for, even if the script
    // changes or drops its order while the game loads.
    load(host, order.unit, order.level, order.progress, [=, shelf = Ref(host.node())](Node* scene) {
      // A failed load answers too, with an empty node and an empty name, so a script can wait for
      // the handler in either case.
      if (!scene) return complete({}, "");
      // Switched off before it is added to the shelf, so that it is not active under the UIManager
      // before the script has placed it.
      scene->setActive(false);
      scene->add<ScriptsOwn>();
      complete(&shelf->add(scene), "GamePrimary" + GradeTool::ToGameName(order.unit, order.level));
    });
  }
};

ANNOUNCE(loadingOfGamesForScripts) {
  constexpr auto load = GameOrder::Load<GameLoader::DonwloadGame>;
  // DonwloadGame has two forms. Called on an order it takes only a handler and leaves the game on
  // the shelf, while loadGame takes the parent, unit, level and progress at once. DonwloadGameCrt
  // is the first form under another name.
  Offer::Class<GameOrder>("GameLoader")
      .Function("New", GameOrder::New)
      .Function("DonwloadGame", load, loadGame)
      .Function("DonwloadGameCrt", load)
      .Function("DownloadClipGame", GameOrder::Load<GameLoader::DownloadClipGame>)
      .Property("unit", &GameOrder::unit)
      .Property("level", &GameOrder::level)
      .Property("updateLoadingPecentageEvent", &GameOrder::progress);
  OFFER(GameHost, Exists, Load, Prefetch, Unload, SetPause, IsLoading)
      .Getter("game", &GameHost::game)
      .Property("made", &GameHost::made)
      .Property("failed", &GameHost::failed)
      .Property("closeRequest", &GameHost::closeRequest);
  OFFER(GradeTool, ToUnitByGrade, ToLevelByGrade, ToGradeFromUnitAndLevel, ToGameCode)
      .Function("ToGameGrade", [](Name gameCode) { return GradeTool::ToGameGrade(gameCode); });
}

// ---- a game ----

using Game = GameBasePanel;

// Makes two members of LessonGame nameable from outside. A pointer taken as &Ending::End still has
// the type of a member of LessonGame, so it can be applied to any lesson, and no Ending is ever
// created.
struct Ending : LessonGame {
  using LessonGame::End;
  using LessonGame::LayersHaveBegun;
};
// Picks the ending by the kind of game: an IndieGame ends itself, a lesson whose layers have begun
// goes through End, and everything else only records the result and sends the score.
static void gameOver(Game& game, bool isSuccess) {  // whatever the child was doing
  if (auto* alone = dynamic_cast<IndieGame*>(&game)) {
    // What is still running on the game is stopped before its ending starts, so that the two do
    // not overlap. The lesson's branch keeps the same order.
    game.stopAll();
    return alone->GameOver(isSuccess);
  }
  auto* lesson = dynamic_cast<LessonGame*>(&game);
  // A lesson whose layers have not begun yet fails this test and takes the plain way below.
  if (lesson && (lesson->*&Ending::LayersHaveBegun)()) {
    game.stopAll();
    return (lesson->*&Ending::End)(isSuccess);
  }
  // Set before the score is sent, since GameOverSendScore takes no argument that could tell it the
  // result.
  game.isPass = isSuccess;
  game.GameOverSendScore();
}
static void gameTest(Game& game, bool isSuccess) {  // the next layer, or the same once more
  // The bool counts as 1 or 0. At index 2 a success asks for layer 3 and a failure for layer 2
  // again.
  game.OnGameLayerChange(game.subjectIndex + isSuccess);
}
static void captureScreen(Game& game, Handler<Name> complete) {
  // The frame number keeps pictures from different frames apart, while two taken within one frame
  // share a name. The handler is called before this function returns.
  complete(keepPicture("capture", Screen::capture(game.node(), "capture" + std::to_string(Time::frame))));
}

// Serves as function and as setter alike. Even when written as an assignment it adds a listener,
// and those added before stay.
static void hearQuitting(Game& game, Handler<bool> listener) { game.onEnableQuitGameChange.add(listener); }

static std::vector<std::string> clipsOf(Game& game) {  // by these names they play; its bundle is on this device
  // Shared with the callback, so the list stays alive for it even if it runs after this function
  // has returned.
  const auto clips = std::make_shared<std::vector<std::string>>();
  const std::string name = "GamePrimary" + GradeTool::ToGameName(game.gameUnit, game.gameLevel);
  ResourcesMgr::Instance()->Download(name, game, [clips](std::shared_ptr<Bundle> bundle) {
    if (bundle) *clips = bundle->clips();
  });
  // Holds the names only if the callback has run by now, which is why the bundle has to be on the
  // device. With no bundle the list is empty.
  return *clips;
}

// A function that says whether the host is the current screen.
static ScriptValue isHostInFront;
// A game stores a bare function pointer, which cannot carry the script's function along. That
// function therefore lies in the static above, one for all games, and the one set last answers for
// each game that uses askHost.
static bool askHost() { return QBLua::IsYes(isHostInFront()); }
static void setInThisPanel(Game& game, const ScriptValue& answer) {
  isHostInFront = answer;
  // Without an answer the pointer is cleared too, so getInThisPanel then finds nothing to hand
  // out.
  game.inThisPanel = answer ? askHost : nullptr;
}
// The body of the function that scripts get from inThisPanel. The C++ function to ask is stored in
// its first upvalue as a bare pointer and is cast back to its exact type before the call.
static int askInThisPanel(lua_State* lua) {
  push(lua, reinterpret_cast<bool (*)()>(lua_touserdata(lua, lua_upvalueindex(1)))());
  return 1;
}
static int getInThisPanel(lua_State* lua, const crossing::Target&) {
  const auto isInFront = crossing::objectAt<Game>(lua, 1).inThisPanel;
  // No results reach the script as nil, so it can test inThisPanel before calling it.
  if (!isInFront) return 0;
  // Wraps whatever pointer the game holds, so a script can call it the same way whether a script
  // or C++ code has set it. The pointer is pushed first because lua_pushcclosure takes its upvalue
  // from the top of the stack.
  lua_pushlightuserdata(lua, reinterpret_cast<void*>(isInFront));
  lua_pushcclosure(
      lua, [](lua_State* lua) { return crossing::guard(lua, askInThisPanel); }, 1);
  return 1;
}

static int setLevelData(lua_State* lua, const crossing::Target&) {
  // LevelData is a separate side of some games, so the cast looks across from the game to it and
  // gives null for a game without it.
  auto* challenge = dynamic_cast<LevelData*>(&crossing::objectAt<Game>(lua, 1));
  if (!challenge) throw std::invalid_argument("this game's numbers cannot be set");
  std::vector<float> numbers(5);
  // Position 1 on the Lua stack is the game, so the five numbers lie at 2 to 6: index 0 reads
  // position 2 and index 4 reads position 6.
  for (size_t i = 0; i < numbers.size(); ++i) numbers[i] = crossing::take<float>(lua, int(i) + 2);
  challenge->SetLevelData(numbers);
  return 0;
}

ANNOUNCE(gamesForScripts) {
  Offer::Enum<GamePlayModeEnum>("GamePlayModeEnum");
  // The longer form of Init ignores its three flags and does the same as InitFromHome.
  // EnableQuitGame is a pair of overloads in C++, which scripts see as one property: reading it
  // takes the one without arguments, writing it the one with a bool.
  OFFER(GameBasePanel, InitFromHome, OnInit, OnGameLayerChange, OnGameQuit, OnResume, SetSubjectIndex, SetPause,
        GetPause, GameOverSendScore, LevelEndSendScore, DayUpLevelEndSendScore, TestGameWin, RegisterGetPauseEvent,
        UnRegisterGetPauseEvent)
      .Function("Init", &Game::Init,
                [](Game& game, int unit, int level, bool, bool, bool) { game.InitFromHome(unit, level); })
      .Function("GameOver", gameOver)
      .Function("GameTest", gameTest)
      .Function("CaputureScreen", captureScreen)
      .Raw("SetLevelData", {0, setLevelData})
      .Function("IsPad", [](Game&) { return QB::Sys->IsIPad(); })
      .Function("onEnableQuitGameChange", hearQuitting)
      .Setter("onEnableQuitGameChange", hearQuitting)
      .Getter("AudioClips", clipsOf)
      .Getter("EnableQuitGame", taking<>(&Game::EnableQuitGame))
      .Setter("EnableQuitGame", taking<bool>(&Game::EnableQuitGame))
      .RawGetter("inThisPanel", {0, getInThisPanel})
      .Setter("inThisPanel", setInThisPanel)
      .Getter("IsOverGame", [](Game& game) { return game.isOverGame; });
  OFFER_MEMBERS(GameBasePanel, OnGameOverHandler, OnGameQuitHandler, currectCount, errorCount, timerCount, subjectIndex,
                isPass, isOverGame, backSkipsGuide, gameUnit, gameLevel, IsGuiding, QuitGameSendScore);
}

// ---- battles: their runner and the games' side of it go by one name ----

static GameHost& battleHost() {
  // Looked up at each call and not kept, so it is the host of the battle scene that is open now.
  // Whatever uses it needs that panel to be there.
  const Ref<BasePanel> scene = UIManager::Instance()->GetPanel(UIPanelType::PKScene);
  return *scene->node().get<PKScenePanel>().host;
}
static void setProgressRef(PkMatch&, Ref<Picture> bar, Ref<Text> percent, Ref<Text> caption) {
  // The match is only what scripts call this through. The bar and its texts are kept by the host.
  GameHost& host = battleHost();
  host.progressImg = bar;
  host.progressTxt = percent;
  host.progressInfoTxt = caption;
}
static void resetProgressBar(PkMatch&) {
  const GameHost& host = battleHost();
  // Works on the bar and texts that setProgressRef gave to the host, so scripts have to call that
  // first.
  host.progressImg->filled = 0;
  host.progressTxt->text = host.progressInfoTxt->text = "";
}

ANNOUNCE(battlesForScripts) {
  Offer::Enum<PkResultTypeEnum>("PkResultTypeEnum");
  // Scripts know PkMatch as PkQuestionMgr. The C++ class that really bears this name is reached by
  // those functions below that ignore the match and ask PkQuestionMgr::Instance().
  Offer match = Offer::Class<PkMatch>("PkQuestionMgr");
// The C++ name itself becomes the scripts' name, so renaming a method of PkMatch changes what
// scripts have to call.
#define OFFER_OF_MATCH(name) match.Function(#name, &PkMatch::name);
  // Further down, pairs such as isPKOver and IsPkOver lead to one member each, so either spelling
  // shows what was written under the other. Assigning Questions replaces the match's own list with
  // a copy.
  SCRIPT_EACH(OFFER_OF_MATCH, Instance, Init, RandomQuestion, GetUnit, GetLevel, GetIndex, AddQuestions, AddIndex,
              AddCurrectCount, WinOneGame, LoseOneGame, PkDelayGameOver, PlayNextPKGame, LoadGame, PlayIntervalWaiting,
              TestGameWin, ShowPKResultUI, SetPkOver, ClimbAction, RestartGame, PtopTipsAction, Register,
              RegisterPropEvent)
  match.Function("GetPkGameIndex", [](PkMatch&) { return PkQuestionMgr::Instance()->GetPkGameIndex(); })
      .Function("NextGame", [](PkMatch&, PkResultTypeEnum result) { PkQuestionMgr::Instance()->NextGame(result); })
      .Function("UnloadGame", [](PkMatch& match, int) { match.UnloadGame(); })
      .Function("SetScenePnl", [](PkMatch& match, PKScenePanel& scene) { match.SetScenePnl(scene, *scene.host); })
      .Function("SetGameView", [](PkMatch&, Ref<Node> view) { battleHost().gameView = view; })
      .Function("ShowLoding", [](PkMatch&, bool shows) { battleHost().loadingView->setActive(shows); })
      .Function("SetProgressRef", setProgressRef)
      .Function("ResetProgressBar", resetProgressBar)
      .Getter("Questions", &PkMatch::Questions)
      .Setter("Questions", [](PkMatch& match, const std::vector<std::string>& all) { match.Questions() = all; })
      .Getter("isNeedTips", [](PkMatch&) { return PkQuestionMgr::Instance()->isNeedTips; })
      .Setter("isNeedTips", [](PkMatch&, bool isNeeded) { PkQuestionMgr::Instance()->isNeedTips = isNeeded; })
      .Getter("Game", [](PkMatch&) { return PkQuestionMgr::Instance()->game; })
      .Setter("Game", [](PkMatch&, Ref<GameBasePanel> game) { PkQuestionMgr::Instance()->game = game; })
      .Property("isStartPk", &PkMatch::isStartPk)
      .Property("isLoadAllGame", &PkMatch::isLoadAllGame)
      .Property("isPKOver", &PkMatch::isPKOver)
      .Property("pkResult", &PkMatch::pkResult)
      .Property("currectCount", &PkMatch::currectCount)
      .Property("currentIndex", &PkMatch::currentIndex)
      .Property("IsPkOver", &PkMatch::isPKOver)
      .Property("PkResult", &PkMatch::pkResult)
      .Property("CurrectCount", &PkMatch::currectCount)
      .Property("CurrentIndex", &PkMatch::currentIndex)
      .Property("IsLoadAllGame", &PkMatch::isLoadAllGame)
      .Property("IsLoadingGame", &PkMatch::isLoadingGame)
      .Property("LoadingGameTimer", &PkMatch::loadingTimer);
}

}  // namespace app
