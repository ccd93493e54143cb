-- Too few points: friends can help, by a shared page or by its code; or the parents order.
local card = include "cardParts"
return dialog { says "宝石不够啦！签到和对战，都能得到宝石！", "PopIntegralShopSharePanel", w = 900, h = 560, close = true, run = { PopIntegralShopSharePanel = {} },
  plate { text = "积分不够啦", w = 420, y = 280 },
  node { "ways",
    node { "descObj", node { pic = friend("orange", 200, { mood = "happy", arms = "wave" }), x = -270, y = 110 },
      label { text = "请亲友来帮忙吧！\n每有一位好友打开链接助力，\n就能得到1个积分。", align = "left", wrap = 480, x = 110, y = 110 } },
    card.buttons("btn_share_friend", "btn_share_live", { y = -66 }),
    node { "qrImg", off = true, y = 44, panel { w = 330, h = 330, x = -226, color = "cloud",
        label { text = "二维码加载中…", style = "note" }, node { "code", size = 296, y = 2, run = { QRPicture = {} } } },
      label { text = "请亲友扫一扫这个二维码。\n每有一位好友助力，\n就能得到1个积分。", align = "left", wrap = 420, x = 200 } },
    node { "iOSAuditObj", off = true,
      row { gap = 40, y = 152, each({ "check-mark-button", "spiral-calendar", "video-game" }, function(way)
        return panel { w = 150, h = 130, r = 34, color = "cloud", node { pic = way, size = 88, y = 2 } }
      end) },
      label { text = "每天签到、打卡和对战，\n就能得到更多积分。", font = 34, y = 26 },
      button { "btn_confirm", text = "知道了", icon = "check", w = 280, color = "leaf", y = -86 } } },
  button { "btn_order", text = "开通会员", w = 420, y = -196 } }
