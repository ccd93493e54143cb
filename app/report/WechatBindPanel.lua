-- The code by which a parent follows the child's reports.
local steps = { "手机和这台设备连上同一个无线网", "用微信或相机扫一扫左边的二维码", "孩子学完今日任务，报告就在手机上" }
local function step(text, i)
  return node { y = 130 - i * 84, node { x = -12, pic = picture(48, 48, circle(24, 24, 24, deep("sky", .4))),
      label { text = tostring(i), style = "button", font = 28, edge = false } },
    label { text = text, font = 28, align = "left", wrap = 430, x = 241 } }
end
return dialog { "WechatBindPanel", w = 980, h = 500, close = true, run = { WechatBindPanel = {} },
  plate { text = "在手机上看报告", w = 480, color = "sky", y = 250 },
  node { "bindPnl", panel { w = 340, h = 340, x = -260, y = -26, color = "cloud",
      label { "loadingTxt", text = "二维码加载中…", style = "note", font = 28 },
      node { "qrImage", size = 290, y = 2, run = { Picture = {} } } },
    node { x = -20, y = 14, each(steps, step) } },
  node { "successPnl", off = true, node { pic = friend("pear", 240, { mood = "happy", arms = "up" }), y = 40 },
    label { text = "已经关注，学习报告会出现在您的手机上。", style = "head", font = 36, y = -150 } } }
