return include "bindTips" "绑定手机号以后，换别的孩子来玩，这个孩子的星星也会留着！"
