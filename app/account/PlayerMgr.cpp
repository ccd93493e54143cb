/*
 * Fetches both answers about addresses and keeps them in the singleton. They are stored before the
 * callback runs, so it may read NeedFillAddress or AddressList at once.
 */
#include "app/account/PlayerMgr.h"

#include "app/net/WebMgr.h"
#include "app/net/records/Seasons.h"

namespace app {

void PlayerMgr::CheckNeedFillAddress(Handler<bool> callBack) {
  WebMgr::CheckNeedFillAddress({}, [=](const UF_CheckNeedFillAdressResponse& reply) {
    if (!reply.code) Instance()->m_needFillAddress = reply.data;
    callBack(!reply.code);
  });
}

void PlayerMgr::GetAddressInfo(Handler<bool> callBack) {
  WebMgr::GetContactInfo({}, [=](const UF_GetContactInfoReponse& reply) {
    if (!reply.code) Instance()->m_addressList = reply.data;
    callBack(!reply.code);
  });
}

}  // namespace app
