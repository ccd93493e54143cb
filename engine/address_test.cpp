#include "engine/address.h"

#include <gtest/gtest.h>

namespace eng {

TEST(AddressTest, HoldsWhatTheNetworkWouldLookForBelowIt) {
  const Address images = Address::of("https://own.cn/img").value();
  for (const char* inside : {"https://own.cn/img", "https://own.cn/img/a.png?b", "HTTPS://OWN.cn:443//img/./x/../a.png",
                             "https://own.cn/%69mg/%E5%9B%BE.png", "https://user:word@own.cn/img/"}) {
    const std::optional<Address> address = Address::of(inside);
    EXPECT_TRUE(address && images.holds(*address)) << inside;
  }
  for (const char* outside :
       {"http://own.cn/img/a", "https://own.cn/images", "https://own.cn/", "https://own.cn:8443/img/", "own.cn/img/a",
        "https://own.cn@evil.cn/img/", "https://own.cn.evil.cn/img/", "https://evil.cn/?https://own.cn/img/",
        "https://own.cn/img/../a", "https://own.cn/img/%2e%2e/a", "https://own.cn/img/..%2fa", "file:///img/a", "",
        "https://evil.cn#@own.cn/img/"}) {
    const std::optional<Address> address = Address::of(outside);
    EXPECT_FALSE(address && images.holds(*address)) << outside;
  }
  EXPECT_FALSE(Address::of(std::string("https://own.cn/img/\0.evil.cn", 29)));
}

}  // namespace eng
