// Activities that stand behind a pop-up of the map.
#pragma once
#include <memory>
#include <string>

#include "engine/handler.h"

namespace app {
using namespace eng;

struct IPopupActivity {
  virtual ~IPopupActivity() = default;
  virtual bool Enable() const = 0;  // the user may take part
  virtual std::string GetActivityCode() const = 0;
  virtual void RequestActivity(Handler<> requestFinish) = 0;  // finds that out
};

// Red packets: once a day, as long as the user has chances left.
class PacketActivity : public IPopupActivity {
 public:
  explicit PacketActivity(std::string activityCode) : activityCode(std::move(activityCode)) {}
  bool Enable() const override { return *activityUserEnable; }
  std::string GetActivityCode() const override { return activityCode; }
  void RequestActivity(Handler<> requestFinish) override;  // not called back for one who has taken part today

 private:
  std::string activityCode;
  std::shared_ptr<bool> activityUserEnable = std::make_shared<bool>(false);  // an answer may outlive the activity
};

}  // namespace app
