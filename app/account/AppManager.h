// The app's day: how long the child has been here today, and small services that belong to nobody else.
#pragma once
#include "app/core/DateTime.h"
#include "app/core/GameEntry.h"

namespace app {

class AppManager : public VexoManager {
 public:
  void GetServerTime(const std::string& userId, Handler<DateTime> complete);  // the device's when there is no answer
  int GetOnLineDuration(const std::string& userId) const;                     // seconds of today

  // Gives the picture's address; empty when it could not be had.
  void CreateQRImage(const std::string& userId, const std::string& url, Handler<const std::string&> complete);
  void UploadFile(const std::string& userId, const std::string& filePath, const std::string& group,
                  const std::string& type, Handler<const std::string&> complete);

  void start() override;

 private:
  void Stamp();
  static constexpr int period = 10;  // seconds; a killed app loses no more of its time
  std::string today;
};

}  // namespace app
