return include "bindTips" "会员已经开通！绑定帐号，会员就不会丢。"
