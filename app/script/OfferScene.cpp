// For scripts: nodes, components, panels, input, pictures, sound and time.
#include <algorithm>
#include <utility>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/StageManager.h"
#include "app/core/GameEntry.h"
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/res/SoundComponent.h"
#include "app/script/Listeners.h"
#include "app/script/LuaPanel.h"
#include "app/script/Offer.h"
#include "app/script/Reach.h"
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
  const std::string own = ownName(type);
  if (!isWhole(own))
    throw std::invalid_argument("no component " + type + " can be added to a node; it comes with its scene");
  return node.add(*findComponentType(own));
}
static Component& ownPart(Component& component) {
  if (isOwn(component.node())) return component;
  throw std::invalid_argument("scripts reach into their own pages, and not \"" + component.node().name() + '"');
}
static int isAlive(lua_State* lua, const crossing::Target&) {
  const crossing::Held* held = crossing::heldAt(lua, 1);
  const Object* object = held ? held->As<Object>() : nullptr;
  push(lua, object && !object->ended());
  return 1;
}

// ---- the tree of nodes: whatever walks through it must come back ----

static int heightOf(const Node& node) {
  int below = 0;
  for (const Node* child : node.children()) below = std::max(below, heightOf(*child));
  return 1 + below;
}
static Node& withRoom(Node& parent, int height = 1) {  // for so many levels of nodes below it
  constexpr int deepest = 200;
  for (const Node* above = &parent; above; above = above->parent()) ++height;
  if (height > deepest) throw std::invalid_argument("nodes are nested too deeply");
  return parent;
}
static size_t sizeWith(const Node& node) {  // about so many bytes, with its components and all below it
  size_t size = 4096;
  for (const Node* child : node.children()) size += sizeWith(*child);
  return size;
}
Node& crossing::copyOf(Node& node, Node& parent) {
  ScriptState::Copy(sizeWith(node));
  return node.clone(withRoom(parent, heightOf(node)));
}

ANNOUNCE(sceneForScripts) {
  OFFER(Node, find, child, setIndex, toFront)
      .Function("clone", [](Node& node, Ref<Node> parent) -> Node& { return crossing::copyOf(node, *parent); })
      .Function("setActive", &Node::setActive)
      .Function("destroy", &Node::destroy)
      .Function("add", [](Node& node, Name name) -> Node& { return withRoom(node).add(name); })
      .Function("moveTo",
                [](Node& node, Node& parent) {
                  if (parent.isIn(node)) throw std::invalid_argument("a node cannot lie in itself");
                  node.moveTo(withRoom(parent, heightOf(node)), false);
                })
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
  Offer::Class<Component>("Component")
      .Function("call", [](Component& component, Name operation) { return ownPart(component).call(operation); })
      .Function("setEnabled", [](Component& component, bool isOn) { ownPart(component).setEnabled(isOn); })
      .Getter("node", [](Component& component) -> Node& {
        const auto* page = dynamic_cast<LuaPanel*>(&component);
        return page ? *page->root : component.node();  // the rest of that panel is the app's
      });
  OFFER(Bundle, text, clips).Function("make", [](Bundle& bundle, Node& parent) {
    ownScene(bundle.scene());
    Node& into = withRoom(parent);
    Node* scene = bundle.make();
    return scene ? &into.add(scene) : nullptr;
  });
}

// ---- pictures: a script gets their ids, and the app keeps them for it ----

// Of a picture's id, its address and the group by which it is cleared; what comes in which order is up to the form.
static void getImage(Name url, int group, Handler<Name> complete) {
  ImageMgr::Instance()->GetImage(ownAddress(url), *UIManager::Instance(), complete, group);
}
static void keepImages(int minutes, Name folder, int most) {
  constexpr int longest = 24 * 60, mostImages = 1000;
  if (ownFile(folder).empty()) throw std::invalid_argument("pictures are kept among the app's own files alone");
  ImageMgr::Instance()->Init(std::clamp(minutes, 1, longest), folder, std::clamp(most, 0, mostImages));
}
static std::string readPicture(Name path) { return keepPicture(path, ImageMgr::ReadTextureFromDisk(ownFile(path))); }

ANNOUNCE(picturesForScripts) {
  // The form with two arguments tells the address, too.
  const auto byUrl = [](Name url, Handler<Name, Name> complete) {
    getImage(url, 0, [=](Name picture) { complete(url, picture); });
  };
  const auto inGroup = [](Name url, Handler<Name> complete, int group) { getImage(url, group, complete); };
  Offer("ImageMgr")
      .IsItsInstance()
      .Function("Init", keepImages)
      .Function("ClearImageCache", [](int group) { ImageMgr::Instance()->ClearImageCache(group); })
      .Function("GetImage", byUrl, inGroup)
      .Function("GetSprite", inGroup)
      .Function("GetImage2", [](Name url, Handler<Name, Name> complete,
                                int group) { getImage(url, group, [=](Name picture) { complete(picture, url); }); })
      .Function("ReadTextureFromDisk", readPicture)
      .Function("Show", [](Name url, Ref<Picture> on, Handler<bool> done) {
        ImageMgr::Instance()->Show(ownAddress(url), on, 0, done);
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

// Every function that a script gives to a button is heard, beside what the app does there.
struct ScriptClicks : Component {
  std::vector<ScriptValue> functions;
  double latest = -1;
  void Tell() {
    if (Time::realNow - std::exchange(latest, Time::realNow) <= PressTime::oneClick) return;
    for (const ScriptValue& function : std::vector(functions)) function(Ref<Node>(node()));
  }
};
static void addClick(Node& go, const ScriptValue& click) {
  const Ref<Touch> touch = go.has<Touch>();
  if (!touch || touch->click.empty()) UIEventManager::AddOnClickHandler(go, Handler<>([] {}));  // now it is a button
  ScriptClicks& clicks = go.own<ScriptClicks>();
  const Handler<> tell{&clicks, &ScriptClicks::Tell};
  go.get<Touch>().click.remove(tell);
  go.get<Touch>().click.add(tell);
  clicks.functions.push_back(click);
}
static void removeClick(Node& go, const ScriptValue& click) {  // without one: all, and the app's
  if (const Ref<ScriptClicks> clicks = go.has<ScriptClicks>())
    std::erase_if(clicks->functions, [&](const ScriptValue& known) { return !click || known == click; });
  if (!click) UIEventManager::RemoveClickHandler(go);
}
COMPONENT(ScriptClicks)

template <bool* key> static void setKeys(bool isOn) {  // for their own page, which takes them along when it goes
  if (UIManager::Instance()->IsOnTop(UIPanelType::Lua)) *key = isOn;
}

static void setAsDefault(Ref<Node> control) {  // a page that is covered takes no focus from the one above
  const Ref<BasePanel> page = UIManager::Instance()->Current();
  if (control && page && control->isIn(page->node())) UIEventManager::SetAsDefault(control);
}

static ScriptValue originDefaultSelectHandler, originDefaultDeselectHandler;  // the scripts' own

ANNOUNCE(panelsForScripts) {
  Offer::Class<Toggle>("Switch")
      .Getter("isOn", [](Toggle& toggle) { return toggle.on; })
      .RawSetter("isOn", {0, turnSwitch})
      .Function("onValueChanged", listenToSwitch);
  Offer("GameInspector").Function("Instance", [] { return GameInspector::Instance; });
  Offer::Enum<UIPanelType>("UIPanelType");
  Offer::Enum<KeyCodeInput>("KeyCodeInput", "Left, Right, Up, Down, Enter, Esc, Home");
  OFFER(UIManager, Instance, Has, GetPanel, Current);
  OFFER(LuaPanel, HidePanelsBelow).Property("inThisPanel", &LuaPanel::inThisPanel).Getter("root", [](LuaPanel& panel) {
    return panel.root;
  });
  OFFER(PanelMgr, OpenPopUp, OpenPopUpQB, OpenOrderPanelFromUnit, InnerOpenGame);
  OFFER(InputMgr, GetKeyDown, GetKey)
      .Getter("enableEnterKey", [] { return InputMgr::enableEnterKey; })
      .Setter("enableEnterKey", setKeys<&Input::enterClicks>);
  Offer::Enum<NaviDirection>("NaviDirection");
  OFFER(UIEventManager, AddOnSelectHandler, AddOnDeselectHandler, RemoveOnSelectHandler, RemoveOnDeselectHandler,
        StopNavi, AddNavi, AddNaviLua, ShowFinger, HideFinger)
      .Function("SetAsDefault", setAsDefault)
      .Function("AddOnClickHandler", addClick)
      .Function("RemoveClickHandler", removeClick)
      .Function("RemoveAllClickHandler",
                [](Node& go) {
                  removeClick(go, {});
                  UIEventManager::RemoveAllClickHandler(go);
                })
      .Function("ClearNavi", [](Node& go) { UIEventManager::ClearNavi(go); })
      .Getter("Instance", [] { return QB::UIEvent.get(); })
      .Getter("EnableNavi", [] { return UIEventManager::EnableNavi; })
      .Setter("EnableNavi", setKeys<&Input::arrowsMoveFocus>)
      .Property("originDefaultSelectHandler", &originDefaultSelectHandler)
      .Property("originDefaultDeselectHandler", &originDefaultDeselectHandler);
  OFFER_MEMBERS(UIEventManager, finger, defaultSelectHandler, defaultDeselectHandler, defaultHideFingerHandler);
}

// ---- time and sound ----

static ScriptListeners<> timers;

static void clearTimer(TimerManager& manager, const ScriptValue& method) {
  for (const Handler<>& known : timers.Release(method)) manager.clearTimer(known);
}
template <auto begin, bool isOnce>
static Handler<> timerThatStops(TimerManager& manager, int delay, const ScriptValue& method) {
  const Handler<> call = [method] { method(); }, onlyCall = [method] {
    clearTimer(*QB::Timer, method);  // a function whose one call is due has no other timers any more
    method();
  };
  if (delay < 1) call();
  else (manager.*begin)(delay, timers.Keep(method, isOnce ? onlyCall : call));
  return [method] { clearTimer(*QB::Timer, method); };
}

static void playBGM(SoundMgr& sound, Name name, bool isGame, std::optional<float> volume) {
  sound.PlayBGM(ownSource(name), isGame, volume.value_or(0.48f));
}
static void playDayTaskTips(SoundMgr& sound, Handler<float> started) {
  const bool isComplete = QB::Stage->IsDayTaskComplete(ID::usrId);
  const bool isBegun = QB::Account->GetUserInfo().dayTaskStatus != QEMBOTaskStatus::None;
  sound.PlayTduDayTaskTips(isComplete, isBegun, started);
}

ANNOUNCE(soundAndTimeForScripts) {
  Offer::Enum<SoundEnum>("SoundEnum",
                         "effectSelect, effectConfirm, soundTips, effectCurrect, soundCurrect, effectError, "
                         "soundError, gameBgm, soundGamePass, soundGameLose");
  OFFER(SoundMgr, Instance, StopClip, PauseClip, isPlaying, ContainClip, StopAllClip, PlayCorrect, PlayError,
        PlaySoundWin, PlayKeySoundUpdate, PlayGameBGM, StopAllBgClip, PauseAllBGMClip, PlayPauseBGM, MuteBGM, PlayVoice,
        StopVoice, PlayEffect, StopEffect, PlayGameTitleSound, PlayIntroduceSound, PlaySoundIntroduce, PlayNpcSound,
        StopNpcSound, isNpcPlaying, StopTduDayTaskTips, StopAllClipExcludeHit, KeyArrowSound, KeyEnterSound, GetBgms,
        StopPlayGameAskSound)
      .Function("PlayGameAskSound", [](SoundMgr& sound, Name name) { sound.PlayGameAskSound(ownSource(name)); })
      .Function("PlayClip",
                [](SoundMgr& sound, Name name, bool loop, std::optional<float> volume, Handler<float> started) {
                  sound.PlayClipCallBack(ownSource(name), started, loop, volume.value_or(1));
                })
      .Function("PlayClipOnShot",
                [](SoundMgr& sound, Name name, std::optional<float> volume) {
                  sound.PlayClipOnShot(ownSource(name), volume.value_or(1));
                })
      .Function("PlayClipCallBack",
                [](SoundMgr& sound, Name name, Handler<float> started, bool loop, std::optional<float> volume) {
                  sound.PlayClipCallBack(ownSource(name), started, loop, volume.value_or(1));
                })
      .Function("PlaySound", [](SoundMgr& sound, SoundEnum which) { sound.PlayClip(which); })
      .Function("PlayBGM", playBGM)
      .Function("PlaySoundOrderPanel", [](SoundMgr& sound) { sound.PlaySoundOrderPanel(userIsMember()); })
      .Function("PlayTduDayTaskTips", playDayTaskTips)
      .Getter("IsMute", &SoundMgr::IsMute)
      .Getter("CurPauseBgm", [](SoundMgr& sound) { return sound.CurPauseBgm; })
      .Function("LoadClip", [](SoundMgr&, Name name, Handler<float> onLoad) { SoundComponent::LoadClip(name, onLoad); })
      .Function("MuteClip", [](SoundMgr&, Name name, bool isMute) { SoundComponent::MuteClip(name, isMute); });
  Offer::Enum<VoiceId>("VoiceId");
  Offer::Enum<EffectId>("EffectId");
  Offer::Class<TimerManager>("TimerManager")
      .Function("doOnce", timerThatStops<&TimerManager::doOnce, true>)
      .Function("doLoop", timerThatStops<&TimerManager::doLoop, false>)
      .Function("doFrameOnce", timerThatStops<&TimerManager::doFrameOnce, true>)
      .Function("doFrameLoop", timerThatStops<&TimerManager::doFrameLoop, false>)
      .Function("clearTimer", clearTimer);
  Offer("Time").Getter("frame", [] { return Time::frame; }).Getter("now", [] { return Time::now; });
}

}  // namespace app
