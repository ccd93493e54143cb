// Points: the balance, the server's rules that grant them, and the one way to pay with them.
#pragma once
#include <string>

#include "app/core/Singletons.h"

namespace app {

struct IntegralData : Singleton<IntegralData> {
  static constexpr const char* TAG = "INTEGRALDATADEBUG-";
  static constexpr const char* goldType = "gold_coin";  // what the server calls points

  static constexpr const char* SHARE_NEW_USER = "E5nYlFpl";     // a new user came through a share
  static constexpr const char* INTEGRAL_LOGIN = "QPN1mT1V";     // the first login of a day
  static constexpr const char* INTEGRAL_PK5 = "Rl9ClDFH";       // five battles in a day
  static constexpr const char* INTEGRAL_30MIN = "hbqYIY3E";     // half an hour online in a day
  static constexpr const char* INTEGRAL_DIANQUAN = "89Vte9Gx";  // vouchers were exchanged
  static constexpr const char* INTEGRAL_share_success = SHARE_NEW_USER;

  void IntegralGet(Handler<int> callBack);  // -1: the balance could not be read
  static std::string Told(int balance) { return balance < 0 ? "？" : std::to_string(balance); }
};

// What the window shows that asks before points are spent.
struct PointsQuestion {
  std::string txt_title;
  Handler<bool> costIntegralHander;  // hears of the spending; of a "no" or of too few points it hears nothing
  int cost_integral = 9999;
  std::string cost_description = "消耗积分";
  bool enableCostIntegral = true;  // false: the window only asks, and the handler has the points taken
};

// Reads the balance, offers a way to earn more when it is too low, asks when there is a question, and spends.
//
//   PointsPurchase::Instance()->Buy({.price = 30, .description = "积分购买PK"}, {this, &Page::OnBought});
class PointsPurchase : public Singleton<PointsPurchase> {
 public:
  enum Outcome {
    Paid,
    Refused,  // by the server; telling the child is up to the caller, see TellRefusal
    Stopped,  // before any spending; the child has been told why
  };
  struct Offer {
    int price = 0;
    std::string description;  // for the log of points
    std::string question;     // empty: it is bought without asking
    std::string questionLog;  // the page code under which the asking is logged
    bool isSpent = true;      // false: the caller's own request takes the points
  };
  // One at a time: a press while another purchase is under way is stopped at once. Nothing is heard of a question that
  // is declined.
  void Buy(const Offer& offer, Handler<Outcome> complete);
  static void TellRefusal();

 private:
  void Decide(int balance);
  void Ask();
  void Spend();
  void End(Outcome outcome);
  Offer offer;
  Handler<Outcome> complete;
  bool isUnderWay = false;
};

}  // namespace app
