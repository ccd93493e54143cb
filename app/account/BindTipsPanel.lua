return include "bindTips" "绑定帐号，换了设备也能接着学！"
