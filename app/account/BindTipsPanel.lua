return include "bindTips" "绑定手机号，\n两个孩子就能轮流用这台设备！"
