// Parents follow the child's learning in WeChat: the code that they scan, the wait for that, and the report sent there.
#pragma once
#include "app/content/QEMBOReportInfo.h"
#include "app/core/Singletons.h"
#include "engine/ui.h"

namespace app {

struct QEMBOUserInfo;

class QRMgr : public SingletonMono<QRMgr> {
 public:
  // `qrDownCallBack` comes when the code shows, `failed` when it could not be had.
  void QrDownLoad(Ref<Picture> qrImage, Handler<> qrDownCallBack, Handler<> overTimeCallBack, bool isCheckBindRoll,
                  Handler<> failed = {});
  void CheckWechatBindRoll(Handler<> overTimeCallBack);  // asks until the code was scanned, for about two minutes
  void CancelRepeat();
  Handler<const QEMBOUserInfo&> onFollowed;  // what the parent wanted when the code was shown; it comes once

  enum Sending { Asked, ByItself };  // what nobody has asked for stops no child when the network is away
  static void SendReport(int unit, const QEMBOReportInfo& reportInfo, Sending sending = Asked);
  static std::string GetRankingStr(int accuracy);

 private:
  void CheckWechatBind();
  void OnPolled(const QEMBOUserInfo& user);

  int count = 0;  // replies that said "not yet"
  bool isCheckingWechatBind = false;
  Handler<> overTimeCallBack;
};

}  // namespace app
