// The one place through which columns, maps, games and pages open the business pages of the app. The room that owns a
// page sets its route:
//
//   ANNOUNCE(routes) { PanelMgr::OpenMapGame = [](int unit, int level) { ... }; }
//
// A page that is not there yet is promised to the child, who stays where it is, and noted in the log.
#pragma once
#include "app/core/Announce.h"
#include "app/ui/BasePanel.h"

namespace app {

void noRouteYet(const std::string& name);

template <class... A> class PanelRoute {
 public:
  explicit PanelRoute(const char* name) : name_(name) {}
  void operator=(Handler<A...> way) { way_ = std::move(way); }
  explicit operator bool() const { return bool(way_); }
  void operator()(A... args) const {
    if (way_) way_(args...);
    else noRouteYet(name_);
  }

 private:
  const char* name_;
  Handler<A...> way_;
};
#define PANEL_ROUTE(name, ...) \
  static inline PanelRoute<__VA_ARGS__> name { #name }

struct PanelMgr {
  using Paid = Handler<std::string>;  // hears the result of an order page

  // Order pages. The source and the code tell the order flow where the wish to buy arose.
  PANEL_ROUTE(OpenOrderPanel, std::string /*orderSource*/, std::string /*videoCode*/, bool /*isDestroyPrevious*/, Paid);
  PANEL_ROUTE(OpenOrderPanelMark, UIPanelType /*sourcePanel*/, std::string /*orderSource*/, std::string /*videoCode*/,
              bool, Paid);
  PANEL_ROUTE(OpenDramaOrderPanel, std::string /*pkgCode*/, std::string /*pkgType*/, std::string /*subType*/);
  static void OpenOrderPanelFromOrderBtn(const std::string& sourcePageCode, const std::string& videoCode);
  static void OpenOrderPanelFromGame(int unit, int level);
  static void OpenOrderPanelFromGame(const std::string& sourcePageCode, int unit, int level);
  static void OpenOrderPanelFromUnit(int unit);
  static void OpenOrderFromHomeGame(int unit, int level) { OpenOrderPanelFromGame(unit, level); }

  // Lessons and games
  PANEL_ROUTE(OpenDayTaskFromHome, );
  PANEL_ROUTE(EnterDayTaskPanel, int /*taskUnit*/, bool /*isFree*/);
  PANEL_ROUTE(OpenUnitFromHome, int /*unitIndex*/);
  PANEL_ROUTE(OrderedUserBtnLevelClick, int /*unit*/);  // the same for a member
  PANEL_ROUTE(EnterReviewPanel, int /*unit*/);
  PANEL_ROUTE(OpenUnitReport, int /*unit*/, bool /*isFree*/);
  PANEL_ROUTE(OpenUnitTitle, int /*unit*/, bool /*isFree*/, bool /*onlyScore*/);  // the unit begins
  PANEL_ROUTE(OpenGameFromHome, int /*unit*/, int /*level*/, bool /*isFree*/, std::string /*sourcePageCode*/);
  PANEL_ROUTE(OpenMapGame, int /*unit*/, int /*level*/);
  PANEL_ROUTE(OpenChallengeGame, int /*unit*/, int /*level*/, bool /*isFree*/, bool /*isFromHome*/);
  PANEL_ROUTE(OpenChallengeFromHome, );
  PANEL_ROUTE(OpenPKFromHome, );
  PANEL_ROUTE(OpenCourse, std::string /*code*/, bool /*fromEntrance*/);
  PANEL_ROUTE(OpenIndieFromEntrance, int /*unit*/, int /*level, 0: the list of games*/);
  PANEL_ROUTE(OpenIndieGameFromeHome, int /*unit*/, int /*level*/, int /*freeCount*/, bool /*isCharge*/);
  static void InnerOpenGame(int unit, int level);  // units from 401 on are challenges
  static void OpenMapPrimaryFromHome();
  static void OpenDaydayUp();
  static void OpenIndie();
  static void OpenStudyReport();
  static void OpenLogin();
  static void OpenAccountInfoFromHome() { OpenLogin(); }

  // Videos and web pages
  PANEL_ROUTE(OpenContentVideo, std::string /*code*/, bool /*isFree*/, std::string /*sourceCode*/);
  PANEL_ROUTE(OpenSingleVideo, bool /*isFree*/, std::string /*code*/, int /*freeCount*/, std::string /*sourceCode*/);
  PANEL_ROUTE(OpenContentPkg, std::string /*code*/);
  PANEL_ROUTE(OpenH5FromHome, std::string /*path*/);
  PANEL_ROUTE(OpenParentClassPanelApplet, );
  static void OpenOfflinePanel(bool isClose, UIPanelType sourcePanel);
  // What a web page asks for by name. False: the app has no such page. The web pages close, and it opens.
  static bool OpenPanel(const std::string& name);

  static void Open(UIPanelType panel, Args args = {});
  // Both tell their text aloud: SoundMgr::Tell.
  static void OpenPopUp(const std::string& content);
  static void OpenPopUpQB(const std::string& content, Handler<> complete = {}, int width = 0);
};

}  // namespace app
