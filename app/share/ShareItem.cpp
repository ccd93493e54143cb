#include "app/share/ShareItem.h"

#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/share/SharePopups.h"
#include "app/ui/PanelMgr.h"

namespace app {

template <class Request> static Request ofThisApp() {
  Request request;
  request.appCode = GlobalConfig::Instance()->appCode();
  return request;
}
static void tell(const std::string& tag, const std::string& message) {
  Log::Error(tag + message);
  PanelMgr::OpenPopUp(message);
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

void ShareItem::GetWithActivity(const std::string& tag, Handler<const ActivityDO&, const QemboUserShare&> complete) {
  auto request = ofThisApp<UF_ActivityPageRequest>();
  request.activityCode = SHARE_ACTIVITY_CODE;
  WebMgr::ActivityGet(request, [=](const UF_ActivityPageResponse0& activity) {
    if (activity.code) return tell(tag, "分享活动已经下架");
    Find([=](const GetQemboUserShareResponse& found) {
      if (found.code) return tell(tag, "获取用户分享信息失败");
      if (!found.data.id.empty()) return complete(activity.data, found.data);
      add(activity.data, [=](const AddQemboUserShareResponse& added) {
        if (added.code) return tell(tag, "添加用户分享信息失败");
        complete(activity.data, added.data);
      });
    });
  });
}
void ShareItem::Get(Handler<const QemboUserShare&> getShareInfoHandler) {
  GetWithActivity(TAG, [=](const ActivityDO&, const QemboUserShare& share) { getShareInfoHandler(share); });
}

// It fails in silence: the shops ask again whenever a window closes over them. Without a record nobody has helped.
void ShareItem::ShowNewHelpers() {
  Find([](const GetQemboUserShareResponse& share) {
    if (share.code || share.data.id.empty()) return;
    auto request = ofThisApp<GetQemboUserShareHelpAllListShareRequest>();
    request.shareId = share.data.id;
    WebMgr::ShareGetHelpNewList(request, [](const GetQemboUserShareHelpAllListShareResponse& reply) {
      if (reply.code || reply.data.empty()) return;
      PanelMgr::Open(UIPanelType::ShareHelpList, {ShareHelpListPanel::ToDoData{reply.data}});
    });
  });
}

}  // namespace app
