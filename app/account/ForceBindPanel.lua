return include "bindTips" "会员已经开通！\n绑定手机号以后，换别的孩子来玩，这个孩子的会员也会留着。"
