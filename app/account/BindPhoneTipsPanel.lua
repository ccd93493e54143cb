return include "bindTips" "绑定手机号，换别的孩子玩，宝贝的星星也会留着！"
