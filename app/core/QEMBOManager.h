// A business manager: what callers use, in front of the implementation for the build's channel.
//
//   class ShopManager : public QEMBOManager<IShopManager> {
//     void wake() override {
//       QEMBOManager::wake();
//       RegisteDefaultManager<ShopManagerMobile>();
//       RegisteManager<ShopManagerAliGenie>(ChannelEnum::aligenie_mobile);
//     }
//     void Load() { currentManager().Load(); }
//   };
//   APP_PART(ShopManager)
//
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <array>
#include <memory>

#include "app/core/GlobalConfig.h"
#include "app/core/Vexo.h"

namespace app {

template <class T> class QEMBOManager : public VexoManager {
 public:
  template <class Implementation> void RegisteDefaultManager() { makers.fill(Make<Implementation>); }
  template <class Implementation> void RegisteManager(ChannelEnum channel) {
    makers.at(size_t(channel)) = Make<Implementation>;
  }
  T& currentManager() {  // made on first use and kept, whatever the channel becomes
    if (!current) {
      const ChannelEnum channel = GlobalConfig::Instance()->channel();
      const Maker make = size_t(channel) < makers.size() ? makers[size_t(channel)] : nullptr;
      if (!make) throw VexoException(FullName(__PRETTY_FUNCTION__) + " 渠道 " + nameOf(channel) + "未实现");
      current = make();
    }
    return *current;
  }

 private:
  using Maker = std::unique_ptr<T> (*)();
  template <class Implementation> static std::unique_ptr<T> Make() { return std::make_unique<Implementation>(); }
  static std::string FullName(std::string_view function) {  // "... [with T = app::IShopManager]"
    function.remove_prefix(function.find("T = ") + 4);
    std::string name(function.substr(0, function.find_first_of(";]")));
    for (size_t at; (at = name.find("::")) != name.npos;) name.replace(at, 2, ".");
    return name;
  }
  std::array<Maker, size_t(ChannelEnum::duvuzadi_mobile) + 1> makers{};
  std::unique_ptr<T> current;
};

}  // namespace app
