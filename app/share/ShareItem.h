// The user's part in the activity in which friends help: a record on the server, with the code that invites them.
#pragma once
#include "app/net/records/Activities.h"
#include "app/net/records/Shares.h"
#include "engine/handler.h"

namespace app {

struct ShareItem {
  static constexpr const char *TAG = "ShareItemDEBUG-", *SHARE_ACTIVITY_CODE = "QB_WXFX_activity";

  // The record, made when there is none yet. When a step fails the user is told, and the handler is not called.
  static void Get(Handler<const QemboUserShare&> getShareInfoHandler);
  static void GetWithActivity(const std::string& tag, Handler<const ActivityDO&, const QemboUserShare&> complete);
  static void Find(Handler<const GetQemboUserShareResponse&> complete);  // as it is; its id is empty when there is none

  static void ShowNewHelpers();  // friends who have helped since the last time, if there are any; for the shops
};

}  // namespace app
