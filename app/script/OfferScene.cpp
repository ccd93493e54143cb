// For scripts: nodes, components, panels, input, sound, time and the hosts of games.
#include "app/core/GameEntry.h"
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameHost.h"
#include "app/gameshell/GameLoader.h"
#include "app/pk/PkMatch.h"
#include "app/res/SoundComponent.h"
#include "app/script/LuaPanel.h"
#include "app/script/Offer.h"
#include "app/ui/GameInspector.h"
#include "app/ui/InputMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/controls.h"

namespace app {

using Name = const std::string&;

static std::string ownName(Name type) { return type == "Switch" ? "Toggle" : type; }

static Component* componentOf(Node& node, Name type) {
  for (Component* component : node.components())
    if (component->type().name == ownName(type)) return component;
  return nullptr;
}
static Component& addComponent(Node& node, Name type) {
  const ComponentType* known = findComponentType(ownName(type));
  if (!known) throw std::invalid_argument("there is no component " + type);
  return node.add(*known);
}
static int isAlive(lua_State* lua, const crossing::Target&) {
  const crossing::Held* held = crossing::heldAt(lua, 1);
  const Object* object = held ? held->As<Object>() : nullptr;
  push(lua, object && !object->ended());
  return 1;
}

ANNOUNCE(sceneForScripts) {
  OFFER(Node, find, child, clone, setActive, setIndex, toFront, destroy)
      .Function("add", [](Node& node, Name name) -> Node& { return node.add(name); })
      .Function("moveTo", [](Node& node, Node& parent) { node.moveTo(parent, false); })
      .Function("get", componentOf)
      .Function("addComponent", addComponent)
      .Function("play", [](Node& node, Name clip) { node.anim().play(clip, AsMade); })
      .Raw("isAlive", {0, isAlive})
      .Getter("name", &Node::name)
      .Getter("parent", &Node::parent)
      .Getter("children", &Node::children)
      .Getter("active", &Node::active)
      .Property("position", &Node::position)
      .Property("rotation", &Node::rotation)
      .Property("scale", &Node::scale)
      .Property("size", &Node::size)
      .Property("alpha", &Node::alpha)
      .Property("interactable", &Node::interactable)
      .Property("solid", &Node::solid)
      .Property("touchable", &Node::touchable);
  OFFER(Component, call, setEnabled).Getter("node", [](Component& component) -> Node& { return component.node(); });
  OFFER(Bundle, text, clips).Function("make", [](Bundle& bundle, Node& parent) {
    Node* scene = bundle.make();
    return scene ? &parent.add(scene) : nullptr;
  });
  Offer("ImageMgr").Function("Show", [](Name url, Ref<Picture> on, Handler<bool> done) {
    ImageMgr::Instance()->Show(url, on, 0, done);
  });
}

static int turnSwitch(lua_State* lua, const crossing::Target&) {
  crossing::objectAt<Toggle>(lua, 1).set(crossing::take<bool>(lua, 3));
  return 0;
}
static Handler<> listenToSwitch(Toggle& toggle, Handler<bool> listener) {
  toggle.changed.add(listener);
  return [=, heard = Ref(toggle)] {
    if (heard) heard->changed.remove(listener);
  };
}

ANNOUNCE(panelsForScripts) {
  Offer::Class<Toggle>("Switch")
      .Getter("isOn", [](Toggle& toggle) { return toggle.on; })
      .RawSetter("isOn", {0, turnSwitch})
      .Function("onValueChanged", listenToSwitch);
  Offer("GameInspector").Function("Instance", [] { return GameInspector::Instance; });
  Offer::Enum<UIPanelType>("UIPanelType");
  Offer::Enum<KeyCodeInput>("KeyCodeInput", "Left, Right, Up, Down, Enter, Esc, Home");
  OFFER(UIManager, Instance, Has, GetPanel, Current);
  OFFER(LuaPanel, HidePanelsBelow).Property("inThisPanel", &LuaPanel::inThisPanel);
  OFFER(PanelMgr, OpenPopUp, OpenPopUpQB, OpenOrderPanelFromUnit, InnerOpenGame);
  OFFER(InputMgr, GetKeyDown, GetKey).Property("enableEnterKey", &InputMgr::enableEnterKey);
  OFFER(UIEventManager, RemoveClickHandler, AddOnSelectHandler, AddOnDeselectHandler, RemoveOnSelectHandler,
        RemoveOnDeselectHandler, SetAsDefault, StopNavi, AddNaviLua, ShowFinger, HideFinger)
      .Function("AddOnClickHandler",
                [](Node& go, Handler<Ref<Node>> click) { UIEventManager::AddOnClickHandler(go, click); })
      .Function("ClearNavi", [](Node& go) { UIEventManager::ClearNavi(go); })
      .Property("EnableNavi", &UIEventManager::EnableNavi);
}

template <auto begin> static Handler<> timerThatStops(TimerManager& timers, int delay, Handler<> method) {
  (timers.*begin)(delay, method);
  return [method] { QB::Timer->clearTimer(method); };
}

ANNOUNCE(soundAndTimeForScripts) {
  Offer::Enum<SoundEnum>("SoundEnum",
                         "effectSelect, effectConfirm, soundTips, effectCurrect, soundCurrect, effectError, "
                         "soundError, gameBgm, soundGamePass, soundGameLose");
  OFFER(SoundMgr, Instance, StopClip, PauseClip, isPlaying, ContainClip, StopAllClip, PlayCorrect, PlayError,
        PlaySoundWin, PlayKeySoundUpdate, PlayGameBGM, StopAllBgClip, PauseAllBGMClip, PlayPauseBGM, MuteBGM, IsMute)
      .Function("PlayClip",
                [](SoundMgr& sound, Name name, bool loop, std::optional<float> volume, Handler<float> started) {
                  sound.PlayClipCallBack(name, started, loop, volume.value_or(1));
                })
      .Function("PlaySound", [](SoundMgr& sound, SoundEnum which) { sound.PlayClip(which); })
      .Function("PlayBGM", [](SoundMgr& sound, Name name) { sound.PlayBGM(name); })
      .Function("LoadClip", [](SoundMgr&, Name name, Handler<float> onLoad) { SoundComponent::LoadClip(name, onLoad); })
      .Function("MuteClip", [](SoundMgr&, Name name, bool isMute) { SoundComponent::MuteClip(name, isMute); });
  Offer::Class<TimerManager>("TimerManager")
      .Function("doOnce", timerThatStops<&TimerManager::doOnce>)
      .Function("doLoop", timerThatStops<&TimerManager::doLoop>)
      .Function("doFrameOnce", timerThatStops<&TimerManager::doFrameOnce>)
      .Function("doFrameLoop", timerThatStops<&TimerManager::doFrameLoop>);
  Offer("Time").Getter("frame", [] { return Time::frame; }).Getter("now", [] { return Time::now; });
}

static void loadGame(Node& parent, int unit, int level, GameLoader::Progress progress, Handler<Ref<Node>> complete) {
  GameLoader::DonwloadGame(parent.add<Component>(), unit, level, progress,
                           [=, into = Ref(parent)](Node* scene) { complete(scene ? &into->add(scene) : nullptr); });
}

ANNOUNCE(gamesForScripts) {
  Offer::Enum<GamePlayModeEnum>("GamePlayModeEnum");
  Offer::Enum<PkResultTypeEnum>("PkResultTypeEnum");
  OFFER(GradeTool, ToUnitByGrade, ToLevelByGrade, ToGradeFromUnitAndLevel, ToGameCode)
      .Function("ToGameGrade", [](Name gameCode) { return GradeTool::ToGameGrade(gameCode); });
  Offer("GameLoader").Function("DonwloadGame", loadGame);
  OFFER(GameHost, Exists, Load, Prefetch, Unload, SetPause, IsLoading)
      .Getter("game", &GameHost::game)
      .Property("made", &GameHost::made)
      .Property("failed", &GameHost::failed)
      .Property("closeRequest", &GameHost::closeRequest);
  using Game = GameBasePanel;
  OFFER(GameBasePanel, Init, OnInit, OnGameLayerChange, SetSubjectIndex, SetPause, GetPause, GameOverSendScore)
      .Function("EnableQuitGame", [](Game& game) { return game.EnableQuitGame(); })
      .Property("OnGameOverHandler", &Game::OnGameOverHandler)
      .Property("OnGameQuitHandler", &Game::OnGameQuitHandler)
      .Property("currectCount", &Game::currectCount)
      .Property("errorCount", &Game::errorCount)
      .Property("timerCount", &Game::timerCount)
      .Property("subjectIndex", &Game::subjectIndex)
      .Property("isPass", &Game::isPass)
      .Property("isOverGame", &Game::isOverGame)
      .Property("backSkipsGuide", &Game::backSkipsGuide);

  // The battle's runner and the games' side of it go by one name.
  Offer::Class<PkMatch>("PkQuestionMgr")
      .Function("Instance", &PkMatch::Instance)
      .Function("GetUnit", &PkMatch::GetUnit)
      .Function("GetLevel", &PkMatch::GetLevel)
      .Function("GetIndex", &PkMatch::GetIndex)
      .Function("GetPkGameIndex", [] { return PkQuestionMgr::Instance()->GetPkGameIndex(); })
      .Function("NextGame", [](PkMatch&, PkResultTypeEnum result) { PkQuestionMgr::Instance()->NextGame(result); })
      .Property("isPKOver", &PkMatch::isPKOver)
      .Property("pkResult", &PkMatch::pkResult)
      .Property("currectCount", &PkMatch::currectCount)
      .Property("currentIndex", &PkMatch::currentIndex);
}

}  // namespace app
