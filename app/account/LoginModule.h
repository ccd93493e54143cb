// Signs the child in: who plays on this device, its record, what it may open, how far it has come.
#pragma once
#include <cmath>

#include "app/account/PayOtt.h"
#include "app/account/StartStep.h"
#include "app/core/Singletons.h"
#include "app/ui/UIPanelType.h"
#include "engine/routine.h"

namespace app {

class LoginModule : public SingletonMono<LoginModule> {
 public:
  float loginProgress = 0;  // rises to 1
  std::shared_ptr<PayOtt> paySdk;

  void Login(Handler<> complete = {});  // always ends
  // What the lesson map shows of the child: its streak of won battles, its props and prizes.
  void LoadLoginData(Handler<> callBack) { LoadForMap(callBack); }

  // The first page. Opened through an entrance, the app may begin elsewhere: `openEntrance` answers true then.
  void JumpToFirstPage();
  void JumpToMap();
  // Signs in whoever plays from now on. No page of the child before stays; the login page gives way to the map.
  void ChangeAccount(Handler<> onMap = {});
  void LeaveAccount(const std::string& guest);  // signed out: the login page asks who plays next, this guest or another
  static inline Handler<bool&> openEntrance;

  // Asks a parent for consent; calls back when it is given. Refusing ends the app. Most builds have a page of their
  // scripts for it, which wants to know who opens it; where there is none, or it closes without an answer, the app
  // asks.
  Routine AskForConsent(std::string opener, Handler<> agreed);
  static inline Handler<Handler<>> showAgreement;   // the app's own page
  static inline double scriptsAskSince = HUGE_VAL;  // real seconds; only while their page asks does their answer count
  static bool CanShowAgreement();
  static std::string AgreementVersion();  // empty: the operators ask for no consent
  // A parent's consent holds for this device until its version rises or the account is closed.
  static void GiveConsent();
  static void TakeBackConsent();

  void start() override;

 private:
  Routine SignIn(Handler<> complete);
  Routine LoadForMap(Handler<> callBack);
  void TakeRecord();
  void LoadSignDates(Handler<> done);
};

}  // namespace app
