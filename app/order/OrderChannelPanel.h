// The parent chooses how to pay. The panel OrderChannel takes a Handler<int>, which hears one of these.
#pragma once
#include <string>

namespace app::PayChannel {

constexpr int WeChat = 1;
constexpr int Alipay = 2;
constexpr int XiaoMi = 3;

std::string typeOf(int channel);  // as orders name it; empty for any other number

}  // namespace app::PayChannel
