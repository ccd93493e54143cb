// Points: the balance, the server's rules that grant them, and the one way to pay with them.
#pragma once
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
};

// Reads the balance, offers a way to earn more when it is too low, asks when there is a question, and spends. The child
// is told why it failed, except when the server refuses the spending: that is up to `complete`.
//
//   PointsPurchase::Instance()->Buy({.price = 30, .description = "积分购买PK"}, {this, &Page::OnBought});
class PointsPurchase : public Singleton<PointsPurchase> {
 public:
  struct Offer {
    int price = 0;
    std::string description;  // for the log of points
    std::string question;     // empty: it is bought without asking
  };
  // One at a time: while a purchase is under way, a further press does nothing and hears nothing.
  void Buy(const Offer& offer, Handler<bool /*it is paid*/> complete);

 private:
  void Decide(int balance);
  void Ask();
  void Spend();
  void End(bool isPaid);
  Offer offer;
  Handler<bool> complete;
  bool isUnderWay = false;
};

}  // namespace app
