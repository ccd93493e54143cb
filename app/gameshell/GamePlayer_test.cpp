/*
 * Builds a small app world, puts one game into it and records what the game does. The stage is
 * constructed first, because the player works on its world; begin() then redirects the handlers
 * for a game's end into `scores` and `battle` and hooks into each frame to note sounds and stop
 * endless games. Destruction runs the other way: the player first turns all collected problems
 * into a test failure, then the stage puts the shared handlers back and removes its folder.
 */
#include "app/gameshell/GamePlayer.h"

#include <set>

#include "app/core/AppConfig.h"
#include "app/core/AppPart.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/core/Voices.h"
#include "app/data/DataMgr.h"
#include "app/data/GradeTool.h"
#include "app/data/SettingManager.h"
#include "app/gameshell/LessonGame.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/lists.h"
#include "engine/screen.h"
#include "engine/sound.h"

namespace app {

// Parts are chosen by name from those the app has registered. A name that matches none is passed
// over silently, and a part that is not listed here is not created.
static const std::set<std::string_view> neededParts = {"BaseManager",
                                                       "EventManager",
                                                       "SoundMgr",
                                                       "SysManager",
                                                       "TimerManager",
                                                       "InputMgr",
                                                       "UIManager",
                                                       "UIEventManager",
                                                       "DataMgr",
                                                       "CacheManager",
                                                       "GameTool",
                                                       "SettingManager",
                                                       "AccountManager",
                                                       "AuthManager",
                                                       "StageManager",
                                                       "EntranceManager",
                                                       "ConfigManager",
                                                       "ResourcesMgr",
                                                       "SoundComponent",
                                                       "NpcTalkTables",
                                                       "GameScoreTypeJsonMgr",
                                                       "ScoreTimeWeightJsonMgr"};

void GameStage::fitToWindow() {
  int w = 0, h = 0;
  const char* const shape = getenv("WINDOW");
  // Both numbers are needed: "1024x768" gives 1024 and 768, while "1024" fills only one and leaves
  // the canvas as it was.
  if (!shape || std::sscanf(shape, "%dx%d", &w, &h) != 2) return;
  Screen::openHidden(w, h);
  world.canvas().size = Screen::size();
  world.canvas().fit();
}

// The three handlers are static and outlive the world, so they are copied here before begin()
// replaces them.
GameStage::GameStage(uint64_t seed)
    : world(seed),
      lessonWon(GameBasePanel::lessonWon),
      lessonOver(GameBasePanel::lessonOver),
      answered(PkQuestionMgr::answered) {
  // The order matters: earlier singletons go first, then the data path moves to this test's
  // folder, and only then are preferences loaded and parts created.
  forgetSingletons();
  Files::setDataPath(folder);
  Preferences::reload();
  Sound::loadFolder(PathConfig::builtin + "/sound");
  std::string error;
  common = Bundle::open(PathConfig::builtin + "/common.ab", error);
  fitToWindow();
  Node& app = world.canvas().parent()->add("App");
  app.add<GlobalConfig>().RuntimeConfig.isLog = false;
  // The parts are created in the order of AppPart::All(), not in that of the set, each on a node
  // with its own name.
  for (const ComponentType* part : AppPart::All())
    if (neededParts.count(part->name)) app.add(std::string(part->name)).add(*part);
}
GameStage::~GameStage() {
  Http::shutdown();  // nobody answers here, and the next test would wait for it
  GameBasePanel::lessonWon = lessonWon;
  GameBasePanel::lessonOver = lessonOver;
  PkQuestionMgr::answered = answered;
  Preferences::save();
  Files::remove(folder);
}

GamePlayer::GamePlayer(const std::string& name, GameHow how) : GameStage(how.seed), Player(world) {
  // "T1L2" gives unit 1 and level 2; "T1" yields only one number and throws.
  if (sscanf(name.c_str(), "T%dL%d", &unit, &level) != 2) throw std::runtime_error(name + " is no game: write T1L2");
  std::string error;
  const std::shared_ptr<Bundle> bundle = Bundle::open(PathConfig::builtin + "/../ab/GamePrimary" + name + ".ab", error);
  Node* scene = bundle ? bundle->make() : nullptr;
  if (!scene)
    throw std::runtime_error(name + " is not packed: tools/content.sh app/games/.../" + name + ".lua " + error);
  begin(scene, how);
}
GamePlayer::GamePlayer(Node* scene, int unit, int level, GameHow how)
    : GameStage(how.seed), Player(world), unit(unit), level(level) {
  begin(scene, how);
}

GamePlayer::~GamePlayer() {
  // EXPECT lets the destructor go on after a failure, so the static page loader is still reset.
  EXPECT_EQ(problems(), "") << "in T" << unit << 'L' << level;
  UIManager::loadFromPackage = {};
}

void GamePlayer::openEmptyPage() {
  // Answers at once with a bare page, whatever panel type is asked for.
  UIManager::loadFromPackage = [](UIPanelType, Handler<Node*> then) {
    Node* page = new Node("host");
    page->add<BasePanel>();
    then(page);
  };
  UIManager::Instance()->PushPanel(UIPanelType::WeixinUI);
}

// Handlers, setting, play mode and battle round are in place before the scene enters the tree, so
// its components find them when they wake. Init comes after that, but before the game's first
// frame.
void GamePlayer::begin(Node* scene, GameHow how) {
  openEmptyPage();
  GameBasePanel::lessonWon = {};
  GameBasePanel::lessonOver = [this](GameBasePanel&, const QEMBOStageScoreInfo& info) { scores.push_back(info); };
  PkQuestionMgr::answered = [this](PkResultTypeEnum result) { battle.push_back(result); };
  QB::Setting->SetBool(SettingKey::key_GameRemind, how.remind);
  // Index 0 makes a lesson in the mode DayTask; 2, say, makes the second round of a battle.
  DataMgr::Instance()->GamePlayMode = how.pkIndex ? GamePlayModeEnum::Pk : GamePlayModeEnum::DayTask;
  PkQuestionMgr::Instance()->Ask(how.pkIndex);
  eachFrame = [this, acts = !how.listens] {
    if (acts) endListening();
    // `longest` is read anew in each frame, so a test can still change it after construction.
    if (Time::realNow > longest) throw std::runtime_error("the game does not end:\n" + screen());
    const std::vector<std::string> now = Sound::playing();
    // Only clips that were not playing in the frame before are added: one that sounds through
    // frames 1 to 3 counts once, and again if it returns in frame 5. A clip that restarts between
    // two frames is not noticed.
    for (const std::string& clip : now)
      if (!isAmong(playing, clip)) sounds.push_back(clip);
    playing = now;
  };
  game = world.canvas().find("BaseLayer")->add(scene).has<GameBasePanel>();
  if (!game) throw std::runtime_error(scene->name() + " runs no game: its scene needs run = { Game... = {} }");
  game->Init(unit, level, how.isFree, how.onlyScore);
}

// With a key that no game uses.
void GamePlayer::endListening() {
  const Ref<LessonGame> lesson = game ? game->node().has<LessonGame>() : Ref<LessonGame>();
  const bool listens = lesson && lesson->IsListening();
  // The key is held while the lesson listens and released in the first frame after. If the game is
  // gone or is no LessonGame, `listens` is false, and a held key is still released.
  if (listens || holdsKey) Input::key(Key::Delete, listens);
  holdsKey = listens;
}

// `sounds` holds small letters, so the wanted name is lowered first.
bool GamePlayer::heard(const std::string& clip) const { return isAmong(sounds, StringHelper::Lower(clip)); }

std::string GamePlayer::problems() const {
  std::string all;
  for (const std::string& error : errors()) all += "error: " + error + '\n';
  for (const std::string& what : missing()) all += Voices::Remedy(what, GradeTool::ToGameName(unit, level)) + '\n';
  // Lesson and battle results are added up, so one of each is too many as well. None at all is no
  // problem: a test may stop in mid-game.
  if (scores.size() + battle.size() > 1) all += "the game reported its end more than once\n";
  return all;
}

}  // namespace app
