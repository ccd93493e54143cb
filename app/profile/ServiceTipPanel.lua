return include "agreementText" ("ServiceTipPanel", "服务协议")
