// A robot child: plays the lines of a text, each a thing that a child does or sees.
//
//   game T1L2 [pk 2]     panel Review       start                 (the app as a child starts it)
//   wait 6               tap "继续"          tap panel/Button_3    drag card slot
//   key right 2          key ok             key back
//   see "你真棒" 20       see Button_3       gone title 5          (within so many seconds)
//   shot out.png         print tree | missing | errors | score | sounds | memory
//   window 1024x768      (another shape of screen)
//   start asking         (no parent has accepted the agreement beforehand: it shows when it is due)
//   start guided         (the child does not know the way yet: the guides lead it when they are due)
//   set seed 7           service stop | start | slow | broken | error | full      clock 2026-12-31 23:59
//   member year          (or month, quarter: a parent buys it at the host's cashier; a year when left out)
//   by remote            (from here on `tap` and `unlock` go there by the arrow keys and press OK; `by touch` ends it)
//   unlock               (a parent answers the lock's question)
//   expect "无网络"       (errors with these words belong to the story; "" allows all)
//   forget               (none is expected any more)
//   wander 600           (taps and presses at random for so many seconds, while the service fails now and then)
//
// As the first line, `game` and `panel` sign a guest in and open at once. The robot fails at a line during which
// something was missing, threw or was logged as an error, unless it expects that. After `service stop`, `broken` or
// `error` it expects failed requests.
// Empty lines and those that begin with # are passed over. Time is the app's own, so a minute of play takes a moment.
#pragma once
#include <map>

#include "app/core/Driver.h"
#include "service/Server.h"

namespace app {
using namespace eng;

class Robot final : public Driver {
 public:
  explicit Robot(service::Server& service);
  ~Robot() override;
  bool play(std::istream& lines, const std::string& name) override;
  bool line(const std::string& text) override;
  const std::string& why() const override { return why_; }
  World& world() override { return *world_; }
  Player& player() override { return *player_; }
  void start(bool asChild = true) override;
  bool signIn() override;

  using Words = std::vector<std::string>;

  static bool open(const Words& words);  // "game T1L2" or "panel Review", over whatever shows; false: no such name
  // Makes the next start of the app lead there ("game T1L2", "panel Review") instead of to the lesson map.
  static void openInstead(const Words& words);

 private:
  bool fail(std::string expected);
  bool act(const Words& words);
  bool wentWell();
  void fitToScreen();

  // Each does one kind of line.
  bool setSeed(const Words& words);
  bool setClock(const Words& words);
  bool resize(const Words& words);
  bool changeService(const Words& words);
  bool chooseInput(const Words& words);
  bool expectErrors(const Words& words);
  bool forgetErrors(const Words& words);
  bool restart(const Words& words);
  bool openGame(const Words& words);
  bool openPanel(const Words& words);
  bool becomeMember(const Words& words);
  bool wait(const Words& words);
  bool wander(const Words& words);
  bool tap(const Words& words);
  bool unlock(const Words& words);
  bool drag(const Words& words);
  bool press(const Words& words);
  bool see(const Words& words);
  bool seeGone(const Words& words);
  bool takeShot(const Words& words);
  bool print(const Words& words);

  struct OwnData {  // what the user keeps on this device stays as it is, unless APP_DATA names a folder
    const std::string before, own;
    OwnData();
    ~OwnData();
  } data_;
  service::Server& service_;
  struct Beginning {  // how the app begins; the robot puts it back as it was
    Handler<int, Handler<>> pushPanel;
    Handler<bool&> openEntrance;
    Handler<Handler<>> showAgreement;
    Beginning();
    void restore() const;
  } const usual_;
  std::unique_ptr<World> world_;
  std::unique_ptr<Player> player_;
  uint64_t seed_ = 1;
  bool hasOwnClock_ = false, byRemote_ = false;
  std::string why_, scene_;                     // the latest that was opened by name
  std::vector<std::string> logged_, expected_;  // errors
  size_t thrown_ = 0, missed_ = 0;              // that were judged already
};

}  // namespace app
