// The operators' campaign on the map: what its pop-up shows, to whom, and how often on this device.
#pragma once
#include "app/activity/PacketActivity.h"
#include "app/core/Singletons.h"
#include "engine/fields.h"

namespace app {

struct ActivityDO;
struct UnitColumnData;
struct UnitColumnMaterials;

struct CustomObject : Record {  // an activity's period and entry for one kind of user
  int code = 0;
  std::string periodStart, periodEnd, enter;
  FIELDS(Record, code, periodStart, periodEnd, enter)
};
struct ActivityJson : Record {
  CustomObject orded, free, allCustom;
  FIELDS(Record, orded, free, allCustom)
};

class CommonActivity : public IPopupActivity {
 public:
  explicit CommonActivity(std::string activityCode) : activityCode(std::move(activityCode)) {}
  bool Enable() const override { return true; }
  std::string GetActivityCode() const override { return activityCode; }
  void RequestActivity(Handler<> requestFinish) override { requestFinish(); }

 private:
  std::string activityCode;
};

struct NullActivity : IPopupActivity {
  bool Enable() const override { return false; }
  std::string GetActivityCode() const override { return {}; }
  void RequestActivity(Handler<> requestFinish) override { requestFinish(); }
};

class HomePopPanelConfig : public Singleton<HomePopPanelConfig> {
 public:
  std::string bgImgUrlName, caption, btnText, link, url;

  void RequestData();
  void RequestActivityBaseInfo(const std::string& code);
  bool GetPopupEnable(bool isOrderPlayer) const;
  bool OrderPermission(bool isOrderPlayer) const;
  bool EnableConfig() const;  // today's share is not used up, and the last showing is long enough ago
  void SetTimeStamp() const;  // counts a showing
  bool GetWebActivityEnable() const;

  int PopupShowTime() const { return showTime; }
  const std::string& ActionCode() const { return actionCode; }
  const std::string& ActivityPath() const { return activityPath; }
  const IPopupActivity& PopupActivity() const { return *popupActivity; }

 private:
  void TakeColumn(const UnitColumnData& column);
  void TakeMaterial(const UnitColumnMaterials& material);
  void TakeActivity(const ActivityDO& activity);

  std::string online, offline, orderType;
  int countMax = 10, interval = 0 /*minutes*/, showTime = 5 /*seconds*/;
  std::string activityCode, materialCode, actionCode, activityPath;
  bool activityOnline = false, isWhite = false;
  std::unique_ptr<IPopupActivity> popupActivity = std::make_unique<NullActivity>();
};

}  // namespace app
