// Clocks on the button that leads to a gift: each shows during the last days or hours before its gift expires.
#pragma once
#include "app/content/MapManager.h"
#include "app/core/DateTime.h"
#include "engine/node.h"

namespace app {

struct IGiftCuntdown {
  virtual ~IGiftCuntdown() = default;
  virtual void OnEnter() = 0;
  virtual void OnResume() = 0;
  virtual void OnPause() = 0;
  static void TellAll(const Node& page, void (IGiftCuntdown::*news)());  // hidden ones, too
};

class AGiftCuntdown : public Component, public IGiftCuntdown {
 public:
  void OnEnter() override { ShowControl(); }
  void OnResume() override { ShowControl(); }
  void OnPause() override { isPause = true; }
  virtual void ShowControl() = 0;
  void update() override;

 protected:
  void Count(const QEMBOExchangeGift& exchangeGift);
  void SetActives(bool flag);

 private:
  DateTime expireTime;
  bool isPause = false, isShowCuntDown = false;
};

}  // namespace app
