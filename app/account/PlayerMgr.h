// Where prizes and goods are sent. A request that fails calls back false and leaves what was known.
#pragma once
#include "app/core/Singletons.h"
#include "app/net/records/Contacts.h"

namespace app {

class PlayerMgr : public Singleton<PlayerMgr> {
 public:
  void CheckNeedFillAddress(Handler<bool> callBack);
  bool NeedFillAddress() const { return m_needFillAddress; }  // a prize was won and has nowhere to go

  void GetAddressInfo(Handler<bool> callBack);
  const std::vector<ContactInfoData>& AddressList() const { return m_addressList; }

 private:
  bool m_needFillAddress = false;
  std::vector<ContactInfoData> m_addressList;
};

}  // namespace app
