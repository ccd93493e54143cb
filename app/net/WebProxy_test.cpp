// The two ways out beside the usual one.
#include "app/net/WebProxy.h"

#include "app/net/MapHttpManager.h"
#include "app/net/net_test.h"

namespace app {
namespace {

using OtherWays = NetTest;

TEST_F(OtherWays, WhatIsPostedGoesThroughTheProxyWhileItIsOn) {
  WebProxy::address = url;
  WebProxy::proxyState = true;
  WebConnector::HttpSendServerNoToken<std::string>("http://far.invalid/a", R"({"n":1})", {});
  finish();
  WebProxy::HttpWebRequestPostM("http://far.invalid/b", {{"name", "value"}}, {});
  finish();
  WebProxy::proxyState = false;
  ASSERT_EQ(paths(), "http://far.invalid/a http://far.invalid/b ");
  EXPECT_EQ(sent[0].body["n"].integer(), 1);
}

TEST_F(OtherWays, TheMapQueryRepeatsOnceWithAToken) {
  answer = [](const Sent&) { return Answer{401, ""}; };
  MapHttpManager client;
  client.url = url + "/details";
  std::string told;
  client.QueryMapInfo([&](bool ok, const std::string& text) { told += ok ? "ok" : text; });
  finish();
  EXPECT_EQ(told, "HTTP status 401");
  EXPECT_EQ(sent.size(), 2u);
  EXPECT_EQ(toJson(client.Header), R"({"Token":"123"})");
}

}  // namespace
}  // namespace app
