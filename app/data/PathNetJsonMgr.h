// Where the servers of each channel are, and under which codes the channel is known there. The table is
// assets/tables/PathNetJson.json; its row "common" serves what a channel's own row leaves out.
#pragma once
#include "app/core/BaseJson.h"
#include "app/core/ChannelEnum.h"

namespace app {

struct PathNetJson : Record {
  std::string channel;
  bool isEncrypt = false;
  Value carrier, apkVersion, appCode, appCodeTest;  // null when absent, as below
  Value assetPath, normalAPI, imgUrl, albumUrl, accountUrl, bossAPI, h5ApiUrl;
  Value assetPathTest, testAPI, imgUrlTest, albumUrlTest, accountUrlTest, bossAPITest, h5ApiUrlTest;
  FIELDS(Record, channel, isEncrypt, carrier, apkVersion, appCode, appCodeTest, assetPath, normalAPI, imgUrl, albumUrl,
         accountUrl, bossAPI, h5ApiUrl, assetPathTest, testAPI, imgUrlTest, albumUrlTest, accountUrlTest, bossAPITest,
         h5ApiUrlTest)
};

class PathNetJsonMgr : public BaseJson<PathNetJsonMgr, PathNetJson> {
 public:
  PathNetJsonMgr() : BaseJson("PathNetJson") {}
  void Init();  // fills PathUtility for the build's channel
  int GetIndex(ChannelEnum channel) const { return GetIndex(nameOf(channel)); }
  int GetIndex(const std::string& channelName) const;  // -1 when there is none

  // Of the channel's own row alone.
  std::string GetCarrier(ChannelEnum channel) const { return Own(channel, &PathNetJson::carrier, "ott"); }
  std::string GetApkVersion(ChannelEnum channel) const { return Own(channel, &PathNetJson::apkVersion, "1.0.0"); }
  std::string GetAppCode(ChannelEnum channel) const { return Own(channel, &PathNetJson::appCode, ""); }
  std::string GetAppTestCode(ChannelEnum channel) const { return Own(channel, &PathNetJson::appCodeTest, ""); }

  // What "{service}" in the table stands for; whoever starts the local service on another port says so.
  static inline std::string service = "http://127.0.0.1:8137";

 private:
  std::string Own(ChannelEnum channel, Value PathNetJson::*field, const char* otherwise) const;
};

}  // namespace app
