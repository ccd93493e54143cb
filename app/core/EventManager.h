// Events by number. Any thread may fire; handlers run on the main thread in the manager's next pass.
//
//   struct CoinUpdateGameEventArgs : GameEventArgs { int currentCoins = 0; };
//   QB::Event->Subscribe<CoinUpdateGameEventArgs>({this, &Map::OnCoins});  // void OnCoins(const GameEventArgs&)
//   QB::Event->Fire(CoinUpdateGameEventArgs{{}, 20});
#pragma once
#include <memory>
#include <mutex>
#include <unordered_map>

#include "app/core/ReferencePool.h"
#include "app/core/Vexo.h"

namespace app {

struct GameEventArgs {
  virtual ~GameEventArgs() = default;
};
struct DefaultGameArgs : GameEventArgs {  // when only a number is fired
  std::string strValue;
  int value = 0;
};
struct EventId {
  static constexpr int DayTaskBtnClick = 1, CoinUpdateGame = 2;
};
using GameEventHandler = Handler<const GameEventArgs&>;

class EventManager : public VexoManager {
 public:
  void Subscribe(int id, GameEventHandler handler);
  void Unsubscribe(int id, const GameEventHandler& handler);
  template <class Args> void Subscribe(GameEventHandler handler) { Subscribe(IdOf<Args>(), std::move(handler)); }
  template <class Args> void Unsubscribe(const GameEventHandler& handler) { Unsubscribe(IdOf<Args>(), handler); }

  bool Check(int id, const GameEventHandler& handler) const;             // it is subscribed
  int Count(int id) const;                                               // handlers of this event
  int EventHandlerCount() const { return int(m_EventHandlers.size()); }  // events that anybody has ever subscribed to
  int EventCount() const;                                                // that wait for the next pass
  void SetDefaultHandler(GameEventHandler handler) { m_DefaultHandler = std::move(handler); }  // for all the others

  void Fire(int id) { Fire(id, std::make_shared<DefaultGameArgs>()); }
  void Fire(int id, std::shared_ptr<const GameEventArgs> args);
  template <class Args>
  requires std::is_base_of_v<GameEventArgs, Args>
  void Fire(Args args) { Fire(IdOf<Args>(), std::make_shared<Args>(std::move(args))); }

  // Within the call, on the main thread only.
  void FireNow(int id, const GameEventArgs& args = DefaultGameArgs());
  template <class Args>
  requires std::is_base_of_v<GameEventArgs, Args>
  void FireNow(const Args& args) { FireNow(IdOf<Args>(), args); }

  void OnUpdate(float elapseSeconds, float realElapseSeconds) override;

 private:
  static int NextId();
  template <class Args> static int IdOf() {
    static const int id = NextId();
    return id;
  }
  struct Event : IReference {
    int id = 0;
    std::shared_ptr<const GameEventArgs> args;
    void Clear() override { args.reset(); }
  };
  std::unordered_map<int, std::vector<GameEventHandler>> m_EventHandlers;
  GameEventHandler m_DefaultHandler;
  mutable std::mutex m_Lock;
  std::vector<std::unique_ptr<Event>> m_Events;
};

}  // namespace app
