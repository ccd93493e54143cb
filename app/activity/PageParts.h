// Small things that the pages of tasks, lottery and tower all do.
#pragma once
#include <utility>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/core/GameEntry.h"
#include "app/core/StringHelper.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/ui/BasePanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app::parts {

inline void writeCoins(Node& label) {
  setText(label, StringHelper::CoinNumString(QB::Account->GetUserInfo().coinsNum));
}
inline void onClick(Node& button, Handler<> then) { UIEventManager::AddOnClickHandler(button, std::move(then)); }
inline void logClick(const std::string& code) { QB::Trail->ClickBtn(ID::usrId, code); }

// A page that its button "closeBtn" and the back key close.
struct ClosablePage : BasePanel {
  void wake() override {
    BasePanel::wake();
    onClick(node("closeBtn"), {this, &ClosablePage::OnBackHandler});
  }
  void OnBackHandler() override { OnCloseButtonClick(); }
};

}  // namespace app::parts
