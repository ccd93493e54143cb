// Answers that a page got a short while ago, so that it need not ask the server again. They are gone after a restart.
#pragma once
#include <map>

#include "app/core/Singletons.h"
#include "app/ui/Args.h"
#include "engine/clock.h"

namespace app {

class CacheMgr : public SingletonMono<CacheMgr> {
 public:
  void Cache(const std::string& key, Arg data, int expiredSeconds) {
    datas[key] = {std::move(data), Time::now + expiredSeconds};
  }
  Arg GetData(const std::string& key) const;  // an empty one when there is none
  void start() override;

 private:
  struct CacheData {
    Arg data;
    double expired;  // a paused game does not age it
  };
  std::map<std::string, CacheData> datas;
};

}  // namespace app
