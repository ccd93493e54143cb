// Before the flight: the wheel that chooses the first bird, and the view that presents it.
#pragma once
#include "app/core/EventManager.h"
#include "app/gameshell/RecycleGoPool.h"
#include "app/net/Outcome.h"
#include "engine/routine.h"

namespace app {

class FlightPopUp : public Component {
 public:
  void PopIn(const std::string& mainButton);
  void Hide() { node().setActive(false); }
};

class LotteryViewT603L3 : public FlightPopUp {
 public:
  void Init(Handler<int /*level*/> lotteryComplete, Handler<> showPopView);
  void SetPrice(const std::string& notes);  // the paid spin opens with it
  void ShowView();
  void ResumeView();
  void RefreshCoin();
  bool Waits() const { return node().active() && !isSpinning; }  // for the child, who may earn coins meanwhile
  void destroyed() override;

 private:
  void OnCoinUpdate(const GameEventArgs& args);
  void JudgeRotate();
  void OnPaid(Outcome outcome);
  void ShowCoinPop();
  Routine StartRotate();
  void Complete(int level);

  Handler<int> lotteryComplete;
  Handler<> showPopView;
  int costCoin = 0;
  bool isSpinning = false;  // from the payment to the prize
};

class CongratulationViewT603L3 : public FlightPopUp {
 public:
  Ref<RecycleGoPool> pool;
  FIELDS(FlightPopUp, pool)

  void Init(Handler<int /*level*/> complete);
  void ShowView(int level);

 private:
  Ref<Node> bird;
  int level = 1;
};

}  // namespace app
