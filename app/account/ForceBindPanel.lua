return include "bindTips" "会员已经开通！绑定手机号，换别的孩子玩，会员也会留着。"
