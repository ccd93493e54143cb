/*
 * Picks the server addresses for the build's channel out of the table and writes them into
 * PathUtility. Two hooks let GameRoot start Init and GlobalConfig ask for the app code. Addresses
 * fall back to the row "common", while texts read through Own don't. Init overwrites the
 * addresses, so it can run again after a switch between test and normal.
 */
#include "app/data/PathNetJsonMgr.h"

#include "app/core/Announce.h"
#include "app/core/GameRoot.h"
#include "app/core/GlobalConfig.h"
#include "app/net/LogPnlName.h"
#include "app/net/PathUtility.h"
#include "app/net/WebConnector.h"

namespace app {

ANNOUNCE(hooks) {
  GameRoot::chooseServers = Handler<>([] { PathNetJsonMgr::Instance()->Init(); });
  GlobalConfig::appCodeOf = [](ChannelEnum channel, bool isTest) {
    const PathNetJsonMgr& table = *PathNetJsonMgr::Instance();
    return isTest ? table.GetAppTestCode(channel) : table.GetAppCode(channel);
  };
}

int PathNetJsonMgr::GetIndex(const std::string& channelName) const {
  for (size_t i = 0; i < jsonList.size(); ++i)
    if (jsonList[i].channel == channelName) return int(i);
  Log::Error("获取GetIndex失败！ no row for the channel " + channelName);
  return -1;
}

// The default stands in only for a missing row; a row without the field gives an empty text.
std::string PathNetJsonMgr::Own(ChannelEnum channel, Value PathNetJson::*field, const char* otherwise) const {
  const int row = GetIndex(channel);
  return row < 0 ? otherwise : (jsonList[size_t(row)].*field).text();
}

void PathNetJsonMgr::Init() {
  WebConnector::Reset();
  const GlobalConfig& config = *GlobalConfig::Instance();
  const int own = GetIndex(config.channel()), common = GetIndex("common");
  // If either row is missing, the addresses in PathUtility stay as they were.
  if (own < 0 || common < 0) return;

  struct Prefix {
    std::string& to;
    Value PathNetJson::*normal;
    Value PathNetJson::*test;
    const char* name;
  };
  using P = PathUtility;
  using J = PathNetJson;
  for (const Prefix& prefix :
       std::initializer_list<Prefix>{{P::assetbundleServer, &J::assetPath, &J::assetPathTest, "资源地址："},
                                     {P::urlGamePrefix, &J::normalAPI, &J::testAPI, "API地址："},
                                     {P::ablumUrlPrefix, &J::albumUrl, &J::albumUrlTest, "专辑地址："},
                                     {P::unitImgPrefix, &J::imgUrl, &J::imgUrlTest, "图片资源地址："},
                                     {P::accoutUrlPrefix, &J::accountUrl, &J::accountUrlTest, "账号系统地址："},
                                     {P::bossUrlPrefix, &J::bossAPI, &J::bossAPITest, "boss地址："},
                                     {P::h5ApiUrl, &J::h5ApiUrl, &J::h5ApiUrlTest, nullptr}}) {
    // Test or normal is chosen before the fallback, so a test build without a test address in
    // either row gets an empty text, not the normal address.
    const Value J::*field = config.isTest() ? prefix.test : prefix.normal;
    const Value& value = jsonList[size_t(own)].*field;
    // Only an absent field falls through to "common"; an empty text in the own row is kept.
    prefix.to = (value ? value : jsonList[size_t(common)].*field).text();
    if (const size_t at = prefix.to.find("{service}"); at != prefix.to.npos) prefix.to.replace(at, 9, service);
    if (prefix.name) Log::Info(prefix.name + prefix.to, LogTags::Sys);
  }
  // This flag comes from "common", whatever the channel's own row says.
  P::isEncrypt = jsonList[size_t(common)].isEncrypt;
  Log::Info(std::string("是否是增强型token：") + (P::isEncrypt ? "True" : "False"), LogTags::Sys);
}

}  // namespace app
