return include "agreementText" ("ChildPrivateTipPanel", "儿童隐私保护指引")
