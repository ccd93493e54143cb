// The managers in one place: QB::Account->GetUserId(...). Whoever calls one includes that manager's own header; this
// one knows only their names.
#pragma once
#include "app/core/EventManager.h"
#include "app/core/SysManager.h"
#include "app/core/TimerManager.h"

namespace app {

// Gives the managers short names that look them up at each use and store no pointer. The
// declarations here are enough because the bodies of a template's members are compiled only where
// they are used, and there the manager's own header must be included. A new manager needs a
// declaration here and a constant in GameEntry.
class AccountManager;
class AppManager;
class AuthManager;
class CacheManager;
class ConfigManager;
class DayDayUpManager;
class EntranceManager;
class EyeShieldManager;
class FlowManager;
class GuideManager;
class IndieManager;
class LogManager;
class LotteryManager;
class MapManager;
class OrderManager;
class PageManager;
class PKManager;
class PopUpManager;
class PropManager;
class QBLuaManager;
class RankManager;
class SDKManager;
class SettingManager;
class ShopManager;
class SignManager;
class StageManager;
class StoryManager;
class TaskManager;
class TrailManager;
class UIEventManager;
class VersionManager;
class WebPageColumnManager;

// Holds no state, so a constant of it may exist before its manager does, and it finds whatever
// manager is there at the moment of the call.
template <class T> struct ManagerOf {  // using one that is not there throws; `if (QB::Map)` asks
  T* get() const { return Vexo::GetManager<T>(); }
  // Goes through operator* below, so that the arrow and the star share one check.
  T* operator->() const { return &**this; }
  // The check is made by Ref, which is built from the pointer that was found; a plain dereference
  // of null would be undefined.
  T& operator*() const { return *Ref<T>(get()); }
  // Looks at the pointer without a Ref, so asking for an absent manager gives false and does not
  // throw.
  explicit operator bool() const { return get(); }
};
// For a class reached through its own Instance() and not through Vexo. The return type is auto, so
// T may stay incomplete until the arrow is used. It has no test for presence: `if (QB::Log)` does
// not compile.
template <class T> struct InstanceOf {
  auto operator->() const { return T::Instance(); }
};

// The constants are static and work without an object of this class; only start needs the
// component in the scene.
class GameEntry : public Component {
 public:
  static constexpr ManagerOf<SysManager> Sys{};
  static constexpr ManagerOf<UIEventManager> UIEvent{};
  static constexpr ManagerOf<TimerManager> Timer{};
  static constexpr ManagerOf<EventManager> Event{};
  static constexpr ManagerOf<AccountManager> Account{};
  static constexpr ManagerOf<PropManager> Prop{};
  static constexpr ManagerOf<PKManager> PK{};
  static constexpr ManagerOf<StageManager> Stage{};
  static constexpr ManagerOf<AuthManager> Auth{};
  static constexpr ManagerOf<RankManager> Rank{};
  static constexpr ManagerOf<SDKManager> SDK{};
  static constexpr ManagerOf<ShopManager> Shop{};
  static constexpr ManagerOf<SignManager> Sign{};
  static constexpr ManagerOf<VersionManager> Version{};
  static constexpr ManagerOf<StoryManager> Story{};
  static constexpr ManagerOf<ConfigManager> Config{};
  static constexpr ManagerOf<PopUpManager> PopUp{};
  static constexpr ManagerOf<PageManager> Page{};
  static constexpr ManagerOf<SettingManager> Setting{};
  static constexpr ManagerOf<TaskManager> Task{};
  static constexpr ManagerOf<TrailManager> Trail{};
  static constexpr ManagerOf<CacheManager> Cache{};
  static constexpr ManagerOf<AppManager> App{};
  static constexpr ManagerOf<GuideManager> Guide{};
  static constexpr ManagerOf<LotteryManager> Lottery{};
  static constexpr ManagerOf<QBLuaManager> Lua{};
  static constexpr ManagerOf<EntranceManager> Entrance{};
  static constexpr ManagerOf<MapManager> Map{};
  static constexpr ManagerOf<EyeShieldManager> EyeShield{};
  static constexpr ManagerOf<IndieManager> Indie{};
  static constexpr ManagerOf<WebPageColumnManager> WebColumn{};
  static constexpr ManagerOf<FlowManager> Flow{};
  static constexpr ManagerOf<DayDayUpManager> DayUp{};
  static constexpr ManagerOf<OrderManager> Order{};
  static constexpr InstanceOf<LogManager> Log{};

  void start() override;
};
using QB = GameEntry;

}  // namespace app
