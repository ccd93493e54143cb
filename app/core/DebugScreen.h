// What test builds show at the edge of the screen.
#pragma once
#include <deque>

#include "app/core/Singletons.h"
#include "app/core/Vexo.h"
#include "engine/ui.h"

namespace app {

class FpsManager : public VexoManager {  // the version, and how many frames a second it reaches
 public:
  int Value() const { return m_Fps; }
  void OnUpdate(float elapseSeconds, float realElapseSeconds) override;

 private:
  int m_Fps = 0, frames = 0;
  float seconds = 0;
  Ref<Text> label;
};

class TimeCounter : public SingletonMono<TimeCounter> {  // how long the start took
 public:
  void SetLoginTime() { Mark(loginTime, "loginTime:"); }
  void update() override;

  // ---- for others: nothing in the app calls these ----
  void SetPnlTime(const std::string& info) { timeInfo = info; }
  void SetLoginPnlTime() { Mark(loginPnlTime, "loginPnlTime:"); }  // the first time counts

 private:
  static void Mark(std::string& text, const char* name);
  std::string timeInfo, loginPnlTime, loginTime;
  Ref<Text> label;
};

class DebugScreen : public SingletonMono<DebugScreen> {  // the last 30 lines that somebody wanted to see there
 public:
  bool isEnable = false;  // in test builds it is
  void Log(const std::string& info);
  void start() override;

 private:
  std::deque<std::string> infos;
  Ref<Text> infoTxt;
};

}  // namespace app
