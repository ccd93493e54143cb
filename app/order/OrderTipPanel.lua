-- The terms of a membership, as the device's platform sells it.
local parts = include "orderParts"
local function text(lines) return (table.concat(lines, "\n") .. "\n"):gsub("~", "\u{A0}") end  -- ~: a blank that never breaks

local yearsOwn = "·只有年卡会员每天学几个新单元不限，并能看完全部动画片；其他会员每天最多学3个新单元。"

local androidText = text {
  "<b>脑力小世界课程会员VIP套餐：</b> ",
  "·脑力小世界课程会员VIP服务，提供月卡（30天）、季卡（90天）、年卡（365天）套餐服务，多次购买之后有效期顺延；",
  "·会员只给购买时的这个孩子使用，其他孩子要另外开通；绑定账号后，这个孩子换一台设备也能用；",
  "·所有套餐购买后立即生效，不支持更换套餐或退款。",
  yearsOwn }
local iOSText = text {
  "<b>脑力小世界课程会员VIP套餐：</b> ",
  "·脑力小世界课程会员VIP服务，提供续包月卡、季卡、年卡套餐服务，多次购买之后有效期顺延；",
  "·所有套餐购买后立即生效，不支持更换套餐或退款。",
  yearsOwn,
  "",
  "<b>脑力小世界VIP会员套餐自动续费开通须知：</b>",
  "·用户确认脑力小世界会员VIP套餐的连续包月后，通过微信免密支付以 30 天为周期自动续费；",
  "·连续包月会在脑力小世界会员VIP套餐到期前24小时内通过微信免密支付扣费，扣费成功后脑力小世界套餐有效期顺延~30~天；",
  "·若当前无可用的脑力小世界套餐，会立即扣除~30~天的套餐费用；若当前仍有可用的脑力小世界套餐，同样会扣除~30~天的套餐费用并在原有服务期限上累加30天的服务期限；",
  "·我们特别提示您，如需取消连续包月，请在下一次扣费前至少~24~小时，关闭自动续费功能。" }

return parts.page { title = "会员须知", run = { OrderTipPanel = { androidText = androidText, iOSText = iOSText } },
  scroll { "terms", w = 1080, h = 480, y = -52,
    label { "contentLabel", text = "会员须知", font = 32, align = "left", wrap = 1040, w = 1040, h = 480 } },
  node { pic = friend("pear", 140, { mood = "smile", arms = "wave", ground = false }), x = 572, y = -272 } }
