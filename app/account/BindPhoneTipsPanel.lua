return include "bindTips" "绑定手机号，换别的孩子玩，孩子的星星也会留着！"
