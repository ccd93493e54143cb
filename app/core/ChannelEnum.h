// The distribution channel of a build. The names are keys of server tables and columns.
#pragma once
#include "app/core/NamedEnum.h"

namespace app {

NAMED_ENUM(ChannelEnum, test_mobile, mobile_qembo, apple_mobile, baidu_mobile, qihu_mobile, tencent_mobile, oppo_mobile,
           vivo_mobile, huawei_mobile, xiaomi_mobile, eebbg_mobile, zuvire_mobile, dsl_mobile, yxsc_mobile,
           subor_mobile, yxp_mobile, xiaoai_mobile, aligenie_mobile, xiwo_mobile, funbook_mobile, tcl_mobile,
           lenovo_mobile, lenovozf_mobile, czlx_mobile, jxw_mobile, haoweilai_mobile, hangyan_mobile, xiaodupb_mobile,
           kyt_mobile, honor_mobile, duvuzadi_mobile)

}  // namespace app
