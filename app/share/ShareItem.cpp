/*
 * Finds the user's record in the sharing activity and adds it when there is none. Each step is a
 * request whose reply starts the next: the activity, then the record, then perhaps a new record.
 * Get, GetWithActivity and ShowNewHelpers all go through findOrAdd and differ in what they do with
 * the result and with a failure.
 */
#include "app/share/ShareItem.h"

#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/share/SharePopups.h"
#include "app/ui/PanelMgr.h"

namespace app {

// Works for any request type that has an appCode; the caller fills in the rest.
template <class Request> static Request ofThisApp() {
  Request request;
  request.appCode = GlobalConfig::Instance()->appCode();
  return request;
}

void ShareItem::Find(Handler<const GetQemboUserShareResponse&> complete) {
  auto request = ofThisApp<GetQemboUserShareRequest>();
  request.userId = ID::usrId;
  request.code = SHARE_ACTIVITY_CODE;
  WebMgr::ShareGet(request, complete);
}

static void add(const ActivityDO& activity, Handler<const AddQemboUserShareResponse&> complete) {
  auto request = ofThisApp<AddQemboUserShareRequest>();
  request.userId = ID::usrId;
  request.code = ShareItem::SHARE_ACTIVITY_CODE;
  request.name = "分享对象" + ID::usrId;
  request.description = activity.activityName + ID::usrId;
  request.endDate = activity.endDate;
  WebMgr::ShareAdd(request, complete);
}

using Found = Handler<const ActivityDO&, const QemboUserShare&>;
// Calls either complete or fail, once, when the last needed reply is in. The lambdas copy their
// handlers, because this function has long returned by then.
static void findOrAdd(Found complete, Handler<const char*> fail) {
  auto request = ofThisApp<UF_ActivityPageRequest>();
  request.activityCode = ShareItem::SHARE_ACTIVITY_CODE;
  WebMgr::ActivityGet(request, [=](const UF_ActivityPageResponse0& activity) {
    if (activity.code) return fail("分享活动已经下架");
    ShareItem::Find([=](const GetQemboUserShareResponse& found) {
      if (found.code) return fail("获取用户分享信息失败");
      // A record that exists ends the chain here, so add runs only when the id is empty.
      if (!found.data.id.empty()) return complete(activity.data, found.data);
      add(activity.data, [=](const AddQemboUserShareResponse& added) {
        if (added.code) return fail("添加用户分享信息失败");
        complete(activity.data, added.data);
      });
    });
  });
}

void ShareItem::GetWithActivity(const std::string& tag, Found complete) {
  // The tag goes to the log alone; the user sees the bare message.
  findOrAdd(complete, [tag](const char* message) {
    Log::Error(tag + message);
    PanelMgr::OpenPopUp(message);
  });
}
void ShareItem::Get(Handler<const QemboUserShare&> getShareInfoHandler) {
  GetWithActivity(TAG, [=](const ActivityDO&, const QemboUserShare& share) { getShareInfoHandler(share); });
}

// It fails in silence: the shops ask again whenever a window closes over them.
void ShareItem::ShowNewHelpers() {
  const auto show = [](const ActivityDO&, const QemboUserShare& share) {
    auto request = ofThisApp<GetQemboUserShareHelpAllListShareRequest>();
    request.shareId = share.id;
    WebMgr::ShareGetHelpNewList(request, [](const GetQemboUserShareHelpAllListShareResponse& reply) {
      // A failed reply and an empty list are treated alike, so the window opens only with at least
      // one helper to show.
      if (reply.code || reply.data.empty()) return;
      PanelMgr::Open(UIPanelType::ShareHelpList, {ShareHelpListPanel::ToDoData{reply.data}});
    });
  };
  // This too adds the record when the user has none, so merely asking for helpers can create it.
  findOrAdd(show, {});
}

}  // namespace app
