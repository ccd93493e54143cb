// What a press on something for sale leads to. All shops sell through these, so the same good behaves alike in each.
#pragma once
#include <optional>

#include "app/net/records/Gifts.h"
#include "app/net/records/Orders.h"
#include "app/shop/ShopManager.h"

namespace app {

bool namesBattle(const std::string& name);
void openBattle(int stake);
std::string shortName(const std::string& name);  // without the brand

// A single game or a whole unit, open for the rest of the week.
struct Course {
  std::string code, name;
  int price = 0;

  static bool CheckGameCode(const std::string& code);
  static bool CheckUnitCode(const std::string& code);
  static int PriceOf(const std::string& code, const std::string& settings, int otherwise);
  static void TellNotOffered();

  bool IsOffered() const;
  void Open() const;
  // Checks the limits, takes the points and has `record` write the unlock. When it fails the child has been told why.
  void Unlock(const QEMBOShopLessonData& counters, Handler<Handler<bool>> record, Handler<bool> complete) const;
};

// A gift, which costs points, or a product, which costs money.
struct Goods {
  bool isGift = false;
  std::optional<int> price;  // points or fen; none: the server does not know it
  bool isUnanswered = false;
  GiftData giftData;
  GetProductByCodeResponseProduct product;

  static void Ask(const std::string& type, const std::string& code, Handler<const Goods&> complete);
  // Asks anew whether it is to be had; `complete` comes with that answer. A gift is then exchanged, where its zone does
  // that at once, and anything else opens its page.
  static void Press(const std::string& type, const std::string& code, const std::string& name,
                    Handler<const GiftData&> exchange, Handler<> complete);
};

void exchangeForMembership(const std::string& code, const std::string& name, int price);  // asks first

// For coins; what can be worn is put on.
void BuyProp(const QEMBOShopPropInfo& prop, Handler<bool> complete);

// The points that greet a child whose purse is empty. `given` comes only when they have arrived.
void offerWelcomePoints(Handler<int /*balance*/> given);
constexpr const char* welcomeWords = "新版福利送10积分";

}  // namespace app
