return include "bindTips" "绑定手机号，宝贝的星星就不会丢！"
