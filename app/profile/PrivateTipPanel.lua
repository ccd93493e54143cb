return include "agreementText" ("PrivateTipPanel", "隐私协议")
