// Tells the server what the child does: pages, buttons, videos, games. Nothing waits for its answers.
#pragma once
#include "app/core/Vexo.h"

namespace app {

struct ButtonLogRequest;
struct UF_UploadDeviceInfoRequest;

class TrailManager : public VexoManager {
 public:
  void Initialize(const std::string& userId, Handler<bool> complete = {});  // closes a video left open by the last run
  void UploadDeviceInfo();
  std::string CurrentPageCode() const;
  void SetCurrentPageCode(const std::string& pageCode);

  void EnterPanel(const std::string& userId, const std::string& pageName);
  void ClickBtn(const std::string& userId, const std::string& btnName);
  void ClickBtn(const std::string& userId, const std::string& btnName, const std::string& sourceCode);
  void EnterIndieColumn(const std::string& userId, int unit, int level);
  void EnterDayUpGame(int unit, int level);
  void EnterDramaDetail(const std::string& userId, const std::string& dramaCode);
  void EnterDrama(const std::string& userId, const std::string& dramaCode);
  void AddAccessLog(const std::string& userId, const std::string& targetCode, const std::string& targetType,
                    const std::string& sourceCode, const std::string& sourceCodeType, Handler<bool> complete = {});
  void CreateOrder(const std::string& userId, const std::string& orderSource, const std::string& videoCode);
  void CreateDramaOrder(const std::string& userId, const std::string& dramaCode, const std::string& videoCode) {
    CreateOrder(userId, dramaCode, videoCode);
  }
  void EnterVideo(const std::string& userId, const std::string& contentCode, bool isAutoPlay, bool isFullScreen);
  void ExitVideo(const std::string& userId);

  // Only some channels' platforms want these. `gameCode`: "unit_4_level_2".
  void EnterGame(const std::string& userId, const std::string& gameCode);
  void LeaveGame(const std::string& userId, const std::string& gameCode);
  void OrderTraceLog(const std::string& msg);

  // Done by the rooms above.
  struct Rooms {
    Handler<UF_UploadDeviceInfoRequest&> describeDevice;
    Handler<const std::string& /*source*/, const std::string& /*video*/> orderBegins;
    Handler<const std::string& /*user*/, Handler<const std::string& /*content*/, int /*seconds*/>> lastVideo;
    Handler<const std::string& /*code*/, bool /*isVideo*/> aligenieStart;  // the voice assistant's platform
    Handler<const std::string& /*code*/> aligenieEnd;
    Handler<const std::string& /*content*/> zuvireVideo;
  };
  static inline Rooms rooms;

 private:
  std::string mAligenieContentCode;  // the video being played
};

}  // namespace app
