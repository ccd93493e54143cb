// The one place through which columns, maps, games and pages open the business pages of the app. The room that owns a
// page sets its route:
//
//   static const bool known = PanelMgr::OpenGameFromHome = [](int unit, int level, bool isFree, std::string source) {
//   ... };
//
// A page that is not there yet is promised to the child, who stays where it is, and noted in the log.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

void NoRouteYet(const std::string& name);

template <class... A> class PanelRoute {
 public:
  explicit PanelRoute(const char* name) : name_(name) {}
  bool operator=(Handler<A...> way) { return way_ = std::move(way), true; }
  explicit operator bool() const { return bool(way_); }
  void operator()(A... args) const { way_ ? way_(args...) : NoRouteYet(name_); }

 private:
  const char* name_;
  Handler<A...> way_;
};
#define PANEL_ROUTE(name, ...) \
  static inline PanelRoute<__VA_ARGS__> name { #name }

struct PanelMgr {
  using Text = std::string;
  using Paid = Handler<std::string>;  // hears the result of an order page

  // Order pages. The source and the code tell the order flow where the wish to buy arose.
  PANEL_ROUTE(OpenOrderPanel, Text /*orderSource*/, Text /*videoCode*/, bool /*isDestroyPrevious*/, Paid);
  PANEL_ROUTE(OpenOrderPanelMark, UIPanelType /*sourcePanel*/, Text /*orderSource*/, Text /*videoCode*/, bool, Paid);
  PANEL_ROUTE(OpenDramaOrderPanel, Text /*pkgCode*/, Text /*pkgType*/, Text /*subType*/);
  static void OpenOrderPanelFromOrderBtn(const Text& sourcePageCode, const Text& videoCode);
  static void OpenOrderPanelFromGame(int unit, int level);
  static void OpenOrderPanelFromGame(const Text& sourcePageCode, int unit, int level);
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
  PANEL_ROUTE(OpenGameFromHome, int /*unit*/, int /*level*/, bool /*isFree*/, Text /*sourcePageCode*/);
  PANEL_ROUTE(OpenMapGame, int /*unit*/, int /*level*/);
  PANEL_ROUTE(OpenChallengeGame, int /*unit*/, int /*level*/, bool /*isFree*/, bool /*isFromHome*/);
  PANEL_ROUTE(OpenChallengeFromHome, );
  PANEL_ROUTE(OpenPKFromHome, );
  PANEL_ROUTE(OpenCourse, Text /*code*/, bool /*fromEntrance*/);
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
  PANEL_ROUTE(OpenContentVideo, Text /*code*/, bool /*isFree*/, Text /*sourceCode*/);
  PANEL_ROUTE(OpenSingleVideo, bool /*isFree*/, Text /*code*/, int /*freeCount*/, Text /*sourceCode*/);
  PANEL_ROUTE(OpenContentPkg, Text /*code*/);
  PANEL_ROUTE(OpenH5FromHome, Text /*path*/);
  PANEL_ROUTE(OpenParentClassPanelApplet, );
  static void OpenOfflinePanel(bool isClose, UIPanelType sourcePanel);
  // What a web page asks for by name. False: the app has no such page. The web pages close, and it opens.
  static bool OpenPanel(const Text& name);

  static void Open(UIPanelType panel, Args args = {});
  static void OpenPopUp(const Text& content);
  static void OpenPopUpQB(const Text& content, Handler<> complete = {}, int width = 0);
};

}  // namespace app
